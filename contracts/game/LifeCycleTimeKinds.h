#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Whether game time passed while the game ran, or while it was closed or paused.
PLATFORM_ENUM(LifeCycleTimeKinds, int32_t, Foreground, Background)

namespace LifecycleTimeKindExtensions {

constexpr double GetSecondsToUse(LifeCycleTimeKinds, double secondsPassed) { return secondsPassed; }
constexpr float GetSecondsToUseF(LifeCycleTimeKinds, double secondsPassed) { return static_cast<float>(secondsPassed); }

} // namespace LifecycleTimeKindExtensions

} // namespace kt7
