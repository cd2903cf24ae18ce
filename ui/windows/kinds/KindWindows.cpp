#include "platform/content/ComponentFields.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"

namespace kt7 {

void RegisterKindTypes(platform::Content& content) {
    content.AddType<CreaturePrototypeCardUI>();
    content.AddType<CreaturePrototypeBuyCardUI>();
}

void AddKindWindows(Windows&) {}

} // namespace kt7
