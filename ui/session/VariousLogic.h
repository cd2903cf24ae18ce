/*
 * Declares how news from the game's logic reaches the UI during a session. New kinds are put into
 * one of two UnviewedKinds lists, and the UI gets these as IUnviewedKinds, through which it can
 * observe the count and mark kinds as viewed. A hint about sales is kept as an observable flag in
 * the same object. Both classes work with the SessionContext they are given.
 */
#pragma once

#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/observables/ObservableObject.h"
#include "core/ui/IUIContext.h"
#include "ui/session/ViewModes.h"

#include <memory>
#include <set>
#include <vector>

namespace kt7 {

class CreaturePrototype;

class UnviewedKinds final : public IUnviewedKinds {
public:
    explicit UnviewedKinds(const SessionContext& context) : count_(0, context.UI.ObservableObjectContext()) {}

    // Not part of IUnviewedKinds, so code that has only the interface can shorten the list but not
    // extend it.
    void Add(CreaturePrototype& kind);
    void ConsiderViewed(const Kinds& kinds) override;
    void ConsiderAllViewed() override;
    int CountOf(const Kinds& kinds) const override;
    IObservableObject<int>& Count() override { return count_; }

private:
    // As a set, this holds a kind once even if it is added twice. The shared pointers keep the
    // listed kinds alive, and their order is that of addresses, so it has no meaning for the
    // player.
    std::set<std::shared_ptr<CreaturePrototype>> kinds_;
    // Kept apart from the size of kinds_ because the UI observes it. Code that changes the set has
    // to update this too.
    WritableObservableObject<int> count_;
};

// Passes events of the game's logic on to the event manager, where the UI listens to them by name. Also remembers which
// new kinds the player hasn't viewed yet, and whether there is a sale.
class VariousLogicImpl final : public IGameSessionManagerIVariousLogic, public CallbackTarget {
public:
    explicit VariousLogicImpl(const SessionContext& context);
    ~VariousLogicImpl() override;

    void HandleBubblesBankFull() override;
    void HandleCreatureCaughtInHabitatMission(const HabitatMissionCatchResult& result) override;
    void HandleCreatureCaughtInHabitat(const CatchCreatureResult& result) override;
    void HandleGarbageCleanedInHabitat(const HabitatMissionCleanResult& result) override;
    void HandleGarbageCleanedInHabitat(const CleanGarbageResult& result) override;
    void HandleEatenMyselfInMiniGame(const MiniGameContainerMissionEatenMyselfResult& result) override;
    void HandleCreatureEatenInMiniGame(const MiniGameContainerMissionEatResult& result) override;
    void HandleAutoLookupNetworkBackups(const Action<ICloudBackupableLookupResult>& onLookedUp) override;
    void HandleLargeBackgroundEarnings(const BackgroundEarningsInfo& earnings) override;
    void HandleDayChanged(int32_t daysPlayedZeroBased) override;
    void CollectNotifications(std::vector<std::shared_ptr<INotificationAbstraction>>& notifications) override;
    void HandleIAPGooglePlayAccountNeeded() override;
    void HandleIAPPotentialConnectionIssueWithStore() override;
    void HandleIAPDeferredPurchaseCompleteItLater() override;
    void HandleIAPPurchaseWaitingForApproval() override;

    void HandleCreaturePrototypeAddedToBreedLibrary(CreaturePrototype& kind) override { breedLibrary_.Add(kind); }
    void HandleCreaturePrototypeNewlyCollected(CreaturePrototype& kind) override { collection_.Add(kind); }
    // The pointer leads to a member, so the caller must not delete it or use it after this object
    // is gone.
    IUnviewedKinds* UnviewedInBreedLibrary() override { return &breedLibrary_; }
    IUnviewedKinds* UnviewedInCollection() override { return &collection_; }

    void SetShowSalesHint(bool value) override { showSalesHint_.Set(value); }
    IObservableObject<bool>* ShowSalesHint() override { return &showSalesHint_; }

    void PlayGame();
    void StopPlayingGame(); // forgets the kinds that weren't viewed

private:
    void Raise(const char* event) const;
    template <class T>
    void Raise(const char* event, const T& value) const;
    void CheckSales();

    // Held by reference, so the context has to outlive this object, and a later change of its Game
    // is visible here.
    const SessionContext& context_;
    // Two separate lists: a kind viewed in the breed library can still be unviewed in the
    // collection.
    UnviewedKinds breedLibrary_, collection_;
    WritableObservableObject<bool> showSalesHint_;
};

} // namespace kt7
