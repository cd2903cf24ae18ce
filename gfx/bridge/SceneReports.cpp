#include "gfx/bridge/SceneReports.h"

#include "core/callbacks/Guard.h"
#include "gfx/bridge/ISceneSound.h"

namespace kt7 {

// Errors are only logged: sounds are played in the middle of trades, which a failing sound must not interrupt.
void SceneReports::Now(Sfx effect) {
    Guarded("a sound", [&] { scene_.Play(effect); });
}
void SceneReports::Queue(Sfx effect) {
    Guarded("a sound", [&] { scene_.PlayQueued(effect); });
}

} // namespace kt7
