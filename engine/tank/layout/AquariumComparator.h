#pragma once

#include "engine/contract/tank/RectAquariumComparatorData.h"

#include <optional>

namespace Shoalcore {

// Returns a grid with the classes of the decorations at each place of the shown tank. None unless the tank is a box.
std::optional<RectAquariumComparatorData> SampleCurrentAquarium();
// Removes the margin that SampleCurrentAquarium adds around everything, to show the layout as a hint. Only a test calls
// PrepareForHintDisplay so far.
void PrepareForHintDisplay(RectAquariumComparatorData& data);
// Returns how well a layout matches the pattern, 0 to 1.
float Compare(const RectAquariumComparatorData& pattern, const RectAquariumComparatorData& toCheck);

} // namespace Shoalcore
