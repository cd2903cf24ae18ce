#pragma once

#include <compare>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace kt7 {

struct CultureInfo;

enum class DateTimeKinds : uint8_t { Unspecified, Utc, Local };

// A length of time.
struct TimeSpan {
    int64_t Ticks = 0; // of 100 ns
    double TotalSeconds() const { return static_cast<double>(Ticks) * 1e-7; }
    auto operator<=>(const TimeSpan&) const = default;
};

// A date with its time: ticks of 100 ns since the beginning of year 1, up to the end of year 9999. The default one
// means "never". Comparisons and differences ignore the kind, which matters to conversions and in saves only.
class DateTime {
public:
    static constexpr int64_t MaxTicks = 3'155'378'975'999'999'999;

    constexpr DateTime() = default;
    // Throws ArgumentException for ticks out of range.
    explicit DateTime(int64_t ticks, DateTimeKinds kind = DateTimeKinds::Unspecified);
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateTimeKinds kind = DateTimeKinds::Unspecified);

    int64_t Ticks() const { return ticks_; }
    DateTimeKinds Kind() const { return kind_; }
    bool IsNever() const { return ticks_ == 0; }

    // An unspecified one counts as UTC here, as local there.
    DateTime AsLocal() const;
    DateTime AsUtc() const; // nothing needs it so far

    // The form of all saved dates: ticks in bits 0 to 61, the kind in the two above; local time travels as UTC.
    int64_t ToBinary() const;
    static DateTime FromBinary(int64_t binary);

    // Whole days since the beginning of year 1.
    int DayNumber() const;
    std::string Format(std::string_view pattern, const CultureInfo& culture) const;

    friend TimeSpan operator-(const DateTime& a, const DateTime& b) { return {a.ticks_ - b.ticks_}; }
    // Stays within the range.
    DateTime AddSeconds(double seconds) const;
    friend bool operator==(const DateTime& a, const DateTime& b) { return a.ticks_ == b.ticks_; }
    friend std::strong_ordering operator<=>(const DateTime& a, const DateTime& b) { return a.ticks_ <=> b.ticks_; }
    std::size_t HashCode() const { return static_cast<std::size_t>(ticks_); }

private:
    int64_t ticks_ = 0;
    DateTimeKinds kind_ = DateTimeKinds::Unspecified;
};

} // namespace kt7
