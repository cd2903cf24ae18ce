#include "core/collections/Queue.h"

#include "core/results/Failures.h"

#include <string>

namespace kt7::detail {

int CheckedQueueSize(int maxSize) {
    if (maxSize < 1) throw ArgumentException("a queue for " + std::to_string(maxSize) + " items");
    return maxSize;
}

} // namespace kt7::detail
