#pragma once

#include "platform/ui/PointerEvents.h"
#include "platform/ui/ScrollArea.h"
#include "ui/lists/Scroller.h"
#include "ui/windows/PlainViewUI.h"

#include <memory>
#include <optional>
#include <vector>

namespace kt7 {

class ImageReplacementV2;
class ModalWindowFullscreenCommonUIV2;
class ShopSimpleIAPV2;
class TextReplacementV2;
class ThumbnailInUIV2;
class ToggleReplacementV2;

class PlainCardModel final : public ScrollModelBase {
public:
    PlainCardModel(PlainContent::Entry entry, const Action<Func<bool>>& onClick)
        : Entry(std::move(entry)), OnClick(onClick) {}

    const PlainContent::Entry Entry;
    const Action<Func<bool>> OnClick;

    bool UseToRememberScrollPosition() const override { return true; }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class PlainOfferModel final : public ScrollModelBase {
public:
    PlainOfferModel(PlainContent::Offer offer, const Action<Func<bool>>& onClick)
        : Offer(std::move(offer)), OnClick(onClick) {}

    const PlainContent::Offer Offer;
    const Action<Func<bool>> OnClick;

    bool UseToRememberScrollPosition() const override { return true; }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class PlainCardParams;

// Its picture, name and details, and what can be done. A tap beside the button tells more.
class PlainCardUI final : public ScrollViewOf<PlainCardModel, PlainCardParams>, public platform::PointerClick {
public:
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<ImageReplacementV2> Icon, InfoMark;
    platform::Ref<TextReplacementV2> NameText, DetailsText;
    platform::Ref<ButtonReplacementV2> Button;

    void OnPointerClick(const platform::PointerEvent&) override;
    static void Describe(platform::Fields<PlainCardUI>& fields);

protected:
    void ShowModel(PlainCardModel& model) override;

private:
    Func<bool> onInfo_;
    Action<Func<bool>> onClick_;
};

class PlainOfferUI final : public ScrollViewOf<PlainOfferModel, PlainCardParams> {
public:
    platform::Ref<ShopSimpleIAPV2> Offer;
    static void Describe(platform::Fields<PlainOfferUI>& fields);

protected:
    void ShowModel(PlainOfferModel& model) override;
};

class PlainCardParams final : public ScrollParamsBase {
public:
    platform::Ref<PlainCardUI> Card;
    platform::Ref<PlainOfferUI> Offer;
    std::vector<ScrollRowKind> RowKinds() const override {
        return {ScrollRowKind::Of<PlainCardModel>(Card), ScrollRowKind::Of<PlainOfferModel>(Offer)};
    }
    static void Describe(platform::Fields<PlainCardParams>& fields);
};

class PlainCardList final : public Scroller<PlainCardParams> {};

// A list of cards, or the tiles of a menu, over the whole screen.
class PlainListUI final : public PlainViewUI {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<platform::SceneObject> Sea; // in place of the tank
    platform::Ref<PlainCardList> List;
    platform::Ref<platform::ScrollView> Menu;
    std::vector<platform::Ref<ButtonReplacementV2>> Tiles;
    std::vector<platform::Ref<ButtonReplacementV2>> Tabs;
    std::vector<platform::Ref<ToggleReplacementV2>> Toggles;
    platform::Ref<TextReplacementV2> MessageText;

    static void Describe(platform::Fields<PlainListUI>& fields);

protected:
    void ShowContent(const PlainContent& content, const Callbacks& callbacks) override;

private:
    void ShowTiles();
    void ShowTabs();
    void ShowCards();

    PlainContent content_;
    Callbacks callbacks_{};
    std::optional<size_t> tab_; // none before the first content
};

} // namespace kt7
