#pragma once

#include "engine/animals/AnimalData.h"
#include "engine/animals/bigfish/ExtensionMover.h"
#include "engine/animals/swimmers/SpineRagdoll.h"
#include "platform/base/NamedEnum.h"

#include <vector>

namespace BigFishEngine {

PLATFORM_ENUM(BigFishClass, int32_t, Shark, Whale, Ray, Dinosaur)

struct BigFishData : Shoalcore::AnimalData {
    BigFishClass fishClass = BigFishClass::Shark; // whales and rays beat up and down; whales turn less
    float minSize = 1, maxSize = 2;               // metres
    float maxOpenMouthAngle = 25;                 // degrees
    bool stayAtBottom = false;
    bool attractedByBlood = false;

    Shoalcore::SpineSettings spine;
    float maxRelativeSwimOutset = 0.1f; // amplitude of the tail, in body lengths
    std::vector<ExtensionMoverConfig> extensions;

    static void Describe(platform::Fields<BigFishData>& f);
};

} // namespace BigFishEngine
