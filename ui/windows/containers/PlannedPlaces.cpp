/*
 * Helps windows in which the player plans or extends room for creatures and items. ChoiceOfWater
 * and AskForName prepare the inputs for water and name, OnWaterChosen tells the tutorial about the
 * water, and MoreRoomCard builds an offer to buy a skill level. The functions keep no state: the
 * chosen name goes straight into the caller's string, and all services come from the given
 * context.
 */
#include "ui/windows/containers/PlannedPlaces.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/screen/TutorialTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameBase.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/windows/Cards.h"

#include <vector>

namespace kt7 {

using Waters = IndividualWaterTypes;

namespace {

constexpr int LongestName = 25;

} // namespace

std::shared_ptr<ValueListEncapsulationV2CallbacksBounded>
ChoiceOfWater(MultipleWaterTypes all, MultipleWaterTypes supported, Waters now, const IUIContext& ui) {
    // Used for both lists, so a water has the same kind of entry among all waters and among the
    // supported ones.
    const auto entriesOf = [](MultipleWaterTypes set) {
        std::vector<ValueListEntryV2> entries;
        for (const Waters water : IndividualWaterTypesExtensions::ToAllIndividualDoNotAlter(set))
            entries.push_back(IndividualWaterTypesExtensions::AsValueListEntryV2(water));
        return entries;
    };
    // The start value has to be one the player may take. If `now` is Salt and only Jelly is
    // supported, the choice begins with Jelly; if Salt is supported too, it stays.
    if (!MultipleWaterTypesExtensions::Contains(supported, now))
        now = IndividualWaterTypesExtensions::ToOneIndividual(supported);
    return std::make_shared<ValueListEncapsulationV2CallbacksBounded>(
        true, entriesOf(all), entriesOf(supported), IndividualWaterTypesExtensions::AsValueListEntryV2(now),
        ui.ObservableObjectContext());
}

void OnWaterChosen(Waters water, const IUIContext& ui) {
    using Marks = TutorialHighlightTypes;
    const Marks mark = water == Waters::Salt    ? Marks::FeatureSaltwater_IsFinishedInExtraCode
                       : water == Waters::Jelly ? Marks::FeatureJelly_IsFinishedInExtraCode
                                                : Marks::None;
    ITutorialManager* const tutorial = ui.TutorialManager();
    // There may be no tutorial, and a water without a mark of its own gives None. A highlight is
    // finished only while it is shown.
    if (tutorial && mark != Marks::None && tutorial->IsHighlightShown(mark)) tutorial->FinishHighlight(mark);
}

void AskForName(InputFieldReplacementV2& field, ComponentExtensionBase& window, std::string& name,
                std::shared_ptr<const IString> placeholder, const IUIContext& ui) {
    const Func<bool, std::string> change = Fn(&window, [&name](const std::string& changed) {
        // Refuses an empty text and one of spaces only, such as "   ". A text like " Reef " passes
        // and is stored with its spaces.
        if (changed.find_first_not_of(' ') == changed.npos) return false; // the old name stays
        name = changed;
        return true;
    });
    // Both callbacks hold `name` by reference, so the field reads the current string each time and
    // writes into the caller's variable.
    field.Reconfigure(InputFieldReplacementV2Callbacks(std::make_shared<InputFieldEncapsulationV2CallbacksSimpleImpl>(
        Fn(&window, [&name] { return name; }), change, true, std::move(placeholder), LongestName, IconTypesV2::Pen,
        ui.ObservableObjectContext())));
}

// The skill decides both the offer's text and its price, while the purchase itself is left to
// `increase`. The two must therefore belong to the same skill.
std::shared_ptr<MoreModel> MoreRoomCard(GameBase& game, ILogicSkillTypes skill,
                                        const OperationWithMethodAndPermission<>::Pointer& increase,
                                        const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    return std::make_shared<MoreModel>(
        MoreModel::Settings{.Name = texts.Increase(),
                            .Details = SkillEncapsulation::CapacityOffer(game, skill, ui),
                            .Button = texts.Buy(),
                            .Price = game.GetPriceBuyNextSkillLevel(skill),
                            .Operation = increase});
}

} // namespace kt7
