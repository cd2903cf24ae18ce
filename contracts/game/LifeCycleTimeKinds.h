#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Whether game time passed while the game ran, or while it was closed or paused.
PLATFORM_ENUM(LifeCycleTimeKinds, int32_t, Foreground, Background)

namespace LifecycleTimeKindExtensions {

double GetSecondsToUse(LifeCycleTimeKinds kind, double secondsPassed);
float GetSecondsToUseF(LifeCycleTimeKinds kind, double secondsPassed);

} // namespace LifecycleTimeKindExtensions

} // namespace kt7
