#pragma once

#include "engine/contract/items/HostTriangles.h"
#include "engine/contract/items/ScatteredSpecialData.h"
#include "engine/contract/items/ScatteredSphere.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/PointTree.h"

#include <array>
#include <map>
#include <memory>
#include <span>
#include <vector>

namespace Shoalcore {

struct ScatteredData;

// A surface that carpets grow on, in its host's frame and at its real size, where the spheres lie too: so it stays true
// however the host moves.
class CarpetGround {
public:
    CarpetGround() = default;
    CarpetGround(std::span<const platform::Vector3> positions, std::span<const platform::Vector3> normals,
                 std::span<const int> triangles, float scale = 1);

    // The same with small triangles around the spheres: a dab must find some on coarse ground too. None when this one
    // is fine enough there. Splitting in steps leads to the same ground as splitting at once.
    std::unique_ptr<CarpetGround> SplitNear(std::span<const ScatteredSphere> spheres) const;

    bool IsEmpty() const { return Triangles.empty(); }
    platform::Vector3 Size() const { return bounds_.Size(); }
    // The triangles on which a sphere lets something grow, out of those near it.
    struct Reach {
        std::vector<int> Triangles;
        size_t Near = 0;
    };
    // Remembered: strokes leave most spheres where they are.
    const Reach& ReachedBy(const ScatteredSphere& sphere) const;

    std::vector<VertexAndNormal> Corners; // three for each triangle
    std::vector<TriangleData> Triangles;

private:
    void Add(const VertexAndNormal& a, const VertexAndNormal& b, const VertexAndNormal& c);

    std::vector<platform::Vector3> middles_; // of its triangles
    platform::Box bounds_;
    mutable std::unique_ptr<platform::PointTree> centers_; // since the first sphere: many grounds are split before
    std::vector<int> coarse_;                              // triangles that may have to be split
    using Place = std::array<float, 7>;
    mutable std::map<Place, Reach> reached_; // by place, radius and direction of a sphere
};

// Lets the kinds of one host grow, one after the other: roots of earlier ones take room from later ones.
class CarpetGrowth {
public:
    explicit CarpetGrowth(const CarpetGround& ground) : ground_(ground), triangles_(ground.Triangles) {}

    // Roots in the host's frame, for spheres of that kind; those that reach nothing are dropped. `densityAllowed`: by
    // how much it may grow denser than the player can paint it on the ground.
    std::vector<VertexNormalSizeAndSeed> Grow(const ScatteredData& kind, std::vector<ScatteredSphere>& spheres,
                                              float densityAllowed);

private:
    const CarpetGround& ground_;
    std::vector<TriangleData> triangles_;
    size_t looked_ = 0; // triangles near spheres, so far
};

// Saved spheres may come from other players. Those without a true place are left out, the others brought into the
// limits of their kind.
std::vector<ScatteredSphere> SoundSpheres(const ScatteredData& kind, std::span<const ScatteredSpherePersistData> saved);

} // namespace Shoalcore
