#include "gfx/items/creatures/Species.h"

#include "engine/scene/ColorsInTexture.h"

#include <fmt/core.h>

#include <numeric>

namespace kt7 {

Species::~Species() = default;

std::string Species::HashOf(const std::string& text) {
    uint32_t hash = 2166136261u; // FNV-1a
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 16777619u;
    return fmt::format("{:08x}", hash);
}

SkinColors SkinColors::Of(const platform::Texture2D& skin) {
    const Shoalcore::ColorsInTexture all = Shoalcore::ColorsInTexture::Of(skin.Pixels());
    return {{all.red, all.green, all.blue, all.yellow, all.lila, all.cyan}, all.grey};
}

std::array<int, 3> SkinColors::Dominant() const {
    std::array<int, 6> order;
    std::iota(order.begin(), order.end(), 0);
    for (size_t i = 0; i < 3; ++i)
        for (size_t j = i + 1; j < order.size(); ++j)
            if (Amounts[order[j]] > Amounts[order[i]]) std::swap(order[i], order[j]);
    return {order[0], order[1], order[2]};
}

} // namespace kt7
