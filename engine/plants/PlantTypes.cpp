/*
 * Makes the plant types known to the content system, so that it can handle plant records and the
 * generator; the check is added last, after all of these types.
 */
#include "engine/plants/PlantTypes.h"

#include "engine/plants/LeafDefinition.h"
#include "engine/plants/PlantCheck.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantGenerator.h"
#include "engine/plants/PlantTextures.h"
#include "engine/plants/StemDefinition.h"
#include "platform/content/ComponentFields.h"

namespace QVPlantEditor {

void RegisterPlantTypes(platform::Content& content) {
    content.AddType<LeafDefinition>();
    content.AddType<StemDefinition>();
    content.AddType<PlantDefinition>();
    // The only type here that is added with an argument.
    content.AddType<PlantTextures>(true);
    content.AddType<PlantGenerator>();
    AddPlantCheck(content);
}

} // namespace QVPlantEditor
