#include "engine/tank/water/TankLight.h"

#include "engine/base/EngineObjects.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/items/ILamp.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/tank/Aquarium.h"
#include "platform/base/Log.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float MaxIntensity = 2; // intensity of the scene's light if the tank's is 1

void SetSky(float intensity) {
    if (const Ref<Material>& sky = Surroundings::Now().Sky) sky->Set("_Intensity", intensity);
}

} // namespace

void TankLight::Init() {
    global_ = {};
    minLight_ = 0;
    if (const IConnectorAquarium* twin = tank_.gfxAquarium()) global_ = twin->GetGlobalLightData();
    ready_ = true;
}

SpotlightData TankLight::InTank(SpotlightData data) const {
    Vector3 place{std::abs(data.position.x) < 1 ? 0 : data.position.x, 0,
                  std::abs(data.position.y) < 1 ? 0 : data.position.y};
    tank_.SetPositionInsideBorders(place, {data.radius, 0, data.radius});
    data.position = {place.x, place.z};
    data.angle = Clamp(data.angle, 0.0f, 85.0f);
    data.distToGround = tank_.TopY() - tank_.BottomY();
    if (tank_.Kind() == AquariumKind::Round) data.anchor = SpotAnchor::ClosestCirclePosition;
    return data;
}

void TankLight::RefreshLampAndSpots() {
    if (!ready_) {
        Log(LogLevel::Error, "Light not initialized yet");
        return;
    }
    Destroy();
    IItemMaker* maker = Single<IItemMaker>();
    const IConnectorAquarium* twin = tank_.gfxAquarium();
    if (maker && twin && twin->UsesSpotLights()) {
        SpotLights lights = twin->BuildSpotLightData(maxSpotLightCount);
        minLight_ = lights.minLight;
        if (lights.lights.size() > maxSpotLightCount) lights.lights.resize(maxSpotLightCount);
        for (const SpotlightData& data : lights.lights)
            if (ISpot* spot = maker->CreateSpot(tank_, InTank(data))) spots_.push_back(spot);
        tank_.RefreshSpotAnchors();
    } else if (maker) {
        if (ILamp* lamp = maker->CreateMainLamp(tank_)) lamps_.push_back(lamp);
        RefreshMainLightColor();
    }
    RefreshLightsInShader();
}

void TankLight::Destroy() {
    for (ILamp* lamp : std::exchange(lamps_, {})) DestroyEngineObject(&lamp->sceneObject());
    for (ISpot* spot : std::exchange(spots_, {})) DestroyEngineObject(&spot->sceneObject());
}

void TankLight::RefreshMainLightColor() {
    const IAquariumManager* manager = Single<IAquariumManager>();
    if (!manager) return;
    const Color color = manager->LightColor() * manager->LightIntensity();
    for (ILamp* lamp : lamps_) lamp->SetColor(color);
}

void TankLight::SetAboveWater(bool aboveWater) {
    for (ILamp* lamp : lamps_) lamp->SetAboveWater(aboveWater);
    for (ISpot* spot : spots_) spot->SetAboveWater(aboveWater);
}

void TankLight::Hide(bool hide) {
    for (ILamp* lamp : lamps_) lamp->HideGfx(hide);
    for (ISpot* spot : spots_) spot->HideGfx(hide);
}

void TankLight::HideColliders(bool hide) {
    for (ILamp* lamp : lamps_) lamp->HideColliders(hide);
    for (ISpot* spot : spots_) spot->HideColliders(hide);
}

ISpot* TankLight::GetSpotGfxAtIndex(int index) const {
    return index >= 0 && index < spotCount() ? spots_[static_cast<size_t>(index)] : nullptr;
}

template <class F>
void TankLight::ChangeSpot(int index, F change) {
    ISpot* spot = GetSpotGfxAtIndex(index);
    if (!spot) return;
    SpotlightData data = spot->spotlightData();
    change(data);
    spot->SetSpotlightData(data);
}

void TankLight::SpotAngleChanged(int index, float angle) {
    ChangeSpot(index, [angle](SpotlightData& data) { data.angle = Clamp(angle, 0.0f, 85.0f); });
}
void TankLight::SpotRadiusChanged(int index, float radius) {
    ChangeSpot(index, [radius](SpotlightData& data) { data.radius = radius; });
}

bool TankLight::SpotCollisionCheck(int index) const {
    const ISpot* asked = GetSpotGfxAtIndex(index);
    return asked && std::any_of(spots_.begin(), spots_.end(), [asked](const ISpot* other) {
               const SpotlightData &a = asked->spotlightData(), &b = other->spotlightData();
               return other != asked && Distance(a.position, b.position) < a.radius + b.radius;
           });
}

void TankLight::RefreshLightsInShader() {
    if (!ready_) return;
    const IAquariumManager* manager = Single<IAquariumManager>();
    if (manager && manager->NightMode())
        ShowNight();
    else
        ShowDay();
}

void TankLight::SetNightMode(bool night) {
    if (night)
        ShowNight();
    else
        ShowDay();
    tank_.Outside().SetNightMode(night);
}

void TankLight::ShowSpots(int count) {
    Globals::Set("_SpotsUsed", count);
    GlobalKeyword("SPOTS").SetOn(usesSpots()); // also while they are off, so that nightfall needs no other shaders
}

void TankLight::ShowDay() {
    IAquariumManager* manager = Single<IAquariumManager>();
    if (!ready_ || !manager) return;
    std::vector<Vector4> places(maxSpotLightCount), colors(maxSpotLightCount);
    float intensity = global_.intensity, least = 1, sky = global_.intensity;
    Color color = global_.color;
    if (usesSpots()) {
        intensity = minLight_;
        for (const ISpot* spot : spots_) intensity = Max(intensity, spot->spotlightData().intensity);
        const float share = intensity > 0 ? 1 / intensity : 0;
        for (size_t i = 0; i < spots_.size(); ++i) {
            spots_[i]->RefreshLightColor({});
            spots_[i]->SetNightMode(false);
            places[i] = spots_[i]->spotlightData().dataForShader();
            colors[i] = spots_[i]->spotlightData().dataColorForShader();
            colors[i].w *= share;
        }
        color = White;
        least = minLight_ * share;
        sky = minLight_;
    } else {
        for (ILamp* lamp : lamps_) lamp->SetNightMode(false);
    }
    manager->SetLightIntensity(intensity * MaxIntensity);
    manager->SetLightColor(color);
    Surroundings::Now().Ambient = color * intensity;
    Globals::Set("_SpotData", places);
    Globals::Set("_SpotDataColor", colors);
    ShowSpots(spotCount());
    Globals::Set("_MinLight", least);
    manager->UpdateRoomLight();
    SetSky(Clamp(2 * sky, 0.4f, 1.0f));
    manager->SetMirrorDirty();
}

void TankLight::ShowNight() {
    IAquariumManager* manager = Single<IAquariumManager>();
    if (!manager) return;
    manager->SetLightIntensity(NightIntensity);
    manager->SetLightColor(NightColor);
    const Color dim = NightColor * NightIntensity;
    Surroundings::Now().Ambient = tank_.Kind() == AquariumKind::Round ? dim * 0.25f : dim;
    ShowSpots(0);
    Globals::Set("_MinLight", 1.0f);
    for (ISpot* spot : spots_) {
        spot->RefreshLightColor(dim);
        spot->SetNightMode(true);
    }
    for (ILamp* lamp : lamps_) {
        lamp->SetColor(dim);
        lamp->SetNightMode(true);
    }
    SetSky(0.15f);
    RefreshSkybox();
}

Color TankLight::ColorForRoomProjector() const {
    if (!usesSpots()) {
        const IAquariumManager* manager = Single<IAquariumManager>();
        return manager ? manager->LightColor().WithAlpha(manager->LightIntensity()) : Clear;
    }
    Color sum;
    float most = 0;
    for (const ISpot* spot : spots_) {
        sum = sum + spot->spotlightData().color;
        most = Max(most, spot->spotlightData().intensity);
    }
    return (sum / static_cast<float>(spots_.size())).WithAlpha(most);
}

} // namespace Shoalcore
