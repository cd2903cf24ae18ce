#include "engine/contract/Single.h"

#include "platform/base/Log.h"

#include <set>
#include <string>

namespace Shoalcore::detail {

namespace {

struct MissingOnes {
    explicit MissingOnes(platform::World&) {}
    std::set<std::string, std::less<>> Known;
};

} // namespace

void ReportMissing(std::string_view type) {
    // What an interface asks for bears its name without the "I".
    if (type.size() > 1 && type[0] == 'I' && type[1] >= 'A' && type[1] <= 'Z') type.remove_prefix(1);
    if (!platform::World::Now().Service<MissingOnes>().Known.emplace(type).second) return;
    platform::Log(platform::LogLevel::Error,
                  "An instance of " + std::string(type) + " is needed in the scene, but there is none.");
}

} // namespace Shoalcore::detail
