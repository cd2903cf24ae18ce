#include "engine/base/BaseTypes.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"

namespace Shoalcore {

void RegisterBaseTypes(platform::Content& content) {
    content.AddType<FishGeneratorConfig>();
    content.AddType<ShcManager>();
}

} // namespace Shoalcore
