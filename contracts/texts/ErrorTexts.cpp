#include "contracts/texts/ErrorTexts.h"

#include "core/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

std::shared_ptr<const IString> TextOf(std::string_view textId, const IUIContext& uiContext) {
    ILidManager* texts = uiContext.LidManager();
    return texts ? texts->GetLocalizedString(textId) : DirectString::Empty();
}

std::shared_ptr<const IString> ErrorText(std::span<const std::string_view> textIds, int64_t value,
                                         const IUIContext& uiContext) {
    if (value < 0 || value >= static_cast<int64_t>(textIds.size())) return TextOf("error.unknown", uiContext);
    const std::string_view id = textIds[static_cast<size_t>(value)];
    return id.empty() ? DirectString::Empty() : TextOf(id, uiContext);
}

} // namespace kt7
