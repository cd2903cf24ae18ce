#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/animals/CreatureEnums.h"

namespace kt7 {

// Returns the size class of a fish whose adults are this long.
ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm);
// Returns the range of a fish's length in the game, in cm: from half an adult's to an adult's, which is 4 to 30 cm.
FloatRange GetSizeRange(float adultSizeInCm);

// Converts types of water. Brackish becomes fresh and salt.
MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters);

} // namespace kt7
