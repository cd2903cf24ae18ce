#pragma once

#include "ui/encapsulations/decorations/BuyDecorationEncapsulation.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/Cards.h"

namespace kt7 {

class ExtendedImageAndTextV2;
class ExtendedTextV2;
class ThumbnailInUIReplacingV2;

class BuyDecorationCardModel final : public ItemModel<BuyDecorationEncapsulation> {
public:
    // `offer` returns the price and whether the player can have the item. It is slow, so it is only called when a card
    // begins to show the item.
    BuyDecorationCardModel(std::shared_ptr<BuyDecorationEncapsulation> item, Operation info,
                           std::shared_ptr<GameBase> game, Func<CardOffer> offer)
        : ItemModel(std::move(item), std::move(info)), Game(std::move(game)), Offer(std::move(offer)) {}
    ~BuyDecorationCardModel() override;

    const std::shared_ptr<GameBase> Game; // of the player who pays
    const Func<CardOffer> Offer;
};

// The card of a decoration for a tank. For a kind from the shop whose shapes have pictures of their own, it shows these
// one after the other.
class BuyDecorationCardUI final : public ItemCardOf<BuyDecorationCardModel> {
public:
    ~BuyDecorationCardUI() override;

    platform::Ref<ThumbnailInUIReplacingV2> Shapes;
    platform::Ref<ExtendedImageAndTextV2> ImageTextSize;
    platform::Ref<ExtendedTextV2> ExtendedTextVariantCount;
    platform::Ref<ImageReplacementV2> ImageType;
    platform::Ref<CardOfferUI> Offer;
    static void Describe(platform::Fields<BuyDecorationCardUI>& fields);

protected:
    void ShowModel(BuyDecorationCardModel& model) override;

private:
    std::shared_ptr<BuyDecorationEncapsulation> shown_;
};

} // namespace kt7
