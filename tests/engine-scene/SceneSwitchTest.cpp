/*
 * Plays short scripts of requests against the scene switch and checks what ends up on display and
 * which recorded twins were told that their turn is over. Requests with no F between them follow
 * each other while the earlier one still waits; frames in between let it be built first. The
 * single tests below cover a twin that ends early, a mini game that fails to build, the manager's
 * readiness and clock, and display options after an exception. Each test builds its own stage, so
 * no state passes between them.
 */
#include "engine/minigame/MiniGameFishEater.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/SceneStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <map>
#include <stdexcept>
#include <string_view>

namespace Shoalcore {
namespace {

// The exception from GetBounds makes the building of this tank fail. The switch must survive it
// and still report the end to the twin.
struct BrokenAquarium : tests::RecordedAquarium {
    platform::Box GetBounds() const override { throw std::runtime_error("no bounds"); }
};

// Each letter is a request for something to show: T and U are tanks, B is a tank that can't be built, H a habitat, M a
// mini game, - nothing. F runs a frame, and L lets the shown tank go on loading.
struct SwitchCase {
    const char* requests;
    char shown; // T, U, H, M or -
};

class SceneSwitchTest : public testing::TestWithParam<SwitchCase> {};

TEST_P(SceneSwitchTest, ShowsTheLastRequestAndEndsAllOthers) {
    tests::RecordingLog log;
    // The twins are declared before the stage and so destroyed after it: the pointers given to the
    // switch stay valid while the stage is torn down.
    tests::RecordedAquarium first, second;
    BrokenAquarium broken;
    tests::RecordedHabitat habitat;
    tests::RecordedMiniGame game;
    tests::SceneStage stage;
    SceneSwitch& scenes = stage.Manager().Scenes();
    LoadTicket loading;
    std::string asked;
    const auto ask = [&](IConnectorAquarium* tank) { scenes.SetAquariumOrHabitat(tank); };
    for (const char step : std::string_view(GetParam().requests)) {
        switch (step) {
        case 'T': ask(&first); break;
        case 'U': ask(&second); break;
        case 'B': ask(&broken); break;
        case 'H': scenes.SetAquariumOrHabitat(static_cast<IConnectorHabitat*>(&habitat)); break;
        case 'M': scenes.SetMiniGame(&game); break;
        case '-': scenes.SetAquariumOrHabitat(nullptr); break;
        // Needs a shown tank, since the pointer isn't checked; the cases put FF before L for that.
        // The ticket goes into a variable outside the loop, so the tank is still loading when the
        // next request arrives.
        case 'L': loading = stage.Manager().currentAquarium()->Loads().Begin(); break;
        default: stage.Run(); continue;
        }
        asked += step;
    }
    stage.Run(3);

    const IAquarium* shown = stage.Manager().currentAquarium();
    const char wanted = GetParam().shown;
    EXPECT_EQ(shown != nullptr, wanted == 'T' || wanted == 'U' || wanted == 'H');
    if (shown) {
        EXPECT_EQ(shown->Kind() == AquariumKind::Habitat, wanted == 'H');
        // A habitat has no tank twin, hence the null. M and - have no entry, so at() throws if
        // something is shown in those cases.
        const std::map<char, IConnectorAquarium*> twins{{'T', &first}, {'U', &second}, {'H', nullptr}};
        EXPECT_EQ(shown->gfxAquarium(), twins.at(wanted));
    }
    // The last recorded call tells whether a game is on display. In MFFH, SetCurrentGame must no
    // longer be the last one.
    EXPECT_EQ(stage.MiniGames->Calls.back() == "SetCurrentGame", wanted == 'M');

    // The place that stays shown reports itself when it has loaded. For all others that still waited or loaded, the
    // scene switch must have reported the end.
    const auto told = [&](const tests::CallRecorder& twin, char name, const char* call) {
        // B is never wanted and M never counts as staying, so both expect one report whenever they
        // were asked for, even a game that remains on display.
        const bool asks = asked.find(name) != asked.npos, stays = wanted == name && name != 'M';
        const std::string_view all = GetParam().requests;
        const size_t at = all.find(name);
        // Two frames count as enough to load, unless L follows. In TFFU, T is followed by FF and
        // then U, so it was whole and expects 0 reports; in TFFLU the letter after FF is L, so T
        // expects 1. Asks must be tested first, since for an absent name at + 1 would wrap to 0.
        const bool wasWhole =
            asks && !stays && name != 'M' && name != 'B' && all.substr(at + 1).starts_with("FF") && all[at + 3] != 'L';
        EXPECT_EQ(twin.Count(call), asks && !stays && !wasWhole ? 1 : 0) << name;
    };
    told(first, 'T', "LoadingDidFinish");
    told(second, 'U', "LoadingDidFinish");
    told(broken, 'B', "LoadingDidFinish");
    told(habitat, 'H', "GenerationDidFinish");
    told(game, 'M', "GenerationDidFinish");
}

// The names use the index because test names can't contain a character such as the - of the
// requests.
INSTANTIATE_TEST_SUITE_P(All, SceneSwitchTest,
                         testing::Values(SwitchCase{"T", 'T'}, SwitchCase{"TU", 'U'}, SwitchCase{"TFFU", 'U'},
                                         SwitchCase{"TFFLU", 'U'}, SwitchCase{"TH", 'H'}, SwitchCase{"HT", 'T'},
                                         SwitchCase{"TM", 'M'}, SwitchCase{"MT", 'T'}, SwitchCase{"T-", '-'},
                                         SwitchCase{"B", '-'}, SwitchCase{"BFFT", 'T'}, SwitchCase{"BT", 'T'},
                                         SwitchCase{"MH-T", 'T'}, SwitchCase{"TUH", 'H'}, SwitchCase{"HFFT", 'T'},
                                         SwitchCase{"TFFM", 'M'}, SwitchCase{"MFFH", 'H'}, SwitchCase{"HFFLT", 'T'},
                                         SwitchCase{"THFF-", '-'}, SwitchCase{"BFFMFFU", 'U'}),
                         [](const auto& info) { return "Case" + std::to_string(info.index); });

TEST(SceneSwitch, ForgetsATwinThatEndsWhileItWaits) {
    tests::SceneStage stage;
    auto twin = std::make_unique<tests::RecordedAquarium>();
    IConnectorAquarium* asked = twin.get();
    stage.Manager().Scenes().SetAquariumOrHabitat(asked);
    // Must come before the twin is destroyed, or the waiting request would point to a dead object
    // in the frames below.
    stage.Manager().Scenes().Forget(asked);
    twin.reset();
    stage.Run(3);
    EXPECT_EQ(stage.Manager().currentAquarium(), nullptr);
}

// Otherwise the loading circle would wait for the rest of it.
TEST(SceneSwitch, DestroysAMiniGameOfWhichOnlyAPartWasBuilt) {
    tests::RecordingLog log;
    tests::RecordedMiniGame twin;
    tests::SceneStage stage;
    // Set before the request, so that the very first attempt to build fails.
    stage.MiniGames->FailsToBuild = true;
    stage.Manager().Scenes().SetMiniGame(&twin);
    stage.Run(3);
    EXPECT_EQ(stage.MiniGames->Calls.back(), "DestroyMiniGame");
    EXPECT_EQ(twin.Count("GenerationDidFinish"), 1);
}

// The background of the mini game loads after the game itself.
TEST(AquariumManager, AMiniGameIsReadyToBeSeenOnceItHasLoaded) {
    tests::SceneStage stage;
    tests::RecordedMiniGame twin;
    stage.Manager().Scenes().SetMiniGame(&twin);
    stage.Run(2);
    stage.MiniGames->Game = &platform::Create("Game").Add<QVMinGame::MiniGameFishEater>();
    for (const bool isLoaded : {false, true}) {
        stage.MiniGames->Loaded = isLoaded;
        EXPECT_EQ(stage.Manager().IsReadyToBeSeen(), isLoaded);
    }
}

TEST(AquariumManager, TimeStandsStillInAPauseAndWithoutATank) {
    tests::SceneStage stage;
    AquariumManager& manager = stage.Manager();
    stage.Run(10);
    const float before = manager.gameTime();
    // Makes sure that the clock ran at all; otherwise the comparisons below would also hold for a
    // clock stuck at zero.
    EXPECT_GT(before, 0.1f);
    manager.SetPauseSimulation(true);
    stage.Run(5);
    EXPECT_EQ(manager.gameTime(), before);
    // The pause ends before the tank goes, so the second check depends on the missing tank alone.
    // No frame runs in between, so the time saved above still applies.
    manager.SetPauseSimulation(false);
    manager.Scenes().SetAquariumOrHabitat(nullptr);
    stage.Run(5);
    EXPECT_EQ(manager.gameTime(), before);
}

TEST(DisplayOptions, GoBackAfterAFailingScreenshot) {
    tests::SceneStage stage;
    DisplayOptions& options = stage.Manager().Options();
    options.Change({.AOEnabled = false, .ScaleDownMode = true, .ShadowOption = ShadowOption::ShadowOptionNormal});
    const DisplayValues chosen = options.Values();
    try {
        // Its destructor must put the chosen values back. The exception leaves the block early, so
        // this happens while the stack unwinds, not at a normal end of scope.
        const DisplayOptions::ScreenshotSet best(options);
        EXPECT_TRUE(options.Values().AOEnabled);
        EXPECT_FALSE(options.Values().ScaleDownMode);
        throw std::runtime_error("no memory");
    } catch (const std::runtime_error&) {
    }
    EXPECT_EQ(options.Values(), chosen);
    options.Set(&DisplayValues::InteractiveWaterEnabled, true);
    EXPECT_FALSE(options.Values().InteractiveWaterEnabled) << "this device computes nothing";
}

} // namespace
} // namespace Shoalcore
