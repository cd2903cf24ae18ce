#pragma once

#include "platform/drawing/Texture.h"

namespace Shoalcore {

// Creates a picture of the room around a tank, which the glass reflects. The texture belongs to the caller.
platform::Ref<platform::CubeTexture> MakeRoomReflection(bool night, bool roundGlass);

} // namespace Shoalcore
