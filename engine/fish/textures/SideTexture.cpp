/*
 * Maps points of a fish's side view to texture coordinates. For one x, the neighbouring front
 * curves are looked up and merged, and a SideSection then takes from the outlines how far along
 * the body this x is, how wide the body is there and where back and belly lie. GetUv works from
 * these stored numbers; if the caller has no depth, GetDepth first reads one off the merged curve.
 * x runs from 0 to 100, and y grows from back to belly.
 */
#include "engine/fish/textures/SideTexture.h"

#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

namespace Shoalcore {

using platform::Vector2;

namespace {

// Returns the position of point `q` along the outline `bezierTop`: 0 at the snout, 1 at the end of the tail.
float AlongTop(const FishData& fishData, Vector2 q) {
    if (fishData.useTopTextureProjection()) return q.x / 100;
    // The outline is simplified to two straight lines that meet at its widest point. Inserting `q`
    // into them gives the way before it and the whole way.
    const Vector2 widest = fishData.bezierTop.maxYPosition(), start, end{100, 0};
    if (q.x < widest.x) {
        const float way = Distance(start, q);
        return way / (way + Distance(q, widest) + Distance(widest, end));
    }
    const float way = Distance(start, widest) + Distance(widest, q);
    return way / (way + Distance(q, end));
}

} // namespace

// The positions must ascend. With fronts at 20 and 60, x = 30 gives {0, 1, 0.25}. Outside their
// range the outermost front is used alone, as both left and right.
MergedFrontBezierIndices GetMergedFrontBezierIndices(const FishData& fishData, float x) {
    const auto& fronts = fishData.bezierDataFront;
    const int count = static_cast<int>(fronts.size());
    const auto position = [&fronts](int i) { return fronts[static_cast<size_t>(i)].position; };
    if (count == 0) return {};
    if (count == 1 || x <= position(0)) return {0, 0, 0};
    int i = 1;
    while (i < count && x > position(i)) ++i;
    if (i == count || x >= position(count - 1)) return {count - 1, count - 1, 0};
    const float distance = position(i) - position(i - 1);
    // Two fronts at practically the same position would make the division below blow up.
    if (platform::NearlyEqual(distance, 0)) return {i - 1, i - 1, 0};
    return {i - 1, i, (x - position(i - 1)) / distance};
}

std::optional<MergedBezier> GetMergedFrontBezier(const FishData& fishData, float x) {
    const MergedFrontBezierIndices place = GetMergedFrontBezierIndices(fishData, x);
    if (place.left < 0) return {};
    const auto& fronts = fishData.bezierDataFront;
    return MergedBezier(fronts[static_cast<size_t>(place.left)].bezier, fronts[static_cast<size_t>(place.right)].bezier,
                        place.mergeFactor);
}

SideSection::SideSection(const FishData& fishData, float x, std::optional<MergedBezier> front)
    : front_(std::move(front)), u_(x / 100), flat_(fishData.useTopTextureProjection()) {
    const Bezier& side = fishData.bezierSide;
    minY_ = side.minPosition().y;
    // GetUv divides by this, so it must not be 0.
    height_ = platform::Max(side.dimension().y, 1e-5f);
    std::vector<Vector2> crossings;
    fishData.bezierTop.GetIntersectionsX(x, crossings);
    // Without a crossing, u stays the plain share of x and the half width stays 0.
    if (!crossings.empty()) {
        u_ = AlongTop(fishData, crossings.front());
        halfWidth_ = crossings.front().y;
    }
    u_ = platform::Clamp01(u_);

    const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(side, platform::Clamp(x, 0.0001f, 99.99999f));
    crossed_ = extent.max > extent.min;
    // From here on the values need a back and a belly. GetDepth and GetUv check `crossed_` before
    // they use them.
    if (!crossed_) return;
    low_ = extent.min;
    high_ = extent.max;
    const float circumference = ShcHelper::ApproxCircumference(halfWidth_, high_ - low_);
    ratio_ = platform::Min(circumference / fishData.maxBodyCircumference(), 1.0f);
    // Front curves use 0 to 100 from back to belly. With back 10, belly 30 and the widest point at
    // 40, this is 18. Without a front it is halfway.
    widest_ = platform::Lerp(low_, high_, front_ ? front_->maxXPosition().y / 100 : 0.5f);
}

float SideSection::GetDepth(float y) const {
    if (!crossed_ || !front_ || high_ <= low_) return 0;
    const float t = front_->GetFirstTOfIntersectionsY((y - low_) / (high_ - low_) * 100);
    // Negative, as GetUv also puts the widest point of the side at -halfWidth_.
    return -front_->GetNormalizedPointAtPosition(t).x * halfWidth_;
}

Vector2 SideSection::GetUv(float y, float z) const {
    if (!crossed_) return {u_, (y - minY_) / height_};
    // Points beyond the back get a v below 0 and points beyond the belly one above 1, in
    // proportion to the height of the whole side. The small tolerance keeps points on the edge in
    // the calculation below.
    if (y < low_ - 0.001f) return {u_, (y - low_) / height_};
    if (y > high_ + 0.001f) return {u_, 1 + (y - high_) / height_};

    // The share of the way around the cross-section, from the back to the belly. The way is simplified to straight
    // lines through the widest point.
    const Vector2 back{0, low_}, side{-halfWidth_, widest_}, belly{0, high_}, here{z, y};
    const bool above = y < widest_;
    const float way = above ? Distance(here, back) : Distance(side, back) + Distance(here, side);
    const float whole = above ? way + Distance(side, here) + Distance(belly, side) : way + Distance(belly, here);
    const float share = whole > 0 ? way / whole : 0;
    // With a ratio of 0.5, v runs from 0.25 to 0.75.
    if (!flat_) return {u_, ratio_ * share + (1 - ratio_) * 0.5f};
    // With a ratio of 0.5, a share of 0.4 above the widest point gives 0.2, and one of 0.8 below
    // it gives 0.9. The gap lies in the middle.
    return {u_, above ? ratio_ * share : 1 - ratio_ * (1 - share)};
}

Vector2 GetUvForSideBodyPosition(const FishData& fishData, float x, float y, std::optional<float> z) {
    const SideSection section(fishData, x, GetMergedFrontBezier(fishData, x));
    // Tests whether z was given, not its value, so a z of 0 is used as it is.
    return section.GetUv(y, z ? *z : section.GetDepth(y));
}

// u follows the curve of the body in both modes; `changeY` affects the height alone.
Vector2 ConvertToSideTexViewCoord(const FishData& fishData, Vector2 input, bool changeY) {
    const Vector2 uv = GetUvForSideBodyPosition(fishData, input.x, input.y);
    const Bezier& side = fishData.bezierSide;
    return {uv.x * fishData.maxBodyLengthCircumference(),
            changeY ? uv.y * fishData.maxBodyCircumference()
                    : (input.y - side.minPosition().y) * (fishData.maxBodyCircumference() / side.dimension().y)};
}

} // namespace Shoalcore
