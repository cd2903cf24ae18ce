/*
 * Fills the window that lists habitats under two tabs: dive sites that the player gets
 * automatically, and parts of the deep ocean that he buys. Configure chooses a tab and gives list_
 * the callbacks that supply items, cards, order and filter, most of which depend on ShowsDeep. The
 * list follows the habitats and, if points are used, the player's level, since a level can open
 * the deep tab. Apart from the list, a polled sum of diamonds decides whether the button to
 * collect them all is enabled. edits_ must be created before the list is shown, because CardOf
 * reads it.
 */
#include "ui/windows/containers/ModalWindowDetailedHabitatListUI.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/water/WaterTypes.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameBase.h"
#include "game/hints/GameCounts.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/tutorial/TutorialHighlightAware.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/EnterPlace.h"
#include "ui/windows/containers/HabitatCards.h"
#include "ui/windows/containers/PlannedPlaces.h"
#include "ui/windows/containers/Waters.h"

namespace kt7 {

namespace {

using HabitatListView = ModalWindowDetailedHabitatListUI;
using AbstractedTypes = ILogicHabitatPrototypeHabitatAbstractedTypes;

// The values are the positions of the tabs in the second row of MakeMemory and of their bits in
// ChooseTab, so all three must agree.
enum HabitatTabs : size_t { DiveSites, Deep };

} // namespace

ModalWindowDetailedHabitatListUI::~ModalWindowDetailedHabitatListUI() = default;

void ModalWindowDetailedHabitatListUI::Describe(platform::Fields<ModalWindowDetailedHabitatListUI>& fields) {
    fields("Commons", &HabitatListView::Commons);
    fields("List", &HabitatListView::List);
    fields("UIFilterWater", &HabitatListView::UIFilterWater);
    fields("UIFilterTabs", &HabitatListView::UIFilterTabs);
    fields("ToggleEdit", &HabitatListView::ToggleEdit);
    fields("ItemCount", &HabitatListView::ItemCount);
    fields("ButtonCollectAll", &HabitatListView::ButtonCollectAll);
}

void ModalWindowDetailedHabitatListUI::Configure() {
    IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    Commons->Configure(WindowType(), Closer());
    // Keeps the edit state if Configure runs again; the first time edits_ is null and editing is
    // off. Cards read the state when they are made, so a switch has to change the list.
    edits_ = std::make_shared<ToggleEncapsulationV2CallbacksSimple>(edits_ && edits_->CurrentValue(), true,
                                                                    ui.ObservableObjectContext());
    edits_->Listen(Action<bool>(Fn(this, [this](const bool&) { list_.Changed(); })), false);
    ToggleEdit->Reconfigure(ToggleReplacementV2Callbacks(ui, nullptr, IconTypesV2::Pen, edits_));

    const auto memory = Memory::Of(ui, WindowType(), [this] { return MakeMemory(); });
    ChooseTab(*memory);
    List->ShowCards<HabitatCardUI, DeepHabitatCardUI, MoreCardUI>();
    // The record's habitat comes first, else the place the player is in. If that is a tank, the
    // cast gives null and nothing is selected.
    const auto place = Given().InitialSelection ? Given().InitialSelection
                                                : std::dynamic_pointer_cast<Habitat>(game.ContainerWorkingOn().Get());
    list_.Select(place ? std::make_shared<Item>(place) : nullptr);
    // The widgets follow the order of the rows in MakeMemory: water, then tabs.
    list_.Show(ui, *List, {UIFilterWater, UIFilterTabs->Row},
               {.Memory = memory,
                .Items = Fn([&game] {
                    // Wraps each habitat in a new item whenever it is called, so two items for the
                    // same habitat are different objects.
                    std::vector<ItemPtr> all;
                    for (const auto& habitat : game.Habitats().TheItems())
                        all.push_back(std::make_shared<Item>(habitat));
                    return all;
                }),
                .Card = Bind<&HabitatListView::CardOf>(this),
                .CardsBehind = Bind<&HabitatListView::CardsBehind>(this),
                .Narrow = Bind<&HabitatListView::Narrow>(this),
                .Order = Fn(this,
                            [this] {
                                // Asked through a callback because the order depends on the tab:
                                // deep habitats keep the order of the collection, dive sites go by
                                // level.
                                return ShowsDeep() ? MultiStageSortingTypes::LeaveAsIsA_DefaultA
                                                   : MultiStageSortingTypes::LevelA_DefaultA;
                            }),
                .OnMade = Bind<&HabitatListView::OnMade>(this)});
    list_.Follow(game.Habitats().Items());
    // A new level can change what CanAddHabitat and the permissions answer without any change to
    // the habitats themselves.
    if (game.GamePoints().IsUsed()) list_.Follow(game.GamePoints().Level());
    list_.BringIntoView(list_.Selected());
    diamonds_ = Polled<int>(Fn(this, [this] { return DiamondsToCollect(); }), ui.ObservableObjectContext());
    diamonds_->Listen(Action<int>(Bind<&HabitatListView::OnDiamonds>(this)), true);
}

// Returns the sum of waiting diamonds, but only if at least two habitats have some; for a single
// one, collecting them all would save nothing. Habitats with 3 and 2 diamonds give 5, while 5 and
// 0 give 0.
int ModalWindowDetailedHabitatListUI::DiamondsToCollect() const {
    int all = 0, places = 0;
    for (const auto& habitat : Given().Game->Habitats().TheItems()) {
        const int here = Item(habitat).GetCurrentDiamonds();
        all += here;
        // The comparison adds 1 for a habitat with diamonds and 0 for one without.
        places += here > 0;
    }
    return places > 1 ? all : 0;
}

// Pays out each habitat that allows it, then shows the total once on the button.
void ModalWindowDetailedHabitatListUI::CollectAll() {
    int paid = 0;
    for (const auto& habitat : Given().Game->Habitats().Items().ToArray()) {
        Item item(habitat);
        // Measures what was really paid instead of trusting the amount before. If one habitat goes
        // from 4 to 0 and another can't pay out its 2, the total is 4 - 0 plus 2 - 2, which is 4.
        const int before = item.GetCurrentDiamonds();
        if (const auto payout = item.PayoutDiamondsOperation(); payout->CanOperation()) payout->Operation();
        paid += before - item.GetCurrentDiamonds();
    }
    if (paid > 0) ButtonCollectAll->EmitMonetaryValueNow({Currencies::Diamond, paid});
    // Disables the button at once, without waiting for the next poll. It comes after the effect
    // above, which the button itself emits.
    OnDiamonds(0);
    list_.Changed();
}

// Called with each new polled sum, and with 0 after collecting. At 0 the button is just disabled
// and keeps its old text, which is replaced as soon as there is something to collect.
void ModalWindowDetailedHabitatListUI::OnDiamonds(int diamonds) {
    ButtonCollectAll->SetEnabled(diamonds > 0);
    if (diamonds <= 0) return;
    ButtonCollectAll->Reconfigure(ButtonReplacementV2Callbacks(
        *UIContext(), IconTypesV2::DiamondColored,
        Texts().GetLocalizedString("habitat.collectall", {Texts().GetIntegerAsFormattingParameter(diamonds)}),
        {WhileOpen([this] { CollectAll(); }), true}));
}

void ModalWindowDetailedHabitatListUI::OnCloseOnly() { UIContext()->UIManager()->ShowMainMenuIfNoWindowOpen(); }

// Builds the filter rows for Memory::Of. Water may have no choice, but exactly one tab is set. The
// sorting given here is that of the dive sites; the Order callback replaces it for the deep tab.
std::shared_ptr<HabitatListView::Memory> ModalWindowDetailedHabitatListUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    const auto sign = [](IndividualWaterTypes water) { return IndividualWaterTypesExtensions::GetIconTypeV2(water); };
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleHabitatEncapsulationFilterFreshwater::Instance(), nullptr, sign(IndividualWaterTypes::Fresh)},
          {SimpleHabitatEncapsulationFilterSaltwater::Instance(), nullptr, sign(IndividualWaterTypes::Salt)}}},
        {ExactlyOne,
         {{SimpleHabitatEncapsulationFilterAddedAutomatically::Instance(), Texts().HabitatAbstractTypeShallow(),
           IconTypesV2::None, true},
          {SimpleHabitatEncapsulationFilterCanBeBought::Instance(), Texts().HabitatAbstractTypeDeep()}}}};
    return std::make_shared<Memory>(*UIContext(), rows, MultiStageSortingTypes::LevelA_DefaultA);
}

// Chooses the tab for the record's AbstractedType, else for its InitialSelection. Without either, the last one stays.
void ModalWindowDetailedHabitatListUI::ChooseTab(Memory& memory) {
    const bool hasDeep = HasDeep();
    memory.Rows.GetDisjunction(TabsRow)[Deep].SetShownToBeDoneInitially(hasDeep);
    std::optional<AbstractedTypes> kind = Given().AbstractedType;
    // An explicit type in the record wins over the type of the habitat to select.
    if (!kind && Given().InitialSelection)
        kind = HabitatTypeExtensions::GetAbstractedType(Item(Given().InitialSelection).HabitatType());
    // An empty optional differs from both values, so without a request the player's last tab and
    // water filter stay. A type that belongs to neither tab is treated the same way.
    if (kind != AbstractedTypes::CanBeBought && kind != AbstractedTypes::AddedAutomatically) return;
    // A request for the deep ocean ends at the dive sites if the deep tab is hidden, as the player
    // would otherwise be in a tab he can't see.
    const size_t tab = hasDeep && kind == AbstractedTypes::CanBeBought ? Deep : DiveSites;
    // A remembered water filter could hide the habitat that the window was opened for.
    memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(WaterRow, 0, true);
    // The mask is 1 for the dive sites and 2 for the deep ocean.
    memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, 1u << tab, true);
}

bool ModalWindowDetailedHabitatListUI::HasSaltwater() const {
    return PermissionResultExtensions::Has(Given().Game->Permissions().SupportsSaltwater());
}
// Returns whether to show the tab of the deep ocean: the player has a part of it or can buy one.
bool ModalWindowDetailedHabitatListUI::HasDeep() const {
    Habitats& habitats = Given().Game->Habitats();
    return GameCounts::CanAddHabitat(habitats) || std::ranges::any_of(habitats.TheItems(), [](const auto& habitat) {
               return habitat->AbstractedType() == AbstractedTypes::CanBeBought;
           });
}
// Tells which tab is open by asking the list for its filter. HasDeep is a different question:
// whether that tab exists at all.
bool ModalWindowDetailedHabitatListUI::ShowsDeep() const {
    return list_.IsFilterSet(SimpleHabitatEncapsulationFilterCanBeBought::Instance());
}

// Returns the filter to use instead of the chosen one. Until the player can have saltwater, it hides saltwater sites.
HabitatListView::FilterPtr ModalWindowDetailedHabitatListUI::Narrow(const FilterPtr& chosen) {
    // Drops a water choice made among the dive sites. OnMade hides the water row in this tab, so
    // the player could neither see nor clear it.
    if (ShowsDeep()) return SimpleHabitatEncapsulationFilterCanBeBought::Instance();
    if (HasSaltwater()) return chosen;
    const FilterPtr fresh = SimpleHabitatEncapsulationFilterFreshwater::Instance();
    // Null means that nothing is chosen, so freshwater alone is enough; otherwise a site must pass
    // both filters.
    return chosen ? std::make_shared<ConjunctiveFilter<Item>>(std::vector{chosen, fresh}) : fresh;
}

std::shared_ptr<ItemModelBase> ModalWindowDetailedHabitatListUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    Habitats& habitats = Given().Game->Habitats();
    // Takes the permission as a function, so that it is asked when needed and not fixed when the
    // card is made.
    const auto way = [this](auto run, auto can) {
        return std::make_shared<OperationWithMethodAndPermission<>>(WhileOpen(run), Fn(std::move(can)));
    };
    const auto refresh = Fn(this, [this](const ItemPtr&) { list_.Changed(); });
    // Diving and selling depend on the current habitats, while buying and looking at the creatures
    // are permitted at any time. Purchases and sales then have the list changed.
    HabitatCardModel::Operations ways{
        .Dive = way([this, item] { EnterPlace(*UIContext(), *this, item->ToContainer()); },
                    [item, &habitats] { return item->Kind().CanUse(habitats); }),
        .Buy = way([this, item, &habitats,
                    &ui] { item->Kind().BuyWithUIIntegration(habitats, ui, Fn(this, [this] { list_.Changed(); })); },
                   [] { return true; }),
        .Creatures = way([item, &ui] { item->ShowCreaturesUI(ui); }, [] { return true; }),
        .Delete = way([item, &habitats, &ui, refresh] { item->RemoveFromWithUIIntegration(habitats, ui, refresh); },
                      [item, &habitats] { return item->CanRemoveFrom(habitats); }),
        .Edits = edits_->CurrentValue(),
    };
    // The tab decides the kind of card. This works because the tab's filter lets only habitats of
    // its own kind through.
    if (ShowsDeep()) return std::make_shared<DeepHabitatCardModel>(item, std::move(ways));
    return std::make_shared<ShallowHabitatCardModel>(item, std::move(ways));
}

// Makes the operation that raises the number of deep habitats, for both the card behind the list
// and the item count.
HabitatListView::Operation ModalWindowDetailedHabitatListUI::MoreRoom() {
    Habitats& habitats = Given().Game->Habitats();
    return std::make_shared<OperationWithMethodAndPermission<>>(
        WhileOpen([this, &habitats] {
            Item::IncreaseCountWithUIIntegration(*UIContext(), habitats, Fn(this, [this] { list_.Changed(); }));
        }),
        Fn([&habitats] { return Item::CanIncreaseCount(habitats); }));
}

std::vector<ScrollModelBase::Ptr> ModalWindowDetailedHabitatListUI::CardsBehind() {
    const IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    // Only deep habitats can be added, so the dive sites get no extra card.
    if (!ShowsDeep()) return {};
    if (GameCounts::CanAddHabitat(game.Habitats())) {
        // Needs no permission of its own, since the condition above has just been checked. After a
        // purchase the list is changed first, so that the new habitat is there to scroll to.
        const auto add = std::make_shared<OperationWithMethodAndPermission<>>(WhileOpen([this, &ui] {
            Item::AddNewHabitatWithUIIntegration(ui, Fn(this, [this](const ItemPtr& added) {
                                                     list_.Changed();
                                                     list_.BringIntoView(added);
                                                 }));
        }));
        return {std::make_shared<MoreModel>(
            MoreModel::Settings{.Name = Texts().GetModalWindowHeader(ModalWindowTypes::AddDeepHabitat),
                                .Button = Texts().Add(),
                                .Operation = add})};
    }
    constexpr auto skill = ILogicSkillTypes::DiverMoreDeepHabitats;
    const Operation increase = MoreRoom();
    // Neither a habitat nor more room can be had now, so there is nothing to offer.
    if (!increase->CanOperation()) return {};
    return {MoreRoomCard(game, skill, increase, ui)};
}

void ModalWindowDetailedHabitatListUI::OnMade() {
    // Uses the same window type as Configure, to reach the rows that the list works with.
    const auto memory = Memory::Of(*UIContext(), WindowType(), [this] { return MakeMemory(); });
    const bool isDeep = ShowsDeep(), hasDeep = HasDeep();
    // A new level may have opened the deep ocean: then its tab appears.
    if (auto& tab = memory->Rows.GetDisjunction(TabsRow)[Deep]; tab.Shown() != hasDeep) {
        // Runs only if the answer has changed, so the rows aren't rebuilt each time the cards are
        // made.
        tab.SetShownToBeDoneInitially(hasDeep);
        list_.ShowRows();
    }
    using Mark = TutorialHighlightTypes;
    using Step = TutorialTypes;
    if (isDeep)
        FindWhatIsNew(UIContext()->TutorialManager(), Mark::FeaturesBigFish_IsFinishedInExtraCode,
                      Step::FeatureBigFishInfo_EnabledInExtraCode);
    else
        FindWhatIsNew(UIContext()->TutorialManager(), Mark::FeatureShallowHabitat_IsFinishedInExtraCode,
                      Step::FeatureShallowHabitatInfo_EnabledInExtraCode);
    Habitats& habitats = Given().Game->Habitats();
    // In the other cases Narrow ignores the water choice or already limits the list to freshwater,
    // so the row would have no use.
    UIFilterWater->Owner().SetActive(!isDeep && HasSaltwater());
    UIFilterTabs->Owner().SetActive(hasDeep);
    ToggleEdit->SetEnabled(isDeep);
    ItemCount->Owner().SetActive(isDeep);
    // The number shown equals the number of deep habitats only in the deep tab, where no water
    // filter applies. In the other tab the count is inactive, so its numbers don't matter.
    ItemCount->Reconfigure(static_cast<int>(list_.Shown().size()), habitats.GetMaxCapacityDeep(), MoreRoom());
}

} // namespace kt7
