#pragma once

#include <algorithm>
#include <span>
#include <utility>
#include <vector>

// Functions for lists. All but MoveUp and MoveDown return a changed copy. Only tests and QVPlantEditor::ArrayHelper
// use this namespace so far.
namespace Shoalcore::ArrayHelper {

// Appends a copy of the last element, or a default one to an empty list.
template <class T>
std::vector<T> AddElement(std::vector<T> input) {
    input.push_back(input.empty() ? T() : T(input.back()));
    return input;
}

template <class T>
std::vector<T> Append(std::vector<T> base, std::span<const T> toAdd) {
    base.insert(base.end(), toAdd.begin(), toAdd.end());
    return base;
}

template <class T>
std::vector<T> RemoveAtPosition(std::vector<T> input, int pos) {
    if (pos >= 0 && pos < static_cast<int>(input.size())) input.erase(input.begin() + pos);
    return input;
}

template <class T>
std::vector<T> Remove(std::vector<T> input, const T& value) { // only the first match
    const auto found = std::find(input.begin(), input.end(), value);
    if (found != input.end()) input.erase(found);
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

} // namespace Shoalcore::ArrayHelper
