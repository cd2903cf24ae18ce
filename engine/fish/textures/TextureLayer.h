#pragma once

#include <vector>

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/fish/textures/PatternId.h"
#include "engine/fish/textures/TextureEnums.h"

namespace Shoalcore {

// A pattern that is painted over the body, such as its scales, or onto a detail such as an eye.
struct TextureLayerProperties {
    PatternId patternIdx;
    platform::Color color = platform::White;
    BlendMode blendMode = BlendMode::Default;
    platform::Vector2 scale{1, 1};
    bool isActive = true;

    static void Describe(platform::Fields<TextureLayerProperties>& f);
};

// The patterns for each type of texture, in drawing order. For details such as eyes, only the first one is used.
struct TextureLayer {
    std::vector<TextureLayerProperties> layersColor, layersBump, layersReflection, layersAlpha;

    const std::vector<TextureLayerProperties>& GetTextureLayerProperties(FishTextureType textureType) const;
    static void Describe(platform::Fields<TextureLayer>& f);
};

} // namespace Shoalcore
