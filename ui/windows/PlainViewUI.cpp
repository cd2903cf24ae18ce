#include "ui/windows/PlainViewUI.h"

#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/texts/ILidManager.h"
#include "core/money/CurrencyExtensions.h"
#include "core/texts/IString.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

void PlainViewUI::OnFrame() {
    if (EachFrame) EachFrame();
}

void PlainViewUI::Show(ButtonReplacementV2& place, const PlainContent::Button& button,
                       const Action<Func<bool>>& onClick, const IUIContext& ui) {
    using Styles = ButtonStylesV2;
    const ButtonEncapsulationV2Callbacks click(Fn([onClick, clicked = button.OnClick] { onClick(clicked); }),
                                               button.IsEnabled);
    if (button.Color) {
        place.ReplaceButtonStyle(Styles::ImageForColor);
        place.Reconfigure(ButtonReplacementV2Callbacks(ui, button.Icon, click));
        const ButtonReplacementV2UI* const view = place.GetInstanceThinkTwiceBeforeUsing();
        if (!view || !view->ImageThatCanBeStyled) return;
        view->ImageThatCanBeStyled->Overwrites.SetNativeColor(*button.Color);
        return view->ImageThatCanBeStyled->ReapplyOverwrites();
    }
    if (button.Value && !button.Value->IsWatchAd() && !button.Value->IsNotApplicable()) {
        const PlainContent::Price& value = *button.Value;
        const bool isFree = value.IsZero() && !button.IsGain;
        const std::string amount =
            isFree ? ui.LidManager()->Free()->Value() : (button.IsGain ? "+" : "") + value.GetText(ui, false);
        place.ReplaceButtonStyle(Styles::ValueUnit_WithOperationName_180_65);
        place.SetGradient(isFree          ? GradientStylesV2::GreenButton
                          : button.IsGain ? GradientStylesV2::RedButton
                                          : GradientStylesV2::PurpleButton);
        return place.Reconfigure(
            ButtonReplacementV2Callbacks(ui, IconTypesV2::None, AsDirectString(amount), click, button.Label, {},
                                         isFree ? IconTypesV2::None : CurrencyExtensions::GetIconV2(value.Currency)));
    }
    const bool showsAdvert = button.Value && button.Value->IsWatchAd();
    const IconTypesV2 icon = showsAdvert ? IconTypesV2::Ad : button.Icon;
    place.ReplaceButtonStyle(icon == IconTypesV2::None ? Styles::Rect_Text_130_64 : Styles::Rect_Text_Icon_130_57);
    place.SetGradient(showsAdvert ? GradientStylesV2::YellowButton : GradientStylesV2::BlueButton);
    place.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, button.Label, click));
}

void PlainViewUI::Show(ShopSimpleIAPV2& place, const PlainContent::Offer& offer, const Action<Func<bool>>& onClick,
                       const IUIContext& ui) {
    IShopPurchaseEncapsulation& product = *offer.Product;
    const ButtonEncapsulationV2Callbacks buy(Fn([onClick, clicked = offer.OnBuy] { onClick(clicked); }),
                                             product.CanBuy());
    const std::string before = product.IsDiscounted() ? product.UndiscountedPriceString() : "";
    place.Reconfigure(offer.Product, false,
                      ButtonReplacementV2Callbacks(ui, IconTypesV2::CreditCard, AsDirectString(product.PriceString()),
                                                   buy, AsDirectString(before)));
}

} // namespace kt7
