#include "core/observables/ObservableObject.h"
#include "core/binding/IDataBindingManager.h"
#include "core/results/Failures.h"
#include "support/core/CoreManagers.h"
#include "support/platform/RecordingLog.h"

#include <cmath>
#include <gtest/gtest.h>
#include <limits>
#include <string>
#include <thread>
#include <tuple>

namespace kt7 {
namespace {

struct Look {
    float Size;
    std::string Name;
    auto Members() const { return std::tie(Size, Name); }
};

struct ObservableObjectTest : testing::Test {
    int Calls() { return std::exchange(calls, 0); }
    bool Registered(const std::string& key) {
        return managers.injection.Get<IDataBindingManager>()->Find(key) != nullptr;
    }

    tests::CoreManagers managers;
    const ObservableObjectBaseContext context = managers.ObservableContext();
    int calls = 0;
    const Action<> count = Fn([this] { ++calls; });
};

// Makes BindingKey public.
template <class T>
struct Named : ObservableObject<T> {
    using ObservableObject<T>::ObservableObject;
    using ObservableObjectBase::BindingKey;
};

TEST_F(ObservableObjectTest, AnEqualValueTellsNobodyInvokeChangedEverybody) {
    WritableObservableObject<std::string> name("a", context);
    std::string heard;
    const Action<std::string> hear = Fn([&](const std::string& value) { heard += value; });
    name.Set("b");
    name.Listen(count, false);
    name.Listen(hear, true);
    EXPECT_EQ(heard, "b");
    name.Set("b");
    EXPECT_EQ(Calls(), 0);
    name.Set("c");
    name.InvokeChanged();
    EXPECT_EQ(Calls(), 2);
    EXPECT_EQ(heard, "bcc");
    name.Unlisten(hear);
    name.Set("d");
    EXPECT_EQ(Calls(), 1);
    EXPECT_EQ(name.Get(), "d");
    EXPECT_EQ(heard, "bcc");
}

TEST_F(ObservableObjectTest, ValuesAreComparedMemberByMember) {
    const float nan = std::numeric_limits<float>::quiet_NaN();
    WritableObservableObject<float> number(nan, context);
    number.Listen(count, false);
    number.Set(std::nanf("7"));
    EXPECT_EQ(Calls(), 0);
    number.Set(0.0f);
    number.Set(-0.0f);
    EXPECT_EQ(Calls(), 1);
    EXPECT_TRUE(std::signbit(number.Get()));

    WritableObservableObject<Look> look({nan, "a"}, context);
    look.Listen(count, false);
    look.Set({nan, "a"});
    EXPECT_EQ(Calls(), 0);
    look.Set({nan, "b"});
    EXPECT_EQ(Calls(), 1);
}

TEST_F(ObservableObjectTest, TheBindingComesAndGoesWithItsListeners) {
    const Action<> other = Fn([] {});
    std::string key;
    {
        Named<uint8_t> value(5, context);
        key = value.BindingKey();
        value.Unlisten(count);
        value.InvokeChanged();
        EXPECT_FALSE(Registered(key));
        value.Listen(count, false);
        value.Listen(other, false);
        EXPECT_TRUE(Registered(key));
        value.Unlisten(count);
        EXPECT_TRUE(Registered(key));
        value.Unlisten(other);
        EXPECT_FALSE(Registered(key));
        value.Listen(count, false);
        EXPECT_NE(Named<uint8_t>(5, context).BindingKey(), key);
    }
    EXPECT_FALSE(Registered(key));
}

TEST_F(ObservableObjectTest, OneThatEndsOnAnotherThreadLeavesInTheNextFrame) {
    auto value = std::make_unique<Named<int>>(1, context);
    const std::string key = value->BindingKey();
    value->Listen(count, false);
    std::thread([&] { value.reset(); }).join();
    EXPECT_TRUE(Registered(key));
    managers.Frame();
    EXPECT_FALSE(Registered(key));
}

TEST_F(ObservableObjectTest, WhatAnotherThreadSetsWaitsForTheNextFrame) {
    WritableObservableObject<int> value(1, context);
    auto ended = std::make_unique<WritableObservableObject<int>>(1, context);
    value.Listen(count, false);
    std::thread([&] {
        value.Set(2);
        value.InvokeChanged();
        ended->Set(2);
    }).join();
    ended.reset();
    EXPECT_EQ(value.Get(), 1);
    EXPECT_EQ(Calls(), 0);
    managers.Frame();
    EXPECT_EQ(value.Get(), 2);
    EXPECT_EQ(Calls(), 2);
}

TEST_F(ObservableObjectTest, AListenerMayEndTheObservableOrThrow) {
    tests::RecordingLog log;
    auto value = std::make_unique<WritableObservableObject<int>>(1, context);
    value->Listen(Fn([] { throw OwnException("broken display"); }), false);
    value->Listen(Fn([&] { value.reset(); }), false);
    value->Listen(count, false);
    value->Set(2);
    EXPECT_EQ(value, nullptr);
    EXPECT_EQ(Calls(), 1);
    EXPECT_EQ(log.Count("broken display"), 1);
}

TEST_F(ObservableObjectTest, NobodyHearsAnOldValueAfterANewOne) {
    WritableObservableObject<int> value(1, context);
    int last = 0;
    value.Listen(Fn([&](int now) {
                     if (now > 10) value.Set(10);
                 }),
                 false);
    value.Listen(Fn([&](int now) { last = now; }), false);
    value.Set(12);
    EXPECT_EQ(last, 10);
}

TEST_F(ObservableObjectTest, OneThatOutlivesTheManagersIsQuiet) {
    auto own = std::make_unique<tests::CoreManagers>();
    WritableObservableObject<int> value(1, own->ObservableContext());
    value.Listen(count, false);
    own.reset();
    value.Set(2);
    EXPECT_EQ(value.Get(), 2);
    EXPECT_EQ(Calls(), 0);
    WritableObservableObject<int> early(1, {});
    early.Set(3);
    EXPECT_THROW(early.Listen(count, true), InvalidOperationException);
}

} // namespace
} // namespace kt7
