#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace kt7 {

// A random number of 16 bytes that is unique on all devices, such as the id of a game. The bytes have the same order as
// in saves: in the first three groups of the text, the last byte comes first.
struct Guid {
    std::array<uint8_t, 16> Bytes{};

    static Guid New();
    // Reads a text like "8c41a0fe-0d2b-4c6e-9f3a-5b7d1e2f4a60". Returns none for anything else.
    static std::optional<Guid> FromString(std::string_view text);

    bool IsEmpty() const { return *this == Guid(); }
    std::string ToString() const;

    auto operator<=>(const Guid&) const = default;
};

} // namespace kt7
