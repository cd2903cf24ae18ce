/*
 * Turns what the player does with one decoration into calls on the decoration and on its
 * container. The Can and Has methods answer without changing anything, so the UI can enable its
 * controls; the actions that resize, change the variant or move to an aquarium check again and can
 * still refuse. Actions that wait for the player continue in callbacks, which hold the decoration
 * and the container themselves and do not refer to the facade. A move starts in
 * MoveFromWithUIIntegration, goes through the selection window and ends in MoveWithUIIntegration
 * or, for the storage, in MoveToStorageWithUIIntegration.
 */
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"

#include "contracts/containers/AquariumTypes.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/decorations/ListOfDecorations.h"
#include "ui/encapsulations/LockToggle.h"
#include "ui/encapsulations/MoveItem.h"
#include "ui/encapsulations/SellAll.h"

namespace kt7 {

// The base class is initialised before decoration_, so the kind is read before the pointer is
// moved out of the parameter. The pointer must not be null, since it is dereferenced at once.
EditDecorationEncapsulation::EditDecorationEncapsulation(std::shared_ptr<Decoration> decoration)
    : DecorationPrototypeEncapsulation(decoration->DecorationPrototype()), decoration_(std::move(decoration)) {}
EditDecorationEncapsulation::~EditDecorationEncapsulation() = default;

bool EditDecorationEncapsulation::CanSellAllIn(IContainerWithDecorations* container) {
    return container && SellResultExtensions::IsSuccess(container->CanSellAllDecorationsSimple());
}
void EditDecorationEncapsulation::SellAllInWithUIIntegration(IContainerWithDecorations* container, const IUIContext& ui,
                                                             const Action<Price>& onSold) {
    // The callbacks share `held` instead of the raw pointer, in case they run after this call has
    // returned. It is null just when `container` is null, and then CanSell is false.
    const auto held = container ? HoldContainer(*container) : nullptr;
    // CanSell is worked out now as a plain value, whereas Check and Sell are functions and see the
    // container as it is when they run.
    SellAll<Decoration>(ui,
                        {.Type = ConfirmationTypes::DecorationRemoveAll,
                         .Question = &ILidManager::GetRemoveAllDecorationsConfirmationMessage,
                         .Toast = &ILidManager::GetAllDecorationsRemovedMessage,
                         .CanSell = CanSellAllIn(container),
                         .Check = [held] { return held->CanSellAllDecorations(); },
                         .Sell = [held] { return held->SellAllDecorations(); }},
                        onSold);
}
bool EditDecorationEncapsulation::CanAddTo(IContainerWithDecorations* container) {
    return container && BuyResultExtensions::IsSuccess(container->CanAddDecorations());
}
// Just opens the window; whether the container accepts decorations is answered by CanAddTo.
void EditDecorationEncapsulation::AddToWithUIIntegration(IContainerWithDecorations* container, const IUIContext& ui) {
    ui.UIManager()->ShowAddDecoration(container);
}

// Shows the decoration as it is, whereas the base class moves on to the next variant with each
// call.
std::shared_ptr<I2DThumbnailInfo> EditDecorationEncapsulation::GetThumbnailInfo(const IUIContext&) {
    return decoration_->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
}
void EditDecorationEncapsulation::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowDecorationPrototypeInfo(*decoration_);
}
void EditDecorationEncapsulation::OpenInfoUI(IContainerWithDecorations& container, const All& all,
                                             const IUIContext& ui) {
    // The window gets a new facade of the same decoration, because this one may be a plain member
    // of another object, as in StorageItemEncapsulationOf, and then has no shared pointer to hand
    // out.
    ui.UIManager()->ShowDecorationInfo(&container, std::make_shared<EditDecorationEncapsulation>(decoration_), all,
                                       ModalWindowDecorationInfoUseCases::Standard);
}

// The container is asked first. If it refuses, its code is returned unchanged and the decoration
// is not asked; RequestLockState keeps the same order.
Result<LockResults> EditDecorationEncapsulation::CanRequestLockState(IContainerWithDecorations& container,
                                                                     LockStates lockState) {
    const LockResults allowed = container.CanLockOrUnlockDecorations();
    return LockResultExtensions::IsSuccess(allowed) ? decoration_->CanRequest(lockState)
                                                    : Result<LockResults>::Of(allowed);
}
Result<LockResults> EditDecorationEncapsulation::RequestLockState(IContainerWithDecorations& container,
                                                                  LockStates lockState) {
    const LockResults allowed = container.CanLockOrUnlockDecorations();
    return LockResultExtensions::IsSuccess(allowed) ? decoration_->Request(lockState)
                                                    : Result<LockResults>::Of(allowed);
}
std::shared_ptr<IToggleEncapsulationV2Callbacks>
EditDecorationEncapsulation::GetNewToggleEncapsulationV2CallbacksLockState(IContainerWithDecorations&) {
    return std::make_shared<LockToggle>(decoration_);
}

// Changing the size or the variant is free, but a container may forbid it.

namespace {

using SizeResult = Result<ChangeVirtualSizeResults>;

// The pointer to member lets the four size methods share one rule: without permission the
// decoration is not touched and the result is ErrorNotSupported, even if its size could still
// change.
SizeResult IfAllowed(bool allowed, Decoration& decoration, SizeResult (Decoration::*change)()) {
    return allowed ? (decoration.*change)() : SizeResult::Of(ChangeVirtualSizeResults::ErrorNotSupported);
}

} // namespace

// The queries test the container's answer with TreatAsSuccessInUI, the changes with IsSuccess. An
// answer that passes just the first test leaves the control enabled, but IncreaseVirtualSize then
// returns ErrorNotSupported.
SizeResult EditDecorationEncapsulation::CanIncreaseVirtualSize(IContainerWithDecorations& container) {
    return IfAllowed(BuyResultExtensions::TreatAsSuccessInUI(container.CanChangeDecorationVirtualSize()), *decoration_,
                     &Decoration::CanIncreaseVirtualSize);
}
SizeResult EditDecorationEncapsulation::IncreaseVirtualSize(IContainerWithDecorations& container) {
    return IfAllowed(BuyResultExtensions::IsSuccess(container.CanChangeDecorationVirtualSize()), *decoration_,
                     &Decoration::IncreaseVirtualSize);
}
SizeResult EditDecorationEncapsulation::CanDecreaseVirtualSize(IContainerWithDecorations& container) {
    return IfAllowed(BuyResultExtensions::TreatAsSuccessInUI(container.CanChangeDecorationVirtualSize()), *decoration_,
                     &Decoration::CanDecreaseVirtualSize);
}
SizeResult EditDecorationEncapsulation::DecreaseVirtualSize(IContainerWithDecorations& container) {
    return IfAllowed(BuyResultExtensions::IsSuccess(container.CanChangeDecorationVirtualSize()), *decoration_,
                     &Decoration::DecreaseVirtualSize);
}
// As with the size, the container's answer is tested with TreatAsSuccessInUI here and with
// IsSuccess in SetNextVariant, so true does not guarantee that the change succeeds.
bool EditDecorationEncapsulation::HasNextVariant(IContainerWithDecorations& container) {
    return BuyResultExtensions::TreatAsSuccessInUI(container.CanChangeDecorationVariants()) &&
           decoration_->CanSetNextVariant();
}
bool EditDecorationEncapsulation::HasPreviousVariant(IContainerWithDecorations& container) {
    return BuyResultExtensions::TreatAsSuccessInUI(container.CanChangeDecorationVariants()) &&
           decoration_->CanSetPreviousVariant();
}
// False means either that the container refuses, in which case && leaves the decoration untouched,
// or that the decoration did not change its variant.
bool EditDecorationEncapsulation::SetNextVariant(IContainerWithDecorations& container) {
    return BuyResultExtensions::IsSuccess(container.CanChangeDecorationVariants()) && decoration_->SetNextVariant();
}
bool EditDecorationEncapsulation::SetPreviousVariant(IContainerWithDecorations& container) {
    return BuyResultExtensions::IsSuccess(container.CanChangeDecorationVariants()) && decoration_->SetPreviousVariant();
}

// The container decides about the sale; CodeOf reduces its answer to the bare result code.
SellResults EditDecorationEncapsulation::CanSellIn(IContainerWithDecorations& container) {
    return CodeOf(container.CanSellDecoration(decoration_.get()));
}
EditDecorationEncapsulation::Price EditDecorationEncapsulation::GetPriceSellIn(bool considerSkills,
                                                                               IContainerWithDecorations& container) {
    return container.GetPriceSell(considerSkills, *decoration_);
}
// Asks the player first and sells in the callback. `ui` and the texts are captured by reference,
// so they must outlive the question.
void EditDecorationEncapsulation::SellInWithUIIntegration(IContainerWithDecorations& container, const IUIContext& ui,
                                                          const Action<Price>& onSold) {
    ILidManager& texts = *ui.LidManager();
    const Text name = GetFixedName(ui);
    const Price price = GetPriceSellIn(true, container);
    Ask(ui,
        {ConfirmationTypes::DecorationRemove, texts.GetDecorationRemoveConfirmationMessage(name, price), price,
         decoration_},
        Fn([&ui, &texts, name, decoration = decoration_, held = HoldContainer(container), onSold] {
            // Read in a statement of its own before SellDecoration, as the order in which the
            // arguments of Finish are evaluated is not fixed. If the price was 50 when the
            // question opened and is 45 now, the question showed 50 and onSold gets 45.
            const Price paid = held->GetPriceSell(true, *decoration);
            return Finish(ui, held->SellDecoration(decoration.get()),
                          {.Toast = texts.GetDecorationRemovedMessage(name),
                           .Then = Fn([onSold, paid] { onSold(paid); }),
                           .IsSale = true});
        }));
}

namespace {

// Uses the water that the container has now, so the answer can change together with that water.
bool SuitsWater(Decoration& decoration, const IContainer& container) {
    return MultipleWaterTypesExtensions::Contains(decoration.DecorationPrototype().SupportedWaterTypes(),
                                                  container.CurrentWaterType());
}
// The comparison is strict to leave room for one more: with a maximum of 20, a count of 19 passes
// and 20 does not.
bool HasSpaceForOne(IContainerWithDecorations& target) {
    return target.Decorations().Count() < target.GetMaximumDecorationAmounts(true).AmountAny;
}
// Builds a new decoration from the parameters of the old one, in the same game and for the same
// use case. The moves pass it on inside a lambda, so no copy is made unless that lambda is called.
std::shared_ptr<Decoration> Copy(Decoration& decoration) {
    return decoration.GetCreationParameters().Create(decoration.Game(), decoration.UseCase());
}

} // namespace

// The first failing test decides the code, so the order matters: a level-locked decoration that is
// still being delivered yields ErrorNotSupported, not ErrorItemInDelivery.
MoveFromResults EditDecorationEncapsulation::CanMoveFrom(IContainerWithDecorations& source) {
    if (IsLevelLocked() || !SellResultExtensions::IsSuccess(source.CanRemoveDecorations()))
        return MoveFromResults::ErrorNotSupported;
    if (!PostalDeliveryStateExtensions::IsDelivered(decoration_->PostalDeliveryState().Get()))
        return MoveFromResults::ErrorItemInDelivery;
    if (const MoveFromResults own = decoration_->CanMoveFrom(); !MoveFromResultExtensions::IsSuccess(own)) return own;
    // For an aquarium its type decides whether decorations may leave; of the other containers,
    // just the storage lets them go.
    auto* const aquarium = dynamic_cast<Aquarium*>(&source);
    const bool canLeave = aquarium
                              ? AquariumTypeExtensions::CanMoveDecoFrom(aquarium->AquariumPrototype()->AquariumType())
                              : source.ContainerType() == ILogicContainerPrototypeContainerTypes::Storage;
    return canLeave ? MoveFromResults::Success : MoveFromResults::ErrorNotSupported;
}
// The storage cannot pass here, even if its water suits, because the target must be an aquarium.
// MoveToStorageWithUIIntegration is the way into the storage.
MoveToResults EditDecorationEncapsulation::CanMoveTo(IContainerWithDecorations& target) {
    if (!BuyResultExtensions::TreatAsSuccessInUI(target.CanAddDecorations())) return MoveToResults::ErrorNotSupported;
    if (const MoveToResults own = decoration_->CanMoveTo(); !MoveToResultExtensions::IsSuccess(own)) return own;
    return SuitsWater(*decoration_, target) &&
                   target.ContainerType() == ILogicContainerPrototypeContainerTypes::Aquarium
               ? MoveToResults::Success
               : MoveToResults::ErrorIncompatible;
}
// Makes the same tests as MoveWithUIIntegration, but shows no message. Change the two together, or
// the window offers targets that the move refuses.
MoveFractionOnlyResults EditDecorationEncapsulation::CanMove(IContainerWithDecorations& source,
                                                             IContainerWithDecorations* target) {
    if (!target) return MoveFractionOnlyResults::ErrorOther;
    // The container that already holds the decoration is accepted before the other tests, so it
    // stays selectable even when it is full.
    if (&source.AsContainerBase() == &target->AsContainerBase()) return MoveFractionOnlyResults::Success;
    if (!MoveToResultExtensions::IsSuccess(CanMoveTo(*target)) ||
        !MoveFromResultExtensions::IsSuccess(CanMoveFrom(source)))
        return MoveFractionOnlyResults::ErrorOther;
    return HasSpaceForOne(*target) ? MoveFractionOnlyResults::Success : MoveFractionOnlyResults::ErrorNoSpace;
}

bool EditDecorationEncapsulation::MoveWithUIIntegration(IContainerWithDecorations& source,
                                                        IContainerWithDecorations* target, const IUIContext& ui,
                                                        const MovedCallback& onMoved) {
    if (!target) return false;
    // Nothing has to move, so the result is true, but onMoved is not called.
    if (&source.AsContainerBase() == &target->AsContainerBase()) return true;
    const auto refuse = [&](const Text& error) {
        ui.UIManager()->ShowErrorMessage(error);
        return false;
    };
    // The target is tested before the source, so if both refuse, the player reads the reason of
    // the target.
    if (const MoveToResults to = CanMoveTo(*target); !MoveToResultExtensions::IsSuccess(to))
        return refuse(MoveToResultExtensions::GetErrorString(to, ui));
    if (const MoveFromResults from = CanMoveFrom(source); !MoveFromResultExtensions::IsSuccess(from))
        return refuse(MoveFromResultExtensions::GetErrorString(from, ui));
    // A lack of space is shown as information and not as an error, which is why this does not go
    // through `refuse`.
    if (!HasSpaceForOne(*target)) {
        ui.UIManager()->ShowInfoMessage(ui.LidManager()->ErrorNoCapacityForDecoration(), {});
        return false;
    }
    const auto heldSource = HoldContainer(source), heldTarget = HoldContainer(*target);
    // A strong reference of its own keeps the decoration alive while it leaves the source list.
    // The name is read before the move for use in the message afterwards.
    const auto decoration = decoration_;
    const Text name = GetFixedName(ui);
    const MovedItem<Decoration> moved =
        MoveItem(decoration, source.Decorations(), target->Decorations(), *target, [&] { return Copy(*decoration); });
    if (!moved.Item) return refuse(moved.GetErrorString(ui));
    // The callback gets moved.Item and not the old pointer, because the move may have put a copy
    // in place of the decoration.
    ShowSuccess(ui, {.Toast = ui.LidManager()->GetDecorationMovedMessage(name),
                     .Then = Fn([onMoved, arrived = moved.Item] { onMoved(arrived); })});
    return true;
}

// Does not ask CanMoveFrom; MoveFromWithUIIntegration does so before it offers the storage. The
// lambdas refer to local variables, so they must not be kept beyond the call.
bool EditDecorationEncapsulation::MoveToStorageWithUIIntegration(IContainerWithDecorations& source,
                                                                 const IUIContext& ui, const Action<>& onMoved) {
    const auto held = HoldContainer(source);
    const auto decoration = decoration_;
    const Text name = GetFixedName(ui);
    return MoveItemToStorage(
        ui, decoration, source.Decorations(),
        [](Storage& storage) -> ListOfDecorations& { return storage.Decorations(); },
        [&](Storage& storage) { return SuitsWater(*decoration, storage); }, [&] { return Copy(*decoration); },
        [&](const std::shared_ptr<Decoration>&, Storage&) {
            ShowSuccess(ui, {.Toast = ui.LidManager()->GetDecorationMovedMessage(name), .Then = onMoved});
        });
}

void EditDecorationEncapsulation::MoveFromWithUIIntegration(IContainerWithDecorations& source, const IUIContext& ui,
                                                            const Action<>& onMoved) {
    SelectAquariumOrHabitat choice;
    choice.DetailType = ModalWindowSelectAquariumOrHabitatListDetailTypes::Decorations;
    choice.InitialSelection = Hold(&source.AsContainerBase());
    choice.ShowHabitats = false;
    choice.Habitats.emplace();
    // The list has to exist before the loop adds to it through ->, and it stays present but empty
    // if no aquarium suits.
    choice.Aquariums.emplace();
    // Filters by water alone. An aquarium that fails another test, for example because it is full,
    // stays in the list and is judged by OnCanSelect.
    for (const auto& aquarium : decoration_->Game().Aquariums().TheItems())
        if (SuitsWater(*decoration_, *aquarium)) choice.Aquariums->push_back(aquarium);
    // The storage is offered if the decoration may leave its container and is not in the storage
    // already.
    choice.ShowStorage = MoveFromResultExtensions::IsSuccess(CanMoveFrom(source)) &&
                         source.ContainerType() != ILogicContainerPrototypeContainerTypes::Storage;

    const auto from = HoldContainer(source);
    // The callback builds a temporary facade from the shared pointer, because this facade may be
    // gone when the player chooses. If the target cannot hold decorations, the cast gives null and
    // the move returns false.
    choice.OnSelect = Fn([&ui, decoration = decoration_, from, onMoved](ContainerBase& target) {
        return EditDecorationEncapsulation(decoration)
            .MoveWithUIIntegration(*from, dynamic_cast<IContainerWithDecorations*>(&target), ui,
                                   Fn([onMoved](const std::shared_ptr<Decoration>&) { onMoved(); }));
    });
    choice.OnCanSelect = Fn([decoration = decoration_, from](ContainerBase& target) {
        return Result<MoveFractionOnlyResults>::Of(
            EditDecorationEncapsulation(decoration).CanMove(*from, dynamic_cast<IContainerWithDecorations*>(&target)));
    });
    choice.OnSelectStorage = Fn([&ui, decoration = decoration_, from, onMoved] {
        return EditDecorationEncapsulation(decoration).MoveToStorageWithUIIntegration(*from, ui, onMoved);
    });
    ui.UIManager()->ShowSelectAquariumOrHabitat(choice);
}

} // namespace kt7
