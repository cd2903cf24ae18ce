#include "contracts/items/MaturityStates.h"
#include "contracts/managers/GameUIModes.h"
#include "contracts/trade/TradeResults.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/ICreature.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/creatures/Creature.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/Decoration.h"
#include "game/modes/GameReal.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/containers/GfxAquarium.h"
#include "platform/maths/Random.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/GfxStage.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;

// Two tanks with some minnows and two decorations each.
struct TankTest : testing::Test {
    tests::GfxStage stage;
    GameReal& game = stage.Game();
    Aquarium& tank = tests::OwnTank(game, Furnished());
    Aquarium& other = tests::OwnTank(game, Furnished());

    AquariumCreationData Furnished() {
        AquariumCreationData data = tests::NewTankData(game);
        for (int i = 0; i < 3; ++i) data.Creatures.push_back(tests::CreatureData(game, "WhiteCloudMinnow"));
        data.Decorations.resize(2);
        for (auto& decoration : data.Decorations)
            decoration.Prototype = game.GfxPrototype().GetAvailableDecorationPrototypes().front()->Identifier();
        return data;
    }
    static GfxAquarium& TwinOf(Aquarium& aquarium) {
        return dynamic_cast<GfxAquarium&>(*aquarium.GfxOnlyUseIfReallyNeeded());
    }
    static Shoalcore::IAquarium* Shown(Aquarium& aquarium) { return TwinOf(aquarium).Tank(); }
    void Visit(Aquarium& aquarium) {
        aquarium.WorkOnContainer();
        ASSERT_TRUE(stage.PlayUntilShown());
        ASSERT_TRUE(Shown(aquarium));
    }
};

TEST_F(TankTest, ShowsWhatIsOwnedWhateverIsTraded) {
    Visit(tank);
    EXPECT_EQ(Shown(tank)->creatures().size(), 3u);
    game.Payout({Currencies::Coin, 1'000'000}, true, true);
    platform::Random chance(7);
    const auto minnow = game.Creatures().GetTheOnePrototype(Identifier("WhiteCloudMinnow"));
    for (int i = 0; i < 200; ++i) {
        Aquarium& where = chance.Below(3) > 0 ? tank : other;
        const int count = where.Creatures().Count();
        if (chance.Below(2) == 0)
            static_cast<void>(where.BuyCreatureViaPrototype(*minnow, MaturityStates::Juvenile, nullptr));
        else if (count > 0)
            static_cast<void>(
                where.SellCreature(where.Creatures().ToArray()[static_cast<size_t>(chance.Below(count))].get()));
        if (chance.Below(4) == 0) stage.Frame();
        if (chance.Below(25) == 0) (Shown(tank) ? other : tank).WorkOnContainer();
    }
    ASSERT_TRUE(stage.PlayUntilShown());
    stage.Play(2, 20); // decorations come one after the other
    Aquarium& shown = Shown(tank) ? tank : other;
    ASSERT_TRUE(Shown(shown));
    EXPECT_EQ(static_cast<int>(Shown(shown)->creatures().size()), shown.Creatures().Count());
    EXPECT_EQ(static_cast<int>(Shown(shown)->decorations().size()), shown.Decorations().Count());
}

// The last request wins, whatever else was asked for or failed, and the overlay goes.
TEST_F(TankTest, LeavingWhileLoadingEndsInTheLastTank) {
    for (int i = 0; i < 10; ++i) {
        (i % 2 == 0 ? tank : other).WorkOnContainer();
        if (i % 3 == 0) stage.Frame();
        if (i == 4) stage.Scene().FailsToBuild = true;
    }
    ASSERT_TRUE(stage.PlayUntilShown());
    EXPECT_TRUE(Shown(other));
    EXPECT_FALSE(Shown(tank));
    EXPECT_FALSE(stage.Career().IsBuilding());
}

TEST_F(TankTest, ASoldTankLeavesTheSceneAndItsPictureGoes) {
    Visit(tank);
    const std::string picture = TwinOf(tank).ThumbnailIdentifier().Id();
    stage.Pictures().Files = {picture, "tmb_other"};
    static_cast<void>(game.Aquariums().Sell(&tank));
    stage.Play(1, 20);
    EXPECT_FALSE(stage.Scene().Current());
    EXPECT_EQ(stage.Pictures().Files, std::set<std::string>{"tmb_other"});
}

TEST_F(TankTest, PicturesOutliveTheirGame) {
    Visit(tank);
    stage.Pictures().Files = {TwinOf(tank).ThumbnailIdentifier().Id()};
    const std::set<std::string> files = stage.Pictures().Files;
    game.StartAnotherNewGame();
    stage.Play(3, 20);
    EXPECT_EQ(stage.Pictures().Files, files);
    EXPECT_FALSE(stage.Scene().Current());
}

TEST(TankValuesTest, BeautyNeedsMoreInLargerTanks) {
    const std::pair<float, int> needed[] = {{80, 500}, {70, 482}, {10, 372}, {2000, 4000}, {5000, 4000}, {0, 354}};
    for (const auto& [litres, value] : needed) EXPECT_EQ(GfxAquarium::DecoValueForMaxBeauty(litres), value) << litres;
}

} // namespace
