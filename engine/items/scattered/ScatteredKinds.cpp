#include "engine/items/scattered/ScatteredKinds.h"

#include "engine/items/records/ScatteredData.h"

#include <algorithm>

using namespace platform;

namespace Shoalcore {

const ScatteredData* GetScatteredData(std::string_view name) {
    return World::Now().Content().Find<ScatteredData>(name);
}

bool GrowsBefore(const ScatteredData& a, const ScatteredData& b) {
    return a.drawOrder != b.drawOrder ? a.drawOrder < b.drawOrder : ComesBefore(a, b);
}

std::vector<const ScatteredData*> ScatteredDataDrawOrder() {
    const std::span<ScatteredData* const> all = World::Now().Content().All<ScatteredData>();
    std::vector<const ScatteredData*> sorted(all.begin(), all.end());
    std::ranges::sort(sorted, [](const auto* a, const auto* b) { return GrowsBefore(*a, *b); });
    return sorted;
}

bool IsErasedByStress(const ScatteredData& kind, bool plantStress, bool coralStress) {
    return kind.canVanish && ((plantStress && kind.receivesPlantSress) || (coralStress && kind.receivesCoralSress));
}

} // namespace Shoalcore
