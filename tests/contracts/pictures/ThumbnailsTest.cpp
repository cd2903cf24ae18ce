/*
 * Counts how often a cache gives a thumbnail's sprite back to the callbacks that drew it. The
 * callbacks are shared between the test and the thumbnail, so the counter can still be read after
 * the cache has ended.
 */
#include "contracts/pictures/TwoDThumbnailInfos.h"

#include <gtest/gtest.h>

#include <memory>
#include <optional>

namespace kt7 {
namespace {

struct Drawn final : CachableThumbnailCallbacks {
    kt7::CacheableTypes GetCacheableType(const Identifier&) override { return CacheableTypes::Cache; }
    platform::Sprite CreateSprite(const Identifier&) override {
        platform::Sprite sprite;
        // The sprite only points to the picture, so this object must outlive it.
        sprite.Picture = &picture;
        return sprite;
    }
    void ReleaseSprite(const Identifier&, const platform::Sprite&) override { ++released; }

    platform::Texture2D picture{2, 2};
    int released = 0;
};

// A thumbnail must be released once, whether it is still shown or only cached when the cache is destroyed.
TEST(CachedThumbnails, AreGivenBackOnceWhenTheirCacheEnds) {
    for (const bool isShown : {true, false}) {
        const auto drawn = std::make_shared<Drawn>();
        // The optional lets the test end the cache at a chosen moment.
        std::optional<SimpleCache<Identifier, platform::Sprite>> cache(10);
        auto thumbnail = std::make_shared<CachableThumbnail>(Identifier("friend"), drawn);
        EXPECT_TRUE(cache->Get(thumbnail));
        if (!isShown) cache->Return(thumbnail);
        // Dropping the test's own reference must not release the sprite yet.
        thumbnail = nullptr;
        EXPECT_EQ(drawn->released, 0);
        cache.reset();
        EXPECT_EQ(drawn->released, 1);
    }
}

} // namespace
} // namespace kt7
