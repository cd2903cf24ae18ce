/*
 * Turns a number of seconds into text, either as a number with its unit or as a clock-like phrase
 * with two-digit parts. The methods clamp negative input, let DateTimeHelper split it with
 * rounding up, and then choose the units to show. Number and unit are joined in NumberWithUnit,
 * while OfNothing decides what a zero duration looks like. The variants for the largest component
 * pass control down from hours to minutes to seconds.
 */
#include "core/dates/DateTimeHelper.h"
#include "core/texts/StringHelper.h"
#include "game/texts/LidManager.h"

#include <fmt/core.h>

#include <algorithm>

// Texts for durations
namespace kt7 {

using Text = ILidManager::Text;
using DateTimeHelper::Components;

namespace {

constexpr auto RoundUp = RoundingOptions::RoundUp;

// NaN becomes 0 too, because its comparison with 0 is false.
float NotNegative(float seconds) { return seconds > 0 ? seconds : 0; }

std::string TwoDigits(int number) { return fmt::format("{:02}", number); }

} // namespace

// The text behind the number comes before the unit and remains even without a unit: 3 days with a
// trailing plus start with "3+", and with TimeUnitOptions::None that is the whole text.
std::string LidManager::NumberWithUnit(int number, std::string_view longLid, std::string_view shortLid,
                                       TimeUnitOptions timeUnitOption, std::string_view behindNumber) {
    std::string text = GetIntAsString(number).append(behindNumber);
    if (timeUnitOption == TimeUnitOptions::None) return text;
    // The non-breaking space keeps number and unit on one line. The number is also a parameter of
    // the unit's phrase, so the phrase can depend on it, as a plural does.
    return text.append(StringHelper::WhitespaceNonBreakable)
        .append(Read(timeUnitOption == TimeUnitOptions::Long ? longLid : shortLid,
                     {GetIntegerAsFormattingParameter(number)}));
}

std::string LidManager::GetDays(int days, TimeUnitOptions timeUnitOption, bool trailingPlus) {
    return NumberWithUnit(days, "general.unit.days.long", "general.unit.days.short", timeUnitOption,
                          trailingPlus ? "+" : "");
}
std::string LidManager::GetHours(int hours, TimeUnitOptions timeUnitOption) {
    return NumberWithUnit(hours, "general.unit.hours.long", "general.unit.hours.short", timeUnitOption);
}
std::string LidManager::GetMinutes(int minutes, TimeUnitOptions timeUnitOption) {
    return NumberWithUnit(minutes, "general.unit.minutes.long", "general.unit.minutes.short", timeUnitOption);
}
std::string LidManager::GetSeconds(int seconds, TimeUnitOptions timeUnitOption) {
    return NumberWithUnit(seconds, "general.unit.seconds.long", "general.unit.seconds.short", timeUnitOption);
}

// Called for durations of zero. Keep has no case of its own and lands in the default, which writes
// 0 seconds in the requested unit style.
std::string LidManager::OfNothing(TimeUnitOptions timeUnitOption, ZeroOptions zeroOption) {
    switch (zeroOption) {
    case ZeroOptions::ReplaceByNow: return Now()->Value();
    case ZeroOptions::ReplaceByEmpty: return {};
    case ZeroOptions::ReplaceByEnded: return Ended()->Value();
    default: return GetSeconds(0, timeUnitOption);
    }
}

// Returns the four parts separately and leaves none out, so parts of zero are formatted like the
// others.
DurationTexts LidManager::GetAllComponentFromSeconds(float seconds, TimeUnitOptions timeUnitOption) {
    const Components parts = DateTimeHelper::GetComponents(NotNegative(seconds), RoundUp);
    return {GetDays(parts.Days, timeUnitOption), GetHours(parts.Hours, timeUnitOption),
            GetMinutes(parts.Minutes, timeUnitOption), GetSeconds(parts.Seconds, timeUnitOption)};
}

std::string LidManager::GetAllComponentsFromSeconds(float seconds, TimeUnitOptions timeUnitOptionDaysOnly,
                                                    ZeroOptions zeroOption, Text* largestUnit) {
    const Components parts = DateTimeHelper::GetComponents(NotNegative(seconds), RoundUp);
    // The caller may pass null if it doesn't need the unit. Each path below calls this before it
    // returns, so a given largestUnit is always set.
    const auto showUnit = [&](const Text& unit) {
        if (largestUnit) *largestUnit = unit;
    };
    // With Keep, a zero duration goes on to the clock form below and reports minutes as its unit.
    if (parts == Components() && zeroOption != ZeroOptions::Keep) {
        showUnit(DirectString::Empty());
        return OfNothing(timeUnitOptionDaysOnly, zeroOption);
    }
    // From two days on, only the days are shown and the smaller parts are dropped.
    if (parts.Days >= 2) {
        showUnit(GetDaysUnit(true));
        return GetDays(parts.Days, timeUnitOptionDaysOnly);
    }
    // A single day is shown in hours, so that the remainder isn't lost: 90,000 seconds are one day
    // and one hour, which gives 25 hours.
    if (parts.Days == 1) {
        showUnit(GetHoursUnit(true));
        return GetHoursFromSeconds(seconds, timeUnitOptionDaysOnly);
    }
    showUnit(parts.Hours >= 1 ? GetHoursUnit(true) : GetMinutesUnit(true));
    // Both phrases get the same three parameters, so minutes have index 1 and seconds index 2 in
    // either of them, and the hours are simply "00" for the shorter one. The unit option has no
    // influence here.
    return Read(parts.Hours >= 1 ? "general.time.hoursminutesseconds" : "general.time.minutesseconds",
                {GetStringAsFormattingParameter(TwoDigits(parts.Hours)),
                 GetStringAsFormattingParameter(TwoDigits(parts.Minutes)),
                 GetStringAsFormattingParameter(TwoDigits(parts.Seconds))});
}

std::string LidManager::GetHoursFromSeconds(float seconds, TimeUnitOptions timeUnitOption) {
    return GetHours(DateTimeHelper::GetIndividualComponents(NotNegative(seconds), RoundUp).Hours, timeUnitOption);
}
std::string LidManager::GetMinutesFromSeconds(float seconds, TimeUnitOptions timeUnitOption) {
    return GetMinutes(DateTimeHelper::GetIndividualComponents(NotNegative(seconds), RoundUp).Minutes, timeUnitOption);
}

std::string LidManager::GetLargestComponentFromSeconds(float seconds, TimeUnitOptions timeUnitOption,
                                                       ZeroOptions zeroOption) {
    // Tested from the largest unit down, so the first part of at least 1 decides. If no part
    // reaches 1, the zero option applies.
    const Components largest = DateTimeHelper::GetComponentsLargestOnlyRoundedForDisplay(NotNegative(seconds), RoundUp);
    if (largest.Days >= 1) return GetDays(largest.Days, timeUnitOption);
    if (largest.Hours >= 1) return GetHours(largest.Hours, timeUnitOption);
    if (largest.Minutes >= 1) return GetMinutes(largest.Minutes, timeUnitOption);
    return largest.Seconds >= 1 ? GetSeconds(largest.Seconds, timeUnitOption) : OfNothing(timeUnitOption, zeroOption);
}

std::string LidManager::GetLargestComponentFromSecondsAtMostHours(float seconds, TimeUnitOptions timeUnitOption,
                                                                  ZeroOptions zeroOption) {
    // Days are never shown: longer durations come out as a larger number of hours. Below one hour,
    // the method for minutes takes over with the original seconds.
    const int hours = DateTimeHelper::GetIndividualComponents(NotNegative(seconds), RoundUp).Hours;
    return hours >= 1 ? GetHours(hours, timeUnitOption)
                      : GetLargestComponentFromSecondsAtMostMinutes(seconds, timeUnitOption, zeroOption);
}

std::string LidManager::GetLargestComponentFromSecondsAtMostMinutes(float seconds, TimeUnitOptions timeUnitOption,
                                                                    ZeroOptions zeroOption) {
    // These are totals per unit, not parts that add up, so a duration of 7,200 seconds that
    // reaches this method directly becomes 120 minutes.
    const Components totals = DateTimeHelper::GetIndividualComponents(NotNegative(seconds), RoundUp);
    if (totals.Minutes >= 1) return GetMinutes(totals.Minutes, timeUnitOption);
    return totals.Seconds >= 1 ? GetSeconds(totals.Seconds, timeUnitOption) : OfNothing(timeUnitOption, zeroOption);
}

Text LidManager::GetMinutesAndSecondsFromSeconds(float seconds) {
    const Components parts = DateTimeHelper::GetComponents(NotNegative(seconds), RoundUp);
    // The phrase below has no place for hours, so longer durations use the general method: 3,725
    // seconds are 1 hour, 2 minutes and 5 seconds and go there, while 125 seconds give "02" and
    // "05". Keep has no effect on this path, as the duration isn't zero.
    if (parts.Hours >= 1 || parts.Days >= 1)
        return AsDirectString(GetAllComponentsFromSeconds(seconds, TimeUnitOptions::Long, ZeroOptions::Keep));
    return GetLocalizedString("general.minutesandseconds", {GetStringAsFormattingParameter(TwoDigits(parts.Minutes)),
                                                            GetStringAsFormattingParameter(TwoDigits(parts.Seconds))});
}

} // namespace kt7
