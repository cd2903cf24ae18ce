#pragma once

#include "platform/content/Fields.h"

namespace Shoalcore {

// How the body of a species moves.
struct RagdollData {
    int boneCount = 6;                               // body segments from the neck to the tail's tip, at least 2
    float overallbendAngle = 180;                    // how far they bend sideways all together, in degrees
    float zBendLimit = 0;                            // how far each bends up and down
    float swimMotionAngle = 15;                      // swing of a swimming tail
    float swimPhaseIncByBodyLengthMultiplier = 0.5f; // body lengths on the way per radian of the swing

    static RagdollData Lerp(const RagdollData& a, const RagdollData& b, float factor);
    static void Describe(platform::Fields<RagdollData>& f);
};

} // namespace Shoalcore
