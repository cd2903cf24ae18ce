#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

// Draws a texture through a material into a new one with the same size, filter and wrapping. It belongs to the caller.
platform::Ref<platform::RenderTexture> PaintedCopy(const platform::Texture& texture, const platform::Material& look);

} // namespace Shoalcore
