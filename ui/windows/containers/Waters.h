#pragma once

#include "contracts/water/WaterTypes.h"

#include <algorithm>
#include <cstddef>
#include <memory>
#include <vector>

namespace kt7 {

// The rows of filters above lists of containers and stored items: the first one for waters, the second one for tabs.
inline constexpr size_t WaterRow = 0, TabsRow = 1;

// Whether these containers have different waters, so that a filter for them is of use.
template <class TPlace>
bool HaveDifferentWaters(const std::vector<std::shared_ptr<TPlace>>& places) {
    return std::ranges::any_of(places, [&places](const auto& place) {
        return place->CurrentWaterType() != places.front()->CurrentWaterType();
    });
}

} // namespace kt7
