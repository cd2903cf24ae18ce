/*
 * Checks what a price button shows for a table of amounts, directions and styles. Each case
 * reconfigures the one button that the fixture has opened, and Look() then turns the widget's
 * present state into a line of text to compare with the expected one. As all cases share that
 * button, one after the other, a case also fails if an icon or text of the case before it stays
 * visible.
 */
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "support/game/ServiceStandIns.h"
#include "support/ui/WidgetTest.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <fmt/core.h>

namespace kt7 {
namespace {

class PriceButton : public WidgetTest {
protected:
    // Returns the button's style, gradient, first icon, text and second icon as one text.
    std::string Look() {
        // Both references are taken afresh on each call, because a case can change the button's
        // style.
        ButtonReplacementV2& shown = *button.Button;
        const ButtonReplacementV2UI& view = *shown.Instance();
        // A missing image and an inactive one both read "-".
        const auto icon = [](const platform::Ref<ImageReplacementV2>& image) {
            if (!image || !image->Owner().Active()) return std::string("-");
            // Keeps what follows the first '#': "x#Ad" gives "Ad". Without a '#', find() returns
            // npos, and npos + 1 wraps round to 0, so the whole name is kept.
            const std::string& name = image->Instance()->Shown().Name;
            return name.substr(name.find('#') + 1);
        };
        return fmt::format("{} {} {} '{}' {}", platform::EnumName(shown.ButtonStyle()),
                           platform::EnumName(view.ImageThatCanBeStyled->CurrentGradient()), icon(view.Icon),
                           view.Text && view.Text->Owner().Active() ? Seen(*view.Text) : "",
                           icon(view.Icon2HardlyUsed));
    }

    // The base class is constructed before this member, so `widgets` can already be used here.
    ButtonWithMonetaryValueV2Real& button =
        *widgets.Open("ui/ButtonWithMonetaryValueV2Real").Get<ButtonWithMonetaryValueV2Real>();
};

TEST_F(PriceButton, SaysWhatAClickCosts) {
    using Value = SimpleMonetaryValueStructBased;
    using enum ButtonWithMonetaryValueV2RealOperationDirection;
    using enum ButtonWithMonetaryValueV2RealMainStyles;
    struct Case {
        Value Amount;
        ButtonWithMonetaryValueV2RealOperationDirection Direction;
        ButtonWithMonetaryValueV2RealMainStyles Style;
        std::string_view Look;
        std::shared_ptr<const IString> Deed = nullptr; // text above the price
    };
    // The amount 3'000'000'000 is above 2,147,483,647, so it fails if the price passes through a
    // signed 32-bit number on its way to the text. Zero has two looks, neither with a currency
    // icon: 'Free' when spending and '+0' when earning.
    for (const Case& c : {
             Case{{Currencies::Coin, 250},
                  Spend,
                  Standard,
                  "MonetaryValue_170_84 PurpleButton ShoppingCart '250' CoinColored"},
             Case{{Currencies::Diamond, 12},
                  Sell,
                  Standard,
                  "MonetaryValue_170_84 RedButton ShoppingCart '+12' DiamondColored"},
             Case{{Currencies::Coin, 3'000'000'000},
                  Earn,
                  Standard,
                  "MonetaryValue_170_84 BlueButton ShoppingCart '+3,000,000,000' CoinColored"},
             Case{{Currencies::Coin, 0},
                  Spend,
                  Standard,
                  "MonetaryValue_Free_Spend_170_84 GreenButton ShoppingCart 'Free' -"},
             Case{{Currencies::Coin, 0},
                  Earn,
                  Standard,
                  "MonetaryValue_Free_Receive_170_84 BlueButton ShoppingCart '+0' -"},
             Case{Value::NotApplicable(), Spend, Standard,
                  "MonetaryValue_NotApplicable_170_84 PurpleButton ShoppingCart '' -"},
             Case{Value::WatchAd(), Spend, Standard, "MonetaryValue_Ad_170_84 YellowButton ShoppingCart '' Ad"},
             Case{{Currencies::Coin, 7},
                  Spend,
                  Special,
                  "RealMonetaryValue_Special_180_65 PurpleButton ShoppingCart '7' CoinColored"},
             Case{Value::WatchAd(), Spend, Special,
                  "RealMonetaryValue_Special_180_65 YellowButton ShoppingCart '' SkillColored"},
             Case{{Currencies::Coin, 0},
                  Spend,
                  Special,
                  "ValueUnit_WithOperationName_180_65 GreenButton - 'Free' -",
                  AsDirectString("Place")},
         }) {
        button.MainStyle = c.Style;
        // Special cases start from this style each time. The last one expects Reconfigure to leave
        // it for ValueUnit_WithOperationName_180_65, as it is the only case with a text above the
        // price.
        if (c.Style == Special) button.Button->ReplaceButtonStyle(ButtonStylesV2::RealMonetaryValue_Special_180_65);
        button.Reconfigure(ButtonEncapsulationV2Callbacks::None(), c.Amount, c.Direction,
                           ButtonWithMonetaryValueV2RealOperationTypes::Basket, c.Deed);
        EXPECT_EQ(Look(), c.Look); // at once, without a frame in the template's colours
    }
}

} // namespace
} // namespace kt7
