#pragma once

namespace platform {

class World;

// Lets a world draw its cameras in each frame, and Content load pictures, materials and components for drawing.
void AddDrawing(World&);

} // namespace platform
