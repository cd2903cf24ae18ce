#include "engine/plants/PlantGenerator.h"

#include "platform/content/Fields.h"

namespace QVPlantEditor {

void PlantGenerator::Describe(platform::Fields<PlantGenerator>& f) { f("rootLength", &PlantGenerator::rootLength); }

} // namespace QVPlantEditor
