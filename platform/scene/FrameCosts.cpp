#include "platform/scene/FrameCosts.h"

#include "platform/scene/World.h"

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <utility>

namespace platform {

static double InMilliseconds(std::chrono::steady_clock::duration time) {
    return std::chrono::duration<double, std::milli>(time).count();
}

FrameCosts::FrameCosts() : firstFrame_(World::Now().Time().FrameNumber()) {
    if (present_) throw std::logic_error("frames are measured already");
    present_ = this;
}

FrameCosts::~FrameCosts() { present_ = nullptr; }

int FrameCosts::Frames() const { return World::Now().Time().FrameNumber() - firstFrame_; }

double FrameCosts::Milliseconds() const { return InMilliseconds(Clock::now() - begun_) / std::max(Frames(), 1); }

std::vector<FrameCosts::Share> FrameCosts::SharesOf(const Times& times) const {
    std::vector<Share> shares;
    for (const auto& [worker, time] : times.Worked)
        shares.push_back({std::string(WithoutNamespace(worker)), InMilliseconds(time) / std::max(Frames(), 1)});
    std::ranges::sort(shares, std::greater<>(), &Share::Milliseconds);
    return shares;
}

void FrameCosts::Scope::Begin(Times& times, std::string_view worker) {
    times_ = &times;
    caller_ = times.PassTo(worker);
}

std::string_view FrameCosts::Times::PassTo(std::string_view next) {
    const Clock::time_point now = Clock::now();
    if (!Now.empty()) Worked[Now] += now - Since;
    Since = now;
    return std::exchange(Now, next);
}

} // namespace platform
