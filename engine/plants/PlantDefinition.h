#pragma once

#include "platform/content/Record.h"

#include <vector>

namespace platform {
template <class T>
class Fields;
}

namespace QVPlantEditor {

struct StemDefinition;

// One kind of plant: stems in a ring around its middle.
struct PlantDefinition : platform::Record {
    std::vector<const StemDefinition*> stemDefinitions;
    bool stemsCanBeMixed = false; // else all stems have the same random one of stemDefinitions
    int minStemCount = 0, maxStemCount = 0;
    float minOutwardRadius = 0, maxOutwardRadius = 0; // cm
    float minOutwardAngle = 0, maxOutwardAngle = 0;   // degrees
    float relativeBoneDistance = 0;                   // distance between bones, as a fraction of the plant's size
    float mossMultiplier = 1;

    bool IsWhole() const; // none of its stems and leaves is missing in the content
    static void Describe(platform::Fields<PlantDefinition>& f);
};

} // namespace QVPlantEditor
