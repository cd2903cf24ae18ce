/*
 * Declares the window for a container's decorations, which supplies items, cards, filters and
 * texts to the list that ContentsUI runs.
 */
#pragma once

#include "game/containers/base/IContainerWithDecorations.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/windows/containers/ContainerRecords.h"
#include "ui/windows/containers/ContentsUI.h"

namespace kt7 {

class CreaturesOrDecoUsedV2;

class ModalWindowDecorationsUI final
    : public ContentsUI<DecorationsWindow, EditDecorationEncapsulation, IContainerWithDecorations> {
public:
    platform::Ref<UIDisjunctiveFilterV2> UIFilterType;
    // Shows the share of the room in use and is set in OnMade().
    platform::Ref<CreaturesOrDecoUsedV2> DecoUsed;

    static void Describe(platform::Fields<ModalWindowDecorationsUI>& fields);

protected:
    void Configure() override;
    // Unlike the window for creatures, this answer doesn't depend on the template.
    bool HasHint() const override { return false; }

    std::vector<ItemPtr> Items() const override;
    std::shared_ptr<ListMemory<Item>> MakeMemory() override;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item) override;
    Text NothingHere() override;
    void OnMade() override;
};

} // namespace kt7
