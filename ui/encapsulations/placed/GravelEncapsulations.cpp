/*
 * Gives the UI the sliders that shift hue and saturation of the gravel's layers. Both public
 * slider methods lead to Find, which picks a slot by layer, by property and by whether the
 * container allows recolouring now, and fills that slot at first use. The sliders read and write
 * the gravel through callbacks of their own and don't need the facade afterwards.
 */
#include "ui/encapsulations/placed/GravelEncapsulations.h"

#include "game/containers/base/ContainerBase.h"
#include "game/core/GameContextImpl.h"

namespace kt7 {

EditGravelPrototypeEncapsulation::~EditGravelPrototypeEncapsulation() = default;
EditScatteredEncapsulation::~EditScatteredEncapsulation() = default;

EditGravelEncapsulation::EditGravelEncapsulation(std::shared_ptr<Gravel> gravel, IContainerWithGravels& container)
    : gravel_(std::move(gravel)), container_(HoldContainer(container)) {}
EditGravelEncapsulation::~EditGravelEncapsulation() = default;

const EditGravelEncapsulation::Slider& EditGravelEncapsulation::HueOffsetSlider(ILogicGravelIndex layer) {
    return Find(layer, true);
}
const EditGravelEncapsulation::Slider& EditGravelEncapsulation::SaturationOffsetSlider(ILogicGravelIndex layer) {
    return Find(layer, false);
}

const EditGravelEncapsulation::Slider& EditGravelEncapsulation::Find(ILogicGravelIndex layer, bool hue) {
    const bool allowed = BuyResultExtensions::IsSuccess(container_->CanRecolorGravels());
    // One slot for each combination. For example, hue of layer One while allowed gives 0 + 2 + 1 =
    // 3, and saturation of the other layer while refused gives 4 + 0 + 0 = 4. As the permission is
    // part of the index, a change of it selects another slider instead of returning an outdated
    // one.
    Slider& slider = sliders_[(layer == ILogicGravelIndex::One ? 0 : 4) + (hue ? 2 : 0) + allowed];
    if (slider) return slider;

    const ObservableObjectBaseContext& context = gravel_->Game().GameContext().ObservableObjectContext();
    // A refused slider gets empty callbacks and a range from zero to zero, so it holds no
    // reference to the gravel.
    if (!allowed)
        return slider = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
                   Func<float>(), Action<float>(), FloatRange::ZeroToZero(), false, context);
    const auto value = [gravel = gravel_, layer, hue]() -> float {
        GravelRecoloring& recoloring = gravel->GetRecoloring(layer);
        return hue ? recoloring.HueOffsetBetween0And1().Get()
                   : recoloring.SaturationOffsetBetweenMinus0_5And0_5().Get();
    };
    // Captures shared pointers instead of `this`, so that a slider which outlives the facade still
    // has its gravel and container.
    const auto set = [gravel = gravel_, container = container_, layer, hue](float offset) {
        hue ? gravel->SetRecolorHueOffset(layer, container.get(), offset)
            : gravel->SetRecolorSaturationOffset(layer, container.get(), offset);
    };
    return slider = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
               Fn(value), Fn(set),
               hue ? GravelRecoloring::HueOffsetBetween0And1Range
                   : GravelRecoloring::SaturationOffsetBetweenMinus0_5And0_5Range,
               true, context);
}

} // namespace kt7
