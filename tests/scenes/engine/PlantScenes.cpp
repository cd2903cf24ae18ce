/*
 * Grows plants from their definitions and shows them as a sheet of kinds, from near by, and in
 * moving water. PrepareWater has to come first, because it adds the PlantGenerator and its
 * material; Grow then makes single plants, which the scenes freeze and pose. In the scene with a
 * current, physics is stepped by hand, so its moments don't depend on the frame rate.
 */
#include "engine/plants/Plant.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantTextures.h"
#include "platform/content/Content.h"
#include "platform/drawing/Light.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

#include <cmath>

namespace scenes {

using namespace platform;
using QVPlantEditor::Plant;
using QVPlantEditor::PlantDefinition;
using QVPlantEditor::PlantGenerator;
using QVPlantEditor::PlantTextures;

namespace {

struct Kind {
    // Serves as the name of the object, of the definition and of the textures, so all three have
    // to match.
    const char* Name;
    float Size;
};
constexpr Kind kinds[] = {{"AmazonSword", 20}, {"Anubias", 9},   {"TigerLotus", 20},
                          {"Vallisneria", 35}, {"Ludwigia", 22}, {"Cabomba", 25}};

// Prepares the stage, the plants' material and the light.
void PrepareWater() {
    tests::SetStage({.Tank = false}, [](SceneObject& root) {
        root.Add<PlantGenerator>().baseMaterial = World::Now().Content().Load<Material>("materials/plants");
    });
    Sun({68, 25, 0}, 1.5f);
}

Plant& Grow(const Kind& kind, int seed, Vector3 at, float size = 0) {
    SceneObject& object = Create(kind.Name);
    Plant& plant = object.Add<Plant>();
    Content& files = World::Now().Content();
    // A size of 0 or less means the kind's own: Grow(kinds[1], ...) without a size gives an
    // Anubias of 9. The definition is dereferenced, so the name has to exist.
    plant.Generate(*files.Find<PlantDefinition>(kind.Name), seed, size > 0 ? size : kind.Size,
                   files.Load<PlantTextures>(kind.Name));
    object.Transform().SetPosition(at);
    return plant;
}

// Each kind five times. The last two plants are tilted, so that one sees them from above.
void PlantSheet() {
    PrepareWater();
    Camera& camera = Look({121, 62, -560}, {121, 62, 0}, {0.50f, 0.62f, 0.61f, 1});
    camera.SetFieldOfView(19.5f);
    const Ref<Mesh> ground = Block({24, 1, 20}, {0, -0.5f, 0});
    const Ref<Material> sand = Paint({0.60f, 0.54f, 0.43f, 1});
    for (int kind = 0; kind < 6; ++kind)
        for (int i = 0; i < 5; ++i) {
            // Whole-number division puts kinds 0 to 2 in columns 0 to 4 and kinds 3 to 5 in
            // columns 5 to 9. Kind 4 with i = 2 lands in column 7 and row 1, at (189, 45).
            const Vector3 at(static_cast<float>(i + kind / 3 * 5) * 27, static_cast<float>(2 - kind % 3) * 45, 0);
            // As kind stays below 7, the thirty seeds from 11 to 44 are all different.
            Plant& plant = Grow(kinds[kind], 11 + i * 7 + kind, at);
            plant.Freeze(true);
            // The ground hangs on the plant's transform, so it tilts along with the last two.
            Put("Ground", ground, sand, {}, &plant.Transform());
            if (i > 2) plant.Transform().SetPose(at + Vector3(0, 10, 0), FromEuler(-65, 0, 0));
        }
}

// Plants from near by: upright, and tilted so that one sees their leaves against the light and from below.
void Leaves() {
    PrepareWater();
    // The seed is the same for all, so the three AmazonSword plants differ only in their pose.
    const auto put = [](const char* name, float size, Vector3 at, Quaternion turned) {
        Plant& plant = Grow({name, size}, 4, {});
        plant.Freeze(true);
        plant.Transform().SetPose(at, turned);
    };
    put("AmazonSword", 20, {-15, -9, 0}, {});
    put("AmazonSword", 20, {0, 6, 0}, FromEuler(105, 0, 0));
    put("AmazonSword", 20, {14, 2, 0}, FromEuler(-75, 0, 0));
    put("Cabomba", 18, {27, -9, 0}, {});
    Look({6, 0, -62}, {6, 0, 0}, {0.50f, 0.62f, 0.61f, 1}).SetFieldOfView(25);
}

// Each row shows six moments. From top to bottom: a calm tank, a filter's stream, and the same stream with sick plants.
void InTheCurrent() {
    PrepareWater();
    Look({90, 66, -440}, {90, 66, 0}, {0.50f, 0.62f, 0.61f, 1}).SetFieldOfView(22);
    struct Row {
        float Flow, Sick;
    };
    // Row 0 is drawn at the bottom, so this list runs from the lowest row to the top: sick in the
    // stream, healthy in the stream, calm.
    constexpr Row rows[] = {{2, 1}, {2, 0}, {0.1f, 0}};
    for (int row = 0; row < 3; ++row)
        for (int moment = 0; moment < 6; ++moment) {
            const Vector3 at(static_cast<float>(moment) * 35, static_cast<float>(row) * 50, 0);
            Plant& bush = Grow(kinds[0], 9, {});
            Plant& grass = Grow({"Vallisneria", 30}, 9, {});
            bush.Transform().SetPosition(at + Vector3(8, 0, 0));
            grass.Transform().SetPosition(at - Vector3(6, 0, 0));
            for (Plant* plant : {&bush, &grass}) plant->SetSick(rows[row].Sick);
            // Each column starts afresh and runs 60 steps of 0.02 more than the one before, from 0
            // up to 300 steps, or 6 seconds. The first column shows the plants as they grew.
            for (int step = 0; step < 60 * moment; ++step) {
                const float time = static_cast<float>(step) * 0.02f;
                const auto flow = [&](Vector3 place) {
                    // The stream swings between 0.4 and 1 along x and by 0.3 to either side along
                    // z, times the row's flow. The place shifts the phase, so that parts of a
                    // plant don't sway in step.
                    return Vector3(0.7f + 0.3f * std::sin(time * 1.4f + place.x * 0.08f), 0,
                                   0.3f * std::sin(time + place.y * 0.1f)) *
                           rows[row].Flow;
                };
                bush.Push(flow);
                grass.Push(flow);
                // Both plants are pushed before this one step, which goes through the bush's
                // physics world and so has to move the grass as well.
                PhysicsOf(bush.Owner()).Step(0.02f);
            }
            // Holds the pair at its moment, as later pairs step physics again.
            bush.Freeze(true);
            grass.Freeze(true);
        }
}

} // namespace

std::span<const TestScene> PlantScenes() {
    static constexpr TestScene scenes[] = {
        {"PlantSheet", "Six kinds, each five times: no two alike, young leaves upright, no level tips.", PlantSheet, 2,
         960, 640},
        {"Leaves", "Against the lamp a leaf glows and shows its veins; undersides are dull, never black.", Leaves, 2,
         900, 540},
        {"InTheCurrent", "Calm above, then a filter's stream, then the same with sick plants.", InTheCurrent, 2, 960,
         640},
    };
    return scenes;
}

} // namespace scenes
