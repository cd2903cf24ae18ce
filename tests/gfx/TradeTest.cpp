/*
 * Plays through the catalogue with a real game: one test takes the kinds that live in tanks
 * through a short life from arrival to sale, the other makes thousands of random trades and
 * watches the coins. Both set up the money before they trade. Gfx prototypes supply the lists to
 * go through, and Kind turns such an entry into the logic prototype that a tank can buy. The logic
 * methods are called directly, and no frames are played in between.
 */
#include "contracts/containers/AquariumTypes.h"
#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/BreedStates.h"
#include "contracts/creatures/Food.h"
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/creatures/Creature.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"
#include "game/decorations/ListOfDecorations.h"
#include "game/items/Stickers.h"
#include "gfx/items/creatures/GfxCreaturePersonlizationInformation.h"
#include "platform/maths/Random.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"

#include <gtest/gtest.h>

#include <map>

// Tests what players can do with everything in the catalogue, at the real prices.
namespace {

using namespace kt7;
using Waters = IndividualWaterTypes;

struct TradeTest : testing::Test {
    TradeTest() { game.AddGamePoints(BigInt(1'000'000'000), false); } // unlocks all features

    // A jelly tank is round and keeps its default size, while the others are rectangular and get a
    // fixed size of 24 by 12 by 12.
    Aquarium& TankWith(Waters water) {
        AquariumCreationData data =
            tests::NewTankData(game, water == Waters::Jelly ? tests::AquariumTypes::Round : tests::AquariumTypes::Rect);
        data.WaterType = water;
        if (water != Waters::Jelly) data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(24, 12, 12);
        return tests::OwnTank(game, data);
    }
    Nursery& NurseryWith(Waters water) {
        NurseryCreationData data = game.Nurseries()
                                       .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                                       ->GetDefaultCreationParameters()
                                       .CreationData;
        data.WaterType = water;
        const auto nursery = NurseryCreationParameters(data).Create(game);
        // Restore adds the nursery to the game without payment. The returned reference relies on
        // the game's list holding it once the local pointer is gone.
        game.Nurseries().Items().Restore(nursery);
        return *nursery;
    }
    CreaturePrototype& Kind(IGfxPureCreaturePrototype& kind) {
        return *game.Creatures().GetTheOnePrototype(kind.Identifier());
    }
    BigInt Coins() { return game.Funds().Coins().Get(); }

    // Stage and game stand last here but are still set up before the constructor body runs, so it
    // can add points. The stage must stay above game, which is bound to it.
    tests::GfxStage stage{tests::WithRealItems()};
    GameReal& game = stage.Game();
};

TEST_F(TradeTest, EveryKindLives) {
    game.Payout({Currencies::Coin, 10'000'000}, true, true);
    game.Payout({Currencies::Diamond, 1'000'000}, true, true);
    std::map<MultipleWaterTypes, std::pair<Aquarium*, Nursery*>> homes;
    for (const Waters water : {Waters::Fresh, Waters::Salt, Waters::Jelly})
        homes[water == Waters::Fresh  ? MultipleWaterTypes::Fresh
              : water == Waters::Salt ? MultipleWaterTypes::Salt
                                      : MultipleWaterTypes::Jelly] = {&TankWith(water), &NurseryWith(water)};
    for (IGfxPureCreaturePrototype* const kind : game.GfxPrototype().GetAvailablePureCreaturePrototypes()) {
        if (kind->CreatureType() == ILogicCreaturePrototypeTypes::BigFish) continue; // big fish don't live in tanks
        SCOPED_TRACE(kind->Identifier().Id());
        // Checked before the lookup, because operator[] would insert a pair of null pointers for a
        // water type without a home.
        ASSERT_TRUE(homes.contains(kind->SupportedWaterTypes()));
        const auto [tank, nursery] = homes[kind->SupportedWaterTypes()];
        CreatureCreationData parent = tests::CreatureData(game, kind->Identifier().Id());
        // The parent is ready to breed from the start, so no time has to pass. It is added before
        // the young one, which is why the test takes it from index 0 of the array.
        parent.BreedState = BreedStates::CanBreedNow;
        parent.CanBreedInSeconds = 0;
        parent.FedBetween0AndMax = 4;
        tank->Creatures().Restore({parent}, game, IGfxGameCreationUseCases::Standard);
        if (kind->Source() == ILogicSourcedSources::Standard)
            ASSERT_EQ(tank->BuyCreatureViaPrototype(Kind(*kind), MaturityStates::Juvenile, nullptr).Value1(),
                      BuyResults::Success);
        else // isn't sold, so it is added as if it had been caught
            tank->Creatures().Restore({tests::CreatureData(game, kind->Identifier().Id(), MaturityStates::Juvenile)},
                                      game, IGfxGameCreationUseCases::Standard);
        const auto pair = tank->Creatures().ToArray();
        // Exactly two, because the sales at the end of each round empty the tank for the next kind
        // that lives in the same water.
        ASSERT_EQ(pair.size(), 2u);

        Creature &adult = *pair[0], &young = *pair[1];
        // Set to zero so that there is room for the meal, whatever the creature was created with.
        young.SetAmountBeingFedSafely(0);
        EXPECT_EQ(young.Feed(Food::Create(game.CurrentFoodType())).Value(), FeedResults::Success);
        EXPECT_EQ(young.InstantGrow().Value(), InstantGrowResults::Success);
        EXPECT_EQ(young.MaturityState().Get(), MaturityStates::Adult);
        // Kinds whose type doesn't allow breeding, recolouring or stickers skip that part instead
        // of failing.
        if (PermissionResultExtensions::Has(adult.CanBreedDueToType())) {
            EXPECT_EQ(adult.Breed(tank, nursery).Value(), BreedResults::Success);
            EXPECT_GT(nursery->Creatures().Count(), 0);
        }
        if (PermissionResultExtensions::Has(adult.CanRecolorDueToType())) {
            EXPECT_EQ(adult.Recolor(adult.GetRandomRecolorSpecifications(), IRecolorableOptions::NormalPrice).Value(),
                      RecolorResults::Success);
        }
        if (PermissionResultExtensions::Has(adult.CanPlaceStickersDueToType())) {
            StickerPlacement heart;
            heart.Prototype = game.Stickers().GetAllStickersOfPackType(ILogicStickerPackPackTypes::Default).front();
            EXPECT_EQ(adult.PersonalizationInformation().PlaceSticker(&heart), PersonalizeResults::Success);
        }
        for (const auto& animal : pair) EXPECT_EQ(tank->SellCreature(animal.get()).Value(), SellResults::Success);
        for (const auto& egg : nursery->Creatures().ToArray())
            EXPECT_EQ(nursery->SellCreature(egg.get()).Value(), SellResults::Success);
    }
}

// Players who buy, breed, copy and sell within a minute, without diamonds, must never have more coins than before.
TEST_F(TradeTest, NoCoinsFromNothing) {
    game.Pay({Currencies::Diamond, game.Funds().Diamonds().Get()}, "test", true);
    game.Payout({Currencies::Coin, 100'000}, true, true);
    const BigInt before = Coins();
    const auto animals = game.GfxPrototype().GetAvailablePureCreaturePrototypes();
    const auto things = game.GfxPrototype().GetAvailableDecorationPrototypes();
    platform::Random chance(7);
    const auto any = [&chance](const auto& list) {
        return list[static_cast<size_t>(chance.Below(static_cast<int>(list.size())))];
    };
    for (int step = 0; step < 3000; ++step) {
        const auto tanks = game.Aquariums().Items().ToArray();
        // Without a tank the only deed is to buy one, so a tank is never picked from an empty
        // list. Otherwise 0, 1 and 2 buy, sell and copy a tank, 3 to 7 buy a creature and 8 to 11
        // a decoration. From 12 to 16 a fish is bred or sold; in a tank without fish these values
        // fall through to selling a decoration, as 17 to 19 do.
        const int deed = tanks.empty() ? 0 : chance.Below(20);
        if (deed == 0) {
            AquariumCreationData data = tests::NewTankData(game);
            data.WaterType = chance.Below(2) ? Waters::Salt : Waters::Fresh;
            const auto tank = AquariumCreationParameters(data).Create(game);
            // The tank is created before it is bought, so after a refusal the test has to destroy
            // it itself.
            if (game.Aquariums().Buy(tank).Value() != BuyResults::Success) tank->DestroyContainer();
        } else if (const auto tank = any(tanks); deed == 1) {
            static_cast<void>(game.Aquariums().Sell(tank.get()));
        } else if (deed == 2) {
            const AquariumClone copy = tank->GetCreationParametersCloneInGame();
            SimpleMonetaryValueStructBased price = copy.PriceTankCoins;
            price.Add(copy.PriceDecoCoins);
            // Pay and Restore are called directly instead of Buy, so the test checks funds and
            // room itself. A copy that costs diamonds is skipped, since they were all taken away
            // at the start.
            if (copy.PriceTankDiamonds.Amount > 0 || copy.PriceDecoDiamonds.Amount > 0 || price.Amount > Coins() ||
                !game.Aquariums().Items().HasCapacity())
                continue;
            game.Pay(price, "test", true);
            game.Aquariums().Items().Restore(copy.Parameters->Create(game));
        } else if (deed < 8) {
            const auto state = chance.Below(2) ? MaturityStates::Adult : MaturityStates::Juvenile;
            static_cast<void>(tank->BuyCreatureViaPrototype(Kind(*any(animals)), state, nullptr));
        } else if (deed < 12) {
            DecorationPrototype& thing = *game.Decorations().GetTheOnePrototype(any(things)->Identifier());
            static_cast<void>(tank->BuyDecorationViaPrototype(thing, nullptr));
        } else if (const auto fish = tank->Creatures().ToArray(); deed < 17 && !fish.empty()) {
            if (deed < 14)
                static_cast<void>(any(fish)->Breed(nullptr, nullptr));
            else
                static_cast<void>(tank->SellCreature(any(fish).get()));
        } else if (const auto owned = tank->Decorations().ToArray(); !owned.empty()) {
            static_cast<void>(tank->SellDecoration(any(owned).get()));
        }
        // Checked right after the trade, so a failure names the first step that made a profit.
        ASSERT_LE(Coins(), before) << "after step " << step;
    }
    for (const auto& tank : game.Aquariums().Items().ToArray()) static_cast<void>(game.Aquariums().Sell(tank.get()));
    // Strictly less, unlike in the loop. The bound there would also hold if all trades were
    // refused; this one needs coins to have been lost even after the remaining tanks are sold.
    EXPECT_LT(Coins(), before);
}

} // namespace
