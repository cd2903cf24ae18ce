/*
 * Builds the mesh of a leaf whose stem runs on from the blade's rib. The constructor turns the
 * outline and the stem length into row counts and a scale. Build then adds the tip, the rib and
 * stem row by row, and last the four blade surfaces: two halves, each with an upper side and an
 * underside. The rib comes first because its rows leave their vertex numbers in Side::Rib, and
 * AddGrid or AddFan sew the blade to these vertices.
 */
#include "engine/maths/ExactTurns.h"
#include "engine/plants/leaves/LeafBuilder.h"

namespace QVPlantEditor {

using namespace platform;

namespace {

using Points = LeafDefinition::Points;

// Returns the points with `steps` more between each two neighbours.
Points Smoothed(const Points& points, int steps) {
    // n points become n + (n - 1) * steps: 3 points and 1 step give 5. The last point has no
    // neighbour to blend with, and an empty list stays empty.
    Points all;
    for (size_t i = 0; i < points.size(); ++i) {
        all.push_back(points[i]);
        for (int k = 1; k <= steps && i + 1 < points.size(); ++k)
            all.push_back(Lerp(points[i], points[i + 1], static_cast<float>(k) / static_cast<float>(steps + 1)));
    }
    return all;
}

// Half of the blade, on one side of the rib.
struct Side {
    Points Mesh, Uv;
    // The rib's vertices row by row: [0] for the upper side of the leaf, [1] for the underside
    std::vector<int> Rib[2];

    // Rows are counted from the upper outline alone, and are at least 3 in a grid, so `k` can pass
    // the end of a shorter list; the last point then repeats.
    Vector2 At(const Points& points, int k) const {
        return points.empty() ? Vector2() : points[static_cast<size_t>(Min(k, static_cast<int>(points.size()) - 1))];
    }
};

// Builds a blade around a rib, which continues as the leaf's own stem.
class LeafWithStem {
public:
    LeafWithStem(LeafBuilder& builder, bool attachedToStem, float rootLength)
        : b_(builder), d_(builder.definition), attached_(attachedToStem), rootLength_(rootLength) {
        const int steps = Max(d_.pointSmoothSteps, 0);
        up_ = {Smoothed(d_.pointsMeshUp, steps), Smoothed(d_.pointsUvUp, steps), {}};
        down_ = {Smoothed(d_.pointsMeshDown, steps), Smoothed(d_.pointsUvDown, steps), {}};
        fill_ = Max(d_.fillSteps, 0);
        // Fan spokes leave out the outline's first and last point, so halves with fewer than 3
        // points need the grid whatever the definition asks.
        grid_ = (d_.useMeshGrid && d_.canUseMeshGrid()) || up_.Mesh.size() < 3 || down_.Mesh.size() < 3;
        outlinePoints_ = static_cast<int>(up_.Mesh.size());
        firstX_ = d_.pointsMeshUp.front().x;
        lastX_ = d_.pointsMeshUp.back().x;
        stem_ = d_.stemLength * b_.stemScale;
        // An outline x becomes (x - lastX_ - stem_) * inverse_. With lastX_ = 4 and stem_ = 1, x =
        // 0 lands on -1, the blade's end on -0.2 and the stem's end on 0.
        inverse_ = 1 / (stem_ + lastX_);
        // A fan needs an odd number of rows so that one lies in the rib's middle: fill_ = 2 gives
        // rows 0 to 6 with row 3 as the hub.
        bladeRows_ = grid_ ? Max(3, outlinePoints_) : 2 * fill_ + 3;
        const float shares = static_cast<float>(grid_ ? bladeRows_ : bladeRows_ - 1);
        // Stem rows get about the spacing of the blade's. A grid of 5 rows on a blade 4 long with
        // a stem of 1 adds ceil(1 / 4 * 5) = 2; a stem of 0 adds none.
        rows_ = bladeRows_ + CeilToInt(static_cast<double>(stem_ / (lastX_ - firstX_) * shares));
    }

    LeafMeshInformation Build() {
        AddTip();
        for (int row = 1; row < rows_; ++row) AddRibRow(row);
        for (int pass = 0; pass < 2; ++pass) {
            // 1: upper side of the leaf, 2: underside. A grid starts with the underside, a fan with the upper side.
            const int picture = (pass == 0) == grid_ ? 2 : 1;
            for (const bool lower : {false, true}) {
                // AddGrid and AddFan list corners in the same order on each call, so this flag
                // tells the mirrored halves and the two sides apart. AddRibRow leaves it false, so
                // it must be set here.
                b_.turned = (pass == 0) != lower;
                if (grid_)
                    AddGrid(lower ? down_ : up_, picture);
                else
                    AddFan(lower ? down_ : up_, picture);
            }
        }
        b_.leaf.leafStemStartIdx = bladeRows_ - 1;
        b_.leaf.stemRadius = Radius();
        return b_.Finish();
    }

private:
    float Radius() const {
        return Min(b_.widthScale, 1.0f) * std::fabs(d_.pointsMeshUp.back().y - d_.pointsMeshDown.back().y) * 0.5f;
    }

    // Must add the builder's first vertices, because tips_ holds the numbers 0 and 1 outright
    // instead of what Add returns.
    void AddTip() {
        const Vector3 tip((firstX_ - lastX_ - stem_) * inverse_, 0, 0);
        const Vector2 up = d_.pointsUvUp.front(), down = d_.pointsUvDown.front();
        // The tip's vertices for the upper side and for the underside
        tips_[0] = grid_ ? 1 : 0;
        tips_[1] = grid_ ? 0 : 1;
        b_.Add(tip, b_.TransformUv(up, grid_ ? 2 : 1, tip), true);
        b_.Add(tip, b_.TransformUv(down, grid_ ? 1 : 2, tip), true);
        b_.leaf.leafXPositions.push_back(-1);
        for (Side* side : {&up_, &down_})
            for (const int picture : {0, 1}) side->Rib[picture].push_back(tips_[picture]);
    }

    // Adds one ring of the rib or stem: a diamond of top, two sides and bottom. The side corners
    // exist twice, with the UV of either picture, which makes 6 vertices. Rows must follow each
    // other with no other vertices between, as a ring is joined to the 6 numbers before its own.
    void AddRibRow(int row) {
        const float share = Min(static_cast<float>(row) / static_cast<float>(bladeRows_ - 1), 1.0f);
        const float bladeEnd = -stem_ * inverse_, radius = Radius();
        float x, half = radius;
        Vector2 low = d_.pointsUvDown.back(), high = d_.pointsUvUp.back();
        if (row < bladeRows_) {
            x = Lerp((firstX_ - lastX_ - stem_) * inverse_, bladeEnd, share);
            half = radius * share;
            low = Lerp(d_.pointsUvUp.front(), low, share);
            high = Lerp(d_.pointsUvUp.front(), high, share);
        } else {
            // Reaches 1 on the last row: with 5 blade rows and 7 in all, row 5 gets 0.5 and row 6
            // gets 1.
            const float t = static_cast<float>(row - bladeRows_ + 1) / static_cast<float>(rows_ - bladeRows_);
            x = t <= 0.99f ? Lerp(bladeEnd, 0, t) : attached_ ? 0 : rootLength_ / b_.targetLength;
        }
        b_.leaf.leafXPositions.push_back(x);

        const Vector2 middle = (low + high) * 0.5f;
        const auto add = [&](float y, float z, int picture, Vector2 uv) {
            const Vector3 vertex(x, y, z);
            return b_.Add(vertex, b_.TransformUv(uv, picture, vertex), true);
        };
        const int first = add(radius * share * share, 0, 1, middle);
        add(0, -half, 1, low);
        add(0, -half, 2, low);
        add(-half, 0, 2, middle);
        add(0, half, 2, high);
        add(0, half, 1, high);
        b_.turned = false;
        if (row == 1) {
            b_.AddTriangle(first, first + 1, tips_[0]);
            b_.AddTriangle(first + 2, first + 3, tips_[1]);
            b_.AddTriangle(first + 3, first + 4, tips_[1]);
            b_.AddTriangle(first + 5, first, tips_[0]);
        } else {
            const int former = first - 6;
            b_.AddQuad(first, first + 1, former + 1, former);
            b_.AddQuad(first + 2, first + 3, former + 3, former + 2);
            b_.AddQuad(first + 3, first + 4, former + 4, former + 3);
            b_.AddQuad(first + 5, first, former, former + 5);
        }
        // Stem rows stay out of the rib lists, so that these end with the blade's last row.
        if (row >= bladeRows_) return;
        up_.Rib[0].push_back(first + 5);
        up_.Rib[1].push_back(first + 4);
        down_.Rib[0].push_back(first + 1);
        down_.Rib[1].push_back(first + 2);
    }

    // Adds point `k` of the blade's edge, moved out of the plane by the leaf's waves.
    int AddRim(const Side& side, int k, int picture) {
        const Vector2 p = side.At(side.Mesh, k);
        const float x = (p.x - lastX_ - stem_) * inverse_, z = -p.y * b_.widthScale * inverse_;
        const auto last = static_cast<float>((grid_ ? bladeRows_ : outlinePoints_) - 1);
        // 0 at the tip and at the stem, 1 halfway, so that waves leave the blade's ends in place.
        // With last = 4, k = 1 gives sin(0.75 * Pi) = 0.71.
        const float fade = Shoalcore::ExactSin(Pi * (1 - static_cast<float>(k) / last));
        const float y = fade * b_.noisePower * b_.Noise(x, z);
        return b_.Add({x, y, z * (1 - std::fabs(3 * y))}, b_.TransformUv(side.At(side.Uv, k), picture, {x, 0, z}),
                      false);
    }

    // Adds `fill_` points to the row, between its first vertex, which is on the blade's edge, and `to` on the rib.
    void AddFill(std::vector<int>& row, Vector3 to, Vector4 toUv) {
        const Vector3 from = b_.leaf.vertices[static_cast<size_t>(row.front())];
        const Vector4 fromUv = b_.leaf.uv[static_cast<size_t>(row.front())];
        for (int j = 1; j <= fill_; ++j) {
            const float u = static_cast<float>(j) / static_cast<float>(fill_ + 1);
            Vector3 at = Lerp(from, to, u);
            // Lerp has already lowered the wave; this second factor flattens it faster near the
            // rib. Between heights 0.1 and 0 the middle gets 0.05 * 0.5 = 0.025.
            at.y *= 1 - u;
            row.push_back(b_.Add(at, Lerp(fromUv, toUv, u), false));
        }
    }

    // Fills one half of the blade with rows from its edge to the rib.
    void AddGrid(const Side& side, int picture) {
        const std::vector<int>& rib = side.Rib[picture - 1];
        std::vector<int> former;
        // The first and last rib rows are single points where the grid closes with triangles. The
        // rows between hold the edge vertex, fill_ points and the rib vertex.
        for (int k = 1; k <= bladeRows_ - 2; ++k) {
            const int end = rib[static_cast<size_t>(k)];
            std::vector<int> row{AddRim(side, k, picture)};
            AddFill(row, b_.leaf.vertices[static_cast<size_t>(end)], b_.leaf.uv[static_cast<size_t>(end)]);
            row.push_back(end);
            for (size_t j = 1; j < row.size(); ++j) {
                if (k == 1)
                    b_.AddTriangle(row[j - 1], row[j], tips_[picture - 1]);
                else
                    b_.AddQuad(row[j], former[j], former[j - 1], row[j - 1]);
                if (k == bladeRows_ - 2) b_.AddTriangle(row[j - 1], rib[static_cast<size_t>(k) + 1], row[j]);
            }
            former = std::move(row);
        }
    }

    // Fills one half of the blade with spokes from its edge to the middle of the rib.
    void AddFan(const Side& side, int picture) {
        const std::vector<int>& rib = side.Rib[picture - 1];
        const auto at = [](const std::vector<int>& list, int i) { return list[static_cast<size_t>(i)]; };
        const Vector3 middle(((firstX_ + lastX_) * 0.5f - lastX_ - stem_) * inverse_, 0, 0);
        const Vector4 middleUv = b_.TransformUv((d_.pointsUvUp.front() + d_.pointsUvUp.back()) * 0.5f, picture, middle);
        // Half of the rib's 2 * fill_ + 2 steps lie before `hub`, which puts that rib row at the
        // same x as `middle`.
        const int hub = fill_ + 1, last = static_cast<int>(side.Mesh.size()) - 2;
        std::vector<int> former;
        for (int k = 1; k <= last; ++k) {
            std::vector<int> row{AddRim(side, k, picture)};
            AddFill(row, middle, middleUv);
            for (int j = 0; j < fill_; ++j) {
                const int inner = at(row, fill_ - j), outer = at(row, fill_ - 1 - j);
                // The first spoke has no former one, so the rib from hub to tip stands in: with
                // fill_ = 2 it joins rib rows 2, 1 and 0. The last spoke closes against rows 4, 5
                // and 6.
                if (k == 1)
                    b_.AddQuad(outer, at(rib, hub - 2 - j), at(rib, hub - 1 - j), inner);
                else
                    b_.AddQuad(outer, at(former, fill_ - 1 - j), at(former, fill_ - j), inner);
            }
            b_.AddTriangle(at(rib, hub), at(row, fill_), k == 1 ? at(rib, hub - 1) : at(former, fill_));
            if (k == last) {
                for (int j = 0; j < fill_; ++j)
                    b_.AddQuad(at(row, fill_ - j), at(rib, hub + 1 + j), at(rib, hub + 2 + j), at(row, fill_ - 1 - j));
                b_.AddTriangle(at(rib, hub), at(rib, hub + 1), at(row, fill_));
            }
            former = std::move(row);
        }
    }

    LeafBuilder& b_;
    const LeafDefinition& d_;
    bool attached_;
    float rootLength_;
    Side up_, down_;
    bool grid_ = false;
    int fill_ = 0, outlinePoints_ = 0, bladeRows_ = 0, rows_ = 0;
    int tips_[2] = {0, 1};
    float firstX_ = 0, lastX_ = 0, stem_ = 0, inverse_ = 1; // x of the outline's ends, stem length, 1 / whole length
};

} // namespace

LeafMeshInformation BuildLeafWithStem(LeafBuilder& builder, bool attachedToStem, float rootLength) {
    return LeafWithStem(builder, attachedToStem, rootLength).Build();
}

} // namespace QVPlantEditor
