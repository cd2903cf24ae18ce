/*
 * Picks the next hint for a window and remembers how far each window has got. Create fills the
 * lists of texts once; after that GetNextHintData steps through a window's own hints and then the
 * general ones, skipping those whose action isn't available. The position per window lives in
 * nextHintIndexesToShow_, which GetCreationData saves and MixInSafely restores. Positions are
 * plain indexes into the combined list, so a change in the number or order of hints shifts what a
 * saved game shows next.
 */
#include "game/hints/HintsImpl.h"

#include "contracts/texts/ILidManager.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <string>

namespace kt7 {

namespace {

using Windows = ModalWindowTypes;

// General hints that a window shows first, since they are about its subject. It shows them without a button.
constexpr std::pair<Windows, std::string_view> Subjects[] = {
    {Windows::EquipmentFilters, "hints.general.18"},
    {Windows::EquipmentFilters, "hints.general.25"},
    {Windows::DetailedAquariumList, "hints.general.42"},
    {Windows::DetailedAquariumList, "hints.general.10"},
    {Windows::DetailedAquariumList, "hints.general.8"},
    {Windows::DetailedAquariumList, "hints.general.19"},
    {Windows::CreaturesInNursery, "hints.general.20"},
    {Windows::CreaturesInHabitat, "hints.general.27"},
    {Windows::DetailedHabitatList, "hints.general.30"},
    {Windows::DetailedHabitatList, "hints.general.22.catchinhabitats"},
    {Windows::DetailedHabitatList, "hints.general.23"},
    {Windows::RecolorCreature, "hints.general.12.recolor"},
    {Windows::DetailedSkillList, "hints.general.14.biggertanks"},
    {Windows::DetailedSkillList, "hints.general.17.feedinterval"},
    {Windows::Missions, "hints.general.9.missions"},
    {Windows::MissionsAchievements, "hints.general.9.missions"},
    {Windows::Shop, "hints.general.15"},
    {Windows::Shop, "hints.general.35.exchange"},
    {Windows::Social, "hints.general.32.neighbours"},
    {Windows::PublishAquariums, "hints.general.45.sharepublishcode"},
};

// Hints are compared by their text, since the same hint can be held by different objects. It is
// passed to find as the projection.
std::string TextOf(const IHintsHintsData& hint) { return hint.Text->Value(); }

} // namespace

std::unique_ptr<HintsImpl> HintsImpl::Create(GameBase& game) {
    // The constructor is private, so std::make_unique can't be used here.
    std::unique_ptr<HintsImpl> hints(new HintsImpl(game));
    hints->Populate();
    return hints;
}
HintsImpl::HintsImpl(GameBase& game) : game_(game) {}
HintsImpl::~HintsImpl() = default;

void HintsImpl::Populate() {
    ILidManager* const texts = game_.GameContext().LidManager();
    // Without texts the lists stay empty, and GetNextHintData then returns None for each window.
    if (!texts) return;
    generalHints_ = texts->GetHintsGeneral();
    highPriorityHints_ = texts->GetHintsHighPriority();
    const auto add = [this](ModalWindowTypes windowType, const std::vector<std::shared_ptr<const IString>>& hints) {
        // The action None has no availability condition, so these hints are never skipped.
        for (const auto& text : hints) ownHints_[windowType].push_back({text, IHintsHintActions::None});
    };
    add(ModalWindowTypes::PersonalizeCreature, texts->GetHintsPersonalizeCreature());
    add(ModalWindowTypes::BuyGravel, texts->GetHintsBuyGravel());
    add(ModalWindowTypes::BuyBackground, texts->GetHintsBuyBackground());
    add(ModalWindowTypes::BuyLight, texts->GetHintsBuyLight());
    add(ModalWindowTypes::BuyScattered, texts->GetHintsBuyScattered());
    add(ModalWindowTypes::Backups, texts->GetHintsBackups());
    add(ModalWindowTypes::SelectDecorationPrototypeVariant, texts->GetHintsSelectDecorationPrototypeVariant());
    add(ModalWindowTypes::SelectDecorationPrototypeVariant1, texts->GetHintsSelectDecorationPrototypeVariant1());
    // Must run after generalHints_ is filled, because it searches that list for each localized
    // text. A text that isn't found there is left out. The copy keeps the hint's action, which
    // GetNextHintData still needs to decide whether the advice can be followed.
    for (const auto& [windowType, lid] : Subjects) {
        const auto general = std::ranges::find(generalHints_, texts->GetLocalizedString(lid)->Value(), &TextOf);
        if (general != generalHints_.end()) ownHints_[windowType].push_back(*general);
    }
}

HintsCreationData HintsImpl::GetCreationData() const {
    HintsCreationData creationData;
    creationData.NextCommonHintIndexToShow = nextCommonHintIndexToShow_;
    // Splits the map into two parallel lists: entry i of one belongs to entry i of the other, so
    // both must be appended to in the same pass.
    for (const auto& [windowType, index] : nextHintIndexesToShow_) {
        creationData.NextHintIndexesToShow.push_back(index);
        creationData.NextHintIndexesToShowModalWindowTypes.push_back(SavedNumber(windowType));
    }
    return creationData;
}
void HintsImpl::MixInSafely(const HintsCreationData& creationData) {
    nextCommonHintIndexToShow_ = std::max(creationData.NextCommonHintIndexToShow, 0);
    const auto& indexes = creationData.NextHintIndexesToShow;
    const auto& windowTypes = creationData.NextHintIndexesToShowModalWindowTypes;
    // Tolerates damaged data: surplus entries of the longer list are ignored, unknown window types
    // dropped and negative indexes raised to 0. An index that is too large is kept, as
    // GetNextHintData wraps it. If a window occurs twice, its last entry wins; windows not
    // mentioned keep their position.
    for (size_t i = 0; i < std::min(indexes.size(), windowTypes.size()); ++i) {
        const auto windowType = static_cast<ModalWindowTypes>(windowTypes[i]);
        if (platform::IsDefined(windowType)) nextHintIndexesToShow_[windowType] = std::max(indexes[i], 0);
    }
}

IHintsHintsData HintsImpl::GetNextHintData(ModalWindowTypes windowType) {
    if (windowType == ModalWindowTypes::MainMenu) {
        // On level 1 the main menu shows no hints at all, and its position doesn't move.
        if (!game_.HasReachedLevel(2)) return IHintsHintsData::None();
        if (platform::World::Now().Chance().Value() <= ProbabilityHighPriority) {
            const IHintsHintsData urgent = GetAvailableRandomHighPriorityHint(windowType);
            // If no urgent hint is available, the menu falls through to the ordinary ones. An
            // urgent hint leaves the position unchanged.
            if (!urgent.IsNone()) return urgent;
        }
    }
    const List& own = ownHints_[windowType];
    const size_t count = own.size() + generalHints_.size();
    // A reference into the map, so advancing it below also updates what is saved. A window seen
    // for the first time starts at 0.
    int32_t& next = nextHintIndexesToShow_[windowType];
    // Tries each position at most once, so the loop ends even if no hint is available.
    for (size_t attempt = 0; attempt < count; ++attempt) {
        if (static_cast<size_t>(next) >= count) next = 0;
        // Skipped hints advance the position too, and the next call goes on behind the hint
        // returned now. With 2 own and 3 general hints, the positions run from 0 to 4 and then
        // wrap to 0.
        const auto index = static_cast<size_t>(next++);
        // Positions from own.size() on exist only if there are general hints, so the % below never
        // divides by 0. With those 2 and 3 hints and a window type of value 4, positions 2, 3 and
        // 4 give the general hints 0, 1 and 2.
        if (index < own.size()) {
            // The button of this hint would usually lead to the window that shows it. So the hint is shown without a
            // button, but only if the player can follow its advice now.
            if (IHintsExtensions::IsCurrentlyAvailable(own[index].Action, game_, Windows::None))
                return {own[index].Text, IHintsHintActions::None};
            continue;
        }
        // Not every window should begin with the same general hint.
        const IHintsHintsData& hint = generalHints_[(index + static_cast<size_t>(windowType)) % generalHints_.size()];
        // A general hint that is also among the window's own was already offered there without a
        // button, so it is skipped here.
        const bool isOwn = std::ranges::find(own, TextOf(hint), &TextOf) != own.end();
        if (!isOwn && IHintsExtensions::IsCurrentlyAvailable(hint.Action, game_, windowType)) return hint;
    }
    return IHintsHintsData::None();
}

// Filters first and draws afterwards, so a single available hint is found for certain, and all
// available ones are drawn from the same list.
IHintsHintsData HintsImpl::GetAvailableRandomHighPriorityHint(ModalWindowTypes windowType) {
    List available;
    for (const IHintsHintsData& hint : highPriorityHints_)
        if (IHintsExtensions::IsCurrentlyAvailable(hint.Action, game_, windowType)) available.push_back(hint);
    if (available.empty()) return IHintsHintsData::None();
    return available[static_cast<size_t>(platform::World::Now().Chance().Below(static_cast<int>(available.size())))];
}

} // namespace kt7
