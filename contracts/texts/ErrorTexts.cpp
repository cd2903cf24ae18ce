#include "contracts/texts/ErrorTexts.h"

#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

std::shared_ptr<const IString> TextOf(NamedText text, const IUIContext& uiContext) {
    ILidManager* const texts = uiContext.LidManager();
    return texts && text ? (texts->*text)() : DirectString::Empty();
}

std::shared_ptr<const IString> ErrorText(std::span<const NamedText> texts, int64_t value, const IUIContext& uiContext) {
    const bool isKnown = value >= 0 && value < static_cast<int64_t>(texts.size());
    return TextOf(isKnown ? texts[static_cast<size_t>(value)] : &ILidManager::ErrorUnknown, uiContext);
}

} // namespace kt7
