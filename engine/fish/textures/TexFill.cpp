/*
 * Resolves, varies and compares the fills of skin areas. PrepareForRendering must run before the
 * rendering colours are read; the stored colours stay as they are, so it can be repeated for
 * another creature. Comparison uses the stored colours.
 */
#include "engine/fish/textures/TexFill.h"

#include "engine/fish/textures/PatternManager.h"

namespace Shoalcore {

const SourceTextureData* TexFill::fillTextureData() const {
    const PatternManager* patterns = useFillTexture ? PatternManager::Instance() : nullptr;
    return patterns ? patterns->GetData(texIdx) : nullptr;
}

void TexFill::PrepareForRendering(SeededRandom& random) {
    // A plain fill skips this step, so its textureColorForRendering isn't updated.
    if (useFillTexture) textureColorForRendering = colorVariation.ApplyToColor(textureColor, random);
    backgroundColorForRendering = colorVariation.ApplyToColor(backgroundColor, random);
}

// A quarter turn swaps width and height, and the signs tell opposite turns apart: (30, 20) becomes
// (20, 30, 0, 1) for Rotate90 and (-20, -30, 0, 1) for Rotate270.
platform::Vector4 TexFill::PrepareTexSizeBasedOnOrientation(platform::Vector2 srcSize) const {
    const float x = srcSize.x, y = srcSize.y;
    switch (orientation) {
    case Orientation::FlipX: return {-x, y, 1, 0};
    case Orientation::FlipY: return {x, -y, 1, 0};
    case Orientation::Rotate90: return {y, x, 0, 1};
    case Orientation::Rotate180: return {-x, -y, 1, 0};
    case Orientation::Rotate270: return {-y, -x, 0, 1};
    default: return {x, y, 1, 0};
    }
}

// Compares the even mix of both colours, without alpha. Mixes that differ by 0.3 in blue alone
// rate (1 + 1 + 0.7) / 3 = 0.9. Black with white rates 1 against plain mid-grey.
float TexFill::GetEqualColorRating(const TexFill& a, const TexFill& b) {
    const platform::Color p = platform::LerpUnclamped(a.backgroundColor, a.textureColor, 0.5f);
    const platform::Color q = platform::LerpUnclamped(b.backgroundColor, b.textureColor, 0.5f);
    return ((1 - std::fabs(p.r - q.r)) + (1 - std::fabs(p.g - q.g)) + (1 - std::fabs(p.b - q.b))) / 3;
}

bool operator==(const TexFill& a, const TexFill& b) {
    // The pattern's index is ignored for plain fills, but its colour and size still count.
    return a.useFillTexture == b.useFillTexture && a.backgroundColor == b.backgroundColor &&
           a.textureColor == b.textureColor && a.size == b.size && (!a.useFillTexture || a.texIdx == b.texIdx) &&
           a.blendMode == b.blendMode && a.orientation == b.orientation;
}

void TexFill::Describe(platform::Fields<TexFill>& f) {
    f("name", &TexFill::name);
    f("useFillTexture", &TexFill::useFillTexture);
    f("backgroundColor", &TexFill::backgroundColor);
    f("textureColor", &TexFill::textureColor);
    f("size", &TexFill::size);
    f("texIdx", &TexFill::texIdx);
    f("blendMode", &TexFill::blendMode);
    f("orientation", &TexFill::orientation);
    f("colorVariation", &TexFill::colorVariation);
}

} // namespace Shoalcore
