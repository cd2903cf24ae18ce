#pragma once

#include "contracts/containers/ContainerTypes.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class CreaturesOrDecoUsedV2;
class ItemCount;
class ModalWindowFullscreenCommonUIV2;
class TooltipProviderCreatureSizeClassesInfo;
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
    platform::Ref<kt7::ItemCount> ItemCount; // places of a nursery or a habitat

    static void Describe(platform::Fields<ModalWindowCreaturesUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return !TooltipUsed; }
    void OnClosing() override { list_.Remember(); }

private:
    using Item = EditCreatureEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Sizes = ILogicCreaturePrototypeSizeClasses;
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;

    IContainerWithCreatures& Tank() const;
    bool IsNursery() const;
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ListMemory<Item>> MakeMemory();
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    void OnMade();
    void ShowButtons();

    WindowList<Item> list_;
    std::shared_ptr<IObservableObject<MaturityStatesAmounts>> grown_; // in a nursery
};

} // namespace kt7
