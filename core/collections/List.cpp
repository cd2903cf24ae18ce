#include "core/collections/List.h"

#include "core/results/Failures.h"

#include <string>

namespace kt7::detail {

void ThrowIndexOutOfRange(int index, int count) {
    throw ArgumentException("index " + std::to_string(index) + " in a list of " + std::to_string(count));
}

void ThrowListChanged() { throw InvalidOperationException("a list was changed while it was gone through"); }

} // namespace kt7::detail
