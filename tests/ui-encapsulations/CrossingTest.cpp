/*
 * Checks what the player sees and pays when a crossbred kind is bought for the breed library. The
 * fixture starts a game with plenty of money, and its helpers look for a kind that can still be
 * added and carry out one purchase, returning the text that followed the question. The tests
 * compare that text with the library's count and, where money matters, with the diamonds before
 * and after. The order of purchases within a test counts, since the first one changes what the
 * second is told.
 */
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/trade/TradeResults.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/Creatures.h"
#include "game/missions/Missions.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using enum BreedLibraryBuyUseCases;

class CrossingFacade : public testing::Test {
protected:
    // The money is paid out before each test, so that the library or the mission decides how a
    // purchase ends and not a lack of funds.
    CrossingFacade() {
        game.AddGamePoints(BigInt(1'000'000'000), false);
        game.Payout({Currencies::Coin, 1'000'000}, true, true);
        game.Payout({Currencies::Diamond, 10'000}, true, true);
    }
    // Returns a new crossbred kind that no mission asks for and that isn't in the library yet. Null if there is none.
    std::shared_ptr<CreaturePrototype> NewChild() {
        auto& context = CreaturePrototypeCrossableCreaturePrototypeContext::Standard();
        const auto kinds = game.GfxPrototype().GetAvailablePureCreaturePrototypes();
        // One counter stands for both parents: the quotient picks the first and the remainder the
        // second. With 4 kinds, pair 6 gives kinds 1 and 2, and pair 9 gives kinds 2 and 1, so
        // both orders are tried, and also a kind with itself.
        for (size_t pair = 0; pair < kinds.size() * kinds.size(); ++pair) {
            const auto parent = game.Creatures().GetTheOnePrototype(kinds[pair / kinds.size()]->Identifier());
            const auto other = game.Creatures().GetTheOnePrototype(kinds[pair % kinds.size()]->Identifier());
            if (parent->CanCrossWith(context, other.get()) != CrossWithResults::Success) continue;
            const auto child = parent->CrossWith(context, other.get()).Value2()->SpecificResult();
            if (!child->GetCollectionMission() && !library.ContainsItemWithId(child->Id())) return child;
        }
        return nullptr;
    }
    // Buys the kind, agrees to the question, and returns what the player saw afterwards.
    std::string Buy(const std::shared_ptr<CreaturePrototype>& kind, BreedLibraryBuyUseCases useCase = Specific) {
        // Reading empties the record, so text from an earlier step can't be taken for this
        // purchase's question.
        player->Read();
        BreedLibraryCreaturePrototypeEncapsulation(kind).BuyForWithUIIntegration(library, {Currencies::Diamond, 5},
                                                                                 useCase, stage.UIContext());
        const std::string seen = player->Read();
        EXPECT_EQ(seen.find("asked: "), 0u);
        // Only the text behind the first line is returned. A question followed by the line "info:
        // x" gives "info: x", and a question with nothing after it gives an empty string.
        const size_t end = seen.find('\n');
        return end == seen.npos ? "" : seen.substr(end + 1);
    }
    BigInt Diamonds() { return game.Funds().Diamonds().Get(); }

    // The installer is handed this still empty pointer and fills it, so it has to be constructed
    // before the stage.
    std::shared_ptr<tests::TappingPlayer> player;
    tests::CareerStage stage{{.Configure = tests::TappingPlayer::Installer(player)}};
    GameReal& game = stage.Game();
    BreedLibrary& library = game.BreedLibrary();
};

TEST_F(CrossingFacade, ANewKindIsShownAndAKnownOneCostsNothing) {
    const auto child = NewChild();
    ASSERT_TRUE(child);
    const std::string added = "toast: " + stage.UIContext().LidManager()->AddedToXLibMessage()->Value();
    const std::string first = Buy(child);
    EXPECT_NE(first.find(added), std::string::npos) << first;
    EXPECT_NE(first.find("window: crossed kind"), std::string::npos) << first;
    EXPECT_EQ(library.Count(), 1);

    const BigInt left = Diamonds();
    // Equality, unlike the searches above, also rules out any further message or window.
    EXPECT_EQ(Buy(child), "info: " + stage.UIContext().LidManager()->AddedToXLibMessageAlreadyInLibrary()->Value());
    EXPECT_EQ(Diamonds(), left);
    EXPECT_EQ(Buy(child, Random), "window: crossed kind"); // a random cross may give a known kind
    EXPECT_EQ(library.Count(), 1);
}

TEST_F(CrossingFacade, ACollectedKindGoesToItsMission) {
    const auto wanted = game.Missions()->CreatureCollectionMissions()[0]->TargetPrototype();
    const std::string first = Buy(wanted);
    EXPECT_NE(first.find("window: just collected"), std::string::npos) << first;
    EXPECT_EQ(Buy(wanted), "info: " + stage.UIContext().LidManager()->AddedToXLibMessageAlreadyCollected()->Value());
    EXPECT_EQ(Buy(wanted, Random), "window: collected before");
    EXPECT_EQ(library.Count(), 0);
}

TEST_F(CrossingFacade, AFullLibraryTakesNoMoreAndNoMoney) {
    // NewChild skips kinds that the library has, so each round adds a different one until there is
    // no room. Adding to the items directly costs no diamonds and asks nothing.
    while (library.HasCapacity()) {
        const auto child = NewChild();
        ASSERT_TRUE(child);
        ASSERT_EQ(library.Items().Add(child), AddResults::Success);
    }
    const int count = library.Count();
    const BigInt left = Diamonds();
    // This has to be a kind the library lacks, or the player would be told that it is already
    // there and not that there is no room.
    const auto child = NewChild();
    ASSERT_TRUE(child);
    EXPECT_EQ(Buy(child).find("refused: ErrorNoCapacity"), 0u);
    EXPECT_EQ(library.Count(), count);
    EXPECT_EQ(Diamonds(), left);
}

} // namespace
} // namespace kt7
