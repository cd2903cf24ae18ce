#pragma once

#include <cstdint>

namespace Shoalcore {

class FishData;
class IFish;
struct FishGeneratorConfig;

// Who brings fish to life.
class IFishMaker {
public:
    virtual ~IFishMaker();

    // In a scene object of its own, without a tank. The species is prepared.
    virtual IFish* CreateFish(FishData& species, const FishGeneratorConfig& config, float sizeInCm,
                              int32_t phenotypeSeed) = 0;
};

} // namespace Shoalcore
