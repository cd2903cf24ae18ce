#include "core/dates/DateTimeHelper.h"

#include "core/helpers/RoundingHelper.h"

#include <algorithm>

namespace kt7::DateTimeHelper {

Components GetComponents(float secondsIn, RoundingOptions roundingOption) {
    const int32_t total = RoundingHelper::RoundToInt(secondsIn, roundingOption);
    if (total < 0) return {.Seconds = total};
    return {.Seconds = total % SecondsPerMinute,
            .Minutes = total / SecondsPerMinute % 60,
            .Hours = total / SecondsPerHour % 24,
            .Days = total / SecondsPerDay};
}

Components GetIndividualComponents(float secondsIn, RoundingOptions roundingOption) {
    const int32_t total = RoundingHelper::RoundToInt(secondsIn, roundingOption);
    const int32_t positive = std::max(total, 0);
    return {.Seconds = total,
            .Minutes = positive / SecondsPerMinute,
            .Hours = positive / SecondsPerHour,
            .Days = positive / SecondsPerDay};
}

Components GetComponentsLargestOnlyRoundedForDisplay(float secondsIn, RoundingOptions roundingOption) {
    const int32_t total = RoundingHelper::RoundToInt(secondsIn, roundingOption);
    const auto in = [total](float unit) {
        return RoundingHelper::RoundToInt(static_cast<float>(total) / unit, RoundingOptions::RoundArithmetic);
    };
    if (total >= SecondsPerDay) return {.Days = in(SecondsPerDayF)};
    if (total >= SecondsPerHour) return {.Hours = in(SecondsPerHourF)};
    if (total >= SecondsPerMinute) return {.Minutes = in(SecondsPerMinuteF)};
    return {.Seconds = total};
}

} // namespace kt7::DateTimeHelper
