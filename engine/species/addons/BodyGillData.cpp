/*
 * Prepares the side gills for the shared mesh code in BodyGills, and blends the gills of two
 * parents. ValidateAndRepairData puts the lines in order, and OpenLines later passes on, in that
 * order, just the parts that open. If no gill can open, useGillData is false and OpenLines is
 * empty, so BodyGills adds no flaps.
 */
#include "engine/species/addons/BodyGillData.h"

#include "engine/species/FishData.h"
#include "engine/species/crossbreeding/MixData.h"

#include <algorithm>

namespace Shoalcore {

GillBezier GillBezier::Copy(platform::Vector2 offset, platform::Vector2 scale) const {
    GillBezier copy = *this;
    copy.bezier = bezier.Copy(offset, scale);
    return copy;
}

GillBezier GillBezier::GetMerged(const GillBezier& a, const GillBezier& b, const MixData& mix) {
    const GillBezier& colors = mix.useTexAForGill ? a : b;
    // Copying one parent first brings in all six colours unmixed; the fields set below overwrite
    // the rest. A meshMergeFactor of 0 gives the shape of a, 1 that of b.
    GillBezier merged = colors;
    merged.bezier = Bezier::GetMerged(a.bezier, b.bezier, mix.meshMergeFactor);
    merged.canOpen = mix.meshMergeFactor > 0.5f ? b.canOpen : a.canOpen;
    for (const auto value : {&GillBezier::openerStartT, &GillBezier::openerEndT, &GillBezier::texWidth1,
                             &GillBezier::texWidth2, &GillBezier::tex2WidthMult, &GillBezier::texRepeat})
        merged.*value = platform::Lerp(a.*value, b.*value, mix.meshMergeFactor);
    return merged;
}

void GillBezier::Describe(platform::Fields<GillBezier>& f) {
    f("bezier", &GillBezier::bezier);
    f("openerStartT", &GillBezier::openerStartT).AtLeast(0).AtMost(1);
    f("openerEndT", &GillBezier::openerEndT).AtLeast(0).AtMost(1);
    f("canOpen", &GillBezier::canOpen);
    f("texWidth1", &GillBezier::texWidth1).AtLeast(0);
    f("texWidth2", &GillBezier::texWidth2).AtLeast(0);
    f("tex2WidthMult", &GillBezier::tex2WidthMult).AtLeast(0);
    f("texRepeat", &GillBezier::texRepeat);
    f("tex1Bump", &GillBezier::tex1Bump);
    f("tex1Color", &GillBezier::tex1Color);
    f("tex1Reflection", &GillBezier::tex1Reflection);
    f("tex2Bump", &GillBezier::tex2Bump);
    f("tex2Color", &GillBezier::tex2Color);
    f("tex2Reflection", &GillBezier::tex2Reflection);
}

void BodyGillData::Describe(platform::Fields<BodyGillData>& f) {
    f("gillBeziers", &BodyGillData::gillBeziers);
    DescribeGills(f);
}

bool BodyGillData::useGillData() const {
    return std::any_of(gillBeziers.begin(), gillBeziers.end(), [](const GillBezier& gill) { return gill.canOpen; });
}

void BodyGillData::ValidateAndRepairData(FishData& parent) {
    BodyEnhancementData::ValidateAndRepairData(parent);
    // BodyGills takes its hole's limits from the first and last line and joins each flap to the
    // one before, so it relies on this order. The sum of both ends' x compares midpoints: ends at
    // 20 and 30 (50) come before 28 and 26 (54).
    std::stable_sort(gillBeziers.begin(), gillBeziers.end(), [](const GillBezier& a, const GillBezier& b) {
        return a.bezier.firstPoint().x + a.bezier.lastPoint().x < b.bezier.firstPoint().x + b.bezier.lastPoint().x;
    });
}

std::vector<Bezier> BodyGillData::OpenLines() const {
    std::vector<Bezier> lines;
    for (const GillBezier& gill : gillBeziers) {
        if (!gill.canOpen) continue;
        const bool whole = platform::NearlyEqual(gill.openerStartT, 0) && platform::NearlyEqual(gill.openerEndT, 1);
        lines.push_back(whole ? gill.bezier
                              : Bezier::GetPartialBezier(gill.bezier, gill.openerStartT, gill.openerEndT));
    }
    return lines;
}

} // namespace Shoalcore
