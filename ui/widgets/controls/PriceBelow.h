#pragma once

#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

enum class ButtonWithMonetaryValueV2RealOperationDirection : int32_t;

// A button that says what it does, and below what that costs: in the style ValueUnit_WithOperationName_180_65.
ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks);
// The same where the player may also be paid.
ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks,
                                        ButtonWithMonetaryValueV2RealOperationDirection direction);
// The same with another value, and its icon.
ButtonReplacementV2Callbacks ValueBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        std::shared_ptr<const IString> value, IconTypesV2 icon,
                                        const ButtonEncapsulationV2Callbacks& callbacks);

} // namespace kt7
