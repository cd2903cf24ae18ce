#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Geometry.h"

#include <span>

namespace Shoalcore {

// Maps of the floor's colour, height and normal, as seen from above. With them, shaders tint things near the ground in
// its colour.
class GravelMaps {
public:
    GravelMaps() = default;
    GravelMaps(const GravelMaps&) = delete;
    ~GravelMaps() { Clear(); }

    // Draws the floor's meshes into the maps, which cover `bounds`. `look` must have the passes "TerrainColor",
    // "TerrainHeight" and "TerrainNormal".
    void Draw(std::span<platform::MeshRenderer* const> floor, const platform::Material& look,
              const platform::Box& bounds);
    void Clear();

private:
    platform::Ref<platform::RenderTexture> color_, height_, normal_;
};

} // namespace Shoalcore
