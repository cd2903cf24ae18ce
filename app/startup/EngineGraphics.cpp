/*
 * Makes three new parts on each call and hands their ownership to the caller in one
 * ConnectionToGfxParts.
 */
#include "app/startup/EngineGraphics.h"

#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/bridge/ShownScene.h"
#include "gfx/items/GfxItems.h"
#include "gfx/pictures/Pictures.h"

namespace kt7 {

ConnectionToGfxParts MakeEngineGraphics() {
    return {std::make_unique<ShownScene>(), std::make_unique<GfxItems>(), std::make_unique<Pictures>()};
}

} // namespace kt7
