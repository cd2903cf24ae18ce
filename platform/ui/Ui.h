#pragma once

namespace platform {

class World;

// Adds devices, pointer events, tweens, layout and canvases to a world, with their records.
void AddUi(World& world);

} // namespace platform
