#pragma once

#include <span>
#include <unordered_map>
#include <vector>

#include "engine/fish/body/FishConstructor.h"
#include "engine/maths/Seam.h"
#include "engine/species/BodyShape.h"
#include "platform/drawing/Mesh.h"

namespace Shoalcore {

class N_FishRagdollBase;

// A creature's mesh while it is being built: the half at z ≤ 0, in the units of the species' definition. GetMesh adds
// the other half.
class MeshCreationData {
public:
    static constexpr int maxVertexCount = 40000;    // of the whole mesh
    static constexpr int maxTriangleCount = 120000; // counts corners: three for each triangle

    // Positions in the finished mesh are (position + meshOffset) * meshScale, with the opposite sign of y.
    MeshCreationData(float meshScale, platform::Vector3 meshOffset);

    VertexDeltas openBelly; // how far a full belly moves vertices

    int vIdx() const { return static_cast<int>(positions_.size()); } // of the next vertex
    int tIdx() const { return static_cast<int>(triangles_.size()); } // of the next triangle's first corner
    std::span<const platform::Vector3> vertexArray() const { return positions_; }

    // AddVertex and AddTriangle throw std::length_error when the mesh is full.
    void AddVertex(platform::Vector3 position, platform::Vector3 normal, platform::Vector2 uv,
                   platform::Vector2 uvOverlay, const platform::BoneWeight& weight);
    void AddVertex(const FCResultVertexData& vData, const platform::BoneWeight& weight) {
        AddVertex(vData.vertex, vData.normal, vData.uv, vData.uvOverlay, weight);
    }
    void AddTriangle(int a, int b, int c);

    FCResultVertexData GetVData(int idx) const;
    const platform::BoneWeight& GetWeight(int idx) const { return weights_[static_cast<size_t>(idx)]; }
    void SetNormal(int idx, platform::Vector3 normal) { normals_[static_cast<size_t>(idx)] = normal; }
    bool IsBorderVertex(int idx) const; // lies in the middle plane with its normal, so both halves share it

    // Computes the normals of all vertices in a range of triangles, which is given by two values of tIdx. Then gives
    // both vertices of each pair in `pointsToBeSmoothed` the same normal.
    void CalculateNormals(int triStartIdx, int triEndIdx, std::span<const PointIndexPair> pointsToBeSmoothed = {});

    // Call it once, at the end. `gill` and `belly` tell how far vertices move when the gills are open or the belly is
    // full; null: the mesh gets no such blend shape.
    platform::Ref<platform::Mesh> GetMesh(const N_FishRagdollBase& ragdoll, const VertexDeltas* gill,
                                          const VertexDeltas* belly);

private:
    void InvertY_Scale_Mirror(const N_FishRagdollBase& ragdoll, VertexDeltas& gill, VertexDeltas& belly);

    float meshScale_;
    platform::Vector3 meshOffset_;
    std::vector<platform::Vector3> positions_, normals_;
    std::vector<platform::Vector2> uvs_, uvsOverlay_;
    std::vector<platform::BoneWeight> weights_;
    std::vector<int> triangles_;
};

} // namespace Shoalcore
