#pragma once

#include "contracts/trade/TradeResults.h"
#include "ui/encapsulations/containers/EditContainerEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

class CreaturesOrDecoUsedV2;
class ModalWindowFullscreenCommonUIV2;
class TabRow;

class TargetCardModel final : public ItemModel<EditContainerEncapsulation> {
public:
    TargetCardModel(std::shared_ptr<EditContainerEncapsulation> place, Operation choose, MoveFractionOnlyResults fits,
                    bool takesDecorations)
        : ItemModel(std::move(place), std::move(choose)), Fits(fits), TakesDecorations(takesDecorations) {}
    ~TargetCardModel() override;

    const MoveFractionOnlyResults Fits;
    const bool TakesDecorations; // false: creatures
};

// Shows a container to which something could be moved, and how full it is.
class TargetCardUI final : public ItemCardOf<TargetCardModel> {
public:
    ~TargetCardUI() override;

    platform::Ref<CreaturesOrDecoUsedV2> Used;
    platform::Ref<ButtonReplacementV2> ButtonSelect;
    static void Describe(platform::Fields<TargetCardUI>& fields);

protected:
    void ShowModel(TargetCardModel& model) override;
};

// Lets the player choose where to move something.
class ModalWindowSelectContainerUI final : public ModalWindowUI<SelectContainerWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterWater; // hidden if all containers have the same water
    platform::Ref<ButtonReplacementV2> ButtonStorage;
    platform::Ref<platform::SceneObject> Alone; // shown instead of the list if there is no other container
    platform::Ref<TextReplacementV2> TextAlone;
    platform::Ref<ButtonReplacementV2> ButtonOnlyStorage;

    static void Describe(platform::Fields<ModalWindowSelectContainerUI>& fields);

protected:
    bool HasHint() const override { return false; }
    void Configure() override;

private:
    using Item = EditContainerEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    MoveFractionOnlyResults Fits(Item& item) const;
    void ShowStorage();

    WindowList<Item> list_;
};

} // namespace kt7
