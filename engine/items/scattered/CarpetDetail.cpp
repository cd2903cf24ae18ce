#include "engine/items/scattered/CarpetDetail.h"

#include "platform/maths/Maths.h"

#include <algorithm>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

// Distances from which each level of detail is used, in multiples of the instance's size; the simplest level first.
constexpr float FromSizes[CarpetThing::FarSteps] = {20, 12, 7, 4, 2.2f};
constexpr float Moved = 4; // cm that the camera must move before anything changes

} // namespace

CarpetDetail::CarpetDetail(CarpetMesh carpet) : things_(std::move(carpet.Things)), steps_(things_.size(), -1) {
    if (things_.empty()) return;
    const size_t farSteps = carpet.FarSteps();
    triangles_.push_back(std::move(carpet.Triangles));
    for (size_t step = 0; step < farSteps; ++step) triangles_.push_back(std::move(carpet.FarTriangles[step]));
}

float CarpetDetail::SimplestFrom(const CarpetMesh& carpet) {
    float largest = 0;
    for (const CarpetThing& thing : carpet.Things) largest = Max(largest, thing.Size);
    return FromSizes[0] * largest;
}

int CarpetDetail::StepFor(const CarpetThing& thing, Vector3 eye, float lens) const {
    const float sizes = Distance(eye, thing.Root) * lens / Max(thing.Size, 0.001f);
    int step = static_cast<int>(triangles_.size()) - 1;
    for (const float from : FromSizes) {
        if (step == 0 || sizes >= from) break;
        --step;
    }
    return step;
}

bool CarpetDetail::LookFrom(Vector3 eye, float lens) {
    if (things_.empty() || (lens == lens_ && SqrDistance(eye, eye_) < Moved * Moved)) return false;
    eye_ = eye, lens_ = lens;
    bool isOther = false;
    for (size_t i = 0; i < things_.size(); ++i) {
        const int step = StepFor(things_[i], eye, lens);
        isOther |= std::exchange(steps_[i], step) != step;
    }
    if (!isOther) return false;
    chosen_.clear();
    for (size_t i = 0; i < things_.size(); ++i) {
        const auto step = static_cast<size_t>(steps_[i]);
        const auto all = triangles_[step].begin();
        chosen_.insert(chosen_.end(), all + (i > 0 ? things_[i - 1].Ends[step] : 0), all + things_[i].Ends[step]);
    }
    return true;
}

} // namespace Shoalcore
