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

    // PrepareForRendering sets these to the colours of the creature that is being painted.
    platform::Color backgroundColorForRendering, textureColorForRendering;

    const SourceTextureData* fillTextureData() const; // null without a pattern, or if it is unknown
    // Varies the colours for one creature. Draws the random numbers for the pattern's colour first.
    void PrepareForRendering(SeededRandom& random);
    // Returns the size and rotation of the pattern for the shaders. x and y are the size, negative if mirrored. z and w
    // are 1 and 0, or 0 and 1 if the pattern is rotated by a quarter turn.
    platform::Vector4 PrepareTexSizeBasedOnOrientation(platform::Vector2 srcSize) const;
    // Returns how similar the colours of two fills are, from 0 to 1.
    static float GetEqualColorRating(const TexFill& a, const TexFill& b);

    // Ignores names and variations.
    friend bool operator==(const TexFill& a, const TexFill& b);
    static void Describe(platform::Fields<TexFill>& f);
};

} // namespace Shoalcore
