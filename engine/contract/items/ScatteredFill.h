#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/maths/Vector.h"

#include <vector>

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

struct ScatteredData;

PLATFORM_ENUM(AutoScatteredMode, int, All, JustDeco, JustGravel)

// Carpets that automatic furnishing grows on or around each decoration that it places.
struct DecoScatteredData {
    std::vector<const ScatteredData*> scatteredData;     // each patch gets one of them at random
    float scatteredSize = 0.5f, scatteredDensity = 0.5f; // 0 to 1: from the kind's minimum to its maximum
    AutoScatteredMode scMode = AutoScatteredMode::All;

    bool IsUsed() const { return !scatteredData.empty(); }
    static void Describe(platform::Fields<DecoScatteredData>& f); // defined in ItemRecords.cpp
};

// A patch of carpet that automatic furnishing grows on the gravel or the rock wall.
struct MiscScatteredData {
    std::vector<const ScatteredData*> scatteredData;
    float scatteredSize = 0.5f, scatteredDensity = 0.5f;
    // Centre and radii of the patch, as shares of the tank's width and depth; on the rock wall, of its width and
    // height.
    platform::Vector2 relativeCenter{0.5f, 0.5f}, relativeRadius{0.25f, 0.25f};

    static void Describe(platform::Fields<MiscScatteredData>& f);
};

} // namespace Shoalcore
