/*
 * Checks what a player can do to a single creature, from feeding and paying for growth to selling,
 * decorating, naming and saving it. gtest builds a new fixture with its own stage and game for
 * each test, so money, levels and locks changed by one test don't reach the next. The tests make a
 * creature from its kind's defaults, bring it or the player into a certain state, call an action
 * and compare the result code with what the creature or the balances show afterwards. Refusals are
 * set up one cause at a time, so that the code returned can be traced to that cause.
 */
#include "contracts/gfx/GfxGameEnums.h"
#include "game/creatures/Creature.h"
#include "game/creatures/Creatures.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/items/GivenNameHelper.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace kt7 {
namespace {

class CreatureCareTest : public testing::Test {
protected:
    std::shared_ptr<Creature> Make(MaturityStates state, const std::string& kind = "cpd1") {
        return game.Creatures()
            .GetTheOnePrototype(Identifier(kind))
            ->GetDefaultCreationParameters(state)
            .Create(game, IGfxGameCreationUseCases::Standard);
    }
    // Expects the change itself to succeed, so that a later ErrorLocked, or its absence, can be
    // put down to the lock state.
    static void Lock(Creature& creature, LockStates state) {
        EXPECT_EQ(creature.Request(state).Value(), LockResults::Success);
    }
    BigInt Coins() { return game.Funds().Coins().Get(); }
    BigInt Diamonds() { return game.Funds().Diamonds().Get(); }
    BigInt Points() { return game.GamePoints().Points().Get(); }
    // Pays exactly the current balance of both currencies, which leaves nothing for the next
    // purchase.
    void LoseEverything() {
        game.Pay({Currencies::Coin, Coins()}, "test", true);
        game.Pay({Currencies::Diamond, Diamonds()}, "test", true);
    }
    // Raises the player to a level that unlocks all features.
    void ReachTheTop() { game.AddGamePoints(BigInt(1'000'000'000), false); }

    // Has to stay above game, which is bound to this stage's game: members are initialised in the
    // order of declaration.
    tests::CareerStage stage;
    GameReal& game = stage.Game();
};

// A meal sets the amount to the level of the food instead of adding to it: 1.45 with Level1
// becomes 1.5, not 2.95. If the food's level isn't above what is left, as with 1.9 and Level1, the
// meal is refused and the amount stays.
TEST_F(CreatureCareTest, FoodReplacesWhatIsLeftOfTheLast) {
    using enum FoodFoodTypes;
    struct Case {
        float Fed;
        FoodFoodTypes Food;
        FeedResults Result;
        float After;
    };
    const auto creature = Make(MaturityStates::Adult);
    // One creature serves for the whole table because the amount is overwritten before each meal.
    // The rows at 1.45 and 0.96 gain just 0.05 and 0.04, hence SuccessNearlyNotHungry; going from
    // 0.5 to 4 is a plain Success.
    for (const Case& c : {Case{1.9f, Level1, FeedResults::ErrorNotHungry, 1.9f},
                          {1.45f, Level1, FeedResults::SuccessNearlyNotHungry, 1.5f},
                          {0.96f, Level0, FeedResults::SuccessNearlyNotHungry, 1},
                          {0.5f, Level4, FeedResults::Success, 4},
                          {4, Level4, FeedResults::ErrorNotHungry, 4}}) {
        creature->SetAmountBeingFedSafely(c.Fed);
        EXPECT_EQ(creature->Feed(Food::Create(c.Food)).Value(), c.Result);
        EXPECT_EQ(creature->AmountFedBetween0AndMax().Get(), c.After);
        EXPECT_EQ(creature->AmountFedBetween0And1Derived().Get(), std::min(c.After, 1.0f));
    }
}

TEST_F(CreatureCareTest, GrowsAtOnceForMoney) {
    const auto creature = Make(MaturityStates::Egg);
    // The money has to come before the locked attempt, so that the refusal can't be due to a lack
    // of funds.
    game.Payout({Currencies::Diamond, 100}, true, true);
    game.Payout({Currencies::Coin, 1000}, true, true);
    const BigInt coins = Coins(), diamonds = Diamonds(), points = Points();

    Lock(*creature, LockStates::Locked);
    EXPECT_EQ(creature->InstantGrow().Value(), InstantGrowResults::ErrorLocked);
    EXPECT_TRUE(Coins() == coins && Diamonds() == diamonds && Points() == points);
    Lock(*creature, LockStates::Unlocked);
    EXPECT_EQ(creature->InstantGrow().Value(), InstantGrowResults::Success);
    EXPECT_EQ(creature->MaturityState().Get(), MaturityStates::Juvenile);
    // Either currency may have been charged, so one lower balance is enough.
    EXPECT_TRUE(Coins() < coins || Diamonds() < diamonds);
    EXPECT_EQ(creature->InstantGrow().Value(), InstantGrowResults::Success);
    EXPECT_EQ(creature->MaturityState().Get(), MaturityStates::Adult);
    // After paid growth the state is still waiting although the countdown is already 0. No time
    // progresses in this test that could move it on to CanBreedNow.
    EXPECT_EQ(creature->BreedState().Get(), BreedStates::CanBreedWaitingNeeded);
    EXPECT_EQ(creature->CanBreedInSecondsConsideringSkills().Get(), 0);
    EXPECT_EQ(creature->InstantGrow().Value(), InstantGrowResults::ErrorCurrentlyNotAllowed);

    // Needs a new egg, because the first creature is an adult by now and would be refused for that
    // reason.
    const auto poor = Make(MaturityStates::Egg);
    LoseEverything();
    EXPECT_EQ(poor->InstantGrow().Value(), InstantGrowResults::ErrorInsufficientFunds);
    EXPECT_EQ(poor->MaturityState().Get(), MaturityStates::Egg);
}

TEST_F(CreatureCareTest, IsDeliveredAtOnceForMoneyAndWorthNothingBefore) {
    const auto creature = Make(MaturityStates::Adult);
    const ISellableBaseContextBaseImpl& standard = ISellableBaseContextBaseImpl::Standard();
    EXPECT_EQ(creature->DeliverNow().Value(), PostalDeliveryResults::ErrorAlreadyDelivered);
    EXPECT_TRUE(creature->GetPriceSell(true, standard).IsRealAmount());

    creature->StartPostalDelivery();
    EXPECT_TRUE(creature->GetPriceSell(true, standard).IsZero());
    EXPECT_EQ(creature->GetGamePointsSell(true, standard), 0);
    EXPECT_EQ(creature->GetBubblesSell(true, standard), 0);
    // Nothing is paid out in this test, so the new game's own balance has to hold at least the one
    // diamond that this costs.
    const BigInt diamonds = Diamonds();
    EXPECT_EQ(creature->DeliverNow().Value(), PostalDeliveryResults::Success);
    EXPECT_EQ(Diamonds(), diamonds - 1);

    // A delivered creature can be sent off again, which sets up the case without money. The
    // refused payment must leave the delivery running.
    creature->StartPostalDelivery();
    LoseEverything();
    EXPECT_EQ(creature->DeliverNow().Value(), PostalDeliveryResults::ErrorInsufficientFunds);
    EXPECT_EQ(creature->PostalDeliveryState().Get(), PostalDeliveryStates::InDelivery);
}

// The price rises with the happiness. What exceeds the price of a young creature is also paid in bubbles.
TEST_F(CreatureCareTest, SellsForItsHappiness) {
    const auto creature = Make(MaturityStates::Adult);
    const ISellableBaseContextBaseImpl& standard = ISellableBaseContextBaseImpl::Standard();
    const int price = creature->GetPriceSell(true, standard).AmountAsInt();
    const int young = creature->CreaturePrototype()
                          .GetPriceBuy(MaturityStates::Juvenile, IBuyableBaseContextBaseImpl::Standard())
                          .AmountAsInt();
    EXPECT_EQ(creature->GetBubblesSell(true, standard), price - young);
    creature->MakeUnhappier(0.5f, true);
    // This overload leaves happiness out, so the price stays. The one with the second flag
    // includes it and gives about half.
    EXPECT_EQ(creature->GetPriceSell(true, standard).AmountAsInt(), price);
    // Half of an odd price is 0.5 away from the next integer on both sides: 7 gives 3.5 and may
    // come back as 3 or 4. The tolerance of 0.51 allows for that.
    EXPECT_NEAR(creature->GetPriceSell(true, true, standard).AmountAsInt(), price / 2.0, 0.51);
}

TEST_F(CreatureCareTest, ChangesColoursAndWearsStickers) {
    const RecolorSpecifications red({{1, 1, 1, 255}, {255, 0, 0, 255}, 1}, {}, {});
    const auto fish = Make(MaturityStates::Adult, "cpd2");
    // Only fish can have stickers.
    ASSERT_EQ(fish->CreaturePrototype().CreatureType(), ILogicCreaturePrototypeTypes::Fish);
    // These two checks need the starting level, at which both features are still refused, so they
    // have to run before ReachTheTop.
    EXPECT_EQ(fish->Recolor(red, IRecolorableOptions::NormalPrice).Value(), RecolorResults::ErrorNotSupported);
    EXPECT_EQ(fish->CanPlaceStickerAtAll(), PersonalizeResults::ErrorNotSupported);
    ReachTheTop();
    game.Payout({Currencies::Coin, 100'000}, true, true);
    game.Payout({Currencies::Diamond, 1'000}, true, true);

    // An empty recolouring asks for the plain colours. Here there is nothing to undo; after the
    // red one the same call succeeds.
    EXPECT_EQ(fish->Recolor({}, IRecolorableOptions::Free).Value(), RecolorResults::ErrorAlreadyDone);
    Lock(*fish, LockStates::Locked);
    EXPECT_EQ(fish->Recolor(red, IRecolorableOptions::NormalPrice).Value(), RecolorResults::ErrorLocked);
    EXPECT_EQ(fish->ResetStickers().Value(), PersonalizeResults::ErrorLocked);
    Lock(*fish, LockStates::Unlocked);

    using Set = ILogicAttributedMultipleAttributes;
    // Keeps the attributes the fish has from the start, so the checks below see just what
    // recolouring and stickers add or take away.
    const Set plain = fish->Attributes().Get();
    EXPECT_EQ(fish->Recolor(red, IRecolorableOptions::NormalPrice).Value(), RecolorResults::Success);
    EXPECT_EQ(fish->Attributes().Get(), plain | Set::Recolored);
    EXPECT_EQ(fish->Recolor({{}, {}, red.Specification1}, IRecolorableOptions::NormalPrice).Value(),
              RecolorResults::ErrorAlreadyDone); // these colors are applied already, only in another order
    EXPECT_EQ(fish->Recolor({}, IRecolorableOptions::Free).Value(), RecolorResults::Success);

    const int maximum = fish->GetMaximumStickerCount(true);
    for (int i = 0; i < maximum; ++i)
        EXPECT_EQ(fish->PlaceSticker(nullptr, nullptr, IPersonalizableOptions::NormalPrice).Value(),
                  PersonalizeResults::Success);
    // Equality also shows that the free recolouring above has removed Recolored again.
    EXPECT_EQ(fish->Attributes().Get(), plain | Set::Stickered);
    EXPECT_EQ(fish->PlaceSticker(nullptr, nullptr, IPersonalizableOptions::NormalPrice).Value(),
              PersonalizeResults::ErrorMaximumReached);
    EXPECT_EQ(fish->ResetStickers().Value(), PersonalizeResults::Success);
    EXPECT_EQ(fish->Attributes().Get(), plain);
    // There are no adverts, so a sticker can't be paid for by watching one.
    EXPECT_EQ(fish->CanPlaceSticker(nullptr, nullptr, IPersonalizableOptions::AdBlocked).Value(),
              PersonalizeResults::ErrorCurrentlyNotAllowed);
}

// The limit is 25 UTF-16 units. 24 letters and "y" fill it exactly and stay whole; with the emoji
// there are 26, and a cut after the 25th would leave half a surrogate pair.
TEST_F(CreatureCareTest, NamesAreCutBetweenCharacters) {
    GivenNameHelper name(IGivenNameManagerGivenNameTypes::Fish, game);
    const std::string letters(24, 'x');
    EXPECT_EQ(name.SetGivenName(letters + "y"), IGivenNamedWritableSetGivenNameResults::Success);
    EXPECT_EQ(name.SetGivenName(letters + "🐠"), IGivenNamedWritableSetGivenNameResults::SuccessShortened);
    EXPECT_EQ(name.GivenName(), letters); // the emoji takes two of the 25 UTF-16 units, so it is cut off as a whole
}

// A creature that was loaded but never shown saves the data of its twin unchanged.
TEST_F(CreatureCareTest, ComesBackFromItsData) {
    CreatureCreationData data = Make(MaturityStates::Adult)->GetCreationData();
    data.GfxData = Share({1, 2, 3});
    data.GivenName = "";
    data.LockState = LockStates::Locked;
    data.Flags = ILogicCreatureFlags::Caught;
    const auto again = CreatureCreationParameters(data).Create(game, IGfxGameCreationUseCases::Standard);
    EXPECT_TRUE(again->GetCreationData() == data);
    EXPECT_EQ(again->GivenName(), ""); // an empty name is valid, too
    // The flags passed in take the place of the stored ones, so Caught is gone when None is asked
    // for.
    EXPECT_EQ(again->GetCreationParameters(ILogicCreatureFlags::None).CreationData.Flags, ILogicCreatureFlags::None);
}

TEST_F(CreatureCareTest, ListsKeepWhatTheContentHasLost) {
    CreatureCreationData known = Make(MaturityStates::Adult)->GetCreationData(), lost = known;
    lost.Prototype = Identifier("gone");
    // The function gives the capacity. It is 1, below the two known creatures restored next, and
    // restoring must not drop the surplus one.
    ListOfCreatures creatures(Fn([] { return 1; }));
    creatures.Restore({lost, known, known}, game, IGfxGameCreationUseCases::Standard);
    EXPECT_EQ(creatures.Count(), 2); // one more than there is room for
    EXPECT_FALSE(creatures.HasCapacity());
    // The entry without a prototype isn't counted as a creature but is still saved. It was
    // restored first and comes out last, behind the creatures that could be made.
    const auto saved = creatures.GetCreationData();
    ASSERT_EQ(saved.size(), 3u);
    EXPECT_TRUE(saved.back() == lost);
}

} // namespace
} // namespace kt7
