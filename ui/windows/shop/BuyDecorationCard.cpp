/*
 * Fills the card of a decoration from its model: thumbnails, name, size, kind and offer. ShowModel
 * can run again on the same card, so it remembers the item shown last and sets each part anew,
 * except for thumbnails that already belong to the same item.
 */
#include "ui/windows/shop/BuyDecorationCard.h"

#include "contracts/furnishings/DecorationTypes.h"
#include "contracts/trade/TradeResults.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"

namespace kt7 {

BuyDecorationCardModel::~BuyDecorationCardModel() = default;
BuyDecorationCardUI::~BuyDecorationCardUI() = default;

void BuyDecorationCardUI::Describe(platform::Fields<BuyDecorationCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("Shapes", &BuyDecorationCardUI::Shapes);
    fields("ImageTextSize", &BuyDecorationCardUI::ImageTextSize);
    fields("ExtendedTextVariantCount", &BuyDecorationCardUI::ExtendedTextVariantCount);
    fields("ImageType", &BuyDecorationCardUI::ImageType);
    fields("Offer", &BuyDecorationCardUI::Offer);
}

void BuyDecorationCardUI::ShowModel(BuyDecorationCardModel& model) {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<BuyDecorationEncapsulation> item = model.Item;
    if (!shown_ || !shown_->ConsiderSameUnderlyingModel(item.get())) // else the shapes would begin anew
        Shapes->Show(Fn([item, &ui] {
                         // The function holds the item itself, so it still works after the model
                         // is gone. With viewable variants it asks for the next one, which may be
                         // null.
                         return item->CanViewVariants() ? item->GetThumbnailInfoNextVariantOrNull(ui)
                                                        : item->GetThumbnailInfo(ui);
                     }),
                     ButtonEncapsulationV2Callbacks::None());
    shown_ = item;
    TextName->Reconfigure(item->GetFixedName(ui));
    ImageTextSize->Reconfigure(IconTypesV2::Size, item->GetRealSizeMaxText(ui));
    // Asked once and reused, since the count, the greying and the price row all depend on this one
    // answer.
    const CardOffer offer = model.Offer();
    const bool isCounted =
        !offer.IsOwned && item->Kind().VariantCountOrNegativeForUnlimited() > 0; // an owned one has its shape already
    // A kind with 0 variants, or a negative number for unlimited ones, gives no text and the label
    // is disabled.
    const auto variants = isCounted ? item->GetVariantCountOrNullForNone(ui) : std::nullopt;
    ExtendedTextVariantCount->SetEnabled(variants.has_value(), AsDirectString(variants.value_or("")));
    ImageType->Reconfigure(
        ImageReplacementV2Callbacks(ui, ILogicDecorationPrototypeExtensions::GetIconTypeV2(item->DecorationType())));
    // The material is set in both cases, because the card may have shown a locked item before.
    const bool isLocked = offer.Answer == BuyResults::ErrorInsufficientLevel;
    for (const auto& image : {Shapes->ImageReplacementThumbnail1, Shapes->ImageReplacementThumbnail2})
        image->SetMaterial(isLocked ? std::optional(MaterialsV2::Inactive) : std::nullopt);
    Offer->Show(offer, model.Game);
}

} // namespace kt7
