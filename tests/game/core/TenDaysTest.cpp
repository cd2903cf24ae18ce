/*
 * Plays a new career for ten days and checks that it earns coins, hatches eggs, and needs one
 * water change and gets one delivery. Begin must come first, as it buys the tank and the nursery
 * that Visit relies on. Each day has a short play, a visit and a day of absence, and on the fourth
 * a creature is caught. Visit hands young fish from the nursery to SellOrKeep, which, like Catch,
 * transfers creatures with Move. The counters raised on the way are checked at the end.
 */
#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/Food.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/Creature.h"
#include "platform/base/Log.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <fmt/core.h>

namespace kt7 {
namespace {

// Plays a new career for ten days with one visit a day, and prints what happens.
class TenDaysTest : public testing::Test {
protected:
    // The diary below recognises its lines by the "day " at their start, so both must change
    // together.
    void Tell(const std::string& text) {
        platform::Log(platform::LogLevel::Info, fmt::format("day {}: {}", day, text));
    }
    int64_t Coins() { return game.Funds().Coins().Get().ToClamped<int64_t>(); }

    std::shared_ptr<Aquarium> BuyTank() {
        const auto tank = AquariumCreationParameters(tests::NewTankData(game)).Create(game);
        EXPECT_EQ(game.Aquariums().Buy(tank).Value(), BuyResults::Success);
        return tank;
    }
    void Begin() {
        const int64_t before = Coins();
        tank = BuyTank();
        const auto kind = game.Creatures().GetTheOnePrototype(Identifier("cpd1"));
        for (int i = 0; i < 2; ++i)
            EXPECT_EQ(tank->BuyCreatureViaPrototype(*kind, MaturityStates::Juvenile, nullptr).Value1(),
                      BuyResults::Success);
        nursery = game.Nurseries()
                      .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::RectFirstBuy)
                      ->GetDefaultCreationParameters()
                      .Create(game);
        EXPECT_EQ(game.Nurseries().Buy(nursery).Value(), BuyResults::Success);
        Tell(fmt::format("bought a tank, a nursery and two young fish for {} coins", before - Coins()));
    }

    void Visit() {
        const WaterChangeableStates water = tank->WaterChangeableState().Get();
        Tell(fmt::format("{} coins, the water is {}", Coins(), platform::EnumName(water)));
        if (water == WaterChangeableStates::VeryDirty) {
            tank->ChangeWaterNow();
            ++watersChanged;
            Tell("changed the water");
        }
        // Is null until Catch has run, and is cleared on arrival, so that a delivery is counted
        // once.
        if (caught && caught->PostalDeliveryState().Get() == PostalDeliveryStates::Delivered) {
            caught = nullptr;
            ++deliveries;
            Tell("the wild creature has arrived in the storage");
        }
        for (const auto& fish : tank->Creatures().ToArray())
            EXPECT_TRUE(fish->Feed(Food::Create(game.CurrentFoodType())).Success());
        // SellOrKeep takes fish out of the nursery during this loop, so it goes over an array
        // instead of the collection itself.
        for (const auto& young : nursery->Creatures().ToArray())
            if (young->MaturityState().Get() == MaturityStates::Juvenile) SellOrKeep(young);
        // Breeding may well be refused on a visit, so other results are no failure.
        if (tank->Creatures().TheItems()[0]->Breed(nullptr, nullptr).Value() == BreedResults::Success)
            Tell("an egg lies in the nursery");
    }
    // Moves a creature as the game's windows do it: creates a new one from its data.
    std::shared_ptr<Creature> Move(Creature& creature, ContainerWithCreaturesBase& from,
                                   ContainerWithCreaturesBase& to) {
        CreatureCreationParameters parameters = creature.GetCreationParameters();
        const bool byPost =
            LogicContainerPrototypeExtensions::RequiresPostalDeliveryWhenMovedToStorage(from.ContainerType());
        // Must be set before Create, as the new creature gets its flags from these parameters.
        if (byPost) parameters.CreationData.Flags = ILogicCreatureFlags::Caught;
        const auto moved = parameters.Create(game, to.UseCase());
        if (byPost) moved->StartPostalDelivery();
        moved->PrepareForAddTo(to);
        EXPECT_EQ(to.Creatures().Add(moved), AddResults::Success);
        // Comes last, because the container may hold the only owner of the creature. The reference
        // mustn't be used after this.
        EXPECT_EQ(from.Creatures().Remove(&creature), RemoveResults::Success);
        return moved;
    }
    void Catch() {
        Habitat& habitat = *game.Habitats().TheItems()[0];
        // Keeps the new creature that Move returns, since the one from the habitat is no longer in
        // the game.
        caught = Move(*habitat.Creatures().TheItems()[0], habitat, *game.Storages().TheItems()[0]);
        Tell("caught a wild creature, which comes by post");
    }
    // Puts the first young fish into a new tank, and sells all others.
    void SellOrKeep(const std::shared_ptr<Creature>& young) {
        // Counts first: the first fish makes it 1 and is kept, and from 2 on they are sold.
        if (++eggsHatched > 1) {
            EXPECT_EQ(nursery->SellCreature(young.get()).Value(), SellResults::Success);
            return Tell("an egg has hatched, and the young fish is sold");
        }
        // The new tank isn't stored in the field, so Visit goes on feeding and breeding only in
        // the first one.
        Move(*young, *nursery, *BuyTank());
        Tell("the first egg has hatched, and the young fish swims in a new tank");
    }

    // Prints the diary, as tests don't show log lines.
    platform::LogConnection diary{[](platform::LogLevel, std::string_view text) {
        if (text.starts_with("day ")) fmt::print("{}\n", text);
    }};
    // Stands after the diary and before the pointers: members are destroyed in reverse order, so
    // the pointers are released before the stage, and the diary still hears what the stage logs at
    // its end.
    tests::CareerStage stage;
    GameReal& game = stage.Game();
    std::shared_ptr<Aquarium> tank;
    std::shared_ptr<Nursery> nursery;
    std::shared_ptr<Creature> caught;
    int day = 1, watersChanged = 0, eggsHatched = 0, deliveries = 0;
};

TEST_F(TenDaysTest, ACareerGetsGoing) {
    Begin();
    int64_t earned = 0;
    // Uses the field as its counter, so that Tell knows the day. After the loop it is 11, which
    // the closing line shows.
    for (; day <= 10; ++day) {
        stage.Play(5);
        Visit();
        if (day == 4) Catch();
        // Read after the visit, so purchases and sales don't count: 500 coins before the absence
        // and 620 after it add 120.
        const int64_t before = Coins();
        stage.Away(86400);
        earned += Coins() - before;
    }
    Tell(fmt::format("earned {} coins while away, {} eggs have hatched", earned, eggsHatched));
    EXPECT_GT(earned, 0);
    EXPECT_EQ(watersChanged, 1);
    EXPECT_EQ(deliveries, 1);
    // More than one, so that both ways through SellOrKeep have been taken.
    EXPECT_GT(eggsHatched, 1);
}

} // namespace
} // namespace kt7
