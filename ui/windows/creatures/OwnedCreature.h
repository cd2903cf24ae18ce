#pragma once

#include "core/callbacks/Action.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

#include <memory>

namespace kt7 {

class ContainerBase;
class EditCreatureEncapsulation;
class IContainerWithCreatures;
class IToggleEncapsulationV2Callbacks;
class IUIContext;
class ProgressIndicatorV2ISpecification;

// A creature of the player's: its place decides what can be done with it. What a place doesn't know stays off.
class OwnedCreature {
public:
    using Price = SimpleMonetaryValueStructBased;
    using Progress = std::shared_ptr<ProgressIndicatorV2ISpecification>;

    // As it is in that container, which may be the storage.
    static std::shared_ptr<OwnedCreature> In(const std::shared_ptr<ContainerBase>& container,
                                             const std::shared_ptr<EditCreatureEncapsulation>& creature);
    virtual ~OwnedCreature();

    virtual Progress Growth(const IUIContext& ui) = 0;

    // Where it lives
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() { return nullptr; }
    virtual bool CanGrow() { return false; } // at once
    virtual Price GrowthPrice() { return Price::NotApplicable(); }
    virtual bool CanBreed() { return false; }
    virtual Price BreedingPrice() { return Price::NotApplicable(); }
    virtual bool CanRecolor() { return false; }
    virtual bool CanGetStickers() { return false; }

    // In the storage, while it is on its way there
    virtual bool CanDeliver() { return false; }
    virtual Price DeliveryPrice() { return Price::NotApplicable(); }
    virtual void Deliver(const IUIContext& ui, const Action<>& onDone) {}
};

} // namespace kt7
