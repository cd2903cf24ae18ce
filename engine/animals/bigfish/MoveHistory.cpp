/*
 * Keeps the head's path in a ring that is filled backwards, so that older samples lie at rising
 * indexes, and finds points on it by walking from the newest sample along the stored distances.
 */
#include "engine/animals/bigfish/MoveHistory.h"

#include "platform/scene/World.h"

namespace BigFishEngine {

using namespace platform;

void MoveHistory::Begin(std::span<const Vector3> body, float length) {
    // A sixteenth of the body, so that the 16 full gaps between the 18 samples span its whole
    // length.
    sampleDist_ = length * 0.0625f;
    samples_.fill({body.back(), body.back()});
    current_ = 0;
    validityFactor_ = 0;
    Lay(body);
}

void MoveHistory::Reset(std::span<const Vector3> body) {
    Lay(body);
    validityFactor_ = MoveTowards(validityFactor_, 0, Clock::StepSeconds());
}

void MoveHistory::Lay(std::span<const Vector3> body) {
    for (auto at = body.rbegin(); at != body.rend(); ++at) Record(*at, *at);
    Record(body.front(), body.front());
}

void MoveHistory::RecordHeadPosition(Vector3 position, Vector3 sway) {
    Record(position, position + sway);
    validityFactor_ = MoveTowards(validityFactor_, 1, Clock::StepSeconds());
}

void MoveHistory::Record(Vector3 straight, Vector3 swayed) {
    Sample& now = samples_[static_cast<size_t>(current_)];
    now = {swayed, straight, Distance(swayed, samples_[static_cast<size_t>(Older(current_))].position)};
    // Until the newest sample is sampleDist_ away from the next older one, it is only overwritten.
    // Then a copy of it takes the oldest slot and goes on as the newest.
    if (now.distToNext < sampleDist_) return;
    current_ = (current_ + SampleCount - 1) % SampleCount;
    samples_[static_cast<size_t>(current_)] = {swayed, straight, 0};
}

Vector3 MoveHistory::GetPositionInDistanceToHead(float distance, float power) const {
    int at = current_;
    // Stops after 16 steps, since one more would let Older wrap round to the newest sample. Larger
    // distances end at the oldest one.
    for (int i = 0; i < SampleCount - 2 && distance > samples_[static_cast<size_t>(at)].distToNext; ++i) {
        distance -= samples_[static_cast<size_t>(at)].distToNext;
        at = Older(at);
    }
    const Sample &from = samples_[static_cast<size_t>(at)], &to = samples_[static_cast<size_t>(Older(at))];
    const float t = from.distToNext > 1e-5f ? Clamp01(distance / from.distToNext) : 0;
    return Lerp(Lerp(from.unmodifiedPosition, to.unmodifiedPosition, t), Lerp(from.position, to.position, t), power);
}

} // namespace BigFishEngine
