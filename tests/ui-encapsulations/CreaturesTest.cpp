/*
 * Sells, grows, buys and moves creatures and decorations through the user interface facades and
 * checks that none is lost, doubled or wrongly paid for. The fixture starts a game with two tanks;
 * Put() fills containers, and Lock() sets the state that sales and moves respect. A TappingPlayer
 * stands in for the user: he answers questions, can pick a target and can change the game while a
 * question is open. Results are read from callbacks, container counts, funds and his log, which
 * Read() empties.
 */
#include "contracts/items/LockStates.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"
#include "game/decorations/ListOfDecorations.h"
#include "support/game/OwnedTank.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/encapsulations/creatures/CreatureMoves.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/widgets/displays/ProgressSpecifications.h"

#include <gtest/gtest.h>

#include <map>
#include <utility>

namespace kt7 {
namespace {

class CreatureFacades : public testing::Test {
protected:
    // Runs after the members are set up, so both tanks exist by then. The log is not emptied here,
    // so a test that compares the whole log has to call Read() before the step it checks.
    CreatureFacades() { game.Payout({Currencies::LevelInternalOnly, 30}, true, true); }

    // The creature is returned even if the container refuses it; the test is then marked as failed
    // but goes on. Callers have to see to free room themselves.
    std::shared_ptr<Creature> Put(ContainerWithCreaturesBase& container, MaturityStates state = MaturityStates::Adult) {
        const auto creature = CreatureCreationParameters(tests::CreatureData(game, "cpd1", state))
                                  .Create(game, IGfxGameCreationUseCases::Standard);
        EXPECT_EQ(container.Creatures().Add(creature), AddResults::Success);
        return creature;
    }
    static void Lock(const std::shared_ptr<Creature>& creature, LockStates state) {
        EXPECT_TRUE(creature->Request(state).Success());
    }
    Storage& TheStorage() { return *game.Storages().TheItems()[0]; }

    std::shared_ptr<tests::TappingPlayer> player;
    tests::CareerStage stage{{.Configure = tests::TappingPlayer::Installer(player)}};
    GameReal& game = stage.Game();
    IUIContext& ui = stage.UIContext();
    Aquarium& tank = tests::OwnTank(game);
    Aquarium& other = tests::OwnTank(game);
};

TEST_F(CreatureFacades, ASaleAsksPaysAndTellsAndALockedOneStays) {
    const auto creature = Put(tank);
    creature->SetGivenName("Nemo");
    EditCreatureEncapsulation facade(creature);
    const BigInt coins = game.Funds().Coins().Get();
    const auto price = facade.GetPriceSellIn(true, tank);
    player->Read();
    Lock(creature, LockStates::Locked);
    int sold = 0;
    facade.SellInWithUIIntegration(tank, ui, Fn([&](const SimpleMonetaryValueStructBased&) { ++sold; }));
    EXPECT_EQ(sold, 0);
    // The line break is there only if an earlier entry precedes the error: the player was asked,
    // and the lock stopped the sale afterwards. The question still closes, unlike when money is
    // missing.
    EXPECT_NE(player->Read().find("\nerror: "), std::string::npos);
    EXPECT_TRUE(player->QuestionClosed);

    Lock(creature, LockStates::Unlocked);
    facade.SellInWithUIIntegration(tank, ui, Fn([&](const SimpleMonetaryValueStructBased&) { ++sold; }));
    EXPECT_EQ(sold, 1);
    EXPECT_EQ(tank.Creatures().Count(), 0);
    EXPECT_EQ(game.Funds().Coins().Get(), coins + price.Amount);
    EXPECT_EQ(player->Read(), "asked: creature.remove.confirmation.withprice (" + price.Amount.ToString() +
                                  " Coin)\ntoast: creature.remove.success");
    EXPECT_EQ(facade.GivenName(), "Nemo"); // still shown while the window closes
}

TEST_F(CreatureFacades, NothingIsAskedWhereOnlyLockedOnesCouldBeSold) {
    // With a locked creature alone, the error is the whole log, so no question came first. With an
    // unlocked one beside it the sale goes ahead, and of 2 creatures the locked one stays.
    Lock(Put(tank), LockStates::Locked);
    player->Read();
    EditCreatureEncapsulation::SellAllInWithUIIntegration(&tank, ui, {});
    EXPECT_EQ(player->Read(), "error: error.alllocked");
    Put(tank);
    EditCreatureEncapsulation::SellAllInWithUIIntegration(&tank, ui, {});
    EXPECT_EQ(tank.Creatures().Count(), 1);
}

TEST_F(CreatureFacades, AMissingAmountKeepsTheQuestionOpen) {
    const auto egg = Put(tank, MaturityStates::Juvenile);
    EditCreatureEncapsulation facade(egg);
    const auto price = facade.GetPriceInstantGrowIn(&tank, true);
    ASSERT_TRUE(price.IsRealAmount());
    // Takes the whole diamond balance in the currency of the price, and so relies on that being
    // diamonds. The coins go next, so that neither fund can pay.
    game.Pay({price.Currency, game.Funds().Diamonds().Get()}, {}, true);
    game.Pay({Currencies::Coin, game.Funds().Coins().Get()}, {}, true);
    player->Read();
    facade.InstantGrowInWithUIIntegration(&tank, ui, {});
    EXPECT_FALSE(player->QuestionClosed);
    EXPECT_NE(player->Read().find("refused: ErrorInsufficientFunds"), std::string::npos);
    EXPECT_EQ(egg->MaturityState().Get(), MaturityStates::Juvenile);
}

// If an egg hatches while the player is asked whether to pay for hatching, nothing may happen. He must not pay for
// growth instead, which costs many more diamonds and is only possible in a tank.
TEST_F(CreatureFacades, AnEggThatHatchesDuringTheQuestionIsNotGrown) {
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    game.Nurseries().Items().Restore(nursery);
    // Gives the player diamonds to lose: with none, an unchanged balance would prove nothing.
    game.Payout({Currencies::Diamond, 1'000}, true, true);
    const BigInt diamonds = game.Funds().Diamonds().Get();
    const auto egg = Put(*nursery, MaturityStates::Egg);
    // Runs while the question is open, so the egg is already a juvenile when the yes arrives. That
    // yes was meant for hatching, so neither the state nor the diamonds may change after it.
    player->Meanwhile = [&] {
        egg->SetMaturityStateWithUpdatingBreedingStateAndSizeTutorialOnly(MaturityStates::Juvenile);
    };
    EditCreatureEncapsulation(egg).InstantGrowInWithUIIntegration(nursery.get(), ui, {});
    EXPECT_EQ(egg->MaturityState().Get(), MaturityStates::Juvenile);
    EXPECT_EQ(game.Funds().Diamonds().Get(), diamonds);
}

TEST_F(CreatureFacades, AFishIsBoughtOrMovesInFromTheStorage) {
    const auto kind = game.Creatures().GetTheOnePrototype(Identifier("cpd1"));
    const auto waiting = Put(TheStorage());
    // Makes two offers of the same kind: first the kind itself, then the fish waiting in the
    // storage, which costs nothing. They count as different models although the kind is the same.
    const auto offers = BuyCreatureEncapsulation::Create({kind}, {}, {}, MaturityStates::Juvenile,
                                                         {{waiting.get(), &TheStorage()}}, {});
    ASSERT_EQ(offers.size(), 2u);
    EXPECT_FALSE(offers[0]->ConsiderSameUnderlyingModel(offers[1].get()));
    for (const auto& offer : offers) {
        EXPECT_EQ(offer->CanBuyFor(tank), BuyResults::Success);
        offer->BuyForWithUIIntegration(tank, ui);
    }
    EXPECT_EQ(tank.Creatures().Count(), 2);
    EXPECT_EQ(TheStorage().Creatures().Count(), 0);
    EXPECT_TRUE(offers[1]->GetPriceBuy().IsZero());
}

TEST_F(CreatureFacades, WhatAHabitatGetsBackIsUnchanged) {
    Habitat* deep = nullptr;
    for (const auto& habitat : game.Habitats().TheItems())
        if (!deep && MultipleWaterTypesExtensions::Contains(
                         game.Creatures().GetTheOnePrototype(Identifier("cpd1"))->SupportedWaterTypes(),
                         habitat->CurrentWaterType()))
            deep = habitat.get();
    ASSERT_TRUE(deep);
    deep->Creatures().Clear();
    const auto creature = Put(*deep);
    const CreatureCreationData before = creature->GetCreationData();
    // When the creature leaves, a listener fills the last slots of the storage.
    const Action<> fill = Fn([&] {
        while (TheStorage().Creatures().HasCapacity()) Put(TheStorage());
    });
    while (TheStorage().GetUsedSlotCount() + 1 < TheStorage().GetMaximumSlotCount()) Put(TheStorage());
    // The loop above leaves one slot free: with 10 slots it would stop at 9 used, as 9 + 1 < 10 is
    // false. The listener must be added after it. It takes that slot as soon as the creature
    // leaves, so the storage has no room and the creature goes back to the habitat.
    deep->Creatures().Listen(fill, false);
    const int count = deep->Creatures().Count();
    EXPECT_FALSE(EditCreatureEncapsulation(creature).MoveToStorageWithUIIntegration(*deep, ui, {}));
    deep->Creatures().Unlisten(fill);
    ASSERT_EQ(deep->Creatures().Count(), count);
    // The count was taken with the creature inside, and on its return it is the last in the list.
    // It may be another object by now, so name and flags are compared, not pointers.
    const auto returned = deep->Creatures().TheItems()[count - 1];
    EXPECT_EQ(returned->GivenName(), creature->GivenName());
    EXPECT_EQ(returned->TheFlags(), before.Flags);
    EXPECT_EQ(returned->PostalDeliveryState().Get(), PostalDeliveryStates::Delivered);
}

TEST_F(CreatureFacades, AnEmptiedNurseryKeepsEggsAndLockedOnes) {
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    game.Nurseries().Items().Restore(nursery);
    std::vector<std::shared_ptr<Creature>> young;
    for (int i = 0; i < 4; ++i) young.push_back(Put(*nursery, MaturityStates::Egg));
    // Leaves young[0] an egg and makes 1 to 3 juveniles, of which 1 is then locked. So 2 and 3 can
    // move, the locked one counts as not moved, and the egg is in neither number.
    for (int i = 1; i < 4; ++i)
        young[i]->SetMaturityStateWithUpdatingBreedingStateAndSizeTutorialOnly(MaturityStates::Juvenile);
    Lock(young[1], LockStates::Locked);
    int moved = -1, notMoved = -1;
    EditNurseryEncapsulation facade(nursery);
    // No target is picked for this call, so nothing moves: MoveAll below still finds both
    // juveniles. There must be no error as long as something could move.
    facade.MoveAllCreaturesWithUIIntegration(ui, {});
    EXPECT_EQ(player->Read().find("error"), std::string::npos);
    CreatureMoves::MoveAll(*nursery, tank, ui, Fn([&](int yes, int no) { moved = yes, notMoved = no; }));
    EXPECT_EQ(moved, 2);
    EXPECT_EQ(notMoved, 1);
    EXPECT_EQ(nursery->Creatures().Count(), 2);
    EXPECT_EQ(tank.Creatures().Count(), 2);
    player->Read();
    facade.MoveAllCreaturesWithUIIntegration(ui, {});
    EXPECT_EQ(player->Read(), "error: error.alllocked");

    // A storage takes only as many creatures as it has slots.
    young[0]->SetMaturityStateWithUpdatingBreedingStateAndSizeTutorialOnly(MaturityStates::Juvenile);
    Put(*nursery, MaturityStates::Juvenile);
    // The nursery now holds the hatched young[0], the locked young[1] and a new juvenile, hence 2
    // moved and 1 not.
    CreatureMoves::MoveAllToStorage(*nursery, ui, Fn([&](int yes, int no) { moved = yes, notMoved = no; }));
    EXPECT_EQ(moved, 2);
    EXPECT_EQ(notMoved, 1);
    EXPECT_EQ(TheStorage().Creatures().Count(), 2);
}

// Each creature and decoration must exist exactly once, whatever the player tries.
TEST_F(CreatureFacades, NothingGetsLostOnTheMove) {
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    game.Nurseries().Items().Restore(nursery);
    // Index 0 and 1 are the tanks, 2 the nursery, 3 the storage, and the habitats follow. The
    // array below uses these numbers and puts 2 fish into each tank and 4 into the storage.
    std::vector<ContainerWithCreaturesBase*> places{&tank, &other, nursery.get(), &TheStorage()};
    for (const auto& habitat : game.Habitats().TheItems()) {
        habitat->Creatures().Clear();
        places.push_back(habitat.get());
    }
    const int first[] = {0, 0, 1, 1, 3, 3, 3, 3};
    for (int i = 0; i < 8; ++i)
        Put(*places[first[i]], i % 3 ? MaturityStates::Adult : MaturityStates::Juvenile)
            ->SetGivenName("Fish " + std::to_string(i));
    Put(*nursery, MaturityStates::Egg)->SetGivenName("Fish 8");
    // A multimap keeps equal names as separate entries, so a doubled fish shows up as well as a
    // lost one.
    const auto names = [&] {
        std::multimap<std::string, int> all;
        for (auto* const place : places)
            for (const auto& creature : place->Creatures().TheItems())
                if (creature->GivenName().starts_with("Fish ")) all.emplace(creature->GivenName(), 0);
        return all;
    };
    const auto before = names();
    ASSERT_EQ(before.size(), 9u);
    uint32_t seed = 7;
    // A fixed seed gives the same draws in every run. The unsigned product wraps at 2^32, the
    // division keeps the upper 16 bits, and the remainder lies between 0 and limit - 1. The limit
    // must not be 0, so empty places are skipped before a creature is drawn.
    const auto draw = [&](size_t limit) { return (seed = seed * 1664525u + 1013904223u) / 65536u % limit; };
    int moves = 0;
    for (int i = 0; i < 3000; ++i) {
        auto& source = *places[draw(places.size())];
        if (source.Creatures().Count() == 0) continue;
        const auto creature = source.Creatures().TheItems()[int(draw(size_t(source.Creatures().Count())))];
        if (!creature->GivenName().starts_with("Fish ")) continue;
        creature->ForceDelivered();
        // About one pick in 9 is locked and has to stay; the others are unlocked, which also lifts
        // a lock from an earlier round.
        Lock(creature, draw(9) == 0 ? LockStates::Locked : LockStates::Unlocked);
        EditCreatureEncapsulation facade(creature);
        // About one move in 4 goes to the storage. The target drawn for the others may be the
        // source itself.
        moves += draw(4) == 0 ? facade.MoveToStorageWithUIIntegration(source, ui, {})
                              : facade.MoveWithUIIntegration(source, places[draw(places.size())], ui, {});
    }
    // If nearly every move were refused, the names would match without proving anything.
    EXPECT_GT(moves, 50);
    EXPECT_EQ(names(), before);
}

TEST_F(CreatureFacades, DecorationsMoveBetweenTanksAndTheStorage) {
    const auto stone = DecorationCreationParameters([] {
                           DecorationCreationData data;
                           data.Prototype = Identifier("dpd1");
                           return data;
                       }())
                           .Create(game, IGfxGameCreationUseCases::Standard);
    ASSERT_EQ(tank.Decorations().Add(stone), AddResults::Success);
    player->Read();
    std::shared_ptr<Decoration> arrived;
    EXPECT_TRUE(EditDecorationEncapsulation(stone).MoveWithUIIntegration(
        tank, &other, ui, Fn([&](const std::shared_ptr<Decoration>& decoration) { arrived = decoration; })))
        << player->Read();
    ASSERT_TRUE(arrived);
    EXPECT_EQ(tank.Decorations().Count(), 0);
    ASSERT_EQ(other.Decorations().Count(), 1);
    EXPECT_EQ(other.Decorations().TheItems()[0], arrived);

    int toldOfStorage = 0;
    EXPECT_TRUE(
        EditDecorationEncapsulation(arrived).MoveToStorageWithUIIntegration(other, ui, Fn([&] { ++toldOfStorage; })));
    EXPECT_EQ(toldOfStorage, 1);
    const auto stored = StorageItemEncapsulation::Create(TheStorage());
    ASSERT_EQ(stored.size(), 1u);
    EXPECT_TRUE(stored[0]->CanPlace(TheStorage()));
    // The storage item names no target itself, so the player's choice has to be set before
    // PlaceWithUIIntegration asks for it.
    player->Picks = [&](const SelectAquariumOrHabitat& choice) { return choice.OnSelect(tank); };
    stored[0]->PlaceWithUIIntegration(TheStorage(), ui, {});
    EXPECT_EQ(tank.Decorations().Count(), 1);
    EXPECT_EQ(TheStorage().Decorations().Count(), 0);
}

TEST_F(CreatureFacades, ABarIsEmptyOnceItsCreatureHasGone) {
    auto creature = Put(tank);
    const auto bar = ProgressSpecifications::Happinessable(ui, *creature);
    // Even with a listener, the bar must neither keep its creature alive nor need it once it is
    // gone.
    const Action<> onChange = Fn([] {});
    bar->Listen(onChange, false);
    EXPECT_GT(bar->ValueFrom0To1(), 0);
    const std::weak_ptr<Creature> gone = creature;
    // The exchange empties the variable, but the temporary pointer lives to the end of the
    // statement, so the raw pointer stays valid during the sale. After that the test holds no
    // reference, and the weak pointer can expire.
    static_cast<void>(tank.SellCreature(std::exchange(creature, nullptr).get()));
    stage.Play(1);
    ASSERT_TRUE(gone.expired());
    EXPECT_EQ(bar->ValueFrom0To1(), 0);
    EXPECT_EQ(bar->GetText(ProgressIndicatorV2Versions::Default), "");
    bar->Unlisten(onChange);
}

} // namespace
} // namespace kt7
