#pragma once

#include <string_view>
#include <vector>

namespace Shoalcore {

struct ScatteredData;

// Carpets by name. None for an unknown one.
const ScatteredData* GetScatteredData(std::string_view name);
// All kinds as they grow: earlier ones take their room first.
std::vector<const ScatteredData*> ScatteredDataDrawOrder();
bool GrowsBefore(const ScatteredData& a, const ScatteredData& b);
// Whether bad water ends that kind.
bool IsErasedByStress(const ScatteredData& kind, bool plantStress, bool coralStress);

} // namespace Shoalcore
