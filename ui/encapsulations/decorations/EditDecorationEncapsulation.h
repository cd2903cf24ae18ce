/*
 * Represents one existing decoration to the UI, on top of the facade of its kind. Properties are
 * forwarded to the decoration, while operations that depend on where it is take the container as a
 * parameter, because the facade does not remember it. A control usually pairs a query such as
 * CanSellIn or CanMove with the action that follows. Several facades may share one decoration,
 * which holds the state, so a change made through one is seen by the others.
 */
#pragma once

#include "contracts/windows/WindowUseCases.h"
#include "game/decorations/Decoration.h"
#include "ui/encapsulations/decorations/DecorationPrototypeEncapsulations.h"

#include <vector>

namespace kt7 {

class IContainerWithDecorations;
class IToggleEncapsulationV2Callbacks;
// The fixed underlying type allows the enum to be used here before its values are known; it must
// be the same in the full definition.
enum class LockResults : int32_t;

// Facade of a single decoration.
class EditDecorationEncapsulation final : public DecorationPrototypeEncapsulation, public virtual IVirtuallySized {
public:
    using Price = SimpleMonetaryValueStructBased;
    using All = std::vector<std::shared_ptr<EditDecorationEncapsulation>>;
    using MovedCallback = Action<std::shared_ptr<Decoration>>; // gets the decoration in its new place

    explicit EditDecorationEncapsulation(std::shared_ptr<Decoration> decoration);
    ~EditDecorationEncapsulation() override;

    // The static methods concern a whole container and so need no decoration. Here and in
    // CanAddTo, null is accepted and gives false.
    static bool CanSellAllIn(IContainerWithDecorations* container);
    static void SellAllInWithUIIntegration(IContainerWithDecorations* container, const IUIContext& ui,
                                           const Action<Price>& onSold);
    static bool CanAddTo(IContainerWithDecorations* container);
    static void AddToWithUIIntegration(IContainerWithDecorations* container, const IUIContext& ui);

    // The pointer does not pass on ownership; it is valid as long as this facade or another owner
    // keeps the decoration.
    Decoration* ToDecoration() const { return decoration_.get(); }
    ScreenPosition GetScreenPosition() { return decoration_->GetScreenPosition(); }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;
    // A single decoration has one current variant, which SetNextVariant and SetPreviousVariant
    // change, so the browsing of the kind's variants is switched off.
    bool CanViewVariants() override { return false; }
    void OpenInfoUIPrototype(const IUIContext& ui) override;
    // Opens the info window, in which the player can page through `all`.
    void OpenInfoUI(IContainerWithDecorations& container, const All& all, const IUIContext& ui);

    // The reference leads into the decoration itself, so it must not be used after the decoration
    // is gone.
    IObservableObject<LockStates>& LockState() { return decoration_->LockState(); }
    // Apart from tests, nothing calls the next two so far.
    Result<LockResults> CanRequestLockState(IContainerWithDecorations& container, LockStates lockState);
    Result<LockResults> RequestLockState(IContainerWithDecorations& container, LockStates lockState);
    std::shared_ptr<IToggleEncapsulationV2Callbacks>
    GetNewToggleEncapsulationV2CallbacksLockState(IContainerWithDecorations& container);

    IObservableObject<float>& VirtualSizeBetween0And1() override { return decoration_->VirtualSizeBetween0And1(); }
    float GetActualSizeInCentimetres() override { return decoration_->GetActualSizeInCentimetres(); }
    Result<ChangeVirtualSizeResults> CanIncreaseVirtualSize(IContainerWithDecorations& container);
    Result<ChangeVirtualSizeResults> IncreaseVirtualSize(IContainerWithDecorations& container);
    Result<ChangeVirtualSizeResults> CanDecreaseVirtualSize(IContainerWithDecorations& container);
    Result<ChangeVirtualSizeResults> DecreaseVirtualSize(IContainerWithDecorations& container);
    DecorationPrototypeVariantInformation& VariantInformation() { return decoration_->VariantInformation(); }
    bool HasNextVariant(IContainerWithDecorations& container);
    bool HasPreviousVariant(IContainerWithDecorations& container);
    bool SetNextVariant(IContainerWithDecorations& container);
    bool SetPreviousVariant(IContainerWithDecorations& container);

    SellResults CanSellIn(IContainerWithDecorations& container);
    // Depends on the container as well as on the decoration, so the same decoration may have
    // different prices in different places.
    Price GetPriceSellIn(bool considerSkills, IContainerWithDecorations& container);
    void SellInWithUIIntegration(IContainerWithDecorations& container, const IUIContext& ui,
                                 const Action<Price>& onSold); // gets the price that was paid

    MoveFromResults CanMoveFrom(IContainerWithDecorations& source);
    MoveToResults CanMoveTo(IContainerWithDecorations& target);
    // `target` is a pointer because it may come from a cast that fails; null gives ErrorOther.
    MoveFractionOnlyResults CanMove(IContainerWithDecorations& source, IContainerWithDecorations* target);
    // Returns whether the decoration is in `target` now.
    bool MoveWithUIIntegration(IContainerWithDecorations& source, IContainerWithDecorations* target,
                               const IUIContext& ui, const MovedCallback& onMoved);
    // Separate from MoveWithUIIntegration, since CanMoveTo accepts aquariums alone.
    bool MoveToStorageWithUIIntegration(IContainerWithDecorations& source, const IUIContext& ui,
                                        const Action<>& onMoved);
    void MoveFromWithUIIntegration(IContainerWithDecorations& source, const IUIContext& ui, const Action<>& onMoved);

protected:
    // Gives the address of the decoration, so two facades of the same decoration return the same
    // pointer.
    const void* Thing() const override { return decoration_.get(); }

private:
    std::shared_ptr<Decoration> decoration_;
};

} // namespace kt7
