#pragma once

namespace platform {

class World;

// Adds drawing, physics, particles, sound, UI and views to a world.
void AddPackages(World& world);

} // namespace platform
