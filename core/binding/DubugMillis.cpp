#include "core/binding/DubugMillis.h"

#include "core/dates/DeviceClock.h"

namespace kt7 {

DubugMillis DubugMillis::Create() {
    DubugMillis watch;
    watch.Start();
    return watch;
}

void DubugMillis::Start() { startVal_ = DeviceClock::Now().UtcTicks(); }

double DubugMillis::End(std::string_view /*logMessage*/) const {
    return static_cast<double>(DeviceClock::Now().UtcTicks() - startVal_) / 10'000;
}

} // namespace kt7
