#include "engine/animals/tetrapods/TetrapodLimb.h"

#include "platform/maths/Noise.h"
#include "platform/scene/Transform.h"

#include <cmath>

namespace TetrapodEngine {

using namespace platform;

namespace {
constexpr float MostDegreesPerSecond = 90;
}

TetrapodLimb::TetrapodLimb(Shoalcore::ChildOfTwoBones shoulder, Transform& lowerBone, const LimbPoses& poses)
    : shoulder_(shoulder), lowerBone_(&lowerBone), poses_(poses) {
    shoulder_.localRotation = poses.idle[0];
    lowerBone.SetLocalRotation(poses.idle[1]);
}

void TetrapodLimb::UpdateLimb(float seconds) {
    const std::array<Quaternion, 2>*from = &poses_.swimFront, *to = &poses_.swimBehind;
    float share = 0;
    if (animation_ == FootAnimation::Swimming) {
        animationPhase_ += seconds * animationSpeed_;
        share = (std::sin(animationPhase_) + 1) / 2;
    } else {
        animationPhase_ += seconds;
        from = &poses_.idle, to = &poses_.swimFront;
        share = 0.5f * Clamp01(1 - Perlin(animationPhase_, 0));
    }
    const auto target = [&](size_t bone) { return Lerp((*from)[bone], (*to)[bone], share); };
    const float most = MostDegreesPerSecond * seconds;
    shoulder_.localRotation = RotateTowards(shoulder_.localRotation, target(0), most);
    lowerBone_->SetLocalRotation(RotateTowards(lowerBone_->LocalRotation(), target(1), most));
    shoulder_.Follow();
}

} // namespace TetrapodEngine
