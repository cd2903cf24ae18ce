#include "engine/base/BaseTypes.h"

#include "engine/base/FishGeneratorConfig.h"
#include "platform/content/Content.h"

namespace Shoalcore {

void RegisterBaseTypes(platform::Content& content) { content.AddType<FishGeneratorConfig>(); }

} // namespace Shoalcore
