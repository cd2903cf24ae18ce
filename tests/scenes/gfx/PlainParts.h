#pragma once

#include "gfx/bridge/ConnectionToGfx.h"

namespace scenes {

// The fish engine's real scene with plain items, whose creatures and decorations have bodies and nothing else.
kt7::ConnectionToGfxParts PlainParts();

} // namespace scenes
