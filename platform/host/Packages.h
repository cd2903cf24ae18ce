#pragma once

namespace platform {

class World;

// Adds all parts of platform/ to a world: drawing, physics, particles, sound, UI and views.
void AddPackages(World& world);

} // namespace platform
