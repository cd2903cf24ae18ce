#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <numeric>
#include <span>
#include <utility>
#include <vector>

// Comparers return a negative number, 0 or a positive one.
namespace kt7::ArrayHelper {

// An empty array, for functions that return a reference.
template <class T>
const std::vector<T>& Empty() {
    static const std::vector<T> empty;
    return empty;
}
inline const std::vector<uint8_t>& EmptyBytes() { return Empty<uint8_t>(); }

template <class P>
bool HasAnyNull(const std::vector<P>& array) {
    return std::ranges::any_of(array, [](const P& item) { return item == nullptr; });
}

// Contains and Exclude compare pointers by address, even if the objects' class has an operator ==.
template <class P, class Q>
bool Contains(const std::vector<P>& array, const Q& item) {
    return std::ranges::any_of(array, [&](const P& each) { return each == item; });
}
template <class P, class Q>
std::vector<P> Exclude(std::vector<P> array, const Q& toExclude) {
    std::erase_if(array, [&](const P& each) { return each == toExclude; });
    return array;
}

// Removes one equal element, if there is any, for each element of `excludeArray`.
template <class T>
std::vector<T> ExcludeUsingList(std::vector<T> sourceArray, const std::vector<T>& excludeArray) {
    for (const T& excluded : excludeArray) {
        const auto found = std::ranges::find(sourceArray, excluded);
        if (found != sourceArray.end()) sourceArray.erase(found);
    }
    return sourceArray;
}

template <class T>
std::vector<T> Join(const std::vector<std::vector<T>>& arrays) {
    std::vector<T> joined;
    for (const std::vector<T>& array : arrays) joined.insert(joined.end(), array.begin(), array.end());
    return joined;
}

inline void Clean(std::vector<std::vector<double>>& array) {
    for (std::vector<double>& row : array) std::ranges::fill(row, 0.0);
}

template <class T, class F>
std::vector<T> CopyDeep(const std::vector<T>& array, F&& copyFunc) {
    std::vector<T> copy;
    copy.reserve(array.size());
    for (const T& item : array) copy.push_back(copyFunc(item));
    return copy;
}

// Returns the indices from 0 to `count` - 1, sorted by a merge sort. Unlike std::sort, this allows comparers that are
// no strict weak ordering.
template <class Compare>
std::vector<uint32_t> StableOrder(size_t count, const Compare& compare) {
    std::vector<uint32_t> order(count), merged(count);
    std::iota(order.begin(), order.end(), 0u);
    for (size_t run = 1; run < count; run *= 2) {
        for (size_t begin = 0; begin < count; begin += 2 * run) {
            const size_t middle = std::min(begin + run, count), end = std::min(begin + 2 * run, count);
            size_t left = begin, right = middle;
            for (size_t at = begin; at < end; ++at) {
                const bool takeRight = left == middle || (right < end && compare(order[right], order[left]) < 0);
                merged[at] = order[takeRight ? right++ : left++];
            }
        }
        order.swap(merged);
    }
    return order;
}

// Sorts the array; equal elements keep their order. If the comparer throws, the array stays as it was.
template <class T, class Compare>
void SortStable(std::vector<T>& array, const Compare& comparer) {
    const std::vector<uint32_t> order =
        StableOrder(array.size(), [&](uint32_t a, uint32_t b) { return comparer(array[a], array[b]); });
    std::vector<T> sorted;
    sorted.reserve(array.size());
    for (const uint32_t index : order) sorted.push_back(std::move(array[index]));
    array = std::move(sorted);
}

// Like SortStable, but callers must not rely on the order of equal elements. Only a test calls it so far.
template <class T, class Compare>
void SortUnstable(std::vector<T>& array, const Compare& comparer) {
    SortStable(array, comparer);
}

template <class T>
void Reverse(std::vector<T>& array) {
    std::ranges::reverse(array);
}

} // namespace kt7::ArrayHelper
