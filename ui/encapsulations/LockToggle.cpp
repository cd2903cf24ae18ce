/*
 * Ties a toggle to an item's lock. The state is kept in the item alone: Get() reads it there,
 * SetAndReturnIfSet() requests a change, and the listener passes changes on to the toggle's users.
 */
#include "ui/encapsulations/LockToggle.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "core/results/CodeOf.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"

namespace kt7 {

namespace {

LockStates StateFor(bool locked) { return locked ? LockStates::Locked : LockStates::Unlocked; }

bool CanToggle(ILockable& item) {
    // Asks about the opposite of the current state: for a locked item, whether it may be unlocked.
    const bool locked = LockStateExtensions::IsLocked(item.LockState().Get());
    return LockResultExtensions::IsSuccess(CodeOf(item.CanRequest(StateFor(!locked))));
}

} // namespace

// The base is initialized before the members, so CanToggle still sees `item` before it is moved
// from.
LockToggle::LockToggle(GameBase& game, std::shared_ptr<ILockable> item, Report report)
    : ToggleEncapsulationV2CallbacksSimpleBase(CanToggle(*item), game.GameContext().ObservableObjectContext()),
      game_(game),
      item_(std::move(item)),
      report_(std::move(report)) {
    item_->LockState().Listen(Action<>(Bind<&LockToggle::OnLockStateChanged>(this)), false);
}

// The report can hold a raw pointer, because item_ keeps the creature alive as long as the toggle
// that owns the report.
LockToggle::LockToggle(std::shared_ptr<Creature> creature)
    : LockToggle(creature->Game(), creature, Fn([item = creature.get()](IConnectionToGfxIUI& gfx, bool locked) {
                     locked ? gfx.ReportCreatureLocked(*item) : gfx.ReportCreatureUnlocked(*item);
                 })) {}
LockToggle::LockToggle(std::shared_ptr<Decoration> decoration)
    : LockToggle(decoration->Game(), decoration, Fn([item = decoration.get()](IConnectionToGfxIUI& gfx, bool locked) {
                     locked ? gfx.ReportDecoLocked(*item) : gfx.ReportDecoUnlocked(*item);
                 })) {}
// Has to name the same method and object as Listen did; otherwise the item could call a destroyed
// toggle.
LockToggle::~LockToggle() { item_->LockState().Unlisten(Action<>(Bind<&LockToggle::OnLockStateChanged>(this))); }

void LockToggle::OnLockStateChanged() {
    // Updated before the listeners are told, so they find the new interactable state.
    ResetInteractable(CanToggle(*item_));
    InvokeOnChanged(Get());
}

bool LockToggle::Get() { return LockStateExtensions::IsLocked(item_->LockState().Get()); }

bool LockToggle::SetAndReturnIfSet(bool value) {
    // A refused request ends here, so only real changes are reported.
    if (!LockResultExtensions::IsSuccess(CodeOf(item_->Request(StateFor(value))))) return false;
    report_(game_.GameContext().ConnectionToGfx()->UI(), value);
    return true;
}

} // namespace kt7
