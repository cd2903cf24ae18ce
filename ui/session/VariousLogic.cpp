/*
 * Turns what happens in the game, the store and the backups into UI events, and keeps some UI
 * state: kinds not yet viewed and a hint about sales. Events go out later on the main thread,
 * except for a creature eaten in a mini game, whose listeners are called at once. The game is read
 * from the shared context at each use and may be null. PlayGame schedules a sales check, and
 * StopPlayingGame marks all kinds as viewed.
 */
#include "ui/session/VariousLogic.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/services/CloudBackups.h"
#include "contracts/services/IIAPManager.h"
#include "core/engine/IEngineManager.h"
#include "core/events/IEventManager.h"
#include "core/threading/IThreadingManager.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"

#include <algorithm>

namespace kt7 {

void UnviewedKinds::Add(CreaturePrototype& kind) {
    kinds_.insert(Hold(&kind));
    // The count is taken from the container after each change rather than adjusted by one, so the
    // two can't drift apart.
    count_.Set(static_cast<int>(kinds_.size()));
}
// Null entries and kinds that weren't waiting are skipped without harm: with A and B unviewed,
// passing B, null and C leaves A and a count of 1.
void UnviewedKinds::ConsiderViewed(const Kinds& kinds) {
    for (CreaturePrototype* const kind : kinds)
        if (kind) kinds_.erase(Hold(kind));
    count_.Set(static_cast<int>(kinds_.size()));
}
void UnviewedKinds::ConsiderAllViewed() {
    kinds_.clear();
    count_.Set(0);
}
// Changes nothing; null entries don't count. With A and B unviewed, a list of A, C and null gives
// 1.
int UnviewedKinds::CountOf(const Kinds& kinds) const {
    return static_cast<int>(
        std::ranges::count_if(kinds, [this](CreaturePrototype* kind) { return kind && kinds_.contains(Hold(kind)); }));
}

VariousLogicImpl::VariousLogicImpl(const SessionContext& context)
    : context_(context),
      breedLibrary_(context),
      collection_(context),
      showSalesHint_(false, context.UI.ObservableObjectContext()) {}
VariousLogicImpl::~VariousLogicImpl() = default;

// Sends an event to its listeners in the next frame.
void VariousLogicImpl::Raise(const char* event) const {
    context_.UI.EventManager()->Invoke(event, ExecutionModes::MainThreadLater);
}
// Defined in this source file, so other files can't instantiate it for types of their own.
template <class T>
void VariousLogicImpl::Raise(const char* event, const T& value) const {
    context_.UI.EventManager()->Invoke(event, value, ExecutionModes::MainThreadLater);
}

void VariousLogicImpl::HandleBubblesBankFull() { Raise(EVENT_BUBBLES_BANK_FULL); }

// The event is only queued here, while the missions are updated before this returns, so listeners
// on the main thread find them up to date.
void VariousLogicImpl::HandleCreatureCaughtInHabitatMission(const HabitatMissionCatchResult& result) {
    Raise(EVENT_CREATURE_CAUGHT_MISSION, result);
    GameReal* const career = context_.Game ? context_.Game->AsReal() : nullptr;
    // Failed catches are reported too, with false for success; a result without a creature raises
    // the event but doesn't reach the missions.
    if (career && career->Missions() && result.Creature)
        career->Missions()->OnCreatureCaughtInMission(*result.Creature, result.Rating.IsSuccess);
}
void VariousLogicImpl::HandleCreatureCaughtInHabitat(const CatchCreatureResult& result) {
    Raise(EVENT_CREATURE_CAUGHT, result);
}
void VariousLogicImpl::HandleGarbageCleanedInHabitat(const HabitatMissionCleanResult& result) {
    Raise(EVENT_GARBAGE_CLEANED_MISSION, result);
}
void VariousLogicImpl::HandleGarbageCleanedInHabitat(const CleanGarbageResult& result) {
    Raise(EVENT_GARBAGE_CLEANED, result);
}
void VariousLogicImpl::HandleEatenMyselfInMiniGame(const MiniGameContainerMissionEatenMyselfResult& result) {
    Raise(EVENT_CREATURE_EATEN_MYSELF_MISSION, result);
}
void VariousLogicImpl::HandleCreatureEatenInMiniGame(const MiniGameContainerMissionEatResult& result) {
    // Sent now, not later, so on the main thread the listeners have run before this returns.
    context_.UI.EventManager()->Invoke(EVENT_CREATURE_EATEN_MISSION, result, ExecutionModes::MainThreadNow);
}
void VariousLogicImpl::HandleAutoLookupNetworkBackups(const Action<ICloudBackupableLookupResult>& onLookedUp) {
    Raise(EVENT_AUTOLOOKUPNETWORKBACKUPS, onLookedUp);
}
void VariousLogicImpl::HandleLargeBackgroundEarnings(const BackgroundEarningsInfo& earnings) {
    Raise(EVENT_LARGEBACKGROUNDEARNINGS, earnings);
}
void VariousLogicImpl::HandleDayChanged(int32_t daysPlayedZeroBased) {
    Raise(EVENT_DAYCHANGED, daysPlayedZeroBased);
    // PlayGame schedules just one check, so a game that runs on into another day needs this one to
    // renew the hint.
    CheckSales();
}
void VariousLogicImpl::CollectNotifications(std::vector<std::shared_ptr<INotificationAbstraction>>& notifications) {
    // Without a game the list stays as the caller passed it.
    if (context_.Game) context_.Game->CollectNotifications(notifications);
}

void VariousLogicImpl::HandleIAPGooglePlayAccountNeeded() {
    // When offline the event is dropped, not kept until the connection is back.
    if (context_.UI.EngineUIManager()->IsOnline().Get()) Raise(EVENT_IAPGOOGLEACCOUNTNEEDED);
}
void VariousLogicImpl::HandleIAPPotentialConnectionIssueWithStore() {
    if (context_.UI.EngineUIManager()->IsOnline().Get()) Raise(EVENT_IAPPOTENTIALCONNECTIONISSUE);
}
void VariousLogicImpl::HandleIAPDeferredPurchaseCompleteItLater() { Raise(EVENT_IAPCOMPLETEPURCHASELATER); }
void VariousLogicImpl::HandleIAPPurchaseWaitingForApproval() { Raise(EVENT_IAPPURCHASEWAITINGFORAPPROVAL); }

void VariousLogicImpl::PlayGame() {
    // The game may have been stopped or replaced by the time this runs, which is why CheckSales
    // looks it up itself.
    context_.UI.ThreadingManager()->ExecuteOnMainThreadLater(Bind<&VariousLogicImpl::CheckSales>(this), 1);
}

void VariousLogicImpl::StopPlayingGame() {
    breedLibrary_.ConsiderAllViewed();
    collection_.ConsiderAllViewed();
}

// Without a game or a store the hint keeps its last value; it starts as false.
void VariousLogicImpl::CheckSales() {
    IIAPManager* const store = context_.Game ? context_.Game->GameContext().IAPManager() : nullptr;
    if (store) showSalesHint_.Set(store->HasAnyDiscountedConsumablesOrNonConsumables(true, true));
}

} // namespace kt7
