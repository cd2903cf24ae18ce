#include "engine/scene/SceneTypes.h"

#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/Diver.h"
#include "engine/scene/cameras/Drone.h"
#include "engine/scene/cameras/FishFollowCamera.h"
#include "engine/scene/cameras/SketchyCamera.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/scene/effects/DirtParticles.h"
#include "engine/scene/effects/GodraySystem.h"
#include "engine/scene/effects/WaveLightSimulator.h"
#include "engine/scene/room/RoomDefinition.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"

namespace Shoalcore {

void RegisterSceneTypes(platform::Content& content) {
    content.AddType<AquariumManager>();
    content.AddType<AquariumCamera>();
    content.AddType<Diver>();
    content.AddType<Drone>();
    content.AddType<SketchyCamera>();
    content.AddType<FishFollowCamera>();
    content.AddType<CameraPicture>();
    content.AddType<DirtParticles>();
    content.AddType<GodraySystem>();
    content.AddType<WaveLightSimulator>();
    content.AddType<RoomDefinition>();
    content.AddType<RoomGfxAssets>();
}

} // namespace Shoalcore
