#include "engine/RegisterTypes.h"

#include "engine/base/BaseTypes.h"
#include "engine/items/ItemTypes.h"

namespace Shoalcore {

void RegisterEngineTypes(platform::Content& content) {
    RegisterBaseTypes(content);
    RegisterItemTypes(content);
}

} // namespace Shoalcore
