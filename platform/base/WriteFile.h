#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <string_view>

namespace platform {

// Creates the file or replaces what is in it. Throws unless all of it has been written. For pictures and tools; saves
// go by kt7::IFileLayer, which survives a loss of power.
void WriteFile(const std::filesystem::path& file, std::span<const uint8_t> bytes);
void WriteFile(const std::filesystem::path& file, std::string_view text);

} // namespace platform
