/*
 * Collects one half of a creature in parallel vertex arrays and turns it into a finished mesh.
 * Builders add vertices and the triangles that index them, and CalculateNormals can then work out
 * the normals for a range of triangles. GetMesh comes last: it scales and mirrors the arrays in
 * place, makes the blend shapes for the final vertex count and hands everything to the mesh. Until
 * then positions keep the definition's sign of y, while computed normals already have the finished
 * one.
 */
#include "engine/fish/body/MeshCreationData.h"

#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/maths/ShcHelper.h"

#include <map>
#include <stdexcept>
#include <string>

namespace Shoalcore {

using platform::Vector2;
using platform::Vector3;
using ShcHelper::IsClose;

namespace {

// Spreads the sparse deltas over an array with an entry for each vertex; those without a delta
// don't move. Keys outside the mesh are ignored.
platform::BlendShape ShapeOf(std::string name, const VertexDeltas& deltas, size_t vertexCount) {
    std::vector<Vector3> positions(vertexCount);
    for (const auto& [vertex, delta] : deltas)
        if (vertex >= 0 && static_cast<size_t>(vertex) < vertexCount) positions[static_cast<size_t>(vertex)] = delta;
    return {std::move(name), {{1, std::move(positions), {}, {}}}};
}

} // namespace

MeshCreationData::MeshCreationData(float meshScale, Vector3 meshOffset)
    : meshScale_(meshScale), meshOffset_(meshOffset) {
    constexpr size_t Usual = 4096;
    positions_.reserve(Usual), normals_.reserve(Usual), uvs_.reserve(Usual), uvsOverlay_.reserve(Usual);
    weights_.reserve(Usual), triangles_.reserve(6 * Usual);
}

void MeshCreationData::AddVertex(Vector3 position, Vector3 normal, Vector2 uv, Vector2 uvOverlay,
                                 const platform::BoneWeight& weight) {
    // Checked before the first push, so the five arrays keep equal lengths. The mirrored vertices
    // pass through here too, so a half with far fewer vertices than the limit can still make
    // GetMesh throw.
    if (vIdx() >= maxVertexCount) throw std::length_error("Vertex Buffer full");
    positions_.push_back(position);
    normals_.push_back(normal);
    uvs_.push_back(uv);
    uvsOverlay_.push_back(uvOverlay);
    weights_.push_back(weight);
}

void MeshCreationData::AddTriangle(int a, int b, int c) {
    // The limit counts corners, so 120000 allows 40000 triangles. Mirroring doubles them, which
    // leaves 20000 for the half being built.
    if (tIdx() + 3 > maxTriangleCount)
        throw std::length_error("Triangle Buffer full max:" + std::to_string(maxTriangleCount) +
                                " is:" + std::to_string(tIdx()));
    triangles_.insert(triangles_.end(), {a, b, c});
}

FCResultVertexData MeshCreationData::GetVData(int idx) const {
    const size_t i = static_cast<size_t>(idx);
    return {positions_[i], normals_[i], uvs_[i], uvsOverlay_[i]};
}

// The normal matters as well: a vertex in the middle plane whose normal points sideways gets a
// twin, which keeps the crease between the halves sharp.
bool MeshCreationData::IsBorderVertex(int idx) const {
    return IsClose(positions_[static_cast<size_t>(idx)].z, 0) && IsClose(normals_[static_cast<size_t>(idx)].z, 0);
}

void MeshCreationData::CalculateNormals(int triStartIdx, int triEndIdx,
                                        std::span<const PointIndexPair> pointsToBeSmoothed) {
    if (triStartIdx + 2 >= triEndIdx || triEndIdx > tIdx()) return;
    std::map<int, int> faces; // number of triangles by vertex
    for (size_t i = static_cast<size_t>(triStartIdx); i + 2 < static_cast<size_t>(triEndIdx); i += 3) {
        const auto corner = [&](size_t k) { return positions_[static_cast<size_t>(triangles_[i + k])]; };
        // The corners are wound for the finished mesh, where y is flipped. Flipping y turns a
        // cross product (x, y, z) into (-x, y, -z), so this is the normal the triangle will have
        // there.
        const Vector3 n = Cross(corner(1) - corner(0), corner(2) - corner(0)).Normalized(), face{-n.x, n.y, -n.z};
        for (size_t k = 0; k < 3; ++k) {
            Vector3& normal = normals_[static_cast<size_t>(triangles_[i + k])];
            // The first triangle of a vertex replaces its old normal and later ones add to it, so
            // that earlier values don't leak into the average.
            normal = faces[triangles_[i + k]]++ == 0 ? face : normal + face;
        }
    }
    for (const auto& [vertex, count] : faces) {
        Vector3& normal = normals_[static_cast<size_t>(vertex)];
        normal /= static_cast<float>(count);
        // Without its z part the normal lies in the middle plane, so IsBorderVertex accepts the
        // vertex and both halves share it.
        if (IsClose(positions_[static_cast<size_t>(vertex)].z, 0)) normal = Vector3(normal.x, normal.y, 0).Normalized();
    }
    for (const PointIndexPair pair : pointsToBeSmoothed) {
        Vector3 &a = normals_[static_cast<size_t>(pair.a)], &b = normals_[static_cast<size_t>(pair.b)];
        a = b = (a + b) / 2;
    }
}

void MeshCreationData::InvertY_Scale_Mirror(const N_FishRagdollBase& ragdoll, VertexDeltas& gill, VertexDeltas& belly) {
    // Taken before the arrays grow, so that the loops visit only the original half.
    const int count = vIdx(), triangleEnd = tIdx();
    std::vector<int> twins(static_cast<size_t>(count));
    for (int i = 0; i < count; ++i) {
        const size_t v = static_cast<size_t>(i);
        const Vector3 p = (positions_[v] + meshOffset_) * meshScale_;
        positions_[v] = {p.x, -p.y, p.z};
        twins[v] = i;
        const bool border = IsBorderVertex(i);
        if (!border) {
            twins[v] = vIdx();
            platform::BoneWeight weight = weights_[v];
            for (int& bone : weight.Bones)
                if (ragdoll.BoneIdxHasToBeMirrored(bone)) ++bone;
            const Vector3 position = positions_[v], normal = normals_[v];
            AddVertex({position.x, position.y, -position.z}, {normal.x, normal.y, -normal.z}, uvs_[v], uvsOverlay_[v],
                      weight);
        }
        for (VertexDeltas* deltas : {&gill, &belly}) {
            const auto found = deltas->find(i);
            if (found == deltas->end()) continue;
            // Deltas are scaled but not offset, since they are movements and not places. The
            // twin's key is at least `count`, so the loop doesn't reach it and scale it again.
            const Vector3 delta = found->second *= meshScale_;
            if (!border) (*deltas)[twins[v]] = {delta.x, delta.y, -delta.z};
        }
    }
    for (int i = 0; i < triangleEnd; i += 3) {
        const auto twin = [&](int k) { return twins[static_cast<size_t>(triangles_[static_cast<size_t>(i + k)])]; };
        // Mirroring reverses the winding, so two corners are swapped to keep the face pointing
        // outwards. Border vertices are their own twins, which joins the halves.
        AddTriangle(twin(0), twin(2), twin(1));
    }
}

platform::Ref<platform::Mesh> MeshCreationData::GetMesh(const N_FishRagdollBase& ragdoll, const VertexDeltas* gill,
                                                        const VertexDeltas* belly) {
    // Works on copies, so the caller's deltas stay unscaled and unmirrored.
    VertexDeltas gillDeltas = gill ? *gill : VertexDeltas(), bellyDeltas = belly ? *belly : VertexDeltas();
    InvertY_Scale_Mirror(ragdoll, gillDeltas, bellyDeltas);
    const size_t count = positions_.size();
    std::vector<platform::BlendShape> shapes;
    if (gill) shapes.push_back(ShapeOf("Gill", gillDeltas, count));
    if (belly) shapes.push_back(ShapeOf("Belly", bellyDeltas, count));

    const platform::Ref<platform::Mesh> mesh = platform::New<platform::Mesh>();
    mesh->SetPositions(std::move(positions_));
    mesh->SetNormals(std::move(normals_));
    mesh->SetUvs(0, uvs_);
    mesh->SetUvs(1, uvsOverlay_);
    mesh->SetTriangles(triangles_);
    mesh->SetBoneWeights(std::move(weights_));
    // The bind poses get the same scale and offset as the vertices, so that bones and skin match.
    ragdoll.AddBindPoses(*mesh, meshScale_, meshOffset_);
    mesh->SetBlendShapes(std::move(shapes));
    mesh->RecalculateTangents();
    return mesh;
}

} // namespace Shoalcore
