/*
 * Builds the mesh of a blade of grass row by row from the tip to the base. Each row below the tip
 * looks up its place on both edges of the outline, is turned about the blade's length by the twist
 * so far, and is joined to the row before. Such a row has four vertices in a fixed order: first
 * edge side 1, first edge side 2, second edge side 1, second edge side 2. The triangle indices
 * rely on this order, and on the tip being vertices 0 and 1.
 */
#include "engine/maths/ExactTurns.h"
#include "engine/plants/leaves/LeafBuilder.h"

#include <array>

namespace QVPlantEditor {

using namespace platform;

namespace {

// One edge of the blade. `At` returns the place at the share `p` of the length, counted from the tip. Call it with
// rising `p` only.
class Edge {
public:
    Edge(const LeafDefinition::Points& mesh, const LeafDefinition::Points& uv) : mesh_(mesh), uv_(uv) {}

    struct Place {
        float Y;
        Vector2 Uv;
    };
    Place At(float p) {
        // Near the base, or with a single point, the last entries are taken as they are, so
        // neither list may be empty.
        if (p > 0.999f || mesh_.size() < 2) return {mesh_.back().y, uv_.back()};
        while (segment_ + 2 < mesh_.size() && p >= mesh_[segment_ + 1].x) ++segment_;
        const Vector2 a = mesh_[segment_], b = mesh_[segment_ + 1];
        const float share = InverseLerp(a.x, b.x, p);
        return {Lerp(a.y, b.y, share), Lerp(Uv(segment_), Uv(segment_ + 1), share)};
    }

private:
    // If there are fewer texture points than mesh points, the last one serves for the rest.
    Vector2 Uv(size_t i) const { return uv_[Min(i, uv_.size() - 1)]; }

    // References into the leaf definition, which must outlive the edge.
    const LeafDefinition::Points &mesh_, &uv_;
    size_t segment_ = 0;
};

} // namespace

LeafMeshInformation BuildGrassBlade(LeafBuilder& b, bool attachedToStem, float rootLength) {
    const LeafDefinition& d = b.definition;
    // At 0.5 steps per cm, a blade of 9 cm gets 5.5 rounded up to 6 rows, unless leastRows is
    // higher.
    const int rows = Max(CeilToInt(1 + static_cast<double>(d.vertexStepsPerCm * b.targetLength)), d.leastRows);
    const float base = b.targetLength * std::fabs(d.pointsMeshUp.back().y - d.pointsMeshDown.back().y);
    // A base of 0.8 cm with a maxWidth of 0.6 narrows the blade to 0.75. The base is measured
    // without widthScale, so the random width still applies on top.
    if (d.maxWidth < base) b.widthScale *= d.maxWidth / base;

    // Turns the tip by such an angle that the base, after the whole twist, is turned by a multiple of 180 degrees.
    float turn = 180 - b.twist - std::floor(b.twist / 180) * 180;
    const Vector3 tip = Shoalcore::ExactTurn(turn, AxisX) * Vector3(-1, b.noisePower * b.Noise(-1, 0), 0);
    for (const int side : {1, 2}) {
        b.Add(tip, b.TransformUv(d.pointsUvUp.front(), side, tip), false);
        b.leaf.edges.push_back(0);
    }
    b.leaf.leafXPositions.push_back(0);

    std::array<Edge, 2> edges{Edge(d.pointsMeshUp, d.pointsUvUp), Edge(d.pointsMeshDown, d.pointsUvDown)};
    for (int row = 1; row < rows; ++row) {
        // These steps add up to the whole twist: with a twist of 100 the tip starts at 80 and the
        // base ends at 180.
        turn += b.twist / static_cast<float>(rows - 1);
        const Quaternion turned = Shoalcore::ExactTurn(turn, AxisX);
        // The exponent sets rows closer together near the tip: 5 rows lie at 0, 0.125, 0.35, 0.65
        // and 1.
        float p = Shoalcore::ExactPow(static_cast<float>(row) / static_cast<float>(rows - 1), 1.5f);
        b.leaf.leafXPositions.push_back(p);
        const Edge::Place places[] = {edges[0].At(p), edges[1].At(p)};
        // Only the last row moves into the ground, after its x position and outline place were
        // taken, so leafXPositions still ends at the base. A root of 2 cm on a blade of 10 cm puts
        // this row at x = 0.2.
        if (p > 0.999f && !attachedToStem) p += rootLength / b.targetLength;
        const int now = static_cast<int>(b.leaf.vertices.size());
        for (const Edge::Place& place : places) {
            const float z = b.widthScale * place.Y;
            const Vector3 vertex = turned * Vector3(p - 1, b.noisePower * b.Noise(p - 1, z), z);
            for (const int side : {1, 2}) {
                b.Add(vertex, b.TransformUv(place.Uv, side, vertex), false);
                // The size is the half width, but the sign comes from the texture's v, not from
                // the side on which the vertex lies.
                b.leaf.edges.push_back(std::copysign(z, place.Uv.y));
            }
        }
        if (row == 1) {
            b.AddTriangle(now, 0, now + 2);
            // The underside uses the odd vertices in reverse winding, so that it faces the other
            // way.
            b.AddTriangle(now + 1, now + 3, 1);
        } else {
            const int former = now - 4;
            b.AddTriangle(now, former, now + 2);
            b.AddTriangle(now + 2, former, former + 2);
            b.AddTriangle(now + 1, now + 3, former + 1);
            b.AddTriangle(now + 3, former + 3, former + 1);
        }
    }
    return b.Finish();
}

} // namespace QVPlantEditor
