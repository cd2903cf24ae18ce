#include "engine/fish/textures/ColorVariation.h"

namespace Shoalcore {

void ColorVariation::Describe(platform::Fields<ColorVariation>& f) {
    f("minusHue", &ColorVariation::minusHue);
    f("minusSaturation", &ColorVariation::minusSaturation);
    f("minusValue", &ColorVariation::minusValue);
    f("minusAlpha", &ColorVariation::minusAlpha);
    f("plusHue", &ColorVariation::plusHue);
    f("plusSaturation", &ColorVariation::plusSaturation);
    f("plusValue", &ColorVariation::plusValue);
    f("plusAlpha", &ColorVariation::plusAlpha);
}

} // namespace Shoalcore
