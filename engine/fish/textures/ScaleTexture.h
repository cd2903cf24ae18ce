#pragma once

#include "engine/maths/TextureMesh.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

class SeededRandom;

// A texture of scales that overlap like roof tiles. Each scale is a copy of one picture.
struct ScaleTexture {
    int colCount = 30; // the texture has twice as many columns, as every second one is shifted
    int rowCount = 16;
    float brightVariation = 0.1f;     // how much darker a scale may be
    float noScaleProbability = 0.01f; // that a scale is missing
    float sizeVariation = 0.05f;      // how much larger a scale may be on each side, relative to its size
    platform::Asset<platform::Texture2D> baseTexture; // picture of one scale; without it nothing is drawn
    // Size of the scales at the edges of the texture, relative to those in its middle.
    float leftScale = 1, rightScale = 1, topScale = 1, bottomScale = 1;
    float scaleExponent = 1; // exponent for the change of size from the edges to the middle

    bool IsUsed() const { return !baseTexture.Path().empty(); }
    // Returns a mesh with a quad for each scale. Takes four random numbers per scale.
    TextureMesh CreateMesh(SeededRandom& random) const;
    // Blends the scales of two species. If only one of them has scales, returns its texture.
    static ScaleTexture Lerp(const ScaleTexture& a, const ScaleTexture& b, float t);
    static void Describe(platform::Fields<ScaleTexture>& f);
};

} // namespace Shoalcore
