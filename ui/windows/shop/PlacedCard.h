#pragma once

#include "contracts/lists/Encapsulation.h"
#include "platform/maths/Color.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/Cards.h"

#include <optional>
#include <string>

namespace kt7 {

class ExtendedTextV2;

// A kind of background, gravel, light or cover, for one place of a tank.
class PlacedCardModel final : public ItemModelBase {
public:
    // What can be done with it now.
    struct Answer {
        bool IsUsable = false; // unlocked, or free
        bool IsPlaced = false; // and can be taken away
        CardOffer Offer = {};  // else
    };
    struct Settings {
        std::shared_ptr<Encapsulation> Item;
        std::shared_ptr<GameBase> Game = {}; // that pays
        std::shared_ptr<const IString> Name = {};
        std::shared_ptr<I2DThumbnailInfo> Picture = {};
        bool IsFilm = false; // it fills the frame: a back wall
        IconTypesV2 Type = IconTypesV2::None;
        std::optional<std::string> VariantCount = {};
        std::optional<platform::Color32> Shine = {}; // of a light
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

// "Use" on all that is the player's, for good, a tick on what lies there now; a price or a lock on the rest.
class PlacedCardUI final : public ItemCardOf<PlacedCardModel> {
public:
    ~PlacedCardUI() override;

    platform::Ref<ThumbnailInUIV2> Film; // fills the frame, in place of the picture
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
