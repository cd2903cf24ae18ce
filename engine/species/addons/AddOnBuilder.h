#pragma once

#include <span>

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/body/MeshCreationData.h"
#include "engine/species/addons/BodyEnhancementData.h"
#include "engine/species/addons/BodyPlane.h"

namespace Shoalcore {

// Adds the geometry of an add-on (see BodyEnhancementData) to a mesh.
class AddOnBuilder {
public:
    AddOnBuilder(const BodyEnhancementData& addOn, MeshCreationData& mesh, N_FishSkinnerBase& skinner, BodyPlane plane)
        : mesh(mesh), plane(plane), addOn_(addOn), skinner_(skinner) {}

    MeshCreationData& mesh;
    const BodyPlane plane;

    platform::BoneWeight Weight(platform::Vector3 vertex, BoneHint hint = BoneHint::None, float power = 1) {
        return skinner_.GetBoneWeight(vertex, hint, &addOn_.Authored(), power);
    }
    platform::BoneWeight WeightWithoutAddOn(platform::Vector3 vertex, BoneHint hint) {
        return skinner_.GetBoneWeight(vertex, hint, nullptr, 1);
    }

    // Adds a vertex and returns its index.
    int Add(const FCResultVertexData& vertex, const platform::BoneWeight& weight) {
        mesh.AddVertex(vertex, weight);
        return mesh.vIdx() - 1;
    }
    int Add(const FCResultVertexData& vertex, BoneHint hint = BoneHint::None, float power = 1) {
        return Add(vertex, Weight(vertex.vertex, hint, power));
    }

    void Triangle(int a, int b, int c) { mesh.AddTriangle(a, b, c); }
    // Fills the gap between two rows of vertices with triangles. Both rows must run in the same direction, as seen in
    // `plane`.
    void Zip(std::span<const int> left, std::span<const int> right);

private:
    const BodyEnhancementData& addOn_;
    N_FishSkinnerBase& skinner_;
};

} // namespace Shoalcore
