#pragma once

#include <cstddef>
#include <string>

namespace platform {

// What the computer and its system call themselves.
std::string DeviceModel();
std::string SystemDescription();
size_t MemoryInUse(); // bytes of this program that lie in memory

} // namespace platform
