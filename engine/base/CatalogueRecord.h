#pragma once

#include "platform/content/Content.h"
#include "platform/content/Record.h"
#include "platform/scene/World.h"

#include <vector>

namespace Shoalcore {

// Base of records that players see in a fixed order.
struct CatalogueRecord : platform::Record {
    int order = 1000; // smaller ones first, equal ones by name

    static void Describe(platform::Fields<CatalogueRecord>& f);
};

bool ComesBefore(const CatalogueRecord& a, const CatalogueRecord& b);
void SortCatalogue(std::vector<CatalogueRecord*>& records);

// Returns all records of a type in their order. Sorts them at each call.
template <class T>
std::vector<T*> CatalogueOf() {
    std::vector<CatalogueRecord*> sorted;
    for (T* record : platform::World::Now().Content().All<T>()) sorted.push_back(record);
    SortCatalogue(sorted);
    std::vector<T*> catalogue;
    for (CatalogueRecord* record : sorted) catalogue.push_back(static_cast<T*>(record));
    return catalogue;
}

} // namespace Shoalcore
