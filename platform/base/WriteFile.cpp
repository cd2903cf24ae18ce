#include "platform/base/WriteFile.h"

#include <fstream>
#include <stdexcept>

namespace platform {

void WriteFile(const std::filesystem::path& file, std::string_view text) {
    std::ofstream stream(file, std::ios::binary);
    stream.write(text.data(), static_cast<std::streamsize>(text.size()));
    if (!stream.flush()) throw std::runtime_error(file.string() + " can't be written");
}

void WriteFile(const std::filesystem::path& file, std::span<const uint8_t> bytes) {
    WriteFile(file, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

} // namespace platform
