#pragma once

#include "engine/contract/tank/RectAquariumComparatorData.h"

#include <optional>

namespace Shoalcore {

// What stands where in the tank that is shown; none unless it is a box.
std::optional<RectAquariumComparatorData> SampleCurrentAquarium();
// Nothing uses it so far. Leaves only what lies inside the flagged places: sampling adds a margin.
void PrepareForHintDisplay(RectAquariumComparatorData& data);
// How well a layout fits a pattern, 0 to 1. Small displacements cost little. Layouts of other sizes don't fit at all.
float Compare(const RectAquariumComparatorData& pattern, const RectAquariumComparatorData& toCheck);

} // namespace Shoalcore
