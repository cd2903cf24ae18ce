#pragma once

#include "platform/drawing/Texture.h"

namespace Shoalcore {

// Creates a picture of the room around a tank, which the glass reflects: blurred walls, a bright window and, below, a
// table top. It belongs to the caller.
platform::Ref<platform::CubeTexture> MakeRoomReflection(bool night, bool roundGlass);

} // namespace Shoalcore
