#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace kt7 {

// Names a game across devices. The bytes are in the order in which saves hold them: the first three groups of the text
// have their lowest byte first.
struct Guid {
    std::array<uint8_t, 16> Bytes{};

    // From the system's random bytes.
    static Guid New();
    // "8c41a0fe-0d2b-4c6e-9f3a-5b7d1e2f4a60", in capitals as well; none for anything else.
    static std::optional<Guid> FromString(std::string_view text);

    bool IsEmpty() const { return *this == Guid(); }
    std::string ToString() const;

    auto operator<=>(const Guid&) const = default;
};

} // namespace kt7
