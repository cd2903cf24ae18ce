#pragma once

#include <string>

#include "engine/fish/textures/ColorVariation.h"
#include "engine/fish/textures/PatternId.h"
#include "engine/fish/textures/TextureEnums.h"

namespace Shoalcore {

class SeededRandom;
struct SourceTextureData;

// How an area of a creature's skin is filled: plain, or with a pattern over its colour.
struct TexFill {
    std::string name = "Undefined";
    bool useFillTexture = false;
    platform::Color backgroundColor = platform::Black;
    platform::Color textureColor = platform::Black;
    platform::Vector2 size{100, 100}; // of one repeat of the pattern
    PatternId texIdx;
    BlendMode blendMode = BlendMode::Default;
    Orientation orientation = Orientation::Default;
    ColorVariation colorVariation;

    // As the creature has them that is being painted.
    platform::Color backgroundColorForRendering, textureColorForRendering;

    const SourceTextureData* fillTextureData() const; // none without pattern, or when it is unknown
    // Draws for the colour of the pattern first.
    void PrepareForRendering(SeededRandom& random);
    // x and y: the size as the shaders want it; z and w: 1, 0, or 0, 1 when the pattern is turned by a quarter.
    platform::Vector4 PrepareTexSizeBasedOnOrientation(platform::Vector2 srcSize) const;
    // How alike their colours are, up to 1.
    static float GetEqualColorRating(const TexFill& a, const TexFill& b);

    // Whether both look the same; name and variation don't count.
    friend bool operator==(const TexFill& a, const TexFill& b);
    static void Describe(platform::Fields<TexFill>& f);
};

} // namespace Shoalcore
