#include "engine/tank/TankTypes.h"

#include "engine/tank/AquariumAutoTarget.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/habitats/FishSwarms.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "engine/tank/preview/PreviewAquarium.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"

namespace Shoalcore {

void RegisterTankTypes(platform::Content& content) {
    content.AddType<AutoAquariumDefinition>();
    content.AddType<AutoCreaturesDefinition>();
    content.AddType<HabitatSpec>();
    content.AddType<HabitatLibrary>();
    content.AddType<QVFishSwarmManager>();
    content.AddType<AquariumAutoTarget>();
    content.AddType<PreviewAquarium>();
    content.AddType<PreviewAquariumCamera>();
    content.AddType<TankMaker>();
}

} // namespace Shoalcore
