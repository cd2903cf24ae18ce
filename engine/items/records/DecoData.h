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

// Which generator makes a decoration.
// clang-format off
PLATFORM_ENUM(ProcMeshType, int, StoneARound, StoneBGrey, StoneCLava, StoneDOrange, StoneECliff, StoneFLifeRock,
              StoneGDragon, StoneHMarimo, StoneILifeRockSmall, StoneJGreyBrown, StoneKLifeRock, StoneSlate,
              WoodA = 1000, WoodB, WoodSpider, CoralBrain = 2000, CoralTube, CoralFungia, CoralD,
              AnemoneSand = 3000, AnemoneBubbleTip, AnemoneFoot, BambooGreen = 4000, BambooYellow,
              GorgoniaA = 5000, GorgoniaB, Background = 1000000)
// clang-format on

// The part of a decoration's record that doesn't depend on how the decoration is made. The record's name is the
// prototype's id; "Stones&B" is a variant of "Stones".
struct DecoBaseData : CatalogueRecord {
    float minSizeCm = 1, maxSizeCm = 10;
    DecoClass decoClasses{};
    WaterType waterType = WaterType::Fresh;
    bool placeUpright = true;
    float opensAt = -1; // rotation about y that turns its entrance to the front, in degrees; below 0: it has none
    platform::Asset<platform::Sprite> thumbnail;

    static void Describe(platform::Fields<DecoBaseData>& f);
};

// One of the meshes that a kind of decoration has for different sizes.
struct ModelledDecorationDataMesh {
    platform::Asset<RecipeMesh> mesh;
    float usedUntilSizeCm = 0; // for decorations smaller than this; the last mesh is for all others

    static void Describe(platform::Fields<ModelledDecorationDataMesh>& f);
};

// The meshes (of length 1) and textures of a DecoModelledData; loaded on demand.
struct DecoModelledDataAddressable : platform::Record {
    std::vector<ModelledDecorationDataMesh> meshData;
    platform::Asset<RecipeMesh> colliderMg; // only its hulls are used
    platform::Asset<platform::Texture2D> mainTexture, normalTexture;

    static void Describe(platform::Fields<DecoModelledDataAddressable>& f);
};

// A kind of decoration whose meshes come from .mesh files: unlike those of DecoProceduralData, they don't depend on the
// seed.
struct DecoModelledData : DecoBaseData {
    platform::AssetRef<DecoModelledDataAddressable> decoModelledDataAddressable;
    bool canBeOvergrownByAlgae = true, canBeOvergrownByScattered = true;
    // Factor for the density of carpets on the decoration; unused so far.
    float scatteredDensityMultiplier = 1;
    float massMuliplier = 0.5f; // g per cm³, as if it were a cube of its size
    float seeThrough = 0;
    float reflection = 0; // gloss of glazes and metal: share of its surroundings that it reflects
    // For meshes without texture coordinates: the length that the projected texture covers, as a multiple of the
    // decoration's size. 0: 7 cm
    float pictureSize = 0;
    bool cutout = false;                          // drawn like leaves, with holes in the texture
    const ScatteredData* scatteredData = nullptr; // the carpet that grows where its mesh is painted red

    static void Describe(platform::Fields<DecoModelledData>& f);
};

struct DecoPlantData : DecoBaseData {
    const QVPlantEditor::PlantDefinition* plantDefinition = nullptr;
    platform::AssetRef<QVPlantEditor::PlantTextures> plantTexturesAddressable;
    float ecoMassMult = 0.01f; // unused so far

    static void Describe(platform::Fields<DecoPlantData>& f);
};

// A kind of decoration whose mesh is generated: each seed gives another shape.
struct DecoProceduralData : DecoBaseData {
    ProcMeshType meshType = ProcMeshType::StoneARound;
    std::vector<platform::AssetRef<DecorationMaterialDefinition>> materialDefinitionReferences; // the seed chooses one
    bool canBeOvergrownByAlgae = true, canBeOvergrownByScattered = true;

    static void Describe(platform::Fields<DecoProceduralData>& f);
};

} // namespace Shoalcore
