#include "ui/widgets/controls/PriceBelow.h"

#include "core/money/CurrencyExtensions.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/IString.h"

namespace kt7 {

ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks) {
    return {uiContext,
            IconTypesV2::None,
            AsDirectString(price.GetText(uiContext, false)),
            callbacks,
            std::move(name),
            {},
            CurrencyExtensions::GetIconV2(price.Currency)};
}

} // namespace kt7
