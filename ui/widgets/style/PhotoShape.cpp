/*
 * Rebuilds an image's mesh as a rounded rectangle: a fan of triangles around the centre, enclosed
 * by a thin ring that fades to transparent. Modify first takes the tint and the range of texture
 * coordinates from the given mesh, then fits either the rectangle or that range to the picture's
 * proportions, and only then clears the mesh and fills it anew.
 */
#include "ui/widgets/style/PhotoShape.h"

#include "platform/content/ComponentFields.h"
#include "platform/ui/Image.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace kt7 {

using platform::Vector2;

namespace {

// Each quarter circle is divided into six steps of 15 degrees, which gives seven points per
// corner.
constexpr int CornerSteps = 6;
constexpr float Rim = 0.5f; // canvas units over which the edge fades out

} // namespace

void PhotoShape::Describe(platform::Fields<PhotoShape>& fields) {
    fields("Radius", &PhotoShape::Radius);
    fields("Whole", &PhotoShape::Whole);
}

void PhotoShape::Modify(platform::UiMesh& mesh, const platform::Rect& box) {
    platform::Rect rect = box;
    const std::vector<platform::UiVertex>& given = mesh.Vertices();
    if (given.empty() || rect.width <= 2 * Rim || rect.height <= 2 * Rim) return;
    const platform::Color32 tint = given.front().Tint;
    Vector2 uvLow = given.front().Uv, uvHigh = uvLow;
    for (const platform::UiVertex& vertex : given) {
        uvLow = {std::min(uvLow.x, vertex.Uv.x), std::min(uvLow.y, vertex.Uv.y)};
        uvHigh = {std::max(uvHigh.x, vertex.Uv.x), std::max(uvHigh.y, vertex.Uv.y)};
    }
    const auto* const image = Owner().Get<platform::Image>();
    if (image && image->Shown().Picture) {
        const platform::Rect& area = image->Shown().Area;
        // The picture's aspect ratio divided by that of the box. A 200 x 100 picture in a 100 x
        // 100 box gives 2: with Whole the rectangle shrinks to 100 x 50, otherwise a quarter of
        // the texture range is cut off at the left and at the right.
        const float wider = area.width * rect.height / std::max(area.height * rect.width, 1e-6f);
        if (Whole) {
            const Vector2 size =
                box.Size() * Vector2(std::min(wider, 1.0f), std::min(1 / std::max(wider, 1e-6f), 1.0f));
            rect = {box.Center() - size / 2, size};
        } else {
            const Vector2 cut = (uvHigh - uvLow) * 0.5f;
            if (wider > 1) uvLow.x += cut.x * (1 - 1 / wider), uvHigh.x -= cut.x * (1 - 1 / wider);
            if (wider < 1) uvLow.y += cut.y * (1 - wider), uvHigh.y -= cut.y * (1 - wider);
        }
    }
    const auto at = [&](Vector2 point) {
        const Vector2 share{(point.x - rect.x) / rect.width, (point.y - rect.y) / rect.height};
        return platform::UiVertex{platform::Vector3(point),
                                  tint,
                                  {uvLow.x + share.x * (uvHigh.x - uvLow.x), uvLow.y + share.y * (uvHigh.y - uvLow.y)}};
    };

    mesh.Clear();
    mesh.Add(at(rect.Center()));
    const float radius = std::clamp(Radius, Rim, std::min(rect.width, rect.height) / 2);
    for (int corner = 0; corner < 4; ++corner) { // counter-clockwise from the upper right one
        const bool left = corner == 1 || corner == 2, below = corner >= 2;
        const Vector2 middle{left ? rect.x + radius : rect.Max().x - radius,
                             below ? rect.y + radius : rect.Max().y - radius};
        for (int step = 0; step <= CornerSteps; ++step) {
            const float turn =
                (static_cast<float>(corner) + static_cast<float>(step) / CornerSteps) * std::numbers::pi_v<float> / 2;
            const Vector2 outwards{std::cos(turn), std::sin(turn)};
            mesh.Add(at(middle + outwards * (radius - Rim)));
            platform::UiVertex rim = at(middle + outwards * radius);
            // Only the alpha differs from the inner point, so the colour stays the same while the
            // edge fades.
            rim.Tint.a = 0;
            mesh.Add(rim);
        }
    }
    // Vertex 0 is the centre; pair i has its inner point at 1 + 2i and its rim point right after
    // it. The modulo closes the ring: after the last of the 28 pairs, at 55, `next` is 1 again.
    constexpr int Count = 4 * (CornerSteps + 1);
    for (int i = 0; i < Count; ++i) {
        const int inner = 1 + 2 * i, next = 1 + 2 * ((i + 1) % Count);
        mesh.AddTriangle(0, inner, next);
        mesh.AddTriangle(inner, inner + 1, next + 1);
        mesh.AddTriangle(inner, next + 1, next);
    }
}

} // namespace kt7
