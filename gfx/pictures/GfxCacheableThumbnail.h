#pragma once

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "gfx/pictures/IPictures.h"

namespace kt7 {

// A picture that is made when it is first shown, and again if it has been removed from the cache.
class GfxCacheableThumbnail final : public ICachableThumbnail {
public:
    GfxCacheableThumbnail(const IPictures::Maker& make, bool kept);
    ~GfxCacheableThumbnail() override { ReleaseCreatedObject(); }

    kt7::Identifier Id() const override { return id_; }
    kt7::CacheableTypes CacheableType() const override {
        return kept_ ? kt7::CacheableTypes::Cache : kt7::CacheableTypes::DoNotCache;
    }
    platform::Sprite CreateObject() override;
    void ReleaseCreatedObject() override;

private:
    const kt7::Identifier id_; // unique
    const IPictures::Maker make_;
    const bool kept_;
    MadeSprite made_;
};

} // namespace kt7
