#pragma once

#include "core/enums/Flags.h"
#include "platform/base/NamedEnum.h"
#include "platform/maths/Geometry.h"

#include <array>
#include <vector>

namespace Shoalcore {

PLATFORM_ENUM(AquariumComparatorDataSampleType, uint8_t, None = 0, Gravel = 1, Rock = 2, Wood = 4, Plant = 8,
              Coral = 16, Shell = 32)

// A coarse grid of what stands where in a rectangular tank. Missions use it to compare layouts.
struct RectAquariumComparatorData {
    using Sample = AquariumComparatorDataSampleType;

    platform::Vector3 sampleSize; // size of a cell, in cm
    platform::Box aquariumBounds;
    std::array<int, 3> counts{}; // number of cells along x, y and z
    std::vector<Sample> samples; // ordered by x, then y, then z

    void Resize(int x, int y, int z) {
        counts = {x, y, z};
        samples.assign(static_cast<size_t>(x) * static_cast<size_t>(y) * static_cast<size_t>(z), Sample::None);
    }
    Sample& At(int x, int y, int z) { return samples[Index(x, y, z)]; }
    Sample At(int x, int y, int z) const { return samples[Index(x, y, z)]; }

    friend bool operator==(const RectAquariumComparatorData&, const RectAquariumComparatorData&) = default;

private:
    size_t Index(int x, int y, int z) const {
        return (static_cast<size_t>(x) * static_cast<size_t>(counts[1]) + static_cast<size_t>(y)) *
                   static_cast<size_t>(counts[2]) +
               static_cast<size_t>(z);
    }
};

} // namespace Shoalcore

template <>
inline constexpr bool kt7::IsFlags<Shoalcore::AquariumComparatorDataSampleType> = true;
