#include "contracts/texts/ErrorTexts.h"

#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

std::shared_ptr<const IString> TextOf(NamedText text, const IUIContext& uiContext) {
    ILidManager* const texts = uiContext.LidManager();
    return texts && text ? (texts->*text)() : DirectString::Empty();
}

const NamedText UnknownError = &ILidManager::ErrorUnknown;

} // namespace kt7
