/*
 * Drives the main menu: its tiles, the signs on locked tiles and the badges with things that wait
 * for the player. The table Tiles describes each tile, and Configure makes one operation per
 * entry, in the same order, so that ShowTiles can match them by index. The badges follow polled
 * counts and observable values of the game, while Refresh updates the permissions, locks and skill
 * points when the level changes or the window is on top again. Configure can run repeatedly: it
 * drops the old operations and counts, and removes a listener before adding it.
 */
#include "ui/windows/menu/ModalWindowMainMenuUI.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IUIManager.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/engine/IEngineManager.h"
#include "core/persistence/SaveResults.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "game/core/GameCloudBackups.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameSaver.h"
#include "game/hints/GameCounts.h"
#include "game/modes/GameReal.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>
#include <limits>
#include <span>

namespace kt7 {

namespace {

using View = ModalWindowMainMenuUI;

bool Always(GameBase&) { return true; }
bool HasHabitats(GameBase& game) {
    return GameCounts::CanAddHabitat(game.Habitats()) || GameCounts::CanBuyAlwaysAddedHabitats(game.Habitats());
}
// One of the three abilities is enough to open the lab. They match the features in Experiments,
// which determine the level on its sign.
bool HasLab(GameBase& game) {
    GameBase::PermissionsBaseImpl& permissions = game.Permissions();
    const auto has = [](PermissionResults result) { return PermissionResultExtensions::Has(result); };
    return has(permissions.CanPlaceStickersOnCreatures()) || has(permissions.CanRecolorCreatures()) ||
           has(permissions.CanXBreedAtAll());
}
bool HasStorage(GameBase& game) { return game.Storages().Count() > 0; }

// One entry per tile, with pointers to members so that the constant table works for any instance
// of the window. CanOpen decides whether the tile can be used; Lock and OpenedBy only control the
// locked icon and the sign.
struct TileRow {
    View::Tile View::*Button;
    IconTypesV2 Icon;
    std::shared_ptr<const IString> (ILidManager::*Name)();
    bool (*CanOpen)(GameBase&);
    void (*Open)(IUIManager&);
    // An entry with a Lock also needs features in OpenedBy. With an empty span, LevelOf would keep
    // the largest int as the level.
    View::Lock View::*Lock = nullptr;                // only for tiles that are locked at first
    std::span<const ILogicSkillTypes> OpenedBy = {}; // features; the one with the lowest level unlocks the tile
};
// The spans in Tiles only point to these arrays, so the arrays must have static lifetime.
constexpr ILogicSkillTypes Dives[] = {ILogicSkillTypes::FeatureShallowHabitats, ILogicSkillTypes::FeatureDeepHabitats};
constexpr ILogicSkillTypes Experiments[] = {ILogicSkillTypes::FeatureXBreedAtAll,
                                            ILogicSkillTypes::FeatureRecolorCreatures,
                                            ILogicSkillTypes::FeaturePlaceStickersOnCreatures};
// clang-format off
constexpr TileRow Tiles[] = {
    {&View::ButtonAquariums, IconTypesV2::Aquarium, &ILidManager::Aquariums, Always, [](IUIManager& to) { to.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); }},
    {&View::ButtonNursery, IconTypesV2::Nursery, &ILidManager::Nurseries, Always, [](IUIManager& to) { to.ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew(); }},
    {&View::ButtonHabitats, IconTypesV2::Habitats, &ILidManager::Habitats, HasHabitats, [](IUIManager& to) { to.ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew(nullptr, {}); }, &View::HabitatsOpenAt, Dives},
    {&View::ButtonLab, IconTypesV2::Lab, &ILidManager::Lab, HasLab, [](IUIManager& to) { to.ShowLab(); }, &View::LabOpensAt, Experiments},
    {&View::ButtonMissions, IconTypesV2::Missions, &ILidManager::Missions, Always, [](IUIManager& to) { to.ShowMissionsByClosingAllAboveOrCreatingNew({}); }},
    {&View::ButtonSkills, IconTypesV2::Skills, &ILidManager::Skills, Always, [](IUIManager& to) { to.ShowDetailedSkillOverview({}); }},
    {&View::ButtonAchievements, IconTypesV2::Achievements, &ILidManager::Achievements, Always, [](IUIManager& to) { to.ShowAchievements(); }},
    {&View::ButtonStorage, IconTypesV2::Storage, &ILidManager::Storage, HasStorage, [](IUIManager& to) { to.ShowItemsInStorage(nullptr); }},
    {&View::ButtonShop, IconTypesV2::Shop, &ILidManager::ShopIAP, Always, [](IUIManager& to) { to.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); }},
    {&View::ButtonNeighbors, IconTypesV2::Neighbours, &ILidManager::Neighbors, Always, [](IUIManager& to) { to.ShowSocial(); }},
    {&View::ButtonSettings, IconTypesV2::Settings, &ILidManager::Settings, Always, [](IUIManager& to) { to.ShowSettings({}); }},
};
// clang-format on

// Returns the level that unlocks the tile, or 0 if it is unlocked.
int LevelOf(const TileRow& tile, GameBase& game) {
    // Tiles without a sign, and games for which AsReal() gives null, count as unlocked.
    GameReal* const career = tile.Lock ? game.AsReal() : nullptr;
    if (!career) return 0;
    // Starts at the largest int so that the first feature replaces it. If the features needed
    // levels 12 and 20, the result would be 12 for a player at level 5, and 0 from level 12 on.
    int level = std::numeric_limits<int>::max();
    for (const ILogicSkillTypes feature : tile.OpenedBy)
        level = std::min(level, career->Skills().GetSkill(feature)->GameLevelRequired());
    return game.HasReachedLevel(level) ? 0 : level;
}

} // namespace

void ModalWindowMainMenuUI::Describe(platform::Fields<ModalWindowMainMenuUI>& fields) {
    fields("Commons", &View::Commons);
    fields("ButtonAquariums", &View::ButtonAquariums);
    fields("ButtonMissions", &View::ButtonMissions);
    fields("ButtonHabitats", &View::ButtonHabitats);
    fields("ButtonNursery", &View::ButtonNursery);
    fields("ButtonLab", &View::ButtonLab);
    fields("ButtonShop", &View::ButtonShop);
    fields("ButtonAchievements", &View::ButtonAchievements);
    fields("ButtonSkills", &View::ButtonSkills);
    fields("ButtonStorage", &View::ButtonStorage);
    fields("ButtonNeighbors", &View::ButtonNeighbors);
    fields("ButtonSettings", &View::ButtonSettings);
    fields("ExtendedImageAndTextSkillPoints", &View::ExtendedImageAndTextSkillPoints);
    fields("TextFeedingOtWaterChangeInAquariums", &View::TextFeedingOtWaterChangeInAquariums);
    fields("TextJuvenilesInNurseries", &View::TextJuvenilesInNurseries);
    fields("TextMissionsClaimable", &View::TextMissionsClaimable);
    fields("TextAchievementsClaimable", &View::TextAchievementsClaimable);
    fields("TextShopSales", &View::TextShopSales);
    fields("TextTanksAreEmpty", &View::TextTanksAreEmpty);
    fields("HabitatsOpenAt", &View::HabitatsOpenAt);
    fields("LabOpensAt", &View::LabOpensAt);
}

void ModalWindowMainMenuUI::Configure() {
    const IUIContext& ui = *UIContext();
    GameBase& game = *Given().Game;
    ui.AnalyticsManager()->DetermineUserIdAndProperties(game);
    IIAPManager* const store = game.GameContext().IAPManager();
    // Without a store or a discount the hint is cleared. This happens before ShowSales is attached
    // below, so the badge does not start from an outdated hint.
    if (!store || !store->HasAnyDiscountedConsumablesOrNonConsumables(true, true))
        ui.SessionManager()->VariousLogic().SetShowSalesHint(false);

    Commons->Configure(WindowType(), Closer());
    // ShowTiles reads operations_[i] for each entry of Tiles, so the vector must be filled
    // completely, and in table order, before it is called.
    operations_.clear();
    for (const TileRow& tile : Tiles)
        operations_.push_back(std::make_shared<OperationWithMethodAndPermission<>>(
            Fn(this, [open = tile.Open, &to = *ui.UIManager()] { open(to); }),
            Fn([can = tile.CanOpen, &game] { return can(game); })));
    ShowTiles();

    // Dropping the old counts keeps a second run from piling up polled values next to the new
    // ones.
    counts_.clear();
    Count(TextFeedingOtWaterChangeInAquariums,
          [](GameBase& of) { return GameCounts::FeedingOrWaterChangeNeeded(of, true, true); });
    Count(TextJuvenilesInNurseries, [](GameBase& of) { return GameCounts::CreaturesInNurseries(of).AmountJuvenile; });
    Count(TextMissionsClaimable, &GameCounts::MissionsClaimable);
    Count(TextAchievementsClaimable, &GameCounts::AchievementsClaimable);
    // The weak pointer keeps the polling from extending the life of the game. Once the game is
    // gone, the answer is false.
    tanksAreEmpty_ = Polled<bool>(Fn([of = std::weak_ptr<GameBase>(Given().Game)] {
                                      const auto held = of.lock();
                                      return held && GameCounts::IsBeginnerWithoutFish(*held);
                                  }),
                                  ui.ObservableObjectContext());
    const auto follow = [](auto& value, const Action<>& show) {
        // Bind gives the same action for the same method and object, so a listener left from an
        // earlier run is removed here and the method is not called twice per change.
        value.Unlisten(show);
        value.Listen(show, true);
    };
    // tanksAreEmpty_ has to be assigned before this, because ShowEmptyTanks dereferences it. The
    // same method also follows the tutorial, since its result depends on both.
    follow(*tanksAreEmpty_, Bind<&View::ShowEmptyTanks>(this));
    if (ITutorialManager* const tutorial = ui.TutorialManager())
        follow(tutorial->IsTutorialShownObservable(), Bind<&View::ShowEmptyTanks>(this));
    follow(game.Funds().SkillPoints(), Bind<&View::ShowSkillPoints>(this));
    follow(*ui.SessionManager()->VariousLogic().ShowSalesHint(), Bind<&View::ShowSales>(this));
    // A new level can unlock tiles, so it triggers the full Refresh.
    follow(game.GamePoints().Level(), Bind<&View::Refresh>(this));
}

// A locked tile has a sign with the level that unlocks it.
void ModalWindowMainMenuUI::ShowTiles() {
    const IUIContext& ui = *UIContext();
    // Set again below if at least one tile is still locked.
    isLocked_ = false;
    for (size_t i = 0; i < std::size(Tiles); ++i) {
        const TileRow& tile = Tiles[i];
        // A level of 8 gives the locked icon and a sign with an 8; a level of 0 gives the tile's
        // own icon and hides the sign. The operation is the same in both cases, so whether the
        // tile opens still depends on CanOpen.
        const int level = LevelOf(tile, *Given().Game);
        (this->*tile.Button)
            ->Reconfigure(ButtonReplacementV2Callbacks(ui, level > 0 ? IconTypesV2::Locked : tile.Icon,
                                                       (Texts().*tile.Name)(),
                                                       operations_[i]->AsButtonEncapsulationV2Callbacks(ui)));
        if (!tile.Lock) continue;
        platform::SceneObject& sign = *(this->*tile.Lock);
        sign.SetActive(level > 0);
        if (level == 0) continue;
        sign.GetInChildren<TextReplacementV2>()->Reconfigure(Texts().GetIntAsIString(level));
        const Text why =
            Texts().GetLocalizedString("error.opensatlevel", {Texts().GetIntegerAsFormattingParameter(level)});
        // A tap on the sign shows a toast that names the level. The text is built now and copied
        // into the callback.
        sign.GetInChildren<ButtonReplacementV2>()->Reconfigure(ButtonReplacementV2Callbacks(
            {Fn(this, [why, &toasts = *ui.ToastManager()] { static_cast<void>(toasts.ShowToast(why)); }), true}));
        isLocked_ = true;
    }
}

// The window can only be closed if there is a container to return to.
void ModalWindowMainMenuUI::Refresh() {
    // CanOpen is evaluated from the current state of the game, so the operations have to be told
    // to ask again.
    for (const Operation& operation : operations_) operation->Recalculate();
    // The flag still describes the previous drawing. When the last lock falls, the tiles are drawn
    // once more to remove the sign, and later calls skip this work.
    if (isLocked_) ShowTiles();
    ShowSkillPoints();
    Commons->ButtonClose->SetEnabled(Given().Game->ContainerWorkingOn().Get() != nullptr);
}

// Attaches a badge to a number that is polled from the game: 3 shows the badge with a 3, and 0
// hides it. The function must be a plain function or a lambda without captures, because it is
// passed as a pointer.
void ModalWindowMainMenuUI::Count(Badge& badge, int (*count)(GameBase&)) {
    // As above, the weak pointer does not keep the game alive; a lost game counts as 0.
    const auto amount = Polled<int>(Fn([game = std::weak_ptr<GameBase>(Given().Game), count] {
                                        const auto held = game.lock();
                                        return held ? count(*held) : 0;
                                    }),
                                    UIContext()->ObservableObjectContext());
    // The window holds the polled value here, since the local pointer ends with this method.
    counts_.push_back(amount);
    amount->Listen(
        Action<int>(Fn(
            this, [this, badge](const int& waits) { badge->SetEnabled(waits > 0, Texts().GetIntAsIString(waits)); })),
        true);
}

void ModalWindowMainMenuUI::ShowSkillPoints() {
    const BigInt points = Given().Game->Funds().SkillPoints().Get();
    ExtendedImageAndTextSkillPoints->Reconfigure(IconTypesV2::SkillColored, Texts().GetBigIntegerAsIString(points));
    // The number shows the points, but what makes it visible is whether a skill can be learned. A
    // player with 5 points and nothing to learn does not see it.
    ExtendedImageAndTextSkillPoints->SetEnabled(GameCounts::SkillsLearnable(*Given().Game) > 0);
}

void ModalWindowMainMenuUI::ShowSales() {
    TextShopSales->SetEnabled(UIContext()->SessionManager()->VariousLogic().ShowSalesHint()->Get(),
                              Texts().SalesHint());
}

// Shows the badge that tells a beginner without fish where to get some.
void ModalWindowMainMenuUI::ShowEmptyTanks() {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // Without a tutorial manager the player counts as taught. Otherwise no tutorial may be on the
    // screen and MissionsAvailable must be finished, so that the badge does not compete with the
    // tutorial.
    const bool isTaught =
        !tutorial || (!tutorial->IsTutorialShown() && tutorial->IsFinished(TutorialTypes::MissionsAvailable));
    // The badge and the highlight of the aquarium tile share this value, so they appear and vanish
    // together.
    const bool calls = isTaught && tanksAreEmpty_->Get();
    TextTanksAreEmpty->SetEnabled(calls, Texts().GetLocalizedString("window.mainmenu.emptytank"));
    ButtonAquariums->SetHighlighted(calls);
}

void ModalWindowMainMenuUI::OnFullyShown() {
    Given().Game->CloudBackups().ShowNetworkAutoBackupFailedMessageIfNeeded(*UIContext(), true);
}
// What was done in the window above may have changed the permissions, the skill points or the
// current container, and the operations do not notice this by themselves.
void ModalWindowMainMenuUI::OnTopmostAgain() { Refresh(); }

// Asks whether to quit. The usual question promises that the game is saved; if it can't be, quitting asks another one.
BackKeyHandlerResults ModalWindowMainMenuUI::OnBackKeyPressed() {
    GameBase& game = *Given().Game;
    // Saving comes first, so that the failure flag is read after this attempt. The usual question
    // appears only if the save was not cancelled and the flag is not set; in both other cases
    // QuitApp is called and the key counts as handled.
    const bool isTooEarly = game.SaveLocally().Value() == SaveResults::OkayCancelled;
    if (!isTooEarly && !game.Saver().Fails().Get()) return UIContext()->OnBackKeyPressedInMainMenu();
    game.GameContext().EngineManager()->QuitApp();
    return BackKeyHandlerResults::Handled;
}

} // namespace kt7
