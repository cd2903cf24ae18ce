#include "engine/animals/AnimalSkin.h"
#include "engine/animals/crabs/CrabBody.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

void BuildAnimalSheet() {
    tests::SetStage({.Tank = false});
    Look({0, 0, -100}, {}, {0.45f, 0.55f, 0.6f, 1}).SetOrthographic(true);
    Camera::Main()->SetHalfHeight(1.4f);
    Sun({50, 30, 0}, 2);
    auto* load = new AssetLoad<AnimalAddrData>(World::Now().Files().Begin<AnimalAddrData>("PantherCrab"));
    AnimalAddrData* assets = load->Wait();
    const Quaternion sides[] = {FromEuler(-35, 180, 0), FromEuler(-90, 180, 0), FromEuler(0, 180, 0), FromEuler(0, 90, 0),FromEuler(90, 180, 0),FromEuler(-20, 140, 0)};
    int i=0;
    for (const Quaternion& turned : sides) {
        SceneObject& one = Create("Animal");
        AnimalSkin skin;
        skin.Build(one, *assets, *World::Now().Files().Load<Material>("materials/animalMaterial"));
        one.Transform().SetPose({(float)(i%3)*2.1f-2.1f, .7f-(float)(i/3)*1.4f, 0}, turned);
        for (int p = 0; p < 4; ++p) for (bool l : {false, true}) {
            int b = CrabEngine::CrabBones::Leg(p,l);
            skin.bone(b).SetLocalRotation(skin.bone(b).LocalRotation()*AngleAxis(-35,AxisX));
            skin.bone(b+1).SetLocalRotation(AngleAxis(75,AxisX));
            skin.bone(b+2).SetLocalRotation(AngleAxis(20,AxisX));
        }
        ++i;
    }
}

} // namespace

std::span<const TestScene> AnimalScenes() {
    static const TestScene all[] = {
        {"AnimalSheet", "Each animal from four sides, and small: known at first sight", BuildAnimalSheet, 2, 1500, 700, false},
    };
    return all;
}

} // namespace scenes
