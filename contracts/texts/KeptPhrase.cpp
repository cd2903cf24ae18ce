#include "contracts/texts/KeptPhrase.h"

#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

const std::shared_ptr<const IString>& KeptPhrase::Get(const IUIContext& uiContext) {
    if (!text_) text_ = uiContext.LidManager()->GetLocalizedString(key_);
    return text_;
}

} // namespace kt7
