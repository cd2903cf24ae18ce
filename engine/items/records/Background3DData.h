#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/contract/animals/CreatureEnums.h"
#include "platform/base/NamedEnum.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

#include <vector>

namespace Shoalcore {

// Whorley noise is the distance between the two nearest points; the others are steeper.
PLATFORM_ENUM(NoiseType, int, Simplex, Whorley, Whorley2x, Whorley3x)

// The pictures of a rock wall, loaded on demand, and where they lie on it. Scales are noise per cm, or per width of the
// tank where they are relative.
struct Background3DDataAddressable : platform::Record {
    platform::Asset<platform::Texture2D> baseTextureA, normalTextureA, baseTextureB, normalTextureB;
    float uvCntPerCmTexA = 0.05f, uvCntPerCmTexB = 0.05f; // pictures per cm
    float mixAmount = 0.5f;                               // 0: only A, 1: only B
    float noiseScale = 0.1f;
    bool noiseScaleIsRelative = false;
    NoiseType noiseType = NoiseType::Simplex;

    platform::Asset<platform::Texture2D> algaeTexture;
    float uvCntPerCmAlgea = 0.05f;
    float algaeNoiseScale = 0.1f;
    bool algaeNoiseScaleIsRelative = false;
    NoiseType algaeNoiseType = NoiseType::Simplex;
    float algaePower = 0;

    static void Describe(platform::Fields<Background3DDataAddressable>& f);
};

// A layer of noise that pulls the rock forward.
struct NoiseData {
    NoiseType noiseType = NoiseType::Simplex;
    float topScale = 0.1f, bottomScale = 0.1f;
    bool scaleIsRelative = false;
    float topOffset = 1, bottomOffset = 1; // cm, or shares of the tank's smaller side
    bool offsetIsRelative = false;
    bool bothDirections = false; // it also pushes back

    static void Describe(platform::Fields<NoiseData>& f);
};

// A wall of rock along the back pane.
struct Background3DData : CatalogueRecord {
    platform::AssetRef<Background3DDataAddressable> background3DDataAddressable;
    float baseTopOffset = 1, baseBottomOffset = 1; // its depth before the back pane, cm
    std::vector<NoiseData> noiseData;
    float vertexCntPerCm = 2;
    platform::Asset<platform::Sprite> thumbnail;
    WaterType waterType = WaterType::Fresh;

    static void Describe(platform::Fields<Background3DData>& f);
};

} // namespace Shoalcore
