#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace Shoalcore {

struct ScatteredData;

// A root of a carpet: where one of its instances grows.
struct VertexNormalSizeAndSeed {
    platform::Vector3 vertex, normal;
    float size = 0; // of the instance, cm
    int32_t seed = 0;

    friend bool operator==(const VertexNormalSizeAndSeed&, const VertexNormalSizeAndSeed&) = default;
};

// The carpet that comes with a decoration: tentacles of an anemone, polyps of a coral, moss of a ball of algae. Its
// roots lie in the decoration's frame.
struct ScatteredSpecialData {
    const ScatteredData* scatteredData = nullptr;
    std::vector<VertexNormalSizeAndSeed> roots;
    int32_t seed = 0;
    std::optional<platform::Color> overrideColorA, overrideColorB; // in place of the kind's
};

} // namespace Shoalcore
