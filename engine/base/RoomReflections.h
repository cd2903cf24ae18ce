#pragma once

#include "platform/drawing/Texture.h"

namespace Shoalcore {

// Creates a cube map of the room around a tank, for reflections in the glass, the stand and the lamps. The texture
// belongs to the caller.
platform::Ref<platform::CubeTexture> MakeRoomReflection(bool night, bool roundGlass);

} // namespace Shoalcore
