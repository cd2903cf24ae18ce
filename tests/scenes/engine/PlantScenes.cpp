#include "engine/plants/Plant.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantTextures.h"
#include "platform/content/Content.h"
#include "platform/drawing/Light.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

#include <string>

namespace scenes {

using namespace platform;
using QVPlantEditor::Plant;
using QVPlantEditor::PlantDefinition;
using QVPlantEditor::PlantGenerator;
using QVPlantEditor::PlantTextures;

namespace {

struct Kind {
    const char* Name;
    float Size;
};
constexpr Kind kinds[] = {{"AmazonSword", 20}, {"Anubias", 9},   {"TigerLotus", 20},
                          {"Vallisneria", 35}, {"Ludwigia", 22}, {"Cabomba", 25}};

// What the plants of a scene share.
void PrepareWater() {
    if (World::Now().Single<PlantGenerator>()) return;
    Create("Plants").Add<PlantGenerator>([](PlantGenerator& generator) {
        generator.baseMaterial = World::Now().Files().Load<Material>("materials/plants");
        generator.phyPlantLayer = 23;
    });
    Sun({68, 25, 0}, 1.5f);
}

Plant& Grow(const Kind& kind, int seed, Vector3 at, float size = 0) {
    SceneObject& object = Create(kind.Name);
    Plant& plant = object.Add<Plant>();
    Content& files = World::Now().Files();
    plant.Generate(*files.Find<PlantDefinition>(kind.Name), seed, size > 0 ? size : kind.Size,
                   files.Load<PlantTextures>(kind.Name));
    object.Transform().SetPosition(at);
    return plant;
}

// Each kind five times; the last two are tipped, to be seen from above.
void PlantSheet() {
    PrepareWater();
    Camera& camera = Look({121, 66, -500}, {121, 66, 0}, {0.50f, 0.62f, 0.61f, 1});
    camera.SetFieldOfView(19.5f);
    const Ref<Mesh> ground = Block({24, 1, 20}, {0, -0.5f, 0});
    const Ref<Material> sand = Paint({0.60f, 0.54f, 0.43f, 1});
    for (int kind = 0; kind < 6; ++kind)
        for (int i = 0; i < 5; ++i) {
            const Vector3 at(static_cast<float>(i + kind / 3 * 5) * 27, static_cast<float>(2 - kind % 3) * 45, 0);
            Plant& plant = Grow(kinds[kind], 11 + i * 7 + kind, at);
            plant.Freeze(true);
            Put("Ground", ground, sand, {}, &plant.Transform());
            if (i > 2) plant.Transform().SetPose(at + Vector3(0, 10, 0), FromEuler(-65, 0, 0));
        }
}

} // namespace

std::span<const TestScene> PlantScenes() {
    static constexpr TestScene scenes[] = {
        {"PlantSheet", "Six kinds, each five times: no two alike, young leaves upright, no level tips.", PlantSheet, 2,
         1200, 800},
    };
    return scenes;
}

} // namespace scenes
