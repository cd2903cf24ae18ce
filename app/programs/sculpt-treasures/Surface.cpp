/*
 * Turns a distance function into a triangle mesh and thins such meshes out. SurfaceOf samples the
 * function into a Grid, filled in parallel, then runs on one thread: a first pass puts one point
 * into each cell that the surface crosses, and a second joins these points around each crossed
 * grid edge. Only the sign and the linear interpolation of the samples matter, so values far from
 * the surface may be rough. Simplified works on any finished mesh and returns a new one with its
 * own numbering of points.
 */
#include "Surface.h"

#include "engine/base/EdgeCollapse.h"

#include <atomic>
#include <cmath>
#include <limits>
#include <thread>

namespace sculpt {

using namespace platform;

// Four threads draw the next index from a shared counter, so slow items don't hold up the others
// and the order of calls is open. `threads` is declared after `next`, so its destructor joins the
// threads while the counter still exists; the function thus returns only when all calls are done.
// `run` must not throw, because an exception that leaves a thread ends the program.
void InParallel(size_t count, const std::function<void(size_t)>& run) {
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> threads;
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([&] {
            for (size_t one = next++; one < count; one = next++) run(one);
        });
}

namespace {

// The distance function's values at the corners of all cells. Far from the surface, they are only estimated.
class Grid {
public:
    Grid(const std::function<float(Vector3)>& away, Vector3 low, Vector3 high, float cell) : low_(low), cell_(cell) {
        // Rounds up to whole blocks: a length of 10 cells gives 10 / 8 + 1 = 2 blocks, or 16
        // samples along that axis.
        const auto blocks = [&](float length) { return static_cast<size_t>(length / cell) / Wide + 1; };
        const std::array<size_t, 3> counts{blocks(high.x - low.x), blocks(high.y - low.y), blocks(high.z - low.z)};
        for (size_t axis = 0; axis < 3; ++axis) Count[axis] = counts[axis] * Wide;
        Step = {1, Count[0], Count[0] * Count[1]};
        values_.resize(Step[2] * Count[2]);
        // Each call fills its own layer of blocks, so the threads write to separate elements and
        // need no lock. `values_` must have its full size before this.
        InParallel(counts[2], [&](size_t z) {
            for (size_t y = 0; y < counts[1]; ++y)
                for (size_t x = 0; x < counts[0]; ++x) FillBlock(away, x * Wide, y * Wide, z * Wide);
        });
    }

    size_t Index(size_t x, size_t y, size_t z) const { return x + y * Step[1] + z * Step[2]; }
    Vector3 Place(size_t x, size_t y, size_t z) const {
        return low_ + Vector3(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)) * cell_;
    }
    float operator[](size_t index) const { return values_[index]; }
    size_t Size() const { return values_.size(); }

    std::array<size_t, 3> Count{}, Step{}; // Step: difference of the index between neighbours along each axis

private:
    static constexpr size_t Wide = 8; // cells per block; a block that is far from the surface is skipped

    void FillBlock(const std::function<float(Vector3)>& away, size_t left, size_t low, size_t front) {
        const float half = Wide * cell_ / 2, middle = away(Place(left, low, front) + One * half);
        // No sample is further than 1.74 * half from the middle. With cells of width 1, half is 4
        // and the limit 13.6, while the furthest sample is 6.93 away. The sign of `middle` thus
        // holds for the whole block if `away` changes by less than about 1.96 per unit of length,
        // as a true distance does.
        const bool skip = std::fabs(middle) > 3.4f * half;
        for (size_t z = front; z < front + Wide; ++z)
            for (size_t y = low; y < low + Wide; ++y)
                for (size_t x = left; x < left + Wide; ++x)
                    values_[Index(x, y, z)] = skip ? middle : away(Place(x, y, z));
    }

    Vector3 low_;
    float cell_;
    std::vector<float> values_;
};

// Sets `point` to the mean of all points where the surface crosses the cell's edges. Returns false if there is none.
bool FindPoint(const Grid& grid, size_t x, size_t y, size_t z, Vector3& point) {
    Vector3 sum;
    int crossings = 0;
    for (size_t axis = 0; axis < 3; ++axis)
        for (size_t side = 0; side < 4; ++side) {
            // The two bits of `side` choose one of the four edges that run parallel to `axis`,
            // which makes 12 edges for the cell.
            std::array<size_t, 3> from{x, y, z};
            from[(axis + 1) % 3] += side & 1;
            from[(axis + 2) % 3] += side >> 1;
            std::array<size_t, 3> to = from;
            ++to[axis];
            const float a = grid[grid.Index(from[0], from[1], from[2])], b = grid[grid.Index(to[0], to[1], to[2])];
            // 0 counts as outside. Past this line one value is negative and the other isn't, so a
            // - b can't be 0. With a = -1 and b = 3, the crossing lies at -1 / -4 = 0.25 of the
            // way.
            if ((a < 0) == (b < 0)) continue;
            const Vector3 first = grid.Place(from[0], from[1], from[2]), last = grid.Place(to[0], to[1], to[2]);
            sum += first + (last - first) * (a / (a - b));
            ++crossings;
        }
    // Without crossings this divides by 0, so callers may use `point` only if the result is true.
    point = sum / static_cast<float>(crossings);
    return crossings > 0;
}

} // namespace

Surface SurfaceOf(const std::function<float(Vector3)>& away, Vector3 low, Vector3 high, float cell) {
    const Grid grid(away, low, high, cell);
    const auto eachCell = [&grid](size_t first, const auto& run) {
        for (size_t z = first; z + 1 < grid.Count[2]; ++z)
            for (size_t y = first; y + 1 < grid.Count[1]; ++y)
                for (size_t x = first; x + 1 < grid.Count[0]; ++x) run(x, y, z);
    };
    // Surface nets: creates one point in each cell that the surface crosses, and two triangles for each crossed edge.
    Surface surface;
    std::vector<int> points(grid.Size(), -1);
    eachCell(0, [&](size_t x, size_t y, size_t z) {
        Vector3 point;
        if (!FindPoint(grid, x, y, z, point)) return;
        points[grid.Index(x, y, z)] = static_cast<int>(surface.Points.size());
        surface.Points.push_back(point);
    });
    // Starts at 1 because each edge needs the cells before it, at - u and at - v. Edges on the
    // grid's border get no triangles, so the surface is closed only if it stays clear of the
    // border.
    eachCell(1, [&](size_t x, size_t y, size_t z) {
        for (size_t axis = 0; axis < 3; ++axis) {
            const size_t at = grid.Index(x, y, z), u = grid.Step[(axis + 1) % 3], v = grid.Step[(axis + 2) % 3];
            const bool inside = grid[at] < 0;
            if (inside == (grid[at + grid.Step[axis]] < 0)) continue;
            // The four cells around the edge all contain its crossing, so the first pass gave each
            // of them a point and none of these is -1. Swapping b and d by `inside` makes the
            // normals, Cross(b - a, c - a), point to the side where `away` is positive.
            const int a = points[at], c = points[at - u - v];
            const int b = inside ? points[at - u] : points[at - v], d = inside ? points[at - v] : points[at - u];
            surface.Triangles.push_back({a, b, c});
            surface.Triangles.push_back({a, c, d});
        }
    });
    return surface;
}

Surface Simplified(const Surface& fine, size_t triangles, std::span<const float> weights) {
    std::vector<int> corners;
    for (const std::array<int, 3>& triangle : fine.Triangles)
        corners.insert(corners.end(), triangle.begin(), triangle.end());
    Shoalcore::EdgeCollapse form(fine.Points, corners, false, weights);
    form.Reduce(std::numeric_limits<float>::infinity(), triangles);
    corners = form.Triangles();
    Surface surface;
    // Maps a point's old index to its new one, or -1 if it isn't used yet. Points are numbered by
    // first use and unused ones drop out: corners 7, 2, 9, 2, 7, 4 become the triangles {0, 1, 2}
    // and {1, 0, 3}.
    std::vector<int> places(fine.Points.size(), -1);
    for (size_t i = 0; i < corners.size(); ++i) {
        const size_t point = static_cast<size_t>(corners[i]);
        if (places[point] < 0) {
            places[point] = static_cast<int>(surface.Points.size());
            surface.Points.push_back(fine.Points[point]);
        }
        if (i % 3 == 0) surface.Triangles.emplace_back();
        surface.Triangles.back()[i % 3] = places[point];
    }
    return surface;
}

} // namespace sculpt
