#pragma once

#include "platform/content/Fields.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

struct ThumbGeneratorConfig {
    int thumbSize = 256; // pixels
    int thumbLayer = 31;
    platform::TextureFormat thumbFormat = platform::TextureFormat::Argb32;
    platform::TargetFormat renderThumbFormat = platform::TargetFormat::Argb32;
    bool persistThumb = false; // saves the pictures for the next start

    static void Describe(platform::Fields<ThumbGeneratorConfig>& f);
};

} // namespace Shoalcore
