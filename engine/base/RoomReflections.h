#pragma once

#include "platform/drawing/Texture.h"

namespace Shoalcore {

// What glass mirrors of the room around it: soft walls, a bright window and, below, a table top.
platform::Ref<platform::CubeTexture> MakeRoomReflection(bool night, bool roundGlass);

} // namespace Shoalcore
