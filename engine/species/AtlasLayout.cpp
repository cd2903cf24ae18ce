/*
 * Collects pointers to the texture rectangles of a species, lets TexturePacker arrange their sizes
 * in one square atlas, and writes the places back as fractions of the atlas. Sizes and results are
 * matched by index alone, so the order of `rects` must not change in between.
 */
#include "engine/species/AtlasLayout.h"

#include "engine/fish/textures/TexturePacker.h"
#include "engine/species/FishData.h"
#include "platform/base/Log.h"

#include <fmt/core.h>

namespace Shoalcore {

void CreateTextureUVRects(FishData& species) {
    using platform::Vector2;
    std::vector<TextureUVRect*> rects;
    const auto add = [&rects](std::optional<TextureUVRect>& rect, Vector2 dimension) {
        rects.push_back(&rect.emplace(dimension));
    };
    const Vector2 side = species.bezierSide.dimension(), top = species.bezierTop.dimension();
    // The body is as wide as it is long, and twice the diagonal of both heights high: 30 and 40
    // give 100.
    add(species.uvRect, {side.x, 2 * std::sqrt(side.y * side.y + top.y * top.y)});
    add(species.eyeData.uvRect, Vector2(4, 4) * species.eyeData.radius);
    add(species.mouthUvRect(), {20, 20});
    if (species.useGillData()) add(species.gillUvRect(), {15, 15});
    for (FinData* fin : species.combinedFinData())
        add(fin->uvRect, fin->bezier.dimension() * (fin->isPectoralFin() ? side.y * 0.01f : 1));
    for (BodyExtensionData& extension : species.extensionData) {
        // Clears what an earlier call left, as the second rectangle is only made for a second
        // texture.
        extension.uvRectTwo.reset();
        add(extension.uvRectOne, extension.Dimension());
        if (extension.textureData.size() > 1) add(extension.uvRectTwo, extension.Dimension());
    }
    species.textureRectCount = static_cast<int>(rects.size());

    // Whole sizes of at least 1: 12.3 becomes 13, and 0 becomes 1.
    std::vector<Vector2> sizes;
    for (const TextureUVRect* rect : rects)
        sizes.emplace_back(platform::Max(1.0f, std::ceil(rect->worldDimension.x)),
                           platform::Max(1.0f, std::ceil(rect->worldDimension.y)));
    const TexturePacker::Atlas atlas = TexturePacker::PackTextures(sizes);
    if (atlas.rects.size() != rects.size()) {
        platform::Log(platform::LogLevel::Error,
                      fmt::format("Text Data Mismatch: {} : {}", atlas.rects.size(), rects.size()));
        return;
    }
    const float share = 1 / static_cast<float>(atlas.atlasSize);
    for (size_t i = 0; i < rects.size(); ++i) {
        const platform::Rect& rect = atlas.rects[i];
        rects[i]->SetUvRect({rect.x * share, rect.y * share, rect.width * share, rect.height * share});
    }
}

} // namespace Shoalcore
