#include "engine/contract/scene/Single.h"

#include "engine/contract/scene/Debugger.h"

#include <string>

namespace Shoalcore::detail {

void ReportMissing(std::string_view type) {
    // Removes the "I" of an interface, since the message names the class that is missing.
    if (type.size() > 1 && type[0] == 'I' && type[1] >= 'A' && type[1] <= 'Z') type.remove_prefix(1);
    Debugger::LogError("An instance of " + std::string(type) + " is needed in the scene, but there is none.");
}

} // namespace Shoalcore::detail
