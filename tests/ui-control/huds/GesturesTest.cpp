/*
 * Checks who receives a touch: a listener on a part of the UI, the default handler behind it, or
 * the scene, which asks for the pointer itself. The tests feed device events, let frames pass and
 * compare a text log that the listeners share. Listeners append to this log and reading it empties
 * it, so an expectation covers what came since the last reading. Most expectations rest on one
 * rule: a gesture belongs to the receiver on which it began, wherever the finger goes later. The
 * last two tests apply this to a table of written scripts and to random fingers.
 */
#include "core/ui/Touchable.h"
#include "support/ui/WidgetTest.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/input/InputManager.h"
#include "ui/screen/ScreenManager.h"

#include "game/core/StartUp.h"

#include <fmt/core.h>

#include <functional>
#include <map>
#include <memory>
#include <random>
#include <set>
#include <sstream>
#include <string>

namespace kt7 {
namespace {

using platform::Vector2;

// Notes the gestures that it gets: "begin", and then the length of each movement.
class Listener final : public AllowedInputObjectBase {
public:
    // The base class gets a callback that reads `Takes` when it is called, not a copy of its
    // value, so a test can make a registered listener refuse input later by setting the field.
    Listener(std::string name, std::string& heard, platform::RectTransform* rect, const IUIContext& context,
             int priority = 0)
        : AllowedInputObjectBase(rect, context, Fn([this] { return Takes; })),
          name_(std::move(name)),
          heard_(heard),
          priority_(priority) {}

    // `AtOnce` removes the minimum movement that a finger otherwise needs before its gesture
    // begins. With `TakesPairs` off, the listener answers gestures of two fingers with NotHandled
    // and logs nothing for them.
    bool Takes = true, AtOnce = false, TakesPairs = true;
    Action<> OnMoved;
    std::function<void(Vector2)> OnFinger; // called for each finger of a gesture, with its position
    int Priority() override { return priority_; }
    bool IgnoreMinFingerMovementNeededOneFinger() override { return AtOnce; }
    IInputHandlerHandleTapResults HandleTap(Vector2, IInputManagerTapSources) override {
        heard_ += name_ + " tap ";
        return IInputHandlerHandleTapResults::HandledByGfx;
    }
    IInputHandlerHandleOneDownMovementResults
    HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) override {
        // A call that starts a gesture logs the start position and not the distance. Later calls
        // without movement are not logged, so the log does not depend on how many frames a finger
        // rests.
        const Vector2 moved = movement.ScreenPositionNowChangedSinceLastCall;
        if (OnFinger) OnFinger(movement.ScreenPositionNow);
        if (movement.IsStart)
            heard_ += fmt::format("{} begin({}) ", name_, movement.ScreenPositionStart.x);
        else if (moved != Vector2())
            heard_ += fmt::format("{} {} ", name_, moved.x);
        // The handler may destroy this listener, as a test below does, and `OnMoved` with it. The
        // local copy outlives that, and nothing after the call may touch a member.
        const Action<> call = OnMoved;
        call();
        return IInputHandlerHandleOneDownMovementResults::HandledByUI;
    }
    IInputHandlerHandleTwoDownMovementResults
    HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) override {
        if (!TakesPairs) return IInputHandlerHandleTwoDownMovementResults::NotHandled;
        if (OnFinger)
            for (const Vector2 place : {movement.ScreenPosition1Now, movement.ScreenPosition2Now}) OnFinger(place);
        // A Move counts how far the centre between the fingers went along x, any other type how
        // much their distance changed. Fingers at 850 and 1150 that go to 840 and 1150 change the
        // distance from 300 to 310, which is logged as "Pinch 10".
        const float moved = movement.TwoPointersDownGestureType == IInputManagerTwoPointersDownGestureTypes::Move
                                ? movement.ScreenPositionCenterNowChangedSinceLastCall.x
                                : movement.ScreenPositionDistanceNowChangedSinceLastCall;
        if (moved != 0)
            heard_ += fmt::format("{} {} {} ", name_, platform::EnumName(movement.TwoPointersDownGestureType), moved);
        return IInputHandlerHandleTwoDownMovementResults::HandledByUI;
    }

private:
    std::string name_;
    std::string& heard_;
    int priority_;
};

// Runs an InputManager with `tank` as its default handler, so `tank` hears what neither the UI nor
// another listener claims.
class Gestures : public WidgetTest {
protected:
    Gestures()
        : WidgetTest([](StartUp& startUp) {
              // The settings are made inside the factory, so the input's actions are read when the
              // service is created and not when it is registered here.
              startUp.Use<IInputManagerSettings>(
                  [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
              startUp.Use<IInputManager>([] { return std::make_shared<InputManager>(); });
          }) {
        // `tank` exists by now, because members are initialised before the constructor's body
        // runs.
        Input().SetDefaultInputHandler(&tank);
    }
    // The manager holds a plain pointer to `tank`, a member that is destroyed right after this
    // body, so the pointer must be taken back first.
    ~Gestures() override { Input().SetDefaultInputHandler(nullptr); }

    IInputManager& Input() { return *Context().InputManager(); }
    // Adds a touchable rectangle that is as high as the screen. `x` and `width` are in pixels of a screen of 1920 ×
    // 1080.
    platform::RectTransform& Panel(float x, float width) {
        auto& rect =
            *platform::Create<platform::RectTransform>("Panel", &widgets.Views()).Get<platform::RectTransform>();
        rect.Owner().Add<Touchable>();
        // Anchors are shares of the parent's size. A panel at x = 300 with a width of 300 gets
        // 0.15625 and 0.3125. As the size delta below is zero, the rectangle fills exactly the
        // space between its anchors.
        rect.SetAnchors({x / 1920, 0}, {(x + width) / 1920, 1});
        rect.SetSizeDelta({0, 0});
        rect.SetPivot({0.5f, 0.5f});
        rect.SetAnchoredPosition({0, 0});
        stage.Frame();
        return rect;
    }
    // Returns the log and leaves it empty, so calling it without using the result discards what
    // was logged so far.
    std::string Heard() { return std::exchange(heard, {}); }
    // Lets a press last long enough to count as held: `CurrentOneDownInfo` is not valid right
    // after a press, but it is after this wait.
    void Wait() { stage.Run(0.2); }

    // Plays touches that are written as text: "1v500" puts finger 1 down at x = 500, "1>520" moves it there, "1^" lifts
    // it. Touches that are joined by commas happen at once. After each word 0.2 s pass.
    void Play(std::string_view script, double framesPerSecond) {
        // Spaces separate steps in time, and commas separate touches within one step. These are
        // all fed before the next frame runs, so the manager sees them together.
        std::istringstream words{std::string(script)};
        for (std::string word; words >> word;) {
            std::istringstream all(word);
            for (std::string one; std::getline(all, one, ',');) {
                using enum platform::DeviceEvent::Kinds;
                // A finger is one digit, so the kind is always the second character and the
                // position starts at the third. Any other second character than v or > counts as a
                // lift.
                const int finger = one[0] - '0';
                const platform::DeviceEvent::Kinds kind = one[1] == 'v'   ? FingerDown
                                                          : one[1] == '>' ? FingerMove
                                                                          : FingerUp;
                // A lift has no position of its own and happens where the finger was last. The
                // height is always 500, so scripts differ in x alone.
                if (kind != FingerUp) places[finger] = {std::stof(one.substr(2)), 500};
                Feed(kind, finger);
            }
            // Runs at least 12 frames at 60 frames per second and at least 3 at 15. Rounding in
            // the subtraction can add one more.
            for (double left = 0.2; left > 0; left -= 1 / framesPerSecond) Frame(1 / framesPerSecond);
        }
    }
    // Takes the position from `places`, so the caller must set it there before a finger goes down
    // or moves.
    void Feed(platform::DeviceEvent::Kinds kind, int finger) {
        platform::DeviceEvent event{};
        event.Kind = kind;
        event.Device = finger;
        event.Position = places[finger];
        platform::Input::Now().Feed(event);
    }
    void Frame(double length) { stage.Frame(length); }

    // Must be declared before `tank`, which keeps a reference to it.
    std::string heard;
    // The last position of each finger. The random test also uses it to find out which finger a
    // listener was told about.
    std::map<int, Vector2> places;
    Listener tank{"tank", heard, nullptr, Context()};
};

TEST_F(Gestures, AMovementBelongsToWhomItBeganOn) {
    platform::RectTransform& panel = Panel(0, 400);
    stage.Press({1000, 500});
    Wait();
    stage.Move({1002, 500}); // less than a millimetre: no movement yet
    EXPECT_EQ(Heard(), "");
    // The gesture begins here, and the log has 1020, where the movement was recognised, rather
    // than 1000, where the finger went down. The next steps are 1030 - 1020 = 10 and 200 - 1030 =
    // -830.
    stage.Move({1020, 500});
    stage.Move({1030, 500});
    stage.Move({200, 500}); // over the panel
    EXPECT_EQ(Heard(), "tank begin(1020) tank 10 tank -830 ");
    stage.Release();
    stage.Frame();

    stage.Press({200, 500}); // a gesture that begins over the UI belongs to the UI
    Wait();
    stage.Move({1000, 500});
    stage.Release();
    EXPECT_EQ(Heard(), "");

    auto stick = std::make_unique<Listener>("stick", heard, &panel, Context());
    // Without a minimum movement the gesture begins at the pressed point itself, so the log has
    // begin(200) and then the whole way of 800.
    stick->AtOnce = true;
    stick->Register();
    stage.Press({200, 500});
    stage.Move({1000, 500});
    EXPECT_EQ(Heard(), "stick begin(200) stick 800 ");
    // The step of 10 is logged before the handler runs, so it still appears. The move to 1020 must
    // not fall through to `tank`, although the finger is over it.
    stick->OnMoved = Fn([&] { stick.reset(); }); // destroyed by its own handler
    stage.Move({1010, 500});
    stage.Move({1020, 500}); // nobody gets the rest of the gesture
    EXPECT_EQ(Heard(), "stick 10 ");
    stage.Release();
    stage.Frame();
    // A new press shows that the destroyed listener left nothing behind that blocks the next
    // gesture.
    stage.Press({1000, 500});
    Wait();
    stage.Move({1100, 500});
    EXPECT_EQ(Heard(), "tank begin(1100) ");
}

TEST_F(Gestures, TheHighestPriorityWinsThenTheNewest) {
    platform::RectTransform& panel = Panel(0, 400);
    Listener low("low", heard, &panel, Context()), newer("newer", heard, &panel, Context());
    Listener high("high", heard, &panel, Context(), 5);
    // `high` is registered first, so it can win by its priority alone and not by being the newest.
    // The other two share priority 0, where the later registration decides.
    for (Listener* const object : {&high, &low, &newer}) object->Register();
    stage.Tap({200, 500});
    stage.Frame();
    EXPECT_EQ(Heard(), "high tap ");
    // A listener that refuses is passed over, and the tap goes to the next candidate under the
    // finger.
    high.Takes = false;
    stage.Tap({200, 500});
    stage.Frame();
    EXPECT_EQ(Heard(), "newer tap ");
    low.Deregister();
    newer.Deregister();
    stage.Tap({200, 500}); // a tap on the panel is for the panel only
    stage.Tap({1000, 500});
    stage.Frame();
    EXPECT_EQ(Heard(), "tank tap ");
}

TEST_F(Gestures, ASecondFingerTakesTheDragOverAndGivesItBackWithoutAJump) {
    stage.Press({1000, 500});
    Wait();
    stage.Move({1100, 500});
    EXPECT_EQ(Heard(), "tank begin(1100) ");
    // The second finger has index 1, while the calls without an index drive the first one.
    stage.Press({1500, 500}, 1);
    stage.Move({1600, 500}, 1);
    stage.Move({1650, 500}, 1);
    const std::string pinched = Heard();
    // The first finger rests at 1100, so the move from 1600 to 1650 widens the distance from 500
    // to 550. No new "begin" may appear, since the manager goes from the drag to the pair
    // directly.
    EXPECT_NE(pinched.find("tank Pinch 50 "), std::string::npos) << pinched;
    EXPECT_EQ(pinched.find("begin"), std::string::npos) << pinched;
    stage.Release(1);
    Wait();
    // Drops whatever lifting the second finger logged, so that only the movement of the remaining
    // finger is judged.
    Heard();
    stage.Move({1110, 500});
    stage.Move({1115, 500});
    const std::string after = Heard();
    // The drag may go on or begin anew, but it must not jump. A distance measured from the centre
    // of the pair, 1375, would show up as -265 instead of 10.
    EXPECT_TRUE(after == "tank 10 tank 5 " || after.starts_with("tank begin")) << after;
    stage.Release();
}

TEST_F(Gestures, TheSceneGetsAPointerThatNobodyHandles) {
    using enum IInputManagerRequestOneDownHandlingStartResults;
    stage.Press({1000, 500});
    EXPECT_FALSE(Input().CurrentOneDownInfo().IsValid());
    Wait();
    EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1000, 500));
    // The scene can claim the pointer once. The second request fails because the first claim still
    // holds, and while it does, a move of 300 reaches no listener.
    EXPECT_EQ(Input().RequestOneDownHandlingByGfxStart(), Success);
    EXPECT_EQ(Input().RequestOneDownHandlingByGfxStart(), ErrorAlreadyHandledByGfx);
    stage.Move({1300, 500});
    EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1300, 500));
    EXPECT_EQ(Heard(), "");
    Input().ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect(); // no one else gets this pointer
    stage.Move({1400, 500});
    EXPECT_EQ(Heard(), "");
    stage.Release();
    stage.Frame();
    stage.Press({1000, 500});
    Wait();
    stage.Move({1100, 500});
    EXPECT_EQ(Heard(), "tank begin(1100) ");
    // As soon as `tank` has begun a gesture, the scene can no longer claim the same pointer.
    EXPECT_EQ(Input().RequestOneDownHandlingByGfxStart(), ErrorAlreadyHandledByUI);
}

TEST_F(Gestures, TheSceneIsAskedForWhatWasPressedHoweverQuicklyThePointerLeavesIt) {
    stage.Press({1000, 500});
    stage.Move({1100, 500});
    // Waits for the moment at which the scene may ask, but for 60 frames at most, so that a
    // failure ends in an expectation and not in an endless loop.
    for (int i = 0; i < 60 && !Input().CurrentOneDownInfo().IsValid(); ++i) stage.Frame();
    // The scene is first told the pressed point, so that it can look up what lies there. The
    // present position, 1100, follows a frame after the claim.
    EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1000, 500));
    EXPECT_EQ(Input().RequestOneDownHandlingByGfxStart(), IInputManagerRequestOneDownHandlingStartResults::Success);
    stage.Frame();
    EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1100, 500));
    EXPECT_EQ(Heard(), "");
}

// The scene must get the whole drag of a mouse, although in slow frames everything after the press can arrive in a
// single frame.
TEST_F(Gestures, TheSceneGetsAWholeDragHoweverSlowTheFramesAre) {
    const auto feed = [&](platform::DeviceEvent::Kinds kind, float x) {
        platform::Input::Now().Feed({.Kind = kind, .Position = {x, 500}});
    };
    using enum platform::DeviceEvent::Kinds;
    // With 1, the movement and the release arrive in the second frame. With 2, they are fed after
    // the second frame and wait for the third, so the scene makes its claim before they are
    // processed.
    for (const int framesWhilePressed : {1, 2}) {
        SCOPED_TRACE(framesWhilePressed);
        feed(MouseDown, 1000);
        Frame(0.4);
        if (framesWhilePressed == 2) Frame(0.4);
        feed(MouseMove, 1100);
        feed(MouseUp, 1200);
        // The mouse moves on after its button was released. The drag must still end at 1200, not
        // at 1500.
        feed(MouseMove, 1500);
        if (framesWhilePressed == 1) Frame(0.4);
        EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1000, 500));
        ASSERT_EQ(Input().RequestOneDownHandlingByGfxStart(), IInputManagerRequestOneDownHandlingStartResults::Success);
        // The position of the release gets a frame of its own before the pointer becomes invalid,
        // so the scene sees where the drag ended.
        Frame(0.4);
        EXPECT_EQ(Input().CurrentOneDownInfo().ScreenPosition, Vector2(1200, 500));
        Frame(0.4);
        EXPECT_FALSE(Input().CurrentOneDownInfo().IsValid());
        Input().ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect();
        Frame(0.4);
    }
    feed(MouseDown, 1000);
    Frame(0.4);
    feed(MouseUp, 1000); // a tap is no drag
    Frame(0.4);
    EXPECT_FALSE(Input().CurrentOneDownInfo().IsValid());
}

// A stick has the left part of the screen, and a pad with higher priority covers half of that. On the right there is
// other UI.
TEST_F(Gestures, ATableOfWhoGetsWhat) {
    // `half` spans 300 to 600 and lies within `left`, so a press at 400 is over both and the
    // higher priority of `pad` decides.
    platform::RectTransform &left = Panel(0, 600), &half = Panel(300, 300);
    Panel(1500, 420);
    Listener stick("stick", heard, &left, Context()), pad("pad", heard, &half, Context(), 1);
    for (Listener* const object : {&stick, &pad}) {
        object->AtOnce = true;
        object->TakesPairs = false;
        object->Register();
    }
    struct Case {
        const char *What, *Fingers, *Heard;
    };
    // Each row lifts all its fingers, because the rows share one manager and the next row needs
    // free pointers. In "the first one leaves", finger 2 goes on alone: its gesture begins at
    // 1200, where it went down, and its step from 1260 to 1270 is logged as 10.
    const Case cases[] = {
        {"a drag", "1v1000 1>1100 1>1110 1^", "tank begin(1100) tank 10 "},
        {"nearly still", "1v1000 1>1003 1>1000 1^", ""},
        {"from the tank over all else", "1v1000 1>1100 1>1600 1>500 1^", "tank begin(1100) tank 500 tank -1100 "},
        {"from other UI", "1v1600 1>1000 1>500 1^", ""},
        {"from a stick over the tank", "1v100 1>1000 1>1010 1^", "stick begin(100) stick 900 stick 10 "},
        {"the higher of two", "1v400 1>100 1^", "pad begin(400) pad -300 "},
        {"two on the tank, apart", "1v900,2v1100 1>850,2>1150 1>840 1^,2^", "tank Pinch 10 "},
        {"two on the tank, together", "1v900,2v1100 1>950,2>1150 1>970,2>1170 1^,2^", "tank Move 20 "},
        {"a second one joins and leaves", "1v900 1>950 2v1200 2>1250 2>1260 2^ 1>960 1^",
         "tank begin(950) tank Pinch 50 tank Pinch 10 tank begin(950) tank 10 "},
        {"the first one leaves", "1v900 1>950 2v1200 2>1250 2>1260 1^ 2>1270 2^",
         "tank begin(950) tank Pinch 50 tank Pinch 10 tank begin(1200) tank 10 "},
        {"one on each stick", "1v100 2v400 1>110,2>430 1>130 1^ 2>440 2^",
         "stick begin(100) stick begin(100) pad begin(430) stick 20 pad begin(430) pad 10 "},
        {"a stick and the tank", "1v100 2v1000 1>120 2>1100 1^,2^", "stick begin(100) stick begin(100) "},
        {"a third one is nobody's", "1v900,2v1100 1>850,2>1150 3v100 3>200 1^,2^,3^", ""},
    };
    // The same log is expected at both rates, so what is heard must not depend on how many frames
    // a step takes.
    for (const double framesPerSecond : {60.0, 15.0})
        for (const Case& gesture : cases) {
            Play(gesture.Fingers, framesPerSecond);
            EXPECT_EQ(Heard(), gesture.Heard) << gesture.What << " at " << framesPerSecond;
        }
}

// Plays random touches at various frame rates. No finger may reach two listeners, every gesture must end, and the next
// one must work.
TEST_F(Gestures, TenThousandSequencesOfFingers) {
    Listener stick("stick", heard, &Panel(0, 400), Context());
    Panel(1500, 420);
    stick.AtOnce = true;
    stick.TakesPairs = false;
    stick.Register();
    std::map<int, std::set<const Listener*>> receivers; // for each finger, the listeners that got it
    for (Listener* const listener : {&stick, &tank})
        listener->OnFinger = [&, listener](Vector2 place) {
            for (const auto& [finger, at] : places)
                if (at == place) receivers[finger].insert(listener);
        };
    // The seed is fixed and the remainder is taken by hand, because the standard defines the
    // engine's numbers but leaves the results of its distributions to each library. A failing
    // round can thus be repeated.
    std::mt19937 chance(7);
    const auto draw = [&](int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); };
    using enum platform::DeviceEvent::Kinds;
    for (int round = 0; round < 10'000; ++round) {
        const double length = draw(2) == 0 ? 1.0 / 60 : 1.0 / 15;
        std::set<int> down;
        for (int step = 0; step < 8; ++step) {
            const int finger = 1 + draw(3);
            const bool isDown = down.contains(finger), ends = isDown && draw(3) == 0;
            // A finger that is lifted keeps its last place, as in `Play`.
            if (!ends) places[finger] = {static_cast<float>(draw(1900)), static_cast<float>(draw(1000))};
            Feed(ends ? FingerUp : isDown ? FingerMove : FingerDown, finger);
            if (ends)
                down.erase(finger);
            else
                down.insert(finger);
            if (draw(2) == 0) continue; // several touches in one frame
            // The rule is checked frame by frame, so earlier receivers are forgotten before each
            // frame.
            receivers.clear();
            Frame(length);
            for (const auto& [which, by] : receivers) ASSERT_LE(by.size(), 1u) << "finger " << which << ", " << round;
        }
        for (const int finger : down) Feed(FingerUp, finger);
        for (int frame = 0; frame < 3; ++frame) Frame(length);
        // A claim succeeds only if neither a listener nor the scene still holds the pointer, so
        // this proves that all gestures of the round have ended. The claim is given back at once
        // for the next round.
        ASSERT_EQ(Input().RequestOneDownHandlingByGfxStart(), IInputManagerRequestOneDownHandlingStartResults::Success)
            << "after round " << round;
        Input().ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect();
        Frame(length);
        // In one round of 500, so 20 times in all, a plain drag must still reach `tank`. The log
        // of the random touches is discarded first.
        if (round % 500 != 0) continue;
        Heard();
        Play("1v1000 1>1100 1^", 60);
        ASSERT_EQ(Heard(), "tank begin(1100) ") << "after round " << round;
    }
}

} // namespace
} // namespace kt7
