/*
 * Computes the numbers and yes-or-no answers behind hints and badges by walking the game's lists
 * at each call. Nothing is cached, so a result holds only for the moment of the call, and its cost
 * grows with the lists. Questions about missions and skills need a real game and give 0 in a
 * sandbox game, while those about aquariums and nurseries work in both.
 */
#include "game/hints/GameCounts.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/missions/IDailyMission.h"
#include "core/results/CodeOf.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissionBase.h"
#include "game/modes/GameReal.h"
#include "game/skills/Skills.h"

#include <algorithm>

namespace kt7::GameCounts {

MaturityStatesAmounts CreaturesInAquariums(GameBase& game) {
    MaturityStatesAmounts amounts;
    // Add returns the new sum and is not used for a side effect, so its result must be assigned
    // back.
    for (const auto& aquarium : game.Aquariums().TheItems())
        amounts = amounts.Add(aquarium->GetCurrentCreatureMaturityStatesAmounts());
    return amounts;
}
MaturityStatesAmounts CreaturesInNurseries(GameBase& game) {
    MaturityStatesAmounts amounts;
    for (const auto& nursery : game.Nurseries().TheItems())
        amounts = amounts.Add(nursery->GetCurrentCreatureMaturityStatesAmounts());
    return amounts;
}

int FeedingOrWaterChangeNeeded(GameBase& game, bool feeding, bool waterChange) {
    int count = 0;
    for (const auto& aquarium : game.Aquariums().TheItems()) {
        // Each condition adds 0 or 1. With both flags set, a hungry aquarium that also shows the
        // water indicator adds 2, and a flag that is off skips its check altogether.
        count += waterChange && WaterChangeableStateExtensions::ShowIndicator(aquarium->WaterChangeableState().Get());
        count += feeding && aquarium->HasCreaturesConsideredAsHungry();
    }
    return count;
}

bool CanAddHabitat(Habitats& habitats) {
    HabitatPrototype* const prototype = habitats.GetTheOnePrototype(HabitatAbstractedTypeExtensions::TypeToBeBought);
    const Result<BuyResults> result = habitats.CanBuyViaPrototype(*prototype);
    // The UI's idea of success is wider than BuyResults::Success, so a true result doesn't mean
    // that the purchase would go through now.
    return result.Success() && BuyResultExtensions::TreatAsSuccessInUI(result.Value());
}
namespace {
bool IsDiveSite(HabitatPrototype* prototype) { // false until the player has reached its level
    const auto type = prototype->Id().GetEnumValue<ILogicHabitatPrototypeHabitatTypes>();
    return HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(HabitatTypeExtensions::GetAbstractedType(type)) &&
           !prototype->IsLevelLocked();
}
} // namespace
bool CanBuyAlwaysAddedHabitats(Habitats& habitats) {
    return std::ranges::any_of(habitats.GetAvailablePrototypes(), IsDiveSite);
}
// Asks for more than CanBuyAlwaysAddedHabitats: the site must also be unusable so far. Whenever
// this is true, that one is true as well.
bool CanUnlockHabitat(Habitats& habitats) {
    return std::ranges::any_of(habitats.GetAvailablePrototypes(), [&habitats](HabitatPrototype* prototype) {
        return IsDiveSite(prototype) && !habitats.CanUse(*prototype);
    });
}

bool IsBeginnerWithoutFish(GameBase& game) {
    constexpr int FirstLevel = 2, LastLevel = 4;
    // LastLevel itself still counts, hence the + 1: level 4 passes and level 5 fails. The
    // creatures are summed last, after the cheaper checks.
    return game.AsReal() && game.HasReachedLevel(FirstLevel) && !game.HasReachedLevel(LastLevel + 1) &&
           game.Aquariums().Count() > 0 && CreaturesInAquariums(game).AmountAny == 0;
}

int AchievementsClaimable(GameBase& game) {
    Missions* const missions = game.AsReal() ? game.AsReal()->Missions() : nullptr;
    if (!missions) return 0;
    // Looks only at the latest level of each achievement, so one achievement adds at most 1.
    return static_cast<int>(std::ranges::count_if(missions->AchievementMissions(), [](auto* achievement) {
        return achievement->DerivedStateOfLatestLevel().Get() == IAchievementMissionStates::DoneUnclaimed;
    }));
}
int MissionsClaimable(GameBase& game) {
    Missions* const missions = game.AsReal() ? game.AsReal()->Missions() : nullptr;
    if (!missions) return 0;
    int count = 0;
    for (IDailyMission* const daily : missions->CurrentDailyMissions())
        count += daily->DerivedState().Get() == IDailyMissionStates::DoneUnclaimed;
    return count;
}
int SkillsLearnable(GameBase& game, std::optional<ILogicSkillGroupGroups> group) {
    using enum ILogicSkillGroupGroups;
    if (!game.AsReal()) return 0;
    return static_cast<int>(std::ranges::count_if(game.AsReal()->Skills().GetAllSkills(), [&](SkillBase* skill) {
        const ILogicSkillGroupGroups own = skill->Group();
        // A given group is matched exactly, so None or Features can still be counted by asking for
        // it. The result must be Success itself: unlike in CanAddHabitat, a skill that the player
        // can't afford yet doesn't count.
        return (group ? own == *group : own != None && own != Features) &&
               CodeOf(game.CanBuyNextSkillLevel(skill->Type())) == BuyResults::Success;
    }));
}

} // namespace kt7::GameCounts
