#pragma once

#include "core/dates/DeviceClock.h"

#include <atomic>
#include <functional>

namespace tests {

// Replaces the device's clock while it exists. Time stands still until the test moves it.
class MovedClock final : public kt7::IDeviceClock {
public:
    MovedClock();
    ~MovedClock() override;

    // Begins the next frame: moves the frame time and the calendar by `seconds`.
    void Advance(double seconds);
    // Sets the calendar, as if the player had changed the device's date. The frame time stays.
    void SetUtcTicks(int64_t ticks) { utcTicks_ = ticks; }
    // Sets by how many ticks local time is ahead of UTC, as a function of UTC; for time zones with daylight saving
    // time.
    void SetZone(std::function<int64_t(int64_t utcTicks)> offset) { offset_ = std::move(offset); }
    void SetOffsetHours(int hours);

    double FrameTime() const override { return frameTime_; }
    float FrameDelta() const override { return frameDelta_; }
    int64_t UtcTicks() const override {
        ++readings;
        return utcTicks_;
    }
    int64_t UtcOffset(int64_t utcTicks) const override { return offset_ ? offset_(utcTicks) : 0; }

    mutable std::atomic<int> readings = 0; // how often the calendar was read

private:
    double frameTime_ = 0;
    float frameDelta_ = 1.0f / 60;
    std::atomic<int64_t> utcTicks_; // atomic, as worker threads read it for log lines
    std::function<int64_t(int64_t)> offset_;
};

} // namespace tests
