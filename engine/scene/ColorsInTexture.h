#pragma once

#include "platform/maths/Color.h"

#include <span>

namespace platform {
class Texture;
}

namespace Shoalcore {

// How much of a picture has each of the hues that RecolorData can replace, from 0 to 1. Pale and dark pixels count
// less. Only a test uses this class so far.
struct ColorsInTexture {
    float red = 0, green = 0, blue = 0, yellow = 0, lila = 0, cyan = 0;
    float grey = 0; // pixels with almost no saturation

    static ColorsInTexture Of(const platform::Texture& picture);
    static ColorsInTexture Of(std::span<const platform::Color32> pixels);
};

} // namespace Shoalcore
