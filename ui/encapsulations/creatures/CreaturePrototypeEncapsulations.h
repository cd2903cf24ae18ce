#pragma once

#include "contracts/lists/ISortable.h"
#include "contracts/trade/IBuyable.h"
#include "contracts/trade/ISellable.h"
#include "core/ranges/Ranges.h"
#include "game/creatures/CreaturePrototype.h"
#include "ui/encapsulations/KindEncapsulation.h"

namespace kt7 {

// Facade of a kind of creature, for lists and info windows.
class CreaturePrototypeEncapsulation : public KindEncapsulation<CreaturePrototype>,
                                       public virtual ICreaturePrototypeSizeClassed,
                                       public virtual ICreaturePrototypeTyped {
public:
    using KindEncapsulation::KindEncapsulation;
    ~CreaturePrototypeEncapsulation() override;

    virtual IAttributed& Attributed() { return Kind(); }
    ILogicCreaturePrototypeSizeClasses SizeClass() override { return Kind().SizeClass(); }
    ILogicCreaturePrototypeTypes CreatureType() override { return Kind().CreatureType(); }

    Text GetScientificName(const IUIContext& ui) { return Kind().GetScientificName(ui); }
    Text GetSizeClass(const IUIContext& ui); // extra large for big fish; nothing calls it so far
    Text GetMaxSize(const IUIContext& ui);   // of an adult

    SimpleMonetaryValueStructBased GetPriceBuy(MaturityStates maturityState);
    SimpleMonetaryValueStructBased GetPriceSell(MaturityStates maturityState, bool considerSkills);
    virtual SimpleMonetaryValueStructBased GetPriceBreed(bool considerSkills);
    int GetGamePointsBuy(MaturityStates maturityState, bool considerSkills);
    int GetGamePointsSell(MaturityStates maturityState, bool considerSkills);
    int GetGamePointsBreed(bool considerSkills) { return Kind().GetGamePointsBreed(considerSkills); }
    float GetBreedIntervalInSeconds(MaturityStates maturityState, bool considerSkills); // nothing calls it so far
    float GetSecondsInMaturityState(MaturityStates maturityState, bool considerSkills);
    float GetPostalDeliveryTimeInSeconds(bool considerSkills);

    virtual bool CanOpenInfoUIPrototype() { return true; }
    virtual void OpenInfoUIPrototype(const IUIContext& ui);
};

// Facade of a kind that was crossed from two others.
class CrossedCreaturePrototypeEncapsulation : public CreaturePrototypeEncapsulation {
public:
    using CreaturePrototypeEncapsulation::CreaturePrototypeEncapsulation;
    ~CrossedCreaturePrototypeEncapsulation() override;

    CreaturePrototypeEncapsulation Parent1() const { return CreaturePrototypeEncapsulation(Hold(&Kind().ParentA())); }
    CreaturePrototypeEncapsulation Parent2() const { return CreaturePrototypeEncapsulation(Hold(&Kind().ParentB())); }
};

// Facade of the kind that a collection mission asks for.
class CollectionCreaturePrototypeEncapsulation : public CrossedCreaturePrototypeEncapsulation {
public:
    explicit CollectionCreaturePrototypeEncapsulation(CreatureCollectionMission& mission);
    ~CollectionCreaturePrototypeEncapsulation() override;

    CreatureCollectionMission& CollectionMission() const { return mission_; }
    void OpenInfoUIPrototype(const IUIContext& ui) override;

private:
    CreatureCollectionMission& mission_;
};

// Facade of the kind that a discovery mission asks for.
class DiscoveryCreaturePrototypeEncapsulation : public CreaturePrototypeEncapsulation {
public:
    explicit DiscoveryCreaturePrototypeEncapsulation(CreatureDiscoveryMission& mission);
    ~DiscoveryCreaturePrototypeEncapsulation() override;

    CreatureDiscoveryMission& DiscoveryMission() const { return mission_; }

private:
    CreatureDiscoveryMission& mission_;
};

// Facade of a kind that the player can choose as a parent in the lab.
class SelectCreaturePrototypeEncapsulation final : public CreaturePrototypeEncapsulation {
public:
    using CreaturePrototypeEncapsulation::CreaturePrototypeEncapsulation;
    ~SelectCreaturePrototypeEncapsulation() override;
};

} // namespace kt7
