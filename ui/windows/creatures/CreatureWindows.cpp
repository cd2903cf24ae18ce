/*
 * Makes the two creature windows known, both as types of the content and as the windows that
 * belong to the records CreatureInfoWindow and CaughtWindow.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/creatures/ModalWindowCatchCreatureUIV2.h"
#include "ui/windows/creatures/ModalWindowCreatureInfoV2UI.h"

namespace kt7 {

void RegisterCreatureTypes(platform::Content& content) {
    content.AddType<ModalWindowCreatureInfoV2UI>();
    content.AddType<ModalWindowCatchCreatureUIV2>();
}

// The first type is the record, the second the window that takes it.
void AddCreatureWindows(Windows& windows) {
    windows.Add<CreatureInfoWindow, ModalWindowCreatureInfoV2UI>();
    windows.Add<CaughtWindow, ModalWindowCatchCreatureUIV2>();
}

} // namespace kt7
