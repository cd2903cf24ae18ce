/*
 * Checks values that are fetched on demand and handed to callbacks, at once or later, once or at
 * every report. A request starts the fetch if needed; the fetch code gets a handle, and calling
 * that handle delivers the value to everybody waiting. The modes decide where the fetch and the
 * callbacks run, so work for the main thread waits until the test calls Frame. The tests also
 * cover failed and cancelled fetches, the release of captured objects and requests from several
 * threads.
 */
#include "core/async/DelayedValueWithCode.h"
#include "support/core/CoreManagers.h"
#include "support/platform/RecordingLog.h"

#include <atomic>
#include <gtest/gtest.h>
#include <string>
#include <thread>

namespace kt7 {
namespace {

using enum ExecutionModes;
constexpr auto Every = CallbackFrequencyModes::Continous;

struct DelayedValueTest : testing::Test {
    using Code = DelayedValueWithCode<int>::Code;

    // Writes letter and value into one shared text, so a test can check the order of the calls as
    // well as their values.
    Action<int> Note(char letter) {
        return Fn([this, letter](int value) { seen += letter + std::to_string(value) + " "; });
    }
    // Also clears the text, so the next check sees only what came since.
    std::string Seen() { return std::exchange(seen, ""); }

    tests::CoreManagers managers;
    DelayedValueContext context = managers.Context();
    std::string seen;
};

TEST_F(DelayedValueTest, OneFetchServesAllRequests) {
    const auto value = std::make_shared<DelayedValueWithCode<int>>(context, MainThreadLater);
    std::optional<DelayedReport<int>> report;
    int fetches = 0;
    // Keeps the handle instead of reporting, so the test decides when the value arrives.
    value->SetCode(Fn([&](const DelayedReport<int>& handle) {
                       ++fetches;
                       report = handle;
                   }),
                   false);
    const Action<int> every = Note('e');
    value->Get(every, Now, Every);
    value->Get(Note('a'), Now);
    value->Get(Note('b'), Now);
    // A callback that is already registered for every report can't be registered again, and an
    // empty one isn't accepted at all.
    EXPECT_THROW(value->Get(every, Now, Every), ArgumentException);
    EXPECT_THROW(value->Get({}, Now), ArgumentException);
    value->StartGettingIfNeeded();
    EXPECT_EQ(fetches, 0);
    managers.Frame();
    EXPECT_EQ(fetches, 1);
    // The fetch has run but has not reported anything yet.
    EXPECT_FALSE(value->Has());

    (*report)(1);
    // The callbacks for a single value come first, although `every` was registered before them.
    EXPECT_EQ(Seen(), "a1 b1 e1 ");
    (*report)(2);
    // Those two are used up, so a second report reaches just the lasting one.
    EXPECT_EQ(Seen(), "e2 ");
    value->Get(Note('c'), Now);
    EXPECT_EQ(Seen(), "c2 ");
    value->Unregister(every);
    (*report)(3);
    // The value is there, so this must not start another fetch.
    value->StartGettingIfNeeded();
    managers.Frame();
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(fetches, 1);
}

TEST_F(DelayedValueTest, AWaitingCallReadsTheLatestValue) {
    const auto value = std::make_shared<DelayedExecuterClass<int>>(context, MainThreadLater);
    value->AsDelayedValue()->Get(Note('a'), MainThreadLater, Every);
    // Each report queues a call for the next frame. The calls read the value when they run, so
    // both find 2 and the 1 isn't seen.
    value->ReportResult(1);
    value->ReportResult(2);
    managers.Frame();
    EXPECT_EQ(seen, "a2 a2 ");
}

TEST_F(DelayedValueTest, AFailedFetchLeavesNobodyWaiting) {
    tests::RecordingLog log;
    // If the type is a Result, the failure of the fetch is delivered as the value.
    const auto result = std::make_shared<DelayedValueWithCode<Result<int>>>(context, Now);
    result->SetCode(Fn([](const DelayedReport<Result<int>>&) { throw std::runtime_error("no net"); }), false);
    std::string message;
    result->Get(Fn([&](const Result<int>& got) { message = got.Success() ? "?" : got.Exception().Message(); }), Now);
    EXPECT_EQ(message, "no net");

    // Other types can't hold a failure: the next request fetches again, and the first one then also gets the value.
    const auto number = std::make_shared<DelayedValueWithCode<int>>(context, Now);
    // Asks before there is any code to fetch with, so this request has to wait.
    number->Get(Note('a'), Now);
    bool fails = true;
    number->SetCode(Fn([&](const DelayedReport<int>& report) {
                        // SetCode starts the first fetch itself, because of its last argument, and
                        // that one throws. The request for b then starts the second, which reports
                        // 7.
                        if (std::exchange(fails, false)) throw std::runtime_error("no net");
                        report(7);
                    }),
                    true);
    EXPECT_FALSE(number->Has());
    number->Get(Note('b'), Now);
    EXPECT_EQ(seen, "a7 b7 ");
    EXPECT_EQ(log.Count("fetching a delayed value"), 3);
}

// Counts the calls of the two hooks that a derived class can override.
struct Photo : CancellableDelayedValueWithCode<int> {
    using CancellableDelayedValueWithCode::CancellableDelayedValueWithCode;
    void CancelAdditionalCode() override { ++cancels; }
    void ReportResultAdditionalCode(const int&) override { ++reports; }
    int cancels = 0, reports = 0;
};

TEST_F(DelayedValueTest, CancelledBeforeTheReport) {
    const auto photo = std::make_shared<Photo>(context, true, Now);
    std::optional<DelayedReport<int>> report;
    photo->SetCode(Fn([&](const DelayedReport<int>& handle) { report = handle; }), true);
    photo->Get(Note('a'), Now);
    EXPECT_FALSE(report->IsCancelled());
    photo->Cancel();
    // The second Cancel must have no effect: the hook is expected to run once.
    photo->Cancel();
    // The handle tells the fetch code about the cancellation, so a long fetch can give up early. A
    // report that still arrives is dropped, without value, callback or hook.
    EXPECT_TRUE(report->IsCancelled());
    (*report)(1);
    EXPECT_FALSE(photo->Has());
    EXPECT_EQ(seen, "");
    EXPECT_EQ(photo->cancels, 1);
    EXPECT_EQ(photo->reports, 0);
}

TEST_F(DelayedValueTest, CancelledAfterTheReportOrNotAtAll) {
    const auto photo = std::make_shared<Photo>(context, true, Now);
    photo->SetCode(Fn([](const DelayedReport<int>& report) { report(1); }), true);
    // The value has already arrived, so it stays available to later requests even though the
    // object counts as cancelled.
    photo->Cancel();
    photo->Get(Note('a'), Now);
    EXPECT_TRUE(photo->IsCancelled());

    // The false makes this one impossible to cancel: Cancel neither marks it nor calls the hook,
    // and the fetch goes ahead.
    const auto fixed = std::make_shared<Photo>(context, false, Now);
    fixed->Cancel();
    EXPECT_FALSE(fixed->IsCancelled());
    fixed->SetCode(Fn([](const DelayedReport<int>& report) { report(2); }), true);
    fixed->Get(Note('b'), Now);
    EXPECT_EQ(seen, "a1 b2 ");
    EXPECT_EQ(fixed->cancels, 0);
}

TEST_F(DelayedValueTest, KnownFromTheStart) {
    const auto value = std::make_shared<KnownDelayedValue<int>>(context, 3);
    EXPECT_TRUE(value->Has());
    value->Get(Note('a'), Now);
    // Even a known value waits for the next frame if the callback asks for that mode.
    value->Get(Note('b'), MainThreadLater);
    EXPECT_EQ(Seen(), "a3 ");
    managers.Frame();
    EXPECT_EQ(Seen(), "b3 ");
}

TEST_F(DelayedValueTest, LetsGoOfCodeAndCallbacksOnceDone) {
    const auto owner = std::make_shared<int>(0);
    const auto value = std::make_shared<DelayedValueWithCode<int>>(context, Now);
    value->SetCode(Fn([owner](const DelayedReport<int>& report) { report(*owner); }), false);
    value->Get(Fn([owner](int) {}), Now);
    // `value` is still alive here, so the count of 1 shows that it has dropped both the fetch code
    // and the callback with their copies of `owner`.
    EXPECT_EQ(owner.use_count(), 1);
}

// Callbacks whose target was destroyed are removed when the next one is added. The destructors of their captures may
// then call functions of the value.
TEST_F(DelayedValueTest, AnEndingCallbackMayAskTheValue) {
    const auto value = std::make_shared<DelayedValueWithCode<int>>(context, MainThreadLater);
    struct Target : CallbackTarget {};
    auto target = std::make_unique<Target>();
    bool asked = false;
    {
        // A shared pointer runs its deleter even for a null pointer. After this block the
        // registered callback holds the last copy, so the deleter runs when that callback is
        // removed.
        const std::shared_ptr<void> last(nullptr, [&](void*) { asked = !value->Has(); });
        value->Get(Fn(target.get(), [last](int) {}), Now);
    }
    target = nullptr;
    // Adding this callback removes the dead one, whose deleter calls Has on the same value. That
    // call has to return instead of waiting for the Get around it.
    value->Get(Note('a'), Now);
    EXPECT_TRUE(asked);
}

// Several threads ask for the value while it arrives on another thread. Each must get it exactly once.
TEST_F(DelayedValueTest, ARequestNeverMissesAnArrival) {
    // Whether a request meets the arrival depends on timing, so one round would prove little.
    constexpr int rounds = 300, threads = 3;
    for (int round = 0; round < rounds; ++round) {
        const auto value = std::make_shared<DelayedValueWithCode<int>>(context, AsynchronousLater);
        // Atomic because fetches and answers may be counted on different threads.
        std::atomic<int> fetches = 0, answers = 0;
        value->SetCode(Fn([&](const DelayedReport<int>& report) {
                           ++fetches;
                           report(round);
                       }),
                       false);
        std::vector<std::thread> askers;
        for (int i = 0; i < threads; ++i)
            askers.emplace_back([&] { value->Get(Fn([&](int got) { answers += got == round; }), Now); });
        for (std::thread& asker : askers) asker.join();
        // After the joins every request has been made, but answers may still be on their way.
        ASSERT_TRUE(managers.FramesUntil([&] { return answers == threads; }));
        ASSERT_EQ(fetches, 1);
    }
}

} // namespace
} // namespace kt7
