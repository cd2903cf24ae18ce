#pragma once

#include "ui/encapsulations/decorations/BuyDecorationEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/shop/ShopRecords.h"

namespace kt7 {

class CreaturesOrDecoUsedV2;
class Decoration;
class IContainerWithDecorations;
class ModalWindowFullscreenCommonUIV2;
class TabRow;
struct CardOffer;

// Offers decorations for a tank, or those of an aquascape mission.
class ModalWindowBuyDecorationUI final : public ModalWindowUI<BuyDecorationWindow> {
public:
    ~ModalWindowBuyDecorationUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<TabRow> UIFilterTabs;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterDecoType;
    platform::Ref<CreaturesOrDecoUsedV2> Gauge;
    static void Describe(platform::Fields<ModalWindowBuyDecorationUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnClosing() override;

private:
    using Item = BuyDecorationEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;

    IContainerWithDecorations& Tank() const;
    std::shared_ptr<Memory> MakeMemory();
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    CardOffer OfferOf(const ItemPtr& item);
    Text NothingHere(bool isFiltered);
    void OnMade();
    void OnBought(const std::shared_ptr<Decoration>& decoration);

    WindowList<Item> list_;
};

} // namespace kt7
