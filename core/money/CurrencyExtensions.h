#pragma once

#include "core/enums/ColorsV2.h"
#include "core/enums/Currencies.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

#include <utility>

namespace kt7::CurrencyExtensions {

IconTypesV2 GetIconV2(Currencies currency);
ColorsV2 GetShineColor(Currencies currency);
inline SimpleMonetaryValueStructBased AsSimpleMonetaryValue(Currencies currency, BigInt amount) {
    return {currency, std::move(amount)};
}

// How many coins a diamond is worth. Set when the player begins to play a game.
int FactorDiamondsToCoins();
void SetFactorDiamondsToCoins(int factor);

} // namespace kt7::CurrencyExtensions
