#include "engine/fish/textures/TextureLayer.h"

namespace Shoalcore {

void TextureLayerProperties::Describe(platform::Fields<TextureLayerProperties>& f) {
    f("patternIdx", &TextureLayerProperties::patternIdx);
    f("color", &TextureLayerProperties::color);
    f("blendMode", &TextureLayerProperties::blendMode);
    f("scale", &TextureLayerProperties::scale);
    f("isActive", &TextureLayerProperties::isActive);
}

const std::vector<TextureLayerProperties>& TextureLayer::GetTextureLayerProperties(FishTextureType textureType) const {
    switch (textureType) {
    case FishTextureType::Color: return layersColor;
    case FishTextureType::Bump: return layersBump;
    case FishTextureType::ColorAlpha: return layersAlpha;
    default: return layersReflection;
    }
}

void TextureLayer::Describe(platform::Fields<TextureLayer>& f) {
    f("layersColor", &TextureLayer::layersColor);
    f("layersBump", &TextureLayer::layersBump);
    f("layersReflection", &TextureLayer::layersReflection);
    f("layersAlpha", &TextureLayer::layersAlpha);
}

} // namespace Shoalcore
