#pragma once

#include "contracts/creatures/MaturityStates.h"
#include "contracts/skills/SkillTypes.h"

#include <optional>

namespace kt7 {

class GameBase;
class Habitats;

// What waits for the player all over a game. Hints and badges show it.
namespace GameCounts {

// Until then the player cares for his fish among their plants, and the camera follows none.
constexpr int LevelAfterBeginner = 2;

MaturityStatesAmounts CreaturesInAquariums(GameBase& game);
MaturityStatesAmounts CreaturesInNurseries(GameBase& game);
// One that needs both counts twice.
int FeedingOrWaterChangeNeeded(GameBase& game, bool feeding, bool waterChange);
bool CanAddHabitat(Habitats& habitats); // or would, with the funds
bool CanBuyAlwaysAddedHabitats(Habitats& habitats);
bool CanUnlockHabitat(Habitats& habitats);  // a dive site that the player could have by now
bool IsBeginnerWithoutFish(GameBase& game); // he has sold them all, as the tutorial asks
int AchievementsClaimable(GameBase& game);
int MissionsClaimable(GameBase& game); // of today's
// How many can be learnt now. None: of all groups that are learnt with skill points.
int SkillsLearnable(GameBase& game, std::optional<ILogicSkillGroupGroups> group = {});

} // namespace GameCounts

} // namespace kt7
