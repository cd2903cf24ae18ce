/*
 * Describes the whole tutorial as a constant table: where a step applies, which step it follows,
 * what it says, and which window, HUD, gesture or function is tied to its end. Entries refer to
 * one another by type through After, so a successor may stand before its predecessor, as
 * RotateAquariumOrNurseryInAllDirections does before ThreeDMode. Position still matters to
 * TutorialState, which keeps one progress record per entry at the same index. Conditions and side
 * effects are functions from TutorialActs, and gestures are pairs of start and stop methods. Two
 * lookups complete it, from a type to its entry and from a mark to a window.
 */
#include "ui/tutorial/TutorialSteps.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "ui/tutorial/TutorialActs.h"

#include <algorithm>

namespace kt7 {

namespace {

using namespace TutorialActs;
using Gestures = IConnectionToGfxIInteractions;
using Hands = TutorialHands;
using Hud = HudTypes;
using Input = TutorialInputHandling;
using Mark = TutorialHighlightTypes;
using Skill = ILogicSkillTypes;
using Step = TutorialTypes;
using Style = TutorialStyles;
using Window = ModalWindowTypes;

// Five steps of the first minutes and the later FishCam2DMode share this list. The lists are
// constants at namespace scope, so they exist for the whole run, as the table does.
// BuyFirstAquarium has the same HUD in DoneOnHud, so the place where it ends is the place where
// its successor ZoomAquariumInAllDirections applies; a change here must keep such pairs together.
constexpr Hud HudsAquariumView[] = {Hud::AquariumView};
// The first minutes switch between this HUD and the aquarium view, and DoneOnHud of one step names
// the HUD of the next. EnterEditFishMode applies in AquariumView and ends on
// AquariumEditCreatures, where OpenFishShop applies. EnterFeedMode applies here and ends on
// AquariumView, where FeedMode follows, and EnterEditFishMode2 then leads back here for
// EnterTimeWarp. Whoever moves one of these steps to another HUD has to adapt DoneOnHud of the
// step before it.
constexpr Hud HudsAquariumEditCreature[] = {Hud::AquariumEditCreatures};
// Used by ChangeGravel_IsFinishedInExtraCode alone. That entry is OnDemand, so it starts disabled,
// and it sets none of DoneOnWindow, DoneOnHud, IsDone and Tracks: the table gives no condition for
// its end. Its predecessor LevelUp lights the gravel mark when it is finished, together with those
// for background and decoration.
constexpr Hud HudsAquariumEditGravel[] = {Hud::AquariumEditGravel};
// Seven steps share this list, and their order in the table isn't the order of play. Followed
// through After, the chain is ScatteredMode, ScatteredModeEnablePaint, ScatteredModePaint,
// ScatteredModePaintingDone, ScatteredModeEnableErase, ScatteredModeErase, ScatteredModeEraseDone.
// Painting comes before erasing, so there is something to erase. All seven carry the same Skill,
// and a step added in the middle must take over the After of its new successor.
constexpr Hud HudsAquariumEditScattered[] = {Hud::AquariumEditScattered};
// SetBackground and UnlockedBackground apply here, with UnlockBackground between them in the
// BuyBackground window. SetBackground ends when that window opens, UnlockBackground when no window
// is open any more, which brings the player back to this HUD for the last step. SetBackground is
// OnDemand and the other two are not, but they still wait behind it through After.
constexpr Hud HudsAquariumEditBackground[] = {Hud::AquariumEditBackground};
// Two chains start from LevelUp and meet in this HUD. One is EnterDecoShop, BuyDeco in the shop
// window, then BuyDecorationForBeauty from level 3 on. The other is MoveDeco3D_EnabledInExtraCode,
// EnterRotateDecoMode, RotateDeco, EnlargeDeco_IsFinishedInExtraCode and Deco3DTutorialDone. Both
// begin with an OnDemand step, so neither has an enabled start until someone calls Enable. Steps
// that need a decoration to work on carry an IsIdle function such as HasNoDeco or CannotMoveDeco.
constexpr Hud HudsAquariumEditDeco[] = {Hud::AquariumEditDeco};
// For MissionCatch1 and MissionCatch2. The first follows HabitatMove, which follows HabitatRotate,
// so the controls are taught before the mission is explained. Both steps set Input to AllowNone,
// in contrast to the two control steps, which need the player's input and allow all of it.
constexpr Hud HudsMissionCatch[] = {Hud::HabitatMissionCatch};
// For the four MissionEat steps. This HUD isn't in HudsControls, and accordingly MissionEat1
// follows LevelUp directly instead of HabitatMove. MissionEat1 is the one with texts; the three
// after it have the style InternalOnlyArbitraryAction, no texts, and WasToldAtOnce as their
// IsIdle. They still have their own entries, so TutorialState keeps and saves progress for each of
// them.
constexpr Hud HudsMissionEat[] = {Hud::MiniGameContainerMissionEat};
// For MissionAquascape1 and MissionAquascape2. The mission has a HUD of its own, so the decoration
// steps listed for AquariumEditDeco don't apply in it. Its first step names FinishDecoTutorials as
// OnShow. The HUD also appears in the long list below, so the steps about the 3D view and its
// rotation do apply during this mission.
constexpr Hud HudsMissionAquascape[] = {Hud::AquascapeMissionEditDeco};
// For MissionClean1 and MissionClean2, built like the steps for catching: the first follows
// HabitatMove, the second follows the first, both start at level 2 and neither allows input while
// it is read.
constexpr Hud HudsMissionClean[] = {Hud::HabitatMissionClean};
// For MissionPicture1 and MissionPicture2. As with catching and cleaning, the first of them waits
// for HabitatMove, so this HUD has to be in HudsControls too; otherwise a player who only visits
// photo missions could never get past the steps about the controls.
constexpr Hud HudsMissionPhoto[] = {Hud::HabitatMissionPhoto};
// The HUDs in which the player swims through a habitat, for HabitatRotate and HabitatMove. The
// three missions are listed beside HabitatGeneral because their own first steps have HabitatMove
// as predecessor. A new habitat mission whose steps follow HabitatMove belongs here as well. The
// two steps set high values for Priority, 150 and 120, whereas the mission steps leave it at its
// default.
constexpr Hud HudsControls[] = {Hud::HabitatMissionPhoto, Hud::HabitatMissionClean, Hud::HabitatMissionCatch,
                                Hud::HabitatGeneral};
// For ThreeDMode, RotateAquariumOrNurseryInAllDirections and WellDoneRotating, which follow each
// other in this order. It holds the general view and every edit HUD named in the lists above, the
// aquascape mission and the two nursery HUDs, but no habitat HUD, because looking around there is
// taught by HabitatRotate with its own gesture tracking. A new edit HUD for tanks has to be added
// here by hand; nothing checks that the list is complete.
constexpr Hud HudsAnyAquariumOrNurseryViewIncludingMission[] = {
    Hud::AquariumView,           Hud::AquariumEditCreatures, Hud::AquariumEditGravel,       Hud::AquariumEditScattered,
    Hud::AquariumEditBackground, Hud::AquariumEditDeco,      Hud::AquascapeMissionEditDeco, Hud::NurseryEditCreatures,
    Hud::NurseryGeneral};

// Gives each distinct list of marks an array of its own, so that an entry can name its marks in
// place. Marks<Mark::FeatureXBreed, Mark::FeatureCollection_IsFinishedInExtraCode> is an array of
// two. When TutorialState finishes FeatureXBreed, it goes through this array and sets both marks
// to Shown, unless one is already Finished. At least one mark is required, since C++ has no arrays
// of size zero; steps without marks leave Highlights out.
template <Mark... TMarks>
constexpr Mark Marks[] = {TMarks...};

// clang-format off
constexpr TutorialStep Steps[] = {
    // The first minutes, in the order in which they are played.
    {.Type = Step::EnterAquariumList, .Window = Window::MainMenu, .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .IsAtTop = true, .Says = {"tutorial.enteraquariumlist.text1", "tutorial.enteraquariumlist.text2"},
     .DoneOnWindow = Window::DetailedAquariumList},
    {.Type = Step::AddFirstAquarium, .After = Step::EnterAquariumList, .Window = Window::DetailedAquariumList,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.addfirstaquarium.text1", "tutorial.addfirstaquarium.text2"},
     .DoneOnWindow = Window::AddAquarium, .CanHelp = HasNoTank, .IsMissed = HasTank},
    {.Type = Step::BuyFirstAquarium, .After = Step::AddFirstAquarium, .Window = Window::AddAquarium,
     .Style = Style::TwoTexts, .Hand = Hands::Tap, .IsAtTop = true,
     .Says = {"tutorial.buyfirstaquarium.text1", "tutorial.buyfirstaquarium.text2"}, .DoneOnHud = Hud::AquariumView,
     .CanHelp = CanBuyTheFirstTank, .IsMissed = HasTank},
    {.Type = Step::ZoomAquariumInAllDirections, .After = Step::BuyFirstAquarium, .Huds = HudsAquariumView,
     .Hand = Hands::Pinch, .IsAtTop = true,
     .Says = {"tutorial.zoomaquariuminalldirections.text1", "tutorial.zoomaquariuminalldirections.text2"},
     .SaysToMouse = {"tutorial.zoomaquariuminalldirections.mouse1", "tutorial.zoomaquariuminalldirections.text2"},
     .ResetsCamera = true, .Tracks = {&Gestures::StartTrackingZoomAquariumInAllDirections,
      &Gestures::StopTrackingZoomAquariumInAllDirections}},
    {.Type = Step::WellDoneZooming, .After = Step::ZoomAquariumInAllDirections, .Huds = HudsAquariumView,
     .Says = {"tutorial.welldonezooming.text1", "tutorial.welldonezooming.text2"}, .SecondsToRead = 4},
    {.Type = Step::EnterEditFishMode, .After = Step::WellDoneZooming, .Huds = HudsAquariumView,
     .Style = Style::TwoTexts, .Hand = Hands::Tap, .IsAtTop = true,
     .Says = {"tutorial.entereditfishmode.text1", "tutorial.entereditfishmode.text2"},
     .DoneOnHud = Hud::AquariumEditCreatures},
    {.Type = Step::OpenFishShop, .After = Step::EnterEditFishMode, .Huds = HudsAquariumEditCreature,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.openfishshop.text1", "tutorial.openfishshop.text2"},
     .DoneOnWindow = Window::BuyCreatureAquarium},
    {.Type = Step::Buy10Fish, .After = Step::OpenFishShop, .Window = Window::BuyCreatureAquarium,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.buy10fish.text1", "tutorial.buy10fish.text2"}, .IsDone = HasAllFish, .Words = FishToBuy},
    {.Type = Step::LeaveFishShop, .After = Step::Buy10Fish, .Window = Window::BuyCreatureAquarium,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.leavefishshop.text1", "tutorial.leavefishshop.text2"},
     .DoneOnWindow = Window::None, .IsByBackKey = true},
    {.Type = Step::Bought10Fish, .After = Step::LeaveFishShop, .Huds = HudsAquariumEditCreature,
     .Says = {"tutorial.bought10fish.text1", "tutorial.bought10fish.text2"}, .ResetsCamera = true, .SecondsToRead = 7},
    {.Type = Step::EnterFeedMode, .After = Step::Bought10Fish, .Huds = HudsAquariumEditCreature,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.enterfeedmode.text1", "tutorial.enterfeedmode.text2"}, .DoneOnHud = Hud::AquariumView,
     .IsMissed = IsFull, .IsDone = IsFeeding},
    {.Type = Step::FeedMode, .After = Step::EnterFeedMode, .Huds = HudsAquariumView, .Style = Style::TwoTexts,
     .Hand = Hands::Water, .Input = Input::AllowAll(), .Says = {"tutorial.feedmode.text1", "tutorial.feedmode.text2"},
     .ResetsCamera = true, .IsMissed = IsFull, .IsDone = HasFedAll, .Words = FishToFeed},
    {.Type = Step::EnterEditFishMode2, .After = Step::FeedMode, .Huds = HudsAquariumView, .Style = Style::TwoTexts,
     .Hand = Hands::Tap, .Says = {"tutorial.entereditfishmode2.text1", "tutorial.entereditfishmode2.text2"},
     .DoneOnHud = Hud::AquariumEditCreatures},
    {.Type = Step::EnterTimeWarp, .After = Step::EnterEditFishMode2, .Huds = HudsAquariumEditCreature,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.entertimewarp.text1", "tutorial.entertimewarp.text2"}, .DoneOnWindow = Window::TimeWarp,
     .IsMissed = NeedsNoWarp, .IsDone = LooksAfterFish},
    {.Type = Step::TimeWarp, .After = Step::EnterTimeWarp, .Window = Window::TimeWarp, .Style = Style::TwoTexts,
     .Hand = Hands::Tap, .Says = {"tutorial.timewarp.text1", "tutorial.timewarp.text2"}, .IsMissed = NeedsNoWarp,
     .IsDone = HasWarped},
    {.Type = Step::TimeWarpClose, .After = Step::TimeWarp, .Window = Window::TimeWarp, .Style = Style::TwoTexts,
     .Hand = Hands::Tap, .Says = {"tutorial.timewarpclose.text1", "tutorial.timewarpclose.text2"},
     .DoneOnWindow = Window::None, .IsMissed = HasLeftTheWarps, .IsDone = HasSeenThemGrow,
     .IsByBackKey = true},
    {.Type = Step::SoldAllFish_NowBeforeSellAllFish, .After = Step::TimeWarpClose, .Huds = HudsAquariumEditCreature,
     .Says = {"tutorial.soldallfish.text1", "tutorial.soldallfish.text2"}, .ResetsCamera = true, .SecondsToRead = 7},
    {.Type = Step::SellAllFish, .After = Step::SoldAllFish_NowBeforeSellAllFish, .Huds = HudsAquariumEditCreature,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.sellallfish.text1", "tutorial.sellallfish.text2"}, .IsMissed = HasSoldAll},
    {.Type = Step::BasicsDone, .After = Step::SellAllFish,
     .Says = {"tutorial.basicsdone.text1", "tutorial.basicsdone.text2"}, .SecondsToRead = 7, .OnNext = ReachTheNextLevel},
    {.Type = Step::LevelUp, .After = Step::BasicsDone, .Window = Window::LevelUp, .Style = Style::TwoTexts,
     .Hand = Hands::Tap, .IsBeside = true, .Says = {"tutorial.levelup.text1", "tutorial.levelup.text2"},
     .DoneOnWindow = Window::Milestones, .Highlights = Marks<Mark::FeatureGravel_IsFinishedInExtraCode,
      Mark::FeatureBackground_IsFinishedInExtraCode, Mark::FeatureDeco_IsFinishedInExtraCode>,
     .IsMissed = HasSeenNewLevel},

    // Steps after the first minutes
    {.Type = Step::RotateAquariumOrNurseryInAllDirections, .After = Step::ThreeDMode,
     .Huds = HudsAnyAquariumOrNurseryViewIncludingMission, .Hand = Hands::Turn, .IsAtTop = true,
     .Says = {"tutorial.rotateaquariuminalldirections.text1", "tutorial.rotateaquariuminalldirections.text2"},
     .SaysToMouse = {"tutorial.rotateaquariuminalldirections.mouse1", "tutorial.rotateaquariuminalldirections.text2"},
     .Tracks = {&Gestures::StartTrackingRotateAquariumOrNurseryInAllDirections,
      &Gestures::StopTrackingRotateAquariumOrNurseryInAllDirections}},
    {.Type = Step::WellDoneRotating, .After = Step::RotateAquariumOrNurseryInAllDirections,
     .Huds = HudsAnyAquariumOrNurseryViewIncludingMission,
     .IsAtTop = true, .Says = {"tutorial.welldonerotating.text1", "tutorial.welldonerotating.text2"}},
    {.Type = Step::ChangeGravel_IsFinishedInExtraCode, .After = Step::LevelUp, .Huds = HudsAquariumEditGravel,
     .Hand = Hands::Tap, .IsAtTop = true,
     .Says = {"tutorial.changegravel.text1", "tutorial.changegravel.text2"}, .OnDemand = true},
    {.Type = Step::SetBackground, .After = Step::LevelUp, .Huds = HudsAquariumEditBackground, .Style = Style::TwoTexts,
     .Hand = Hands::Tap, .IsAtTop = true,
     .Says = {"tutorial.setbackground.text1", "tutorial.setbackground.text2"}, .OnDemand = true,
     .DoneOnWindow = Window::BuyBackground},
    {.Type = Step::SkillLargerTank, .After = Step::LevelUp, .Window = Window::None,
     .Says = {"tutorial.skilllargertank.text1", "tutorial.skilllargertank.text2"}, .OnDemand = true},
    {.Type = Step::AutomaticGamePoints, .Skill = Skill::FeaturePassiveGamePoints, .After = Step::LevelUp,
     .Window = Window::DetailedAquariumList, .Input = Input::AllowNone(),
     .Says = {"tutorial.skillautomaticgamepoints.text1", "tutorial.skillautomaticgamepoints.text2"}},
    {.Type = Step::UnlockBackground, .After = Step::SetBackground, .Window = Window::BuyBackground,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.unlockbackground.text1", "tutorial.unlockbackground.text2"}, .DoneOnWindow = Window::None,
     .CanHelp = CanHangTheBackground},
    {.Type = Step::UnlockedBackground, .After = Step::UnlockBackground, .Huds = HudsAquariumEditBackground,
     .IsAtTop = true,
     .Says = {"tutorial.unlockedbackground.text1", "tutorial.unlockedbackground.text2"}, .ResetsCamera = true,
     .DoneOnHud = Hud::None},
    {.Type = Step::EnterDecoShop, .After = Step::LevelUp, .Huds = HudsAquariumEditDeco, .Style = Style::TwoTexts,
     .Hand = Hands::Tap, .IsAtTop = true,
     .Says = {"tutorial.enterdecoshop.text1", "tutorial.enterdecoshop.text2"}, .OnDemand = true,
     .DoneOnWindow = Window::BuyDecoration},
    {.Type = Step::BuyDeco, .After = Step::EnterDecoShop, .Window = Window::BuyDecoration,
     .Says = {"tutorial.buydeco.text1", "tutorial.buydeco.text2"}},
    {.Type = Step::MoveDeco3D_EnabledInExtraCode, .After = Step::LevelUp, .Huds = HudsAquariumEditDeco,
     .IsAtTop = true, .Says = {"tutorial.movedeco3d.text1", "tutorial.movedeco3d.text2"},
     .OnDemand = true, .ResetsCamera = true, .IsIdle = CannotMoveDeco,
     .Tracks = {&Gestures::StartTrackingMoveDecoration3D, &Gestures::StopTrackingMoveDecoration3D}},
    {.Type = Step::EnterRotateDecoMode, .After = Step::MoveDeco3D_EnabledInExtraCode, .Huds = HudsAquariumEditDeco,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .IsAtTop = true,
     .Says = {"tutorial.enterrotatemode.text1", "tutorial.enterrotatemode.text2"}, .IsIdle = CannotRotateDeco,
     .IsDone = RotatesDeco},
    {.Type = Step::RotateDeco, .After = Step::EnterRotateDecoMode, .Huds = HudsAquariumEditDeco,
     .IsAtTop = true, .Says = {"tutorial.rotatedeco.text1", "tutorial.rotatedeco.text2"},
     .IsIdle = CannotRotateDeco,
     .Tracks = {&Gestures::StartTrackingRotateDecoration, &Gestures::StopTrackingRotateDecoration}},
    {.Type = Step::ThreeDMode, .After = Step::LevelUp, .Huds = HudsAnyAquariumOrNurseryViewIncludingMission,
     .IsAtTop = true, .Says = {"tutorial.3dmode.text1", "tutorial.3dmode.text2"}, .ResetsCamera = true,
     .CanHelp = IsIn3D, .OnShow = SelectNothing},
    {.Type = Step::EnlargeDeco_IsFinishedInExtraCode, .After = Step::RotateDeco, .Huds = HudsAquariumEditDeco,
     .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .IsAtTop = true, .Says = {"tutorial.enlargedeco.text1", "tutorial.enlargedeco.text2"}, .IsIdle = HasNoDeco},
    {.Type = Step::Deco3DTutorialDone, .After = Step::EnlargeDeco_IsFinishedInExtraCode, .Huds = HudsAquariumEditDeco,
     .IsAtTop = true, .Says = {"tutorial.decodone.text1", "tutorial.decodone.text2"}},
    {.Type = Step::FishCam2DMode, .Level = 3, .After = Step::LevelUp, .Huds = HudsAquariumView,
     .Says = {"tutorial.fishcamera.text1", "tutorial.fishcamera.text2"}, .CanHelp = HasFishToFollow},
    {.Type = Step::HabitatRotate, .Level = 2, .After = Step::LevelUp, .Huds = HudsControls, .Style = Style::TwoTexts,
     .Hand = Hands::LookStick, .IsAtTop = true, .Input = Input::AllowAll(),
     .Says = {"tutorial.habitatrotate.text1", "tutorial.habitatrotate.text2"},
     .SaysToMouse = {"tutorial.habitatrotate.text1", "tutorial.habitatrotate.mouse2"}, .Priority = 150,
     .Tracks = {&Gestures::StartTrackingRotateInHabitat, &Gestures::StopTrackingRotateInHabitat}},
    {.Type = Step::HabitatMove, .Level = 2, .After = Step::HabitatRotate, .Huds = HudsControls,
     .Style = Style::TwoTexts, .Hand = Hands::SwimStick, .IsAtTop = true, .Input = Input::AllowAll(),
     .Says = {"tutorial.habitatmove.text1", "tutorial.habitatmove.text2"},
     .SaysToMouse = {"tutorial.habitatmove.text1", "tutorial.habitatmove.mouse2"}, .Priority = 120,
     .Tracks = {&Gestures::StartTrackingMoveInHabitat, &Gestures::StopTrackingMoveInHabitat}},
    {.Type = Step::MissionCatch1, .Level = 2, .After = Step::HabitatMove, .Huds = HudsMissionCatch,
     .IsAtTop = true, .Input = Input::AllowNone(), .Says = {"tutorial.missioncatch1.text1", "tutorial.missioncatch1.text2"}},
    {.Type = Step::MissionCatch2, .Level = 2, .After = Step::MissionCatch1, .Huds = HudsMissionCatch,
     .IsAtTop = true, .Input = Input::AllowNone(), .Says = {"tutorial.missioncatch2.text1", "tutorial.missioncatch2.text2"}},
    {.Type = Step::MissionClean1, .Level = 2, .After = Step::HabitatMove, .Huds = HudsMissionClean,
     .IsAtTop = true, .Input = Input::AllowNone(), .Says = {"tutorial.missionclean1.text1", "tutorial.missionclean1.text2"}},
    {.Type = Step::MissionClean2, .Level = 2, .After = Step::MissionClean1, .Huds = HudsMissionClean,
     .IsAtTop = true, .Input = Input::AllowNone(), .Says = {"tutorial.missionclean2.text1", "tutorial.missionclean2.text2"}},
    {.Type = Step::MissionPicture1, .Level = 2, .After = Step::HabitatMove, .Huds = HudsMissionPhoto,
     .IsAtTop = true, .Input = Input::AllowNone(), .Says = {"tutorial.missionpicture1.text1", "tutorial.missionpicture1.text2"}},
    {.Type = Step::MissionPicture2, .Level = 2, .After = Step::MissionPicture1, .Huds = HudsMissionPhoto,
     .IsAtTop = true, .Input = Input::AllowNone(), .Says = {"tutorial.missionpicture2.text1", "tutorial.missionpicture2.text2"}},
    {.Type = Step::MissionEat1, .Level = 2, .After = Step::LevelUp, .Huds = HudsMissionEat, .IsAtTop = true,
     .Input = Input::AllowNone(), .Says = {"tutorial.missioneat1.text1", "tutorial.missioneat1.text2"},
     .SaysToMouse = {"tutorial.missioneat1.mouse1", "tutorial.missioneat1.text2"}},
    {.Type = Step::MissionEat2, .Level = 2, .After = Step::MissionEat1, .Huds = HudsMissionEat,
     .Style = Style::InternalOnlyArbitraryAction, .IsIdle = WasToldAtOnce},
    {.Type = Step::MissionEat3, .Level = 2, .After = Step::MissionEat2, .Huds = HudsMissionEat,
     .Style = Style::InternalOnlyArbitraryAction, .IsIdle = WasToldAtOnce},
    {.Type = Step::MissionEat4, .Level = 2, .After = Step::MissionEat3, .Huds = HudsMissionEat,
     .Style = Style::InternalOnlyArbitraryAction, .IsIdle = WasToldAtOnce},
    {.Type = Step::FeatureSaltwater, .Skill = Skill::FeatureSaltwater, .After = Step::LevelUp, .Window = Window::None,
     .Says = {"tutorial.featuresaltwater.text1", "tutorial.featuresaltwater.text2"}, .OnDemand = true,
     .Highlights = Marks<Mark::FeatureSaltwater_IsFinishedInExtraCode>},
    {.Type = Step::FeatureJellywater, .Skill = Skill::FeatureJellywater, .After = Step::LevelUp,
     .Window = Window::None, .Says = {"tutorial.featurejellywater.text1", "tutorial.featurejellywater.text2"},
     .OnDemand = true, .Highlights = Marks<Mark::FeatureJelly_IsFinishedInExtraCode>},
    {.Type = Step::FeatureSaltwaterFreeTank, .Level = 2, .After = Step::FeatureSaltwater, .Window = Window::None,
     .Says = {"tutorial.featuresaltwaterfreetank.text1", "tutorial.featuresaltwaterfreetank.text2"},
     .IsIdle = FailsToGiveTank},
    {.Type = Step::FeaturePersonalize, .Skill = Skill::FeaturePlaceStickersOnCreatures, .After = Step::LevelUp,
     .Window = Window::None, .Says = {"tutorial.featurepersonalize.text1", "tutorial.featurepersonalize.text2"},
     .OnDemand = true, .Highlights = Marks<Mark::FeaturePersonalize>},
    {.Type = Step::FeatureRecolor, .Skill = Skill::FeatureRecolorCreatures, .After = Step::LevelUp,
     .Window = Window::None, .Says = {"tutorial.featurerecolor.text1", "tutorial.featurerecolor.text2"},
     .OnDemand = true, .Highlights = Marks<Mark::FeatureRecolor>},
    {.Type = Step::FeatureBigFish, .Skill = Skill::FeatureDeepHabitats, .After = Step::LevelUp, .Window = Window::None,
     .Says = {"tutorial.featurebigfish.text1", "tutorial.featurebigfish.text2"}, .OnDemand = true,
     .Highlights = Marks<Mark::FeaturesBigFish_IsFinishedInExtraCode>},
    {.Type = Step::FeatureLights, .Skill = Skill::FeatureLights, .After = Step::LevelUp, .Window = Window::None,
     .Says = {"tutorial.featurelights.text1", "tutorial.featurelights.text2"}, .OnDemand = true,
     .Highlights = Marks<Mark::FeaturesLights>},
    {.Type = Step::FeatureScattered, .Skill = Skill::FeatureScattered, .After = Step::LevelUp, .Window = Window::None,
     .Says = {"tutorial.featurescattered.text1", "tutorial.featurescattered.text2"}, .OnDemand = true,
     .Highlights = Marks<Mark::FeatureScattered>},
    {.Type = Step::FeatureShallowHabitat, .Skill = Skill::FeatureShallowHabitats, .After = Step::LevelUp,
     .Window = Window::None, .Says = {"tutorial.featureshallowhabitat.text1", "tutorial.featureshallowhabitat.text2"},
     .OnDemand = true, .Highlights = Marks<Mark::FeatureShallowHabitat_IsFinishedInExtraCode>},
    {.Type = Step::FeatureXBreed, .Skill = Skill::FeatureXBreedAtAll, .After = Step::LevelUp, .Window = Window::None,
     .Says = {"tutorial.featurexbreed.text1", "tutorial.featurexbreed.text2"}, .OnDemand = true,
     .Highlights = Marks<Mark::FeatureXBreed, Mark::FeatureCollection_IsFinishedInExtraCode>},
    {.Type = Step::FeatureDiscoveries, .Skill = Skill::FeatureDiscoveries, .After = Step::LevelUp,
     .Window = Window::None, .Says = {"tutorial.featurediscoveries.text1", "tutorial.featurediscoveries.text2"},
     .OnDemand = true, .Highlights = Marks<Mark::FeatureDiscoveries_IsFinishedInExtraCode>},
    {.Type = Step::FeatureBigFishInfo_EnabledInExtraCode, .Skill = Skill::FeatureDeepHabitats,
     .After = Step::FeatureBigFish, .Window = Window::DetailedHabitatList,
     .Says = {"tutorial.featurebigfishinfo.text1", "tutorial.featurebigfishinfo.text2"}, .OnDemand = true},
    {.Type = Step::FeaturePersonalizeInfo, .Skill = Skill::FeaturePlaceStickersOnCreatures,
     .After = Step::FeaturePersonalize, .Window = Window::PersonalizeCreature,
     .Says = {"tutorial.featurepersonalizeinfo.text1", "tutorial.featurepersonalizeinfo.text2"}},
    {.Type = Step::FeatureRecolorInfo, .Skill = Skill::FeatureRecolorCreatures, .After = Step::FeatureRecolor,
     .Window = Window::RecolorCreature,
     .Says = {"tutorial.featurerecolorinfo.text1", "tutorial.featurerecolorinfo.text2"}},
    {.Type = Step::FeatureShallowHabitatInfo_EnabledInExtraCode, .Skill = Skill::FeatureShallowHabitats,
     .After = Step::FeatureShallowHabitat, .Window = Window::DetailedHabitatList,
     .Says = {"tutorial.featureshallowhabitatinfo.text1", "tutorial.featureshallowhabitatinfo.text2"},
     .OnDemand = true},
    {.Type = Step::FeatureXBreedInfo, .Skill = Skill::FeatureXBreedAtAll, .After = Step::FeatureXBreed,
     .Window = Window::BreedLab, .Says = {"tutorial.featurexbreedinfo.text1", "tutorial.featurexbreedinfo.text2"}},
    {.Type = Step::MissionsAvailable, .Level = 2, .After = Step::LevelUp, .Window = Window::MainMenu,
     .Style = Style::TwoTexts, .Hand = Hands::Tap, .IsAtTop = true,
     .Says = {"tutorial.missionsavailable.text1", "tutorial.missionsavailable.text2"},
     .DoneOnWindow = Window::Missions},
    {.Type = Step::MainMissionsLater_IsFinishedInExtraCode, .Level = 2, .After = Step::MissionsAvailable,
     .Window = Window::Missions, .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .Says = {"tutorial.mainmissionlater.text1", "tutorial.mainmissionlater.text2"}},
    {.Type = Step::DailyMissions, .Level = 2, .After = Step::MainMissionsLater_IsFinishedInExtraCode,
     .Window = Window::Missions, .Says = {"tutorial.dailymissions.text1", "tutorial.dailymissions.text2"}},
    {.Type = Step::BuyDecorationForBeauty, .Level = 3, .After = Step::BuyDeco, .Huds = HudsAquariumEditDeco,
     .IsAtTop = true, .Says = {"tutorial.buydecorationforbeauty.text1", "tutorial.buydecorationforbeauty.text2"}},
    {.Type = Step::GalleryTanks_EnabledInExtraCode, .After = Step::LevelUp, .Window = Window::DetailedAquariumList,
     .Says = {"tutorial.gallerytanks.text1", "tutorial.gallerytanks.text2"}, .OnDemand = true},
    {.Type = Step::Collection_EnabledInExtraCode, .After = Step::FeatureXBreed, .Window = Window::Missions,
     .Says = {"tutorial.collections.text1", "tutorial.collections.text2"}, .OnDemand = true},
    {.Type = Step::Discoveries_EnabledInExtraCode, .After = Step::FeatureDiscoveries, .Window = Window::Missions,
     .Says = {"tutorial.discoveries.text1", "tutorial.discoveries.text2"}, .OnDemand = true},
    {.Type = Step::MissionAquascape1, .Level = 2, .After = Step::LevelUp, .Huds = HudsMissionAquascape,
     .IsAtTop = true, .Input = Input::AllowNone(),
     .Says = {"tutorial.missionaquascape1.text1", "tutorial.missionaquascape1.text2"}, .OnShow = FinishDecoTutorials},
    {.Type = Step::MissionAquascape2, .Level = 2, .After = Step::MissionAquascape1, .Huds = HudsMissionAquascape,
     .IsAtTop = true, .Input = Input::AllowNone(),
     .Says = {"tutorial.missionaquascape2.text1", "tutorial.missionaquascape2.text2"}},
    {.Type = Step::ScatteredModePaint, .Skill = Skill::FeatureScattered, .After = Step::ScatteredModeEnablePaint,
     .Huds = HudsAquariumEditScattered, .Hand = Hands::Ground, .IsAtTop = true,
     .Says = {"tutorial.scatteredmodepaint.text1", "tutorial.scatteredmodepaint.text2"},
     .Tracks = {&Gestures::StartTrackingPaintScatteredItems, &Gestures::StopTrackingPaintScatteredItems}},
    {.Type = Step::ScatteredModeErase, .Skill = Skill::FeatureScattered, .After = Step::ScatteredModeEnableErase,
     .Huds = HudsAquariumEditScattered, .Hand = Hands::Ground, .IsAtTop = true,
     .Says = {"tutorial.scatteredmodeerase.text1", "tutorial.scatteredmodeerase.text2"}, .OnShow = TakeTheEraser,
     .Tracks = {&Gestures::StartTrackingEraseAllScatteredItems, &Gestures::StopTrackingEraseAllScatteredItems}},
    {.Type = Step::ScatteredMode, .Skill = Skill::FeatureScattered, .After = Step::LevelUp,
     .Huds = HudsAquariumEditScattered, .IsAtTop = true,
     .Says = {"tutorial.scatteredmode.text1", "tutorial.scatteredmode.text2"},
     .ResetsCamera = true},
    {.Type = Step::ScatteredModeEnableErase, .Skill = Skill::FeatureScattered,
     .After = Step::ScatteredModePaintingDone, .Huds = HudsAquariumEditScattered, .Style = Style::TwoTexts,
     .Hand = Hands::Tap,
     .IsAtTop = true, .Says = {"tutorial.scatteredmodeenableerase.text1", "tutorial.scatteredmodeenableerase.text2"},
     .IsDone = HoldsEraser},
    {.Type = Step::ScatteredModeEnablePaint, .Skill = Skill::FeatureScattered, .After = Step::ScatteredMode,
     .Huds = HudsAquariumEditScattered, .Style = Style::TwoTexts, .Hand = Hands::Tap,
     .IsAtTop = true, .Says = {"tutorial.scatteredmodeenablepaint.text1", "tutorial.scatteredmodeenablepaint.text2"},
     .IsDone = HoldsBrush},
    {.Type = Step::ScatteredModeEraseDone, .Skill = Skill::FeatureScattered, .After = Step::ScatteredModeErase,
     .Huds = HudsAquariumEditScattered,
     .IsAtTop = true, .Says = {"tutorial.scatteredmodeerasedone.text1", "tutorial.scatteredmodeerasedone.text2"}},
    {.Type = Step::ScatteredModePaintingDone, .Skill = Skill::FeatureScattered, .After = Step::ScatteredModePaint,
     .Huds = HudsAquariumEditScattered,
     .IsAtTop = true, .Says = {"tutorial.scatteredmodepaintingdone.text1", "tutorial.scatteredmodepaintingdone.text2"}},
    {.Type = Step::EquipmentFilters, .After = Step::LevelUp, .Window = Window::EquipmentFilters,
     .Says = {"tutorial.equipmentfilters.text1", "tutorial.equipmentfilters.text2"}},
    {.Type = Step::LargerFish1, .Level = 5, .After = Step::LevelUp, .Window = Window::BuyCreatureAquarium,
     .Says = {"tutorial.largerfish1.text1", "tutorial.largerfish1.text2"}},
    {.Type = Step::LargerFish2, .Level = 5, .After = Step::LargerFish1, .Window = Window::BuyCreatureAquarium,
     .Says = {"tutorial.largerfish2.text1", "tutorial.largerfish2.text2"}},
    {.Type = Step::Notifications_ArbitraryAction, .Level = 2, .After = Step::LevelUp,
     .Window = Window::DetailedAquariumList, .Style = Style::InternalOnlyArbitraryAction,
     .IsIdle = AskForNotifications},
    {.Type = Step::Notifications_ArbitraryActionAgain, .Level = 7, .After = Step::LevelUp,
     .Window = Window::DetailedAquariumList, .Style = Style::InternalOnlyArbitraryAction,
     .IsIdle = AskForNotifications},
};
// clang-format on

} // namespace

// The view and pointers into it stay valid for the whole run, because the table is a constant with
// static storage. TutorialManager can therefore hold a step as a plain pointer and compare steps
// by address. The order is part of the contract: TutorialState creates its records in this order
// and finds them by the distance from data(). Reordering entries is harmless between runs, since
// saves contain numbers of types, not positions.
std::span<const TutorialStep> TutorialSteps() { return Steps; }

// Returns null for a type that has no entry, such as None, and callers must be ready for that.
// TutorialState relies on it to treat steps in old saves that have left the table as finished. The
// search is linear, which needs no second index that would have to be kept in line with the table.
const TutorialStep* FindTutorialStep(TutorialTypes type) {
    // Compares just the Type member of each entry and stops at the first match, so types have to
    // be unique: a second entry with the same type would never be found, and its progress record
    // would never be changed. The result points into the table itself, not to a copy, which
    // TutorialState needs to compute an index from it.
    const auto* const found = std::ranges::find(Steps, type, &TutorialStep::Type);
    // Without a match, find returns the position one past the last entry. That pointer must not be
    // dereferenced, so it is turned into null, which callers can test.
    return found == std::end(Steps) ? nullptr : found;
}

// Tells which window belongs to a mark, for marks where a single window shows what is new. Five
// marks have one. For the others, whose names end in "InExtraCode", the result is empty, so a
// caller has to check it before using the value.
std::optional<ModalWindowTypes> WindowOfHighlight(TutorialHighlightTypes type) {
    // Because of the default branch, the compiler won't point out a mark that was added to the
    // enum and forgotten here; it would silently count as a mark without a window.
    switch (type) {
    // FeatureRecolor lights this mark when it is finished, and its successor FeatureRecolorInfo
    // applies in the same window. The mark thus leads the player to the place where the
    // explanation waits.
    case Mark::FeatureRecolor: return Window::RecolorCreature;
    // The same arrangement as for recoloring: FeaturePersonalize lights the mark, and
    // FeaturePersonalizeInfo follows in the window returned here. If the window of that step
    // changes, this line has to change with it.
    case Mark::FeaturePersonalize: return Window::PersonalizeCreature;
    // No step of the table applies in this window. FeatureLights announces the feature and lights
    // the mark, and no further step follows it.
    case Mark::FeaturesLights: return Window::BuyLight;
    // This is the shop window, while the steps that teach painting and erasing apply in the HUD
    // AquariumEditScattered. They follow LevelUp through ScatteredMode, not the announcement
    // FeatureScattered, so they don't depend on this mark.
    case Mark::FeatureScattered: return Window::BuyScattered;
    // FeatureXBreed lights two marks, but just this one has a window here; the one for the
    // collection takes the default branch. FeatureXBreedInfo explains the lab in this same window.
    case Mark::FeatureXBreed: return Window::BreedLab;
    // An empty result differs from Window::None, which steps use as a value of its own, for
    // example in DoneOnWindow of LeaveFishShop. Returning None here would tie these marks to the
    // state without an open window.
    default: return std::nullopt;
    }
}

} // namespace kt7
