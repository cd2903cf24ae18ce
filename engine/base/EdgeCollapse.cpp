#include "engine/base/EdgeCollapse.h"

#include "platform/maths/Maths.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr double RimWeight = 4;     // against the surface beside it
constexpr float FewPlaces = 0.05f;  // of all
constexpr float LeastFacing = 0.3f; // of a triangle before and after

struct HashOfPoint {
    size_t operator()(const Vector3& point) const {
        size_t hash = 0;
        for (const float value : {point.x, point.y, point.z})
            hash = hash * 0x9E3779B97F4A7C15 + std::hash<float>()(value);
        return hash ^ hash >> 29;
    }
};

size_t At(int index) { return static_cast<size_t>(index); }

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

EdgeCollapse::EdgeCollapse(std::span<const Vector3> points, std::span<const int> triangles, bool keepsRim)
    : points_(points.begin(), points.end()), corners_(triangles.begin(), triangles.end()) {
    FindPlaces();
    const size_t places = points_.size();
    first_.assign(places, -1);
    next_.assign(corners_.size(), -1);
    distances_.resize(places);
    version_.assign(places, 0);
    fixed_.assign(places, false);
    marks_.assign(places, 0);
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
            if (twice > 0) distances_[At(at[At(k)])].Add(across / twice, a, twice / 2);
            next_[At(3 * t + k)] = std::exchange(first_[At(at[At(k)])], 3 * t + k);
        }
    }
    AddRims(keepsRim);
    for (size_t place = 0; place < places; ++place) OfferAround(static_cast<int>(place));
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

// Where the surface ends, an edge may only move along itself. Leaves have a triangle on either side there.
void EdgeCollapse::AddRims(bool keepsRim) {
    for (int t = 0; 3 * At(t) + 2 < corners_.size(); ++t)
        for (int k = 0; k < 3 && corners_[At(3 * t)] >= 0; ++k) {
            const int a = PlaceOf(3 * t + k), b = PlaceOf(3 * t + (k + 1) % 3), c = PlaceOf(3 * t + (k + 2) % 3);
            bool goesOn = false;
            for (int corner = first_[At(a)]; corner >= 0; corner = next_[At(corner)])
                goesOn = goesOn || (CornerAt(corner / 3, b) >= 0 && CornerAt(corner / 3, c) < 0);
            if (goesOn) continue;
            if (keepsRim) fixed_[At(a)] = fixed_[At(b)] = true;
            const Vector3 from = points_[At(a)], along = points_[At(b)] - from;
            const Vector3 out = Cross(along, Cross(along, points_[At(c)] - from));
            if (out.SqrLength() <= 0) continue;
            const double weight = RimWeight * along.SqrLength();
            for (const int place : {a, b}) distances_[At(place)].Add(out.Normalized(), from, weight);
        }
}

void EdgeCollapse::Offer(int from, int to) {
    if (fixed_[At(from)]) return;
    const double cost = distances_[At(from)].At(points_[At(to)]);
    candidates_.push({cost, from, to, version_[At(from)], version_[At(to)]});
}

void EdgeCollapse::OfferAround(int place) {
    ++mark_;
    for (int corner = first_[At(place)]; corner >= 0; corner = next_[At(corner)])
        for (int k = 0; k < 3; ++k) {
            const int other = PlaceOf(corner / 3 * 3 + k);
            if (other == place || std::exchange(marks_[At(other)], mark_) == mark_) continue;
            Offer(place, other);
        }
}

int EdgeCollapse::CornerAt(int triangle, int place) const {
    for (int corner = 3 * triangle; corner < 3 * triangle + 3; ++corner)
        if (PlaceOf(corner) == place) return corner;
    return -1;
}

// Not when a picture would tear, a triangle turn over, or two surfaces be sewn together.
bool EdgeCollapse::MayGo(int from, int to) {
    moves_.clear();
    for (int corner = first_[At(from)]; corner >= 0; corner = next_[At(corner)])
        if (const int other = CornerAt(corner / 3, to); other >= 0)
            moves_.push_back({corners_[At(corner)], corners_[At(other)]});
    if (moves_.empty()) return false;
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
    // A place beside both must lie beside the edge between them.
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
            for (int k = 3 * t; k < 3 * t + 3; ++k) { // leaves the lists of all its corners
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
    ++version_[At(to)];
}

void EdgeCollapse::ReduceTo(size_t triangles) {
    while (count_ > triangles && !candidates_.empty()) {
        const Candidate best = candidates_.top();
        candidates_.pop();
        const auto [cost, from, to, fromVersion, toVersion] = best;
        if (version_[At(from)] != fromVersion || version_[At(to)] != toVersion || first_[At(from)] < 0) continue;
        if (!MayGo(from, to)) continue;
        const double weight = distances_[At(from)].Weight;
        moved_.push_back(weight > 0 ? static_cast<float>(std::sqrt(cost / weight)) : 0);
        Go(from, to);
        OfferAround(to);
        ++mark_;
        for (int corner = first_[At(to)]; corner >= 0; corner = next_[At(corner)])
            for (int k = 0; k < 3; ++k) {
                const int other = PlaceOf(corner / 3 * 3 + k);
                if (other != to && std::exchange(marks_[At(other)], mark_) != mark_) Offer(other, to);
            }
    }
}

float EdgeCollapse::Moved() const {
    if (moved_.empty()) return 0;
    std::vector<float> sorted = moved_;
    const auto at = sorted.begin() + static_cast<ptrdiff_t>(static_cast<float>(sorted.size()) * (1 - FewPlaces));
    std::ranges::nth_element(sorted, at);
    return *at;
}

std::vector<int> EdgeCollapse::Triangles() const {
    std::vector<int> left;
    for (size_t i = 0; i < corners_.size(); ++i)
        if (corners_[i] >= 0) left.push_back(corners_[i]);
    return left;
}

} // namespace Shoalcore
