#pragma once

#include <cstdint>
#include <memory>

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
    // Paints the skin that all fish of the species with the phenotype seed 0 share. That is half of the work of the
    // first CreateFish, and can be done in an earlier frame. Keep the result until then; it is null if the skin exists
    // already or can't be painted.
    virtual std::shared_ptr<const void> PaintSkin(FishData& species, const FishGeneratorConfig& config) = 0;
};

} // namespace Shoalcore
