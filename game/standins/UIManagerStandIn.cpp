/*
 * Stands in for the player's screen by agreeing to everything: messages go to the log, and
 * questions run their "yes" action at once. It also does work that needs no window: during a game
 * it listens for level changes, pays the rewards, saves, and passes on caught creatures. PlayGame
 * sets game_ and StopPlayingGame clears it, and the event handlers do nothing in between games.
 * InjectionManagerSetCalledOnceOnly must have run before the control settings or the header state
 * are requested, because it creates them.
 */
#include "game/standins/UIManagerStandIn.h"

#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/settings/ControlDefaults.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IBlockedOperation.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/events/IEventManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/ObservableObject.h"
#include "core/persistence/SaveResults.h"
#include "core/results/CodeOf.h"
#include "core/screen/IScreenManager.h"
#include "core/texts/IString.h"
#include "game/missions/LevelMission.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "platform/base/Log.h"

namespace kt7 {
namespace {

// Null and empty texts are skipped, so an absent title doesn't leave a bare "message: " in the
// log.
void Write(platform::LogLevel level, const IUIManager::Text& text) {
    if (text && !text->Value().empty()) platform::Log(level, "message: " + text->Value());
}

} // namespace

UIManagerStandIn::UIManagerStandIn() = default;
UIManagerStandIn::~UIManagerStandIn() = default;

// This work can't be done in the constructor, because it takes services from the injection
// manager. The screen and event managers are used without a test, so both must be registered by
// then.
void UIManagerStandIn::InjectionManagerSetCalledOnceOnly() {
    IScreenManager& screen = *InjectionManager()->Get<IScreenManager>();
    habitatControlDefaults_ = std::make_unique<HabitatControlDefaultSettings>(screen);
    noHeader_ = std::make_unique<WritableObservableObject<ModalWindowCommonHeaderInfoShowTypes>>(
        ModalWindowCommonHeaderInfoShowTypes::NoShow, ObservableObjectBaseContext(*InjectionManager()));
    miniGameControlDefaults_ = std::make_unique<MiniGameControlDefaultSettings>(screen);
    // Registered once and not per game, so OnCreatureCaught has to cope with there being no game.
    InjectionManager()->Get<IEventManager>()->AddListener<CatchCreatureResult>(
        VariousLogicStandIn::EVENT_CREATURE_CAUGHT, Bind<&UIManagerStandIn::OnCreatureCaught>(this));
}

// Valid only after the setup above, as the pointers are null until then.
IHabitatControlSettings& UIManagerStandIn::HabitatControlDefaults() { return *habitatControlDefaults_; }
IMiniGameControlSettings& UIManagerStandIn::MiniGameControlDefaults() { return *miniGameControlDefaults_; }

bool UIManagerStandIn::HasStore() {
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    // A missing shop manager counts as having no store; HasBackend treats a missing cloud manager
    // likewise.
    return shop && shop->HasStore();
}
bool UIManagerStandIn::HasBackend() {
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    return cloud && cloud->HasBackend();
}

void UIManagerStandIn::PlayGame(IGame& game, bool) {
    // Detaches the listener from the former game first. Playing the same game twice therefore
    // still leaves one listener, and level rewards are handled once per change.
    if (game_) StopPlayingGame(*game_);
    // Throws std::bad_cast if the game is no GameBase. The former game has been stopped by then,
    // so game_ is null and not stale.
    game_ = &dynamic_cast<GameBase&>(game);
    game_->GamePoints().ListenForLevelChanged(Bind<&UIManagerStandIn::OnLevelChanged>(this));
    // Level changes from before the listener was added brought no call, so rewards are checked
    // once at the start.
    PayLevelRewards();
}

void UIManagerStandIn::StopPlayingGame(IGame& game) {
    // A stop for any other game is ignored, so a late call for an old game can't detach the
    // current one. Both sides are compared as IGame pointers.
    if (!game_ || static_cast<IGame*>(game_) != &game) return;
    // Must name the same method and object as the call in PlayGame, or the listener would stay
    // registered.
    game_->GamePoints().UnlistenForLevelChanged(Bind<&UIManagerStandIn::OnLevelChanged>(this));
    game_ = nullptr;
}

void UIManagerStandIn::OnLevelChanged(const IGameIPointsLevelChangedEvent&) {
    if (!game_) return;
    // Saving goes through this local, since game_ would be null if paying the rewards led to
    // StopPlayingGame.
    const auto game = Hold(game_);
    // Paid before saving, so that the saved game contains the rewards.
    PayLevelRewards();
    // The result is dropped on purpose by the cast: a failed save doesn't interrupt the game here.
    static_cast<void>(game->SaveLocally());
}

// Needs game_ to be set, which both callers ensure. A game that is no GameReal gets no rewards,
// and a null mission means there is nothing to log. At most one level-up is logged per call.
void UIManagerStandIn::PayLevelRewards() {
    GameReal* const real = game_->AsReal();
    if (const auto mission = real ? real->PayLevelRewards() : nullptr)
        InjectionManager()->Get<IAnalyticsManager>()->LogLevelUp(mission->Level());
}

void UIManagerStandIn::OnCreatureCaught(const CatchCreatureResult& result) {
    // Without a game, a GameReal or its missions, the catch is ignored.
    GameReal* const real = game_ ? game_->AsReal() : nullptr;
    if (real && real->Missions()) real->Missions()->OnCreatureCaughtInHabitatOutsideMission(result);
}

// Hands out the same object each time; it is created with NoShow.
IObservableObject<ModalWindowCommonHeaderInfoShowTypes>& UIManagerStandIn::ModalWindowCommonHeaderIsShown() {
    return *noHeader_;
}

void UIManagerStandIn::HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased&) {
    platform::Log(platform::LogLevel::Info, "not bought: " + platform::EnumName(result));
}

void UIManagerStandIn::ShowErrorMessage(const Text& details) { Write(platform::LogLevel::Warning, details); }

// Title and message become separate log entries, and the action is not run.
void UIManagerStandIn::ShowErrorMessage(const Text& title, const Text& message, const Text&, const Action<>&) {
    Write(platform::LogLevel::Warning, title);
    Write(platform::LogLevel::Warning, message);
}

void UIManagerStandIn::ShowInfoMessage(const Text& details, const Action<>& onClose,
                                       std::optional<ModalWindowTextOnlyTextOptions>) {
    Write(platform::LogLevel::Info, details);
    // Called at once, so that a flow waiting for the window to close goes on.
    onClose();
}

void UIManagerStandIn::ShowConfirmationMessage(const Text&, const SimpleMonetaryValueStructBased&,
                                               const Func<bool>& onYes, const Action<>&, const Picture&) {
    // The result is ignored: there is no window that could stay open after a failure. onNo is not
    // called.
    onYes();
}

void UIManagerStandIn::ShowConfirmationMessageIfNeeded(ConfirmationTypes, const Text&,
                                                       const SimpleMonetaryValueStructBased&, const Func<bool>& onYes,
                                                       const Action<>&, const Picture&) {
    onYes();
}

void UIManagerStandIn::ShowYesNoMessage(const Text&, const Action<>& onYes, const Action<>&, const Action<>&) {
    onYes();
}

void UIManagerStandIn::ShowMonetaryValueConfirmationWithDetails(const Text&, const SimpleMonetaryValueStructBased& sum,
                                                                const std::vector<SimpleMonetaryValueAndComponentType>&,
                                                                const Func<Result<SellResults>>& operation) {
    // HandleSellError is virtual, so a subclass can report the failure in its own way.
    if (const SellResults code = CodeOf(operation()); !SellResultExtensions::IsSuccess(code))
        HandleSellError(code, sum);
}

void UIManagerStandIn::ShowConfirmBuyHabitatForDiscovery(HabitatPrototype&, const SimpleMonetaryValueStructBased& price,
                                                         const Func<Result<BuyResults>>& buy) {
    // Buys without asking; only a failure leaves a trace, through HandleBuyError.
    if (const BuyResults code = CodeOf(buy()); !BuyResultExtensions::IsSuccess(code)) HandleBuyError(code, price);
}

void UIManagerStandIn::ShowConfirmBuyStorageLevel(int32_t, int32_t, const SimpleMonetaryValueStructBased& price,
                                                  const Func<Result<BuyResults>>& buy) {
    // The two levels matter only for the wording of a question, so they are ignored here.
    if (const BuyResults code = CodeOf(buy()); !BuyResultExtensions::IsSuccess(code)) HandleBuyError(code, price);
}

void UIManagerStandIn::ShowCloneAquariumMessage(const SimpleMonetaryValueStructBased&,
                                                const SimpleMonetaryValueStructBased&,
                                                const SimpleMonetaryValueStructBased&,
                                                const SimpleMonetaryValueStructBased&, const Func<bool>& onClone) {
    // The four prices go unseen, and so does the result of the copying.
    onClone();
}

} // namespace kt7
