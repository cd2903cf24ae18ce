/*
 * Holds the tests and actions of the tutorial's steps, as functions that reach the game and the UI
 * session through the TutorialPlay they get. Several tests also act: while their answer is false,
 * they buy fish, feed them or make them happier, so asking has effects, and how often it happens
 * matters. Automatic buying and feeding are paced by FramesShown and wait for a first success. The
 * functions keep no state between calls; the values they compare with, such as Creatures and
 * FreeTimeWarps, come from TutorialPlay.
 */
#include "ui/tutorial/TutorialActs.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/creatures/Food.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/Notifications.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/creatures/Creature.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/Decoration.h"
#include "game/modes/GameReal.h"
#include "game/placed/Backgrounds.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"

#include <algorithm>

namespace kt7 {

// None is the answer both for a step without a wanted kind and when there is no connection to the
// graphics.
Identifier TutorialPlay::WantedKind(TutorialTypes step, const IUIContext& ui) {
    IConnectionToGfx* const gfx = ui.ConnectionToGfx();
    if (gfx && step == TutorialTypes::Buy10Fish) return gfx->Interactions().CreaturePrototypeBuyFishIdentifier();
    if (gfx && step == TutorialTypes::UnlockBackground)
        return gfx->Interactions().BackgroundPrototypeUnlockBackgroundIdentifier();
    return Identifier::None;
}

namespace TutorialActs {

namespace {

using AquariumTypes = ILogicAquariumPrototypeAquariumTypes;
using DecoModes = IGfxDecorationGfxSelectionEditMode;
using BrushModes = IGfxScatteredGfxEditScatteredBrushModes;

IGameSessionManagerIUIData& Session(const TutorialPlay& play) { return play.UI.SessionManager()->UIData(); }

Aquarium* FirstTank(const TutorialPlay& play) {
    const auto& tanks = play.Game.Aquariums().TheItems();
    return play.Game.Aquariums().Count() > 0 ? tanks[0].get() : nullptr;
}

bool AreAllGrown(const TutorialPlay& play) {
    Aquarium* const tank = FirstTank(play);
    const MaturityStatesAmounts amounts =
        tank ? tank->GetCurrentCreatureMaturityStatesAmounts() : MaturityStatesAmounts();
    // An empty tank isn't grown: without the first test, 0 adults of 0 fish would count as all.
    return amounts.AmountAny > 0 && amounts.AmountAdult == amounts.AmountAny;
}

int FishNeeded(const TutorialPlay& play) {
    return play.UI.ConnectionToGfx()->Interactions().CreaturePrototypeBuyFishCount();
}

std::shared_ptr<CreaturePrototype> KindOfFish(const TutorialPlay& play) {
    return play.Game.Creatures().GetTheOnePrototype(TutorialPlay::WantedKind(TutorialTypes::Buy10Fish, play.UI));
}

bool SupportsMode(const TutorialPlay& play, DecoModes mode) {
    // The selection is held weakly; if nothing is selected or the decoration is gone, no mode is
    // supported.
    const std::shared_ptr<Decoration> decoration = Session(play).EditDecorationMode().Selection().Get().lock();
    return decoration && decoration->SupportSelectionEditMode(mode);
}

} // namespace

bool CanBuyTheFirstTank(const TutorialPlay& play) {
    return BuyResultExtensions::IsSuccess(CodeOf(play.Game.Aquariums().CanBuyPrototype(AquariumTypes::RectTutorial)));
}

bool HasTank(const TutorialPlay& play) { return play.Game.Aquariums().Count() > 0; }
bool HasNoTank(const TutorialPlay& play) { return !HasTank(play); }

// Also true where waiting would lead nowhere: without a tank, without a known kind, or when the
// next fish can't be bought. So true doesn't prove that the number is reached.
bool HasAllFish(const TutorialPlay& play) {
    Aquarium* const tank = play.Game.AquariumWorkingOn();
    const std::shared_ptr<CreaturePrototype> kind = KindOfFish(play);
    if (!tank || !kind || tank->Creatures().Count() >= FishNeeded(play)) return true;
    BuyCreatureEncapsulationImplCreaturePrototypeShop offer(kind, MaturityStates::Juvenile);
    if (!BuyResultExtensions::IsSuccess(offer.CanBuyFor(*tank))) return true;
    constexpr int FramesForOne = 6; // slow enough for the player to see the count go down
    // Helps only once the tank holds more than play.Creatures, then buys one fish on each sixth
    // frame. With play.Creatures at 0 and 10 needed, the first must come from elsewhere, and the
    // other 9 take about 54 frames. The last purchase still returns false; the next call sees the
    // full count.
    if (tank->Creatures().Count() > play.Creatures && play.FramesShown % FramesForOne == 0)
        offer.BuyForWithUIIntegration(*tank, play.UI);
    return false;
}

std::vector<std::shared_ptr<const IString>> FishToBuy(const TutorialStep& step, const TutorialPlay& play) {
    ILidManager& texts = *play.UI.LidManager();
    const Aquarium* const tank = play.Game.AquariumWorkingOn();
    const std::shared_ptr<CreaturePrototype> kind = KindOfFish(play);
    // Falls below zero if the tank holds more than needed, such as 10 - 12 = -2, so the text gets
    // at least 0.
    const int left = FishNeeded(play) - (tank ? const_cast<Aquarium*>(tank)->Creatures().Count() : 0);
    return {texts.GetLocalizedString(
                step.Says.Large, {texts.GetIntegerAsFormattingParameter(std::max(left, 0)),
                                  texts.GetIStringAsFormattingParameter(kind ? kind->GetFixedName(play.UI) : nullptr)}),
            texts.GetLocalizedString(step.Says.Small, {texts.GetIntegerAsFormattingParameter(FishNeeded(play))})};
}

bool IsFeeding(const TutorialPlay& play) { return Session(play).UIMode().Mode().Get() == GameUIModes::AquariumFeed; }

// Needs at least one fish, as an empty tank has no hungry ones either.
bool IsFull(const TutorialPlay& play) {
    Aquarium* const tank = FirstTank(play);
    return tank && tank->Creatures().Count() > 0 && !tank->HasCreaturesConsideredAsHungry();
}

bool HasFedAll(const TutorialPlay& play) {
    // Comes before the tests and on each call, so the feeding mode is requested again if the
    // player leaves it during the step.
    if (!IsFeeding(play)) Session(play).UIMode().Request(GameUIModes::AquariumFeed);
    Aquarium* const tank = play.Game.AquariumWorkingOn();
    if (!tank || !tank->HasCreaturesConsideredAsHungry()) return true;
    constexpr int FramesForOne = 24;
    const auto fish = tank->Creatures().ToArray();
    const auto hungry = std::ranges::find_if(fish, [](const auto& one) { return one->ConsideredAsHungry(); });
    // Waits until one fish isn't hungry: with 10 fish, 10 hungry ones get no help, while with 9
    // the first hungry one is fed on each 24th frame.
    const bool hasFedOne = tank->CreaturesConsideredAsHungry() < static_cast<int>(fish.size());
    if (hasFedOne && hungry != fish.end() && play.FramesShown % FramesForOne == 0)
        static_cast<void>((*hungry)->Feed(Food::Create(FoodFoodTypes::Level0)));
    return false;
}

std::vector<std::shared_ptr<const IString>> FishToFeed(const TutorialStep& step, const TutorialPlay& play) {
    ILidManager& texts = *play.UI.LidManager();
    Aquarium* const tank = play.Game.AquariumWorkingOn();
    const int hungry = tank ? tank->CreaturesConsideredAsHungry() : 0;
    return {texts.GetLocalizedString(step.Says.Large),
            texts.GetLocalizedString(step.Says.Small, {texts.GetIntegerAsFormattingParameter(hungry)})};
}

// Running out of free warps counts only while the time warp window is closed; grown fish count at
// once.
bool NeedsNoWarp(const TutorialPlay& play) {
    return AreAllGrown(play) || (play.Game.FreeTimeWarpsLeft().Get() <= 0 && HasLeftTheWarps(play));
}

// Always returns false, so HasWarped and HasSeenThemGrow can pass it on as "not yet". It tends
// each fish on every call, hungry or not, instead of at a pace as HasFedAll does.
bool LooksAfterFish(const TutorialPlay& play) {
    Aquarium* const tank = FirstTank(play);
    for (const auto& fish : tank ? tank->Creatures().ToArray() : std::vector<std::shared_ptr<Creature>>()) {
        static_cast<void>(fish->Feed(Food::Create(FoodFoodTypes::Level0)));
        fish->MakeHappier(1, true);
    }
    return false;
}

bool HasWarped(const TutorialPlay& play) {
    // A number below play.FreeTimeWarps shows that a warp was used: with 3 there, 3 left is false
    // and 2 left is true.
    if (play.Game.FreeTimeWarpsLeft().Get() < play.FreeTimeWarps) return true;
    return LooksAfterFish(play);
}

bool HasLeftTheWarps(const TutorialPlay& play) {
    return !play.UI.ModalWindowManager()->IsOpen(ModalWindowTypes::TimeWarp);
}

bool HasSeenThemGrow(const TutorialPlay& play) {
    if (!AreAllGrown(play)) return LooksAfterFish(play);
    // Reached only when all fish are grown, so windows stay open while the player still waits.
    play.UI.ModalWindowManager()->CloseAllModalWindows();
    return true;
}

bool HasSoldAll(const TutorialPlay& play) {
    Aquarium* const tank = FirstTank(play);
    // Having no tank isn't the same as having sold all: it gives false.
    return tank && tank->Creatures().Count() == 0;
}

bool HasSeenNewLevel(const TutorialPlay& play) {
    constexpr double UntilItsWindowOpens = 3; // seconds
    IModalWindowManager& windows = *play.UI.ModalWindowManager();
    // The windows open some time after the new level. Without the wait, both would be found closed
    // before they appeared, and the level would count as seen.
    return play.Game.Level() > 1 && play.SecondsSinceStep > UntilItsWindowOpens &&
           !windows.IsOpen(ModalWindowTypes::LevelUp) && !windows.IsOpen(ModalWindowTypes::Milestones);
}

void ReachTheNextLevel(const TutorialPlay& play) {
    play.UI.UIManager()->ShowMainMenuByClosingOtherWindows();
    Session(play).UIMode().Request(GameUIModes::AquariumView);
    IGameIPoints& points = play.Game.GamePoints();
    const BigInt needed = points.GetTotalPointsRequiredForLevel(play.Game.Level() + 1);
    // The extra 1 leads just past the threshold: if the next level needs 100 points in total and
    // the player has 40, he gets 61 and ends at 101.
    play.Game.AddGamePoints(needed - points.Points().Get() + 1, false);
}

bool CanHangTheBackground(const TutorialPlay& play) {
    Aquarium* const tank = play.Game.AquariumWorkingOn();
    auto* const kind =
        play.Game.Backgrounds().GetTheOnePrototype(TutorialPlay::WantedKind(TutorialTypes::UnlockBackground, play.UI));
    if (!tank || !kind) return false;
    BuyBackgroundEncapsulation offer(kind);
    // Either is enough, so a background that can already be used needn't be affordable.
    return offer.CanUse(*tank) || BuyResultExtensions::IsSuccess(offer.CanBuyFor(play.Game));
}

bool HasNoDeco(const TutorialPlay& play) { return Session(play).EditDecorationMode().Selection().Get().expired(); }
// Also true when nothing is selected, as SupportsMode is false then; HasNoDeco tells the two cases
// apart.
bool CannotMoveDeco(const TutorialPlay& play) { return !SupportsMode(play, DecoModes::Move); }
bool CannotRotateDeco(const TutorialPlay& play) { return !SupportsMode(play, DecoModes::Rotate); }
bool RotatesDeco(const TutorialPlay& play) {
    return Session(play).EditDecorationMode().SelectionEditMode().Get() == DecoModes::Rotate;
}

bool IsIn3D(const TutorialPlay& play) {
    return Session(play).GfxDisplayMode().Mode().Get() == GameGfxDisplayModes::ThreeD;
}
bool HasFishToFollow(const TutorialPlay& play) {
    Aquarium* const tank = play.Game.AquariumWorkingOn();
    return tank && tank->Creatures().Count() > 0 && !IsIn3D(play) && !IsFeeding(play);
}
void SelectNothing(const TutorialPlay& play) {
    Session(play).EditDecorationMode().SetSelection(nullptr);
    Session(play).EditCreatureMode().SetSelection(nullptr);
}

bool HoldsBrush(const TutorialPlay& play) {
    return Session(play).EditScatteredMode().BrushMode().Get() == BrushModes::Set;
}
bool HoldsEraser(const TutorialPlay& play) {
    return Session(play).EditScatteredMode().BrushMode().Get() == BrushModes::Unset;
}
void TakeTheEraser(const TutorialPlay& play) { Session(play).EditScatteredMode().RequestBrushMode(BrushModes::Unset); }

bool WasToldAtOnce(const TutorialPlay&) { return true; }

// Marks these steps as finished without testing whether the player did them.
void FinishDecoTutorials(const TutorialPlay& play) {
    using enum TutorialTypes;
    for (const TutorialTypes step :
         {EnterRotateDecoMode, RotateDeco, WellDoneRotating, EnlargeDeco_IsFinishedInExtraCode,
          MoveDeco3D_EnabledInExtraCode, Deco3DTutorialDone})
        play.UI.TutorialManager()->FinishTutorial(step);
}

// Gives the player a free saltwater tank of the largest size that needs no skill. Returns true if he gets none.
bool FailsToGiveTank(const TutorialPlay& play) {
    Aquariums& tanks = play.Game.Aquariums();
    const auto isSalt = [](const auto& tank) { return tank->CurrentWaterType() == IndividualWaterTypes::Salt; };
    // A single tank without salt water leaves the way open; a second tank, a lack of capacity or
    // an existing saltwater tank ends it before anything is created.
    if (tanks.Count() > 1 || !tanks.Items().HasCapacity() || std::ranges::any_of(tanks.TheItems(), isSalt)) return true;
    auto parameters = tanks.GetTheOnePrototype(AquariumTypes::Rect)->GetDefaultCreationParameters(Identifier::None);
    const auto sizes =
        play.Game.Skills().AquaristLargerTanksRect().GetSupportedSize(AquariumTypes::Rect, false, false, false).Rect;
    // Only water and size are overridden; the rest stays at the prototype's defaults.
    parameters.CreationData.WaterType = IndividualWaterTypes::Salt;
    parameters.CreationData.ContainerSize = SimpleContainerSizeStructBased::CreateRect(
        sizes.XInternalRange.Max(), sizes.YInternalRange.Max(), sizes.ZInternalRange.Max());
    // Counted before Add, because comparing the counts is how a tank that wasn't added is noticed.
    const int before = tanks.Count();
    tanks.Add(parameters.Create(play.Game));
    return tanks.Count() == before;
}

bool AskForNotifications(const TutorialPlay& play) {
    if (INotificationsManager* const notifications = play.UI.NotificationsManager())
        notifications->RequestPermissionsOrOpenSettings(play.UI, true);
    // True even without a manager, and whatever the request leads to: its outcome isn't read here.
    return true;
}

} // namespace TutorialActs
} // namespace kt7
