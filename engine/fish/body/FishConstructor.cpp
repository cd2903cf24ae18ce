/*
 * Computes points of a creature's skin from the outlines of its species. BodySection measures the
 * body at one x: its height from the side outline, its width from the top outline. GetVertexDataXT
 * scales the front outline to these measures and adds the normal and texture coordinates;
 * GetVertexDataXY finds t with GetT first and then takes the same path. GetBellyOffset and
 * CheckBelly work on points computed before, to store how a full belly moves them.
 */
#include "engine/fish/body/FishConstructor.h"

#include "engine/fish/body/BodySection.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

namespace Shoalcore {

using platform::NearlyEqual;
using platform::Vector2;
using platform::Vector3;
using ShcHelper::IsClose;

namespace {

// Returns the slope of an outline along the body. It is limited, since it is infinite where the outline turns back.
float SlopeAt(const Bezier& outline, float t) {
    const Vector2 d = outline.GetBezierDerivatePointAtPosition(t);
    const float run = platform::Max(std::fabs(d.x), 1e-5f);
    // Keeps the sign of d.x, so the slope doesn't depend on the direction in which the outline is
    // drawn: (-2, 1) and (2, -1) both give -0.5. A vertical (0, 3) gives 300000, which is cut to
    // 8.
    return platform::Clamp(d.y / (d.x < 0 ? -run : run), -8.0f, 8.0f);
}

} // namespace

BodySection::BodySection(const FishData& fishData, float x) : x(x), front(GetMergedFrontBezier(fishData, x)) {
    std::vector<float> crossings;
    fishData.bezierTop.GetTOfIntersectionsX(x, crossings);
    if (!crossings.empty()) {
        halfWidth = fishData.bezierTop.GetBezierPointAtPosition(crossings.front()).y;
        slopeWidth = SlopeAt(fishData.bezierTop, crossings.front());
    }
    const Bezier& side = fishData.bezierSide;
    side.GetTOfIntersectionsX(x, crossings);
    // With fewer than two crossings, the height and the slopes stay 0 and the section has no
    // extent in y.
    if (crossings.size() >= 2) {
        float low = crossings[0], high = crossings[1];
        yLow = side.GetBezierPointYAtPosition(low);
        yHigh = side.GetBezierPointYAtPosition(high);
        // Swaps the t values too, so that each slope below belongs to its own edge.
        if (yHigh < yLow) std::swap(yLow, yHigh), std::swap(low, high);
        slopeLow = SlopeAt(side, low);
        slopeHigh = SlopeAt(side, high);
    }
    if (fishData.uvRect) texture.emplace(fishData, x, front);
}

float BodySection::ReachOverTail(float y) const {
    const float height = yHigh - yLow;
    // With yLow = 40 and yHigh = 60, y = 50 gives 1.2 * 10 * 10 / 20 = 6, and y = 45 gives 4.5.
    // Beyond the edges the product is negative, so the reach is 0.
    return height > 0 ? platform::Max(1.2f * (y - yLow) * (yHigh - y) / height, 0.0f) : 0;
}

FCResultVertexData FCResultVertexData::Lerp(const FCResultVertexData& a, const FCResultVertexData& b, float t) {
    return {platform::Lerp(a.vertex, b.vertex, t), platform::Lerp(a.normal, b.normal, t).Normalized(),
            platform::Lerp(a.uv, b.uv, t), platform::Lerp(a.uvOverlay, b.uvOverlay, t)};
}

FCResultVertexData FishConstructor::GetVertexDataXT(float x, float t) const {
    return GetVertexDataXT(BodySection(*fishData_, x), t);
}

FCResultVertexData FishConstructor::GetVertexDataXT(const BodySection& section, float t) const {
    t = platform::Clamp01(t);
    const bool atBack = NearlyEqual(t, 0), atBelly = NearlyEqual(t, 1);
    const Vector2 share = section.front ? section.front->GetNormalizedPointAtPosition(t) : Vector2(0, t);
    const float height = section.yHigh - section.yLow;
    FCResultVertexData point;
    // At back and belly z is exactly 0, so that the two halves of the body meet without a gap.
    point.vertex = {section.x, section.yLow + share.y * height, atBack || atBelly ? 0 : -section.halfWidth * share.x};

    if (IsClose(section.x, 0)) {
        point.normal = {-1, 0, 0};
    } else if (IsClose(section.x, 100)) {
        point.normal = {0, 0, -1};
    } else {
        // Computes the normal of the cross-section, stretched to its real width and height. Then tilts the normal by
        // the body's slope along x.
        Vector2 across{atBack ? 1.0f : -1.0f, 0}; // y and z of the normal
        if (!atBack && !atBelly && section.front) {
            const Vector2 d = section.front->GetNormalizedDerivativeAtPosition(t) * Vector2(section.halfWidth, height);
            // Turns the tangent by a right angle, away from the body. On the flank, where the
            // outline runs straight down, d = (0, h) becomes (0, -1), which is outwards because
            // this half lies at negative z.
            across = Vector2(d.x, -d.y).Normalized();
        }
        const float slopeY = platform::LerpUnclamped(section.slopeLow, section.slopeHigh, share.y);
        const float slopeZ = -section.slopeWidth * share.x;
        // Where the flank widens by 0.5 per unit of x, across is (0, -1) and slopeZ is -0.5, so
        // along is -0.5: the normal leans towards the snout.
        const float along = platform::Clamp(across.x * slopeY - across.y * slopeZ, -8.0f, 8.0f);
        point.normal = Vector3(along, across.x, across.y).Normalized();
    }
    if (fishData_->uvRect && section.texture) {
        point.uv = fishData_->uvRect->TransformUV(section.texture->GetUv(point.vertex.y, point.vertex.z));
        point.uvOverlay = fishData_->GetOverlayUv(point.vertex);
    }
    return point;
}

FCResultVertexData FishConstructor::GetVertexDataXY(float x, float y) const {
    FCResultVertexData point = GetVertexDataXT(x, GetT(x, y));
    // GetT limits t to the skin, so for a y outside the body, the normal and texture coordinates
    // are those of the nearest edge.
    point.vertex.y = y;
    return point;
}

float FishConstructor::GetT(Vector2 position) const {
    const Bezier& side = fishData_->bezierSide;
    if (position.x < side.minPosition().x || position.x > side.maxPosition().x) return 0.5f;
    if (position.y < side.minPosition().y) return 0;
    if (position.y > side.maxPosition().y) return 1;
    float low = 0, high = 0;
    const std::vector<Vector2> crossings = side.GetIntersectionsX(position.x);
    // Takes the outermost crossings, since an outline with a notch can cross this x more than
    // twice.
    for (size_t i = 0; i < crossings.size(); ++i) {
        low = i == 0 ? crossings[i].y : platform::Min(low, crossings[i].y);
        high = i == 0 ? crossings[i].y : platform::Max(high, crossings[i].y);
    }
    if (IsClose(position.y, low)) return 0;
    if (IsClose(position.y, high)) return 1;
    const std::optional<MergedBezier> front = GetMergedFrontBezier(*fishData_, position.x);
    const float share = high > low ? (position.y - low) / (high - low) : 0.5f;
    // Without a front outline, the share of the height is t itself, which matches the fallback in
    // GetVertexDataXT.
    return front ? platform::Clamp01(front->GetFirstTOfIntersectionsY(share * 100)) : platform::Clamp01(share);
}

float FishConstructor::GetTxz(float x, float z, bool getMin) const {
    const Bezier &side = fishData_->bezierSide, &top = fishData_->bezierTop;
    if (x < side.minPosition().x || x > side.maxPosition().x || z > 0 || -z > top.maxPosition().y) return -1;
    const std::vector<Vector2> crossings = top.GetIntersectionsX(x);
    const float width = crossings.empty() ? 0 : crossings.front().y;
    const std::optional<MergedBezier> front = GetMergedFrontBezier(*fishData_, x);
    if (!front) return -1;
    const std::vector<float> found = front->GetTOfIntersectionsX(width > 0 ? -z / width : 1);
    if (found.empty()) return -1;
    return getMin ? *std::min_element(found.begin(), found.end()) : *std::max_element(found.begin(), found.end());
}

std::optional<Vector3> FishConstructor::GetBellyOffset(Vector3 vertex) const {
    const BellyData& belly = fishData_->bellyData;
    const auto [closest, along] = belly.lineBellySource.GetClosestPoint(vertex.XY());
    if (vertex.y < closest.y || along < 0 || along > 1) return {};
    // Is 0 at both ends of the line, 0.84 at a quarter and 1 in the middle. Max is needed because
    // the sine can come out slightly below 0 at the end, and its root would be NaN.
    const float swell = std::sqrt(platform::Max(std::sin(platform::Pi * along), 0.0f));
    const float radius = belly.growSizeXY_Z.x * swell, depth = belly.growSizeXY_Z.y * swell;
    const Vector2 d = vertex.XY() - closest;
    const float distance = std::sqrt(d.SqrLength() + vertex.z * vertex.z);
    if (d.Length() > radius || std::fabs(vertex.z) > depth || distance == 0) return {};
    const Vector3 surface{closest.x + d.x / distance * radius, closest.y + d.y / distance * radius,
                          vertex.z / distance * depth};
    // For example, with radius 10 and depth 5, a vertex 3 below the line at z = -4 has distance 5.
    // Its surface point is 6 below the line at z = -4, so the offset is (0, -3, 0). Max keeps the
    // belly from pulling skin upwards.
    return Vector3(surface.x - vertex.x, -platform::Max(surface.y - vertex.y, 0.0f), surface.z - vertex.z);
}

void FishConstructor::CheckBelly(VertexDeltas& deltas, Vector3 vertex, int idx, float power,
                                 bool includeSibling) const {
    if (IsClose(power, 0)) return;
    const std::optional<Vector3> offset = GetBellyOffset(vertex);
    if (!offset) return;
    deltas[idx] = *offset * power;
    // Vertices at the same position must move together, or the skin would open between them.
    if (includeSibling) deltas[idx + 1] = *offset * power;
}

} // namespace Shoalcore
