#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <span>

namespace Shoalcore {

// The way that a fish's head has taken, for the body to follow it round a curve like a train.
class MoveHistory {
public:
    static constexpr int MaxSamples = 18;

    // Starts anew from the body as it is, the head first.
    void Begin(std::span<const platform::Vector3> body, float sizeInCm);
    // The same when the head has left its way; the path is trusted less then.
    void Reset(std::span<const platform::Vector3> body);
    // The head went on.
    void RecordHeadPosition(platform::Vector3 position);

    platform::Vector3 Newest() const { return At(0); }
    // So far behind the head. Beyond its end the way goes straight on.
    platform::Vector3 GetPositionInDistanceToHead(float distance) const;
    float validityFactor() const { return validityFactor_; } // how far the path is to be trusted, 0 to 1

private:
    platform::Vector3 At(int back) const { return samples_[static_cast<size_t>((newest_ + back) % MaxSamples)]; }
    void Record(platform::Vector3 position);
    void Lay(std::span<const platform::Vector3> body);

    float sampleDist_ = 1; // between two samples that are kept
    std::array<platform::Vector3, MaxSamples> samples_{};
    int newest_ = 0, count_ = 0; // the newest one follows the head
    float validityFactor_ = 0;
};

} // namespace Shoalcore
