/*
 * Opens the windows of the menus, skills, help, support and privacy. A method that needs a game
 * first asks CheckGameLoaded(), then hands windows_ a record that describes the window, so nothing
 * opens when that check fails. Help is chosen in two steps, the game's own page before a page of
 * the browser, and the overloads of ShowHelp pass the request on to each other. The support case
 * and the privacy choice go on in callbacks, after the player has answered a message.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/missions/IMainMission.h"
#include "contracts/services/IAdManager.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/services/ISupportManager.h"
#include "contracts/settings/WebPages.h"
#include "contracts/texts/ILidManager.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/results/CodeOf.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GamePermissions.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/PrivacyPage.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/dialogs/DialogRecords.h"
#include "ui/windows/menu/MenuRecords.h"
#include "ui/windows/missions/MissionRecords.h"
#include "ui/windows/progress/ProgressRecords.h"

#include <algorithm>
#include <iterator>
#include <span>

namespace kt7 {

using PermissionResultExtensions::Has, PermissionResultExtensions::HasOrCanFix;

void UIManager::ShowMainMenuByClosingOtherWindows() {
    // The other windows are closed first, and a new menu is shown only if CloseAllAboveOrAll
    // returns false. The check for a game stands in front, so without one nothing is closed
    // either.
    if (CheckGameLoaded() && !uiContext_->ModalWindowManager()->CloseAllAboveOrAll(ModalWindowTypes::MainMenu))
        windows_->Show(MainMenuWindow{game_});
}
void UIManager::ShowMainMenuIfNoWindowOpen() {
    // The count takes in windows that are still opening, not just those already open. With a count
    // of 1 or more the call does nothing.
    if (CheckGameLoaded() && uiContext_->ModalWindowManager()->OpeningOrOpenModalWindowCount() == 0)
        windows_->Show(MainMenuWindow{game_});
}
void UIManager::ShowWelcomeMessage() {
    if (CheckGameLoaded()) windows_->Show(WelcomeWindow{game_});
}
void UIManager::ShowUpdatedMessage() {
    if (CheckGameLoaded())
        Say({.Title = Texts().GameUpdated(),
             .Message = Texts().GameUpdatedMessage(),
             .Yes = {Texts().Okay()},
             .Options = ModalWindowTextOnlyGeneralOptions::WithFish,
             .IsLeftAligned = true});
}

void UIManager::ShowPause(const Action<>& onExit) {
    if (!CheckGameLoaded()) return;
    // Both steps may give null: there may be no career, or a career without a current mission. The
    // pause window is shown in either case, with whatever Create makes of the null mission.
    const std::shared_ptr<GameReal> career = Career();
    IMainMission* const mission = career ? career->CurrentMissionOrNull() : nullptr;
    windows_->Show(PauseWindow{game_, MainMissionEncapsulation::Create(mission), onExit});
}
void UIManager::ShowSettings(std::optional<ModalWindowSettingsUITabs> tab) {
    if (!CheckGameLoaded()) return;
    // The tab is not part of the SettingsWindow record. It travels through the remembered window
    // data, so it has to be stored before the window is shown. Without a tab the remembered data
    // stays as it is.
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
// Needs no loaded game, unlike its neighbours. It only asks the question and leaves the clearing
// to onRealClear.
void UIManager::ShowClearThumbs(const Action<>& onRealClear) {
    ShowYesNoMessage(Texts().ClearThumbsMessage(), onRealClear, {}, {});
}
void UIManager::ShowDetailedSkillOverview(std::optional<ILogicSkillTypes> highlighted) {
    // The order matters: game_ is dereferenced for its permissions only after CheckGameLoaded()
    // has succeeded. The window also needs a career, so the permission alone does not open it.
    if (CheckGameLoaded() && Has(game_->Permissions().SupportsSkills()) && Career())
        windows_->Show(SkillsWindow{game_, highlighted});
}

namespace {

// Builds the help window from the lines that apply to this game. Lines marked NeedsStore are
// dropped unless there is a store manager that has a store; a null manager counts as no store. Of
// three lines with one so marked, two remain without a store, in their old order.
HelpWindow HelpOf(std::span<const HelpPages::Line> lines, GameBase& game) {
    IIAPManager* const store = game.GameContext().IAPManager();
    const bool hasStore = store && store->HasStore();
    HelpWindow window;
    std::ranges::copy_if(lines, std::back_inserter(window.Lines),
                         [hasStore](const HelpPages::Line& line) { return hasStore || !line.NeedsStore; });
    return window;
}

} // namespace

bool UIManager::CanShowHelp(ModalWindowTypes window, int32_t subtype) {
    // Either source is enough: lines of the game's own for this window, or a page of the browser.
    return game_ && (!HelpPages::LinesOf(HelpPages::ToSimpleHelpType(window), subtype).empty() ||
                     HelpPages::ToLinkHelpType(window, subtype) != HelpLinksTypes::None);
}
// The subtype is ignored for the HUD, which has only browser pages to offer here.
bool UIManager::CanShowHelp(HudTypes hud, int32_t) {
    return game_ && HelpPages::ToLinkHelpType(hud) != HelpLinksTypes::None;
}
void UIManager::ShowHelp(ModalWindowTypes window, int32_t subtype) {
    if (!CheckGameLoaded()) return;
    const ModalWindowHelpSimpleTypes page = HelpPages::ToSimpleHelpType(window);
    // Windows without a page of their own fall through to the browser pages. ToLinkHelpType may
    // return None as well, which the overload for HelpLinksTypes turns into the main page.
    if (page == ModalWindowHelpSimpleTypes::None) return ShowHelp(HelpPages::ToLinkHelpType(window, subtype));
    windows_->Show(HelpOf(HelpPages::LinesOf(page, subtype), *game_));
}
void UIManager::ShowHelp(HudTypes hud, int32_t) {
    if (CheckGameLoaded()) ShowHelp(HelpPages::ToLinkHelpType(hud));
}
// Expects a loaded game, which the two other overloads have checked before they call it. A page
// without an address is shown inside the game from its own lines, so the player gets an answer
// either way.
void UIManager::ShowHelp(HelpLinksTypes page) {
    if (page == HelpLinksTypes::None) page = HelpLinksTypes::Main;
    const std::string address = HelpPages::UrlOf(page);
    if (address.empty()) return windows_->Show(HelpOf(HelpPages::LinesOf(page), *game_));
    // The address is captured by value because the browser opens only after the player has dealt
    // with the message, when this method has long returned.
    ShowOpenInBrowser(Fn(this, [this, address] { uiContext_->EngineUIManager()->OpenUrl(address); }));
}
// Announces that the browser will open, and calls `realAction` when the player closes the message.
void UIManager::ShowOpenInBrowser(const Action<>& realAction) {
    // The button and closing the message lead to the same action, so this is a notice and not a
    // question that the player can decline.
    Say({.Title = Texts().InfoWindowHeader(),
         .Message = Texts().OpenInBrowser(),
         .Yes = {Texts().Okay(), Fn([realAction] {
                     realAction();
                     return true;
                 })},
         .OnCloseOnly = realAction});
}

void UIManager::ShowOpenSupportCase() {
    if (!CheckGameLoaded()) return;
    if (!HasBackend()) return ShowErrorMessage(Texts().ErrorNoBackend());
    ISupportManager* const support = uiContext_->SupportManager();
    // Without a support manager the text is empty and the rest goes on as usual. The text reaches
    // the clipboard before the question is asked, so it is there even if the player cancels. The
    // callback keeps its own copy for the mail.
    const std::string information = support ? support->CollectSupportInformation(*game_) : "";
    uiContext_->EngineUIManager()->CopyToClipboard(information);
    ShowChooseMessage(Texts().SupportCaseMessage(), Fn(this, [this, information] { OpenSupportCase(information); }), {},
                      Texts().Okay(), Texts().Cancel(), {}, nullptr);
}

void UIManager::OpenSupportCase(const std::string& information) {
    // Asked again because the player's answer comes later, and the game may have been left in the
    // meantime.
    if (!game_) return;
    using Results = ICloudStoreManagerOpenSupportCaseResults;
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    // The starter captures its own copy of game_, so a later change of the member does not affect
    // it. Without a cloud manager it returns null, and a ready E_NotConnected answer is handed
    // over beside it.
    WaitFor<Result<Results>>([cloud, game = game_] { return cloud ? cloud->OpenSupportCase(*game) : nullptr; },
                             Result<Results>::Of(Results::E_NotConnected),
                             [this, information](const Result<Results>& answer) {
                                 const Results result = CodeOf(answer);
                                 // Being offline has to be tested before the general failure, or
                                 // it would be reported with the error text for support cases. The
                                 // mail opens only on Success.
                                 if (result == Results::E_NotConnected) return HandleOfflineError();
                                 if (result != Results::Success)
                                     return ShowErrorMessage(Texts().GetErrorOpenSupportCase(result));
                                 uiContext_->EngineUIManager()->OpenEMail(
                                     Texts().SupportCaseEMailAddress()->Value(), Texts().SupportCaseSubject()->Value(),
                                     Texts().GetSupportCasePrefilledMessage(information)->Value());
                             },
                             false);
}

void UIManager::ShowPrivacyUI() {
    if (!CheckGameLoaded()) return;
    IAdManager* const adverts = uiContext_->AdManager();
    // The choice is offered only if the advert manager has privacy options to show. Otherwise the
    // policy opens at once, with no question before it.
    if (!adverts || !adverts->NeedsPrivacyOptions()) return OpenPrivacyPolicy();
    ShowChooseMessage(Texts().PrivacyOptionsInfo(), Fn([adverts] { adverts->ShowPrivacyOptionsIfNeeded(); }),
                      Bind<&UIManager::OpenPrivacyPolicy>(this), Texts().PrivacyOptionsOptions(),
                      Texts().PrivacyOptionsPolicy(), {}, Texts().PrivacyOptionsHeader());
}
void UIManager::OpenPrivacyPolicy() {
    const std::string address(WebPages::PrivacyPolicy);
    // An empty address is reported to the player and never reaches OpenUrl.
    if (address.empty()) return ShowErrorMessage(Texts().ErrorNotSupported());
    uiContext_->EngineUIManager()->OpenUrl(address);
}

} // namespace kt7
