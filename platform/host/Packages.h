#pragma once

namespace platform {

class World;

// Adds all parts of platform/ to a world: drawing, physics, particles, sound, UI and views. Tests that need only scene
// and content leave it out.
void AddPackages(World& world);

} // namespace platform
