#include "gfx/bridge/SceneReports.h"

#include "core/callbacks/Guard.h"
#include "gfx/bridge/ISceneSound.h"

namespace kt7 {

// Whoever reports is in the midst of a trade.
void SceneReports::Now(Sfx effect) {
    Guarded("a sound", [&] { scene_.Play(effect); });
}
void SceneReports::Queue(Sfx effect) {
    Guarded("a sound", [&] { scene_.PlayQueued(effect); });
}

} // namespace kt7
