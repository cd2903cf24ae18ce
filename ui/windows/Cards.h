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

// The cards that lists of windows show side by side.
namespace kt7 {

class ButtonReplacementV2;
class EffectV2Base;
class IString;
class ImageReplacementV2;
class ThumbnailInUIV2;

// Each list tells which cards it shows.
class CardListParams final : public ScrollParamsBase {
public:
    std::vector<ScrollRowKind> Kinds;

    std::vector<ScrollRowKind> RowKinds() const override { return Kinds; }
    static void Describe(platform::Fields<CardListParams>& fields);
};

// Cards of one height, which grow with the list: so far at most, then they stay in the middle. It reaches beyond the
// window's sides, where cards come in and go. In an upright list they have one width instead.
class CardList final : public Scroller<CardListParams>, public platform::RectListener {
public:
    float Height = 340, MostGrowth = 1.4f, Beyond = 60; // units; the height is what cards measure across the list
    bool Centers = false;                               // few cards stand in the middle, else they begin at the start

    // Classes of cards; each has a view of its name, and stands for one class of models.
    template <class... TCards>
    void ShowCards() {
        Params.Kinds = {ScrollRowKind::Of<typename TCards::Model>(platform::ViewOf<TCards>())...};
    }
    // Cards of one class of models, in the view of that name.
    template <class TModel>
    void ShowCardsOf(std::string_view view) {
        Params.Kinds = {ScrollRowKind::Of<TModel>(CardIn(view))};
    }
    void ShowPairs(std::string_view view); // cards for two

    void OnRectChanged() override;
    static void Describe(platform::Fields<CardList>& fields);

private:
    static const ScrollViewBase* CardIn(std::string_view view);
};

// What a card shows of an item, whatever its class.
class ItemModelBase : public ScrollModelBase {
public:
    using Operation = OperationWithMethodAndPermission<>::Pointer;

    explicit ItemModelBase(Operation info) : Info(std::move(info)) {}
    ~ItemModelBase() override;

    const Operation Info; // what a tap on the picture does: mostly it tells more about the item; may be none
    virtual std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& uiContext) = 0;
    bool UseToRememberScrollPosition() const final { return true; }
};

// TItem: an Encapsulation with a picture.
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

// Shows the picture, which leads to the info, and whether the item is selected. Derived cards tell more.
class ItemCardUI : public ScrollViewBase {
public:
    ~ItemCardUI() override;

    void ApplyModel(ScrollModelBase& model, int index) override;
    void Clear(); // gives back what it shows, until the next item

    platform::Ref<ThumbnailInUIV2> Picture;        // may be missing
    platform::Ref<ButtonReplacementV2> ButtonInfo; // lies over the picture; may be missing
    platform::Ref<ImageReplacementV2> ImageInfo;   // the sign that there is more to be told; may be missing
    platform::Ref<EffectV2Base> SelectionEffect;   // may be missing
    platform::Ref<TextReplacementV2> TextName;     // may be missing, as the one below
    platform::Ref<TextReplacementV2> TextDetails;

    void InitWithParams(ScrollParamsBase&) override {}
    static void Describe(platform::Fields<ItemCardUI>& fields);

protected:
    // For each model, before what the derived card shows.
    void ShowItem(ItemModelBase& model);
    void Dim(bool dims); // the picture, of what the player can't have yet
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

    const Half Upper, Lower; // the lower one may be none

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

// The last card of a list: it adds something or sells room for more.
class MoreModel final : public ScrollModelBase {
public:
    using Text = std::shared_ptr<const IString>;

    struct Settings {
        Text Name, Details = {};
        Text Button; // what it does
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
