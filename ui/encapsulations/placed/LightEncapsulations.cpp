/*
 * Lets the UI remove a kind of light from a container and adjust the light that a tank has. Custom
 * is the gate for the adjustments: it yields the changeable specifics, or null if there is no
 * light or its colour is fixed. CanSelectSingleColor adds the container's permission, the skills
 * and the level, and both the colour window and the intensity slider depend on it. Their callbacks
 * hold the light, apply the new value and then mark the game as changed.
 */
#include "ui/encapsulations/placed/LightEncapsulations.h"

#include "game/containers/base/ContainerBase.h"
#include "game/core/Changes.h"
#include "game/core/GameContextImpl.h"

namespace kt7 {

namespace {

// Null for an empty place and for a light of another kind, since prototypes are compared by
// address.
Light* OfKind(IContainerWithLights& container, ILogicLightPrototypeIndividualPositions place, LightPrototype& kind) {
    return PlacedOfKind(container.Lights(), place, kind,
                        [](Light& light) -> LightPrototype& { return light.LightPrototype(); });
}

} // namespace

EditLightPrototypeEncapsulation::~EditLightPrototypeEncapsulation() = default;
// ErrorNotFound if this kind isn't at the place, otherwise the container's answer.
SellResults EditLightPrototypeEncapsulation::CanRemoveIn(Container& container, Place place) {
    Light* const light = OfKind(container, place, Kind());
    return light ? CodeOf(container.CanSellLightForFree(light)) : SellResults::ErrorNotFound;
}
void EditLightPrototypeEncapsulation::RemoveInWithUIIntegration(Container& container, Place place, const IUIContext& ui,
                                                                const Action<>& onRemoved) {
    if (Light* const light = OfKind(container, place, Kind()))
        Finish(ui, container.SellLightForFree(light), {.Then = onRemoved});
}

// Without a light the base class gets a null kind, so Kind() may be used only after a check that a
// light exists. The base is initialised before light_, hence before the pointer is moved.
EditLightEncapsulation::EditLightEncapsulation(std::shared_ptr<Light> lightOrNone, IContainerWithLights& container)
    : KindEncapsulation(lightOrNone ? Hold(&lightOrNone->LightPrototype()) : nullptr),
      light_(std::move(lightOrNone)),
      container_(HoldContainer(container)) {}
EditLightEncapsulation::~EditLightEncapsulation() = default;

// Takes the picture from the placed light and not from its kind, and gives null without a light.
std::shared_ptr<I2DThumbnailInfo> EditLightEncapsulation::GetThumbnailInfo(const IUIContext&) {
    return light_ ? light_->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard) : nullptr;
}

LightCustomOneColorSpecifics* EditLightEncapsulation::Custom() {
    LightISpecifics* const specifics = light_ ? light_->Specifics() : nullptr;
    return specifics ? specifics->AsCustomOneColor() : nullptr;
}
bool EditLightEncapsulation::CanSelectSingleColor() {
    // Custom() has to stay first: it is null without a light, which stops the evaluation before
    // Kind() is reached.
    return Custom() && BuyResultExtensions::IsSuccess(container_->CanChangeLights(true)) &&
           Kind().IsSupportedDueToSkills() && !IsLevelLocked();
}
void EditLightEncapsulation::SelectSingleColorWithUIIntegration(const IUIContext& ui) {
    if (!CanSelectSingleColor()) return ui.UIManager()->ShowErrorMessage(ui.LidManager()->ErrorNotSupported());
    // This window is opened with hue and saturation only, as the intensity has a slider of its
    // own.
    ui.UIManager()->ShowSelectColor(Custom()->Color().Get(), ModalWindowSelectColorOptions::HS_Only_Hex,
                                    Fn([light = light_, custom = Custom()](platform::Color32 chosen) {
                                        custom->ApplyColor(chosen);
                                        // Marked only after the colour has been applied.
                                        MarkChanged(light->Game());
                                        return true;
                                    }));
}
// The slider is made at the first call and then kept, so later calls return the same object. The
// permission at that first call decides between an empty slider and a working one, whose range
// comes from the kind. The reference is valid while this facade lives.
const std::shared_ptr<ISliderEncapsulationV2Callbacks>& EditLightEncapsulation::IntensitySliderEncapsulationV2() {
    if (intensity_) return intensity_;
    const ObservableObjectBaseContext& context = container_->Game().GameContext().ObservableObjectContext();
    if (!CanSelectSingleColor())
        return intensity_ = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
                   Func<float>(), Action<float>(), FloatRange::ZeroToZero(), false, context);
    // Can't be null here, because CanSelectSingleColor has just succeeded and includes that test.
    // The callbacks keep the light alongside this bare pointer.
    LightCustomOneColorSpecifics* const custom = Custom();
    return intensity_ = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
               Fn([light = light_, custom] { return custom->IntensityBetween0And1().Get(); }),
               Fn([light = light_, custom](float intensity) {
                   custom->ApplyIntersity(intensity);
                   MarkChanged(light->Game());
               }),
               Kind().CustomOneColor().AllowedIntensityBetween0And1, true, context);
}

} // namespace kt7
