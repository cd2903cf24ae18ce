#pragma once

#include "engine/maths/TextureMesh.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

class SeededRandom;

// A sheet of scales that lie like roof tiles, each a picture of one scale.
struct ScaleTexture {
    int colCount = 30; // and as many again between them
    int rowCount = 16;
    float brightVariation = 0.1f;                     // how much darker a scale may be
    float noScaleProbability = 0.01f;                 // that one is missing
    float sizeVariation = 0.05f;                      // how far one may grow on each side, in shares of its size
    platform::Asset<platform::Texture2D> baseTexture; // of one scale; without it nothing is drawn
    // Sizes towards the edges of the sheet.
    float leftScale = 1, rightScale = 1, topScale = 1, bottomScale = 1;
    float scaleExponent = 1; // of the way from an edge to the middle

    bool IsUsed() const { return !baseTexture.Path().empty(); }
    // Four draws a scale.
    TextureMesh CreateMesh(SeededRandom& random) const;
    // Who has no scales leaves them to the other.
    static ScaleTexture Lerp(const ScaleTexture& a, const ScaleTexture& b, float t);
    static void Describe(platform::Fields<ScaleTexture>& f);
};

} // namespace Shoalcore
