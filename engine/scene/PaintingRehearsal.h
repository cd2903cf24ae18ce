#pragma once

namespace Shoalcore {

// Lets the graphics driver compile the shaders that paint fish; otherwise the game would freeze when the first fish
// appears. Call it once a frame until it returns true.
bool RehearseFishPainting();

} // namespace Shoalcore
