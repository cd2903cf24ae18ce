/*
 * Makes a new scene, items and pictures on each call and hands them to the caller.
 */
#include "scenes/gfx/PlainParts.h"

#include "gfx/bridge/ShownScene.h"
#include "support/gfx/PlainItems.h"

namespace scenes {

kt7::ConnectionToGfxParts PlainParts() {
    return {std::make_unique<kt7::ShownScene>(), std::make_unique<tests::PlainItems>(),
            std::make_unique<tests::PlainPictures>()};
}

} // namespace scenes
