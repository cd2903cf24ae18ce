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

// Lists the habitats: dive sites, also locked ones, and the player's own parts of the deep ocean.
class ModalWindowDetailedHabitatListUI final : public ModalWindowUI<HabitatListWindow> {
public:
    ~ModalWindowDetailedHabitatListUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterWater;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<ToggleReplacementV2> ToggleEdit;
    platform::Ref<kt7::ItemCount> ItemCount;
    platform::Ref<ButtonReplacementV2> ButtonCollectAll; // collects the diamonds of all habitats if several have some

    static void Describe(platform::Fields<ModalWindowDetailedHabitatListUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }
    void OnTopmostAgain() override { list_.Changed(); } // habitats may have gained or lost creatures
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
    int DiamondsToCollect() const; // 0 if only one habitat has diamonds, since its card has a button for them
    void CollectAll();
    void OnDiamonds(int diamonds);

    WindowList<Item> list_;
    std::shared_ptr<IObservableObject<int>> diamonds_;
    std::shared_ptr<ToggleEncapsulationV2CallbacksSimple> edits_;
};

} // namespace kt7
