#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The generations of the game's balance. A game keeps the one in which it was first played.
PLATFORM_ENUM(GameEvolutions, int32_t, Evolution0, Evolution1)

namespace GameEvolutionExtensions {

// Returns the generation of a game, by the version of the game record with which it was first played.
constexpr GameEvolutions Get(uint16_t gameVersion) {
    return gameVersion > 10 ? GameEvolutions::Evolution1 : GameEvolutions::Evolution0;
}

} // namespace GameEvolutionExtensions

} // namespace kt7
