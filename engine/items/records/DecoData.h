#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/base/MeshRecipe.h"
#include "engine/contract/animals/CreatureEnums.h"
#include "engine/contract/scene/SceneEnums.h"
#include "platform/base/NamedEnum.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

#include <string>
#include <vector>

namespace QVPlantEditor {
struct PlantDefinition;
struct PlantTextures;
} // namespace QVPlantEditor

namespace Shoalcore {

struct DecorationMaterialDefinition;
struct ScatteredData;

// Which generator makes a decoration. The numbers are stored.
// clang-format off
PLATFORM_ENUM(ProcMeshType, int, StoneARound, StoneBGrey, StoneCLava, StoneDOrange, StoneECliff, StoneFLifeRock,
              StoneGDragon, StoneHMarimo, StoneILifeRockSmall, StoneJGreyBrown, StoneKLifeRock, StoneSlate,
              WoodA = 1000, WoodB, WoodSpider, CoralBrain = 2000, CoralTube, CoralFungia, CoralD,
              AnemoneSand = 3000, AnemoneBubbleTip, AnemoneFoot, BambooGreen = 4000, BambooYellow,
              GorgoniaA = 5000, GorgoniaB, Background = 1000000)
// clang-format on

// What the catalogue says of a decoration. Its name is the prototype's id; "Stones&B" is a variant of "Stones".
struct DecoBaseData : CatalogueRecord {
    float minSizeCm = 1, maxSizeCm = 10;
    DecoClass decoClasses{};
    WaterType waterType = WaterType::Fresh;
    bool placeUpright = true;
    float opensAt = -1; // degrees about y at which one looks into it from the front; below 0: it has no entrance
    platform::Asset<platform::Sprite> thumbnail;

    static void Describe(platform::Fields<DecoBaseData>& f);
};

// One of the meshes that a kind has for different sizes.
struct ModelledDecorationDataMesh {
    platform::Asset<RecipeMesh> mesh;
    float usedUntilSizeCm = 0; // by smaller ones; the last mesh by all others

    static void Describe(platform::Fields<ModelledDecorationDataMesh>& f);
};

// Meshes, as long as their decoration's size 1, and pictures, loaded on demand.
struct DecoModelledDataAddressable : platform::Record {
    std::vector<ModelledDecorationDataMesh> meshData;
    platform::Asset<RecipeMesh> colliderMg; // its hulls
    platform::Asset<platform::Texture2D> mainTexture, normalTexture;

    static void Describe(platform::Fields<DecoModelledDataAddressable>& f);
};

// A kind whose mesh was modelled by hand.
struct DecoModelledData : DecoBaseData {
    platform::AssetRef<DecoModelledDataAddressable> decoModelledDataAddressable;
    bool canBeOvergrownByAlgae = true, canBeOvergrownByScattered = true;
    float scatteredDensityMultiplier = 1;
    float massMuliplier = 0.5f; // g per cm³ of its size
    float seeThrough = 0;
    float pictureSize = 0;                        // in sizes, of one that goes through it; 0: 7 cm
    bool cutout = false;                          // drawn like leaves
    const ScatteredData* scatteredData = nullptr; // the carpet where its mesh is painted red

    static void Describe(platform::Fields<DecoModelledData>& f);
};

// A kind of plant, which grows from its definition.
struct DecoPlantData : DecoBaseData {
    const QVPlantEditor::PlantDefinition* plantDefinition = nullptr;
    platform::AssetRef<QVPlantEditor::PlantTextures> plantTexturesAddressable;
    float ecoMassMult = 0.01f; // g per cm³ of its size

    static void Describe(platform::Fields<DecoPlantData>& f);
};

// A kind whose mesh is made by a generator, anew for each seed.
struct DecoProceduralData : DecoBaseData {
    ProcMeshType meshType = ProcMeshType::StoneARound;
    std::vector<platform::AssetRef<DecorationMaterialDefinition>> materialDefinitionReferences; // by seed
    bool canBeOvergrownByAlgae = true, canBeOvergrownByScattered = true;

    static void Describe(platform::Fields<DecoProceduralData>& f);
};

} // namespace Shoalcore
