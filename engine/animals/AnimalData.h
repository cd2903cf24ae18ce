#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/base/MeshRecipe.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

#include <string>

namespace Shoalcore {

// Body and painted skin of a species, loaded on demand.
struct AnimalAddrData : platform::Record {
    platform::Asset<RecipeMesh> body;
    platform::Asset<platform::Texture2D> colorTex, normalTex, reflectionTex;

    static void Describe(platform::Fields<AnimalAddrData>& f);
};

// What the species of all animals with such a body tell of themselves; the record's name is their id.
struct AnimalData : CatalogueRecord {
    platform::AssetRef<AnimalAddrData> gfxAssets;
    platform::Asset<platform::Sprite> thumbnail;
    std::string nameScience, nameEnglish;
    std::string linkFishbaseId, linkWikipediaId, linkFishipediaId; // the ends of their pages' addresses

    static void Describe(platform::Fields<AnimalData>& f);
};

} // namespace Shoalcore
