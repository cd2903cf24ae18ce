/*
 * Turns game missions into the facades that the mission and achievement lists show, and answers
 * the facades' questions by asking the missions. Create picks the facade class from the mission's
 * runtime type, and CreateMissions and CreateAchievements run whole collections through it. Apart
 * from the purchase of a habitat and the claiming of a reward, the functions here mostly read:
 * states are fetched from the mission on each call, so a facade shows changes without being
 * rebuilt. Facades of daily missions and achievements hold a plain reference to their mission,
 * which therefore has to outlive them.
 */
#include "ui/encapsulations/missions/MissionEncapsulation.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/results/CodeOf.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementKinds.h"
#include "game/missions/achievements/AchievementMissionBase.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/missions/daily/DailyMissionBase.h"
#include "game/missions/daily/DailyMissionKinds.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"

namespace kt7 {

namespace {

using All = std::vector<std::shared_ptr<MissionEncapsulation>>;

// Adds one facade per mission, in the order of the collection, whose elements have to be raw
// pointers. Missions for which Create returns null are left out, so the lists never contain null
// and may be shorter than the collections.
template <class TMissions>
void Append(All& all, const TMissions& missions) {
    for (auto* const mission : missions)
        if (auto facade = MissionEncapsulation::Create(mission)) all.push_back(std::move(facade));
}

} // namespace

MissionEncapsulation::~MissionEncapsulation() = default;
MissionDailyEncapsulation::~MissionDailyEncapsulation() = default;
MissionAchievementEncapsulation::~MissionAchievementEncapsulation() = default;
MissionCollectionItemEncapsulation::~MissionCollectionItemEncapsulation() = default;
MissionDiscoveriesItemEncapsulation::~MissionDiscoveriesItemEncapsulation() = default;

template <class T>
SimpleMonetaryValueStructBased GoalEncapsulation<T>::GetReward() {
    return mission_.Reward();
}
template <class T>
IObservableObject<bool>& GoalEncapsulation<T>::GetAOfBObservable() {
    return mission_.GetAOfBObservable();
}
template <class T>
ProgressIndicatorV2ISpecification& GoalEncapsulation<T>::GetProgressSpecificationV2(const IUIContext& ui) {
    return mission_.GetProgressSpecificationV2(ui);
}
template <class T>
std::shared_ptr<const IString> GoalEncapsulation<T>::GetDescription(const IUIContext& ui) {
    return mission_.GetDescription(ui);
}
template <class T>
bool GoalEncapsulation<T>::ClaimRewardAndUpdateState() {
    return mission_.ClaimRewardAndUpdateState();
}
// GameLevelRequired is 1 for these goals, so the text is the one for level 1.
template <class T>
std::shared_ptr<const IString> GoalEncapsulation<T>::GetGameLevelRequired(const IUIContext& ui, bool withLevelText) {
    return ui.LidManager()->GetLevel(this->GameLevelRequired(), withLevelText);
}
// The member functions above are defined in this file and not in the header, so other files can
// link only against the instantiations listed here. A third mission type needs a line of its own.
// These lines have to follow the definitions, because an explicit instantiation covers only the
// members defined before it.
template class GoalEncapsulation<DailyMissionBase>;
template class GoalEncapsulation<AchievementMissionBase>;

// Tries the casts from top to bottom, and the first match wins: a class that derived from two of
// these types would get the facade of the earlier one. A null pointer fails every cast and reaches
// MainMissionEncapsulation::Create as null, as does a mission of an unknown type.
std::shared_ptr<MissionEncapsulation> MissionEncapsulation::Create(IMission* missionOrNone) {
    if (auto* const collection = dynamic_cast<CreatureCollectionMission*>(missionOrNone))
        return std::make_shared<MissionCollectionItemEncapsulation>(*collection);
    if (auto* const discovery = dynamic_cast<CreatureDiscoveryMission*>(missionOrNone))
        return std::make_shared<MissionDiscoveriesItemEncapsulation>(*discovery);
    if (auto* const daily = dynamic_cast<DailyMissionBase*>(missionOrNone))
        return std::make_shared<MissionDailyEncapsulation>(*daily);
    if (auto* const achievement = dynamic_cast<AchievementMissionBase*>(missionOrNone))
        return std::make_shared<MissionAchievementEncapsulation>(*achievement);
    return MainMissionEncapsulation::Create(dynamic_cast<IMainMission*>(missionOrNone));
}
// Each call makes new facades, so entries of two lists can't be matched by pointer. The
// level-based and daily missions are the ones that apply during the call; a list kept for longer
// doesn't pick up their successors.
All MissionEncapsulation::CreateMissions(Missions& missions) {
    All all;
    Append(all, missions.CreatureCollectionMissions());
    Append(all, missions.CreatureDiscoveryMissions());
    Append(all, missions.GetMainMissionsLevelBasedToBeConsideredNext());
    Append(all, missions.MainMissionsTimeBased());
    Append(all, missions.MainMissionsStageBased());
    // The facades refer to the missions themselves and not to this array, which may be gone once
    // Append returns.
    Append(all, missions.CurrentDailyMissions().ToArray());
    return all;
}
All MissionEncapsulation::CreateAchievements(Missions& missions) {
    All all;
    Append(all, missions.AchievementMissions());
    return all;
}

IDailyMissionTypes MissionDailyEncapsulation::Type() const { return Mission().Type(); }
IObservableObject<IDailyMissionStates>& MissionDailyEncapsulation::DerivedState() { return Mission().DerivedState(); }
bool MissionDailyEncapsulation::IsDone() { return DerivedState().Get() != IDailyMissionStates::Todo; }
std::shared_ptr<const IString> MissionDailyEncapsulation::GetFixedName(const IUIContext& ui) {
    return ui.LidManager()->GetDailyMissionName(Type());
}
int MissionDailyEncapsulation::DefaultSortingRank() { return DailyMissionTypesExtensions::GetSortOrder(Type()); }
// The cast to a reference throws std::bad_cast if the other facade is of another class, so callers
// must compare only daily missions with each other. A static_cast wouldn't compile, as
// Encapsulation is a virtual base.
bool MissionDailyEncapsulation::IsSame(const Encapsulation& other) const {
    return dynamic_cast<const MissionDailyEncapsulation&>(other).Type() == Type();
}

IAchievementMissionTypes MissionAchievementEncapsulation::Type() const { return Mission().Type(); }
IObservableObject<IAchievementMissionStates>& MissionAchievementEncapsulation::DerivedStateOfLatestLevel() {
    return Mission().DerivedStateOfLatestLevel();
}
IObservableObject<uint8_t>& MissionAchievementEncapsulation::GetLevelToBeConsideredObservable() {
    return Mission().LevelToBeConsideredIndex();
}
// Goes by the state of the latest level, not by the level that GetLevelToBeConsideredObservable
// returns.
bool MissionAchievementEncapsulation::IsDone() {
    return DerivedStateOfLatestLevel().Get() != IAchievementMissionStates::Todo;
}
std::shared_ptr<const IString> MissionAchievementEncapsulation::GetFixedName(const IUIContext& ui) {
    return Mission().GetName(ui);
}
int MissionAchievementEncapsulation::DefaultSortingRank() {
    return AchievementMissionTypesExtensions::GetSortOrder(Type());
}
bool MissionAchievementEncapsulation::IsSame(const Encapsulation& other) const {
    return dynamic_cast<const MissionAchievementEncapsulation&>(other).Type() == Type();
}

SimpleMonetaryValueStructBased MissionCollectionItemEncapsulation::GetReward() { return CollectionMission().Reward(); }
IObservableObject<ICreatureCollectionMissionAbstractedStates>&
MissionCollectionItemEncapsulation::GetAbstractedState() {
    return CollectionMission().DerivedAbstractedState();
}
// Parents that share a water type can always be crossed, so the permission is asked only if they
// share none. For example, two parents with one common type give None whatever the player's skills
// are; without a common type, the result is None only if the permission is granted.
ILogicSkillTypes MissionCollectionItemEncapsulation::MissingSkill() {
    CreaturePrototype& kind = Kind();
    const bool canCross = HasAny(kind.ParentA().SupportedWaterTypes(), kind.ParentB().SupportedWaterTypes()) ||
                          PermissionResultExtensions::Has(kind.Game().Permissions().CanXBreedDifferentWater());
    return canCross ? ILogicSkillTypes::None : ILogicSkillTypes::ScientistBrackishXBreed;
}
bool MissionCollectionItemEncapsulation::IsDone() {
    return CreatureCollectionMissionStateExtensions::IsBred(GetAbstractedState().Get());
}

SimpleMonetaryValueStructBased MissionDiscoveriesItemEncapsulation::GetReward() { return DiscoveryMission().Reward(); }
IObservableObject<ICreatureDiscoveryMissionAbstractedStates>&
MissionDiscoveriesItemEncapsulation::GetAbstractedState() {
    return DiscoveryMission().DerivedAbstractedState();
}
MissionDiscoveriesItemEncapsulation::Text MissionDiscoveriesItemEncapsulation::GetHabitatName(const IUIContext& ui) {
    return DiscoveryMission().HabitatPrototype().GetFixedName(ui);
}
MultipleWaterTypes MissionDiscoveriesItemEncapsulation::HabitatWaterTypes() {
    return DiscoveryMission().HabitatWaterTypes();
}
bool MissionDiscoveriesItemEncapsulation::CanUseHabitat() { return DiscoveryMission().CanUseHabitat(); }
Result<BuyResults> MissionDiscoveriesItemEncapsulation::CanBuyHabitat() { return DiscoveryMission().CanBuyHabitat(); }
SimpleMonetaryValueStructBased MissionDiscoveriesItemEncapsulation::GetPriceBuyHabitat() {
    return DiscoveryMission().GetPriceBuyHabitat();
}
void MissionDiscoveriesItemEncapsulation::ShowBuyHabitatWithUIIntegration(const IUIContext& ui,
                                                                          const Action<>& onBought) {
    CreatureDiscoveryMission& mission = DiscoveryMission();
    // The price is read when the window opens, while the purchase runs only when the callback is
    // called. The callback captures the mission rather than this facade, which may be gone by
    // then, and copies onBought, since the caller's object may be gone too.
    ui.UIManager()->ShowConfirmBuyHabitatForDiscovery(mission.HabitatPrototype(), mission.GetPriceBuyHabitat(),
                                                      Fn([&mission, onBought] {
                                                          Result<BuyResults> result = mission.BuyHabitat();
                                                          // After a failed purchase onBought isn't called, but
                                                          // the window still gets the result. After a
                                                          // successful one, onBought runs before the window
                                                          // receives it.
                                                          if (BuyResultExtensions::IsSuccess(CodeOf(result)))
                                                              onBought();
                                                          return result;
                                                      }));
}

bool MissionDiscoveriesItemEncapsulation::IsDone() {
    return CreatureDiscoveryMissionStateExtensions::IsDiscovered(GetAbstractedState().Get());
}
bool MissionDiscoveriesItemEncapsulation::IsLevelLocked() { return DiscoveryMission().IsLevelLocked(); }
// Takes the level from the mission, as IsLevelLocked does, so that the text shown and the lock
// agree.
MissionDiscoveriesItemEncapsulation::Text
MissionDiscoveriesItemEncapsulation::GetGameLevelRequired(const IUIContext& ui, bool withLevelText) {
    return ui.LidManager()->GetLevel(DiscoveryMission().GameLevelRequired(), withLevelText);
}

} // namespace kt7
