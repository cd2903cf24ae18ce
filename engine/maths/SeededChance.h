#pragma once

#include "platform/maths/Random.h"
#include "platform/scene/World.h"

namespace Shoalcore {

// Gives the world's shared random generator a seed or a saved state; the destructor restores its former state.
class SeededChance {
public:
    explicit SeededChance(int32_t seed) : former_(Chance().Save()) { Chance().Seed(seed); }
    explicit SeededChance(const platform::Random::State& state) : former_(Chance().Save()) { Chance().Restore(state); }
    SeededChance(const SeededChance&) = delete;
    SeededChance& operator=(const SeededChance&) = delete;
    ~SeededChance() { Chance().Restore(former_); }

    platform::Random::State Reached() const { return Chance().Save(); }

private:
    static platform::Random& Chance() { return platform::World::Now().Chance(); }
    platform::Random::State former_;
};

} // namespace Shoalcore
