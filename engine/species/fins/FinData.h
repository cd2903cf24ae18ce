#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/fish/textures/TextureData.h"
#include "engine/maths/Bezier.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/fins/FinMesh.h"

namespace Shoalcore {

class FishConstructor;
class FishData;
struct FishGeneratorConfig;
class N_FishSkinnerBase;

PLATFORM_ENUM(PecFinType, int32_t, Default, LionFish)

// How a fin is built for a creature of some size.
struct FinGrid {
    int rays = 0, steps = 0; // points of each ray
};

// A soft fin: a sheet held by rays. Its outline runs from the front root along the first ray, round the edge, to the
// rear root, seen from the side; that of a tail fin from the upper root to the lower one. A pectoral fin counts y in
// percent of the body's height at its place.
struct FinData {
    FinType finType = FinType::None;
    Bezier bezier;
    float tOfFirstSpine = 0, tOfLastSpine = 1; // where the first and the last ray end on the outline
    float stiffnessOfFirstSpine = 0.5f, stiffnessOfLastSpine = 0.5f; // 0 to 1
    PecFinType pecFinType = PecFinType::Default;
    float pelvicAngle = 0;                     // how far a pelvic fin stands off the body's middle, in degrees
    float pectoralXPosition = 0;               // where along the body
    bool isStatic = false;                     // is never spread or folded
    bool isSoft = false;                       // hangs like a veil
    float maxBackAngle = 0, maxFrontAngle = 0; // how far it can be folded and spread, in degrees
    float relativeDefaultAngle = 0.5f;
    // Along the fin, ray by ray: how much of these angles it takes, and how its direction goes from the first ray's to
    // the last one's. Both may be empty.
    Bezier bendBezier, directionInterpolationBezier;
    std::vector<TextureData> textureData;

    std::optional<TextureUVRect> uvRect;

    bool isPairedFin() const { return finType == FinType::PelvicFinL || finType == FinType::PectoralFinL; }
    bool isTailFin() const { return finType == FinType::TailFin; }
    bool isPectoralFin() const { return finType == FinType::PectoralFinL; }

    // Ties the markings along its rays to it.
    void PrepareAfterLoad();
    // Its shape on a species, whose outlines are ready.
    void Shape(const FishConstructor& constructor, const FishData& species);
    FinGrid GridFor(const FishGeneratorConfig& config, float sizeInUnits) const;

    // What its picture shows of the fin's plane, once it has its shape; no range before.
    platform::Vector2 uvMinPos() const { return uvMinPos_; }
    platform::Vector2 uvRange() const { return uvRange_; }
    const Bezier& pecFinBezier() const { return pecFinBezier_; }

    // A paired fin is built twice, the second time mirrored and with the type of the right one. The places are those
    // where the columns of the body's mesh cross its side outline, ascending.
    FinMesh FillMeshData(const FinGrid& grid, const FishConstructor& constructor, const N_FishSkinnerBase& skinner,
                         FinType builtAs, bool mirroredZ, std::span<const float> tPositionsSideBezier) const;

    static void Describe(platform::Fields<FinData>& f);

private:
    class MeshBuilder;
    void DeriveShape(const FishData& species);
    void DerivePectoralShape(const FishConstructor& constructor, const FishData& species);
    void SetPictureRange(platform::Vector2 low, platform::Vector2 high);

    const FishData* fishData_ = nullptr;                 // of which the following was derived
    float firstSpineTOnSide_ = 0, lastSpineTOnSide_ = 0; // the roots on the body's side outline
    platform::Vector2 firstDirVector_, lastDirVector_;
    float seamWidth_ = 0;                     // length of the line from which the rays start
    std::array<float, 3> seamSegmentWidth_{}; // its pieces: down the end of the back, the tail, and of the belly
    float edgeWidth_ = 0, rayLength_ = 0;
    platform::Vector2 uvMinPos_, uvRange_; // what the picture shows
    Bezier pecFinBezier_;                  // the outline across the body, in -z and y
};

} // namespace Shoalcore
