/*
 * Lists the player's skills under a tab for each group and lets the player buy their next levels.
 * Configure gets the filter memory, settles which tab to start on and hands the list its items,
 * its card maker and the function that counts for the badges. CardOf wraps each skill in a model,
 * which ApplyModel turns into a visible card. A purchase runs from the card's offer through the
 * model's Learn to the skill, and its callback tells the list that something changed. Several
 * functions rely on the same order of groups and filter rows.
 */
#include "ui/windows/progress/ModalWindowDetailedSkillListUI.h"

#include "contracts/screen/TemplateV2Types.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/hints/GameCounts.h"
#include "game/modes/GameReal.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/lists/ProgressFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/widgets/style/TemplateV2Inflater.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"

#include <bit>

namespace kt7 {

namespace {

using Groups = ILogicSkillGroupGroups;
using View = ModalWindowDetailedSkillListUI;

constexpr size_t StateRow = 0, TabsRow = 1;
// A group's position is both its bit in the tab row and the index of its badge. Scientist is at 2,
// so its tab has the bitmask 1 << 2 = 4. Reordering this array requires the same order in the
// second row of MakeMemory.
constexpr Groups GroupsOfTabs[] = {Groups::Aquarist, Groups::Investor, Groups::Scientist, Groups::Diver};

} // namespace

SkillCardModel::~SkillCardModel() = default;
SkillCardUI::~SkillCardUI() = default;

void SkillCardUI::Describe(platform::Fields<SkillCardUI>& fields) {
    // ApplyModel also uses TextName and TextDetails, which are not listed below because they come
    // from the base card.
    fields.Base<ItemCardUI>();
    fields("Stars", &SkillCardUI::Stars);
    fields("Offer", &SkillCardUI::Offer);
    fields("ObjectDone", &SkillCardUI::ObjectDone);
    fields("TemplateInflater", &SkillCardUI::TemplateInflater);
}

// Fills the card from its model and leaves it untouched if the model is of another type.
void SkillCardUI::ApplyModel(ScrollModelBase& model, int index) {
    auto* const shown = dynamic_cast<SkillCardModel*>(&model);
    if (!shown) return;
    const IUIContext& ui = *UIContext();
    ISkillEncapsulation& skill = *shown->Item;
    ShowItem(*shown);
    TemplateInflater->Reconfigure(TemplateV2TypeExtensions::GetRandomBubbleType(index));
    TextName->Reconfigure(skill.GetFixedName(ui));
    TextDetails->Reconfigure(skill.GetDescriptionBasedOnCurrentLevel(ui));
    Stars->Reconfigure(shown->Item);
    const bool isDone = skill.GetIsActivatedFully(), isLocked = skill.IsLevelLocked();
    // A skill that is fully activated is never dimmed, even if it also reports a level lock.
    Dim(isLocked && !isDone);
    ObjectDone->SetActive(isDone);
    // A finished skill has no next level to price, so this returns before the offer asks for one.
    if (isDone) return Offer->Hide();
    // The level lock takes precedence: CanBuyNextLevel is asked only if the skill isn't locked, so
    // a locked skill gives the missing level as the reason whatever the player's funds.
    Offer->Show({.Answer = isLocked ? BuyResults::ErrorInsufficientLevel : skill.CanBuyNextLevel(*shown->Game),
                 .Price = skill.GetPriceBuyNextLevel(*shown->Game),
                 .Level = skill.GetGameLevelRequired(ui, false),
                 .OnBuy = shown->Learn},
                shown->Game);
}

void ModalWindowDetailedSkillListUI::Describe(platform::Fields<ModalWindowDetailedSkillListUI>& fields) {
    fields("Commons", &View::Commons);
    fields("List", &View::List);
    fields("UIFilterTabs", &View::UIFilterTabs);
    fields("UIFilterSkillState", &View::UIFilterSkillState);
    fields("FundsSkillPoints", &View::FundsSkillPoints);
}

void ModalWindowDetailedSkillListUI::Configure() {
    IUIContext& ui = *UIContext();
    GameReal& game = *Given().Game->AsReal();
    Commons->Configure(WindowType(), Closer());
    FundsSkillPoints->Reconfigure(&game.Funds(), UIFundsBaseFundTypes::SkillPoints,
                                  ModalWindowCommonHeaderUI::AddOperation(ui, Currencies::SkillPoint));
    const auto memory = Memory::Of(ui, WindowType(), [this] { return MakeMemory(); });
    List->ShowCards<SkillCardUI>();

    // If the window was opened for one skill, the filters must not hide it.
    if (Given().Highlighted) {
        // The tab must be settled before list_.Show below, which receives this memory.
        const auto wanted = std::make_shared<SkillEncapsulation>(game.Skills().GetSkill(*Given().Highlighted));
        const auto group = std::ranges::find(GroupsOfTabs, wanted->Group());
        if (group != std::end(GroupsOfTabs)) {
            // The state row allows no choice at all, so 0 removes its filter and both finished and
            // unfinished skills pass.
            memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(StateRow, 0, true);
            memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, 1u << (group - GroupsOfTabs), true);
        }
        list_.Select(wanted);
    } else {
        BeginWhereSomethingCanBeLearnt(*memory);
    }
    // The filter widgets are in the order of StateRow and TabsRow.
    list_.Show(ui, *List, {UIFilterSkillState, UIFilterTabs->Row},
               {.Memory = memory,
                .Items = Fn([&game] {
                    // Each call wraps all skills anew, whatever their group; narrowing them down
                    // is left to the filters.
                    std::vector<std::shared_ptr<Item>> all;
                    for (SkillBase* const skill : game.Skills().GetAllSkills())
                        all.push_back(std::make_shared<SkillEncapsulation>(skill));
                    return all;
                }),
                .Card = Bind<&View::CardOf>(this),
                .OnMade = Bind<&View::CountLearnable>(this)});
    // A new player level can lift a level lock and skill points pay for levels, so the list
    // follows both.
    list_.Follow(game.GamePoints().Level());
    list_.Follow(game.Funds().SkillPoints());
    list_.BringIntoView(list_.Selected());
}

// Keeps the current tab if something can be learnt there, and otherwise takes the first tab with
// something to learn. If there is none, the current tab stays.
void ModalWindowDetailedSkillListUI::BeginWhereSomethingCanBeLearnt(Memory& memory) {
    const auto isThere = [this](Groups group) { return GameCounts::SkillsLearnable(*Given().Game, group) > 0; };
    // Turns the bitmask back into an index: 4 has two trailing zeros, which gives Scientist. This
    // needs a bit to be set, which the ExactlyOne row provides; a mask of 0 would give an index
    // beyond the array.
    if (isThere(GroupsOfTabs[std::countr_zero(memory.Rows.CurrentBitmasks()[TabsRow])])) return;
    const auto first = std::ranges::find_if(GroupsOfTabs, isThere);
    if (first != std::end(GroupsOfTabs))
        memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, 1u << (first - GroupsOfTabs), true);
}

// Runs as the list's OnMade callback and counts for all groups, not just the open tab, so the
// player can see where else something can be learnt.
void ModalWindowDetailedSkillListUI::CountLearnable() {
    for (size_t i = 0; i < std::size(GroupsOfTabs); ++i)
        UIFilterTabs->SetBadge(i, GameCounts::SkillsLearnable(*Given().Game, GroupsOfTabs[i]));
}

std::shared_ptr<View::Memory> ModalWindowDetailedSkillListUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    // Only the tabs get a text; the two state filters pass nullptr and are told apart by their
    // icons.
    const auto name = [this](Groups group) { return Texts().GetSkillGroupName(group); };
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleSkillEncapsulationFilterFullyActivated::Instance(), nullptr, IconTypesV2::Confirm},
          {SimpleSkillEncapsulationFilterNotFullyActivated::Instance(), nullptr, IconTypesV2::OpenTask}}},
        {ExactlyOne,
         {{SimpleSkillEncapsulationFilterSkillGroupAquarist::Instance(), name(Groups::Aquarist), IconTypesV2::None,
           true},
          {SimpleSkillEncapsulationFilterSkillGroupInvestor::Instance(), name(Groups::Investor)},
          {SimpleSkillEncapsulationFilterSkillGroupScientist::Instance(), name(Groups::Scientist)},
          {SimpleSkillEncapsulationFilterSkillGroupDiver::Instance(), name(Groups::Diver)}}}};
    return std::make_shared<Memory>(*UIContext(), rows, MultiStageSortingTypes::DefaultA);
}

// The model's Learn action captures the shared pointer to the skill, so the skill's wrapper lives
// at least as long as the action.
std::shared_ptr<ItemModelBase> ModalWindowDetailedSkillListUI::CardOf(const std::shared_ptr<Item>& item) {
    return std::make_shared<SkillCardModel>(
        item, Given().Game, Fn(this, [this, item] {
            // Ignores a press while another window lies on top, so a purchase can't start from
            // underneath it.
            if (!IsTopMost()) return;
            const auto learnt = Fn(this, [this](ISkillEncapsulation&) { list_.Changed(); });
            item->BuyNextLevelWithUIIntegration(*Given().Game->AsReal(), *UIContext(), learnt, false);
        }));
}

} // namespace kt7
