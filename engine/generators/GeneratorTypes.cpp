#include "engine/generators/GeneratorTypes.h"

#include "engine/generators/DecorationMaterialDefinition.h"
#include "engine/generators/GorgoniaGeneratorData.h"
#include "platform/content/Content.h"

namespace Shoalcore {

void RegisterGeneratorTypes(platform::Content& content) {
    content.AddType<DecorationMaterialDefinition>(true);
    content.AddType<GorgoniaGeneratorData>();
}

} // namespace Shoalcore
