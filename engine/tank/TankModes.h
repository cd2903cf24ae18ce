#pragma once

#include "engine/contract/tank/TankEnums.h"

namespace Shoalcore {

class Aquarium;

// What happens when a tank is shown for something else: two tables, for leaving a mode and for entering one.
class TankModes {
public:
    static void Change(Aquarium& tank, AquariumMode to);
    // Plants move in these modes alone.
    static bool PlantsMove(AquariumMode mode);
};

} // namespace Shoalcore
