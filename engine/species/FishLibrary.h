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

// All species by name, and crossbreeds for as long as somebody holds them. One in the scene.
class FishLibrary : public platform::Component, public IFishLibrary {
public:
    std::shared_ptr<FishData> GetFishData(std::string_view name) override;
    FishData* GetFishDataByMixId(std::string_view mixId); // by xBreedId; none for an unknown one
    // The same record for both orders of the parents and all seeds that mean the same variant.
    std::shared_ptr<FishData> GetCrossbreed(FishData& parentA, FishData& parentB, int seed);

    const std::vector<FishData*>& fishData(); // authored ones in their order
    std::vector<std::string> GetAllCreaturePrototypeIds();
    // Species that share a place, a kind of place and a water with these.
    std::vector<FishData*> GetMatchingFishData(Location locations, LocationDetail locationDetails, WaterType waterType);

    static void Describe(platform::Fields<FishLibrary>& f);

private:
    std::vector<FishData*> fishData_;
    std::map<std::string, std::weak_ptr<FishData>, std::less<>> mixedFishData_;
};

} // namespace Shoalcore
