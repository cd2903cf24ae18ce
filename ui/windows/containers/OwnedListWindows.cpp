#include "ui/windows/containers/OwnedListWindows.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/results/CodeOf.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/ListOfDecorations.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/displays/ProgressSpecifications.h"
#include "ui/widgets/messages/Tooltips.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/OwnedCards.h"

namespace kt7 {

namespace {

using Sizes = ILogicCreaturePrototypeSizeClasses;
using Operation = OperationWithMethodAndPermission<>::Pointer;

// `value` may be replaced, but not while it is listened to.
template <class TSource>
auto ChangeOf(TSource& source) {
    return [&source](const Action<>& onChange, bool listens) {
        listens ? source.Listen(onChange, false) : source.Unlisten(onChange);
    };
}

template <class F>
Operation Always(F&& run) {
    return std::make_shared<OperationWithMethodAndPermission<>>(std::forward<F>(run));
}

// Coins start where the button was pressed.
void ShowSellAll(const IUIContext& ui, ButtonReplacementV2& button, const std::shared_ptr<const IString>& text,
                 const Action<>& sell, bool canSell) {
    button.Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Delete, text, {sell, canSell}));
}

} // namespace

// Creatures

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

void ModalWindowCreaturesUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI>();
    list_.Show(ui, *List, {UIFilterSizeClass ? UIFilterSizeClass : UIFilterNurserySuitability},
               {.Memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); }),
                .Items = Fn(this,
                            [this] {
                                std::vector<ItemPtr> all;
                                for (const auto& creature : Tank().Creatures().TheItems())
                                    all.push_back(std::make_shared<Item>(creature));
                                return all;
                            }),
                .Card = Bind<&ModalWindowCreaturesUI::CardOf>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      if (isFiltered) return nullptr;
                                      return IsNursery() ? Texts().NoCreaturesInNursery()
                                                         : Texts().NoCreaturesInAquariumOrHabitat();
                                  }),
                .OnMade = Bind<&ModalWindowCreaturesUI::OnMade>(this)});
    list_.Follow(Tank().Creatures());
}

std::shared_ptr<ListMemory<EditCreatureEncapsulation>> ModalWindowCreaturesUI::MakeMemory() {
    constexpr auto rule = DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter;
    const auto sign = [](Sizes size) { return LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size); };
    std::vector<ListFilterRow<Item>> rows;
    if (IsNursery())
        rows = {{rule,
                 {{SimpleEditCreatureEncapsulationFilterNurserySuitable::Instance(), nullptr, IconTypesV2::Eggs},
                  {SimpleEditCreatureEncapsulationFilterNurseryUnsuitable::Instance(), nullptr, IconTypesV2::Fish}}}};
    else
        rows = {{rule,
                 {{SimpleEditCreatureEncapsulationFilterSmall::Instance(), nullptr, sign(Sizes::Small)},
                  {SimpleEditCreatureEncapsulationFilterMedium::Instance(), nullptr, sign(Sizes::Medium)},
                  {SimpleEditCreatureEncapsulationFilterLarge::Instance(), nullptr, sign(Sizes::Large)}}}};
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows, MultiStageSortingTypes::LeaveAsIsA_DefaultA);
}

std::shared_ptr<ItemModelBase> ModalWindowCreaturesUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    IContainerWithCreatures& tank = Tank();
    Creature& creature = *item->ToCreature();
    const bool isEgg = MaturityStateExtensions::IsEgg(creature.MaturityState().Get());
    OwnedCardSettings card{
        .Thing = item,
        .Name = Fn([item] { return AsDirectString(item->GivenName()); }),
        .Details = Fn([item, &ui] { return item->GetFixedName(ui); }),
        .Changes = {ChangeOf(item->GivenNameObservable()), ChangeOf(item->LockState()),
                    ChangeOf(creature.MaturityState())},
        .Progress = Fn([&creature, &ui, isNursery = IsNursery(), place = Given().Container] {
            return isNursery ? ProgressSpecifications::MaturityStatedNursery(ui, creature)
                             : ProgressSpecifications::MaturityStatedTimeToNextState(
                                   ui, creature, dynamic_cast<IBeautifiable*>(place.get()));
        }),
        .Lock = Fn([item, &tank] { return item->GetNewToggleEncapsulationV2CallbacksLockState(tank); }),
        .Info = Always(Fn(this, [this, item] { item->OpenInfoUI(Tank(), list_.Shown(), *UIContext()); })),
        .PriceSell = Fn([item, &tank] { return item->GetPriceSellIn(true, tank); }),
        .CanSell = Fn([item, &tank] { return SellResultExtensions::IsSuccess(item->CanSellIn(tank)); }),
        .Sell = Fn([item, &tank, &ui](const Action<>& onSold) { item->SellInWithUIIntegration(tank, ui, onSold); }),
    };
    if (IsNursery() && !isEgg) { // hatched: it wants to go on
        card.Main = Texts().GetLocalizedString("general.move");
        card.OnMain = Always(Fn([item, &tank, &ui] { item->MoveFromWithUIIntegration(tank, ui, {}); }));
    }
    return std::make_shared<OwnedCardModel>(std::move(card));
}

void ModalWindowCreaturesUI::OnMade() {
    using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;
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
    const auto whileOpen = [this](auto run) {
        return Fn(this, [this, run] {
            if (IsFullyShown()) run();
        });
    };
    if (ButtonAdd) {
        ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(
            ui, IconTypesV2::Plus, Texts().Add(),
            {whileOpen([this] { Item::AddToWithUIIntegration(&Tank(), *UIContext()); }), Item::CanAddTo(&Tank())}));
        ButtonAdd->SetHighlighted(list_.Items().empty());
    }
    if (ButtonMoveAll) {
        const auto nursery =
            std::make_shared<EditNurseryEncapsulation>(std::dynamic_pointer_cast<Nursery>(Given().Container));
        const int grown =
            nursery->GetMaturityStateAmounts().GetAmount(ILogicMaturityStatedNurserySuitabilities::Unsuitable);
        ButtonMoveAll->Reconfigure(ButtonReplacementV2Callbacks(
            ui, IconTypesV2::MoveAllItems, Texts().GetIntAsIString(grown),
            {whileOpen([nursery, &ui] { nursery->MoveAllCreaturesWithUIIntegration(ui, {}); }),
             nursery->CanMoveAll()}));
        ButtonMoveAll->SetHighlighted(grown > 0);
    }
    ShowSellAll(ui, *ButtonSellAll, nullptr, whileOpen([this] {
                    Item::SellAllInWithUIIntegration(&Tank(), *UIContext(),
                                                     Fn(this, [this](const SimpleMonetaryValueStructBased& paid) {
                                                         ButtonSellAll->EmitMonetaryValueNow(paid);
                                                     }));
                }),
                Item::CanSellAllIn(&Tank()));
}

// Decorations

void ModalWindowDecorationsUI::Describe(platform::Fields<ModalWindowDecorationsUI>& fields) {
    fields("Commons", &ModalWindowDecorationsUI::Commons);
    fields("List", &ModalWindowDecorationsUI::List);
    fields("ButtonAdd", &ModalWindowDecorationsUI::ButtonAdd);
    fields("ButtonSellAll", &ModalWindowDecorationsUI::ButtonSellAll);
    fields("DecoUsed", &ModalWindowDecorationsUI::DecoUsed);
}

IContainerWithDecorations& ModalWindowDecorationsUI::Tank() const {
    return dynamic_cast<IContainerWithDecorations&>(*Given().Container);
}

void ModalWindowDecorationsUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI>();
    list_.Show(
        ui, *List, {},
        {.Memory = ListMemory<Item>::Of(ui, WindowType(),
                                        [&ui] {
                                            return std::make_shared<ListMemory<Item>>(
                                                ui, std::vector<ListFilterRow<Item>>(),
                                                MultiStageSortingTypes::LeaveAsIsA_DefaultA);
                                        }),
         .Items = Fn(this,
                     [this] {
                         std::vector<ItemPtr> all;
                         for (const auto& decoration : Tank().Decorations().TheItems())
                             all.push_back(std::make_shared<Item>(decoration));
                         return all;
                     }),
         .Card = Bind<&ModalWindowDecorationsUI::CardOf>(this),
         .NothingHere =
             Fn(this, [this](const bool&) { return Texts().GetLocalizedString("window.decorationsinaquarium.empty"); }),
         .OnMade = Bind<&ModalWindowDecorationsUI::OnMade>(this)});
    list_.Follow(Tank().Decorations());
}

std::shared_ptr<ItemModelBase> ModalWindowDecorationsUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    IContainerWithDecorations& tank = Tank();
    return std::make_shared<OwnedCardModel>(OwnedCardSettings{
        .Thing = item,
        .Name = Fn([item, &ui] { return item->GetFixedName(ui); }),
        .Details = Fn([item, &ui] { return item->GetRealSizeMaxText(ui); }),
        .Changes = {ChangeOf(item->LockState()), ChangeOf(item->VirtualSizeBetween0And1())},
        .Lock = Fn([item, &tank] { return item->GetNewToggleEncapsulationV2CallbacksLockState(tank); }),
        .Info = Always(Fn(this, [this, item] { item->OpenInfoUI(Tank(), list_.Shown(), *UIContext()); })),
        .PriceSell = Fn([item, &tank] { return item->GetPriceSellIn(true, tank); }),
        .CanSell = Fn([item, &tank] { return SellResultExtensions::IsSuccess(item->CanSellIn(tank)); }),
        .Sell = Fn([item, &tank, &ui](const Action<>& onSold) { item->SellInWithUIIntegration(tank, ui, onSold); }),
    });
}

void ModalWindowDecorationsUI::OnMade() {
    const IUIContext& ui = *UIContext();
    DecoUsed->ReconfigurePercentage(Tank().CurrentDecorationPercentage());
    ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Plus, Texts().Add(),
                                                        {Fn(this,
                                                            [this] {
                                                                if (IsFullyShown())
                                                                    Item::AddToWithUIIntegration(&Tank(), *UIContext());
                                                            }),
                                                         Item::CanAddTo(&Tank())}));
    ButtonAdd->SetHighlighted(list_.Items().empty());
    ShowSellAll(ui, *ButtonSellAll, nullptr,
                Fn(this,
                   [this] {
                       if (!IsFullyShown()) return;
                       Item::SellAllInWithUIIntegration(&Tank(), *UIContext(),
                                                        Fn(this, [this](const SimpleMonetaryValueStructBased& paid) {
                                                            ButtonSellAll->EmitMonetaryValueNow(paid);
                                                        }));
                   }),
                Item::CanSellAllIn(&Tank()));
}

// The storage

namespace {

enum StorageTabs : size_t { StoredCreatures, StoredDecorations, OnTheWay };

} // namespace

void ModalWindowStorageUI::Describe(platform::Fields<ModalWindowStorageUI>& fields) {
    fields("Commons", &ModalWindowStorageUI::Commons);
    fields("List", &ModalWindowStorageUI::List);
    fields("UIFilterTabs", &ModalWindowStorageUI::UIFilterTabs);
    fields("UIFilterWater", &ModalWindowStorageUI::UIFilterWater);
    fields("ButtonSellAll", &ModalWindowStorageUI::ButtonSellAll);
    fields("ItemCount", &ModalWindowStorageUI::ItemCount);
}

std::shared_ptr<Storage> ModalWindowStorageUI::Storage() const {
    return std::dynamic_pointer_cast<kt7::Storage>(Given().Container);
}

void ModalWindowStorageUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI, MoreCardUI>();
    list_.Show(ui, *List, {UIFilterWater, UIFilterTabs->Row},
               {.Memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); }),
                .Items = Fn(this, [this] { return Item::Create(*Storage()); }),
                .Card = Bind<&ModalWindowStorageUI::CardOf>(this),
                .CardsBehind = Bind<&ModalWindowStorageUI::CardsBehind>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      return isFiltered ? nullptr : Texts().StorageEmptyInfoHasHabitats();
                                  }),
                .OnMade = Bind<&ModalWindowStorageUI::OnMade>(this)});
    list_.Follow(Storage()->Creatures());
    list_.Follow(Storage()->Decorations());
}

std::shared_ptr<ListMemory<StorageItemEncapsulation>> ModalWindowStorageUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    const auto sign = [](IndividualWaterTypes water) { return IndividualWaterTypesExtensions::GetIconTypeV2(water); };
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleStorageEncapsulationFilterFreshwater::Instance(), nullptr, sign(IndividualWaterTypes::Fresh)},
          {SimpleStorageEncapsulationFilterSaltwater::Instance(), nullptr, sign(IndividualWaterTypes::Salt)},
          {SimpleStorageEncapsulationFilterJelly::Instance(), nullptr, sign(IndividualWaterTypes::Jelly)}}},
        {ExactlyOne,
         {{SimpleStorageEncapsulationFilterCreature::Instance(), Texts().Creatures(), IconTypesV2::None, true},
          {SimpleStorageEncapsulationFilterDecoration::Instance(), Texts().Decorations()},
          {SimpleStorageEncapsulationFilterInDelivery::Instance(), Texts().StorageContentTypeInDelivery()}}}};
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows, MultiStageSortingTypes::LeaveAsIsA_DefaultA);
}

std::shared_ptr<ItemModelBase> ModalWindowStorageUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<kt7::Storage> storage = Storage();
    const bool isCreature = item->ToCreature() != nullptr;
    const bool isHere = item->PostalDeliveryState().Get() == PostalDeliveryStates::Delivered;
    OwnedCardSettings card{
        .Thing = item,
        .Name = Fn([item, isCreature, &ui] {
            return isCreature ? AsDirectString(item->GivenName()) : item->GetFixedName(ui);
        }),
        .Details = Fn([item, isHere, &ui] {
            return isHere ? item->GetSize(ui)
                          : ui.LidManager()->GetDeliveryTime(
                                item->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get());
        }),
        .Changes = {ChangeOf(item->PostalDeliveryState())},
        .Info = Always(Fn(this, [this, item] { item->OpenInfoUI(*Storage(), list_.Shown(), *UIContext()); })),
        .PriceSell = Fn([item, storage] { return item->GetPriceSellIn(true, *storage); }),
        .CanSell = Fn([item, storage] { return SellResultExtensions::IsSuccess(item->CanSellIn(*storage)); }),
        .Sell =
            Fn([item, storage, &ui](const Action<>& onSold) { item->SellInWithUIIntegration(*storage, ui, onSold); }),
    };
    if (auto* const named = item->GetGivenNameObservable()) card.Changes.push_back(ChangeOf(*named));
    if (isHere) {
        card.Main = Texts().GetLocalizedString("general.place");
        card.OnMain = std::make_shared<OperationWithMethodAndPermission<>>(
            Fn([item, storage, &ui] { item->PlaceWithUIIntegration(*storage, ui, {}); }),
            Fn([item, storage] { return item->CanPlace(*storage); }));
    } else {
        card.Changes.push_back(ChangeOf(item->RemainingPostalDeliveryTimeInSecondsConsideringSkills()));
        card.Main = Texts().DeliverNow();
        card.MainPrice = item->GetPriceDeliverNow();
        card.OnMain = Always(Fn([item, storage, &ui] { item->DeliverNowWithUIIntegration(*storage, ui, {}); }));
    }
    return std::make_shared<OwnedCardModel>(std::move(card));
}

// Once it is full, more places.
std::vector<ScrollModelBase::Ptr> ModalWindowStorageUI::CardsBehind() {
    const IUIContext& ui = *UIContext();
    const auto places = std::make_shared<EditStorageEncapsulation>(Storage());
    if (places->UsedSlotCount() < places->MaxSlotCount() ||
        !BuyResultExtensions::TreatAsSuccessInUI(CodeOf(places->CanUpgrade())))
        return {};
    const auto upgrade = Always(Fn(this, [this, places, &ui] {
        if (IsFullyShown()) places->UpgradeWithUIIntegration(ui, Fn(this, [this](const auto&) { list_.Changed(); }));
    }));
    return {std::make_shared<MoreModel>(
        MoreModel::Settings{.Name = Texts().Increase(),
                            .Details = Texts().GetAOfB(places->UsedSlotCount(), places->MaxSlotCount()),
                            .Button = Texts().Buy(),
                            .Price = places->GetPriceUpgrade(),
                            .Operation = upgrade})};
}

void ModalWindowStorageUI::OnMade() {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<kt7::Storage> storage = Storage();
    EditStorageEncapsulation places(storage);
    ItemCount->Reconfigure(places.UsedSlotCount(), places.MaxSlotCount(), OperationWithMethodAndPermission<>::None());
    int onTheWay = 0;
    for (const ItemPtr& item : list_.Items())
        onTheWay += item->PostalDeliveryState().Get() != PostalDeliveryStates::Delivered;
    UIFilterTabs->SetBadge(OnTheWay, onTheWay);

    const auto flies =
        Fn(this, [this](const SimpleMonetaryValueStructBased& paid) { ButtonSellAll->EmitMonetaryValueNow(paid); });
    const bool showsDecorations = list_.IsFilterSet(SimpleStorageEncapsulationFilterDecoration::Instance());
    const auto state = list_.IsFilterSet(SimpleStorageEncapsulationFilterInDelivery::Instance())
                           ? PostalDeliveryStates::InDelivery
                           : PostalDeliveryStates::Delivered;
    ShowSellAll(ui, *ButtonSellAll, nullptr,
                Fn(this,
                   [this, storage, flies, showsDecorations, state, &ui] {
                       if (!IsFullyShown()) return;
                       if (showsDecorations)
                           Item::SellAllDecorationsInWithUIIntegration(storage.get(), ui, flies);
                       else
                           Item::SellAllCreaturesInWithUIIntegration(storage.get(), state, ui, flies);
                   }),
                showsDecorations ? Item::CanSellAllDecorationsIn(storage.get())
                                 : Item::CanSellAllCreaturesIn(storage.get(), state));
}

} // namespace kt7
