#pragma once

#include "core/enums/IconTypesV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

// A button that says what it does, and below what that costs: in the style ValueUnit_WithOperationName_180_65.
ButtonReplacementV2Callbacks PriceBelow(
    const IUIContext& uiContext, std::shared_ptr<const IString> name, const SimpleMonetaryValueStructBased& price,
    const ButtonEncapsulationV2Callbacks& callbacks,
    ButtonWithMonetaryValueV2RealOperationDirection direction = ButtonWithMonetaryValueV2RealOperationDirection::Spend);
// The same with another value, and its icon.
ButtonReplacementV2Callbacks ValueBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        std::shared_ptr<const IString> value, IconTypesV2 icon,
                                        const ButtonEncapsulationV2Callbacks& callbacks);

} // namespace kt7
