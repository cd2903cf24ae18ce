#pragma once

#include "platform/maths/Vector.h"

namespace platform {
class Camera;
}

namespace Shoalcore {

// How high tools cover the lower edge of the picture, as a share of it.
constexpr float UnderTools = 0.25f, UnderButtons = 0.2f;

// Between what covers the water: buttons left and right, the purse above, and what stands below.
bool IsFreelySeen(const platform::Camera& camera, platform::Vector3 point, float below = UnderTools);

} // namespace Shoalcore
