#pragma once

#include "contracts/lists/Encapsulation.h"
#include "platform/maths/Color.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/Cards.h"

#include <optional>
#include <string>

namespace kt7 {

class ExtendedTextV2;

// The content of a card for a kind of background, gravel, light or carpet.
class PlacedCardModel final : public ItemModelBase {
public:
    // What the player can do with the item at the moment.
    struct Answer {
        bool IsUsable = false; // it is unlocked or free
        bool IsPlaced = false; // it is in the tank and can be removed
        CardOffer Offer = {};  // only shown if the item isn't usable
    };
    struct Settings {
        std::shared_ptr<Encapsulation> Item;
        std::shared_ptr<GameBase> Game = {}; // of the player who pays
        std::shared_ptr<const IString> Name = {};
        std::shared_ptr<I2DThumbnailInfo> Picture = {};
        bool IsFilm = false; // the picture fills the frame, as for backgrounds
        IconTypesV2 Type = IconTypesV2::None;
        std::optional<std::string> VariantCount = {};
        std::optional<platform::Color32> Shine = {}; // colour of a light
        Func<Answer> State = {};
        Action<> OnUse = {}, OnRemove = {};
    };
    explicit PlacedCardModel(Settings settings) : ItemModelBase(nullptr), Shown(std::move(settings)) {}
    ~PlacedCardModel() override;

    const Settings Shown;

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext&) override {
        return Shown.IsFilm ? nullptr : Shown.Picture;
    }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

// For an item that is unlocked or free: shows a tick if the tank has it, else the button "Use". For other items: shows
// the price or a lock.
class PlacedCardUI final : public ItemCardOf<PlacedCardModel> {
public:
    ~PlacedCardUI() override;

    platform::Ref<ThumbnailInUIV2> Film; // replaces Picture if IsFilm is set
    platform::Ref<ImageReplacementV2> ImageType, ImageShine;
    platform::Ref<ExtendedTextV2> ExtendedTextVariantCount;
    platform::Ref<ButtonReplacementV2> ButtonUse, ButtonSell;
    platform::Ref<platform::SceneObject> ObjectUsed;
    platform::Ref<CardOfferUI> Offer;
    static void Describe(platform::Fields<PlacedCardUI>& fields);

protected:
    void ShowModel(PlacedCardModel& model) override;
};

} // namespace kt7
