#pragma once

#include <vector>

#include "engine/base/FishGeneratorConfig.h"
#include "engine/species/addons/BodyParts.h"

namespace Shoalcore {

class FishConstructor;
class FishData;

// How a creature's mesh is divided into columns along the body and rows around it, and which parts are built into it.
class FishMeshBuilderConfig {
public:
    // Initialises all parts, also those that aren't shown at this level of detail.
    FishMeshBuilderConfig(const FishData& fishData, const FishConstructor& constructor,
                          const FishGeneratorConfig& fgConfig, float sizeInCm, int lodLevel = 0);

    int baseBodyWidthSteps = 3;           // columns, without those that parts need
    int baseBodyHeightSteps = 3;          // rows
    std::vector<float> columnDefinitions; // x of all columns, ascending
    BodyParts parts;
    std::vector<BodyEnhancementData*> allEnhancements; // the parts that are shown
    float modelScale = 1;
    platform::Vector3 modelOffset; // added before scaling
    LodData lodData;

private:
    void LayColumns(float mouthEndX);
};

} // namespace Shoalcore
