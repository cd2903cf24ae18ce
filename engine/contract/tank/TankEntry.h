#pragma once

#include "platform/scene/Ref.h"

#include <functional>
#include <utility>

namespace Shoalcore {

class IAquarium;

// Something that was added to a tank. The destructor calls `forget` to remove it, unless the tank has been destroyed
// before.
class TankEntry {
public:
    TankEntry() = default;
    TankEntry(platform::Ref<IAquarium> tank, std::function<void(IAquarium&)> forget)
        : tank_(std::move(tank)), forget_(std::move(forget)) {}
    TankEntry(TankEntry&& other) noexcept { Swap(other); }
    TankEntry& operator=(TankEntry other) noexcept {
        Swap(other);
        return *this;
    }
    ~TankEntry() {
        if (tank_) forget_(*tank_);
    }

private:
    void Swap(TankEntry& other) noexcept {
        std::swap(tank_, other.tank_);
        std::swap(forget_, other.forget_);
    }

    platform::Ref<IAquarium> tank_;
    std::function<void(IAquarium&)> forget_;
};

} // namespace Shoalcore
