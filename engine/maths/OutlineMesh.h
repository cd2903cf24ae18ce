#pragma once

#include <functional>

#include "engine/maths/TextureMesh.h"

namespace Shoalcore {

class Bezier;

// How MakeOutlineMesh draws a marking: as a band along the outline, or as its area with a band around it.
struct OutlineStyle {
    platform::Color color{1, 1, 1, 1};
    bool isBorder = false;   // only the band
    bool isFading = false;   // with isBorder: the band becomes transparent towards both ends
    bool connectEnds = true; // with isBorder: closes the band, as it always is around an area
    float minOutset = 1;     // smallest width of the band, which varies along the outline
    float maxOutset = 1;     // its largest width
    float repeatCount = 1;   // repeats of the pattern along the outline
    // Converts (along, across, 1) into texture coordinates. `along` goes from 0 to 1 in each repeat, `across` from 0
    // outside to 1 inside.
    std::function<platform::Vector3(platform::Vector3)> coordinates = {};
};

TextureMesh MakeOutlineMesh(const Bezier& outline, const OutlineStyle& style);

} // namespace Shoalcore
