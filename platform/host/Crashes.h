#pragma once

#include <filesystem>

namespace platform {

// From now on, a crash of the program appends the call stack to the file `log`. The program still ends by the same
// signal, so core dumps and the desktop's crash reports remain. Does nothing without glibc, and in builds with
// sanitizers, which report crashes themselves.
void LogCrashes(const std::filesystem::path& log);

} // namespace platform
