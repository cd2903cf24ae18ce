/*
 * Drives a world frame by frame and checks what runs when. Components and steps append words to
 * one shared string, which a test takes and compares after calling Frame with a chosen number of
 * seconds. The tests cover the order of steps and hooks, clamped time and fixed physics steps,
 * routines that wait, fail or are stopped, exceptions in hooks, and the measuring of costs. The
 * fixture's world exists before a test body begins, which Create relies on, as it is given no
 * world.
 */
#include "platform/scene/FrameCosts.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <stdexcept>
#include <string>
#include <thread>

namespace platform {

namespace {

using testing::ElementsAre;

std::string order; // one word per call

void Note(const std::string& word) { order += (order.empty() ? "" : " ") + word; }

// Empties the string as it returns it, so the next comparison sees only what was noted since.
std::string TakenOrder() { return std::exchange(order, {}); }

class Ticker : public Component {
public:
    void OnStart() override { Note("start"); }
    void OnPhysicsStep() override { Note("physics"); }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }

    // Passes through three kinds of wait, so the words show at which point of a frame each of them
    // resumes.
    Routine Steps() {
        co_await PhysicsStep{};
        Note("routine-physics");
        co_await NextFrame{};
        Note("routine-frame");
        co_await EndOfFrame{};
        Note("routine-end");
    }
};

template <int Order>
class Ordered : public Component {
public:
    // Read from the type: lower numbers run first, and components with equal numbers run by age.
    static constexpr int HookOrder = Order;
    void OnFrame() override { Note(Owner().Name()); }
};

class Thrower : public Component {
public:
    void OnCreated() override { throw std::runtime_error("no tail"); }
    // Not a std::exception, so the world has to catch any type, and the logged failure has no
    // message to add.
    void OnFrame() override { throw 5; }
};

class Sleeper : public Component {
public:
    // sleep_for lasts at least as long as asked, which gives the cost test a lower bound of 3 ms.
    void OnEnabled() override { std::this_thread::sleep_for(std::chrono::milliseconds(3)); }
};

// Takes almost no time itself: the component that it creates does.
class Waker : public Component {
public:
    // OnEnabled runs inside Add, so the sleep happens during this OnFrame but has to be counted
    // for Sleeper.
    void OnFrame() override { Create("woken").Add<Sleeper>(); }
};

// Runs nested routines that wait. `stepping` is reset however the routine ends.
class Swimmer : public Component {
public:
    bool stepping = false;
    bool ready = false;

    Routine Swim(int laps) {
        // Lives in the coroutine's frame, so its destructor runs when the routine finishes, throws
        // or is stopped. It refers to a field of the component, which must therefore outlive the
        // routine.
        struct Undo {
            bool& flag;
            ~Undo() { flag = false; }
        } undo{stepping};
        stepping = true;
        for (int i = 0; i < laps; ++i) {
            co_await Lap(i);
            Note("lap" + std::to_string(i));
        }
    }
    Routine Lap(int number) {
        // Thrown before the lap waits for anything. The exception passes through the `co_await` in
        // Swim and ends the outer routine too.
        if (number == 2) throw std::runtime_error("cramp");
        co_await Until{[this] { return ready; }};
        co_await Seconds{0.03f};
    }
};

} // namespace

class FrameTest : public testing::Test {
protected:
    void SetUp() override { order.clear(); }
    World world;
};

TEST_F(FrameTest, RunsItsStepsInOrder) {
    // The index is cast to FrameStep, so the names must stay in the order of that enumeration.
    const char* names[] = {"Devices",  "Loads",        "Pointers", "BeforePhysics", "Push",    "Solve",   "Pull",
                           "Contacts", "AfterPhysics", "Tweens",   "Layout",        "Release", "Effects", "Draw"};
    for (int i = 0; i < 14; ++i) world.AddStep(static_cast<FrameStep>(i), [&names, i] { Note(names[i]); });
    Ticker& ticker = Create("ticker").Add<Ticker>();
    // The first frame counts as 1/60 s, less than the physics step of 0.02 s, so Push, Solve, Pull
    // and Contacts are left out. The next frame brings the total to about 0.037 s, which is one
    // step.
    world.Frame(0);
    EXPECT_EQ(TakenOrder(),
              "Devices Loads Pointers BeforePhysics AfterPhysics start frame Tweens late Layout Release Effects Draw");
    ticker.StartRoutine(ticker.Steps());
    world.Frame(0.02);
    EXPECT_EQ(TakenOrder(),
              "Devices Loads Pointers BeforePhysics physics Push Solve Pull Contacts routine-physics AfterPhysics "
              "frame Tweens late Layout Release Effects Draw")
        << "a wait for the next frame never ends in the one in which it began";
    world.Frame(0);
    EXPECT_EQ(TakenOrder(),
              "Devices Loads Pointers BeforePhysics AfterPhysics frame routine-frame Tweens late Layout Release "
              "Effects Draw routine-end");
}

TEST_F(FrameTest, OrdersComponentsByTypeThenAge) {
    Ordered<0>& first = Create("a").Add<Ordered<0>>();
    Create("b").Add<Ordered<0>>();
    Create("late").Add<Ordered<10>>();
    Create("early").Add<Ordered<-300>>();
    world.Frame(0);
    EXPECT_EQ(TakenOrder(), "early a b late");
    first.SetEnabled(false);
    Create("c").Add<Ordered<0>>();
    world.Frame(0);
    EXPECT_EQ(TakenOrder(), "early b c late");
    // The place depends on when a component was created, not on when it was last enabled;
    // otherwise "a" would now come after "c".
    first.SetEnabled(true);
    world.Frame(0);
    EXPECT_EQ(TakenOrder(), "early a b c late") << "switching off and on keeps the place";
}

TEST_F(FrameTest, WhoThrowsStopsNobodyAndFillsNoLog) {
    tests::RecordingLog log;
    SceneObject& object = Create("flounder");
    object.Add<Thrower>();
    object.Add<Ordered<1>>();
    world.AddStep(FrameStep::Tweens, [] { throw std::runtime_error("bad ease"); });
    // The three frames take almost no real time, so a failure that repeats in each of them is
    // logged once, while the healthy component still runs three times.
    for (int i = 0; i < 3; ++i) world.Frame(0);
    EXPECT_EQ(TakenOrder(), "flounder flounder flounder");
    EXPECT_EQ(log.Count("Thrower.OnCreated of \"flounder\" failed: no tail"), 1);
    EXPECT_EQ(log.Count("Thrower.OnFrame of \"flounder\" failed"), 1) << "once a second";
    EXPECT_EQ(log.Count("bad ease"), 1);
}

TEST_F(FrameTest, CountsTime) {
    int steps = 0;
    world.AddStep(FrameStep::Solve, [&] { ++steps; });
    const auto stepsOf = [&](double seconds) {
        steps = 0;
        world.Frame(seconds);
        return steps;
    };
    // Physics steps last 0.02 s, and what is left over carries to the next frame. A frame counts
    // as at least 0.0001 s and at most 0.1 s: after 1/60 + 0.0001 + 0.005 = 0.02177 s one step has
    // run and 0.00177 s remain, a fraction of about 0.09.
    const Clock& time = world.Time();
    EXPECT_EQ(stepsOf(7), 0) << "the first frame counts 1/60 s";
    EXPECT_FLOAT_EQ(time.FrameSeconds(), 1.0f / 60);
    EXPECT_EQ(stepsOf(0), 0);
    EXPECT_FLOAT_EQ(time.FrameSeconds(), 0.0001f);
    EXPECT_EQ(stepsOf(0.005), 1);
    EXPECT_NEAR(time.StepFraction(), (1 / 60.0 + 0.0001 + 0.005 - 0.02) / 0.02, 1e-4);
    EXPECT_EQ(stepsOf(0.016), 0);
    // The 3 s count as 0.1 s. With the 0.01777 s left over that makes 0.11777 s, which is five
    // steps.
    EXPECT_EQ(stepsOf(3), 5);
    EXPECT_FLOAT_EQ(time.FrameSeconds(), 0.1f);
    EXPECT_NEAR(time.Seconds(), 1 / 60.0 + 0.0001 + 0.005 + 0.016 + 0.1, 1e-9);
    // Real time is not clamped: 7 + 0 + 0.005 + 0.016 + 3.
    EXPECT_NEAR(time.RealSeconds(), 10.021, 1e-9);
    EXPECT_EQ(time.FrameNumber(), 5);
    int all = 0;
    for (int i = 0; i < 1000; ++i) all += stepsOf(1 / 60.0);
    // 1000 / 60 s divided by 0.02 s is 833.3; the remainder from before and rounding can shift the
    // count by one.
    EXPECT_NEAR(all, 833, 1);
}

TEST_F(FrameTest, StartsWhatOthersCreateBeforeItIsDrawn) {
    class Maker : public Component {
    public:
        void OnFrame() override {
            if (!made) made = &Create("made").Add<Ticker>();
        }
        Ticker* made = nullptr;
    };
    Maker& maker = Create("maker").Add<Maker>();
    world.AddStep(FrameStep::Layout, [] { Note("layout"); });
    world.Frame(0);
    // The new component misses OnFrame in the frame that creates it, but it is started in time for
    // OnLateFrame and the layout.
    EXPECT_EQ(TakenOrder(), "start late layout");
    EXPECT_TRUE(maker.made->Started());
}

TEST_F(FrameTest, RoutinesWaitNestEndAndUndo) {
    tests::RecordingLog log;
    Swimmer& swimmer = Create("swimmer").Add<Swimmer>();
    const RoutineHandle routine = swimmer.StartRoutine(swimmer.Swim(9));
    // StartRoutine runs the routine up to its first wait within the call, so the flag is already
    // set.
    EXPECT_TRUE(routine.Running() && swimmer.stepping);
    world.Frame(0.02);
    EXPECT_EQ(TakenOrder(), "");
    swimmer.ready = true;
    // The condition is met, half of the waiting time passes, then the rest: the second lap begins.
    for (int i = 0; i < 3; ++i) world.Frame(0.02);
    EXPECT_EQ(TakenOrder(), "lap0");
    // The second lap found `ready` already true and began its 0.03 s in the frame that ended the
    // first, so two frames of 0.02 s complete it. The third lap then throws at once.
    world.Frame(0.02);
    world.Frame(0.02);
    EXPECT_EQ(TakenOrder(), "lap1");
    EXPECT_TRUE(log.Has("Swimmer.a routine of \"swimmer\" failed: cramp"));
    EXPECT_FALSE(routine.Running() || swimmer.stepping);

    const RoutineHandle stopped = swimmer.StartRoutine(swimmer.Swim(2));
    swimmer.StopRoutine(stopped);
    EXPECT_FALSE(stopped.Running() || swimmer.stepping) << "locals of all nested routines are undone";
    EXPECT_FALSE(RoutineHandle().Running());

    swimmer.StartRoutine(swimmer.Swim(2));
    swimmer.Owner().SetActive(false);
    world.Frame(0.1);
    EXPECT_TRUE(swimmer.stepping) << "being switched off does not end it";
    // Destroy ends the routines immediately and does not wait for the end of the frame.
    Destroy(&swimmer.Owner());
    EXPECT_FALSE(swimmer.stepping);
}

TEST_F(FrameTest, RoutinesMayStopThemselvesAndEachOther) {
    class Pair : public Component {
    public:
        RoutineHandle other;
        // Stopping the routine that is running does not cut it off: it goes on to its next wait
        // and is never resumed from there, even though that wait's condition is already true.
        Routine Stop(int mark) {
            co_await NextFrame{};
            StopRoutine(other);
            StopRoutines();
            Note("stopped" + std::to_string(mark));
            co_await Until{[] { return true; }};
            Note("never");
        }
        Routine Asks(int times) {
            std::string text = "never";
            // The condition stops the very routine that it belongs to. Its captures lie in the
            // coroutine's frame, so that memory has to stay valid until the condition has
            // returned, and its `true` must no longer resume the routine.
            co_await Until{[&] {
                if (--times > 0) return false;
                StopRoutines();
                return times == 0 && text == "never"; // both are in the routine's memory
            }};
            Note(text);
        }
    };
    Pair& pair = Create("pair").Add<Pair>();
    pair.StartRoutine(pair.Stop(1));
    // The first routine runs first and stops this one before its turn, so "stopped2" is never
    // noted.
    pair.other = pair.StartRoutine(pair.Stop(2));
    world.Frame(0);
    EXPECT_EQ(TakenOrder(), "stopped1");
    // With 1 the first call of the condition stops the routine, with 2 the second call does.
    for (const int times : {1, 2}) {
        pair.StartRoutine(pair.Asks(times));
        world.Frame(0);
        world.Frame(0);
        EXPECT_EQ(TakenOrder(), "");
    }
}

TEST_F(FrameTest, TellsWhoseWorkAFrameIs) {
    Create("waker").Add<Waker>();
    // Run before the counting begins, so the costs below cover three frames and not four.
    world.Frame(0.01);
    {
        const FrameCosts costs;
        for (int i = 0; i < 3; ++i) world.Frame(0.01);
        EXPECT_EQ(costs.Frames(), 3);
        const std::vector<FrameCosts::Share> steps = costs.Steps(), kinds = costs.Kinds();
        ASSERT_EQ(kinds.size(), 2);
        EXPECT_EQ(kinds[0].Name, "Sleeper") << "not who called it";
        EXPECT_GE(kinds[0].Milliseconds, 3);
        EXPECT_EQ(steps[0].Name, "OnFrame");
        // The sleep lies within the OnFrame step, so the step costs at least as much as the
        // component.
        EXPECT_GE(steps[0].Milliseconds, kinds[0].Milliseconds);
        EXPECT_GE(costs.Milliseconds(), steps[0].Milliseconds);
    }
    const FrameCosts anew;
    EXPECT_TRUE(anew.Kinds().empty());
}

} // namespace platform
