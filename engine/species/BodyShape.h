#pragma once

#include <unordered_map>

#include "engine/maths/Bezier.h"
#include "engine/maths/LineSegment.h"

// Small records of a species' body.
namespace Shoalcore {

// How far vertices of the mesh move, by their index. It is only looked up, never walked through.
using VertexDeltas = std::unordered_map<int, platform::Vector3>;

// Fish that swim by wing beats, as rays do.
struct RayParameters {
    float wingFlexibility = 0;
    float swimStartX = 0, wingStartX = 0; // where the swimming part and the wings begin
    Bezier bezierNoWingAnim;              // the outline from above of the part that doesn't flap

    static void Describe(platform::Fields<RayParameters>& f);
};

// What swells when the creature has eaten.
struct BellyData {
    LineSegment lineBellySource;    // seen from the side; what lies below it grows
    platform::Vector2 growSizeXY_Z; // how far, seen from the side and to the sides

    static BellyData GetMerged(const BellyData& a, const BellyData& b, float factor);
    static void Describe(platform::Fields<BellyData>& f);
};

// A cross-section of the body, from the back over the side to the belly: x is the share of the half width in percent,
// y that of the height.
struct FrontBezierData {
    Bezier bezier;
    float position = 0; // where along the body

    static void Describe(platform::Fields<FrontBezierData>& f);
};

} // namespace Shoalcore
