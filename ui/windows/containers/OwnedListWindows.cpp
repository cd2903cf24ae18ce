/*
 * Runs three windows that list what the player owns: creatures in a container, decorations in a
 * container, and the contents of the storage. Each Configure fetches a list memory with filters
 * and sorting, then hands the list its callbacks: one supplies the items, CardOf turns an item
 * into card settings, and OnMade updates counts and buttons. The list also follows the observables
 * of the container that affect it. The cards hold functions instead of finished values, so a card
 * can refresh itself when its own item changes.
 */
#include "ui/windows/containers/OwnedListWindows.h"

#include "contracts/items/DecorationTypes.h"
#include "contracts/items/WaterTypes.h"
#include "contracts/managers/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/results/CodeOf.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/ListOfDecorations.h"
#include "game/modes/GameReal.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/Skills.h"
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
using Options = IContainerWithCreaturesCreatureAmountsFilterOptions;
using Operation = OperationWithMethodAndPermission<>::Pointer;
using OnSold = Action<SimpleMonetaryValueStructBased>;

template <class TSource>
auto ChangeOf(TSource& source) {
    // Holds the source by reference, so the observed object must outlive the card that uses the
    // returned function. Called with true it adds the listener, with false it removes the same
    // one.
    return [&source](const Action<>& onChange, bool listens) {
        listens ? source.Listen(onChange, false) : source.Unlisten(onChange);
    };
}

template <class F>
Operation Always(F&& run) {
    // Passes the action alone, without a permission function, for operations that have no
    // condition of their own.
    return std::make_shared<OperationWithMethodAndPermission<>>(std::forward<F>(run));
}

bool ShowsHighlights(const IUIContext& ui) {
    ITutorialManager* const tutorial = ui.TutorialManager();
    // Without a tutorial manager nothing holds highlights back, so the answer is true.
    return !tutorial || tutorial->ShowHighlights();
}

} // namespace

// Creatures

void ModalWindowCreaturesUI::Describe(platform::Fields<ModalWindowCreaturesUI>& fields) {
    using View = ModalWindowCreaturesUI;
    fields("Commons", &View::Commons);
    fields("List", &View::List);
    // The fields marked optional let creature windows differ in layout. The code below tests most
    // of these pointers and takes their presence as a sign of the kind of window, so adding one to
    // a layout also changes behaviour: a size filter, for example, changes the sorting too.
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
    // The cast to a reference throws if the container can't hold creatures, so this window must be
    // opened with one that can.
    return dynamic_cast<IContainerWithCreatures&>(*Given().Container);
}
bool ModalWindowCreaturesUI::IsNursery() const { return Given().Kind == ModalWindowTypes::CreaturesInNursery; }

// Makes new wrappers on each call. Two calls give different pointers for the same creature, so
// items have to be matched through ConsiderSameUnderlyingModel and not by address.
std::vector<ModalWindowCreaturesUI::ItemPtr> ModalWindowCreaturesUI::Items() const {
    std::vector<ItemPtr> all;
    for (const auto& creature : Tank().Creatures().TheItems()) all.push_back(std::make_shared<Item>(creature));
    return all;
}

void ModalWindowCreaturesUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI>();
    // MakeMemory goes in as a function, so the rows and the sorting are built by the memory's own
    // lookup and not here.
    const auto memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); });
    // Row 0 is the size filter. The check is limited to a window that isn't fully shown yet, so a
    // filter isn't dropped while the player is looking at its result.
    if (UIFilterSizeClass && !IsFullyShown()) memory->DropIfAllAreHidden(0, Items());
    // The list gets one filter view, and the size filter wins if the layout has both. MakeMemory
    // makes the same choice, which keeps the view and its row of filters matched.
    list_.Show(ui, *List, {UIFilterSizeClass ? UIFilterSizeClass : UIFilterNurserySuitability},
               {.Memory = memory,
                .Items = Bind<&ModalWindowCreaturesUI::Items>(this),
                .Card = Bind<&ModalWindowCreaturesUI::CardOf>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      // An empty list under a filter doesn't mean an empty
                                      // container, so it gets no text. The message is kept for
                                      // when there is really nothing to show.
                                      if (isFiltered) return nullptr;
                                      return IsNursery() ? Texts().NoCreaturesInNursery()
                                                         : Texts().NoCreaturesInAquariumOrHabitat();
                                  }),
                .OnMade = Bind<&ModalWindowCreaturesUI::OnMade>(this)});
    list_.Follow(Tank().Creatures());
    // The rest applies to nurseries alone: the cast below would give null for another kind of
    // container.
    if (!IsNursery()) return;
    // The wrapper is a temporary, so the observable is kept in a member while the list follows it.
    // It makes the list react when creatures grow, which neither adds nor removes one.
    grown_ = EditNurseryEncapsulation(std::dynamic_pointer_cast<Nursery>(Given().Container))
                 .GetNewMaturityStateAmountsObservable(ui);
    list_.Follow(*grown_);
}

// Large ones first in aquariums, small ones elsewhere.
std::shared_ptr<ListMemory<EditCreatureEncapsulation>> ModalWindowCreaturesUI::MakeMemory() {
    using enum MultiStageSortingTypes;
    // At most one entry of a row can be picked, and picking none shows all creatures.
    constexpr auto rule = DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter;
    const auto sign = [](Sizes size) { return LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size); };
    std::vector<ListFilterRow<Item>> rows;
    if (UIFilterNurserySuitability)
        rows = {{rule,
                 {{SimpleEditCreatureEncapsulationFilterNurserySuitable::Instance(), nullptr, IconTypesV2::Eggs},
                  {SimpleEditCreatureEncapsulationFilterNurseryUnsuitable::Instance(), nullptr, IconTypesV2::Fish}}}};
    // Assigns the rows instead of appending, so with both views present the size row replaces the
    // nursery row and remains the single row 0 that Configure relies on.
    if (UIFilterSizeClass)
        rows = {{rule,
                 {{SimpleEditCreatureEncapsulationFilterSmall::Instance(), nullptr, sign(Sizes::Small)},
                  {SimpleEditCreatureEncapsulationFilterMedium::Instance(), nullptr, sign(Sizes::Medium)},
                  {SimpleEditCreatureEncapsulationFilterLarge::Instance(), nullptr, sign(Sizes::Large)}}}};
    // The sorting goes by the presence of the size filter, not by IsNursery, so a window without
    // that filter lists small creatures first.
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows,
                                              UIFilterSizeClass ? CreatureSizeClassD_LevelA_CreatureKindA_DefaultA
                                                                : CreatureSizeClassA_LevelA_CreatureKindA_DefaultA);
}

std::shared_ptr<ItemModelBase> ModalWindowCreaturesUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    IContainerWithCreatures& tank = Tank();
    // The functions below hold the item by value, but the creature, the tank and the context by
    // reference. Those three must therefore outlive the card. Values are read when the card
    // refreshes, not now.
    Creature& creature = *item->ToCreature();
    OwnedCardSettings card{
        .Thing = item,
        .Name = Fn([item] { return AsDirectString(item->GivenName()); }),
        .Details = Fn([item, &ui] { return item->GetFixedName(ui); }),
        .Progress = Fn([&creature, &ui, isNursery = IsNursery(), place = Given().Container] {
            // In a nursery the progress is built without the place. Elsewhere the place is cast to
            // IBeautifiable, and a container that isn't one passes null. The captured pointer
            // keeps the container alive for as long as the card may ask.
            return isNursery ? ProgressSpecifications::MaturityStatedNursery(ui, creature)
                             : ProgressSpecifications::MaturityStatedTimeToNextState(
                                   ui, creature, dynamic_cast<IBeautifiable*>(place.get()));
        }),
        .StillIs = Fn([&creature] {
            // The state is also listed in Changes, so hatching runs a full refresh that removes
            // the egg icon and picks the main button anew.
            return MaturityStateExtensions::IsEgg(creature.MaturityState().Get()) ? IconTypesV2::Eggs
                                                                                  : IconTypesV2::None;
        }),
        .Signs = Fn([&creature] { return creature.Attributes().Get(); }),
        .Info = Always(Fn(this, [this, item] { item->OpenInfoUI(Tank(), list_.Shown(), *UIContext()); })),
        .PriceSell = Fn([item, &tank] { return item->GetPriceSellIn(true, tank); }),
        .CanSell = Fn([item, &tank] { return SellResultExtensions::IsSuccess(item->CanSellIn(tank)); }),
        .Sell = Fn([item, &tank, &ui](const OnSold& then) { item->SellInWithUIIntegration(tank, ui, then); }),
        .Changes = {ChangeOf(item->LockState()), ChangeOf(creature.MaturityState()), ChangeOf(creature.Attributes())},
        .Growth = {ChangeOf(item->GivenNameObservable()), ChangeOf(creature.VirtualSizeBetween0And1())},
    };
    // A nursery card gets a main button instead of a lock. Elsewhere Main stays empty, and the
    // card falls back to opening the info.
    if (!IsNursery())
        card.Lock = Fn([item, &tank] { return item->GetNewToggleEncapsulationV2CallbacksLockState(tank); });
    else // once it has hatched it wants to go on
        card.Main = Fn([item, &creature, &tank, &ui] {
            // A deed without an operation makes the card use its info button, so an egg shows info
            // and a hatched creature shows the move button.
            if (MaturityStateExtensions::IsEgg(creature.MaturityState().Get())) return OwnedCardDeed();
            return OwnedCardDeed{
                ui.LidManager()->GetLocalizedString("general.move"),
                std::make_shared<OperationWithMethodAndPermission<>>(
                    Fn([item, &tank, &ui] { item->MoveFromWithUIIntegration(tank, ui, {}); }),
                    Fn([item, &tank] { return MoveFromResultExtensions::IsSuccess(item->CanMoveFrom(tank)); }))};
        });
    // The settings are moved, so card must not be used after this.
    return std::make_shared<OwnedCardModel>(std::move(card));
}

void ModalWindowCreaturesUI::OnMade() {
    // Button permissions are worked out at this moment, so they have to be renewed each time the
    // list is made.
    ShowButtons();
    const auto used = Tank().GetCurrentCreatureAmounts();
    const auto most = Tank().GetMaximumCreatureAmounts(Options::CurrentFilter, true);
    // Windows with this counter compare plain numbers of creatures, whatever their size.
    // ShowButtons tests the same pointer to choose the matching rule for free room.
    if (ItemCount) ItemCount->Reconfigure(used.AmountAny, most.AmountAny, OperationWithMethodAndPermission<>::None());
    // Stands for the whole group of size figures: the three below are used without a test of their
    // own, so a layout with the unit figure must have them as well.
    if (!CreaturesUsedUnits) return;
    CreaturesUsedS->Reconfigure(used, most, Sizes::Small, false, false);
    CreaturesUsedM->Reconfigure(used, most, Sizes::Medium, false, false);
    CreaturesUsedL->Reconfigure(used, most, Sizes::Large, false, false);
    // The last argument is true once not even a small creature fits.
    CreaturesUsedUnits->ReconfigureUnitsPercentage(used, most, !used.ThisHasSpaceFor(Sizes::Small, most, false));
    // The container is looked up when the tooltip asks for it, not stored in the function.
    if (TooltipUsed) TooltipUsed->Reconfigure(Fn(this, [this] { return &Tank(); }));
}

void ModalWindowCreaturesUI::ShowButtons() {
    const IUIContext& ui = *UIContext();
    if (ButtonAdd) {
        // The action looks up the tank when tapped, while the permission is a result computed now.
        // It stays as it is until the buttons are configured again.
        ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(
            ui, IconTypesV2::Plus, Texts().Add(),
            {WhileOpen([this] { Item::AddToWithUIIntegration(&Tank(), *UIContext()); }), Item::CanAddTo(&Tank())}));
        const auto most = Tank().GetMaximumCreatureAmounts(Options::CurrentFilter, true);
        const auto used = Tank().GetCurrentCreatureAmounts();
        // With a counter, 7 of 8 means room and 8 of 8 doesn't. Without one, the question is
        // whether a small creature would still fit, because sizes take up different amounts of
        // space.
        const bool hasRoom =
            ItemCount ? used.AmountAny < most.AmountAny : used.ThisHasSpaceFor(Sizes::Small, most, false);
        ButtonAdd->SetHighlighted(hasRoom && ShowsHighlights(ui));
    }
    if (ButtonMoveAll) {
        // The cast gives null for another container, so a layout may have this button only for a
        // nursery. The wrapper is shared because the button's action keeps using it after this
        // method has returned.
        const auto nursery =
            std::make_shared<EditNurseryEncapsulation>(std::dynamic_pointer_cast<Nursery>(Given().Container));
        const int grown =
            nursery->GetMaturityStateAmounts().GetAmount(ILogicMaturityStatedNurserySuitabilities::Unsuitable);
        // True if every used slot holds a creature that has outgrown the nursery: 5 of 5 gives the
        // highlight, 3 of 5 doesn't. The first test excludes an empty nursery, where 0 would equal
        // 0.
        const bool haveAllHatched = grown > 0 && grown == nursery->UsedSlotCount();
        // The number on the button counts just the creatures that are ready to go, not all that
        // live here.
        ButtonMoveAll->Reconfigure(ButtonReplacementV2Callbacks(
            ui, IconTypesV2::MoveAllItems, Texts().GetIntAsIString(grown),
            {WhileOpen([nursery, &ui] { nursery->MoveAllCreaturesWithUIIntegration(ui, {}); }),
             nursery->CanMoveAll()}));
        ButtonMoveAll->SetHighlighted(haveAllHatched && ShowsHighlights(ui));
    }
    ButtonSellAll->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Delete, nullptr,
        {WhileOpen([this] {
             // The sale reports the amount through the callback, and the button shows it from
             // there. The amount isn't known when the button is configured.
             Item::SellAllInWithUIIntegration(&Tank(), *UIContext(),
                                              Fn(this, [this](const SimpleMonetaryValueStructBased& paid) {
                                                  ButtonSellAll->EmitMonetaryValueNow(paid);
                                              }));
         }),
         Item::CanSellAllIn(&Tank())}));
}

// Decorations

void ModalWindowDecorationsUI::Describe(platform::Fields<ModalWindowDecorationsUI>& fields) {
    fields("Commons", &ModalWindowDecorationsUI::Commons);
    fields("List", &ModalWindowDecorationsUI::List);
    fields("UIFilterType", &ModalWindowDecorationsUI::UIFilterType);
    fields("ButtonAdd", &ModalWindowDecorationsUI::ButtonAdd);
    fields("ButtonSellAll", &ModalWindowDecorationsUI::ButtonSellAll);
    fields("DecoUsed", &ModalWindowDecorationsUI::DecoUsed);
}

IContainerWithDecorations& ModalWindowDecorationsUI::Tank() const {
    // Throws if the container can't hold decorations, just as the creature window does for its own
    // kind.
    return dynamic_cast<IContainerWithDecorations&>(*Given().Container);
}

// The wrappers are new on each call here too, so their addresses say nothing about whether two
// items are the same.
std::vector<ModalWindowDecorationsUI::ItemPtr> ModalWindowDecorationsUI::Items() const {
    std::vector<ItemPtr> all;
    for (const auto& decoration : Tank().Decorations().TheItems()) all.push_back(std::make_shared<Item>(decoration));
    return all;
}

void ModalWindowDecorationsUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI>();
    const auto memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); });
    // Row 0 is the type filter, the only row here. A remembered type that would hide all
    // decorations is dropped, but not once the window is fully shown.
    if (!IsFullyShown()) memory->DropIfAllAreHidden(0, Items());
    list_.Show(ui, *List, {UIFilterType},
               {.Memory = memory,
                .Items = Bind<&ModalWindowDecorationsUI::Items>(this),
                .Card = Bind<&ModalWindowDecorationsUI::CardOf>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      // A filter that matches nothing gets no message, since the
                                      // aquarium may well hold decorations of other types.
                                      if (isFiltered) return nullptr;
                                      return Texts().GetLocalizedString("window.decorationsinaquarium.empty");
                                  }),
                .OnMade = Bind<&ModalWindowDecorationsUI::OnMade>(this)});
    list_.Follow(Tank().Decorations());
}

std::shared_ptr<ListMemory<EditDecorationEncapsulation>> ModalWindowDecorationsUI::MakeMemory() {
    using enum ILogicDecorationPrototypeTypes;
    const auto sign = [](ILogicDecorationPrototypeTypes type) {
        return ILogicDecorationPrototypeExtensions::GetIconTypeV2(type);
    };
    // One row, matching the one filter view that Configure passes. A second row would need a
    // second view there.
    const std::vector<ListFilterRow<Item>> rows{
        {DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
         {{SimpleDecorationsInAquariumEncapsulationFilterRockType::Instance(), nullptr, sign(Rock)},
          {SimpleDecorationsInAquariumEncapsulationFilterPlantType::Instance(), nullptr, sign(Plant)},
          {SimpleDecorationsInAquariumEncapsulationFilterWoodType::Instance(), nullptr, sign(Wood)},
          {SimpleDecorationsInAquariumEncapsulationFilterShellType::Instance(), nullptr, sign(Shell)},
          {SimpleDecorationsInAquariumEncapsulationFilterCoralType::Instance(), nullptr, sign(Coral)},
          {SimpleDecorationsInAquariumEncapsulationFilterMiscType::Instance(), nullptr, sign(Misc)}}}};
    // Sorts by type first, so the order stays grouped like the filter entries even when none is
    // picked.
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows,
                                              MultiStageSortingTypes::DecoTypeA_ActualSizeD_FixedNameA_DefaultA);
}

std::shared_ptr<ItemModelBase> ModalWindowDecorationsUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    IContainerWithDecorations& tank = Tank();
    // Without Main the button opens the info. There is no egg icon, progress or changing main
    // button either, so Growth is enough for the listeners: a change of lock or size renews the
    // texts, the price and the sell permission. The number of variants is read once, here.
    return std::make_shared<OwnedCardModel>(OwnedCardSettings{
        .Thing = item,
        .Name = Fn([item, &ui] { return item->GetFixedName(ui); }),
        .Details = Fn([item, &ui] { return item->GetRealSizeMaxText(ui); }),
        .Shapes = item->GetVariantCountOrNullForNone(ui).value_or(""),
        .Lock = Fn([item, &tank] { return item->GetNewToggleEncapsulationV2CallbacksLockState(tank); }),
        .Info = Always(Fn(this, [this, item] { item->OpenInfoUI(Tank(), list_.Shown(), *UIContext()); })),
        .PriceSell = Fn([item, &tank] { return item->GetPriceSellIn(true, tank); }),
        .CanSell = Fn([item, &tank] { return SellResultExtensions::IsSuccess(item->CanSellIn(tank)); }),
        .Sell = Fn([item, &tank, &ui](const OnSold& then) { item->SellInWithUIIntegration(tank, ui, then); }),
        .Growth = {ChangeOf(item->LockState()), ChangeOf(item->VirtualSizeBetween0And1())},
    });
}

// Called by the list after it is made, so the fill level and both buttons follow each added or
// removed decoration.
void ModalWindowDecorationsUI::OnMade() {
    const IUIContext& ui = *UIContext();
    const float full = Tank().CurrentDecorationPercentage();
    DecoUsed->ReconfigurePercentage(full);
    ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Plus, Texts().Add(),
        {WhileOpen([this] { Item::AddToWithUIIntegration(&Tank(), *UIContext()); }), Item::CanAddTo(&Tank())}));
    // Invites the player to add more until the aquarium is practically full: 0.98 still gets the
    // highlight, 1.0 doesn't. The margin avoids depending on a float reaching exactly 1.
    ButtonAdd->SetHighlighted(full < 0.99f && ShowsHighlights(ui));
    // Both this action and its permission concern the whole tank, not just the decorations that
    // the current filter shows.
    ButtonSellAll->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Delete, nullptr,
        {WhileOpen([this] {
             Item::SellAllInWithUIIntegration(&Tank(), *UIContext(), Fn(this, [this](const auto& paid) {
                 ButtonSellAll->EmitMonetaryValueNow(paid);
             }));
         }),
         Item::CanSellAllIn(&Tank())}));
}

// The storage

namespace {

// Index of the tab row among the rows of MakeMemory, where the water filter is row 0.
constexpr size_t StorageTabsRow = 1;
// The values are positions within the tab row and are used both to hide a tab and to set its
// badge. Their order must match the entries in MakeMemory.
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
    // Gives null if the container isn't a storage, and the callers use the result unchecked. The
    // type is written with its namespace because this method hides the plain name inside the
    // class.
    return std::dynamic_pointer_cast<kt7::Storage>(Given().Container);
}

// What is caught in habitats comes by post.
bool ModalWindowStorageUI::GetsPost() const {
    GameReal* const career = Given().Container->Game().AsReal();
    // A game that isn't a GameReal has no skills to ask, so the delivery tab is offered there. In
    // a GameReal it depends on the habitat skill.
    return !career || career->Skills().FeatureShallowHabitats().IsActivatedAtAll();
}

MultiStageSortingTypes ModalWindowStorageUI::Order() const {
    using enum MultiStageSortingTypes;
    // Asked for by the list, so the sorting can change with the tab. Decorations and deliveries
    // are tested by name, and creatures are what remains.
    if (Shows(SimpleStorageEncapsulationFilterDecoration::Instance())) return DecoTypeA_ActualSizeD_FixedNameA_DefaultA;
    return Shows(SimpleStorageEncapsulationFilterInDelivery::Instance())
               ? PostalDeliveryTimeA_DefaultA
               : CreatureSizeClassD_LevelA_CreatureKindA_DefaultA;
}

void ModalWindowStorageUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    // Two kinds of card share the list: the items, and the offer of more places that CardsBehind
    // adds.
    List->ShowCards<OwnedCardUI, MoreCardUI>();
    const auto memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); });
    // Set on each Configure and not in MakeMemory, since the skill may have been gained after the
    // rows were made. It has to happen before Show hands the rows to the views.
    memory->Rows.GetDisjunction(StorageTabsRow)[OnTheWay].SetShownToBeDoneInitially(GetsPost());
    // The views must come in the order of the rows: water first, tabs second.
    list_.Show(ui, *List, {UIFilterWater, UIFilterTabs->Row},
               {.Memory = memory,
                .Items = Fn(this, [this] { return Item::Create(*Storage()); }),
                .Card = Bind<&ModalWindowStorageUI::CardOf>(this),
                .CardsBehind = Bind<&ModalWindowStorageUI::CardsBehind>(this),
                .Order = Bind<&ModalWindowStorageUI::Order>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      if (isFiltered) return nullptr;
                                      return GetsPost() ? Texts().StorageEmptyInfoHasHabitats()
                                                        : Texts().StorageEmptyInfo();
                                  }),
                .OnMade = Bind<&ModalWindowStorageUI::OnMade>(this)});
    // Where the game doesn't support saltwater there is nothing to choose between, so the water
    // filter is hidden.
    UIFilterWater->Owner().SetActive(
        PermissionResultExtensions::Has(Storage()->Game().Permissions().SupportsSaltwater()));
    list_.Follow(Storage()->Creatures());
    list_.Follow(Storage()->Decorations());
    // An upgrade changes the number of places without adding or removing an item. The counter and
    // the card behind the items depend on that number, so the level is followed too.
    list_.Follow(Storage()->Level());
}

std::shared_ptr<ListMemory<StorageItemEncapsulation>> ModalWindowStorageUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    const auto sign = [](IndividualWaterTypes water) { return IndividualWaterTypesExtensions::GetIconTypeV2(water); };
    // Water is optional and picking none shows every kind, but one tab is set at all times. Order
    // and OnMade rely on that and have no case for a missing tab.
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleStorageEncapsulationFilterFreshwater::Instance(), nullptr, sign(IndividualWaterTypes::Fresh)},
          {SimpleStorageEncapsulationFilterSaltwater::Instance(), nullptr, sign(IndividualWaterTypes::Salt)},
          {SimpleStorageEncapsulationFilterJelly::Instance(), nullptr, sign(IndividualWaterTypes::Jelly)}}},
        {ExactlyOne,
         {{SimpleStorageEncapsulationFilterCreature::Instance(), Texts().Creatures(), IconTypesV2::None, true},
          {SimpleStorageEncapsulationFilterDecoration::Instance(), Texts().Decorations()},
          {SimpleStorageEncapsulationFilterInDelivery::Instance(), Texts().StorageContentTypeInDelivery()}}}};
    // A plain default, because Configure passes Order, which supplies the sorting for each tab.
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows, MultiStageSortingTypes::DefaultA);
}

// What arrives while the player looks on stays where it is, but can be placed.
std::shared_ptr<ItemModelBase> ModalWindowStorageUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    // Held by value in the functions below, so the storage lives as long as the cards that act on
    // it.
    const std::shared_ptr<kt7::Storage> storage = Storage();
    // Reads the state on each call. All functions of the card share it, so the text, the icon and
    // the main button switch together once a parcel arrives.
    const auto isHere = [item] { return item->PostalDeliveryState().Get() == PostalDeliveryStates::Delivered; };
    // The delivery state is in Changes because arrival alters the icon and the main button. The
    // remaining time is in Growth, so its frequent changes renew just the texts and the sell
    // button.
    OwnedCardSettings card{
        .Thing = item,
        .Name =
            Fn([item, &ui] { return item->ToCreature() ? AsDirectString(item->GivenName()) : item->GetFixedName(ui); }),
        .Details = Fn([item, isHere, &ui] {
            // The second line of the card shows the size of an item that is here, and the
            // remaining time for one on its way.
            return isHere() ? item->GetSize(ui)
                            : ui.LidManager()->GetDeliveryTime(
                                  item->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get());
        }),
        .StillIs = Fn([isHere] { return isHere() ? IconTypesV2::None : IconTypesV2::Storage; }),
        .Signs = Fn([item] {
            // The attributes are requested for creatures alone. Decorations report None, which
            // hides the marks on the card.
            return item->ToCreature() ? item->Attributed().Attributes().Get()
                                      : ILogicAttributedMultipleAttributes::None;
        }),
        .Shapes = item->GetVariantCountOrNullForNone(ui).value_or(""),
        .Info = Always(Fn(this, [this, item] { item->OpenInfoUI(*Storage(), list_.Shown(), *UIContext()); })),
        .Main = Fn([item, storage, isHere, &ui] {
            // An item that is here can be placed, with no cost given, so the button is blue. One
            // on its way offers immediate delivery with a price, which makes the card choose the
            // purple style.
            if (isHere())
                return OwnedCardDeed{ui.LidManager()->GetLocalizedString("general.place"),
                                     std::make_shared<OperationWithMethodAndPermission<>>(
                                         Fn([item, storage, &ui] { item->PlaceWithUIIntegration(*storage, ui, {}); }),
                                         Fn([item, storage] { return item->CanPlace(*storage); }))};
            return OwnedCardDeed{
                ui.LidManager()->DeliverNow(),
                Always(Fn([item, storage, &ui] { item->DeliverNowWithUIIntegration(*storage, ui, {}); })),
                item->GetPriceDeliverNow()};
        }),
        .PriceSell = Fn([item, storage] { return item->GetPriceSellIn(true, *storage); }),
        .CanSell = Fn([item, storage] { return SellResultExtensions::IsSuccess(item->CanSellIn(*storage)); }),
        .Sell = Fn([item, storage, &ui](const OnSold& then) { item->SellInWithUIIntegration(*storage, ui, then); }),
        .Changes = {ChangeOf(item->PostalDeliveryState())},
        .Growth = {ChangeOf(item->RemainingPostalDeliveryTimeInSecondsConsideringSkills())},
    };
    // The observable may be null for an item without a name of its own, and the card then simply
    // has one listener less.
    if (auto* const named = item->GetGivenNameObservable()) card.Growth.push_back(ChangeOf(*named));
    return std::make_shared<OwnedCardModel>(std::move(card));
}

Operation ModalWindowStorageUI::MorePlaces() {
    // Shared by the two functions of the operation, which outlive this method.
    const auto places = std::make_shared<EditStorageEncapsulation>(Storage());
    // The permission is a function here, so it is worked out whenever it is asked for. It goes by
    // what counts as success in the interface, which needn't be the same as a purchase that would
    // go through at once.
    return std::make_shared<OperationWithMethodAndPermission<>>(
        WhileOpen([this, places] { places->UpgradeWithUIIntegration(*UIContext(), {}); }),
        Fn([places] { return BuyResultExtensions::TreatAsSuccessInUI(CodeOf(places->CanUpgrade())); }));
}

// Once it is full, more places.
std::vector<ScrollModelBase::Ptr> ModalWindowStorageUI::CardsBehind() {
    EditStorageEncapsulation places(Storage());
    const Operation more = MorePlaces();
    // With 19 of 20 places used there is no extra card. With 20 of 20 it appears, provided the
    // upgrade is permitted. Should the storage hold more than its maximum, the card appears too.
    if (places.UsedSlotCount() < places.MaxSlotCount() || !more->CanOperation()) return {};
    // The card and the counter in OnMade both get their operation from MorePlaces, so they offer
    // the same upgrade under the same condition.
    return {std::make_shared<MoreModel>(MoreModel::Settings{.Name = Texts().Increase(),
                                                            .Details = places.GetUpgradeQuestion(*UIContext()),
                                                            .Button = Texts().Buy(),
                                                            .Price = places.GetPriceUpgrade(),
                                                            .Operation = more})};
}

void ModalWindowStorageUI::OnMade() {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<kt7::Storage> storage = Storage();
    EditStorageEncapsulation places(storage);
    ItemCount->Reconfigure(places.UsedSlotCount(), places.MaxSlotCount(), MorePlaces());
    // Counts every state except Delivered, so a parcel stops counting once it has arrived, even if
    // its card is still in the list.
    UIFilterTabs->SetBadge(OnTheWay, static_cast<int>(std::ranges::count_if(list_.Items(), [](const ItemPtr& item) {
                               return item->PostalDeliveryState().Get() != PostalDeliveryStates::Delivered;
                           })));

    // All of the tab, whatever its water.
    const bool showsDecorations = Shows(SimpleStorageEncapsulationFilterDecoration::Instance());
    // Matters for creatures only: the same sale serves the creature tab and the delivery tab, and
    // this state tells them apart. The decoration tab ignores it.
    const auto state = Shows(SimpleStorageEncapsulationFilterInDelivery::Instance()) ? PostalDeliveryStates::InDelivery
                                                                                     : PostalDeliveryStates::Delivered;
    const OnSold flies =
        Fn(this, [this](const SimpleMonetaryValueStructBased& paid) { ButtonSellAll->EmitMonetaryValueNow(paid); });
    // The tab's values are copied, so a tap sells what the button was configured for, in line with
    // the permission computed below.
    const Action<> sell = Fn(this, [this, storage, flies, showsDecorations, state, &ui] {
        // A tap during opening or closing is ignored, so a bulk sale can't start from a window
        // that isn't fully visible.
        if (!IsFullyShown()) return;
        showsDecorations ? Item::SellAllDecorationsInWithUIIntegration(storage.get(), ui, flies)
                         : Item::SellAllCreaturesInWithUIIntegration(storage.get(), state, ui, flies);
    });
    // The permission branches on the same two values as the action. Keep both in step, or the
    // button could be enabled for one group of items and sell another.
    ButtonSellAll->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Delete, nullptr,
                                     {sell, showsDecorations ? Item::CanSellAllDecorationsIn(storage.get())
                                                             : Item::CanSellAllCreaturesIn(storage.get(), state)}));
}

} // namespace kt7
