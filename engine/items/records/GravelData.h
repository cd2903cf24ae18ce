#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/contract/animals/CreatureEnums.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

// The textures of a kind of gravel, loaded on demand. The alpha of `baseTexture` is the height of the grains.
struct GravelDataAddressable : platform::Record {
    platform::Asset<platform::Texture2D> baseTexture, normalTexture;

    static void Describe(platform::Fields<GravelDataAddressable>& f);
};

struct GravelData : CatalogueRecord {
    platform::AssetRef<GravelDataAddressable> gravelDataAddressable;
    float sizeInCm = 12;     // that the texture covers
    float displacePower = 0; // height of its grains, cm
    float dirtAmount = 0;    // 0: it raises no dust
    platform::Color32 dirtColorA, dirtColorB;
    platform::Asset<platform::Sprite> thumbnail;
    WaterType waterType = WaterType::Fresh;

    static void Describe(platform::Fields<GravelData>& f);
};

} // namespace Shoalcore
