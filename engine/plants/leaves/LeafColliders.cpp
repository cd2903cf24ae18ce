/*
 * Computes collider shapes for pieces of a leaf from its outline, and bends leaf vertices. Pieces
 * are given as shares of the length from the tip. A blade of grass gets a capsule radius, a leaf
 * with a stem gets the corners of a flat slab; asking for the wrong one logs an error and returns
 * 0 or no corners. Both read the outline through YAt, which needs at least one point and x values
 * in rising order.
 */
#include "engine/maths/ExactTurns.h"
#include "engine/plants/LeafDefinition.h"
#include "engine/plants/leaves/LeafMesh.h"
#include "platform/base/Log.h"

namespace QVPlantEditor {

using namespace platform;

namespace {

float YAt(const LeafDefinition::Points& outline, float x) {
    for (size_t i = 1; i < outline.size(); ++i)
        if (x < outline[i].x)
            return Lerp(outline[i - 1].y, outline[i].y, InverseLerp(outline[i - 1].x, outline[i].x, x));
    // At or beyond the last point, its y holds.
    return outline.back().y;
}

// Returns the part of the outline from one x to another, with interpolated points at both ends.
LeafDefinition::Points Piece(const LeafDefinition::Points& outline, float from, float to) {
    LeafDefinition::Points points{{from, YAt(outline, from)}};
    // The strict comparisons keep an outline point that lies exactly at an end from being added
    // twice.
    for (const Vector2& point : outline)
        if (point.x > from && point.x < to) points.push_back(point);
    points.emplace_back(to, YAt(outline, to));
    return points;
}

} // namespace

float GetColliderRadius(const LeafDefinition& d, float scale, float widthScale, float fromX, float toX) {
    if (d.leafType != LeafType::GrassLike) {
        Log(LogLevel::Error, "Collider radius not supported for leaf type " + EnumName(d.leafType));
        return 0;
    }
    // The width is measured at the two ends of the piece only, and the wider one counts. Edges at
    // 0.03 and −0.03 on a blade of 20 cm give 0.06 * 0.5 * 20 = 0.6 cm.
    float widest = 0;
    for (const float x : {Clamp01(fromX), Clamp01(toX)})
        widest = Max(widest, std::fabs(YAt(d.pointsMeshUp, x)) + std::fabs(YAt(d.pointsMeshDown, x)));
    return widest * 0.5f * scale * widthScale;
}

std::vector<Vector3> ComputeLeafColliderMesh(const LeafDefinition& d, float scale, float widthScale, float stemRadius,
                                             float fromX, float toX) {
    if (d.leafType != LeafType::LeafWithStem) {
        Log(LogLevel::Error, "Mesh Collider not supported for leaf type " + EnumName(d.leafType));
        return {};
    }
    const float from = Clamp01(fromX), to = Clamp01(toX);
    // A piece without length has no volume, so it gets no corners.
    if (NearlyEqual(from, to) || to < from) return {};
    // `scale` is the length in cm that the outline as a whole stands for: an outline ending at 0.8
    // and a scale of 8 give s = 10.
    const float length = d.pointsMeshUp.back().x, s = scale / length, half = Min(stemRadius, 0.0125f) * s;
    const float across = (1 - d.noisePower) * widthScale * s;
    std::vector<Vector3> corners;
    // Each outline point gives one corner above and one below the leaf, so a piece without inner
    // points has 8. Subtracting `to` puts the lower end at 0 and the rest along −x: with s = 10
    // and an outline of 0.8, the point at 0.4 lands at −4 for a piece that ends at the foot.
    for (const LeafDefinition::Points* outline : {&d.pointsMeshUp, &d.pointsMeshDown})
        for (const Vector2& point : Piece(*outline, from * length, to * length))
            for (const float y : {-half, half}) corners.emplace_back(s * (point.x - length * to), y, across * point.y);
    return corners;
}

// With an angle of 40 and an exponent of 2, a vertex at x = −0.5 turns by 0.25 * 40 = 10 degrees.
// Max keeps vertices below the base, where x is positive, from raising a negative number to a
// power.
void BendLeaf(std::span<Vector3> vertices, float angle, float exponent) {
    for (Vector3& vertex : vertices)
        vertex = Shoalcore::ExactTurn(Shoalcore::ExactPow(Max(-vertex.x, 0.0f), exponent) * angle, AxisZ) * vertex;
}

} // namespace QVPlantEditor
