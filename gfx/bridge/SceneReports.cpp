#include "gfx/bridge/SceneReports.h"

#include "gfx/bridge/IGfxScene.h"

namespace kt7 {

void SceneReports::Now(Sfx effect) { scene_.Play(effect); }
void SceneReports::Queue(Sfx effect) { scene_.PlayQueued(effect); }

} // namespace kt7
