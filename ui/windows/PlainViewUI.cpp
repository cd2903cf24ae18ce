#include "ui/windows/PlainViewUI.h"

#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/texts/ILidManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/money/CurrencyExtensions.h"
#include "core/texts/IString.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/ModalWindow.h"

#include <string>
#include <utility>

namespace kt7 {

namespace {

// All that changes with time: the texts, and what can be done.
std::string Words(const PlainContent& content) {
    std::string all;
    const auto add = [&all](const PlainContent::Text& text) { all += (text ? text->Value() : "") + '\n'; };
    const auto addButton = [&](const PlainContent::Button& button) {
        add(button.Label);
        if (button.Value) all += button.Value->Amount.ToString();
        all += button.IsEnabled ? "+\n" : "-\n";
    };
    add(content.Message);
    for (const PlainContent::Line& line : content.Lines) add(line.Words);
    for (const PlainContent::Button& button : content.Buttons) addButton(button);
    for (const PlainContent::Entry& entry : content.Entries) {
        add(entry.Name);
        add(entry.Details);
        if (entry.Operation) addButton(*entry.Operation);
    }
    return all;
}

} // namespace

std::shared_ptr<IModalWindow> PlainWindow(IUIContext& uiContext, ModalWindowTypes type,
                                          std::function<PlainContent()> make) {
    PlainRecord record{make, make()};
    const char* const view = record.Content.Look == PlainLooks::Dialog ? "PlainWindowUI" : "PlainListUI";
    return std::make_shared<ModalWindow>(uiContext, type, view, std::move(record));
}

void PlainViewUI::Configure() {
    content_ =
        isConfigured_ ? Given().Make() : Given().Content; // amounts and names that were put together speak one language
    if (!std::exchange(isConfigured_, true)) onClosed_ = content_.OnClosed;
    ShowNow();
}

void PlainViewUI::ShowNow() {
    readAt_ = DateTimeReplacement::SecondsSinceStartup();
    ShowContent(content_, {WindowType(), Closer(), Bind<&PlainViewUI::OnClick>(this)});
}

void PlainViewUI::OnFrame() {
    if (!IsFullyShown()) return;
    if (!wasShown_) {
        wasShown_ = true;
        if (content_.OnShown) isStale_ = true; // what it does can change what the window offers
        Action<>(content_.OnShown)();
    } else if (content_.IsOver()) {
        Close();
    } else if (!IsTopMost()) {
        isStale_ = true;
    } else if (std::exchange(isStale_, false) && content_.IsLive) {
        Refresh();
    } else if (content_.TellsTime && DateTimeReplacement::SecondsSinceStartup() - readAt_ >= 1) {
        RefreshTimes();
    }
}

void PlainViewUI::Refresh() {
    content_ = Given().Make();
    ShowNow();
}

void PlainViewUI::RefreshTimes() {
    readAt_ = DateTimeReplacement::SecondsSinceStartup();
    PlainContent now = Given().Make();
    if (Words(now) == Words(content_)) return;
    now.Input = content_.Input; // the player may be typing
    content_ = std::move(now);
    ShowNow();
}

void PlainViewUI::OnClick(const Func<bool>& clicked) {
    isStale_ = true;
    Closer(clicked)();
}

void PlainViewUI::OnCloseOnly() {
    if (content_.OnCloseOnly) Action<> (*content_.OnCloseOnly)();
}
void PlainViewUI::OnClosing() {
    const Action<> tell = onClosed_;
    tell();
}

BackKeyHandlerResults PlainViewUI::OnBackKeyPressed() {
    if (WindowType() == ModalWindowTypes::MainMenu) return UIContext()->OnBackKeyPressedInMainMenu();
    return content_.OnCloseOnly ? ModalWindowUI::OnBackKeyPressed() : BackKeyHandlerResults::Handled;
}

PlainViewUI::Text PlainViewUI::Header() {
    return WindowType() == ModalWindowTypes::MainMenu ? AsDirectString("") : content_.Title;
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
