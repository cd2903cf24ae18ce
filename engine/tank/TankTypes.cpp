#include "engine/tank/TankTypes.h"

#include "engine/tank/TankMaker.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"

namespace Shoalcore {

void RegisterTankTypes(platform::Content& content) { content.AddType<TankMaker>(); }

} // namespace Shoalcore
