#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace platform {

struct SystemFont {
    std::shared_ptr<const std::vector<uint8_t>> File;
    int Number = 0; // a file may hold several
};

// The font of the computer that suits best and has this character.
std::optional<SystemFont> FindSystemFont(char32_t character);

} // namespace platform
