#include "engine/animals/bigfish/BigFish.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/animals/crabs/CrabFollowCamera.h"
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/animals/jellyfish/JellyLibrary.h"
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/engine/ShownTank.h"

#include <functional>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// As large as its cell, turned about its middle.
void Put(SceneObject& animal, Vector3 place, Quaternion turned, float size) {
    const Renderer& skin = *animal.GetInChildren<Renderer>();
    Box box{animal.Transform().PointToLocal(skin.Drawn() ? skin.WorldBounds().Center : Vector3()), {}};
    const Mesh& mesh = *skin.Drawn();
    for (const Vector3 point : mesh.Positions()) box.Grow(point);
    const float scale = size / box.Size().Length();
    animal.Transform().SetLocalScale(One * scale);
    animal.Transform().SetPose(place - turned * box.Center * scale, turned);
}

void BuildAnimalSheet() {
    SetRealStage();
    Look({0, 0, -100}, {}, {0.42f, 0.55f, 0.62f, 1}).SetOrthographic(true);
    Camera::Main()->SetHalfHeight(60);
    Sun({50, 30, 0}, 2);
    std::vector<std::function<SceneObject&()>> kinds;
    const auto add = [&kinds](auto* library, const auto& species) {
        kinds.push_back([library, &species]() -> SceneObject& { return library->CreateCreatureSync(species)->Owner(); });
    };
    World& world = World::Now();
    for (const auto* species : CatalogueOf<CrabEngine::CrabData>()) add(world.Single<CrabEngine::CrabLibrary>(), *species);
    for (const auto* species : CatalogueOf<TetrapodEngine::TetrapodData>()) add(world.Single<TetrapodEngine::TetrapodLibrary>(), *species);
    for (const auto* species : CatalogueOf<BigFishEngine::BigFishData>()) add(world.Single<BigFishEngine::BigFishLibrary>(), *species);
    for (const auto* species : CatalogueOf<JellyEngine::JellyData>()) add(world.Single<JellyEngine::JellyLibrary>(), *species);
    const Quaternion sides[] = {FromEuler(-25, 145, 0), FromEuler(0, 90, 0), FromEuler(0, 180, 0), FromEuler(-90, 180, 0)};
    float y = 50;
    for (const auto& make : kinds) {
        float x = -70;
        for (const Quaternion& turned : sides) {
            Put(make(), {x, y, 0}, turned, 36);
            x += 40;
        }
        Put(make(), {x - 6, y, 0}, sides[0], 8);
        y -= 20;
    }
}

// One fills the picture; the others go their ways.
void BuildCrabs() {
    ShownTank& tank = ShownTank::Show("CrabTank");
    AquariumCamera& orbit = tank.Manager().OrbitCamera();
    orbit.SetEnabled(false);
    tank.Eye().Owner().Add<CrabEngine::CrabFollowCamera>().locationOffset = {2, 6, -15};
}

} // namespace

std::span<const TestScene> AnimalScenes() {
    static const TestScene all[] = {
        {"AnimalSheet", "Each animal from four sides, and small: known at first sight", BuildAnimalSheet, 2, 1280, 860, false},
        {"Crabs", "Three crabs of different size: sideways, knees high, each foot still while the shell passes over it",
         BuildCrabs, 120, 960, 540, false},
    };
    return all;
}

} // namespace scenes
