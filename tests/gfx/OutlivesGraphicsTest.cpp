// A career outlives its graphics, and its tanks the change of games.

#include "contracts/items/Food.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/managers/GameUIModes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "core/persistence/SaveResults.h"
#include "core/persistence/files/File.h"
#include "core/ui/IUIContext.h"
#include "engine/contract/IAquarium.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/modes/GameRealRecord.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/containers/GfxAquarium.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/GfxStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <set>
#include <vector>

namespace {

using namespace kt7;

AquariumCreationData Furnished(GameReal& game) {
    AquariumCreationData data = tests::NewTankData(game);
    data.Creatures.assign(3, tests::CreatureData(game, "WhiteCloudMinnow"));
    data.Decorations.resize(2);
    for (auto& decoration : data.Decorations)
        decoration.Prototype = game.GfxPrototype().GetAvailableDecorationPrototypes().front()->Identifier();
    return data;
}

GfxAquarium& TwinOf(Aquarium& tank) { return dynamic_cast<GfxAquarium&>(*tank.GfxOnlyUseIfReallyNeeded()); }

// Whatever the player does: the first call of each kind into the scene fails, then it works again.
TEST(OutlivesGraphicsTest, EachCallIntoTheSceneThrowsOnce) {
    const tests::RecordingLog log;
    std::set<std::string> failed;
    tests::GfxStage stage({.OnSceneCall = [&](const std::string& call) {
        if (failed.insert(call).second) throw std::runtime_error("no " + call);
    }});
    for (int run = 0; run < 2; ++run) {
        GameReal& game = stage.Game();
        if (run == 0)
            for (int i = 0; i < 2; ++i) tests::OwnTank(game, Furnished(game));
        ASSERT_EQ(game.Aquariums().Count(), 2);
        IGameSessionManagerIUIData& ui = stage.Career().UIContext().SessionManager()->UIData();
        Aquarium& tank = *game.Aquariums().TheItems()[0];
        // As the UI does: what fails is told, and the player tries again.
        const auto twice = [&](const std::function<void()>& act) {
            for (int i = 0; i < 2; ++i) {
                Guarded("an act of the player", act);
                stage.Play(0.2, 20);
            }
        };
        for (const auto& visited :
             std::vector(game.Aquariums().TheItems().begin(), game.Aquariums().TheItems().end())) {
            visited->WorkOnContainer();
            ASSERT_TRUE(stage.PlayUntilShown());
        }
        twice([&] { tank.WorkOnContainer(); });
        ASSERT_TRUE(stage.PlayUntilShown());
        for (const GameUIModes mode :
             {GameUIModes::AquariumEditDeco, GameUIModes::AquariumFeed, GameUIModes::AquariumView})
            twice([&] { ui.UIMode().Request(mode); });
        twice([&] { ui.GfxDisplayMode().Request(GameGfxDisplayModes::TwoD, true); });
        twice([&] { ui.LightingMode().Request(GameLightingModes::NightMode, true); });
        twice([&] { static_cast<void>(tank.PlaceFood({FoodFoodTypes::Level0}, {})); });
        twice([&] { static_cast<void>(tank.PlaceKnock({})); });
        twice([&] { static_cast<void>(tank.GetCreature({})); });
        twice([&] { static_cast<void>(tank.GetDecoration({})); });
        const platform::Rect screen{0, 0, 100, 100};
        TwoDownMovementInfoWithDelta fingers;
        fingers.ScreenPositionCenterNowChangedSinceLastCall = {5, 5};
        fingers.ScreenPositionDistanceNowChangedSinceLastCall = 5;
        twice([&] { tank.Rotate(RotateSpecificationTwoPointersDown(screen, fingers)); });
        twice([&] { tank.Zoom(ZoomSpecificationTwoPointersDown(screen, fingers)); });
        twice([&] { tank.Move(MoveSpecificationOnePointerDown(screen, OneDownMovementInfoWithDelta{})); });
        ASSERT_EQ(game.SaveLocally().Value(), SaveResults::Okay);
        stage.Career().Restart();
    }
    EXPECT_GT(failed.size(), 15u) << testing::PrintToString(failed);
    EXPECT_TRUE(log.Has("no Show"));
    ASSERT_EQ(stage.Game().Aquariums().Count(), 2);
    for (const auto& tank : stage.Game().Aquariums().TheItems()) {
        EXPECT_EQ(tank->Creatures().Count(), 3);
        EXPECT_EQ(tank->Decorations().Count(), 2);
    }
}

// A copy of the game is built beside the played one, refused, taken over and taken back.
TEST(OutlivesGraphicsTest, ACopyOfTheGameTakesOverAndGivesBack) {
    tests::GfxStage stage;
    tests::OwnTank(stage.Game(), Furnished(stage.Game()));
    const auto visit = [&] {
        Aquarium& tank = *stage.Game().Aquariums().TheItems()[0];
        tank.WorkOnContainer();
        EXPECT_TRUE(stage.PlayUntilShown());
        Shoalcore::IAquarium* const shown = TwinOf(tank).Tank();
        EXPECT_TRUE(shown);
        EXPECT_EQ(shown, stage.Scene().Current());
        EXPECT_EQ(shown ? shown->creatures().size() : 0, 3u);
    };
    visit();
    const Shoalcore::IAquarium* const before = stage.Scene().Current();
    const std::string picture = TwinOf(*stage.Game().Aquariums().TheItems()[0]).ThumbnailIdentifier().Id();
    stage.Pictures().Files = {picture};
    const auto copy = [&] {
        return GameRealCreationParameters::CreateFromGame(stage.Game()).Create(stage.Career().Context(), File::None);
    };

    static_cast<void>(copy()); // refused
    stage.Play(2, 20);
    EXPECT_EQ(stage.Scene().Current(), before);
    EXPECT_TRUE(stage.Connection().Played());
    for (int i = 0; i < 2; ++i) {
        copy()->TakeOverAsMainGame(stage.Game(), true, false);
        stage.Play(3, 20); // the former one ends
        EXPECT_EQ(stage.Pictures().Files, std::set<std::string>{picture});
        EXPECT_TRUE(stage.Connection().Played());
        visit();
        EXPECT_EQ(TwinOf(*stage.Game().Aquariums().TheItems()[0]).ThumbnailIdentifier().Id(), picture);
    }
}

} // namespace
