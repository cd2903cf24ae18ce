#pragma once

#include "platform/maths/Quaternion.h"

#include <array>

namespace CrabEngine {

// A pose of an arm: the local rotations of its first four bones.
using ArmPose = std::array<platform::Quaternion, 4>;

struct CrabSidePoses {
    ArmPose Default, Mouth, EyeA, EyeB, Defend, Dig, Hide;
    platform::Quaternion EyeDown, EyeUp, ThumbClose, ThumbOpen;
};

// Poses and proportions of a crab; lengths in widths of its shell.
struct CrabAnimationData {
    CrabSidePoses Left, Right;
    float relHeightAboveGround = 0.30f, relRaiseWhenWalking = 0.06f, relFootRaise = 0.28f;
    float minAngleUpperLeg = -70; // in degrees; negative: up
};

} // namespace CrabEngine
