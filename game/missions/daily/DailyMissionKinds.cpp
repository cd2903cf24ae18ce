#include "game/missions/daily/DailyMissionKinds.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/balance/MissionRules.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/modes/GameReal.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/Skills.h"
#include "platform/base/EnumTable.h"

#include <algorithm>
#include <limits>

namespace kt7::DailyMissionTypesExtensions {

namespace {

constexpr int Never = std::numeric_limits<int>::max();

struct Kind {
    int NumberNeeded;
    int Priority;
    int SortOrder;
    IconTypesV2 Icon;
};

// clang-format off
constexpr platform::EnumTable<Types, Kind> kinds({
    {Types::BreedCreatures,        {20, 1, 60, IconTypesV2::Heart}},
    {Types::DiveForMinutes,        {1200, 1, 100, IconTypesV2::Habitats}},
    {Types::PersonalizeCreatures,  {1, 2, 90, IconTypesV2::Personalize}},
    {Types::PlayForMinutes,        {1800, 0, 70, IconTypesV2::Time}},
    {Types::PurchaseCreatures,     {50, 1, 40, IconTypesV2::Fish}},
    {Types::RecolorCreatures,      {1, 2, 80, IconTypesV2::Color}},
    {Types::SellCreatures,         {50, 1, 50, IconTypesV2::Missions}},
    {Types::WinMissionAquascape,   {1, 2, 30, IconTypesV2::Aquascape}},
    {Types::WinMissionCatch,       {1, 2, 110, IconTypesV2::Fishing}},
    {Types::WinMissionClean,       {1, 2, 120, IconTypesV2::Barrel}},
    {Types::WinMissionPicture,     {1, 2, 130, IconTypesV2::Photo}},
    {Types::WinMainMissions,       {1, 2, 140, IconTypesV2::Achievements}},
    {Types::BuyFilterForAquarium,  {1, 2, 20, IconTypesV2::Filter}},
    {Types::AddXBreedToLibrary,    {1, 2, 150, IconTypesV2::XBreed}},
    {Types::CatchOutsideMission,   {5, 1, 160, IconTypesV2::Fishing}},
    {Types::EatCreaturesInMission, {40, 1, 10, IconTypesV2::Piranha}},
});
// clang-format on
constexpr Kind unknown = {Never, Never, 0, IconTypesV2::Missions};

const Kind& KindOf(Types type) { return kinds.Or(type, unknown); }

template <class F>
bool AnyHabitat(GameReal& game, F&& condition) {
    Habitats& habitats = game.Habitats();
    for (const auto& habitat : habitats.TheItems())
        if (condition(habitats, *habitat->Prototype())) return true;
    return false;
}

bool WasNeverWon(const Missions& missions, IMainMissionTimeBasedTimeBasedTypes type) {
    const auto& all = missions.MainMissionsTimeBased();
    const auto found =
        std::find_if(all.begin(), all.end(), [type](const auto* mission) { return mission->TypeTimeBased() == type; });
    return found != all.end() && (*found)->TimesRewardedOrSkipped() == 0;
}

} // namespace

SimpleMonetaryValueStructBased GetReward(Types type) {
    return platform::IsDefined(type) ? MissionRules::DailyMissionReward()
                                     : SimpleMonetaryValueStructBased::NotApplicable();
}
int GetNumberNeeded(Types type) { return KindOf(type).NumberNeeded; }
int GetPriority(Types type) { return KindOf(type).Priority; }
int GetSortOrder(Types type) { return KindOf(type).SortOrder; }
IconTypesV2 GetIconV2(Types type) { return KindOf(type).Icon; }
std::shared_ptr<const IString> GetName(Types type, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetDailyMissionName(type);
}
std::shared_ptr<const IString> GetDescription(Types type, const LocalisationFormattingParameter& parameter,
                                              const IUIContext& uiContext) {
    return uiContext.LidManager()->GetDailyMissionDescription(type, parameter);
}

int GetLevelRequired(Types type, GameReal* game) {
    if (!game || !platform::IsDefined(type)) return Never;
    Skills& skills = game->Skills();
    switch (type) {
    case Types::DiveForMinutes:
        return std::min(skills.FeatureShallowHabitats().GameLevelRequired(),
                        skills.FeatureDeepHabitats().GameLevelRequired());
    case Types::PersonalizeCreatures: return skills.FeaturePlaceStickersOnCreatures().GameLevelRequired();
    case Types::RecolorCreatures: return skills.FeatureRecolorCreatures().GameLevelRequired();
    case Types::BuyFilterForAquarium:
        return EquipmentFilterLevelLevelExtensions::GetGameLevelNeeded(ILogicEquipmentFilterLevelLevels::Sponge_1);
    case Types::AddXBreedToLibrary: return skills.FeatureXBreedAtAll().GameLevelRequired();
    case Types::CatchOutsideMission: return skills.FeatureShallowHabitats().GameLevelRequired();
    default: return 1;
    }
}

// Returns whether the mission may be offered now. Some missions are only offered until the player has done once what
// they ask for.
bool ShouldBeConsidered(Types type, GameReal* game) {
    if (!game || !game->Missions() || !platform::IsDefined(type)) return false;
    const Missions& missions = *game->Missions();
    switch (type) {
    case Types::DiveForMinutes:
        return AnyHabitat(*game, [](Habitats& habitats, HabitatPrototype& prototype) {
            return HabitatAbstractedTypeExtensions::CanBuy(prototype.AbstractedType()) || habitats.CanUse(prototype);
        });
    case Types::PersonalizeCreatures:
        return !missions.GetAchievementMission(IAchievementMissionTypes::PersonalizeCreatures)->HasCounted();
    case Types::RecolorCreatures:
        return !missions.GetAchievementMission(IAchievementMissionTypes::RecolorCreatures)->HasCounted();
    case Types::WinMissionAquascape: {
        const auto& aquascapes = missions.MainMissionsLevelBased();
        return !aquascapes.empty() &&
               MainMissionExtensions::CanBePlayedNow(aquascapes.front()->DerivedAbstractedState().Get());
    }
    case Types::WinMissionCatch: return WasNeverWon(missions, IMainMissionTimeBasedTimeBasedTypes::Catch);
    case Types::WinMissionClean: return WasNeverWon(missions, IMainMissionTimeBasedTimeBasedTypes::Clean);
    case Types::WinMissionPicture: return WasNeverWon(missions, IMainMissionTimeBasedTimeBasedTypes::TakePicture);
    case Types::WinMainMissions:
        return ShouldBeConsidered(Types::WinMissionAquascape, game) &&
               ShouldBeConsidered(Types::WinMissionCatch, game) && ShouldBeConsidered(Types::WinMissionClean, game) &&
               ShouldBeConsidered(Types::WinMissionPicture, game);
    case Types::BuyFilterForAquarium: return missions.FiltersBoughtCountingOnly().IsZero();
    case Types::AddXBreedToLibrary: return missions.CreaturesBredForAndAddedToLibraryCountingOnly().IsZero();
    case Types::CatchOutsideMission:
        return missions.CreaturesCaughtInHabitatOutsideMissionCountingOnly().IsZero() &&
               AnyHabitat(*game, [](Habitats& habitats, HabitatPrototype& prototype) {
                   return HabitatAbstractedTypeExtensions::CanEnableCatchMode(prototype.AbstractedType()) &&
                          habitats.CanUse(prototype);
               });
    case Types::EatCreaturesInMission: {
        const auto& staged = missions.MainMissionsStageBased();
        return !staged.empty() && staged.front()->TimesRewardedStage1() == 0;
    }
    default: return true;
    }
}

} // namespace kt7::DailyMissionTypesExtensions
