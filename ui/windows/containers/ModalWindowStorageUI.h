/*
 * Declares the window over a storage: one list of cards, narrowed by a water filter and by tabs,
 * with a button for selling in bulk and a counter of places. The list helper calls back into the
 * private methods for cards, order and buttons. Those methods ask the helper which tab is set, so
 * no second copy of that choice can drift from it.
 */
#pragma once

#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class ItemCount;
class ModalWindowFullscreenCommonUIV2;
class TabRow;

// The items in the storage, and those that are still being delivered to it.
class ModalWindowStorageUI final : public ModalWindowUI<StorageWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterWater;
    platform::Ref<ButtonReplacementV2> ButtonSellAll;
    platform::Ref<kt7::ItemCount> ItemCount;

    static void Describe(platform::Fields<ModalWindowStorageUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnClosing() override { list_.Remember(); }

private:
    using Item = StorageItemEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    std::shared_ptr<kt7::Storage> Storage() const;
    // Decides both whether the delivery tab is offered and which text an empty storage shows.
    bool GetsPost() const;
    bool Shows(const IFilter<Item>::Ptr& tab) const { return list_.IsFilterSet(tab); }
    bool ShowsOneWater() const;
    MultiStageSortingTypes Order() const;
    Operation MorePlaces();
    std::shared_ptr<ListMemory<Item>> MakeMemory();
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    std::vector<ScrollModelBase::Ptr> CardsBehind();
    void OnMade();

    WindowList<Item> list_;
};

} // namespace kt7
