#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace kt7 {

// 16 random bytes that are unique on all devices, such as the id of a game. They have the same order as in saves; the
// text shows the bytes of each of its first three groups in reverse order.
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
