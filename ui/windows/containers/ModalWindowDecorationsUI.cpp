/*
 * Lists the decorations of a container as cards that can be filtered by type, and shows how much
 * of the room for decorations is in use. Configure() connects the list to the container's
 * collection, Items() wraps its entries and CardOf() describes each one. OnMade() sets the
 * percentage and decides from the same figure what ShowButtons() is told.
 */
#include "ui/windows/containers/ModalWindowDecorationsUI.h"

#include "contracts/furnishings/DecorationTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/decorations/ListOfDecorations.h"
#include "platform/content/ComponentFields.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/OwnedCards.h"

namespace kt7 {

void ModalWindowDecorationsUI::Describe(platform::Fields<ModalWindowDecorationsUI>& fields) {
    fields.Base<ContentsUI>();
    // Both parts are required here, so the methods use them without a test.
    fields("UIFilterType", &ModalWindowDecorationsUI::UIFilterType);
    fields("DecoUsed", &ModalWindowDecorationsUI::DecoUsed);
}

std::vector<ModalWindowDecorationsUI::ItemPtr> ModalWindowDecorationsUI::Items() const {
    std::vector<ItemPtr> all;
    for (const auto& decoration : Place().Decorations().TheItems()) all.push_back(std::make_shared<Item>(decoration));
    return all;
}

void ModalWindowDecorationsUI::Configure() {
    ShowList(UIFilterType, true);
    // Makes the list follow the collection that Items() reads.
    list_.Follow(Place().Decorations());
}

ModalWindowDecorationsUI::Text ModalWindowDecorationsUI::NothingHere() {
    return Texts().GetLocalizedString("window.decorationsinaquarium.empty");
}

std::shared_ptr<ListMemory<EditDecorationEncapsulation>> ModalWindowDecorationsUI::MakeMemory() {
    using enum ILogicDecorationPrototypeTypes;
    const auto sign = [](ILogicDecorationPrototypeTypes type) {
        return ILogicDecorationPrototypeExtensions::GetIconTypeV2(type);
    };
    // All six types share one row, so at most one can be chosen. Choosing rocks leaves just the
    // rocks, and choosing nothing leaves the whole list.
    const std::vector<ListFilterRow<Item>> rows{
        {DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
         {{SimpleDecorationsInAquariumEncapsulationFilterRockType::Instance(), nullptr, sign(Rock)},
          {SimpleDecorationsInAquariumEncapsulationFilterPlantType::Instance(), nullptr, sign(Plant)},
          {SimpleDecorationsInAquariumEncapsulationFilterWoodType::Instance(), nullptr, sign(Wood)},
          {SimpleDecorationsInAquariumEncapsulationFilterShellType::Instance(), nullptr, sign(Shell)},
          {SimpleDecorationsInAquariumEncapsulationFilterCoralType::Instance(), nullptr, sign(Coral)},
          {SimpleDecorationsInAquariumEncapsulationFilterMiscType::Instance(), nullptr, sign(Misc)}}}};
    // Sorts by type, then by size with the largest first, then by name.
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows,
                                              MultiStageSortingTypes::DecoTypeA_ActualSizeD_FixedNameA_DefaultA);
}

std::shared_ptr<ItemModelBase> ModalWindowDecorationsUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    OwnedCardSettings card = SettingsOf(item);
    card.Name = Fn([item, &ui] { return item->GetFixedName(ui); });
    card.Details = Fn([item, &ui] { return item->GetRealSizeMaxText(ui); });
    // A decoration without variants has no count, and the card then gets an empty text.
    card.Shapes = item->GetVariantCountOrNullForNone(ui).value_or("");
    card.Lock = LockOf(item);
    // The size is followed because it can change while the card exists, and the lock state because
    // the card offers a lock.
    card.Growth = {OwnedCardSettings::ChangeOf(item->LockState()),
                   OwnedCardSettings::ChangeOf(item->VirtualSizeBetween0And1())};
    return std::make_shared<OwnedCardModel>(std::move(card));
}

void ModalWindowDecorationsUI::OnMade() {
    // A share of the room, where 1 means full. The limit below lies slightly under 1: at 0.98
    // ShowButtons() gets true, while at 0.995 the container counts as full although a little room
    // is left.
    const float full = Place().CurrentDecorationPercentage();
    DecoUsed->ReconfigurePercentage(full);
    ShowButtons(full < 0.99f);
}

} // namespace kt7
