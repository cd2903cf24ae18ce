#pragma once

#include <algorithm>
#include <cstddef>
#include <utility>
#include <vector>

namespace QVPlantEditor {

// Changed copies of short lists; only the two moves work in place. A missing list is an empty one.
namespace ArrayHelper {

// One longer: the last element twice, or a new one.
template <class T>
std::vector<T> AddElement(std::vector<T> input) {
    input.push_back(input.empty() ? T() : T(input.back()));
    return input;
}

// Nothing before it: all of the second list, whatever the length.
template <class T>
std::vector<T> Append(std::vector<T> baseArr, const std::vector<T>& toAddArr, int toAddLength) {
    if (baseArr.empty()) return toAddArr;
    const auto count = std::min(static_cast<size_t>(std::max(toAddLength, 0)), toAddArr.size());
    baseArr.insert(baseArr.end(), toAddArr.begin(), toAddArr.begin() + static_cast<std::ptrdiff_t>(count));
    return baseArr;
}
template <class T>
std::vector<T> Append(std::vector<T> baseArr, const std::vector<T>& toAddArr) {
    return Append(std::move(baseArr), toAddArr, static_cast<int>(toAddArr.size()));
}

template <class T>
std::vector<T> ArrayCopy(const std::vector<T>& input) {
    return input;
}

// Positions beyond the ends count as the ends.
template <class T>
std::vector<T> InsertAtPosition(std::vector<T> input, int pos, T value) {
    input.insert(input.begin() + std::clamp(pos, 0, static_cast<int>(input.size())), std::move(value));
    return input;
}

template <class T>
void MoveUp(std::vector<T>& input, int idx) {
    if (idx > 0 && idx < static_cast<int>(input.size()))
        std::swap(input[static_cast<size_t>(idx) - 1], input[static_cast<size_t>(idx)]);
}
template <class T>
void MoveDown(std::vector<T>& input, int idx) {
    if (idx >= 0) MoveUp(input, idx + 1);
}

template <class T>
std::vector<T> RemoveAtPosition(std::vector<T> input, int pos) {
    if (pos >= 0 && pos < static_cast<int>(input.size())) input.erase(input.begin() + pos);
    return input;
}
// The first one that equals it.
template <class T>
std::vector<T> Remove(std::vector<T> input, const T& value) {
    if (const auto found = std::find(input.begin(), input.end(), value); found != input.end()) input.erase(found);
    return input;
}

} // namespace ArrayHelper
} // namespace QVPlantEditor
