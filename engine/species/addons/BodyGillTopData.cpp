/*
 * Keeps gill lines drawn in the top view in order from head to tail and hands BodyGills reversed,
 * mirrored copies, leaving the stored lines as they were drawn.
 */
#include "engine/species/addons/BodyGillTopData.h"

#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

#include <algorithm>

namespace Shoalcore {
namespace {
constexpr float minGillOffset = 0.5f;
}

void BodyGillTopData::Describe(platform::Fields<BodyGillTopData>& f) {
    f("topBeziers", &BodyGillTopData::topBeziers);
    DescribeGills(f);
}

void BodyGillTopData::ValidateAndRepairData(FishData& parent) {
    BodyEnhancementData::ValidateAndRepairData(parent);
    if (topBeziers.empty()) return;
    std::stable_sort(topBeziers.begin(), topBeziers.end(), [](const Bezier& a, const Bezier& b) {
        return a.firstPoint().x + a.lastPoint().x < b.firstPoint().x + b.lastPoint().x;
    });
    // Runs after sorting, as it concerns the frontmost line alone. If both its ends are at x = 20,
    // the first moves to 20.5.
    if (!ShcHelper::IsClose(topBeziers.front().firstPoint().x, topBeziers.front().lastPoint().x)) return;
    std::vector<platform::Vector2> points = topBeziers.front().points();
    points.front().x += minGillOffset;
    topBeziers.front().SetPoints(std::move(points));
}

// Converts the lines to the coordinates of BodyPlane: they end in the middle instead of beginning there, and y is
// negative.
std::vector<Bezier> BodyGillTopData::OpenLines() const {
    std::vector<Bezier> lines;
    for (const Bezier& gill : topBeziers) {
        // Reversal makes the middle the last point, which BodyGills uses for the hole's lower
        // border. A line from (20, 0) to (25, 10) becomes (25, -10) to (20, 0).
        std::vector<platform::Vector2> points(gill.points().rbegin(), gill.points().rend());
        for (platform::Vector2& point : points) point.y = -point.y;
        lines.emplace_back(std::move(points));
    }
    return lines;
}

} // namespace Shoalcore
