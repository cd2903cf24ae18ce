/*
 * Plays missions through their encapsulations, as the windows would. The first test loses a
 * cleaning run, continues it once for money and once for an advert, wins it, and then skips the
 * wait for the next run. The second rebuilds a tank piece by piece and checks which question the
 * player gets on leaving. In both, the player's text is read after each step, so the comparisons
 * depend on the order of the calls.
 */
#include "game/missions/Missions.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/ListOfDecorations.h"
#include "support/game/OwnedTank.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

struct MissionFacades : testing::Test {
    // The body runs after all members below are initialised, so the game can be used here.
    MissionFacades() { game.Payout({Currencies::LevelInternalOnly, 30}, true, true); }
    // Looks through the time-based missions only and gives null if none has this type. Each call
    // creates a new encapsulation for the mission.
    std::shared_ptr<MainMissionEncapsulation> Find(IMainMissionTypes type) {
        for (MainMissionTimeBased* const mission : game.Missions()->MainMissionsTimeBased())
            if (mission->Type() == type) return MainMissionEncapsulation::Create(mission);
        return nullptr;
    }
    // Meant for coins and diamonds only: any currency other than coins is answered with the
    // diamonds.
    BigInt FundsIn(Currencies currency) {
        return currency == Currencies::Coin ? game.Funds().Coins().Get() : game.Funds().Diamonds().Get();
    }

    std::shared_ptr<tests::TappingPlayer> player;
    tests::CareerStage stage{{.Configure = tests::TappingPlayer::Installer(player)}};
    GameReal& game = stage.Game();
    IUIContext& ui = stage.UIContext();
};

TEST_F(MissionFacades, ALostRunGoesOnForMoneyOrAnAdvert) {
    const auto facade = Find(IMainMissionTypes::CleanTimeBased);
    // Both casts are to references, so a mission of another type would throw here and end the test
    // at once.
    auto& clean = dynamic_cast<MainMissionTimeBasedHabitatClean&>(facade->MainMissionBase());
    auto& waits = dynamic_cast<MainMissionEncapsulationDelayedPlayBased&>(*facade);
    // Reports so many pieces of garbage as cleaned and then ends the run. A count of 1 leaves the
    // run lost, while the count that is still left wins it. A count of 0 would just end the run.
    const auto find = [&](int count) {
        for (; count > 0; --count)
            clean.GetNewOrCurrentMissionHabitat()->AsHabitat().ReportGarbageCleaned(GfxCleanGarbageResult{true});
        facade->OpenEndUIMission(ui);
        facade->OnOpenedEndUIMission();
    };
    int goesOn = 0;
    const Action<> goOn = Fn([&] { ++goesOn; });
    // The same mission is played twice. The second round can start only because the first one pays
    // its way past the wait at its end.
    for (const bool forMoney : {true, false}) {
        ASSERT_FALSE(facade->IsDone());
        facade->PlayWithUIIntegration(ui);
        find(1);
        EXPECT_FALSE(facade->IsSuccess());

        // Without enough money the run stays lost.
        const auto price = facade->ContinuePaidPrice();
        // Reads the balance anew at each call, in the currency of the price for going on.
        const auto owned = [&] { return FundsIn(price.Currency); };
        // The account is emptied completely, so that any price above zero is out of reach. An
        // empty account is skipped, as there is nothing to pay.
        EXPECT_TRUE(owned() == 0 || game.Pay({price.Currency, owned()}, {}, true));
        player->Read();
        facade->ContinuePaidWithUIIntegration(ui, goOn);
        EXPECT_EQ(goesOn, 0);
        EXPECT_TRUE(player->Read().starts_with("refused: ErrorInsufficientFunds for " + price.Amount.ToString()));

        // The money is paid out in the round with the advert too. An unchanged balance then shows
        // that the advert was free and not that the account was empty.
        game.Payout({price.Currency, 1'000}, true, true);
        const BigInt before = owned();
        player->Read();
        if (forMoney)
            facade->ContinuePaidWithUIIntegration(ui, goOn);
        else
            facade->ContinueAdWithUIIntegration(ui, goOn);
        // Checks for exactly one call and sets the counter back to 0 for the next round.
        EXPECT_EQ(std::exchange(goesOn, 0), 1);
        EXPECT_EQ(player->Read(), forMoney ? "" : "advert: ContinueMainMissionClean");
        EXPECT_EQ(owned(), forMoney ? before - price.Amount : before);
        // Going on keeps the piece found before, so only the rest has to be reported for the run
        // to succeed.
        find(clean.GarbageCountLeft());
        EXPECT_TRUE(facade->IsSuccess());
        facade->StopPlayingWithUIIntegration(ui);
        // The whole text is compared, so the end of the cleaning has to come first, then the
        // missions, and nothing else.
        EXPECT_EQ(player->Read(), "window: end of the cleaning\nwindow: missions");

        // Then the player has to wait for the next run, or pay for it.
        EXPECT_TRUE(facade->IsDone());
        // The price may also be an advert, so the text expected below depends on it. The payout
        // covers the case that it is money.
        const auto playNow = waits.PlayNowOption1Price();
        game.Payout({playNow.Currency, 1'000}, true, true);
        player->Read();
        waits.HandlePaidOption1WithUIIntegration(ui);
        EXPECT_EQ(player->Read(), playNow.IsWatchAd() ? "advert: PlayTimeBasedMissionCleanNow" : "");
        // The mission is open again, which the next round demands with its first check.
        EXPECT_FALSE(facade->IsDone());
    }
}

// The game must ask before the player leaves an unfinished tank.
TEST_F(MissionFacades, ATankIsRebuilt) {
    const auto missions = game.Missions()->MainMissionsLevelBased();
    if (missions.empty()) GTEST_SKIP() << "the content has none";
    const auto facade = std::dynamic_pointer_cast<MainMissionItemEncapsulationLevelBasedAquascape>(
        MainMissionEncapsulation::Create(missions[0]));
    ASSERT_TRUE(facade);
    stage.Play(2);
    EXPECT_TRUE(facade->ConsiderAsNew());
    EXPECT_FALSE(facade->GetThumbnailInfoCurrentAquarium(ui) || facade->HasScapedAtAll() || facade->IsDone());
    facade->PlayWithUIIntegration(ui);
    // Leaving an untouched tank loses nothing, so no question is asked and the text stays empty.
    facade->OpenEndUIMission(ui); // nothing was placed
    EXPECT_EQ(player->Read(), "");
    EXPECT_FALSE(facade->IsSuccess());

    auto& mission = dynamic_cast<MainMissionLevelBasedAquascape&>(facade->MainMissionBase());
    Aquarium& tank = mission.GetCurrentMissionAquarium()->AsAquarium();
    // The list is fetched once, before anything is placed, so the loop runs over a fixed number of
    // decorations while the tank changes.
    const auto offered = tank.GetAvailableDecorationsOtherContainers();
    ASSERT_FALSE(offered.empty());
    for (size_t i = 0; i < offered.size(); ++i) {
        EXPECT_TRUE(tank.BuyDecoration(Hold(offered[i].first)).Success());
        facade->OpenEndUIMission(ui);
        // With 3 decorations, the first two rounds get the question that warns of missing pieces
        // and names two buttons. The third gets the plain confirmation.
        const bool all = i + 1 == offered.size();
        EXPECT_EQ(facade->HasScapedAll(), all);
        EXPECT_EQ(player->Read(), all ? "asked: missionaquascape.exitconfirmation"
                                      : "asked: missionaquascape.exitconfirmation.notallplaced [general.exit] "
                                        "[general.continue]");
    }
    EXPECT_TRUE(facade->PlacedAll());
    facade->StopPlayingWithUIIntegration(ui);
}

} // namespace
} // namespace kt7
