#pragma once

#include <cstdint>

namespace kt7 {

// Where the time comes from. Tests put a clock of their own in place of the device's.
class IDeviceClock {
public:
    virtual ~IDeviceClock() = default;

    // Seconds since the start at the beginning of the frame. Main thread.
    virtual double FrameTime() const = 0;
    // Seconds that the frame counts. Main thread.
    virtual float FrameDelta() const = 0;
    // The calendar clock, in ticks of 100 ns since the beginning of year 1. From any thread, like the next.
    virtual int64_t UtcTicks() const = 0;
    // How far local time is ahead at an instant, in ticks.
    virtual int64_t UtcOffset(int64_t utcTicks) const = 0;
};

class DeviceClock {
public:
    static const IDeviceClock& Now();
    // None brings back the device's own.
    static void Replace(const IDeviceClock* clock);

    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksAt1970 = 621'355'968'000'000'000;
};

} // namespace kt7
