/*
 * Tests the tanks that aren't simply the player's own: those of aquascaping missions, the gallery
 * and the published tanks of others. They differ in where decorations come from, in what their
 * permissions allow and in who keeps them alive. Most tests use the fixture's ready-made data or
 * visited tank, then act on the tank and the game together. Towards the end, damaged records are
 * loaded to see that they are either refused or can be visited from start to finish.
 */
#include "game/containers/aquariums/SpecialAquariums.h"

#include "contracts/furnishings/DecorationTypes.h"
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/containers/base/ContainerPermissions.h"
#include "game/core/GameHost.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "support/core/Mutations.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <vector>

namespace kt7 {
namespace {

// Holds a running game and builds the tanks that several tests need. The game is a reference into
// the stage, so the stage has to stay declared first, and a test that restarted it couldn't use
// the reference any longer.
class SpecialAquariumsTest : public testing::Test {
protected:
    tests::CareerStage stage;
    GameReal& game = stage.Game();

    AquariumCreationData Furnished(int decorations) {
        AquariumCreationData data = tests::NewTankData(game);
        // A tank is created only to learn its actual container size, on which the default
        // parameters of a decoration depend. It isn't added to the game and goes away when the
        // method returns.
        const auto tank = AquariumCreationParameters(data).Create(game);
        DecorationPrototype* const kind = game.Decorations().GetTheOnePrototype(Identifier("dpd1"));
        // All decorations are copies of the same one, so they also share its position.
        data.Decorations.assign(static_cast<size_t>(decorations),
                                kind->GetDefaultCreationParameters(tank->ContainerSize(), nullptr).CreationData);
        return data;
    }
    std::shared_ptr<Aquarium> Visited() {
        AquariumCreationData data = Furnished(2);
        data.Creatures.push_back(tests::CreatureData(game, "cpd1"));
        auto tank = AquariumCreationParameters(data).CreateForPublished(game, Guid());
        // This shared pointer shares ownership with the created container but points to the
        // aquarium in it. The container thus lives as long as somebody holds the result.
        return {tank, &tank->AsAquarium()};
    }
};

TEST_F(SpecialAquariumsTest, AquascapesMoveAllDecorationsOutAndBack) {
    const AquariumCreationParameters empty(tests::NewTankData(game));
    const auto tank = MissionAquariumAquascape::Create(game, IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased,
                                                       1, empty.CreationData);
    ASSERT_TRUE(tank);
    // Without a target a general limit of 100 applies. With one, the limit is the number of
    // decorations that the target has, here 30.
    EXPECT_EQ(tank->GetMaximumDecorationAmounts(true).AmountAny, 100);
    EXPECT_TRUE(tank->GetAvailableDecorationsOtherContainers().empty());

    const auto target = MissionAquariumAquascapeTarget::Create(game, 1, Furnished(30));
    tank->UseTarget(target);
    EXPECT_EQ(tank->GetMaximumDecorationAmounts(true).AmountAny, 30);
    // The player's own tanks have a lower limit.
    EXPECT_LT(tests::OwnTank(game).GetMaximumDecorationAmounts(true).AmountAny, 30);

    // Buying and selling only move decorations between the two tanks in this mission, so the coins
    // must be the same at the end.
    const BigInt coins = game.Funds().Coins().Get();
    const auto moveOut = [&] {
        // Goes through a copy of the list, as each purchase takes a decoration out of the target
        // while the loop is running. The sales below need a copy for the same reason.
        for (const auto& decoration : target->Decorations().ToArray())
            EXPECT_EQ(tank->BuyDecoration(decoration).Value1(), BuyResults::Success);
        EXPECT_EQ(tank->Decorations().Count(), 30);
        EXPECT_EQ(target->Decorations().Count(), 0);
    };
    moveOut();
    for (const auto& decoration : tank->Decorations().ToArray())
        EXPECT_EQ(tank->SellDecoration(decoration.get()).Value(), SellResults::Success);
    EXPECT_EQ(target->Decorations().Count(), 30);
    EXPECT_EQ(tank->GetAvailableDecorationsOtherContainers().size(), 30);
    // Moves everything out a second time, which shows that returned decorations can be used again,
    // and prepares the sale of all at once.
    moveOut();
    EXPECT_TRUE(tank->SellAllDecorations().Success());
    EXPECT_EQ(tank->Decorations().Count(), 0);
    EXPECT_EQ(target->Decorations().Count(), 30);
    EXPECT_EQ(game.Funds().Coins().Get(), coins);
}

TEST_F(SpecialAquariumsTest, TheGalleryGrowsWithTheLevel) {
    GalleryAquariums& gallery = game.GalleryAquariums();
    EXPECT_TRUE(gallery.ComputeAvailableAquariums().empty());
    const int first = game.Missions()->MainMissionsLevelBased().at(0)->GameLevelRequired();
    // If the game began at or above this level, the payout below would be zero or negative and the
    // empty gallery above would prove nothing.
    ASSERT_GT(first, game.Level());
    // Pays out just the missing levels: with a first mission at level 4 and a game at level 1,
    // that would be 3.
    game.Payout({Currencies::LevelInternalOnly, first - game.Level()}, true, true);
    Aquarium* const tank = gallery.ComputeAvailableAquariumForThisLevel();
    ASSERT_TRUE(tank);
    EXPECT_EQ(gallery.ComputeAvailableAquariums(), std::vector{tank});
    // The identifier contains the level, so each level has a tank of its own.
    EXPECT_EQ(tank->Id(), Identifier("AG:" + std::to_string(first)));
    EXPECT_NE(tank->GivenName(), "");
    EXPECT_GT(tank->Decorations().Count(), 0);
    game.Payout({Currencies::LevelInternalOnly, 1}, true, true);
    EXPECT_TRUE(gallery.Contains(*tank));
    // One level higher, the earlier tank stays in the gallery but is no longer the one for this
    // level. The check holds whether there is another tank for it or none.
    EXPECT_NE(gallery.ComputeAvailableAquariumForThisLevel(), tank);
}

TEST_F(SpecialAquariumsTest, EachKindAllowsWhatItIsFor) {
    // A permission is a result with reasons, not a bool, so it's reduced to yes or no here. Below,
    // allowed actions are joined with && and forbidden ones with || inside EXPECT_FALSE, so that a
    // single wrong answer fails the check.
    const auto isAllowed = [](PermissionResults result) { return PermissionResultExtensions::Has(result); };
    auto& own = tests::OwnTank(game).Permissions();
    EXPECT_TRUE(isAllowed(own.CanAddDecorations()) && isAllowed(own.CanFeed()) && isAllowed(own.CanRename()));
    EXPECT_FALSE(isAllowed(own.CanTakeScreenshots(ScreenshotUseCases::HabitatPhoto)));

    auto& round = tests::OwnTank(game, tests::NewTankData(game, tests::AquariumTypes::Round)).Permissions();
    EXPECT_FALSE(isAllowed(round.CanAddDecorations()) || isAllowed(round.CanChangeBackgrounds()));
    EXPECT_TRUE(isAllowed(round.CanFeed()) && isAllowed(round.CanChangeLights(false)));

    // The tank is kept in a variable because Permissions() returns a reference into it. The same
    // goes for the mission's tank below.
    const auto visited = Visited();
    auto& stranger = visited->Permissions();
    EXPECT_TRUE(isAllowed(stranger.CanClone()) && isAllowed(stranger.CanKnock()));
    EXPECT_FALSE(isAllowed(stranger.CanFeed()) || isAllowed(stranger.CanRename()) ||
                 isAllowed(stranger.CanTimeWarp()) || isAllowed(stranger.CanAddCreatures()) ||
                 isAllowed(stranger.CanChangeDecorationsInAnyWay()));

    const auto mission = MissionAquariumAquascape::Create(
        game, IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased, 1, tests::NewTankData(game));
    auto& aquascape = mission->Permissions();
    EXPECT_TRUE(isAllowed(aquascape.CanAddDecorations()) && isAllowed(aquascape.CanChangeDecorationPosition()));
    EXPECT_FALSE(isAllowed(aquascape.CanKnock()) || isAllowed(aquascape.CanChangeDecorationVirtualSize()));
}

TEST_F(SpecialAquariumsTest, VisitedTanksStayCleanAndEndWhenLeft) {
    std::shared_ptr<Aquarium> tank = Visited();
    tank->RemoteControl().SetAutoDestroyAfterStopWorkingOn(true);
    tank->WorkOnContainer();
    // A big step in time, enough for a difference to show if the water or the hidden coins were
    // treated as in a tank of the player's.
    tank->TimeProgressedGame(TimeProgressedGameInfo({}, 1e7, 0), &game);
    EXPECT_EQ(tank->WaterChangeableState().Get(), WaterChangeableStates::Clean);
    EXPECT_EQ(tank->HiddenProfit().CoinsForegroundAccumulated(), 0);

    // A weak pointer observes the tank without keeping it alive. Once the test gives up its own
    // pointer, only the game decides when the tank ends.
    const std::weak_ptr<Aquarium> waiting = tank;
    tank = nullptr;
    ASSERT_FALSE(waiting.expired()); // the game holds the tank while it is shown
    game.AquariumWorkingOn()->StopWorkingOnContainer();
    EXPECT_FALSE(waiting.expired()); // still held, as windows may use it in this frame
    EXPECT_EQ(game.ContainerWorkingOn().Get(), nullptr);
    // The release is put off to a later frame, so some frames have to run before the tank is gone.
    stage.Play(0.5);
    EXPECT_TRUE(waiting.expired());
}

TEST_F(SpecialAquariumsTest, TheGameMayStopInTheFrameInWhichATankIsLeft) {
    std::shared_ptr<Aquarium> tank = Visited();
    tank->RemoteControl().SetAutoDestroyAfterStopWorkingOn(true);
    tank->WorkOnContainer();
    const std::weak_ptr<Aquarium> waiting = tank;
    tank = nullptr;
    // No frame runs between leaving the tank and quitting. The tank is still waiting for its
    // release at that moment, and the shutdown has to take care of it.
    game.AquariumWorkingOn()->StopWorkingOnContainer();
    stage.Quit();
    EXPECT_TRUE(waiting.expired());
}

// Published tanks come from other players and may contain any bytes. Each must be refused, or can be visited.
TEST_F(SpecialAquariumsTest, DamagedTanksAreRefusedOrCanBeVisited) {
    // Decorations and creatures of several stages put many kinds of fields into the record, so
    // that the mutations reach a lot of the loading code.
    AquariumCreationData data = Furnished(3);
    for (const MaturityStates state : {MaturityStates::Egg, MaturityStates::Juvenile, MaturityStates::Adult})
        data.Creatures.push_back(tests::CreatureData(game, "cpd1", state));
    PersistableSaveHelper writer(PersistenceOptions::Plain);
    ASSERT_TRUE(writer.Prepare().Success());
    ASSERT_TRUE(AquariumPersisted(data).SaveNoThrow(writer, PersistenceSystems::LocalDisk).Success());

    int visited = 0;
    tests::LoadMutations({writer.GetBytesAndCleanup().Value()}, [&](const Bytes& bytes) {
        PersistableLoadHelper reader(bytes, PersistenceOptions::Plain);
        AquariumPersisted record;
        // A refusal is a good outcome, at this step as well as at the creation below.
        if (!reader.Prepare().Success() || !record.LoadNoThrow(reader, PersistenceSystems::LocalDisk).Success()) return;
        const auto tank = AquariumCreationParameters(record.CreationData).CreateForPublished(game, Guid());
        if (!tank) return;
        ++visited;
        Aquarium& aquarium = tank->AsAquarium();
        // What was accepted must survive a whole visit: being opened, progress in time, being left
        // and being destroyed. The last two steps also clear the game for the next mutation, as
        // all of them share it.
        aquarium.WorkOnContainer();
        aquarium.TimeProgressedGame(TimeProgressedGameInfo({}, 1000, 1e6), &game);
        aquarium.StopWorkingOnContainer();
        aquarium.DestroyContainer();
    });
    // Guards against a test that passes only because every record was refused.
    EXPECT_GT(visited, 0);

    // Too high for any tank. A tank of the player's own would be repaired in such a case, but one
    // from others is refused, by both ways of creating it.
    data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(5, 5000, 5);
    EXPECT_FALSE(AquariumCreationParameters(data).CreateForPublished(game, Guid()));
    EXPECT_FALSE(AquariumCreationParameters(data).CreateForPublishedFriend(game, Guid()));
}

} // namespace
} // namespace kt7
