/*
 * Keeps the head's recent path in a ring buffer and finds points along it. Begin and Reset lay the
 * present body into it, RecordHeadPosition extends it, and GetPositionInDistanceToHead walks back
 * from the head. Begin must come first, as it sets the sample spacing.
 */
#include "engine/fish/ragdoll/MoveHistory.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

void MoveHistory::Begin(std::span<const Vector3> body, float length) {
    // One sample moves with the head; the other 17 have 16 gaps of at least 1/16 length, so a full
    // buffer covers the body.
    sampleDist_ = length * 0.0625f;
    Lay(body);
}

void MoveHistory::Reset(std::span<const Vector3> body) {
    Lay(body);
    validityFactor_ = MoveTowards(validityFactor_, 0, trustPerStep_);
}

void MoveHistory::RecordHeadPosition(Vector3 position, Vector3 sway) {
    Record({position + sway, position});
    validityFactor_ = MoveTowards(validityFactor_, 1, trustPerStep_);
}

void MoveHistory::Lay(std::span<const Vector3> body) {
    count_ = 0;
    for (auto at = body.rbegin(); at != body.rend(); ++at) Record({*at, *at});
}

void MoveHistory::Record(const Sample& sample) {
    if (count_ == 0) count_ = 1;
    samples_[static_cast<size_t>(newest_)] = sample;
    // Still near the last fixed sample: only the moving one is replaced.
    if (count_ > 1 && SqrDistance(sample.swayed, At(1).swayed) < sampleDist_ * sampleDist_) return;
    newest_ = (newest_ + MaxSamples - 1) % MaxSamples;
    count_ = std::min(count_ + 1, MaxSamples);
    samples_[static_cast<size_t>(newest_)] = sample;
}

Vector3 MoveHistory::GetPositionInDistanceToHead(float distance, float sway) const {
    Vector3 way;
    const auto between = [&](const Sample& from, Vector3 straight) {
        const Vector3 swayed = from.swayed + way * distance;
        return sway >= 1 ? swayed : Lerp(straight, swayed, sway);
    };
    for (int i = 1; i < count_; ++i) {
        const Sample &from = At(i - 1), &to = At(i);
        const float length = Distance(from.swayed, to.swayed);
        if (length <= 1e-5f) continue;
        way = (to.swayed - from.swayed) / length;
        // With samples at 0, 3 and 7, distance 5 leaves 2 for the second gap.
        if (distance <= length) return between(from, Lerp(from.straight, to.straight, distance / length));
        distance -= length;
    }
    const Sample& last = At(std::max(count_ - 1, 0));
    return between(last, last.straight + way * distance);
}

} // namespace Shoalcore
