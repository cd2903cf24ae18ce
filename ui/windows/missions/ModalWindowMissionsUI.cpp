/*
 * Fills two windows with lists of cards: the missions, divided into tabs, and the achievements.
 * For the missions, Configure fetches the remembered filters, settles the tab and then hands the
 * list callbacks that make, narrow, sort and draw its items. The tab has no field of its own:
 * Tab() derives it from the filters set in the list, and the sorting, the hint, the counter and
 * the highlights follow from it. Once the list is made, OnMade brings the rest of the window into
 * line. The achievements use the same kind of list with a single filter, plus a button that leads
 * to the platform's page, after a sign-in if one is needed.
 */
#include "ui/windows/missions/ModalWindowMissionsUI.h"

#include "contracts/items/IHints.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/creatures/BreedLibrary.h"
#include "game/hints/GameCounts.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementsServer.h"
#include "game/modes/GameReal.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/flows/Flow.h"
#include "ui/lists/ProgressFilters.h"
#include "ui/tutorial/TutorialHighlightAware.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/missions/MissionCards.h"

#include <tuple>
#include <utility>

namespace kt7 {

namespace {

using Tabs = ModalWindowMissionsUITabs;
using Highlights = TutorialHighlightTypes;

// The index of the row of tabs. It has to agree with the order of the rows in MakeMemory and with
// the order of the widgets passed to list_.Show, where the tabs come third.
constexpr size_t TabsRow = 2; // the rows before it filter kinds to find and kinds to breed

// A filter that only daily missions and one main mission pass.
class Today final : public SimpleFilterBase<MissionEncapsulation> {
public:
    // The main mission may be null, if there is none to offer. Then only daily missions pass.
    explicit Today(std::shared_ptr<MissionEncapsulation> dive) : dive_(std::move(dive)) {}
    FilterResults Filter(MissionEncapsulation& mission) const override {
        const bool isIn =
            mission.MissionType() == MissionTypes::Daily || (dive_ && mission.ConsiderSameUnderlyingModel(dive_.get()));
        return isIn ? FilterResults::In : FilterResults::Out;
    }

private:
    std::shared_ptr<MissionEncapsulation> dive_;
};

// Returns the main mission that can be played first. If several can be played now, they take turns: it is the one that
// was won the longest time ago.
std::shared_ptr<MissionEncapsulation> NextDive(const std::vector<std::shared_ptr<MissionEncapsulation>>& missions) {
    std::shared_ptr<MainMissionEncapsulationDelayedPlayBased> next;
    // Tuples compare from left to right, so a later value counts only if the earlier ones are
    // equal. Take A with 0 seconds to wait, paid at time 500, and B with 0 seconds, paid at time
    // 200: B ranks first. C with 60 seconds to wait comes after both, whenever it was paid.
    const auto rankOf = [](MainMissionEncapsulationDelayedPlayBased& mission) {
        return std::tuple(mission.CanPlayInSecondsConsideringSkills().Get(), mission.LastPaidOut(),
                          mission.DefaultSortingRank());
    };
    for (const auto& each : missions) {
        const auto dive = std::dynamic_pointer_cast<MainMissionEncapsulationDelayedPlayBased>(each);
        // Missions of another class fail the cast and are skipped. Since the comparison is strict,
        // the earlier of two missions with equal ranks stays chosen.
        if (dive && (!next || rankOf(*dive) < rankOf(*next))) next = dive;
    }
    // Null if the list has no main mission of this class; Today copes with that.
    return next;
}

} // namespace

void ModalWindowMissionsUI::Describe(platform::Fields<ModalWindowMissionsUI>& fields) {
    fields("Commons", &ModalWindowMissionsUI::Commons);
    fields("List", &ModalWindowMissionsUI::List);
    fields("UIFilterTabs", &ModalWindowMissionsUI::UIFilterTabs);
    fields("UIFilterCollectionItems", &ModalWindowMissionsUI::UIFilterCollectionItems);
    fields("UIFilterDiscoveryItems", &ModalWindowMissionsUI::UIFilterDiscoveryItems);
    fields("ItemCount", &ModalWindowMissionsUI::ItemCount);
}

// Requires a game for which AsReal() gives an object, as Configure and ChooseTab do too.
Missions& ModalWindowMissionsUI::Missions() const { return *Given().Game->AsReal()->Missions(); }

// The order matters: the tab has to be settled in the memory before list_.Show reads it, and the
// list has to be shown before Tab() can ask it for its filters.
void ModalWindowMissionsUI::Configure() {
    IUIContext& ui = *UIContext();
    // The memory outlasts the window, which is how the tab shown last is found again. MakeMemory
    // supplies one when there is none yet.
    const auto memory = Memory::Of(ui, WindowType(), [this] { return MakeMemory(); });
    ChooseTab(*memory);
    List->ShowCards<MainMissionCardUI, GoalCardUI, KindMissionCardUI>();
    // The widgets stand in the order of the filter rows in MakeMemory: found or not, bred or not,
    // tabs. Swapping two of them would connect a widget with the wrong filters.
    list_.Show(ui, *List, {UIFilterDiscoveryItems, UIFilterCollectionItems, UIFilterTabs->Row},
               {.Memory = memory,
                .Items = Fn(this, [this] { return Item::CreateMissions(Missions()); }),
                .Card = Bind<&ModalWindowMissionsUI::CardOf>(this),
                .Narrow = Bind<&ModalWindowMissionsUI::Narrow>(this),
                .Order = Bind<&ModalWindowMissionsUI::Order>(this),
                .Leads = Fn([](const ItemPtr& mission) { return mission->MissionType() == MissionTypes::Main; }),
                .OnMade = Bind<&ModalWindowMissionsUI::OnMade>(this)});
    // Both can change while the window is open: daily missions are replaced, and the library of
    // kinds grows. Following them keeps the cards up to date.
    list_.Follow(Missions().CurrentDailyMissions());
    list_.Follow(Given().Game->BreedLibrary().Items());

    // The poll holds the game weakly, so it doesn't keep the game alive, and it yields 0 once the
    // game is gone.
    claimable_ = Polled<int>(Fn([game = std::weak_ptr<GameBase>(Given().Game)] {
                                 const auto held = game.lock();
                                 return held ? GameCounts::MissionsClaimable(*held) : 0;
                             }),
                             ui.ObservableObjectContext());
    // The final true asks for a first call at once; without it the badge would stay unset until
    // the number changes.
    claimable_->Listen(
        Action<int>(
            Fn(this, [this](const int& count) { UIFilterTabs->SetBadge(static_cast<size_t>(Tabs::Daily), count); })),
        true);
}

void ModalWindowMissionsUI::OnClosing() { list_.Remember(); }

// Opens the main menu, unless the player has come from a container, to which he returns.
void ModalWindowMissionsUI::OnCloseOnly() {
    if (!Given().Game->ContainerWorkingOn().Get()) UIContext()->UIManager()->ShowMainMenuIfNoWindowOpen();
}

// Builds the three rows of filters. In the first two the player may choose nothing, which leaves
// the list unfiltered by that row, while the tabs need exactly one choice.
std::shared_ptr<ModalWindowMissionsUI::Memory> ModalWindowMissionsUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    const IUIContext& ui = *UIContext();
    const auto name = [&ui](MissionTypes type) { return MissionTypeExtensions::GetText(type, ui); };
    // The place of a filter in its row is also its bit in the row's mask. The third row must
    // therefore keep the order of ModalWindowMissionsUITabs, whose values ChooseTab uses as
    // indices and bit numbers.
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleMissionEncapsulationFilterDiscovered::Instance(), nullptr, IconTypesV2::Confirm},
          {SimpleMissionEncapsulationFilterUndiscovered::Instance(), nullptr, IconTypesV2::OpenTask}}},
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleMissionEncapsulationFilterCollected::Instance(), nullptr, IconTypesV2::Confirm},
          {SimpleMissionEncapsulationFilterUncollected::Instance(), nullptr, IconTypesV2::OpenTask}}},
        {ExactlyOne,
         {{SimpleMissionEncapsulationFilterMain::Instance(), name(MissionTypes::Main), IconTypesV2::None, true},
          {SimpleMissionEncapsulationFilterDaily::Instance(), name(MissionTypes::Daily)},
          {SimpleMissionEncapsulationFilterCollection::Instance(), name(MissionTypes::Collection)},
          {SimpleMissionEncapsulationFilterDiscoveries::Instance(), name(MissionTypes::Discovery)}}}};
    return std::make_shared<Memory>(ui, rows, MultiStageSortingTypes::DefaultA);
}

// Chooses the tab that the record asks for, else the one that was shown last.
void ModalWindowMissionsUI::ChooseTab(Memory& memory) {
    Skills& skills = Given().Game->AsReal()->Skills();
    auto tabs = memory.Rows.GetDisjunction(TabsRow);
    // Two of the tabs depend on skills. This is worked out at each opening, because the remembered
    // rows may be older than a skill learnt since, and it comes before EnsureInitial, which has to
    // know which tabs are shown.
    tabs[static_cast<size_t>(Tabs::Collection)].SetShownToBeDoneInitially(
        skills.FeatureXBreedAtAll().IsActivatedAtAll());
    tabs[static_cast<size_t>(Tabs::Discovery)].SetShownToBeDoneInitially(
        skills.FeatureDiscoveries().IsActivatedAtAll());
    // The mask has one bit for each tab. Daily is the second filter of its row, so its index is 1
    // and its mask is 1u << 1 = 2.
    if (Given().Tab)
        memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, 1u << static_cast<uint32_t>(*Given().Tab), true);
    // Fetched again, since the mask may just have been changed. EnsureInitial has the last word:
    // the mask written back below is the one it settles on, even if the record asked for another
    // tab.
    tabs = memory.Rows.GetDisjunction(TabsRow);
    tabs.EnsureInitial();
    memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, tabs.GetInitialBitMask(), true);
}

// Reads the choice from the list, so there is no second copy to keep in step. Main is the answer
// whenever none of the other three filters is set.
Tabs ModalWindowMissionsUI::Tab() const {
    if (list_.IsFilterSet(SimpleMissionEncapsulationFilterDaily::Instance())) return Tabs::Daily;
    if (list_.IsFilterSet(SimpleMissionEncapsulationFilterCollection::Instance())) return Tabs::Collection;
    return list_.IsFilterSet(SimpleMissionEncapsulationFilterDiscoveries::Instance()) ? Tabs::Discovery : Tabs::Main;
}

// Kinds to breed or to find are sorted by level.
MultiStageSortingTypes ModalWindowMissionsUI::Order() {
    const Tabs tab = Tab();
    return tab == Tabs::Collection || tab == Tabs::Discovery ? MultiStageSortingTypes::LevelA_DefaultA
                                                             : MultiStageSortingTypes::DefaultA;
}

// On the daily tab the chosen filter is replaced, not combined with another: the main mission that
// Today lets in would fail the filter for daily missions. NextDive runs anew with each call, so
// the offered mission changes as soon as another one ranks first.
ModalWindowMissionsUI::FilterPtr ModalWindowMissionsUI::Narrow(const FilterPtr& chosen) {
    return Tab() == Tabs::Daily ? std::make_shared<Today>(NextDive(list_.Items())) : chosen;
}

// On the tab for daily missions, the hint tells when there will be new ones.
IHintsHintsData ModalWindowMissionsUI::NextHint() {
    if (Tab() != Tabs::Daily) return UIContext()->UIManager()->GetNextHint(WindowType());
    GameBase& game = *Given().Game;
    const float seconds = game.GetSecondsLeftThisDayZeroBased(game.UTCNowNeverGoingBackwards());
    // Only the largest unit is named: with 9600 seconds left, which is 2 hours and 40 minutes, the
    // text speaks of hours alone. A time of zero is replaced by a word for now.
    const std::string time = Texts().GetLargestComponentFromSeconds(seconds, ILidManager::TimeUnitOptions::Long,
                                                                    ILidManager::ZeroOptions::ReplaceByNow);
    return {Texts().GetLocalizedString("general.newtasks", {Texts().GetStringAsFormattingParameter(time)})};
}

// Turns a mission into the model of its card. The operations hold the item by shared pointer, so
// it lives as long as a card can still use it, and the permission is a function, so it can be
// asked again later.
std::shared_ptr<ItemModelBase> ModalWindowMissionsUI::CardOf(const ItemPtr& item) {
    const auto info = std::make_shared<OperationWithMethodAndPermission<>>(
        Fn(this, [this, item] { item->OpenInfoUIMission(*UIContext()); }),
        Fn([item] { return item->CanOpenInfoUIMission(); }));
    // A further type of mission needs a case here and, if it has a card of its own, an entry in
    // ShowCards in Configure. Daily missions get no info operation.
    switch (item->MissionType()) {
    case MissionTypes::Main: return std::make_shared<MainMissionCardModel>(item, info);
    case MissionTypes::Daily: return std::make_shared<GoalCardModel>(item);
    case MissionTypes::Collection: return std::make_shared<KindMissionCardModel>(item, info);
    case MissionTypes::Discovery: {
        // Relies on missions of type Discovery being of this class, as the result of the cast is
        // used directly. If the habitat can be used already, there is nothing to buy and the card
        // gets null instead of an operation.
        const auto toFind = std::dynamic_pointer_cast<MissionDiscoveriesItemEncapsulation>(item);
        return std::make_shared<KindMissionCardModel>(item, info, toFind->CanUseHabitat() ? nullptr : WayInto(toFind));
    }
    default: return nullptr;
    }
}

// Returns an operation that lets the player buy the habitat where this kind lives.
std::shared_ptr<OperationWithMethodAndPermission<>>
ModalWindowMissionsUI::WayInto(const std::shared_ptr<MissionDiscoveriesItemEncapsulation>& toFind) {
    return std::make_shared<OperationWithMethodAndPermission<>>(
        Fn(this,
           [this, toFind] {
               // Does nothing while another window lies on top, so a second tap can't start the
               // purchase twice. After the purchase the list is told to change, and CardOf then
               // makes the card without this operation.
               if (IsTopMost())
                   toFind->ShowBuyHabitatWithUIIntegration(*UIContext(), Fn(this, [this] { list_.Changed(); }));
           }),
        Fn([toFind] {
            // A kind that is locked by level is refused before the purchase is even considered.
            // Otherwise the operation is permitted for whichever result codes the UI treats as
            // success, not just for plain success.
            return !toFind->IsLevelLocked() && BuyResultExtensions::TreatAsSuccessInUI(CodeOf(toFind->CanBuyHabitat()));
        }));
}

// Runs when the list has been made, hence also after a change of tab. Whatever depends on the tab
// is set here and not in Configure, which runs before the player can switch.
void ModalWindowMissionsUI::OnMade() {
    const Tabs tab = Tab();
    // The number of the tab serves as the number of the help topic, so changing the order of the
    // tabs changes which help is shown.
    Commons->Configure(Closer(), Help(static_cast<int32_t>(tab)), Bind<&ModalWindowMissionsUI::NextHint>(this),
                       IconTypesV2::Help);
    UIFilterCollectionItems->Owner().SetActive(tab == Tabs::Collection);
    UIFilterDiscoveryItems->Owner().SetActive(tab == Tabs::Discovery);
    int all = 0, done = 0;
    for (const ItemPtr& mission : list_.Items()) {
        // The type has to be checked because the list's items include missions of the other tabs.
        // On the tabs Main and Daily nothing is counted, and the counter is hidden below.
        const bool isCounted = (tab == Tabs::Collection && mission->MissionType() == MissionTypes::Collection) ||
                               (tab == Tabs::Discovery && mission->MissionType() == MissionTypes::Discovery);
        // A bool adds 0 or 1. With 40 kinds to breed, 12 of them done, the tab Collection ends
        // with all = 40 and done = 12.
        all += isCounted;
        done += isCounted && mission->IsDone();
    }
    ItemCount->Owner().SetActive(all > 0);
    ItemCount->Reconfigure(done, all, OperationWithMethodAndPermission<>::None());
    EndHighlights();
}

// Ends the tab's highlight, since the player has now seen what is new.
void ModalWindowMissionsUI::EndHighlights() {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // There may be no tutorial manager, and then there are no highlights to end.
    if (!tutorial) return;
    switch (Tab()) {
    case Tabs::Collection: {
        // Opening this tab counts as seeing the newly bred kinds, so they are marked as viewed
        // along with the highlight. The object that tracks them may be null.
        IUnviewedKinds* const collected = UIContext()->SessionManager()->VariousLogic().UnviewedInCollection();
        if (collected) collected->ConsiderAllViewed();
        return FindWhatIsNew(tutorial, Highlights::FeatureCollection_IsFinishedInExtraCode,
                             TutorialTypes::Collection_EnabledInExtraCode);
    }
    case Tabs::Discovery:
        return FindWhatIsNew(tutorial, Highlights::FeatureDiscoveries_IsFinishedInExtraCode,
                             TutorialTypes::Discoveries_EnabledInExtraCode);
    // This tab finishes its tutorial directly instead of looking for a highlight. The tab Main has
    // nothing to end and falls to the default.
    case Tabs::Daily: return tutorial->FinishTutorial(TutorialTypes::MainMissionsLater_IsFinishedInExtraCode);
    default: return;
    }
}

void ModalWindowMissionsAchievementsUI::Describe(platform::Fields<ModalWindowMissionsAchievementsUI>& fields) {
    fields("Commons", &ModalWindowMissionsAchievementsUI::Commons);
    fields("List", &ModalWindowMissionsAchievementsUI::List);
    fields("UIFilterClaimable", &ModalWindowMissionsAchievementsUI::UIFilterClaimable);
    fields("ButtonServer", &ModalWindowMissionsAchievementsUI::ButtonServer);
}

void ModalWindowMissionsAchievementsUI::Configure() {
    using Item = MissionEncapsulation;
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    // Stays empty if no IPlatformAchievements was injected; the button then gets no callbacks.
    std::optional<ButtonReplacementV2Callbacks> server;
    if (ui.UIManager()->InjectionManager()->Get<IPlatformAchievements>())
        server.emplace(ui, Given().Game->AsReal()->Missions()->ServerIconType(),
                       ButtonEncapsulationV2Callbacks(Bind<&ModalWindowMissionsAchievementsUI::OnServer>(this), true));
    ButtonServer->Reconfigure(server);
    const auto memory = ListMemory<Item>::Of(ui, WindowType(), [&ui] {
        const std::vector<ListFilterRow<Item>> rows{
            {DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
             {{SimpleMissionEncapsulationFilterAchievementsClaimable::Instance(), nullptr, IconTypesV2::Gem}}}};
        return std::make_shared<ListMemory<Item>>(ui, rows, MultiStageSortingTypes::DefaultA);
    });
    // Row 0 is the only row here, and a mask of 0 chooses none of its filters, which
    // AtMostOneWithNoneMeaningNoFilter allows.
    memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(0, 0, true); // each opening shows all achievements
    List->ShowCards<GoalCardUI>();
    list_.Show(ui, *List, {UIFilterClaimable},
               {.Memory = memory,
                .Items = Fn(this, [this] { return Item::CreateAchievements(*Given().Game->AsReal()->Missions()); }),
                .Card = Fn([](const std::shared_ptr<Item>& item) -> std::shared_ptr<ItemModelBase> {
                    return std::make_shared<GoalCardModel>(item);
                })});
}

namespace {

// Opens the achievements page of the platform. Since that takes a moment, a waiting window blocks taps for a second.
void ShowPlatformsPage(GameReal& game, const IUIContext& ui) {
    constexpr float Seconds = 1;
    // Holds the game and the context by reference, so both have to outlive the wait.
    const auto show = [&game, &ui] {
        const auto shown =
            std::make_shared<DelayedValueWithCode<bool>>(ui.DelayedValueContext(), ExecutionModes::MainThreadNow);
        // The page is requested first, and the report follows a second later. The waiting window
        // ends with that report, so its length doesn't depend on how quickly the platform reacts.
        shown->SetCode(Fn([&game, &ui](const DelayedReport<bool>& report) {
                           game.Missions()->ServerShowAchievementsUI();
                           ui.ThreadingManager()->ExecuteOnMainThreadLater(Fn([report] { report(true); }), Seconds);
                       }),
                       false);
        return shown;
    };
    // The value reported is of no interest, hence the empty action: the flow is used only for its
    // waiting window.
    ui.UIManager()->ShowPleaseWait(
        std::make_shared<ServiceFlow<bool>>(FlowContext{ui, nullptr}, show, false, Action<bool>(), true));
}

} // namespace

// Players who aren't signed in on the platform are asked to do so first.
void ModalWindowMissionsAchievementsUI::OnServer() {
    using Answer = Result<IAuthenticatableStates>;
    const IUIContext& ui = *UIContext();
    GameReal& game = *Given().Game->AsReal();
    // A player who is signed in already goes straight to the page, without the waiting window for
    // the sign-in.
    if (game.Missions()->ServerAuthentificationState().Get() == IAuthenticatableStates::Authenticated)
        return ShowPlatformsPage(game, ui);
    const auto onAnswer = [&game, &ui](const Answer& answer) {
        // Both tests are needed: a call can succeed and still report a player who isn't signed in.
        // Either failure ends in the same error message.
        if (answer.Success() && answer.Value() == IAuthenticatableStates::Authenticated)
            return ShowPlatformsPage(game, ui);
        ui.UIManager()->ShowErrorMessage(game.Missions()->ServerSignInErrorMessage());
    };
    // The callback is tied to the game and not to this window, so onAnswer must not use members of
    // the window.
    ui.UIManager()->ShowPleaseWait(std::make_shared<ServiceFlow<Answer>>(
        FlowContext{ui, nullptr}, [&game] { return game.Missions()->ServerManualAuthenticate(); },
        Answer::Of(IAuthenticatableStates::NotAuthenticated), Fn(&game, onAnswer), true));
}

} // namespace kt7
