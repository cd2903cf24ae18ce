#pragma once

#include "engine/base/CatalogueRecord.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

// A film that covers things, plants and glass.
struct MossData : CatalogueRecord {
    float scale = 0.05f;       // of its picture on a thing, in pictures per cm
    bool justUpperSide = true; // else all around
    platform::Asset<platform::Texture2D> texture;
    platform::Color simpleColor{0.3f, 0.4f, 0.2f, 1}; // that carpets take on under it
    platform::Asset<platform::Texture2D> glassATexture, glassBTexture;
    platform::Asset<platform::Sprite> thumbnail;
    bool hidden = false; // from the player

    static void Describe(platform::Fields<MossData>& f);
};

} // namespace Shoalcore
