#include "core/dates/DeviceClock.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace kt7 {
namespace {

class SystemClock final : public IDeviceClock {
public:
    double FrameTime() const override {
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count();
    }
    float FrameDelta() const override { return 1.0f / 60; }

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

private:
    const std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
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
