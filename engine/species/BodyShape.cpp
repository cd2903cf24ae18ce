/*
 * Lists the stored fields of the body shape types with their limits, and blends the bellies of two
 * species.
 */
#include "engine/species/BodyShape.h"

namespace Shoalcore {

void RayParameters::Describe(platform::Fields<RayParameters>& f) {
    f("wingFlexibility", &RayParameters::wingFlexibility);
    f("swimStartX", &RayParameters::swimStartX).AtLeast(0).AtMost(100);
    f("wingStartX", &RayParameters::wingStartX).AtLeast(0).AtMost(100);
    f("bezierNoWingAnim", &RayParameters::bezierNoWingAnim);
}

// Line and size are blended with the same factor, so they keep matching: growth of 2 and 6 gives 3
// at a factor of 0.25.
BellyData BellyData::GetMerged(const BellyData& a, const BellyData& b, float factor) {
    return {LineSegment::GetMerged(a.lineBellySource, b.lineBellySource, factor),
            platform::Lerp(a.growSizeXY_Z, b.growSizeXY_Z, factor)};
}

void BellyData::Describe(platform::Fields<BellyData>& f) {
    f("lineBellySource", &BellyData::lineBellySource);
    f("growSizeXY_Z", &BellyData::growSizeXY_Z);
}

void FrontBezierData::Describe(platform::Fields<FrontBezierData>& f) {
    f("bezier", &FrontBezierData::bezier);
    f("position", &FrontBezierData::position).AtLeast(0).AtMost(100);
}

} // namespace Shoalcore
