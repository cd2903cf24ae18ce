#include "core/collections/CastedLists.h"
#include "core/collections/ExtendedList.h"
#include "core/results/Failures.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>
#include <memory>
#include <vector>

namespace kt7 {
namespace {

struct ILogicItem {
    virtual ~ILogicItem() = default;
};
struct Item : ILogicItem {};
struct OtherItem : ILogicItem {};
using ItemPtr = std::shared_ptr<Item>;

struct ListTest : testing::Test {
    int Raised() { return std::exchange(raised, 0); }

    int raised = 0;
    const Action<> count = Fn([this] { ++raised; });
    const ItemPtr a = std::make_shared<Item>(), b = std::make_shared<Item>(), c = std::make_shared<Item>();
};

TEST_F(ListTest, RaisesOncePerBulkChangeAndOnlyWhenAsked) {
    List<int> list;
    list.AddOnChanged(count);
    list.Add(1);
    list.Add(2, false);
    EXPECT_EQ(Raised(), 0);
    list.AddRange({3, 4, 5}, true);
    list.AddRange(list, true);
    EXPECT_EQ(Raised(), 2);
    EXPECT_EQ(list.ToArray(), (std::vector{1, 2, 3, 4, 5, 1, 2, 3, 4, 5}));
    list.AddRange(std::vector<int>(), true);
    list.AddIfNonNull(0, true);
    EXPECT_EQ(Raised(), 2);
    EXPECT_FALSE(list.Remove(9, true));
    EXPECT_EQ(Raised(), 0);
    EXPECT_TRUE(list.Remove(2, true));
    EXPECT_EQ(list.IndexOf(2), 5);
    EXPECT_EQ(Raised(), 1);
    list.ClearMemoryAware(true);
    list.Clear(true);
    EXPECT_EQ(Raised(), 2);
    EXPECT_THROW(list[0], ArgumentException);
}

TEST_F(ListTest, ListenersAreRemovedOneByOneAndDontDisturbTheChange) {
    tests::RecordingLog log;
    List<int> list;
    list.AddOnChanged(Fn([] { throw OwnException("broken display"); }));
    list.AddOnChanged(count);
    list.AddOnChanged(count);
    list.Add(1, true);
    EXPECT_EQ(Raised(), 2);
    list.RemoveOnChanged(count);
    list.InvokeChanged();
    EXPECT_EQ(Raised(), 1);
    EXPECT_EQ(log.Count("broken display"), 2);
}

#ifndef NDEBUG // release builds don't have this check
TEST_F(ListTest, ChangingWhileGoingThroughIsNoticed) {
    List<int> list{1, 2, 3};
    EXPECT_THROW(for (const int item : list) list.Add(item), InvalidOperationException);
}
#endif

TEST_F(ListTest, ReplacesAndSwapsObjects) {
    ExtendedList<ItemPtr> list{a, c, b};
    list.AddOnChanged(count);
    EXPECT_TRUE(list.Swap(a, b, true));
    EXPECT_EQ(list.ToArray(), (std::vector{b, c, a}));
    EXPECT_TRUE(list.Swap(2, 2, true));
    EXPECT_TRUE(list.Swap(0, a.get(), true));
    EXPECT_EQ(list.ToArray(), (std::vector{a, c, b}));
    EXPECT_EQ(Raised(), 3);
    const ItemPtr d = std::make_shared<Item>();
    EXPECT_FALSE(list.Swap(-1, 0, true) || list.Swap(0, 3, true) || list.Swap(-1, a, true) || list.Swap(a, 3, true));
    EXPECT_FALSE(list.Swap(a, d, true) || list.Replace(a, a, true) || list.Replace(a, b, true));
    EXPECT_EQ(Raised(), 0);
    EXPECT_TRUE(list.Replace(c, d, true));
    EXPECT_EQ(list.ToArray(), (std::vector{a, d, b}));
    list.AddIfNotNull(nullptr, true);
    EXPECT_EQ(Raised(), 1);
}

TEST_F(ListTest, NeighboursDontWrapAround) {
    const ExtendedList<ItemPtr> list{a, b};
    EXPECT_EQ(list.GetNext(a), b);
    EXPECT_EQ(list.GetNext(b), nullptr);
    EXPECT_EQ(list.GetNext(c), a);
    EXPECT_EQ(list.GetNext(nullptr), nullptr);
    EXPECT_EQ(list.GetPrevious(b), a);
    EXPECT_EQ(list.GetPrevious(a), nullptr);
    EXPECT_EQ(list.GetPrevious(c), nullptr);
    EXPECT_EQ(ExtendedList<ItemPtr>::EmptyReadOnly().GetNext(a), nullptr);
}

TEST_F(ListTest, ShuffleDrawsFromTheEnd) {
    ExtendedList<Item*> list{a.get(), b.get(), c.get()};
    std::vector<int> bounds;
    list.Shuffle([&](int below) {
        bounds.push_back(below);
        return 0;
    });
    EXPECT_EQ(bounds, (std::vector{3, 2}));
    EXPECT_EQ(list.ToArray(), (std::vector{b.get(), c.get(), a.get()}));
}

TEST_F(ListTest, ViewsShowTheLiveListUnderAnotherClass) {
    ExtendedList<ItemPtr> list{a, nullptr};
    const auto view = ListExtensions::CastList<ItemPtr, ILogicItem*>(list);
    view->AddOnChanged(count);
    list.Add(b, false);
    list.Add(c, true);
    EXPECT_EQ(Raised(), 1);
    EXPECT_EQ(view->ToArray(), (std::vector<ILogicItem*>{a.get(), nullptr, b.get(), c.get()}));
    EXPECT_EQ(view->GetNext(b), c.get());
    const OtherItem other;
    EXPECT_THROW(view->Contains(&other), std::bad_cast);

    List<std::shared_ptr<ILogicItem>> items{a, std::make_shared<OtherItem>()};
    CastedList<ItemPtr, std::shared_ptr<ILogicItem>> down(items);
    EXPECT_EQ(down[0], a);
    EXPECT_THROW(down[1], std::bad_cast);
    down.SetItem(1, b);
    EXPECT_EQ(items[1], b);
}

TEST_F(ListTest, AListOutlivesItsViews) {
    ExtendedList<ItemPtr> list{a};
    ListExtensions::CastList<ItemPtr, ILogicItem*>(list)->AddOnChanged(count);
    list.InvokeChanged();
    EXPECT_EQ(Raised(), 0);
}

} // namespace
} // namespace kt7
