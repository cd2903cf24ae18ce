#pragma once

#include <string_view>
#include <vector>

namespace Shoalcore {

struct ScatteredData;

const ScatteredData* GetScatteredData(std::string_view name);
// Returns all kinds in the order in which they grow: earlier ones take room from later ones.
std::vector<const ScatteredData*> ScatteredDataDrawOrder();
bool GrowsBefore(const ScatteredData& a, const ScatteredData& b);
// Returns whether bad water removes carpets of this kind. `plantStress` and `coralStress` tell whether the water is bad
// for plants and for corals.
bool IsErasedByStress(const ScatteredData& kind, bool plantStress, bool coralStress);

} // namespace Shoalcore
