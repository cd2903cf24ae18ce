#pragma once

#include "engine/animals/swimmers/ChildOfTwoBones.h"
#include "engine/animals/tetrapods/TetrapodData.h"

namespace TetrapodEngine {

// An arm or leg: it paddles while its owner swims, and sways a little while that rests.
class TetrapodLimb {
public:
    enum class FootAnimation { StayNull, Swimming };

    TetrapodLimb(Shoalcore::ChildOfTwoBones shoulder, platform::Transform& lowerBone, const LimbPoses& poses);

    void Animate(FootAnimation animation, float speed) {
        animation_ = animation;
        animationSpeed_ = speed;
    }
    void UpdateLimb(float seconds);

private:
    Shoalcore::ChildOfTwoBones shoulder_;
    platform::Ref<platform::Transform> lowerBone_;
    LimbPoses poses_;
    FootAnimation animation_ = FootAnimation::StayNull;
    float animationSpeed_ = 1, animationPhase_ = 0; // radians
};

} // namespace TetrapodEngine
