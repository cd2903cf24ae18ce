/*
 * Chooses, by the type of the container, what the player can do with one of his creatures and what
 * it costs. `In` is the way in: it returns one of two classes that are private to this file, one
 * for the storage and one for the other containers. Both ask encapsulation objects and reduce
 * their result codes to yes or no. What a class doesn't override keeps the base class's answer,
 * such as false or a price that isn't applicable.
 */
#include "ui/windows/creatures/OwnedCreature.h"

#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/storages/Storage.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/widgets/displays/ProgressSpecifications.h"

namespace kt7 {

OwnedCreature::~OwnedCreature() = default;

namespace {

class LivingCreature final : public OwnedCreature {
public:
    // `container` must not be null and must also implement IContainerWithCreatures; for another
    // type, the cast to a reference throws std::bad_cast, so no half-usable object comes into
    // being.
    LivingCreature(std::shared_ptr<ContainerBase> container, std::shared_ptr<EditCreatureEncapsulation> creature)
        : container_(std::move(container)),
          tank_(dynamic_cast<IContainerWithCreatures&>(*container_)),
          creature_(std::move(creature)) {}

    // In nurseries, the progress ends with hatching, since hatched creatures don't grow until they are moved to a tank.
    Progress Growth(const IUIContext& ui) override {
        Creature& creature = *creature_->ToCreature();
        // The cast to a pointer yields null, rather than throwing, if the container isn't an
        // IBeautifiable.
        return container_->ContainerType() == ILogicContainerPrototypeContainerTypes::Nursery
                   ? ProgressSpecifications::MaturityStatedNursery(ui, creature)
                   : ProgressSpecifications::MaturityStatedTimeToNextState(
                         ui, creature, dynamic_cast<IBeautifiable*>(container_.get()));
    }
    std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() override {
        return creature_->GetNewToggleEncapsulationV2CallbacksLockState(tank_);
    }
    bool CanGrow() override {
        // Growing and breeding use TreatAsSuccessInUI, but recolouring and stickers use IsSuccess.
        // Compare which codes each accepts before replacing one by the other.
        return InstantGrowResultExtensions::TreatAsSuccessInUI(creature_->CanInstantGrowIn(&tank_));
    }
    Price GrowthPrice() override { return creature_->GetPriceInstantGrowIn(&tank_, true); }
    bool CanBreed() override { return BreedResultExtensions::TreatAsSuccessInUI(creature_->CanBreed()); }
    Price BreedingPrice() override { return creature_->GetPriceBreed(true); }
    bool CanRecolor() override { return RecolorResultExtensions::IsSuccess(creature_->CanRecolorAtAllIn(&tank_)); }
    bool CanGetStickers() override {
        return PersonalizeResultExtensions::IsSuccess(creature_->CanPlaceStickerAtAllIn(&tank_));
    }

private:
    // Must stay declared before `tank_`: members are initialised in this order, and `tank_` refers
    // to the object that this pointer keeps alive.
    const std::shared_ptr<ContainerBase> container_;
    IContainerWithCreatures& tank_;
    const std::shared_ptr<EditCreatureEncapsulation> creature_;
};

class StoredCreature final : public OwnedCreature {
public:
    StoredCreature(std::shared_ptr<Storage> storage, Creature& creature)
        : storage_(std::move(storage)),
          creature_(creature),
          stored_(std::make_shared<StorageItemEncapsulationCreature>(Hold(&creature))) {}

    Progress Growth(const IUIContext& ui) override {
        // Null because the storage isn't passed on as something that can be beautified.
        return ProgressSpecifications::MaturityStatedTimeToNextState(ui, creature_, nullptr);
    }
    bool CanDeliver() override {
        return PostalDeliveryResultExtensions::TreatAsSuccessInUI(stored_->CanDeliverNow(*storage_));
    }
    Price DeliveryPrice() override { return stored_->GetPriceDeliverNow(); }
    void Deliver(const IUIContext& ui, const Action<>& onDone) override {
        stored_->DeliverNowWithUIIntegration(*storage_, ui, onDone);
    }

private:
    const std::shared_ptr<Storage> storage_;
    Creature& creature_; // kept alive by `stored_`
    const std::shared_ptr<StorageItemEncapsulationCreature> stored_;
};

} // namespace

std::shared_ptr<OwnedCreature> OwnedCreature::In(const std::shared_ptr<ContainerBase>& container,
                                                 const std::shared_ptr<EditCreatureEncapsulation>& creature) {
    // The cast gives null for each container that isn't a Storage, which leads to the general
    // class below. The stored variant keeps only the Creature, not the encapsulation that was
    // passed in, so ToCreature must not return null here.
    if (const auto storage = std::dynamic_pointer_cast<Storage>(container))
        return std::make_shared<StoredCreature>(storage, *creature->ToCreature());
    return std::make_shared<LivingCreature>(container, creature);
}

} // namespace kt7
