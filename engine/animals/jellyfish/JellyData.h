#pragma once

#include "engine/animals/jellyfish/JellyBody.h"
#include "engine/base/CatalogueRecord.h"
#include "platform/content/Assets.h"

#include <string>

namespace platform {
struct Sprite;
class Texture2D;
} // namespace platform

namespace JellyEngine {

// The record's name is the species' id.
struct JellyData : Shoalcore::CatalogueRecord {
    float radius = 5; // of an adult's bell, in cm
    JellyForm form;
    float speedMultiplier = 1;
    float tentaclePushBack = 0.1f; // how strongly the thrust pushes its arms and threads back
    // Colours of the skin. x: those of the bell, the threads, the arms and the rings, in this order; y: from the upper
    // end of the part (0) to its lower end (1). The rings use the colour in the middle (0.5).
    platform::Asset<platform::Texture2D> colorTex;
    platform::Asset<platform::Sprite> thumbnail;
    std::string nameScience, nameEnglish;
    std::string linkFishbaseId, linkWikipediaId, linkFishipediaId;
    float maxRadiusInNature = 0; // in cm; nothing uses it so far

    static void Describe(platform::Fields<JellyData>& f);
};

} // namespace JellyEngine
