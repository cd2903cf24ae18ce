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
    fields("Commons", &View::Commons);
    fields("List", &View::List);
    fields("UIFilterSizeClass", &View::UIFilterSizeClass).Optional();
    fields("UIFilterNurserySuitability", &View::UIFilterNurserySuitability).Optional();
    fields("ButtonAdd", &View::ButtonAdd).Optional();
    fields("ButtonMoveAll", &View::ButtonMoveAll).Optional();
    fields("ButtonSellAll", &View::ButtonSellAll);
    fields("CreaturesUsedS", &View::CreaturesUsedS).Optional();
    fields("CreaturesUsedM", &View::CreaturesUsedM).Optional();
    fields("CreaturesUsedL", &View::CreaturesUsedL).Optional();
    fields("CreaturesUsedUnits", &View::CreaturesUsedUnits).Optional();
    fields("TooltipUsed", &View::TooltipUsed).Optional();
    fields("ItemCount", &View::ItemCount).Optional();
}

IContainerWithCreatures& ModalWindowCreaturesUI::Tank() const {
    return dynamic_cast<IContainerWithCreatures&>(*Given().Container);
}
bool ModalWindowCreaturesUI::IsNursery() const { return Given().Kind == ModalWindowTypes::CreaturesInNursery; }

std::vector<ModalWindowCreaturesUI::ItemPtr> ModalWindowCreaturesUI::Items() const {
    std::vector<ItemPtr> all;
    for (const auto& creature : Tank().Creatures().TheItems()) all.push_back(std::make_shared<Item>(creature));
    return all;
}

void ModalWindowCreaturesUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI>();
    const auto memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); });
    if (UIFilterSizeClass && !IsFullyShown()) memory->DropIfAllAreHidden(0, Items());
    list_.Show(ui, *List, {UIFilterSizeClass ? UIFilterSizeClass : UIFilterNurserySuitability},
               {.Memory = memory,
                .Items = Bind<&ModalWindowCreaturesUI::Items>(this),
                .Card = Bind<&ModalWindowCreaturesUI::CardOf>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      if (isFiltered) return nullptr;
                                      return IsNursery() ? Texts().NoCreaturesInNursery()
                                                         : Texts().NoCreaturesInAquariumOrHabitat();
                                  }),
                .OnMade = Bind<&ModalWindowCreaturesUI::OnMade>(this)});
    list_.Follow(Tank().Creatures());
    if (!IsNursery()) return;
    grown_ = EditNurseryEncapsulation(std::dynamic_pointer_cast<Nursery>(Given().Container))
                 .GetNewMaturityStateAmountsObservable(ui);
    list_.Follow(*grown_);
}

// Large ones first in aquariums, small ones elsewhere.
std::shared_ptr<ListMemory<EditCreatureEncapsulation>> ModalWindowCreaturesUI::MakeMemory() {
    using enum MultiStageSortingTypes;
    constexpr auto rule = DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter;
    const auto sign = [](Sizes size) { return LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size); };
    std::vector<ListFilterRow<Item>> rows;
    if (UIFilterNurserySuitability)
        rows = {{rule,
                 {{SimpleEditCreatureEncapsulationFilterNurserySuitable::Instance(), nullptr, IconTypesV2::Eggs},
                  {SimpleEditCreatureEncapsulationFilterNurseryUnsuitable::Instance(), nullptr, IconTypesV2::Fish}}}};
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
    IContainerWithCreatures& tank = Tank();
    Creature& creature = *item->ToCreature();
    OwnedCardSettings card{
        .Thing = item,
        .Name = Fn([item] { return AsDirectString(item->GivenName()); }),
        .Details = Fn([item, &ui] { return item->GetFixedName(ui); }),
        .Progress = Fn([&creature, &ui, isNursery = IsNursery(), place = Given().Container] {
            return isNursery ? ProgressSpecifications::MaturityStatedNursery(ui, creature)
                             : ProgressSpecifications::MaturityStatedTimeToNextState(
                                   ui, creature, dynamic_cast<IBeautifiable*>(place.get()));
        }),
        .StillIs = Fn([&creature] {
            return MaturityStateExtensions::IsEgg(creature.MaturityState().Get()) ? IconTypesV2::Eggs
                                                                                  : IconTypesV2::None;
        }),
        .Signs = Fn([&creature] { return creature.Attributes().Get(); }),
        .Info = OwnedCardSettings::Always(
            Fn(this, [this, item] { item->OpenInfoUI(Tank(), list_.Shown(), *UIContext()); })),
        .PriceSell = Fn([item, &tank] { return item->GetPriceSellIn(true, tank); }),
        .CanSell = Fn([item, &tank] { return SellResultExtensions::IsSuccess(item->CanSellIn(tank)); }),
        .Sell = Fn([item, &tank, &ui](const OwnedCardSettings::OnSold& then) {
            item->SellInWithUIIntegration(tank, ui, then);
        }),
        .Changes = {OwnedCardSettings::ChangeOf(item->LockState()),
                    OwnedCardSettings::ChangeOf(creature.MaturityState()),
                    OwnedCardSettings::ChangeOf(creature.Attributes())},
        .Growth = {OwnedCardSettings::ChangeOf(item->GivenNameObservable()),
                   OwnedCardSettings::ChangeOf(creature.VirtualSizeBetween0And1())},
    };
    if (!IsNursery())
        card.Lock = Fn([item, &tank] { return item->GetNewToggleEncapsulationV2CallbacksLockState(tank); });
    else // once it has hatched it wants to go on
        card.Main = Fn([item, &creature, &tank, &ui] {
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
    ShowButtons();
    const auto used = Tank().GetCurrentCreatureAmounts();
    const auto most = Tank().GetMaximumCreatureAmounts(Options::CurrentFilter, true);
    if (ItemCount) ItemCount->Reconfigure(used.AmountAny, most.AmountAny, OperationWithMethodAndPermission<>::None());
    if (!CreaturesUsedUnits) return;
    CreaturesUsedS->Reconfigure(used, most, Sizes::Small, false, false);
    CreaturesUsedM->Reconfigure(used, most, Sizes::Medium, false, false);
    CreaturesUsedL->Reconfigure(used, most, Sizes::Large, false, false);
    CreaturesUsedUnits->ReconfigureUnitsPercentage(used, most, !used.ThisHasSpaceFor(Sizes::Small, most, false));
    if (TooltipUsed) TooltipUsed->Reconfigure(Fn(this, [this] { return &Tank(); }));
}

void ModalWindowCreaturesUI::ShowButtons() {
    const IUIContext& ui = *UIContext();
    if (ButtonAdd) {
        ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(
            ui, IconTypesV2::Plus, Texts().Add(),
            {WhileOpen([this] { Item::AddToWithUIIntegration(&Tank(), *UIContext()); }), Item::CanAddTo(&Tank())}));
        const auto most = Tank().GetMaximumCreatureAmounts(Options::CurrentFilter, true);
        const auto used = Tank().GetCurrentCreatureAmounts();
        const bool hasRoom =
            ItemCount ? used.AmountAny < most.AmountAny : used.ThisHasSpaceFor(Sizes::Small, most, false);
        ButtonAdd->SetHighlighted(hasRoom && ShowsHighlights());
    }
    if (ButtonMoveAll) {
        const auto nursery =
            std::make_shared<EditNurseryEncapsulation>(std::dynamic_pointer_cast<Nursery>(Given().Container));
        const int grown =
            nursery->GetMaturityStateAmounts().GetAmount(ILogicMaturityStatedNurserySuitabilities::Unsuitable);
        const bool haveAllHatched = grown > 0 && grown == nursery->UsedSlotCount();
        ButtonMoveAll->Reconfigure(ButtonReplacementV2Callbacks(
            ui, IconTypesV2::MoveAllItems, Texts().GetIntAsIString(grown),
            {WhileOpen([nursery, &ui] { nursery->MoveAllCreaturesWithUIIntegration(ui, {}); }),
             nursery->CanMoveAll()}));
        ButtonMoveAll->SetHighlighted(haveAllHatched && ShowsHighlights());
    }
    ButtonSellAll->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::CoinColored, nullptr,
        {WhileOpen([this] {
             Item::SellAllInWithUIIntegration(&Tank(), *UIContext(),
                                              Fn(this, [this](const SimpleMonetaryValueStructBased& paid) {
                                                  ButtonSellAll->EmitMonetaryValueNow(paid);
                                              }));
         }),
         Item::CanSellAllIn(&Tank())}));
}

} // namespace kt7
