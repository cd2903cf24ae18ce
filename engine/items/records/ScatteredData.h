#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/contract/animals/CreatureEnums.h"
#include "platform/base/NamedEnum.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Sprite.h"

#include <vector>

namespace Shoalcore {

// How the instances of a carpet are built. Types from 10000 on are parts of decorations, such as the tentacles of
// anemones.
PLATFORM_ENUM(ScatteredType, int, Caulerpa, MRCoral, Xenia, Hairgrass, DwarfBabyTears, JavaMoss, Barnacle, RockBright,
              RockDark, JavaFern, Vallisneria, Cabomba, MiscMoss, SeaweedA, SeaweedB, SeaweedC, SeaweedD, FanCoral,
              Pinecone, ShellA, SpecialAnemoneSand = 10000, SpecialFungiaCoral, SpecialMarimo, SpecialAnemoneBubbleTip,
              SpecialAnemoneSun)
// clang-format on

// A kind of carpet: small plants, moss, corals, shells, stones, or a part of decorations, such as tentacles.
struct ScatteredData : CatalogueRecord {
    ScatteredType scatteredType = ScatteredType::Hairgrass;
    platform::Asset<platform::Sprite> thumbnail;
    platform::Color32 thumbBgColor{255, 255, 255};
    platform::Asset<platform::Material> material;        // each CarpetCrowd draws with a copy
    std::vector<platform::Asset<platform::Mesh>> meshes; // for types that MeshInstances builds; about 1 long
    float maxDistortion = 0, maxTurbulence = 0;          // cm: random offset; movement in the strongest current
    bool hidden = false;                                 // the player can't choose it
    bool justGravel = false;                             // the brush doesn't paint it on decorations

    float minSize = 1, maxSize = 2;                                  // of an instance, cm
    float minDensity = 1, maxDensity = 2;                            // roots on a square as large as an instance
    platform::Color colorA{1, 1, 1, 1}, colorB{0.5f, 0.5f, 0.5f, 1}; // each instance has a mixture of both

    bool castShadow = false, receiveShadow = true;
    bool isAnemoneTarget = false;                                                   // for fish that live in anemones
    bool receivesCoralSress = false, receivesPlantSress = false, canVanish = false; // whether bad water removes it
    WaterType waterType = WaterType::Fresh;
    int drawOrder = 0; // kinds with lower numbers grow first and take room from the others

    // Return the limits for the number of roots per cm², for instances of this size in cm.
    float MinDensityAtSize(float size) const { return minDensity / (size * size); }
    float MaxDensityAtSize(float size) const { return maxDensity / (size * size); }

    static void Describe(platform::Fields<ScatteredData>& f);
};

} // namespace Shoalcore
