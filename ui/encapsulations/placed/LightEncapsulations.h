/*
 * Declares two facades for lights: one for a kind in the shop, and one for the place of a light in
 * a tank, which may be empty. The first gets its placing and unlocking from
 * PlacedKindEncapsulation. The second copes with a missing light by giving null for pictures and
 * specifics and by refusing changes.
 */
#pragma once

#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "game/placed/Light.h"
#include "game/placed/LightPrototype.h"
#include "ui/encapsulations/placed/PlacedKindEncapsulation.h"

namespace kt7 {

// The inherited operations take the container and the place as arguments, so one object can serve
// several containers.
class EditLightPrototypeEncapsulation final : public PlacedKindEncapsulation<LightFamily> {
public:
    using PlacedKindEncapsulation::PlacedKindEncapsulation;
    ~EditLightPrototypeEncapsulation() override;

    platform::Color32 ColorShineEffectInUI() { return Kind().ColorShineEffectInUI(); }
    // Nothing calls the next two so far.
    SellResults CanRemoveIn(Container& container, Place place);
    void RemoveInWithUIIntegration(Container& container, Place place, const IUIContext& ui, const Action<>& onRemoved);
};

// Facade of a tank's light. The tank may have none.
class EditLightEncapsulation final : public KindEncapsulation<LightPrototype> {
public:
    EditLightEncapsulation(std::shared_ptr<Light> lightOrNone, IContainerWithLights& container);
    ~EditLightEncapsulation() override;

    // Null if the tank has no light; the caller doesn't become an owner.
    Light* ToLight() const { return light_.get(); }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;
    bool CanSelectSingleColor();
    void SelectSingleColorWithUIIntegration(const IUIContext& ui);
    const std::shared_ptr<ISliderEncapsulationV2Callbacks>& IntensitySliderEncapsulationV2();

protected:
    // Null without a light, so facades of empty places can't be told apart by this pointer.
    const void* Thing() const override { return light_.get(); }

private:
    LightCustomOneColorSpecifics* Custom(); // null if there is no light or its colour is fixed

    std::shared_ptr<Light> light_;
    std::shared_ptr<IContainerWithLights> container_;
    // Null until IntensitySliderEncapsulationV2 is first called.
    std::shared_ptr<ISliderEncapsulationV2Callbacks> intensity_;
};

} // namespace kt7
