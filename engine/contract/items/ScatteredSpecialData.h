#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace Shoalcore {

struct ScatteredData;

// The place of one instance in a carpet, such as a plant, a stone or a tentacle.
struct VertexNormalSizeAndSeed {
    platform::Vector3 vertex, normal;
    float size = 0; // in cm
    int32_t seed = 0;

    friend bool operator==(const VertexNormalSizeAndSeed&, const VertexNormalSizeAndSeed&) = default;
};

// The carpet that belongs to a decoration, such as the tentacles of an anemone. Its roots are in the decoration's local
// frame.
struct ScatteredSpecialData {
    const ScatteredData* scatteredData = nullptr;
    std::vector<VertexNormalSizeAndSeed> roots;
    int32_t seed = 0;
    std::optional<platform::Color> overrideColorA, overrideColorB; // replace the colours of the kind
};

} // namespace Shoalcore
