/*
 * Checks who gets a touch when the tank, objects registered over a panel and the scene could all
 * want it. Listeners append what they are handed to one shared string, and Heard returns and
 * empties it, so each expectation covers just what came since the last call. The fixture runs the
 * real InputManager on simulated touches and makes one listener, the tank, its default handler.
 * Tests press, move and release through the stage and compare the string, in which positions and
 * steps are pixels along x.
 */
#include "core/ui/Touchable.h"
#include "support/ui/WidgetTest.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/input/InputManager.h"
#include "ui/screen/ScreenManager.h"

#include "game/core/StartUp.h"

#include <fmt/core.h>

#include <memory>
#include <random>
#include <vector>

namespace kt7 {
namespace {

using platform::Vector2;

// Writes down what it gets: "begin", and then how far each movement went.
class Listener final : public AllowedInputObjectBase {
public:
    // The string is held by reference and must outlive the listener. Takes is read through a
    // function at each question, so a test can turn a registered listener off and on. The
    // rectangle is null for the tank, which as default handler has no place of its own.
    Listener(std::string name, std::string& heard, platform::RectTransform* rect, const IUIContext& context,
             int priority = 0)
        : AllowedInputObjectBase(rect, context, Fn([this] { return Takes; })),
          name_(std::move(name)),
          heard_(heard),
          priority_(priority) {}

    // With AtOnce a drag needs no minimal movement, so it begins where the finger was pressed.
    // Without it the drag begins where the finger has got to when the movement is large enough:
    // pressed at 1000 and moved to 1002 and 1020, it begins at 1020.
    bool Takes = true, AtOnce = false;
    Action<> OnMoved;
    int Priority() override { return priority_; }
    bool IgnoreMinFingerMovementNeededOneFinger() override { return AtOnce; }
    IInputHandlerHandleTapResults HandleTap(Vector2, IInputManagerTapSources) override {
        heard_ += name_ + " tap ";
        return IInputHandlerHandleTapResults::HandledByGfx;
    }
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override {
        const Vector2 moved = movement.ScreenPositionNowChangedSinceLastCall;
        heard_ += movement.IsStart ? fmt::format("{} begin({}) ", name_, movement.ScreenPositionStart.x)
                                   : fmt::format("{} {} ", name_, moved.x);
        // A copy, because the handler may destroy this listener and OnMoved with it, while it is
        // running. After the call no member may be used.
        const Action<> call = OnMoved;
        call();
        return IInputHandlerHandleOneDownMovementResults::HandledByUI;
    }
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override {
        // Writes the change of the distance, not the distance: with fingers at 1100 and 1600,
        // moving the second one to 1650 gives "Pinch 50".
        heard_ += fmt::format("{} {} {} ", name_, platform::EnumName(movement.TwoPointersDownGestureType),
                              movement.ScreenPositionDistanceNowChangedSinceLastCall);
        return IInputHandlerHandleTwoDownMovementResults::HandledByUI;
    }

private:
    std::string name_;
    std::string& heard_;
    int priority_;
};

class Gestures : public WidgetTest {
protected:
    Gestures()
        : WidgetTest([](StartUp& startUp) {
              startUp.Use<IInputManagerSettings>(
                  [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
              startUp.Use<IInputManager>([] { return std::make_shared<InputManager>(); });
          }) {
        // Done in the body, since tank is a member and doesn't exist yet while the base class
        // starts the managers.
        Input().SetDefaultInputHandler(&tank);
    }
    // The managers belong to the base class and outlive tank, so the input manager must let go of
    // it before it is destroyed.
    ~Gestures() override { Input().SetDefaultInputHandler(nullptr); }

    IInputManager& Input() { return *Context().InputManager(); }
    // A rectangle of the UI, in pixels of the screen of 1920 x 1080 with 2 pixels to a unit.
    platform::RectTransform& Panel(float x, float width) {
        auto& rect =
            *platform::Create<platform::RectTransform>("Panel", &widgets.Views()).Get<platform::RectTransform>();
        rect.Owner().Add<Touchable>();
        // Anchors are fractions of the parent: Panel(0, 400) reaches from 0 to 400 / 1920, about
        // 0.21 of the width, over the full height. With a size delta of zero the rectangle is
        // exactly what the anchors enclose.
        rect.SetAnchors({x / 1920, 0}, {(x + width) / 1920, 1});
        rect.SetSizeDelta({0, 0});
        rect.SetPivot({0.5f, 0.5f});
        rect.SetAnchoredPosition({0, 0});
        stage.Frame();
        return rect;
    }
    std::string Heard() { return std::exchange(heard, {}); }
    // A pointer isn't reported as a single finger right after the press, but it is after this
    // time; TheSceneGetsAPointerThatNobodyHandles checks both.
    void Wait() { stage.Run(0.2); }

    std::string heard;
    Listener tank{"tank", heard, nullptr, Context()};
};

TEST_F(Gestures, AMovementBelongsToWhomItBeganOn) {
    platform::RectTransform& panel = Panel(0, 400);
    stage.Press({1000, 500});
    Wait();
    stage.Move({1002, 500}); // less than a millimetre
    EXPECT_EQ(Heard(), "");
    stage.Move({1020, 500});
    stage.Move({1030, 500});
    stage.Move({200, 500}); // over the panel
    // The steps are 1030 - 1020 = 10 and 200 - 1030 = -830. The last one ends over the panel and
    // still goes to the tank, where the drag began.
    EXPECT_EQ(Heard(), "tank begin(1020) tank 10 tank -830 ");
    stage.Release();
    stage.Frame();

    stage.Press({200, 500}); // begins over UI: that is the UI's own
    Wait();
    stage.Move({1000, 500});
    stage.Release();
    EXPECT_EQ(Heard(), "");

    auto stick = std::make_unique<Listener>("stick", heard, &panel, Context());
    stick->AtOnce = true;
    stick->Register();
    // No wait is needed, as AtOnce is set. The single move gives both the start at 200 and a step
    // of 1000 - 200 = 800.
    stage.Press({200, 500});
    stage.Move({1000, 500});
    EXPECT_EQ(Heard(), "stick begin(200) stick 800 ");
    // The step to 1010 is still heard, because the text is written before OnMoved runs. The rest
    // of the drag doesn't fall to the tank, which gets a touch again only with the next press.
    stick->OnMoved = Fn([&] { stick.reset(); }); // ends in its own handler
    stage.Move({1010, 500});
    stage.Move({1020, 500}); // nobody gets the rest
    EXPECT_EQ(Heard(), "stick 10 ");
    stage.Release();
    stage.Frame();
    stage.Press({1000, 500});
    Wait();
    stage.Move({1100, 500});
    EXPECT_EQ(Heard(), "tank begin(1100) ");
}

TEST_F(Gestures, TheHighestPriorityWinsThenTheNewest) {
    platform::RectTransform& panel = Panel(0, 400);
    Listener low("low", heard, &panel, Context()), newer("newer", heard, &panel, Context());
    Listener high("high", heard, &panel, Context(), 5);
    // As high is registered first, it wins by its priority of 5 and not by being the newest.
    // Between low and newer, both of priority 0, the one registered later wins.
    for (Listener* const object : {&high, &low, &newer}) object->Register();
    stage.Tap({200, 500});
    stage.Frame();
    EXPECT_EQ(Heard(), "high tap ");
    high.Takes = false;
    stage.Tap({200, 500});
    stage.Frame();
    EXPECT_EQ(Heard(), "newer tap ");
    // Now high is the only one left over the panel, and it takes nothing. So two taps give one
    // "tank tap", from the one beside the panel.
    low.Deregister();
    newer.Deregister();
    stage.Tap({200, 500}); // the panel's own
    stage.Tap({1000, 500});
    stage.Frame();
    EXPECT_EQ(Heard(), "tank tap ");
}

TEST_F(Gestures, ASecondFingerTakesTheDragOverAndGivesItBackWithoutAJump) {
    stage.Press({1000, 500});
    Wait();
    stage.Move({1100, 500});
    EXPECT_EQ(Heard(), "tank begin(1100) ");
    stage.Press({1500, 500}, 1);
    stage.Move({1600, 500}, 1);
    stage.Move({1650, 500}, 1);
    const std::string pinched = Heard();
    // The second move takes the distance from 500 to 550, hence 50. The text is searched and not
    // compared as a whole, because what the first move writes is left open.
    EXPECT_NE(pinched.find("tank Pinch 50 "), std::string::npos) << pinched;
    EXPECT_EQ(pinched.find("begin"), std::string::npos) << pinched;
    stage.Release(1);
    Wait();
    // Drops whatever lifting the finger has written, so that the text below comes from the two
    // moves alone.
    Heard();
    stage.Move({1110, 500});
    stage.Move({1115, 500});
    const std::string after = Heard();
    // Two results are right: the drag goes on with the steps 1110 - 1100 and 1115 - 1110, or it
    // begins anew. A step measured from the second finger's place would fail.
    EXPECT_TRUE(after == "tank 10 tank 5 " || after.starts_with("tank begin")) << after;
    stage.Release();
}

TEST_F(Gestures, TheSceneGetsAPointerThatNobodyHandles) {
    using enum IInputManagerRequestOneDownHandlingStartResults;
    stage.Press({1000, 500});
    EXPECT_FALSE(Input().CurrentOneDownInfo().IsValid());
    Wait();
    EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1000, 500));
    EXPECT_EQ(Input().RequestOneDownHandlingByGfxStart(), Success);
    // A pointer can be taken once; a second request is refused even though it comes from the same
    // side.
    EXPECT_EQ(Input().RequestOneDownHandlingByGfxStart(), ErrorAlreadyHandledByGfx);
    stage.Move({1300, 500});
    EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1300, 500));
    EXPECT_EQ(Heard(), "");
    Input().ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect(); // keeps it until it is lifted
    stage.Move({1400, 500});
    EXPECT_EQ(Heard(), "");
    stage.Release();
    stage.Frame();
    stage.Press({1000, 500});
    Wait();
    stage.Move({1100, 500});
    EXPECT_EQ(Heard(), "tank begin(1100) ");
    // The tank's drag has begun, so the scene is too late for this pointer.
    EXPECT_EQ(Input().RequestOneDownHandlingByGfxStart(), ErrorAlreadyHandledByUI);
}

// Whatever fingers do: every gesture ends, and what comes next works.
TEST_F(Gestures, AnySequenceOfFingersEnds) {
    platform::RectTransform& panel = Panel(0, 400);
    Listener stick("stick", heard, &panel, Context());
    stick.AtOnce = true;
    stick.Register();
    // The fixed seed repeats the same sequence in each run. The standard defines the numbers of
    // mt19937 exactly, but not those of its distributions, so draw uses a plain remainder.
    std::mt19937 chance(7);
    const auto draw = [&](int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); };
    for (int round = 0; round < 300; ++round) {
        // Keeps track of the fingers, so that only possible sequences arise: one that is up can
        // just be pressed, and one that is down is lifted in about a third of the cases and else
        // moved.
        bool down[3] = {};
        for (int step = 0; step < 12; ++step) {
            const int finger = draw(3);
            const Vector2 at(static_cast<float>(draw(1900)), static_cast<float>(draw(1000)));
            if (!down[finger])
                stage.Press(at, finger), down[finger] = true;
            else if (draw(3) == 0)
                stage.Release(finger), down[finger] = false;
            else
                stage.Move(at, finger);
        }
        for (int finger = 0; finger < 3; ++finger)
            if (down[finger]) stage.Release(finger);
        stage.Frame();
        stage.Frame();
        // Checks ten of the 300 rounds, 0, 30 and so on up to 270. The rounds between them pile up
        // on each other, so a gesture that got stuck in one would still show later.
        if (round % 30 != 0) continue;
        Heard();
        stage.Press({1000, 500});
        Wait();
        stage.Move({1100, 500});
        ASSERT_EQ(Heard(), "tank begin(1100) ") << "after round " << round;
        stage.Release();
        stage.Frame();
    }
}

} // namespace
} // namespace kt7
