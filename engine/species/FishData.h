#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/base/Shared.h"
#include "engine/base/CatalogueRecord.h"
#include "engine/contract/animals/RagdollData.h"
#include "engine/fish/textures/ScaleTexture.h"
#include "engine/fish/textures/TexFill.h"
#include "engine/fish/textures/TextureLayer.h"
#include "engine/species/BodyShape.h"
#include "engine/species/EcoData.h"
#include "engine/species/ITexFillLibrary.h"
#include "engine/species/SpeciesEnums.h"
#include "engine/species/addons/BodyExtensionData.h"
#include "engine/species/addons/BodyEyeData.h"
#include "engine/species/addons/BodyGillData.h"
#include "engine/species/addons/BodyGillTopData.h"
#include "engine/species/addons/BodyMouthData.h"
#include "engine/species/addons/BodyMouthTopData.h"
#include "engine/species/addons/ToothData.h"
#include "engine/species/fins/FinData.h"

namespace Shoalcore {

// A species of fish: everything that its bodies, looks and behaviour are made of. Along the body counts x from the
// snout, 0, to the tail's end, 100; seen from the side y grows towards the belly. Crossbreeds are made at run time.
//
// Whoever uses one calls PrepareAfterLoad first, which costs nothing the second time. From then on bodies are built of
// it without changing it.
class FishData : public CatalogueRecord, public kt7::Shared, public ITexFillLibrary {
public:
    FishData();
    ~FishData() override;
    FishData(const FishData&) = delete; // fins and add-ons point back to it
    FishData& operator=(const FishData&) = delete;

    std::string xBreedId; // letters that name it within the name of a crossbreed
    FishClass fishClass = FishClass::None;
    WaterType waterType{}; // flags
    EcoData ecoData;
    Location location{};             // flags
    LocationDetail locationDetail{}; // flags
    bool canBePersisted = true;
    float realSizeInCm = 10; // of a grown one
    std::string nameScience, nameEnglish;
    std::string linkFishbaseId, linkWikipediaId, linkFishipediaId;

    // Outlines. From the side: from the lower end of the tail along the belly to the snout at (0, 0), and along the
    // back. From above: from the tail to the snout, as the half width.
    Bezier bezierSide, bezierTop;
    std::vector<FrontBezierData> bezierDataFront; // by ascending position, at least one
    BellyData bellyData;
    RayParameters rayParameters;

    // Movement.
    bool useRayStyleAnimation = false; // beats its wings
    bool isBackSwimmer = false;
    float swimFrequency = 2, maxSwimAmplitude = 1, swimWaveLength = 100, neckRaiseAngle = 0;
    int spineBoneCount = 6; // of antennae
    float skullEndX = 30, bodyRotateCenterX = 66;
    RagdollData ragdollData;
    // How much it does so, 0 to 1.
    float shoalBehaviour = 0, attackBehaviour = 0, agileBehaviour = 0, nibbleBehaviour = 0, hideBehaviour = 0,
          roamingBehaviour = 0, anemoningBehaviour = 0, bottomBehaviour = 0;

    // Parts. Of mouth and gills the flags choose the form; preparation drops the other.
    std::vector<FinData> finData, pectoralFinData;
    std::vector<BodyExtensionData> extensionData;
    BodyEyeData eyeData;
    bool useMouthTopData = false, useGillTopData = false;
    std::optional<BodyMouthData> mouthData;
    std::optional<BodyMouthTopData> mouthTopData;
    std::optional<BodyGillData> gillData;
    std::optional<BodyGillTopData> gillTopData;
    std::vector<ToothData> upperToothData, lowerToothData; // the first one of each jaw counts
    platform::Color toothBaseColor = platform::Black, toothTipColor = platform::White;

    // Looks.
    TextureData textureData, innerMouthTextureData, innerGillTextureData;
    TextureLayer noiseTextureData, scaleTextureData, autoEyeTextureData, autoPectoralFinTextureData,
        autoUpperLipTextureData, autoLowerLipTextureData;
    ScaleTexture scaleTexture1, scaleTexture2;
    std::vector<TexFill> fillPatterns;
    int numBaseFillPatterns = 1; // the first fills, whose colours crossbreeds exchange
    float seeThrough = 0;

    // Validates, repairs and measures, then lays out the texture atlas.
    void PrepareAfterLoad();
    bool IsLoaded() const { return isLoaded_; }
    void ValidateAndRepairData();
    // What is collected below; anew whenever fins, extensions or their textures have changed.
    void CollectParts();
    void RefreshCalculatedProperties(); // the lines of the mouth
    void CalcBodyCircumference();

    // Parts, collected.
    const std::vector<FinData*>& combinedFinData() const { return combinedFinData_; } // pectoral fins last
    bool hasSoftFins() const { return !combinedFinData_.empty(); }
    std::vector<FinData*> GetFinDataWithType(int finTypes) const; // flags of FinType
    std::vector<BodyExtensionData*> GetBodyExtensionDatasWithType(BodyExtensionType type);
    BodyExtensionData* hammerheadExtension() const { return hammerheadExtension_; }
    bool isHammerhead() const { return hammerheadExtension_ != nullptr; }
    BodyEnhancementData& mouth(); // the form in use
    BodyGills& gills();
    bool useGillData() const; // they can open
    std::optional<TextureUVRect>& mouthUvRect();
    std::optional<TextureUVRect>& gillUvRect();

    bool isSuckingPleco() const { return ecoData.behaviourType == EcoBehaviourType::Sucker; }
    bool useWhaleStyleAnimation() const; // beats a level tail

    // Fills.
    int fillPatternCount() const { return static_cast<int>(fillPatterns.size()); }
    const TexFill* GetFillPattern(int idx) const override;
    // The own ones in the colours of one creature: each draws, in their order.
    std::vector<TexFill> PrepareFillPatternsForRendering(SeededRandom& random) const;

    // Measures. The skin, laid flat, is that long and that high.
    bool useTopTextureProjection() const; // wider than high: its skin is painted from above
    float maxBodyLengthCircumference() const { return maxBodyLengthCircumference_; }
    float maxBodyLengthCircumferencePlusVertTail() const { return maxBodyLengthCircumferencePlusVertTail_; }
    float maxBodyCircumference() const { return maxBodyCircumference_; }
    float BodyHeightToWidthRatio() const { return bezierSide.dimension().y / 100; }
    float GetApproxMass(float lengthInCm) const; // in grams
    float SpineYPosition() const;                // in the mesh, whose y points upwards
    platform::Box GetRendererBounds(float scale, platform::Vector3 offset) const;
    platform::Rect GetRectForThumb() const;

    // The picture of its stickers covers the creature seen from the side.
    float OverlayOvAspect() const { return overlay_.width / overlay_.height; }
    platform::Vector2 GetOverlayUv(platform::Vector3 vertex) const;
    platform::Vector2 GetOverlayUv(platform::Vector3 vertex, float scale, platform::Vector3 offset) const;
    static constexpr platform::Vector2 NoOverlayUv{}; // without stickers

    // Where the body lies in the texture atlas, once it is laid out, and how many parts lie there.
    std::optional<TextureUVRect> uvRect;
    int textureRectCount = 0;

    static void Describe(platform::Fields<FishData>& f);

private:
    platform::Rect SideViewExtent() const; // fins and extensions included

    bool isLoaded_ = false;
    std::vector<FinData*> combinedFinData_;
    BodyExtensionData* hammerheadExtension_ = nullptr;
    std::vector<TextureData*> allTextureDatas_;
    float maxBodyCircumference_ = 0, maxBodyLengthCircumference_ = 0, maxBodyLengthCircumferencePlusVertTail_ = 0;
    platform::Rect overlay_;
};

// Keeps a species for as long as it is needed: a crossbreed ends with its last holder, authored ones stay.
std::shared_ptr<FishData> HoldSpecies(FishData& species);

} // namespace Shoalcore
