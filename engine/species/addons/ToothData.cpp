/*
 * Blends the tooth settings of two parents and describes their fields with the permitted ranges. A
 * factor of 0 stands for parent a and 1 for parent b.
 */
#include "engine/species/addons/ToothData.h"

namespace Shoalcore {

ToothData ToothData::GetMerged(const ToothData& a, const ToothData& b, float factor) {
    // The copy settles what can't be interpolated, the tooth type. It comes from the nearer
    // parent, or from b at exactly 0.5. The numbers are overwritten below.
    ToothData merged = factor < 0.5f ? a : b;
    // For heights of 1 and 3 and a factor of 0.5, the loop over the heights averages the minimum 1
    // with the blend 2 and gets 1.5.
    for (const auto value : {&ToothData::toothRangeStart, &ToothData::toothRangeEnd, &ToothData::toothRootOffsetInOut,
                             &ToothData::toothRootOffsetUpDown, &ToothData::toothMinWidth, &ToothData::toothMaxWidth})
        merged.*value = platform::Lerp(a.*value, b.*value, factor);
    // The heights are closer to those of the parent with the shorter teeth.
    for (const auto height : {&ToothData::toothMinHeight, &ToothData::toothMaxHeight})
        merged.*height = (platform::Min(a.*height, b.*height) + platform::Lerp(a.*height, b.*height, factor)) * 0.5f;
    merged.toothNormalStart = platform::Lerp(a.toothNormalStart, b.toothNormalStart, factor);
    merged.toothNormalEnd = platform::Lerp(a.toothNormalEnd, b.toothNormalEnd, factor);
    // Amounts of 5 and 10 at a factor of 0.25 blend to 6.25, so the hybrid gets 6 teeth.
    merged.toothAmount = platform::RoundToInt(
        platform::Lerp(static_cast<float>(a.toothAmount), static_cast<float>(b.toothAmount), factor));
    return merged;
}

// Shares along the jaw stay within 0 to 1 and sizes can't be negative, while root offsets and
// directions have no limits.
void ToothData::Describe(platform::Fields<ToothData>& f) {
    f("toothType", &ToothData::toothType);
    f("toothRangeStart", &ToothData::toothRangeStart).AtLeast(0).AtMost(1);
    f("toothRangeEnd", &ToothData::toothRangeEnd).AtLeast(0).AtMost(1);
    f("toothRootOffsetInOut", &ToothData::toothRootOffsetInOut);
    f("toothRootOffsetUpDown", &ToothData::toothRootOffsetUpDown);
    f("toothMinHeight", &ToothData::toothMinHeight).AtLeast(0);
    f("toothMaxHeight", &ToothData::toothMaxHeight).AtLeast(0);
    f("toothMinWidth", &ToothData::toothMinWidth).AtLeast(0);
    f("toothMaxWidth", &ToothData::toothMaxWidth).AtLeast(0);
    f("toothNormalStart", &ToothData::toothNormalStart);
    f("toothNormalEnd", &ToothData::toothNormalEnd);
    f("toothAmount", &ToothData::toothAmount).AtLeast(0).AtMost(100);
}

} // namespace Shoalcore
