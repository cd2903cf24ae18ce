/*
 * Checks that display options reach the shaders, the physics and the mirrors, and that the
 * picture's extra steps keep to a budget of draw calls. The mirror tests remove the stage's own
 * mirrors, add panes in front of a camera and count pictures or render passes, so that only their
 * own panes matter. Further tests cover night mode, waves, the drone, measured colours, light
 * shafts and the camera that follows a fish. Most of them change a setting, run some frames so
 * that it takes effect, and then read the result from the engine.
 */
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/IMiniGameManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/scene/ColorsInTexture.h"
#include "engine/scene/cameras/Drone.h"
#include "engine/scene/cameras/FishFollowCamera.h"
#include "engine/scene/effects/GodraySystem.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "engine/scene/effects/WaterSurface.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/gpu/Gpu.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/physics/Physics.h"
#include "platform/scene/SceneObject.h"
#include "scenes/Shapes.h"
#include "support/engine/SceneStage.h"

#include <gtest/gtest.h>

namespace {

using namespace Shoalcore;
using namespace platform;

TEST(DisplayOptions, SwitchWhatShadersAndBodiesDo) {
    tests::SceneStage stage;
    ShcManager& shc = *Single<ShcManager>();
    DisplayOptions& options = stage.Manager().Options();
    const EngineLayers& layers = EngineLayers::Now();
    using V = DisplayValues;
    // Pairs each option with a way to read its effect where it is used, so a value that is merely
    // stored doesn't pass.
    const struct {
        bool V::*Value;
        std::function<bool()> IsOn;
    } rows[] = {
        {&V::CausticsEnabled, [&] { return shc.CAUSTICS.On(); }},
        {&V::TerrainSmoothingEnabled, [&] { return shc.USE_TERRAIN_SMOOTHING.On(); }},
        {&V::FishFishCollisionsEnabled,
         [&] { return Physics::LayersCollide(layers.fishPhyLayer, layers.fishPhyLayer); }},
        {&V::PlantPlantCollisionsEnabled,
         [&] { return Physics::LayersCollide(layers.plantPhyLayer, layers.plantPhyLayer); }},
        {&V::PlantFishCollisionsEnabled,
         [&] { return Physics::LayersCollide(layers.plantPhyLayer, layers.fishPhyLayer); }},
        {&V::ComplexMirrors, [&] { return stage.Manager().Mirrors().ComplexMirrors(); }},
    };
    // The row must be a reference, as the message gets its index from its address in the array.
    // Going on, off and on again tests both directions, whatever the default is.
    for (const auto& row : rows)
        for (const bool on : {true, false, true}) {
            options.Set(row.Value, on);
            EXPECT_EQ(row.IsOn(), on) << &row - rows;
        }
    // Only the first entry names std::tuple; the braces after it take their type from there. Soft
    // and hard shadows have separate switches, and no option may turn on both.
    for (const auto& [option, soft, hard] : {std::tuple(ShadowOption::ShadowOptionNone, false, false),
                                             {ShadowOption::ShadowOptionNormal, true, false},
                                             {ShadowOption::ShadowOptionCrazy, false, true}}) {
        options.Set(&V::ShadowOption, option);
        EXPECT_EQ(shc.SHADOW.On(), soft);
        EXPECT_EQ(shc.SHADOW_VOLUME.On(), hard);
    }
    // A number that is no known option must not be stored as it stands, but becomes the option
    // without synchronisation.
    options.Set(&V::VSyncOption, static_cast<VSyncOption>(17));
    EXPECT_EQ(options.Values().VSyncOption, VSyncOption::VerticalSyncOptionNo);
}

// One mirror is drawn per frame, so each mirror in sight has a new picture after as many frames as there are mirrors.
TEST(MirrorRenderer, MirrorsTakeTurns) {
    tests::SceneStage stage;
    MirrorRenderer& mirrors = stage.Manager().Mirrors();
    mirrors.RemoveAll();
    Camera& view = scenes::Look({0, 0, -40}, {});
    mirrors.SetViewCamera(&view);
    std::vector<Ref<Material>> panes;
    // Three panes stand at x = -9, -3 and 3 before the camera at z = -40. The fourth is at z =
    // -80, and its normal points away from the camera. Each has its own material, so that pictures
    // can be counted per pane.
    for (int i = 0; i < 4; ++i) {
        const Ref<Material> look = New<Material>(Shader::Find("GlassInside"));
        const bool isBehind = i == 3;
        SceneObject& pane = scenes::Put("Pane", scenes::Block({5, 5, 0.1f}), look,
                                        {static_cast<float>(i) * 6 - 9, 0, isBehind ? -80.0f : 0.0f});
        mirrors.Add(*pane.Get<MeshRenderer>(), {.reflectLayers = 1, .normal = {0, 0, -1}});
        panes.push_back(look);
    }
    // Only a render texture counts as a picture. The cast gives null for any other kind of texture
    // and also for none.
    const auto pictures = [&] {
        return std::ranges::count_if(panes, [](const auto& look) {
            return dynamic_cast<RenderTexture*>(look->template Get<Ref<Texture>>("_ReflectionTex").Get()) != nullptr;
        });
    };
    view.Render();
    // The count goes 1, 2, 3 and then stays at 3, so further turns renew old pictures and don't
    // reach the fourth pane.
    for (int frame = 1; frame <= 5; ++frame) {
        mirrors.RenderNext(nullptr);
        EXPECT_EQ(pictures(), std::min(frame, 3)) << frame; // never the one behind the camera
    }
    mirrors.EndPictures();
    EXPECT_EQ(pictures(), 0);
    stage.Run(3); // the loading circle hides the panes, so no camera sees them
    // With the camera off and the panes hidden, RenderFacing can't go by what was seen last. It
    // must choose by the side that faces the view camera, which still leaves out the fourth pane.
    view.SetEnabled(false);
    mirrors.RenderFacing(nullptr);
    EXPECT_EQ(pictures(), 3) << "they would be empty in the first frame that shows them";
    // The materials outlive the mirrors in `panes`, so removing a mirror must also take the
    // picture out of its material.
    mirrors.RemoveAll();
    EXPECT_EQ(pictures(), 0);
}

// A pane must not be empty until its turn comes: what the picture lacks is drawn in the same frame, but nothing else.
TEST(MirrorRenderer, DrawsAtOnceWhatAPictureLacks) {
    tests::SceneStage stage;
    MirrorRenderer& mirrors = stage.Manager().Mirrors();
    mirrors.RemoveAll();
    Camera& view = scenes::Look({0, 0, -15}, {});
    mirrors.SetViewCamera(&view);
    SceneObject& pane =
        scenes::Put("Pane", scenes::Block({40, 40, 0.1f}), New<Material>(Shader::Find("GlassInside")), {});
    mirrors.Add(*pane.Get<MeshRenderer>(), {.reflectLayers = 1, .normal = {0, 0, -1}});
    // Compares the number of render passes before and after the call, so a picture that is kept
    // counts as not drawn.
    const auto isDrawn = [&] {
        const int before = Backend::Now().Counts.Passes;
        mirrors.RenderLacking(nullptr);
        return Backend::Now().Counts.Passes > before;
    };
    EXPECT_TRUE(isDrawn()) << "new";
    EXPECT_FALSE(isDrawn());
    // No view is rendered between these steps, so RenderLacking has to judge by where the camera
    // stands now. One unit back is still covered by the old picture, but 45 units back is not.
    view.Transform().SetPosition({0, 0, -16});
    EXPECT_FALSE(isDrawn()) << "the picture's edge is extended so far";
    view.Transform().SetPosition({0, 0, -60});
    EXPECT_TRUE(isDrawn()) << "zoomed out";
    EXPECT_FALSE(isDrawn());
    mirrors.SetWrong();
    EXPECT_TRUE(isDrawn()) << "wrong";
    // The pane's normal is (0, 0, -1), so from z = 60 its back is seen. Even a picture marked as
    // wrong is not drawn then.
    view.Transform().SetPosition({0, 0, 60});
    mirrors.SetWrong();
    EXPECT_FALSE(isDrawn()) << "seen from behind";
}

// On slow devices, reflections are only drawn anew when something has changed, such as the view.
TEST(MirrorRenderer, SimpleMirrorsFollowTheView) {
    tests::SceneStage stage;
    MirrorRenderer& mirrors = stage.Manager().Mirrors();
    mirrors.RemoveAll();
    stage.Manager().Options().Set(&DisplayValues::ComplexMirrors, false);
    Camera& view = scenes::Look({0, 0, -15}, {});
    mirrors.SetViewCamera(&view);
    SceneObject& pane =
        scenes::Put("Pane", scenes::Block({40, 40, 0.1f}), New<Material>(Shader::Find("GlassInside")), {});
    mirrors.Add(*pane.Get<MeshRenderer>(), {.reflectLayers = 1, .normal = {0, 0, -1}});
    view.Render();
    const auto isDrawn = [&] {
        const int before = Backend::Now().Counts.Passes;
        mirrors.RenderNext(nullptr);
        return Backend::Now().Counts.Passes > before;
    };
    EXPECT_TRUE(isDrawn()) << "new";
    EXPECT_FALSE(isDrawn());
    // The turn is made on the manager's orbit camera and not on `view`, so its change alone has to
    // cause the new picture, and just one.
    stage.Manager().OrbitCamera().ChangeAngle(5);
    EXPECT_TRUE(isDrawn()) << "turned";
    EXPECT_FALSE(isDrawn());
}

// Each point of a mirror must show what is opposite to it. So a thing must be at the same place in the mirror's picture
// as its reflection is in the view, also after the camera has moved.
TEST(MirrorRenderer, ShowsAThingWhereTheGlassIsHit) {
    tests::SceneStage stage;
    MirrorRenderer& mirrors = stage.Manager().Mirrors();
    mirrors.RemoveAll();
    Camera& view = scenes::Look({-20, 8, -40}, {0, 0, 0});
    mirrors.SetViewCamera(&view);
    const Ref<Material> look = New<Material>(Shader::Find("GlassInside"));
    SceneObject& pane = scenes::Put("Pane", scenes::Block({40, 40, 0.1f}), look, {});
    mirrors.Add(*pane.Get<MeshRenderer>(), {.reflectLayers = 1, .normal = {0, 0, -1}});
    view.Render();
    mirrors.RenderNext(nullptr);

    // The mirror plane is z = 0, so the image of the thing is at (6, 3, 9). The line from the eye
    // at (-20, 8, -40) has gone 40/49 of its way there when it meets the glass, at about (1.22,
    // 3.92, 0).
    const Vector3 thing{6, 3, -9}, eye = view.Transform().Position(), image(thing.x, thing.y, -thing.z);
    // The point of the glass at which the line from the eye to the mirror image meets it.
    const Vector3 glass = eye + (image - eye) * (eye.z / (eye.z - image.z));
    const Vector2 seen = view.WorldToViewport(glass).XY();
    // With a single mirror registered, the child camera still stands as it did for this pane's
    // picture.
    const Camera& mirrored = *mirrors.Owner().GetInChildren<Camera>();
    EXPECT_LT((mirrored.WorldToViewport(thing).XY() - seen).Length(), 0.001f);

    // The camera moves but RenderNext is not called again, so the picture is still the old one.
    // The material's matrix must therefore go on matching that picture, and the same point of the
    // glass must still lead to `seen`.
    view.Transform().SetPosition({10, -5, -50});
    view.Render();
    const auto columns = look->Get<std::vector<Vector4>>("_ReflectionView");
    // Multiplies the matrix by the point column by column, with w = 1 for the point. Dividing by
    // clip.w gives -1 to 1, which the next line maps to the viewport's 0 to 1.
    const Vector4 clip = columns[0] * glass.x + columns[1] * glass.y + columns[2] * glass.z + columns[3];
    EXPECT_LT((Vector2(clip.x, clip.y) / clip.w * 0.5f + Vector2(0.5f, 0.5f) - seen).Length(), 0.001f);
}

// Counts the draw calls that options add to those of the view itself, in a tank with more things than any option may
// draw.
TEST(DisplayOptions, StepsOfThePictureKeepToTheirDraws) {
    tests::SceneStage stage;
    AquariumManager& manager = stage.Manager();
    const EngineLayers& layers = EngineLayers::Now();
    for (int i = 0; i < 80; ++i) { // each has a material of its own and so takes its own draw call
        // Ten things per row in eight rows, with x from -18 to 18 and y from -12 to 9. The integer
        // division i / 10 gives the row. Odd ones go to the fish layer and even ones to the
        // decoration layer, 40 each.
        const Vector3 place{static_cast<float>(i % 10) * 4 - 18, static_cast<float>(i / 10) * 3 - 12, 0};
        scenes::Put("Thing", scenes::Ball(1, 4), scenes::Paint({0.5f, 0.5f, 0.5f, 1}), place)
            .SetLayer(i % 2 ? layers.fishGfxLayer : layers.decoGfxLayer);
    }
    // Returns the highest count of ten frames, since a step needn't draw equally often in each
    // frame.
    const auto most = [&](const DisplayValues& values) {
        manager.Options().Change(values);
        manager.Options().SetDepthOfFieldActive(values.DepthOfFieldEnabled);
        stage.Run(3); // renews what depends on the options
        int draws = 0;
        for (int i = 0; i < 10; ++i) {
            stage.Run();
            draws = std::max(draws, Device::Counts().Draws);
        }
        return draws;
    };
    const DisplayValues plain{.ComplexMirrors = false, .ShowOuterAquarium = true};
    const int view = most(plain);
    // Fewer than 80 draws would mean that things were merged or out of sight, and the limits below
    // would then prove little.
    EXPECT_GE(view, 80);
    using V = DisplayValues;
    for (const auto& [effect, draws] : {std::pair(&V::AAEnabled, 1),
                                        {&V::AOEnabled, 4},
                                        {&V::BloomEnabled, 6},
                                        {&V::LensDirtEnabled, 6},
                                        {&V::DepthOfFieldEnabled, 3}}) {
        DisplayValues values = plain;
        values.*effect = true;
        const int more = most(values) - view;
        // An effect that adds no draws was never switched on, and would keep to its limit for that
        // reason alone.
        EXPECT_GT(more, 0);
        EXPECT_LE(more, draws);
    }
    DisplayValues shadows = plain;
    shadows.ShadowOption = ShadowOption::ShadowOptionNormal;
    // The 40 things on the fish layer exceed the limit of 30. If all 80 cast shadows, 80 + 2 draws
    // would break the bound of 72.
    EXPECT_LE(most(shadows) - view, 30 + 40 + 2); // at most 30 creatures, 40 items and two steps over the shadow map
}

// A driver may need a second to compile what all things in a tank need. So night mustn't have shaders of its own.
TEST(DisplayOptions, NightfallCompilesNothing) {
    tests::SceneStage stage;
    for (const char* const shader : {"Deco", "Gravel", "Plant", "FishBody", "Lamp", "RoomSky", "Particle"})
        scenes::Put(shader, scenes::Ball(1, 4), New<Material>(Shader::Find(shader)), {})
            .SetLayer(EngineLayers::Now().decoGfxLayer);
    // The first frames may compile whatever the day needs. The assertion makes sure that this is
    // over, so that later first draws can only come from nightfall.
    stage.Run(5);
    ASSERT_EQ(Device::Counts().FirstDraws, 0);
    stage.Manager().SetNightMode(true);
    // The counts are per frame, so they are read after each one. A single look at the end would
    // miss a shader compiled earlier.
    for (int i = 0; i < 5; ++i) {
        stage.Run();
        EXPECT_EQ(Device::Counts().FirstDraws, 0);
    }
}

// Waves are computed by the graphics card, and only while the player wants them.
TEST(WaterSurface, HasWavesWhileTheyAreOn) {
    // This test starts a device of its own. The inner block destroys the stage, and with it what
    // was made on the device, before Device::Stop runs.
    Device::Start({.Kind = DeviceKind::OffScreen, .Width = 8, .Height = 8, .Title = "", .StrictShaders = true});
    {
        tests::SceneStage stage;
        WaterSurface& water = WaterSurface::Create(stage.Shown());
        const Ref<Material> look = water.Owner().GetInChildren<MeshRenderer>()->FirstMaterial();
        for (const bool on : {true, false, true}) {
            water.SetIsDynamic(on);
            EXPECT_EQ(water.IsDynamic(), on);
            EXPECT_EQ(look->Get<Ref<Texture>>("_WaveHeightMap") != nullptr, on);
        }
    }
    Device::Stop();
}

TEST(Drone, FliesWithinTheWater) {
    tests::SceneStage stage;
    Drone& drone = stage.Manager().TheDrone();
    drone.ActivateDrone(true);
    ASSERT_TRUE(drone.IsActivated());
    const Box water = stage.Shown().bounds();
    // Pushes the drone 40 times each way and checks after every push, so that a brief excursion is
    // noticed too. Its centre must keep virtualRadius away from each wall and one unit below the
    // surface, both with a tolerance of 0.01.
    for (const Vector3 way : {AxisX, -AxisX, AxisY, -AxisY, AxisZ, -AxisZ})
        for (int i = 0; i < 40; ++i) {
            drone.Move(way, 0.25f);
            const Vector3 place = drone.Transform().Position();
            for (int axis = 0; axis < 3; ++axis)
                ASSERT_LE(std::fabs(place[axis] - water.Center[axis]),
                          water.Extents[axis] - Drone::virtualRadius + 0.01f);
            ASSERT_LE(place.y, stage.Shown().waterLevel() - 0.99f);
        }
    const Camera& eye = *drone.Owner().Get<Camera>();
    // Far more turning and zooming than is allowed: the pitch has to stop at 85 degrees, short of
    // straight up, and the field of view at 70.
    for (int i = 0; i < 100; ++i) {
        drone.Rotate({7, 30});
        drone.Zoom(1);
    }
    EXPECT_NEAR(std::asin(drone.Transform().Forward().y) * ToDegrees, 85, 0.5f);
    EXPECT_EQ(eye.FieldOfView(), 70);

    // The drone keeps its place while it is off, so it goes on where it was left.
    const Vector3 place = drone.Transform().Position();
    drone.ActivateDrone(false);
    drone.ActivateDrone(true);
    EXPECT_EQ(drone.Transform().Position(), place);
    drone.ActivateDrone(false);
    // Without a tank there is no water to fly in, so ActivateDrone must leave the drone off.
    stage.Manager().Scenes().SetAquariumOrHabitat(nullptr);
    stage.Run(2);
    drone.ActivateDrone(true);
    EXPECT_FALSE(drone.IsActivated());
}

TEST(ColorsInTexture, MeasuresHues) {
    std::vector<Color32> pixels(10, {128, 128, 128});
    // Four of the ten pixels are red at full strength, which gives 0.4. The blue one has half
    // strength, 128 of 255, and so counts 0.05. The five greys count in full despite their middle
    // brightness, giving 0.5.
    for (int i = 0; i < 3; ++i) pixels[static_cast<size_t>(i)] = {255, 0, 0};
    pixels[3] = {0, 0, 128};
    // Its hue is about 355 degrees, so the range of red has to reach across 0.
    pixels[4] = {255, 0, 20}; // a hue slightly below that of red
    const ColorsInTexture colors = ColorsInTexture::Of(pixels);
    EXPECT_NEAR(colors.red, 0.4f, 0.001f);
    EXPECT_NEAR(colors.blue, 0.05f, 0.001f);
    EXPECT_NEAR(colors.grey, 0.5f, 0.001f);
    EXPECT_EQ(colors.green + colors.cyan + colors.yellow + colors.lila, 0);
    // No pixels must give 0 and not the result of a division by zero.
    EXPECT_EQ(ColorsInTexture::Of(std::span<const Color32>()).grey, 0);
}

TEST(GodraySystem, ShinesNearTheSurfaceAlone) {
    tests::SceneStage stage;
    tests::SeaBox& sea = tests::SeaBox::Create({400, 300, 400});
    SceneObject& object = Create("Shafts");
    ParticleSystem& shafts = object.Add<ParticleSystem>();
    GodraySystem& system = object.Add<GodraySystem>();
    shafts.SetRate(7);
    stage.Run(1);
    // Until it has a camera, the system leaves the particle rate as it was set.
    EXPECT_EQ(shafts.Rate(), 7); // there is no camera yet
    Camera& eye = scenes::Look({0, sea.waterLevel() - 10, -50}, {0, sea.waterLevel() - 10, 0});
    system.SetUnderwaterSlot(&sea);
    system.SetViewingCamera(&eye);
    stage.Run(1);
    const float near = shafts.Rate();
    EXPECT_GT(near, 0);
    // Shafts still shine 60 units below the surface but no longer at 100, so the limit lies
    // somewhere between.
    eye.Transform().SetPosition({0, sea.waterLevel() - 60, -50});
    stage.Run(1);
    EXPECT_GT(shafts.Rate(), 0);
    eye.Transform().SetPosition({0, sea.waterLevel() - 100, -50});
    stage.Run(1);
    EXPECT_EQ(shafts.Rate(), 0);
}

TEST(FishFollowCamera, LooksAtItsFish) {
    tests::SceneStage stage;
    SceneObject& eye = Create("Eye");
    eye.Add<FishFollowCamera>();
    SceneObject& fish = Create("TestFish");
    fish.Transform().SetPosition({10, 10, 0});
    stage.Run(3);
    // Looking up from the origin would give about (0.71, 0.71, 0), which is 0.77 away from AxisX.
    // So the camera must look level along x, although the fish is at height 10.
    EXPECT_LT((eye.Transform().Forward() - AxisX).Length(), 0.001f);
}

} // namespace
