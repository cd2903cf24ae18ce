/*
 * Links the action of a hint to a condition on the game and to a call on the UI manager. Both are
 * columns of the constant table Rows: IsCurrentlyAvailable finds the action's row, compares its
 * window with the current one and asks the condition, while ExecuteAction finds the same row and
 * runs its call. The code keeps no state, so the answer can change between showing a hint and
 * tapping its button. A new action needs a row, since without one it counts as available and does
 * nothing.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/windows/IUIManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/core/GameContextImpl.h"
#include "game/hints/GameCounts.h"
#include "game/hints/HintsImpl.h"
#include "game/modes/GameReal.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"

// The actions of hints: what a tap on a hint's button does, and when the action is available
namespace kt7 {

namespace {

using Actions = IHintsHintActions;
using Windows = ModalWindowTypes;
using Skill = ILogicSkillTypes;

// The hint about larger fish appears from this level on.
constexpr int LevelOfLargerFish = 5;

// Returns the skill if the player's level is high enough for it. Otherwise, and in a sandbox game, returns null.
template <Skill Type>
SkillBase* UnlockedSkill(GameBase& game) {
    GameReal* const real = game.AsReal();
    SkillBase* const skill = real ? real->Skills().GetSkill(Type) : nullptr;
    return skill && !skill->IsLevelLocked() ? skill : nullptr;
}
// Stays true once the player has bought the skill, so it suits hints about using a feature. The
// skill is a template argument because the table holds plain function pointers, which can't carry
// a value.
template <Skill Type>
bool Feature(GameBase& game) {
    return UnlockedSkill<Type>(game) != nullptr;
}
// For hints that advertise a skill: true from the level that unlocks it until it is fully
// activated. A skill that is only partly activated is still offered.
template <Skill Type>
bool Offer(GameBase& game) {
    SkillBase* const skill = UnlockedSkill<Type>(game);
    return skill && !skill->GetIsActivatedFully();
}
// The counterpart of Offer: for an unlocked skill exactly one of the two is true, for a locked one
// neither is. It suits hints that explain what a finished skill allows.
template <Skill Type>
bool Activated(GameBase& game) {
    SkillBase* const skill = UnlockedSkill<Type>(game);
    return skill && skill->GetIsActivatedFully();
}

bool Always(GameBase&) { return true; }
// Switches an action off while keeping its row. Deleting the row would have the opposite effect,
// because an action without a row counts as available.
bool Never(GameBase&) { return false; }
// The level alone isn't enough: in a sandbox game AsReal returns null and the hint stays away.
bool LargerFish(GameBase& game) { return game.AsReal() && game.HasReachedLevel(LevelOfLargerFish); }
bool GalleryTank(GameBase& game) { return !game.GalleryAquariums().ComputeAvailableAquariums().empty(); }
// Also true while the player is merely short of money, so the hint can appear before the habitat
// is affordable.
bool DeepHabitats(GameBase& game) { return GameCounts::CanAddHabitat(game.Habitats()); }
// Needs only a dive site whose level the player has reached, so it stays true after the site is
// unlocked. LockedHabitats turns false once no such site is left to unlock.
bool ShallowHabitats(GameBase& game) { return GameCounts::CanBuyAlwaysAddedHabitats(game.Habitats()); }
bool LockedHabitats(GameBase& game) { return GameCounts::CanUnlockHabitat(game.Habitats()); }
bool YoungInNurseries(GameBase& game) { return GameCounts::CreaturesInNurseries(game).AmountJuvenile > 0; }
// Hunger and DirtyWater share one counting function and set one flag each. An aquarium that is
// hungry and dirty therefore makes both hints available, but one that is only dirty never triggers
// the hint about feeding.
bool Hunger(GameBase& game) { return GameCounts::FeedingOrWaterChangeNeeded(game, true, false) > 0; }
bool DirtyWater(GameBase& game) { return GameCounts::FeedingOrWaterChangeNeeded(game, false, true) > 0; }
bool Achievements(GameBase& game) { return GameCounts::AchievementsClaimable(game) > 0; }
bool Store(GameBase& game) {
    // The manager can be null, which counts as having no store. Hints that lead to a purchase then
    // stay hidden instead of opening a shop that can't sell.
    IIAPManager* const purchases = game.GameContext().IAPManager();
    return purchases && purchases->HasStore();
}
bool Backend(GameBase& game) {
    // As with purchases, a missing manager counts as no backend, which hides the hints about other
    // players.
    ICloudStoreManager* const cloud = game.GameContext().CloudStoreManager();
    return cloud && cloud->HasBackend();
}
bool Dailies(GameBase& game) { return GameCounts::MissionsClaimable(game) > 0; }
bool Sale(GameBase& game) {
    IIAPManager* const purchases = game.GameContext().IAPManager();
    return purchases && purchases->HasAnyDiscountedConsumablesOrNonConsumables(true, true);
}
// Beginners get the hint to sell fish when about half of their creatures or more are adults.
bool GrownCreatures(GameBase& game) {
    // Ends the hint at level 5, so it covers the levels up to 4. There is no check for a real game
    // here, unlike in LargerFish.
    if (game.HasReachedLevel(5)) return false;
    const MaturityStatesAmounts amounts = GameCounts::CreaturesInAquariums(game);
    // With 10 creatures, 5 adults are enough. The first test is needed for empty aquariums, where
    // 0 >= 0 would otherwise make the hint available with nothing to sell.
    return amounts.AmountAdult > 0 && amounts.AmountAdult >= amounts.AmountAny / 2;
}

// Turns a skill known at compile time into a function with the signature of Row::Execute. The
// skill shown should be the one that the row's condition tests, and nothing but the table keeps
// the two together.
template <Skill Type>
void ShowSkill(IUIManager& ui) {
    ui.ShowDetailedSkillOverview(Type);
}
// Shared by the hints about feeding, water and selling: they differ in their conditions, not in
// where they lead.
void ShowAquariums(IUIManager& ui) { ui.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); }
// The type selects which habitats the overview shows. The null argument means that no particular
// habitat is passed along.
template <ILogicHabitatPrototypeHabitatAbstractedTypes Type>
void ShowHabitats(IUIManager& ui) {
    ui.ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, Type);
}
template <ModalWindowMissionsUITabs Tab>
void ShowMissions(IUIManager& ui) {
    ui.ShowMissionsByClosingAllAboveOrCreatingNew(Tab);
}
// For hints that are pure advice. Their rows exist for the condition alone, and a pointer to this
// function spares ExecuteAction a null check.
void Nothing(IUIManager&) {}

// One action with all that is known about it. The row must be a compile-time constant, so both
// behaviours are function pointers; the lambdas in the table convert to them only as long as they
// capture nothing.
struct Row {
    Actions Action;
    // None means that no window rules the action out. Several actions may name the same window: in
    // DetailedSkillList, for example, the hints that open a skill are all unavailable.
    Windows Elsewhere; // the window that the action opens; the action isn't available there
    // Asked anew at each check and never null, as IsCurrentlyAvailable calls it without testing.
    bool (*IsAvailable)(GameBase& game);
    // Gets only the UI manager, so it can't check the condition again. It must cope with a game
    // that has changed since the hint was chosen.
    void (*Execute)(IUIManager& ui);
};

using HabitatKinds = ILogicHabitatPrototypeHabitatAbstractedTypes;
using Tabs = ModalWindowMissionsUITabs;
// clang-format off
constexpr Row Rows[] = {
    {Actions::OpenDeepHabitats,              Windows::DetailedHabitatList,  &DeepHabitats,                                   &ShowHabitats<HabitatKinds::CanBeBought>},
    {Actions::OpenMainMissions,              Windows::Missions,             &Always,                                         &ShowMissions<Tabs::Main>},
    {Actions::OpenBubblesBank,               Windows::None,                 &Store,                                          [](IUIManager& ui) { ui.ShowBubblesBankIfNotOpen(); }},
    {Actions::OpenSkillDiveFaster,           Windows::DetailedSkillList,    &Offer<Skill::DiverTurboDive>,                   &ShowSkill<Skill::DiverTurboDive>},
    {Actions::ShowShopFeederCleaner,         Windows::None,                 &Never,                                          [](IUIManager& ui) { ui.ShowShopFeederOrCleanerByClosingAllAboveOrCreatingNew(); }},
    {Actions::OpenDiscoveryMissions,         Windows::Missions,             &Feature<Skill::FeatureDiscoveries>,             &ShowMissions<Tabs::Discovery>},
    {Actions::OpenPersonalize,               Windows::PersonalizeCreature,  &Feature<Skill::FeaturePlaceStickersOnCreatures>,[](IUIManager& ui) { ui.ShowPersonalizeCreature(nullptr, nullptr); }},
    {Actions::OpenRecolor,                   Windows::RecolorCreature,      &Feature<Skill::FeatureRecolorCreatures>,        [](IUIManager& ui) { ui.ShowRecolorCreature(nullptr, nullptr); }},
    {Actions::OpenBreedLab,                  Windows::BreedLab,             &Feature<Skill::FeatureXBreedAtAll>,             [](IUIManager& ui) { ui.ShowBreedLab(); }},
    {Actions::OpenSkillLargerTank,           Windows::DetailedSkillList,    &Offer<Skill::AquaristLargerTanks>,              &ShowSkill<Skill::AquaristLargerTanks>},
    {Actions::OpenSkillOwnBackgrounds,       Windows::DetailedSkillList,    &Offer<Skill::AquaristWallpaper>,                &ShowSkill<Skill::AquaristWallpaper>},
    {Actions::OpenSkillBetterFood,           Windows::DetailedSkillList,    &Offer<Skill::AquaristBetterFood>,               &ShowSkill<Skill::AquaristBetterFood>},
    {Actions::OpenSkillAllWaterHybrids,      Windows::DetailedSkillList,    &Activated<Skill::ScientistBrackishXBreed>,      &ShowSkill<Skill::ScientistBrackishXBreed>},
    {Actions::OpenStorage,                   Windows::ItemsInStorage,       &Always,                                         [](IUIManager& ui) { ui.ShowItemsInStorage(nullptr); }},
    {Actions::OpenShallowHabitats,           Windows::DetailedHabitatList,  &ShallowHabitats,                                &ShowHabitats<HabitatKinds::AddedAutomatically>},
    {Actions::UnlockShallowHabitats,         Windows::DetailedHabitatList,  &LockedHabitats,                                 &ShowHabitats<HabitatKinds::AddedAutomatically>},
    {Actions::OpenNeighbors,                 Windows::Social,               &Backend,                                        [](IUIManager& ui) { ui.ShowSocial(); }},
    {Actions::ShowRandomAquarium,            Windows::None,                 &Backend,                                        [](IUIManager& ui) { ui.ViewRandomAquarium(); }},
    {Actions::ShowShopLevelUp,               Windows::None,                 &Store,                                          [](IUIManager& ui) { ui.ShowSimpleShop({Currencies::LevelInternalOnly, 1}); }},
    {Actions::ShowExchange,                  Windows::None,                 &Always,                                         [](IUIManager& ui) { ui.ShowExchange(); }},
    {Actions::ShowSettings,                  Windows::Settings,             &Always,                                         [](IUIManager& ui) { ui.ShowSettings(std::nullopt); }},
    {Actions::ShowSettingsConfirmations,     Windows::Settings,             &Always,                                         [](IUIManager& ui) { ui.ShowSettings(ModalWindowSettingsUITabs::UI); }},
    {Actions::ShowSettingsGfx,               Windows::Settings,             &Always,                                         [](IUIManager& ui) { ui.ShowSettings(ModalWindowSettingsUITabs::Gfx); }},
    {Actions::NoActionLargerCreaturesOnly,   Windows::None,                 &LargerFish,                                     &Nothing},
    {Actions::NoActionHasGalleryTank,        Windows::None,                 &GalleryTank,                                    &Nothing},
    {Actions::OpenSkillLargerJellyTanks,     Windows::DetailedSkillList,    &Offer<Skill::AquaristLargerTanksRound>,         &ShowSkill<Skill::AquaristLargerTanksRound>},
    {Actions::OpenSkillJellyTanks,           Windows::DetailedSkillList,    &Feature<Skill::FeatureJellywater>,              &ShowSkill<Skill::FeatureJellywater>},
    {Actions::OpenSkillRecolorGravel,        Windows::DetailedSkillList,    &Offer<Skill::AquaristGravelPaint>,              &ShowSkill<Skill::AquaristGravelPaint>},
    {Actions::ShowNurseries,                 Windows::DetailedAquariumList, &YoungInNurseries,                               [](IUIManager& ui) { ui.ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew(); }},
    {Actions::ShowAquariumsDueToFeeding,     Windows::DetailedAquariumList, &Hunger,                                         &ShowAquariums},
    {Actions::ShowAquariumsDueToWaterChange, Windows::DetailedAquariumList, &DirtyWater,                                     &ShowAquariums},
    {Actions::ShowAchievementsClaimable,     Windows::MissionsAchievements, &Achievements,                                   [](IUIManager& ui) { ui.ShowAchievements(); }},
    {Actions::ShowMissionsClaimable,         Windows::Missions,             &Dailies,                                        &ShowMissions<Tabs::Daily>},
    {Actions::ShowShopSale,                  Windows::Shop,                 &Sale,                                           [](IUIManager& ui) { ui.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); }},
    {Actions::ShowAquariumsDueToMakeProfit,  Windows::DetailedAquariumList, &GrownCreatures,                                 &ShowAquariums},
};
// clang-format on

const Row* Find(Actions action) {
    // The first match wins, so a second row for the same action would have no effect. The order of
    // the rows doesn't matter otherwise.
    for (const Row& row : Rows)
        if (row.Action == action) return &row;
    return nullptr;
}

} // namespace

bool IHintsExtensions::IsCurrentlyAvailable(IHintsHintActions action, GameBase& game, ModalWindowTypes currentWindow) {
    const Row* const row = Find(action);
    // IHintsHintActions::None has no row, and this is what keeps hints without a button available
    // everywhere.
    if (!row) return true;
    // The test for None comes first because callers may pass None as the current window, meaning
    // no window at all. Without it, a row with None would compare equal to that and be refused.
    // For example, OpenStorage is refused in ItemsInStorage, but with None as the current window
    // only its condition counts. The condition runs last, so a refused window saves the walk
    // through the game.
    return (row->Elsewhere == Windows::None || row->Elsewhere != currentWindow) && row->IsAvailable(game);
}
void IHintsExtensions::ExecuteAction(IHintsHintActions action, const IUIContext& uiContext) {
    const Row* const row = Find(action);
    // Does nothing if the action has no row or the context has no UI manager. Availability isn't
    // checked here; callers that care must ask IsCurrentlyAvailable first.
    if (IUIManager* const ui = uiContext.UIManager(); row && ui) row->Execute(*ui);
}

} // namespace kt7
