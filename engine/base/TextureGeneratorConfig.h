#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

// How large a creature's skin is painted. Sizes in pixels.
struct TextureGeneratorConfig {
    int colorTexSize = 1024, bumpTexSize = 1024, reflectionTexSize = 512;
    float doubleTexIfLargerThanUnits = 20, halfTexIfSmallerThanUnits = 7; // length of the species in cm
    int textureRenderLayer = 31;
    platform::TargetFormat renderTextureFormat = platform::TargetFormat::Argb32;
    platform::TargetFormat renderTextureFormatAlpha = platform::TargetFormat::Argb32; // for soft fins
    int textureCacheSize = 0; // number of skins that the cache keeps

    int GetSizeForType(FishTextureType texType, float realSizeInCm) const;

    static void Describe(platform::Fields<TextureGeneratorConfig>& f);
};

} // namespace Shoalcore
