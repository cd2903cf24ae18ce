#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Versions of the game's balance. A game keeps the version with which it began. Evolution0 gives more diamonds.
PLATFORM_ENUM(GameEvolutions, int32_t, Evolution0, Evolution1)

namespace GameEvolutionExtensions {

// Returns the version of the balance for a game that was first played with this version of the save format.
constexpr GameEvolutions Get(uint16_t gameVersion) {
    return gameVersion > 10 ? GameEvolutions::Evolution1 : GameEvolutions::Evolution0;
}

} // namespace GameEvolutionExtensions

} // namespace kt7
