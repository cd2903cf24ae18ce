#include "engine/species/crossbreeding/TexDeformGrid.h"

#include "engine/fish/textures/SideTexture.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

#include <algorithm>

// The grids lie on the unrolled skin: x runs along the body, y from the back to the belly. The fins are above and below
// the skin, the tail fin behind it. Points of the body's side view, such as its outline, are converted by OnSkin.
namespace Shoalcore {
namespace {

using platform::Vector2;

Vector2 OnSkin(const FishData& species, Vector2 point) { return ConvertToSideTexViewCoord(species, point, true); }

// The upper and lower edge of the body at one x, on the unrolled skin. If the vertical line at `bodyX` doesn't cross
// the outline twice, these are the edges of the whole skin, and `x` is `bodyX`, not converted.
struct Column {
    float x = 0, low = 0, high = 0;
};
Column ColumnAt(const FishData& species, float bodyX) {
    const std::vector<Vector2> crossings = species.bezierSide.GetIntersectionsX(bodyX);
    if (crossings.size() < 2) return {bodyX, 0, species.maxBodyCircumference()};
    Vector2 low = crossings[0], high = crossings[1];
    if (high.y < low.y) std::swap(low, high);
    const Vector2 top = OnSkin(species, low);
    return {top.x, top.y, OnSkin(species, high).y};
}

// Returns the coordinate on `axis` of a point on the line between `a` and `b`. `share` says where the point lies along
// the other axis: 0 at the end with the smaller coordinate there, 1 at the other end. It is clamped.
float Along(Vector2 a, Vector2 b, int axis, float share) {
    const int other = 1 - axis;
    if (b[other] < a[other]) std::swap(a, b);
    return platform::Lerp(a[axis], b[axis], share);
}

float ShareWithin(float value, float from, float to) {
    if (platform::NearlyEqual(from, to)) return 0;
    return platform::Clamp((value - from) / (to - from), -1.0f, 2.0f);
}

} // namespace

struct TexGrid::Bounds {
    float minY = 0, maxY = 0, tailLow = 0, tailHigh = 0; // range of y with all fins, and that of the tail fin
};

TexGrid::TexGrid(const FishData& species, TexGridType type) : fishData_(species), type_(type) {
    if (type == TexGridType::Ray)
        InitAsRay();
    else
        InitAsDefault();
}

TexGrid::Bounds TexGrid::CommonBounds() const {
    const float height = fishData_.maxBodyCircumference();
    Bounds bounds{0, height, height * 0.33f, height * 0.66f};
    for (const BodyExtensionData& extension : fishData_.extensionData) {
        if (!extension.usesSideTextureData()) continue;
        const float offset = extension.GetOffsetForSideTexView(fishData_).y;
        const float low = offset + extension.extrusionPath.bezier.minPosition().y;
        const float high = offset + extension.extrusionPath.bezier.maxPosition().y;
        const bool tail = extension.type == BodyExtensionType::TailFinVert;
        const float margin = tail && type_ == TexGridType::Default ? 1 : 0;
        bounds.minY = platform::Min(bounds.minY, low - margin);
        bounds.maxY = platform::Max(bounds.maxY, high + margin);
        if (tail) {
            bounds.tailLow = low;
            bounds.tailHigh = high;
        }
    }
    if (platform::NearlyEqual(bounds.maxY, height)) bounds.maxY = height + 10;
    if (platform::NearlyEqual(bounds.minY, 0)) bounds.minY = -10;
    return bounds;
}

void TexGrid::InitAsDefault() {
    const Bounds bounds = CommonBounds();
    const float length = fishData_.maxBodyLengthCircumference(), height = fishData_.maxBodyCircumference();
    const float end = platform::Max(length + 10, fishData_.maxBodyLengthCircumferencePlusVertTail());

    const Vector2 eye = OnSkin(fishData_, fishData_.eyeData.center);
    const float radius = fishData_.eyeData.radius, eyeTop = eye.y - radius, eyeBottom = eye.y + radius;
    const Column behind =
        ColumnAt(fishData_, platform::Max(fishData_.eyeData.center.x + radius + 1, fishData_.skullEndX));
    const Column middle = ColumnAt(fishData_, (length + behind.x) * 0.5f);
    Column tail = ColumnAt(fishData_, 99.9f);
    if (fishData_.bezierSide.GetIntersectionsX(99.9f).size() < 2) tail.x = 0.999f * length;

    const std::array<float, 6> headRows{0,         platform::Min(eyeTop - 1, behind.low),     eyeTop,
                                        eyeBottom, platform::Max(eyeBottom + 1, behind.high), height};
    const std::array<float, 6> tailRows{0,         platform::Min(tail.low - 1, middle.low),   tail.low,
                                        tail.high, platform::Max(tail.high + 1, middle.high), height};
    const auto addColumn = [this](float x, std::span<const float> rows) {
        for (const float y : rows) gridPoints_.push_back({x, y});
    };
    xPositions_ = {0, eye.x - radius, eye.x + radius, behind.x, middle.x, tail.x, end};
    for (size_t i = 0; i < 4; ++i) addColumn(xPositions_[i], headRows);
    addColumn(middle.x, tailRows);
    addColumn(tail.x, tailRows);
    const std::array<float, 2> edges{bounds.minY, bounds.maxY};
    const std::array<float, 4> tailFin{bounds.minY, bounds.tailLow, bounds.tailHigh, bounds.maxY};
    addColumn(0, edges);
    addColumn(tail.x, tailFin);
    addColumn(end, tailFin);

    const auto addSlot = [this](int left, int right) {
        std::vector<GridRect>& rects = gridRects_.emplace_back();
        for (int k = 0; k < 5; ++k) rects.push_back({left + k, left + k + 1, right + k, right + k + 1});
    };
    addSlot(0, 6);
    addSlot(6, 12);
    addSlot(12, 18);
    gridRects_.push_back({{18, 23, 24, 29}});
    addSlot(24, 30);
    finRects_ = {{{36, 0, 38, 30}, {5, 37, 35, 41}, {38, 39, 42, 43}, {39, 40, 43, 44}, {40, 41, 44, 45}}};
}

void TexGrid::InitAsRay() {
    const Bounds bounds = CommonBounds();
    const bool fromAbove = fishData_.useTopTextureProjection();
    const float length = fromAbove ? 100 : fishData_.maxBodyLengthCircumference();
    const float height = fishData_.maxBodyCircumference();
    const float end = platform::Max(length + 10, fishData_.maxBodyLengthCircumferencePlusVertTail());

    // Returns the y of the body's widest point at `x`, on the unrolled skin.
    const auto sideline = [this](float x, float offset) {
        const std::vector<Vector2> crossings = fishData_.bezierSide.GetIntersectionsX(x);
        if (crossings.size() < 2) return 0.5f;
        const float low = platform::Min(crossings[0].y, crossings[1].y);
        const float high = platform::Max(crossings[0].y, crossings[1].y);
        const float widest = GetMergedFrontBezier(fishData_, x)->maxXPosition().y;
        return OnSkin(fishData_, {x, low + (high - low) * widest / 100 + offset}).y;
    };
    constexpr int columns = 10;
    gridPoints_.resize(4 * columns);
    for (int i = 0; i < columns; ++i) {
        const float x = i == 0 ? 1 : i == columns - 1 ? 99.9f : static_cast<float>(i) * 11.111111f;
        const auto at = [&](int row) -> Vector2& { return gridPoints_[static_cast<size_t>(row * columns + i)]; };
        if (fromAbove) {
            xPositions_.push_back(x);
            at(0) = {x, 0};
            at(1) = {x, sideline(x, -0.001f)};
            at(2) = {x, sideline(x, 0.001f)};
            at(3) = {x, height};
        } else {
            const Column column = ColumnAt(fishData_, x);
            xPositions_.push_back(column.x);
            at(0) = {column.x, column.low};
            at(1) = at(2) = {column.x, sideline(x, 0)};
            at(3) = {column.x, column.high};
        }
    }
    for (const Vector2 point :
         {Vector2(0, bounds.minY), Vector2(length, bounds.minY), Vector2(end, bounds.minY),
          Vector2(length, bounds.tailLow), Vector2(end, bounds.tailLow), Vector2(length, bounds.tailHigh),
          Vector2(end, bounds.tailHigh), Vector2(length, bounds.maxY), Vector2(end, bounds.maxY),
          Vector2(0, bounds.maxY), Vector2(0, 0), Vector2(length, 0), Vector2(0, height), Vector2(length, height)})
        gridPoints_.push_back(point);

    for (int i = 0; i + 1 < columns; ++i)
        gridRects_.push_back({{i, i + 10, i + 1, i + 11}, {i + 20, i + 30, i + 21, i + 31}});
    finRects_ = {{{40, 50, 41, 51}, {52, 49, 53, 47}, {41, 43, 42, 44}, {43, 45, 44, 46}, {45, 47, 46, 48}}};
}

const TexGrid::GridRect& TexGrid::RectOf(const Position& position) const {
    if (position.slot < 0) return finRects_[static_cast<size_t>(-1 - position.slot)];
    return gridRects_[static_cast<size_t>(position.slot)][static_cast<size_t>(position.rect)];
}

TexGrid::Position TexGrid::GetPointPositionData(Vector2 point) const {
    const auto corner = [this](int idx) { return gridPoints_[static_cast<size_t>(idx)]; };
    const auto top = [&](const GridRect& rect) {
        return platform::Min(corner(rect.topLeft).y, corner(rect.topRight).y);
    };
    const auto bottom = [&](const GridRect& rect) {
        return platform::Max(corner(rect.bottomLeft).y, corner(rect.bottomRight).y);
    };
    const auto left = [&](const GridRect& rect) {
        return platform::Min(corner(rect.topLeft).x, corner(rect.bottomLeft).x);
    };
    const auto right = [&](const GridRect& rect) {
        return platform::Max(corner(rect.topRight).x, corner(rect.bottomRight).x);
    };

    const auto fin = [this](int code) -> const GridRect& { return finRects_[static_cast<size_t>(-1 - code)]; };
    int found = 0;
    if (point.x < right(fin(TopFin)))
        found = point.y < bottom(fin(TopFin)) ? TopFin : point.y > top(fin(BottomFin)) ? BottomFin : 0;
    else
        found = point.y < top(fin(Tail2)) ? Tail1 : point.y <= bottom(fin(Tail2)) ? Tail2 : Tail3;
    if (found) {
        const GridRect& rect = fin(found);
        return {found, 0, ShareWithin(point.x, left(rect), right(rect)), ShareWithin(point.y, top(rect), bottom(rect))};
    }

    // The point isn't on a fin, so it is on the body.
    const int slots = static_cast<int>(gridRects_.size());
    Position position;
    while (position.slot + 1 < slots && xPositions_[static_cast<size_t>(position.slot) + 1] < point.x) ++position.slot;
    const std::vector<GridRect>& rects = gridRects_[static_cast<size_t>(position.slot)];
    if (type_ == TexGridType::Default) {
        while (position.rect + 1 < static_cast<int>(rects.size()) &&
               top(rects[static_cast<size_t>(position.rect) + 1]) < point.y)
            ++position.rect;
    } else if (fishData_.useTopTextureProjection()) {
        position.rect = std::fabs(point.y - bottom(rects[0])) < std::fabs(point.y - top(rects[1])) ? 0 : 1;
    } else {
        const Vector2 from = corner(rects[0].bottomLeft), to = corner(rects[0].bottomRight);
        position.rect = platform::Lerp(from.y, to.y, platform::InverseLerp(from.x, to.x, point.x)) <= point.y ? 1 : 0;
    }

    const GridRect& rect = rects[static_cast<size_t>(position.rect)];
    position.right = ShareWithin(point.x, left(rect), right(rect));
    position.bottom = ShareWithin(point.y, Along(corner(rect.topLeft), corner(rect.topRight), 1, position.right),
                                  Along(corner(rect.bottomLeft), corner(rect.bottomRight), 1, position.right));
    return position;
}

Vector2 TexGrid::CalulateNewPosition(const Position& position) const {
    const GridRect& rect = RectOf(position);
    const auto corner = [this](int idx) { return gridPoints_[static_cast<size_t>(idx)]; };
    const float left = Along(corner(rect.topLeft), corner(rect.bottomLeft), 0, position.bottom);
    const float right = Along(corner(rect.topRight), corner(rect.bottomRight), 0, position.bottom);
    const float top = Along(corner(rect.topLeft), corner(rect.topRight), 1, position.right);
    const float bottom = Along(corner(rect.bottomLeft), corner(rect.bottomRight), 1, position.right);
    return {left + (right - left) * position.right, top + (bottom - top) * position.bottom};
}

TexDeformGrid::TexDeformGrid(const FishData& source, const FishData& target)
    : TexDeformGrid(source, target,
                    source.useTopTextureProjection() || target.useTopTextureProjection() ? TexGridType::Ray
                                                                                         : TexGridType::Default) {}

TexDeformGrid::TexDeformGrid(const FishData& source, const FishData& target, TexGridType type)
    : sourceGrid_(source, type), targetGrid_(target, type) {}

} // namespace Shoalcore
