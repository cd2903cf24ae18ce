#pragma once

#include "contracts/items/ItemTraits.h"
#include "contracts/items/NameTraits.h"
#include "contracts/lists/Encapsulation.h"
#include "contracts/missions/AchievementTypes.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/DailyMissionTypes.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"

#include <memory>
#include <vector>

namespace kt7 {

class AchievementMissionBase;
class DailyMissionBase;
class IMission;
class Missions;
class ProgressIndicatorV2ISpecification;

// Facade of a mission, for the lists of missions and achievements. It must not outlive the game.
class MissionEncapsulation : public virtual Encapsulation,
                             public virtual IFixedNamed,
                             public virtual IGameLevelRequiredUI {
public:
    ~MissionEncapsulation() override;

    // Returns null for a LevelMission, which has no facade.
    static std::shared_ptr<MissionEncapsulation> Create(IMission* missionOrNone);
    // Returns the collection, discovery and main missions, except aquascapes, and today's daily missions.
    static std::vector<std::shared_ptr<MissionEncapsulation>> CreateMissions(Missions& missions);
    static std::vector<std::shared_ptr<MissionEncapsulation>> CreateAchievements(Missions& missions);

    virtual MissionTypes MissionType() = 0;
    virtual bool IsDone() = 0;
    virtual bool CanOpenInfoUIMission() { return false; }
    virtual void OpenInfoUIMission(const IUIContext& ui) {}
};

// Base of the facades of daily missions and achievements, which are open at any level.
template <class TMission>
class GoalEncapsulation : public MissionEncapsulation {
public:
    explicit GoalEncapsulation(TMission& mission) : mission_(mission) {}

    SimpleMonetaryValueStructBased GetReward();
    IObservableObject<bool>& GetAOfBObservable(); // changes with the progress; nothing calls it so far
    ProgressIndicatorV2ISpecification& GetProgressSpecificationV2(const IUIContext& ui);
    std::shared_ptr<const IString> GetDescription(const IUIContext& ui);
    bool ClaimRewardAndUpdateState();

    int GameLevelRequired() override { return 1; }
    bool IsLevelLocked() override { return false; }
    std::shared_ptr<const IString> GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;

protected:
    TMission& Mission() const { return mission_; }

private:
    TMission& mission_;
};

class MissionDailyEncapsulation final : public GoalEncapsulation<DailyMissionBase> {
public:
    using GoalEncapsulation::GoalEncapsulation;
    ~MissionDailyEncapsulation() override;

    IDailyMissionTypes Type() const;
    IObservableObject<IDailyMissionStates>& DerivedState();

    MissionTypes MissionType() override { return MissionTypes::Daily; }
    bool IsDone() override;
    std::shared_ptr<const IString> GetFixedName(const IUIContext& ui) override;
    int DefaultSortingRank() override;

protected:
    bool IsSame(const Encapsulation& other) const override; // compares the missions' types
};
class MissionAchievementEncapsulation final : public GoalEncapsulation<AchievementMissionBase> {
public:
    using GoalEncapsulation::GoalEncapsulation;
    ~MissionAchievementEncapsulation() override;

    IAchievementMissionTypes Type() const;
    IObservableObject<IAchievementMissionStates>& DerivedStateOfLatestLevel();
    IObservableObject<uint8_t>& GetLevelToBeConsideredObservable();

    MissionTypes MissionType() override { return MissionTypes::Achievement; }
    bool IsDone() override;
    std::shared_ptr<const IString> GetFixedName(const IUIContext& ui) override;
    int DefaultSortingRank() override;

protected:
    bool IsSame(const Encapsulation& other) const override; // compares the missions' types
};

// Facade of a mission to breed a certain creature.
class MissionCollectionItemEncapsulation final : public CollectionCreaturePrototypeEncapsulation,
                                                 public MissionEncapsulation {
public:
    using CollectionCreaturePrototypeEncapsulation::CollectionCreaturePrototypeEncapsulation;
    ~MissionCollectionItemEncapsulation() override;

    SimpleMonetaryValueStructBased GetReward();
    IObservableObject<ICreatureCollectionMissionAbstractedStates>& GetAbstractedState();
    // Returns the skill that the player lacks for crossing parents from different waters, or None.
    ILogicSkillTypes MissingSkill();

    MissionTypes MissionType() override { return MissionTypes::Collection; }
    bool IsDone() override;
    bool CanOpenInfoUIMission() override { return !IsLevelLocked(); }
    void OpenInfoUIMission(const IUIContext& ui) override { OpenInfoUIPrototype(ui); }
};

// Facade of a mission to find a certain creature in a habitat.
class MissionDiscoveriesItemEncapsulation final : public DiscoveryCreaturePrototypeEncapsulation,
                                                  public MissionEncapsulation {
public:
    using DiscoveryCreaturePrototypeEncapsulation::DiscoveryCreaturePrototypeEncapsulation;
    ~MissionDiscoveriesItemEncapsulation() override;

    SimpleMonetaryValueStructBased GetReward();
    IObservableObject<ICreatureDiscoveryMissionAbstractedStates>& GetAbstractedState();
    Text GetHabitatName(const IUIContext& ui);
    MultipleWaterTypes HabitatWaterTypes(); // nothing calls it so far
    bool CanUseHabitat();
    Result<BuyResults> CanBuyHabitat();
    SimpleMonetaryValueStructBased GetPriceBuyHabitat();
    void ShowBuyHabitatWithUIIntegration(const IUIContext& ui, const Action<>& onBought);

    MissionTypes MissionType() override { return MissionTypes::Discovery; }
    bool IsDone() override;
    bool IsLevelLocked() override; // true if the creature or its habitat needs a higher level
    // Returns the higher one of the levels that the creature and its habitat need.
    Text GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;

    bool CanOpenInfoUIMission() override { return !IsLevelLocked() && CanUseHabitat(); }
    void OpenInfoUIMission(const IUIContext& ui) override { OpenInfoUIPrototype(ui); }
};

} // namespace kt7
