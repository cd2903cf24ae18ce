/*
 * Lets the player pick the container, or the storage, to which something is moved. Configure gives
 * the list its filters, Items collects the containers to offer, and CardOf wraps each in a
 * TargetCardModel that TargetCardUI draws. Items and CardOf both ask Fits: the first drops
 * unsuitable containers, the second decides whether a card may be chosen. ShowStorage then either
 * leaves the list visible or replaces it with a message, and works on the list's items, so the
 * list has to be filled before. The conditions and callbacks come from the Choice record of the
 * window.
 */
#include "ui/windows/containers/ModalWindowSelectContainerUI.h"

#include "contracts/texts/ILidManager.h"
#include "core/results/CodeOf.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/Waters.h"

#include <algorithm>

namespace kt7 {

TargetCardModel::~TargetCardModel() = default;
TargetCardUI::~TargetCardUI() = default;

void TargetCardUI::Describe(platform::Fields<TargetCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("Used", &TargetCardUI::Used);
    fields("ButtonSelect", &TargetCardUI::ButtonSelect);
}

void TargetCardUI::ShowModel(TargetCardModel& model) {
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;
    const IUIContext& ui = *UIContext();
    ILidManager& texts = *ui.LidManager();
    const std::string given = model.Item->GivenName();
    // The fixed name stands in as long as the container has no given name.
    TextName->Reconfigure(given.empty() ? model.Item->GetFixedName(ui) : AsDirectString(given));
    TextDetails->Reconfigure(model.Item->GetCurrentWaterType(ui));

    // Any result but Success dims the card, while only ErrorNoSpace also changes the text of the
    // button.
    const bool fits = model.Fits == MoveFractionOnlyResults::Success;
    const bool isFull = model.Fits == MoveFractionOnlyResults::ErrorNoSpace;
    ContainerBase& place = model.Item->ToContainer();
    // At most one of the two pointers is set. If decorations are to be moved but the container
    // can't hold any, the cast gives null and the fill level falls back to that of creatures. If
    // both are null, the display is hidden.
    auto* const furnished = model.TakesDecorations ? dynamic_cast<IContainerWithDecorations*>(&place) : nullptr;
    auto* const tank = furnished ? nullptr : dynamic_cast<IContainerWithCreatures*>(&place);
    Used->Owner().SetActive(furnished || tank);
    if (furnished) Used->ReconfigurePercentage(furnished->CurrentDecorationPercentage(), isFull);
    if (tank) {
        const auto used = tank->GetCurrentCreatureAmounts();
        const auto most = tank->GetMaximumCreatureAmounts(Options::CurrentFilter, true);
        // A habitat is shown in slots: with AmountAny at 3 used and 5 at most it reads 3 of 5.
        // Other containers get a percentage, which also needs to know whether the item still fits.
        if (place.ContainerType() == ILogicContainerPrototypeContainerTypes::Habitat)
            Used->ReconfigureSlotsAOfB(used.AmountAny, most.AmountAny);
        else
            Used->ReconfigureUnitsPercentage(used, most, isFull);
    }
    // This depends on Fits alone. The container from which the item comes can therefore stay
    // bright, although CardOf doesn't permit choosing it.
    Dim(!fits);
    ButtonSelect->Reconfigure(ButtonReplacementV2Callbacks(isFull ? texts.NoCapacity() : texts.Select(),
                                                           model.Info->AsButtonEncapsulationV2Callbacks(ui)));
}

void ModalWindowSelectContainerUI::Describe(platform::Fields<ModalWindowSelectContainerUI>& fields) {
    fields("Commons", &ModalWindowSelectContainerUI::Commons);
    fields("List", &ModalWindowSelectContainerUI::List);
    fields("UIFilterTabs", &ModalWindowSelectContainerUI::UIFilterTabs);
    fields("UIFilterWater", &ModalWindowSelectContainerUI::UIFilterWater);
    fields("ButtonStorage", &ModalWindowSelectContainerUI::ButtonStorage);
    fields("Alone", &ModalWindowSelectContainerUI::Alone);
    fields("TextAlone", &ModalWindowSelectContainerUI::TextAlone);
    fields("ButtonOnlyStorage", &ModalWindowSelectContainerUI::ButtonOnlyStorage);
}

// The steps after list_.Show read the items and the selection of the list, so they can't move
// before it.
void ModalWindowSelectContainerUI::Configure() {
    using enum DisjunctionsWithVisualInfoOptions;
    IUIContext& ui = *UIContext();
    const SelectAquariumOrHabitat& choice = Given().Choice;
    Commons->Configure(WindowType(), Closer());

    // Makes a new ListMemory each time, since the list should open at the container from which the item comes:
    // remembered filters or a scroll position could hide it.
    const auto sign = [](IndividualWaterTypes water) { return IndividualWaterTypesExtensions::GetIconTypeV2(water); };
    // The rows are in the same order as the widgets given to list_.Show: waters first, tabs
    // second. Exactly one tab starts active, since the two starting values are opposites: if both
    // kinds are offered it is the tab of aquariums, and if only habitats are offered it is theirs.
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleContainerEncapsulationFilterFreshwater::Instance(), nullptr, sign(IndividualWaterTypes::Fresh)},
          {SimpleContainerEncapsulationFilterSaltwater::Instance(), nullptr, sign(IndividualWaterTypes::Salt)},
          {SimpleContainerEncapsulationFilterJellywater::Instance(), nullptr, sign(IndividualWaterTypes::Jelly)}}},
        {ExactlyOne,
         {{SimpleContainerEncapsulationFilterAquarium::Instance(), Texts().Aquariums(), IconTypesV2::None,
           choice.ShowAquariums},
          {SimpleContainerEncapsulationFilterHabitat::Instance(), Texts().HabitatAbstractTypeDeep(), IconTypesV2::None,
           !choice.ShowAquariums}}}};
    List->ShowCards<TargetCardUI>();
    list_.Select(Item::Create(choice.InitialSelection));
    list_.Show(ui, *List, {UIFilterWater, UIFilterTabs->Row},
               {.Memory = std::make_shared<ListMemory<Item>>(ui, rows, MultiStageSortingTypes::LeaveAsIsA_DefaultA),
                .Items = Bind<&ModalWindowSelectContainerUI::Items>(this),
                .Card = Bind<&ModalWindowSelectContainerUI::CardOf>(this),
                .Order = Fn(this,
                            [this] {
                                // Evaluated through a function because the order depends on the
                                // tab that is active at that moment.
                                return list_.IsFilterSet(SimpleContainerEncapsulationFilterHabitat::Instance())
                                           ? MultiStageSortingTypes::WaterTypeA_LevelA_DefaultA
                                           : MultiStageSortingTypes::LeaveAsIsA_DefaultA;
                            }),
                .NothingHere = Fn([](const bool& isFiltered) -> Text { // without items, ShowStorage shows a message
                    // Null makes the list show its own message that nothing matches, which only
                    // suits a list emptied by filters.
                    return isFiltered ? nullptr : DirectString::Empty();
                })});
    // With a single kind on offer, the tab that starts active is the one for that kind, so hiding
    // the tabs hides no container.
    UIFilterTabs->Owner().SetActive(choice.ShowAquariums && choice.ShowHabitats);
    UIFilterWater->Owner().SetActive(HaveDifferentWaters(list_.Items()));
    list_.BringIntoView(list_.Selected());
    ShowStorage();
}

// Exactly one of List and Alone is active afterwards.
void ModalWindowSelectContainerUI::ShowStorage() {
    const SelectAquariumOrHabitat& choice = Given().Choice;
    // The container from which the item comes is in the list too, but doesn't count as a choice.
    // Full ones do count, so the list can consist of dimmed cards. Without an initial selection,
    // each item counts.
    const bool hasOthers = std::ranges::any_of(
        list_.Items(), [&](const ItemPtr& item) { return &item->ToContainer() != choice.InitialSelection.get(); });
    List->Owner().SetActive(hasOthers);
    Alone->SetActive(!hasOthers);
    const auto& own = Given().Game->Aquariums().TheItems();
    const bool isFromTheOnlyOne = own.Count() == 1 && own[0] == choice.InitialSelection;
    // The order of the cases matters. If habitats are allowed, the text has to mention them,
    // whatever aquariums exist. Otherwise, a player whose one aquarium already holds the item
    // reads that there is no other, while one with two aquariums, the second unsuitable, reads
    // that none matches.
    TextAlone->Reconfigure(choice.ShowHabitats ? Texts().ErrorNoMatchingAquariumOrHabitatAvailable()
                           : own.IsEmpty()     ? Texts().GetLocalizedString("aquarium.notyet")
                           : isFromTheOnlyOne  ? Texts().GetLocalizedString("aquarium.noother")
                                               : Texts().ErrorNoMatchingAquariumAvailable());
    for (const auto& button : {ButtonStorage, ButtonOnlyStorage}) {
        // ButtonStorage belongs to the list and ButtonOnlyStorage to the message, so at most one
        // is enabled. With hasOthers false, the comparison is false for the first and true for the
        // second.
        button->SetEnabled(choice.ShowStorage && (button == ButtonStorage) == hasOthers);
        button->Reconfigure(ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Storage, Texts().Storage(),
                                                         {Closer(choice.OnSelectStorage), true}));
    }
}

// Returns the containers that suit the item, also full ones.
std::vector<ModalWindowSelectContainerUI::ItemPtr> ModalWindowSelectContainerUI::Items() const {
    const SelectAquariumOrHabitat& choice = Given().Choice;
    GameBase& game = *Given().Game;
    std::vector<ItemPtr> all;
    // Item::Create can give null, which must be ruled out before Fits gets the item by reference.
    const auto add = [&](const auto& containers) {
        for (const auto& container : containers)
            if (const ItemPtr item = Item::Create(container);
                item && Fits(*item) != MoveFractionOnlyResults::ErrorOther)
                all.push_back(item);
    };
    // A list in the choice replaces the game's own containers, even if it is empty; only an unset
    // one means all of them.
    if (choice.ShowAquariums) add(choice.Aquariums ? *choice.Aquariums : game.Aquariums().Items().ToArray());
    if (choice.ShowHabitats) add(choice.Habitats ? *choice.Habitats : game.Habitats().Items().ToArray());
    return all;
}

// Without a callback, each container fits. The callback runs for a container when Items collects
// it and again when its card is made, so it has to be repeatable.
MoveFractionOnlyResults ModalWindowSelectContainerUI::Fits(Item& item) const {
    const auto& can = Given().Choice.OnCanSelect;
    return can ? CodeOf(can(item.ToContainer())) : MoveFractionOnlyResults::Success;
}

std::shared_ptr<ItemModelBase> ModalWindowSelectContainerUI::CardOf(const ItemPtr& item) {
    const SelectAquariumOrHabitat& choice = Given().Choice;
    const MoveFractionOnlyResults fits = Fits(*item);
    // Compares the addresses of the containers, because Items wraps them in items of its own.
    const bool isThere = choice.InitialSelection.get() == &item->ToContainer();
    // Worked out once and copied into the permission below, so it holds until the card is made
    // again. A container with space gives true, a full one or the one the item is already in gives
    // false.
    const bool can = fits == MoveFractionOnlyResults::Success && !isThere;
    // The result of OnSelect goes to Closer. A missing callback counts as true, like one that
    // accepted the container.
    const Action<> choose =
        Closer(Fn([item, select = choice.OnSelect] { return !select || select(item->ToContainer()); }));
    return std::make_shared<TargetCardModel>(
        item, std::make_shared<OperationWithMethodAndPermission<>>(choose, Fn([can] { return can; })), fits,
        choice.DetailType == ModalWindowSelectAquariumOrHabitatListDetailTypes::Decorations);
}

} // namespace kt7
