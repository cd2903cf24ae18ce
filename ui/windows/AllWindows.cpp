/*
 * Gathers the registration functions of the individual window folders into two calls, one for the
 * component types of their templates and one for the windows themselves.
 */
#include "ui/windows/AllWindows.h"

#include "ui/flows/CropWindow.h"
#include "ui/windows/Windows.h"

namespace kt7 {

void RegisterWindowTypes(platform::Content& content) {
    RegisterDialogTypes(content);
    RegisterCreatureTypes(content);
    RegisterContainerTypes(content);
    RegisterLabTypes(content);
    RegisterKindTypes(content);
    RegisterLookTypes(content);
    RegisterShopTypes(content);
    RegisterMissionTypes(content);
    RegisterProgressTypes(content);
    RegisterMenuTypes(content);
    RegisterSocialTypes(content);
}

void AddAllWindows(Windows& windows) {
    // This window is added directly, while the others come from the functions of their folders.
    windows.Add<CropWindow, CropWindowUI>();
    AddDialogWindows(windows);
    AddCreatureWindows(windows);
    AddContainerWindows(windows);
    AddLabWindows(windows);
    AddKindWindows(windows);
    AddLookWindows(windows);
    AddShopWindows(windows);
    AddMissionWindows(windows);
    AddProgressWindows(windows);
    AddMenuWindows(windows);
    AddSocialWindows(windows);
}

} // namespace kt7
