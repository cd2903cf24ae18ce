#include "engine/animals/tetrapods/TetrapodLimb.h"

#include "platform/maths/Noise.h"
#include "platform/scene/Transform.h"

#include <cmath>

namespace TetrapodEngine {

using namespace platform;

namespace {

constexpr float MostDegreesPerSecond = 90, MostDegreesWalking = 360;
constexpr float StepAngle = 32, StepLift = 14; // in degrees: forwards and backwards, and up

} // namespace

TetrapodLimb::TetrapodLimb(Shoalcore::ChildOfTwoBones shoulder, Transform& lowerBone, const LimbPoses& poses, bool left,
                           bool second)
    : shoulder_(shoulder), lowerBone_(&lowerBone), poses_(poses), left_(left), second_(second) {
    shoulder_.localRotation = poses.idle[0];
    lowerBone.SetLocalRotation(poses.idle[1]);
}

void TetrapodLimb::UpdateLimb(float seconds) {
    const float speed = animation_ == FootAnimation::StayNull ? 1 : animationSpeed_;
    // Begins anew after 5,000 rounds: a float that only grows stands still after some days.
    animationPhase_ = std::fmod(animationPhase_ + seconds * speed, 10'000 * Pi);
    std::array<Quaternion, 2> target;
    const auto blend = [&](const std::array<Quaternion, 2>& from, const std::array<Quaternion, 2>& to, float share) {
        target = {Lerp(from[0], to[0], share), Lerp(from[1], to[1], share)};
    };
    switch (animation_) {
    case FootAnimation::StayNull:
        blend(poses_.idle, poses_.swimFront, 0.5f * Clamp01(1 - Perlin(animationPhase_, 0)));
        break;
    case FootAnimation::Swimming:
        blend(poses_.swimFront, poses_.swimBehind, (std::sin(animationPhase_) + 1) / 2);
        break;
    case FootAnimation::Walking: {
        // On the ground, the foot moves back evenly. In the air, it is lifted and moves forwards faster.
        const float phase = Repeat(animationPhase_ / (2 * Pi) + (second_ ? 0.5f : 0), 1), ground = 0.6f;
        const bool stands = phase < ground;
        const float ahead = stands ? 1 - 2 * phase / ground : SmoothStep((phase - ground) / (1 - ground)) * 2 - 1;
        const float lift = stands ? 0 : std::sin((phase - ground) / (1 - ground) * Pi);
        const float side = left_ ? 1.0f : -1.0f;
        target = {FromEuler(0, side * ahead * StepAngle, -side * lift * StepLift) * poses_.idle[0], poses_.idle[1]};
        break;
    }
    }
    const float most = (animation_ == FootAnimation::Walking ? MostDegreesWalking : MostDegreesPerSecond) * seconds;
    shoulder_.localRotation = RotateTowards(shoulder_.localRotation, target[0], most);
    lowerBone_->SetLocalRotation(RotateTowards(lowerBone_->LocalRotation(), target[1], most));
    shoulder_.Follow();
}

} // namespace TetrapodEngine
