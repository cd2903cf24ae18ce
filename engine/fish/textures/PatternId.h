#pragma once

#include <cstdint>
#include <string_view>

#include "platform/content/Fields.h"

namespace Shoalcore {

// Identifies a pattern of PatternManager. In content files it is written as a name: "spots", or "scales1.r" for a
// channel of the creature's own scales.
struct PatternId {
    int64_t value = 0;

    static PatternId Of(std::string_view name);
    friend bool operator==(PatternId, PatternId) = default;
    friend auto operator<=>(PatternId, PatternId) = default;
};

// The red, green and blue channels of a creature's own two textures of scales.
inline constexpr PatternId SpecialScale1PatternIndexR{0}, SpecialScale1PatternIndexG{1}, SpecialScale1PatternIndexB{2},
    SpecialScale2PatternIndexR{3}, SpecialScale2PatternIndexG{4}, SpecialScale2PatternIndexB{5};
inline constexpr PatternId DefaultPatternIndex{static_cast<int64_t>(0xf2cd2e28275875b0)}, // "solid"
    GillPatternIndex{static_cast<int64_t>(0x81738a702522814b)};                           // "line"

} // namespace Shoalcore

template <>
struct platform::FieldKind<Shoalcore::PatternId> {
    static void Read(const Json& json, Shoalcore::PatternId& value, FieldReader& reader);
    static Json Write(Shoalcore::PatternId value, Shoalcore::PatternId) { return value.value; }
};
