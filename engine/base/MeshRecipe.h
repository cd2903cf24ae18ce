#pragma once

#include "platform/base/TypeName.h"
#include "platform/content/Content.h"
#include "platform/drawing/Mesh.h"

#include <functional>
#include <string>
#include <vector>

// Meshes that no artist made: NAME.mesh names a form and its numbers, { "form": "RiverStone", "seed": 3, "flat": 0.6 }.
// Loads as a RecipeMesh, or as a plain platform::Mesh.
namespace Shoalcore {

// A bone at rest.
struct MeshBone {
    std::string Name;
    int Parent = -1;
    platform::Vector3 Position; // in its parent's frame, likewise:
    platform::Quaternion Rotation;
};

// What a form answers: plain arrays, since forms run on loading threads.
struct PlainMesh {
    std::vector<platform::Vector3> Positions, Normals; // without normals: they follow the triangles
    std::vector<platform::Vector4> Uvs;                // none, or one per position, likewise:
    std::vector<platform::Color> Colors;
    std::vector<std::vector<int>> Triangles{1};        // of each sub-mesh
    std::vector<std::vector<platform::Vector3>> Hulls; // corners of its colliders, one convex piece each
    std::vector<MeshBone> Bones;                       // animals; parents first
    std::vector<platform::BoneWeight> BoneWeights;
    std::vector<platform::Matrix4> BindPoses;

    // With normals and, if it has texture coordinates, tangents. The caller's.
    platform::Ref<platform::Mesh> ToMesh() const;
};

// The finished asset. Its mesh belongs to it.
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

// Makes a form known under its class's name. The class lists its numbers in Describe and builds them in
// `PlainMesh Make() const`, on any thread.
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
