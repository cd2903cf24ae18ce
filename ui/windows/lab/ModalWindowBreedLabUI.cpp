/*
 * Runs a window with two tabs: one crosses two parents and sells the child, the other lists the
 * breed library. SetParent is the one place that changes parents_ and result_, and it then redraws
 * through ShowLab, which calls ShowParent and ShowChild. The library tab is driven by list_, which
 * calls Items, CardOf, CardsBehind and OnMade. OnMade switches the visible parts to the chosen tab
 * and ends in ShowChild, as the buy buttons depend on the state of the library too.
 */
#include "ui/windows/lab/ModalWindowBreedLabUI.h"

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/creatures/ICrossableCreaturePrototype.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/results/CodeOf.h"
#include "game/core/AvailablePrototypes.h"
#include "game/core/GameBase.h"
#include "game/creatures/BreedLibrary.h"
#include "platform/content/ComponentFields.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/PlannedPlaces.h"
#include "ui/windows/lab/BreedLibraryCard.h"

namespace kt7 {

namespace {

constexpr auto MoreRoomSkill = ILogicSkillTypes::ScientistXLibraryUpgrade;
// Position of the library in the tab row that MakeMemory builds, counted from 0. It must change
// along with the order there.
constexpr size_t LibraryTab = 1;
constexpr int MostDraws = 10; // attempts to find a random parent

using Method = OperationWithMethodAndPermission<>;

} // namespace

ModalWindowBreedLabUI::~ModalWindowBreedLabUI() = default;

void ModalWindowBreedLabUI::Slot::Describe(platform::Fields<Slot>& fields) {
    fields("Picture", &Slot::Picture);
    fields("TextName", &Slot::TextName);
    fields("TextDetails", &Slot::TextDetails);
    fields("ButtonSet", &Slot::ButtonSet);
    fields("ButtonRandom", &Slot::ButtonRandom);
    fields("ButtonReset", &Slot::ButtonReset);
    fields("Silhouette", &Slot::Silhouette);
    fields("EffectsNext", &Slot::EffectsNext);
}

void ModalWindowBreedLabUI::Describe(platform::Fields<ModalWindowBreedLabUI>& fields) {
    fields("Commons", &ModalWindowBreedLabUI::Commons);
    fields("UIFilterTabs", &ModalWindowBreedLabUI::UIFilterTabs);
    fields("Lab", &ModalWindowBreedLabUI::Lab);
    fields("Parent1", &ModalWindowBreedLabUI::Parent1);
    fields("Parent2", &ModalWindowBreedLabUI::Parent2);
    fields("Child", &ModalWindowBreedLabUI::Child);
    fields("Unborn", &ModalWindowBreedLabUI::Unborn);
    fields("PictureChild", &ModalWindowBreedLabUI::PictureChild);
    fields("TextChild", &ModalWindowBreedLabUI::TextChild);
    fields("TextPickParents", &ModalWindowBreedLabUI::TextPickParents);
    fields("ButtonPrevious", &ModalWindowBreedLabUI::ButtonPrevious);
    fields("ButtonNext", &ModalWindowBreedLabUI::ButtonNext);
    fields("ButtonBuySpecific", &ModalWindowBreedLabUI::ButtonBuySpecific);
    fields("ButtonBuyRandom", &ModalWindowBreedLabUI::ButtonBuyRandom);
    fields("List", &ModalWindowBreedLabUI::List);
    fields("UIFilterSizeClass", &ModalWindowBreedLabUI::UIFilterSizeClass);
    fields("ItemCount", &ModalWindowBreedLabUI::ItemCount);
}

BreedLibrary& ModalWindowBreedLabUI::Library() const { return Given().Game->BreedLibrary(); }

void ModalWindowBreedLabUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<BreedLibraryCardUI, MoreCardUI>();
    // The two filter widgets stand in the same order as the rows in MakeMemory: sizes first, tabs
    // second. Swapping one without the other would connect the widgets to the wrong filters.
    list_.Show(
        ui, *List, {UIFilterSizeClass, UIFilterTabs->Row},
        {.Memory = Memory::Of(ui, WindowType(), [this] { return MakeMemory(); }),
         .Items = Bind<&ModalWindowBreedLabUI::Items>(this),
         .Card = Bind<&ModalWindowBreedLabUI::CardOf>(this),
         .CardsBehind = Bind<&ModalWindowBreedLabUI::CardsBehind>(this),
         .NothingHere = Fn(this, [this](bool isFiltered) { return isFiltered ? nullptr : Texts().NoItemsInXLib(); }),
         .OnMade = Bind<&ModalWindowBreedLabUI::OnMade>(this)});
    // The library can change while the window is open, as its cards remove kinds and the buy
    // buttons work on it.
    list_.Follow(Library().Items());
    const Action<> show = Bind<&ModalWindowBreedLabUI::ShowChild>(this);
    // Both values appear on the random buy button, one as permission and one as remaining time, so
    // a change of either has to redraw it.
    for (IObservableObject<>* const wait :
         {static_cast<IObservableObject<>*>(&Library().CanBreedRandomlyNow()),
          static_cast<IObservableObject<>*>(&Library().CanBreedRandomlyInSecondsConsideringSkills())}) {
        // Unlisten comes first so that a repeated Configure doesn't register the same listener
        // twice.
        wait->Unlisten(show);
        wait->Listen(show, false);
    }
    // Parents and result are members, so a repeated Configure shows the current choice again
    // rather than an empty lab.
    ShowLab();
}

void ModalWindowBreedLabUI::OnClosing() { list_.Remember(); }

std::vector<ModalWindowBreedLabUI::KindPtr> ModalWindowBreedLabUI::Candidates(size_t slot) const {
    // Slots are 0 and 1, so 1 - slot is the opposite one. Any other number would index outside the
    // array.
    const KindPtr& other = parents_[1 - slot];
    // A chosen parent narrows the candidates to its own water types. While the opposite slot is
    // empty, kinds of both salt and fresh water are offered.
    return Given().Game->Available().GetAvailableCreaturePrototypesBreedLabAccordingToPermissions(
        other ? other->SupportedWaterTypes() : MultipleWaterTypes::SaltAndFresh);
}

void ModalWindowBreedLabUI::PickParent(size_t slot) {
    // Passes the present parent of this slot and that of the opposite slot along with the
    // candidates. SetParent's answer is returned, so the selection learns if the crossing failed.
    UIContext()->UIManager()->ShowSelectCreaturePrototype(
        Candidates(slot), parents_[slot].get(), parents_[1 - slot].get(),
        Fn(this, [this, slot](CreaturePrototype& kind) { return SetParent(slot, Hold(&kind)); }));
}

void ModalWindowBreedLabUI::PickRandomParent(size_t slot) {
    const std::vector<KindPtr> kinds = Candidates(slot);
    // Gives up after MostDraws attempts, which also ends the search if no candidate is left: with
    // two candidates that are both parents already, all ten draws are rejected and nothing
    // changes. If half of four candidates are parents, ten even draws all miss in 1 of 1024 cases.
    // An empty list never reaches the draw.
    for (int i = 0; i < MostDraws && !kinds.empty(); ++i) {
        const auto drawn = static_cast<size_t>(platform::World::Now().Chance().Below(static_cast<int>(kinds.size())));
        // Compares with both slots, so a draw neither repeats the present parent nor pairs a kind
        // with itself.
        if (std::ranges::find(parents_, kinds[drawn]) != parents_.end()) continue;
        // Drawing ends here even if SetParent refuses the kind. The player then sees its error
        // message and can press again.
        SetParent(slot, kinds[drawn]);
        return;
    }
}

bool ModalWindowBreedLabUI::SetParent(size_t slot, const KindPtr& kind) {
    // Works on a copy, so that a failed crossing leaves parents_, result_ and the display as they
    // were.
    std::array<KindPtr, 2> parents = parents_;
    parents[slot] = kind;
    std::shared_ptr<CrossResult> result;
    // With one slot empty there is nothing to cross and the result stays null. Clearing a parent
    // therefore can't fail, and it also drops the former child.
    if (parents[0] && parents[1]) {
        const auto crossed =
            parents[0]->CrossWith(CreaturePrototypeCrossableCreaturePrototypeContext::Standard(), parents[1].get());
        const CrossWithResults code = CodeOf(crossed);
        if (!CrossWithResultExtensions::IsSuccess(code)) {
            UIContext()->UIManager()->ShowErrorMessage(CrossWithResultExtensions::GetErrorString(code, *UIContext()));
            return false;
        }
        // Read only after the code has proved a success.
        result = crossed.Value2();
    }
    // Parents and result are replaced together before anything is drawn. This keeps the rule that
    // result_ is set only while both parents are.
    parents_ = parents;
    result_ = result;
    ShowLab();
    return true;
}

void ModalWindowBreedLabUI::ShowLab() {
    // Both slots are redrawn even if one changed, since the highlight of the second depends on the
    // first.
    ShowParent(0);
    ShowParent(1);
    ShowChild();
}

void ModalWindowBreedLabUI::ShowParent(size_t slot) {
    const IUIContext& ui = *UIContext();
    const Slot& shown = slot == 0 ? Parent1 : Parent2;
    const KindPtr& kind = parents_[slot];
    // Wraps a method that opens or changes something for this slot, so that a press does nothing
    // while another window lies on top.
    const auto whenTopMost = [this, slot](void (ModalWindowBreedLabUI::*run)(size_t)) -> Action<> {
        return Fn(this, [this, slot, run] {
            if (IsTopMost()) (this->*run)(slot);
        });
    };
    shown.Picture->Show(kind ? kind->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard) : nullptr);
    shown.Picture->SetEnabled(kind != nullptr);
    shown.Silhouette->SetActive(!kind);
    shown.TextName->Reconfigure(kind ? kind->GetFixedName(ui) : nullptr);
    shown.TextDetails->Reconfigure(kind ? CreaturePrototypeEncapsulation(kind).GetMaxSize(ui) : nullptr);
    shown.ButtonSet->Reconfigure(
        ButtonReplacementV2Callbacks(kind ? Texts().GetLocalizedString("general.changeparent") : Texts().PickParent(),
                                     {whenTopMost(&ModalWindowBreedLabUI::PickParent), true}));
    shown.ButtonRandom->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Random, {whenTopMost(&ModalWindowBreedLabUI::PickRandomParent), true}));
    shown.ButtonReset->SetEnabled(kind != nullptr);
    shown.ButtonReset->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Close, {Fn(this, [this, slot] { SetParent(slot, nullptr); }), true}));
    // At most one slot is highlighted. With both empty it is the first, with only the first filled
    // it is the second, and with both filled it is neither. If only the second is filled, the
    // first is highlighted.
    const bool isNext = !kind && (slot == 0 || parents_[0]);
    shown.EffectsNext->SetOrUnset(isNext, EffectTypesV2::HighlightEffect);
}

void ModalWindowBreedLabUI::ShowChild() {
    const IUIContext& ui = *UIContext();
    Child->SetActive(result_ != nullptr);
    Unborn->SetActive(!result_);
    TextPickParents->Reconfigure(Texts().GetLocalizedString("window.breedlab.pickparents"));
    // The buy buttons are handled before the early return, because they have to be disabled when
    // there is no result.
    ShowBuyButton(*ButtonBuySpecific, BreedLibraryBuyUseCases::Specific);
    ShowBuyButton(*ButtonBuyRandom, BreedLibraryBuyUseCases::Random);
    if (!result_) return;
    const KindPtr child = result_->SpecificResult();
    PictureChild->Show(child->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::TemporaryOnly));
    TextChild->Reconfigure(child->GetFixedName(ui));
    // Moving changes the result in place, so ShowChild has to run afterwards to renew the picture,
    // the name, the purchase check and the state of both arrows.
    const Action<> previous = Fn(this, [this] {
        result_->MoveToPreviousSpecificResult();
        ShowChild();
    });
    const Action<> next = Fn(this, [this] {
        result_->MoveToNextSpecificResult();
        ShowChild();
    });
    // The arrows are enabled only where there is a further result, so the callbacks above don't
    // step past either end.
    ButtonPrevious->SetEnabled(result_->HasPreviousSpecificResult());
    ButtonPrevious->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Previous, {previous, true}));
    ButtonNext->SetEnabled(result_->HasNextSpecificResult());
    ButtonNext->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Next, {next, true}));
}

void ModalWindowBreedLabUI::ShowBuyButton(ButtonWithMonetaryValueV2Real& button, BreedLibraryBuyUseCases useCase) {
    const bool byChance = useCase == BreedLibraryBuyUseCases::Random;
    // Without a result the button is just disabled and keeps its former label and price.
    button.SetEnabled(result_ != nullptr);
    if (!result_) return;
    const KindPtr kind = byChance ? result_->RandomResult() : result_->SpecificResult();
    const SimpleMonetaryValueStructBased price =
        byChance ? result_->PriceRandomResult() : result_->PriceAnySpecificResult();
    // Checks the same kind, price and use case that Buy will pass on, so that the button and the
    // purchase go by the same terms.
    const BuyResults can = BreedLibraryCreaturePrototypeEncapsulation(kind).CanBuyFor(Library(), price, useCase);
    std::shared_ptr<const IString> name = byChance ? Texts().XBreedRandom() : Texts().Breed();
    // While random breeding has to wait, the remaining time takes the place of the label, for
    // example 2 minutes and 5 seconds for 125. The text is a fixed copy, which is renewed because
    // ShowChild listens to the seconds. The button for the specific child never shows a time.
    if (const float seconds = Library().CanBreedRandomlyInSecondsConsideringSkills().Get();
        byChance && !Library().CanBreedRandomlyNow().Get())
        name = AsDirectString(Texts().GetMinutesAndSecondsFromSeconds(seconds)->Value());
    button.Reconfigure(
        {Fn(this, [this, useCase] { Buy(useCase); }), BuyResultExtensions::TreatAsSuccessInUIForCrossBreeding(can)},
        price, ButtonWithMonetaryValueV2RealOperationDirection::Spend,
        ButtonWithMonetaryValueV2RealOperationTypes::Basket, name);
}

void ModalWindowBreedLabUI::Buy(BreedLibraryBuyUseCases useCase) {
    // The button may still be pressed while another window is on top or after a parent was
    // cleared, and then nothing is bought.
    if (!IsTopMost() || !result_) return;
    // Holds the result for the whole purchase. Should result_ be replaced meanwhile, the object
    // bought from stays alive, and the step below moves that same one on.
    const std::shared_ptr<CrossResult> result = result_;
    const bool byChance = useCase == BreedLibraryBuyUseCases::Random;
    BreedLibraryCreaturePrototypeEncapsulation(byChance ? result->RandomResult() : result->SpecificResult())
        .BuyForWithUIIntegration(Library(), byChance ? result->PriceRandomResult() : result->PriceAnySpecificResult(),
                                 useCase, *UIContext());
    // Has to follow the purchase, which reads the present random result. Specific results aren't
    // moved, so the player keeps seeing the child he chose.
    if (byChance) result->MoveToNextRandomResult();
    ShowChild();
}

std::shared_ptr<ModalWindowBreedLabUI::Memory> ModalWindowBreedLabUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    using Sizes = ILogicCreaturePrototypeSizeClasses;
    const auto sign = [](Sizes size) { return LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size); };
    // The order of the rows must match the widgets in Configure, and the order of the tabs must
    // match LibraryTab: the lab is 0, the library 1. A size may be left unchosen, but one tab is
    // always set, on which OnMade relies to decide what to show.
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleBreedLabEncapsulationFilterSmall::Instance(), nullptr, sign(Sizes::Small)},
          {SimpleBreedLabEncapsulationFilterMedium::Instance(), nullptr, sign(Sizes::Medium)},
          {SimpleBreedLabEncapsulationFilterLarge::Instance(), nullptr, sign(Sizes::Large)}}},
        {ExactlyOne,
         {{SimpleBreedLabEncapsulationFilterLab::Instance(), Texts().BreedLab(), IconTypesV2::None, true},
          {SimpleBreedLabEncapsulationFilterLibrary::Instance(), Texts().XLibrary()}}}};
    return std::make_shared<Memory>(*UIContext(), rows,
                                    MultiStageSortingTypes::CreatureSizeClassA_LevelA_CreatureKindA_DefaultA);
}

std::vector<ModalWindowBreedLabUI::ItemPtr> ModalWindowBreedLabUI::Items() const {
    std::vector<ItemPtr> items;
    // Wraps every kind of the library whatever its size, as narrowing by size is left to the
    // filters.
    for (const KindPtr& kind : Library().TheItems()) items.push_back(std::make_shared<Item>(kind));
    return items;
}

std::shared_ptr<ItemModelBase> ModalWindowBreedLabUI::CardOf(const ItemPtr& item) {
    const auto info = std::make_shared<Method>(Fn(this, [this, item] { item->OpenInfoUIPrototype(*UIContext()); }));
    // The second function is the permission. It asks the library at each call, so it doesn't go
    // stale when the library changes after the card was made.
    const auto remove = std::make_shared<Method>(
        Fn(this, [this, item] { item->RemoveFromWithUIIntegration(Library(), {}, *UIContext()); }),
        Fn(this, [this, item] { return RemoveResultExtensions::IsSuccess(item->CanRemoveFrom(Library())); }));
    return std::make_shared<BreedLibraryCardModel>(item, info, remove);
}

ModalWindowBreedLabUI::Operation ModalWindowBreedLabUI::MoreRoom() {
    GameBase& game = *Given().Game;
    // Built anew for each caller: CardsBehind puts it on a card and OnMade on the item count. The
    // callback marks the list as changed, so that both are made again with the new capacity.
    return std::make_shared<Method>(Fn(this,
                                       [this, &game] {
                                           if (!IsTopMost()) return;
                                           SkillEncapsulation::IncreaseCountWithUIIntegration(
                                               game, MoreRoomSkill, *UIContext(), Fn(this, [this] { list_.Changed(); }),
                                               false);
                                       }),
                                    Fn([&game] { return SkillEncapsulation::CanIncreaseCount(game, MoreRoomSkill); }));
}

// Returns a card that sells the skill for more hybrids. Empty if the breed library isn't shown or isn't full, or if
// that skill can't be learnt.
std::vector<ScrollModelBase::Ptr> ModalWindowBreedLabUI::CardsBehind() {
    const Operation more = MoreRoom();
    // HasCapacity is true while there is room, so the offer appears only in a full library.
    if (!list_.IsFilterSet(SimpleBreedLabEncapsulationFilterLibrary::Instance()) || Library().HasCapacity() ||
        !more->CanOperation())
        return {};
    return {MoreRoomCard(*Given().Game, MoreRoomSkill, more, *UIContext())};
}

// Brings all that lies outside the list in line with the chosen tab. The lab and the library parts
// exclude each other, so exactly one group is active.
void ModalWindowBreedLabUI::OnMade() {
    const bool showsLibrary = list_.IsFilterSet(SimpleBreedLabEncapsulationFilterLibrary::Instance());
    Lab->SetActive(!showsLibrary);
    List->Owner().SetActive(showsLibrary);
    UIFilterSizeClass->Owner().SetActive(showsLibrary);
    ItemCount->Owner().SetActive(showsLibrary);
    ItemCount->Reconfigure(Library().Count(), Library().GetMaxCapacity(), MoreRoom());
    IUnviewedKinds* const unviewed = UIContext()->SessionManager()->VariousLogic().UnviewedInBreedLibrary();
    // Opening the library counts as viewing its new kinds. This comes before the badge is set, so
    // that the badge shows the number after viewing and not the one before.
    if (unviewed && showsLibrary) unviewed->ConsiderAllViewed();
    // Without an object for unviewed kinds the badge gets 0.
    UIFilterTabs->SetBadge(LibraryTab, unviewed ? unviewed->Count().Get() : 0);
    // Whether a child can be bought depends on the library, so removing a kind or gaining room
    // must also renew the buy buttons.
    ShowChild();
}

} // namespace kt7
