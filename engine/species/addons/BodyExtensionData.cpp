#include "engine/species/addons/BodyExtensionData.h"

#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

namespace Shoalcore {

using platform::Vector2, platform::Vector3;

Vector3 ExtrusionPath::GetPointAtT(float t, BodyExtensionConstraint constraint) const {
    Vector3 point = bezier.GetBezierPointAtPosition(t);
    if (constraint == BodyExtensionConstraint::Vertical) point.z = 0;
    return point;
}

Vector3 ExtrusionPath::GetSlopeAtT(float t) const { return bezier.GetBezierDerivatePointAtPosition(t).Normalized(); }

void ExtrusionPath::MovePathAndScale(Vector3 offset, float scale, bool caseVertTailFin) {
    const Vector3 pivot = caseVertTailFin ? bezier.minXPosition() : bezier.firstPoint();
    std::vector<Vector3> points = bezier.points();
    for (Vector3& point : points) point = pivot + offset + (point - pivot) * scale;
    bezier.SetPoints(std::move(points));
}

void BodyExtensionData::Describe(platform::Fields<BodyExtensionData>& f) {
    f("type", &BodyExtensionData::type);
    f("constraint", &BodyExtensionData::constraint);
    f("extrusionPath", &BodyExtensionData::extrusionPath);
    f("extrusionShape", &BodyExtensionData::extrusionShape);
    f("shapeScaleXLeft", &BodyExtensionData::shapeScaleXLeft);
    f("shapeScaleXRight", &BodyExtensionData::shapeScaleXRight);
    f("shapeScaleY", &BodyExtensionData::shapeScaleY);
    f("textureData", &BodyExtensionData::textureData);
}

bool BodyExtensionData::usesSideTextureData() const {
    return type == BodyExtensionType::BackFin || type == BodyExtensionType::TailFinVert ||
           type == BodyExtensionType::AnalFin;
}

void BodyExtensionData::RefreshPathBorders() {
    // Aside of the path by the width of the shape.
    const auto border = [this](const Bezier& scale, float width) {
        std::vector<Vector3> points = extrusionPath.bezier.points();
        for (size_t i = 0; i < points.size(); ++i) {
            const float share = static_cast<float>(i) / static_cast<float>(points.size() - 1);
            points[i] += extrusionPath.bezier.GetNormalAtPosition(share) *
                         (scale.GetBezierPointAtPosition(share).x * width * 0.01f);
        }
        return ExtrusionPath(Bezier3D(std::move(points)));
    };
    leftPathBorder = border(shapeScaleXLeft, extrusionShape.minPosition().x);
    rightPathBorder = border(shapeScaleXRight, extrusionShape.maxPosition().x);
}

Vector2 BodyExtensionData::Dimension() const {
    const Bezier3D &left = leftPathBorder.bezier, &right = rightPathBorder.bezier;
    const Vector3 size =
        platform::Max(left.maxPosition(), right.maxPosition()) - platform::Min(left.minPosition(), right.minPosition());
    return {size.x, usesSideTextureData() ? size.y : std::sqrt(size.z * size.z + size.y * size.y)};
}

Vector2 BodyExtensionData::GetOffsetForSideTexView(const FishData& fData) const {
    if (!usesSideTextureData()) return {};
    const Bezier3D& path = extrusionPath.bezier;
    if (type == BodyExtensionType::TailFinVert) {
        const Vector3 root = path.minXPosition();
        return {fData.maxBodyLengthCircumference() + tailfinOffsetXInTextureView - root.x,
                fData.maxBodyCircumference() * 0.5f - root.y};
    }
    const Bezier3D &left = leftPathBorder.bezier, &right = rightPathBorder.bezier;
    return {path.firstPoint().x * (fData.maxBodyLengthCircumference() / 100 - 1),
            extrusionPath.PathShowsDown()
                ? fData.maxBodyCircumference() - platform::Min(left.minPosition().y, right.minPosition().y)
                : -platform::Max(left.maxPosition().y, right.maxPosition().y)};
}

void BodyExtensionData::ValidateAndRepairData(FishData& parent) {
    BodyEnhancementData::ValidateAndRepairData(parent);
    RefreshPathBorders();
    if (usesSideTextureData()) {
        textureData.clear();
    } else if (textureData.empty()) {
        textureData.emplace_back().SetType(TextureDataType::Extension);
    } else if (!isShapeClosed()) {
        textureData.resize(1);
    }
}

bool BodyExtensionData::AffectsXPosition(float xPos) const {
    return type == BodyExtensionType::TailFinVert && (xPos >= startX_ || ShcHelper::IsClose(xPos, startX_));
}

std::optional<HoleRange> BodyExtensionData::GetTPositions(float xPos) const {
    if (platform::NearlyEqual(xPos, startX_)) return HoleRange{0, 1};
    if (startX_ < xPos) return HoleRange{-1, 2};
    return {};
}

std::vector<float> BodyExtensionData::GetAllXPositions() const {
    if (startX_ < 100) return {startX_};
    return {};
}

void BodyExtensionData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config,
                             FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
}
void BodyExtensionData::AddVerticesAndTriangles(MeshCreationData&, N_FishSkinnerBase&) {}

} // namespace Shoalcore
