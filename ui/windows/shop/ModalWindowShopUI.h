#pragma once

#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/shop/ShopRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class ModalWindowFullscreenCommonUIV2;
class TabRow;

// Sells packs for real money, also at reduced prices. The list is rebuilt when a sale begins or ends.
class ModalWindowShopUI final : public ModalWindowUI<ShopWindow> {
public:
    ~ModalWindowShopUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterConsumableMonetaryOnly; // hidden while the sale is shown
    platform::Ref<ButtonReplacementV2> ButtonExchange, ButtonMissions; // other ways to get money, if there is no store

    void OnFrame() override;
    static void Describe(platform::Fields<ModalWindowShopUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    bool AsksForAdvert() const override { return false; }

private:
    using Item = IShopPurchaseEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;

    std::shared_ptr<Memory> MakeMemory();
    std::vector<ItemPtr> Items() const;
    bool HasStore() const;
    bool HasSale() const;
    void PrepareTabs();
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& product);
    Text NothingHere(bool isFiltered);
    void OnMade();

    std::shared_ptr<Memory> memory_;
    bool hasSale_ = false;
    double askedAt_ = 0; // when OnFrame last asked for a sale, in seconds since the program's start
    WindowList<Item> list_;
};

} // namespace kt7
