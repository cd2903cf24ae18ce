#pragma once

#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class CreaturesOrDecoUsedV2;
class ModalWindowFullscreenCommonUIV2;

// What stands in a tank.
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
    bool HasHint() const override { return false; }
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

} // namespace kt7
