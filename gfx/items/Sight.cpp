#include "gfx/items/Sight.h"

#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"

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

std::optional<platform::Rect> BoundsOnScreen(const platform::SceneObject& body, const platform::Camera& camera) {
    using platform::Vector2, platform::Vector3;
    const platform::Transform& eye = camera.Owner().Transform();
    Vector2 low(INFINITY, INFINITY), high = -low;
    for (const platform::Renderer* const part : body.GetAllInChildren<platform::Renderer>(false)) {
        const platform::Box box = part->WorldBounds();
        const auto along = [&box](Vector3 way) {
            return way * (std::abs(way.x) * box.Extents.x + std::abs(way.y) * box.Extents.y +
                          std::abs(way.z) * box.Extents.z);
        };
        const Vector3 half = along(eye.Right()) + along(eye.Up()); // as deep as its middle: it isn't a box
        const Vector3 lower = camera.WorldToScreen(box.Center - half), upper = camera.WorldToScreen(box.Center + half);
        if (lower.z <= 0) continue; // behind the camera
        low = {std::min(low.x, lower.x), std::min(low.y, lower.y)};
        high = {std::max(high.x, upper.x), std::max(high.y, upper.y)};
    }
    if (!(low.x < high.x && low.y < high.y)) return std::nullopt;
    return platform::Rect(low, high - low);
}

} // namespace kt7
