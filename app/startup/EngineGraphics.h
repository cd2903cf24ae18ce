#pragma once

namespace kt7 {

struct ConnectionToGfxParts;

// Creates the parts that show the game in the fish engine's scene.
ConnectionToGfxParts MakeEngineGraphics();

} // namespace kt7
