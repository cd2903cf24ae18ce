#pragma once

#include "contracts/water/WaterTypes.h"

#include <algorithm>
#include <cstddef>
#include <memory>
#include <vector>

namespace kt7 {

// The filters above places, and above what is stored: one row of waters, one of tabs.
inline constexpr size_t WaterRow = 0, TabsRow = 1;

// Whether a filter of waters would tell any of these places apart.
template <class TPlace>
bool HaveDifferentWaters(const std::vector<std::shared_ptr<TPlace>>& places) {
    return std::ranges::any_of(places, [&places](const auto& place) {
        return place->CurrentWaterType() != places.front()->CurrentWaterType();
    });
}

} // namespace kt7
