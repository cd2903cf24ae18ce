/*
 * Checks on two screen sizes that the tutorial's cards lie clear of the controls the player needs.
 * Both tests start a full career, finish the steps that do not matter, let the UI play until
 * things have settled, and compare rectangles from PlaceOf(). The first goes through the window
 * openers and every message that follows, the second looks at a single message in a dive.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/modes/GameReal.h"
#include "platform/base/NamedEnum.h"
#include "platform/ui/Control.h"
#include "support/game/FullCareer.h"
#include "support/ui/AllOpeners.h"
#include "support/ui/WindowedCareer.h"
#include "ui/huds/HudHabitat.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/tutorial/TutorialSteps.h"
#include "ui/tutorial/TutorialUI.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// Gives a part's rectangle in world space, so that parts of different canvases can be compared.
// Only two opposite corners are converted, which is right as long as the part is not rotated. A
// local rectangle from (-45, -30) to (45, 30) around (100, 100) at scale 2 becomes position (10,
// 40) and size (180, 120).
platform::Rect PlaceOf(const platform::RectTransform& part) {
    const platform::Rect local = part.LocalRect();
    const platform::Vector2 low = part.PointToWorld(platform::Vector3(local.Min())).XY();
    return {low, part.PointToWorld(platform::Vector3(local.Max())).XY() - low};
}

class TutorialCards : public testing::TestWithParam<platform::Vector2Int> {};

// A message of the tutorial must not cover what it explains: the tabs and cards of a window. It may cover the window's
// foot.
TEST_P(TutorialCards, LeaveTheirWindowFree) {
    tests::WindowedCareer career{{.Screen = GetParam(), .Language = SupportedLanguages::German, .Tutorial = true}};
    tests::StartFullCareer(career.stage);
    ITutorialManager& tutorial = *career.stage.UIContext().TutorialManager();
    for (const TutorialTypes type : platform::EnumValues<TutorialTypes>()) {
        const TutorialStep* const step = FindTutorialStep(type);
        const bool isMessage = step && step->Window && !step->HasTarget() && step->Says.Large;
        // Types without a step are finished as well, so that only large messages about a window
        // can come up.
        isMessage ? tutorial.EnableTutorial(type) : tutorial.FinishTutorial(type);
    }
    const std::shared_ptr<GameReal> game = Hold(&career.stage.Game());
    const tests::OpenerPlaces at = tests::OpenerPlaces::InFullCareer(*game);
    int seen = 0;
    for (const tests::Opener& opener : tests::AllOpeners(career.UI(), at)) {
        // Each opener starts with the previous window gone, or its controls would be measured
        // along with the new ones.
        career.Windows().CloseAllModalWindows();
        career.Frame();
        opener.Show();
        // One window can bring several messages in a row. Time passes before each look, so that
        // the next one can come, and the loop ends when none does.
        for (career.Play(0.3, 10); tutorial.IsTutorialShown(); career.Play(0.3, 10)) {
            career.Play(0.5, 10); // until the message has moved in
            const std::string name = platform::EnumName(tutorial.TutorialTypeShown());
            const auto* const view = career.Canvases().Tutorial.Canvas->Owner().GetInChildren<TutorialUI>();
            const platform::Rect card = PlaceOf(*view->Panel);
            for (const auto* const control : career.Canvas().GetAllInChildren<platform::Control>(false)) {
                const std::string& part = control->Owner().Name();
                const bool isInFoot = part == "ButtonHelp" || part == "ButtonPig" || part == "ButtonFilter";
                EXPECT_TRUE(isInFoot || !card.Overlaps(PlaceOf(*control->Owner().Get<platform::RectTransform>())))
                    << name << " lies on " << part << " of " << opener.Name;
            }
            // Without this the same message would stay and the loop would not end.
            tutorial.HideCurrentTutorial(true);
            ++seen;
        }
    }
    // Makes sure that messages were really compared, as the loops above would also pass with none.
    EXPECT_GT(seen, 20);
}

// In a dive, a message must not cover the button that catches animals and takes photos.
TEST_P(TutorialCards, LeaveTheButtonOfADiveFree) {
    tests::WindowedCareer career{{.Screen = GetParam(), .Tutorial = true}};
    tests::StartFullCareer(career.stage);
    career.Windows().CloseAllModalWindows();
    ITutorialManager& tutorial = *career.stage.UIContext().TutorialManager();
    for (const TutorialTypes type : platform::EnumValues<TutorialTypes>())
        if (type != TutorialTypes::FeatureDiscoveries) tutorial.FinishTutorial(type);
    career.stage.Game().Habitats().TheItems()[0]->WorkOnContainer();
    career.Play(1.5, 20);
    career.stage.UIContext().SessionManager()->UIData().UIMode().Request(GameUIModes::HabitatCatch);
    // Enabled only after the dive has been requested. The play that follows gives the HUD and the
    // card time to reach their places.
    tutorial.EnableTutorial(TutorialTypes::FeatureDiscoveries);
    career.Play(1.5, 20);
    ASSERT_EQ(tutorial.TutorialTypeShown(), TutorialTypes::FeatureDiscoveries);
    const auto* const view = career.Canvases().Tutorial.Canvas->Owner().GetInChildren<TutorialUI>();
    const auto* const dive = career.Canvases().Hud.Canvas->Owner().GetInChildren<HudHabitat>();
    EXPECT_FALSE(PlaceOf(*view->Panel).Overlaps(PlaceOf(*dive->Action->Owner().Get<platform::RectTransform>())));
}

// One wide screen, about 2.1 to 1, and one of 4 to 3.
INSTANTIATE_TEST_SUITE_P(Screens, TutorialCards,
                         testing::Values(platform::Vector2Int(1140, 540), platform::Vector2Int(1024, 768)));

} // namespace
} // namespace kt7
