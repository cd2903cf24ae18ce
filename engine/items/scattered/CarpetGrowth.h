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

// The surface of a host on which carpets grow, in the host's frame at real size: it stays valid when the host moves.
class CarpetGround {
public:
    CarpetGround() = default;
    CarpetGround(std::span<const platform::Vector3> positions, std::span<const platform::Vector3> normals,
                 std::span<const int> triangles, float scale = 1);

    // Returns a copy whose triangles near the spheres are small: among large ones, a dab of the brush might find none.
    // Null if they are small enough already.
    std::unique_ptr<CarpetGround> SplitNear(std::span<const ScatteredSphere> spheres) const;

    bool IsEmpty() const { return Triangles.empty(); }
    platform::Vector3 Size() const { return bounds_.Size(); }
    // The triangles on which a sphere of the brush lets something grow. `Near` is the number of triangles that were
    // close enough to be tested.
    struct Reach {
        std::vector<int> Triangles;
        size_t Near = 0;
    };
    // Returns the triangles that a sphere reaches. Caches the results.
    const Reach& ReachedBy(const ScatteredSphere& sphere) const;

    std::vector<VertexAndNormal> Corners; // three for each triangle
    std::vector<TriangleData> Triangles;

private:
    void Add(const VertexAndNormal& a, const VertexAndNormal& b, const VertexAndNormal& c);

    std::vector<platform::Vector3> middles_; // of its triangles
    platform::Box bounds_;
    mutable std::unique_ptr<platform::PointTree> centers_; // a search tree of middles_, built when it is first needed
    std::vector<int> coarse_;                              // triangles that may have to be split
    using Place = std::array<float, 7>;
    mutable std::map<Place, Reach> reached_; // by place, radius and direction of a sphere
};

// Creates the roots for all kinds of carpet on one host, one kind after the other: earlier ones take room from later
// ones.
class CarpetGrowth {
public:
    explicit CarpetGrowth(const CarpetGround& ground) : ground_(ground), triangles_(ground.Triangles) {}

    // Returns the roots for the spheres of a kind, in the host's frame, and removes spheres that reach no triangle.
    // `densityAllowed` multiplies the highest density of the kind.
    std::vector<VertexNormalSizeAndSeed> Grow(const ScatteredData& kind, std::vector<ScatteredSphere>& spheres,
                                              float densityAllowed);

private:
    const CarpetGround& ground_;
    std::vector<TriangleData> triangles_;
    size_t looked_ = 0; // number of triangles tested so far; see MostLooked
};

// Returns the saved spheres. Skips or clamps invalid values, as saves may come from other players.
std::vector<ScatteredSphere> SoundSpheres(const ScatteredData& kind, std::span<const ScatteredSpherePersistData> saved);

} // namespace Shoalcore
