/*
 * Turns a distance function into a triangle mesh, thins that mesh out and lays it flat for a
 * square picture. SkinOf samples the function on a grid and puts one point into each cell that the
 * surface crosses. Simplify merges the ends of edges, cheapest first, until few enough triangles
 * are left. Unfold cuts the mesh into pieces and packs them. Triangles name their corners by
 * index, and their winding counts: SkinOf turns the cross product outwards, and the later steps
 * take area and direction from it.
 */
#include "Skin.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <map>
#include <numeric>
#include <queue>
#include <thread>

namespace sculpt {

using namespace platform;

// The threads draw numbers from one counter, so each number runs exactly once, in no fixed order.
// The jthreads join when the vector is destroyed, which happens before the counter goes, so the
// call returns after the last run has ended. Runs must not write to the same place, and an
// exception that leaves one ends the program.
void Share(int count, const std::function<void(int)>& run) {
    std::atomic<int> next = 0;
    std::vector<std::jthread> threads;
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([&] {
            for (int one = next++; one < count; one = next++) run(one);
        });
}

Skin SkinOf(const std::function<float(Vector3)>& away, Vector3 low, Vector3 high, float cell) {
    constexpr int Wide = 8; // cells of a block that is skipped at once
    const Vector3 size = (high - low) / cell;
    // Rounds down and adds one block, so that the grid reaches past high: 20 cells give 3 blocks,
    // or 24 samples, and so do exactly 16 cells.
    const auto blocks = [&](float cells) { return static_cast<int>(cells) / Wide + 1; };
    const int nx = blocks(size.x) * Wide, ny = blocks(size.y) * Wide, nz = blocks(size.z) * Wide;
    const auto index = [&](int x, int y, int z) { return (static_cast<size_t>(z) * ny + y) * nx + x; };
    const auto place = [&](int x, int y, int z) {
        return low + Vector3(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)) * cell;
    };
    std::vector<float> grid(static_cast<size_t>(nx) * ny * nz);
    // Each number is one layer of blocks along z, so no two threads write the same sample. The
    // function away is called from several threads at once and must bear that.
    Share(nz / Wide, [&](int bz) {
        for (int by = 0; by < ny / Wide; ++by)
            for (int bx = 0; bx < nx / Wide; ++bx) {
                const float middle = away(place(bx * Wide, by * Wide, bz * Wide) + One * (Wide * cell / 2));
                // The corners of a block lie 6.9 cells from its middle, and the limit is 13.6
                // cells. So no surface is lost as long as away changes less than about twice as
                // fast as the true distance. The samples of a skipped block are right in sign
                // only, which is enough where nothing crosses.
                const bool skip = std::fabs(middle) > Wide * cell * 1.7f;
                for (int z = bz * Wide; z < (bz + 1) * Wide; ++z)
                    for (int y = by * Wide; y < (by + 1) * Wide; ++y)
                        for (int x = bx * Wide; x < (bx + 1) * Wide; ++x)
                            grid[index(x, y, z)] = skip ? middle : away(place(x, y, z));
            }
    });
    Skin skin;
    std::vector<int> points(grid.size(), -1);
    for (int z = 0; z + 1 < nz; ++z)
        for (int y = 0; y + 1 < ny; ++y)
            for (int x = 0; x + 1 < nx; ++x) {
                Vector3 sum;
                int crossings = 0;
                // These are the 12 edges of the cell. The axis gives the direction, and the two
                // bits of side place the edge on the other two axes: axis 0 with side 2 runs from
                // (0, 0, 1) to (1, 0, 1).
                for (int axis = 0; axis < 3; ++axis)
                    for (int side = 0; side < 4; ++side) {
                        std::array<int, 3> from{}, to{};
                        from[static_cast<size_t>((axis + 1) % 3)] = side & 1;
                        from[static_cast<size_t>((axis + 2) % 3)] = side >> 1;
                        to = from;
                        to[static_cast<size_t>(axis)] = 1;
                        const float a = grid[index(x + from[0], y + from[1], z + from[2])],
                                    b = grid[index(x + to[0], y + to[1], z + to[2])];
                        // A value of 0 counts as outside, here and below. As the signs differ, a -
                        // b can't be 0: with a = -1 and b = 3 the crossing lies at -1 / -4, a
                        // quarter of the way.
                        if ((a < 0) == (b < 0)) continue;
                        const Vector3 first = place(x + from[0], y + from[1], z + from[2]),
                                      last = place(x + to[0], y + to[1], z + to[2]);
                        sum += first + (last - first) * (a / (a - b));
                        ++crossings;
                    }
                if (!crossings) continue;
                points[index(x, y, z)] = static_cast<int>(skin.Points.size());
                skin.Points.push_back(sum / static_cast<float>(crossings));
            }
    const std::array<size_t, 3> step{1, static_cast<size_t>(nx), static_cast<size_t>(nx) * static_cast<size_t>(ny)};
    // Starts at 1 because a face looks back one cell along two axes, and stops early because it
    // looks ahead along the third. A shape that touches the border of the grid stays open there.
    for (int z = 1; z + 1 < nz; ++z)
        for (int y = 1; y + 1 < ny; ++y)
            for (int x = 1; x + 1 < nx; ++x)
                for (size_t axis = 0; axis < 3; ++axis) {
                    const size_t at = index(x, y, z), u = step[(axis + 1) % 3], v = step[(axis + 2) % 3];
                    const bool inside = grid[at] < 0;
                    if (inside == (grid[at + step[axis]] < 0)) continue;
                    // The four cells around this grid edge all contain its crossing, so each of
                    // them has a point and no -1 gets into a triangle.
                    const int a = points[at], b = points[at - u], c = points[at - u - v], d = points[at - v];
                    // The order of the corners depends on which end is inside, so that the cross
                    // product points out of the shape in both cases.
                    if (inside)
                        skin.Triangles.push_back({a, b, c}), skin.Triangles.push_back({a, c, d});
                    else
                        skin.Triangles.push_back({a, c, b}), skin.Triangles.push_back({a, d, c});
                }
    return skin;
}

namespace {

// The sum of squared distances from planes.
struct Planes {
    // The ten different entries of a symmetric 4 x 4 matrix, in the order xx, xy, xz, xd, yy, yz,
    // yd, zz, zd, dd. Merged points just add theirs up and need no list of planes.
    std::array<double, 10> Sums{};
    void Add(Vector3 n, double d, double weight) {
        const double x = n.x, y = n.y, z = n.z;
        const double more[] = {x * x, x * y, x * z, x * d, y * y, y * z, y * d, z * z, z * d, d * d};
        for (size_t i = 0; i < 10; ++i) Sums[i] += more[i] * weight;
    }
    void Add(const Planes& other) {
        for (size_t i = 0; i < 10; ++i) Sums[i] += other.Sums[i];
    }
    double At(Vector3 p) const {
        const auto& s = Sums;
        const double x = p.x, y = p.y, z = p.z;
        return x * x * s[0] + 2 * x * y * s[1] + 2 * x * z * s[2] + 2 * x * s[3] + y * y * s[4] + 2 * y * z * s[5] +
               2 * y * s[6] + z * z * s[7] + 2 * z * s[8] + s[9];
    }
    // Finds the point with the least sum through cofactors; all is the determinant. Planes that
    // are nearly parallel, or run along one common direction, have no single best point, and p
    // stays as it was. Three perpendicular planes of weight 1 give 1 against a limit of 0.0027 and
    // pass, while two give 0 against 0.0008 and fail.
    bool Best(Vector3& p) const {
        const auto& s = Sums;
        const double a = s[4] * s[7] - s[5] * s[5], b = s[2] * s[5] - s[1] * s[7], c = s[1] * s[5] - s[2] * s[4];
        const double all = s[0] * a + s[1] * b + s[2] * c, sum = s[0] + s[4] + s[7];
        if (all < 1e-4 * sum * sum * sum) return false;
        const double d = s[0] * s[7] - s[2] * s[2], e = s[1] * s[2] - s[0] * s[5], f = s[0] * s[4] - s[1] * s[1];
        p = {static_cast<float>(-(a * s[3] + b * s[6] + c * s[8]) / all),
             static_cast<float>(-(b * s[3] + d * s[6] + e * s[8]) / all),
             static_cast<float>(-(c * s[3] + e * s[6] + f * s[8]) / all)};
        return true;
    }
};

struct Edge {
    double Cost;
    int A, B;
    unsigned StampA, StampB;
    Vector3 To;
    // Reversed, because std::priority_queue hands out its largest entry first and the cheapest
    // edge is wanted.
    bool operator<(const Edge& other) const { return Cost > other.Cost; }
};

} // namespace

// The weights follow the order of skin.Points on entry. Points are renumbered at the end, so the
// weights don't fit the result. More triangles than wanted remain if no edge is left that may be
// merged.
void Simplify(Skin& skin, int wanted, const std::vector<float>& weights) {
    std::vector<Vector3>& points = skin.Points;
    std::vector<Planes> planes(points.size());
    std::vector<std::vector<int>> around(points.size());
    std::vector<unsigned> stamps(points.size());
    std::vector<char> gone(skin.Triangles.size());
    const auto across = [&](const std::array<int, 3>& t) {
        const auto at = [&](size_t i) { return points[static_cast<size_t>(t[i])]; };
        return Cross(at(1) - at(0), at(2) - at(0));
    };
    for (size_t i = 0; i < skin.Triangles.size(); ++i) {
        const Vector3 normal = across(skin.Triangles[i]);
        const double area = normal.Length();
        if (area > 0)
            for (const int corner : skin.Triangles[i]) {
                const Vector3 way = normal / static_cast<float>(area);
                planes[static_cast<size_t>(corner)].Add(way, -Dot(way, points[static_cast<size_t>(corner)]),
                                                        area * weights[static_cast<size_t>(corner)]);
            }
        for (const int corner : skin.Triangles[i]) around[static_cast<size_t>(corner)].push_back(static_cast<int>(i));
    }
    std::priority_queue<Edge> queue;
    const auto offer = [&](int a, int b) {
        const size_t i = static_cast<size_t>(a), k = static_cast<size_t>(b);
        Planes both = planes[i];
        both.Add(planes[k]);
        const Vector3 middle = (points[i] + points[k]) * 0.5f;
        const float length = (points[i] - points[k]).Length();
        Vector3 best = middle, solved;
        double cost = both.At(middle);
        for (const Vector3 one : {points[i], points[k]})
            if (both.At(one) < cost) best = one, cost = both.At(one);
        // With nearly parallel planes the solved point can lie far off, so it counts only within
        // one edge length of the middle.
        if (both.Best(solved) && (solved - middle).Length() < length && both.At(solved) < cost)
            best = solved, cost = both.At(solved);
        // Rounding can push a cost slightly below 0, hence Max. On flat parts the costs are all
        // about 0, and the small term with the fourth power of the length then lets short edges go
        // first.
        queue.push({Max(cost, 0.0) + 1e-7 * length * length * length * length, a, b, stamps[i], stamps[k], best});
    };
    const auto neighbours = [&](int point) {
        std::vector<int> found;
        for (const int t : around[static_cast<size_t>(point)])
            if (!gone[static_cast<size_t>(t)])
                for (const int corner : skin.Triangles[static_cast<size_t>(t)])
                    if (corner != point) found.push_back(corner);
        // Sorted for set_intersection further down, and unique because both triangles at an edge
        // name its other end.
        std::ranges::sort(found);
        found.erase(std::ranges::unique(found).begin(), found.end());
        return found;
    };
    for (int i = 0; i < static_cast<int>(points.size()); ++i)
        for (const int other : neighbours(i))
            if (other > i) offer(i, other);
    int left = static_cast<int>(skin.Triangles.size());
    while (left > wanted && !queue.empty()) {
        const Edge edge = queue.top();
        queue.pop();
        const size_t a = static_cast<size_t>(edge.A), b = static_cast<size_t>(edge.B);
        // One of the ends has moved or was merged away since this offer. Newer offers for a moved
        // point are already in the queue.
        if (edge.StampA != stamps[a] || edge.StampB != stamps[b]) continue;
        const std::vector<int> nearA = neighbours(edge.A), nearB = neighbours(edge.B);
        std::vector<int> shared;
        std::ranges::set_intersection(nearA, nearB, std::back_inserter(shared));
        // On a closed surface the ends of an edge share just the two corners opposite it. More
        // would press two sheets together, and fewer mean an open border. The edge comes back only
        // after one of its ends has merged with another point.
        if (shared.size() != 2) continue;
        const auto has = [](const std::array<int, 3>& t, int corner) {
            return t[0] == corner || t[1] == corner || t[2] == corner;
        };
        // Tries the new place on the triangles that keep one of the two ends, since those with
        // both vanish. A turn of more than about 73 degrees (cosine 0.3) or a triangle shrunk to
        // nothing forbids the merge. The old position has to be restored before returning, as
        // points is the skin itself.
        const auto folds = [&](int moved, int other) {
            for (const int t : around[static_cast<size_t>(moved)]) {
                const std::array<int, 3>& corners = skin.Triangles[static_cast<size_t>(t)];
                if (gone[static_cast<size_t>(t)] || has(corners, other)) continue;
                const Vector3 before = across(corners), old = points[static_cast<size_t>(moved)];
                points[static_cast<size_t>(moved)] = edge.To;
                const Vector3 after = across(corners);
                points[static_cast<size_t>(moved)] = old;
                if (Dot(before, after) < 0.3f * before.Length() * after.Length() || after.Length() < 1e-9f) return true;
            }
            return false;
        };
        if (folds(edge.A, edge.B) || folds(edge.B, edge.A)) continue;
        // A lives on at the new place with the planes of B. Both stamps go up, which voids every
        // older offer that names either point.
        points[a] = edge.To;
        planes[a].Add(planes[b]);
        ++stamps[a], ++stamps[b];
        for (const int t : around[b]) {
            const size_t triangle = static_cast<size_t>(t);
            if (gone[triangle]) continue;
            if (has(skin.Triangles[triangle], edge.A)) {
                gone[triangle] = 1, --left;
                continue;
            }
            std::ranges::replace(skin.Triangles[triangle], edge.B, edge.A);
            around[a].push_back(t);
        }
        around[b].clear();
        // Only the list of A is cleaned. Those of other points may still name triangles that are
        // gone, so whoever reads around must check gone.
        std::erase_if(around[a], [&](int t) { return gone[static_cast<size_t>(t)] != 0; });
        for (const int other : neighbours(edge.A)) offer(edge.A, other);
    }
    Skin rest;
    // New index of each old point, given at its first use, so points without a triangle drop out.
    std::vector<int> moved(points.size(), -1);
    for (size_t i = 0; i < skin.Triangles.size(); ++i) {
        if (gone[i]) continue;
        for (int& corner : skin.Triangles[i]) {
            int& now = moved[static_cast<size_t>(corner)];
            if (now < 0)
                now = static_cast<int>(rest.Points.size()), rest.Points.push_back(points[static_cast<size_t>(corner)]);
            corner = now;
        }
        rest.Triangles.push_back(skin.Triangles[i]);
    }
    skin = std::move(rest);
}

namespace {

struct Piece {
    std::vector<int> Triangles;
    Vector3 U, V;
    Vector2 Low, High, At;
};

// Grows pieces that nowhere lie over themselves, at so many pixels per unit.
std::vector<Piece> PiecesOf(const Skin& skin, float scale) {
    const int count = static_cast<int>(skin.Triangles.size());
    std::vector<Vector3> normals;
    std::map<std::pair<int, int>, std::vector<int>> edges;
    for (int i = 0; i < count; ++i) {
        const std::array<int, 3>& t = skin.Triangles[static_cast<size_t>(i)];
        const auto at = [&](size_t k) { return skin.Points[static_cast<size_t>(t[k])]; };
        normals.push_back(Cross(at(1) - at(0), at(2) - at(0)));
        for (size_t k = 0; k < 3; ++k) edges[std::minmax(t[k], t[(k + 1) % 3])].push_back(i);
    }
    std::vector<std::vector<int>> near(static_cast<size_t>(count));
    for (const auto& [edge, sides] : edges)
        for (const int a : sides)
            for (const int b : sides)
                if (a != b) near[static_cast<size_t>(a)].push_back(b);
    std::vector<int> order(static_cast<size_t>(count));
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater<>(), [&](int i) { return normals[static_cast<size_t>(i)].Length(); });
    std::vector<char> taken(static_cast<size_t>(count));
    std::vector<Piece> pieces;
    for (const int seed : order) {
        if (taken[static_cast<size_t>(seed)]) continue;
        Vector3 way = normals[static_cast<size_t>(seed)];
        for (const int one : near[static_cast<size_t>(seed)])
            if (!taken[static_cast<size_t>(one)]) way += normals[static_cast<size_t>(one)];
        way = way.SqrLength() > 0 ? way / way.Length() : AxisY;
        Piece piece;
        // The helper axis changes when way is nearly vertical, where a cross product with AxisY
        // would shrink towards 0. U, V and way are right-handed, so a triangle that faces way runs
        // counterclockwise in pixels, as the inside test needs.
        piece.U = Cross(std::fabs(way.y) < 0.8f ? AxisY : AxisX, way);
        piece.U /= piece.U.Length();
        piece.V = Cross(way, piece.U);
        std::map<std::pair<int, int>, int> covered;
        std::queue<int> open;
        open.push(seed);
        while (!open.empty()) {
            const int i = open.front();
            open.pop();
            if (taken[static_cast<size_t>(i)]) continue;
            const Vector3 normal = normals[static_cast<size_t>(i)];
            // Allows about 57 degrees of tilt (cosine 0.55). The seed is exempt and finds no pixel
            // covered, so it is taken for certain; that way each triangle ends up in exactly one
            // piece.
            if (i != seed && Dot(normal, way) < 0.55f * normal.Length()) continue;
            std::array<Vector2, 3> at;
            Vector2 low(1e9f, 1e9f), high(-1e9f, -1e9f);
            for (size_t k = 0; k < 3; ++k) {
                const Vector3 point = skin.Points[static_cast<size_t>(skin.Triangles[static_cast<size_t>(i)][k])];
                at[k] = Vector2(Dot(point, piece.U), Dot(point, piece.V)) * scale;
                low = Min(low, at[k]), high = Max(high, at[k]);
            }
            std::vector<std::pair<int, int>> pixels;
            bool free = true;
            for (int y = FloorToInt(low.y); free && y <= FloorToInt(high.y); ++y)
                for (int x = FloorToInt(low.x); free && x <= FloorToInt(high.x); ++x) {
                    const Vector2 p(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
                    bool in = true;
                    for (size_t k = 0; in && k < 3; ++k) {
                        const Vector2 edge = at[(k + 1) % 3] - at[k], off = p - at[k];
                        in = edge.x * off.y - edge.y * off.x > 0;
                    }
                    if (!in) continue;
                    // Overlap is judged at pixel centres, so a triangle that covers none fits
                    // anywhere. One that is turned down stays free for a later piece.
                    free = !covered.contains({x, y});
                    pixels.emplace_back(x, y);
                }
            if (!free) continue;
            for (const auto& pixel : pixels) covered[pixel] = i;
            taken[static_cast<size_t>(i)] = 1;
            piece.Low = piece.Triangles.empty() ? low : Min(piece.Low, low);
            piece.High = piece.Triangles.empty() ? high : Max(piece.High, high);
            piece.Triangles.push_back(i);
            for (const int one : near[static_cast<size_t>(i)]) open.push(one);
        }
        pieces.push_back(std::move(piece));
    }
    return pieces;
}

// Rows of them. Answers whether all have room.
bool Pack(std::vector<Piece>& pieces, int side) {
    constexpr float Margin = 2;
    std::ranges::stable_sort(pieces, std::greater<>(), [](const Piece& one) { return one.High.y - one.Low.y; });
    Vector2 at(Margin, Margin);
    float row = 0;
    for (Piece& piece : pieces) {
        const Vector2 size = piece.High - piece.Low;
        // Neighbours keep two margins between them: a piece 100 wide at x = 2 ends at 102, and the
        // next starts at 106. The test is repeated after the new row because a piece can be too
        // wide for any row.
        if (at.x + size.x + Margin > static_cast<float>(side)) at = {Margin, at.y + row + 2 * Margin}, row = 0;
        if (at.x + size.x + Margin > static_cast<float>(side) || at.y + size.y + Margin > static_cast<float>(side))
            return false;
        piece.At = at;
        at.x += size.x + 2 * Margin;
        row = Max(row, size.y);
    }
    return true;
}

} // namespace

Unfolded Unfold(const Skin& skin, int side) {
    float area = 0;
    for (const std::array<int, 3>& t : skin.Triangles) {
        const auto at = [&](size_t k) { return skin.Points[static_cast<size_t>(t[k])]; };
        area += Cross(at(1) - at(0), at(2) - at(0)).Length() / 2;
    }
    // Aims at filling 0.95 squared, about 90 percent, of the picture. A side of 1024 and an area
    // of 4 give 486.4 pixels per unit.
    float scale = static_cast<float>(side) * 0.95f / std::sqrt(area);
    // Pieces are grown again for each smaller scale, because overlap, Low and High are all
    // measured in pixels. The corners below must use the scale that fitted last.
    std::vector<Piece> pieces = PiecesOf(skin, scale);
    while (!Pack(pieces, side)) pieces = PiecesOf(skin, scale *= 0.95f);
    Unfolded flat;
    flat.Triangles.resize(skin.Triangles.size());
    for (const Piece& piece : pieces) {
        // A point is shared within a piece but gets a separate corner in each piece it belongs to,
        // as its place in the picture differs.
        std::map<int, int> corners;
        for (const int i : piece.Triangles)
            for (size_t k = 0; k < 3; ++k) {
                const int point = skin.Triangles[static_cast<size_t>(i)][k];
                const auto [corner, isNew] = corners.emplace(point, static_cast<int>(flat.Corners.size()));
                if (isNew) {
                    const Vector3 at = skin.Points[static_cast<size_t>(point)] * scale;
                    flat.Corners.push_back({point, Vector2(Dot(at, piece.U), Dot(at, piece.V)) - piece.Low + piece.At});
                }
                flat.Triangles[static_cast<size_t>(i)][k] = corner->second;
            }
    }
    return flat;
}

} // namespace sculpt
