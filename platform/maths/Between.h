#pragma once

#include <tuple>

namespace platform {

// A range of values, often for a random choice.
template <class T>
struct Between {
    T Low{}, High{};

    friend bool operator==(const Between&, const Between&) = default;
    auto Members() const { return std::tie(Low, High); }
};

} // namespace platform
