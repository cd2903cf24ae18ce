/*
 * Declares three modal windows that share one pattern. Each keeps its entries in a WindowList
 * member, overrides Configure for its setup and has that list remember its state when the window
 * closes. The public Ref members are the widgets of a window, and Describe takes the table of
 * fields for its class. CardOf leads from an item to the model of its card, and MakeMemory
 * supplies a memory typed for the same kind of item.
 */
#pragma once

#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/ContainerRecords.h"

// Lists of what lives and stands in a tank, and of what lies in the storage.
namespace kt7 {

class ButtonReplacementV2;
class CreaturesOrDecoUsedV2;
class ItemCount;
class ModalWindowFullscreenCommonUIV2;
class TabRow;
class TooltipProviderCreatureSizeClassesInfo;
// A declaration is enough here, because grown_ names this struct only as a template argument
// behind a shared_ptr.
struct MaturityStatesAmounts;

// Who lives in an aquarium, a habitat or a nursery. Nurseries hand their grown ones on.
class ModalWindowCreaturesUI final : public ModalWindowUI<CreaturesWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSizeClass, UIFilterNurserySuitability; // at most one of them
    platform::Ref<ButtonReplacementV2> ButtonAdd, ButtonMoveAll, ButtonSellAll;
    platform::Ref<CreaturesOrDecoUsedV2> CreaturesUsedS, CreaturesUsedM, CreaturesUsedL, CreaturesUsedUnits;
    platform::Ref<TooltipProviderCreatureSizeClassesInfo> TooltipUsed;
    // The type needs its namespace because the member has the same name. A bare ItemCount would
    // mean the class before this line and the member after it, which C++ does not allow.
    platform::Ref<kt7::ItemCount> ItemCount; // places of a nursery or a habitat

    static void Describe(platform::Fields<ModalWindowCreaturesUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }

private:
    using Item = EditCreatureEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    IContainerWithCreatures& Tank() const;
    bool IsNursery() const;
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ListMemory<Item>> MakeMemory();
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    void OnMade();
    void ShowButtons();

    WindowList<Item> list_;
    // Shared ownership keeps the observed amounts alive for as long as the window holds this
    // pointer.
    std::shared_ptr<IObservableObject<MaturityStatesAmounts>> grown_; // in a nursery
};

// Follows the pattern of the creatures window with fewer parts: one filter instead of two, one
// display of used room instead of four, and no separate case for nurseries.
class ModalWindowDecorationsUI final : public ModalWindowUI<DecorationsWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterType;
    platform::Ref<ButtonReplacementV2> ButtonAdd, ButtonSellAll;
    platform::Ref<CreaturesOrDecoUsedV2> DecoUsed;

    static void Describe(platform::Fields<ModalWindowDecorationsUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }

private:
    using Item = EditDecorationEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    IContainerWithDecorations& Tank() const;
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ListMemory<Item>> MakeMemory();
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    void OnMade();

    WindowList<Item> list_;
};

// What lies in the storage, and what is on its way there.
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
    void OnClosing() override { list_.Remember(); }

private:
    using Item = StorageItemEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    std::shared_ptr<kt7::Storage> Storage() const;
    bool GetsPost() const;
    // The window keeps no tab state of its own. It asks the list whether this filter is set, so
    // the two cannot disagree.
    bool Shows(const IFilter<Item>::Ptr& tab) const { return list_.IsFilterSet(tab); }
    MultiStageSortingTypes Order() const;
    // The result has the type that MoreRoomCard takes as its `increase` operation.
    OperationWithMethodAndPermission<>::Pointer MorePlaces();
    std::shared_ptr<ListMemory<Item>> MakeMemory();
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    // These are plain scroll models and not item cards, so they need not stand for a stored item.
    std::vector<ScrollModelBase::Ptr> CardsBehind();
    void OnMade();

    WindowList<Item> list_;
};

} // namespace kt7
