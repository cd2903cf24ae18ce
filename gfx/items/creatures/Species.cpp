#include "gfx/items/creatures/Species.h"

#include "platform/drawing/Texture.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <fmt/core.h>

#include <algorithm>
#include <functional>
#include <vector>

namespace kt7 {

namespace {

using Shoalcore::RecolorData;

constexpr int NoticedChange = 16;    // of a pixel's red, green or blue, which go up to 255
constexpr float NoticedPart = 0.01f; // of an animal's picture

// Replace three of the six colours each by its opposite. Neighbouring colours aren't replaced together, since the
// shader also changes the hues between them.
constexpr RecolorData PureColors{.redReplace = {0, 1, 1, 1}, .greenReplace = {1, 0, 1, 1}, .blueReplace = {1, 1, 0, 1}};
constexpr RecolorData MixedColors{
    .yellowReplace = {0, 0, 1, 1}, .lilaReplace = {0, 1, 0, 1}, .cyanReplace = {1, 0, 0, 1}};

} // namespace

Species::~Species() = default;

std::string Species::HashOf(const std::string& text) {
    uint32_t hash = 2166136261u; // FNV-1a
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 16777619u;
    return fmt::format("{:08x}", hash);
}

const SkinColors* Species::Colors() {
    if (colors_) return &*colors_;
    platform::Random& chance = platform::World::Now().Chance();
    const platform::Random::State state = chance.Save();
    const auto draw = [&](const std::optional<RecolorData>& colors) {
        chance.Restore(state); // jellyfish take a random pose, which must be the same in all pictures
        const platform::Ref<platform::Texture2D> picture =
            Draw({.recolorData = colors, .stickers = {}, .largeSize = 256});
        if (!picture) return std::vector<platform::Color32>();
        std::vector<platform::Color32> pixels = picture->Pixels();
        platform::DestroyNow(picture.Get());
        return pixels;
    };
    const auto own = draw({}), pure = draw(PureColors), mixed = draw(MixedColors);
    colors_.emplace();
    // Without a graphics device, pictures have a single colour.
    const bool isDrawn = std::ranges::adjacent_find(own, std::not_equal_to()) != own.end();
    if (!isDrawn || pure.size() != own.size() || mixed.size() != own.size()) {
        colors_->Changes.fill(1);
        return &*colors_;
    }
    // A pixel whose red is replaced by cyan loses red, and one whose cyan is replaced by red gains it.
    std::array<int, 6> changed{};
    int all = 0;
    for (size_t i = 0; i < own.size(); ++i) {
        if (own[i].a < 128) continue; // background
        ++all;
        const std::array changes{own[i].r - pure[i].r,  own[i].g - pure[i].g,  own[i].b - pure[i].b,
                                 mixed[i].b - own[i].b, mixed[i].g - own[i].g, mixed[i].r - own[i].r};
        for (size_t color = 0; color < changes.size(); ++color) changed[color] += changes[color] > NoticedChange;
    }
    for (size_t color = 0; color < changed.size(); ++color)
        colors_->Changes[color] = static_cast<float>(changed[color]) / static_cast<float>(std::max(all, 1));
    return &*colors_;
}

bool SkinColors::Shows(size_t i) const { return Changes[i] >= NoticedPart; }

} // namespace kt7
