#pragma once

#include "platform/drawing/Mesh.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

struct DecorationMaterialDefinition;
class SeededRandom;

struct DecoTextures {
    platform::Ref<platform::Texture> color, normal; // alpha of the colour: height
};

// `mesh` lies flat in the unit square, as laid out in the texture. The patterns are shifted at random, unless `origin`
// is null. With `readable`, the pixels of the colour texture stay in main memory.
DecoTextures PaintDecoration(const platform::Mesh& mesh, const DecorationMaterialDefinition& definition,
                             float targetSize, int textureSize, SeededRandom* origin, bool readable);

} // namespace Shoalcore
