#pragma once

#include <tuple>

namespace platform {

template <class T>
struct Between {
    T Low{}, High{};

    friend bool operator==(const Between&, const Between&) = default;
    auto Members() const { return std::tie(Low, High); }
};

} // namespace platform
