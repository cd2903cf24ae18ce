#pragma once

#include "core/dates/DeviceClock.h"
#include "platform/scene/Component.h"

#include <atomic>

namespace kt7 {

// The time of a career that nobody watches: it follows the frame clock, however quickly the frames come, and jumps when
// the player is away. The calendar of the game for as long as it lives.
class CareerClock final : public IDeviceClock {
public:
    CareerClock();
    ~CareerClock() override;

    // Of now. Never backwards.
    void MoveTo(int64_t utcTicks);
    bool CanSkip(double seconds) const; // before the calendar ends
    void Skip(double seconds);
    // Once a frame, before anybody reads it.
    void Follow();

    double FrameTime() const override { return device_.FrameTime(); }
    float FrameDelta() const override { return device_.FrameDelta(); }
    int64_t UtcTicks() const override { return now_; }
    int64_t UtcOffset(int64_t utcTicks) const override { return device_.UtcOffset(utcTicks); }

private:
    const IDeviceClock& device_;
    int64_t start_; // when the frame clock stood at 0
    std::atomic<int64_t> now_;
};

// Moves the clock on, as the first of each frame.
class CareerClockHand final : public platform::Component {
public:
    static constexpr int HookOrder = -400;

    CareerClock* Clock = nullptr;
    void OnFrame() override { Clock->Follow(); }
};

} // namespace kt7
