#pragma once

#include "core/dates/DeviceClock.h"

#include <atomic>
#include <functional>

namespace tests {

// The clock of the game while it lives; it stands until the test moves it.
class MovedClock final : public kt7::IDeviceClock {
public:
    MovedClock();
    ~MovedClock() override;

    // The next frame, so many seconds later on all clocks.
    void Advance(double seconds);
    // The player sets the device's date.
    void SetUtcTicks(int64_t ticks) { utcTicks_ = ticks; }
    // How far local time is ahead, for zones with rules of their own.
    void SetZone(std::function<int64_t(int64_t utcTicks)> offset) { offset_ = std::move(offset); }
    void SetOffsetHours(int hours);

    double FrameTime() const override { return frameTime_; }
    float FrameDelta() const override { return frameDelta_; }
    int64_t UtcTicks() const override {
        ++readings;
        return utcTicks_;
    }
    int64_t UtcOffset(int64_t utcTicks) const override { return offset_ ? offset_(utcTicks) : 0; }

    mutable std::atomic<int> readings = 0; // of the calendar clock

private:
    double frameTime_ = 0;
    float frameDelta_ = 1.0f / 60;
    std::atomic<int64_t> utcTicks_; // workers log with the time
    std::function<int64_t(int64_t)> offset_;
};

} // namespace tests
