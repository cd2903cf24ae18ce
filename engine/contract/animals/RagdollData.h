#pragma once

#include "platform/content/Fields.h"

namespace Shoalcore {

struct RagdollData {
    int boneCount = 6;                               // body segments from the neck to the tip of the tail
    float overallbendAngle = 180;                    // largest sideways bend of the whole body, in degrees
    float zBendLimit = 0;                            // largest bend of a segment up and down, in degrees
    float swimMotionAngle = 15;                      // how far the body swings when swimming, in degrees
    float swimPhaseIncByBodyLengthMultiplier = 0.5f; // body lengths swum per radian of the tail's oscillation

    static RagdollData Lerp(const RagdollData& a, const RagdollData& b, float factor);
    static void Describe(platform::Fields<RagdollData>& f);
};

} // namespace Shoalcore
