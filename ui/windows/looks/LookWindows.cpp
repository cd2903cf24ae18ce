/*
 * Makes the windows of this folder known to the program in two steps. The first adds the component
 * types to the content, and the second tells the window system which class displays which record.
 * A new window needs an entry in both functions.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/looks/Choices.h"
#include "ui/windows/looks/ColorChoices.h"
#include "ui/windows/looks/ModalWindowPersonalizeCreatureUI.h"
#include "ui/windows/looks/ModalWindowRecolorCreatureUI.h"
#include "ui/windows/looks/ModalWindowSelectCreaturesFromAllAquariumsListUI.h"
#include "ui/windows/looks/ThingChoices.h"

namespace kt7 {

// ChoiceCardUI, RecolorLineUI and TankChoiceUI appear here but not below, because no record opens
// them.
void RegisterLookTypes(platform::Content& content) {
    content.AddType<ChoiceCardUI>();
    content.AddType<ModalWindowChoiceUI>();
    content.AddType<RecolorLineUI>();
    content.AddType<ModalWindowRecolorCreatureUI>();
    content.AddType<ModalWindowPersonalizeCreatureUI>();
    content.AddType<ModalWindowSelectColorUI>();
    content.AddType<ModalWindowSelectColorFromSetUI>();
    content.AddType<TankChoiceUI>();
    content.AddType<ModalWindowSelectCreaturesFromAllAquariumsListUI>();
    content.AddType<ModalWindowSelectStickerPrototypeUI>();
    content.AddType<ModalWindowSelectDecorationPrototypeVariantUI>();
}

// The record's C++ type selects the class, not its ModalWindowTypes value. That is why
// SelectStickerWindow needs one entry although its Type() can give two values, and why one
// ChoiceWindow entry serves every record converted with ChoiceWindow::Of.
void AddLookWindows(Windows& windows) {
    windows.Add<ChoiceWindow, ModalWindowChoiceUI>();
    windows.Add<RecolorWindow, ModalWindowRecolorCreatureUI>();
    windows.Add<PersonalizeWindow, ModalWindowPersonalizeCreatureUI>();
    windows.Add<SelectColorWindow, ModalWindowSelectColorUI>();
    windows.Add<SelectColorFromSetWindow, ModalWindowSelectColorFromSetUI>();
    windows.Add<SelectCreatureWindow, ModalWindowSelectCreaturesFromAllAquariumsListUI>();
    windows.Add<SelectStickerWindow, ModalWindowSelectStickerPrototypeUI>();
    windows.Add<SelectVariantWindow, ModalWindowSelectDecorationPrototypeVariantUI>();
}

} // namespace kt7
