#include "engine/fish/ragdoll/MoveHistory.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {
constexpr float TrustPerStep = 0.033f;
}

void MoveHistory::Begin(std::span<const Vector3> body, float sizeInCm) {
    sampleDist_ = sizeInCm * 0.0625f;
    Lay(body);
}

void MoveHistory::Reset(std::span<const Vector3> body) {
    Lay(body);
    validityFactor_ = MoveTowards(validityFactor_, 0, TrustPerStep);
}

void MoveHistory::RecordHeadPosition(Vector3 position) {
    Record(position);
    validityFactor_ = MoveTowards(validityFactor_, 1, TrustPerStep);
}

void MoveHistory::Lay(std::span<const Vector3> body) {
    count_ = 0;
    for (auto at = body.rbegin(); at != body.rend(); ++at) Record(*at);
}

void MoveHistory::Record(Vector3 position) {
    if (count_ == 0) count_ = 1;
    samples_[static_cast<size_t>(newest_)] = position;
    if (count_ > 1 && SqrDistance(position, At(1)) < sampleDist_ * sampleDist_) return;
    newest_ = (newest_ + MaxSamples - 1) % MaxSamples;
    count_ = std::min(count_ + 1, MaxSamples);
    samples_[static_cast<size_t>(newest_)] = position;
}

Vector3 MoveHistory::GetPositionInDistanceToHead(float distance) const {
    Vector3 from = At(0), way;
    for (int i = 1; i < count_; ++i) {
        const Vector3 to = At(i);
        const float length = Distance(from, to);
        if (length > 1e-5f) {
            way = (to - from) / length;
            if (distance <= length) return from + way * distance;
            distance -= length;
        }
        from = to;
    }
    return from + way * distance;
}

} // namespace Shoalcore
