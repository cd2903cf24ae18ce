#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/animals/CreatureEnums.h"

namespace kt7 {

// Returns the size class of a fish or tetrapod whose adults are this long.
ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm);
// Returns the range of an animal's size in cm, from half the size of an adult to that of an adult.
FloatRange GetSizeRange(float adultSizeInCm);

// Converts types of water. Brackish becomes fresh and salt.
MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters);

} // namespace kt7
