#pragma once

#include "engine/animals/AnimalData.h"
#include "engine/animals/bigfish/ExtensionMover.h"
#include "engine/animals/swimmers/SpineRagdoll.h"
#include "platform/base/NamedEnum.h"

#include <vector>

namespace BigFishEngine {

PLATFORM_ENUM(BigFishClass, int32_t, Shark, Whale, Ray, Dinosaur)

// A species of the open sea.
struct BigFishData : Shoalcore::AnimalData {
    BigFishClass fishClass = BigFishClass::Shark; // whales and rays beat up and down; whales turn less
    float minSize = 1, maxSize = 2;               // metres
    float maxOpenMouthAngle = 25;                 // degrees
    bool stayAtBottom = false;
    bool attractedByBlood = false;

    // How it moves.
    Shoalcore::SpineSettings spine;
    float maxRelativeSwimOutset = 0.1f; // how far the tail swings to a side, in lengths of the body
    std::vector<ExtensionMoverConfig> extensions;

    static void Describe(platform::Fields<BigFishData>& f);
};

} // namespace BigFishEngine
