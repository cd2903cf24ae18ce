/*
 * Hands a habitat's underwater light to the shaders, blends two such settings and describes their
 * fields by name. Apply and Lerp both get the fog colour at eye level through LevelColor, so a
 * colour left open by alpha 0 is worked out before it is used. Apply sets global values, so the
 * last call wins; it leaves out the ray fields.
 */
#include "engine/contract/scene/OceanLightParameters.h"

#include "platform/content/Fields.h"
#include "platform/drawing/Material.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

void OceanLightParameters::Apply() const {
    Globals::Set("_UwFogStart", fogStart);
    Globals::Set("_UwFogDistance", fogDistance);
    Globals::Set("_UwRGBLightVisibiltyEnds", Vector4(rGBLightVisibiltyEnds, 0));
    Globals::Set("_UwFogTopColor", fogTopColor);
    Globals::Set("_UwFogBottomColor", fogBottomColor);
    Globals::Set("_UwFogLevelColor", LevelColor());
    Globals::Set("_UwFogExponent", fogExponent);
    Globals::Set("_UwSun", Vector4(sun, 0));
    Globals::Set("_UwAbove", Vector4(fromAbove, 0));
    Globals::Set("_UwBelow", Vector4(fromBelow, 0));
}

Color OceanLightParameters::LevelColor() const {
    if (fogLevelColor.a > 0) return fogLevelColor;
    // Geometric mean of each channel: the default greens 1.15 and 0.16 give about 0.43, nearer the
    // darker one than their average 0.655. Max keeps a negative product from becoming NaN.
    const auto between = [](float a, float b) { return std::sqrt(Max(a * b, 0.0f)); };
    return {between(fogTopColor.r, fogBottomColor.r), between(fogTopColor.g, fogBottomColor.g),
            between(fogTopColor.b, fogBottomColor.b), 1};
}

OceanLightParameters OceanLightParameters::Lerp(const OceanLightParameters& a, const OceanLightParameters& b,
                                                float share) {
    const auto mix = [share](auto p, auto q) { return platform::Lerp(p, q, share); };
    // A field missing from this list would silently get its default instead of a blend, so extend
    // it with the struct, in the order of declaration.
    return {.fogStart = mix(a.fogStart, b.fogStart),
            .fogDistance = mix(a.fogDistance, b.fogDistance),
            .rGBLightVisibiltyEnds = mix(a.rGBLightVisibiltyEnds, b.rGBLightVisibiltyEnds),
            .fogTopColor = mix(a.fogTopColor, b.fogTopColor),
            .fogBottomColor = mix(a.fogBottomColor, b.fogBottomColor),
            .fogLevelColor = mix(a.LevelColor(), b.LevelColor()),
            .fogExponent = mix(a.fogExponent, b.fogExponent),
            .sun = mix(a.sun, b.sun),
            .fromAbove = mix(a.fromAbove, b.fromAbove),
            .fromBelow = mix(a.fromBelow, b.fromBelow),
            .relRayLengthStart = mix(a.relRayLengthStart, b.relRayLengthStart),
            .relRayLengthEnd = mix(a.relRayLengthEnd, b.relRayLengthEnd),
            .rayEndDepth = mix(a.rayEndDepth, b.rayEndDepth),
            .rayExposure = mix(a.rayExposure, b.rayExposure),
            .rayDecay = mix(a.rayDecay, b.rayDecay)};
}

void OceanLightParameters::Describe(Fields<OceanLightParameters>& f) {
    using P = OceanLightParameters;
    // The lower limits are stated only here; Lerp and Apply use the values as they are.
    f("fogStart", &P::fogStart).AtLeast(0);
    f("fogDistance", &P::fogDistance).AtLeast(1);
    f("rGBLightVisibiltyEnds", &P::rGBLightVisibiltyEnds);
    f("fogTopColor", &P::fogTopColor);
    f("fogBottomColor", &P::fogBottomColor);
    f("fogLevelColor", &P::fogLevelColor);
    f("fogExponent", &P::fogExponent).AtLeast(0.01);
    f("sun", &P::sun);
    f("fromAbove", &P::fromAbove);
    f("fromBelow", &P::fromBelow);
    f("relRayLengthStart", &P::relRayLengthStart);
    f("relRayLengthEnd", &P::relRayLengthEnd);
    f("rayEndDepth", &P::rayEndDepth);
    f("rayExposure", &P::rayExposure);
    f("rayDecay", &P::rayDecay);
}

} // namespace Shoalcore
