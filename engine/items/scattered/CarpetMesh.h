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

// Carpets as meshes: one or more instances for each root that finds room. Where an instance isn't a copy of a modelled
// mesh, its vertices lie at or near the root, and the kind's shader moves them to their places by the texture
// coordinates.
namespace Shoalcore {

struct ScatteredData;
using Roots = std::span<const VertexNormalSizeAndSeed>;

// Identifies a square region of a tank or habitat by its indices along x and z.
using CarpetRegion = std::pair<int, int>;

// An instance, and where its triangles are.
struct CarpetThing {
    static constexpr size_t FarSteps = 5;         // most levels of simpler shapes
    using Counts = std::array<int, 1 + FarSteps>; // for the full shape, then for each simpler one

    platform::Vector3 Root;
    float Size = 0;
    Counts Ends{}; // where its indices end in Triangles and in each of FarTriangles
};

// Instances of one kind of carpet, in world space.
struct CarpetMesh {
    static constexpr float FarFrom = 110; // cm: from nearer, even the first simpler shapes would be noticed

    std::vector<platform::Vector3> Positions, Normals;
    std::vector<platform::Color> Colors; // if empty, all are white
    std::array<std::vector<platform::Vector4>, 4> Uvs;
    std::vector<int> Triangles;
    std::array<std::vector<int>, CarpetThing::FarSteps> FarTriangles; // ever simpler shapes
    std::vector<CarpetThing> Things;         // all instances; if empty, they change their shapes at once
    std::vector<platform::Sphere> Colliders; // of large stones, shells and cones
    float Reach = 0;                         // how far the shader moves vertices, at most
    int PlacedRoots = 0;

    bool IsEmpty() const { return Positions.size() <= 2; }
    platform::Box Bounds() const;
    void Append(const CarpetMesh& other);
    void Trim();   // frees memory that was reserved for roots without room
    void GiveUp(); // frees all but PlacedRoots
    void WriteTo(platform::Mesh& mesh) const;
    size_t FarSteps() const;
    CarpetThing::Counts Indices() const;
    CarpetMesh Far(size_t step) const; // a mesh with only FarTriangles[step]
};

struct CarpetSurroundings {
    virtual ~CarpetSurroundings() = default;
    // Returns whether something solid is in this place. The gravel only counts if `gravelToo` is set.
    virtual bool IsTaken(const platform::QueryShape& place, bool gravelToo) = 0;
    virtual bool PassesGravel(const platform::Ray& way, float length) = 0;
    // Returns whether another instance has taken the place by TakePlace.
    virtual bool IsGrown(platform::Vector3 center, float radius) = 0;
    virtual void TakePlace(platform::Vector3 center, float radius) = 0;
    // Adds a place for fish that live in anemones.
    virtual void AddAnemone(platform::Vector3 center, float radius) = 0;
};

struct OpenWater : CarpetSurroundings {
    bool IsTaken(const platform::QueryShape&, bool) override { return false; }
    bool PassesGravel(const platform::Ray&, float) override { return false; }
    bool IsGrown(platform::Vector3, float) override { return false; }
    void TakePlace(platform::Vector3, float) override {}
    void AddAnemone(platform::Vector3, float) override {}
};

// Returns the roots in world space, with seeds that determine what each instance looks like. The seeds depend on the
// place in the host's frame, so that a carpet looks the same wherever its host is.
std::vector<VertexNormalSizeAndSeed> RootsInWorld(Roots roots, const platform::Matrix4& toWorld);

// Builds a carpet. `roots` must be in world space. Without a colour, that of the kind is used.
CarpetMesh BuildCarpet(const ScatteredData& kind, Roots roots, CarpetSurroundings& around,
                       std::optional<platform::Color> colorA = {}, std::optional<platform::Color> colorB = {});

} // namespace Shoalcore
