#include "core/binding/IDataBindingManager.h"
#include "core/results/Failures.h"
#include "core/threading/IThreadingManager.h"
#include "support/core/CoreManagers.h"
#include "support/platform/RecordingLog.h"

#include <atomic>
#include <gtest/gtest.h>
#include <string>
#include <thread>

namespace kt7 {
namespace {

using enum BindingResults;
constexpr auto RemoveAfterLast = DataBindingOptions::RemoveAfterLastListenerRemoved;

struct DataBindingManagerTest : testing::Test {
    tests::CoreManagers managers;
    IDataBindingManager& registry = *managers.injection.Get<IDataBindingManager>();
    int calls = 0, last = 0;
    const Action<> count = Fn([this] { ++calls; });
    const Action<int> note = Fn([this](int value) { last = value; });
};

TEST_F(DataBindingManagerTest, ANameBelongsToItsVeryType) {
    EXPECT_EQ(registry.AddOrGet<int>("").Result, NoBindingName);
    EXPECT_EQ(registry.Get<int>(" ").Result, NotFound);
    EXPECT_EQ((registry.AddListener<int>("a", count, true, true).Result), NotFound);
    EXPECT_EQ(registry.GetValue<int>("a").Value, 0);

    const auto first = registry.AddOrGet<int>("a", 1);
    const auto second = registry.AddOrGet<int>("a", 2, RemoveAfterLast);
    EXPECT_EQ(first.Result, Okay);
    EXPECT_EQ(second.Result, AlreadyExists);
    EXPECT_TRUE(second.IsSuccess());
    EXPECT_EQ(second.DataBinding, first.DataBinding);
    EXPECT_EQ(registry.GetValue<int>("a").Value, 1);
    EXPECT_EQ(first.DataBinding->Option(), RemoveAfterLast);

    EXPECT_EQ(registry.AddOrGet<unsigned>("a").Result, WrongType);
    EXPECT_EQ(registry.Remove<unsigned>("a").Result, WrongType);
    EXPECT_EQ(registry.SetValue<unsigned>("a", 3).Result, WrongType);
    EXPECT_EQ(registry.Remove<int>("a").Result, Okay);
    EXPECT_EQ(registry.Get<int>("a").Result, NotFound);
    EXPECT_NE(registry.AddOrGet<int>("a").DataBinding, first.DataBinding);
    EXPECT_EQ(first.DataBinding->DataValue(), 1);
}

TEST_F(DataBindingManagerTest, ABindingGoesWithItsLastListenerIfItShall) {
    registry.AddOrGet<int>("goes", 0, RemoveAfterLast);
    registry.AddOrGet<int>("stays");
    for (const char* name : {"goes", "stays"}) {
        registry.AddListener<int>(name, count, false, true);
        registry.AddListener<int>(name, note, true, true);
        registry.RemoveListener<int>(name, count);
        EXPECT_EQ(registry.SetValue<int>(name, 5).Result, Okay);
        EXPECT_EQ(last, 5);
        EXPECT_EQ((registry.RemoveListener<int>(name, note).Result), Okay);
    }
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(registry.Get<int>("goes").Result, NotFound);
    EXPECT_EQ(registry.Get<int>("stays").Result, Okay);
}

TEST_F(DataBindingManagerTest, AsynchronousListenersGetTheLastValue) {
    std::atomic<int> seen = 0, runs = 0;
    const auto binding = registry.AddOrGet<int>("a", 1).DataBinding;
    const Action<int> listener = Fn([&](int value) {
        EXPECT_FALSE(managers.threading.IsOnMainThread());
        seen = value;
        ++runs;
    });
    binding->AddListener(listener, true, false);
    EXPECT_TRUE(managers.FramesUntil([&] { return runs == 1; }));
    EXPECT_EQ(seen, 1);
    for (int i = 2; i <= 50; ++i) binding->SetDataValue(i);
    EXPECT_TRUE(managers.FramesUntil([&] { return runs == 50; }));
    EXPECT_EQ(seen, 50);
    binding->RemoveListener(listener);
    EXPECT_FALSE(binding->HasListeners());
}

TEST_F(DataBindingManagerTest, WritesOfOtherThreadsArriveInTheNextFrame) {
    const auto binding = registry.AddOrGet<int>("a", 1).DataBinding;
    std::thread([&] {
        binding->AddListener(note, false);
        binding->SetDataValue(7);
    }).join();
    EXPECT_EQ(binding->DataValue(), 1);
    managers.Frame();
    EXPECT_EQ(binding->DataValue(), 7);
    EXPECT_EQ(last, 7);
}

TEST_F(DataBindingManagerTest, APolledBindingFetchesWhileItIsHeld) {
    int source = 3, reads = 0;
    const Func<int> read = Fn([&] {
        ++reads;
        return source;
    });
    auto added = registry.AddOrGet<int>("polled", read, 2);
    EXPECT_EQ(registry.GetValue<int>("polled").Value, 3);
    EXPECT_EQ(registry.SetValue<int>("polled", 1).Result, NotWritable);
    EXPECT_THROW(added.DataBinding->SetDataValue(1), InvalidOperationException);
    registry.AddListener<int>("polled", note, false, true);
    source = 4;
    managers.Frame(1.9);
    EXPECT_EQ(last, 0);
    managers.Frame(0.2);
    EXPECT_EQ(last, 4);
    registry.Remove<int>("polled");
    added.DataBinding = nullptr;
    managers.Frame(3);
    managers.Frame(3);
    EXPECT_EQ(reads, 2);
}

} // namespace
} // namespace kt7
