#include "engine/fish/textures/StencilTexAndFill.h"

namespace Shoalcore {

void EffectSettings::Describe(platform::Fields<EffectSettings>& f) {
    f("color", &EffectSettings::color);
    f("outlineSize", &EffectSettings::outlineSize).AtLeast(0);
    f("blurSize", &EffectSettings::blurSize).AtLeast(0);
    f("noisePower", &EffectSettings::noisePower).AtLeast(0);
    f("transparency", &EffectSettings::transparency).AtLeast(0).AtMost(1);
}

void StencilTexAndFill::Describe(platform::Fields<StencilTexAndFill>& f) {
    f("stencilTexIdx", &StencilTexAndFill::stencilTexIdx);
    f("sortIdx", &StencilTexAndFill::sortIdx).AtLeast(-1);
    f("fillDataIdx", &StencilTexAndFill::fillDataIdx).AtLeast(-1);
    f("fillColor", &StencilTexAndFill::fillColor);
    f("effectSettings", &StencilTexAndFill::effectSettings);
}

void StencilTexAndFillAggregate::Describe(platform::Fields<StencilTexAndFillAggregate>& f) {
    using T = StencilTexAndFillAggregate;
    f("colorSTAF", &T::colorSTAF);
    f("alphaSTAF", &T::alphaSTAF);
    f("bumpSTAF", &T::bumpSTAF);
    f("reflectionSTAF", &T::reflectionSTAF);
    f("tag", &T::tag);
    f("orientation", &T::orientation);
    f("hideProbabilty", &T::hideProbabilty).AtLeast(0).AtMost(1);
    f("fillBezier", &T::fillBezier);
    f("minBezierOutset", &T::minBezierOutset);
    f("maxBezierOutset", &T::maxBezierOutset);
    f("bezierIsBorder", &T::bezierIsBorder);
    f("connectBezierEndPoints", &T::connectBezierEndPoints);
    f("borderRepeatCount", &T::borderRepeatCount);
    f("isFading", &T::isFading);
    f("finTextureAggregate", &T::finTextureAggregate);
    f("points", &T::points);
}

} // namespace Shoalcore
