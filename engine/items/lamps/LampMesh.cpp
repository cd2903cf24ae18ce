/*
 * Builds the meshes of the main lamp and of spotlights, and a collision box for the main lamp.
 * Both functions fill a Parts object: a flat body that shines below, and holders that reach from
 * the tank's rim to it. All shapes end up in Face, which adds four vertices and two triangles, and
 * Finish moves the collected arrays into a mesh, so it has to be the last call.
 */
#include "engine/items/lamps/LampMesh.h"

#include "engine/contract/tank/IAquarium.h"
#include "engine/maths/ShcHelper.h"
#include "platform/maths/Quaternion.h"

#include <cmath>
#include <vector>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr Color Housing{0, 0, 0, 0}, Shining{1, 1, 1, 1};

// Faces share no vertices, so each has its own normal and colour, and edges stay sharp.
class Parts {
public:
    void Box(Vector3 center, Vector3 size, Quaternion turn = {}, bool shines = false) {
        for (int axis = 0; axis < 3; ++axis)
            for (const float side : {-1.0f, 1.0f}) {
                Vector3 out, u, v;
                out[axis] = side;
                u[(axis + 1) % 3] = 1, v[(axis + 2) % 3] = side; // corners run the same way round on all faces
                const Vector3 half = size * 0.5f;
                Face({center + turn * ((out - u - v) * half), center + turn * ((out + u - v) * half),
                      center + turn * ((out + u + v) * half), center + turn * ((out - u + v) * half)},
                     turn * out, shines && axis == 1 && side < 0 ? Shining : Housing);
            }
    }

    // Adds a flat body with round corners. Its underside shines, except for an edge of width `rim`.
    void Body(Vector3 center, Vector2 size, float height, float radius, float rim) {
        std::vector<Vector2> outline;
        constexpr int steps = 5;
        const Vector2 inner = size * 0.5f - Vector2(radius, radius);
        for (int corner = 0; corner < 4; ++corner)
            for (int i = 0; i <= steps; ++i) {
                // Each corner is a quarter circle of six points, around a middle that lies
                // `radius` inside both sides: corner 0 goes from +x to +z, corner 1 from +z to -x.
                // The straight sides come from joining one corner's last point to the next one's
                // first.
                const float turn = (static_cast<float>(corner) + static_cast<float>(i) / steps) * Pi / 2;
                const Vector2 out(std::cos(turn), std::sin(turn));
                const Vector2 middle(corner == 1 || corner == 2 ? -inner.x : inner.x, corner >= 2 ? -inner.y : inner.y);
                outline.push_back(middle + out * radius);
            }
        // For a width of 31.2 and a rim of 0.6 this is 30 / 31.2, so the shining part ends 0.6
        // before the edge.
        Disc(center, outline, height, (size - Vector2(2 * rim, 2 * rim)) / size);
    }

    // Adds a flat body. `outline` is a closed polygon around `center` in x and z, whose corners go round from +x
    // towards +z. The underside shines inside the outline scaled by `shining`.
    void Disc(Vector3 center, const std::vector<Vector2>& outline, float height, Vector2 shining) {
        const auto at = [&](Vector2 p, float y) { return center + Vector3(p.x, y, p.y); };
        const size_t count = outline.size();
        for (size_t i = 0; i < count; ++i) {
            const Vector2 a = outline[i], b = outline[(i + 1) % count];
            // Equal neighbours would give no direction for `out`.
            if (a == b) continue;
            // Points outwards only because the outline goes round from +x to +z: from (1, 0) to
            // (0, 1) it is (1, 0, 1) before normalizing.
            const Vector3 out = Vector3(b.y - a.y, 0, a.x - b.x).Normalized();
            Face({at(a, 0), at(a, height), at(b, height), at(b, 0)}, out, Housing);
            // The center is given twice, so one of the face's two triangles is empty and the other
            // is a slice of the disc.
            Face({at({}, height), at({}, height), at(b, height), at(a, height)}, AxisY, Housing);
            Face({at(a * shining, 0), at(a, 0), at(b, 0), at(b * shining, 0)}, -AxisY, Housing);
            Face({at({}, 0), at(a * shining, 0), at(b * shining, 0), at({}, 0)}, -AxisY, Shining);
        }
    }

    Ref<Mesh> Finish() {
        const Ref<Mesh> mesh = New<Mesh>();
        mesh->SetPositions(std::move(positions_));
        mesh->SetNormals(std::move(normals_));
        mesh->SetColors(std::move(colors_));
        mesh->SetTriangles(triangles_);
        return mesh;
    }

private:
    void Face(const std::array<Vector3, 4>& corners, Vector3 out, Color color) {
        const int first = static_cast<int>(positions_.size());
        for (const Vector3 corner : corners) {
            positions_.push_back(corner);
            normals_.push_back(out);
            colors_.push_back(color);
        }
        // Sums both triangles, because one of them may be empty. If the sum looks away from `out`,
        // the order is reversed, so callers may give the corners in either direction, as long as
        // they go round.
        const Vector3 turned = Cross(corners[1] - corners[0], corners[2] - corners[0]) +
                               Cross(corners[2] - corners[0], corners[3] - corners[0]);
        const bool right = Dot(turned, out) > 0;
        for (const int i : right ? std::array{0, 1, 2, 0, 2, 3} : std::array{0, 2, 1, 0, 3, 2})
            triangles_.push_back(first + i);
    }

    std::vector<Vector3> positions_, normals_;
    std::vector<Color> colors_;
    std::vector<int> triangles_;
};

constexpr float Rod = 0.35f, BodyHeight = 1, BodyRim = 0.6f;

// Adds a clamp on the tank's rim, and a rod from there up and over to the lamp.
void AddHolder(Parts& parts, Vector3 rim, Vector3 to, float clampLength, Quaternion turn) {
    parts.Box(rim + AxisY * 0.1f, {0.9f, 0.5f, clampLength}, turn);
    const Vector3 top(rim.x, to.y, rim.z);
    // Longer by Rod, so that it reaches half a rod's width past the arm's middle line and closes
    // the corner.
    parts.Box((rim + top) * 0.5f, {Rod, top.y - rim.y + Rod, Rod}, turn);
    const Vector3 arm = to - top;
    // `to` and `top` have the same height, so the arm is level; the rotation lays the box's x axis
    // along it.
    parts.Box(top + arm * 0.5f, {arm.Length() + Rod, Rod, Rod}, LookRotation(Cross(arm.Normalized(), AxisY)));
}

} // namespace

LampShape MakeMainLamp(const IAquarium& aquarium) {
    const Box tank = aquarium.bounds();
    const float glass = aquarium.glassWidth(), top = aquarium.TopY(), y = top + LampAboveTank;
    const Vector3 middle(tank.Center.x, y, tank.Center.z);
    Parts parts;
    Vector2 size;
    if (aquarium.Kind() == AquariumKind::Round) {
        // 0.9798 is the square root of 1 - 0.2², so a point at `along` and ±0.2 radii lies on the
        // circle.
        const float radius = tank.Extents.x + glass / 2, along = 0.9798f; // where the arms meet the rim
        size = {radius * 2 * along - 6, 0.4f * radius + 2};
        for (const float side : {1.0f, -1.0f})
            for (const float z : {0.2f, -0.2f}) {
                const Vector3 rim = Vector3(tank.Center.x + side * radius * along, top, tank.Center.z + radius * z);
                const Vector3 to(middle.x + side * size.x / 2, y + BodyHeight / 2, rim.z);
                AddHolder(parts, rim, to, 1, LookRotation(Vector3(-z, 0, side * along)));
            }
    } else {
        size = {tank.Size().x - 5 + glass / 2, 0.33f * tank.Size().z};
        for (const float side : {1.0f, -1.0f})
            for (const float z : {1.0f, -1.0f}) {
                const Vector3 rim(tank.Center.x + side * (tank.Extents.x + glass / 2), top,
                                  middle.z + z * tank.Size().z / 8);
                AddHolder(parts, rim, {middle.x + side * size.x / 2, y + BodyHeight / 2, rim.z}, 2, {});
            }
    }
    // The body is larger by the rim, which leaves exactly `size` as the shining area.
    parts.Body(middle, size + Vector2(2 * BodyRim, 2 * BodyRim), BodyHeight, 1, BodyRim);
    return {parts.Finish(), {middle + AxisY, Vector3(size.x + 2, 2, size.y + 2) * 0.5f}};
}

Ref<Mesh> MakeSpot(const IAquarium& aquarium, const SpotlightData& data) {
    const Box tank = aquarium.bounds();
    const float glass = aquarium.glassWidth(), top = aquarium.TopY(), y = top + SpotAboveTank;
    const Vector3 middle(data.position.x, y, data.position.y);
    Parts parts;
    std::vector<Vector2> circle;
    constexpr int steps = 40;
    for (int i = 0; i < steps; ++i) {
        const float turn = static_cast<float>(i) * 2 * Pi / steps;
        circle.push_back(Vector2(std::cos(turn), std::sin(turn)) * data.radius);
    }
    // Leaves a dark edge of 0.5: a radius of 5 gives 0.9. Up to a radius of 0.5 nothing shines,
    // and the lower limit of 0.01 keeps a radius of 0 from dividing by zero.
    const float shining = Max(data.radius - 0.5f, 0.0f) / Max(data.radius, 0.01f);
    parts.Disc(middle, circle, SpotHeight, {shining, shining});

    const Vector3 low = tank.Min() - One * (glass / 2), high = tank.Max() + One * (glass / 2);
    Vector3 rim = middle, across = AxisZ; // across: along the pane
    switch (data.anchor) {
    case SpotAnchor::Left: rim.x = low.x; break;
    case SpotAnchor::Right: rim.x = high.x; break;
    case SpotAnchor::Front: rim.z = low.z, across = AxisX; break;
    case SpotAnchor::Back: rim.z = high.z, across = AxisX; break;
    case SpotAnchor::ClosestCirclePosition: {
        const Vector2 away = data.position - Vector2(tank.Center.x, tank.Center.z);
        // A lamp right in the center has no nearest place on the rim, so it is held from the -x
        // side.
        const Vector2 out = away.Length() < 0.001f ? Vector2(-1, 0) : away.Normalized();
        const float radius = tank.Extents.x + glass / 2;
        rim = {tank.Center.x + out.x * radius, top, tank.Center.z + out.y * radius};
        across = {out.y, 0, -out.x};
        break;
    }
    }
    rim.y = top;
    const bool round = data.anchor == SpotAnchor::ClosestCirclePosition;
    // Straight panes get two holders, 0.4 radii to either side of the lamp's middle; a round rim
    // gets one, as an offset along `across` would leave the circle.
    for (const float side : round ? std::vector{0.0f} : std::vector{-0.4f, 0.4f}) {
        const Vector3 aside = across * (side * data.radius);
        AddHolder(parts, rim + aside, Vector3(middle.x, y + SpotHeight / 2, middle.z) + aside, 1, LookRotation(across));
    }
    return parts.Finish();
}

} // namespace Shoalcore
