/*
 * Moves a colour to a chosen point between its lower and upper limits in hue, saturation, value
 * and alpha. The random overload only draws the offsets for the other one.
 */
#include "engine/fish/textures/ColorVariation.h"

#include "engine/maths/SeededRandom.h"

namespace Shoalcore {

bool ColorVariation::isZero() const {
    const float sum =
        minusHue + minusSaturation + minusValue + minusAlpha + plusHue + plusSaturation + plusValue + plusAlpha;
    return platform::NearlyEqual(sum, 0);
}

platform::Color ColorVariation::ApplyToColor(platform::Color input, SeededRandom& random) const {
    if (isZero()) return input;
    std::array<float, 4> offsets{};
    // A draw of 250 becomes the offset 0.25.
    for (float& offset : offsets) offset = static_cast<float>(random.Next(0, 1001)) * 0.001f;
    return ApplyToColor(input, offsets[0], offsets[1], offsets[2], offsets[3]);
}

platform::Color ColorVariation::ApplyToColor(platform::Color input, float hOffset, float sOffset, float vOffset,
                                             float alphaOffset) const {
    // Leaves early so that an unvaried colour skips the HSV round trip and the clamping below.
    if (isZero()) return input;
    const auto moved = [](float value, float minus, float plus, float offset) {
        // Offset 0 gives value - minus and offset 1 gives value + plus. With minus 0.1 and plus
        // 0.3, offset 0.25 gives the value itself.
        return value + (minus + plus) * offset - minus;
    };
    const platform::Hsv hsv = platform::ToHsv(input);
    const float hue = moved(hsv.h, minusHue, plusHue, hOffset);
    // Hue is a circle, so it wraps instead of being cut off: 1.1 becomes 0.1 and -0.05 becomes
    // 0.95.
    const platform::Color color =
        platform::FromHsv(hue - std::floor(hue), moved(hsv.s, minusSaturation, plusSaturation, sOffset),
                          moved(hsv.v, minusValue, plusValue, vOffset));
    return {platform::Clamp01(color.r), platform::Clamp01(color.g), platform::Clamp01(color.b),
            platform::Clamp01(moved(input.a, minusAlpha, plusAlpha, alphaOffset))};
}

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
