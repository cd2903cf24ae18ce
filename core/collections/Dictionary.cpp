#include "core/collections/Dictionary.h"

#include "core/results/Failures.h"

namespace kt7::detail {

void ThrowDuplicateKey() { throw ArgumentException("the key is in the dictionary already"); }

void ThrowMissingKey() { throw ArgumentException("the key is not in the dictionary"); }

} // namespace kt7::detail
