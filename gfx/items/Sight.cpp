#include "gfx/items/Sight.h"

#include "platform/drawing/Camera.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

bool Sees(const platform::Camera& camera, const platform::Box& box) {
    return std::ranges::all_of(camera.FrustumPlanes(), [&](const platform::Plane& plane) {
        const platform::Vector3 n = plane.Normal;
        const float reach =
            std::abs(n.x) * box.Extents.x + std::abs(n.y) * box.Extents.y + std::abs(n.z) * box.Extents.z;
        return plane.Above(box.Center) > -reach;
    });
}

} // namespace kt7
