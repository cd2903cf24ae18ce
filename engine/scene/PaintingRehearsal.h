#pragma once

namespace Shoalcore {

// Lets the graphics driver compile the shaders that paint fish; otherwise the game would freeze when the first fish
// appears. Does only a part of it in each call: call it once a frame until it returns true.
bool RehearseFishPainting();

} // namespace Shoalcore
