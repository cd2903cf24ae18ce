#pragma once

namespace kt7 {

struct ConnectionToGfxParts;

// Shows the game in the fish engine's scene, which must exist.
ConnectionToGfxParts MakeEngineGraphics();

} // namespace kt7
