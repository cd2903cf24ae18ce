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

// A species of fish. x runs along the body from the snout (0) to the end of the tail (100), y towards the belly.
// Call PrepareAfterLoad before you use a species; further calls cost nothing.
class FishData : public CatalogueRecord, public kt7::Shared, public ITexFillLibrary {
public:
    FishData();
    ~FishData() override;
    FishData(const FishData&) = delete; // fins and add-ons point back to it
    FishData& operator=(const FishData&) = delete;

    std::string xBreedId; // abbreviation in the names of hybrids
    FishClass fishClass = FishClass::None;
    WaterType waterType{}; // flags
    EcoData ecoData;
    Location location{};             // flags
    LocationDetail locationDetail{}; // flags
    bool canBePersisted = true;
    float realSizeInCm = 10; // of an adult
    std::string nameScience, nameEnglish;
    std::string linkFishbaseId, linkWikipediaId, linkFishipediaId;

    // bezierSide runs from the lower end of the tail along the belly to the snout at (0, 0), and along the back to the
    // upper end of the tail. bezierTop runs from the tail to the snout; its y is half the width.
    Bezier bezierSide, bezierTop;
    std::vector<FrontBezierData> bezierDataFront; // by ascending position, at least one
    BellyData bellyData;
    RayParameters rayParameters;

    // Nothing uses swimFrequency and neckRaiseAngle so far.
    bool useRayStyleAnimation = false; // swims with wing beats, like a ray
    bool isBackSwimmer = false;
    float swimFrequency = 2, maxSwimAmplitude = 1, swimWaveLength = 100, neckRaiseAngle = 0;
    // Number of bones in the spine. Antennae have this number per 100 units of their length, but at least 3.
    int spineBoneCount = 6;
    float skullEndX = 30, bodyRotateCenterX = 66;
    RagdollData ragdollData;
    // Strength of each behaviour: 0 to 1, for shoalBehaviour up to 2. Nothing uses hideBehaviour so far.
    float shoalBehaviour = 0, attackBehaviour = 0, agileBehaviour = 0, nibbleBehaviour = 0, hideBehaviour = 0,
          roamingBehaviour = 0, anemoningBehaviour = 0, bottomBehaviour = 0;

    // useMouthTopData and useGillTopData choose the form of mouth and gills; ValidateAndRepairData deletes the other
    // form's data.
    std::vector<FinData> finData, pectoralFinData;
    std::vector<BodyExtensionData> extensionData;
    BodyEyeData eyeData;
    bool useMouthTopData = false, useGillTopData = false;
    std::optional<BodyMouthData> mouthData;
    std::optional<BodyMouthTopData> mouthTopData;
    std::optional<BodyGillData> gillData;
    std::optional<BodyGillTopData> gillTopData;
    std::vector<ToothData> upperToothData, lowerToothData; // only the first element is used
    platform::Color toothBaseColor = platform::Black, toothTipColor = platform::White;

    TextureData textureData, innerMouthTextureData, innerGillTextureData;
    TextureLayer noiseTextureData, scaleTextureData, autoEyeTextureData, autoPectoralFinTextureData,
        autoUpperLipTextureData, autoLowerLipTextureData;
    ScaleTexture scaleTexture1, scaleTexture2;
    std::vector<TexFill> fillPatterns;
    // How many of the first fillPatterns a hybrid may replace by similar ones of its other parent.
    int numBaseFillPatterns = 1;
    float seeThrough = 0;

    void PrepareAfterLoad();
    bool IsLoaded() const { return isLoaded_; }
    void ValidateAndRepairData();
    // Updates combinedFinData, hammerheadExtension and the list of textures. Call it after fins, extensions or their
    // textures have been added or removed.
    void CollectParts();
    void RefreshCalculatedProperties(); // updates the lines that enclose the jaws
    void CalcBodyCircumference();

    const std::vector<FinData*>& combinedFinData() const { return combinedFinData_; } // pectoral fins last
    bool hasSoftFins() const { return !combinedFinData_.empty(); }
    std::vector<FinData*> GetFinDataWithType(int finTypes) const; // flags of FinType
    std::vector<BodyExtensionData*> GetBodyExtensionDatasWithType(BodyExtensionType type);
    BodyExtensionData* hammerheadExtension() const { return hammerheadExtension_; }
    bool isHammerhead() const { return hammerheadExtension_ != nullptr; }
    BodyEnhancementData& mouth(); // the form in use: mouthData or mouthTopData
    BodyGills& gills();
    bool useGillData() const; // whether the gills can open
    std::optional<TextureUVRect>& mouthUvRect();
    std::optional<TextureUVRect>& gillUvRect();

    bool isSuckingPleco() const { return ecoData.behaviourType == EcoBehaviourType::Sucker; }
    bool useWhaleStyleAnimation() const; // has a horizontal tail fin and moves it up and down

    int fillPatternCount() const { return static_cast<int>(fillPatterns.size()); }
    const TexFill* GetFillPattern(int idx) const override;
    // Returns the species' own fills in the colours of a single creature. Fills whose colours vary draw random numbers,
    // so another order of the list gives other colours.
    std::vector<TexFill> PrepareFillPatternsForRendering(SeededRandom& random) const;

    // The unrolled skin is maxBodyLengthCircumference long and maxBodyCircumference high.
    bool useTopTextureProjection() const; // if more than twice as wide as high: the skin is painted from above
    float maxBodyLengthCircumference() const { return maxBodyLengthCircumference_; }
    float maxBodyLengthCircumferencePlusVertTail() const { return maxBodyLengthCircumferencePlusVertTail_; }
    float maxBodyCircumference() const { return maxBodyCircumference_; }
    float BodyHeightToWidthRatio() const { return bezierSide.dimension().y / 100; }
    float GetApproxMass(float lengthInCm) const; // in grams
    float SpineYPosition() const;                // in the frame of the mesh, where y points up
    platform::Box GetRendererBounds(float scale, platform::Vector3 offset) const;
    // Returns the area that the picture for placing stickers shows, in percent of the length. y points up and is 0 at
    // the spine; for flat fish, which are seen from above, it is 0 in the middle of the body.
    platform::Rect GetRectForThumb() const;

    // Stickers are drawn into a texture of their own: the creature's side view or, if it is flat, the view from above.
    float OverlayOvAspect() const { return overlay_.width / overlay_.height; }
    platform::Vector2 GetOverlayUv(platform::Vector3 vertex) const;
    platform::Vector2 GetOverlayUv(platform::Vector3 vertex, float scale, platform::Vector3 offset) const;
    static constexpr platform::Vector2 NoOverlayUv{}; // for vertices without stickers

    // Set by PrepareAfterLoad: the body's place in the texture atlas, and the number of parts there.
    std::optional<TextureUVRect> uvRect;
    int textureRectCount = 0;

    static void Describe(platform::Fields<FishData>& f);

private:
    platform::Rect SideViewExtent() const; // with fins and extensions; of flat fish: x and z, from above

    bool isLoaded_ = false;
    std::vector<FinData*> combinedFinData_;
    BodyExtensionData* hammerheadExtension_ = nullptr;
    std::vector<TextureData*> allTextureDatas_;
    float maxBodyCircumference_ = 0, maxBodyLengthCircumference_ = 0, maxBodyLengthCircumferencePlusVertTail_ = 0;
    platform::Rect overlay_;
};

// Returns a pointer that keeps a hybrid alive. Species from content files are never destroyed.
std::shared_ptr<FishData> HoldSpecies(FishData& species);

} // namespace Shoalcore
