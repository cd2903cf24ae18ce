#pragma once

#include "engine/animals/AnimalData.h"
#include "engine/contract/animals/CreatureEnums.h"

namespace CrabEngine {

using CrabAddrData = Shoalcore::AnimalAddrData;

struct CrabData : Shoalcore::AnimalData {
    float size = 5; // width of an adult's shell, in cm
    Shoalcore::WaterType waterType = Shoalcore::WaterType::Fresh;

    static void Describe(platform::Fields<CrabData>& f);
};

} // namespace CrabEngine
