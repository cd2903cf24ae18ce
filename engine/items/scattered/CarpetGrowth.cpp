#include "engine/items/scattered/CarpetGrowth.h"

#include "engine/items/records/ScatteredData.h"
#include "engine/maths/MyRandom.h"

#include <algorithm>
#include <cmath>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float CoarseEdge = 3;         // cm; triangles with longer ones are split near a sphere
constexpr float Beyond = 1;             // cm outside of a sphere within which triangles are tested
constexpr float MostRadius = 10;        // of a saved sphere
constexpr float DensestOnThings = 2.5f; // times the highest density of the kind
// Largest number of triangles that may be tested for one host: a forged save could else keep the game busy for minutes.
constexpr size_t MostLooked = 5'000'000;

struct Corner3 {
    VertexAndNormal A, B, C;

    float LongestEdge() const {
        return std::sqrt(Max(SqrDistance(A.vertex, B.vertex),
                             Max(SqrDistance(B.vertex, C.vertex), SqrDistance(C.vertex, A.vertex))));
    }
};

VertexAndNormal Middle(const VertexAndNormal& a, const VertexAndNormal& b) {
    return {(a.vertex + b.vertex) * 0.5f, (a.normal + b.normal).Normalized()};
}

// Counts the roots that each sphere of the brush puts on each triangle.
class Sowing {
public:
    explicit Sowing(size_t triangles) : patchOf_(triangles, -1) {}

    // Puts `amount` roots on a triangle, less those that are there already. Returns how many were added.
    int Sow(int triangle, int sphere, int amount, float size) {
        int& place = patchOf_[static_cast<size_t>(triangle)];
        if (place < 0) {
            place = static_cast<int>(patches_.size());
            patches_.push_back({triangle, -1, -1, 0, size});
        }
        Patch& patch = patches_[static_cast<size_t>(place)];
        const int added = amount - patch.Count, run = static_cast<int>(runs_.size());
        if (added <= 0) return 0;
        if (patch.Count > 0) patch.Size = (patch.Size + size) * 0.5f;
        runs_.push_back({sphere, added, -1});
        (patch.Last < 0 ? patch.First : runs_[static_cast<size_t>(patch.Last)].Next) = run;
        patch.Last = run;
        patch.Count = amount;
        total_ += static_cast<size_t>(added);
        return added;
    }

    size_t Total() const { return total_; }
    // Calls grow for each root, with the index of its triangle, the size of its plant in cm, and the index of the
    // sphere that has put it there.
    template <class F>
    void ForEach(F&& grow) const {
        for (const Patch& patch : patches_)
            for (int run = patch.First; run >= 0; run = runs_[static_cast<size_t>(run)].Next)
                for (int i = 0; i < runs_[static_cast<size_t>(run)].Count; ++i)
                    grow(static_cast<size_t>(patch.Triangle), patch.Size,
                         static_cast<size_t>(runs_[static_cast<size_t>(run)].Sphere));
    }

private:
    struct Run {
        int Sphere, Count, Next;
    };
    struct Patch {
        int Triangle, First, Last, Count;
        float Size;
    };

    std::vector<int> patchOf_; // for each triangle; -1: none
    std::vector<Patch> patches_;
    std::vector<Run> runs_;
    size_t total_ = 0;
};

} // namespace

CarpetGround::CarpetGround(std::span<const Vector3> positions, std::span<const Vector3> normals,
                           std::span<const int> triangles, float scale) {
    Corners.reserve(triangles.size());
    Triangles.reserve(triangles.size() / 3);
    const auto corner = [&](size_t i) {
        const auto vertex = static_cast<size_t>(triangles[i]);
        return VertexAndNormal{positions[vertex] * scale, vertex < normals.size() ? normals[vertex] : AxisY};
    };
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) Add(corner(i), corner(i + 1), corner(i + 2));
}

void CarpetGround::Add(const VertexAndNormal& a, const VertexAndNormal& b, const VertexAndNormal& c) {
    const float area = 0.5f * Cross(b.vertex - a.vertex, c.vertex - a.vertex).Length();
    if (Corner3{a, b, c}.LongestEdge() >= CoarseEdge) coarse_.push_back(static_cast<int>(Triangles.size()));
    Corners.insert(Corners.end(), {a, b, c});
    const Vector3 middle = (a.vertex + b.vertex + c.vertex) / 3;
    if (middles_.empty()) bounds_ = {middle, {}};
    bounds_.Grow(middle);
    middles_.push_back(middle);
    Triangles.push_back({Max(area, 1e-4f), 0, (a.normal + b.normal + c.normal).Normalized()});
}

std::unique_ptr<CarpetGround> CarpetGround::SplitNear(std::span<const ScatteredSphere> spheres) const {
    if (coarse_.empty() || spheres.empty()) return nullptr;
    std::vector<Vector3> centers;
    float reach = 0;
    for (const ScatteredSphere& sphere : spheres) {
        centers.push_back(sphere.localPosition);
        reach = Max(reach, Max(sphere.renderRadius(), sphere.radius + Beyond));
    }
    const PointTree tree(centers);
    const auto isTooCoarse = [&](const Corner3& triangle) {
        const float edge = triangle.LongestEdge();
        // `reach + edge`, as no corner is farther from the middle than the longest edge.
        return edge >= CoarseEdge &&
               tree.AnyWithin((triangle.A.vertex + triangle.B.vertex + triangle.C.vertex) / 3, reach + edge);
    };
    const auto cornersOf = [&](size_t triangle) {
        return Corner3{Corners[3 * triangle], Corners[3 * triangle + 1], Corners[3 * triangle + 2]};
    };
    if (std::ranges::none_of(coarse_, [&](int one) { return isTooCoarse(cornersOf(static_cast<size_t>(one))); }))
        return nullptr;
    auto split = std::make_unique<CarpetGround>();
    std::vector<Corner3> waiting;
    for (size_t i = 0; i < Triangles.size(); ++i) {
        waiting.push_back(cornersOf(i));
        while (!waiting.empty()) {
            const Corner3 now = waiting.back();
            waiting.pop_back();
            if (!isTooCoarse(now)) {
                split->Add(now.A, now.B, now.C);
                continue;
            }
            const VertexAndNormal ab = Middle(now.A, now.B), bc = Middle(now.B, now.C), ca = Middle(now.C, now.A);
            waiting.insert(waiting.end(), {{ab, bc, ca}, {ca, bc, now.C}, {ab, now.B, bc}, {now.A, ab, ca}});
        }
    }
    return split;
}

const CarpetGround::Reach& CarpetGround::ReachedBy(const ScatteredSphere& sphere) const {
    const Vector3 at = sphere.localPosition, way = sphere.localNormal;
    const auto [known, isNew] = reached_.try_emplace(Place{at.x, at.y, at.z, sphere.radius, way.x, way.y, way.z});
    Reach& reach = known->second;
    if (!isNew) return reach;
    if (!centers_) centers_ = std::make_unique<PointTree>(middles_);
    centers_->Within(at, sphere.radius + Beyond, reach.Triangles);
    reach.Near = reach.Triangles.size();
    std::erase_if(reach.Triangles, [&](int triangle) {
        const auto t = static_cast<size_t>(triangle);
        const auto touches = [&](size_t corner) {
            return SqrDistance(Corners[3 * t + corner].vertex, at) <= sphere.renderRadiusQ();
        };
        return !(Dot(Triangles[t].normal, way) < 0) || (!touches(0) && !touches(1) && !touches(2));
    });
    return reach;
}

std::vector<VertexNormalSizeAndSeed> CarpetGrowth::Grow(const ScatteredData& kind,
                                                        std::vector<ScatteredSphere>& spheres, float densityAllowed) {
    std::vector<VertexNormalSizeAndSeed> roots;
    if (ground_.IsEmpty()) return roots;
    std::vector<MyRandom> randoms;
    randoms.reserve(spheres.size());
    for (const ScatteredSphere& sphere : spheres) randoms.emplace_back(sphere.seed);
    std::vector<bool> reaches(spheres.size());

    Sowing sown(triangles_.size());
    for (size_t s = spheres.size(); s-- > 0;) {
        if (looked_ >= MostLooked) {
            reaches[s] = true; // not tested: it stays in the save
            continue;
        }
        const ScatteredSphere& sphere = spheres[s];
        const float most = kind.MaxDensityAtSize(sphere.algaeSize) * densityAllowed;
        const CarpetGround::Reach& reach = ground_.ReachedBy(sphere);
        looked_ += reach.Near;
        for (const int triangle : reach.Triangles) {
            TriangleData& data = triangles_[static_cast<size_t>(triangle)];
            reaches[s] = true;
            const float target = Min(data.area * sphere.density, data.area * (most - data.density));
            const float whole = std::floor(target);
            int amount = ToInt(whole);
            if (randoms[s].NextFloat() < target - whole) ++amount;
            if (amount >= 1)
                data.density += static_cast<float>(sown.Sow(triangle, static_cast<int>(s), amount, sphere.algaeSize));
        }
    }

    roots.reserve(sown.Total());
    sown.ForEach([&](size_t triangle, float size, size_t sphere) {
        const Vector3 a = ground_.Corners[3 * triangle].vertex, b = ground_.Corners[3 * triangle + 1].vertex - a,
                      c = ground_.Corners[3 * triangle + 2].vertex - a;
        float u = randoms[sphere].NextFloat();
        float v = randoms[sphere].NextFloat();
        if (u + v > 1) u = 1 - u, v = 1 - v;
        roots.push_back({a + b * u + c * v, triangles_[triangle].normal, size, spheres[sphere].seed});
    });

    size_t kept = 0;
    for (size_t s = 0; s < spheres.size(); ++s)
        if (reaches[s]) spheres[kept++] = spheres[s];
    spheres.resize(kept);
    return roots;
}

std::vector<ScatteredSphere> SoundSpheres(const ScatteredData& kind,
                                          std::span<const ScatteredSpherePersistData> saved) {
    std::vector<ScatteredSphere> sound;
    sound.reserve(saved.size());
    for (const ScatteredSpherePersistData& one : saved) {
        const Vector3 p = one.localPosition, n = one.localNormal;
        const float numbers[] = {p.x, p.y, p.z, n.x, n.y, n.z, one.radius, one.density, one.algaeSize};
        if (!std::ranges::all_of(numbers, [](float number) { return std::isfinite(number); })) continue;
        ScatteredSphere sphere(one);
        sphere.algaeSize = Clamp(one.algaeSize, kind.minSize, Max(kind.minSize, kind.maxSize));
        sphere.density = Clamp(one.density, 0.0f, DensestOnThings * kind.MaxDensityAtSize(sphere.algaeSize));
        sphere.radius = Clamp(one.radius, 0.0f, MostRadius);
        sound.push_back(sphere);
    }
    return sound;
}

} // namespace Shoalcore
