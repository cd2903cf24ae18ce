#pragma once

#include "platform/drawing/Texture.h"

namespace Shoalcore {

// The painted skin for one species and seed.
struct TextureGroup {
    platform::Ref<platform::RenderTexture> colorTexture, bumpTexture, reflectionTexture;
};

} // namespace Shoalcore
