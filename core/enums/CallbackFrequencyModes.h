#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Whether a callback gets one value, or every value until it is unregistered.
PLATFORM_ENUM(CallbackFrequencyModes, uint8_t, Once, Continous)

} // namespace kt7
