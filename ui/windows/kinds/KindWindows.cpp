/*
 * Makes the component types of this folder known to the content system and ties each record for
 * opening a window to the class that shows it.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"
#include "ui/windows/kinds/KindInfos.h"
#include "ui/windows/kinds/ModalWindowDecorationInfoV2UI.h"
#include "ui/windows/kinds/ModalWindowJustBredUI.h"
#include "ui/windows/kinds/ModalWindowSelectCreaturePrototypeUI.h"

namespace kt7 {

void RegisterKindTypes(platform::Content& content) {
    content.AddType<CreaturePrototypeCardUI>();
    content.AddType<CreaturePrototypeBuyCardUI>();
    content.AddType<CreaturePrototypePickCardUI>();
    content.AddType<KindTradeUI>();
    content.AddType<ModalWindowCreaturePrototypeInfoUI>();
    content.AddType<ModalWindowJustBredUI>();
    content.AddType<ModalWindowDecorationPrototypeInfoV2UI>();
    content.AddType<ModalWindowDecorationInfoV2UI>();
    content.AddType<ModalWindowSelectCreaturePrototypeUI>();
}

// The record type selects the window, so a record can stand for one class here. The window classes
// named here are also registered in RegisterKindTypes; a new window of this sort needs a line in
// both functions.
void AddKindWindows(Windows& windows) {
    windows.Add<CreatureKindWindow, ModalWindowCreaturePrototypeInfoUI>();
    windows.Add<DecorationKindWindow, ModalWindowDecorationPrototypeInfoV2UI>();
    windows.Add<DecorationInfoWindow, ModalWindowDecorationInfoV2UI>();
    windows.Add<SelectCreatureKindWindow, ModalWindowSelectCreaturePrototypeUI>();
}

} // namespace kt7
