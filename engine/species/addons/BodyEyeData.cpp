/*
 * Turns the eye's centre and radii into a bone position, a hole in the skin, and the vertices of
 * socket and ball. The steps depend on each other: ValidateAndRepairData makes the radii fit,
 * InitForEyeBonePos finds the normal, the ball's centre and the visible angle, Init derives vertex
 * counts and the hole's size from these, and AddVerticesAndTriangles emits the mesh.
 * GetAllXPositions and GetTPositions describe the hole from Init's results. On a hammerhead the
 * hole and the socket drop out and only the ball remains.
 */
#include "engine/species/addons/BodyEyeData.h"

#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/species/FishData.h"
#include "engine/species/addons/AddOnBuilder.h"

namespace Shoalcore {

using platform::Vector3;

void BodyEyeData::Describe(platform::Fields<BodyEyeData>& f) {
    f("center", &BodyEyeData::center);
    f("radius", &BodyEyeData::radius).AtLeast(0.01);
    f("eyeBallRadius", &BodyEyeData::eyeBallRadius).AtLeast(0.01);
    f("insideAmount", &BodyEyeData::insideAmount);
    f("textureData", &BodyEyeData::textureData);
}

void BodyEyeData::ValidateAndRepairData(FishData& parent) {
    BodyEnhancementData::ValidateAndRepairData(parent);
    // A ball smaller than its socket would give asin in InitForEyeBonePos an argument above 1, and
    // so NaN for the ball's centre and range. With a radius of 4, a ball of 3.5 is raised to 4.
    eyeBallRadius = platform::Max(eyeBallRadius, radius);
    textureData.SetType(TextureDataType::Eye);
}

bool BodyEyeData::IsInXRange(float x) const { return !fishData_->isHammerhead() && BodyEnhancementData::IsInXRange(x); }

std::vector<float> BodyEyeData::GetAllXPositions() const {
    if (fishData_->isHammerhead()) return {};
    return {leftX_, center.x, rightX_};
}

std::optional<HoleRange> BodyEyeData::GetTPositions(float xPos) const {
    if (!IsInXRange(xPos)) return {};
    // The limits in y are the same for every x in range, so the hole is a rectangle around the
    // oval socket; AddSocket fills the gap between them.
    return HoleRange{constructor_->GetT(xPos, center.y - realRadius_.y),
                     constructor_->GetT(xPos, center.y + realRadius_.y)};
}

void BodyEyeData::InitForEyeBonePos(const FishData& parent, const FishConstructor& constructor) {
    Vector3 place;
    if (const BodyExtensionData* hammer = parent.hammerheadExtension()) {
        eyeNormal_ = hammer->extrusionPath.GetSlopeAtT(1);
        place = hammer->extrusionPath.GetPointAtT(1, hammer->constraint);
    } else {
        const auto at = [&](float x, float y) {
            return constructor.GetVertexDataXY(center.x + x * radius, center.y + y * radius).vertex;
        };
        // Crossing the skin's chord in y with its chord in x gives the normal. Where the skin has
        // constant z, they point along -y and -x, which yields (0, 0, -1), away from the middle of
        // the body. Swapping the factors would turn the eye inwards.
        eyeNormal_ = platform::Cross(at(0, -1) - at(0, 1), at(-1, 0) - at(1, 0)).Normalized();
        place = at(0, 0);
    }
    eyeRotation_ = platform::LookRotation(-eyeNormal_);
    const float angle = std::asin(radius / eyeBallRadius);
    // Sinks the ball until the socket's circle lies on its surface. With radius 3 and
    // eyeBallRadius 3.5, the angle is about 1.03 and its cosine 0.515, so the centre lies 1.8
    // below the skin, plus insideAmount.
    eyeBallCenter_ = place - eyeNormal_ * (insideAmount + eyeBallRadius * std::cos(angle));
    eyeRange_ = 2 * angle;
}

void BodyEyeData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config,
                       const FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
    const bool onHammer = parent.isHammerhead();
    const float around = radius * 2 * platform::Pi * static_cast<float>(config.baseBodyWidthSteps);
    circleVertexCount_ = platform::Max(onHammer ? 14 : 20, platform::CeilToInt(around / (onHammer ? 40.0f : 50.0f)));
    // Spaces the rings about as closely as the vertices around them: a range of 2.06 with 38
    // vertices gives 12 rings. The minimum of 3 keeps the divisor rings - 1 in AddEyeBall above
    // zero.
    eyeRangeVertexCount_ =
        platform::Max(3, platform::RoundToInt(eyeRange_ * static_cast<float>(circleVertexCount_) / (2 * platform::Pi)));
    if (onHammer) {
        leftX_ = 1000;
        rightX_ = -1000;
        return;
    }
    // In the side view, an eye that looks forwards is narrower, and one that looks upwards is less high.
    const auto seen = [this](float towards) { return radius * (0.5f + 0.5f * std::cos(towards * platform::Pi / 2)); };
    realRadius_ = {seen(eyeNormal_.x), seen(eyeNormal_.y)};
    leftX_ = center.x - realRadius_.x - 0.1f;
    rightX_ = center.x + realRadius_.x + 0.1f;
    seam_.emplace();
}

void BodyEyeData::AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) {
    AddOnBuilder builder(*this, mesh, skinner, BodyPlane(*constructor_, false));
    if (seam_ && !seam_->indices().empty()) AddSocket(builder);
    AddEyeBall(builder);
}

// Adds a wall that leads from the skin into the head.
void BodyEyeData::AddSocket(AddOnBuilder& builder) {
    const int count = circleVertexCount_, first = builder.mesh.vIdx();
    std::vector<int> edge;
    for (int i = 0; i < count; ++i) {
        const float angle = 2 * platform::Pi / static_cast<float>(count) * static_cast<float>(i);
        FCResultVertexData vertex = constructor_->GetVertexDataXY(center.x - std::cos(angle) * realRadius_.x,
                                                                  center.y - std::sin(angle) * realRadius_.y);
        const platform::BoneWeight weight = builder.Weight(vertex.vertex);
        const int outer = builder.Add(vertex, weight);
        vertex.vertex -= eyeNormal_ * radius;
        vertex.uvOverlay = FishData::NoOverlayUv;
        builder.Add(vertex, weight);
        edge.push_back(outer);
        // Outer and inner vertices alternate, so the next outer one is two further on; the last
        // pair joins up with the first.
        const int next = i + 1 < count ? outer + 2 : first;
        builder.Triangle(outer, next, next + 1);
        builder.Triangle(outer, next + 1, outer + 1);
    }
    const std::vector<int> hole =
        seam_->GetVertexIdxListCircleCW(builder.mesh.vertexArray()[static_cast<size_t>(first)].XY());
    builder.Zip(edge, hole);
    // Zip joins the two chains from front to back but leaves the ring open; these two triangles
    // close it.
    builder.Triangle(hole.front(), edge.front(), edge.back());
    builder.Triangle(hole.front(), edge.back(), hole.back());
}

// Adds the front of the eyeball as rings of vertices around the pupil. They reach about twice as far as the socket
// shows, since the eye turns.
void BodyEyeData::AddEyeBall(AddOnBuilder& builder) {
    const int count = circleVertexCount_, rings = eyeRangeVertexCount_;
    const auto add = [&](float fromAxis, float around, float share) {
        const Vector3 direction{std::sin(fromAxis) * std::sin(around), std::sin(fromAxis) * std::cos(around),
                                -std::cos(fromAxis)};
        const Vector3 turned = eyeRotation_ * direction;
        FCResultVertexData vertex;
        vertex.vertex = eyeBallCenter_ + turned * eyeBallRadius;
        // The normal has its y flipped against the vertex, as eyeBonePosition does with the
        // centre.
        vertex.normal = {turned.x, -turned.y, turned.z};
        vertex.uv = uvRect->TransformUV(0.5f + std::sin(around) * share * 0.5f, 0.5f + std::cos(around) * share * 0.5f);
        return builder.Add(vertex, builder.WeightWithoutAddOn(vertex.vertex, BoneHint::Eye));
    };
    const int middle = add(0, 0, 0);
    for (int ring = 1; ring < rings; ++ring) {
        const float share = static_cast<float>(ring) / static_cast<float>(rings - 1);
        const int first = builder.mesh.vIdx();
        for (int i = 0; i < count; ++i) {
            const int vertex = add(eyeRange_ * 1.1f * share,
                                   2 * platform::Pi / static_cast<float>(count) * static_cast<float>(i), share);
            const int next = i + 1 < count ? vertex + 1 : first;
            if (ring == 1) {
                // The first ring has only the middle vertex inside it, so it becomes a fan. Later
                // rings find their inner neighbour exactly count indices earlier.
                builder.Triangle(middle, next, vertex);
            } else {
                builder.Triangle(vertex, vertex - count, next - count);
                builder.Triangle(vertex, next - count, next);
            }
        }
    }
}

} // namespace Shoalcore
