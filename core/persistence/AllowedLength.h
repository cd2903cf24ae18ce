#pragma once

#include <concepts>
#include <cstdint>
#include <limits>
#include <utility>

namespace kt7 {

// The most elements that a stored list may have. Writer and reader of a field take the same limit, so that what was
// saved can be loaded: declare it once, beside the record.
class AllowedLength {
public:
    static const AllowedLength Any;

    template <std::integral I>
    requires(!std::same_as<I, bool>) constexpr AllowedLength(I count)
        : Count(std::in_range<int32_t>(count) ? static_cast<int32_t>(count) : std::numeric_limits<int32_t>::max()) {}
    AllowedLength(bool) = delete; // a flag in the place of the limit

    int32_t Count;
};

inline constexpr AllowedLength AllowedLength::Any{std::numeric_limits<int32_t>::max()};

} // namespace kt7
