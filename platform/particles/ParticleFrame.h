#pragma once

#include "platform/scene/Ref.h"

#include <vector>

namespace platform {

class ParticleSystem;
class World;

// Moves the particles of a world, before the cameras draw.
class ParticleFrame {
public:
    explicit ParticleFrame(World& world);

    void Keep(ParticleSystem& system, bool on);
    // Another one for each system, the same in each world.
    int NextSeed() { return ++lastSeed_; }

private:
    void Step(float seconds);

    std::vector<Ref<ParticleSystem>> systems_; // those that are on
    int lastSeed_ = 0;
};

} // namespace platform
