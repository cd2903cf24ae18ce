#include "engine/RegisterTypes.h"

#include "engine/base/BaseTypes.h"

namespace Shoalcore {

void RegisterEngineTypes(platform::Content& content) {
    RegisterBaseTypes(content);
}

} // namespace Shoalcore
