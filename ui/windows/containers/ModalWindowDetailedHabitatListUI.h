#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class ItemCount;
class ModalWindowFullscreenCommonUIV2;
class TabRow;
class ToggleEncapsulationV2CallbacksSimple;
class ToggleReplacementV2;

// The places where the player can dive: those that levels open, and his own parts of the deep ocean.
class ModalWindowDetailedHabitatListUI final : public ModalWindowUI<HabitatListWindow> {
public:
    ~ModalWindowDetailedHabitatListUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterWater;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<ToggleReplacementV2> ToggleEdit;
    platform::Ref<kt7::ItemCount> ItemCount;
    platform::Ref<ButtonReplacementV2> ButtonCollectAll; // diamonds, when several places have some

    static void Describe(platform::Fields<ModalWindowDetailedHabitatListUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }
    void OnTopmostAgain() override { list_.Changed(); } // fish may have come or gone in the deep
    void OnCloseOnly() override;

private:
    using Item = EditHabitatEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;
    using FilterPtr = IFilter<Item>::Ptr;

    std::shared_ptr<Memory> MakeMemory();
    void ChooseTab(Memory& memory);
    bool HasSaltwater() const;
    bool HasDeep() const;
    bool ShowsDeep() const;
    FilterPtr Narrow(const FilterPtr& chosen);
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    Operation MoreRoom();
    std::vector<ScrollModelBase::Ptr> CardsBehind();
    void OnMade();
    int DiamondsToCollect() const; // 0 when one card has them all
    void CollectAll();
    void OnDiamonds(int diamonds);

    WindowList<Item> list_;
    std::shared_ptr<IObservableObject<int>> diamonds_;
    std::shared_ptr<ToggleEncapsulationV2CallbacksSimple> edits_;
};

} // namespace kt7
