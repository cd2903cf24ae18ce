/*
 * Checks that a whole game catches up correctly after being closed for a day. The test puts
 * creatures into the saved data of a game, lets a new game made from that data take over, quits,
 * moves the clock on and starts again. The creatures are then read back from newly saved data and
 * compared with the table. Unlike a test on a single creature, this goes through the real
 * containers, which decide how time acts on their inhabitants. The given name is the thread that
 * links a creature to its case from beginning to end.
 */
#include "core/persistence/files/File.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/Creature.h"
#include "game/modes/GameRealRecord.h"
#include "support/game/OwnedTank.h"

#include "Times.h"

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

namespace kt7 {
namespace {

// The game is closed for a day. Kinds of the headless game hatch after 90 s and are full-grown 60 s later.
class DayAwayTest : public testing::Test {
protected:
    enum class Places { Tank, TankThatGetsDirty, Nursery, Storage, DeepHabitat, ShallowHabitat };
    // The defaults describe a creature that can't breed yet and isn't in delivery, so those rows
    // can leave out the last three values.
    struct State {
        MaturityStates Maturity;
        float Size, Happiness, Fed;
        BreedStates Breeding = BreedStates::CannotBreed;
        float CanBreedIn = Never, DeliveredIn = 0;
    };

    static CreatureCreationData Data(GameBase& game, const std::string& name, const State& state) {
        CreatureCreationData data = tests::CreatureData(game, "cpd1", state.Maturity);
        data.GivenName = name;
        data.VirtualSizeBetween0And1 = state.Size;
        data.HappinessBetween0And1 = state.Happiness;
        data.FedBetween0AndMax = state.Fed;
        data.BreedState = state.Breeding;
        data.CanBreedInSeconds = state.CanBreedIn;
        data.RemainingPostalDeliveryTimeInSeconds = state.DeliveredIn;
        return data;
    }
    // Replaces the current game by a copy that has these creatures in the given places.
    void Settle(const std::map<Places, std::vector<CreatureCreationData>>& creatures) {
        // Settle replaces the game, so the fixture keeps no reference to it and asks the stage
        // again wherever it is needed.
        GameReal& game = stage.Game();
        GameRealCreationData data = game.PersistReally()->CreationData;
        // The second tank is copied before creatures are added, so neither gets the other's. at()
        // throws for a missing key, so the table needs at least one creature for each of the
        // places.
        AquariumCreationData clean = tests::NewTankData(game), dirty = clean;
        clean.Creatures = creatures.at(Places::Tank);
        dirty.Creatures = creatures.at(Places::TankThatGetsDirty);
        // The water turns bad in the middle of the day away, so it does harm for the second half
        // only.
        dirty.WaterChangeNeededInSeconds = HalfDay;
        data.Aquariums = {clean, dirty};
        data.Nurseries = {game.Nurseries()
                              .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                              ->GetDefaultCreationParameters()
                              .CreationData};
        data.Nurseries[0].Creatures = creatures.at(Places::Nursery);
        data.Storages.at(0).Creatures = creatures.at(Places::Storage);
        // The existing first habitat is the shallow one. The bought one is appended after it,
        // which is why back() is the deep one below.
        data.Habitats.at(0).Creatures = creatures.at(Places::ShallowHabitat);
        data.Habitats.push_back(game.Habitats()
                                    .GetTheOnePrototype(HabitatAbstractedTypeExtensions::TypeToBeBought)
                                    ->GetDefaultCreationParameters()
                                    .CreationData);
        data.Habitats.back().Creatures = creatures.at(Places::DeepHabitat);
        GameRealCreationParameters(data).Create(stage.Context(), File::None)->TakeOverAsMainGame(game, true, false);
    }
    std::map<std::string, CreatureCreationData> Creatures() {
        const GameRealCreationData data = stage.Game().PersistReally()->CreationData;
        std::map<std::string, CreatureCreationData> creatures;
        const auto collect = [&](const auto& containers) {
            for (const auto& container : containers)
                for (const CreatureCreationData& creature : container.Creatures)
                    creatures[creature.GivenName.value_or("")] = creature;
        };
        collect(data.Aquariums), collect(data.Nurseries), collect(data.Storages), collect(data.Habitats);
        return creatures;
    }

    tests::CareerStage stage;
};

TEST_F(DayAwayTest, EveryCreatureHasAgedAsItsPlaceAllows) {
    using enum MaturityStates;
    using enum BreedStates;
    struct Case {
        std::string Name; // of the creature
        Places Place;
        State Before, After;
    };
    // Food for 10 s allows 10 / 60 of the growth, so "eats up and stops" gets from 0.5 to 2/3 and
    // then loses about 0.5 happiness in nearly a day of hunger. The sad adult's 0.4 ends at 0, not
    // below, and its wait stays at 100. A storage counts down the delivery but leaves food,
    // happiness and the breeding wait of 50 as they are, even after the creature has arrived.
    const Case cases[] = {
        {"eats up and stops", Places::Tank, {Juvenile, 0.5f, 1, 10 / HalfDay}, {Juvenile, 2 / 3.0f, 0.5f, 0}},
        {"grows up", Places::Tank, {Juvenile, 0.5f, 1, 4}, {Adult, 1, 1, 2, CanBreedNow, 0}},
        {"waits to breed",
         Places::Tank,
         {Adult, 1, 1, 4, CanBreedWaitingNeeded, Day + 5000},
         {Adult, 1, 1, 2, CanBreedWaitingNeeded, 5000}},
        {"too sad to wait",
         Places::Tank,
         {Adult, 1, 0.4f, 0, CannotBreedUnhappy, 100},
         {Adult, 1, 0, 0, CannotBreedUnhappy, 100}},
        {"minds dirt",
         Places::TankThatGetsDirty,
         {Adult, 1, 1, 4, CanBreedNow, 0},
         {Adult, 1, 0.75f, 2, CanBreedNow, 0}},
        {"hatches and waits",
         Places::Nursery,
         {Egg, 0.1f, 0.3f, 0},
         {Juvenile, 0, 1, CreaturePrototype::InitialAmountFed}},
        {"arrives tomorrow",
         Places::Storage,
         {Juvenile, 0.5f, 0.7f, 0.3f, CannotBreed, Never, Day + 5000},
         {Juvenile, 0.5f, 0.7f, 0.3f, CannotBreed, Never, 5000}},
        {"has arrived",
         Places::Storage,
         {Adult, 1, 0.7f, 0.3f, CanBreedWaitingNeeded, 50, 100},
         {Adult, 1, 0.7f, 0.3f, CanBreedWaitingNeeded, 50, 0}},
        {"lives in the deep", Places::DeepHabitat, {Juvenile, 0.5f, 0.2f, 0.1f}, {Adult, 1, 1, 1, CanBreedNow, 0}},
        {"lives in the wild", Places::ShallowHabitat, {Juvenile, 0.5f, 0.2f, 0.1f}, {Juvenile, 0.5f, 0.2f, 0.1f}}};
    std::map<Places, std::vector<CreatureCreationData>> creatures;
    for (const Case& c : cases) creatures[c.Place].push_back(Data(stage.Game(), c.Name, c.Before));
    // Has to come before Quit, so that the creatures belong to the game that is closed.
    Settle(creatures);

    stage.Quit();
    // The clock moves between Quit and Start, so the day counts as time away and not as play.
    stage.clock.Advance(Day);
    stage.Start();
    stage.Play(3);
    const auto after = Creatures();
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Name);
        ASSERT_TRUE(after.contains(c.Name));
        const CreatureCreationData& creature = after.at(c.Name);
        EXPECT_EQ(creature.MaturityState, c.After.Maturity);
        EXPECT_NEAR(creature.VirtualSizeBetween0And1, c.After.Size, 0.001);
        // Wider than the limit for size, because the table rounds: the 10 s with food leave 86390
        // s of hunger, which cost 0.49994 and not quite 0.5.
        EXPECT_NEAR(creature.HappinessBetween0And1, c.After.Happiness, 0.01);
        EXPECT_NEAR(creature.FedBetween0AndMax, c.After.Fed, 0.001);
        EXPECT_EQ(creature.BreedState, c.After.Breeding);
        // The 10 s of tolerance leave room for the short time played after the restart.
        EXPECT_NEAR(creature.CanBreedInSeconds, c.After.CanBreedIn, 10);
        EXPECT_NEAR(creature.RemainingPostalDeliveryTimeInSeconds, c.After.DeliveredIn, 10);
    }
}

} // namespace
} // namespace kt7
