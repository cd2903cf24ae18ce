#include "engine/base/CatalogueRecord.h"

#include <algorithm>
#include <tuple>

namespace Shoalcore {

void CatalogueRecord::Describe(platform::Fields<CatalogueRecord>& f) { f("order", &CatalogueRecord::order); }

bool ComesBefore(const CatalogueRecord& a, const CatalogueRecord& b) {
    return std::tie(a.order, a.Name) < std::tie(b.order, b.Name);
}

void SortCatalogue(std::vector<CatalogueRecord*>& records) {
    std::ranges::sort(records, [](const auto* a, const auto* b) { return ComesBefore(*a, *b); });
}

} // namespace Shoalcore
