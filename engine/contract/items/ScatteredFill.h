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

// Carpets that a filling grows on or around each of its decorations.
struct DecoScatteredData {
    std::vector<const ScatteredData*> scatteredData;     // one of them is drawn for each dab
    float scatteredSize = 0.5f, scatteredDensity = 0.5f; // 0 to 1, within the ranges of the kind
    AutoScatteredMode scMode = AutoScatteredMode::All;

    bool IsUsed() const { return !scatteredData.empty(); }
    static void Describe(platform::Fields<DecoScatteredData>& f); // defined beside ScatteredData
};

// A patch of carpet on the gravel or the rock wall.
struct MiscScatteredData {
    std::vector<const ScatteredData*> scatteredData;
    float scatteredSize = 0.5f, scatteredDensity = 0.5f;
    platform::Vector2 relativeCenter{0.5f, 0.5f}, relativeRadius{0.25f, 0.25f}; // in widths and depths of the tank

    static void Describe(platform::Fields<MiscScatteredData>& f);
};

} // namespace Shoalcore
