/*
 * Runs the eating game on an engine stage with a recording player, and moves fish into mouths
 * instead of waiting for chance meetings. The fixture builds the manager, camera and game once,
 * and Start then begins a round at a given difficulty, also over a round that is still running.
 * The tests check that fish stay in play or pooled, that a round may end inside its own reports,
 * and that restarts leave no objects. Two tests without the fixture cover the backdrop's layout
 * and the formulas for motion and difficulty.
 */
#include "engine/minigame/MiniGameFishEater.h"

#include "engine/contract/animals/IFish.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/fish/FishMaker.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/minigame/FishEaterConfig.h"
#include "engine/minigame/MgBackgroundLayer.h"
#include "engine/minigame/MiniGameManager.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/Scene.h"
#include "support/engine/EngineStage.h"
#include "support/engine/PlainFish.h"

#include <gtest/gtest.h>

#include <functional>

namespace QVMinGame {
namespace {

using namespace platform;

// Returns the same plain fish for every name.
class AnySpecies : public Component, public virtual Shoalcore::IFishLibrary {
public:
    std::shared_ptr<Shoalcore::FishData> GetFishData(std::string_view) override { return species_; }

private:
    // One FishData is made per library and shared, so a change to it would show in all fish made
    // from it.
    std::shared_ptr<Shoalcore::FishData> species_ = Shoalcore::PlainFish();
};

// Counts the game's reports and then passes them on. OnReport comes last in each method, so a
// callback that ends the game already finds the new count, and nothing runs here after it.
class Player : public tests::RecordedMiniGame {
public:
    // May stay empty. It is tested before each call because calling an empty std::function throws.
    std::function<void()> OnReport;

    void FishEaten() override {
        ++Eaten;
        if (OnReport) OnReport();
    }
    void PlayerDestroyedByHunter() override {
        ++Caught;
        if (OnReport) OnReport();
    }
    int Eaten = 0, Caught = 0;
};

// The mini game in which fish eat smaller ones, without its backdrop. Its fish are balls, unless `realFish` is set.
struct FishEaterTest : testing::Test {
    explicit FishEaterTest(bool realFish = false) : realFish(realFish) {}
    // Sets the difficulty before the game is handed over, so that the round starts with it. A new
    // round must be loaded but paused, which is why the pause is lifted last.
    MiniGameFishEater& Start(float difficulty) {
        player.Hardness = difficulty;
        manager->SetCurrentGame(&player);
        EXPECT_EQ(player.Game, game);
        EXPECT_TRUE(game->IsPaused() && game->IsLoaded());
        game->PauseGame(false);
        return *game;
    }
    // Puts a small fish into the mouth of `eater`.
    void Feed(FishEaterCreature& eater) {
        // Needs at least one fish in play, as front() of an empty list is undefined. The steps
        // afterwards let the move and the meal take effect.
        game->activeNpcFish().front()->fish()->MovePosition(eater.mouthPosition());
        stage.Run(3);
    }
    // Counts the stage's whole tree, but of the active scene only the root objects, not their
    // children.
    size_t Objects() { return stage.Root->Tree().size() + stage.World().ActiveScene().Roots().size(); }

    // Members are initialised in the order of their declaration, so these must stay above `stage`.
    // Its callback reads realFish and sets manager and game, whose nullptr initialisers would
    // otherwise wipe the pointers again. The stage is also destroyed first, while the player still
    // exists.
    const bool realFish;
    Player player;
    MiniGameManager* manager = nullptr;
    MiniGameFishEater* game = nullptr;
    // The stage leaves out its own fish maker when real fish are wanted, and the callback then
    // adds the engine's FishMaker instead.
    tests::EngineStage stage{{.FishMaker = !realFish, .MiniGames = false}, [this](SceneObject& root) {
                                 if (realFish) root.Add<Shoalcore::FishMaker>();
                                 root.Add<AnySpecies>();
                                 manager = &root.Add<MiniGameManager>();
                                 SceneObject& eater = Create("FishEater", &root.Transform());
                                 SceneObject& eye = Create("Eye", &eater.Transform());
                                 eye.Transform().SetLocalPosition({0, 0, -50});
                                 eye.Add<Camera>(
                                     [](Camera& camera) { camera.SetFieldOfView(50), camera.SetAspect(1.6f); });
                                 game = &eater.Add<MiniGameFishEater>([](MiniGameFishEater& made) {
                                     made.playerFishData = made.hunterFishData = {"one"};
                                     made.foodFishData = {"a", "b", "c", "d"};
                                 });
                             }};
};

TEST_F(FishEaterTest, EachFishIsInPlayOrInItsPool) {
    int former = 1000;
    for (const float difficulty : {0.0f, 1.0f, 2.5f, 3.0f, 12.0f}) {
        Start(difficulty);
        // Six more fish exist than may be in play, so 10 allowed would mean 16 in all. If none are
        // allowed, none are made.
        const int most = game->MaxFoodNpcCount(), all = most == 0 ? 0 : most + 3 * 2;
        EXPECT_LT(most, former) << difficulty;
        // The limit must fall with each difficulty until it is 0. Keeping at least 1 here lets a
        // second 0 pass, since 0 < 1.
        former = std::max(most, 1);
        for (int step = 0; step < 40; ++step) {
            player.Move = step % 2 ? Vector2(0, 1) : Vector2(1, 0);
            stage.Run(5);
            if (game->IsPaused()) game->PauseGame(false); // the player was caught
            const int active = static_cast<int>(game->activeNpcFish().size());
            ASSERT_LE(active, most);
            ASSERT_EQ(active + game->PooledCount(), all) << difficulty;
        }
    }
}

TEST_F(FishEaterTest, TheGameMayEndWithinItsReports) {
    // Ends the round from within the report, while the game's own code is still on the call stack.
    player.OnReport = [this] { manager->DestroyMiniGame(); };
    Start(0);
    Feed(*game->player());
    EXPECT_EQ(player.Eaten, 1);
    EXPECT_FALSE(player.Game);

    // The same game component is started again, so DestroyMiniGame has to leave it usable.
    Start(0);
    // The hunter is put at the player's mouth by hand, as at difficulty 0 its interval is 90.
    game->hunter()->SetUsed(game->player()->mouthPosition(), 1);
    stage.Run(3);
    EXPECT_EQ(player.Caught, 1);
    EXPECT_FALSE(player.Game);
    EXPECT_FALSE(manager->currentGame());
}

TEST_F(FishEaterTest, AnEatenFishVanishesAndComesBackElsewhere) {
    Start(0);
    const int active = static_cast<int>(game->activeNpcFish().size());
    // Taken before the meal. Nothing runs in between, so this is the very fish that Feed moves.
    FishEaterCreature* const food = game->activeNpcFish().front();
    Feed(*game->player());
    EXPECT_TRUE(food->IsFadingOut());
    EXPECT_EQ(food->EscapingFrom(), game->player());
    game->EatCreature(*food->fish(), *game->player()); // a fish can't be eaten twice
    EXPECT_EQ(player.Eaten, 1);
    stage.Run(15);
    EXPECT_FALSE(food->IsFadingOut());
    EXPECT_EQ(static_cast<int>(game->activeNpcFish().size()), active);
}

struct RealFishEaterTest : FishEaterTest {
    RealFishEaterTest() : FishEaterTest(true) {}
};

TEST_F(RealFishEaterTest, TheHunterStaysOnceItHasComeIn) {
    Start(1.1f); // so difficult that the hunter comes every second
    // Waits at most 120 frames. The assertion after it tells a hunter that never came from one
    // that left again.
    for (int frame = 0; frame < 120 && !game->hunter()->IsUsed(); ++frame) stage.Run();
    ASSERT_TRUE(game->hunter()->IsUsed());
    stage.Run(30);
    EXPECT_TRUE(game->hunter()->IsUsed());
}

TEST_F(FishEaterTest, RestartsLeaveNothingBehind) {
    Start(1);
    manager->DestroyMiniGame();
    stage.Run(2);
    // The baseline is taken after one full round, so that things made once and then kept don't
    // count as left behind. The steps before it let pending removals finish.
    const size_t before = Objects();
    // Each start replaces a running round, without DestroyMiniGame in between.
    for (int i = 0; i < 100; ++i) Start(1);
    manager->DestroyMiniGame();
    stage.Run(2);
    EXPECT_EQ(Objects(), before);
    EXPECT_TRUE(stage.Manager->Called("ApplyOptions"));
}

TEST(FishEaterWall, StandsTheSameWheneverItIsSeenAgain) {
    Camera* eye = nullptr;
    tests::EngineStage stage{{.ItemMaker = false}, [&](SceneObject& root) {
                                 root.Add<Shoalcore::DecorationLibrary>();
                                 SceneObject& at = Create("Eye", &root.Transform());
                                 at.Transform().SetLocalPosition({0, 0, -50});
                                 eye = &at.Add<Camera>(
                                     [](Camera& camera) { camera.SetFieldOfView(50), camera.SetAspect(1.6f); });
                             }};
    const auto* const roots = World::Now().Content().Find<MgBackgroundData>("Roots");
    ASSERT_TRUE(roots);
    MgBackgroundLayer wall(*eye, *roots);
    for (int frame = 0; frame < 600 && !wall.IsLoaded(); ++frame) stage.Run();
    ASSERT_TRUE(wall.IsLoaded());
    ASSERT_EQ(wall.MeshCount(), roots->decoInfo.size());

    // Returns copies of all places, so that an earlier result can be compared after the camera has
    // moved on.
    const auto seenFrom = [&](float x) {
        eye->Transform().SetLocalPosition({x, 0, -50});
        wall.DrawBackground();
        std::vector<std::vector<Matrix4>> places;
        for (size_t mesh = 0; mesh < wall.MeshCount(); ++mesh) places.push_back(wall.PlacesOf(mesh));
        return places;
    };
    const auto first = seenFrom(0);
    // The move must change the places, or the next check would prove nothing. That check is exact,
    // so places must follow from the camera's position and not from the way it took.
    EXPECT_NE(seenFrom(500), first);
    EXPECT_EQ(seenFrom(0), first);
}

TEST(FishEaterMotion, FoodWandersAsideAndHarderStagesAreHarder) {
    for (float time = 0; time < 200; time += 1.7f) {
        const Vector3 way = FishEaterCreature::GetSmoothRandomDirection(time, 0.1f, 0.6f, 7);
        EXPECT_NEAR(way.Length(), 1, 1e-4f);
        // The y of a unit vector is the sine of its slope, so the way rises or sinks by about 54
        // degrees at most, with y within 0.81.
        EXPECT_LE(std::fabs(way.y), std::sin(54.1f * ToRadians));
    }
    EXPECT_FLOAT_EQ(FishEaterConfig::HunterInterval(0), 90);
    EXPECT_FLOAT_EQ(FishEaterConfig::HunterInterval(1.1f), 1);
    // The middle value 0.5 stays as it is, while lower values are pressed towards 0: 0.3 ends up
    // below 0.01.
    EXPECT_FLOAT_EQ(MiniGameFishEater::PowerBias(0.5f, 8), 0.5f);
    EXPECT_LT(MiniGameFishEater::PowerBias(0.3f, 8), 0.01f);
}

} // namespace
} // namespace QVMinGame
