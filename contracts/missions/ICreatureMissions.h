#pragma once

#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/IMission.h"
#include "core/identifiers/Identifier.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

#include <cstdint>

// Missions for one kind of creature. A date is DateTimeReplacement() if the event hasn't happened yet.
namespace kt7 {

template <class T>
class IObservableObject;
class DateTimeReplacement;
class ILogicCreaturePrototype;
enum class ILogicHabitatPrototypeHabitatTypes : int32_t;

struct CollectionMissionDefinition {
    Identifier Id; // of the creature's kind
    SimpleMonetaryValueStructBased Reward;
};
struct DiscoveryMissionDefinition {
    Identifier Id; // of the creature's kind
    SimpleMonetaryValueStructBased Reward;
    ILogicHabitatPrototypeHabitatTypes HabitatType{}; // where it lives
};

// The player must breed a certain hybrid in the breeding lab.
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

// The player must catch a creature of this kind in a habitat, but not during a mission.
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
