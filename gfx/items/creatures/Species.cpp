#include "gfx/items/creatures/Species.h"

#include <fmt/core.h>

#include <cmath>
#include <numeric>

namespace kt7 {

Species::~Species() = default;

std::string Species::HashOf(const std::string& text) {
    uint32_t hash = 2166136261u; // FNV-1a
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 16777619u;
    return fmt::format("{:08x}", hash);
}

SkinColors SkinColors::Of(const platform::Texture2D& skin) {
    constexpr std::array<float, 6> hues = {0, 1 / 3.0f, 2 / 3.0f, 1 / 6.0f, 5 / 6.0f, 0.5f};
    constexpr float HalfBand = 0.083f;
    SkinColors colors;
    const std::vector<platform::Color32> pixels = skin.Pixels();
    for (const platform::Color32 pixel : pixels) {
        const platform::Hsv color = platform::ToHsv(pixel);
        if (color.s < 0.1f) {
            ++colors.Grey;
            continue;
        }
        for (size_t i = 0; i < hues.size(); ++i) {
            const float distance = std::fabs(hues[i] - color.h);
            if (std::min(distance, 1 - distance) <= HalfBand) colors.Amounts[i] += color.s * color.v;
        }
    }
    const float count = pixels.empty() ? 1 : static_cast<float>(pixels.size());
    for (float& amount : colors.Amounts) amount /= count;
    colors.Grey /= count;
    return colors;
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
