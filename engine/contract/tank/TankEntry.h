#pragma once

#include "platform/scene/Ref.h"

#include <functional>
#include <utility>

namespace Shoalcore {

class IAquarium;

// What a tank was told of, for as long as somebody holds this: then `forget` tells it. The tank may end before.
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
