/*
 * Converts a colour between its mixed form, RGB and a hexadecimal code.
 */
#include "ui/windows/looks/MixedColor.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <charconv>

namespace kt7 {

using platform::Color32;

void MixedColor::Set(Color32 color) {
    const platform::Hsv hsv = platform::ToHsv(platform::Color(color));
    Hue = hsv.h;
    Saturation = hsv.s;
    Value = hsv.v;
}
// Computed on each call, so the components can be changed directly, without Set.
Color32 MixedColor::Now() const { return Color32(platform::FromHsv(Hue, Saturation, Value)); }
std::string MixedColor::Code() const {
    const Color32 now = Now();
    return fmt::format("{:02X}{:02X}{:02X}", now.r, now.g, now.b);
}

bool MixedColor::Read(std::string_view code) {
    const auto isBlank = [](char letter) { return std::isspace(static_cast<unsigned char>(letter)) != 0; };
    while (!code.empty() && isBlank(code.front())) code.remove_prefix(1);
    while (!code.empty() && isBlank(code.back())) code.remove_suffix(1);
    if (code.starts_with('#')) code.remove_prefix(1);
    uint32_t value = 0;
    const auto read = std::from_chars(code.data(), code.data() + code.size(), value, 16);
    // The length is checked as well, since "12AB" is a valid number but no colour. "0x12AB" has
    // six characters but fails, because from_chars stops at the "x".
    if (code.size() != 6 || read.ec != std::errc() || read.ptr != code.data() + code.size()) return false;
    // "FF8000" gives 0xFF, 0x80 and 0x00 for the shifts 16, 8 and 0.
    const auto part = [value](int shift) { return static_cast<uint8_t>(value >> shift & 0xFF); };
    Set(Color32(part(16), part(8), part(0)));
    return true;
}

} // namespace kt7
