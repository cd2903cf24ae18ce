#include "contracts/missions/MissionResults.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

template <class TMission>
TMission* First(GameReal& game) {
    for (auto* const each : game.Missions()->MainMissionsTimeBased())
        if (auto* const found = dynamic_cast<TMission*>(each)) return found;
    return nullptr;
}

template <SupportedLanguages Language = SupportedLanguages::English>
void Start() {
    const ShownWindows shown = ShownWindows::Begin(Language);
    shown.UI().ShowMainMissionInfoOrStartScreenIfAlreadyStarted(*First<MainMissionTimeBasedHabitatCatch>(shown.Game()));
}
template <SupportedLanguages Language = SupportedLanguages::English>
void Lost() {
    const ShownWindows shown = ShownWindows::Begin(Language);
    shown.UI().ShowMainMissionTakePictureEndScreen(*First<MainMissionTimeBasedHabitatTakePicture>(shown.Game()),
                                                   nullptr);
}
void PhotoThatMissed() {
    const ShownWindows shown = ShownWindows::Begin();
    shown.UI().ShowMainMissionTakePictureTakenScreen(*First<MainMissionTimeBasedHabitatTakePicture>(shown.Game()),
                                                     {nullptr, {HabitatTakePictureRatings::FishTooSmall}});
}
void Pause() { ShownWindows::Begin().UI().ShowPause({}); }
void Controls() { ShownWindows::Begin().UI().ShowSetupHabitatControls(); }
void ControlsOfTheEater() { ShownWindows::Begin().UI().ShowSetupMiniGameControls(); }

constexpr TestScene Scenes[] = {
    {"MissionStart", "what is sought, how long, what it pays", Start, 60, 1200, 540, false},
    {"MissionLost", "why it was lost; he needn't pay", Lost, 60, 1200, 540, false},
    {"MissionLostRussian", "the same in long words", Lost<SupportedLanguages::Russian>, 60, 1280, 960, false},
    {"MissionPhoto", "what is wrong with the photo", PhotoThatMissed, 60, 1200, 540, false},
    {"PauseOfADive", "going on is the largest button; the way out stands apart", Pause, 60, 1200, 540, false},
    {"DiveControls", "sticks and button as in a dive, what each side does, sliders between them", Controls, 60, 1200,
     540, false},
    {"EaterControls", "one stick on the right", ControlsOfTheEater, 60, 1200, 540, false},
};

} // namespace

std::span<const TestScene> MissionWindowScenes() { return Scenes; }

} // namespace scenes
