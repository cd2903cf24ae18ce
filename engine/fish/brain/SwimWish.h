#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/maths/Vector.h"

#include <cstdint>
#include <optional>

namespace Shoalcore {

// The type of a plan: what the fish is doing.
PLATFORM_ENUM(TargetInstructionType, int32_t, Wander, School, Avoid, StuckBreakout, Nibble, Attack, Escape, Suck, Stay,
              Anemone, Eat, Panic, PlayerControlled)

// What the brain wants the body to do in this physics step. `relativeSpeedMove` is a share of the highest speed in this
// tank; `relativeSpeedRotate` scales the force of turning.
struct SwimWish {
    platform::Vector3 targetVector{-1, 0, 0};
    float relativeSpeedMove = 0, relativeSpeedRotate = 0;
    bool reverse = false;                  // swims backwards
    bool directMove = false;               // swims straight towards targetVector, without turning first
    bool canFollowPath = true;             // the body may follow the path of the head
    std::optional<platform::Vector3> back; // where its back should point; none: usually up
    platform::Vector3 pull;                // acceleration that holds a sucking mouth on its surface
    TargetInstructionType instruction = TargetInstructionType::Wander;
};

} // namespace Shoalcore
