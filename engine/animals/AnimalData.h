#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/base/MeshRecipe.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

#include <string>

namespace Shoalcore {

// Mesh and textures of a species, loaded on demand.
struct AnimalAddrData : platform::Record {
    platform::Asset<RecipeMesh> body;
    platform::Asset<platform::Texture2D> colorTex, normalTex, reflectionTex;

    static void Describe(platform::Fields<AnimalAddrData>& f);
};

// The record's name is the species' id.
struct AnimalData : CatalogueRecord {
    platform::AssetRef<AnimalAddrData> gfxAssets;
    platform::Asset<platform::Sprite> thumbnail;
    std::string nameScience, nameEnglish;
    std::string linkFishbaseId, linkWikipediaId, linkFishipediaId; // the last parts of the pages' addresses

    static void Describe(platform::Fields<AnimalData>& f);
};

} // namespace Shoalcore
