#include "support/core/MovedClock.h"

#include "core/caches/CachedValue.h"

#include <cmath>

namespace tests {

using kt7::DeviceClock;

MovedClock::MovedClock() {
    constexpr int64_t noonInMarch2026 = 1'772'366'400;
    utcTicks_ = DeviceClock::TicksAt1970 + noonInMarch2026 * DeviceClock::TicksPerSecond;
    DeviceClock::Replace(this);
    kt7::CachedValueBase::InvalidateListed(); // forget the time that the previous test has cached
}

MovedClock::~MovedClock() { DeviceClock::Replace(nullptr); }

void MovedClock::Advance(double seconds) {
    frameTime_ += seconds;
    frameDelta_ = static_cast<float>(seconds);
    utcTicks_ += std::llround(seconds * DeviceClock::TicksPerSecond);
}

void MovedClock::SetOffsetHours(int hours) {
    SetZone([offset = hours * 3600 * DeviceClock::TicksPerSecond](int64_t) { return offset; });
}

} // namespace tests
