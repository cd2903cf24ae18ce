#pragma once

#include "engine/fish/textures/TextureData.h"
#include "engine/maths/Bezier3D.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/addons/BodyEnhancementData.h"

namespace Shoalcore {

PLATFORM_ENUM(BodyExtensionType, int32_t, None, BackFin, TailFinVert, TailFinHorz, AnalFin, PelvicFinLeft,
              PelvicFinRight_Internal, PectoralFinLeft, PectoralFinRight_Internal, Hammerhead, _TailFinMixVH_Internal,
              _TailFinMixHV_Internal, Horn, MantaMouth, AnalFinRay, AnalFinRayRight_Internal, Antenna)

// Vertical: a single sheet in the middle of the body. Others have two surfaces.
PLATFORM_ENUM(BodyExtensionConstraint, int32_t, None, Vertical)

// The way along which something grows out of the body.
class ExtrusionPath {
public:
    ExtrusionPath() = default;
    explicit ExtrusionPath(Bezier3D curve) : bezier(std::move(curve)) {}

    Bezier3D bezier;

    platform::Vector3 GetPointAtT(float t, BodyExtensionConstraint constraint) const;
    platform::Vector3 GetSlopeAtT(float t) const; // zero where it has no direction
    bool PathShowsDown() const { return bezier.firstPoint().y < bezier.lastPoint().y; }
    // About its beginning, or the point nearest to the head.
    void MovePathAndScale(platform::Vector3 offset, float scale, bool caseVertTailFin);
};

// What grows out of the body: a shape drawn along a path that begins there, on the side of negative z.
class BodyExtensionData : public BodyEnhancementData {
public:
    BodyExtensionType type = BodyExtensionType::None;
    BodyExtensionConstraint constraint = BodyExtensionConstraint::None;
    ExtrusionPath extrusionPath;
    static constexpr float tailfinOffsetXInTextureView = 10; // from the body to a vertical tail, where it is painted

    Bezier extrusionShape; // its width in x and its thickness in y
    // Along the path, as x, in percent of the shape: to the left, to the right, and how thick. The last one counts the
    // path in y, from 0 to -100.
    Bezier shapeScaleXLeft, shapeScaleXRight, shapeScaleY;
    std::vector<TextureData> textureData; // one for each surface, one for both, or none: the skin of the body
    std::optional<TextureUVRect> uvRectOne, uvRectTwo;

    bool usesSideTextureData() const;
    bool isShapeClosed() const { return constraint != BodyExtensionConstraint::Vertical; }

    // The path moved to both edges of the shape. Follows the curves above by RefreshPathBorders.
    ExtrusionPath leftPathBorder, rightPathBorder;
    void RefreshPathBorders();

    // Its place in the pictures of the body.
    platform::Vector2 Dimension() const;
    platform::Vector2 GetOffsetForSideTexView(const FishData& fData) const;

    float StartX() const override { return startX_; }
    float EndX() const override { return -1000; }
    std::optional<HoleRange> GetTPositions(float xPos) const override;
    bool AffectsXPosition(float xPos) const override;
    std::vector<float> GetAllXPositions() const override;
    void ValidateAndRepairData(FishData& parent) override;
    void Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent) override;
    void AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) override;

    static void Describe(platform::Fields<BodyExtensionData>& f);

private:
    class Builder;

    float startX_ = 1000; // from here on a vertical tail stands in for the body
    int pathStepCount_ = 0, shapeStepCount_ = 0;
};

} // namespace Shoalcore

template <>
struct platform::FieldKind<Shoalcore::ExtrusionPath> {
    static void Read(const Json& json, Shoalcore::ExtrusionPath& value, FieldReader& reader) {
        FieldKind<Shoalcore::Bezier3D>::Read(json, value.bezier, reader);
    }
    static Json Write(const Shoalcore::ExtrusionPath& value, const Shoalcore::ExtrusionPath& usual) {
        return FieldKind<Shoalcore::Bezier3D>::Write(value.bezier, usual.bezier);
    }
};
