#pragma once

#include "ui/encapsulations/decorations/DecorationPrototypeEncapsulations.h"
#include "ui/encapsulations/placed/SelectStickerPrototypeEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/looks/LookRecords.h"

#include <memory>
#include <vector>

// Choices by the picture alone: a tap on it picks.
namespace kt7 {

class ModalWindowFullscreenCommonUIV2;
class TabRow;

// Which sticker? It also shows what is in a pack.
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

// Which shape? For a new decoration the tap buys it.
class ModalWindowSelectDecorationPrototypeVariantUI final : public ModalWindowUI<SelectVariantWindow> {
public:
    ~ModalWindowSelectDecorationPrototypeVariantUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<ItemCardUI> Single; // large, in place of the list, where there is nothing to choose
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
