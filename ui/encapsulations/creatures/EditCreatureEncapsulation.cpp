/*
 * Wraps one creature, which may be absent, for the windows that show and change it. Reads go
 * straight to the creature, while selling, adding, renaming and locking also depend on the
 * container passed into the call. Moves are handed to CreatureMoves together with the creature and
 * the containers involved. The static functions work on a whole container and need no creature.
 * Without a creature some functions return a neutral value or do nothing, while others dereference
 * it at once, so check which kind you are calling.
 */
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"

#include "contracts/creatures/IGivenNameManager.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/creatures/ListOfCreatures.h"
#include "ui/encapsulations/LockToggle.h"
#include "ui/encapsulations/SellAll.h"
#include "ui/encapsulations/creatures/CreatureMoves.h"
#include "ui/widgets/controls/InputFieldEncapsulationV2Callbacks.h"

namespace kt7 {

// The base class is initialised before the members, so creatureOrNone still holds the creature
// when its prototype is read, and the move into creature_ comes afterwards. Without a creature the
// base gets a null prototype.
EditCreatureEncapsulation::EditCreatureEncapsulation(std::shared_ptr<Creature> creatureOrNone, UseCases useCase)
    : CreaturePrototypeEncapsulation(creatureOrNone ? creatureOrNone->SharedPrototype() : nullptr),
      creature_(std::move(creatureOrNone)),
      useCase_(useCase) {}
EditCreatureEncapsulation::~EditCreatureEncapsulation() = default;

// A null container gives false. This uses the simple check, whereas the sale below asks
// CanSellAllCreatures.
bool EditCreatureEncapsulation::CanSellAllIn(IContainerWithCreatures* container) {
    return container && SellResultExtensions::IsSuccess(container->CanSellAllCreaturesSimple());
}
void EditCreatureEncapsulation::SellAllInWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui,
                                                           const Action<Price>& onSold) {
    // The lambdas share this handle instead of the raw pointer, so the container stays valid if
    // they run after this function has returned. For a null container the handle is null too.
    // CanSell is then false, and the lambdas must not be run because they dereference the handle.
    const auto held = container ? HoldContainer(*container) : nullptr;
    // CanSell is a value worked out now. Check, Sell and Report are callables that look at the
    // container when they are invoked, so a change in between is noticed.
    SellAll<Creature>(ui,
                      {.Type = ConfirmationTypes::CreaturesRemoveAll,
                       .Question = &ILidManager::GetRemoveAllCreaturesConfirmationMessage,
                       .Toast = &ILidManager::GetAllCreaturesRemovedMessage,
                       .CanSell = CanSellAllIn(container),
                       .Check = [held] { return held->CanSellAllCreatures(); },
                       .Sell = [held] { return held->SellAllCreatures(); },
                       .Report = Fn([held](IConnectionToGfxIUI& gfx) { gfx.ReportAllCreaturesRemoved(*held); }),
                       .ToastIfFree = "creatures.released"},
                      onSold);
}
bool EditCreatureEncapsulation::CanAddTo(IContainerWithCreatures* container) {
    return container && BuyResultExtensions::IsSuccess(container->CanAddCreatures());
}
// Does not consult CanAddTo, so a caller that needs that answer has to ask first.
void EditCreatureEncapsulation::AddToWithUIIntegration(IContainerWithCreatures* container, const IUIContext& ui) {
    ui.UIManager()->ShowAddCreature(container);
}

// Reads the maturity state at the time of the call. The result does not update itself, so ask
// again after the creature has grown.
ILogicMaturityStatedNurserySuitabilities EditCreatureEncapsulation::NurserySuitability() {
    return creature_ ? MaturityStateExtensions::GetNurserySuitability(creature_->MaturityState().Get())
                     : ILogicMaturityStatedNurserySuitabilities::Unsuitable;
}
// Shows this very creature instead of its prototype, and therefore needs one.
std::shared_ptr<I2DThumbnailInfo> EditCreatureEncapsulation::GetThumbnailInfo(const IUIContext&) {
    return creature_->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
}
// Without a creature the position is the one outside the screen, so callers need no null check.
ScreenPosition EditCreatureEncapsulation::GetScreenPosition() {
    return creature_ ? creature_->GetScreenPosition() : ScreenPosition::OutsideScreen();
}
// The maximum comes from the adult range of the kind, whatever the creature's current maturity. A
// young creature of 4 cm whose kind reaches 10 cm as an adult is thus described with 4 and 10.
EditCreatureEncapsulation::Text EditCreatureEncapsulation::GetSize(const IUIContext& ui) {
    return ui.LidManager()->GetCreatureSizeOfMax(ui, creature_->GetActualSizeInCentimetres(),
                                                 Kind().GetRealSizeRangeInCentimetres(MaturityStates::Adult).Max());
}
// The subscription is kept by the creature, not by this object, and the destructor does not remove
// it. Pass the same listener to UnlistenForVirtualSizeChange when it is no longer needed.
void EditCreatureEncapsulation::ListenForVirtualSizeChange(const Action<>& listener, bool invokeNow) {
    creature_->VirtualSizeBetween0And1().Listen(listener, invokeNow);
}
void EditCreatureEncapsulation::UnlistenForVirtualSizeChange(const Action<>& listener) {
    creature_->VirtualSizeBetween0And1().Unlisten(listener);
}
void EditCreatureEncapsulation::OpenInfoUIPrototype(const IUIContext& ui) {
    if (creature_) CreaturePrototypeEncapsulation::OpenInfoUIPrototype(ui);
}
void EditCreatureEncapsulation::OpenInfoUI(IContainerWithCreatures& container, const All& all, const IUIContext& ui) {
    // The window gets a new encapsulation that shares the creature and the use case, so it does
    // not depend on how long this object lives.
    if (creature_)
        ui.UIManager()->ShowCreatureInfo(&container, std::make_shared<EditCreatureEncapsulation>(creature_, useCase_),
                                         all, useCase_);
}

std::string EditCreatureEncapsulation::GivenName() const { return creature_ ? creature_->GivenName() : std::string(); }
// The pointer leads into the creature, so it must not be used after the creature is gone.
IObservableObject<std::string>* EditCreatureEncapsulation::GetGivenNameObservable() {
    return creature_ ? &creature_->GivenNameObservable() : nullptr;
}
IGivenNameManagerGivenNameTypes EditCreatureEncapsulation::GivenNameType() const {
    return creature_ ? creature_->GivenNameType() : IGivenNameManagerGivenNameTypes::Empty;
}
// The permission to pick a random name is worked out once, here. Callbacks that were created
// earlier do not follow a later change in the container, so fetch new ones then.
std::shared_ptr<IInputFieldEncapsulationV2Callbacks>
EditCreatureEncapsulation::GetGivenNameEncapsulationV2Callbacks(const IUIContext&, IContainerWithCreatures& container) {
    return std::make_shared<InputFieldEncapsulationV2CallbacksGivenNameImpl>(container.Game(), creature_,
                                                                             CanRandomName(container));
}
// Returns whether the player may rename the creature.
bool EditCreatureEncapsulation::CanRandomName(IContainerWithCreatures& container) {
    // The creature is tested first, so the container is not asked without one.
    return creature_ && BuyResultExtensions::TreatAsSuccessInUI(container.CanChangeCreatures());
}

void EditCreatureEncapsulation::SetNewRandomName(IContainerWithCreatures& container, const IUIContext& ui) {
    if (!creature_) return;
    // The predicate refers to the container by reference, so it is valid during this call and must
    // not be stored.
    const Func<bool, std::string> isTaken =
        Fn([&container](const std::string& name) { return container.ExistsWithGivenName(name); });
    // Passing the creature's present name type lets the new name be chosen for that type.
    // CanRandomName is not consulted here, so that check is up to the caller.
    creature_->SetGivenName(ui.GivenNameManager()->GetRandomName(creature_->GivenNameType(), isTaken));
}
Result<LockResults> EditCreatureEncapsulation::CanRequestLockState(IContainerWithCreatures& container,
                                                                   LockStates lockState) {
    // The container decides first. If it refuses, its code is returned as the result and the
    // creature is not touched; otherwise the creature's own answer counts.
    const LockResults allowed = container.CanLockOrUnlockCreatures();
    return LockResultExtensions::IsSuccess(allowed) ? creature_->CanRequest(lockState)
                                                    : Result<LockResults>::Of(allowed);
}
Result<LockResults> EditCreatureEncapsulation::RequestLockState(IContainerWithCreatures& container,
                                                                LockStates lockState) {
    // Asks the container again instead of relying on an earlier CanRequestLockState, as its answer
    // may have changed since.
    const LockResults allowed = container.CanLockOrUnlockCreatures();
    return LockResultExtensions::IsSuccess(allowed) ? creature_->Request(lockState) : Result<LockResults>::Of(allowed);
}
// The toggle works on the creature alone, so the container's CanLockOrUnlockCreatures is not asked
// here.
std::shared_ptr<IToggleEncapsulationV2Callbacks>
EditCreatureEncapsulation::GetNewToggleEncapsulationV2CallbacksLockState(IContainerWithCreatures&) {
    return std::make_shared<LockToggle>(creature_);
}

// The move checks lend out a raw pointer, which is null without a creature. The functions that
// carry out a move pass the shared pointer instead, so ownership can be shared for as long as the
// move takes.
MoveFromResults EditCreatureEncapsulation::CanMoveFrom(IContainerWithCreatures& source) {
    return CreatureMoves::CanMoveFrom(creature_.get(), source);
}
MoveToResults EditCreatureEncapsulation::CanMoveTo(IContainerWithCreatures& target) {
    return CreatureMoves::CanMoveTo(creature_.get(), target);
}
// The source must exist, but the target is a pointer and is passed on even if it is null.
MoveFractionOnlyResults EditCreatureEncapsulation::CanMove(IContainerWithCreatures& source,
                                                           IContainerWithCreatures* target) {
    return CreatureMoves::CanMove(creature_.get(), source, target);
}
bool EditCreatureEncapsulation::MoveWithUIIntegration(IContainerWithCreatures& source, IContainerWithCreatures* target,
                                                      const IUIContext& ui, const Action<>& onMoved) {
    return CreatureMoves::Move(creature_, source, target, ui, onMoved);
}
bool EditCreatureEncapsulation::MoveToStorageWithUIIntegration(IContainerWithCreatures& source, const IUIContext& ui,
                                                               const Action<>& onMoved) {
    return CreatureMoves::MoveToStorage(creature_, source, ui, onMoved);
}
// Returns nothing, unlike the two moves above, so onMoved is the caller's way to learn about the
// move.
void EditCreatureEncapsulation::MoveFromWithUIIntegration(IContainerWithCreatures& source, const IUIContext& ui,
                                                          const Action<>& onMoved) {
    CreatureMoves::MoveFrom(creature_, source, ui, onMoved);
}

} // namespace kt7
