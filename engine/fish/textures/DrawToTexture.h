#pragma once

#include "platform/drawing/Draw.h"
#include "platform/drawing/Sprite.h"

namespace Shoalcore {

// Draws stickers into a texture, which it clears first. Positions are from 0 to 1.
class DrawToTexture {
public:
    explicit DrawToTexture(platform::RenderTexture& target);
    DrawToTexture(const DrawToTexture&) = delete;
    ~DrawToTexture();

    struct Placement {
        platform::Vector2 position;
        float size = 1;
        platform::Quaternion rotation;
        bool flipX = false, flipY = false;
    };
    // `heightScale` makes up for the distortion of the texture on the creature.
    void DrawSprite(const platform::Sprite& sprite, const Placement& placement, float heightScale);

private:
    platform::TargetScope scope_;
    platform::Ref<platform::Material> material_;
    platform::Ref<platform::Mesh> quad_;
};

} // namespace Shoalcore
