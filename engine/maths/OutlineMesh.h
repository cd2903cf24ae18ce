#pragma once

#include <functional>

#include "engine/maths/TextureMesh.h"

namespace Shoalcore {

class Bezier;

// How a marking follows its outline: as a band along it, or filled and with a band around it.
struct OutlineStyle {
    platform::Color color{1, 1, 1, 1};
    bool isBorder = false;
    bool isFading = false;   // a band that vanishes towards both ends
    bool connectEnds = true; // of a band
    float minOutset = 1;     // width of the band, which swells and shrinks along the way
    float maxOutset = 1;     //
    float repeatCount = 1;   // patterns along the way
    // From (along 0..1, across 0..1, 1) to the place in the pattern. Across is 0 outside and 1 inside.
    std::function<platform::Vector3(platform::Vector3)> coordinates = {};
};

TextureMesh MakeOutlineMesh(const Bezier& outline, const OutlineStyle& style);

} // namespace Shoalcore
