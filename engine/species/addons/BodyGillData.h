#pragma once

#include "engine/species/addons/BodyGills.h"
#include "platform/maths/Color.h"

namespace Shoalcore {

class MixData;

// The free edge of a gill cover, from the back to the belly, and its colours.
struct GillBezier {
    Bezier bezier;
    float openerStartT = 0, openerEndT = 1; // range of t on `bezier` in which the edge opens
    bool canOpen = false;                   // otherwise it is only painted
    // The edge is painted with a stroke in the colours tex1; its width varies between texWidth1 and texWidth2. If
    // tex2WidthMult is above 1, a stroke in the colours tex2 is painted first, that many times as wide.
    float texWidth1 = 1.5f, texWidth2 = 2, tex2WidthMult = 2, texRepeat = 2;
    platform::Color tex1Bump = platform::Black, tex1Color, tex1Reflection;
    platform::Color tex2Bump{0.25f, 0.25f, 0.25f}, tex2Color, tex2Reflection;

    GillBezier Copy(platform::Vector2 offset, platform::Vector2 scale) const; // with its line moved and scaled
    static GillBezier GetMerged(const GillBezier& a, const GillBezier& b, const MixData& mix);
    static void Describe(platform::Fields<GillBezier>& f);
};

// Gills on the sides of the body.
class BodyGillData : public BodyGills {
public:
    BodyGillData() : BodyGills(false) {}

    std::vector<GillBezier> gillBeziers; // ValidateAndRepairData sorts them from head to tail

    bool useGillData() const override;
    void ValidateAndRepairData(FishData& parent) override;
    static void Describe(platform::Fields<BodyGillData>& f);

private:
    std::vector<Bezier> OpenLines() const override;
};

} // namespace Shoalcore
