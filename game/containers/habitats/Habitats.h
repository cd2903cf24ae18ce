#pragma once

#include "contracts/containers/ILogicHabitat.h"
#include "game/containers/base/ContainerCollection.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/HabitatPrototype.h"

namespace kt7 {

class GameReal;
class GameSandbox;

struct HabitatFamily {
    using Container = Habitat;
    using Logic = ILogicHabitat;
    using LogicCollection = ILogicHabitats;
    using Prototype = HabitatPrototype;
    using Types = ILogicHabitatPrototypeHabitatTypes;
    using CreationData = HabitatCreationData;
    using CreationParameters = HabitatCreationParameters;

    static constexpr Types AvailableTypes[] = {
        Types::Fresh_AmazonBasin, Types::Fresh_LakeMalawi,    Types::Fresh_LakeTanganyaki, Types::Fresh_SoutheastAsia,
        Types::Reef_Caribbean,    Types::Reef_CentralPacific, Types::Reef_Oceania,         Types::Reef_RedSea,
        Types::OceanDeep,         Types::Mission_Photo,       Types::Mission_Catch,        Types::Mission_Clean};
    static IListOfLogicHabitatsCallbacks* SinkOf(GameBase& game);
};

// The diving areas of a game.
class Habitats : public ContainerCollection<HabitatFamily> {
public:
    ~Habitats() override;

    int DefaultCapacityDeepWater() override { return 1; }
    void EnsureAutomaticallyAdded();

protected:
    using ContainerCollection::ContainerCollection;
};

class HabitatsRealGame final : public Habitats {
public:
    explicit HabitatsRealGame(GameReal& game);
    int GetMaxCapacity() override;
    // The types that the player may use.
    void MixIn(const HabitatsRealGameCreationData& creationData);
    HabitatsRealGameCreationData GetCreationDataReal() const;
};

class HabitatsSandbox final : public Habitats {
public:
    explicit HabitatsSandbox(GameSandbox& game);
    int GetMaxCapacity() override;
};

} // namespace kt7
