/*
 * Makes a picture on demand through the given maker and holds it until it is released. Releasing
 * empties the holder, so the next CreateObject calls the maker again.
 */
#include "gfx/pictures/GfxCacheableThumbnail.h"

#include "platform/content/Content.h"
#include "platform/scene/World.h"

namespace kt7 {

namespace {

std::string NextId() {
    static uint64_t next = 0;
    return std::to_string(next++);
}

// Shown for a picture that can't be made.
platform::Sprite UnknownSprite() {
    const auto* const sprite = platform::World::Now().Content().Load<platform::Sprite>("pictures/unknownSprite");
    return sprite ? *sprite : platform::Sprite();
}

} // namespace

GfxCacheableThumbnail::GfxCacheableThumbnail(const IPictures::Maker& make, bool kept)
    : id_(NextId()), make_(make), kept_(kept) {}

platform::Sprite GfxCacheableThumbnail::CreateObject() {
    if (!made_.Sprite) made_ = make_();
    // The fallback is marked as not owned, because its picture belongs to the loaded content and
    // must survive ReleaseCreatedObject.
    if (!made_.Sprite) made_ = {UnknownSprite(), false};
    return made_.Sprite;
}

void GfxCacheableThumbnail::ReleaseCreatedObject() {
    // Emptying made_ first keeps the destructor from destroying a picture that was already
    // released.
    const MadeSprite former = std::exchange(made_, {});
    if (former.Owned) platform::Destroy(former.Sprite.Picture);
}

} // namespace kt7
