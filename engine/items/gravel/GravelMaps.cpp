/*
 * Draws the floor's meshes from above into a colour, a height and a normal map, and publishes
 * these with the floor's bounds as global shader values. The maps are created by the first
 * successful call of Draw and reused until Clear destroys them; a later Draw creates new ones.
 */
#include "engine/items/gravel/GravelMaps.h"

#include "platform/drawing/Draw.h"
#include "platform/drawing/ShaderFile.h"

using namespace platform;

namespace Shoalcore {
namespace {

constexpr int Side = 512;
constexpr float SmoothHeight = 0.4f; // cm above the ground within which things take on its colour

} // namespace

void GravelMaps::Draw(std::span<MeshRenderer* const> floor, const Material& look, const Box& bounds) {
    const Vector3 size = bounds.Size();
    // A flat box would lead to a division by zero below. Maps from an earlier call stay as they
    // are.
    if (!look.Shader() || size.x <= 0 || size.y <= 0 || size.z <= 0) return;
    // The three maps are created and destroyed together, so `color_` stands for all of them.
    if (!color_) {
        color_ = New<RenderTexture>(Side, Side);
        height_ = New<RenderTexture>(Side, Side, 24, TargetFormat::R16F);
        normal_ = New<RenderTexture>(Side, Side);
        for (const Ref<RenderTexture>& map : {color_, height_, normal_}) map->SetWrap(WrapMode::Clamp);
    }
    // A view from above, with x to the right and z upwards.
    Matrix4 toMap;
    toMap = Orthographic(-bounds.Extents.x, bounds.Extents.x, -bounds.Extents.z, bounds.Extents.z, 0, size.y + 2);
    Matrix4 fromAbove;
    fromAbove.At(0, 0) = 1, fromAbove.At(0, 1) = 0, fromAbove.At(0, 2) = 0, fromAbove.At(0, 3) = -bounds.Center.x;
    fromAbove.At(1, 0) = 0, fromAbove.At(1, 1) = 0, fromAbove.At(1, 2) = 1, fromAbove.At(1, 3) = -bounds.Center.z;
    // Puts the eye 1 cm above the highest point. A floor 10 cm thick lies at depths 1 to 11,
    // within the range 0 to 12 set above.
    fromAbove.At(2, 0) = 0, fromAbove.At(2, 1) = 1, fromAbove.At(2, 2) = 0, fromAbove.At(2, 3) = -bounds.Max().y - 1;
    Globals::Set("_TerrainMin", Vector4(bounds.Min()));
    Globals::Set("_TerrainMax", Vector4(bounds.Max()));
    Globals::Set("_TerrainRange", Vector4(size));
    Globals::Set("_TerrainSmoothHeightInUv", SmoothHeight / size.y);
    const auto draw = [&](RenderTexture& map, const char* pass, Color clear) {
        const int place = look.Shader()->File().FindPass(pass);
        // If the shader lacks this pass, the map is not even cleared.
        if (place < 0) return;
        const TargetScope scope(map, toMap * fromAbove, clear);
        for (const MeshRenderer* const part : floor) DrawNow(*part->Mesh(), 0, look, place, Matrix4());
    };
    draw(*color_, "TerrainColor", platform::Clear);
    draw(*height_, "TerrainHeight", White);
    draw(*normal_, "TerrainNormal", {0.5f, 1, 0.5f, 1});
    Globals::Set("_TerrainBlurColor", Ref<Texture>(color_));
    Globals::Set("_TerrainBlurHeight", Ref<Texture>(height_));
    Globals::Set("_TerrainBlurNormal", Ref<Texture>(normal_));
}

void GravelMaps::Clear() {
    if (!color_) return;
    // A range of zero replaces the bounds of the floor whose maps are destroyed here.
    Globals::Set("_TerrainRange", Vector4());
    Destroy(color_.Get());
    Destroy(height_.Get());
    Destroy(normal_.Get());
    color_ = height_ = normal_ = nullptr;
}

} // namespace Shoalcore
