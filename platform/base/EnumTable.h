#pragma once

#include <array>
#include <cstddef>
#include <stdexcept>
#include <string_view>
#include <utility>

namespace platform {

namespace detail {

// Whether an enumeration lists that value: compilers write others as a cast.
template <auto Value>
constexpr bool IsListed() {
    constexpr std::string_view prefix = "Value = ", function = __PRETTY_FUNCTION__;
    return function[function.find(prefix) + prefix.size()] != '(';
}

template <class E, size_t Count = 0>
constexpr size_t CountValues() {
    if constexpr (IsListed<static_cast<E>(Count)>())
        return CountValues<E, Count + 1>();
    else
        return Count;
}

} // namespace detail

// How many values an enumeration has that counts from 0.
template <class E>
constexpr size_t ValueCount = detail::CountValues<E>();

// What is known of each value of an enumeration that counts from 0:
//     constexpr EnumTable<Sizes, int> units({{Sizes::Small, 1}, {Sizes::Medium, 5}, {Sizes::Large, 25}});
// The rows stand in the order of the values. One that is missing or stands elsewhere does not compile.
template <class E, class T>
class EnumTable {
    static constexpr size_t Count = ValueCount<E>;

public:
    struct Row {
        E Value;
        T Known;
    };

    constexpr explicit EnumTable(const Row (&rows)[Count]) : EnumTable(rows, std::make_index_sequence<Count>()) {}

    constexpr const T& operator[](E value) const { return known_[static_cast<size_t>(value)]; }
    // For values from saves and from other players, which may be any.
    constexpr const T& Or(E value, const T& otherwise) const {
        return static_cast<size_t>(value) < Count ? (*this)[value] : otherwise;
    }
    const T& Or(E value, const T&& otherwise) const = delete;

private:
    template <size_t... I>
    constexpr EnumTable(const Row (&rows)[Count], std::index_sequence<I...>) : known_{rows[I].Known...} {
        if (!((rows[I].Value == static_cast<E>(I)) && ...)) throw std::logic_error("a row isn't where its value is");
    }

    std::array<T, Count> known_;
};

} // namespace platform
