/*
 * Lists the stored fields of a hybrid and hands out the catalogue of hybrids.
 */
#include "engine/species/CrossbreedLibrary.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

void CrossbreedData::Describe(platform::Fields<CrossbreedData>& f) {
    f.Base<CatalogueRecord>();
    f("parentA", &CrossbreedData::parentA);
    f("parentB", &CrossbreedData::parentB);
    f("seed", &CrossbreedData::seed).AtLeast(0);
    f("reward", &CrossbreedData::reward);
}

const std::vector<CrossbreedData*>& CrossbreedLibrary::crossbreedData() {
    // Filled by the first call and kept from then on; while the catalogue is empty, each call asks
    // for it again.
    if (crossbreedData_.empty()) crossbreedData_ = CatalogueOf<CrossbreedData>();
    return crossbreedData_;
}

void CrossbreedLibrary::Describe(platform::Fields<CrossbreedLibrary>&) {}

} // namespace Shoalcore
