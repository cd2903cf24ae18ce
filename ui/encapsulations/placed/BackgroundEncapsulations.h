/*
 * Declares the facades through which the UI sees backgrounds: the facts about a kind, a kind
 * offered for placing, and a background that is already placed. The facts form the common base, so
 * icon, type and variant count are read in the same way from both others. The facade for placing
 * gets the container with each call, whereas the facade for editing takes it once, in its
 * constructor, and uses it for all later checks and changes.
 */
#pragma once

#include "contracts/lists/ISortable.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundPrototype.h"
#include "ui/encapsulations/placed/PlacedKindEncapsulation.h"

#include <optional>
#include <string>

namespace kt7 {

// Can also be built directly from a kind, through the inherited constructors, when only the facts
// are needed.
class BackgroundPrototypeEncapsulation : public KindEncapsulation<BackgroundPrototype>,
                                         public virtual IBackgroundPrototypeTyped {
public:
    using KindEncapsulation::KindEncapsulation;
    ~BackgroundPrototypeEncapsulation() override;

    ILogicBackgroundPrototypeTypes Type() override { return Kind().Type(); }
    IconTypesV2 GetIconTypeV2();
    std::optional<std::string> GetVariantCountOrNullForNone(const IUIContext& ui); // none if fewer than two
};

// Placing and unlocking come from PlacedKindEncapsulation; this class adds removal. Passing
// BackgroundPrototypeEncapsulation as the second argument puts the background facts beneath that
// base.
class BuyBackgroundEncapsulation final
    : public PlacedKindEncapsulation<BackgroundFamily, BackgroundPrototypeEncapsulation> {
public:
    using PlacedKindEncapsulation::PlacedKindEncapsulation;
    ~BuyBackgroundEncapsulation() override;

    SellResults CanRemoveIn(Container& container, Place place);
    void RemoveInWithUIIntegration(Container& container, Place place, const IUIContext& ui, const Action<>& onRemoved);
};

// Facade of a tank's background. Without a container it can't be changed.
class EditBackgroundEncapsulation final : public BackgroundPrototypeEncapsulation {
public:
    EditBackgroundEncapsulation(std::shared_ptr<Background> background, IContainerWithBackgrounds* containerOrNone);
    ~EditBackgroundEncapsulation() override;

    // The reference is valid only as long as someone holds the background, which this facade does
    // during its own life.
    Background& ToBackground() const { return *background_; }
    SellResults CanRemoveIn();
    void RemoveInWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess);
    // Nothing calls the next two so far.
    BuyResults CanSetIn();
    void SetInWithUIIntegration(const IUIContext& ui, const Action<>& onSuccess);

    bool CanSelectExternalTexture();
    void SelectExternalTextureWithUIIntegration(const IUIContext& ui);
    bool CanSelectSingleColor();
    void SelectSingleColorWithUIIntegration(const IUIContext& ui);
    bool CanSelectColorGradient();
    void SelectColorGradient1WithUIIntegration(const IUIContext& ui);
    void SelectColorGradient2WithUIIntegration(const IUIContext& ui);

    // The variant methods pass a null pointer if there is no container, and leave it to the
    // background to deal with that.
    bool CanSetRandomVariant() { return background_->CanSetRandomVariant(container_.get()); }
    void SetRandomVariant() { background_->SetRandomVariant(container_.get()); }
    bool CanSetNextVariant() { return background_->CanSetNextVariant(container_.get()); }
    void SetNextVariant() { background_->SetNextVariant(container_.get()); }
    bool CanSetPreviousVariant() { return background_->CanSetPreviousVariant(container_.get()); }
    void SetPreviousVariant() { background_->SetPreviousVariant(container_.get()); }

protected:
    // Points at the placed background and not at its kind, so two backgrounds of one kind give
    // different pointers.
    const void* Thing() const override { return background_.get(); }

private:
    bool CanSelect(ILogicBackgroundPrototypeTypes type);

    // Not null after construction, as the constructor has already dereferenced it.
    std::shared_ptr<Background> background_;
    // Null if the facade was made without a container; test it before each use.
    std::shared_ptr<IContainerWithBackgrounds> container_;
};

} // namespace kt7
