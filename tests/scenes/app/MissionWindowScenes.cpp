/*
 * Provides the table of scenes around missions, rewards, the pause window and the controls. Simple
 * scenes begin ShownWindows and open a window directly with a mission found in the game. The
 * scenes of won missions begin a live PlayedCareer instead, play a real mission through
 * BeginMission and report the catch or the meal, or ask for the photo, that leads to the window.
 * Rows that play a mission or pay out a level name no start; those that only open a window name
 * CareerAtLevel<1>.
 */
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/Screenshots.h"
#include "core/async/IDelayedValue.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/PlayedCareer.h"
#include "scenes/app/ShownWindows.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/missions/MissionRecords.h"
#include "ui/windows/progress/ProgressRecords.h"

namespace scenes {

using namespace kt7;

namespace {

// Returns the first time-based main mission whose dynamic type is TMission or derived from it, in
// the order of the game's list, and nullptr if there is none. Start, Lost and PhotoThatMissed
// dereference the result at once, so their game has to contain such a mission.
template <class TMission>
TMission* First(GameReal& game) {
    for (auto* const each : game.Missions()->MainMissionsTimeBased())
        if (auto* const found = dynamic_cast<TMission*>(each)) return found;
    return nullptr;
}

// The default argument lets the table name plain Start as a function pointer, which then means the
// English one.
template <SupportedLanguages Language = SupportedLanguages::English>
void Start() {
    const ShownWindows shown = ShownWindows::Begin(Language);
    shown.UI().ShowMainMissionInfoOrStartScreenIfAlreadyStarted(*First<MainMissionTimeBasedHabitatCatch>(shown.Game()));
}
// Opens the end screen directly, without playing, so the scene needs no engine and no lapse of
// time.
template <SupportedLanguages Language = SupportedLanguages::English>
void Lost() {
    const ShownWindows shown = ShownWindows::Begin(Language);
    shown.UI().ShowMainMissionTakePictureEndScreen(*First<MainMissionTimeBasedHabitatTakePicture>(shown.Game()),
                                                   nullptr);
}

// Wins a mission of catching fish after `Seconds`, and shows the window that opens then, over the sea.
template <int Seconds>
void WonAfter() {
    // BeginMission returns only after the habitat has finished loading, so the sea and its fish
    // can be used right away.
    const auto mission = PlayedCareer::BeginAlive().BeginMission(IMainMissionTypes::CatchTimeBased);
    // A cast to a reference throws std::bad_cast if the mission is of another class, so a wrong
    // mission ends the scene here.
    auto& hunt = dynamic_cast<MainMissionTimeBasedHabitatCatch&>(mission->MainMissionBase());
    // Set before the first catch is reported, because the last catch wins the mission and the time
    // played must be in place by then. The table uses 12 for a quick win and 70 for one that
    // misses the bonus.
    hunt.TheRuntimeData().TimePlayedInSeconds = Seconds;
    Habitat& sea = hunt.GetNewOrCurrentMissionHabitat()->AsHabitat();
    // CatchCountLeft() is asked again for each fish, so reports stop as soon as enough are caught.
    // With two left to catch and fish of kinds A, B, A, A, where A is required, the first and
    // third are reported; B is the wrong kind and the last A is no longer needed.
    for (const auto& fish : sea.Creatures().ToArray())
        if (hunt.CatchCountLeft() > 0 && fish->CreaturePrototype().Id() == hunt.RequiredCreaturePrototype()->Id())
            sea.ReportCreatureCaught(GfxCatchCreatureResult{fish.get(), &sea});
}
// Opens the window only when the screenshot arrives, which is after this function has returned.
void WonPhoto() {
    using Taken = Result<GetScreenshotResults, std::shared_ptr<IScreenshot>>;
    PlayedCareer& career = PlayedCareer::BeginAlive();
    const auto mission = career.BeginMission(IMainMissionTypes::TakePictureTimeBased);
    // The mission is captured by value, so this shared pointer keeps it alive until the callback
    // runs.
    const auto show = [&career, mission](const Taken& taken) {
        dynamic_cast<UIManager&>(*career.UIContext().UIManager())
            .WindowMakers()
            .Show(MissionWonWindow{
                {ModalWindowTypes::MissionTakePictureEndWon, Hold<GameBase>(&career.Game()), mission}, taken.Value2()});
    };
    // The photo is taken of the habitat the game is working on; BeginMission has gone there and
    // waited for it, so it must come first.
    career.Game()
        .HabitatWorkingOn()
        ->GetScreenshotDelayed(ScreenshotUseCases::HabitatMissionPhoto, false, platform::Rect(300, 100, 600, 400))
        ->Get(Fn(show), ExecutionModes::MainThreadLater);
}
// For this type BeginMission waits for the mini game to load and not for a container, so the meal
// can be reported to the running mini game. One report is enough to finish the stage.
void WonStage() {
    PlayedCareer& career = PlayedCareer::BeginAlive();
    const auto mission = career.BeginMission(IMainMissionTypes::EatCreatureStageBased);
    career.Game().MiniGameContainerWorkingOn()->ReportCreatureEaten(GfxEatCreatureResult{true, 1});
}

// Passes no picture and a single rating, FishTooSmall, so that the window has one complaint to
// show.
void PhotoThatMissed() {
    const ShownWindows shown = ShownWindows::Begin();
    shown.UI().ShowMainMissionTakePictureTakenScreen(*First<MainMissionTimeBasedHabitatTakePicture>(shown.Game()),
                                                     {nullptr, {HabitatTakePictureRatings::FishTooSmall}});
}
// First can't be used here, since it searches only the time-based missions and this one is based
// on stages.
void Stage() {
    const ShownWindows shown = ShownWindows::Begin();
    for (MainMissionBase* const each : shown.Game().Missions()->MainMissions())
        if (auto* const eater = dynamic_cast<MainMissionStageBasedMiniGameContainerEat*>(each))
            shown.UI().ShowMainMissionEatCreatureGetReadyScreen(*eater);
}
// Pays Level - 1 levels on top of the one the career starts with. LevelUp<15> pays 14, which makes
// 15 from a start at level 1, the same number that the window is given; the game and the window
// would disagree if only one were changed.
template <int Level>
void LevelUp() {
    const ShownWindows shown = ShownWindows::Begin();
    static_cast<void>(shown.Game().Payout({Currencies::LevelInternalOnly, Level - 1}, true, true));
    shown.UI().WindowMakers().Show(LevelUpWindow{Hold<GameBase>(&shown.Game()), Level});
}
// The same value of two diamonds fills both reward places of the window.
void DailyReward() {
    const ShownWindows shown = ShownWindows::Begin();
    const SimpleMonetaryValueStructBased reward(Currencies::Diamond, 2);
    shown.UI().WindowMakers().Show(DailyRewardWindow{Hold<GameBase>(&shown.Game()), reward, reward, 1});
}
// The temporary ShownWindows lives until the end of the full expression, so it is still there
// while the window is being opened. The two functions below rely on the same rule.
void Pause() { ShownWindows::Begin().UI().ShowPause({}); }
void Controls() { ShownWindows::Begin().UI().ShowSetupHabitatControls(); }
void ControlsOfTheEater() { ShownWindows::Begin().UI().ShowSetupMiniGameControls(); }

} // namespace

std::span<const TestScene> MissionWindowScenes() {
    // A name without angle brackets, such as Lost, takes the default language;
    // Lost<SupportedLanguages::Russian> is a separate function with the same steps.
    static constexpr TestScene scenes[] = {
        {"MissionStart", "what is sought, how long, what it pays", Start, 60, 1200, 540, false, &CareerAtLevel<1>},
        {"MissionStage", "the next stage, and what it pays", Stage, 60, 1200, 540, false, &CareerAtLevel<1>},
        {"MissionWon", "well done, and what it pays", WonAfter<12>, 60, 1200, 540, false},
        {"MissionWonSlowly", "a bonus that was missed, and by how much", WonAfter<70>, 60, 1200, 540, false},
        {"MissionWonPhoto", "the photo, to be kept", WonPhoto, 60, 1200, 540, false},
        {"MissionWonStage", "what the stage paid; there is a next one", WonStage, 60, 1200, 540, false},
        {"MissionLost", "why it was lost; he needn't pay", Lost, 60, 1200, 540, false, &CareerAtLevel<1>},
        {"MissionLostRussian", "the same in long words", Lost<SupportedLanguages::Russian>, 60, 1280, 960, false,
         &CareerAtLevel<1>},
        {"MissionPhoto", "what is wrong with the photo", PhotoThatMissed, 60, 1200, 540, false, &CareerAtLevel<1>},
        {"NewLevel", "the level, what it pays and brings", LevelUp<15>, 60, 1200, 540, false},
        {"DailyReward", "today's diamonds; twice as many for an advert", DailyReward, 60, 1200, 540, false,
         &CareerAtLevel<1>},
        {"PauseOfADive", "going on is the largest button; the way out stands apart", Pause, 60, 1200, 540, false,
         &CareerAtLevel<1>},
        {"DiveControls", "sticks and button as in a dive, what each side does, sliders between them", Controls, 60,
         1200, 540, false, &CareerAtLevel<1>},
        {"EaterControls", "one stick on the right", ControlsOfTheEater, 60, 1200, 540, false, &CareerAtLevel<1>},
    };
    return scenes;
}

} // namespace scenes
