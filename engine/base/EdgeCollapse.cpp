#include "engine/base/EdgeCollapse.h"

#include "platform/maths/Maths.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <unordered_map>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr double RimWeight = 4;     // of open edges, relative to the surface beside them
constexpr float LeastFacing = 0.3f; // cosine of the largest angle by which a triangle may turn

struct HashOfPoint {
    size_t operator()(const Vector3& point) const {
        size_t hash = 0;
        for (const float value : {point.x, point.y, point.z})
            hash = hash * 0x9E3779B97F4A7C15 + std::hash<float>()(value);
        return hash ^ hash >> 29;
    }
};

size_t At(int index) { return static_cast<size_t>(index); }

float ToEdge(Vector3 point, Vector3 a, Vector3 b) {
    const Vector3 along = b - a;
    return Distance(point, a + along * Clamp01(Dot(point - a, along) / Max(along.SqrLength(), 1e-20f)));
}

float ToTriangle(Vector3 point, Vector3 a, Vector3 b, Vector3 c) {
    const Vector3 normal = Cross(b - a, c - a);
    const auto isWithin = [&](Vector3 from, Vector3 to) { return Dot(Cross(to - from, point - from), normal) >= 0; };
    if (isWithin(a, b) && isWithin(b, c) && isWithin(c, a)) return std::fabs(Dot(point - a, normal.Normalized()));
    return Min(ToEdge(point, a, b), Min(ToEdge(point, b, c), ToEdge(point, c, a)));
}

} // namespace

void EdgeCollapse::Distances::Add(Vector3 n, Vector3 point, double weight) {
    const double x = n.x, y = n.y, z = n.z, w = -Dot(n, point);
    xx += weight * x * x, xy += weight * x * y, xz += weight * x * z, xw += weight * x * w;
    yy += weight * y * y, yz += weight * y * z, yw += weight * y * w;
    zz += weight * z * z, zw += weight * z * w, ww += weight * w * w;
    Weight += weight;
}

void EdgeCollapse::Distances::Add(const Distances& o) {
    xx += o.xx, xy += o.xy, xz += o.xz, xw += o.xw, yy += o.yy, yz += o.yz, yw += o.yw, zz += o.zz, zw += o.zw;
    ww += o.ww, Weight += o.Weight;
}

double EdgeCollapse::Distances::At(Vector3 p) const {
    const double x = p.x, y = p.y, z = p.z;
    return std::max(
        x * (xx * x + 2 * (xy * y + xz * z + xw)) + y * (yy * y + 2 * (yz * z + yw)) + z * (zz * z + 2 * zw) + ww, 0.0);
}

EdgeCollapse::EdgeCollapse(std::span<const Vector3> points, std::span<const int> triangles, bool keepsRim,
                           std::span<const float> weights)
    : points_(points.begin(), points.end()), corners_(triangles.begin(), triangles.end()) {
    FindPlaces();
    const size_t places = points_.size();
    first_.assign(places, -1);
    next_.assign(corners_.size(), -1);
    distances_.resize(places);
    version_.assign(places, 0);
    fixed_.assign(places, false);
    forks_.assign(places, false);
    marks_.assign(places, 0);
    moved_.assign(places, 0);
    for (int t = 0; 3 * At(t) + 2 < corners_.size(); ++t) {
        const std::array<int, 3> at{PlaceOf(3 * t), PlaceOf(3 * t + 1), PlaceOf(3 * t + 2)};
        if (at[0] == at[1] || at[1] == at[2] || at[2] == at[0]) {
            std::fill_n(corners_.begin() + 3 * t, 3, -1);
            continue;
        }
        ++count_;
        const Vector3 a = points_[At(at[0])], across = Cross(points_[At(at[1])] - a, points_[At(at[2])] - a);
        const float twice = across.Length();
        for (int k = 0; k < 3; ++k) {
            const float weight = weights.empty() ? 1 : weights[At(corners_[At(3 * t + k)])];
            if (twice > 0) distances_[At(at[At(k)])].Add(across / twice, a, weight * twice / 2);
            next_[At(3 * t + k)] = std::exchange(first_[At(at[At(k)])], 3 * t + k);
        }
    }
    AddRims(keepsRim);
    for (size_t place = 0; place < places; ++place) Offer(static_cast<int>(place));
}

void EdgeCollapse::FindPlaces() {
    std::unordered_map<Vector3, int, HashOfPoint> known;
    known.reserve(points_.size());
    std::vector<Vector3> places;
    for (const Vector3& point : points_) {
        const auto [found, isNew] = known.try_emplace(point, static_cast<int>(places.size()));
        if (isNew) places.push_back(point);
        placeOf_.push_back(found->second);
    }
    points_ = std::move(places);
}

// Makes it expensive to move an open edge, or impossible if `keepsRim` is set. The two sides of a leaf count as one
// surface, so the leaf's rim is an open edge, too.
void EdgeCollapse::AddRims(bool keepsRim) {
    for (int t = 0; 3 * At(t) + 2 < corners_.size(); ++t)
        for (int k = 0; k < 3 && corners_[At(3 * t)] >= 0; ++k) {
            const int a = PlaceOf(3 * t + k), b = PlaceOf(3 * t + (k + 1) % 3), c = PlaceOf(3 * t + (k + 2) % 3);
            const int surfaces = SurfacesAt(a, b);
            if (surfaces > 2) forks_[At(a)] = forks_[At(b)] = true;
            if (surfaces > 1) continue;
            if (keepsRim) fixed_[At(a)] = fixed_[At(b)] = true;
            const Vector3 from = points_[At(a)], along = points_[At(b)] - from;
            const Vector3 out = Cross(along, Cross(along, points_[At(c)] - from));
            if (out.SqrLength() <= 0) continue;
            const double weight = RimWeight * along.SqrLength();
            for (const int place : {a, b}) distances_[At(place)].Add(out.Normalized(), from, weight);
        }
}

void EdgeCollapse::Offer(int place) {
    ++version_[At(place)];
    if (!fixed_[At(place)]) OfferNext(place, -1, -1);
}

void EdgeCollapse::OfferNext(int place, double afterCost, int afterTo) {
    Candidate best{std::numeric_limits<double>::infinity(), place, -1, version_[At(place)]};
    for (int corner = first_[At(place)]; corner >= 0; corner = next_[At(corner)])
        for (const int step : {1, 2}) {
            const int to = PlaceOf(corner / 3 * 3 + (corner + step) % 3);
            const double cost = distances_[At(place)].At(points_[At(to)]);
            const std::pair one(cost, to);
            if (one > std::pair(afterCost, afterTo) && one < std::pair(best.Cost, best.To))
                best.Cost = cost, best.To = to;
        }
    if (best.To >= 0) candidates_.push(best);
}

int EdgeCollapse::CornerAt(int triangle, int place) const {
    for (int corner = 3 * triangle; corner < 3 * triangle + 3; ++corner)
        if (PlaceOf(corner) == place) return corner;
    return -1;
}

int EdgeCollapse::SurfacesAt(int from, int to) const {
    std::array<int, 3> thirds{-1, -1, -1};
    int count = 0;
    for (int corner = first_[At(from)]; corner >= 0 && count < 3; corner = next_[At(corner)])
        if (CornerAt(corner / 3, to) >= 0)
            for (int k = 0; k < 3; ++k) {
                const int place = PlaceOf(corner / 3 * 3 + k);
                if (place != from && place != to && std::ranges::find(thirds, place) == thirds.end())
                    thirds[At(count++)] = place;
            }
    return count;
}

// Returns whether `from` can be merged into `to`, and writes to moves_ which points replace which.
bool EdgeCollapse::MayGo(int from, int to) {
    moves_.clear();
    for (int corner = first_[At(from)]; corner >= 0; corner = next_[At(corner)])
        if (const int other = CornerAt(corner / 3, to); other >= 0)
            moves_.push_back({corners_[At(corner)], corners_[At(other)]});
    if (moves_.empty() || (forks_[At(from)] && SurfacesAt(from, to) < 3)) return false;
    ++mark_;
    for (int corner = first_[At(from)]; corner >= 0; corner = next_[At(corner)]) {
        const int t = corner / 3, k = corner % 3;
        const int b = PlaceOf(3 * t + (k + 1) % 3), c = PlaceOf(3 * t + (k + 2) % 3);
        marks_[At(b)] = marks_[At(c)] = mark_;
        if (b == to || c == to) continue;
        if (std::ranges::none_of(moves_, [&](const auto& move) { return move[0] == corners_[At(corner)]; }))
            return false;
        const Vector3 side = points_[At(c)] - points_[At(b)];
        const Vector3 before = Cross(side, points_[At(from)] - points_[At(b)]);
        const Vector3 after = Cross(side, points_[At(to)] - points_[At(b)]);
        if (Dot(before, after) < LeastFacing * before.Length() * after.Length() || after.SqrLength() <= 0) return false;
    }
    // A place that adjoins `from` and `to` must be in a triangle with both, or separate surfaces would be joined.
    const int beside = mark_++;
    for (int corner = first_[At(from)]; corner >= 0; corner = next_[At(corner)])
        if (CornerAt(corner / 3, to) >= 0)
            for (int k = 0; k < 3; ++k) marks_[At(PlaceOf(corner / 3 * 3 + k))] = mark_;
    for (int corner = first_[At(to)]; corner >= 0; corner = next_[At(corner)])
        for (int k = 0; k < 3; ++k)
            if (marks_[At(PlaceOf(corner / 3 * 3 + k))] == beside) return false;
    return true;
}

void EdgeCollapse::Go(int from, int to) {
    for (int corner = first_[At(from)], next = -1; corner >= 0; corner = next) {
        next = next_[At(corner)];
        const int t = corner / 3;
        if (CornerAt(t, to) >= 0) {
            --count_;
            for (int k = 3 * t; k < 3 * t + 3; ++k) { // remove the triangle from the lists of its other corners
                if (k == corner) continue;
                int* link = &first_[At(PlaceOf(k))];
                while (*link != k) link = &next_[At(*link)];
                *link = next_[At(k)];
            }
            std::fill_n(corners_.begin() + 3 * t, 3, -1);
            continue;
        }
        int& point = corners_[At(corner)];
        point = (*std::ranges::find_if(moves_, [&](const auto& move) { return move[0] == point; }))[1];
        next_[At(corner)] = std::exchange(first_[At(to)], corner);
    }
    first_[At(from)] = -1;
    ++version_[At(from)];
    distances_[At(to)].Add(distances_[At(from)]);
}

// Returns how far merging `from` into `to` would move the surface, including earlier merges into `from`.
float EdgeCollapse::MovedBy(int from, int to) const {
    const Vector3 point = points_[At(from)], target = points_[At(to)];
    const Distances& before = distances_[At(from)];
    float nearest = Distance(point, target);
    double aside = 0;
    for (int corner = first_[At(from)]; corner >= 0; corner = next_[At(corner)]) {
        const int b = PlaceOf(corner / 3 * 3 + (corner + 1) % 3), c = PlaceOf(corner / 3 * 3 + (corner + 2) % 3);
        if (b == to || c == to) continue;
        nearest = Min(nearest, ToTriangle(point, target, points_[At(b)], points_[At(c)]));
        aside = std::max(aside, before.At((target + points_[At(b)] + points_[At(c)]) / 3));
    }
    const double weight = std::max(before.Weight, 1e-20);
    return Max(nearest + moved_[At(from)], static_cast<float>(std::sqrt(aside / weight)));
}

void EdgeCollapse::Reduce(float mostMoved, size_t triangles) {
    for (const int place : std::exchange(later_, {})) Offer(place);
    while (!candidates_.empty() && count_ > triangles) {
        const auto [cost, from, to, version] = candidates_.top();
        candidates_.pop();
        if (version_[At(from)] != version) continue;
        if (!MayGo(from, to)) {
            OfferNext(from, cost, to);
            continue;
        }
        const float moved = MovedBy(from, to);
        if (moved > mostMoved) { // other edges of this place cost even more
            later_.push_back(from);
            continue;
        }
        moved_[At(to)] = Max(moved_[At(to)], moved);
        Go(from, to);
        Offer(to);
        const int done = ++mark_;
        for (int corner = first_[At(to)]; corner >= 0; corner = next_[At(corner)])
            for (const int step : {1, 2}) {
                const int other = PlaceOf(corner / 3 * 3 + (corner + step) % 3);
                if (std::exchange(marks_[At(other)], done) != done) Offer(other);
            }
    }
}

std::vector<int> EdgeCollapse::Triangles() const {
    std::vector<int> left;
    for (size_t i = 0; i < corners_.size(); ++i)
        if (corners_[i] >= 0) left.push_back(corners_[i]);
    return left;
}

} // namespace Shoalcore
