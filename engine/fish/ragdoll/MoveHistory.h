#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <span>

namespace Shoalcore {

// The path of an animal's head, which the body follows round curves like a train. There are two versions of it: with
// the head's sway, and straight.
class MoveHistory {
public:
    static constexpr int MaxSamples = 18;

    // `trustPerStep` is the change of validityFactor in each step.
    explicit MoveHistory(float trustPerStep = 0.033f) : trustPerStep_(trustPerStep) {}

    // Starts a new path through the present positions of the body, the head first. `length` is that of the whole body.
    void Begin(std::span<const platform::Vector3> body, float length);
    // For a head that has left its path: like Begin, but lowers validityFactor.
    void Reset(std::span<const platform::Vector3> body);
    // Adds a position of the head, which raises validityFactor. `sway` is the offset from the straight path.
    void RecordHeadPosition(platform::Vector3 position, platform::Vector3 sway = {});

    platform::Vector3 Newest() const { return At(0).straight; }
    // Returns the point at this distance behind the head. Beyond its end, the path goes straight on. `sway` 0 chooses
    // the straight path, 1 the swaying one.
    platform::Vector3 GetPositionInDistanceToHead(float distance, float sway = 1) const;
    float validityFactor() const { return validityFactor_; } // how reliable the path is, 0 to 1

private:
    struct Sample {
        platform::Vector3 swayed, straight;
    };
    const Sample& At(int back) const { return samples_[static_cast<size_t>((newest_ + back) % MaxSamples)]; }
    void Record(const Sample& sample);
    void Lay(std::span<const platform::Vector3> body);

    float trustPerStep_;
    float sampleDist_ = 1; // distance between two samples
    std::array<Sample, MaxSamples> samples_{};
    int newest_ = 0, count_ = 0; // the newest sample moves with the head
    float validityFactor_ = 0;
};

} // namespace Shoalcore
