#pragma once

#include <string_view>

namespace Shoalcore {

// Only errors are logged, and each text only once per platform::World.
namespace Debugger {
inline void Log(std::string_view) {}
inline void LogWarning(std::string_view) {}
void LogError(std::string_view text);
} // namespace Debugger

} // namespace Shoalcore
