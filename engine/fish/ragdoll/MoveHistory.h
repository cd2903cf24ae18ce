#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <span>

namespace Shoalcore {

// The way that a head has taken, for the body to follow it round a curve like a train. It may be kept twice: straight,
// and as the head swayed.
class MoveHistory {
public:
    static constexpr int MaxSamples = 18;

    // By how much the path is trusted more or less after a step.
    explicit MoveHistory(float trustPerStep = 0.033f) : trustPerStep_(trustPerStep) {}

    // Starts anew from the body as it is, the head first. The length is its whole one.
    void Begin(std::span<const platform::Vector3> body, float length);
    // The same when the head has left its way; the path is trusted less then.
    void Reset(std::span<const platform::Vector3> body);
    // The head went on.
    void RecordHeadPosition(platform::Vector3 position, platform::Vector3 sway = {});

    platform::Vector3 Newest() const { return At(0).straight; }
    // So far behind the head. Beyond its end the way goes straight on. Sway: 0 on the straight way, 1 on the swaying
    // one.
    platform::Vector3 GetPositionInDistanceToHead(float distance, float sway = 1) const;
    float validityFactor() const { return validityFactor_; } // how far the path is to be trusted, 0 to 1

private:
    struct Sample {
        platform::Vector3 swayed, straight;
    };
    const Sample& At(int back) const { return samples_[static_cast<size_t>((newest_ + back) % MaxSamples)]; }
    void Record(const Sample& sample);
    void Lay(std::span<const platform::Vector3> body);

    float trustPerStep_;
    float sampleDist_ = 1; // between two samples that are kept
    std::array<Sample, MaxSamples> samples_{};
    int newest_ = 0, count_ = 0; // the newest one follows the head
    float validityFactor_ = 0;
};

} // namespace Shoalcore
