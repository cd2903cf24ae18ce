#pragma once

#include <string_view>

namespace Shoalcore {

// The engine's own log front. Errors go to the log, each text once in a world; notices go nowhere.
namespace Debugger {
inline void Log(std::string_view) {}
inline void LogWarning(std::string_view) {}
void LogError(std::string_view text);
} // namespace Debugger

} // namespace Shoalcore
