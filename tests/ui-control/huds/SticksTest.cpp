/*
 * Drives two on-screen sticks with simulated fingers and checks when they appear, where they point
 * and when they let go. Each Steering joins a stick's state, its view and the area that listens
 * for fingers, and shared callbacks link the view and the area to that state. `move` lies on the
 * left and `look` on the right, so a press at x = 500 steers the first and one at x = 1500 the
 * second.
 */
#include "contracts/settings/IGlobalSettingsManager.h"
#include "game/core/StartUp.h"
#include "game/settings/GameGlobalSettings.h"
#include "support/ui/WidgetTest.h"
#include "ui/input/InputManager.h"
#include "ui/sticks/StickPlacing.h"
#include "ui/sticks/VirtualStickUI.h"

#include <memory>

namespace kt7 {
namespace {

using platform::RectTransform, platform::Vector2;

// An on-screen joystick, and the half of the screen in which a finger makes it appear.
struct Steering {
    VirtualStick Stick;
    platform::Ref<VirtualStickUIControl> View;
    platform::Ref<VirtualStickFingerPlacementUI> Area;

    // The middle is worked out in the view's own space and then turned into world coordinates, so
    // the pivot doesn't matter. A local rectangle that starts at x = -50 and is 100 wide gives 0.
    Vector2 Middle() const {
        const auto& rect = dynamic_cast<const RectTransform&>(View->Owner().Transform());
        const platform::Rect area = rect.LocalRect();
        return rect.PointToWorld({area.x + area.width / 2, area.y + area.height / 2, 0}).XY();
    }
};

class Sticks : public WidgetTest {
protected:
    Sticks()
        : WidgetTest([](StartUp& startUp) {
              startUp.Use<IInputManagerSettings>(
                  [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
              startUp.Use<IInputManager>([] { return std::make_shared<InputManager>(); });
          }) {
        Lay(move, 0);
        Lay(look, 0.5f);
    }

    void Lay(Steering& made, float left) {
        platform::SceneObject& half = platform::Create<RectTransform>("Half", &widgets.Views());
        // With a size delta of zero the rectangle is what its anchors span: 0 to 0.5 of the width
        // for `move`, 0.5 to 1 for `look`, and nine tenths of the height for both.
        half.Get<RectTransform>()->SetAnchors({left, 0}, {left + 0.5f, 0.9f});
        half.Get<RectTransform>()->SetSizeDelta({0, 0});
        made.View = widgets.Open("ui/sticks/VirtualStick").Get<VirtualStickUIControl>();
        made.Area = &half.Add<VirtualStickFingerPlacementUI>();
        made.Area->UIToConsiderForInput = half.Get<RectTransform>();
        made.Area->UIVirtualStick = made.View;
        Configure(made);
    }
    void Configure(Steering& made) {
        // The callbacks refer to `made` and to the fixture, so `made` must be one of its members
        // and not a temporary. `pinned` is read at each call, so a test can change it without
        // configuring again.
        const VirtualStickCallbacks callbacks{.FuncDetermineIfInputHandled = Fn([] { return true; }),
                                              .FuncVirtualStick = Fn([&made] { return &made.Stick; }),
                                              .FuncDetermineSticky = Fn([this] { return pinned; })};
        made.View->Reconfigure(callbacks);
        made.Area->Reconfigure(callbacks);
        stage.Frame();
    }

    Steering move{.Stick{VirtualStickTypes::HabitatMove, true, true}, .View{}, .Area{}};
    Steering look{.Stick{VirtualStickTypes::HabitatView, true, true}, .View{}, .Area{}};
    bool pinned = false;
};

TEST_F(Sticks, AFingerAnywhereBringsTheStickSteersAndLetsGo) {
    stage.Press({500, 400});
    stage.Frame();
    EXPECT_TRUE(move.Stick.IsInUse());
    EXPECT_LT(Distance(move.Middle(), {500, 400}), 2);
    for (int i = 0; i < 30; ++i) stage.Move({700, 400}); // to the right, beyond the ring
    EXPECT_GT(move.Stick.Direction().x, 0.8f);
    EXPECT_LT(std::abs(move.Stick.Direction().y), 0.1f);
    EXPECT_FALSE(look.Stick.IsInUse());
    stage.Release();
    stage.Run(1);
    EXPECT_FALSE(move.Stick.IsInUse());
    EXPECT_EQ(move.Stick.Direction(), Vector2());
}

// Two thumbs steer at once, as on a phone, and must not disturb each other. Meanwhile, one stick's view is configured
// again and the other's is freed.
TEST_F(Sticks, TwoFingersSteerTwoSticks) {
    stage.Press({500, 400}, 0);
    stage.Press({1500, 400}, 1);
    const auto steer = [&] {
        for (int i = 0; i < 30; ++i) {
            stage.Move({700, 400}, 0);
            stage.Move({1500, 600}, 1);
        }
    };
    steer();
    EXPECT_GT(move.Stick.Direction().x, 0.8f);
    EXPECT_LT(std::abs(move.Stick.Direction().y), 0.1f);
    EXPECT_GT(look.Stick.Direction().y, 0.8f);
    EXPECT_LT(std::abs(look.Stick.Direction().x), 0.1f);
    stage.Release(1); // the other thumb keeps steering
    // Finger 0 goes 200 below the point where it was pressed, so y must turn from about 0 to below
    // -0.8 although the other finger has gone.
    for (int i = 0; i < 60; ++i) stage.Move({500, 200}, 0);
    EXPECT_LT(move.Stick.Direction().y, -0.8f);
    EXPECT_FALSE(look.Stick.IsInUse());

    stage.Press({1500, 400}, 1);
    steer();
    Configure(move);
    look.View->Free();
    look.Area->Free();
    // Finger 1 is still down, but its moves must not bring back a stick whose view and area are
    // freed.
    steer();
    EXPECT_FALSE(look.Stick.IsInUse());
    stage.Release(0);
    stage.Release(1);
    stage.Run(1);
    EXPECT_FALSE(move.Stick.IsInUse());
    stage.Press({500, 400});
    stage.Frame();
    EXPECT_TRUE(move.Stick.IsInUse());
    stage.Release();
}

// As when a driver prepares a picture: the finger still holds the stick, so the swimmer swims on.
TEST_F(Sticks, AHaltedPictureDoesNotTakeTheStickFromTheFinger) {
    stage.Press({500, 400});
    for (int i = 0; i < 30; ++i) stage.Move({700, 400});
    const Vector2 place = move.Middle();
    stage.Frame(0.5);
    for (int i = 0; i < 30; ++i) stage.Move({700, 400});
    // A press brings the stick to the finger, so if the long frame had ended the hold and begun a
    // new one, the middle would now lie about 200 further right.
    EXPECT_LT(Distance(move.Middle(), place), 1);
    EXPECT_GT(move.Stick.Direction().x, 0.8f);
    stage.Release();
}

TEST_F(Sticks, APinnedStickStaysAndAFreedViewIsSilent) {
    const Vector2 place = move.Middle();
    pinned = true;
    // A pinned stick doesn't come to the finger: this press, 400 to the side and 100 up, is
    // ignored, and the later one on the stick itself takes hold.
    stage.Press(place + Vector2(400, 100));
    stage.Frame();
    EXPECT_FALSE(move.Stick.IsInUse());
    stage.Release();
    stage.Frame();
    stage.Press(place);
    stage.Frame();
    EXPECT_TRUE(move.Stick.IsInUse());
    EXPECT_LT(Distance(move.Middle(), place), 1);
    move.View->Free(); // while a finger holds the stick
    move.Area->Free();
    stage.Move(place + Vector2(50, 0));
    stage.Release();
    stage.Run(1);
    EXPECT_FALSE(move.Stick.IsInUse());
    Context().GlobalSettingsManager()->GlobalSettings().Habitats().VirtualStickMove().SetSizeBetween0And1(1);
    EXPECT_LT(Distance(move.Middle(), place), 1); // a freed view ignores the options
}

} // namespace
} // namespace kt7
