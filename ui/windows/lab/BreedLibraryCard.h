/*
 * Pairs a model with the card that draws it. The model adds a remove operation to the common kind
 * card, and the card adds the buttons for info and removal.
 */
#pragma once

#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"

namespace kt7 {

class BreedLibraryCardModel final : public CreaturePrototypeCardModel {
public:
    // Only the remove operation is kept here. The info operation moves on to the base class, from
    // where the card reads it as Info.
    BreedLibraryCardModel(std::shared_ptr<CreaturePrototypeEncapsulation> item, Operation info, Operation remove)
        : CreaturePrototypeCardModel(std::move(item), std::move(info)), Remove(std::move(remove)) {}
    ~BreedLibraryCardModel() override;
    const Operation Remove;
};

class BreedLibraryCardUI final : public CreaturePrototypeCardUI {
public:
    using Model = BreedLibraryCardModel;
    ~BreedLibraryCardUI() override;

    platform::Ref<ButtonReplacementV2> ButtonMain, ButtonRemove;
    static void Describe(platform::Fields<BreedLibraryCardUI>& fields);

protected:
    void ShowModel(CreaturePrototypeCardModel& model) override;
};

} // namespace kt7
