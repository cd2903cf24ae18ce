#include "engine/scene/effects/CausticRenderCamera.h"

#include "engine/base/EngineObjects.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Texture.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int Pixels = 512, WavePixels = 128;
constexpr float TankTile = 26.15f, HabitatTile = 160; // cm after which the pattern repeats
// Seconds after which all waves of Caustics.shader are nearly where they began: they differ as after 0.13 s. Time then
// begins anew, since floats aren't exact enough for days.
constexpr double WaveRound = 23'008.795;

} // namespace

Ref<Material> CausticRenderCamera::renderMaterial() {
    if (!material_) material_ = New<Material>(Shader::Find("Caustics"));
    return material_;
}

void CausticRenderCamera::InitForAquarium(IAquarium& tank) {
    if (!picture_) {
        picture_ = New<RenderTexture>(TargetSettings{.Width = Pixels, .Height = Pixels, .Mips = true});
        picture_->SetWrap(WrapMode::Repeat);
        for (Ref<RenderTexture>* waves : {&slope_, &spread_}) {
            *waves = New<RenderTexture>(WavePixels, WavePixels, 0, TargetFormat::Rgba16F);
            (*waves)->SetWrap(WrapMode::Repeat);
        }
        renderMaterial()->Set("_Spread", Ref<Texture>(spread_));
    }
    Globals::Set("_Caustic", Ref<Texture>(picture_));
    Globals::Set("_WaveSlope", Ref<Texture>(slope_));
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

void CausticRenderCamera::RenderCaustics(double seconds) {
    if (!picture_) return;
    renderMaterial()->Set("_Seconds", static_cast<float>(std::fmod(seconds, WaveRound)));
    Blit(*slope_, *slope_, material_.Get(), 0); // which the water needs, too
    if (!active_) return;
    Blit(*spread_, *spread_, material_.Get(), 1);
    Blit(*picture_, *picture_, material_.Get(), 2);
}

void CausticRenderCamera::OnDestroyed() {
    for (const Ref<RenderTexture>& target : {slope_, spread_, picture_}) DestroyEngineObject(target.Get());
    DestroyEngineObject(material_.Get());
}

} // namespace Shoalcore
