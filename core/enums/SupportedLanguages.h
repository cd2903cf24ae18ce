#pragma once

#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(SupportedLanguages, uint8_t, English = 0, German = 1, Spanish = 2, French = 3, Italian = 4, Japanese = 5,
           Korean = 6, Portuguese = 7, Russian = 8, Turkish = 9, Indonesian = 10)

} // namespace kt7
