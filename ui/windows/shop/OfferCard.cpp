/*
 * Builds the card that sells a product for real money. The model keeps the product and the buy
 * action, and ShowModel passes both through BuyButtonOf to the offer widget. The shop dialogs use
 * the same function for their packs.
 */
#include "ui/windows/shop/OfferCard.h"

#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/compounds/Offers.h"

namespace kt7 {

ButtonReplacementV2Callbacks BuyButtonOf(IShopPurchaseEncapsulation& product, const Action<>& onBuy,
                                         const IUIContext& ui) {
    const std::string before = product.IsDiscounted() ? product.UndiscountedPriceString() : "";
    return {ui, IconTypesV2::CreditCard, AsDirectString(product.PriceString()), {onBuy, true}, AsDirectString(before)};
}

OfferCardModel::~OfferCardModel() = default;
bool OfferCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const OfferCardModel*>(other);
    // Only the product counts, not the actions. Null or a model of another type gives false.
    return same && Product->ConsiderSameUnderlyingModel(same->Product.get());
}
ScrollModelBase::Ptr OfferCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    // The copy shares the product but drops both actions, so it serves for comparison and not for
    // buying.
    return std::make_shared<OfferCardModel>(Product, nullptr, Action<>());
}

void OfferCardUI::Describe(platform::Fields<OfferCardUI>& fields) {
    fields("Offer", &OfferCardUI::Offer);
    fields("ButtonInfo", &OfferCardUI::ButtonInfo);
}

void OfferCardUI::ShowModel(OfferCardModel& model) {
    const IUIContext& ui = *UIContext();
    Offer->Reconfigure(model.Product, false, BuyButtonOf(*model.Product, model.OnBuy, ui));
    // The button needs an operation that can be carried out at the moment.
    ButtonInfo->SetEnabled(model.Info && model.Info->CanOperation());
    if (model.Info)
        ButtonInfo->Reconfigure(
            ButtonReplacementV2Callbacks(ui, IconTypesV2::Info, model.Info->AsButtonEncapsulationV2Callbacks(ui)));
}

} // namespace kt7
