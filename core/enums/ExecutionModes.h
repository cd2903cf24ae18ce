#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The ways in which an action can be run.
//   MainThreadNow      at once on the main thread, from any other thread in the next frame
//   MainThreadLater    on the main thread in a later frame
//   AsynchronousLater  in a worker task, whatever the calling thread
//   AsynchronousNow    at once off the main thread, from there in a worker task
//   Now                at once on the calling thread, whatever it is
PLATFORM_ENUM(ExecutionModes, uint8_t, MainThreadNow, MainThreadLater, AsynchronousLater, AsynchronousNow, Now)

} // namespace kt7
