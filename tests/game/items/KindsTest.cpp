/*
 * Checks the kinds behind the items: how they are looked up, unlocked, used in a sandbox and
 * crossed. The placed kinds are bought once through their collection and then cost nothing. The
 * crossing tests go from two parents through a cross result to a child, which the breed library
 * sells and keeps. Tests often empty the account and pay back an exact sum, so that a balance
 * shows precisely what a purchase took.
 */
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxScattered.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/CreaturePrototypeHelper.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/Gravels.h"
#include "game/placed/LightPrototype.h"
#include "game/placed/Lights.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace kt7 {
namespace {

class KindsTest : public testing::Test {
protected:
    BigInt Coins() { return game.Funds().Coins().Get(); }
    BigInt Diamonds() { return game.Funds().Diamonds().Get(); }
    // Pays exactly what is there, so both balances are zero afterwards. A test that needs the
    // money again must remember it first.
    void LoseEverything() {
        game.Pay({Currencies::Coin, Coins()}, "test", true);
        game.Pay({Currencies::Diamond, Diamonds()}, "test", true);
    }
    // Gives null for an id that isn't known, so tests with other ids must check before they use
    // the result.
    std::shared_ptr<CreaturePrototype> Kind(const std::string& id) {
        return game.Creatures().GetTheOnePrototype(Identifier(id));
    }

    tests::CareerStage stage;
    GameReal& game = stage.Game();
};

TEST_F(KindsTest, ThereIsOneObjectForEachKind) {
    EXPECT_EQ(Kind("cpd1"), Kind("cpd1"));
    EXPECT_EQ(Kind("nothing"), nullptr);
    // "cpd1" is a pure kind, and the lookup of crossed kinds doesn't return those.
    EXPECT_EQ(game.Creatures().GetTheOneCrossedPrototype(Identifier("cpd1")), nullptr);
    EXPECT_EQ(game.Gravels().GetTheOnePrototype(Identifier("gpd1")),
              game.Gravels().GetTheOnePrototype(Identifier("gpd1")));
    // Unlike creatures, gravels give an object for an unknown id as well. It counts as locked by
    // level, so it can't be bought.
    GravelPrototype& unknown = *game.Gravels().GetTheOnePrototype(Identifier("nothing"));
    EXPECT_TRUE(unknown.IsLevelLocked());
    EXPECT_EQ(game.Gravels().Buy(unknown).Value(), BuyResults::ErrorInsufficientLevel);
}

TEST_F(KindsTest, PlacedKindsAreUnlockedOnceAndFreeFromThenOn) {
    GravelPrototype* kind = nullptr;
    for (IGfxGravelPrototype* const gfx : game.GfxPrototype().GetAvailableGravelPrototypes()) {
        GravelPrototype* const candidate = game.Gravels().GetTheOnePrototype(gfx->Identifier());
        // Takes the first kind that the level allows, that isn't unlocked yet and that has a real
        // price. With any other kind the purchase below would fail or cost nothing.
        if (!kind && !candidate->IsLevelLocked() && !game.Gravels().CanUse(*candidate) &&
            game.Gravels().GetPriceBuy(*candidate).IsRealAmount())
            kind = candidate;
    }
    ASSERT_TRUE(kind);
    Gravels& gravels = game.Gravels();
    // Kept by value, since the price of the kind is zero once it has been bought.
    const SimpleMonetaryValueStructBased price = gravels.GetPriceBuy(*kind);
    LoseEverything();
    EXPECT_EQ(gravels.Buy(*kind).Value(), BuyResults::ErrorInsufficientFunds);
    EXPECT_FALSE(gravels.CanUse(*kind));

    // Exactly the price and nothing more. Both balances being zero after the purchase proves that
    // this sum was taken, no less.
    game.Payout(price, true, true);
    const BigInt points = game.GamePoints().Points().Get();
    EXPECT_EQ(gravels.Buy(*kind).Value(), BuyResults::Success);
    EXPECT_TRUE(Coins().IsZero() && Diamonds().IsZero());
    EXPECT_GT(game.GamePoints().Points().Get(), points);
    EXPECT_TRUE(gravels.GetPriceBuy(*kind).IsZero());
    EXPECT_EQ(gravels.Buy(*kind).Value(), BuyResults::ErrorAlreadyBought);

    const GravelsCreationData saved = gravels.GetCreationData();
    // New purchases are added at the end of the saved list.
    EXPECT_EQ(saved.Bought.back(), kind->Id().Id());
    Gravels again(game);
    again.MixIn(saved);
    // Mixing in the same data twice must not list a kind twice.
    again.MixIn(saved);
    EXPECT_EQ(again.GetCreationData(), saved);
}

TEST_F(KindsTest, SandboxGamesUseEveryKindForFree) {
    const auto other = GameSandboxCreationParameters::CreateAsNew().Create(stage.Context(), GameHost::FILENAME_GAME);
    stage.Host().RequestTakeOverAsMainGame(other, false);
    GameSandbox& sandbox = *stage.Host().TheGame()->AsSandbox();
    Aquarium& tank = tests::OwnTank(sandbox);
    // Just for comparing addresses, to see that the light really is another one.
    Light* before = nullptr;
    for (LightPrototype* const kind : tank.GetAvailableLightPrototypesShop(true)) {
        if (!kind->IsSupportedDueToSkills()) continue; // needs a skill, as the player chooses the colors
        EXPECT_TRUE(sandbox.Lights().CanUse(*kind));
        // There is nothing to unlock, as the kind can be used already. The light is placed through
        // the tank instead, for free.
        EXPECT_EQ(sandbox.Lights().Buy(*kind).Value(), BuyResults::ErrorCurrentlyNotAllowed);
        // A new light replaces the one before.
        EXPECT_EQ(tank.BuyLightViaPrototypeForFree(*kind, ILogicLightPrototypeIndividualPositions::Global).Value(),
                  BuyResults::Success);
        ASSERT_EQ(tank.Lights().Count(), 1);
        EXPECT_NE(tank.Lights().TheItems()[0].get(), before);
        before = tank.Lights().TheItems()[0].get();
    }
    // Fails if the loop has skipped all kinds, in which case it would have checked nothing.
    ASSERT_TRUE(before);
    EXPECT_EQ(tank.SellLightForFree(before).Value(), SellResults::Success);
    EXPECT_EQ(tank.Lights().Count(), 0);
}

TEST_F(KindsTest, CrossingAsksForLevelsAndThenForPermission) {
    using enum CrossWithResults;
    auto& context = CreaturePrototypeCrossableCreaturePrototypeContext::Standard();
    const auto own = Kind("cpd1");
    const auto locked = Kind("cpd2"), brackish = Kind("cpd4"), salt = Kind("cpd10");
    // Makes sure of the starting point: "cpd2" is held back by its level and the other two aren't,
    // so their refusal below has another reason.
    ASSERT_TRUE(locked->IsLevelLocked() && !brackish->IsLevelLocked() && !salt->IsLevelLocked());
    ASSERT_EQ(salt->SupportedWaterTypes(), MultipleWaterTypes::Salt);
    const auto can = [&](CreaturePrototype& parent1, CreaturePrototype* parent2) {
        return parent1.CanCrossWith(context, parent2);
    };
    // The level is checked before the partner, so a locked parent reports its level even though
    // the partner is null.
    EXPECT_EQ(can(*locked, nullptr), ErrorInsufficientLevel);
    EXPECT_EQ(can(*own, locked.get()), ErrorInsufficientLevel);
    // CrossWith itself doesn't check the level.
    EXPECT_EQ(own->CrossWith(context, locked.get()).Value1(), ErrorNotSupported);
    EXPECT_EQ(can(*own, brackish.get()), ErrorNotSupported);

    game.Payout({Currencies::LevelInternalOnly, 3}, true, true); // unlocks crossing of freshwater and saltwater fish
    EXPECT_EQ(can(*own, brackish.get()), Success);
    EXPECT_EQ(can(*own, salt.get()), Success);
}

// Adds points and money to the fixture, so that neither level nor price stands in the way of
// crossing. A test that needs an empty account calls LoseEverything itself.
class CrossingTest : public KindsTest {
protected:
    CrossingTest() {
        game.AddGamePoints(BigInt(1'000'000'000), false);
        game.Payout({Currencies::Coin, 100'000}, true, true);
        game.Payout({Currencies::Diamond, 1'000}, true, true);
    }
    // Crosses `parent` with the first kind that it can be crossed with. Returns null if there is none.
    std::shared_ptr<ICrossableCreaturePrototypeICreaturePrototypeCrossResult> Cross() {
        // Tries "cpd2" to "cpd10" in this order, and each of these ids must exist. CanCrossWith
        // has to be asked first, since CrossWith doesn't check the level.
        for (int i = 2; i <= 10; ++i) {
            const auto other = Kind("cpd" + std::to_string(i));
            if (other->CreatureType() == ILogicCreaturePrototypeTypes::Fish &&
                parent->CanCrossWith(context, other.get()) == CrossWithResults::Success)
                return parent->CrossWith(context, other.get()).Value2();
        }
        return nullptr;
    }

    CreaturePrototypeCrossableCreaturePrototypeContext& context =
        CreaturePrototypeCrossableCreaturePrototypeContext::Standard();
    const std::shared_ptr<CreaturePrototype> parent = Kind("cpd1");
    BreedLibrary& library = game.BreedLibrary();
};

TEST_F(CrossingTest, TwoDifferentPureKindsAreNeeded) {
    // Here the parent isn't locked, so the missing partner itself is reported.
    EXPECT_EQ(parent->CanCrossWith(context, nullptr), CrossWithResults::ErrorNull);
    EXPECT_EQ(parent->CanCrossWith(context, parent.get()), CrossWithResults::ErrorDifferentParentsNeeded);
    const auto result = Cross();
    ASSERT_TRUE(result);
    const auto child = result->SpecificResult();
    // A child is no longer pure, so it can't be a parent, not even together with one of its own
    // parents.
    EXPECT_EQ(child->CanCrossWith(context, parent.get()), CrossWithResults::ErrorPureParentsNeeded);
    EXPECT_EQ(&child->ParentA(), parent.get());
    EXPECT_EQ(child->Attributes().Get(), ILogicAttributedMultipleAttributes::XBreed);
    // Moving on gives another child of the same parents. The kinds are compared here and not the
    // pointers.
    EXPECT_NE(*result->MoveToNextSpecificResult(), *child);
}

TEST_F(CrossingTest, TheLibraryTakesWhatIsPaidFor) {
    const auto result = Cross();
    ASSERT_TRUE(result);
    auto child = result->SpecificResult();
    while (child->GetCollectionMission()) child = result->MoveToNextSpecificResult(); // skip the targets of missions
    // One price holds for any child that is chosen, so it doesn't matter how many were skipped
    // before.
    const auto price = result->PriceAnySpecificResult();
    using enum BreedLibraryBuyUseCases;
    // Neither nothing nor a pure kind belongs in the library. Both are refused before money
    // matters.
    EXPECT_EQ(library.Buy(nullptr, price, Specific), BuyResults::ErrorIncompatible);
    EXPECT_EQ(library.Buy(parent, price, Specific), BuyResults::ErrorIncompatible);

    // Remembered in order to be paid back after the attempt without money, which must leave the
    // library empty.
    const BigInt coins = Coins(), diamonds = Diamonds();
    LoseEverything();
    EXPECT_EQ(library.Buy(child, price, Specific), BuyResults::ErrorInsufficientFunds);
    EXPECT_EQ(library.Count(), 0);
    game.Payout({Currencies::Coin, coins}, true, true);
    game.Payout({Currencies::Diamond, diamonds}, true, true);
    EXPECT_EQ(library.Buy(child, price, Specific), BuyResults::Success);
    const BigInt left = Diamonds();
    EXPECT_LT(left, diamonds);
    // A second purchase is recognized before the payment, as the unchanged balance shows.
    EXPECT_EQ(library.Buy(child, price, Specific), BuyResults::ErrorAlreadyBought); // nothing is paid
    EXPECT_EQ(Diamonds(), left);

    // If the player taps twice, only one random child is bought.
    EXPECT_EQ(library.Buy(result->RandomResult(), result->PriceRandomResult(), Random), BuyResults::Success);
    EXPECT_EQ(library.Buy(result->MoveToNextRandomResult(), result->PriceRandomResult(), Random),
              BuyResults::ErrorCurrentlyNotAllowed);
    EXPECT_FALSE(library.CanBreedRandomlyNow().Get());
    // The pause after a random child ends by itself when the game goes on.
    stage.Play(32, 1);
    EXPECT_TRUE(library.CanBreedRandomlyNow().Get());
}

TEST_F(CrossingTest, TheLibraryKeepsWhatTheGameDoesNotKnow) {
    const auto result = Cross();
    ASSERT_TRUE(result);
    // Taken from a real crossing, so the library can find this kind again by its id.
    const std::string child = result->SpecificResult()->Id().Id();
    EXPECT_EQ(library.FromCreationData({"gone", child}), 1);
    // The known child comes first and the unknown id after it, although they were given the other
    // way round. What matters is that "gone" is still there to be saved again.
    EXPECT_EQ(library.GetCreationData(), (std::vector<std::string>{child, "gone"}));
}

} // namespace
} // namespace kt7
