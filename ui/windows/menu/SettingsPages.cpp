/*
 * Builds the content of the settings tabs as plain data, without touching a widget. PageOf picks
 * one of four builders, which read the managers and the game at that moment and pair each name
 * with a model or with an operation and its permission. The actions of the buttons run later, when
 * the game may have been replaced, so those that need it hold it weakly and do nothing once it is
 * gone. They also use the UI context or its managers by reference, so these must outlive the page.
 * Save stands apart and stores what the models have changed.
 */
#include "ui/windows/menu/SettingsPages.h"

#include "contracts/services/CloudBackups.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/IReviewManager.h"
#include "contracts/services/Notifications.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "contracts/windows/Await.h"
#include "core/engine/IEngineManager.h"
#include "core/persistence/SaveResults.h"
#include "core/results/CodeOf.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "game/core/GameCloudBackups.h"
#include "game/core/GameContextImpl.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "ui/manager/PrivacyPage.h"

namespace kt7 {

namespace {

using Ui = const IUIContext&;
using Game = std::shared_ptr<GameBase>;
using Switches = GameGlobalSettingsSwitches;
using TextOf = std::shared_ptr<const IString> (ILidManager::*)();

// Holds the method that returns the name rather than the name itself. The table can thus be a
// compile-time constant, and the text is fetched each time a page is built.
struct SwitchRow {
    TextOf Name;
    Switches Which;
};
constexpr SwitchRow Sounds[] = {{&ILidManager::SettingsSoundEnabled, Switches::Sound},
                                {&ILidManager::SettingsSubmergedSoundEnabled, Switches::SubmergedSound},
                                {&ILidManager::SettingsBubbleSoundEnabled, Switches::BubbleSound}};
// The order here is the order on the page. Another entry also needs another switch row in the
// second panel of the window.
constexpr SwitchRow Effects[] = {
    {&ILidManager::SettingsCausticsEnabled, Switches::Caustics},
    {&ILidManager::SettingsGodRaysEnabled, Switches::GodRays},
    {&ILidManager::SettingsDynamicWaterSurfaceEnabled, Switches::DynamicWaterSurface},
    {&ILidManager::SettingsComplexMirrorEnabled, Switches::ComplexMirror},
    {&ILidManager::SettingsAmbientOcclusionEnabled, Switches::AmbientOcclusion},
    {&ILidManager::SettingsAntiAliasingEnabled, Switches::AntiAliasing},
    {&ILidManager::SettingsBloomEnabled, Switches::Bloom},
    {&ILidManager::SettingsLensDirtEnabled, Switches::LensDirt},
    {&ILidManager::SettingsDepthOfFieldAutoCameraEnabled, Switches::DepthOfFieldAutoCamera},
    {&ILidManager::SettingsDownscalingEnabled, Switches::Downscaling},
    {&ILidManager::SettingsFishFishCollisionsEnabled, Switches::FishFishCollisions},
    {&ILidManager::SettingsPlantPlantCollisionsEnabled, Switches::PlantPlantCollisions},
    {&ILidManager::SettingsPlantFishCollisionsEnabled, Switches::PlantFishCollisions}};

// Appends to the switches already in the panel. The number of rows is deduced from the array, so a
// table can grow without a change here.
template <size_t Count>
void Add(SettingsPage::Panel& panel, const SwitchRow (&rows)[Count], Ui ui) {
    for (const SwitchRow& row : rows)
        panel.Switches.push_back(
            {(ui.LidManager()->*row.Name)(), ui.GlobalSettingsManager()->GlobalSettings().SwitchToggle(row.Which)});
}

// The permission is a function and not a fixed value, so it can answer by the state at the time it
// is asked. Without one the button is always permitted.
SettingsPage::Button ButtonTo(IconTypesV2 icon, SettingsPage::Text name, const Action<>& run,
                              const Func<bool>& can = Fn([] { return true; })) {
    return {icon, std::move(name), std::make_shared<OperationWithMethodAndPermission<>>(run, can)};
}

// If the device has its own settings for notifications, the toggle can switch them on but not off.
std::shared_ptr<IToggleEncapsulationV2Callbacks> Notifications(Ui ui) {
    using Status = INotificationsManagerPermissionStatus;
    // May be null. The toggle then has no status to follow, isn't enabled and permits neither
    // direction.
    INotificationsManager* const manager = ui.NotificationsManager();
    // If a manager can't turn notifications off, this gives true for on and false for off.
    const auto mayTurn = [manager](bool on) { return manager && (on || manager->CanTurnOff()); };
    // Uses the manager without a test and relies on mayTurn to refuse the operation when there is
    // none.
    const auto turn = [manager, &ui](bool on) {
        if (on)
            manager->RequestPermissionsOrOpenSettings(ui, true);
        else
            manager->TurnOff();
    };
    // The toggle's state is derived from the permission status and not from the last tap: every
    // status but Granted counts as off, so a request the player declines doesn't leave it on.
    return std::make_shared<ToggleEncapsulationV2CallbacksAdvanced<Status>>(
        ui.ObservableObjectContext(), OperationWithMethodAndPermission<bool>(Fn(turn), Fn(mayTurn)),
        manager ? &manager->Status() : nullptr, Fn([](Status status) { return status == Status::Granted; }),
        Fn([manager] {
            // If notifications can be turned off here, the toggle is enabled whatever the status.
            // Otherwise the status decides whether there is still something to switch.
            return manager && (manager->CanTurnOff() ||
                               INotificationsManagerPermissionStatusExtensions::EnableToggle(manager->Status().Get()));
        }));
}

SettingsPage General(const Game& game, Ui ui) {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    GameGlobalSettings& settings = ui.GlobalSettingsManager()->GlobalSettings();
    SettingsPage page;
    page.First.Choices = {{texts.SettingsLanguage(), settings.LanguageEncapsulation()},
                          {texts.SettingsSizeUnit(), settings.SizeDisplayUnitEncapsulation()},
                          {texts.SettingsVolumeUnit(), settings.VolumeDisplayUnitEncapsulation()}};
    page.First.Switches = {{texts.SettingsNotificationsEnabled(), Notifications(ui)},
                           {texts.SettingsKeepScreenOn(), settings.KeepScreenOnToggleEncapsulation()}};
    page.Second.Switches = {
        {texts.SettingsBlurPopupBackground(), settings.EffectsBlurPopupBackgroundToggleEncapsulation()}};
    // Has to follow the assignment above, which would otherwise throw the sounds away. The panel
    // ends up with four switches: the blur first, then the three sounds.
    Add(page.Second, Sounds, ui);
    page.Second.Amounts = {{texts.SettingsEditDecoControlsSize(), settings.EditDecoControlsSizeSliderEncapsulation()}};
    // May be null. The action of the review button doesn't test for that, since its permission
    // already refuses when there is no manager.
    IReviewManager* const reviews = ui.ReviewManager();
    page.Apart = {ButtonTo(IconTypesV2::Help, texts.GetSupport(), Fn([&manager] { manager.ShowOpenSupportCase(); }),
                           Fn([&manager] { return manager.HasBackend(); })),
                  ButtonTo(IconTypesV2::Skill, texts.Review(), Fn([reviews] { reviews->ShowManualReview(); }),
                           Fn([reviews] { return reviews && reviews->CanShowManualReview(); })),
                  ButtonTo(IconTypesV2::Info, texts.PrivacyCenter(), Fn([&manager] { manager.ShowPrivacyUI(); }),
                           Fn([&ui] { return PrivacyPage::Exists(ui); }))};
    // The weak pointer passes through both lambdas, so an open question doesn't keep a replaced
    // game alive. The lock is taken only once the player has confirmed, and it holds the game
    // during the call.
    page.Last = {ButtonTo(IconTypesV2::EraseAll, texts.NewGame(), Fn([&manager, held = std::weak_ptr(game)] {
                              manager.ShowStartNewGame(Fn([held] {
                                  if (const Game still = held.lock())
                                      still->ReplaceBehindLoadingCircle(
                                          Bind<&GameBase::StartAnotherNewGame>(still.get()));
                              }));
                          }))};
    page.Info = texts.GetGameVersion(ui.EngineUIManager()->AppVersion());
    // Without a backend the button for support isn't permitted, so the info line says why: a
    // version text "V" and a message "M" become "V. M".
    if (!manager.HasBackend())
        page.Info =
            AsDirectString(page.Info->Value() + ". " + texts.GetLocalizedString("general.getsupport.nobody")->Value());
    return page;
}

SettingsPage Graphics(const Game& game, Ui ui) {
    ILidManager& texts = *ui.LidManager();
    GameGlobalSettings& settings = ui.GlobalSettingsManager()->GlobalSettings();
    SettingsPage page;
    page.First.Choices = {{texts.SettingsGfxQuality(), settings.GfxQualitiesEncapsulation()},
                          {texts.SettingsShadows(), settings.ShadowOptionEncapsulation()},
                          {texts.SettingsFramerate(), settings.MaximumFramerateEncapsulation()},
                          {texts.SettingsFramerateUIOnly(), settings.MaximumFramerateUIOnlyEncapsulation()}};
    page.First.Switches = {{texts.SettingsShowFPS(), settings.SwitchToggle(Switches::ShowFPS)}};
    // The panel has no switches before this call, so the page shows the table's 13 entries and
    // nothing else there.
    Add(page.Second, Effects, ui);
    page.Apart = {
        ButtonTo(IconTypesV2::Delete, texts.ClearThumbs(), Fn([&manager = *ui.UIManager(), held = std::weak_ptr(game)] {
                     // The outer action only asks. Thumbnails are cleared by the inner one, which
                     // runs after the confirmation.
                     manager.ShowClearThumbs(Fn([held] {
                         if (const Game still = held.lock()) still->ClearThumbs();
                     }));
                 }))};
    return page;
}

SettingsPage Questions(const Game& game, Ui ui) {
    // The list comes from the enumeration itself, so a new kind of confirmation gets a switch
    // without a change here, provided it has a name and the panels have a spare row.
    const auto types = platform::EnumValues<ConfirmationTypes>();
    SettingsPage page;
    // Rounding up puts the odd one into the first panel. With 7 types the limit is (7 + 1) / 2 =
    // 4, so 0 to 3 go to the first panel and 4 to 6 to the second; with 8 types both get four.
    for (size_t i = 0; i < types.size(); ++i)
        (i < (types.size() + 1) / 2 ? page.First : page.Second)
            .Switches.push_back(
                {ui.LidManager()->GetConfirmationName(types[i]),
                 game->SettingsBase().GetNewToggleEncapsulationCallback(types[i], ui.ObservableObjectContext())});
    page.Info = ui.LidManager()->GetLocalizedString("settings.confirmations.info");
    return page;
}

// Deletes the player's data on the server. Only if that succeeds, his tanks no longer count as published.
void DeleteData(const std::weak_ptr<GameBase>& held, Ui ui) {
    using Results = ICloudStoreManagerDeleteUserDataResults;
    Await<Results>(
        ui, true,
        [held]() -> std::shared_ptr<IDelayedValue<Result<Results>>> {
            // The game is looked up only when the deletion starts. If it is gone or has no cloud
            // store, there is no operation to wait for and null is returned.
            const Game game = held.lock();
            ICloudStoreManager* const cloud = game ? game->GameContext().CloudStoreManager() : nullptr;
            return cloud ? cloud->DeleteUserData(*game) : nullptr;
        },
        Results::ErrotNotConnected,
        [held, &ui](const Result<Results>& answer, bool) {
            // Being offline has a message of its own, and every other failure gets an error text
            // for its code. Both return early, so the tanks keep their published state unless the
            // server has confirmed.
            const Results code = CodeOf(answer);
            ILidManager& texts = *ui.LidManager();
            if (code == Results::ErrotNotConnected) return ui.UIManager()->HandleOfflineError();
            if (code != Results::Success) return ui.UIManager()->ShowErrorMessage(texts.GetErrorDeleteUserData(code));
            // The game may have gone while the server was working. The data is deleted all the
            // same, so the message below doesn't depend on it.
            if (const Game game = held.lock())
                for (const auto& aquarium : game->Aquariums().TheItems()) aquarium->OnUserDataDeleted();
            ui.UIManager()->ShowInfoMessage(texts.DeleteDataSuccess(), {});
        });
}

SettingsPage Backups(const Game& game, Ui ui) {
    using States = IAuthenticatableStates;
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    ICloudBackupManager* const clouds = game->GameContext().CloudBackupManager();
    // Treats a missing manager and one whose implementation is None alike. The rest of the page
    // only has to test this one pointer.
    ICloudBackupable* const cloud =
        clouds && clouds->GetCloudBackupable().Implementation() != ICloudBackupableImplementations::None
            ? &clouds->GetCloudBackupable()
            : nullptr;
    const GameCloudBackups& backups = game->CloudBackups();
    SettingsPage page;
    // The first line is either the time of the latest automatic backup or the notice that there is
    // no cloud. The line about failed backups below can only join the former.
    page.First.Lines = {cloud ? texts.GetLatestCloudBackup(ui, backups.LastAutoNetworkBackup()) : texts.ErrorNoCloud()};
    page.Info = texts.GetLocalizedString("general.restorebackup.info");
    if (cloud && backups.IsAutoNetworkBackupFailure())
        page.First.Lines.push_back(texts.GetCloudBackupIssues(std::to_string(backups.NetworkAutoBackupFailReasons())));

    // Players who aren't beginners are asked first, since restoring replaces the current game.
    const auto afterQuestion = [&manager](void (*browse)(IUIManager&)) {
        // The function pointer is copied into both lambdas, so it is still valid when the player
        // answers long after this call. Lambdas without captures convert to it, which is why the
        // manager is passed as an argument.
        return Fn([&manager, browse] {
            manager.ShowRestoreBackupGameNoSyncInfo(Fn([&manager, browse] { browse(manager); }));
        });
    };
    // Used for the restore from the network only. The button for the other backups has no
    // condition and works without a cloud.
    const Func<bool> hasCloud = Fn([cloud] { return cloud != nullptr; });
    // Signing in is permitted only in the state NotAuthenticated, so neither a player who is
    // signed in nor a device without a cloud can use that button. The window builds the page again
    // when the state changes.
    page.Second.Buttons = {
        ButtonTo(IconTypesV2::Restore, texts.NetworkRestore(),
                 afterQuestion([](IUIManager& to) { to.ShowBrowseNetworkBackups(); }), hasCloud),
        ButtonTo(IconTypesV2::Refresh, texts.RestoreBackup(),
                 afterQuestion([](IUIManager& to) { to.ShowBrowseBackups(); })),
        ButtonTo(IconTypesV2::Backup, texts.SignIn(), Fn([&manager] { manager.ShowLoginToNetworkBackup({}); }),
                 Fn([cloud] { return cloud && cloud->AuthentificationState().Get() == States::NotAuthenticated; }))};
    // The deletion starts only from the yes of the question. The game is held weakly up to that
    // point and DeleteData looks it up again for each of its steps.
    page.Last = {ButtonTo(IconTypesV2::Delete, texts.DeleteData(), Fn([&manager, &ui, held = std::weak_ptr(game)] {
                              manager.ShowYesNoMessage(ui.LidManager()->DeleteDataConfirm(),
                                                       Fn([held, &ui] { DeleteData(held, ui); }), {}, {});
                          }),
                          Fn([&manager] { return manager.HasBackend(); }))};
    return page;
}

} // namespace

SettingsPage SettingsPages::PageOf(ModalWindowSettingsUITabs tab, const Game& game, Ui ui) {
    // The general tab is the default, so a value without a case of its own still gives a usable
    // page.
    switch (tab) {
    case ModalWindowSettingsUITabs::Gfx: return Graphics(game, ui);
    case ModalWindowSettingsUITabs::UI: return Questions(game, ui);
    case ModalWindowSettingsUITabs::Backup: return Backups(game, ui);
    default: return General(game, ui);
    }
}

void SettingsPages::Save(GameBase& game, Ui ui) {
    // Saving the game comes first, and the settings are written on their own only if that doesn't
    // return Okay. The result of this second attempt is dropped, so the caller isn't told about
    // it.
    if (game.SaveLocally().Value() != SaveResults::Okay) static_cast<void>(ui.GlobalSettingsManager()->Save());
}

} // namespace kt7
