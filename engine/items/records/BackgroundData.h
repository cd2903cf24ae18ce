/*
 * Holds what is needed to draw a tank's background, from one of three sources that
 * `backgroundType` tells apart. Catalogue entries are filled through Describe, while the two
 * factories make entries at run time. The picture sits in a record of its own, so an entry can
 * exist without its texture being loaded.
 */
#pragma once

#include "engine/base/CatalogueRecord.h"
#include "platform/base/NamedEnum.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

#include <memory>

namespace Shoalcore {

PLATFORM_ENUM(BackgroundType, int, ColorGradient, TextureInternal, TextureExternal)

struct BackgroundDataAddressable : platform::Record {
    platform::Asset<platform::Texture2D> texture;

    static void Describe(platform::Fields<BackgroundDataAddressable>& f);
};

// The picture or colour gradient behind the back pane.
struct BackgroundData : CatalogueRecord {
    BackgroundType backgroundType = BackgroundType::ColorGradient;
    platform::Color topColor, bottomColor;
    float aspectRatio = 1; // of the picture
    platform::AssetRef<BackgroundDataAddressable> backgroundDataAddressable;
    // Not among the fields in Describe, so it is set only in code.
    platform::Ref<platform::Texture2D> externalTexture; // the player's own, made at run time
    platform::Asset<platform::Sprite> thumbnail;

    // Both factories return a new record at each call, even for equal arguments.
    static std::shared_ptr<BackgroundData> GetForExternalTexture(platform::Ref<platform::Texture2D> texture);
    static std::shared_ptr<BackgroundData> GetForGradient(platform::Color topColor, platform::Color bottomColor);

    static void Describe(platform::Fields<BackgroundData>& f);
};

} // namespace Shoalcore
