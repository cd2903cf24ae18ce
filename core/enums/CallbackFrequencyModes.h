#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Whether a callback is called once, or for each value until it is unregistered.
PLATFORM_ENUM(CallbackFrequencyModes, uint8_t, Once, Continous)

} // namespace kt7
