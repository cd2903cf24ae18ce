/*
 * Connects the game in play with its windows, toasts and the common window header. Injection
 * creates the UI context, the windows and the observable values for the display, then registers
 * event handlers that stay while games come and go. Starting a game stores it in game_ and
 * attaches listeners to its level, missions, bubbles bank and backups; stopping it or starting
 * another detaches them. There may be no game when an event arrives, so the handlers here that
 * need one check game_ first. Work that is shown later must also check that the same game is still
 * in play.
 */
#include "ui/manager/UIManager.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/items/IHints.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/IMission.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/CloudBackups.h"
#include "contracts/settings/ControlDefaults.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/callbacks/Guard.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/IEngineManager.h"
#include "core/events/IEventManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/SaveResults.h"
#include "core/threading/IThreadingManager.h"
#include "game/core/GameCloudBackups.h"
#include "game/core/GameRecord.h"
#include "game/core/GameSaver.h"
#include "game/creatures/Creature.h"
#include "game/hints/HintsImpl.h"
#include "game/lists/NameOrder.h"
#include "game/missions/LevelMission.h"
#include "game/missions/Missions.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"
#include "ui/windows/creatures/CreatureRecords.h"
#include "ui/windows/progress/ProgressRecords.h"
#include "ui/windows/shop/ShopRecords.h"

namespace kt7 {

using Events = IGameSessionManagerIVariousLogic;

namespace {

// OnFrame invokes the event below only when more than this time has passed since the last one.
constexpr double SecondsBetweenPictures = 1.25;
constexpr char PicturesAreDue[] = "E_Thumbnail_Update";

// A toggle for one of the game's settings.
class GameSwitch final : public ToggleEncapsulationV2CallbacksSimpleBase {
public:
    using Getter = bool (GameBase::*)();
    using Setter = bool (GameBase::*)(bool);
    // Holds the game weakly, so a toggle that is still on screen doesn't keep a stopped game
    // alive. The two member pointers choose the setting, which lets one class serve them all.
    GameSwitch(std::weak_ptr<GameBase> game, Getter get, Setter set, bool enabled,
               const ObservableObjectBaseContext& context)
        : ToggleEncapsulationV2CallbacksSimpleBase(enabled, context), game_(std::move(game)), get_(get), set_(set) {}

    // Reads as off when the game is gone or there was none when the toggle was made.
    bool Get() override {
        const auto game = game_.lock();
        return game && (*game.*get_)();
    }
    // Listeners hear of a change only if the game accepted the value. With no game or a refusal it
    // returns false and nothing is announced.
    bool SetAndReturnIfSet(bool value) override {
        const auto game = game_.lock();
        if (!game || !(*game.*set_)(value)) return false;
        InvokeOnChanged(value);
        return true;
    }

private:
    std::weak_ptr<GameBase> game_;
    Getter get_;
    Setter set_;
};

} // namespace

ModalWindowCommonHeaderUI* UIManagerSettings::Header() const { return header_.Get(); }

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

// Runs once, and the order matters: the windows, the observable values and the listeners all need
// uiContext_, and the handlers registered last may use anything created before them. The settings
// may be null; their users check for that.
void UIManager::InjectionManagerSetCalledOnceOnly() {
    settings_ = InjectionManager()->Get<IUIManagerSettings>();
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    windows_ = std::make_unique<Windows>(*uiContext_);
    AddAllWindows(*windows_);
    const ObservableObjectBaseContext context = uiContext_->ObservableObjectContext();
    headerIsShown_ = std::make_unique<WritableObservableObject<ModalWindowCommonHeaderInfoShowTypes>>(
        ModalWindowCommonHeaderInfoShowTypes::NoShow, context);
    // These values start out empty or zero and are filled by Listen and the window callbacks. The
    // manager owns them for its whole life, so displays can stay bound to them across games.
    headerText_ = std::make_unique<WritableObservableObject<Text>>(AsDirectString(""), context);
    bankFilled_ = std::make_unique<WritableObservableObject<std::string>>("", context);
    bankTimeLeft_ = std::make_unique<WritableObservableObject<std::string>>("", context);
    backupFails_ = std::make_unique<WritableObservableObject<int>>(0, context);
    hasBackupFailure_ = std::make_unique<WritableObservableObject<bool>>(false, context);
    habitatControlDefaults_ = std::make_unique<HabitatControlDefaultSettings>(*uiContext_->ScreenManager());
    miniGameControlDefaults_ = std::make_unique<MiniGameControlDefaultSettings>(*uiContext_->ScreenManager());

    IEventManager& events = *uiContext_->EventManager();
    // Registers an event that only shows a message. The text is passed as a plain function pointer
    // and copied into the handler, so it is fetched when the event fires and not at registration.
    const auto tell = [&](const char* event, Text (*text)(ILidManager&)) {
        events.AddListener(event, Action<>(Fn(this, [this, text] { ShowInfoMessage(text(Texts()), {}, {}); })));
    };
    tell(Events::EVENT_IAPCOMPLETEPURCHASELATER, [](ILidManager& t) { return t.IAPDeferredPurchaseCompleteItLater(); });
    tell(Events::EVENT_IAPGOOGLEACCOUNTNEEDED, [](ILidManager& t) { return t.IAPGooglePlayAccountNeeded(); });
    tell(Events::EVENT_IAPPOTENTIALCONNECTIONISSUE,
         [](ILidManager& t) { return t.IAPPotentialConnectionIssueWithStore(); });
    tell(Events::EVENT_IAPPURCHASEWAITINGFORAPPROVAL, [](ILidManager& t) { return t.IAPPurchaseWaitingForApproval(); });
    events.AddListener(Events::EVENT_BUBBLES_BANK_FULL, Action<>(Bind<&UIManager::OnBubblesBankFull>(this)));
    events.AddListener<CatchCreatureResult>(Events::EVENT_CREATURE_CAUGHT, Bind<&UIManager::OnCreatureCaught>(this));
    events.AddListener<HabitatMissionCatchResult>(Events::EVENT_CREATURE_CAUGHT_MISSION,
                                                  Bind<&UIManager::OnCreatureCaughtInMission>(this));
    events.AddListener<HabitatMissionCleanResult>(Events::EVENT_GARBAGE_CLEANED_MISSION,
                                                  Bind<&UIManager::OnGarbageCleanedInMission>(this));
    events.AddListener<MiniGameContainerMissionEatResult>(Events::EVENT_CREATURE_EATEN_MISSION,
                                                          Bind<&UIManager::OnCreatureEaten>(this));
    events.AddListener<MiniGameContainerMissionEatenMyselfResult>(Events::EVENT_CREATURE_EATEN_MYSELF_MISSION,
                                                                  Bind<&UIManager::OnEatenMyself>(this));
    events.AddListener<BackgroundEarningsInfo>(Events::EVENT_LARGEBACKGROUNDEARNINGS,
                                               Bind<&UIManager::OnLargeBackgroundEarnings>(this));
    events.AddListener<Action<ICloudBackupableLookupResult>>(Events::EVENT_AUTOLOOKUPNETWORKBACKUPS,
                                                             Bind<&UIManager::LookForCloudBackups>(this));
    events.AddListener<int32_t>(Events::EVENT_DAYCHANGED, Bind<&UIManager::OnDayChanged>(this));
    InjectionManager()->Get<IEngineManager>()->RegisterUpdateHandler(Bind<&UIManager::OnFrame>(this));
    NameOrder::Prepare(*uiContext_);
}

// Gives the game as a GameReal, or null if there is none or it is of another kind. The result
// shares ownership with game_, so holding it keeps the whole game alive even if game_ is reset
// meanwhile.
std::shared_ptr<GameReal> UIManager::Career() const {
    GameReal* const career = game_ ? game_->AsReal() : nullptr;
    return career ? std::shared_ptr<GameReal>(game_, career) : nullptr;
}

// Not a silent test: without a game it also shows an error message.
bool UIManager::CheckGameLoaded() {
    if (!game_) ShowErrorMessage(Texts().ErrorNoGameLoaded());
    return game_ != nullptr;
}

// Attaches or detaches the listeners of one game. Each attachment needs its detachment with the
// same game, or the old game would go on changing the display. Calls with listen set need game_ to
// be that game already, as OnBackupFailsChanged reads it.
void UIManager::Listen(GameBase& game, bool listen) {
    GameReal* const career = game.AsReal();
    Missions* const missions = career ? career->Missions() : nullptr;
    IObservableObject<int32_t>& fails = game.CloudBackups().NetworkAutoBackupFails();
    if (listen) {
        game.GamePoints().ListenForLevelChanged(Bind<&UIManager::OnLevelChanged>(this));
        if (missions) missions->ListenForClaimed(Bind<&UIManager::OnMissionClaimed>(this));
        fails.Listen(Bind<&UIManager::OnBackupFailsChanged>(this), true);
    } else {
        game.GamePoints().UnlistenForLevelChanged(Bind<&UIManager::OnLevelChanged>(this));
        if (missions) missions->UnlistenForClaimed(Bind<&UIManager::OnMissionClaimed>(this));
        fails.Unlisten(Bind<&UIManager::OnBackupFailsChanged>(this));
        // Clears the count and the failure flag, so nothing of the stopped game stays on display.
        OnBackupFailsChanged(0);
    }
    // Reset before the bank's listeners are attached, so that it can't overwrite a value they
    // deliver. A game that isn't a career has no bank here and keeps these defaults.
    OnBankFilledChanged(0);
    OnBankTimeLeftChanged(0);
    if (!career) return;
    BubblesBank& bank = career->BubblesBank();
    if (listen) {
        bank.PercentageFilledBetween0And1().Listen(Bind<&UIManager::OnBankFilledChanged>(this), true);
        bank.SecondsLeftToPay().Listen(Bind<&UIManager::OnBankTimeLeftChanged>(this), true);
    } else {
        bank.PercentageFilledBetween0And1().Unlisten(Bind<&UIManager::OnBankFilledChanged>(this));
        bank.SecondsLeftToPay().Unlisten(Bind<&UIManager::OnBankTimeLeftChanged>(this));
    }
}

// Turns a fraction into a percent text without decimals: 0.25 is shown as 25 percent.
void UIManager::OnBankFilledChanged(float from0To1) {
    bankFilled_->Set(
        Texts().GetDoubleFrom0To1AsPercentString(from0To1, 0, ILidManager::PercentageOptions::Unspaced, false));
}
// Once no time is left the text is empty, not a zero.
void UIManager::OnBankTimeLeftChanged(float seconds) {
    bankTimeLeft_->Set(seconds > 0 ? Texts().GetLargestComponentFromSecondsAtMostHours(
                                         seconds, ILidManager::TimeUnitOptions::Short, ILidManager::ZeroOptions::Keep)
                                   : "");
}
// The flag needs more than a positive count: the game must also report that its automatic network
// backup has failed. Without a game it is false.
void UIManager::OnBackupFailsChanged(int32_t fails) {
    backupFails_->Set(fails);
    hasBackupFailure_->Set(fails > 0 && game_ && game_->CloudBackups().IsAutoNetworkBackupFailure());
}

void UIManager::Later(float seconds, const Action<>& show) {
    uiContext_->ThreadingManager()->ExecuteOnMainThreadLater(InThisGame(show), seconds);
}

// Replaces the game in play. The old game is detached while game_ still holds it, and game_ is set
// before the new one is attached, as the listeners read it. The game must be a GameBase, since the
// reference cast throws otherwise.
void UIManager::PlayGame(IGame& game, bool isBackup) {
    if (game_) Listen(*game_, false);
    game_ = Hold(&dynamic_cast<GameBase&>(game));
    Listen(*game_, true);
    // A window that fails must not keep the game from starting.
    try {
        ReconfigureCommonWindowHeader();
        // Without settings, the windows are opened here as well.
        if (!settings_ || settings_->OpensWindowsItself()) Greet(isBackup);
        // New levels are announced after the main menu, as that closes other windows. If there is no new level, the
        // tutorial may still have to explain what the last one has unlocked.
        if (!PayLevelRewards())
            if (ITutorialManager* const tutorial = uiContext_->TutorialManager())
                Later(0, Fn(this, [tutorial] { tutorial->EnableLevelBasedTutorialIfNeeded(); }));
    } catch (...) {
        // The exception is reported and goes no further. By then game_ is set and its listeners
        // are attached, so play goes on without the windows that failed.
        uiContext_->AnalyticsManager()->ReportException(std::current_exception());
    }
}

// Opens the main menu first, as that closes other windows, and then at most adds to it. A save
// from an older version gets the update message and nothing else.
void UIManager::Greet(bool isBackup) {
    ShowMainMenuByClosingOtherWindows();
    const uint16_t version = game_->VersionLoaded();
    // Version 0 doesn't count as an older save. If the latest version were 5, then 1 to 4 would
    // give the message, while 0 and 5 would go on to the welcome and the offer. A backup skips the
    // message too.
    if (!isBackup && version >= 1 && version < GameBasePersistedBase::THE_LATEST_VERSION)
        return Later(1, Bind<&UIManager::ShowUpdatedMessage>(this));
    ITutorialManager* const tutorial = uiContext_->TutorialManager();
    if (tutorial && !tutorial->IsFinished(TutorialTypes::EnterAquariumList)) ShowWelcomeMessage();
    // Delayed by a second, like the update message. Whether an offer was shown makes no difference
    // here, so the result is dropped.
    Later(1, Fn(this, [this] { static_cast<void>(ShowDiscountedConsumableIfNeededOnlyOncePerColdStartedSession()); }));
}

// Ignores a game that isn't the one in play, so a late stop of an earlier game can't unload its
// successor. Detaching comes before the reset, which may destroy the game.
void UIManager::StopPlayingGame(IGame& game) {
    if (!game_ || static_cast<IGame*>(game_.get()) != &game) return;
    Listen(*game_, false);
    game_.reset();
    ReconfigureCommonWindowHeader();
}

// Passes null when no game is loaded. The header gets raw pointers to the text and the visibility,
// which stay owned by this manager.
void UIManager::ReconfigureCommonWindowHeader() {
    ModalWindowCommonHeaderUI* const header = settings_ ? settings_->Header() : nullptr;
    if (header) header->Configure(game_.get(), {headerText_.get(), headerIsShown_.get()});
}

void UIManager::OnModalWindowOpening(IModalWindow& window) {
    if (!game_) ReconfigureCommonWindowHeader(); // otherwise done when the game started
    const ModalWindowCommonHeaderInfo info = window.GetHeaderInfo(*uiContext_);
    // A window that leaves the header keeps the text of the one before it, but still decides what
    // the header shows.
    if (!info.LeaveHeader()) headerText_->Set(info.Header);
    headerIsShown_->Set(info.Shown);
    if (IConnectionToGfx* const gfx = uiContext_->ConnectionToGfx()) gfx->UI().ReportWindowStartsToOpen(window.Type());
}

void UIManager::OnModalWindowClosing(IModalWindow& window, const std::vector<std::shared_ptr<IModalWindow>>& open) {
    // Shows the text of the topmost window that has one.
    Text text = AsDirectString("");
    // Later windows overwrite earlier ones. If the first has the text A and the second leaves the
    // header, the text is A, while the visibility below comes from the second. With no window
    // open, the text is empty and the header hidden.
    for (const auto& each : open)
        if (const ModalWindowCommonHeaderInfo info = each->GetHeaderInfo(*uiContext_); !info.LeaveHeader())
            text = info.Header;
    headerText_->Set(text);
    headerIsShown_->Set(open.empty() ? ModalWindowCommonHeaderInfoShowTypes::NoShow
                                     : open.back()->GetHeaderInfo(*uiContext_).Shown);
    if (IConnectionToGfx* const gfx = uiContext_->ConnectionToGfx()) gfx->UI().ReportWindowStartsToClose(window.Type());
}

IHintsHintsData UIManager::GetNextHint(ModalWindowTypes window) {
    return game_ ? game_->Hints().GetNextHintData(window) : IHintsHintsData::None();
}

std::shared_ptr<IToggleEncapsulationV2Callbacks>
UIManager::GetToggleEncapsulationCallbacksAutomateFeeding(bool enabled) {
    // The toggle is bound to the game in play now. It doesn't follow to another game, so a new
    // game needs a new toggle.
    return std::make_shared<GameSwitch>(game_, &GameBase::AutomateFeeding, &GameBase::SetAutomateFeedingAndReturnIfSet,
                                        enabled, uiContext_->ObservableObjectContext());
}
std::shared_ptr<IToggleEncapsulationV2Callbacks>
UIManager::GetToggleEncapsulationCallbacksAutomateWaterChange(bool enabled) {
    return std::make_shared<GameSwitch>(game_, &GameBase::AutomateWaterChange,
                                        &GameBase::SetAutomateWaterChangeAndReturnIfSet, enabled,
                                        uiContext_->ObservableObjectContext());
}

void UIManager::OnLevelChanged(const IGameIPointsLevelChangedEvent&) {
    // This copy keeps the game alive until the save has been started, even if game_ changes while
    // the level-up is shown. Saving comes after the payment, so the save contains the rewards.
    const std::shared_ptr<GameBase> game = game_;
    if (!game) return;
    PayLevelRewards();
    game->Saver().SaveInBackground();
}

// Pays the reward of each new level, but announces only the last one.
bool UIManager::PayLevelRewards() {
    const std::shared_ptr<GameReal> career = Career();
    // Null means that no reward was due. PlayGame uses the returned false to let the tutorial
    // catch up instead.
    const auto mission = career ? career->PayLevelRewards() : nullptr;
    if (mission) ShowLevelUpNowOrLater(*mission, *career);
    return mission != nullptr;
}

void UIManager::ShowLevelUpNowOrLater(LevelMission& mission, GameReal& game) {
    if (!CheckGameLoaded()) return;
    // Copied out of the mission, as the window may open only after this call has returned.
    const auto level = static_cast<int32_t>(mission.Level());
    // The rewards have just been paid, but the money display adds them only when the player collects them.
    std::vector<std::shared_ptr<IParticleManagerIEmitOperation>> flights;
    for (const SimpleMonetaryValueStructBased& reward : mission.Rewards())
        if (reward.IsRealAmount()) flights.push_back(uiContext_->ParticleManager()->EmitMonetaryValue(reward));
    // Holds the game weakly and compares it when it runs, so a level-up that waited isn't shown in
    // another game. The test of game_ is needed too: an expired pointer and an empty game_ are
    // both null and would compare equal.
    const Action<> show = Fn(this, [this, level, flights, of = std::weak_ptr<GameBase>(Hold<GameBase>(&game))] {
        if (game_ && of.lock() == game_) windows_->Show(LevelUpWindow{game_, level, flights});
    });
    // While the offline earnings are open, the level-up is appended to that window; otherwise it
    // is shown at once. The level is logged in either case.
    if (!uiContext_->ModalWindowManager()->AppendActionIfIsOpenAndReturnIfOpen(ModalWindowTypes::OfflineEarnings, show))
        show();
    uiContext_->AnalyticsManager()->LogLevelUp(level);
}

void UIManager::OnMissionClaimed(IMission& mission) {
    const MissionTypes type = mission.MissionType();
    // Other kinds of missions get no toast from here.
    if (type == MissionTypes::Achievement || type == MissionTypes::Daily)
        uiContext_->ToastManager()->ShowToast(Texts().RewardClaimed());
}

// Shows a creature that was caught outside a mission, and offers to send it to the storage.
void UIManager::OnCreatureCaught(const CatchCreatureResult& result) {
    if (!game_ || !result.IsSuccess()) return;
    using Types = ModalWindowTypes;
    // Stays like this for creatures that have no discovery mission; they get no toast either.
    Types type = Types::CatchCreatureCaughtNoMissionGeneral;
    if (CreatureDiscoveryMission* const discovery = result.Creature->CreaturePrototype().GetDiscoveryMission()) {
        // The state is read before the missions hear of the catch at the end, so nothing they do
        // can change which window and toast are chosen.
        const bool isNew = discovery->DerivedState().Get() == ICreatureDiscoveryMissionStates::Todo;
        type = isNew ? Types::CatchCreatureCaughtNoMissionJustDiscovered
                     : Types::CatchCreatureCaughtNoMissionDiscoveredBefore;
        uiContext_->ToastManager()->ShowToast(isNew ? Texts().DiscoveriesItemFound()
                                                    : Texts().DiscoveriesItemAlreadyFoundBefore());
    }
    windows_->Show(CaughtWindow{type, game_, result});
    // Missions are told only in a career that has them, and only after the window has been shown.
    const std::shared_ptr<GameReal> career = Career();
    if (career && career->Missions()) career->Missions()->OnCreatureCaughtInHabitatOutsideMission(result);
}

void UIManager::OnLargeBackgroundEarnings(const BackgroundEarningsInfo& earnings) {
    // Career is null without a game too, so game_ is set when the window gets it.
    if (Career())
        windows_->ShowIfNotOpen(OfflineEarningsWindow{game_, earnings.Coins, earnings.GamePoints, earnings.Seconds});
}

void UIManager::OnDayChanged(int32_t daysPlayed) {
    ITutorialManager* const tutorial = uiContext_->TutorialManager();
    // The tutorial has the last word on whether a daily reward is considered, and without a
    // tutorial manager none is given.
    if (!game_ || !tutorial || !tutorial->ConsiderDailyReward()) return;
    const SimpleMonetaryValueStructBased reward = game_->DailyReward();
    // Leaves before anything is paid, so a day change while the reward window is open doesn't pay
    // a second time.
    if (!reward.IsRealAmount() || uiContext_->ModalWindowManager()->IsOpen(ModalWindowTypes::DailyReward)) return;
    // Paid at once, in case the program ends. The money display adds it only when the player accepts it.
    const auto flight = uiContext_->ParticleManager()->EmitMonetaryValue(reward);
    // The window opens only if the payout succeeded, so the player isn't shown a reward that
    // wasn't booked.
    if (game_->Payout(reward, true, false))
        windows_->Show(DailyRewardWindow{game_, reward, game_->AdditionalAdDailyReward(), daysPlayed, flight});
}

void UIManager::OnFrame() {
    const double now = DateTimeReplacement::SecondsSinceStartup();
    // The first frame only sets the starting time, so the event doesn't fire right away.
    if (!lastPicturesAt_) lastPicturesAt_ = now;
    // With the last event at 10.0 seconds, a frame at 11.2 does nothing and one at 11.3 fires and
    // counts from 11.3. Without a game the time isn't moved on, so the event can fire on the first
    // frame after a game starts.
    if (!game_ || now - *lastPicturesAt_ <= SecondsBetweenPictures) return;
    lastPicturesAt_ = now;
    // Queued for the main thread, so the listeners don't run inside the frame update.
    uiContext_->EventManager()->Invoke(PicturesAreDue, ExecutionModes::MainThreadLater);
}

} // namespace kt7
