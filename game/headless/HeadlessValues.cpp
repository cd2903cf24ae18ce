/*
 * Gives the headless game its computed and loaded values: hashes of identifiers, random numbers,
 * textures, sprites, bytes and thumbnails. The loading functions ask first whether a world exists
 * and return null or an empty value without one, so they can be called before there is a world.
 * Thumbnails only remember their path, and the sprite is loaded when the callback asks for it.
 */
#include "game/headless/HeadlessValues.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "platform/content/Content.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <cstdlib>
#include <utility>

namespace kt7::headless {

namespace {

class PictureCallbacks final : public CachableThumbnailCallbacks {
public:
    explicit PictureCallbacks(std::string path) : path_(std::move(path)) {}

    CacheableTypes GetCacheableType(const Identifier&) override { return CacheableTypes::Cache; }
    platform::Sprite CreateSprite(const Identifier&) override {
        return path_.empty() ? platform::Sprite() : LoadSprite(path_);
    }
    void ReleaseSprite(const Identifier&, const platform::Sprite&) override {} // the content owns it

private:
    std::string path_;
};

} // namespace

int32_t Hash(const Identifier& identifier) {
    // Unsigned, so that the multiplication wraps instead of overflowing. The cast of each
    // character to uint8_t makes the result independent of whether char is signed.
    uint32_t hash = 2166136261u; // FNV-1a
    for (const char c : identifier.Id()) hash = (hash ^ uint8_t(c)) * 16777619u;
    return static_cast<int32_t>(hash);
}

// The remainder is taken before the sign is dropped, because std::abs of the lowest int32_t would
// overflow. Part(-9, 5) is 4. The divisor must not be 0.
int32_t Part(int32_t hash, int32_t divisor) { return std::abs(hash % divisor); }

// Needs a world, as there is no check here.
platform::Random& Chance() { return platform::World::Now().Chance(); }

platform::Texture2D* LoadTexture(const std::string& path) {
    return platform::World::Exists() ? platform::World::Now().Content().Load<platform::Texture2D>(path) : nullptr;
}

platform::Sprite LoadSprite(const std::string& path) {
    const auto* sprite =
        platform::World::Exists() ? platform::World::Now().Content().Load<platform::Sprite>(path) : nullptr;
    return sprite ? *sprite : platform::Sprite();
}

Bytes LoadBytes(const std::string& path) {
    if (!platform::World::Exists()) return {};
    const platform::ContentSource& files = platform::World::Now().Content().Source();
    const std::string extensions[] = {".bytes"};
    const std::optional<std::string> file = files.Find(path, extensions);
    return file ? files.Read(*file) : Bytes();
}

std::shared_ptr<CachableThumbnail> MakeCachable(const std::string& id, const std::string& path) {
    return std::make_shared<CachableThumbnail>(Identifier(id), std::make_shared<PictureCallbacks>(path));
}

std::shared_ptr<I2DThumbnailInfo> MakeThumbnail(const std::string& id, const std::string& path) {
    return CachableTwoDThumbnailInfoImpl::WithThumbnailAndScale(MakeCachable(id, path), 1);
}

} // namespace kt7::headless
