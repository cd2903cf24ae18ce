#pragma once

#include "platform/maths/Quaternion.h"

#include <array>

namespace CrabEngine {

// Local rotations of the four bones of an arm that poses move.
using ArmPose = std::array<platform::Quaternion, 4>;

// What the poses of one side have in common with the other.
struct CrabSidePoses {
    ArmPose Default, Mouth, EyeA, EyeB, Defend, Dig, Hide;
    platform::Quaternion EyeDown, EyeUp, ThumbClose, ThumbOpen;
};

// Poses and proportions of a crab; lengths in widths of its shell.
struct CrabAnimationData {
    CrabSidePoses Left, Right;
    float relHeightAboveGround = 0.30f, relRaiseWhenWalking = 0.06f, relFootRaise = 0.28f;
    float minAngleUpperLeg = -70; // degrees; below 0 is up
};

} // namespace CrabEngine
