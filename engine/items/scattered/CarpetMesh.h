#pragma once

#include "engine/contract/items/ScatteredSpecialData.h"
#include "platform/drawing/Mesh.h"
#include "platform/maths/Color.h"
#include "platform/maths/Geometry.h"
#include "platform/physics/PhysicsWorld.h"

#include <array>
#include <span>
#include <utility>
#include <vector>

// Carpets as meshes: one instance for each root that finds room. Most vertices lie at their root; the shader of the
// kind raises, bends and sways them by what the texture coordinates say.
namespace Shoalcore {

struct ScatteredData;
using Roots = std::span<const VertexNormalSizeAndSeed>;

// Where in a habitat: steps along x and z.
using CarpetRegion = std::pair<int, int>;

// One instance that has simpler shapes for the distance.
struct CarpetThing {
    static constexpr size_t FarSteps = 5;         // at most
    using Counts = std::array<int, 1 + FarSteps>; // among the triangles, and among those from ever further away

    platform::Vector3 Root;
    float Size = 0;
    Counts Ends{}; // of its indices
};

// The instances of one kind on one host, in the world.
struct CarpetMesh {
    static constexpr float FarFrom = 110; // cm, at least: where the first simpler shapes look the same

    std::vector<platform::Vector3> Positions, Normals;
    std::vector<platform::Color> Colors; // none: white
    std::array<std::vector<platform::Vector4>, 4> Uvs;
    std::vector<int> Triangles;
    std::array<std::vector<int>, CarpetThing::FarSteps> FarTriangles; // from ever further away
    std::vector<CarpetThing> Things;         // those of these triangles; none: all look alike from everywhere
    std::vector<platform::Sphere> Colliders; // of large stones and shells
    float Reach = 0;                         // how far instances rise beyond their vertices
    int PlacedRoots = 0;

    bool IsEmpty() const { return Positions.size() <= 2; }
    platform::Box Bounds() const;
    void Append(const CarpetMesh& other);
    void Trim();   // frees the room of instances that found no place
    void GiveUp(); // all but the count of its roots
    void WriteTo(platform::Mesh& mesh) const;
    size_t FarSteps() const;
    CarpetThing::Counts Indices() const;
    CarpetMesh Far(size_t step) const; // what those far triangles need
};

// What stands around a carpet while it grows.
struct CarpetSurroundings {
    virtual ~CarpetSurroundings() = default;
    // Whether something solid is there.
    virtual bool IsTaken(const platform::QueryShape& place, bool gravelToo) = 0;
    // Whether the gravel's surface lies on that way.
    virtual bool PassesGravel(const platform::Ray& way, float length) = 0;
    // Other instances that keep their place, and more of them.
    virtual bool IsGrown(platform::Vector3 center, float radius) = 0;
    virtual void TakePlace(platform::Vector3 center, float radius) = 0;
    // Where fish that live in anemones like to be.
    virtual void AddAnemone(platform::Vector3 center, float radius) = 0;
};

// Nothing is in the way.
struct OpenWater : CarpetSurroundings {
    bool IsTaken(const platform::QueryShape&, bool) override { return false; }
    bool PassesGravel(const platform::Ray&, float) override { return false; }
    bool IsGrown(platform::Vector3, float) override { return false; }
    void TakePlace(platform::Vector3, float) override {}
    void AddAnemone(platform::Vector3, float) override {}
};

// Roots in the world. Their seeds say what each looks like: they come from the place in the host's frame, so that a
// carpet stays the same wherever its host lies.
std::vector<VertexNormalSizeAndSeed> RootsInWorld(Roots roots, const platform::Matrix4& toWorld);

// Roots must be in the world. Without colours: those of the kind.
CarpetMesh BuildCarpet(const ScatteredData& kind, Roots roots, CarpetSurroundings& around,
                       std::optional<platform::Color> colorA = {}, std::optional<platform::Color> colorB = {});

} // namespace Shoalcore
