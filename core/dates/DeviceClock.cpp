#include "core/dates/DeviceClock.h"

#include "platform/scene/World.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace kt7 {
namespace {

using platform::World;

class SystemClock final : public IDeviceClock {
public:
    double FrameTime() const override { return World::Exists() ? World::Now().Time().Seconds() : 0; }
    float FrameDelta() const override { return World::Exists() ? World::Now().Time().FrameSeconds() : 0; }

    int64_t UtcTicks() const override {
        const auto now = std::chrono::system_clock::now().time_since_epoch();
        return DeviceClock::TicksAt1970 + std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100;
    }

    int64_t UtcOffset(int64_t utcTicks) const override {
        const int64_t since1970 = utcTicks - DeviceClock::TicksAt1970;
        int64_t second = since1970 / DeviceClock::TicksPerSecond;
        if (since1970 % DeviceClock::TicksPerSecond < 0) --second;
        const std::time_t time = second;
        std::tm local{};
        return localtime_r(&time, &local) ? local.tm_gmtoff * DeviceClock::TicksPerSecond : 0;
    }
};

std::atomic<const IDeviceClock*> replacement = nullptr;

} // namespace

const IDeviceClock& DeviceClock::Now() {
    static const SystemClock system;
    const IDeviceClock* clock = replacement;
    return clock ? *clock : system;
}

void DeviceClock::Replace(const IDeviceClock* clock) { replacement = clock; }

} // namespace kt7
