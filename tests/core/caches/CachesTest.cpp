#include "core/caches/CachedValue.h"
#include "core/caches/SimpleCache.h"

#include <gtest/gtest.h>
#include <string>

namespace kt7 {
namespace {

std::string history;

struct Picture : ICachable<std::string, int> {
    explicit Picture(std::string id, CacheableTypes type) : id(std::move(id)), type(type) {}
    CacheableTypes CacheableType() const override { return type; }
    std::string Id() const override { return id; }
    int CreateObject() override {
        history += "+" + id;
        return ++made;
    }
    void ReleaseCreatedObject() override { history += "-" + id; }
    std::string id;
    CacheableTypes type;
    static inline int made = 0;
};

std::shared_ptr<Picture> Make(const char* id, CacheableTypes type = CacheableTypes::Cache) {
    return std::make_shared<Picture>(id, type);
}

struct SimpleCacheTest : testing::Test {
    std::string History() { return std::exchange(history, ""); }
    std::shared_ptr<Picture> a = Make("a"), b = Make("b"), c = Make("c");
};

TEST_F(SimpleCacheTest, KeepsUnusedObjectsUpToItsSize) {
    SimpleCache<std::string, int> cache(2);
    const int first = cache.Get(a);
    EXPECT_EQ(cache.Get(Make("a")), first);
    cache.Get(b);
    cache.Return(a);
    cache.Return(a);
    cache.Return(b);
    EXPECT_EQ(cache.GetIfCached(a).Value(), first);
    cache.Return(a);
    EXPECT_EQ(History(), "+a+b");
    cache.Get(c); // removes b, which was returned before a
    EXPECT_EQ(History(), "-b+c");
    cache.Resize(1);
    EXPECT_EQ(History(), "-a");
    cache.Return(c);
    cache.Return(c);
    cache.ClearUnused();
    EXPECT_EQ(History(), "-c");
    EXPECT_EQ(cache.GetIfCached(c).Exception().Message(), "not found");
}

TEST_F(SimpleCacheTest, NeverReleasesWhatIsUsed) {
    SimpleCache<std::string, int> cache(1);
    cache.Get(a);
    cache.Get(b);
    cache.Get(c);
    EXPECT_EQ(cache.Size(), 3);
    cache.Return(b);
    EXPECT_EQ(History(), "+a+b+c-b");
    const auto once = Make("once", CacheableTypes::DoNotCache);
    SimpleCache<std::string, int> roomy(9);
    roomy.Get(once);
    roomy.Return(once);
    EXPECT_EQ(History(), "+once-once");
}

TEST(CachedValue, ComputesOnceUntilItIsDiscarded) {
    int computed = 0;
    const Func<int> compute = Fn([&] { return ++computed; });
    CachedValue<int> manual(compute, CacheInvalidationOptions::ManualOnly);
    auto frame = std::make_unique<CachedValue<int>>(compute, CacheInvalidationOptions::OnUpdate);
    EXPECT_EQ(manual.Value() + manual.Value(), 2);
    EXPECT_EQ(frame->Value() + frame->Value(), 4);
    CachedValueBase::InvalidateListed();
    EXPECT_EQ(manual.Value(), 1);
    EXPECT_EQ(frame->Value(), 3);
    frame.reset();
    CachedValueBase::InvalidateListed();
    manual.Invalidate();
    EXPECT_EQ(manual.Value(), 4);
    EXPECT_EQ(CachedValue<int>({}, CacheInvalidationOptions::ManualOnly).Value(), 0);
}

} // namespace
} // namespace kt7
