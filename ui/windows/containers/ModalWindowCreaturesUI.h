#pragma once

#include "contracts/containers/ContainerTypes.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/windows/containers/ContainerRecords.h"
#include "ui/windows/containers/ContentsUI.h"

namespace kt7 {

class CreaturesOrDecoUsedV2;
class ItemCount;
class TooltipProviderCreatureSizeClassesInfo;
struct MaturityStatesAmounts;

// Who lives in an aquarium, a habitat or a nursery. Nurseries hand their grown ones on.
class ModalWindowCreaturesUI final
    : public ContentsUI<CreaturesWindow, EditCreatureEncapsulation, IContainerWithCreatures> {
public:
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSizeClass, UIFilterNurserySuitability; // at most one of them
    platform::Ref<ButtonReplacementV2> ButtonMoveAll;                                   // of a nursery
    platform::Ref<CreaturesOrDecoUsedV2> CreaturesUsedS, CreaturesUsedM, CreaturesUsedL, CreaturesUsedUnits;
    platform::Ref<TooltipProviderCreatureSizeClassesInfo> TooltipUsed;
    platform::Ref<kt7::ItemCount> ItemCount; // places of a nursery or a habitat

    static void Describe(platform::Fields<ModalWindowCreaturesUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return !TooltipUsed; }

    std::vector<ItemPtr> Items() const override;
    std::shared_ptr<ListMemory<Item>> MakeMemory() override;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item) override;
    Text NothingHere() override;
    void OnMade() override;

private:
    using Sizes = ILogicCreaturePrototypeSizeClasses;
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;

    bool IsNursery() const;
    void ShowMoveAll();

    std::shared_ptr<IObservableObject<MaturityStatesAmounts>> grown_; // in a nursery
};

} // namespace kt7
