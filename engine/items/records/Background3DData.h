#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/contract/animals/CreatureEnums.h"
#include "platform/base/NamedEnum.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

#include <vector>

namespace Shoalcore {

// Whorley noise looks like cells; 2x and 3x are two and three times as steep.
PLATFORM_ENUM(NoiseType, int, Simplex, Whorley, Whorley2x, Whorley3x)

// The textures of a rock wall and how they are mixed; loaded on demand. Noise scales are frequencies per cm or, if
// relative, per width of the tank.
struct Background3DDataAddressable : platform::Record {
    platform::Asset<platform::Texture2D> baseTextureA, normalTextureA, baseTextureB, normalTextureB;
    float uvCntPerCmTexA = 0.05f, uvCntPerCmTexB = 0.05f; // repeats per cm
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

// A layer of noise that pulls the rock forward or, with `bothDirections`, also pushes it back.
struct NoiseData {
    NoiseType noiseType = NoiseType::Simplex;
    float topScale = 0.1f, bottomScale = 0.1f;
    bool scaleIsRelative = false;
    float topOffset = 1, bottomOffset = 1; // cm or, if relative, times the smaller of the tank's depth and height
    bool offsetIsRelative = false;
    bool bothDirections = false;

    static void Describe(platform::Fields<NoiseData>& f);
};

// A wall of rock along the back pane.
struct Background3DData : CatalogueRecord {
    platform::AssetRef<Background3DDataAddressable> background3DDataAddressable;
    float baseTopOffset = 1, baseBottomOffset = 1; // how far it stands out from the back pane, cm
    std::vector<NoiseData> noiseData;
    float vertexCntPerCm = 2;
    platform::Asset<platform::Sprite> thumbnail;
    WaterType waterType = WaterType::Fresh;

    static void Describe(platform::Fields<Background3DData>& f);
};

} // namespace Shoalcore
