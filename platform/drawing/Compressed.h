#pragma once

#include "platform/drawing/Texture.h"

namespace platform {

// What a compressed texture stores. Colors takes an eighth of the device's memory, the others a quarter.
enum class Packing { Colors, WithAlpha, Normals };

// Replaces a texture that has mips by a compressed copy, which can only be drawn. Normals that lean by more than 45°
// lean by 45° in the copy, and have another length. Returns the texture itself if the device doesn't keep textures
// compressed.
Ref<Texture> Compressed(Ref<Texture> texture, Packing packing);

} // namespace platform
