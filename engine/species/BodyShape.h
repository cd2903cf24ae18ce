#pragma once

#include <unordered_map>

#include "engine/maths/Bezier.h"
#include "engine/maths/LineSegment.h"

namespace Shoalcore {

// Offsets of mesh vertices, by vertex index. Only loop over them where the order doesn't matter: that of a hash table
// differs between platforms.
using VertexDeltas = std::unordered_map<int, platform::Vector3>;

// The wings of a fish that swims like a ray.
struct RayParameters {
    float wingFlexibility = 0;
    float swimStartX = 0, wingStartX = 0; // x at which the swimming movement and the wings begin
    Bezier bezierNoWingAnim;              // in the top view, the outline of the part that doesn't flap

    static void Describe(platform::Fields<RayParameters>& f);
};

// The part of the body that swells when the creature has eaten.
struct BellyData {
    LineSegment lineBellySource;    // in the side view; the body swells below this line
    platform::Vector2 growSizeXY_Z; // how far the full belly reaches from this line: x in the side view, y sideways

    static BellyData GetMerged(const BellyData& a, const BellyData& b, float factor);
    static void Describe(platform::Fields<BellyData>& f);
};

// A cross-section through one half of the body, from the back along the side to the belly. x is in percent of the half
// width, y in percent of the height.
struct FrontBezierData {
    Bezier bezier;
    float position = 0; // x along the body, 0 to 100

    static void Describe(platform::Fields<FrontBezierData>& f);
};

} // namespace Shoalcore
