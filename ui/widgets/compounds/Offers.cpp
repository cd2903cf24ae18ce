#include "ui/widgets/compounds/Offers.h"

#include "contracts/managers/IAdManager.h"
#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/managers/TemplateV2Types.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "core/ui/IUIContext.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/style/TemplateV2Inflater.h"

namespace kt7 {

// Packs of the shop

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
    purchase_ = std::move(purchase);
    if (!purchase_) return;
    const IUIContext& context = *UIContext();
    const auto show = [](const platform::Ref<TextReplacementV2>& text, std::shared_ptr<const IString> shown) {
        if (text) text->Reconfigure(std::move(shown));
    };

    std::vector<SimpleMonetaryValueStructBased> amounts;
    if (auto* const one = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValue*>(purchase_.get()))
        amounts = {one->MonetaryReward()};
    else if (auto* const more = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValues*>(purchase_.get()))
        amounts = more->MonetaryRewards();
    for (size_t i = 0; i < TextsMonetary.size(); ++i)
        show(TextsMonetary[i],
             i < amounts.size() ? AsDirectString(amounts[i].GetText(context, false)) : DirectString::Empty());

    if (TemplateInflater) {
        const TemplateV2Types type = purchase_->TemplateV2Type();
        std::vector<platform::Transform*> texts;
        for (size_t i = 0; i < std::min<size_t>(TextsMonetary.size(), 2); ++i)
            texts.push_back(TextsMonetary[i] ? &TextsMonetary[i]->Transform() : nullptr);
        TemplateInflater->Reconfigure(isFlat ? TemplateV2TypeExtensions::GetFlatVersion(type) : type,
                                      TemplateV2Placeholder::Text1And2Array(), texts);
    }

    const bool discounted = purchase_->IsDiscounted();
    show(TextTitle, purchase_->Title());
    show(TextInfo, purchase_->Info());
    show(TextDescription, purchase_->Description());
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

void ShopSimpleIAPV2::UpdateTimeLeft() {
    if (TextDiscountedTimeLeft)
        TextDiscountedTimeLeft->Reconfigure(AsDirectString(purchase_->GetDiscountedSecondsLeft(*UIContext())));
}

void ShopSimpleIAPV2::OnFrame() {
    if (purchase_ && TextDiscountedTimeLeft && purchase_->IsDiscounted()) UpdateTimeLeft();
}

// Skipped time

void TimeWarpOptionV2::Describe(platform::Fields<TimeWarpOptionV2>& fields) {
    fields("Price", &TimeWarpOptionV2::Price);
    fields("TextTime", &TimeWarpOptionV2::TextTime);
    fields("Button", &TimeWarpOptionV2::Button);
    fields("EffectFree", &TimeWarpOptionV2::EffectFree);
    fields("EffectAd", &TimeWarpOptionV2::EffectAd);
    fields("EffectStandard", &TimeWarpOptionV2::EffectStandard);
    fields("TextFreeLeft", &TimeWarpOptionV2::TextFreeLeft).Optional();
}

void TimeWarpOptionV2::DestroyInternal() { Unlisten(); }

void TimeWarpOptionV2::Reconfigure(const TimeWarpOptionSpecification& offer, const Action<>& onDone) {
    Unlisten();
    offer_ = offer;
    const IUIContext* const context = UIContext();
    buttonOperation_ = offer.GetOperation(onDone)->WithPara(context);
    const SimpleMonetaryValueStructBased& price = offer.Price();
    const bool free = price.IsZero(), advert = price.IsWatchAd();
    const bool hides = advert && !HasAdverts(offer.AdManager());
    if (std::exchange(hides_, hides) != hides) Owner().SetActive(!hides);
    if (Price) Price->Reconfigure(price);
    if (EffectFree) EffectFree->SetOrUnset(free);
    if (EffectAd) EffectAd->SetOrUnset(advert);
    if (EffectStandard) EffectStandard->SetOrUnset(!free && !advert);
    if (TextTime)
        TextTime->Reconfigure(AsDirectString(context->LidManager()->GetLargestComponentFromSeconds(
            static_cast<float>(offer.Seconds()), ILidManagerTimeUnitOptions::Short, ILidManagerZeroOptions::Keep)));
    ReconfigureButton();
    if (IAdManager* const adverts = advert ? offer.AdManager() : nullptr) {
        adverts->GetSecondsToNextRewardedAd(IAdManagerRewardedAdTypes::TimeWarp)
            .Listen(Action<float>(Bind<&TimeWarpOptionV2::OnSecondsToNextAdChanged>(this)), true);
        adverts->HasRewardedAd().Listen(Action<>(Bind<&TimeWarpOptionV2::ReconfigureButton>(this)), true);
    }
    if (IObservableObject<int32_t>* const left = free ? offer.FreeTimeWarpsLeft() : nullptr)
        left->Listen(Action<int32_t>(Bind<&TimeWarpOptionV2::OnFreeCountChanged>(this)), true);
}

void TimeWarpOptionV2::Unlisten() {
    if (!offer_) return;
    if (IAdManager* const adverts = offer_->Price().IsWatchAd() ? offer_->AdManager() : nullptr) {
        adverts->GetSecondsToNextRewardedAd(IAdManagerRewardedAdTypes::TimeWarp)
            .Unlisten(Action<float>(Bind<&TimeWarpOptionV2::OnSecondsToNextAdChanged>(this)));
        adverts->HasRewardedAd().Unlisten(Action<>(Bind<&TimeWarpOptionV2::ReconfigureButton>(this)));
    }
    if (IObservableObject<int32_t>* const left = offer_->Price().IsZero() ? offer_->FreeTimeWarpsLeft() : nullptr)
        left->Unlisten(Action<int32_t>(Bind<&TimeWarpOptionV2::OnFreeCountChanged>(this)));
}

void TimeWarpOptionV2::ReconfigureButton() {
    if (!Button) return;
    const IUIContext& context = *UIContext();
    IAdManager* const adverts = offer_->Price().IsWatchAd() ? offer_->AdManager() : nullptr;
    const float seconds = adverts ? adverts->GetSecondsToNextRewardedAd(IAdManagerRewardedAdTypes::TimeWarp).Get() : 0;
    const ButtonReplacementV2Callbacks callbacks = IconTypesV2Extensions::AsButtonReplacementCallbacks(
        IconTypesV2::TimeWarp, context,
        seconds > 0 ? context.LidManager()->GetMinutesAndSecondsFromSeconds(seconds) : nullptr,
        buttonOperation_->AsButtonEncapsulationV2Callbacks(context));
    Button->SetGradient(offer_->Price().IsZero() ? GradientStylesV2::GreenButton
                        : adverts                ? GradientStylesV2::BlueButton
                                                 : GradientStylesV2::PurpleButton);
    if (adverts) // the countdown in place of the icon
        Button->ReplaceButtonStyle(seconds > 0 ? ButtonStylesV2::Square_80_84_TextNoIcon : ButtonStylesV2::Square_80_84,
                                   callbacks);
    else
        Button->Reconfigure(callbacks);
}

void TimeWarpOptionV2::OnFreeCountChanged(int32_t count) {
    if (TextFreeLeft) TextFreeLeft->Reconfigure(UIContext()->LidManager()->GetFreeTimeWarpsLeft(count));
}

void TimeWarpOptionV2::OnSecondsToNextAdChanged(float) {
    ReconfigureButton();
    buttonOperation_->Recalculate();
}

// Currencies

void ExchangeOptionV2::Describe(platform::Fields<ExchangeOptionV2>& fields) {
    fields("Source", &ExchangeOptionV2::Source);
    fields("Target", &ExchangeOptionV2::Target);
    fields("Button", &ExchangeOptionV2::Button);
    fields("EffectsCannot", &ExchangeOptionV2::EffectsCannot).Optional();
}

void ExchangeOptionV2::Reconfigure(const ExchangeOptionSpecification& offer, const Action<>& onDone) {
    const IUIContext* const context = UIContext();
    Reconfigure(offer.Source(), offer.Target(), offer.GetOperation(onDone)->WithPara(context));
}

void ExchangeOptionV2::Reconfigure(const SimpleMonetaryValueStructBased& source,
                                   const SimpleMonetaryValueStructBased& target,
                                   const std::shared_ptr<OperationWithMethodAndPermission<>>& operation) {
    if (Source) Source->Reconfigure(source);
    if (Target) Target->Reconfigure(target);
    if (Button)
        Button->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(
            IconTypesV2::Exchange, *UIContext(), operation->AsButtonEncapsulationV2Callbacks(*UIContext())));
    if (EffectsCannot) EffectsCannot->SetOrUnset(!operation->CanOperation());
}

} // namespace kt7
