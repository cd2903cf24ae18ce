/*
 * Turns a logic light into the light data that a tank is shown with. For a fixed colour
 * LightData() hands out the prototype's record, for a custom one it copies the player's values
 * into custom_ first. Enter() remembers the tank and starts to listen to both values, so that each
 * change runs OnChanged(), which applies the data to that tank. Leave() stops listening and then
 * forgets the tank.
 */
#include "gfx/items/tank/GfxLight.h"

#include "core/observables/IObservableObject.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/tank/IAquarium.h"
#include "gfx/containers/ITankTwin.h"

namespace kt7 {
namespace {

// Default intensity of a light whose colour the player chooses. With it, the tank is as bright as in the white light.
constexpr float UsualIntensity = 0.45f;

} // namespace

std::optional<IGfxLightPrototypeISpecifics> GfxLightPrototype::SpecificsOrNull() {
    if (type_ != ILogicLightPrototypeTypes::CustomOneColor) return {};
    return IGfxLightPrototypeISpecifics::CustomOneColorSpecifics{{255, 255, 255}, UsualIntensity, {0.2f, 0.6f}};
}

GfxLight::GfxLight(ILogicLight& logicLight)
    : logicLight_(logicLight),
      kind_(dynamic_cast<GfxLightPrototype*>(logicLight.Prototype()->GfxOnlyUseIfReallyNeeded())) {}

// Null for a fixed colour, an unknown kind or missing specifics, so callers need just one check.
ILogicLightICustomOneColorSpecifics* GfxLight::Custom() {
    const bool isCustom = kind_ && kind_->Type() == ILogicLightPrototypeTypes::CustomOneColor;
    ILogicLightISpecifics* const specifics = isCustom ? logicLight_.Specifics() : nullptr;
    return specifics ? specifics->CustomOneColor() : nullptr;
}

const Shoalcore::LightData* GfxLight::LightData() {
    ILogicLightICustomOneColorSpecifics* const chosen = Custom();
    if (!chosen) return kind_ ? &kind_->Data() : nullptr;
    custom_.lightColor = chosen->Color().Get();
    // Each call overwrites custom_, so an earlier pointer shows the new values too. An intensity
    // of 0.45 becomes 1 and 0.9 becomes 2.
    custom_.lightIntensity = chosen->IntensityBetween0And1().Get() / UsualIntensity;
    return &custom_;
}

void GfxLight::Enter(Shoalcore::IAquarium& tank) {
    tank_ = &tank;
    Follow();
}

void GfxLight::Leave() {
    StopFollowing();
    tank_ = nullptr;
}

void GfxLight::Follow() {
    StopFollowing(); // so that nothing is observed twice
    if (ILogicLightICustomOneColorSpecifics* const chosen = Custom()) {
        chosen->Color().Listen(Bind<&GfxLight::OnChanged>(this), false);
        chosen->IntensityBetween0And1().Listen(Bind<&GfxLight::OnChanged>(this), false);
    }
}

void GfxLight::StopFollowing() {
    if (ILogicLightICustomOneColorSpecifics* const chosen = Custom()) {
        chosen->Color().Unlisten(Bind<&GfxLight::OnChanged>(this));
        chosen->IntensityBetween0And1().Unlisten(Bind<&GfxLight::OnChanged>(this));
    }
}

void GfxLight::OnChanged() {
    auto* const tank = tank_ ? dynamic_cast<ITankTwin*>(tank_->gfxAquarium()) : nullptr;
    // LightData() can't be null here: only custom lights listen, and these have a kind.
    if (tank && tank->Holds(logicLight_)) tank->ApplyLight(*LightData());
}

std::shared_ptr<I2DThumbnailInfo> GfxLight::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return kind_ ? kind_->Get2DThumbnailInfo(useCase) : nullptr;
}

} // namespace kt7
