#include "engine/RegisterTypes.h"

#include "engine/animals/AnimalTypes.h"
#include "engine/base/BaseTypes.h"
#include "engine/connector/ConnectorTypes.h"
#include "engine/fish/FishTypes.h"
#include "engine/generators/GeneratorTypes.h"
#include "engine/items/ItemTypes.h"
#include "engine/minigame/MiniGameTypes.h"
#include "engine/plants/PlantTypes.h"
#include "engine/scene/SceneTypes.h"
#include "engine/species/SpeciesTypes.h"
#include "engine/tank/TankTypes.h"

namespace Shoalcore {

void RegisterEngineTypes(platform::Content& content) {
    RegisterAnimalTypes(content);
    RegisterBaseTypes(content);
    RegisterConnectorTypes(content);
    RegisterFishTypes(content);
    RegisterGeneratorTypes(content);
    QVPlantEditor::RegisterPlantTypes(content);
    RegisterItemTypes(content);
    QVMinGame::RegisterMiniGameTypes(content);
    RegisterSceneTypes(content);
    RegisterSpeciesTypes(content);
    RegisterTankTypes(content);
}

} // namespace Shoalcore
