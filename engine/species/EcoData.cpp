/*
 * Blends the living conditions of two species and lists their stored fields. Numbers are
 * interpolated, water ranges follow the rules in EcoRange::GetMerged, and whatever can't be
 * blended comes from the nearer parent.
 */
#include "engine/species/EcoData.h"

namespace Shoalcore {

EcoRange EcoRange::GetMerged(const EcoRange& a, const EcoRange& b, float mergeFactor) {
    if (a.used && b.used) {
        if (mergeFactor < 0.25f) return a;
        if (mergeFactor > 0.75f) return b;
        // Between 0.25 and 0.75 the result covers both parents: 6 to 7 and 7.5 to 8 give 6 to 8.
        return {true, platform::Min(a.min, b.min), platform::Max(a.max, b.max)};
    }
    // With one range in use, it only counts on its own parent's side of 0.5. At exactly 0.5 it is
    // unused, though its limits are still copied.
    if (a.used) return {mergeFactor < 0.5f, a.min, a.max};
    if (b.used) return {mergeFactor > 0.5f, b.min, b.max};
    return {};
}

EcoData EcoData::GetMerged(const EcoData& a, const EcoData& b, float mergeFactor) {
    const auto between = [&](auto from, auto to) {
        return platform::Lerp(static_cast<float>(from), static_cast<float>(to), mergeFactor);
    };
    // This copy settles the enums and eatsSmallerFish, with `a` winning at exactly 0.5; the lines
    // below replace the rest.
    EcoData merged = mergeFactor > 0.5f ? b : a;
    for (const auto range :
         {&EcoData::phRange, &EcoData::tempCelsiusRange, &EcoData::densityRange, &EcoData::generalHardnessRange,
          &EcoData::carbonateHardnessRange, &EcoData::nitratePpmRange})
        merged.*range = EcoRange::GetMerged(a.*range, b.*range, mergeFactor);
    // Group sizes 2 and 6 at 0.3 give 3.2, rounded to 3.
    merged.minGroupSize = platform::RoundToInt(between(a.minGroupSize, b.minGroupSize));
    merged.maxAge = platform::RoundToInt(between(a.maxAge, b.maxAge));
    merged.algaeConsumeAmount = between(a.algaeConsumeAmount, b.algaeConsumeAmount);
    return merged;
}

void EcoRange::Describe(platform::Fields<EcoRange>& f) {
    f("used", &EcoRange::used);
    f("min", &EcoRange::min);
    f("max", &EcoRange::max);
}

void EcoData::Describe(platform::Fields<EcoData>& f) {
    f("phRange", &EcoData::phRange);
    f("tempCelsiusRange", &EcoData::tempCelsiusRange);
    f("densityRange", &EcoData::densityRange);
    f("generalHardnessRange", &EcoData::generalHardnessRange);
    f("carbonateHardnessRange", &EcoData::carbonateHardnessRange);
    f("nitratePpmRange", &EcoData::nitratePpmRange);
    f("minGroupSize", &EcoData::minGroupSize).AtLeast(1);
    f("habitatType", &EcoData::habitatType);
    f("foodType", &EcoData::foodType);
    f("behaviourType", &EcoData::behaviourType);
    f("careLevel", &EcoData::careLevel);
    f("algaeConsumeAmount", &EcoData::algaeConsumeAmount).AtLeast(0).AtMost(1);
    f("maxAge", &EcoData::maxAge).AtLeast(0);
    f("eatsSmallerFish", &EcoData::eatsSmallerFish);
}

} // namespace Shoalcore
