/*
 * Mixes the body and swimming values of two fish into a new record, and lists the fields with
 * their names and limits for the content system.
 */
#include "engine/contract/animals/RagdollData.h"

namespace Shoalcore {

// The factor is clamped to 0 to 1, so mixing two records that keep the limits in Describe gives
// one that keeps them too.
RagdollData RagdollData::Lerp(const RagdollData& a, const RagdollData& b, float factor) {
    const float t = platform::Clamp01(factor);
    const auto between = [t](float from, float to) { return platform::LerpUnclamped(from, to, t); };
    RagdollData merged;
    // Mixed as a float, then rounded: 6 and 10 segments with factor 0.2 give 6.8, so 7.
    merged.boneCount = platform::RoundToInt(between(static_cast<float>(a.boneCount), static_cast<float>(b.boneCount)));
    merged.overallbendAngle = between(a.overallbendAngle, b.overallbendAngle);
    merged.zBendLimit = between(a.zBendLimit, b.zBendLimit);
    merged.swimMotionAngle = between(a.swimMotionAngle, b.swimMotionAngle);
    merged.swimPhaseIncByBodyLengthMultiplier =
        between(a.swimPhaseIncByBodyLengthMultiplier, b.swimPhaseIncByBodyLengthMultiplier);
    return merged;
}

void RagdollData::Describe(platform::Fields<RagdollData>& f) {
    f("boneCount", &RagdollData::boneCount).AtLeast(2).AtMost(30);
    f("overallbendAngle", &RagdollData::overallbendAngle).AtLeast(0);
    f("zBendLimit", &RagdollData::zBendLimit).AtLeast(0);
    f("swimMotionAngle", &RagdollData::swimMotionAngle);
    f("swimPhaseIncByBodyLengthMultiplier", &RagdollData::swimPhaseIncByBodyLengthMultiplier);
}

} // namespace Shoalcore
