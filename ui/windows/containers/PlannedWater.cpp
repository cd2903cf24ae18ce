/*
 * Builds the water selection for a planned tank, and finishes the matching tutorial highlight when
 * a water is chosen.
 */
#include "ui/windows/containers/PlannedWater.h"

#include "contracts/managers/ITutorialManager.h"
#include "contracts/managers/TutorialTypes.h"
#include "core/ui/IUIContext.h"

#include <vector>

namespace kt7 {

using Waters = IndividualWaterTypes;

std::shared_ptr<ValueListEncapsulationV2CallbacksBounded>
ChoiceOfWater(MultipleWaterTypes all, MultipleWaterTypes supported, Waters now, const IUIContext& ui) {
    const auto entriesOf = [](MultipleWaterTypes set) {
        std::vector<ValueListEntryV2> entries;
        for (const Waters water : IndividualWaterTypesExtensions::ToAllIndividualDoNotAlter(set))
            entries.push_back(IndividualWaterTypesExtensions::AsValueListEntryV2(water));
        return entries;
    };
    // A water that cannot be taken must not be preselected. With Jelly given and only Salt
    // supported, the selection starts at Salt, while a supported water is kept.
    if (!MultipleWaterTypesExtensions::Contains(supported, now))
        now = IndividualWaterTypesExtensions::ToOneIndividual(supported);
    return std::make_shared<ValueListEncapsulationV2CallbacksBounded>(
        true, entriesOf(all), entriesOf(supported), IndividualWaterTypesExtensions::AsValueListEntryV2(now),
        ui.ObservableObjectContext());
}

void OnWaterChosen(Waters water, const IUIContext& ui) {
    using Marks = TutorialHighlightTypes;
    // Just Salt and Jelly have a highlight to finish. Any other water maps to None, which the
    // check below turns into no action.
    const Marks mark = water == Waters::Salt    ? Marks::FeatureSaltwater_IsFinishedInExtraCode
                       : water == Waters::Jelly ? Marks::FeatureJelly_IsFinishedInExtraCode
                                                : Marks::None;
    ITutorialManager* const tutorial = ui.TutorialManager();
    // The null check comes first, so the choice also works without a tutorial manager.
    if (tutorial && mark != Marks::None && tutorial->IsHighlightShown(mark)) tutorial->FinishHighlight(mark);
}

} // namespace kt7
