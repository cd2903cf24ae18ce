#pragma once

#include <cstdint>

namespace Shoalcore {

class FishData;
class IFish;
struct FishGeneratorConfig;

class IFishMaker {
public:
    virtual ~IFishMaker();

    // Creates a fish with a scene object of its own and without a tank. Logs an error and returns null if that fails.
    virtual IFish* CreateFish(FishData& species, const FishGeneratorConfig& config, float sizeInCm,
                              int32_t phenotypeSeed) = 0;
};

} // namespace Shoalcore
