#pragma once

#include "platform/drawing/Mesh.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

struct DecorationMaterialDefinition;
class SeededRandom;

struct DecoTextures {
    platform::Ref<platform::Texture> color, normal; // alpha of the colour: height
};

// Paints the patterns of a definition onto a mesh that lies flat over the unit square. With a generator the patterns
// begin anywhere (twelve draws). Readable ones keep their pixels in memory.
DecoTextures PaintDecoration(const platform::Mesh& mesh, const DecorationMaterialDefinition& definition,
                             float targetSize, int textureSize, SeededRandom* origin, bool readable);

} // namespace Shoalcore
