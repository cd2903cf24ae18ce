#pragma once

#include "contracts/creatures/MaturityStates.h"
#include "contracts/skills/SkillTypes.h"

#include <optional>

namespace kt7 {

class GameBase;
class Habitats;

// What hints, badges and windows ask about the whole game: how many creatures it has, and what the player could do
// next.
namespace GameCounts {

constexpr int LevelAfterBeginner = 2;

MaturityStatesAmounts CreaturesInAquariums(GameBase& game);
MaturityStatesAmounts CreaturesInNurseries(GameBase& game);
// Counts the aquariums with hungry creatures (`feeding`) and those with very dirty water (`waterChange`). An aquarium
// with both counts twice.
int FeedingOrWaterChangeNeeded(GameBase& game, bool feeding, bool waterChange);
bool CanAddHabitat(Habitats& habitats); // also true if the player only lacks the money
bool CanBuyAlwaysAddedHabitats(Habitats& habitats);
// True if a dive site is still locked, although the player has reached its level.
bool CanUnlockHabitat(Habitats& habitats);
bool IsBeginnerWithoutFish(GameBase& game); // a player of level 2 to 4 with aquariums, but no creatures in them
int AchievementsClaimable(GameBase& game);
int MissionsClaimable(GameBase& game); // only daily missions
// Returns the number of skills whose next level the player can buy now. Without `group`, leaves out the groups None and
// Features.
int SkillsLearnable(GameBase& game, std::optional<ILogicSkillGroupGroups> group = {});

} // namespace GameCounts

} // namespace kt7
