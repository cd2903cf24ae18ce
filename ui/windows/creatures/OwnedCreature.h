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

// What can be done with a creature of the player. This depends on its container: functions that the container doesn't
// support keep the defaults below.
class OwnedCreature {
public:
    using Price = SimpleMonetaryValueStructBased;
    using Progress = std::shared_ptr<ProgressIndicatorV2ISpecification>;

    // Returns what can be done with the creature in this container, which may be the storage.
    static std::shared_ptr<OwnedCreature> In(const std::shared_ptr<ContainerBase>& container,
                                             const std::shared_ptr<EditCreatureEncapsulation>& creature);
    virtual ~OwnedCreature();

    virtual Progress Growth(const IUIContext& ui) = 0;

    // For creatures that aren't in the storage:
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() { return nullptr; }
    virtual bool CanGrow() { return false; } // at once, for money
    virtual Price GrowthPrice() { return Price::NotApplicable(); }
    virtual bool CanBreed() { return false; }
    virtual Price BreedingPrice() { return Price::NotApplicable(); }
    virtual bool CanRecolor() { return false; }
    virtual bool CanGetStickers() { return false; }

    // For creatures that are still being delivered to the storage:
    virtual bool CanDeliver() { return false; }
    virtual Price DeliveryPrice() { return Price::NotApplicable(); }
    virtual void Deliver(const IUIContext& ui, const Action<>& onDone) {}
};

} // namespace kt7
