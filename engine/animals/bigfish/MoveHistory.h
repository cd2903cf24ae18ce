#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <span>

namespace BigFishEngine {

// The way that the head has taken, once straight and once with the sway of the body, which follows it like a train.
class MoveHistory {
public:
    static constexpr int SampleCount = 18;

    // The body as it lies now, the head first; its length in scene units.
    void Begin(std::span<const platform::Vector3> body, float length);
    // The same when the head doesn't go forward. Each reset makes the path less to be trusted.
    void Reset(std::span<const platform::Vector3> body);
    void RecordHeadPosition(platform::Vector3 position, platform::Vector3 sway);

    platform::Vector3 newest() const { return samples_[static_cast<size_t>(current_)].unmodifiedPosition; }
    // That far behind the head. Power: 0 on the straight way, 1 on the swaying one.
    platform::Vector3 GetPositionInDistanceToHead(float distance, float power) const;
    float validityFactor() const { return validityFactor_; } // how far the path is to be trusted, 0 to 1

private:
    struct Sample {
        platform::Vector3 position, unmodifiedPosition; // with sway and without
        float distToNext = 0;                           // to the next older one, with sway
    };
    int Older(int sample) const { return (sample + 1) % SampleCount; }
    void Record(platform::Vector3 straight, platform::Vector3 swayed);
    void Lay(std::span<const platform::Vector3> body);

    std::array<Sample, SampleCount> samples_;
    int current_ = 0; // the newest
    float sampleDist_ = 1, validityFactor_ = 0;
};

} // namespace BigFishEngine
