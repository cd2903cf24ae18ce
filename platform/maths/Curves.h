#pragma once

#include "platform/maths/Maths.h"

namespace platform {

// 0 up to low, 1 from high on, without a corner between.
constexpr float Smooth(float low, float high, float x) { return SmoothStep((x - low) / (high - low)); }

// A smooth line from b, at 0, to c, at 1; a lies before them, d after.
template <class T>
constexpr T Through(T a, T b, T c, T d, float t) {
    return (b * 2.0f + (c - a) * t + (a * 2.0f - b * 5.0f + c * 4.0f - d) * (t * t) +
            (b * 3.0f - a - c * 3.0f + d) * (t * t * t)) *
           0.5f;
}

} // namespace platform
