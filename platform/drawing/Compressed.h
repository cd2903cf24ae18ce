#pragma once

#include "platform/drawing/Texture.h"

namespace platform {

// Replaces a texture that has mips by a compressed copy, which can only be drawn. It takes an eighth of the device's
// memory or, with alpha, a quarter. Returns the texture itself if the device doesn't keep textures compressed.
Ref<Texture> Compressed(Ref<Texture> texture, bool alpha);

} // namespace platform
