#pragma once

namespace platform {

class World;

// Adds cameras, the kinds of file Texture2D, Sprite and Material, and the records of this package to a world.
void AddDrawing(World&);

} // namespace platform
