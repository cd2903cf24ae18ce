/*
 * Drives a whole career with a real UI, hands it result codes or changes its game, and checks
 * which window then lies on top. Tests that share the fixture first close what is open, then
 * trigger an event, and read the answer from the window manager or the topmost message. Windows
 * and game changes advance by frames, so the calls to Frame, Play and Press between the steps are
 * part of what is tested. Some tests replace the running game, after which the current one must be
 * fetched from the stage again.
 */
#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "core/results/CodeOf.h"
#include "core/texts/IString.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameHost.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/missions/LevelMission.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
#include "game/modes/GameRealRecord.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/ui/Text.h"
#include "support/platform/RecordingLog.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/DialogTypes.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/menu/ModalWindowSettingsUI.h"
#include "ui/windows/shop/ShopRecords.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

using namespace kt7;
using Types = ModalWindowTypes;

// Tests which messages and windows the UI shows for result codes and events of the game.
class Answers : public testing::Test {
protected:
    Answers() {
        // Notes the offered packs before it builds the window, since the tests compare packs and
        // not what the window draws. The lambda holds `this`, so `packs` always belongs to the
        // fixture of the running test.
        career.UI().WindowMakers().Add<ShopSimpleWindow>([this](const ShopSimpleWindow& window) {
            packs = window.Packs;
            return std::make_shared<ModalWindow>(career.stage.UIContext(), window.Type(), "ModalWindowShopSimpleV2UI",
                                                 window);
        });
    }
    // The frame lets the closing take effect before the next event, so windows of an earlier case
    // aren't counted in the next one.
    void CloseAll() {
        career.Windows().CloseAllModalWindows();
        career.Frame();
    }
    // Returns what `tell` makes the player see: nothing (""), packs to buy ("shop"), or the text of a message.
    std::string Read(const std::function<void()>& tell) {
        CloseAll();
        tell();
        // Windows that are still opening count too, so no frame is needed after `tell`. More than
        // one window fails the test, even if the topmost one has the right text.
        const int32_t count = career.Windows().OpeningOrOpenModalWindowCount();
        EXPECT_LE(count, 1);
        return count == 0 ? "" : career.Windows().IsTopmost(Types::ShopSimpleSeveral) ? "shop" : career.TopMessage();
    }

    tests::WindowedCareer career;
    // Refers to the game the career began with. Once a test has replaced that game, it must ask
    // `career.stage.Game()` instead.
    GameReal& game = career.stage.Game();
    std::vector<std::shared_ptr<IShopPurchaseEncapsulation>> packs; // of the last simple shop
};

// Runs through the values of each result enum, so a newly added code without a message fails here
// without a change to the test.
TEST_F(Answers, EachCodeHasItsMessageAndMissingMoneyTheShop) {
    UIManager& ui = career.UI();
    const SimpleMonetaryValueStructBased price(Currencies::Diamond, 1000);
    CreaturePrototype& kind = *game.Creatures().GetTheOnePrototype(Identifier("cpd1"));
    // `broken` is a code made from a failure with free text. It must read exactly like
    // ErrorUnknown, so that the player gets a general message and not an empty window.
    const auto check = [&]<class T>(const char* name, T broken, auto&& handle) {
        SCOPED_TRACE(name);
        for (const T code : platform::EnumValues<T>()) {
            if (code == T::Success) continue;
            const std::string read = Read([&] { handle(code); });
            EXPECT_FALSE(read.empty()) << platform::EnumName(code);
            // Compares two truths, so it fails both when missing money shows a mere message and
            // when another code opens the shop. Going by the name of the code lets the check also
            // compile for enums that have no such value.
            EXPECT_EQ(read == "shop", platform::EnumName(code) == "ErrorInsufficientFunds") << platform::EnumName(code);
        }
        EXPECT_EQ(Read([&] { handle(broken); }), Read([&] { handle(T::ErrorUnknown); }));
    };
    // The argument serves only to deduce T; its value is ignored.
    const auto brokenOf = []<class T>(T) { return CodeOf(Result<T>::Fail("it broke down")); };
    check("buy", brokenOf(BuyResults{}), [&](BuyResults code) { ui.HandleBuyError(code, price); });
    check("sell", brokenOf(SellResults{}), [&](SellResults code) { ui.HandleSellError(code, price); });
    check("cross", brokenOf(BuyResults{}), [&](BuyResults code) { ui.HandleXBreedError(code, kind, price); });
    check("breed", brokenOf(BreedResults{}), [&](BreedResults code) { ui.HandleBreedError(code, kind, price); });
    check("grow", brokenOf(InstantGrowResults{}),
          [&](InstantGrowResults code) { ui.HandleInstantGrowError(code, price); });
    check("recolour", brokenOf(RecolorResults{}), [&](RecolorResults code) { ui.HandleRecolorError(code, price); });
    check("deliver", brokenOf(PostalDeliveryResults{}),
          [&](PostalDeliveryResults code) { ui.HandlePostalDeliveryError(code, price); });
    check("sticker", brokenOf(PersonalizeResults{}),
          [&](PersonalizeResults code) { ui.HandlePlaceStickerError(code, price); });
    // This handler also takes the error text and a storage, so the lambda fetches both anew for
    // each code. It needs a game with at least one storage.
    check("store", brokenOf(AddResults{}), [&](AddResults code) {
        ui.HandleMoveToStorageError(code, AddResultExtensions::GetErrorString(code, career.stage.UIContext()),
                                    game.Storages().TheItems()[0].get());
    });
}

// Sets a language because it searches for real words. For each of the three currencies a message
// is expected here, and it must name the currency that is short.
TEST(AnswersInWords, AdviseForWhatIsMissingWhereNoShopCanHelp) {
    tests::WindowedCareer career({.Language = SupportedLanguages::English});
    for (const auto& [currency, advice] :
         {std::pair(Currencies::Coin, "more coins"), std::pair(Currencies::Diamond, "more diamonds"),
          std::pair(Currencies::SkillPoint, "more skill points")}) {
        career.Windows().CloseAllModalWindows();
        career.Frame();
        for (int i = 0; i < 2; ++i) // the second time, the message is open already
            career.UI().HandleBuyError(BuyResults::ErrorInsufficientFunds, {currency, 100'000});
        EXPECT_NE(career.TopMessage().find(advice), std::string::npos) << career.TopMessage();
    }
}

TEST_F(Answers, WhereSomethingIsMissingAButtonLeadsThere) {
    UIManager& ui = career.UI();
    CreaturePrototype& kind = *game.Creatures().GetTheOnePrototype(Identifier("cpd1"));
    // Returns a closure, so the error is raised only after CloseAll has run. `code` is captured by
    // value because it is a parameter that is gone when the closure gets called.
    const auto breed = [&](BreedResults code) { return [&ui, &kind, code] { ui.HandleBreedError(code, kind, {}); }; };
    using enum BreedResults;
    // Where a nursery is missing or none suits, the button must lead to buying one. Where
    // nurseries exist but are full, it must lead to the list of tanks.
    const struct {
        const char* Name;
        std::function<void()> Tell;
        Types Next;
    } cases[] = {
        {"no nursery", breed(ErrorNoNurseryAtAll), Types::AddNursery},
        {"no salt water", breed(ErrorNoSaltwaterNurseryAtAllHasSpaceForNewOne), Types::AddNursery},
        {"no fresh water", breed(ErrorNoFreshwaterNurseryAtAllHasSpaceForNewOne), Types::AddNursery},
        {"no jelly water", breed(ErrorNoJellyNurseryAtAllHasSpaceForNewOne), Types::AddNursery},
        {"none that suits", breed(ErrorNoSuitableNurseryFoundHasSpaceForNewOne), Types::AddNursery},
        {"full nurseries", breed(ErrorNoNurseryCapacity), Types::DetailedAquariumList},
    };
    for (const auto& each : cases) {
        CloseAll();
        each.Tell();
        career.Press(1);
        career.Frame();
        EXPECT_TRUE(career.Windows().IsTopmost(each.Next)) << each.Name;
    }
}

// Follows the breeding callback through the purchase: message, nursery window, buying, perhaps one
// more question, then breeding.
TEST_F(Answers, WhoGetsTheNurseryThatWasMissingGoesOnBreeding) {
    CreaturePrototype& kind = *game.Creatures().GetTheOnePrototype(Identifier("cpd1"));
    int bred = 0;
    career.UI().HandleBreedError(BreedResults::ErrorNoNurseryAtAll, kind, {}, Fn([&bred] { ++bred; }));
    career.Press(1);
    career.Play(1);
    ASSERT_TRUE(career.Windows().IsTopmost(Types::AddNursery));
    // Opening the purchase window must not breed yet, as nothing has been bought.
    EXPECT_EQ(bred, 0);
    career.Tap("ButtonBuy");
    career.Play(1);
    if (career.Windows().OpeningOrOpenModalWindowCount() > 0) career.Press(1); // asks, as no tank has this water
    // Exactly one call is right: zero would mean the callback got lost on the way through the
    // windows, two that it was run by more than one of them.
    EXPECT_EQ(bred, 1);
}

// The shop offers three packs: the first one that covers the missing amount and the next two, or the last three.
TEST_F(Answers, TheSimpleShopOffersPacksAroundTheMissingAmount) {
    // The expected packs are found by their index in this list, so its order matters.
    const auto all = game.GetIAPsForCurrencySortedAsNewList(Currencies::Coin, false);
    const auto rewardOf = [&](size_t i) {
        return dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValue&>(*all.at(i)).MonetaryReward();
    };
    // With more than three packs, `all.size() - 3` can't wrap around and index 3, the highest one
    // used when `First` is 1, exists.
    ASSERT_GT(all.size(), 3u);
    const int owned = game.Funds().Coins().Get().ToClamped<int>();
    const int last = rewardOf(all.size() - 1).AmountAsInt();
    // `Wanted` is the full price, so the missing amount is `Wanted` less what is owned. Say 500
    // coins are owned and the packs give 100, 250 and more: 600 misses exactly 100 and starts at
    // pack 0, while 601 misses 101 and starts at pack 1. The last two cases would start at the
    // last pack or beyond it, and are moved back so that three packs still fit.
    const struct {
        int Wanted;
        size_t First;
    } cases[] = {{0, 0},
                 {owned + rewardOf(0).AmountAsInt(), 0},
                 {owned + rewardOf(0).AmountAsInt() + 1, 1},
                 {owned + last, all.size() - 3},
                 {owned + last + 1, all.size() - 3}};
    for (const auto& each : cases) {
        CloseAll();
        career.UI().ShowSimpleShop({Currencies::Coin, each.Wanted});
        // Must stop the test on failure, because the loop below indexes three packs.
        ASSERT_EQ(packs.size(), 3u);
        for (size_t i = 0; i < 3; ++i)
            EXPECT_EQ(packs[i]->Price(), all[each.First + i]->Price()) << each.Wanted << " " << i;
    }
}

// Checks both sides of each limit: below 100, 100 to 200, 201 to 275, and from 276 on.
TEST(DialogTypes, FollowTheLengthOfTheText) {
    using Options = ModalWindowTextOnlyGeneralOptions;
    const auto title = AsDirectString("Title");
    // Only the length counts, so the text is a row of x. It is a temporary that lives until OfText
    // has returned, which is enough as only the type is kept.
    const auto type = [&](size_t length, const std::shared_ptr<const IString>& above = nullptr,
                          Options options = Options::None) {
        return DialogTypes::OfText(above.get(), AsDirectString(std::string(length, 'x')).get(), options, false);
    };
    EXPECT_EQ(type(99), Types::TextOnlyPartialScreenShortestTextNoTitle);
    // A title or the error option rules out the smallest window, which has no room for a title, so
    // 99 characters move up to the next type.
    EXPECT_EQ(type(99, title), Types::TextOnlyPartialScreenShortText);
    EXPECT_EQ(type(99, nullptr, Options::Error), Types::TextOnlyPartialScreenShortText);
    EXPECT_EQ(type(100), Types::TextOnlyPartialScreen);
    EXPECT_EQ(type(200), Types::TextOnlyPartialScreen);
    EXPECT_EQ(type(201), Types::TextOnlyPartialScreenLongText);
    EXPECT_EQ(type(275), Types::TextOnlyPartialScreenLongText);
    EXPECT_EQ(type(276), Types::TextOnlyPartialScreenReallyLongText);
}

// The player rises from level 1 to 5 at once. Each level must be paid once, and a single window must tell of the last
// one. In the second run, another game replaces this one in the same frame, and then the first one is taken back.
TEST_F(Answers, EachLevelPaysOnceToItsGameAndOneWindowTellsOfTheLast) {
    // Asks the stage each time, since the second run replaces the game and the amounts must come
    // from the one now running.
    const auto funds = [this] {
        GameReal& now = career.stage.Game();
        return std::pair(now.Funds().Diamonds().Get(), now.Funds().Coins().Get());
    };
    const auto atStart = funds();
    auto expected = atStart;
    // Starts at 2 because the player already has level 1. The sum over levels 2 to 5 is what must
    // arrive, though only level 5 gets a window.
    for (int level = 2; level <= 5; ++level) {
        const auto mission = game.Missions()->GetNewLevelMission(level);
        for (const SimpleMonetaryValueStructBased& reward : mission->Rewards()) {
            if (reward.Currency == Currencies::Diamond) expected.first += reward.AmountAsInt();
            if (reward.Currency == Currencies::Coin) expected.second += reward.AmountAsInt();
        }
    }
    // Without any rewards, the later comparisons would hold even if nothing were paid.
    EXPECT_NE(expected, atStart);
    const auto play = [this] {
        for (int i = 0; i < 3; ++i) career.Frame();
    };
    for (const bool swaps : {false, true}) {
        SCOPED_TRACE(swaps);
        CloseAll();
        GameReal& played = career.stage.Game();
        // Adds the points for level 5 in one go, so several levels are due before the next frame.
        played.AddGamePoints(played.GamePoints().GetTotalPointsRequiredForLevel(5), false);
        if (swaps) {
            // No frame has passed since the points were added. The state is copied here, as it has
            // to outlast the game it came from.
            const GameRealCreationData left = played.PersistReally()->CreationData;
            career.stage.Host().RequestStartNewGame();
            play();
            // The new game must get neither the rewards nor the window of the game it replaced.
            EXPECT_EQ(funds(), atStart);
            EXPECT_FALSE(career.Windows().IsOpen(Types::LevelUp));
            GameRealCreationParameters(left)
                .Create(career.stage.Context(), GameHost::FILENAME_GAME)
                ->TakeOverAsMainGame(career.stage.Game(), true, false);
        }
        play();
        EXPECT_EQ(career.stage.Game().Level(), 5);
        // The same sum is expected in both runs: a level must neither be paid again when the game
        // is taken back nor be lost by the swap.
        EXPECT_EQ(funds(), expected);
        // Only the diamonds of level 5 may be in flight, because those of levels 2 to 4 have no
        // window to be collected from, though the funds hold them all. `game` is still valid here,
        // as the first run hasn't replaced it.
        if (!swaps) { // the money display leaves out what the player hasn't collected yet
            const auto last = game.Missions()->GetNewLevelMission(5);
            int64_t diamonds = 0;
            for (const SimpleMonetaryValueStructBased& reward : last->Rewards())
                if (reward.Currency == Currencies::Diamond) diamonds += reward.AmountAsInt();
            EXPECT_GT(diamonds, 0);
            EXPECT_EQ(career.stage.UIContext().ParticleManager()->DiamondsFlying().Get(), diamonds);
        }
        EXPECT_TRUE(career.Windows().IsTopmost(Types::LevelUp));
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), swaps ? 2 : 1); // in the second run, above the menu
        // The second run needs a fresh game, since it expects the funds of the start plus one
        // round of rewards.
        if (!swaps) career.stage.Host().RequestStartNewGame();
        play();
    }
}

// Replacing a game halts the picture, so the player must see before that he has to wait.
TEST_F(Answers, AnotherGameBeginsBehindTheLoadingCircle) {
    const tests::RecordingLog log;
    const Guid played = game.GameGuid();
    const std::filesystem::path backup = std::filesystem::path(career.stage.Folder()) / played.ToString() / "backup";
    std::filesystem::create_directories(backup / "occupied"); // makes writing fail, like a full disk
    career.Play(1);                                           // until the first game is uncovered
    // The failing run comes first because it leaves the game in place, so the second run can begin
    // with the same `played`.
    for (const bool fails : {true, false}) {
        SCOPED_TRACE(fails);
        CloseAll();
        career.UI().ShowSettings({});
        career.Tap("general.newgame");
        career.Tap("Button1");
        career.Frame();
        EXPECT_FALSE(career.stage.IsCovered());
        career.screen.Tap("Button2"); // ends with the frame of the answer
        // The circle is already visible while the old game is still the current one: the
        // replacement must wait for a later frame.
        EXPECT_TRUE(career.stage.IsCovered());
        EXPECT_EQ(career.stage.Game().GameGuid(), played);
        // By the end of this press the replacement has been tried. If it failed, the cover is
        // gone, the old game goes on and the error stays open despite the press. If it worked, the
        // new game is still covered and no message shows.
        career.PressBack();
        EXPECT_EQ(career.stage.IsCovered(), !fails);
        EXPECT_EQ(career.stage.Game().GameGuid() == played, fails);
        EXPECT_EQ(career.TopMessage(), fails ? "error.message" : "");
        // Clears the obstacle, so that the next run can write its backup.
        std::filesystem::remove_all(backup);
    }
}

TEST(OpenWindows, ChangeTheirLanguage) {
    tests::WindowedCareer career({.Language = SupportedLanguages::English});
    career.UI().ShowSettings({});
    career.Play(0.2);
    // The row is looked up once and read again after the change, so the open window has to
    // translate its rows in place and not build new ones.
    auto* const row = career.Canvas().GetInChildren<SettingRowUI>();
    const auto name = [row] { return row->Label->Owner().GetInChildren<platform::Text>()->String(); };
    // Kept as a copy, so it still holds the English text when the label changes.
    const std::string before = name();
    career.stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(SupportedLanguages::German);
    career.Play(0.2);
    EXPECT_NE(name(), before);
}

} // namespace
