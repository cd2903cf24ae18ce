#pragma once

#include "platform/maths/Random.h"
#include "platform/scene/World.h"

namespace Shoalcore {

// Seeded work over several frames draws from the shared generator as if nobody else did: while this lives, the
// generator has that seed or saved state; afterwards its former one.
class SeededChance {
public:
    explicit SeededChance(int32_t seed) : former_(Chance().Save()) { Chance().Seed(seed); }
    explicit SeededChance(const platform::Random::State& state) : former_(Chance().Save()) { Chance().Restore(state); }
    SeededChance(const SeededChance&) = delete;
    SeededChance& operator=(const SeededChance&) = delete;
    ~SeededChance() { Chance().Restore(former_); }

    platform::Random::State Reached() const { return Chance().Save(); } // to go on with later

private:
    static platform::Random& Chance() { return platform::World::Now().Chance(); }
    platform::Random::State former_;
};

} // namespace Shoalcore
