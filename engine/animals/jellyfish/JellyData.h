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

// A species of jellyfish; its name is its id.
struct JellyData : Shoalcore::CatalogueRecord {
    float radius = 5; // of the grown bell, cm
    JellyForm form;
    float speedMultiplier = 1;
    float tentaclePushBack = 0.1f;                 // how far its arms trail
    platform::Asset<platform::Texture2D> colorTex; // across: glass to violet; down: from the top
    platform::Asset<platform::Sprite> thumbnail;
    std::string nameScience, nameEnglish;
    std::string linkFishbaseId, linkWikipediaId, linkFishipediaId;
    float maxRadiusInNature = 0; // cm

    static void Describe(platform::Fields<JellyData>& f);
};

} // namespace JellyEngine
