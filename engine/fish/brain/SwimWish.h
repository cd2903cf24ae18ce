#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/maths/Vector.h"

#include <cstdint>
#include <optional>

namespace Shoalcore {

// What a fish is about.
PLATFORM_ENUM(TargetInstructionType, int32_t, Wander, School, Avoid, StuckBreakout, Nibble, Attack, Escape, Suck, Stay,
              Anemone, Eat, Panic, PlayerControlled)

// Where the brain wants the body to go in this physics step. Speeds are shares of the tank's highest one.
struct SwimWish {
    platform::Vector3 targetVector{-1, 0, 0};
    float relativeSpeedMove = 0, relativeSpeedRotate = 0;
    bool reverse = false;                  // swims backwards
    bool directMove = false;               // straight there, without turning first
    bool canFollowPath = true;             // the tail may swim along the way of the head
    std::optional<platform::Vector3> back; // where it points; none: upwards
    platform::Vector3 pull;                // of a sucking mouth: an acceleration, a fifth of it for the body
    TargetInstructionType instruction = TargetInstructionType::Wander;
};

} // namespace Shoalcore
