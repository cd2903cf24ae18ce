/*
 * Fills three kinds of offer widgets: packs for real money, time warps and currency exchanges.
 * Reconfigure writes the amounts and texts of an offer and hands the button what to run on a
 * click. For time warps and exchanges, the overload that takes an offer unpacks it and calls the
 * one that takes plain prices. The pack keeps its purchase so that OnFrame can refresh the
 * countdown, and the time warp keeps its offer to follow the number of free warps until it is
 * replaced or destroyed.
 */
#include "ui/widgets/compounds/Offers.h"

#include "contracts/screen/TemplateV2Types.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "core/ui/IUIContext.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/style/TemplateV2Inflater.h"

namespace kt7 {

void ShopSimpleIAPV2::Describe(platform::Fields<ShopSimpleIAPV2>& fields) {
    fields.Base<WithUI>();
    fields("TextTitle", &ShopSimpleIAPV2::TextTitle).Optional();
    fields("ButtonPurchase", &ShopSimpleIAPV2::ButtonPurchase);
    fields("TextInfo", &ShopSimpleIAPV2::TextInfo).Optional();
    fields("TextDescription", &ShopSimpleIAPV2::TextDescription).Optional();
    fields("EffectSale", &ShopSimpleIAPV2::EffectSale);
    fields("TextSaleOff", &ShopSimpleIAPV2::TextSaleOff).Optional();
    fields("TextDiscountedTimeLeft", &ShopSimpleIAPV2::TextDiscountedTimeLeft).Optional();
    fields("TemplateInflater", &ShopSimpleIAPV2::TemplateInflater).Optional();
    fields("TextsMonetary", &ShopSimpleIAPV2::TextsMonetary);
}

void ShopSimpleIAPV2::Reconfigure(std::shared_ptr<IShopPurchaseEncapsulation> purchase, bool isFlat,
                                  const std::optional<ButtonReplacementV2Callbacks>& buttonCallbacks) {
    // The purchase is stored even if it is null, which stops OnFrame from updating the countdown.
    // The widgets then keep what they last showed.
    purchase_ = std::move(purchase);
    if (!purchase_) return;
    const IUIContext& context = *UIContext();
    const auto show = [](const platform::Ref<TextReplacementV2>& text, std::shared_ptr<const IString> shown) {
        if (text) text->Reconfigure(std::move(shown));
    };

    // A pack has one amount or several, depending on the interface it implements. With neither,
    // the list stays empty and the texts below are blanked.
    std::vector<SimpleMonetaryValueStructBased> amounts;
    if (auto* const one = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValue*>(purchase_.get()))
        amounts = {one->MonetaryReward()};
    else if (auto* const more = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValues*>(purchase_.get()))
        amounts = more->MonetaryRewards();
    // Texts beyond the amounts are emptied, so a reused widget shows nothing of an earlier pack:
    // with 3 texts and 2 amounts, the third becomes empty. Amounts beyond the texts are not shown.
    for (size_t i = 0; i < TextsMonetary.size(); ++i)
        show(TextsMonetary[i],
             i < amounts.size() ? AsDirectString(amounts[i].GetText(context, false)) : DirectString::Empty());

    if (TemplateInflater) {
        const TemplateV2Types type = purchase_->TemplateV2Type();
        std::vector<platform::Transform*> texts;
        // A missing text still takes its place as null, so the second text stays second in the
        // list for the inflater.
        for (size_t i = 0; i < std::min<size_t>(TextsMonetary.size(), 2); ++i)
            texts.push_back(TextsMonetary[i] ? &TextsMonetary[i]->Transform() : nullptr);
        TemplateInflater->Reconfigure(isFlat ? TemplateV2TypeExtensions::GetFlatVersion(type) : type,
                                      TemplateV2Placeholder::Text1And2Array(), texts);
    }

    const bool discounted = purchase_->IsDiscounted();
    show(TextTitle, purchase_->Title());
    show(TextInfo, purchase_->Info());
    show(TextDescription, purchase_->Description());
    // Without a discount these two texts keep their old content and only EffectSale is unset.
    if (discounted) {
        show(TextSaleOff, purchase_->GetDiscountedFrom0To1Text(context));
        UpdateTimeLeft();
    }
    if (EffectSale) EffectSale->SetOrUnset(discounted);
    if (!ButtonPurchase) return;
    ButtonPurchase->ReplaceButtonStyle(discounted ? ButtonStylesV2::RealMonetaryValue_Discounted_160_84
                                                  : ButtonStylesV2::RealMonetaryValue_160_84);
    ButtonPurchase->Reconfigure(buttonCallbacks);
}

// Needs a purchase_ that is not null, which both callers check first.
void ShopSimpleIAPV2::UpdateTimeLeft() {
    if (TextDiscountedTimeLeft)
        TextDiscountedTimeLeft->Reconfigure(AsDirectString(purchase_->GetDiscountedSecondsLeft(*UIContext())));
}

void ShopSimpleIAPV2::OnFrame() {
    if (purchase_ && TextDiscountedTimeLeft && purchase_->IsDiscounted()) UpdateTimeLeft();
}

void TimeWarpOptionV2::Describe(platform::Fields<TimeWarpOptionV2>& fields) {
    fields("TextTime", &TimeWarpOptionV2::TextTime);
    fields("TextFreeLeft", &TimeWarpOptionV2::TextFreeLeft);
    fields("Button", &TimeWarpOptionV2::Button);
    fields("FreeLook", &TimeWarpOptionV2::FreeLook);
}

// The callback is bound to this object, so it must not stay registered after the widget is gone.
void TimeWarpOptionV2::DestroyInternal() { ListenForFreeCount(false); }

void TimeWarpOptionV2::Reconfigure(const TimeWarpOptionSpecification& offer, const Action<>& onDone) {
    // Must come before offer_ changes, because ListenForFreeCount finds the counter to leave
    // through the stored offer.
    ListenForFreeCount(false);
    offer_ = offer;
    const bool hides = offer.Price().IsWatchAd() && !HasAdverts(offer.AdManager());
    // The owner is switched only on a change. If hides_ was false and an advert offer now finds no
    // adverts, exchange returns false, which differs from true, and the owner is deactivated. A
    // later offer that can be paid activates it again.
    if (std::exchange(hides_, hides) != hides) Owner().SetActive(!hides);
    const IUIContext* const context = UIContext();
    Reconfigure(offer.Price(), offer.Seconds(), offer.GetOperation(onDone)->WithPara(context));
    ListenForFreeCount(true);
}

void TimeWarpOptionV2::Reconfigure(const SimpleMonetaryValueStructBased& price, int seconds,
                                   const std::shared_ptr<OperationWithMethodAndPermission<>>& operation) {
    using enum ButtonWithMonetaryValueV2RealOperationTypes;
    const IUIContext& context = *UIContext();
    TextTime->Reconfigure(AsDirectString(context.LidManager()->GetLargestComponentFromSeconds(
        static_cast<float>(seconds), ILidManagerTimeUnitOptions::Short, ILidManagerZeroOptions::Keep)));
    TextFreeLeft->SetEnabled(price.IsZero());
    // An advert offer hands over the operation with the type of advert and ends here, as there is
    // no amount to spend.
    if (price.IsWatchAd()) return Button->Reconfigure(operation, IAdManagerRewardedAdTypes::TimeWarp, None);
    Button->Reconfigure(operation->AsButtonEncapsulationV2Callbacks(context), price,
                        ButtonWithMonetaryValueV2RealOperationDirection::Spend, None);
    if (price.IsZero()) Button->Button->SetGradient(GradientStylesV2::GreenButton);
}

void TimeWarpOptionV2::ListenForFreeCount(bool listens) {
    // Only an offer with a zero price has a counter to follow. For other prices, or before the
    // first offer, listening and unlistening both do nothing.
    IObservableObject<int32_t>* const left = offer_ && offer_->Price().IsZero() ? offer_->FreeTimeWarpsLeft() : nullptr;
    if (!left) return;
    const Action<int32_t> changed = Bind<&TimeWarpOptionV2::OnFreeCountChanged>(this);
    listens ? left->Listen(changed, true) : left->Unlisten(changed);
}

void TimeWarpOptionV2::OnFreeCountChanged(int32_t count) {
    FreeLook->SetActive(count > 0);
    Button->SetHighlighted(count > 0);
    TextFreeLeft->Reconfigure(UIContext()->LidManager()->GetFreeTimeWarpsLeft(count));
}

void ExchangeOptionV2::Describe(platform::Fields<ExchangeOptionV2>& fields) {
    fields("Target", &ExchangeOptionV2::Target);
    fields("Button", &ExchangeOptionV2::Button);
}

void ExchangeOptionV2::Reconfigure(const ExchangeOptionSpecification& offer, const Action<>& onDone) {
    const IUIContext* const context = UIContext();
    Reconfigure(offer.Source(), offer.Target(), offer.GetOperation(onDone)->WithPara(context));
}

void ExchangeOptionV2::Reconfigure(const SimpleMonetaryValueStructBased& source,
                                   const SimpleMonetaryValueStructBased& target,
                                   const std::shared_ptr<OperationWithMethodAndPermission<>>& operation) {
    // The target is what the player receives, and the source is the price that the button shows as
    // spent.
    Target->Reconfigure(target);
    Button->Reconfigure(operation->AsButtonEncapsulationV2Callbacks(*UIContext()), source,
                        ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                        ButtonWithMonetaryValueV2RealOperationTypes::None);
}

} // namespace kt7
