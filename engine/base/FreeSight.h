#pragma once

#include "platform/maths/Vector.h"

namespace platform {
class Camera;
}

namespace Shoalcore {

// Height of the toolbar and of the buttons at the lower edge, as a share of the screen's height.
constexpr float UnderTools = 0.25f, UnderButtons = 0.2f;

// True if a point is on the screen and no control at the edges covers it. `below` is the height of those at the bottom.
bool IsFreelySeen(const platform::Camera& camera, platform::Vector3 point, float below = UnderTools);

} // namespace Shoalcore
