#include "engine/generators/DecoMeshGenerator.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

DecoMeshGenerator::DecoMeshGenerator(int randomSeed, const DecorationMaterialDefinition* materialDefinition,
                                     float targetSize, bool growAlgae, bool growScattered)
    : materialDefinition_(materialDefinition),
      randomSeed_(randomSeed),
      targetSize_(targetSize),
      growAlgae_(growAlgae),
      growScattered_(growScattered) {}

DecoMeshGenerator::~DecoMeshGenerator() = default;

void DecoMeshGenerator::FreeTextures() {
    Destroy(mainTexture_);
    Destroy(normalTexture_);
    mainTexture_ = normalTexture_ = nullptr;
}

namespace {

// A smooth pebble, until each kind has its own form.
class RoundStone : public DecoMeshGenerator {
public:
    RoundStone(int seed, const DecorationMaterialDefinition* material, float targetSize)
        : DecoMeshGenerator(seed, material, targetSize, true, true) {
        size_ = Vector3(1, 0.5f, 0.8f) * targetSize;
        mass_ = size_.x * size_.y * size_.z * 0.5235f * 1.6f;
    }

    Ref<Mesh> ToEngineMesh() override {
        constexpr int rings = 10, columns = 16;
        std::vector<Vector3> positions;
        std::vector<Vector2> uvs;
        std::vector<int> triangles;
        for (int r = 0; r <= rings; ++r)
            for (int c = 0; c <= columns; ++c) {
                const float v = static_cast<float>(r) / rings, u = static_cast<float>(c) / columns;
                positions.push_back(size_ * 0.5f *
                                    Vector3(std::sin(v * Pi) * std::sin(u * 2 * Pi), std::cos(v * Pi),
                                            std::sin(v * Pi) * std::cos(u * 2 * Pi)));
                uvs.emplace_back(u, v);
                if (r == 0 || c == 0) continue;
                const int d = static_cast<int>(positions.size()) - 1, b = d - columns - 1;
                for (const int corner : {b - 1, d, b, b - 1, d - 1, d}) triangles.push_back(corner);
            }
        const Ref<Mesh> mesh = New<Mesh>();
        mesh->SetPositions(std::move(positions));
        mesh->SetUvs(0, uvs);
        mesh->SetTriangles(triangles);
        mesh->RecalculateNormals();
        mesh->RecalculateTangents();
        return mesh;
    }

    std::vector<std::vector<Vector3>> ToEngineColliderMeshes() override {
        std::vector<Vector3> corners;
        for (int i = 0; i < 27; ++i)
            if (i != 13)
                corners.push_back(size_ * 0.5f *
                                  Vector3(static_cast<float>(i % 3 - 1), static_cast<float>(i / 3 % 3 - 1),
                                          static_cast<float>(i / 9 - 1))
                                      .Normalized());
        return {corners};
    }
};

} // namespace

std::unique_ptr<DecoMeshGenerator> MakeDecoMeshGenerator(const DecoProceduralData&,
                                                         const DecorationMaterialDefinition* materialDefinition,
                                                         float targetSize, int seed) {
    return std::make_unique<RoundStone>(seed, materialDefinition, targetSize);
}

} // namespace Shoalcore
