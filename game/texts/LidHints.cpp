/*
 * Provides the hints that the game can show, each a localised text and, for the general ones, an
 * action that goes with it. Fixed tables of keys are turned into texts on the first request and
 * then kept in the LidManager, so later calls return references to the same lists. The general and
 * high-priority hints go through Make, the hints for single topics through HintTexts.
 */
#include "game/texts/LidManager.h"

namespace kt7 {

using Text = ILidManager::Text;

namespace {

using Actions = IHintsHintActions;

// One row of the table below. The order of the rows matters, because highPriority is simply the
// last six of them, from "hints.general.49.juvenilesnurseries" to
// "hints.general.55.aquariumsmakeprofit". A new row at the end would push the first of these out,
// so an ordinary hint belongs further up, and a new urgent one needs a larger count.
struct Hint {
    // A view is enough, as the keys are string literals and live as long as the program. The
    // numbers in them have gaps and aren't evaluated here.
    std::string_view Lid;
    Actions Action;
};

// clang-format off
constexpr Hint general[] = {
    {"hints.general.1.habitatsfordiamonds", Actions::UnlockShallowHabitats},
    {"hints.general.3.bubblesbank", Actions::OpenBubblesBank},
    {"hints.general.4.divefaster", Actions::OpenSkillDiveFaster},
    {"hints.general.5.habitatsfordiamonds2", Actions::UnlockShallowHabitats},
    {"hints.general.7.discoveryhard", Actions::OpenDiscoveryMissions},
    {"hints.general.8", Actions::None},
    {"hints.general.9.missions", Actions::OpenMainMissions},
    {"hints.general.10", Actions::None},
    {"hints.general.11.personalize", Actions::OpenPersonalize},
    {"hints.general.12.recolor", Actions::OpenRecolor},
    {"hints.general.13.crossbreed", Actions::OpenBreedLab},
    {"hints.general.14.biggertanks", Actions::OpenSkillLargerTank},
    {"hints.general.15", Actions::None},
    {"hints.general.16.ownbackgrounds", Actions::OpenSkillOwnBackgrounds},
    {"hints.general.17.feedinterval", Actions::OpenSkillBetterFood},
    {"hints.general.18", Actions::None},
    {"hints.general.19", Actions::None},
    {"hints.general.20", Actions::None},
    {"hints.general.21.storage", Actions::OpenStorage},
    {"hints.general.22.catchinhabitats", Actions::OpenShallowHabitats},
    {"hints.general.23", Actions::OpenShallowHabitats},
    {"hints.general.24", Actions::None},
    {"hints.general.25", Actions::NoActionLargerCreaturesOnly},
    {"hints.general.26", Actions::NoActionLargerCreaturesOnly},
    {"hints.general.27", Actions::None},
    {"hints.general.28.allwaterhybrids", Actions::OpenSkillAllWaterHybrids},
    {"hints.general.29", Actions::OpenDeepHabitats},
    {"hints.general.30", Actions::OpenShallowHabitats},
    {"hints.general.31.prehistoric", Actions::OpenDeepHabitats},
    {"hints.general.32.neighbours", Actions::OpenNeighbors},
    {"hints.general.33.randomaquarium", Actions::ShowRandomAquarium},
    {"hints.general.34.levelupbyiap", Actions::ShowShopLevelUp},
    {"hints.general.35.exchange", Actions::ShowExchange},
    {"hints.general.36.adjustgfxsettings", Actions::ShowSettingsGfx},
    {"hints.general.37.confirmations", Actions::ShowSettingsConfirmations},
    {"hints.general.38", Actions::None},
    {"hints.general.39", Actions::None},
    {"hints.general.40.devicetoohot", Actions::ShowSettingsGfx},
    {"hints.general.41.deviceenergy", Actions::ShowSettingsGfx},
    {"hints.general.42", Actions::None},
    {"hints.general.43", Actions::None},
    {"hints.general.44", Actions::NoActionHasGalleryTank},
    {"hints.general.45.sharepublishcode", Actions::OpenNeighbors},
    {"hints.general.46.biggerjellytanks", Actions::OpenSkillLargerJellyTanks},
    {"hints.general.47.jellytanks", Actions::OpenSkillJellyTanks},
    {"hints.general.48.recolorgravel", Actions::OpenSkillRecolorGravel},
    {"hints.general.49.juvenilesnurseries", Actions::ShowNurseries},
    {"hints.general.51.aquariumsfeeding", Actions::ShowAquariumsDueToFeeding},
    {"hints.general.52.achievementsclaimable", Actions::ShowAchievementsClaimable},
    {"hints.general.53.missionsclaimable", Actions::ShowMissionsClaimable},
    {"hints.general.54.saleiap", Actions::ShowShopSale},
    {"hints.general.55.aquariumsmakeprofit", Actions::ShowAquariumsDueToMakeProfit},
};
// clang-format on
constexpr auto highPriority = std::span(general).last<6>(); // what the player can do right now

// Keeps the order of the rows, so an index into the result matches the index in the given span.
std::vector<IHintsHintsData> Make(ILidManager& texts, std::span<const Hint> hints) {
    std::vector<IHintsHintsData> made;
    for (const Hint& hint : hints) made.push_back({texts.GetLocalizedString(hint.Lid), hint.Action});
    return made;
}

} // namespace

// An empty list means that it wasn't built yet, which works because the table has rows. The result
// also contains the high-priority hints, since these are part of the same table.
const std::vector<IHintsHintsData>& LidManager::GetHintsGeneral() {
    if (hintsGeneral_.empty()) hintsGeneral_ = Make(*this, general);
    return hintsGeneral_;
}
// Cached apart from the general list, so its six entries are looked up a second time instead of
// being taken from there.
const std::vector<IHintsHintsData>& LidManager::GetHintsHighPriority() {
    if (hintsHighPriority_.empty()) hintsHighPriority_ = Make(*this, highPriority);
    return hintsHighPriority_;
}

// The first key also identifies the cached list, so lids must not be empty, and two lists must not
// start with the same key: the second one would get the texts of the first.
const std::vector<Text>& LidManager::HintTexts(std::initializer_list<std::string_view> lids) {
    std::vector<Text>& texts = hintTexts_[*lids.begin()];
    // Filled only once; afterwards the other keys in lids are ignored. The returned reference
    // belongs to the cache and not to lids, whose array ends with the caller's statement.
    if (texts.empty())
        for (const std::string_view lid : lids) texts.push_back(GetLocalizedString(lid));
    return texts;
}

// The only list here with two texts. It is cached under "hints.personalizecreature.1".
const std::vector<Text>& LidManager::GetHintsPersonalizeCreature() {
    return HintTexts({"hints.personalizecreature.1", "hints.personalizecreature.2"});
}
const std::vector<Text>& LidManager::GetHintsBuyGravel() { return HintTexts({"hints.buygravel.1"}); }
const std::vector<Text>& LidManager::GetHintsBuyBackground() { return HintTexts({"hints.buybackground.1"}); }
const std::vector<Text>& LidManager::GetHintsBuyLight() { return HintTexts({"hints.buylight.1"}); }
const std::vector<Text>& LidManager::GetHintsBuyScattered() { return HintTexts({"hints.buyscattered.1"}); }
const std::vector<Text>& LidManager::GetHintsBackups() { return HintTexts({"hints.backups.1"}); }
const std::vector<Text>& LidManager::GetHintsSelectDecorationPrototypeVariant() {
    return HintTexts({"hints.selectdecorationprototypevariant.1"});
}
// Its key differs from the one in the method above, so both lists have their own entry in the
// cache.
const std::vector<Text>& LidManager::GetHintsSelectDecorationPrototypeVariant1() {
    return HintTexts({"hints.selectdecorationprototypevariant.oneonly.1"});
}

} // namespace kt7
