/*
 * Adds the pattern manager, the fish maker and the creature egg to the component types known to
 * the Content passed in.
 */
#include "engine/fish/FishTypes.h"

#include "engine/fish/FishMaker.h"
#include "engine/fish/others/CreatureEgg.h"
#include "engine/fish/textures/PatternManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"

namespace Shoalcore {

void RegisterFishTypes(platform::Content& content) {
    content.AddType<PatternManager>();
    content.AddType<FishMaker>();
    content.AddType<CreatureEgg>();
}

} // namespace Shoalcore
