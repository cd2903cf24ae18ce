#pragma once

#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/IMission.h"
#include "core/identifiers/Identifier.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

#include <cstdint>

// Missions around one kind of creature, paid at the moment they are fulfilled. A time that isn't set means not yet.
namespace kt7 {

template <class T>
class IObservableObject;
class DateTimeReplacement;
class ILogicCreaturePrototype;
enum class ILogicHabitatPrototypeHabitatTypes : int32_t;

// What the game's content lists.
struct CollectionMissionDefinition {
    Identifier Id; // of the creature's kind
    SimpleMonetaryValueStructBased Reward;
};
struct DiscoveryMissionDefinition {
    Identifier Id; // of the creature's kind
    SimpleMonetaryValueStructBased Reward;
    ILogicHabitatPrototypeHabitatTypes HabitatType{}; // where it lives
};

// Breed a creature of the kind.
class ICreatureCollectionMission : public virtual IMission {
public:
    using States = ICreatureCollectionMissionStates;
    using AbstractedStates = ICreatureCollectionMissionAbstractedStates;

    virtual ILogicCreaturePrototype* Target() = 0;
    virtual SimpleMonetaryValueStructBased Reward() = 0;
    virtual DateTimeReplacement DateTimeFirstBredUTC() const = 0;
    virtual DateTimeReplacement DateTimeRewardedUTC() const = 0;
    virtual IObservableObject<ICreatureCollectionMissionStates>& DerivedState() = 0;
    virtual IObservableObject<ICreatureCollectionMissionAbstractedStates>& DerivedAbstractedState() = 0;
};

// Catch a creature of the kind in the wild.
class ICreatureDiscoveryMission : public virtual IMission {
public:
    using States = ICreatureDiscoveryMissionStates;
    using AbstractedStates = ICreatureDiscoveryMissionAbstractedStates;

    virtual ILogicCreaturePrototype* Target() = 0;
    virtual SimpleMonetaryValueStructBased Reward() = 0;
    virtual DateTimeReplacement DateTimeFirstDiscoveredUTC() const = 0;
    virtual DateTimeReplacement DateTimeRewardedUTC() const = 0;
    virtual IObservableObject<ICreatureDiscoveryMissionStates>& DerivedState() = 0;
    virtual IObservableObject<ICreatureDiscoveryMissionAbstractedStates>& DerivedAbstractedState() = 0;
};

} // namespace kt7
