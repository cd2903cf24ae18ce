#pragma once

#include "engine/contract/items/IDecoration.h"

#include <vector>

namespace Shoalcore {

class IAquarium;

// Where a thing could come down in a tank, at the height where it is now: the best places first. There it has room on
// all sides, no plants below it, and isn't far from where it is. What the player doesn't see only counts where he sees
// no ground at all. There is always one, however full the tank.
std::vector<platform::Vector3> PlacesToStand(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen);
// For what will topple, to whichever side: it touches nothing then. There may be none.
std::vector<platform::Vector3> PlacesToTopple(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen);

} // namespace Shoalcore
