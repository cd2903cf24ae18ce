/*
 * Packs a sticker into a fixed row of hexadecimal digits and reads it back: four for spriteIdx,
 * then two each for x, y, size, angle and flips. Fractions shrink to bytes, so a round trip is
 * exact only to about 1/255.
 */
#include "engine/contract/animals/CustomFishSprite.h"

#include "platform/maths/Maths.h"

#include <fmt/core.h>

#include <charconv>
#include <cmath>

namespace Shoalcore {

namespace {

// Without the small addend, the byte of an angle could become one less when a code is read and written again.
int ToByte(float share) { return static_cast<int>(platform::Clamp01(share) * 255 + 0.001f); }

} // namespace

// Subtracting the floor wraps any angle into one turn: -90 degrees becomes 0.75, byte 191 (BF),
// and reads back as about 269.6.
std::string CustomFishSprite::ToCode() const {
    const float turn = eulerAngle / 360;
    return fmt::format("{:04X}{:02X}{:02X}{:02X}{:02X}{:02X}", spriteIdx, ToByte(position.x), ToByte(position.y),
                       ToByte(size), ToByte(turn - std::floor(turn)), (flipX ? 1 : 0) + (flipY ? 2 : 0));
}

CustomFishSprite CustomFishSprite::FromCode(std::string_view code) {
    if (code.size() != CodeLength) return {};
    int values[6] = {};
    for (int i = 0; i < 6; ++i) {
        const char* begin = code.data() + (i == 0 ? 0 : 2 + 2 * i);
        const char* end = begin + (i == 0 ? 4 : 2);
        // from_chars takes a minus sign and stops quietly at a bad digit, hence the checks for '-'
        // and `stop`.
        const auto [stop, error] = std::from_chars(begin, end, values[i], 16);
        if (error != std::errc() || stop != end || *begin == '-') return {};
    }
    const auto share = [](int byte) { return static_cast<float>(byte) / 255; };
    return {.spriteIdx = static_cast<uint16_t>(values[0]),
            .position = {share(values[1]), share(values[2])},
            .size = share(values[3]),
            .eulerAngle = static_cast<float>(values[4]) * 360 / 255,
            .flipX = (values[5] & 1) != 0,
            .flipY = (values[5] & 2) != 0};
}

} // namespace Shoalcore
