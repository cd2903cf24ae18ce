#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(SupportedLanguages, uint8_t, English, German, Spanish, French, Italian, Japanese, Korean, Portuguese,
              Russian, Turkish, Indonesian)

} // namespace kt7
