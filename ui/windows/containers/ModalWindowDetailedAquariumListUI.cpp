/*
 * Fills the window that lists tanks under three tabs: the player's own, the gallery's and
 * nurseries. Configure chooses a tab, sets up the toggles and gives list_ the callbacks that
 * supply its items, their cards, the cards behind them and an update of the widgets around it.
 * These callbacks ask the list which tab filter is set, so no separate field holds the tab. Buying
 * a tank, gaining room or switching the edit toggle ends in list_.Changed(), while moves and sales
 * rely on the two collections that the list follows. edits_ must exist before a card is made.
 */
#include "ui/windows/containers/ModalWindowDetailedAquariumListUI.h"

#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/water/WaterTypes.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/core/GameBase.h"
#include "game/hints/GameCounts.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/tutorial/TutorialHighlightAware.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/EnterPlace.h"
#include "ui/windows/containers/PlannedPlaces.h"
#include "ui/windows/containers/TankCards.h"
#include "ui/windows/containers/Waters.h"

namespace kt7 {

namespace {

using TankListView = ModalWindowDetailedAquariumListUI;

// The values are also positions: of a tab in the second row of MakeMemory, of its bit in the mask
// that ChooseTab sets, and of the nursery tab's badge. Reordering them means reordering that row
// too.
enum TankTabs : size_t { OwnTanks, Gallery, NurseryTab };
// Maps a tab to the filter that stands for it. MakeMemory builds the row from these filters and
// Shows asks the list for them, so both must get them here. NurseryTab takes the default branch.
IFilter<EditNurseryOrAquariumEncapsulation>::Ptr FilterOf(size_t tab) {
    switch (tab) {
    case OwnTanks: return SimpleNurseryOrAquariumEncapsulationFilterOwnTanks::Instance();
    case Gallery: return SimpleNurseryOrAquariumEncapsulationFilterGalleryTanks::Instance();
    default: return SimpleNurseryOrAquariumEncapsulationFilterNurseries::Instance();
    }
}
// ChooseTab asks for this highlight and OnMade looks for what is new under the same one, so the
// two uses must stay in step.
constexpr auto NewInGallery = TutorialHighlightTypes::FirstGalleryTank_IsFinishedAndShownInExtraCode;

} // namespace

ModalWindowDetailedAquariumListUI::~ModalWindowDetailedAquariumListUI() = default;

void ModalWindowDetailedAquariumListUI::Describe(platform::Fields<ModalWindowDetailedAquariumListUI>& fields) {
    fields("Commons", &TankListView::Commons);
    fields("List", &TankListView::List);
    fields("UIFilterWater", &TankListView::UIFilterWater);
    fields("UIFilterTabs", &TankListView::UIFilterTabs);
    fields("ToggleAutomateWaterChange", &TankListView::ToggleAutomateWaterChange);
    fields("ToggleAutomateFeeding", &TankListView::ToggleAutomateFeeding);
    fields("TextAutomateWaterChange", &TankListView::TextAutomateWaterChange);
    fields("TextAutomateFeeding", &TankListView::TextAutomateFeeding);
    fields("Care", &TankListView::Care);
    fields("ToggleEdit", &TankListView::ToggleEdit);
    fields("ItemCount", &TankListView::ItemCount);
}

// The order matters: ChooseTab sets the filters in the memory before the list gets it, and
// ShowToggles creates edits_, which CardOf dereferences for each card.
void ModalWindowDetailedAquariumListUI::Configure() {
    IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    const auto memory = Memory::Of(ui, WindowType(), [this] { return MakeMemory(); });
    ChooseTab(*memory);
    ShowToggles();
    List->ShowCards<AquariumCardUI, GalleryAquariumCardUI, NurseryCardUI, MoreCardUI>();
    // Starts with the container the player is in as the selection; BringIntoView below then uses
    // it.
    list_.Select(Item::Create(game.ContainerWorkingOn().Get()));
    // The filter widgets must be in the order of the rows in MakeMemory, water first and tabs
    // second, because ChooseTab and OnMade address the rows by WaterRow and TabsRow.
    list_.Show(ui, *List, {UIFilterWater, UIFilterTabs->Row},
               {.Memory = memory,
                .Items = Bind<&TankListView::Items>(this),
                .Card = Bind<&TankListView::CardOf>(this),
                .CardsBehind = Bind<&TankListView::CardsBehind>(this),
                .OnMade = Bind<&TankListView::OnMade>(this)});
    // Both collections are followed whichever tab is open, since the player can change tabs
    // without Configure running again. Move depends on this, as it passes no callback of its own.
    list_.Follow(game.Aquariums().Items());
    list_.Follow(game.Nurseries().Items());
    list_.BringIntoView(list_.Selected());
}

void ModalWindowDetailedAquariumListUI::OnClosing() { list_.Remember(); }
void ModalWindowDetailedAquariumListUI::OnCloseOnly() { UIContext()->UIManager()->ShowMainMenuIfNoWindowOpen(); }

// Passed to Memory::Of as the way to make the filter rows and the sorting for this window. The
// water row may have no choice, which means no filter; the tab row has exactly one, which lets the
// other methods treat tabs as exclusive.
std::shared_ptr<TankListView::Memory> ModalWindowDetailedAquariumListUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    ILidManager& texts = Texts();
    // Water choices have an icon and a null name, whereas the tabs below have a text.
    const auto sign = [](IndividualWaterTypes water) { return IndividualWaterTypesExtensions::GetIconTypeV2(water); };
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleAquariumOrNurseryEncapsulationFilterFreshwater::Instance(), nullptr,
           sign(IndividualWaterTypes::Fresh)},
          {SimpleAquariumOrNurseryEncapsulationFilterSaltwater::Instance(), nullptr, sign(IndividualWaterTypes::Salt)},
          {SimpleAquariumOrNurseryEncapsulationFilterJelly::Instance(), nullptr, sign(IndividualWaterTypes::Jelly)}}},
        {ExactlyOne,
         {{FilterOf(OwnTanks), texts.AquariumFilterOwn(), IconTypesV2::None, true},
          {FilterOf(Gallery), texts.AquariumFilterGallery()},
          {FilterOf(NurseryTab), texts.Nurseries()}}}};
    // Leaves the tanks in the order in which Items returns them. Sorting by anything else would
    // hide the effect of moving a tank left or right.
    return std::make_shared<Memory>(*UIContext(), rows, MultiStageSortingTypes::LeaveAsIsA_DefaultA);
}

// Chooses the tab: nurseries if the record asks for them, the gallery if the player is in one of its tanks, else his
// own tanks.
void ModalWindowDetailedAquariumListUI::ChooseTab(Memory& memory) {
    GameBase& game = *Given().Game;
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // Without available gallery tanks, the tab is hidden, no highlight is requested, and the
    // gallery can't be chosen below.
    const bool hasGallery = !game.GalleryAquariums().ComputeAvailableAquariums().empty();
    if (hasGallery && tutorial) tutorial->ShowHighlight(NewInGallery);
    // Keeps the shared pointer in a local variable, because the raw pointer taken from it on the
    // next line is used further down.
    const auto place = game.ContainerWorkingOn().Get();
    auto* const aquarium = dynamic_cast<Aquarium*>(place.get());
    // The cast gives null if the player is in a nursery or some other place that isn't an
    // aquarium, so the null check must come before UseCase().
    const bool isInGallery = hasGallery && aquarium && IGfxGameExtensions::IsGallery(aquarium->UseCase());
    const size_t tab = Given().Nurseries ? NurseryTab : isInGallery ? Gallery : OwnTanks;
    // Clears the water filter. One left from an earlier visit could hide the very tank that is to
    // be selected and brought into view.
    memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(WaterRow, 0, true);
    memory.Rows.GetDisjunction(TabsRow)[Gallery].SetShownToBeDoneInitially(hasGallery);
    // One bit for each tab: own tanks give 1u << 0 = 1, the gallery 1u << 1 = 2 and nurseries 1u
    // << 2 = 4. Exactly one bit is set, as the row demands.
    memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, 1u << tab, true);
}

bool ModalWindowDetailedAquariumListUI::Shows(size_t tab) const { return list_.IsFilterSet(FilterOf(tab)); }

// Returns the tanks of all three kinds, whatever tab is open; narrowing them is left to the
// filters. OnMade needs the full set too, to see which waters a tab has before the water filter
// applies.
std::vector<TankListView::ItemPtr> ModalWindowDetailedAquariumListUI::Items() const {
    GameBase& game = *Given().Game;
    std::vector<std::shared_ptr<Aquarium>> gallery;
    for (Aquarium* const aquarium : game.GalleryAquariums().ComputeAvailableAquariums())
        gallery.push_back(Hold(aquarium));
    const auto& own = game.Aquariums().TheItems();
    const auto& nurseries = game.Nurseries().TheItems();
    return Item::Create({own.begin(), own.end()}, gallery, {nurseries.begin(), nurseries.end()});
}

// Makes the model of one card with its operations. Viewing and moving are set for each kind of
// tank, then the branches add what only nurseries, gallery tanks or own aquariums can do. The
// lambdas hold the item by shared pointer, so it lives as long as the card's operations.
std::shared_ptr<ItemModelBase> ModalWindowDetailedAquariumListUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    // Pairs an action with its permission. The permission is a function and not a bool, so it can
    // give a new answer after the card was made, for example when a neighbouring tank was sold.
    const auto way = [this](auto run, auto can) -> Operation {
        return std::make_shared<OperationWithMethodAndPermission<>>(WhileOpen(run), Fn(std::move(can)));
    };
    const auto always = [] { return true; };
    // Edits is read once, when the card is made. That is why the listener on edits_ has the list
    // changed: new cards pick up the new value. Gallery cards never get it, as those tanks can't
    // be moved or sold.
    TankCardModel::Operations ways{
        .View = way([this, item] { EnterPlace(*UIContext(), *this, item->ToContainer()); }, always),
        .Edits = edits_->CurrentValue() && !Shows(Gallery),
    };
    // A nursery moves among nurseries and an aquarium among aquariums, so each asks its own
    // collection. An item that is neither can't move.
    const auto canMove = [item, &game](bool left) {
        if (auto* const nursery = dynamic_cast<EditNurseryEncapsulation*>(item.get()))
            return left ? nursery->CanMoveLeft(game.Nurseries()) : nursery->CanMoveRight(game.Nurseries());
        auto* const aquarium = dynamic_cast<EditAquariumEncapsulation*>(item.get());
        return aquarium && (left ? aquarium->CanMoveLeft(game.Aquariums()) : aquarium->CanMoveRight(game.Aquariums()));
    };
    ways.ShiftLeft = way([this, item] { Move(item, true); }, [canMove] { return canMove(true); });
    ways.ShiftRight = way([this, item] { Move(item, false); }, [canMove] { return canMove(false); });

    if (const auto nursery = std::dynamic_pointer_cast<EditNurseryEncapsulation>(item)) {
        ways.Details = way([nursery, &ui] { nursery->ShowCreaturesUI(ui); }, always);
        ways.Delete =
            way([this, item] { Sell(item); }, [nursery, &game] { return nursery->CanRemoveFrom(game.Nurseries()); });
        return std::make_shared<NurseryCardModel>(item, std::move(ways));
    }
    // Nurseries have returned above, so this relies on the item being an aquarium; the result is
    // used without a null check.
    const auto aquarium = std::dynamic_pointer_cast<EditAquariumEncapsulation>(item);
    if (IGfxGameExtensions::IsGallery(aquarium->ToAquarium()->UseCase())) {
        // Takes the player straight into the new copy. With a null copy nothing happens and the
        // window stays as it is.
        const auto enter = Fn(this, [this](const std::shared_ptr<Aquarium>& copy) {
            if (copy) EnterPlace(*UIContext(), *this, *copy);
        });
        // For a gallery tank the details button leads to cloning instead of the info window.
        // Neither Delete nor ChangeWater is set for it.
        ways.Details = way([aquarium, &ui, enter] { aquarium->ShowCloneAquariumUI(ui, enter); },
                           [aquarium] { return aquarium->CanCloneAquarium(); });
        return std::make_shared<GalleryAquariumCardModel>(item, std::move(ways));
    }
    ways.Details = way([aquarium, &ui] { ui.UIManager()->ShowDetailedAquariumInfo(*aquarium->ToAquarium()); }, always);
    ways.Delete =
        way([this, item] { Sell(item); }, [aquarium, &game] { return aquarium->CanRemoveFrom(game.Aquariums()); });
    // Needs both answers: the tank must allow a water change at all, and its current state must be
    // one that allows it now.
    ways.ChangeWater = way([aquarium, &ui] { aquarium->ChangeWaterWithUIIntegration(ui); },
                           [aquarium] {
                               return aquarium->CanChangeWater() && WaterChangeableStateExtensions::AllowChange(
                                                                        aquarium->WaterChangeableState().Get());
                           });
    return std::make_shared<AquariumCardModel>(item, std::move(ways));
}

// Makes the operation that raises a skill for more tanks. Both the card behind the list and the
// item count use it. It captures the skill by value because it runs long after this call, and then
// has the list changed so that the new capacity shows.
TankListView::Operation ModalWindowDetailedAquariumListUI::MoreRoom(ILogicSkillTypes skill) {
    GameBase& game = *Given().Game;
    return std::make_shared<OperationWithMethodAndPermission<>>(
        WhileOpen([this, &game, skill] {
            SkillEncapsulation::IncreaseCountWithUIIntegration(game, skill, *UIContext(),
                                                               Fn(this, [this] { list_.Changed(); }), false);
        }),
        Fn([&game, skill] { return SkillEncapsulation::CanIncreaseCount(game, skill); }));
}

// Returns a card that sells another tank or, if the player can't have more, the skill for more tanks. Empty for the
// gallery, and if that skill can't be learnt.
std::vector<ScrollModelBase::Ptr> ModalWindowDetailedAquariumListUI::CardsBehind() {
    const IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    if (Shows(Gallery)) return {};
    const bool isNursery = Shows(NurseryTab);
    // Made before it is known whether another tank is possible, because its own permission decides
    // between the two cards: if it can run, the card to add a tank is returned, else the one for
    // the skill.
    const auto add = std::make_shared<OperationWithMethodAndPermission<>>(
        WhileOpen([this, &ui, isNursery] {
            // The generic parameter lets one callback serve nurseries and aquariums; OnBought
            // takes either as their common base.
            const auto bought = Fn(this, [this](const auto& tank) { OnBought(tank); });
            if (isNursery)
                EditNurseryEncapsulation::AddNewNurseryWithUIIntegration(ui, bought);
            else
                EditAquariumEncapsulation::AddNewAquariumWithUIIntegration(ui, bought);
        }),
        Fn([&game, isNursery] {
            return isNursery ? EditNurseryEncapsulation::CanAddNursery(game.Nurseries())
                             : EditAquariumEncapsulation::CanAddAquarium(game.Aquariums());
        }));
    if (add->CanOperation())
        return {std::make_shared<MoreModel>(MoreModel::Settings{
            .Name =
                Texts().GetModalWindowHeader(isNursery ? ModalWindowTypes::AddNursery : ModalWindowTypes::AddAquarium),
            .Details = isNursery ? Texts().GetLocalizedString("nursery.purpose") : nullptr,
            .Button = Texts().Add(),
            .Operation = add})};
    // Must be the same skills that OnMade passes for the item count, or the card and the count
    // would offer different things.
    const auto skill = isNursery ? ILogicSkillTypes::AquaristMoreNurseries : ILogicSkillTypes::AquaristMoreTanks;
    const Operation increase = MoreRoom(skill);
    if (!increase->CanOperation()) return {};
    return {MoreRoomCard(game, skill, increase, ui)};
}

// Brings everything around the list into line with the open tab and the current tanks: help,
// badge, water filter, edit toggle and count.
void ModalWindowDetailedAquariumListUI::OnMade() {
    GameBase& game = *Given().Game;
    if (Shows(Gallery))
        FindWhatIsNew(UIContext()->TutorialManager(), NewInGallery, TutorialTypes::GalleryTanks_EnabledInExtraCode);
    const bool isNursery = Shows(NurseryTab);
    Commons->Configure(Closer(), Help(isNursery ? 1 : 0), {}, IconTypesV2::Help);
    // Set whatever tab is open, so that the player sees from the other tabs how many juveniles are
    // in the nurseries.
    UIFilterTabs->SetBadge(NurseryTab, GameCounts::CreaturesInNurseries(game).AmountJuvenile);
    const size_t tab = isNursery ? NurseryTab : Shows(Gallery) ? Gallery : OwnTanks;
    // Looks at all tanks of the tab, not just those that pass the water filter. Otherwise choosing
    // freshwater would leave one kind of water and the filter would seem pointless.
    const bool hasWaters = HaveDifferentWaters(FilterGetItems(list_.Items(), FilterOf(tab).get()));
    // Keeps the row while a water is chosen. Suppose the player filters for saltwater and then
    // sells his last saltwater tank: the list is empty and one water is left, but he still needs
    // the row to clear the filter.
    UIFilterWater->Owner().SetActive(PermissionResultExtensions::Has(game.Permissions().SupportsSaltwater()) &&
                                     (hasWaters || list_.IsChosen(WaterRow)));
    // Gallery tanks don't count against the player's capacity. The count is still given the
    // aquarium numbers below, but stays inactive in that tab.
    ItemCount->Owner().SetActive(!Shows(Gallery));
    ToggleEdit->SetEnabled(!Shows(Gallery));
    if (isNursery)
        ItemCount->Reconfigure(game.Nurseries().Count(), game.Nurseries().GetMaxCapacity(),
                               MoreRoom(ILogicSkillTypes::AquaristMoreNurseries));
    else
        ItemCount->Reconfigure(game.Aquariums().Count(), game.Aquariums().GetMaxCapacity(),
                               MoreRoom(ILogicSkillTypes::AquaristMoreTanks));
}

void ModalWindowDetailedAquariumListUI::ShowCare() {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    Care->SetActive(!tutorial || !tutorial->IsTutorialShown());
}

void ModalWindowDetailedAquariumListUI::ShowToggles() {
    const IUIContext& ui = *UIContext();
    if (ITutorialManager* const tutorial = ui.TutorialManager()) {
        const Action<> changed = Bind<&TankListView::ShowCare>(this);
        // Configure may run again on the same window. Removing the listener first keeps it from
        // being registered twice.
        tutorial->IsTutorialShownObservable().Unlisten(changed);
        tutorial->IsTutorialShownObservable().Listen(changed, false);
    }
    // Sets the state at the start, and also covers the case without a tutorial manager, where the
    // toggles always show.
    ShowCare();
    IUIManager& manager = *ui.UIManager();
    GameBase::PermissionsBaseImpl& permissions = Given().Game->Permissions();
    // Holds references to widgets and lives only during this call, so listeners must not capture
    // it.
    struct Automation {
        ToggleReplacementV2& Toggle;
        TextReplacementV2& Label;
        PermissionResults Permission;
        IconTypesV2 Icon;
        Text Name;
        std::shared_ptr<IToggleEncapsulationV2Callbacks> Logic;
        const char *On, *Off; // ids of the messages after switching on and off
    };
    const Automation all[] = {
        {*ToggleAutomateFeeding, *TextAutomateFeeding, permissions.CanAutomateFeeding(), IconTypesV2::AutoFood,
         Texts().AutomateFeeding(), manager.GetToggleEncapsulationCallbacksAutomateFeeding(true), "care.feeding.on",
         "care.feeding.off"},
        {*ToggleAutomateWaterChange, *TextAutomateWaterChange, permissions.CanAutomateWaterChange(),
         IconTypesV2::AutoWater, Texts().AutomateWaterChange(),
         manager.GetToggleEncapsulationCallbacksAutomateWaterChange(true), "care.water.on", "care.water.off"}};
    for (const Automation& each : all) {
        const bool isThere = PermissionResultExtensions::Has(each.Permission);
        each.Toggle.SetEnabled(isThere);
        each.Label.SetEnabled(isThere);
        each.Label.Reconfigure(each.Name);
        each.Toggle.Reconfigure(ToggleReplacementV2Callbacks(ui, nullptr, each.Icon, each.Logic));
        // Copies the two message ids, since each is gone when the listener runs; they point to
        // string literals, which live on.
        each.Logic->Listen(Action<bool>(Fn(this,
                                           [&ui, on = each.On, off = each.Off](const bool& isOn) {
                                               // Removes older messages first, so that quick
                                               // switching back and forth shows just the latest
                                               // state.
                                               ui.ToastManager()->HideAll();
                                               static_cast<void>(ui.ToastManager()->ShowToast(
                                                   ui.LidManager()->GetLocalizedString(isOn ? on : off)));
                                           })),
                           false);
    }
    // Carries the edit state over if Configure runs again. The first time edits_ is null and the
    // state is off.
    edits_ = std::make_shared<ToggleEncapsulationV2CallbacksSimple>(edits_ && edits_->CurrentValue(), true,
                                                                    ui.ObservableObjectContext());
    edits_->Listen(Action<bool>(Fn(this, [this](const bool&) { list_.Changed(); })), false);
    ToggleEdit->Reconfigure(ToggleReplacementV2Callbacks(ui, nullptr, IconTypesV2::Pen, edits_));
}

void ModalWindowDetailedAquariumListUI::Move(const ItemPtr& item, bool left) {
    const IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    // Must come before the move, which changes the collection that the list follows.
    list_.KeepInPlace(item);
    if (auto* const nursery = dynamic_cast<EditNurseryEncapsulation*>(item.get()))
        left ? nursery->MoveLeftWithUIIntegration(game.Nurseries(), ui, {})
             : nursery->MoveRightWithUIIntegration(game.Nurseries(), ui, {});
    else if (auto* const aquarium = dynamic_cast<EditAquariumEncapsulation*>(item.get()))
        left ? aquarium->MoveLeftWithUIIntegration(game.Aquariums(), ui, {})
             : aquarium->MoveRightWithUIIntegration(game.Aquariums(), ui, {});
}

void ModalWindowDetailedAquariumListUI::Sell(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    // Clears the selection only if the sold tank was the selected one. It compares the underlying
    // model, as different items can wrap the same tank.
    const auto sold = Fn(this, [this](const auto& tank) {
        if (list_.Selected() && list_.Selected()->ConsiderSameUnderlyingModel(tank.get())) list_.Select(nullptr);
    });
    if (auto* const nursery = dynamic_cast<EditNurseryEncapsulation*>(item.get()))
        nursery->RemoveFromWithUIIntegration(game.Nurseries(), ui, sold);
    else if (auto* const aquarium = dynamic_cast<EditAquariumEncapsulation*>(item.get()))
        aquarium->RemoveFromWithUIIntegration(game.Aquariums(), ui, sold);
}

// The list must take up the new tank before it can scroll to it, hence this order.
void ModalWindowDetailedAquariumListUI::OnBought(const ItemPtr& item) {
    list_.Changed();
    list_.BringIntoView(item);
}

} // namespace kt7
