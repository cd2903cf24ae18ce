#include "engine/base/BaseTypes.h"

namespace Shoalcore {

void RegisterBaseTypes(platform::Content&) {}

} // namespace Shoalcore
