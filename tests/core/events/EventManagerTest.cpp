/*
 * Checks how the event manager counts, matches and calls listeners, and what happens when they
 * change the event during a call. Listeners append to strings or sums owned by the test, so the
 * order of calls can be compared. The number in a result counts listeners, while the flag tells of
 * a mismatch of argument types when adding or invoking, and of a successful removal when removing.
 */
#include "core/events/IEventManager.h"
#include "support/core/CoreManagers.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>
#include <optional>
#include <string>

namespace kt7 {
namespace {

constexpr auto Now = ExecutionModes::Now;

struct EventManagerTest : testing::Test {
    Action<> Note(char letter) {
        return Fn([this, letter] { order += letter; });
    }

    tests::CoreManagers managers;
    IEventManager& events = managers.events;
    std::string order;
};

TEST_F(EventManagerTest, CountsListenersAndRemovesTheFirstEqualOne) {
    const Action<> a = Note('a'), b = Note('b');
    EXPECT_EQ(events.Invoke("E", Now), (EventInvokeResult{false, 0}));
    EXPECT_EQ(events.AddListener("E", a), (EventAddResult{false, 1}));
    EXPECT_EQ(events.AddListener("E", b), (EventAddResult{false, 2}));
    EXPECT_EQ(events.AddListener("E", a), (EventAddResult{false, 3}));
    // The list is a, b, a, and the first a goes, which leaves b, a. A new Note('a') does the same
    // work but isn't equal to the stored action, so it removes nothing.
    EXPECT_EQ(events.RemoveListener("E", a), (EventRemoveResult{true, 2}));
    EXPECT_EQ(events.RemoveListener("E", Note('a')), (EventRemoveResult{false, 2}));
    EXPECT_EQ(events.RemoveListener("other", a), (EventRemoveResult{false, 0}));
    EXPECT_EQ(events.Invoke("E", Now), (EventInvokeResult{false, 2}));
    EXPECT_EQ(order, "ba");
}

TEST_F(EventManagerTest, TheFirstListenerDecidesWhatAnEventGives) {
    int sum = 0;
    const Action<int> add = Fn([&](int value) { sum += value; });
    const Action<> wrong = Note('w');
    events.AddListener("E", add);
    // The listener without arguments is stored and counted although its type differs from the
    // first one, which takes an int. Invoking with nothing or with a bool then calls nobody, as a
    // bool isn't converted to int.
    EXPECT_EQ(events.AddListener("E", wrong), (EventAddResult{true, 2}));
    EXPECT_EQ(events.Invoke("E", Now), (EventInvokeResult{true, 0}));
    EXPECT_EQ(events.Invoke("E", true, Now), (EventInvokeResult{true, 0}));
    EXPECT_EQ(events.Invoke("E", 5, Now), (EventInvokeResult{false, 1}));
    EXPECT_EQ(sum, 5);
    // With the int listener gone, the other one is first and decides, so the event now goes
    // without a value.
    EXPECT_EQ(events.RemoveListener("E", add), (EventRemoveResult{true, 1}));
    EXPECT_EQ(events.Invoke("E", Now), (EventInvokeResult{false, 1}));
    EXPECT_EQ(order, "w");
}

TEST_F(EventManagerTest, ListenersMayChangeTheEventWhileItRuns) {
    Action<> once, last;
    // The lambdas capture the variables by reference, so when they run, once and last hold the
    // very actions that were added and can be found for removal.
    once = Fn([&] {
        order += 'o';
        events.RemoveListener("E", once);
        events.AddListener("E", last);
    });
    last = Fn([&] {
        order += 'l';
        events.RemoveListener("E", last);
    });
    events.AddListener("E", once);
    events.AddListener("E", Note('a'));
    events.AddListener("E", Fn([] { throw std::runtime_error("broken"); }));
    events.AddListener("E", Note('b'));
    tests::RecordingLog log;
    // The five are once, a, the throwing listener, b and last, which was added during the call and
    // still takes part. The exception is logged and doesn't keep b from its turn.
    EXPECT_EQ(events.Invoke("E", Now).InvokeCount, 5);
    EXPECT_EQ(order, "oabl");
    EXPECT_TRUE(log.Has("broken"));
    events.Invoke("E", Now);
    EXPECT_EQ(order, "oablab");
}

TEST_F(EventManagerTest, TheLastListenerMayTakeItselfOutAndComeBack) {
    Action<> self;
    self = Fn([&] {
        order += 's';
        events.RemoveListener("E", self);
        // Removing the last listener empties the event, so its type is free again and an int
        // listener may follow. The newcomer isn't called in the running round, which has no value
        // to give it.
        events.AddListener<int>("E", Fn([&](int) { order += 'i'; }));
    });
    events.AddListener("E", self);
    events.Invoke("E", Now);
    events.Invoke("E", 1, Now);
    EXPECT_EQ(order, "si");
}

TEST_F(EventManagerTest, LaterListenersGetTheValueOfTheMoment) {
    std::string text = "first", heard;
    events.AddListener<std::string>("E", Fn([&](const std::string& value) { heard += value; }));
    // The count is known at once, though the listener runs in a later frame with the text as it
    // was at this call.
    EXPECT_EQ(events.Invoke("E", text, ExecutionModes::MainThreadLater).InvokeCount, 1);
    text = "second";
    EXPECT_EQ(heard, "");
    managers.Frame();
    EXPECT_EQ(heard, "first");
    // The test already runs on the main thread, so this call reaches the listener without waiting
    // for a frame.
    events.Invoke("E", text, ExecutionModes::MainThreadNow);
    EXPECT_EQ(heard, "firstsecond");
}

} // namespace
} // namespace kt7
