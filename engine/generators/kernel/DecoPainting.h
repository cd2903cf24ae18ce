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
// texture. If `origin` isn't null, it gives the patterns random offsets (twelve numbers). `readable` keeps the colour
// texture's pixels in memory.
DecoTextures PaintDecoration(const platform::Mesh& mesh, const DecorationMaterialDefinition& definition,
                             float targetSize, int textureSize, SeededRandom* origin, bool readable);

} // namespace Shoalcore
