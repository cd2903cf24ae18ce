/*
 * Passes error texts to the platform log and drops repeats by means of a set kept as a service of
 * the current World.
 */
#include "engine/contract/scene/Debugger.h"

#include "platform/base/Log.h"
#include "platform/scene/World.h"

#include <set>
#include <string>

namespace Shoalcore {

namespace {

struct LoggedTexts {
    explicit LoggedTexts(platform::World&) {}
    std::set<std::string, std::less<>> Known;
};

} // namespace

void Debugger::LogError(std::string_view text) {
    // Without a World there is no set to consult, so repeats are logged too; otherwise emplace
    // reports true only for a new text.
    if (!platform::World::Exists() || platform::World::Now().Service<LoggedTexts>().Known.emplace(text).second)
        platform::Log(platform::LogLevel::Error, text);
}

} // namespace Shoalcore
