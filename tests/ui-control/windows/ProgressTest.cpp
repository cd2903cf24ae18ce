/*
 * Plays through the skill list and the daily reward as a player would, with real windows over a
 * real game. Each test first pays out levels and currencies to reach the state it needs, then
 * taps, lets time pass and compares the funds and skills of the game with what the windows show.
 * The time between the steps is needed, because windows open and close over several frames. The
 * skill list also keeps its filter in the session's window data, which one test changes directly
 * to prepare the next opening.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/hints/GameCounts.h"
#include "game/modes/GameReal.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"
#include "platform/ui/Control.h"
#include "platform/ui/Text.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/menu/ModalWindowMainMenuUI.h"
#include "ui/windows/progress/ModalWindowDetailedSkillListUI.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <optional>
#include <string>

namespace {

using namespace kt7;

TEST(SkillList, TeachesForAsLongAsThereArePoints) {
    tests::WindowedCareer career;
    GameReal& game = career.stage.Game();
    static_cast<void>(game.Payout({Currencies::LevelInternalOnly, 59}, true, true));
    static_cast<void>(game.Payout({Currencies::SkillPoint, 20}, true, true));
    // Windows that the payouts may have opened would lie above the skill list and take the taps.
    career.Windows().CloseAllModalWindows();
    career.Frame();
    // The sum over all skills rises by one whichever skill was bought, so the test needn't know
    // which card the tap reaches.
    const auto learnt = [&game] {
        int levels = 0;
        for (SkillBase* const skill : game.Skills().GetAllSkills()) levels += skill->CurrentLevelOneBased();
        return levels;
    };
    career.UI().ShowDetailedSkillOverview({});
    for (int i = 0; i < 3; ++i) {
        // Read before the tap, because the price differs between skills: the test only demands
        // that the points get fewer.
        const BigInt points = game.Funds().SkillPoints().Get();
        const int before = learnt();
        career.Tap("ButtonBuy");
        // If the list is no longer on top, a question has opened above it and must be answered
        // before anything is learnt.
        if (!career.Windows().IsTopmost(ModalWindowTypes::DetailedSkillList)) career.Tap("general.yes");
        career.Play(0.2);
        EXPECT_EQ(learnt(), before + 1);
        EXPECT_LT(game.Funds().SkillPoints().Get(), points);
    }
}

TEST(SkillList, CallsAndBeginsWhereThePlayerCanLearnSomething) {
    tests::WindowedCareer career;
    GameReal& game = career.stage.Game();
    static_cast<void>(game.Payout({Currencies::LevelInternalOnly, 3}, true, true));
    // Opens the main menu anew each time, so the answer reflects the current points, and any skill
    // list still open is closed. The call to the player counts as present when a text exists below
    // the image for the skill points.
    const auto isCalled = [&] {
        career.UI().ShowMainMenuByClosingOtherWindows();
        career.Play(0.3);
        const auto* const menu = career.Canvas().GetInChildren<ModalWindowMainMenuUI>();
        return menu->ExtendedImageAndTextSkillPoints->Owner().GetInChildren<platform::Text>({}, false) != nullptr;
    };
    // Takes whatever the levels have brought, so that exactly zero points remain and the next
    // payout makes exactly one.
    static_cast<void>(game.Pay({Currencies::SkillPoint, game.Funds().SkillPoints().Get()}, {}, true));
    EXPECT_FALSE(isCalled());
    static_cast<void>(game.Payout({Currencies::SkillPoint, 1}, true, true));
    EXPECT_TRUE(isCalled());
    // With nothing to learn in the first tab, the tap on "ButtonBuy" below can succeed only if the
    // list begins in another one.
    ASSERT_EQ(GameCounts::SkillsLearnable(game, ILogicSkillGroupGroups::Aquarist), 0) << "the first tab";
    career.UI().ShowDetailedSkillOverview({});
    career.Play(0.3);
    career.Tap("ButtonBuy");
    if (!career.Windows().IsTopmost(ModalWindowTypes::DetailedSkillList)) career.Tap("general.yes");
    career.Play(0.3);
    EXPECT_TRUE(game.Funds().SkillPoints().Get().IsZero());
    EXPECT_FALSE(isCalled());
}

// The list must show the skill to which the player is sent, whichever filter he had set before. After the last level of
// a skill is bought, the filter for open skills leaves it out.
TEST(SkillList, ShowsTheSkillThatThePlayerIsSentTo) {
    using Types = ILogicSkillTypes;
    // With English set, the question is answered below through the visible word "Yes"; the tests
    // above use the key "general.yes".
    tests::WindowedCareer career{{.Language = SupportedLanguages::English}};
    GameReal& game = career.stage.Game();
    static_cast<void>(game.Payout({Currencies::LevelInternalOnly, 97}, true, true));
    career.Play(0.5);
    // A card counts only if its x lies between 0 and 960 and its text equals the name of the
    // skill. A card that exists but lies outside that range is not shown.
    const auto shown = [&](Types type) {
        const std::string name =
            SkillEncapsulation(game.Skills().GetSkill(type)).GetFixedName(career.stage.UIContext())->Value();
        const auto cards = career.Canvas().GetAllInChildren<SkillCardUI>(false);
        return std::ranges::any_of(cards, [&](SkillCardUI* card) {
            const float x = card->Owner().Transform().Position().x;
            return x > 0 && x < 960 && card->TextName->Owner().GetInChildren<platform::Text>()->String() == name;
        });
    };
    const auto open = [&](std::optional<Types> type) {
        career.Windows().CloseAllModalWindows();
        career.Play(0.2);
        career.UI().ShowDetailedSkillOverview(type);
        career.Play(0.3);
    };
    // Writes the filter into the memory of the list instead of tapping it. The window reads it
    // when it opens next, so a call to open() must follow.
    const auto choose = [&](uint32_t states) {
        const auto memory =
            career.stage.UIContext().SessionManager()->WindowData().Get<ListMemory<ISkillEncapsulation>>(
                ModalWindowTypes::DetailedSkillList);
        memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(0, states, true);
    };
    // The list must have been opened once before choose() can find its memory in the session.
    open({});
    for (const uint32_t states : {0u, 1u, 2u}) // filters: all, learnt, open
        for (const Types type :
             {Types::AquaristLargerTanks, Types::ScientistRecolorUpgrade, Types::AquaristLargerTanksRound}) {
            choose(states);
            open(type);
            EXPECT_TRUE(shown(type)) << states << " " << platform::EnumName(type);
        }

    // A single purchase completes this skill, so it passes the open filter before buy() and fails
    // it afterwards.
    open(Types::AquaristGravelPaint); // it has one level
    career.Windows().CloseAllModalWindows();
    choose(2);
    open({});
    ASSERT_TRUE(shown(Types::AquaristGravelPaint));
    // Finds the card by name and clicks its button directly, so neither the position of the card
    // nor the order of the list matters. A question that opens is answered with yes.
    const auto buy = [&] {
        const auto cards = career.Canvas().GetAllInChildren<SkillCardUI>(false);
        const std::string name = SkillEncapsulation(game.Skills().GetSkill(Types::AquaristGravelPaint))
                                     .GetFixedName(career.stage.UIContext())
                                     ->Value();
        for (SkillCardUI* const card : cards)
            if (card->TextName->Owner().GetInChildren<platform::Text>()->String() == name)
                card->Offer->Owner().GetInChildren<platform::Button>({}, false)->Clicked();
        career.Play(0.3);
        if (!career.Windows().IsTopmost(ModalWindowTypes::DetailedSkillList)) career.Tap("Yes");
        career.Play(0.3);
    };
    // No points are left, so the first purchase must fail.
    static_cast<void>(game.Pay({Currencies::SkillPoint, game.Funds().SkillPoints().Get()}, {}, true));
    buy(); // with too few points the shop opens above the list
    EXPECT_FALSE(career.Windows().IsTopmost(ModalWindowTypes::DetailedSkillList));
    EXPECT_TRUE(career.Windows().IsOpen(ModalWindowTypes::DetailedSkillList));
    // The number of windows above the list may vary, so this stops as soon as the list is on top.
    // The limit of three ends the loop if the back key closes nothing.
    for (int i = 0; i < 3 && !career.Windows().IsTopmost(ModalWindowTypes::DetailedSkillList); ++i) {
        career.PressBack(); // closes the shop, then the question behind it
        career.Play(0.3);
    }
    ASSERT_TRUE(career.Windows().IsTopmost(ModalWindowTypes::DetailedSkillList));
    static_cast<void>(game.Payout({Currencies::SkillPoint, 50}, true, true));
    buy();
    // Bought fully, and therefore gone from the list, which still uses the open filter.
    EXPECT_TRUE(game.Skills().GetSkill(Types::AquaristGravelPaint)->GetIsActivatedFully());
    EXPECT_FALSE(shown(Types::AquaristGravelPaint));
}

// The daily reward must belong to the player as soon as the window opens, even if the program crashes then.
TEST(DailyReward, IsPaidOnceADay) {
    tests::WindowedCareer career;
    static_cast<void>(career.stage.Game().Payout({Currencies::LevelInternalOnly, 1}, true, true));
    // Both lambdas ask `career` at each call instead of keeping a reference, so they read the
    // current game after a restart too.
    const auto diamonds = [&] { return career.stage.Game().Funds().Diamonds().Get(); };
    const auto flying = [&] { return career.stage.UIContext().ParticleManager()->DiamondsFlying().Get(); };
    const BigInt reward = career.stage.Game().DailyReward().Amount;
    career.Windows().CloseAllModalWindows();
    career.Play(1, 20);
    // The middle day ends with a restart while the window is open. The third shows that the next
    // reward still comes as usual afterwards.
    for (const bool ends : {false, true, false}) {
        SCOPED_TRACE(ends);
        const BigInt before = diamonds();
        // 86,400 seconds are 24 hours of 3,600 seconds, so each round is a new day.
        career.stage.Away(86'400);
        career.Play(3, 20);
        ASSERT_TRUE(career.Windows().IsOpen(ModalWindowTypes::DailyReward));
        // The window is still open here. With 100 diamonds before and a reward of 10, the player
        // already owns 110.
        EXPECT_EQ(diamonds(), before + reward);
        EXPECT_EQ(flying(), reward.ToClamped<int64_t>()); // the money display adds it when the player takes it
        if (ends) {
            career.Restart(true);
            career.Play(3, 20);
        }
        career.Windows().CloseAllModalWindows();
        career.Play(3, 20);
        // Neither closing the window nor the restart may pay again: in the example it stays at
        // 110, not 120. Nothing may be left flying either, or the display would differ from the
        // funds.
        EXPECT_EQ(diamonds(), before + reward);
        EXPECT_EQ(flying(), 0);
    }
}

} // namespace
