/*
 * Opens the windows of the menus, the social page, help, the business and the places where
 * creatures live. Each opener checks what its window needs, such as a loaded game, a career, a
 * permission or a store, and then gives windows_ a record. The record is shown in one of three
 * ways: on top, only if no such window is open, or after closing what lies above it. Containers
 * that arrive as raw pointers or references pass through Hold first, so that the record has a
 * shared pointer to keep.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IIAPManager.h"
#include "contracts/managers/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/engine/IEngineManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GamePermissions.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/containers/ContainerRecords.h"
#include "ui/windows/dialogs/DialogRecords.h"
#include "ui/windows/lab/LabRecords.h"
#include "ui/windows/menu/MenuRecords.h"
#include "ui/windows/missions/MissionRecords.h"
#include "ui/windows/progress/ProgressRecords.h"
#include "ui/windows/shop/ShopRecords.h"
#include "ui/windows/social/SocialRecords.h"

#include <algorithm>
#include <iterator>
#include <span>

namespace kt7 {

using PermissionResultExtensions::Has, PermissionResultExtensions::HasOrCanFix;

// The frame

void UIManager::ShowMainMenuByClosingOtherWindows() {
    // CloseAllAboveOrAll both closes and answers: only when it returns false is a new menu needed.
    if (CheckGameLoaded() && !uiContext_->ModalWindowManager()->CloseAllAboveOrAll(ModalWindowTypes::MainMenu))
        windows_->Show(MainMenuWindow{game_});
}
void UIManager::ShowMainMenuIfNoWindowOpen() {
    // A window that is still on its way counts as open here, so the menu does not push in beside
    // it.
    if (CheckGameLoaded() && uiContext_->ModalWindowManager()->OpeningOrOpenModalWindowCount() == 0)
        windows_->Show(MainMenuWindow{game_});
}
void UIManager::ShowWelcomeMessage() {
    if (CheckGameLoaded()) windows_->Show(WelcomeWindow{game_});
}
void UIManager::ShowPause(const Action<>& onExit) {
    if (!CheckGameLoaded()) return;
    const std::shared_ptr<GameReal> career = Career();
    // Outside a career there is no mission to show. The null is passed on, and the pause window
    // opens all the same.
    IMainMission* const mission = career ? career->CurrentMissionOrNull() : nullptr;
    windows_->Show(PauseWindow{game_, MainMissionEncapsulation::Create(mission), onExit});
}
void UIManager::ShowSettings(std::optional<ModalWindowSettingsUITabs> tab) {
    if (!CheckGameLoaded()) return;
    // The chosen tab is left in the session data under the type of the settings window, since the
    // record has no place for it. It must be there before the window is shown. An empty tab leaves
    // the last remembered one alone.
    if (tab)
        uiContext_->SessionManager()->WindowData().Remember(ModalWindowTypes::Settings,
                                                            std::make_shared<ModalWindowSettingsSessionData>(*tab));
    windows_->ShowByClosingAllAbove(SettingsWindow{game_});
}
void UIManager::ShowSetupHabitatControls() {
    if (CheckGameLoaded()) windows_->Show(ControlsWindow{ModalWindowTypes::HabitatControls, game_});
}
void UIManager::ShowSetupMiniGameControls() {
    if (CheckGameLoaded()) windows_->Show(ControlsWindow{ModalWindowTypes::MiniGameControls, game_});
}

namespace {

// The code that was used last stands there again.
SocialWindow SocialOf(const std::shared_ptr<GameBase>& game, const IUIContext& ui) {
    // The window gets a pointer to the text inside the remembered record, not a copy. What it
    // writes there is still there at the next opening.
    WindowsData& data = ui.SessionManager()->WindowData();
    auto last = data.Get<ModalWindowSocialSessionData>(ModalWindowTypes::Social);
    // On the first opening an empty record is made and stored. The assignment inside the call
    // makes the store and the window use the same object; with two separate ones the input would
    // be lost on closing.
    if (!last) data.Remember(ModalWindowTypes::Social, last = std::make_shared<ModalWindowSocialSessionData>(""));
    // The shared pointer points to ServerId but owns the whole session record, so the text stays
    // valid as long as the window holds it.
    return {game, {last, &last->ServerId}};
}

} // namespace

void UIManager::ShowSocial() { ShowSocialByClosingAllAboveOrCreatingNew(); }
void UIManager::ShowSocialByClosingAllAboveOrCreatingNew() {
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(SocialOf(game_, *uiContext_));
}

namespace {

HelpWindow HelpOf(std::span<const HelpPages::Line> lines, GameBase& game) {
    IIAPManager* const store = game.GameContext().IAPManager();
    // A missing store manager is treated like a store that is not there.
    const bool hasStore = store && store->HasStore();
    HelpWindow window;
    // Copies the lines in their order and leaves out those that make sense only with a store. With
    // a store all of them are kept.
    std::ranges::copy_if(lines, std::back_inserter(window.Lines),
                         [hasStore](const HelpPages::Line& line) { return hasStore || !line.NeedsStore; });
    return window;
}

} // namespace

// Help: the game's own before that of the browser. Each page there has lines of its own for programs without a site.

bool UIManager::CanShowHelp(ModalWindowTypes window, int32_t subtype) {
    // Reads game_ directly, as this only answers whether help exists and opens nothing. One of the
    // two sources is enough for a yes.
    return game_ && (!HelpPages::LinesOf(HelpPages::ToSimpleHelpType(window), subtype).empty() ||
                     HelpPages::ToLinkHelpType(window, subtype) != HelpLinksTypes::None);
}
bool UIManager::CanShowHelp(HudTypes hud, int32_t) {
    return game_ && HelpPages::ToLinkHelpType(hud) != HelpLinksTypes::None;
}
void UIManager::ShowHelp(ModalWindowTypes window, int32_t subtype) {
    if (!CheckGameLoaded()) return;
    const ModalWindowHelpSimpleTypes page = HelpPages::ToSimpleHelpType(window);
    // A window without a page in the game is passed on to the browser pages, and the subtype still
    // helps to choose there.
    if (page == ModalWindowHelpSimpleTypes::None) return ShowHelp(HelpPages::ToLinkHelpType(window, subtype));
    windows_->Show(HelpOf(HelpPages::LinesOf(page, subtype), *game_));
}
void UIManager::ShowHelp(HudTypes hud, int32_t) {
    if (CheckGameLoaded()) ShowHelp(HelpPages::ToLinkHelpType(hud));
}
void UIManager::ShowHelp(HelpLinksTypes page) {
    // None arrives here when neither kind of help knows the window, for instance from the overload
    // above. The player then gets the main page and not an empty one.
    if (page == HelpLinksTypes::None) page = HelpLinksTypes::Main;
    const std::string address = HelpPages::UrlOf(page);
    // Without an address the page's own lines are shown in the game. This reads game_, so a direct
    // caller needs a loaded game as well; the other overloads have checked that.
    if (address.empty()) return windows_->Show(HelpOf(HelpPages::LinesOf(page), *game_));
    ShowOpenInBrowser(Fn(this, [this, address] { uiContext_->EngineUIManager()->OpenUrl(address); }));
}

// The business

void UIManager::ShowLab() {
    if (CheckGameLoaded()) windows_->Show(LabWindow{game_});
}
void UIManager::ShowBreedLab() {
    // Breeding needs a permission on top of the loaded game, while the plain lab opens without
    // one.
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanXBreedAtAll())) windows_->Show(BreedLabWindow{game_});
}
void UIManager::ShowExchange() {
    // The exchange needs a career; in another kind of game the call does nothing.
    if (CheckGameLoaded() && Career()) windows_->ShowIfNotOpen(ExchangeWindow{game_}); // its own purse leads there, too
}
void UIManager::ShowBubblesBankIfNotOpen() {
    // The store is asked before anything else, so without one the method ends before it even
    // checks for a game.
    if (!HasStore()) return; // which turns its bubbles into diamonds
    if (CheckGameLoaded() && Career()) windows_->ShowIfNotOpen(BubblesBankWindow{game_});
}
void UIManager::ShowDetailedSkillOverview(std::optional<ILogicSkillTypes> highlighted) {
    // Uses Has, while missions and achievements below use HasOrCanFix: a permission that is only
    // fixable is not enough for the skills.
    if (CheckGameLoaded() && Has(game_->Permissions().SupportsSkills()) && Career())
        windows_->Show(SkillsWindow{game_, highlighted});
}
void UIManager::ShowMissionsByClosingAllAboveOrCreatingNew(std::optional<ModalWindowMissionsUITabs> tab) {
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().SupportsMissions()) && Career())
        windows_->ShowByClosingAllAbove(MissionsWindow{game_, tab});
}
void UIManager::ShowAchievements() {
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().SupportsMissions()) && Career())
        windows_->Show(AchievementsWindow{game_});
}

// Places

void UIManager::ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew() {
    // Aquariums and nurseries share one list window. The flag tells them apart: false for
    // aquariums, true for nurseries.
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(AquariumListWindow{game_, false});
}
void UIManager::ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew() {
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(AquariumListWindow{game_, true});
}
void UIManager::ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(
    Habitat* initialSelection, std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> abstractedType) {
    if (!CheckGameLoaded()) return;
    // Without a given selection the habitat that is being worked on is taken. There may be none of
    // that either; then the list opens with nothing selected, and Hold is not called with null.
    Habitat* const selected = initialSelection ? initialSelection : game_->HabitatWorkingOn();
    windows_->ShowByClosingAllAbove(HabitatListWindow{game_, selected ? Hold(selected) : nullptr, abstractedType});
}
void UIManager::ShowDetailedAquariumInfo(Aquarium& aquarium) {
    if (CheckGameLoaded()) windows_->Show(AquariumInfoWindow{Hold(&aquarium)});
}
void UIManager::ShowTimeWarp(ContainerBase* containerOrNull) {
    if (!CheckGameLoaded() || !containerOrNull) return;
    // Whether time warp is possible is asked of the container, not of the game. A container that
    // refuses leads to an error message with the name of its type, while a null container is
    // ignored without a message.
    if (Has(containerOrNull->Permissions().CanTimeWarp())) return windows_->Show(TimeWarpWindow{Hold(containerOrNull)});
    ShowErrorMessage(
        AsDirectString("Unsupported container type so far: " + platform::EnumName(containerOrNull->ContainerType())));
}
// The common part of the three openers below. The window type and the kind of container have to
// match, which keeps a window from being opened for a container it was not made for.
void UIManager::ShowCreaturesIn(IContainerWithCreatures* containerOrNull, ModalWindowTypes type) {
    if (!CheckGameLoaded() || !containerOrNull) return;
    using Containers = ILogicContainerPrototypeContainerTypes;
    // The interface pointer is turned into the container's base first, because both the type and
    // the window record need that.
    const std::shared_ptr<ContainerBase> container = Hold(&containerOrNull->AsContainerBase());
    const Containers kind = container->ContainerType();
    // Three pairs are allowed. A nursery passed with CreaturesInHabitat matches none of them, so
    // the player gets the error message with the nursery's type and no window. A new kind of
    // container needs a pair here and an opener of its own.
    const bool fits = (type == ModalWindowTypes::CreaturesInAquarium && kind == Containers::Aquarium) ||
                      (type == ModalWindowTypes::CreaturesInHabitat && kind == Containers::Habitat) ||
                      (type == ModalWindowTypes::CreaturesInNursery && kind == Containers::Nursery);
    if (fits) return windows_->Show(CreaturesWindow{type, container});
    ShowErrorMessage(AsDirectString("Unsupported container type so far: " + platform::EnumName(kind)));
}
void UIManager::ShowCreaturesInAquarium(IContainerWithCreatures* containerOrNull) {
    ShowCreaturesIn(containerOrNull, ModalWindowTypes::CreaturesInAquarium);
}
void UIManager::ShowCreaturesInHabitat(IContainerWithCreatures* containerOrNull) {
    ShowCreaturesIn(containerOrNull, ModalWindowTypes::CreaturesInHabitat);
}
void UIManager::ShowCreaturesInNursery(IContainerWithCreatures* containerOrNull) {
    ShowCreaturesIn(containerOrNull, ModalWindowTypes::CreaturesInNursery);
}
void UIManager::ShowItemsInStorage(Storage* storageOrNullForAny) {
    if (!CheckGameLoaded()) return;
    std::shared_ptr<Storage> storage = storageOrNullForAny ? Hold(storageOrNullForAny) : nullptr;
    // Null means that any storage will do, and the first one is taken. The count is checked before
    // index 0 is read; in a game without storages no window opens.
    if (!storage && game_->Storages().Count() > 0) storage = game_->Storages().TheItems()[0];
    if (storage) windows_->Show(StorageWindow{storage});
}
void UIManager::ShowAddNursery(const Action<std::shared_ptr<EditNurseryEncapsulation>>& onBought,
                               std::optional<IndividualWaterTypes> waterType) {
    // Nurseries have no permission of their own and go by the one for aquariums. The action
    // onBought travels in the record, so it is up to the window to call it.
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanAddAquarium()))
        windows_->Show(AddNurseryWindow{game_, waterType, onBought});
}
void UIManager::ShowAddAquarium(const Action<std::shared_ptr<EditAquariumEncapsulation>>& onBought) {
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanAddAquarium()))
        windows_->Show(AddAquariumWindow{game_, onBought});
}
void UIManager::ShowAddDeepHabitat(const Action<std::shared_ptr<EditHabitatEncapsulation>>& onBought) {
    // Goes by the permission for habitats, unlike the two openers above.
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanAddHabitat()))
        windows_->Show(AddDeepHabitatWindow{game_, onBought});
}

} // namespace kt7
