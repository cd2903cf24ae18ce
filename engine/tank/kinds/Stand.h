#pragma once

#include "engine/tank/TankOutside.h"

namespace Shoalcore {

// Creates the stand of a rectangular tank: a block from the room's floor (`floorY`) up. It is wider than the glass by
// `outset` on each side. Lengths in cm.
ExteriorMesh MakeStand(const platform::Box& water, float glassWidth, float outset, float floorY);

} // namespace Shoalcore
