#pragma once

#include "engine/base/CatalogueRecord.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

// A kind of moss or algae that covers a tank's glass and the things in the tank.
struct MossData : CatalogueRecord {
    float scale = 0.05f;       // repeats of its texture per cm
    bool justUpperSide = true; // else all around
    platform::Asset<platform::Texture2D> texture;
    platform::Color simpleColor{0.3f, 0.4f, 0.2f, 1}; // tint of carpets that it covers, and of cloudy water
    platform::Asset<platform::Texture2D> glassATexture, glassBTexture;
    platform::Asset<platform::Sprite> thumbnail;
    bool hidden = false; // the player can't choose it

    static void Describe(platform::Fields<MossData>& f);
};

} // namespace Shoalcore
