/*
 * Draws textured quads straight into a render target, with one material and one mesh that every
 * call fills anew. The scope taken in the constructor lasts as long as the object, so sprites land
 * in the target until it is destroyed.
 */
#include "engine/fish/textures/DrawToTexture.h"

namespace Shoalcore {

using platform::Vector2;
using platform::Vector3;

DrawToTexture::DrawToTexture(platform::RenderTexture& target)
    : scope_(target, platform::Orthographic(0, 1, 0, 1, -100, 100), platform::Clear),
      material_(platform::New<platform::Material>(platform::Shader::Find("Sticker"))),
      quad_(platform::New<platform::Mesh>()) {
    quad_->MarkDynamic();
}

DrawToTexture::~DrawToTexture() {
    platform::Destroy(material_.Get());
    platform::Destroy(quad_.Get());
}

void DrawToTexture::DrawSprite(const platform::Sprite& sprite, const Placement& placement, float heightScale) {
    if (!sprite || sprite.Area.width <= 0 || sprite.Area.height <= 0) return;
    constexpr float Share = 0.35f; // half the width of a sticker of size 1
    // The height follows the sprite's proportions: an area of 200 by 100 at size 1 gives half
    // extents of 0.35 and 0.175.
    const Vector2 half{placement.size * Share, placement.size * Share * sprite.Area.height / sprite.Area.width};
    const Vector2 pixels{static_cast<float>(sprite.Picture->Width()), static_cast<float>(sprite.Picture->Height())};
    std::vector<Vector3> corners;
    std::vector<Vector2> uvs;
    for (const Vector2 corner : {Vector2(0, 0), Vector2(1, 0), Vector2(1, 1), Vector2(0, 1)}) {
        // Turns first, then flips, then stretches: another order would tilt mirrored stickers the
        // other way or skew the correction for the texture's distortion.
        Vector3 at = placement.rotation * Vector3((corner * 2 - Vector2(1, 1)) * half);
        if (placement.flipX) at.x = -at.x;
        if (placement.flipY) at.y = -at.y;
        corners.emplace_back(placement.position.x + at.x, placement.position.y + at.y * heightScale, 0.0f);
        uvs.push_back((sprite.Area.Min() + sprite.Area.Size() * corner) / pixels);
    }
    quad_->SetPositions(std::move(corners));
    quad_->SetUvs(0, uvs);
    quad_->SetTriangles({0, 1, 2, 0, 2, 3});
    material_->Set("_MainTex", sprite.Picture);
    platform::DrawNow(*quad_, 0, *material_, 0, {});
}

} // namespace Shoalcore
