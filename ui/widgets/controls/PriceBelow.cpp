/*
 * Builds the content of buttons that show a name with an amount or other value and an icon below
 * it. The price functions turn a price into a text and a currency icon and leave the layout to
 * ValueBelow.
 */
#include "ui/widgets/controls/PriceBelow.h"

#include "core/money/CurrencyExtensions.h"
#include "core/texts/IString.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"

namespace kt7 {

ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks) {
    return PriceBelow(uiContext, std::move(name), price, callbacks,
                      ButtonWithMonetaryValueV2RealOperationDirection::Spend);
}

ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks,
                                        ButtonWithMonetaryValueV2RealOperationDirection direction) {
    // A price that is neither a real amount nor zero gets an empty text, but the icon of its
    // currency is still passed on.
    const bool isKnown = price.IsRealAmount() || price.IsZero();
    return ValueBelow(uiContext, std::move(name),
                      isKnown ? ButtonWithMonetaryValueV2Real::AdjustText(direction, price.GetText(uiContext, false))
                              : DirectString::Empty(),
                      CurrencyExtensions::GetIconV2(price.Currency), callbacks);
}

ButtonReplacementV2Callbacks ValueBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        std::shared_ptr<const IString> value, IconTypesV2 icon,
                                        const ButtonEncapsulationV2Callbacks& callbacks) {
    // The value takes the place of the main text, and the name comes after the callbacks. The icon
    // goes last, while None fills the first icon.
    return {uiContext, IconTypesV2::None, std::move(value), callbacks, std::move(name), {}, icon};
}

} // namespace kt7
