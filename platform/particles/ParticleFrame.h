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

private:
    void Step(float seconds);

    std::vector<Ref<ParticleSystem>> systems_; // those that are on
};

} // namespace platform
