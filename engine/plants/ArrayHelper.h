#pragma once

#include "engine/maths/ArrayHelper.h"

#include <cstddef>

// Like Shoalcore::ArrayHelper, but with InsertAtPosition and another Append. Only tests use this namespace so far.
namespace QVPlantEditor::ArrayHelper {

using Shoalcore::ArrayHelper::AddElement;
using Shoalcore::ArrayHelper::MoveDown;
using Shoalcore::ArrayHelper::MoveUp;
using Shoalcore::ArrayHelper::Remove;
using Shoalcore::ArrayHelper::RemoveAtPosition;

// Appends the first `toAddLength` elements of `toAddArr`, or all of them if `baseArr` is empty.
template <class T>
std::vector<T> Append(std::vector<T> baseArr, const std::vector<T>& toAddArr, int toAddLength) {
    if (baseArr.empty()) return toAddArr;
    const size_t count = std::min(static_cast<size_t>(std::max(toAddLength, 0)), toAddArr.size());
    return Shoalcore::ArrayHelper::Append(std::move(baseArr), std::span<const T>(toAddArr).first(count));
}
template <class T>
std::vector<T> Append(std::vector<T> baseArr, const std::vector<T>& toAddArr) {
    return Append(std::move(baseArr), toAddArr, static_cast<int>(toAddArr.size()));
}

// Inserts a value before the element at `pos`. Clamps `pos` to the list.
template <class T>
std::vector<T> InsertAtPosition(std::vector<T> input, int pos, T value) {
    input.insert(input.begin() + std::clamp(pos, 0, static_cast<int>(input.size())), std::move(value));
    return input;
}

} // namespace QVPlantEditor::ArrayHelper
