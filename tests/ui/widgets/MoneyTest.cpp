/*
 * Checks how the display of coins behaves while earned money is still on its way. Earn announces
 * an amount as flying, and the test raises the funds itself; the display shows the funds less what
 * is flying. Emitting the operation lets the coins arrive bit by bit, and dropping it unemitted
 * releases the whole amount at once. The operation must therefore be kept in a variable for as
 * long as the money should be held back.
 */
#include "contracts/screen/IParticleManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "support/ui/ShownFunds.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/displays/ChangeEffectHelper.h"
#include "ui/widgets/displays/FundsAndPoints.h"

#include <charconv>

namespace kt7 {
namespace {

class MoneyInFlight : public WidgetTest {
protected:
    MoneyInFlight() {
        display.Reconfigure(&funds, UIFundsBaseFundTypes::Coins, nullptr);
        stage.Run(0.5);
    }
    auto Earn(int64_t coins) { return Context().ParticleManager()->EmitMonetaryValue({Currencies::Coin, coins}); }
    // Keeps only the digits, so "1,000" reads as 1000 and a minus sign would be lost. Without any
    // digit the result is -1.
    int64_t Shown() const {
        std::string text = Seen(*display.Text);
        std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; });
        int64_t number = -1;
        std::from_chars(text.data(), text.data() + text.size(), number);
        return number;
    }
    // The text beside the display that tells a change, such as "+90", while it rises.
    TextReplacementV2* Change() const {
        return display.ChangeEffectHelper->Owner().GetInChildren<TextReplacementV2>({}, false);
    }
    // Runs until all money has arrived. The display must only count up, and in several steps.
    void ExpectCountsUpTo(int64_t amount) {
        // Forty steps of 0.1 seconds give the coins four seconds to arrive. More than one step
        // must change the number, so a single jump to the amount fails.
        int64_t before = Shown(), steps = 0;
        for (int i = 0; i < 40; ++i) {
            stage.Run(0.1);
            EXPECT_GE(Shown(), before);
            steps += Shown() != before;
            before = Shown();
        }
        EXPECT_EQ(before, amount);
        EXPECT_GT(steps, 1);
        EXPECT_EQ(flying.Get(), 0);
    }

    tests::ShownFunds& funds = tests::ShownFunds::On(stage.Root().Owner(), Flags());
    UIFunds& display = *widgets.Open("ui/UIFunds").Get<UIFunds>();
    IObservableObject<int64_t>& flying = Context().ParticleManager()->CoinsFlying();
    const platform::RectTransform& start = widgets.Views();
};

TEST_F(MoneyInFlight, TheDisplayCountsUp) {
    EXPECT_EQ(Shown(), 0);
    const auto operation = Earn(1000);
    funds.coins.Set(1000);
    stage.Run(1);
    EXPECT_EQ(Shown(), 0); // waits until the money starts to fly
    EXPECT_TRUE(operation->EmitNow(start));
    EXPECT_TRUE(operation->EmitNow(start)); // a second call has no effect
    ExpectCountsUpTo(1000);
}

TEST_F(MoneyInFlight, WhatIsDroppedIsShownAtOnce) {
    {
        const auto dropped = Earn(300);
        funds.coins.Set(300);
        EXPECT_EQ(flying.Get(), 300);
    }
    // The operation ended with the block above and took its 300 out of the flying coins.
    EXPECT_EQ(flying.Get(), 0);
    stage.Run(1);
    EXPECT_EQ(Shown(), 300);
}

TEST_F(MoneyInFlight, AnotherGameIsNoChange) {
    display.Reconfigure(nullptr, UIFundsBaseFundTypes::Coins, nullptr);
    // The funds change while the display is detached. On its return it must take over 1500 without
    // a label, and only the later change to 1600 may show one.
    funds.coins.Set(1500);
    display.Reconfigure(&funds, UIFundsBaseFundTypes::Coins, nullptr);
    stage.Run(0.1);
    EXPECT_EQ(Shown(), 1500);
    for (int i = 0; i < 5; ++i, stage.Run(0.1)) EXPECT_FALSE(Change());
    funds.coins.Set(1600);
    stage.Run(0.2);
    EXPECT_TRUE(Change());
}

TEST_F(MoneyInFlight, WhatBeginsToFlyLateIsNoLoss) {
    funds.coins.Set(300);
    stage.Run(1);
    const auto late = Earn(300);
    // The funds are not raised here, so the display falls from 300 to 0, but this must not be
    // announced as a loss.
    for (int i = 0; i < 5; ++i, stage.Run(0.1)) EXPECT_FALSE(Change());
    EXPECT_EQ(Shown(), 0);
}

TEST_F(MoneyInFlight, APaymentMeanwhileIsShown) {
    funds.coins.Set(100);
    stage.Run(1);
    const auto earned = Earn(200);
    funds.coins.Set(300);
    stage.Run(1);
    ASSERT_FALSE(Change());
    // Until now the display stood at 300 - 200 = 100. Paying 50 lowers the funds to 250, and only
    // this part may be announced.
    funds.coins.Set(250);
    stage.Run(0.3);
    ASSERT_TRUE(Change());
    EXPECT_EQ(Seen(*Change()), "-50");
}

TEST_F(MoneyInFlight, ManyShareTheParticles) {
    constexpr int64_t much = 900'000'000;
    for (int i = 0; i < 6; ++i) { // more than 256 coins at once
        const auto operation = Earn(much);
        funds.coins.Set(funds.coins.Get() + BigInt(much));
        // Each operation ends with its round of the loop, yet its emitted coins must fly on.
        operation->EmitNow(start);
        stage.Frame();
        if (i == 3) widgets.UI().Header->Set(ModalWindowCommonHeaderInfoShowTypes::ShowAll);
    }
    // The total of 5,400,000,000 doesn't fit into 32 bits.
    ExpectCountsUpTo(6 * much);
}

} // namespace
} // namespace kt7
