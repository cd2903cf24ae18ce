#pragma once

#include "core/dates/DeviceClock.h"
#include "platform/scene/Component.h"

#include <atomic>

namespace kt7 {

// The clock of a career that is played faster than in real time: follows the frame clock, and jumps ahead while the
// player is away. While this object exists, it replaces the DeviceClock.
class CareerClock final : public IDeviceClock {
public:
    CareerClock();
    ~CareerClock() override;

    // Sets the current time. Does nothing if the new time is earlier.
    void MoveTo(int64_t utcTicks);
    bool CanSkip(double seconds) const; // false if the time would exceed the last valid date
    void Skip(double seconds);
    // Updates the time. Must be called in each frame, before anything reads the clock.
    void Follow();

    double FrameTime() const override { return device_.FrameTime(); }
    float FrameDelta() const override { return device_.FrameDelta(); }
    int64_t UtcTicks() const override { return now_; }
    int64_t UtcOffset(int64_t utcTicks) const override { return device_.UtcOffset(utcTicks); }

private:
    const IDeviceClock& device_;
    int64_t start_; // time at which the frame clock was 0
    std::atomic<int64_t> now_;
};

// Updates the clock before the OnFrame of all other components.
class CareerClockHand final : public platform::Component {
public:
    static constexpr int HookOrder = -400;

    CareerClock* Clock = nullptr;
    void OnFrame() override { Clock->Follow(); }
};

} // namespace kt7
