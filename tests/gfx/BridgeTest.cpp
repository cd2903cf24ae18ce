/*
 * Checks how the game's logic and its graphics work together, with a staged game whose scene and
 * finger record what reaches them. Most tests change something on the side of the logic, such as a
 * setting, a level or a mode, let the stage run some frames, and then read the result from the
 * scene. The last tests turn to the catalogue of habitats and to the numbers for creatures that
 * the graphics side saves. Tests that look at a tank must first work on it and play until it is
 * shown, because there is no current scene before that.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/engine/EngineEvents.h"
#include "core/events/IEventManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/ui/IUIContext.h"
#include "engine/base/ShcManager.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/Creature.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "game/standins/UIStandIns.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxGameReal.h"
#include "platform/maths/Random.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/GfxStage.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <optional>
#include <utility>

namespace {

using namespace kt7;

// Uses a skin of the cache, as a fish does.
struct Skin : platform::Component {
    // The test for low memory fills this with the cache entry "skin". The use ends together with
    // the scene object that owns the component, which shows whether a reef has really been freed.
    Shoalcore::CacheUse<Shoalcore::TextureGroup> Use;
};

struct BridgeTest : testing::Test {
    // GoogleTest makes a new fixture for each test, so levels, options and recorded calls don't
    // carry over from one test to the next.
    tests::GfxStage stage;
};

// A second call replaces the connection, so that sounds aren't played twice.
TEST_F(BridgeTest, IsInjectedTwice) {
    // The same object is injected again. If the second call added a link instead of replacing the
    // first, each report below would be heard twice.
    IConnectionFromGfx& logic = *stage.Connection().ConnectionFromGfx();
    stage.Connection().InjectConnectionFromGfx(logic);
    // Drops what was played while the stage was set up, so that the list holds only the sounds of
    // the four reports.
    stage.Scene().Sounds.clear();
    stage.Connection().UI().ReportCoinsSpent(3);
    stage.Connection().UI().ReportCoinsEarned(3, true);
    stage.Connection().UI().ReportCoinsEarned(3, false);
    stage.Connection().UI().ReportSkillPointsEarned(1); // makes no sound
    using Sfx = Shoalcore::SfxType;
    // Four reports give three sounds. Earned coins sound as Peep or as Coins, depending on the
    // flag, and the order must be that of the calls.
    EXPECT_EQ(stage.Scene().Sounds, (std::vector{Sfx::Coins, Sfx::Peep, Sfx::Coins}));
}

TEST_F(BridgeTest, EachOptionReachesTheScene) {
    using enum GameGlobalSettingsSwitches;
    // Pairs each switch of the settings with the scene option that it controls. Three pairs have
    // different names on the two sides: DepthOfFieldAutoCamera, DynamicWaterSurface and
    // SubmergedSound.
    constexpr std::pair<GameGlobalSettingsSwitches, bool SceneOptions::*> options[] = {
        {Caustics, &SceneOptions::Caustics},
        {AntiAliasing, &SceneOptions::AntiAliasing},
        {Bloom, &SceneOptions::Bloom},
        {LensDirt, &SceneOptions::LensDirt},
        {FishFishCollisions, &SceneOptions::FishFishCollisions},
        {PlantPlantCollisions, &SceneOptions::PlantPlantCollisions},
        {PlantFishCollisions, &SceneOptions::PlantFishCollisions},
        {Downscaling, &SceneOptions::Downscaling},
        {ComplexMirror, &SceneOptions::ComplexMirror},
        {DepthOfFieldAutoCamera, &SceneOptions::DepthOfField},
        {AmbientOcclusion, &SceneOptions::AmbientOcclusion},
        {GodRays, &SceneOptions::GodRays},
        {DynamicWaterSurface, &SceneOptions::DynamicWater},
        {Sound, &SceneOptions::Sound},
        {SubmergedSound, &SceneOptions::UnderwaterSound},
        {BubbleSound, &SceneOptions::BubbleSound},
    };
    // The pass without a tank must come first, because the tank that the second pass opens stays
    // open. Options must reach the scene in both states.
    for (const bool inTank : {false, true}) {
        if (inTank) {
            tests::OwnTank(stage.Game()).WorkOnContainer();
            ASSERT_TRUE(stage.PlayUntilShown());
        }
        auto& settings = stage.Career().UIContext().GlobalSettingsManager()->GlobalSettings();
        // Each switch is set to off and then to on, so at least one of the two calls changes it,
        // whatever its value was before. All of them are on after the loop.
        for (const auto& [option, value] : options)
            for (const bool on : {false, true}) {
                settings.Switch(option).Set(on);
                EXPECT_EQ(stage.Scene().Options().*value, on) << static_cast<int>(option) << inTank;
            }
        for (const ShadowOptions shadows : platform::EnumValues<ShadowOptions>()) {
            settings.SetShadowOption(shadows);
            EXPECT_EQ(stage.Scene().Options().Shadows, shadows);
        }
    }
    const std::string on[] = {"on"};
    // Writes to the scene directly and not through the settings, so the settings keep the values
    // from the loop.
    stage.Scene().SetOptions({});
    EXPECT_TRUE(stage.Connection().ExecuteCommand("HalfRes", on));
    stage.Connection().ApplyOptions();
    EXPECT_TRUE(stage.Scene().Options().Downscaling) << "it lasts";
    stage.Career().Restart(); // a restart doesn't change the options
    EXPECT_TRUE(stage.Scene().Options().Caustics);
}

// The scene only handles a press that it wants in its first frame, if no window covers it and nothing else handles the
// press.
TEST_F(BridgeTest, WhoOwnsAPress) {
    using Answers = tests::StageFinger::Answers;
    // Handle tells whether the scene wants the press, Covered whether a window lies over it, and
    // Answer what the finger replies to a request. Requests and Owned are the expected results.
    const struct {
        bool Handle, Covered;
        Answers Answer;
        int Requests;
        bool Owned;
    } rows[] = {
        {true, false, Answers::Success, 1, true},
        {true, false, Answers::ErrorAlreadyHandledByUI, 1, false},
        {true, true, Answers::Success, 0, false},
        {false, false, Answers::Success, 0, false},
    };
    tests::OwnTank(stage.Game()).WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    const auto& engine = *platform::World::Now().FindFirst<Shoalcore::ConnectorManagerKT7>();
    for (const auto& row : rows) {
        // The scene and the finger are shared by all rows, so what the last row recorded has to be
        // cleared.
        stage.Scene().Calls.clear();
        stage.Scene().Handle = row.Handle;
        stage.Finger().Answer = row.Answer;
        stage.Finger().Requests = 0;
        stage.Cover(row.Covered);
        // A press of three frames, followed by two frames without a finger. It is longer than
        // needed so that a request in each frame, or a second release, would show up in the
        // counts.
        for (const bool down : {true, true, true, false, false}) {
            stage.Finger().At = down ? std::optional<platform::Vector2>({50, 80}) : std::nullopt;
            if (down) {
                stage.Scene().Handle = row.Handle || stage.Finger().Requests > 0;
                // The position is read before the frame runs, so it has to come straight from the
                // finger. The third coordinate is 0.
                EXPECT_EQ(engine.PointerPosition(), platform::Vector3(50, 80, 0));
            }
            stage.Frame();
        }
        // The window is closed only after the release, so in the covered row it lies over the
        // whole press.
        stage.Cover(false);
        EXPECT_EQ(stage.Finger().Requests, row.Requests);
        // Only an owner hears of the release, and just once, although the finger is away for two
        // frames. In the second row the scene asks for the press, is refused and so must not get
        // the release.
        EXPECT_EQ(std::ranges::count(stage.Scene().Calls, "handle up"), row.Owned ? 1 : 0);
    }
}

// On level 1, a player who edits his fish still sees the plants. From level 2 on, only the fish are shown over bare
// sand.
TEST_F(BridgeTest, FishAreShownAloneFromTheSecondLevelOn) {
    tests::OwnTank(stage.Game()).WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    auto& session = dynamic_cast<GameSessionManagerStandIn&>(*stage.Career().UIContext().SessionManager());
    session.Request(GameUIModes::AquariumEditCreatures);
    EXPECT_EQ(stage.Scene().Current()->Mode(), Shoalcore::AquariumMode::Playing);
    // Leaves the edit mode, so that the second request enters it anew on the higher level.
    session.Request(GameUIModes::AquariumView);
    // Raises the level by one, from 1 to 2.
    stage.Game().Payout({Currencies::LevelInternalOnly, 1}, true, true);
    session.Request(GameUIModes::AquariumEditCreatures);
    EXPECT_EQ(stage.Scene().Current()->Mode(), Shoalcore::AquariumMode::EditCreatures);
}

// The camera only follows a tapped fish from level 2 on, in the view from the side, and in a mode in which taps do
// nothing else.
TEST_F(BridgeTest, TheCameraFollowsATappedFish) {
    AquariumCreationData data = tests::NewTankData(stage.Game());
    // With a single fish in the tank, the first creature of the scene is certain to be the one
    // that is tapped.
    data.Creatures = {tests::CreatureData(stage.Game(), "WhiteCloudMinnow")};
    tests::OwnTank(stage.Game(), data).WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    auto& session = dynamic_cast<GameSessionManagerStandIn&>(*stage.Career().UIContext().SessionManager());
    // Taps the fish in the given mode and tells whether the camera follows it. A tap takes two
    // frames, one with the finger down and one without it. Followed is cleared first, so that the
    // result of an earlier tap doesn't count.
    const auto followsIn = [&](GameUIModes mode) {
        session.Request(mode);
        stage.Scene().Followed = nullptr;
        stage.Scene().UnderFinger = stage.Scene().Current()->creatures().front();
        stage.Finger().At = platform::Vector2(50, 50);
        stage.Frame();
        stage.Finger().At.reset();
        stage.Frame();
        return stage.Scene().Followed != nullptr;
    };
    session.Request(GameGfxDisplayModes::TwoD);
    // The three refusals each differ from the one success in a single condition: here the level,
    // then the mode, and finally the display.
    EXPECT_FALSE(followsIn(GameUIModes::AquariumView));
    stage.Game().Payout({Currencies::LevelInternalOnly, 1}, true, true);
    EXPECT_TRUE(followsIn(GameUIModes::AquariumView));
    EXPECT_FALSE(followsIn(GameUIModes::AquariumFeed));
    session.Request(GameGfxDisplayModes::ThreeD);
    EXPECT_FALSE(followsIn(GameUIModes::AquariumView));
}

// When the device is short of memory, a reef that the player has left for the menus is freed. It is built again, with
// the same fish, when he returns. A dive that is under way goes on.
TEST_F(BridgeTest, AReefIsGivenUpOnlyAfterTheDive) {
    Habitat& reef = *stage.Game().Habitats().TheItems()[0];
    auto& windows = dynamic_cast<ModalWindowManagerStandIn&>(*stage.Career().UIContext().ModalWindowManager());
    // The event is invoked with Now because the checks after it look at the result without playing
    // a frame first.
    const auto runShort = [this] {
        stage.Career().Managers().Get<IEventManager>()->Invoke(E_ENGINE_LOW_MEMORY_PRE, ExecutionModes::Now);
    };
    auto& manager = *Shoalcore::Single<Shoalcore::ShcManager>();
    reef.WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    // Remembered from before the first shortage, to compare with the fish after each return.
    const auto fish = reef.Creatures().ToArray();
    ASSERT_FALSE(fish.empty());
    // The list of creatures belongs to the dive, so the reef must survive it, while the main menu
    // gives the reef up. The surviving reef of the first pass is the one that the second pass
    // starts with.
    for (const ModalWindowTypes window : {ModalWindowTypes::CreaturesInHabitat, ModalWindowTypes::MainMenu}) {
        windows.Type = window;
        // Nothing covers the scene yet, so the reef must stay even when the type is already
        // MainMenu.
        runShort();
        ASSERT_TRUE(stage.Scene().Current()) << "he is diving";
        stage.Scene().Current()->sceneObject().Add<Skin>().Use =
            manager.GetTextures("skin", [] { return Shoalcore::TextureGroup(); });
        stage.Cover(true);
        runShort();
        // The textures have to be gone directly after the event, before another frame is played.
        // Both sides of the comparison are true for the main menu and false for the other window.
        EXPECT_EQ(manager.PrintTexCacheStats().find("skin") == std::string::npos, window == ModalWindowTypes::MainMenu);
        stage.Play(1);
        EXPECT_EQ(stage.Scene().Current() == nullptr, window == ModalWindowTypes::MainMenu);
        stage.Cover(false);
        // Uncovering the scene must start the building by itself, and only if the reef was given
        // up.
        EXPECT_EQ(stage.Career().IsBuilding(), window == ModalWindowTypes::MainMenu);
        ASSERT_TRUE(stage.PlayUntilShown());
        stage.Play(1); // fish enter one after the other
        EXPECT_EQ(stage.Scene().Current()->creatures().size(), fish.size());
        // The logic keeps its creatures while the scene is freed, so the array must hold the same
        // ones in the same order.
        EXPECT_EQ(reef.Creatures().ToArray(), fish);
    }
}

// Habitats before OceanDeep in the enumeration come with as many fish as they can hold without
// skills. OceanDeep and those after it have none, so the order of the enumeration matters here.
TEST_F(BridgeTest, EachShallowHabitatHasItsFish) {
    using Types = ILogicHabitatPrototypeHabitatTypes;
    IGfxGamePrototype& catalogue = stage.Game().GfxPrototype();
    for (const Types type : platform::EnumValues<Types>()) {
        IGfxHabitatPrototype& habitat = *catalogue.GetHabitatPrototype(type);
        const auto fish = habitat.GetDefaultCreaturePrototypes();
        if (type >= Types::OceanDeep) {
            EXPECT_TRUE(fish.empty()) << platform::EnumName(type);
            continue;
        }
        EXPECT_EQ(static_cast<int32_t>(fish.size()), habitat.OverallMaximumCreatureCountWithoutSkills())
            << platform::EnumName(type);
        EXPECT_FALSE(fish.empty()) << platform::EnumName(type);
        EXPECT_EQ(fish, habitat.GetDefaultCreaturePrototypes()); // the choice is the same each time
    }
}

// Pictures of creatures are found by their ids, so no id may be given twice.
TEST_F(BridgeTest, IdsGoOnAfterARestart) {
    // Fetches the graphics game anew for each call and doesn't keep a reference to it over the
    // restart.
    const auto next = [this] { return dynamic_cast<GfxGameReal&>(stage.Game().Gfx()).GetNewUId(); };
    const auto last = next();
    stage.Career().Restart();
    EXPECT_GT(next(), last);
}

// Damaged data of the graphics side must not end a career. Ids of creatures then continue at a random number, so that
// no creature gets another one's pictures.
TEST_F(BridgeTest, DamagedSavesGoOnWithNewNumbers) {
    GfxGameRealPrototype catalogue(stage.Connection());
    auto& played = dynamic_cast<GfxGamePrototype&>(stage.Game().GfxPrototype()).GfxParameters();
    auto& logic = dynamic_cast<ILogicGameReal&>(*played.LogicGame());
    // Builds a second graphics game from the given data, on the logic of the staged game. Each
    // call gives a new one, so numbers taken from one twin don't affect the next.
    const auto twinOf = [&](std::span<const uint8_t> data) {
        return std::make_unique<GfxGameReal>(catalogue, logic, data);
    };
    // Empty data stands for a new career and not for damage, so the numbers start at 0.
    const auto first = twinOf({});
    EXPECT_EQ(first->GetNewUId(), 0u);
    // Saved after number 0 has been given out, so a twin that loads this goes on with 1.
    const Bytes saved = first->GetGfxData();
    EXPECT_EQ(twinOf(saved)->GetGfxData(), saved);
    EXPECT_EQ(twinOf(saved)->GetNewUId(), 1u);
    // Cuts the data to its first 1 to 13 bytes. Length 0 is left out because it means a new
    // career. A number above 1000 shows that the count neither began again at 0 nor went on at 1.
    for (size_t length = 1; length < 14; ++length)
        EXPECT_GT(twinOf(std::span(saved).first(length))->GetNewUId(), 1000u) << length;

    // Starting from the same number in each run makes a failure repeatable, and the printed round
    // tells which change caused it.
    platform::Random chance(3);
    for (int i = 0; i < 300; ++i) {
        Bytes mutated = saved;
        // Replaces one byte at a random place. Many such changes still give readable data, so the
        // test only asks that the twin can be built and can save again.
        mutated[static_cast<size_t>(chance.Below(static_cast<int>(saved.size())))] =
            static_cast<uint8_t>(chance.Below(256));
        ASSERT_FALSE(twinOf(mutated)->GetGfxData().empty()) << i;
    }
}

} // namespace
