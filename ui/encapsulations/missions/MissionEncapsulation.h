#pragma once

#include "contracts/items/ItemTraits.h"
#include "contracts/items/NameTraits.h"
#include "contracts/lists/Encapsulation.h"
#include "contracts/missions/AchievementTypes.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/missions/DailyMissionTypes.h"
#include "contracts/missions/MissionTypes.h"
#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"

#include <memory>
#include <vector>

namespace kt7 {

class AchievementMissionBase;
class DailyMissionBase;
class IMission;
class Missions;
class ProgressIndicatorV2ISpecification;

// A mission in the lists of missions and achievements. The game outlives whoever shows it.
class MissionEncapsulation : public virtual Encapsulation,
                             public virtual IFixedNamed,
                             public virtual IGameLevelRequiredUI {
public:
    ~MissionEncapsulation() override;

    // None for a mission that no list shows.
    static std::shared_ptr<MissionEncapsulation> Create(IMission* missionOrNone);
    // All but the achievements; only those.
    static std::vector<std::shared_ptr<MissionEncapsulation>> CreateMissions(Missions& missions);
    static std::vector<std::shared_ptr<MissionEncapsulation>> CreateAchievements(Missions& missions);

    virtual MissionTypes MissionType() = 0;
    virtual bool IsDone() = 0;
    virtual bool CanOpenInfoUIMission() { return false; }
    virtual void OpenInfoUIMission(const IUIContext& ui) {}
};

// One of today's small tasks, and a long-running goal. Both are always open to the player.
class MissionDailyEncapsulation final : public MissionEncapsulation {
public:
    explicit MissionDailyEncapsulation(DailyMissionBase& mission) : mission_(mission) {}
    ~MissionDailyEncapsulation() override;

    IDailyMissionTypes Type() const;
    IObservableObject<IDailyMissionStates>& DerivedState();
    SimpleMonetaryValueStructBased GetReward();
    IObservableObject<bool>& GetAOfBObservable(); // tells that the progress changed
    ProgressIndicatorV2ISpecification& GetProgressSpecificationV2(const IUIContext& ui);
    std::shared_ptr<const IString> GetDescription(const IUIContext& ui);
    bool ClaimRewardAndUpdateState();

    MissionTypes MissionType() override { return MissionTypes::Daily; }
    bool IsDone() override;
    std::shared_ptr<const IString> GetFixedName(const IUIContext& ui) override;
    int GameLevelRequired() override { return 1; }
    bool IsLevelLocked() override { return false; }
    int DefaultSortingRank() override;
    std::shared_ptr<const IString> GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;

protected:
    bool IsSame(const Encapsulation& other) const override; // by type

private:
    DailyMissionBase& mission_;
};
class MissionAchievementEncapsulation final : public MissionEncapsulation {
public:
    explicit MissionAchievementEncapsulation(AchievementMissionBase& mission) : mission_(mission) {}
    ~MissionAchievementEncapsulation() override;

    IAchievementMissionTypes Type() const;
    IObservableObject<IAchievementMissionStates>& DerivedStateOfLatestLevel();
    IObservableObject<uint8_t>& GetLevelToBeConsideredObservable();
    SimpleMonetaryValueStructBased GetReward();
    IObservableObject<bool>& GetAOfBObservable(); // tells that the progress changed
    ProgressIndicatorV2ISpecification& GetProgressSpecificationV2(const IUIContext& ui);
    std::shared_ptr<const IString> GetDescription(const IUIContext& ui);
    bool ClaimRewardAndUpdateState();

    MissionTypes MissionType() override { return MissionTypes::Achievement; }
    bool IsDone() override;
    std::shared_ptr<const IString> GetFixedName(const IUIContext& ui) override;
    int GameLevelRequired() override { return 1; }
    bool IsLevelLocked() override { return false; }
    int DefaultSortingRank() override;
    std::shared_ptr<const IString> GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;

protected:
    bool IsSame(const Encapsulation& other) const override; // by type

private:
    AchievementMissionBase& mission_;
};

// Kinds of creatures to breed, and to discover in the wild.
class MissionCollectionItemEncapsulation final : public CollectionCreaturePrototypeEncapsulation,
                                                 public MissionEncapsulation {
public:
    using CollectionCreaturePrototypeEncapsulation::CollectionCreaturePrototypeEncapsulation;
    ~MissionCollectionItemEncapsulation() override;

    SimpleMonetaryValueStructBased GetReward();
    IObservableObject<ICreatureCollectionMissionAbstractedStates>& GetAbstractedState();

    MissionTypes MissionType() override { return MissionTypes::Collection; }
    bool IsDone() override;
    bool CanOpenInfoUIMission() override { return !IsLevelLocked(); }
    void OpenInfoUIMission(const IUIContext& ui) override { OpenInfoUIPrototype(ui); }
};
class MissionDiscoveriesItemEncapsulation final : public DiscoveryCreaturePrototypeEncapsulation,
                                                  public MissionEncapsulation {
public:
    using DiscoveryCreaturePrototypeEncapsulation::DiscoveryCreaturePrototypeEncapsulation;
    ~MissionDiscoveriesItemEncapsulation() override;

    SimpleMonetaryValueStructBased GetReward();
    IObservableObject<ICreatureDiscoveryMissionAbstractedStates>& GetAbstractedState();
    Text GetHabitatName(const IUIContext& ui);
    MultipleWaterTypes HabitatWaterTypes();
    bool CanUseHabitat();
    Result<BuyResults> CanBuyHabitat();
    void ShowBuyHabitatWithUIIntegration(const IUIContext& ui, const Action<>& onBought);

    MissionTypes MissionType() override { return MissionTypes::Discovery; }
    bool IsDone() override;
    bool IsLevelLocked() override; // the creature or its habitat
    // Shows the higher of the two levels; lists are sorted by the creature's.
    Text GetGameLevelRequired(const IUIContext& ui, bool withLevelText) override;
    bool CanOpenInfoUIMission() override { return !IsLevelLocked() && CanUseHabitat(); }
    void OpenInfoUIMission(const IUIContext& ui) override { OpenInfoUIPrototype(ui); }
};

} // namespace kt7
