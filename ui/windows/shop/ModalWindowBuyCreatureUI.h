#pragma once

#include "game/containers/base/IContainerWithCreatures.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/shop/ShopRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class CreaturesOrDecoUsedV2;
class ItemCount;
class ModalWindowFullscreenCommonUIV2;
class TabRow;
class TextReplacementV2;
class TooltipProviderCreatureSizeClassesInfo;
struct CardOffer;

// Offers creatures for a tank or a part of the deep ocean: new ones, hybrids, and the player's own.
class ModalWindowBuyCreatureUI final : public ModalWindowUI<BuyCreatureWindow> {
public:
    ~ModalWindowBuyCreatureUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    // Of the following parts, the window for deep habitats has only ItemCount. The one for tanks lacks ItemCount.
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSizeClass;
    platform::Ref<CreaturesOrDecoUsedV2> CreaturesUsedS, CreaturesUsedM, CreaturesUsedL, CreaturesUsedUnits;
    platform::Ref<TooltipProviderCreatureSizeClassesInfo> TooltipUsed; // in front of these numbers
    platform::Ref<TextReplacementV2> TextFull;                         // tells how to make room in a full tank
    platform::Ref<ButtonReplacementV2> ButtonFilter;                   // leads to better filters, which make room
    platform::Ref<kt7::ItemCount> ItemCount;

    static void Describe(platform::Fields<ModalWindowBuyCreatureUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnClosing() override;

private:
    using Item = BuyCreatureEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;
    using Amounts = ILogicCreaturePrototypeSizeClassesAmounts;

    IContainerWithCreatures& Tank() const;
    std::shared_ptr<Memory> MakeMemory();
    std::vector<ItemPtr> Items() const;
    void PrepareRows(Memory& memory);
    Identifier WantedKind(); // the kind that the record or the tutorial wants, or None
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    CardOffer OfferOf(const ItemPtr& item);
    Text NothingHere(bool isFiltered);
    void OnMade();
    Operation ShowFilters(); // null if there is room, or no better filter for sale
    std::vector<ScrollModelBase::Ptr> CardsInFront();
    bool IsFull() const;
    Amounts Capacity() const; // of the tank, with its current filter
    // Returns how many creatures of this size there are once a tank with the content `beside` is filled up with them.
    int MostOf(ILogicCreaturePrototypeSizeClasses size, Amounts beside) const;
    void ShowAmounts();
    void ShowBadges();

    CreaturePrototypeArray shop_, hybrids_, collected_; // not read again when the list is rebuilt
    WindowList<Item> list_;
    bool beginsFull_ = false;     // whether the tank was full when the window opened
    bool hasShownWanted_ = false; // whether the list has scrolled to the wanted kind already
};

} // namespace kt7
