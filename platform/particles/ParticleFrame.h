#pragma once

#include "platform/scene/Ref.h"

#include <vector>

namespace platform {

class ParticleSystem;
class World;

// Updates the enabled particle systems of a world, before the cameras draw.
class ParticleFrame {
public:
    explicit ParticleFrame(World& world);

    void Keep(ParticleSystem& system, bool on);
    // Returns 1, 2, 3 …: a seed for each system, so that it behaves the same in each run.
    int NextSeed() { return ++lastSeed_; }

private:
    void Step(float seconds);

    std::vector<Ref<ParticleSystem>> systems_; // those that are on
    int lastSeed_ = 0;
};

} // namespace platform
