/*
 * Draws the card of a kind in the breed library. The base class shows what all kind cards share,
 * then ShowModel connects the two buttons to the operations kept in the model.
 */
#include "ui/windows/lab/BreedLibraryCard.h"

#include "contracts/texts/ILidManager.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

BreedLibraryCardModel::~BreedLibraryCardModel() = default;
BreedLibraryCardUI::~BreedLibraryCardUI() = default;

void BreedLibraryCardUI::Describe(platform::Fields<BreedLibraryCardUI>& fields) {
    fields.Base<CreaturePrototypeCardUI>();
    fields("ButtonMain", &BreedLibraryCardUI::ButtonMain);
    fields("ButtonRemove", &BreedLibraryCardUI::ButtonRemove);
}

void BreedLibraryCardUI::ShowModel(CreaturePrototypeCardModel& model) {
    CreaturePrototypeCardUI::ShowModel(model);
    const IUIContext& ui = *UIContext();
    // Casts to a reference, so a model of another type throws std::bad_cast instead of giving
    // null. This card must therefore be paired with BreedLibraryCardModel.
    const auto& kept = dynamic_cast<BreedLibraryCardModel&>(model);
    ButtonMain->Reconfigure(
        ButtonReplacementV2Callbacks(ui.LidManager()->Info(), kept.Info->AsButtonEncapsulationV2Callbacks(ui)));
    ButtonRemove->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Delete, kept.Remove->AsButtonEncapsulationV2Callbacks(ui)));
}

} // namespace kt7
