/*
 * Moves creatures between aquariums, habitats, nurseries and storages, one at a time or all at
 * once. Checks are split into leaving the source, entering the target and free space; CanMove
 * combines them without messages, while Move runs them again and shows what failed. A transfer
 * goes through MoveInto or, for a storage chosen by the player, through MoveItemToStorage, and the
 * creature that arrives may be a new object, so later steps use the returned item. MoveFrom opens
 * the window for choosing a target, whose callbacks lead back to CanMove, Move and MoveToStorage.
 * The bulk versions share MoveEach, which counts results and shows one summary.
 */
#include "ui/encapsulations/creatures/CreatureMoves.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIOpeners.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/Creature.h"
#include "game/creatures/ListOfCreatures.h"
#include "ui/encapsulations/MoveItem.h"
#include "ui/encapsulations/Operations.h"

namespace kt7::CreatureMoves {

namespace {

using Types = ILogicContainerPrototypeContainerTypes;

bool SuitsWater(Creature& creature, IndividualWaterTypes waterType) {
    return MultipleWaterTypesExtensions::Contains(creature.CreaturePrototype().SupportedWaterTypes(), waterType);
}
// A container takes a creature if its current water suits the kind and its prototype supports the
// type of creature. Space and maturity are tested elsewhere. It is a template so that it works
// with the concrete containers as well as with the interface.
template <class TContainer>
bool Takes(TContainer& container, Creature& creature) {
    return SuitsWater(creature, container.CurrentWaterType()) &&
           MultipleTypesExtensions::Contains(container.AsContainerBase().Prototype()->SupportedCreatureTypes(),
                                             creature.CreaturePrototype().CreatureType());
}

// Creates the copy of a creature that goes into the storage. A creature from a habitat is marked as caught and must be
// delivered by post.
std::shared_ptr<Creature> CopyForStorage(Creature& creature, Types sourceType) {
    namespace Rules = LogicContainerPrototypeExtensions;
    // The flags to overwrite depend on the type of container the creature leaves.
    auto copy = creature.GetCreationParameters(Rules::FlagsOverwritesWhenMovedToStorage(sourceType))
                    .Create(creature.Game(), creature.UseCase());
    // Create may give null, so the copy is tested before a delivery is started.
    if (copy && Rules::RequiresPostalDeliveryWhenMovedToStorage(sourceType)) copy->StartPostalDelivery();
    return copy;
}

// The lambda tells MoveItem how to create the creature for the target, with the parameters
// unchanged. Callers must test Item for null and use it instead of `creature` from then on.
MovedItem<Creature> MoveInto(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source,
                             IContainerWithCreatures& target) {
    return MoveItem(creature, source.Creatures(), target.Creatures(), target,
                    [&] { return creature->GetCreationParameters().Create(creature->Game(), creature->UseCase()); });
}

// Builds the report for the graphics. It may run after the caller has returned, so it holds the
// creature and both containers by shared pointer.
Action<IConnectionToGfxIUI&> Arrival(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source,
                                     IContainerWithCreatures& target) {
    return Fn([creature, from = HoldContainer(source), to = HoldContainer(target)](IConnectionToGfxIUI& gfx) {
        gfx.ReportCreatureAddedTo(*creature, from.get(), *to);
    });
}

} // namespace

// Tests run from general to specific, and the first that fails determines the error. The null test
// must stay first, because the later ones use the creature.
MoveFromResults CanMoveFrom(Creature* creature, IContainerWithCreatures& source) {
    if (!creature) return MoveFromResults::ErrorNull;
    if (!BuyResultExtensions::TreatAsSuccessInUI(source.CanChangeCreatures()))
        return MoveFromResults::ErrorNotSupported;
    // A creature still on its way by post isn't there yet and so can't be moved on.
    if (!PostalDeliveryStateExtensions::IsDelivered(creature->PostalDeliveryState().Get()))
        return MoveFromResults::ErrorItemInDelivery;
    if (const MoveFromResults own = creature->CanMoveFrom(); !MoveFromResultExtensions::IsSuccess(own)) return own;
    switch (source.ContainerType()) {
    case Types::Aquarium:
    case Types::Habitat:
    case Types::Storage: return MoveFromResults::Success;
    // A nursery keeps its young: as long as the maturity state still suits a nursery the creature
    // has to stay, and once it has outgrown that it may leave.
    case Types::Nursery:
        return NurserySuitabilityExtensions::IsSuitable(
                   MaturityStateExtensions::GetNurserySuitability(creature->MaturityState().Get()))
                   ? MoveFromResults::ErrorBabyCannotBeMoved
                   : MoveFromResults::Success;
    default: return MoveFromResults::ErrorNotSupported;
    }
}

// The counterpart of CanMoveFrom for the target. It doesn't look at space, which HasSpaceFor tests
// separately so that a full container can get its own message.
MoveToResults CanMoveTo(Creature* creature, IContainerWithCreatures& target) {
    if (!creature) return MoveToResults::ErrorNull;
    if (!BuyResultExtensions::TreatAsSuccessInUI(target.CanChangeCreatures())) return MoveToResults::ErrorNotSupported;
    if (const MoveToResults own = creature->CanMoveTo(); !MoveToResultExtensions::IsSuccess(own)) return own;
    if (!Takes(target, *creature)) return MoveToResults::ErrorIncompatible;
    // Eggs belong in nurseries and nowhere else. An egg is refused by an aquarium with
    // ErrorMaturityState, and a hatched creature is refused by a nursery with the same code.
    const bool isEgg = MaturityStateExtensions::IsEgg(creature->MaturityState().Get());
    switch (target.ContainerType()) {
    case Types::Aquarium:
    case Types::Habitat:
    case Types::Storage: return isEgg ? MoveToResults::ErrorMaturityState : MoveToResults::Success;
    case Types::Nursery: return isEgg ? MoveToResults::Success : MoveToResults::ErrorMaturityState;
    default: return MoveToResults::ErrorUnknown;
    }
}

bool HasSpaceFor(Creature& creature, IContainerWithCreatures& target) {
    // A storage only limits the number of its items, not their sizes.
    if (target.ContainerType() == Types::Storage) return target.Creatures().HasCapacity();
    // Compares by size class: the amounts now in the container against the maximum its current
    // filter allows. The last argument tells the calculation whether the target is a habitat.
    return target.GetCurrentCreatureAmounts().ThisHasSpaceFor(
        creature.CreaturePrototype().SizeClass(),
        target.GetMaximumCreatureAmounts(IContainerWithCreaturesCreatureAmountsFilterOptions::CurrentFilter, true),
        target.ContainerType() == Types::Habitat);
}

// Used while the player is choosing, so it shows nothing and reduces the reasons to two: no space,
// or anything else.
MoveFractionOnlyResults CanMove(Creature* creature, IContainerWithCreatures& source, IContainerWithCreatures* target) {
    if (!creature || !target) return MoveFractionOnlyResults::ErrorOther;
    // Staying in the same container counts as success, even if it is full. Both sides are
    // converted to ContainerBase because pointers to different interfaces of one object needn't
    // compare equal.
    if (&source.AsContainerBase() == &target->AsContainerBase()) return MoveFractionOnlyResults::Success;
    if (!MoveToResultExtensions::IsSuccess(CanMoveTo(creature, *target)) ||
        !MoveFromResultExtensions::IsSuccess(CanMoveFrom(creature, source)))
        return MoveFractionOnlyResults::ErrorOther;
    return HasSpaceFor(*creature, *target) ? MoveFractionOnlyResults::Success : MoveFractionOnlyResults::ErrorNoSpace;
}

// Returns true if the creature is in the target afterwards. The checks are made again here because
// time may have passed since the window called CanMove.
bool Move(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, IContainerWithCreatures* target,
          const IUIContext& ui, const Action<>& onMoved) {
    if (!creature || !target) return false;
    // Nothing to do: no message appears and `onMoved` isn't called.
    if (&source.AsContainerBase() == &target->AsContainerBase()) return true;
    // Shows the error and gives false, so that each failed check can end the method in one
    // statement.
    const auto refuse = [&](const std::shared_ptr<const IString>& error) {
        ui.UIManager()->ShowErrorMessage(error);
        return false;
    };
    if (const MoveToResults to = CanMoveTo(creature.get(), *target); !MoveToResultExtensions::IsSuccess(to))
        return refuse(MoveToResultExtensions::GetErrorString(to, ui));
    if (const MoveFromResults from = CanMoveFrom(creature.get(), source); !MoveFromResultExtensions::IsSuccess(from))
        return refuse(MoveFromResultExtensions::GetErrorString(from, ui));
    // Lack of space is shown as information instead of an error, as the player can do something
    // about it.
    if (!HasSpaceFor(*creature, *target)) {
        ui.UIManager()->ShowInfoMessage(ui.LidManager()->ErrorNoCapacityForCreature(), {});
        return false;
    }
    // Held until the end of the method, since the transfer and the callbacks may release other
    // references to the containers.
    const auto heldSource = HoldContainer(source), heldTarget = HoldContainer(*target);
    const MovedItem<Creature> moved = MoveInto(creature, source, *target);
    // A null item means that the transfer failed although the checks passed; the result carries
    // the reason.
    if (!moved.Item) return refuse(moved.GetErrorString(ui));
    // The name is taken from the original object, but the report must name the one that arrived,
    // as that is the creature now in the target.
    ShowSuccess(ui, {.Toast = ui.LidManager()->GetCreatureMovedMessage(creature->GivenName()),
                     .Report = Arrival(moved.Item, source, *target),
                     .Then = onMoved});
    return true;
}

// Leaves the choice of storage to MoveItemToStorage and supplies the parts specific to creatures:
// the list to insert into, the test for suitability, the copy and the messages. CanMoveFrom isn't
// asked here; MoveFrom sets ShowStorage only after that check has succeeded.
bool MoveToStorage(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, const IUIContext& ui,
                   const Action<>& onMoved) {
    if (!creature) return false;
    const auto heldSource = HoldContainer(source);
    return MoveItemToStorage(
        ui, creature, source.Creatures(), [](Storage& storage) -> ListOfCreatures& { return storage.Creatures(); },
        [&](Storage& storage) { return Takes(storage, *creature); },
        [&] { return CopyForStorage(*creature, source.ContainerType()); },
        [&](const std::shared_ptr<Creature>& arrived, Storage& storage) {
            // This runs with the storage that was chosen, which isn't known before.
            ShowSuccess(ui, {.Toast = ui.LidManager()->GetCreatureMovedMessage(creature->GivenName()),
                             .Report = Arrival(arrived, source, storage),
                             .Then = onMoved});
        });
}

// Collects the possible targets and opens the window to choose one. The creature moves later, in
// the callbacks.
void MoveFrom(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source, const IUIContext& ui,
              const Action<>& onMoved) {
    if (!creature) return;
    const auto containerTypes = LogicCreaturePrototypeTypeClassExtensions::GetSupportedContainerTypes(
        creature->CreaturePrototype().CreatureType());
    const auto livesIn = [&](Types type) { return MultipleContainerTypesExtensions::Contains(containerTypes, type); };
    // If the creature may not leave, no targets are collected, but the window still opens.
    const bool canLeave = MoveFromResultExtensions::IsSuccess(CanMoveFrom(creature.get(), source));
    // Null unless the source is a habitat; the two conditions below depend on it.
    auto* const habitat = dynamic_cast<Habitat*>(&source.AsContainerBase());
    GameBase& game = creature->Game();

    SelectAquariumOrHabitat choice;
    choice.DetailType = ModalWindowSelectAquariumOrHabitatListDetailTypes::Creatures;
    choice.InitialSelection = Hold(&source.AsContainerBase());
    // Aquariums are offered for creatures that aren't in a habitat, and other habitats for those
    // that are. A creature from a habitat therefore can't go straight to an aquarium; with a
    // storage that takes it, it can go there.
    choice.ShowAquariums = canLeave && !habitat && livesIn(Types::Aquarium);
    choice.ShowHabitats = canLeave && habitat && HabitatAbstractedTypeExtensions::CanBuy(habitat->AbstractedType()) &&
                          livesIn(Types::Habitat);
    // Creates an empty list, so that the window gets a list without entries instead of none.
    choice.Aquariums.emplace();
    if (choice.ShowAquariums)
        for (const auto& aquarium : game.Aquariums().TheItems())
            if (Takes(*aquarium, *creature)) choice.Aquariums->push_back(aquarium);
    choice.Habitats.emplace();
    // A habitat must suit the creature, be usable by the player and be of a type that can be
    // bought. The source isn't filtered out; choosing it counts as success in CanMove and changes
    // nothing.
    if (choice.ShowHabitats)
        for (const auto& other : game.Habitats().TheItems())
            if (Takes(*other, *creature) && game.Habitats().CanUse(*other->HabitatPrototype()) &&
                HabitatAbstractedTypeExtensions::CanBuy(other->AbstractedType()))
                choice.Habitats->push_back(other);
    // One suitable storage is enough to show the option. A creature that is already in a storage
    // doesn't get it.
    if (canLeave && source.ContainerType() != Types::Storage)
        for (const auto& storage : game.Storages().TheItems())
            choice.ShowStorage = choice.ShowStorage || Takes(*storage, *creature);

    // Shared by the callbacks below, which can run long after this method has returned.
    const auto from = HoldContainer(source);
    // The window hands over a ContainerBase. If it doesn't hold creatures the cast gives null,
    // which Move answers with false and CanMove with ErrorOther.
    choice.OnSelect = Fn([&ui, creature, from, onMoved](ContainerBase& target) {
        return Move(creature, *from, dynamic_cast<IContainerWithCreatures*>(&target), ui, onMoved);
    });
    choice.OnCanSelect = Fn([creature, from](ContainerBase& target) {
        return Result<MoveFractionOnlyResults>::Of(
            CanMove(creature.get(), *from, dynamic_cast<IContainerWithCreatures*>(&target)));
    });
    choice.OnSelectStorage = Fn([&ui, creature, from, onMoved] { return MoveToStorage(creature, *from, ui, onMoved); });
    ui.UIManager()->ShowSelectAquariumOrHabitat(choice);
}

namespace {

// Calls `move` for each creature that may leave the source, except eggs. `move` returns whether the creature was moved.
template <class F>
void MoveEach(IContainerWithCreatures& source, const IUIContext& ui, const Action<int, int>& onMoved, F&& move) {
    const auto held = HoldContainer(source);
    int moved = 0, notMoved = 0;
    // Loops over a copy of the list, because each successful move removes a creature from the
    // original.
    for (const auto& creature : source.Creatures().ToArray()) {
        if (MaturityStateExtensions::IsEgg(creature->MaturityState().Get())) continue;
        // `move` runs only if the creature may leave. A refusal by either counts as not moved,
        // while eggs were skipped above and count as neither: of 5 creatures with 1 egg and 1
        // refusal, 3 are moved and 1 is not.
        const bool leaves = MoveFromResultExtensions::IsSuccess(CanMoveFrom(creature.get(), source)) && move(creature);
        ++(leaves ? moved : notMoved);
    }
    ILidManager& texts = *ui.LidManager();
    // Successes take precedence: with 3 moved and 1 not, the toast mentions the 3. If both counts
    // are 0 there is no toast, but `onMoved` still gets the counts.
    ShowSuccess(ui, {.Toast = moved > 0      ? texts.GetMoveCreaturesMessage(moved)
                              : notMoved > 0 ? texts.GetNotMovedCreaturesMessage(notMoved)
                                             : nullptr,
                     .Then = Fn([onMoved, moved, notMoved] { onMoved(moved, notMoved); })});
}

// The quiet version of Move for bulk operations. It shows no errors, because a refusal just adds
// to the count in MoveEach. That the creature may leave must have been checked by the caller.
bool MoveOne(const std::shared_ptr<Creature>& creature, IContainerWithCreatures& source,
             IContainerWithCreatures& target, const IUIContext& ui) {
    if (!MoveToResultExtensions::IsSuccess(CanMoveTo(creature.get(), target)) || !HasSpaceFor(*creature, target))
        return false;
    const MovedItem<Creature> arrived = MoveInto(creature, source, target);
    if (!arrived.Item) return false;
    // Reports the arrival to the graphics without a toast, which would otherwise appear once per
    // creature.
    ShowSuccess(ui, {.Report = Arrival(arrived.Item, source, target)});
    return true;
}

} // namespace

// MoveEach holds the source, so the target has to be held here. Space is tested anew for each
// creature, so once the target is full the remaining ones are counted as not moved.
void MoveAll(IContainerWithCreatures& source, IContainerWithCreatures& target, const IUIContext& ui,
             const Action<int, int>& onMoved) {
    const auto held = HoldContainer(target);
    MoveEach(source, ui, onMoved, [&](const auto& creature) { return MoveOne(creature, source, target, ui); });
}

// Unlike MoveToStorage, starts no delivery by post for creatures from a habitat.
void MoveAllToStorage(IContainerWithCreatures& source, const IUIContext& ui, const Action<int, int>& onMoved) {
    MoveEach(source, ui, onMoved, [&](const auto& creature) {
        // Tries the storages in order and stops at the first that accepts. If the first is full
        // and the second has room, the creature goes to the second; if none accepts, it stays and
        // counts as not moved.
        for (const auto& storage : creature->Game().Storages().Items().ToArray())
            if (MoveOne(creature, source, *storage, ui)) return true;
        return false;
    });
}

} // namespace kt7::CreatureMoves
