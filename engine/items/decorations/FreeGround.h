#pragma once

#include "engine/contract/items/IDecoration.h"

#include <vector>

namespace Shoalcore {

class IAquarium;

// Returns places where a decoration could come down, at its present height, best first. Good places are near its
// present one, have room on all sides and no plants below them. Places that the player can't see are only returned if
// he sees none at all. Never empty, however full the tank is.
std::vector<platform::Vector3> PlacesToStand(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen);
// Like PlacesToStand, for a decoration that may topple: only returns places that the player can see, where it has room
// to fall to any side and no plants are below. There may be none.
std::vector<platform::Vector3> PlacesToTopple(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen);

} // namespace Shoalcore
