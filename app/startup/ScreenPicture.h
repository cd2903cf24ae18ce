#pragma once

#include <string>

namespace kt7 {

// Writes what is shown as PNG. To be called at the end of a frame.
void WriteScreen(const std::string& file);

} // namespace kt7
