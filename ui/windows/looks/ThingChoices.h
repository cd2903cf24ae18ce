#pragma once

#include "ui/encapsulations/decorations/DecorationPrototypeEncapsulations.h"
#include "ui/encapsulations/placed/SelectStickerPrototypeEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/looks/LookRecords.h"

#include <memory>
#include <vector>

// Windows in which the player chooses an item by a tap on its picture.
namespace kt7 {

class ModalWindowFullscreenCommonUIV2;
class TabRow;

// Lets the player choose a sticker, or only shows the stickers of a pack.
class ModalWindowSelectStickerPrototypeUI final : public ModalWindowUI<SelectStickerWindow> {
public:
    ~ModalWindowSelectStickerPrototypeUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<TabRow> UIFilterTabs;
    static void Describe(platform::Fields<ModalWindowSelectStickerPrototypeUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnClosing() override { list_.Remember(); }

private:
    using Item = SelectStickerPrototypeEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    std::shared_ptr<ListMemory<Item>> Memory();
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);

    WindowList<Item> list_;
};

// Lets the player choose the shape of a decoration. If he is buying it, this choice completes the purchase.
class ModalWindowSelectDecorationPrototypeVariantUI final : public ModalWindowUI<SelectVariantWindow> {
public:
    ~ModalWindowSelectDecorationPrototypeVariantUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<ItemCardUI> Single; // the only shape, large, in place of the list
    static void Describe(platform::Fields<ModalWindowSelectDecorationPrototypeVariantUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }

private:
    using Item = ViewDecorationPrototypeWithVariantEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);

    WindowList<Item> list_;
};

} // namespace kt7
