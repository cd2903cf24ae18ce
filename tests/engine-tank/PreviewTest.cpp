/*
 * Tests the small tank behind the menu, on a stage that gets the real templates but no tank maker.
 * The tests show and hide the preview, let frames pass, and then look at its fish, its walls, the
 * frames drawn and the shared light settings. Its work is spread over frames, so most results are
 * checked after `stage.Run` and not right after `Show`. `MenuFrames` plays the scene that opens
 * the menu, and counts its camera's frames to tell whether the player saw anything.
 */
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "engine/tank/habitats/Habitat.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "engine/tank/preview/PreviewAquarium.h"
#include "platform/content/BackgroundWork.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <future>
#include <set>
#include <thread>

using namespace platform;
using namespace Shoalcore;
using namespace tests;

// The stage gets this as its hook, so the templates are in the world before a test looks for the
// preview. The package "17-tanks" alone brings the preview's camera, as the test of the light
// shows.
static void AddTankAndSpecies(SceneObject& root) {
    for (const char* package : {"14-species", "17-tanks"})
        Instantiate(*World::Now().Content().Load<SceneObject>(std::string("templates/engine/") + package),
                    &root.Transform());
}

TEST(Preview, ShowsEachSpeciesBeforeOneComesAgain) {
    EngineStage stage({.TankMaker = false}, &AddTankAndSpecies);
    PreviewAquarium& preview = *World::Now().FindFirst<PreviewAquarium>(true);
    const size_t objects = World::Now().FindAll<platform::Transform>(true).size();
    int told = 0;
    std::set<const FishData*> first, second;
    for (int showing = 0; showing < 8; ++showing) {
        preview.Show([&] { ++told; });
        stage.Run(PreviewAquarium::FishCount + 2);
        // A second `Show` must add no fish, but must still call back. Two calls in each of eight
        // showings make the 16 that `told` must reach; the last `Show` below passes no callback.
        preview.Show([&] { ++told; }); // it is shown already
        ASSERT_EQ(preview.creatures().size(), static_cast<size_t>(PreviewAquarium::FishCount));
        std::set<const FishData*>& seen = showing < 4 ? first : second;
        for (const ICreature* fish : preview.creatures()) {
            seen.insert(dynamic_cast<const IFish&>(*fish).fishData());
            EXPECT_TRUE(preview.IsPositionInside(fish->centerPosition()));
        }
        // A showing has fish of one species, and another one each time within a round of four.
        // Showing 5 fills `second`, where 5 % 4 + 1 = 2 species are expected. Mixed species would
        // make the set too large, an early repeat too small.
        EXPECT_EQ(seen.size(), static_cast<size_t>(showing % 4 + 1));
        preview.Hide();
        preview.Hide();
        stage.Run(2);
        EXPECT_TRUE(preview.creatures().empty());
        EXPECT_TRUE(preview.borderColliders().empty());
        EXPECT_FALSE(preview.isShown());
    }
    preview.Show();
    stage.Run(2); // the player leaves the menu before all fish are made
    preview.Hide();
    stage.Run(4);
    EXPECT_TRUE(preview.creatures().empty());
    EXPECT_EQ(told, 16);
    EXPECT_LE(World::Now().FindAll<platform::Transform>(true).size(), objects + 1); // its walls' empty object stays
}

// The place of the last dive stays loaded behind the menu. The walls around the open sea are the largest.
TEST(Preview, FishHaveRoomWhileTheOpenSeaIsLoaded) {
    EngineStage stage({.TankMaker = false}, &AddTankAndSpecies);
    const HabitatData sea = Single<HabitatLibrary>()->GetHabitatData(HabitatType::Deep_Ocean, -1);
    Habitat::Create(sea.definition, nullptr, 1, HabitatState::Default, HabitatMission::None);
    PreviewAquarium& preview = *World::Now().FindFirst<PreviewAquarium>(true);
    preview.Show();
    const Vector3 noRoom = preview.Transform().Position();
    // The preview's own position is taken as the sign that no free place was found.
    EXPECT_NE(preview.GetRandomPositionAndRotation({{}, {5, 3, 1}}).position, noRoom);
}

// Counts the frames that are drawn while the menu is open.
struct MenuFrames : platform::Component, CameraListener {
    int Drawn = 0;
    PreviewAquarium* Opened = nullptr;
    void OnLateFrame() override {
        // `Show` is repeated in each late frame while `Opened` is set, so it must bear being
        // called for a menu that is already open.
        if (Opened) Opened->Show();
    }
    void OnBeforeRender(Camera&) override { ++Drawn; }
};

// The picture behind the fish is loaded when the menu opens, which happens late in a frame, and again if the menu was
// closed for long. Meanwhile, the player must not see the menu in front of nothing.
TEST(Preview, NoFrameIsDrawnBeforeThePictureIsLoaded) {
    EngineStage stage({.TankMaker = false}, &AddTankAndSpecies);
    PreviewAquarium& preview = *World::Now().FindFirst<PreviewAquarium>(true);
    const Camera& view = World::Now().FindFirst<PreviewAquariumCamera>(true)->myCamera();
    SceneObject& camera = Create("Camera of the scene");
    camera.Add<Camera>();
    MenuFrames& scene = camera.Add<MenuFrames>();
    // First the menu opens after a single frame, then after 1800 frames, which is the long pause
    // that makes the picture load again.
    for (const int framesBetween : {1, 30 * 60}) {
        stage.Run(framesBetween);
        scene.Opened = &preview;
        const int before = scene.Drawn;
        for (int frame = 0; frame < 4; ++frame) {
            stage.Run();
            // Either the preview's camera is on, or the scene's camera has drawn nothing since the
            // menu opened. Both count as correct, because the number of frames that loading takes
            // isn't fixed.
            EXPECT_TRUE(view.Enabled() || scene.Drawn == before) << frame;
        }
        EXPECT_GT(scene.Drawn, before);
        scene.Opened = nullptr;
        preview.Hide();
    }
}

// Players must not wait for the menu's buttons until a slow disk has the picture.
TEST(Preview, TheMenuAppearsWithoutAPictureThatIsLate) {
    // With a single loading thread, the job that waits for `read` holds up the picture too, for as
    // long as the test wants.
    EngineStage stage({.TankMaker = false, .LoadThreads = 1}, &AddTankAndSpecies);
    std::promise<void> read;
    RunOnLoadingThread([&read] { read.get_future().wait(); });
    SceneObject& camera = Create("Camera of the scene");
    camera.Add<Camera>();
    MenuFrames& scene = camera.Add<MenuFrames>();
    stage.Run();
    scene.Opened = World::Now().FindFirst<PreviewAquarium>(true);
    const int before = scene.Drawn;
    stage.Run(200);
    // The menu holds drawing back for more than 200 frames, but gives up before 300 and appears
    // without its picture.
    EXPECT_EQ(scene.Drawn, before);
    stage.Run(100);
    EXPECT_GT(scene.Drawn, before);
    read.set_value();
    const Camera& view = World::Now().FindFirst<PreviewAquariumCamera>(true)->myCamera();
    // Loading goes on in another thread, in real time, so frames alone may pass too fast. The loop
    // sleeps between them and ends as soon as the picture is there, or after at least five
    // seconds.
    for (int i = 0; i < 5000 && !view.Enabled(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        stage.Run();
    }
    EXPECT_TRUE(view.Enabled());
}

TEST(Preview, LeavesTheLightOfTheShownTank) {
    EngineStage stage({.TankMaker = false}, [](SceneObject& root) {
        Instantiate(*World::Now().Content().Load<SceneObject>("templates/engine/17-tanks"), &root.Transform());
    });
    PreviewAquariumCamera& view = *World::Now().FindFirst<PreviewAquariumCamera>(true);
    stage.Shc->CAUSTICS.SetOn(true);
    Globals::Set("_WaterLevel", 17.0f);
    // The two calls enclose the drawing of the preview by hand, without a frame. The caustics must
    // be off in between, and both settings must be back afterwards.
    view.OnBeforeRender(view.myCamera());
    EXPECT_FALSE(stage.Shc->CAUSTICS.On());
    view.OnAfterRender(view.myCamera());
    EXPECT_TRUE(stage.Shc->CAUSTICS.On());
    EXPECT_EQ(std::get<float>(*Globals::Find("_WaterLevel")), 17);
}

TEST(Preview, StandsInItsPlaceWhateverShapeTheWindowGets) {
    EngineStage stage({.TankMaker = false}, &AddTankAndSpecies);
    PreviewAquarium& preview = *World::Now().FindFirst<PreviewAquarium>(true);
    Camera& view = World::Now().FindFirst<PreviewAquariumCamera>(true)->myCamera();
    preview.Show();
    for (const float aspect : {1.78f, 0.5f, 3.0f, 1.0f}) {
        view.SetAspect(aspect);
        stage.Run(1);
        // The canvas is at least 540 units high and at least 960 wide. At aspect 0.5 it is 960 /
        // 0.5 = 1920 high, so the tank belongs at 351 / 1920 = 0.183; at 3.0 the height stays 540,
        // which gives 0.65.
        const float units = std::max(540.0f, 960 / aspect); // height of the menu's canvas, in its units
        EXPECT_NEAR(view.WorldToViewport(preview.Transform().Position()).y, 351 / units, 0.001f) << aspect;
    }
}
