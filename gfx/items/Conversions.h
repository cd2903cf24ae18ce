#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/animals/CreatureEnums.h"

// Converts values of the engine to those of the game.

namespace kt7 {

// `sizeInCm` is that of an adult fish or tetrapod.
ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm);
// The sizes in cm from half grown to adult, limited to the range of its size class.
FloatRange GetSizeRange(float adultSizeInCm);

// Brackish becomes fresh and salt.
MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters);

} // namespace kt7
