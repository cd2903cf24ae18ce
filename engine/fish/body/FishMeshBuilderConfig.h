#pragma once

#include <vector>

#include "engine/base/FishGeneratorConfig.h"
#include "engine/species/addons/BodyParts.h"

namespace Shoalcore {

class FishConstructor;
class FishData;

// How the mesh of one creature is cut into columns along the body and rows around it, and which parts sit in its skin.
class FishMeshBuilderConfig {
public:
    // Prepares these parts for the build, also those that aren't shown at this level of detail.
    FishMeshBuilderConfig(const FishData& fishData, const FishConstructor& constructor,
                          const FishGeneratorConfig& fgConfig, float sizeInCm, int lodLevel = 0);

    int baseBodyWidthSteps = 3;           // columns, without those that parts need
    int baseBodyHeightSteps = 3;          // rows
    std::vector<float> columnDefinitions; // x of all columns, ascending
    BodyParts parts;
    std::vector<BodyEnhancementData*> allEnhancements; // those of them that are shown
    float modelScale = 1;
    platform::Vector3 modelOffset; // added before scaling
    LodData lodData;

private:
    void LayColumns(float mouthEndX);
};

} // namespace Shoalcore
