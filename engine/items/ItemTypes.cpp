#include "engine/items/ItemTypes.h"

#include "engine/items/records/ItemRecords.h"

namespace Shoalcore {

void RegisterItemTypes(platform::Content& content) { RegisterItemRecords(content); }

} // namespace Shoalcore
