/*
 * Lists the creatures of a container as cards, with filters, actions and figures of the room in
 * use. One class serves aquariums, habitats and nurseries: the optional parts of the template and
 * IsNursery() decide what appears. Configure() chooses the filter and makes the list follow its
 * sources, Items() and CardOf() supply the contents, and OnMade() sets the buttons and counts. The
 * cards get functions that read a creature's current state instead of values copied when the card
 * is made.
 */
#include "ui/windows/containers/ModalWindowCreaturesUI.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/creatures/ListOfCreatures.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/displays/ProgressSpecifications.h"
#include "ui/widgets/messages/Tooltips.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/OwnedCards.h"

namespace kt7 {

void ModalWindowCreaturesUI::Describe(platform::Fields<ModalWindowCreaturesUI>& fields) {
    using View = ModalWindowCreaturesUI;
    fields.Base<ContentsUI>();
    // The templates differ in their parts, so each part or group of parts below is tested before
    // it is used.
    fields("UIFilterSizeClass", &View::UIFilterSizeClass).Optional();
    fields("UIFilterNurserySuitability", &View::UIFilterNurserySuitability).Optional();
    fields("ButtonMoveAll", &View::ButtonMoveAll).Optional();
    fields("CreaturesUsedS", &View::CreaturesUsedS).Optional();
    fields("CreaturesUsedM", &View::CreaturesUsedM).Optional();
    fields("CreaturesUsedL", &View::CreaturesUsedL).Optional();
    fields("CreaturesUsedUnits", &View::CreaturesUsedUnits).Optional();
    fields("TooltipUsed", &View::TooltipUsed).Optional();
    fields("ItemCount", &View::ItemCount).Optional();
}

bool ModalWindowCreaturesUI::IsNursery() const { return Given().Kind == ModalWindowTypes::CreaturesInNursery; }

std::vector<ModalWindowCreaturesUI::ItemPtr> ModalWindowCreaturesUI::Items() const {
    std::vector<ItemPtr> all;
    // Every call makes new wrappers, so pointers from two calls differ even for the same creature.
    for (const auto& creature : Place().Creatures().TheItems()) all.push_back(std::make_shared<Item>(creature));
    return all;
}

void ModalWindowCreaturesUI::Configure() {
    // The size filter wins if the template has it. Otherwise the nursery filter is passed, which
    // is null in habitats.
    ShowList(UIFilterSizeClass ? UIFilterSizeClass : UIFilterNurserySuitability, UIFilterSizeClass);
    list_.Follow(Place().Creatures());
    if (!IsNursery()) return;
    // Nurseries follow a second source, because hatching changes the count on the move button even
    // when no creature comes or goes. The observable is kept in a member since the encapsulation
    // that supplies it is a temporary.
    grown_ = EditNurseryEncapsulation(std::dynamic_pointer_cast<Nursery>(Given().Container))
                 .GetNewMaturityStateAmountsObservable(*UIContext());
    list_.Follow(*grown_);
}

ModalWindowCreaturesUI::Text ModalWindowCreaturesUI::NothingHere() {
    return IsNursery() ? Texts().NoCreaturesInNursery() : Texts().NoCreaturesInAquariumOrHabitat();
}

// Aquariums list large creatures first, other containers small ones.
std::shared_ptr<ListMemory<EditCreatureEncapsulation>> ModalWindowCreaturesUI::MakeMemory() {
    using enum MultiStageSortingTypes;
    // With no choice made, a row filters nothing and the whole list appears.
    constexpr auto rule = DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter;
    const auto sign = [](Sizes size) { return LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size); };
    std::vector<ListFilterRow<Item>> rows;
    if (UIFilterNurserySuitability)
        rows = {{rule,
                 {{SimpleEditCreatureEncapsulationFilterNurserySuitable::Instance(), nullptr, IconTypesV2::Eggs},
                  {SimpleEditCreatureEncapsulationFilterNurseryUnsuitable::Instance(), nullptr, IconTypesV2::Fish}}}};
    // Habitats have neither filter and leave the rows empty. This assignment replaces the nursery
    // row instead of adding to it, which agrees with the precedence in Configure().
    if (UIFilterSizeClass)
        rows = {{rule,
                 {{SimpleEditCreatureEncapsulationFilterSmall::Instance(), nullptr, sign(Sizes::Small)},
                  {SimpleEditCreatureEncapsulationFilterMedium::Instance(), nullptr, sign(Sizes::Medium)},
                  {SimpleEditCreatureEncapsulationFilterLarge::Instance(), nullptr, sign(Sizes::Large)}}}};
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows,
                                              UIFilterSizeClass ? CreatureSizeClassD_LevelA_CreatureKindA_DefaultA
                                                                : CreatureSizeClassA_LevelA_CreatureKindA_DefaultA);
}

std::shared_ptr<ItemModelBase> ModalWindowCreaturesUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    IContainerWithCreatures& tank = Place();
    // The functions below hold the creature, the container and the UI context by reference, so a
    // card must not outlive them.
    Creature& creature = *item->ToCreature();
    OwnedCardSettings card = SettingsOf(item);
    card.Name = Fn([item] { return AsDirectString(item->GivenName()); });
    card.Details = Fn([item, &ui] { return item->GetFixedName(ui); });
    // The shared pointer keeps the container alive as long as this function exists. The cast gives
    // null for a container that isn't IBeautifiable, and that null is passed on.
    card.Progress = Fn([&creature, &ui, isNursery = IsNursery(), place = Given().Container] {
        return isNursery ? ProgressSpecifications::MaturityStatedNursery(ui, creature)
                         : ProgressSpecifications::MaturityStatedTimeToNextState(
                               ui, creature, dynamic_cast<IBeautifiable*>(place.get()));
    });
    card.StillIs = Fn([&creature] {
        return MaturityStateExtensions::IsEgg(creature.MaturityState().Get()) ? IconTypesV2::Eggs : IconTypesV2::None;
    });
    card.Signs = Fn([&creature] { return creature.Attributes().Get(); });
    // These observables match what the functions above read: the maturity state for progress and
    // the egg mark, the attributes for the signs, and the given name, under Growth, for the name.
    // A function that reads other state needs its observable listed too.
    card.Changes = {OwnedCardSettings::ChangeOf(item->LockState()),
                    OwnedCardSettings::ChangeOf(creature.MaturityState()),
                    OwnedCardSettings::ChangeOf(creature.Attributes())};
    card.Growth = {OwnedCardSettings::ChangeOf(item->GivenNameObservable()),
                   OwnedCardSettings::ChangeOf(creature.VirtualSizeBetween0And1())};
    if (!IsNursery())
        card.Lock = LockOf(item);
    else // in nurseries, hatched creatures have a button that moves them
        card.Main = Fn([item, &creature, &tank, &ui] {
            // Tested at each call, so the same card goes from an empty deed to a move once its egg
            // has hatched. The permission is a function as well and isn't fixed when the card is
            // made.
            if (MaturityStateExtensions::IsEgg(creature.MaturityState().Get())) return OwnedCardDeed();
            return OwnedCardDeed{
                ui.LidManager()->GetLocalizedString("general.move"),
                std::make_shared<OperationWithMethodAndPermission<>>(
                    Fn([item, &tank, &ui] { item->MoveFromWithUIIntegration(tank, ui, {}); }),
                    Fn([item, &tank] { return MoveFromResultExtensions::IsSuccess(item->CanMoveFrom(tank)); }))};
        });
    return std::make_shared<OwnedCardModel>(std::move(card));
}

void ModalWindowCreaturesUI::OnMade() {
    const auto used = Place().GetCurrentCreatureAmounts();
    const auto most = Place().GetMaximumCreatureAmounts(Options::CurrentFilter, true);
    // With ItemCount, size doesn't matter: 9 of 10 leaves room, 10 of 10 doesn't. In aquariums the
    // question is whether a small creature still fits, so the answer can be yes when a large one
    // no longer does.
    ShowButtons(ItemCount ? used.AmountAny < most.AmountAny : used.ThisHasSpaceFor(Sizes::Small, most, false));
    if (ButtonMoveAll) ShowMoveAll();
    if (ItemCount) ItemCount->Reconfigure(used.AmountAny, most.AmountAny, OperationWithMethodAndPermission<>::None());
    // This one part stands for the whole group. A template that has it must have those for S, M
    // and L too, as they are used without a test.
    if (!CreaturesUsedUnits) return;
    CreaturesUsedS->Reconfigure(used, most, Sizes::Small, false, false);
    CreaturesUsedM->Reconfigure(used, most, Sizes::Medium, false, false);
    CreaturesUsedL->Reconfigure(used, most, Sizes::Large, false, false);
    // The last argument is true when not even a small creature fits.
    CreaturesUsedUnits->ReconfigureUnitsPercentage(used, most, !used.ThisHasSpaceFor(Sizes::Small, most, false));
    if (TooltipUsed) TooltipUsed->Reconfigure(Fn(this, [this] { return &Place(); }));
}

void ModalWindowCreaturesUI::ShowMoveAll() {
    const IUIContext& ui = *UIContext();
    // Needs a nursery as the container, since the cast gives null for anything else. The shared
    // pointer is captured by the button's action, which keeps the encapsulation alive after this
    // method ends.
    const auto nursery =
        std::make_shared<EditNurseryEncapsulation>(std::dynamic_pointer_cast<Nursery>(Given().Container));
    // Creatures that are unsuitable for a nursery are those that have hatched.
    const int grown =
        nursery->GetMaturityStateAmounts().GetAmount(ILogicMaturityStatedNurserySuitabilities::Unsuitable);
    // The first test keeps an empty nursery out, where 0 equals 0. With 5 slots used, 5 hatched
    // creatures give true and 4 give false.
    const bool haveAllHatched = grown > 0 && grown == nursery->UsedSlotCount();
    // CanMoveAll() is evaluated here and stays fixed until this method runs again, unlike the
    // permissions on the cards.
    ButtonMoveAll->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::MoveAllItems, Texts().GetIntAsIString(grown),
        {WhileOpen([nursery, &ui] { nursery->MoveAllCreaturesWithUIIntegration(ui, {}); }), nursery->CanMoveAll()}));
    ButtonMoveAll->SetHighlighted(haveAllHatched && ShowsHighlights());
}

} // namespace kt7
