#pragma once

#include "platform/content/Fields.h"
#include "platform/maths/Color.h"

namespace Shoalcore {

class SeededRandom;

// How far a colour may wander from creature to creature. Hue counts in turns.
struct ColorVariation {
    float minusHue = 0, minusSaturation = 0, minusValue = 0, minusAlpha = 0;
    float plusHue = 0, plusSaturation = 0, plusValue = 0, plusAlpha = 0;

    bool isZero() const; // takes no draws
    // Four draws: hue, saturation, value, alpha.
    platform::Color ApplyToColor(platform::Color input, SeededRandom& random) const;
    // By offsets from 0, all the way down, to 1, all the way up.
    platform::Color ApplyToColor(platform::Color input, float hOffset, float sOffset, float vOffset,
                                 float alphaOffset) const;
    static void Describe(platform::Fields<ColorVariation>& f);
};

} // namespace Shoalcore
