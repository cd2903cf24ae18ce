#pragma once

#include "core/money/CurrencyExtensions.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/IString.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"

namespace kt7 {

// Shows an amount of money, with a plus sign if the player receives it.
inline void ShowSum(ExtendedImageAndTextV2_MonetaryValue& place, const SimpleMonetaryValueStructBased& sum, bool isGain,
                    const IUIContext& ui) {
    place.ExtendedImageAndTextV2::Reconfigure(CurrencyExtensions::GetIconV2(sum.Currency),
                                              AsDirectString(sum.GetText(ui, false, isGain)));
}

} // namespace kt7
