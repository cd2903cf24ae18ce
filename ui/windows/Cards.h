#pragma once

#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/views/Views.h"
#include "ui/lists/Scroller.h"

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

// Cards, which the lists in windows show side by side.
namespace kt7 {

class ButtonReplacementV2;
class EffectV2Base;
class IString;
class ImageReplacementV2;
class ThumbnailInUIV2;

// Settings of a CardList. `Kinds` isn't authored: ShowCards and ShowCardsOf set it.
class CardListParams final : public ScrollParamsBase {
public:
    std::vector<ScrollRowKind> Kinds;

    std::vector<ScrollRowKind> RowKinds() const override { return Kinds; }
    static void Describe(platform::Fields<CardListParams>& fields);
};

// A list of cards, which are scaled to fill its height (in a vertical list its width), enlarged at most by
// `MostGrowth`. The viewport is longer than the list by `Beyond` at each end, so that cards don't vanish too early.
class CardList final : public Scroller<CardListParams>, public platform::RectListener {
public:
    float Height = 340, MostGrowth = 1.4f, Beyond = 60; // UI units; `Height` is the size of the cards across the list
    bool Centers = false;                               // whether cards that don't fill the list are centred

    // Sets the classes of cards that the list shows, one for each class of models. The template of a card has the name
    // of its class.
    template <class... TCards>
    void ShowCards() {
        Params.Kinds = {ScrollRowKind::Of<typename TCards::Model>(platform::ViewOf<TCards>())...};
    }
    // Sets the only class of models that the list shows. `view` names the template of their cards.
    template <class TModel>
    void ShowCardsOf(std::string_view view) {
        Params.Kinds = {ScrollRowKind::Of<TModel>(CardIn(view))};
    }
    void ShowPairs(std::string_view view); // for models of class PairModel

    void OnRectChanged() override;
    static void Describe(platform::Fields<CardList>& fields);

private:
    static const ScrollViewBase* CardIn(std::string_view view);
};

// The part of ItemModel that doesn't depend on the item's class.
class ItemModelBase : public ScrollModelBase {
public:
    using Operation = OperationWithMethodAndPermission<>::Pointer;

    explicit ItemModelBase(Operation info) : Info(std::move(info)) {}
    ~ItemModelBase() override;

    const Operation Info; // runs when the picture is tapped, mostly to show more about the item; may be null
    virtual std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) = 0;
    bool UseToRememberScrollPosition() const final { return true; }
};

// The content of an item's card. TItem is a facade (Encapsulation) with a picture.
template <class TItem>
class ItemModel : public ItemModelBase {
public:
    explicit ItemModel(std::shared_ptr<TItem> item, Operation info = {})
        : ItemModelBase(std::move(info)), Item(std::move(item)) {}

    const std::shared_ptr<TItem> Item;

    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) override {
        return Item->GetThumbnailInfo(uiContext);
    }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const final {
        const auto* const same = dynamic_cast<const ItemModel*>(other);
        return same && Item->ConsiderSameUnderlyingModel(same->Item.get());
    }
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const final {
        return std::make_shared<ItemModel>(Item);
    }
};

// A card with an item's picture, which can be tapped for more information, and an effect while the item is selected.
class ItemCardUI : public ScrollViewBase {
public:
    ~ItemCardUI() override;

    void ApplyModel(ScrollModelBase& model, int index) override;
    void Clear(); // frees the picture and hides the info button until the next item is shown

    platform::Ref<ThumbnailInUIV2> Picture;        // may be missing
    platform::Ref<ButtonReplacementV2> ButtonInfo; // in front of the picture; may be missing
    platform::Ref<ImageReplacementV2> ImageInfo;   // shows that there is more information; may be missing
    platform::Ref<EffectV2Base> SelectionEffect;   // may be missing
    platform::Ref<TextReplacementV2> TextName;     // may be missing, like TextDetails
    platform::Ref<TextReplacementV2> TextDetails;

    void InitWithParams(ScrollParamsBase&) override {}
    static void Describe(platform::Fields<ItemCardUI>& fields);

protected:
    // Shows the item's picture, info button and selection. Derived cards call this first for each model.
    void ShowItem(ItemModelBase& model);
    void Dim(bool dims); // dims the picture of an item that the player can't have yet
    static void Dim(const ThumbnailInUIV2& picture, bool dims);
    void DestroyInternal() override;

private:
    void Unlisten();
    void OnIsSelectedChanged(bool selected);

    std::shared_ptr<ItemModelBase> shown_;
};

template <class TModel>
class ItemCardOf : public ItemCardUI {
public:
    using Model = TModel;

    void ApplyModel(ScrollModelBase& model, int) final {
        auto* const own = dynamic_cast<TModel*>(&model);
        if (!own) return;
        ShowItem(*own);
        ShowModel(*own);
    }

protected:
    virtual void ShowModel(TModel& model) = 0;
};

// Two items in one card, one above the other.
class PairModel final : public ScrollModelBase {
public:
    using Half = std::shared_ptr<ItemModelBase>;
    PairModel(Half upper, Half lower) : Upper(std::move(upper)), Lower(std::move(lower)) {}
    ~PairModel() override;

    const Half Upper, Lower; // `Lower` may be null

    bool UseToRememberScrollPosition() const override { return true; }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class PairCardUI final : public ScrollViewOf<PairModel, CardListParams> {
public:
    platform::Ref<ItemCardUI> Upper, Lower;
    static void Describe(platform::Fields<PairCardUI>& fields);

protected:
    void ShowModel(PairModel& model) override;
};

// A card whose button adds an item or offers more places for items.
class MoreModel final : public ScrollModelBase {
public:
    using Text = std::shared_ptr<const IString>;

    struct Settings {
        Text Name, Details = {};
        Text Button;
        std::optional<SimpleMonetaryValueStructBased> Price = {};
        OperationWithMethodAndPermission<>::Pointer Operation;
        IconTypesV2 Icon = IconTypesV2::Plus;
    };
    explicit MoreModel(Settings settings) : Shown(std::move(settings)) {}
    const Settings Shown;

    bool UseToRememberScrollPosition() const override { return false; }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;
};

class MoreCardUI final : public ScrollViewOf<MoreModel, CardListParams> {
public:
    platform::Ref<ImageReplacementV2> ImageSign;
    platform::Ref<TextReplacementV2> TextName, TextDetails;
    platform::Ref<ButtonReplacementV2> ButtonAdd, ButtonBuy; // without and with a price
    static void Describe(platform::Fields<MoreCardUI>& fields);

protected:
    void ShowModel(MoreModel& model) override;
};

} // namespace kt7
