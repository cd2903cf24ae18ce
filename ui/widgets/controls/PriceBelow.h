#pragma once

#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

enum class ButtonWithMonetaryValueV2RealOperationDirection : int32_t;

// Returns the content of a button that names its operation, with the price below. The button needs the style
// ValueUnit_WithOperationName_180_65.
ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks);
// If the operation pays the player, the price begins with "+".
ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks,
                                        ButtonWithMonetaryValueV2RealOperationDirection direction);
// Returns the content of a button that names its operation, with `value` and `icon` below.
ButtonReplacementV2Callbacks ValueBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        std::shared_ptr<const IString> value, IconTypesV2 icon,
                                        const ButtonEncapsulationV2Callbacks& callbacks);

} // namespace kt7
