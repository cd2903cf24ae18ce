#pragma once

#include "platform/base/TypeName.h"
#include "platform/content/Content.h"
#include "platform/drawing/Mesh.h"

#include <functional>
#include <string>
#include <vector>

// Meshes that are generated when they are loaded. A file NAME.mesh names a form (the class that generates the mesh) and
// its parameters, such as { "form": "RiverStone", "seed": 3, "flat": 0.6 }. It can be loaded as a RecipeMesh or as a
// platform::Mesh.
namespace Shoalcore {

struct MeshBone {
    std::string Name;
    int Parent = -1;
    platform::Vector3 Position; // this and the rotation are relative to the parent
    platform::Quaternion Rotation;
};

// The mesh that a form generates. Plain arrays, since forms run on loading threads and only the main thread may create
// a platform::Mesh.
struct PlainMesh {
    std::vector<platform::Vector3> Positions, Normals; // empty Normals are computed from the triangles
    std::vector<platform::Vector4> Uvs;                // empty, or one for each position; so are the colours
    std::vector<platform::Vector2> FlatUvs;            // instead of Uvs, where shaders read no more
    std::vector<platform::Vector4> Tangents;           // empty: computed from the texture coordinates, if there are any
    std::vector<platform::Color> Colors;
    std::vector<std::vector<int>> Triangles{1};        // of each sub-mesh
    std::vector<std::vector<platform::Vector3>> Hulls; // convex colliders, each given by its corners
    std::vector<MeshBone> Bones;                       // of animals; parents come before their children
    std::vector<platform::BoneWeight> BoneWeights;
    std::vector<platform::Matrix4> BindPoses;

    // The returned mesh belongs to the caller.
    platform::Ref<platform::Mesh> ToMesh() const;
};

// A mesh generated from a .mesh file, with its colliders and bones. Its destructor destroys `Drawn`.
struct RecipeMesh {
    RecipeMesh() = default;
    RecipeMesh(const RecipeMesh&) = delete;
    ~RecipeMesh();

    platform::Ref<platform::Mesh> Drawn;
    std::vector<std::vector<platform::Vector3>> Hulls;
    std::vector<MeshBone> Bones;
};

namespace detail {

using ReadForm = std::function<PlainMesh(const platform::Json& numbers, platform::FieldReader& reader)>;
void AddMeshForm(platform::Content& content, std::string name, ReadForm form);

} // namespace detail

// Registers a form under its class name. The class lists its parameters in Describe and generates the mesh in
// `PlainMesh Make() const`, which any thread may call.
template <class Form>
void AddMeshForm(platform::Content& content) {
    detail::AddMeshForm(content, std::string(platform::ShortTypeName<Form>()),
                        [](const platform::Json& numbers, platform::FieldReader& reader) {
                            Form form;
                            platform::TableOf<Form>().Read(numbers, &form, reader, "form");
                            return reader.Failed() ? PlainMesh() : form.Make();
                        });
}

} // namespace Shoalcore
