#pragma once

#include "core/persistence/AllowedLength.h"

namespace kt7 {

inline constexpr AllowedLength MaxBigIntegerBytes{1023};

} // namespace kt7
