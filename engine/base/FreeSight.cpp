#include "engine/base/FreeSight.h"

#include "platform/drawing/Camera.h"

namespace Shoalcore {

bool IsFreelySeen(const platform::Camera& camera, platform::Vector3 point, float below) {
    const platform::Vector3 place = camera.WorldToViewport(point);
    return place.z > 0 && place.x > 0.15f && place.x < 0.85f && place.y > below && place.y < 0.8f;
}

} // namespace Shoalcore
