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

// All that can go into one tank or deep habitat: new creatures, hybrids, and the player's own from elsewhere. It stays
// open, and follows what is bought.
class ModalWindowBuyCreatureUI final : public ModalWindowUI<BuyCreatureWindow> {
public:
    ~ModalWindowBuyCreatureUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    // Deep habitats have only the last one.
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSizeClass;
    platform::Ref<CreaturesOrDecoUsedV2> CreaturesUsedS, CreaturesUsedM, CreaturesUsedL, CreaturesUsedUnits;
    platform::Ref<TooltipProviderCreatureSizeClassesInfo> TooltipUsed; // over these figures
    platform::Ref<TextReplacementV2> TextFull;                         // beside them: what makes room,
    platform::Ref<ButtonReplacementV2> ButtonFilter;                   // and the way there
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
    Identifier WantedKind(); // by the opener or the tutorial, or none
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    CardOffer OfferOf(const ItemPtr& item);
    Text NothingHere(bool isFiltered);
    void OnMade();
    Operation ShowFilters(); // none: there is room, or no better one
    std::vector<ScrollModelBase::Ptr> CardsInFront();
    bool IsFull() const;
    Amounts Capacity() const;                                                  // of the tank, with its present filter
    int MostOf(ILogicCreaturePrototypeSizeClasses size, Amounts beside) const; // of that size, beside these
    void ShowAmounts();
    void ShowBadges();

    CreaturePrototypeArray shop_, hybrids_, collected_; // read once, since nothing comes to them meanwhile
    WindowList<Item> list_;
    bool beginsFull_ = false; // when it opened
};

} // namespace kt7
