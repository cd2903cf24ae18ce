#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Shoalcore {

// A sticker on a creature.
struct CustomFishSprite {
    uint16_t spriteIdx = 0;     // its key in the catalogue of stickers
    platform::Vector2 position; // 0 to 1 in the picture of the skin
    float size = 0;             // 0 to 1
    float eulerAngle = 0;       // degrees
    bool flipX = false, flipY = false;

    // Hexadecimal digits, as they are saved and exchanged. An unreadable code gives an empty sticker.
    static constexpr size_t CodeLength = 14;
    std::string ToCode() const;
    static CustomFishSprite FromCode(std::string_view code);

    friend bool operator==(const CustomFishSprite&, const CustomFishSprite&) = default;
};

} // namespace Shoalcore
