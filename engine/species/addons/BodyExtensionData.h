#pragma once

#include "engine/fish/textures/TextureData.h"
#include "engine/maths/Bezier3D.h"
#include "engine/species/TextureUVRect.h"
#include "engine/species/addons/BodyEnhancementData.h"

namespace Shoalcore {

PLATFORM_ENUM(BodyExtensionType, int32_t, None, BackFin, TailFinVert, TailFinHorz, AnalFin, PelvicFinLeft,
              PelvicFinRight_Internal, PectoralFinLeft, PectoralFinRight_Internal, Hammerhead, _TailFinMixVH_Internal,
              _TailFinMixHV_Internal, Horn, MantaMouth, AnalFinRay, AnalFinRayRight_Internal, Antenna)

// Vertical: a single sheet in the middle of the body. None: a closed shape with two surfaces.
PLATFORM_ENUM(BodyExtensionConstraint, int32_t, None, Vertical)

// The curve along which the shape of an extension is extruded.
class ExtrusionPath {
public:
    ExtrusionPath() = default;
    explicit ExtrusionPath(Bezier3D curve) : bezier(std::move(curve)) {}

    Bezier3D bezier;

    platform::Vector3 GetPointAtT(float t, BodyExtensionConstraint constraint) const;
    platform::Vector3 GetSlopeAtT(float t) const; // zero if the curve has no direction there
    bool PathShowsDown() const { return bezier.firstPoint().y < bezier.lastPoint().y; }
    // The centre of scaling is the beginning of the path or, with `caseVertTailFin`, its point nearest to the head.
    void MovePathAndScale(platform::Vector3 offset, float scale, bool caseVertTailFin);
};

// An extension of the body, such as an antenna or a fin without rays: a shape that is extruded along a path. The path
// lies at z <= 0, since only that half of the body is built and then mirrored. It begins on the body; that of a
// vertical tail fin runs from one tip of the fin to the other.
class BodyExtensionData : public BodyEnhancementData {
public:
    BodyExtensionType type = BodyExtensionType::None;
    BodyExtensionConstraint constraint = BodyExtensionConstraint::None;
    ExtrusionPath extrusionPath;
    // Distance between the body and its vertical tail fin in the texture.
    static constexpr float tailfinOffsetXInTextureView = 10;

    Bezier extrusionShape; // the shape's width in x and its thickness in y
    // These curves scale the shape along the path. Their x is in percent: of the shape's width on the left, of its
    // width on the right, and of its thickness. The y of shapeScaleY is the position on the path, from 0 to -100.
    Bezier shapeScaleXLeft, shapeScaleXRight, shapeScaleY;
    // One texture per surface, one for both, or none if the extension is painted together with the body.
    std::vector<TextureData> textureData;
    std::optional<TextureUVRect> uvRectOne, uvRectTwo;

    bool usesSideTextureData() const;
    bool isShapeClosed() const { return constraint != BodyExtensionConstraint::Vertical; }

    // The path, moved to the left and the right edge of the shape. Call RefreshPathBorders after changing
    // extrusionPath, extrusionShape or the curves that scale the shape.
    ExtrusionPath leftPathBorder, rightPathBorder;
    void RefreshPathBorders();

    // Dimension returns the size of the extension's texture. GetOffsetForSideTexView returns what to add to a point of
    // the side view to find its place in the body's texture; zero if the extension has a texture of its own.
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

    float startX_ = 1000; // from here on, a vertical tail fin replaces the body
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
