/*
 * Shows what a new player meets on his first steps through the tutorial. NewPlayer starts a career
 * with the tutorial switched on, finishes the steps that come before the wanted one, and may add a
 * tank with fish. The scene then opens the window or mode in which that step points at something.
 * Here the tutorial's state is the subject, so each scene starts afresh and none shares a career.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/engine/AppQuitting.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/scene/SceneObject.h"
#include "scenes/Scenes.h"
#include "scenes/app/PlayedCareer.h"
#include "scenes/gfx/ShownCareer.h"
#include "support/game/OwnedTank.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/tutorial/TutorialSteps.h"

namespace scenes {

using namespace kt7;

namespace {

using Steps = TutorialTypes;

// A new player over the real engine, who has finished all steps before `next`. He has a tank with `fish` fish, or none
// if that is -1.
class NewPlayer {
public:
    // The language and the finished steps are set before the tank is visited, so that the game
    // runs with the wanted step as the next one.
    explicit NewPlayer(TutorialTypes next, int fish = -1, SupportedLanguages language = SupportedLanguages::English)
        : career_(Begin()) {
        career_.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(language);
        GameReal& game = career_.Game();
        // Follows the After links backwards, from the step before `next` to the very first, where
        // the lookup gives null. If C comes after B and B after A, NewPlayer(C) finishes B, then
        // A, and leaves C open. `next` itself must be a known step, for its result is used
        // unchecked.
        for (const TutorialStep* step = FindTutorialStep(FindTutorialStep(next)->After); step;
             step = FindTutorialStep(step->After))
            Tutorial().FinishTutorial(step->Type);
        // Zero isn't the same as -1: it goes on and gives an empty tank.
        if (fish < 0) return;
        AquariumCreationData data = tests::NewTankData(game, tests::AquariumTypes::RectTutorial);
        for (int i = 0; i < fish; ++i) data.Creatures.push_back(tests::CreatureData(game, "WhiteCloudMinnow"));
        tank_ = &career_.Visit(data);
        // Gives the tutorial time to react to the new tank.
        career_.Play(3, 20);
    }

    ITutorialManager& Tutorial() { return *career_.UIContext().TutorialManager(); }
    UIManager& UI() { return dynamic_cast<UIManager&>(*career_.UIContext().UIManager()); }
    // Only for a player made with zero fish or more; without a tank the pointer is null.
    Aquarium& Tank() { return *tank_; }
    void Enter(GameUIModes mode) { career_.UIContext().SessionManager()->UIData().UIMode().Request(mode); }

private:
    // Unlike ShownWindows::Begin, it doesn't look for a former career, because steps finished
    // there would spoil this one. It also asks for the tutorial in the UI settings.
    static ShownCareer& Begin() {
        AppQuitting::Set(false); // still set since the last scene ended
        return ShownCareer::Begin([](ShownCareer& career, tests::CareerStage::Settings& settings) {
            SetupComponent& canvases = MakeGameCanvases();
            career.Canvases = &canvases.Owner();
            UseCanvases(settings, canvases, [&career]() -> IUIContext& { return career.UIContext(); },
                        {.Tutorial = true});
        });
    }

    ShownCareer& career_;
    Aquarium* tank_ = nullptr;
};

void FirstMenu() { NewPlayer(Steps::EnterAquariumList).UI().ShowMainMenuByClosingOtherWindows(); }
// The constructor does all the work: the open step shows itself while it plays.
void FirstTankBought() { NewPlayer(Steps::WellDoneZooming, 0); }
void FirstZoom() { NewPlayer(Steps::ZoomAquariumInAllDirections, 0); }
void FirstFishIn(SupportedLanguages language) {
    // Three fish, fewer than the ten of the later scenes, so that the window still has some to ask
    // for.
    NewPlayer player(Steps::Buy10Fish, 3, language);
    player.UI().ShowAddCreature(&player.Tank());
}
void FirstFish() { FirstFishIn(SupportedLanguages::English); }
void FirstFishRussian() { FirstFishIn(SupportedLanguages::Russian); }
void FirstFishGerman() { FirstFishIn(SupportedLanguages::German); }
// Ten fish, as the step of buying them is over by now. The step becomes visible in the feeding
// mode, which has to be requested.
void FirstFeeding() { NewPlayer(Steps::FeedMode, 10).Enter(GameUIModes::AquariumFeed); }
void FirstSale() { NewPlayer(Steps::SellAllFish, 10).Enter(GameUIModes::AquariumEditCreatures); }
void FirstLevel() {
    NewPlayer player(Steps::BasicsDone, 0);
    // The constructor leaves this step open, so it is finished here, before the player rises a
    // level.
    player.Tutorial().FinishTutorial(Steps::BasicsDone);
    player.UI().ShowMainMenuByClosingOtherWindows();
    auto& game = dynamic_cast<GameReal&>(player.Tank().Game());
    // Adds the whole total for level 2 and one more, so the level is reached whatever points he
    // already has. If 100 were required, he would get 101.
    static_cast<void>(game.AddGamePoints(game.GamePoints().GetTotalPointsRequiredForLevel(2) + 1, false));
}
void SomethingNew() {
    NewPlayer player(Steps::MissionsAvailable, 10);
    // Enabled, not finished, so that its message is still to come.
    player.Tutorial().EnableTutorial(Steps::SkillLargerTank);
}
void DotsOnDoors() {
    NewPlayer player(Steps::MissionsAvailable, 10);
    player.Tutorial().FinishTutorial(Steps::MissionsAvailable);
    // Finished one by one after the step they wait behind, and before the menu opens, so that it
    // opens with their dots.
    for (const TutorialTypes step : {Steps::FeatureSaltwater, Steps::FeatureRecolor, Steps::FeatureShallowHabitat})
        player.Tutorial().FinishTutorial(step);
    player.UI().ShowMainMenuByClosingOtherWindows();
}

} // namespace

std::span<const TestScene> TutorialScenes() {
    // A new scene here should leave out the shared start as well, since the constructor begins a
    // new career every time.
    static constexpr TestScene scenes[] = {
        {"FirstMenu", "only \"Aquariums\" glows, and a hand taps it", FirstMenu, 60, 1200, 540, false},
        {"FirstTankBought", "an empty green tank, praised with one button", FirstTankBought, 60, 1200, 540, false},
        {"FirstZoom", "two hands that pinch over the empty tank", FirstZoom, 60, 1200, 540, false},
        {"FirstFish", "the minnow in the middle, its price glows; how many are missing", FirstFish, 60, 1200, 540,
         false},
        {"FirstFishRussian", "no word is cut", FirstFishRussian, 60, 1280, 960, false},
        {"FirstFishGerman", "no word is cut", FirstFishGerman, 60, 1200, 540, false},
        {"FirstFeeding", "a hand over open water, hungry fish", FirstFeeding, 60, 1200, 540, false},
        {"FirstSale", "only the red button in the lower row glows", FirstSale, 60, 1200, 540, false},
        {"FirstLevel", "the 2 and its rewards, both free; \"Collect\" glows", FirstLevel, 90, 1200, 540, false},
        {"SomethingNew", "one message with one button", SomethingNew, 60, 1200, 540, false},
        {"DotsOnDoors", "golden dots on aquariums, habitats and the lab", DotsOnDoors, 60, 1200, 540, false},
    };
    return scenes;
}

} // namespace scenes
