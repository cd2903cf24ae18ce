#include "engine/generators/GeneratorTypes.h"

#include "engine/base/MeshRecipe.h"
#include "engine/generators/DecorationMaterialDefinition.h"
#include "engine/generators/GorgoniaGeneratorData.h"
#include "engine/maths/ExactTurns.h"
#include "platform/content/Content.h"

namespace Shoalcore {

using namespace platform;

namespace {

// An open polyp with four arms around its mouth.
struct Polyp {
    float reach = 1, height = 2; // of the arms

    PlainMesh Make() const {
        PlainMesh mesh;
        mesh.Positions.emplace_back();
        mesh.Normals.emplace_back(0.0f, 0.0f, 1.0f);
        mesh.Uvs.emplace_back(0.5f, 0.0f, 0.0f, 0.0f);
        for (int i = 0; i < 8; ++i) {
            const bool arm = i % 2 == 0;
            const float angle = static_cast<float>(i) * Pi / 4, radius = arm ? reach : reach * 0.35f;
            const Vector3 out(ExactCos(angle), ExactSin(angle), 0);
            mesh.Positions.push_back(out * radius + Vector3(0, 0, arm ? height : height * 0.5f));
            mesh.Normals.push_back((Vector3(0, 0, 1) - out * 0.5f).Normalized());
            mesh.Uvs.emplace_back(0.5f, arm ? 1.0f : 0.5f, 0.0f, 0.0f);
            const int next = (i + 1) % 8 + 1;
            mesh.Triangles[0].insert(mesh.Triangles[0].end(), {0, next, i + 1});
        }
        return mesh;
    }

    static void Describe(Fields<Polyp>& f) {
        f("reach", &Polyp::reach);
        f("height", &Polyp::height);
    }
};

} // namespace

void RegisterGeneratorTypes(Content& content) {
    content.AddType<DecorationMaterialDefinition>(true);
    content.AddType<GorgoniaGeneratorData>();
    AddMeshForm<Polyp>(content);
}

} // namespace Shoalcore
