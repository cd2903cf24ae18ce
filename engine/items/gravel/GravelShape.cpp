/*
 * Turns a grid of heights into the vertex and index arrays of a tank's floor. The constructor
 * sizes the arrays once, then writes the surface, then the sides, which take the places after the
 * surface's vertices, and last the colours and the bounds. This order counts: the walls copy
 * finished surface vertices, and a round floor's colours are looked up by position. ColorsOf goes
 * through the vertices in the same order as the writers, so a new order in one needs the same in
 * the other.
 */
#include "engine/items/gravel/GravelShape.h"

#include <cmath>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float GlassInset = 0.01f; // from the glass, cm
// cm by which the side wall of a round floor is narrower than its surface: the surface has straight edges, which must
// cover the wall's upper end.
constexpr float RimInset = 0.04f;

Color SurfaceColor(const PointDefinition& point, bool edge) {
    return {point.mossStrengthA, edge ? 1.0f : 0.0f, point.mossStrengthB, point.texStrength};
}
Color FootColor(float texStrength) { return {0.2f, 1, 0, texStrength}; }

int RimSteps(const GravelGrid& grid) { return 2 * (grid.pointWidth + grid.pointHeight); }
Vector2 RimDirection(int step, int steps) {
    const float turn = static_cast<float>(step) * 2 * Pi / static_cast<float>(steps);
    return {std::sin(turn), std::cos(turn)};
}

// Must match what WriteWalls and WriteRim fill, as the arrays don't grow later. Rect: each point
// on the four edges gets a top and a foot, and corner points count for both their walls. Round:
// three vertices for each of the RimSteps. A grid of 10 × 8 has 80 on the surface, plus 72 for
// walls or 108 for a rim.
size_t VertexCount(const GravelGrid& grid, const GravelFloor& floor) {
    const auto edge = static_cast<size_t>(grid.pointWidth + grid.pointHeight);
    const size_t walls = floor.Kind == GravelFloor::Rect ? 4 * edge : floor.Kind == GravelFloor::Round ? 6 * edge : 0;
    return grid.points.size() + walls;
}

void Triangle(std::vector<int>& into, int a, int b, int c) { into.insert(into.end(), {a, b, c}); }

Vector2 InCircle(Vector2 at, float radius) {
    const float length = at.Length();
    return length > radius ? at * (radius / length) : at;
}

Vector4 Pictures(float x, float z, Vector2 scales, Vector4 offsets) {
    return Vector4(x * scales.x, z * scales.x, x * scales.y, z * scales.y) + offsets;
}

} // namespace

Vector2 GravelFloor::Share(float x, float z) const {
    // For a center of 5 and an extent of 10, a place at 0 gives (0 - 5 + 10) / 20 = 0.25. Places
    // outside the bounds get 0 or 1, and an extent of 0 gives 0 instead of a division by zero.
    const auto share = [](float at, float center, float extent) {
        return extent > 0 ? Clamp01((at - center + extent) / (2 * extent)) : 0;
    };
    return {share(x, Bounds.Center.x, Bounds.Extents.x), share(z, Bounds.Center.z, Bounds.Extents.z)};
}

GravelShape::GravelShape(const GravelGrid& grid, const GravelFloor& floor, Vector2 scales, Vector4 offsets) {
    const size_t count = VertexCount(grid, floor);
    Positions.resize(count);
    Normals.resize(count);
    Uvs.resize(count);
    Uvs2.resize(count);
    if (floor.Kind != GravelFloor::Habitat) Outward.resize(count);

    WriteSurface(grid, floor, scales, offsets);
    if (floor.Kind == GravelFloor::Rect) WriteWalls(grid, floor, scales);
    if (floor.Kind == GravelFloor::Round) WriteRim(grid, floor, scales, offsets);
    Colors = ColorsOf(grid, floor, Positions);

    // Starts at the bottom, so `half` can't be negative. With a bottom of -20 and a highest vertex
    // at -14, `half` is 3 and the box's center lies at -17.
    float top = floor.Bottom();
    for (const Vector3 position : Positions) top = Max(top, position.y);
    const float half = (top - floor.Bottom()) / 2;
    Bounds = {{floor.Bounds.Center.x, floor.Bottom() + half, floor.Bounds.Center.z},
              {floor.Bounds.Extents.x, half, floor.Bounds.Extents.z}};
}

// Needs at least two points on each axis, because the spacing divides by width - 1 and depth - 1.
void GravelShape::WriteSurface(const GravelGrid& grid, const GravelFloor& floor, Vector2 scales, Vector4 offsets) {
    const int width = grid.pointWidth, depth = grid.pointHeight;
    const bool round = floor.Kind == GravelFloor::Round;
    const Vector3 center = floor.Bounds.Center, extents = floor.Bounds.Extents;
    const float inset = round ? 0 : GlassInset;
    const Vector2 first(center.x - extents.x + inset, center.z - extents.z + inset);
    const Vector2 step(2 * (extents.x - inset) / static_cast<float>(width - 1),
                       2 * (extents.z - inset) / static_cast<float>(depth - 1));
    std::vector<Vector3> cells(static_cast<size_t>((width - 1) * (depth - 1))); // normals of the grid's cells
    Triangles.reserve(6 * cells.size());
    for (int row = 0, v = 0; row < depth; ++row)
        for (int column = 0; column < width; ++column, ++v) {
            const auto vertex = static_cast<size_t>(v);
            Vector2 at = first + Vector2(static_cast<float>(column), static_cast<float>(row)) * step;
            float height = grid.At(column, row).height;
            // Points outside the circle slide towards the middle until they lie on it. Their own
            // grid height belongs to the place they left, so the height is mixed from the grid at
            // the new one.
            if (round) {
                const Vector2 middle(center.x, center.z), inside = InCircle(at - middle, floor.Radius) + middle;
                if (inside != at) height = grid.Mixed(&PointDefinition::height, floor.Share(inside.x, inside.y));
                at = inside;
            }
            Positions[vertex] = {at.x, floor.Bottom() + height, at.y};
            Uvs[vertex] = Pictures(at.x, at.y, scales, offsets);
            Uvs2[vertex] = {1, 1};
            if (column == 0 || row == 0) continue;

            // From the second row and column on, each vertex completes the cell that lies before
            // it: a and b are in the previous row, c is the left neighbour. With a width of 5,
            // vertex 6 closes the cell 0, 1, 5, 6.
            const int a = v - width - 1, b = v - width, c = v - 1, d = v;
            // On round floors the cell's diagonal runs roughly towards the middle. Otherwise a
            // cell with three corners on the circle would get one triangle that is just a sliver
            // along the edge. Both branches keep the same turn, so the triangles face up.
            if (!round || (at.x - center.x > 0) != (at.y - center.z < 0)) {
                Triangle(Triangles, a, d, b);
                Triangle(Triangles, d, a, c);
            } else {
                Triangle(Triangles, a, c, b);
                Triangle(Triangles, c, d, b);
            }
            const auto p = [&](int i) { return Positions[static_cast<size_t>(i)]; };
            cells[static_cast<size_t>((row - 1) * (width - 1) + column - 1)] =
                (Cross(p(d) - p(a), p(b) - p(a)) + Cross(p(c) - p(a), p(d) - p(a))).Normalized();
        }
    for (int row = 0, v = 0; row < depth; ++row)
        for (int column = 0; column < width; ++column, ++v) {
            // A second pass, since a vertex also needs the cells after it. It averages up to four
            // cells; at the grid's edges the ranges shrink to two, and in its corners to one.
            Vector3 sum;
            for (int j = Max(row - 1, 0); j <= Min(row, depth - 2); ++j)
                for (int i = Max(column - 1, 0); i <= Min(column, width - 2); ++i)
                    sum += cells[static_cast<size_t>(j * (width - 1) + i)];
            Normals[static_cast<size_t>(v)] = sum.Normalized();
        }
}

void GravelShape::WriteWalls(const GravelGrid& grid, const GravelFloor& floor, Vector2 scales) {
    const int width = grid.pointWidth, depth = grid.pointHeight;
    int next = width * depth;
    // Adds a copy of the vertex `edge` and, below it, one at the foot of the wall, and the piece of wall between these
    // and the previous two. Returns the vertex at the foot.
    const auto piece = [&](int edge, bool first, Vector3 normal, bool turned) {
        const auto top = static_cast<size_t>(next), bottom = top + 1;
        for (auto* of : {&Positions, &Normals}) (*of)[top] = (*of)[static_cast<size_t>(edge)];
        Uvs[top] = Uvs[static_cast<size_t>(edge)];
        Uvs2[top] = {1, 1};
        Outward[top] = Outward[bottom] = {normal.x, normal.z};
        const float height = Positions[top].y - floor.Bottom();
        // The textures continue over the edge as if the wall were folded up to lie flat beside the
        // surface. One of the normal's two parts is 0, so the sum is just the sign. With a height
        // of 6 and scales.x = 0.1, gravel A's coordinate grows by 0.6 at the right wall and falls
        // by 0.6 at the left.
        const float shift = (normal.x + normal.z) * height;
        Positions[bottom] = {Positions[top].x, floor.Bottom(), Positions[top].z};
        Normals[bottom] = normal;
        Uvs[bottom] = Uvs[top] + (normal.x != 0 ? Vector4(shift * scales.x, 0, shift * scales.y, 0)
                                                : Vector4(0, shift * scales.x, 0, shift * scales.y));
        Uvs2[bottom] = {0, 0};
        if (!first) {
            const int before = next - 4, // the opposite wall has had its turn meanwhile
                beforeFoot = before + 1, foot = next + 1;
            // The left and the back wall need the opposite turn to face outwards, because every
            // wall is walked in the direction of growing x or z.
            if (turned) {
                Triangle(Triangles, before, beforeFoot, next);
                Triangle(Triangles, beforeFoot, foot, next);
            } else {
                Triangle(Triangles, before, next, beforeFoot);
                Triangle(Triangles, beforeFoot, next, foot);
            }
        }
        next += 2;
        return next - 1;
    };
    int corners[4] = {}; // left and right, in front and behind
    for (int row = 0; row < depth; ++row) {
        const int left = piece(row * width, row == 0, {-1, 0, 0}, true);
        const int right = piece(row * width + width - 1, row == 0, {1, 0, 0}, false);
        if (row == 0) corners[0] = left, corners[1] = right;
        corners[2] = left, corners[3] = right;
    }
    for (int column = 0; column < width; ++column) {
        piece(column, column == 0, {0, 0, -1}, false);
        piece((depth - 1) * width + column, column == 0, {0, 0, 1}, true);
    }
    Triangle(Underside, corners[0], corners[3], corners[2]);
    Triangle(Underside, corners[3], corners[0], corners[1]);
}

void GravelShape::WriteRim(const GravelGrid& grid, const GravelFloor& floor, Vector2 scales, Vector4 offsets) {
    const int steps = RimSteps(grid), first = grid.pointWidth * grid.pointHeight;
    for (int step = 0; step < steps; ++step) {
        const Vector2 out = RimDirection(step, steps);
        const float x = floor.Bounds.Center.x + out.x * (floor.Radius - RimInset);
        const float z = floor.Bounds.Center.z + out.y * (floor.Radius - RimInset);
        const float height = grid.Mixed(&PointDefinition::height, floor.Share(x, z));
        // The last step joins the first: with 36 steps, step 35 takes the vertices of step 0 as
        // its next.
        const int top = first + 3 * step, next = first + 3 * ((step + 1) % steps);
        const auto v = static_cast<size_t>(top);
        Positions[v] = {x, floor.Bottom() + height, z};
        Positions[v + 1] = Positions[v + 2] = {x, floor.Bottom(), z};
        Normals[v] = Normals[v + 1] = {out.x, 0, out.y};
        Normals[v + 2] = {0, -1, 0};
        Uvs[v] = Pictures(x, z, scales, offsets);
        Uvs[v + 1] = Uvs[v + 2] =
            Uvs[v] - Vector4(out.x * scales.x, out.y * scales.x, out.x * scales.y, out.y * scales.y) * height;
        Uvs2[v] = {1, 1};
        Uvs2[v + 1] = Uvs2[v + 2] = {0, 0};
        Outward[v] = Outward[v + 1] = out;
        Triangle(Triangles, top, top + 1, next + 1);
        Triangle(Triangles, top, next + 1, next);
        // The underside is a fan around step 0's vertex. It begins at step 2, where the first
        // three vertices exist; top - 1 is the previous step's underside vertex.
        if (step >= 2) Triangle(Underside, first + 2, top + 2, top - 1);
    }
}

std::vector<Color> GravelShape::ColorsOf(const GravelGrid& grid, const GravelFloor& floor,
                                         std::span<const Vector3> positions) {
    // `positions` must hold all the vertices of a shape made with the same grid and floor, because
    // the walls' colours are written without a look at its size.
    std::vector<Color> colors(positions.size());
    const int width = grid.pointWidth, depth = grid.pointHeight;
    const bool round = floor.Kind == GravelFloor::Round, walls = floor.Kind == GravelFloor::Rect;
    size_t v = 0;
    for (int row = 0; row < depth; ++row)
        for (int column = 0; column < width; ++column, ++v) {
            const bool edge = walls && (row == 0 || column == 0 || row == depth - 1 || column == width - 1);
            const PointDefinition& point =
                round ? grid.Nearest(floor.Share(positions[v].x, positions[v].z)) : grid.At(column, row);
            colors[v] = SurfaceColor(point, edge);
        }
    if (walls) {
        const auto piece = [&](int column, int row) {
            colors[v++] = SurfaceColor(grid.At(column, row), true);
            colors[v++] = FootColor(grid.At(column, row).texStrength);
        };
        for (int row = 0; row < depth; ++row) piece(0, row), piece(width - 1, row);
        for (int column = 0; column < width; ++column) piece(column, 0), piece(column, depth - 1);
    }
    if (round)
        for (; v + 2 < colors.size(); v += 3) {
            const PointDefinition& point = grid.Nearest(floor.Share(positions[v].x, positions[v].z));
            colors[v] = SurfaceColor(point, true);
            colors[v + 1] = colors[v + 2] = FootColor(point.texStrength);
        }
    return colors;
}

} // namespace Shoalcore
