/*
 * Compares the controls in the setup window with those of a running dive, mostly by their
 * rectangles in pixels of the screen. The fixture enters the first habitat and requests the catch
 * mode, so a test begins in a dive. Tests then move sliders, drag the button, press beside a stick
 * or resize the screen, let time pass, and measure again. Measured places also serve as targets
 * for the finger, so they must be taken after the layout has settled and again after it changes.
 */
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/host/Host.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "support/ui/WindowedCareer.h"
#include "ui/huds/HudHabitat.h"
#include "ui/manager/UIManager.h"
#include "ui/pictures/HabitatMapUI.h"
#include "ui/startup/SetupComponent.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/sticks/VirtualStickUI.h"
#include "ui/windows/menu/ModalWindowSettingsUI.h"
#include "ui/windows/missions/PauseWindows.h"

#include <gtest/gtest.h>

#include <vector>

// Tests that a dive has the controls that the player has set up in the window of controls.
namespace kt7 {
namespace {

using platform::Rect, platform::Vector2, platform::Vector2Int;

class DiveControls : public testing::Test {
protected:
    // The order matters: open windows are closed, then the habitat is entered and gets time to
    // load, and only then is the mode requested. The last wait lets the HUD follow.
    DiveControls() {
        career.Windows().CloseAllModalWindows();
        Game().Habitats().TheItems()[0]->WorkOnContainer();
        career.Play(1.5, 20);
        career.stage.UIContext().SessionManager()->UIData().UIMode().Request(GameUIModes::HabitatCatch);
        career.Play(0.5, 20);
    }

    GameReal& Game() { return career.stage.Game(); }
    // These are the stored settings, not the window's widgets, so a test can see that a change in
    // the window has arrived there.
    auto& Options() { return career.stage.UIContext().GlobalSettingsManager()->GlobalSettings().Habitats(); }
    // Searches the canvas of the HUD, whereas Open() searches the one of the windows.
    HudHabitat& Dive() { return *career.Canvases().Hud.Canvas->Owner().GetInChildren<HudHabitat>(); }
    // The returned window is good until Close(). Pointers to its sliders end with it, too.
    ModalWindowControlsUI& Open() {
        career.UI().ShowSetupHabitatControls();
        career.Play(0.2);
        return *career.Canvas().GetInChildren<ModalWindowControlsUI>();
    }
    void Close() {
        career.PressBack();
        career.Play(0.2);
    }
    // Returns the view's rectangle in pixels of the screen.
    Rect PlaceOf(const platform::Component& view) {
        // The scale is read on each call because a test changes the screen in between. A view
        // without a RectTransform makes the cast throw.
        return RectTransformExtensions::GetRectInScreenCoordinates(
            dynamic_cast<const platform::RectTransform&>(view.Owner().Transform()),
            career.stage.UIContext().ScreenManager()->ScreenProperties().Get()->ScreenScale());
    }
    // Needs a CanvasGroup on the view's own object; one on a parent isn't considered.
    static float AlphaOf(const platform::Component& view) { return view.Owner().Get<platform::CanvasGroup>()->Alpha(); }

    tests::WindowedCareer career;
};

TEST_F(DiveControls, AreInADiveAsTheWindowShowsThem) {
    // The window names its sticks by side, the dive by what they do. The stored placing tells
    // which belong together: with LeftRotateRightMove, the left one is the dive's stick for the
    // view. Sticks are compared by width, the button also by position and opacity.
    const auto isAlike = [this](ModalWindowControlsUI& shown) {
        const bool swapped = Options().ControlPlacing().Get() == GameGlobalSettingsControlPlacings::LeftRotateRightMove;
        const auto& left = swapped ? *Dive().VirtualStickView : *Dive().VirtualStickMove;
        const auto& right = swapped ? *Dive().VirtualStickMove : *Dive().VirtualStickView;
        EXPECT_NEAR(PlaceOf(*shown.StickLeft).width, PlaceOf(left).width, 0.5f);
        EXPECT_NEAR(PlaceOf(*shown.StickRight).width, PlaceOf(right).width, 0.5f);
        EXPECT_NEAR(PlaceOf(*shown.Action).width, PlaceOf(*Dive().Action).width, 0.5f);
        EXPECT_NEAR(PlaceOf(*shown.Action).x, PlaceOf(*Dive().Action).x, 0.5f);
        EXPECT_NEAR(AlphaOf(*shown.Action), AlphaOf(*Dive().Action), 0.01f);
    };
    ModalWindowControlsUI& shown = Open();
    isAlike(shown);
    std::vector<platform::Slider*> amounts;
    for (const auto& row : shown.Options->Amounts) amounts.push_back(row->Owner().GetInChildren<platform::Slider>());
    // Taken before anything is changed, as these are the values that the reset must bring back.
    const std::vector<float> usual{amounts[0]->Value(), amounts[1]->Value(), amounts[2]->Value(), amounts[3]->Value()};
    for (size_t i = 0; i < amounts.size(); ++i) {
        // The sliders get 0, 0.2, 0.4 and so on. As the amounts differ, a slider that acts on the
        // wrong control is noticed.
        amounts[i]->SetValue(0.2f * static_cast<float>(i));
        career.Frame();
        isAlike(shown);
    }
    // The sticks must differ in size here, or `isAlike` could not tell after the swap whether they
    // have changed sides.
    EXPECT_GT(PlaceOf(*Dive().VirtualStickMove).width, PlaceOf(*Dive().VirtualStickView).width);
    career.Tap("ButtonSwap");
    isAlike(shown);
    for (const auto& row : {shown.Options->Switches[0], shown.Options->Switches[1]}) {
        auto* const option = row->Owner().GetInChildren<platform::Toggle>();
        // Turns the switch to its opposite. The checks below expect the options to be on, so they
        // rely on them being off at first.
        option->SetIsOn(!option->IsOn());
    }
    EXPECT_TRUE(Game().SettingsBase().HabitatsStickyController());
    EXPECT_FALSE(Game().SettingsBase().MiniGamesStickyController()); // mini games have an option of their own
    EXPECT_TRUE(Options().FlipViewAxis().Get());

    Close();
    // The running dive must show its sticks where the window had them, and they must react to a finger there.
    career.Play(0.5, 20);
    const Rect moves = PlaceOf(*Dive().VirtualStickMove), looks = PlaceOf(*Dive().VirtualStickView);
    // After the swap, the whole stick for moving must lie to the right of the other one, without
    // overlapping it.
    EXPECT_GT(moves.x, looks.x + looks.width);
    Habitat& sea = *Game().Habitats().TheItems()[0];
    career.screen.Press(moves.Center()); // the sticks don't move to the finger
    career.Play(0.2);
    // If the dive had kept the old sides, this finger would have met the stick for the view.
    EXPECT_TRUE(sea.VirtualStickMove().IsInUse());
    EXPECT_FALSE(sea.VirtualStickViewDirection().IsInUse());
    career.screen.Release();
    career.Play(1);

    ModalWindowControlsUI& again = Open();
    career.Tap("ButtonReset");
    career.Frame();
    isAlike(again);
    EXPECT_EQ(Options().ControlPlacing().Get(), GameGlobalSettingsControlPlacings::LeftMoveRightRotate);
    EXPECT_FALSE(Options().FlipViewAxis().Get());
    // The sliders are fetched from the new window, since those in `amounts` belonged to the closed
    // one.
    for (size_t i = 0; i < usual.size(); ++i)
        EXPECT_NEAR(again.Options->Amounts[i]->Owner().GetInChildren<platform::Slider>()->Value(), usual[i], 0.01f);
    Close();
}

TEST_F(DiveControls, ATapOnTheMapLeavesTheStickWhereItIs) {
    const Rect map = PlaceOf(*Dive().DynamicThumbnailHabitatMap);
    const Rect before = PlaceOf(*Dive().VirtualStickView);
    // Five pixels above the map's lower edge: still on the map, but close to what lies around it.
    career.screen.Press({map.Center().x, map.y + 5});
    career.Play(0.2);
    EXPECT_FALSE(Game().Habitats().TheItems()[0]->VirtualStickViewDirection().IsInUse());
    career.screen.Release();
    career.Play(0.5, 20);
    EXPECT_LT(Distance(PlaceOf(*Dive().VirtualStickView).Center(), before.Center()), 1);
}

TEST_F(DiveControls, APressWhileTheDiveLoadsLeavesTheStickWhereItIs) {
    IConnectionFromGfxIUI& ui = career.stage.Managers().Get<IConnectionFromGfxManager>()->UI();
    const Rect before = PlaceOf(*Dive().VirtualStickView);
    // One height above the centre, which is half a height beyond the stick's upper edge.
    const Vector2 beside = before.Center() + Vector2(0, before.height);
    // Measures only after the finger is lifted, so it tells where the stick stays.
    const auto press = [&] {
        career.screen.Press(beside);
        career.Play(0.2);
        career.screen.Release();
        career.Play(0.5, 20);
        return PlaceOf(*Dive().VirtualStickView).Center();
    };
    // Must be matched by the one call that hides it below.
    ui.ShowPleaseWaitRememberingHowOftenItWasCalled();
    EXPECT_LT(Distance(press(), before.Center()), 1);
    ui.HidePleaseWaitNeededToBeCalledAsOftenAsShowWasCalled();
    // The same press now moves the stick to the finger. This proves that the place reacts, and
    // that only the waiting held the stick back before.
    EXPECT_LT(Distance(press(), beside), 1);
}

TEST_F(DiveControls, TheButtonStaysWhereItWasDraggedAndOnEveryScreen) {
    // The shapes are 16:9, 20:9 and 4:3, so a place that fits one of them need not fit the next.
    for (const Vector2Int size : {Vector2Int(960, 540), Vector2Int(1200, 540), Vector2Int(1280, 960)}) {
        SCOPED_TRACE(size.x);
        const Rect whole(0, 0, static_cast<float>(size.x), static_cast<float>(size.y));
        // Allows half a pixel for rounding.
        const auto isInside = [&](const Rect& place) {
            EXPECT_GE(place.x, -0.5f);
            EXPECT_GE(place.y, -0.5f);
            EXPECT_LE(place.x + place.width, whole.width + 0.5f);
            EXPECT_LE(place.y + place.height, whole.height + 0.5f);
        };
        platform::Host::Now().SetScreen(platform::ScreenInfo{.Size = size, .SafeArea = whole});
        career.Play(0.5, 20);
        // The four corners and a place inside. On 960 x 540, the last one is (576, 162). In a
        // corner the finger pulls the button's centre to the very edge, so the window has to hold
        // it back.
        for (const Vector2 share : {Vector2(0, 0), Vector2(1, 0), Vector2(1, 1), Vector2(0, 1), Vector2(0.6f, 0.3f)}) {
            ModalWindowControlsUI& shown = Open();
            const Rect before = PlaceOf(*shown.Action);
            career.screen.Drag(before.Center(), share * Vector2(size));
            const Rect dragged = PlaceOf(*shown.Action);
            isInside(dragged);
            // Applies only to the targets at the lower edge: there the button must really touch
            // the edge, not stop above it.
            EXPECT_TRUE(share.y > 0 || dragged.y < 1) << dragged.y;
            // Makes sure that the drag took hold at all.
            EXPECT_GT(Distance(before.Center(), dragged.Center()), 20);
            Close();
            EXPECT_LT(Distance(PlaceOf(*Dive().Action).Center(), dragged.Center()), 1);
            career.Play(0.5, 20);
            // Asks what a finger would hit there. It must be a part of the button, not something
            // that covers it.
            const platform::SceneObject* const hit = platform::UiEvents::Now().ObjectAt(dragged.Center());
            EXPECT_TRUE(hit && hit->Transform().IsBelow(Dive().Action->Owner().Transform()));
        }
        // A button that grows at the upper edge is moved back into the window.
        ModalWindowControlsUI& sized = Open();
        career.screen.Drag(PlaceOf(*sized.Action).Center(), Vector2(0.5f, 1) * Vector2(size));
        sized.Options->Amounts[2]->Owner().GetInChildren<platform::Slider>()->SetValue(1);
        career.Frame();
        const Rect grown = PlaceOf(*sized.Action);
        Close();
        EXPECT_LT(Distance(PlaceOf(*Dive().Action).Center(), grown.Center()), 1);
        // The corrected place must have been stored, not just shown. The window opened here stays
        // open for the reset.
        EXPECT_LT(Distance(PlaceOf(*Open().Action).Center(), grown.Center()), 1);
        // Without the reset, the large button would carry over into the next part and the next
        // screen.
        career.Tap("ButtonReset");
        Close();
        // The game's window is resized while a finger holds the button.
        ModalWindowControlsUI& shown = Open();
        career.screen.Press(PlaceOf(*shown.Action).Center());
        // On the first screen the finger is at x = 959, far outside once the width shrinks to 480.
        career.screen.Move({whole.width - 1, 40});
        platform::Host::Now().SetScreen(
            platform::ScreenInfo{.Size = {size.x / 2, size.y}, .SafeArea = {0, 0, whole.width / 2, whole.height}});
        career.Play(0.2);
        career.screen.Release();
        career.Play(0.2);
        Close();
        const Rect place = PlaceOf(*Dive().Action);
        // `isInside` still measures with the old width, hence the extra check against half of it.
        isInside(place);
        EXPECT_LE(place.x + place.width, whole.width / 2 + 0.5f);
    }
}

// The marker must be at the diver's position on the map, even if the map is rotated, as that of the headless habitat
// is.
TEST_F(DiveControls, TheMapShowsTheDiverWhereHeIs) {
    const auto& map = *Dive().DynamicThumbnailHabitatMap;
    const auto rect = [](const auto& part) -> const platform::RectTransform& {
        return dynamic_cast<const platform::RectTransform&>(part.Transform());
    };
    const auto& marker = rect(*map.ImagePosition);
    // The marker's centre goes from its own space to the world and from there into the picture's
    // space, so a rotation of the map is accounted for.
    const auto at = marker.PointToWorld(platform::Vector3(marker.LocalRect().Center()));
    const Rect picture = rect(*map.RawImage).LocalRect();
    // Counted from the picture's lower corner. Divided by its size, this gives shares from 0 to 1,
    // to be compared with the diver's position within half a percent.
    const Vector2 diver = rect(*map.RawImage).PointToLocal(at).XY() - picture.Min();
    const Vector2 expected = Game().Habitats().TheItems()[0]->GetDynamicThumbnailMap()->Position();
    EXPECT_NEAR(diver.x / picture.width, expected.x, 0.005f);
    EXPECT_NEAR(diver.y / picture.height, expected.y, 0.005f);
    const Rect shown = PlaceOf(*map.RawImage), frame = PlaceOf(map);
    EXPECT_TRUE(frame.Contains(shown.Min()) && frame.Contains(shown.Max())) << "no part of the picture is cut off";
}

} // namespace
} // namespace kt7
