#include "gfx/items/creatures/Species.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>

namespace kt7 {

namespace {

// The least change in SkinColors::Changes that a player notices
constexpr float Noticed = 0.015f;

// Estimates for each source colour how much the recolouring shader would change the skin. The shader also replaces
// neighbouring hues, but hardly changes pale and dark pixels, since these stay pale and dark.
std::array<float, 6> ChangesOf(std::span<const platform::Color32> pixels) {
    // Hues of the source colours, in sixths of the colour circle.
    constexpr std::array<float, 6> hues{0, 2, 4, 1, 5, 3};
    constexpr size_t step = 7; // uses every seventh pixel only
    std::array<float, 6> changes{};
    for (size_t pixel = 0; pixel < pixels.size(); pixel += step) {
        const platform::Hsv own = platform::ToHsv(platform::Color(pixels[pixel]));
        for (size_t i = 0; i < hues.size(); ++i) {
            const float apart = std::abs(own.h * 6 - hues[i]);
            changes[i] += std::clamp(1.5f - 2 * std::min(apart, 6 - apart), 0.0f, 1.0f) * std::min(own.s * 1.6f, 1.0f) *
                          own.s * own.v;
        }
    }
    for (float& change : changes) change *= static_cast<float>(step) / static_cast<float>(pixels.size());
    return changes;
}

} // namespace

Species::~Species() = default;

std::string Species::HashOf(const std::string& text) {
    uint32_t hash = 2166136261u; // FNV-1a
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 16777619u;
    return fmt::format("{:08x}", hash);
}

SkinColors SkinColors::Of(std::span<const platform::Color32> skin) { return {ChangesOf(skin)}; }

bool SkinColors::Shows(size_t i) const {
    return Changes[i] >= Noticed || i == static_cast<size_t>(std::ranges::max_element(Changes) - Changes.begin());
}

} // namespace kt7
