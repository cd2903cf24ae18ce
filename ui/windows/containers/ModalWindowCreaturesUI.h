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

// The creatures of an aquarium, a habitat or a nursery.
class ModalWindowCreaturesUI final
    : public ContentsUI<CreaturesWindow, EditCreatureEncapsulation, IContainerWithCreatures> {
public:
    // The template of aquariums has the first filter, that of nurseries the second, that of habitats none.
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSizeClass, UIFilterNurserySuitability;
    platform::Ref<ButtonReplacementV2> ButtonMoveAll; // only in nurseries
    platform::Ref<CreaturesOrDecoUsedV2> CreaturesUsedS, CreaturesUsedM, CreaturesUsedL, CreaturesUsedUnits;
    platform::Ref<TooltipProviderCreatureSizeClassesInfo> TooltipUsed;
    platform::Ref<kt7::ItemCount> ItemCount; // only in nurseries and habitats

    static void Describe(platform::Fields<ModalWindowCreaturesUI>& fields);

protected:
    void Configure() override;
    // Only the window of aquariums has TooltipUsed. That window shows the numbers of creatures in place of a hint.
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

    std::shared_ptr<IObservableObject<MaturityStatesAmounts>> grown_; // how many have hatched; only in nurseries
};

} // namespace kt7
