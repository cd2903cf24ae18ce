#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/animals/CreatureEnums.h"

// How the engine's values read in the game.

namespace kt7 {

// Of an adult fish or tetrapod.
ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm);
// From half grown to adult, within the band of its size class.
FloatRange GetSizeRange(float adultSizeInCm);

// Brackish: both.
MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters);

} // namespace kt7
