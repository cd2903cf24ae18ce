#pragma once

#include "platform/drawing/Mesh.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

struct DecorationMaterialDefinition;
class SeededRandom;

struct DecoTextures {
    platform::Ref<platform::Texture> color, normal; // alpha of the colour: height
};

// Paints the two patterns of a definition into new textures. `mesh` lies flat in the unit square, as laid out in the
// texture. Random offsets of the patterns are drawn from `origin`; if it is null, the offsets are fixed. With
// `readable`, the pixels of the colour texture stay in main memory.
DecoTextures PaintDecoration(const platform::Mesh& mesh, const DecorationMaterialDefinition& definition,
                             float targetSize, int textureSize, SeededRandom* origin, bool readable);

} // namespace Shoalcore
