#pragma once

namespace Shoalcore {

// The first fish would keep the game's window while the device gets to know how they are painted. Called frame by frame
// before they come, until it returns true.
bool RehearseFishPainting();

} // namespace Shoalcore
