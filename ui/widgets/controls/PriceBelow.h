#pragma once

#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

// A button that says what it does, and below what that costs: in the style ValueUnit_WithOperationName_180_65.
ButtonReplacementV2Callbacks PriceBelow(const IUIContext& uiContext, std::shared_ptr<const IString> name,
                                        const SimpleMonetaryValueStructBased& price,
                                        const ButtonEncapsulationV2Callbacks& callbacks);

} // namespace kt7
