#include "app/programs/career/CareerClock.h"

#include "core/caches/CachedValue.h"
#include "core/dates/DateTime.h"

#include <cmath>

namespace kt7 {
namespace {

int64_t Ticks(double seconds) { return std::llround(seconds * DeviceClock::TicksPerSecond); }

} // namespace

CareerClock::CareerClock() : device_(DeviceClock::Now()), start_(device_.UtcTicks()), now_(start_) {
    DeviceClock::Replace(this);
}
CareerClock::~CareerClock() { DeviceClock::Replace(nullptr); }

void CareerClock::MoveTo(int64_t utcTicks) {
    if (utcTicks <= now_) return;
    start_ += utcTicks - now_;
    now_ = utcTicks;
    CachedValueBase::InvalidateListed();
}

bool CareerClock::CanSkip(double seconds) const {
    return seconds < static_cast<double>(DateTime::MaxTicks - now_) / DeviceClock::TicksPerSecond;
}
void CareerClock::Skip(double seconds) { MoveTo(now_ + Ticks(seconds)); }
void CareerClock::Follow() { now_ = start_ + Ticks(FrameTime()); }

} // namespace kt7
