#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/contract/animals/IFishLibrary.h"
#include "engine/species/SpeciesEnums.h"
#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

class FishData;

// Finds species by name and creates hybrids, which live as long as somebody holds them.
class FishLibrary : public platform::Component, public IFishLibrary {
public:
    std::shared_ptr<FishData> GetFishData(std::string_view name) override;
    FishData* GetFishDataByMixId(std::string_view mixId); // by xBreedId; null if unknown
    // Returns the hybrid of two species, and creates it if nobody holds it. If both are the same, returns that species.
    // With limited variants (see UsesLimitedVariants), the order of the parents doesn't matter, and all seeds of a
    // variant give the same object.
    std::shared_ptr<FishData> GetCrossbreed(FishData& parentA, FishData& parentB, int seed);

    const std::vector<FishData*>& fishData(); // those from content files, sorted by CatalogueRecord::order
    std::vector<std::string> GetAllCreaturePrototypeIds();
    // Returns the species that match at least one flag of each parameter.
    std::vector<FishData*> GetMatchingFishData(Location locations, LocationDetail locationDetails, WaterType waterType);

    static void Describe(platform::Fields<FishLibrary>& f);

private:
    std::vector<FishData*> fishData_;
    std::map<std::string, std::weak_ptr<FishData>, std::less<>> mixedFishData_;
};

} // namespace Shoalcore
