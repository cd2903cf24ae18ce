/*
 * Makes the background data and the two components of the mini game known to the content system
 * under their C++ types.
 */
#include "engine/minigame/MiniGameTypes.h"

#include "engine/minigame/MgBackgroundLayer.h"
#include "engine/minigame/MiniGameFishEater.h"
#include "engine/minigame/MiniGameManager.h"
#include "platform/content/Content.h"

namespace QVMinGame {

void RegisterMiniGameTypes(platform::Content& content) {
    content.AddType<MgBackgroundData>();
    content.AddType<MiniGameFishEater>();
    content.AddType<MiniGameManager>();
}

} // namespace QVMinGame
