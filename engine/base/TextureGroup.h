#pragma once

#include "platform/drawing/Texture.h"

namespace Shoalcore {

// The painted skin of one look: a species and a seed.
struct TextureGroup {
    platform::Ref<platform::RenderTexture> colorTexture, bumpTexture, reflectionTexture;
};

} // namespace Shoalcore
