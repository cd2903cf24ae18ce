/*
 * Measures the HUD as a player would meet it: each usable control must lie on the screen, be
 * reachable by a finger, keep clear of the others and show its name uncut. `Check` does this for
 * whatever HUD is open, and the tests bring the game into one state after another, through
 * languages, modes, selections, missions and screen sizes. The size that `Check` measures against
 * has to change together with the host's screen, which `Resize` takes care of.
 */
#include "contracts/containers/NurseryTypes.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionBase.h"
#include "game/modes/GameRealPoints.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/host/Host.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/Text.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/HudControl.h"
#include "ui/input/Taps.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

namespace kt7 {
namespace {

using enum GameUIModes;

// Checks the HUDs on a phone, a computer and a tablet, with real texts.
class HudLayout : public testing::TestWithParam<platform::Vector2Int> {
protected:
    static constexpr float SmallestLetters = 0.75f; // share of the usual size: long names may shrink a little
    static constexpr float Fingertip = 52;          // canvas units; 6.2 mm on a phone of 6.1 inches

    // `Pressed` points into the living HUD, so a list of faces is valid only until the HUD
    // changes. `Check` collects it after its pause and uses it without playing further.
    struct Face {
        std::string Name;
        platform::Rect Place; // pixels
        const platform::SceneObject* Pressed;
    };

    HudLayout() {
        // Unlocks everything.
        Game().RealGamePoints().Set(Game().GamePoints().GetTotalPointsRequiredForLevel(98), false);
        career.Play(1, 20);
        // Windows that opened after the jump in level would lie over the HUD and make its controls
        // look covered.
        career.Windows().CloseAllModalWindows();
        career.Play(1, 20);
    }

    GameReal& Game() { return career.stage.Game(); }
    IGameSessionManagerIUIData& Session() { return career.stage.UIContext().SessionManager()->UIData(); }
    platform::SceneObject& Huds() { return career.Canvases().Hud.Canvas->Owner(); }
    platform::Rect PlaceOf(const platform::SceneObject& node) {
        // The scale is read from the current screen properties on each call, so the result is also
        // right after the screen has been resized.
        return RectTransformExtensions::GetRectInScreenCoordinates(
            dynamic_cast<const platform::RectTransform&>(node.Transform()),
            career.stage.UIContext().ScreenManager()->ScreenProperties().Get()->ScreenScale());
    }
    // Returns the controls that a finger can press, with their places.
    std::vector<Face> Faces() {
        std::vector<Face> faces;
        // Takes the name from the HUD control but the place from the control inside it that is
        // really pressed. Controls that cannot be used at the moment are left out and so are not
        // measured.
        for (const HudControl* const control : Huds().GetAllInChildren<HudControl>(false))
            if (const auto* const pressed = control->Owner().GetInChildren<platform::Control>({}, false);
                pressed && pressed->IsUsable())
                faces.push_back({control->Owner().Name(), PlaceOf(pressed->Owner()), &pressed->Owner()});
        return faces;
    }

    void Check(const std::string& where) {
        career.Play(0.5, 20);
        const std::vector<Face> faces = Faces();
        // Without this, a HUD that failed to open would pass, as the loops below would have
        // nothing to examine.
        EXPECT_FALSE(faces.empty()) << where;
        const std::vector<TapPlace> taps = TapPlaces();
        for (size_t i = 0; i < faces.size(); ++i) {
            const platform::Rect& face = faces[i].Place;
            const std::string which = where + ": " + faces[i].Name;
            const auto isReached = [&face](const TapPlace& tap) { return face.Contains(tap.At); };
            const platform::Rect all({}, platform::Vector2(screen_));
            // A rectangle whose lowest and highest corners are both on the screen lies on it
            // entirely.
            EXPECT_TRUE(all.Contains(face.Min()) && all.Contains(face.Max())) << which << " leaves the screen";
            EXPECT_TRUE(std::ranges::any_of(taps, isReached)) << which << " is covered";
            // Half a fingertip is 26 canvas units, and the scale factor turns them into pixels.
            // With a factor of 0.5 the test points are 13 pixels from the centre.
            const float reach = Fingertip / 2 * career.Canvases().Hud.Canvas->ScaleFactor();
            for (const platform::Vector2 side : {platform::Vector2{-reach, 0}, {reach, 0}, {0, -reach}, {0, reach}}) {
                // Asks what a press would hit to the left, right, below and above the centre. It
                // must belong to the control itself, so a neighbour that reaches into this area
                // fails as well as a control that is too small.
                const platform::SceneObject* const hit = platform::UiEvents::Now().ObjectAt(face.Center() + side);
                EXPECT_TRUE(hit && hit->Transform().IsBelow(faces[i].Pressed->Transform()))
                    << which << " is smaller than a fingertip";
            }
            // Starts behind i, so each pair is compared once and no control with itself.
            for (size_t k = i + 1; k < faces.size(); ++k)
                EXPECT_FALSE(face.Overlaps(faces[k].Place)) << which << " touches " << faces[k].Name;
        }
        for (const HudControl* const control : Huds().GetAllInChildren<HudControl>(false)) {
            const platform::Text* const name =
                control->Label ? control->Label->GetInstanceThinkTwiceBeforeUsing() : nullptr;
            // Controls without a label, or whose label has no text object, have no name that could
            // be cut.
            if (name) {
                // The text may be wider than its box as long as shrinking it to 0.75 makes it fit,
                // with 1 unit left for rounding. In a box 89 wide, a text of 120 just passes,
                // since 120 × 0.75 = 90.
                EXPECT_LE(name->PreferredWidth() * SmallestLetters,
                          dynamic_cast<const platform::RectTransform&>(name->Owner().Transform()).Size().x + 1)
                    << where << ": " << name->String() << " is cut";
            }
        }
    }
    void Toggle(std::string_view name) {
        // Passes over nodes that have the name but no toggle in them. The first match returns, so
        // the failure at the end is reached only if there was none.
        for (platform::SceneObject* const node : Huds().Tree(false))
            if (node->Name() == name)
                if (auto* const toggle = node->GetInChildren<platform::Toggle>({}, false))
                    return toggle->SetIsOn(!toggle->IsOn());
        FAIL() << name;
    }
    void Enter(ContainerBase& place) {
        place.WorkOnContainer();
        career.Play(1.5, 20); // until the place is loaded
    }
    void CheckMode(GameUIModes mode, const std::string& where) {
        // If the request failed, `Check` would measure the mode before it under a wrong name. The
        // assertion leaves just this helper, and the test goes on with its next state.
        ASSERT_TRUE(Session().UIMode().Request(mode)) << platform::EnumName(mode);
        Check(where + platform::EnumName(mode));
    }

    void Resize(platform::Vector2Int size) {
        // Starts from the present screen so that its other properties stay as they are. The safe
        // area depends on the size and is computed anew.
        platform::ScreenInfo screen = platform::Input::Now().Screen();
        screen.Size = screen_ = size;
        screen.SafeArea = tests::SafeAreaOf(size);
        platform::Host::Now().SetScreen(screen);
    }

    // The size that `Check` takes for the screen. It must equal the one that the host was given
    // last.
    platform::Vector2Int screen_ = GetParam();
    tests::WindowedCareer career{
        {.Screen = GetParam(), .SafeArea = tests::SafeAreaOf(GetParam()), .Language = SupportedLanguages::English}};
};

TEST_P(HudLayout, NothingTouchesAndNoNameIsCut) {
    // The tank needs a fish and a decoration, because the buttons for a selected object can be
    // checked only if there is something to select.
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures = {tests::CreatureData(Game(), "cpd1")};
    Aquarium& tank = tests::OwnTank(Game(), data);
    static_cast<void>(
        tank.BuyDecorationViaPrototype(*Game().Decorations().GetTheOnePrototype(Identifier("dpd10")), nullptr));
    const auto little =
        Game().Nurseries().GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)->GetDefaultCreationParameters();
    const auto nursery = little.Create(Game());
    Game().Nurseries().Items().Restore(nursery);
    for (const SupportedLanguages language : platform::EnumValues<SupportedLanguages>()) {
        // Set before the tank is entered, so the states that follow are all measured with the
        // texts of this language.
        career.stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(language);
        const std::string in = std::string(platform::EnumName(language)) + ", ";
        Enter(tank);
        Check(in + "tank");
        Toggle("ToggleMore");
        Check(in + "tank, more");
        for (const GameUIModes mode : {AquariumFeed, AquariumEditGravel, AquariumEditBackground, AquariumEditLight,
                                       AquariumEditScattered, AquariumEditDeco, AquariumEditCreatures})
            CheckMode(mode, in);
        // Relies on AquariumEditCreatures being the last mode in the loop above. For the
        // decoration the mode has to be changed first.
        Session().EditCreatureMode().SetSelection(tank.Creatures().TheItems()[0].get());
        Check(in + "a fish");
        ASSERT_TRUE(Session().UIMode().Request(AquariumEditDeco));
        Session().EditDecorationMode().SetSelection(tank.Decorations().TheItems()[0].get());
        Check(in + "a stone");
        Enter(*nursery);
        Check(in + "nursery");
        CheckMode(NurseryEditCreatures, in);
        Enter(*Game().Habitats().TheItems()[0]);
        Check(in + "dive");
        CheckMode(HabitatPhoto, in);
        CheckMode(HabitatCatch, in);
    }
    // Missions are checked in the language that the loop above set last, since nothing sets it
    // back.
    for (const IMainMissionTypes type : {IMainMissionTypes::TakePictureTimeBased, IMainMissionTypes::CatchTimeBased,
                                         IMainMissionTypes::CleanTimeBased, IMainMissionTypes::EatCreatureStageBased})
        for (MainMissionBase* const mission : Game().Missions()->MainMissions())
            if (mission->Type() == type && !Game().CurrentMissionOrNull()) {
                MainMissionEncapsulation::Create(mission)->PlayWithUIIntegration(career.stage.UIContext());
                career.Play(1.5, 20);
                Check(platform::EnumName(type));
                mission->Stop();
            }
}

// All controls must find their places again when the screen's size changes: the player may resize the game's window or
// unfold a phone.
TEST_P(HudLayout, EverythingFollowsTheScreen) {
    AquariumCreationData data = tests::NewTankData(Game());
    data.Creatures = {tests::CreatureData(Game(), "cpd1")};
    // A tank and a habitat are enough here, as they have different HUDs. Modes and languages are
    // left to the test above.
    ContainerBase* const places[] = {&tests::OwnTank(Game(), data), Game().Habitats().TheItems()[0].get()};
    for (ContainerBase* const place : places) {
        // The place before ended at 2400 × 1080. Each place is entered at the size of this run, so
        // the changes that follow start from there.
        Resize(GetParam());
        Enter(*place);
        // Goes from large to small, then to a screen higher than wide, then to a very wide one.
        // The place is not entered again in between, so the open HUD has to adapt by itself.
        for (const platform::Vector2Int size :
             {platform::Vector2Int{1600, 1000}, {960, 540}, {1000, 1200}, {2400, 1080}}) {
            Resize(size);
            Check(fmt::format("{} on {} x {}", place->GivenName(), size.x, size.y));
        }
    }
}

// Both tests run once for each of these sizes, with a new game each time.
INSTANTIATE_TEST_SUITE_P(Screens, HudLayout,
                         testing::Values(platform::Vector2Int{1200, 540}, platform::Vector2Int{960, 540},
                                         platform::Vector2Int{1280, 960}),
                         [](const auto& screen) {
                             // GoogleTest allows only letters, digits and underscores in these
                             // names and needs them to be unique, hence a form such as 1200x540.
                             return std::to_string(screen.param.x) + "x" + std::to_string(screen.param.y);
                         });

} // namespace
} // namespace kt7
