#pragma once

#include "contracts/items/MaturityStates.h"

namespace kt7 {

class GameBase;
class Habitats;

// What waits for the player all over a game. Hints and badges show it.
namespace GameCounts {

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

} // namespace GameCounts

} // namespace kt7
