#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Shoalcore {

// A sticker on a creature. It is placed in the creature's side view or, for flat fish, in the view from above.
struct CustomFishSprite {
    uint16_t spriteIdx = 0;     // StickerData::key
    platform::Vector2 position; // of its centre in this view, 0 to 1
    float size = 0;             // 0 to 1; at 1 it is 70 % as wide as the view
    float eulerAngle = 0;       // degrees
    bool flipX = false, flipY = false;

    // ToCode returns the sticker as hexadecimal digits, the form in which it is saved and shared. FromCode returns an
    // empty sticker if it can't read the code.
    static constexpr size_t CodeLength = 14;
    std::string ToCode() const;
    static CustomFishSprite FromCode(std::string_view code);

    friend bool operator==(const CustomFishSprite&, const CustomFishSprite&) = default;
};

} // namespace Shoalcore
