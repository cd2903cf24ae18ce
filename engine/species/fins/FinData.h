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

struct FinGrid {
    int rays = 0, steps = 0; // number of rays, and of points in each ray
};

// A soft fin: a sheet that is held by rays. In the side view, `bezier` runs from the front root along the first ray,
// around the edge and to the rear root; for tail fins, from the upper to the lower root. For pectoral fins, it lies in
// the body's cross-section at pectoralXPosition instead, with x and y in percent of the body's height there.
struct FinData {
    FinType finType = FinType::None;
    Bezier bezier;
    float tOfFirstSpine = 0, tOfLastSpine = 1;                       // where the first and the last ray end on `bezier`
    float stiffnessOfFirstSpine = 0.5f, stiffnessOfLastSpine = 0.5f; // 0 to 1
    PecFinType pecFinType = PecFinType::Default;
    float pelvicAngle = 0;                     // angle between a pelvic fin and the body's middle plane, in degrees
    float pectoralXPosition = 0;               // x of a pectoral fin's root
    bool isStatic = false;                     // never spread or folded
    bool isSoft = false;                       // stays flexible while the fish swims fast
    float maxBackAngle = 0, maxFrontAngle = 0; // how far it can be folded and spread, in degrees
    float relativeDefaultAngle = 0.5f;
    // Two curves over the rays, from the first to the last. The y of bendBezier is the share of maxBackAngle and
    // maxFrontAngle that a ray uses (0 if the curve is empty). The y of directionInterpolationBezier tells how far a
    // ray is turned from the first ray's direction to the last one's (evenly, if the curve is empty).
    Bezier bendBezier, directionInterpolationBezier;
    std::vector<TextureData> textureData;

    std::optional<TextureUVRect> uvRect;

    bool isPairedFin() const { return finType == FinType::PelvicFinL || finType == FinType::PectoralFinL; }
    bool isTailFin() const { return finType == FinType::TailFin; }
    bool isPectoralFin() const { return finType == FinType::PectoralFinL; }

    // Tells the markings that follow the fin's rays to which fin they belong.
    void PrepareAfterLoad();
    // Derives the fin's shape on `species`, whose outlines must be ready.
    void Shape(const FishConstructor& constructor, const FishData& species);
    FinGrid GridFor(const FishGeneratorConfig& config, float sizeInUnits) const;

    // The part of the fin's plane that its texture covers. Zero until Shape is called.
    platform::Vector2 uvMinPos() const { return uvMinPos_; }
    platform::Vector2 uvRange() const { return uvRange_; }
    // Outline of a pectoral fin in the cross-section of the body.
    const Bezier& pecFinBezier() const { return pecFinBezier_; }

    // Paired fins need two calls, the second with `mirroredZ` and the type of the right fin. `tPositionsSideBezier` are
    // the places where columns of the body's mesh cross its side outline, ascending.
    FinMesh FillMeshData(const FinGrid& grid, const FishConstructor& constructor, const N_FishSkinnerBase& skinner,
                         FinType builtAs, bool mirroredZ, std::span<const float> tPositionsSideBezier) const;

    static void Describe(platform::Fields<FinData>& f);

private:
    class MeshBuilder;
    void DeriveShape(const FishData& species);
    void DerivePectoralShape(const FishConstructor& constructor, const FishData& species);
    void SetPictureRange(platform::Vector2 low, platform::Vector2 high);

    const FishData* fishData_ = nullptr;                 // the species from which the following fields are derived
    float firstSpineTOnSide_ = 0, lastSpineTOnSide_ = 0; // t of the roots on the body's side outline
    platform::Vector2 firstDirVector_, lastDirVector_;
    float seamWidth_ = 0;                     // length of the line on which the rays start
    std::array<float, 3> seamSegmentWidth_{}; // its parts for tail fins: end of the back, tail, end of the belly
    float edgeWidth_ = 0, rayLength_ = 0;
    platform::Vector2 uvMinPos_, uvRange_; // the part of the fin's plane that the texture covers
    Bezier pecFinBezier_;                  // outline of a pectoral fin in the cross-section; x is the body's -z
};

} // namespace Shoalcore
