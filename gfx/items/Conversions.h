#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/animals/CreatureEnums.h"

namespace kt7 {

// Returns the size class of a fish whose adults are this long.
ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm);
// Returns the range of a fish's length in the game, in cm: from half the adult length to the adult length. The adult
// length is first limited to 4 to 6, 8 to 14 or 20 to 30 cm, depending on the size class.
FloatRange GetSizeRange(float adultSizeInCm);

// Converts types of water. Brackish becomes fresh and salt.
MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters);

} // namespace kt7
