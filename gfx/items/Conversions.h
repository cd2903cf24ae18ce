#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/animals/CreatureEnums.h"

#include <cstdint>

// How the engine's values read in the game.

namespace kt7 {

// Of an adult fish or tetrapod.
ILogicCreaturePrototypeSizeClasses GetSizeClass(float sizeInCm);
// From half grown to adult, within the band of its size class.
FloatRange GetSizeRange(float adultSizeInCm);

// Brackish: both.
MultipleWaterTypes WaterTypes2Gfx(Shoalcore::WaterType waters);

inline SimpleMonetaryValueStructBased InCoins(int64_t coins) { return {Currencies::Coin, coins}; }
// Cut to whole diamonds: what is cheap may be free.
SimpleMonetaryValueStructBased InDiamonds(int64_t coins);
// What has a price costs at least one diamond.
SimpleMonetaryValueStructBased InDiamondsNeverFree(int64_t coins);
// Of things: in coins, or a tenth of that in diamonds, rounded up.
SimpleMonetaryValueStructBased PriceOf(int32_t value, bool premium);
// Prices are authored in coins; half of one goes to the even neighbour.
int32_t HalfOf(int32_t coins);

} // namespace kt7
