/*
 * Defines the offers in the window for adding creatures as a small hierarchy, so that the window
 * can treat new and owned creatures alike. The root declares what a window needs: a check, an
 * action and a price. One branch buys a new creature of a kind at a fixed maturity state; the
 * other wraps an existing creature and moves it for free. Create is the place where lists of kinds
 * and creatures become offers.
 */
#pragma once

#include "game/containers/base/IContainerWithCreatures.h"
#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"

namespace kt7 {

// An entry in the window for adding creatures to a container: a kind, of which a new creature is bought, or a creature
// that the player has in a storage or nursery.
class BuyCreatureEncapsulation : public CreaturePrototypeEncapsulation {
public:
    using CreaturePrototypeEncapsulation::CreaturePrototypeEncapsulation;
    ~BuyCreatureEncapsulation() override;

    // Takes one list per source; `maturityState` applies to the kinds alone, since existing
    // creatures have their own.
    static std::vector<std::shared_ptr<BuyCreatureEncapsulation>>
    Create(const CreaturePrototypeArray& shop, const CreaturePrototypeArray& breedLibrary,
           const CreaturePrototypeArray& collections, MaturityStates maturityState, const CreaturesInStorages& storages,
           const CreaturesInNurseries& nurseries);

    // Answers without changing anything or showing messages, so a window can call it to decide how
    // an entry is drawn.
    virtual BuyResults CanBuyFor(IContainerWithCreatures& container) = 0;
    // Carries out the offer and tells the player the result. The entry may be destroyed during the
    // call.
    virtual void BuyForWithUIIntegration(IContainerWithCreatures& container, const IUIContext& ui) = 0;
    using CreaturePrototypeEncapsulation::GetPriceBuy;
    // The price without a target container, for display in the list. A purchase asks the container
    // for the price again.
    virtual SimpleMonetaryValueStructBased GetPriceBuy() = 0;
    // While the kind is locked by game level, its info window can't be opened from the list.
    bool CanOpenInfoUIPrototype() override { return !IsLevelLocked(); }
};

// Offers a new creature of a kind. Kinds from the shop, the breed library and the collections have a class each, so
// that offers of the same kind from two of them aren't equal.
class BuyCreatureEncapsulationImplCreaturePrototypeBase : public BuyCreatureEncapsulation {
public:
    BuyCreatureEncapsulationImplCreaturePrototypeBase(std::shared_ptr<CreaturePrototype> kind,
                                                      MaturityStates maturityState)
        : BuyCreatureEncapsulation(std::move(kind)), maturityState_(maturityState) {}
    ~BuyCreatureEncapsulationImplCreaturePrototypeBase() override;

    BuyResults CanBuyFor(IContainerWithCreatures& container) override;
    void BuyForWithUIIntegration(IContainerWithCreatures& container, const IUIContext& ui) override;
    using BuyCreatureEncapsulation::GetPriceBuy;
    // Calls the inherited overload that takes a maturity state. The using-declaration keeps that
    // overload visible, which this override would otherwise hide.
    SimpleMonetaryValueStructBased GetPriceBuy() override { return GetPriceBuy(maturityState_); }

private:
    // Used for check, price and purchase alike, so the three always refer to the same offer.
    MaturityStates maturityState_; // of the new creature
};
class BuyCreatureEncapsulationImplCreaturePrototypeShop final
    : public BuyCreatureEncapsulationImplCreaturePrototypeBase {
public:
    using BuyCreatureEncapsulationImplCreaturePrototypeBase::BuyCreatureEncapsulationImplCreaturePrototypeBase;
};
class BuyCreatureEncapsulationImplCreaturePrototypeBreedLibrary final
    : public BuyCreatureEncapsulationImplCreaturePrototypeBase {
public:
    using BuyCreatureEncapsulationImplCreaturePrototypeBase::BuyCreatureEncapsulationImplCreaturePrototypeBase;
};
class BuyCreatureEncapsulationImplCreaturePrototypeCollection final
    : public BuyCreatureEncapsulationImplCreaturePrototypeBase {
public:
    using BuyCreatureEncapsulationImplCreaturePrototypeBase::BuyCreatureEncapsulationImplCreaturePrototypeBase;
};

// Offers a creature that the player already has. Accepting the offer moves the creature.
class BuyCreatureEncapsulationImplCreatureBase : public BuyCreatureEncapsulation, public virtual IGivenNamed {
public:
    ~BuyCreatureEncapsulationImplCreatureBase() override;

    // Attributes come from the creature itself, which can differ from those of its kind.
    IAttributed& Attributed() override;
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;
    std::string GivenName() const override;
    IObservableObject<std::string>& GivenNameObservable() override;
    IGivenNameManagerGivenNameTypes GivenNameType() const override;

    BuyResults CanBuyFor(IContainerWithCreatures& container) override;
    void BuyForWithUIIntegration(IContainerWithCreatures& container, const IUIContext& ui) override;
    using BuyCreatureEncapsulation::GetPriceBuy;
    // The creature already belongs to the player, so nothing is charged for changing its
    // container.
    SimpleMonetaryValueStructBased GetPriceBuy() override { return SimpleMonetaryValueStructBased::Free(); }

protected:
    // Protected because an offer needs to know what sort of container it came from to open the
    // right window; the storage and nursery classes below supply that.
    BuyCreatureEncapsulationImplCreatureBase(Creature& creature, IContainerWithCreatures& source);

    // Gives the creature and not its kind, so two creatures of the same kind yield different
    // pointers.
    const void* Thing() const override { return creature_.get(); }
    const std::shared_ptr<Creature>& TheCreature() const { return creature_; }

private:
    std::shared_ptr<Creature> creature_;
    // The container the creature was in when the entry was created; it is passed to Move as the
    // source.
    std::shared_ptr<IContainerWithCreatures> source_;
};
class BuyCreatureEncapsulationImplCreatureStorage final : public BuyCreatureEncapsulationImplCreatureBase {
public:
    BuyCreatureEncapsulationImplCreatureStorage(Creature& creature, Storage& storage);
    ~BuyCreatureEncapsulationImplCreatureStorage() override;
    void OpenInfoUIPrototype(const IUIContext& ui) override;

private:
    // The same object as the source in the base class, kept with its full type for the info
    // window.
    std::shared_ptr<Storage> storage_;
};
class BuyCreatureEncapsulationImplCreatureNursery final : public BuyCreatureEncapsulationImplCreatureBase {
public:
    BuyCreatureEncapsulationImplCreatureNursery(Creature& creature, Nursery& nursery);
    ~BuyCreatureEncapsulationImplCreatureNursery() override;
    void OpenInfoUIPrototype(const IUIContext& ui) override;

private:
    // The same object as the source in the base class, kept with its full type for the info
    // window.
    std::shared_ptr<Nursery> nursery_;
};

} // namespace kt7
