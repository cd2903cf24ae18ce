#pragma once

#include "engine/tank/TankOutside.h"

namespace Shoalcore {

// A block from the floor of the room, with a recess in which a box of glass stands. Lengths in cm.
ExteriorMesh MakeStand(const platform::Box& water, float glassWidth, float outset, float floorY);

} // namespace Shoalcore
