#include "engine/generators/DecoMeshGenerator.h"
#include "engine/generators/DecorationMaterialDefinition.h"
#include "engine/items/records/DecoData.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

#include <cstdlib>
#include <initializer_list>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// As a decoration does it. It stands on its lowest point.
void Place(const DecoProceduralData& record, float size, int seed, Vector3 at) {
    const auto& materials = record.materialDefinitionReferences;
    const auto* definition = World::Now().Files().Load<DecorationMaterialDefinition>(
        materials[static_cast<size_t>(std::abs(seed)) % materials.size()].Path());
    const std::unique_ptr<DecoMeshGenerator> generator = MakeDecoMeshGenerator(record, definition, size, seed);
    generator->RenderTextures();
    generator->Displace();
    const Ref<Mesh> mesh = generator->ToEngineMesh();
    std::vector<Ref<Material>> materialsOfMesh;
    for (int i = 0; i < mesh->SubMeshCount(); ++i) {
        const Ref<Material> material = New<Material>(Shader::Find("Lit"));
        material->Set("_MainTex", i == 0 ? generator->mainTextureFinal() : generator->mainTexture2Final());
        material->Set("_BumpMap", i == 0 ? generator->normalTextureFinal() : generator->normalTexture2Final());
        material->SetPass("Always", false);
        materialsOfMesh.push_back(material);
    }
    at.y -= mesh->Bounds().Min().y + size * 0.03f;
    Put(record.Name.c_str(), mesh, nullptr, at).Get<MeshRenderer>()->SetMaterials(materialsOfMesh);
}

// One row for each kind: small to large, all in the same light.
void Rows(std::initializer_list<const char*> kinds, float largest) {
    Sun({58, 25, 0}, 1.35f);
    const float step = largest * 1.2f, width = step * 5.4f;
    const auto rows = static_cast<float>(kinds.size());
    const Vector3 middle(width / 2, 0, -(rows - 1) * step / 2);
    Look(middle + Vector3(0, rows * step * 1.3f, -rows * step * 1.9f), middle, {0.50f, 0.62f, 0.61f, 1})
        .SetFieldOfView(17);
    Put("Ground", Floor(width * 3), Paint({0.60f, 0.54f, 0.43f, 1}), middle);
    float z = 0;
    int seed = 1;
    for (const char* kind : kinds) {
        const auto* record = World::Now().Files().Find<DecoProceduralData>(kind);
        float x = step * 0.4f;
        for (const float share : {0.3f, 0.45f, 0.6f, 0.8f, 1.0f}) {
            Place(*record, largest * share, seed++, {x + largest * share / 2, 0, z});
            x += step * (0.45f + share * 0.85f);
        }
        z -= step;
    }
}

void Stones() {
    Rows({"StoneFLifeRock", "StoneILifeRockSmall", "StoneECliff", "StoneGDragon", "StoneDOrange", "StoneCLava",
          "StoneJGreyBrown", "StoneBGrey", "StoneARound"},
         16);
}
void Wood() { Rows({"BambooGreen", "BambooYellow", "WoodA", "WoodB"}, 35); }
void Corals() {
    Rows({"GorgoniaB", "GorgoniaA", "CoralTube", "CoralD", "CoralBrain", "CoralFungia", "AnemoneSand"}, 20);
}

} // namespace

std::span<const TestScene> DecorationScenes() {
    static constexpr TestScene scenes[] = {
        {"Stones", "Grains of true size, no stretched pattern, lighter on top.", Stones, 2, 960, 720},
        {"Wood", "Fibres run along each branch; wet brown.", Wood, 2, 960, 640},
        {"Corals", "Ridges never cross, tubes are open and dark, fans lie in one plane.", Corals, 2, 960, 720},
    };
    return scenes;
}

} // namespace scenes
