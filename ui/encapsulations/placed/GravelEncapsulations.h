/*
 * Declares the facades for ground and carpets: two for kinds that can be placed, and one for the
 * ground already in a tank. The first two take their whole behaviour from PlacedKindEncapsulation
 * and the rules of their family. The third shares its gravel and container with the sliders that
 * it creates, and keeps those sliders for later calls.
 */
#pragma once

#include "contracts/gfx/IGfxScattered.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "game/placed/Gravel.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/ScatteredPrototype.h"
#include "ui/encapsulations/placed/PlacedKindEncapsulation.h"

#include <array>

namespace kt7 {

class EditGravelPrototypeEncapsulation final : public PlacedKindEncapsulation<GravelFamily> {
public:
    using PlacedKindEncapsulation::PlacedKindEncapsulation;
    ~EditGravelPrototypeEncapsulation() override;
};
class EditScatteredEncapsulation final : public PlacedKindEncapsulation<ScatteredFamily> {
public:
    using PlacedKindEncapsulation::PlacedKindEncapsulation;
    ~EditScatteredEncapsulation() override;
};

// Facade of a tank's ground, whose two layers can be recoloured.
class EditGravelEncapsulation final : public virtual Encapsulation {
public:
    using Slider = std::shared_ptr<ISliderEncapsulationV2Callbacks>;

    // The container is required here, unlike for a background, so the methods use container_
    // without testing it.
    EditGravelEncapsulation(std::shared_ptr<Gravel> gravel, IContainerWithGravels& container);
    ~EditGravelEncapsulation() override;

    // Returns a reference into sliders_, which is valid only while this facade lives. Copy the
    // pointer to keep the slider longer, and ask again after the permission may have changed.
    const Slider& HueOffsetSlider(ILogicGravelIndex layer);
    const Slider& SaturationOffsetSlider(ILogicGravelIndex layer);

    bool CanResetRecoloring() { return gravel_->CanRecolor(container_.get()); }
    bool ResetRecoloring(ILogicGravelIndex layer) { return gravel_->ResetRecoloring(layer, container_.get()); }

protected:
    // Identifies the placed gravel as a whole; both layers share this pointer.
    const void* Thing() const override { return gravel_.get(); }

private:
    const Slider& Find(ILogicGravelIndex layer, bool hue);

    std::shared_ptr<Gravel> gravel_;
    std::shared_ptr<IContainerWithGravels> container_;
    std::array<Slider, 8> sliders_; // index: 4 * layer + 2 * isHue + isAllowed; created at first use
};

} // namespace kt7
