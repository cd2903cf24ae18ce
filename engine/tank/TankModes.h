#pragma once

#include "engine/contract/tank/TankEnums.h"

namespace Shoalcore {

class Aquarium;

// Changes the mode of a tank. Two tables list the steps for leaving each mode and for entering it.
class TankModes {
public:
    static void Change(Aquarium& tank, AquariumMode to);
    static bool PlantsMove(AquariumMode mode);
};

} // namespace Shoalcore
