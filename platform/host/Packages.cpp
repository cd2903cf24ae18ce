#include "platform/host/Packages.h"

#include "platform/drawing/Drawing.h"
#include "platform/particles/ParticleSystem.h"

namespace platform {

void AddPackages(World& world) { // each package adds its line, in this order: drawing, physics, particles, sound, UI
    AddDrawing(world);
    AddParticles(world);
}

} // namespace platform
