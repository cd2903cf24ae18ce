#include "engine/items/scattered/CarpetDetail.h"

#include "platform/maths/Maths.h"

#include <algorithm>
#include <array>
#include <limits>
#include <numeric>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

// Distances from which each level of detail is used, in multiples of the instance's size; the simplest level first.
constexpr float FromSizes[CarpetThing::FarSteps] = {20, 12, 7, 4, 2.2f};
// How far the camera must move before anything changes: at least so many cm, and so far in relation to the distance of
// the nearest instance. The order matters less than the level of detail.
constexpr float Moved = 4, MovedForDetail = 0.02f, MovedForOrder = 0.2f;

} // namespace

CarpetDetail::CarpetDetail(CarpetMesh carpet)
    : things_(std::move(carpet.Things)), steps_(things_.size(), -1), distances_(things_.size()) {
    if (things_.empty()) return;
    const size_t farSteps = carpet.FarSteps();
    triangles_.push_back(std::move(carpet.Triangles));
    for (size_t step = 0; step < farSteps; ++step) triangles_.push_back(std::move(carpet.FarTriangles[step]));
    for (std::vector<int>& triangles : triangles_) triangles.shrink_to_fit();
}

float CarpetDetail::SimplestFrom(const CarpetMesh& carpet) {
    float largest = 0;
    for (const CarpetThing& thing : carpet.Things) largest = Max(largest, thing.Size);
    return FromSizes[0] * largest;
}

int CarpetDetail::StepFor(float sizes) const {
    int step = static_cast<int>(triangles_.size()) - 1;
    for (const float from : FromSizes) {
        if (step == 0 || sizes >= from) break;
        --step;
    }
    return step;
}

bool CarpetDetail::LookFrom(Vector3 eye, float lens) {
    if (things_.empty()) return false;
    const auto hasMoved = [&](Vector3 from, float share) {
        return Distance(eye, from) >= Max(Moved, share * nearest_);
    };
    if (lens == lens_ && !hasMoved(eye_, MovedForDetail)) return false;
    eye_ = eye, lens_ = lens;
    bool isOther = false;
    nearest_ = std::numeric_limits<float>::max();
    for (size_t i = 0; i < things_.size(); ++i) {
        const float away = distances_[i] = Distance(eye, things_[i].Root);
        nearest_ = Min(nearest_, away);
        const int step = StepFor(away * lens / Max(things_[i].Size, 0.001f));
        isOther |= std::exchange(steps_[i], step) != step;
    }
    if (!isOther && !hasMoved(sortedFrom_, MovedForOrder)) return false;
    sortedFrom_ = eye;
    Sort();
    chosen_.clear();
    for (const int i : order_) {
        const auto thing = static_cast<size_t>(i), step = static_cast<size_t>(steps_[thing]);
        const auto all = triangles_[step].begin();
        chosen_.insert(chosen_.end(), all + (i > 0 ? things_[thing - 1].Ends[step] : 0),
                       all + things_[thing].Ends[step]);
    }
    return true;
}

// Brings the nearest instances to the front of `order_`, as they hide those behind them. Puts them into shells around
// the eye, which is quicker than comparing them and precise enough.
void CarpetDetail::Sort() {
    constexpr int Shells = 256;
    const float farthest = *std::ranges::max_element(distances_), perCm = (Shells - 1) / Max(farthest - nearest_, 1.0f);
    const auto shellOf = [&](float distance) { return static_cast<size_t>((distance - nearest_) * perCm); };
    std::array<int, Shells + 1> starts{};
    for (const float distance : distances_) ++starts[shellOf(distance) + 1];
    std::partial_sum(starts.begin(), starts.end(), starts.begin());
    order_.resize(things_.size());
    for (size_t i = 0; i < things_.size(); ++i)
        order_[static_cast<size_t>(starts[shellOf(distances_[i])]++)] = static_cast<int>(i);
}

} // namespace Shoalcore
