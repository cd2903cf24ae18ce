/*
 * Checks the wrappers around observable values: one that gathers changes over an interval, one
 * that polls a getter, one that keeps track of its own listeners, and one for a constant. The
 * fixture supplies the managers and their frames, so time passes when a test calls Frame.
 * Listeners append to one shared string: value listeners add the number and the plain one adds an
 * exclamation mark.
 */
#include "core/observables/ObservableObject.h"
#include "core/observables/ObservableObjectDelayer.h"
#include "core/observables/ObservableObjectDummy.h"
#include "core/observables/ObservableObjectHelper.h"
#include "core/observables/ObservableObjectPolling.h"
#include "core/results/Failures.h"
#include "core/results/Result.h"
#include "core/threading/IThreadingManager.h"
#include "support/core/CoreManagers.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>
#include <string>

namespace kt7 {
namespace {

struct AdaptersTest : testing::Test {
    // Reading also empties the string, so each check sees what was heard since the one before.
    std::string Heard() { return std::exchange(heard, {}); }

    // The context is made from the managers, so they have to be declared first.
    tests::CoreManagers managers;
    const ObservableObjectBaseContext context = managers.ObservableContext();
    std::string heard;
    const Action<> plain = Fn([this] { heard += '!'; });
    const Action<int> withValue = Fn([this](int value) { heard += std::to_string(value); });
};

TEST_F(AdaptersTest, ADelayerGathersWhatChangesWithinItsInterval) {
    WritableObservableObject<int> value(1, context);
    ObservableObjectDelayer<int> delayer(managers.threading, value, 1);
    delayer.Listen(withValue, false);
    value.Set(9);
    value.Set(2);
    EXPECT_EQ(Heard(), "");
    managers.Frame();
    // Both changes fall into one delivery, which gives the latest value, so the 9 is never heard.
    EXPECT_EQ(Heard(), "2");
    managers.Frame(0.3);
    value.Set(3);
    managers.Frame(0.3);
    value.Set(4);
    managers.Frame(0.3);
    EXPECT_EQ(Heard(), "");
    // The interval runs from the last delivery and not from the change: three steps of 0.3 make
    // 0.9, which is under 1, and 0.2 more passes it. The 3 was replaced by then.
    managers.Frame(0.2);
    EXPECT_EQ(Heard(), "4");
    value.Set(5);
    // This delivers at once, without waiting for the interval or a frame.
    delayer.NotifyNow();
    EXPECT_EQ(Heard(), "5");
    delayer.Unlisten(withValue);
    managers.Frame(2);
    value.Set(6);
    managers.Frame();
    managers.Frame();
    EXPECT_EQ(Heard(), "");
}

TEST_F(AdaptersTest, ADelayersFirstValueListenerWaitsForTheNextDelivery) {
    WritableObservableObject<int> value(7, context);
    ObservableObjectDelayer<int> delayer(managers.threading, value, 1);
    const Action<int> second = Fn([this](int now) { heard += 's' + std::to_string(now); });
    // The first listener that asks for a value gets nothing yet, but starts a delivery for the
    // next frame. Those that join while it is pending are called at once and then again with that
    // delivery, where the plain listener comes before the ones with a value.
    delayer.Listen(withValue, true);
    EXPECT_EQ(Heard(), "");
    delayer.Listen(second, true);
    delayer.Listen(plain, true);
    EXPECT_EQ(Heard(), "s7!");
    managers.Frame();
    EXPECT_EQ(Heard(), "!7s7");
}

TEST_F(AdaptersTest, ADelayerOfTwoDeliversBothValues) {
    WritableObservableObject<int> a(1, context);
    WritableObservableObject<float> b(0.5f, context);
    ObservableObjectDelayerTwice<int, float> delayer(managers.threading, a, b, 4);
    // The two values are joined into one number, so 2 and 6 read as 26 and show that the delivery
    // has both new values.
    delayer.Listen(Fn([this](int x, float y) { heard += std::to_string(static_cast<int>(x * 10 + y)); }), false);
    b.Set(6);
    managers.Frame();
    EXPECT_EQ(Heard(), "");
    a.Set(2);
    managers.Frame(4);
    EXPECT_EQ(Heard(), "26");
}

TEST_F(AdaptersTest, APollerAsksWhileSomebodyListens) {
    int source = 1, reads = 0;
    ObservableObjectPolling<int> poller(Fn([&] {
                                            ++reads;
                                            return source;
                                        }),
                                        2, context);
    source = 2;
    poller.Listen(withValue, true);
    // The poller read 1 when it was made, and listening gives that stored value without asking the
    // getter again. The 2 shows up with the next poll.
    EXPECT_EQ(Heard(), "1");
    managers.Frame(2.1);
    EXPECT_EQ(Heard(), "2");
    managers.Frame(2.1);
    EXPECT_EQ(Heard(), "");
    // This calls the listeners even though the value is the same as before.
    poller.InvokeChanged();
    EXPECT_EQ(Heard(), "2");

    // Removing the listener and adding it again doesn't start a second series of polls.
    poller.Unlisten(withValue);
    poller.Listen(withValue, false);
    poller.Unlisten(withValue);
    poller.Listen(withValue, false);
    reads = 0;
    for (int i = 0; i < 10; ++i) managers.Frame(1);
    // Ten seconds at an interval of 2 allow about five reads. A second series of polls would bring
    // nearly twice as many.
    EXPECT_LE(reads, 5);
    EXPECT_GE(reads, 3);

    poller.Unlisten(withValue);
    // One poll may still be under way when the last listener leaves, so it gets time to run out
    // before the reads are counted.
    managers.Frame(2.1);
    reads = 0;
    managers.Frame(2.1);
    EXPECT_EQ(reads, 0);
}

TEST_F(AdaptersTest, APollerOfResultsTellsOnlyOfNewOnes) {
    using Found = Result<int, std::string>;
    const ResultException offline("offline", ErrorUseCases::Network);
    Found found = Found::Fail(offline);
    ObservableObjectPolling<Found> poller(Fn([&] { return found; }), 1, context);
    poller.Listen(plain, false);
    const auto changesAfter = [&](Found next) {
        found = std::move(next);
        managers.Frame(1);
        return Heard().size();
    };
    // Two failures are equal if they share the same exception. The next one has the same text and
    // use case but a new exception, so it counts as a change. Successes compare both the number
    // and the text.
    EXPECT_EQ(changesAfter(Found::Fail(offline)), 0u);
    EXPECT_EQ(changesAfter(Found::Fail("offline", ErrorUseCases::Network)), 1u);
    EXPECT_EQ(changesAfter(Found::Of(1, "a")), 1u);
    EXPECT_EQ(changesAfter(Found::Of(1, "a")), 0u);
    EXPECT_EQ(changesAfter(Found::Of(1, "b")), 1u);
}

TEST_F(AdaptersTest, APollSurvivesAFailingGetter) {
    tests::RecordingLog log;
    int reads = 0;
    ObservableObjectPolling<int> poller(Fn([&] {
                                            // The first read happens on construction, so the first
                                            // poll is read 2 and throws. It is logged, and the
                                            // next poll still comes and delivers 3.
                                            if (++reads == 2) throw OwnException("not now");
                                            return reads;
                                        }),
                                        1, context);
    poller.Listen(withValue, false);
    managers.Frame(1.1);
    EXPECT_EQ(log.Count("not now"), 1);
    managers.Frame(1.1);
    EXPECT_EQ(Heard(), "3");
}

TEST_F(AdaptersTest, AListenerMayEndThePoller) {
    int value = 0;
    auto poller = std::make_unique<ObservableObjectPolling<int>>(Fn([&] { return value; }), 1, context);
    // This destroys the poller while it is calling its listeners. The poller must not touch its
    // own members after that, and the second listener is no longer called.
    poller->Listen(Fn([&] { poller.reset(); }), false);
    poller->Listen(withValue, false);
    ++value;
    managers.Frame(1.1);
    EXPECT_EQ(poller, nullptr);
    EXPECT_EQ(Heard(), "");
}

TEST_F(AdaptersTest, AHelperTakesBackItsListenersOnly) {
    const auto value = std::make_shared<WritableObservableObject<int>>(1, context);
    ObservableObjectHelper<int> helper(value);
    value->Listen(withValue, false);
    helper.Listen(plain, false);
    // The helper keeps a list of what it added, so adding the same action twice is an error.
    EXPECT_THROW(helper.Listen(plain, false), ArgumentException);
    value->Set(2);
    EXPECT_EQ(Heard(), "!2");
    // Dispose takes back the plain listener that was added through the helper. The one added
    // directly to the value stays and hears the 3.
    helper.Dispose();
    value->Set(3);
    EXPECT_EQ(Heard(), "3");
}

TEST_F(AdaptersTest, AConstantCallsOnceIfAsked) {
    ObservableObjectDummy<int> constant(4);
    constant.Listen(withValue, false);
    // A constant calls a listener once at most, when it joins and asks for the value.
    // InvokeChanged does nothing here, or the output would have more than "4!".
    constant.Listen(withValue, true);
    constant.Listen(plain, true);
    constant.InvokeChanged();
    EXPECT_EQ(Heard(), "4!");
}

} // namespace
} // namespace kt7
