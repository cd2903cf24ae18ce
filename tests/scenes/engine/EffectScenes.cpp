/*
 * Shows water, light, handles and camera effects, mostly in a prepared tank. A scene shows the
 * tank first and leaves the rest to WhenShown, whose component calls the given function in each
 * frame once a tank exists, so that the function can act at a chosen count. Scenes that compare
 * settings change the options, take a picture with PictureNow for each, and lay the results over
 * the view with ShowPictures. Dive does without a tank and sets up a sea of its own with its
 * light, caustics and shadows.
 */
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/FoodParticle.h"
#include "engine/scene/cameras/Diver.h"
#include "engine/scene/cameras/Drone.h"
#include "engine/scene/cameras/SketchyCamera.h"
#include "engine/scene/editing/Handle.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/scene/effects/CausticRenderCamera.h"
#include "engine/scene/effects/ShadowGenerator.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Surroundings.h"
#include "platform/maths/Noise.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/engine/ShownTank.h"
#include "support/engine/SceneStage.h"

#include <cmath>
#include <functional>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// Calls `Act` in every frame, as soon as there is a tank.
class Later : public Component {
public:
    // Must be set before the first frame with a tank, since calling an empty function throws.
    std::function<void(int frame)> Act;
    void OnFrame() override {
        // Counts only frames with a tank, so 0 is the first of them, however long loading takes.
        if (Single<AquariumManager>()->currentAquarium()) Act(frame_++);
    }

private:
    int frame_ = 0;
};

void WhenShown(std::function<void(int)> act) {
    // The function is handed over while the component is being added, so that no frame can find it
    // empty.
    Create("Later").Add<Later>([&](Later& made) { made.Act = std::move(act); });
}

// Shows pictures of the same shape in front of everything, in rows from the upper left.
void ShowPictures(const std::vector<Ref<Texture>>& pictures, int columns) {
    // The pictures have a layer to themselves, and the camera made here sees nothing else, so the
    // tank doesn't show between them.
    constexpr int layer = 30;
    const int rows = (static_cast<int>(pictures.size()) + columns - 1) / columns;
    // Taken from the first picture for all, so the list must not be empty and the shapes must
    // agree.
    const float wide = static_cast<float>(pictures[0]->Width()) / static_cast<float>(pictures[0]->Height());
    Camera& camera = Look({0, 0, -10}, {});
    camera.SetOrthographic(true);
    // Each picture is 1 high, and the larger need decides. Six pictures 1.6 wide in three columns,
    // under a camera with an aspect of 2, need 2 for the rows but 4.8 / 2 = 2.4 for the columns,
    // so the half height is 1.2.
    camera.SetHalfHeight(std::max(static_cast<float>(rows), static_cast<float>(columns) * wide / camera.Aspect()) / 2);
    camera.SetDepth(50);
    camera.SetCullingMask(1u << layer);
    for (int i = 0; i < static_cast<int>(pictures.size()); ++i) {
        const Ref<Material> shown = New<Material>(Shader::Find("Unlit"));
        shown->Set("_MainTex", pictures[static_cast<size_t>(i)]);
        // Centres the grid: three columns lie at -1, 0 and 1, later multiplied by the width, and
        // two rows at 0.5 and -0.5.
        const float x = static_cast<float>(i % columns) - static_cast<float>(columns - 1) / 2,
                    y = static_cast<float>(rows - 1) / 2 - static_cast<float>(i / columns);
        Put("Picture", Block({wide, 1, 0.1f}), shown, {x * wide, y, 0}).SetLayer(layer);
    }
}

// Returns what the tank's camera sees now. Renews shadows and mirrors for that.
Ref<Texture> PictureNow(int width, int height) {
    AquariumManager& manager = *Single<AquariumManager>();
    Camera& eye = *manager.OrbitCamera().myCamera();
    const Ref<RenderTexture> picture = New<RenderTexture>(width, height, 24);
    // This is the tank's real camera and not a copy, so its aspect is kept here and put back after
    // the picture, just as its target is cleared. Otherwise the view itself would stay distorted.
    const float aspect = eye.Aspect();
    eye.SetTarget(picture);
    eye.SetAspect(static_cast<float>(width) / static_cast<float>(height));
    // Callers change the options and want the picture within the same frame, so shadows and
    // mirrors can't wait for the next one.
    manager.Shadows().RenderShadow(manager.currentAquarium());
    manager.SetMirrorDirty(true);
    eye.Render();
    eye.SetTarget(nullptr);
    eye.SetAspect(aspect);
    return Ref<Texture>(picture);
}

// Two drops fall on the water, one after the other.
void TouchedWater(const char* name, float turned, float raised, float nearer) {
    ShownTank::Show(name).LookFrom(turned, raised, nearer);
    WhenShown([](int frame) {
        IWaterSurface& water = *Single<AquariumManager>()->currentAquarium()->waterSurface();
        // The second drop falls 11 frames after the first, at another place, so its rings meet
        // rings that are already spreading.
        if (frame == 1) water.AddWave({-5, 0, 2}, -200);
        if (frame == 12) water.AddWave({8, 0, -4}, -200);
    });
}

// The surface from below, as a fish sees it.
void WaterFromBelow() {
    ShownTank::Show("FirstTank");
    WhenShown([](int frame) {
        Drone& drone = Single<AquariumManager>()->TheDrone();
        if (frame == 2) drone.ActivateDrone(true);
        // Set again in every frame from the second on, so that the view stays fixed even if the
        // drone is moved in between.
        if (frame >= 2) drone.Transform().SetPose({2, -8, -8}, FromEuler(-44, 8, 0));
    });
}

void WaterAtEyeLevel() {
    ShownTank::Show("HomeTank");
    WhenShown([](int) {
        AquariumCamera& camera = Single<AquariumManager>()->OrbitCamera();
        const float level = Single<AquariumManager>()->currentAquarium()->waterLevel();
        // Looks level at a point 0.15 above the water, wherever the tank's water stands. Being
        // repeated in each frame, it also follows a changing level.
        camera.SetToPosition({.distance = 75, .angle = 186, .upDownAngle = 0, .lookAtPoint = {0, level + 0.15f, 0}});
        camera.ApplyPositions();
    });
}

void Handles(HandleType type) {
    ShownTank::Show("FirstTank").LookFrom(20, 12);
    WhenShown([type](int frame) {
        AquariumManager& manager = *Single<AquariumManager>();
        const auto items = manager.currentAquarium()->decorations();
        // The handle may not be there yet, so each frame tries again instead of counting on a
        // certain one. Once it is there, it is shown anew in every frame.
        if (frame > 0 && !items.empty() && manager.Picker().TheHandle()) {
            manager.Picker().SetHandleRelativeScreenHeight(0.5f);
            manager.ShowHandle(type, items.front());
        }
    });
}

// Thumbnail, sketch and screenshot side by side. Taking them must not have changed the tank behind them.
void TankPictures() {
    ShownTank::Show("HomeTank");
    WhenShown([](int frame) {
        AquariumManager& manager = *Single<AquariumManager>();
        // Acts once. In every frame it would pile up cameras and pictures.
        if (frame != 2) return;
        // All three are taken before the camera for the display exists, so none of them can
        // contain the others.
        const Ref<Texture> pictures[] = {manager.OrbitCamera().RenderThumbnail(*manager.currentAquarium()),
                                         manager.Sketches().RenderSketchOfCurrentAquarium(384, 256, true),
                                         manager.OrbitCamera().GetSceenshot(*manager.OrbitCamera().myCamera(), true)};
        constexpr int layer = 30;
        Camera& camera = Look({0, 0, -10}, {});
        // Clears only the depth, so the tank stays visible behind the pictures, and they are still
        // drawn over it.
        camera.SetClear(ClearMode::Depth);
        camera.SetDepth(50);
        camera.SetCullingMask(1u << layer);
        for (int i = 0; i < 3; ++i) {
            const Ref<Material> shown = New<Material>(Shader::Find("Unlit"));
            shown->Set("_MainTex", pictures[i]);
            // All are 2.2 high. The thumbnail is shown square, the others at 3:2, which is the
            // sketch's 384 by 256. With centres at -4.1, -0.5 and 3.1 they don't overlap.
            const float wide = i == 0 ? 2.2f : 3.3f;
            Put("Picture", Block({wide, 2.2f, 0.1f}), shown, {-4.1f + 3.6f * static_cast<float>(i), 2.2f, 0})
                .SetLayer(layer);
        }
    });
}

// Three translucent bells, one behind the other. Left and right they are drawn in opposite orders, but must look the
// same.
void Jellies() {
    ShownTank::Show("FirstTank");
    WhenShown([](int frame) {
        AquariumManager& manager = *Single<AquariumManager>();
        if (frame != 1) return;
        manager.OrbitCamera().Owner().Get<CameraPicture>()->SetMixesTransparent(true);
        for (int i = 0; i < 6; ++i) {
            // Gives 0, 1, 2 on the left and 2, 1, 0 on the right. Both groups thus have the same
            // bells at the same depths, only made in opposite order.
            const int place = i < 3 ? i : 5 - i;
            static constexpr Color inks[] = {{0.9f, 0.3f, 0.3f, 0.4f}, {0.3f, 0.9f, 0.4f, 0.4f}, {0.4f, 0.5f, 1, 0.4f}};
            const Ref<Material> bell = Paint(inks[place]);
            bell->SetPass("Main", false);
            // Place 0 is the nearest, at z = -4, and place 2 the farthest, at z = 4. Each is
            // shifted by 3 sideways, so that the bells overlap only in part.
            Put("Bell", Ball(8), bell,
                {(i < 3 ? -11.0f : 11.0f) + 3 * static_cast<float>(place - 1), 2, 4.0f * static_cast<float>(place) - 4})
                .SetLayer(EngineLayers::Now().fishGfxLayer);
        }
    });
}

// Stones, an overhang and fish over gravel, with the given kind of shadows.
void TankLight(ShadowOption shadows) {
    // Replaces the tank's list of items instead of adding to it, so the three kinds of shadows are
    // compared over the same things.
    const auto furnish = [](ShownTankData& tank) {
        tank.items = {{.kind = "StoneARound", .size = 7, .seed = 3, .at = {-8, 11}},
                      {.kind = "StoneDOrange", .size = 9, .seed = 2, .at = {9, 17}},
                      {.kind = "WoodA", .size = 26, .seed = 4, .at = {0, 15}},
                      {.kind = "StoneARound", .size = 3, .seed = 5, .at = {3, 7}}};
    };
    ShownTank::Show("FirstTank", furnish).LookFrom(8, 33, 1.15f);
    // Needs only the manager and not a finished tank, so it doesn't go through WhenShown.
    Single<AquariumManager>()->Options().Set(&DisplayValues::ShadowOption, shadows);
}

// The same view in minimal, medium and maximal quality, from left to right.
void Qualities() {
    ShownTank::Show("HomeTank");
    WhenShown([](int frame) {
        if (frame != 2) return;
        std::vector<Ref<Texture>> pictures;
        for (const DisplayValues& values : DisplayQualities()) {
            // The options are changed for the tank itself, one quality after the other, and each
            // picture is taken before the next change. The last quality stays set behind the
            // pictures.
            Single<AquariumManager>()->Options().Change(values);
            pictures.push_back(PictureNow(640, 540));
        }
        ShowPictures(pictures, 3);
    });
}

// Each effect alone, beside the view without any.
void EachEffect() {
    ShownTank::Show("HomeTank").LookFrom(12, 4, 1.6f);
    WhenShown([](int frame) {
        AquariumManager& manager = *Single<AquariumManager>();
        if (frame != 2) return;
        using V = DisplayValues;
        // Terrain smoothing is already on here, so the first round of the loop changes nothing and
        // gives the view to compare with.
        const DisplayValues plain{.TerrainSmoothingEnabled = true,
                                  .CausticsEnabled = true,
                                  .ShowOuterAquarium = true,
                                  .ShadowOption = ShadowOption::ShadowOptionNormal};
        std::vector<Ref<Texture>> pictures;
        // Pointers to members name the switch for each round, so another effect needs only another
        // entry here, and perhaps more room in the grid.
        for (bool V::*const effect : {&V::TerrainSmoothingEnabled, &V::AAEnabled, &V::AOEnabled, &V::BloomEnabled,
                                      &V::LensDirtEnabled, &V::DepthOfFieldEnabled}) {
            // Starts from `plain` again, so that no effect carries over into the next picture.
            DisplayValues values = plain;
            values.*effect = true;
            manager.Options().Change(values);
            // Depth of field is set active apart from its value in the options, so it is passed on
            // in each round, also to keep it off for the others.
            manager.Options().SetDepthOfFieldActive(values.DepthOfFieldEnabled);
            // Without fish the focus is left as it is, and the pictures are taken all the same.
            if (const auto fish = manager.currentAquarium()->creatures(); !fish.empty())
                manager.OrbitCamera().Owner().Get<CameraPicture>()->SetFocus(&fish.front()->myTransform());
            pictures.push_back(PictureNow(640, 400));
        }
        ShowPictures(pictures, 3);
    });
}

// Food flakes from near by: some float on the water, others have sunk a little.
void Feeding() {
    ShownTank::Show("FirstTank").LookFrom(0, 2, 3.2f);
    WhenShown([](int frame) {
        AquariumManager& manager = *Single<AquariumManager>();
        const float level = manager.currentAquarium()->waterLevel();
        AquariumCamera& camera = manager.OrbitCamera();
        // Stands before the test for the frame, so the camera is held in place throughout while
        // the food is given only once.
        camera.SetToPosition({.distance = 48, .angle = 184, .upDownAngle = -4, .lookAtPoint = {0, level - 3.5f, 0}});
        camera.ApplyPositions();
        if (frame != 1) return;
        // Scatters 14 flakes without chance: flake 4 gets x = 20 % 14 - 7 = -1, z = 12 % 10 - 12 =
        // -10 and a depth of 4 % 5 + 1 = 5. As 5 and 14 share no factor, no two flakes have the
        // same x. Every third one floats.
        for (int i = 0; i < 14; ++i) {
            const float x = static_cast<float>(i * 5 % 14) - 7, z = static_cast<float>(i * 3 % 10) - 12;
            const bool floats = i % 3 == 0;
            // Takes the first inactive particle anew each time. That gives 14 different flakes
            // only if an activated one leaves the list, and there must be enough of them, as an
            // empty list isn't checked for.
            manager.Food().InactiveParticles().front()->ActivateFood(
                {x, level - (floats ? 0.0f : static_cast<float>(i % 5) + 1), z}, FoodType::Level1, floats);
        }
    });
}

// A tank in the best quality, while the camera follows a fish from the side.
void BestPicture() {
    ShownTank::Show("HomeTank");
    WhenShown([](int frame) {
        AquariumManager& manager = *Single<AquariumManager>();
        const auto fish = manager.currentAquarium()->creatures();
        if (frame != 2 || fish.empty()) return;
        // The qualities run from minimal to maximal, so the last is the best.
        manager.Options().Change(DisplayQualities().back());
        manager.OrbitCamera().SetCameraMode(AquariumCamera::CameraMode::Aquarium2D);
        manager.OrbitCamera().SetLookAtTransform(&fish[1]->myTransform());
    });
}

// Moves the points of a mesh up and down, as if it had hills of this height and width.
Ref<Mesh> Hilly(const Ref<Mesh>& mesh, float height, float width, float shift = 0) {
    std::vector<Vector3> positions(mesh->Positions().begin(), mesh->Positions().end());
    for (Vector3& at : positions) {
        // Points are divided by `width`, so a larger width gives broader hills. The height enters
        // too, or points above each other on a ball would all move alike. `shift` slides the
        // pattern, which makes each rock different.
        const float x = at.x / width + shift, z = at.z / width + at.y / width * 0.7f + 50;
        // Taking off 0.75 balances the two layers: where both noises are 0.5, the sum is 0.5 +
        // 0.25 - 0.75 = 0, so the ground stays level on average.
        at.y += height * (Perlin(x + 50, z) + 0.5f * Perlin(x * 2.1f + 90, z * 2.1f) - 0.75f);
    }
    mesh->SetPositions(std::move(positions));
    // Must follow the new positions, or the light would still fall as on the flat shape.
    mesh->RecalculateNormals();
    return mesh;
}

// Dunes with rocks under the open sea. The diver is `depth` below the surface and looks up by `up` degrees.
void Dive(float depth, float up) {
    Content& files = World::Now().Content();
    // The stage makes neither manager nor tank; the manager fetched below comes with the package
    // instantiated here.
    tests::SetStage({.Manager = false, .Tank = false}, [&](SceneObject& root) {
        root.Add<tests::RecordedScreen>();
        Instantiate(*files.Load<SceneObject>("templates/engine/18-scene"), &root.Transform());
    });
    AquariumManager& manager = *Single<AquariumManager>();
    // Hides the manager's stand-by tank, since the sea takes its place.
    manager.dummyAquarium().sceneObject().SetActive(false);
    tests::SeaBox& sea = tests::SeaBox::Create({1600, 640, 1600});
    const int layer = EngineLayers::Now().decoGfxLayer;
    const float floor = sea.BottomY();
    const Ref<Material> sand = Paint({0.72f, 0.66f, 0.52f, 1}), rock = Paint({0.42f, 0.41f, 0.38f, 1});
    Put("Sand", Hilly(Floor(3000, 100), 60, 900), sand, {0, floor, 0}).SetLayer(layer);
    for (int i = 0; i < 24; ++i) {
        // Lays the rocks out in a spiral: 2.4 radians are about 137 degrees, so successive rocks
        // don't line up, while the distance grows from 90 to 734. Sizes vary between 30 and 99
        // without chance: rock 3 gets 30 + 111 % 70 = 71.
        const float turn = static_cast<float>(i) * 2.4f, away = 90 + 28 * static_cast<float>(i);
        const float size = 30 + static_cast<float>(i * 37 % 70);
        // The centre lies a tenth of the size below the floor's level, so the rocks stand in the
        // sand instead of floating over its hollows.
        Put("Rock", Hilly(Ball(size), size * 1.2f, size * 0.8f, static_cast<float>(i) * 3), rock,
            {away * std::sin(turn), floor - size * 0.1f, away * std::cos(turn)})
            .SetLayer(layer);
    }
    Put("Surface", Floor(6000), files.Load<Material>("materials/waterSurfaceOcean"), {0, sea.waterLevel(), 0})
        .SetLayer(EngineLayers::Now().waterGfxLayer);
    sea.Light.Apply();
    ShcManager& shc = *Single<ShcManager>();
    shc.CAUSTIC_OCEAN_OVERRIDE.SetOn(true);
    shc.USE_UNDERWATER_LIGHTING.SetOn(true);
    // The sea is handed to the manager and then to border, caustics and shadows one by one, as it
    // didn't come into being through the usual showing of a tank.
    manager.SetCurrentAquarium(&sea);
    manager.SetBorderInShader(&sea);
    manager.Caustics().InitForAquarium(sea);
    manager.Shadows().UpdateShadowData(sea);
    manager.SetLightIntensity(2);
    manager.Options().Change({.CausticsEnabled = true,
                              .AAEnabled = true,
                              .BloomEnabled = true,
                              .LensDirtEnabled = true,
                              .GodRayEnabled = true,
                              .ShadowOption = ShadowOption::ShadowOptionCrazy});
    manager.TheDiver().ActivateDiver(true);
    // A positive turn about x looks down, hence the minus: `up` 16 looks up by 16 degrees, and -16
    // looks down. The depth is measured from the water's level, so it must stay well within the
    // sea's height of 640.
    manager.TheDiver().Transform().SetPose({0, sea.waterLevel() - depth, -200}, FromEuler(-up, 10, 0));
}

} // namespace

std::span<const TestScene> EffectScenes() {
    // Static, so that the span stays valid after the call. Scenes whose functions take arguments
    // are wrapped in lambdas, since a scene's function is called without any.
    static const TestScene all[] = {
        {"TankLight",
         "A fine net wanders over gravel and tops of stones, none below overhangs; one soft shadow under each thing",
         [] { TankLight(ShadowOption::ShadowOptionCrazy); }, 4, 800, 450, false},
        {"TankLightNormal", "The same with simpler shadows: no stripes, no steps",
         [] { TankLight(ShadowOption::ShadowOptionNormal); }, 4, 800, 450, false},
        {"TankLightWithoutShadows", "The same without shadows: still bright above and dim below",
         [] { TankLight(ShadowOption::ShadowOptionNone); }, 4, 800, 450, false},
        {"Glass", "The side panes are full mirrors, and what touches them meets its image without a gap",
         [] { ShownTank::Show("HomeTank").LookFrom(-28, 3, 2.0f); }, 6, 800, 450, false},
        {"Feeding", "Flakes lie on the water, sink and tumble; dust is barely seen", Feeding, 20, 800, 450, false},
        {"Qualities", "Minimal, medium, maximum: the same tank, each with more in it than the last", Qualities, 5, 1280,
         360, false},
        {"TouchedWater",
         "The water from above: one sees the ground; rings run from where it was touched, and come back",
         [] { TouchedWater("FirstTank", 15, 34, 1.2f); }, 30, 640, 360, false},
        {"TouchedRoundWater", "The same in a round tank, whose wall sends the rings back towards its middle",
         [] { TouchedWater("JellyTank", 0, 38, 1.2f); }, 40, 640, 360, false},
        {"WaterFromBelow", "A mirror with waves, and straight above a bright round window", WaterFromBelow, 6, 640, 480,
         false},
        {"WaterAtEyeLevel", "A thin bright line from pane to pane, without a gap", WaterAtEyeLevel, 6, 960, 400, false},
        {"MoveHandle", "Three arrows and three squares at a stone, over everything", [] { Handles(HandleType::Move); },
         5, 640, 360, false},
        {"TurnHandle", "Three rings about a stone; what is behind it fades", [] { Handles(HandleType::Rotate); }, 5,
         640, 360, false},
        {"TankPictures", "Thumbnail, sketch without creatures, and screenshot; behind them the tank as it was",
         TankPictures, 5, 960, 540, false},
        {"Jellies", "Two groups of see-through bells, drawn in opposite order: they look the same", Jellies, 4, 640,
         360, false},
        {"BestPicture", "All effects while a fish is followed: it is sharp without a rim, what lies far behind is soft",
         BestPicture, 12, 960, 540, false},
        {"EachEffect",
         "Without any, edges smoothed, hollows; glare, dirt on the lens, out of focus behind a fish: each alone",
         EachEffect, 5, 1280, 540, false},
        {"ShallowDive", "Right below the surface, which shines: shafts fan out from it", [] { Dive(90, 16); }, 4, 480,
         270},
        {"Dive", "Halfway down: shafts weaken with depth, distance fades into blue without an edge",
         [] { Dive(330, -16); }, 3, 960, 540, false},
        {"DeepDive", "Deeper than light shafts reach: dim and blue", [] { Dive(540, -2); }, 3, 960, 540, false},
    };
    return all;
}

} // namespace scenes
