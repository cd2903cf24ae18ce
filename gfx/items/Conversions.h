#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/animals/CreatureEnums.h"

namespace kt7 {

// Returns the size class of a fish or tetrapod whose adults are this long.
ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm);
// Returns the sizes that a fish has in the game, in cm, from half grown to adult. Adults are at most 30 cm long there.
FloatRange GetSizeRange(float adultSizeInCm);

// Converts types of water. Brackish becomes fresh and salt.
MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters);

} // namespace kt7
