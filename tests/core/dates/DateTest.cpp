#include "core/caches/CachedValue.h"
#include "core/dates/DateTimeHelper.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/dates/DeviceClock.h"
#include "core/results/Failures.h"
#include "support/core/MovedClock.h"
#include "support/core/StandInLocalisation.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

constexpr int64_t hour = 3600 * DeviceClock::TicksPerSecond;
constexpr int64_t utcBit = int64_t(1) << 62;

TEST(DateTime, BinaryFormOfAllKinds) {
    tests::MovedClock clock;
    clock.SetOffsetHours(2);
    const DateTime plain(2024, 2, 29, 13, 5, 9), utc(plain.Ticks(), DateTimeKinds::Utc),
        local(plain.Ticks(), DateTimeKinds::Local);
    EXPECT_EQ(plain.ToBinary(), 638'448'087'090'000'000);
    EXPECT_EQ(utc.ToBinary(), plain.Ticks() + utcBit);
    EXPECT_EQ(static_cast<uint64_t>(local.ToBinary()), static_cast<uint64_t>(plain.Ticks() - 2 * hour) | uint64_t(1)
                                                                                                             << 63);
    for (const DateTime& date : {plain, utc, local}) {
        EXPECT_EQ(DateTime::FromBinary(date.ToBinary()), date);
        EXPECT_EQ(DateTime::FromBinary(date.ToBinary()).Kind(), date.Kind());
    }
    // A saved local time means the same moment when it is loaded in another time zone.
    const int64_t saved = local.ToBinary();
    clock.SetOffsetHours(-5);
    EXPECT_EQ(DateTime::FromBinary(saved).Ticks(), plain.Ticks() - 7 * hour);
    // In UTC, this local time would be before year 1.
    clock.SetOffsetHours(3);
    const DateTime first(hour, DateTimeKinds::Local);
    EXPECT_EQ(DateTime::FromBinary(first.ToBinary()), first);
    EXPECT_THROW(DateTime::FromBinary(DateTime::MaxTicks + 1), ArgumentException);
    EXPECT_THROW(DateTime::FromBinary((DateTime::MaxTicks + 1) | utcBit), ArgumentException);
}

TEST(DateTime, LocalTimeAcrossTheChangeOfTheClock) {
    tests::MovedClock clock;
    // Summer time lasts from 2026-03-29 01:00 to 2026-10-25 01:00 UTC.
    const int64_t begin = DateTime(2026, 3, 29, 1).Ticks(), end = DateTime(2026, 10, 25, 1).Ticks();
    clock.SetZone([=](int64_t utc) { return utc >= begin && utc < end ? 2 * hour : hour; });
    const auto toUtc = [](int month, int day, int hour, int minute) {
        return DateTime(2026, month, day, hour, minute, 0, DateTimeKinds::Local).AsUtc();
    };
    EXPECT_EQ(toUtc(3, 29, 1, 59), DateTime(2026, 3, 29, 0, 59));
    EXPECT_EQ(toUtc(3, 29, 3, 0), DateTime(2026, 3, 29, 1, 0));
    EXPECT_EQ(toUtc(7, 1, 12, 0), DateTime(2026, 7, 1, 10, 0));
    EXPECT_EQ(toUtc(10, 25, 1, 59), DateTime(2026, 10, 24, 23, 59));
    EXPECT_EQ(toUtc(10, 25, 2, 30), DateTime(2026, 10, 25, 1, 30)); // this time occurs twice: the later one is meant
    EXPECT_EQ(toUtc(10, 25, 3, 0), DateTime(2026, 10, 25, 2, 0));
    EXPECT_EQ(DateTime(2026, 7, 1, 10).AsLocal(), DateTime(2026, 7, 1, 12));
}

TEST(DateTimeReplacement, ReadsTheClockOncePerFrame) {
    tests::MovedClock clock;
    using Date = DateTimeReplacement;
    const auto frame = [&](double seconds) {
        clock.Advance(seconds);
        CachedValueBase::InvalidateListed();
    };
    frame(1);
    const Date first = Date::UTCNowCachedCanBeCheated();
    clock.readings = 0;
    clock.SetUtcTicks(clock.UtcTicks() + hour);
    EXPECT_EQ(Date::UTCNowCachedCanBeCheated(), first);
    EXPECT_EQ(clock.readings, 1); // only the test's own call of UtcTicks
    clock.SetUtcTicks(first.DateTime().Ticks());
    frame(1);
    frame(1.5);
    EXPECT_EQ((Date::UTCNowCachedCanBeCheated() - first).TotalSeconds(), 2.5);
    EXPECT_DOUBLE_EQ(Date::DeltaTime(), 2.5);
    clock.SetOffsetHours(1);
    EXPECT_EQ((Date::LocalNowCachedCanBeCheated() - Date::UTCNowCachedCanBeCheated()).Ticks, hour);
    EXPECT_DOUBLE_EQ(Date::DeltaTime(), 2.5);
}

TEST(DateTimeReplacement, ShortTextsFollowTheLanguageOfTheGame) {
    tests::MovedClock clock;
    clock.SetOffsetHours(1);
    const DateTimeReplacement date(DateTime(2026, 4, 5, 23, 7, 0, DateTimeKinds::Utc));
    EXPECT_EQ(date.ToShortDateTimeString(nullptr), "4/6/2026, 12:07 AM");
    const tests::StandInLocalisation german(SupportedLanguages::German), korean(SupportedLanguages::Korean);
    EXPECT_EQ(date.ToShortDateTimeString(&german), "06.04.2026, 00:07");
    EXPECT_EQ(date.ToShortDateTimeString(&korean), "2026-04-06, 오전 12:07");
    EXPECT_EQ(date.ToShortDateString(&german), "06.04.2026");
}

TEST(DateTimeHelper, SplitsDurations) {
    using namespace DateTimeHelper;
    using enum RoundingOptions;
    EXPECT_EQ(GetComponents(3725.4f, RoundDown), (Components{5, 2, 1, 0}));
    EXPECT_EQ(GetComponents(3725.4f, RoundUp), (Components{6, 2, 1, 0}));
    EXPECT_EQ(GetComponents(-5, RoundUp), (Components{-5}));
    EXPECT_EQ(GetIndividualComponents(3725, RoundDown), (Components{3725, 62, 1, 0}));
    EXPECT_EQ(GetIndividualComponents(-90, RoundDown), (Components{-90}));
    const std::pair<float, Components> largest[] = {
        {59, {59}},          {60, {0, 1}},          {90, {0, 2}},           {150, {0, 2}}, {5400, {0, 0, 2}},
        {86399, {0, 0, 24}}, {86400, {0, 0, 0, 1}}, {129600, {0, 0, 0, 2}}, {-70, {-70}}};
    for (const auto& [seconds, components] : largest)
        EXPECT_EQ(GetComponentsLargestOnlyRoundedForDisplay(seconds, RoundArithmetic), components) << seconds;
}

} // namespace
} // namespace kt7
