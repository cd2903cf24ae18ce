#pragma once

#include "engine/animals/swimmers/ChildOfTwoBones.h"
#include "engine/animals/tetrapods/TetrapodData.h"

namespace TetrapodEngine {

// An arm or leg. It paddles while the animal swims, steps while it walks, and sways a little while it rests.
class TetrapodLimb {
public:
    enum class FootAnimation { StayNull, Swimming, Walking };

    // A `second` limb steps half a step later than the others.
    TetrapodLimb(Shoalcore::ChildOfTwoBones shoulder, platform::Transform& lowerBone, const LimbPoses& poses, bool left,
                 bool second);

    void Animate(FootAnimation animation, float speed) {
        // All limbs begin to walk at phase 0: swimming may have given them different phases.
        if (animation == FootAnimation::Walking && animation_ != animation) animationPhase_ = 0;
        animation_ = animation;
        animationSpeed_ = speed;
    }
    void UpdateLimb(float seconds);

private:
    Shoalcore::ChildOfTwoBones shoulder_;
    platform::Ref<platform::Transform> lowerBone_;
    LimbPoses poses_;
    bool left_, second_;
    FootAnimation animation_ = FootAnimation::StayNull;
    float animationSpeed_ = 1, animationPhase_ = 0; // radians per second; radians
};

} // namespace TetrapodEngine
