/*
 * Tests what a camera sees, in two independent ways. Sees compares a box with the planes of the
 * view and is cheap but generous, while BoundsOnScreen projects sampled vertices of meshes and
 * returns the rectangle around them.
 */
#include "gfx/items/Sight.h"

#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace kt7 {

bool Sees(const platform::Camera& camera, const platform::Box& box) {
    return std::ranges::all_of(camera.FrustumPlanes(), [&](const platform::Plane& plane) {
        const platform::Vector3 n = plane.Normal;
        // How far the box reaches from its centre along the normal: normal (0.6, 0.8, 0) and
        // extents (1, 2, 3) give 2.2, so a centre 2 behind the plane still passes, one 2.5 behind
        // doesn't.
        const float reach =
            std::abs(n.x) * box.Extents.x + std::abs(n.y) * box.Extents.y + std::abs(n.z) * box.Extents.z;
        return plane.Above(box.Center) > -reach;
    });
}

std::optional<platform::Rect> BoundsOnScreen(std::initializer_list<const platform::SceneObject*> parts,
                                             const platform::Camera& camera) {
    using platform::Vector2, platform::Vector3;
    constexpr size_t MostPoints = 400; // per mesh; enough for a good rectangle
    Vector2 low(INFINITY, INFINITY), high = -low;
    const auto add = [&](Vector3 point) {
        const Vector3 seen = camera.WorldToScreen(point);
        if (seen.z <= 0) return; // behind the camera
        low = {std::min(low.x, seen.x), std::min(low.y, seen.y)};
        high = {std::max(high.x, seen.x), std::max(high.y, seen.y)};
    };
    // Uses the vertices, since a mesh's bounds include room for leaves and fins to sway.
    const auto addPoints = [&](const platform::Mesh* mesh, const auto& place) {
        if (!mesh) return;
        const std::vector<Vector3>& points = mesh->Positions();
        // Steps evenly through large meshes: 1000 points give a step of 3, so 334 are projected.
        for (size_t i = 0; i < points.size(); i += 1 + points.size() / MostPoints)
            add(place(*mesh, i).Point(points[i]));
    };
    for (const platform::SceneObject* const object : parts) {
        for (const platform::MeshRenderer* const part : object->GetAllInChildren<platform::MeshRenderer>(false))
            addPoints(part->Mesh().Get(),
                      [toWorld = part->Transform().ToWorld()](const platform::Mesh&, size_t) { return toWorld; });
        for (const platform::SkinnedRenderer* const part : object->GetAllInChildren<platform::SkinnedRenderer>(false))
            addPoints(part->Mesh().Get(), [part](const platform::Mesh& mesh, size_t i) {
                // Follows one bone per vertex, without blending; vertices without weights pass -1.
                return part->BoneToWorld(i < mesh.BoneWeights().size() ? mesh.BoneWeights()[i].Bones[0] : -1);
            });
    }
    // Also true if no point was added, as low is then still infinite.
    if (!(low.x < high.x && low.y < high.y)) return std::nullopt;
    return platform::Rect(low, high - low);
}

} // namespace kt7
