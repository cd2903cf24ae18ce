#pragma once

#include "contracts/items/WaterTypes.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace kt7 {

// Whether a filter of waters would tell any of these places apart.
template <class TPlace>
bool HaveDifferentWaters(const std::vector<std::shared_ptr<TPlace>>& places) {
    return std::ranges::any_of(places, [&places](const auto& place) {
        return place->CurrentWaterType() != places.front()->CurrentWaterType();
    });
}

} // namespace kt7
