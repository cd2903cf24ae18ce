#pragma once

namespace platform {

class World;

// Joins all packages of the engine layer to a world: for the host, and for tests that need more than scene and content.
void AddPackages(World& world);

} // namespace platform
