#include "engine/fish/textures/ScaleTexture.h"

namespace Shoalcore {

ScaleTexture ScaleTexture::Lerp(const ScaleTexture& a, const ScaleTexture& b, float t) {
    t = platform::Clamp01(t);
    const auto between = [t](float from, float to) { return platform::LerpUnclamped(from, to, t); };
    const auto count = [&](int from, int to) {
        return platform::RoundToInt(between(static_cast<float>(from), static_cast<float>(to)));
    };
    ScaleTexture merged;
    merged.colCount = count(a.colCount, b.colCount);
    merged.rowCount = count(a.rowCount, b.rowCount);
    merged.baseTexture = t > 0.5f ? b.baseTexture : a.baseTexture;
    for (const auto value : {&ScaleTexture::brightVariation, &ScaleTexture::noScaleProbability,
                             &ScaleTexture::sizeVariation, &ScaleTexture::leftScale, &ScaleTexture::rightScale,
                             &ScaleTexture::topScale, &ScaleTexture::bottomScale, &ScaleTexture::scaleExponent})
        merged.*value = between(a.*value, b.*value);
    return merged;
}

void ScaleTexture::Describe(platform::Fields<ScaleTexture>& f) {
    f("colCount", &ScaleTexture::colCount).AtLeast(2).AtMost(200);
    f("rowCount", &ScaleTexture::rowCount).AtLeast(2).AtMost(200);
    f("brightVariation", &ScaleTexture::brightVariation).AtLeast(0).AtMost(1);
    f("noScaleProbability", &ScaleTexture::noScaleProbability).AtLeast(0).AtMost(1);
    f("sizeVariation", &ScaleTexture::sizeVariation).AtLeast(0);
    f("baseTexture", &ScaleTexture::baseTexture).Optional();
    f("leftScale", &ScaleTexture::leftScale).AtLeast(0.01);
    f("rightScale", &ScaleTexture::rightScale).AtLeast(0.01);
    f("topScale", &ScaleTexture::topScale).AtLeast(0.01);
    f("bottomScale", &ScaleTexture::bottomScale).AtLeast(0.01);
    f("scaleExponent", &ScaleTexture::scaleExponent).AtLeast(0.01);
}

} // namespace Shoalcore
