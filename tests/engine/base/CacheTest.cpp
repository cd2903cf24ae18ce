/*
 * Checks that a cache with room for two values lets go only of those that no handle uses, and that
 * handles keep theirs alive even after the cache itself is gone.
 */
#include "engine/base/Cache.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>
#include <string>

namespace Shoalcore {

class CacheTest : public testing::Test {
protected:
    // Declared before `cache` and so destroyed after it: the cache's last releases can still
    // append here.
    std::string gone;
    std::unique_ptr<Cache<char>> cache = std::make_unique<Cache<char>>(2, [this](char& value) { gone += value; });
};

TEST_F(CacheTest, LetsTheLongestUntouchedGoFirst) {
    auto a = cache->Add("a", 'a'), b = cache->Add("b", 'b'), c = cache->Add("c", 'c');
    EXPECT_EQ(cache->Count(), 3); // all are in use
    EXPECT_EQ(gone, "");
    c = {};
    EXPECT_EQ(gone, "c") << "the only one that nobody uses";
    a = {}, b = {};
    // `a` was released before `b`, but this look-up makes `b` the one longest untouched, so adding
    // `d` drops it.
    EXPECT_TRUE(cache->Get("a")); // counts as a use
    auto d = cache->Add("d", 'd');
    EXPECT_EQ(gone, "cb");
    EXPECT_TRUE(cache->Contains("a"));
    cache->Clear();
    EXPECT_EQ(gone, "cba");
    EXPECT_EQ(*d, 'd');
    EXPECT_EQ(cache->Print("Tex: "), "Tex:  CacheSize: 1, capacity: 2\n d : 1");
}

TEST_F(CacheTest, KeepsTheFirstOfTwoValuesAndReleasesEachUseOnce) {
    auto first = cache->Add("a", '1'), second = cache->Add("a", '2');
    EXPECT_EQ(*second, '1');
    EXPECT_EQ(gone, "2");
    // Moving a handle out and back must neither add a use nor end one, or `Clear` would free the
    // value while `first` holds it.
    auto moved = std::move(first);
    first = std::move(moved);
    second = {};
    cache->Clear();
    EXPECT_EQ(gone, "2");
    first = {};
    cache->Clear();
    EXPECT_EQ(gone, "21");
}

TEST_F(CacheTest, IsOutlivedByWhatIsInUse) {
    auto used = cache->Add("a", 'a');
    (void)cache->Add("b", 'b');
    cache.reset();
    EXPECT_EQ(gone, "b");
    EXPECT_EQ(*used, 'a');
    used = {};
    EXPECT_EQ(gone, "ba");
}

TEST_F(CacheTest, HoldsNothingOfWhatCouldNotBeMade) {
    EXPECT_THROW((void)cache->GetOrMake("a", []() -> char { throw std::runtime_error("no mesh"); }),
                 std::runtime_error);
    EXPECT_EQ(cache->Count(), 0);
    int made = 0;
    // The second round finds the value, as an unused one stays while there is room.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(*cache->GetOrMake("a", [&] { return ++made, 'a'; }), 'a');
    EXPECT_EQ(made, 1);
}

} // namespace Shoalcore
