/*
 * Flattens a mesh into a square picture. Unfold guesses a scale from the surface's area, lets a
 * Cutter grow pieces of triangles that face roughly the same way, and has Pack place their
 * bounding boxes in rows. If they don't fit, it starts again with a smaller scale, because
 * overlaps are tested on whole pixels and the cut therefore depends on the scale. Piece carries
 * the result between the steps: its axes and bounds come from the Cutter, its place from Pack, and
 * Unfold combines them into the corners' positions.
 */
#include "Surface.h"

#include "platform/maths/Maths.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <queue>
#include <set>

namespace sculpt {

using namespace platform;

namespace {

// Connected triangles with similar normals.
struct Piece {
    std::vector<int> Triangles;
    Vector3 U, V; // directions of the picture's x and y axes
    // The bounds start reversed, so that the first triangle replaces them. They are in pixels
    // along U and V, and may be negative; `Place` is where `Low` ends up in the picture.
    Vector2 Low{1e9f, 1e9f}, High{-1e9f, -1e9f}, Place;
};

// Divides the surface into pieces, none of which overlaps itself when it is flattened. `scale` is in pixels per unit.
class Cutter {
public:
    Cutter(const Surface& surface, float scale)
        : surface_(surface), scale_(scale), near_(surface.Triangles.size()), taken_(surface.Triangles.size()) {
        // Keyed by the smaller point first, so that both triangles at an edge find the same entry
        // whichever way they run along it.
        std::map<std::pair<int, int>, std::vector<int>> edges;
        for (const std::array<int, 3>& t : surface.Triangles) {
            const Vector3 first = surface.Points[At(t[0])];
            for (size_t k = 0; k < 3; ++k)
                edges[std::minmax(t[k], t[(k + 1) % 3])].push_back(static_cast<int>(normals_.size()));
            normals_.push_back(Cross(surface.Points[At(t[1])] - first, surface.Points[At(t[2])] - first));
        }
        for (const auto& [edge, sides] : edges)
            for (const int a : sides)
                for (const int b : sides)
                    if (a != b) near_[At(a)].push_back(b);
    }

    // Starts with the largest triangles. Grow always takes its first triangle, so each triangle
    // ends up in exactly one piece. This uses up `taken_`, so every attempt needs a new Cutter.
    std::vector<Piece> Pieces() {
        std::vector<int> order(normals_.size());
        std::iota(order.begin(), order.end(), 0);
        std::ranges::stable_sort(order, std::greater<>(), [&](int i) { return normals_[At(i)].Length(); });
        std::vector<Piece> pieces;
        for (const int first : order)
            if (!taken_[At(first)]) pieces.push_back(Grow(first));
        return pieces;
    }

private:
    Piece Grow(int first) {
        // The longer a normal, the larger its triangle, so the sum is an average weighted by area.
        // It makes the piece face the middle of its surroundings rather than just the first
        // triangle.
        Vector3 way = normals_[At(first)];
        for (const int one : near_[At(first)])
            if (!taken_[At(one)]) way += normals_[At(one)];
        way = way.SqrLength() > 0 ? way / way.Length() : AxisY;
        Piece piece;
        // The helper axis must not be nearly parallel to `way`, or the cross product would vanish.
        // U, V and `way` form a right-handed system, so triangles that face along `way` run
        // counter-clockwise in the picture, which Cover relies on.
        piece.U = Cross(std::fabs(way.y) < 0.8f ? AxisY : AxisX, way).Normalized();
        piece.V = Cross(way, piece.U);
        std::set<std::pair<int, int>> covered;
        std::queue<int> open;
        open.push(first);
        while (!open.empty()) {
            const int i = open.front();
            open.pop();
            const Vector3 normal = normals_[At(i)];
            // A triangle can be queued by several neighbours, so it may be taken by now. The limit
            // of 0.55 allows about 56 degrees from `way`, so that flattening keeps at least 55% of
            // a triangle's area. Multiplying by the length avoids a division by 0 for triangles
            // without area, which pass.
            if (taken_[At(i)] || (i != first && Dot(normal, way) < 0.55f * normal.Length())) continue;
            // A triangle that would overlap stays free and goes into a later piece.
            if (!Cover(i, piece, covered)) continue;
            taken_[At(i)] = true;
            piece.Triangles.push_back(i);
            for (const int one : near_[At(i)]) open.push(one);
        }
        return piece;
    }

    // Adds the triangle's pixels to `covered`. Returns false and changes nothing if it would overlap the piece.
    bool Cover(int triangle, Piece& piece, std::set<std::pair<int, int>>& covered) const {
        std::array<Vector2, 3> at;
        for (size_t k = 0; k < 3; ++k) {
            const Vector3 point = surface_.Points[At(surface_.Triangles[At(triangle)][k])];
            at[k] = Vector2(Dot(point, piece.U), Dot(point, piece.V)) * scale_;
        }
        const Vector2 low = Min(at[0], Min(at[1], at[2])), high = Max(at[0], Max(at[1], at[2]));
        const auto isWithin = [&at](Vector2 pixel) {
            for (size_t k = 0; k < 3; ++k) {
                const Vector2 edge = at[(k + 1) % 3] - at[k], off = pixel - at[k];
                // A pixel belongs to the triangle if its centre lies strictly left of all edges. A
                // centre exactly on an edge counts for neither side, so neighbours don't collide
                // there. The corners (0, 0), (2, 0), (0, 2) cover only pixel (0, 0), since the
                // centre (1.5, 0.5) is on the long edge.
                if (edge.x * off.y - edge.y * off.x <= 0) return false;
            }
            return true;
        };
        // Collected apart, so that a collision halfway leaves `covered` untouched.
        std::vector<std::pair<int, int>> pixels;
        for (int y = FloorToInt(low.y); y <= FloorToInt(high.y); ++y)
            for (int x = FloorToInt(low.x); x <= FloorToInt(high.x); ++x) {
                if (!isWithin({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f})) continue;
                if (covered.contains({x, y})) return false;
                pixels.emplace_back(x, y);
            }
        covered.insert(pixels.begin(), pixels.end());
        piece.Low = Min(piece.Low, low), piece.High = Max(piece.High, high);
        return true;
    }

    const Surface& surface_;
    float scale_;
    std::vector<Vector3> normals_;       // by triangle; their length is twice its area
    std::vector<std::vector<int>> near_; // neighbours of each triangle
    std::vector<bool> taken_;
};

// Places the pieces in rows in a picture with `side` pixels along each side. Returns false if there isn't enough room.
bool Pack(std::vector<Piece>& pieces, int side) {
    constexpr float Margin = 2;
    // With the highest pieces first, those in a row have similar heights and little room is lost
    // above them.
    std::ranges::stable_sort(pieces, std::greater<>(), [](const Piece& one) { return one.High.y - one.Low.y; });
    Vector2 at(Margin, Margin);
    float row = 0;
    for (Piece& piece : pieces) {
        const Vector2 size = piece.High - piece.Low;
        // With a side of 100, a piece of 60 x 40 goes to (2, 2) and the next starts at x = 66. If
        // that is 50 wide, 66 + 50 + 2 exceeds 100, so it moves to (2, 46). The second check then
        // catches pieces that don't fit even in a fresh row.
        if (at.x + size.x + Margin > static_cast<float>(side)) at = {Margin, at.y + row + 2 * Margin}, row = 0;
        if (at.x + size.x + Margin > static_cast<float>(side) || at.y + size.y + Margin > static_cast<float>(side))
            return false;
        piece.Place = at;
        at.x += size.x + 2 * Margin;
        row = Max(row, size.y);
    }
    return true;
}

} // namespace

Unfolded Unfold(const Surface& surface, int side) {
    float area = 0;
    for (const auto& [a, b, c] : surface.Triangles) {
        const Vector3 first = surface.Points[At(a)];
        area += Cross(surface.Points[At(b)] - first, surface.Points[At(c)] - first).Length() / 2;
    }
    // At this scale the surface would fill 0.95 * 0.95, or about 90%, of the picture. Each failed
    // attempt shrinks the lengths by another 5%.
    float scale = static_cast<float>(side) * 0.95f / std::sqrt(area);
    std::vector<Piece> pieces = Cutter(surface, scale).Pieces();
    while (!Pack(pieces, side)) pieces = Cutter(surface, scale *= 0.95f).Pieces();
    Unfolded flat;
    flat.Triangles.resize(surface.Triangles.size());
    for (const Piece& piece : pieces) {
        // Begins anew for each piece: a point on a seam gets one corner per piece, as it lies
        // elsewhere in each, while triangles within a piece share corners.
        std::map<int, int> corners; // by point
        for (const int i : piece.Triangles)
            for (size_t k = 0; k < 3; ++k) {
                const int point = surface.Triangles[At(i)][k];
                const auto [corner, isNew] = corners.emplace(point, static_cast<int>(flat.Corners.size()));
                if (isNew) {
                    // Must be the scale of the last cut, since `Low` was measured with it. A point
                    // at (-30, 12) in a piece with Low (-40, 10) and Place (2, 2) lands at (12,
                    // 4).
                    const Vector3 at = surface.Points[At(point)] * scale;
                    flat.Corners.push_back(
                        {point, Vector2(Dot(at, piece.U), Dot(at, piece.V)) - piece.Low + piece.Place});
                }
                flat.Triangles[At(i)][k] = corner->second;
            }
    }
    return flat;
}

} // namespace sculpt
