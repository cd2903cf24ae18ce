#pragma once

#include "engine/maths/ArrayHelper.h"

#include <cstddef>

// Nothing uses it so far.
// As for all lists, but a missing one is an empty one.
namespace QVPlantEditor::ArrayHelper {

using Shoalcore::ArrayHelper::AddElement;
using Shoalcore::ArrayHelper::MoveDown;
using Shoalcore::ArrayHelper::MoveUp;
using Shoalcore::ArrayHelper::Remove;
using Shoalcore::ArrayHelper::RemoveAtPosition;

// Nothing before it: all of the second list, whatever the length.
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

// Positions beyond the ends count as the ends.
template <class T>
std::vector<T> InsertAtPosition(std::vector<T> input, int pos, T value) {
    input.insert(input.begin() + std::clamp(pos, 0, static_cast<int>(input.size())), std::move(value));
    return input;
}

} // namespace QVPlantEditor::ArrayHelper
