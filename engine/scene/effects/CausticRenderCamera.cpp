#include "engine/scene/effects/CausticRenderCamera.h"

#include "engine/base/EngineObjects.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int Pixels = 512, WavePixels = 128;
constexpr float TankTile = 26.15f, HabitatTile = 160; // cm after which the pattern repeats

} // namespace

Ref<Material> CausticRenderCamera::renderMaterial() {
    if (!material_) material_ = New<Material>(Shader::Find("Caustics"));
    return material_;
}

void CausticRenderCamera::InitForAquarium(IAquarium& tank) {
    if (!picture_) {
        picture_ = New<RenderTexture>(TargetSettings{.Width = Pixels, .Height = Pixels, .Mips = true});
        picture_->SetWrap(WrapMode::Repeat);
        const auto showWaves = [&](Ref<RenderTexture>& into, const char* property) {
            into = New<RenderTexture>(WavePixels, WavePixels, 0, TargetFormat::Rgba16F);
            into->SetWrap(WrapMode::Repeat);
            renderMaterial()->Set(property, Ref<Texture>(into));
        };
        showWaves(bend_, "_Bend");
        showWaves(spread_, "_Spread");
    }
    Globals::Set("_Caustic", Ref<Texture>(picture_));
    const Vector3 low = tank.bounds().Min(), size = tank.bounds().Size();
    const bool habitat = tank.Kind() == AquariumKind::Habitat;
    // In a tank the texture covers all of the water once, so that it can follow the waves. In a habitat it repeats.
    Globals::Set("_BorderMinCaustic", Vector4(low.x, low.z, 0, 0));
    Globals::Set("_BorderSizeCaustic",
                 habitat ? Vector4(HabitatTile, HabitatTile, 0, 0) : Vector4(size.x, size.z, 0, 0));
    Globals::Set("_CausticPower", habitat ? 0.75f : 0.32f);
    renderMaterial()->Set("_Tiles",
                          habitat ? Vector4(1, 1, 0, 0) : Vector4(size.x / TankTile, size.z / TankTile, 0, 0));
}

void CausticRenderCamera::RenderCaustics(float seconds) {
    if (!active_ || !picture_) return;
    renderMaterial()->Set("_Seconds", seconds);
    int pass = 0;
    for (const Ref<RenderTexture>& target : {bend_, spread_, picture_}) Blit(*target, *target, material_.Get(), pass++);
}

void CausticRenderCamera::OnDestroyed() {
    for (const Ref<RenderTexture>& target : {bend_, spread_, picture_}) DestroyEngineObject(target.Get());
    DestroyEngineObject(material_.Get());
}

} // namespace Shoalcore
