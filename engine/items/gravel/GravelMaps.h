#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

// The floor from above, for things that take its colour at their feet: colour, height and normal, known to all shaders.
class GravelMaps {
public:
    GravelMaps() = default;
    GravelMaps(const GravelMaps&) = delete;
    ~GravelMaps() { Clear(); }

    // `look` has the passes "TerrainColor", "TerrainHeight" and "TerrainNormal".
    void Draw(const platform::Mesh& mesh, const platform::Material& look, const platform::Box& bounds);
    void Clear();

private:
    platform::Ref<platform::RenderTexture> color_, height_, normal_;
};

} // namespace Shoalcore
