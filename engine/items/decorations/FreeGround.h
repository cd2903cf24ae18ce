#pragma once

#include "engine/contract/items/IDecoration.h"

#include <vector>

namespace Shoalcore {

class IAquarium;

// Returns places where a decoration could come down, best first. Never empty, however full the tank is.
std::vector<platform::Vector3> PlacesToStand(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen);
// Like PlacesToStand, for a decoration that may topple and so needs more room. May return no places.
std::vector<platform::Vector3> PlacesToTopple(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen);

} // namespace Shoalcore
