#pragma once

#include <string>

namespace platform {

// What the computer and its system call themselves.
std::string DeviceModel();
std::string SystemDescription();

} // namespace platform
