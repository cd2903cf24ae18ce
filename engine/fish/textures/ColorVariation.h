#pragma once

#include "platform/content/Fields.h"
#include "platform/maths/Color.h"

namespace Shoalcore {

class SeededRandom;

// How far a colour may differ between the creatures of a species. A hue of 1 is a full circle.
struct ColorVariation {
    float minusHue = 0, minusSaturation = 0, minusValue = 0, minusAlpha = 0;
    float plusHue = 0, plusSaturation = 0, plusValue = 0, plusAlpha = 0;

    bool isZero() const;
    // Varies a colour at random. Draws four random numbers, or none if isZero().
    platform::Color ApplyToColor(platform::Color input, SeededRandom& random) const;
    // Varies a colour by given offsets, each from 0 (lowest allowed value) to 1 (highest).
    platform::Color ApplyToColor(platform::Color input, float hOffset, float sOffset, float vOffset,
                                 float alphaOffset) const;
    static void Describe(platform::Fields<ColorVariation>& f);
};

} // namespace Shoalcore
