/*
 * Builds the picture of a tank as a flat mesh, with depth hinted at by a fixed slant or by
 * flattened circles. Show keeps the two sizes and marks the mesh as outdated; FillMesh later turns
 * them into a scale and a position and hands these to AddBox or AddCylinder. Both compose their
 * picture from AddFace and AddEdge. The vertices have z = 0 and many colours are translucent, so
 * the order of the calls decides what covers what: rear parts must be added before front ones.
 */
#include "ui/windows/containers/TankShape.h"

#include "platform/content/ComponentFields.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace kt7 {

using platform::Color32, platform::UiMesh, platform::Vector2;

namespace {

// A tank with a depth of 10 has its rear drawn 4.2 to the right of its front and 3 above it.
constexpr Vector2 Backwards(0.42f, 0.3f); // offset on the screen for one unit of depth
// The two levels are fractions of the tank's height. EdgeWidth is in units of the mesh and doesn't
// grow with the tank.
constexpr float WaterLevel = 0.9f, GravelLevel = 0.09f, EdgeWidth = 1;
constexpr float Flat = 0.3f; // height / width of the circles at the top and bottom
// Must be even, because AddCylinder uses Corners / 2 as the leftmost corner and as the start of
// the front half.
constexpr int Corners = 48;
constexpr Color32 WaterAbove(150, 228, 250, 170), WaterBelow(28, 120, 178, 215), Surface(205, 246, 255, 190),
    Side(20, 96, 150, 150), GravelFront(222, 198, 150), GravelTop(240, 222, 182), Glass(255, 255, 255, 205);

// The corners must go round the outline, since the two triangles share the diagonal from the first
// to the third. The first two get the colour `below`, the last two `above`, which gives a gradient
// between these sides.
void AddFace(UiMesh& mesh, const std::array<Vector2, 4>& corners, Color32 below, Color32 above) {
    // Read before the vertices are added, so that the triangles refer to this face and not to
    // earlier ones.
    int first = mesh.Count();
    for (size_t i = 0; i < corners.size(); ++i) mesh.Add({platform::Vector3(corners[i], 0), i < 2 ? below : above, {}});
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

// Draws a line that fades out at both sides, so that it looks smooth at any angle.
void AddEdge(UiMesh& mesh, Vector2 from, Vector2 to, Color32 tint = Glass) {
    constexpr float Fades = 0.8f;
    const Vector2 along = to - from;
    // A vector of length 1 at a right angle to the line. The lower bound avoids a division by zero
    // if both ends coincide; the strips then have no area.
    const Vector2 aside = Vector2(-along.y, along.x) / std::max(along.Length(), 0.01f);
    // Keeps the red, green and blue of the tint, so that only the opacity changes across the
    // fading strips and no dark fringe appears.
    const Color32 clear(tint.r, tint.g, tint.b, 0);
    const auto addStrip = [&](float low, float high, Color32 below, Color32 above) {
        AddFace(mesh, {from + aside * low, to + aside * low, to + aside * high, from + aside * high}, below, above);
    };
    constexpr float half = EdgeWidth / 2;
    // With a width of 1 and fades of 0.8, the three strips reach from -1.3 to -0.5, on to 0.5 and
    // on to 1.3, so a line covers 2.6 units in total.
    addStrip(-half - Fades, -half, clear, tint);
    addStrip(-half, half, tint, tint);
    addStrip(half, half + Fades, tint, clear);
}

// Draws a rectangular tank. `low` is the lower left corner of its front, `back` the offset of the rear side.
void AddBox(UiMesh& mesh, Vector2 low, Vector2 size, Vector2 back) {
    // Takes fractions of the width, height and depth: at(1, 0, 1) is the lower right corner of the
    // rear side.
    const auto at = [&](float right, float up, float behind) {
        return low + Vector2(right * size.x, up * size.y) + back * behind;
    };
    // From here the faces go from the rear to the front. The rear is shifted to the right and up,
    // so the right side and the top are in view, and the left side gets no face of its own.
    AddFace(mesh, {at(0, 0, 1), at(1, 0, 1), at(1, WaterLevel, 1), at(0, WaterLevel, 1)}, Side, Side);
    AddFace(mesh, {at(0, GravelLevel, 0), at(1, GravelLevel, 0), at(1, GravelLevel, 1), at(0, GravelLevel, 1)},
            GravelTop, GravelTop);
    AddFace(mesh, {at(1, 0, 0), at(1, 0, 1), at(1, WaterLevel, 1), at(1, WaterLevel, 0)}, Side, Side);
    AddFace(mesh, {at(0, 0, 0), at(1, 0, 0), at(1, WaterLevel, 0), at(0, WaterLevel, 0)}, WaterBelow, WaterAbove);
    AddFace(mesh, {at(0, WaterLevel, 0), at(1, WaterLevel, 0), at(1, WaterLevel, 1), at(0, WaterLevel, 1)}, Surface,
            Surface);
    // Comes after the water of the front, which starts at the bottom too, and so covers its lowest
    // 9 percent.
    AddFace(mesh, {at(0, 0, 0), at(1, 0, 0), at(1, GravelLevel, 0), at(0, GravelLevel, 0)}, GravelFront, GravelFront);
    AddEdge(mesh, at(0, GravelLevel, 0), at(1, GravelLevel, 0), GravelTop);
    for (const float behind : {1.0f, 0.0f})
        AddEdge(mesh, at(0, WaterLevel, behind), at(1, WaterLevel, behind), Surface);
    for (const float right : {0.0f, 1.0f}) AddEdge(mesh, at(right, WaterLevel, 0), at(right, WaterLevel, 1), Surface);
    for (const float up : {0.0f, 1.0f}) {
        AddEdge(mesh, at(0, up, 0), at(1, up, 0));
        AddEdge(mesh, at(1, up, 0), at(1, up, 1));
        // At the bottom, the rear and left edges are left out, as they would lie behind the
        // contents; the upper rim gets all four.
        if (up > 0) AddEdge(mesh, at(1, up, 1), at(0, up, 1)), AddEdge(mesh, at(0, up, 1), at(0, up, 0));
    }
    // The pairs are read as right and behind. The rear left upright is missing, like the bottom
    // edges that would meet it.
    for (const auto& [right, behind] : {Vector2(0, 0), Vector2(1, 0), Vector2(1, 1)})
        AddEdge(mesh, at(right, 0, behind), at(right, 1, behind));
}

// Draws a round tank. `low` is the centre of its bottom.
void AddCylinder(UiMesh& mesh, Vector2 low, float radius, float height) {
    // Corner 0 is at the right, 12 at the rear, 24 at the left and 36 at the front. Corner 48
    // falls on corner 0 again, so callers can use i + 1 without wrapping.
    const auto at = [&](int corner, float up) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(corner) / Corners;
        return low + Vector2(std::cos(angle) * radius, std::sin(angle) * radius * Flat + up * height);
    };
    const auto addDisc = [&](float up, Color32 tint) {
        // Each face is a slice from the centre. Its last corner is given twice, so its second
        // triangle has no area.
        for (int i = 0; i < Corners; ++i)
            AddFace(mesh, {low + Vector2(0, up * height), at(i, up), at(i + 1, up), at(i + 1, up)}, tint, tint);
    };
    const auto addFront = [&](float from, float to, Color32 below, Color32 above) {
        // From corner 24 on the sine is negative, which is the lower half of the ellipse on the
        // screen and thus the side that faces the player.
        for (int i = Corners / 2; i < Corners; ++i)
            AddFace(mesh, {at(i, from), at(i + 1, from), at(i + 1, to), at(i, to)}, below, above);
    };
    addDisc(GravelLevel, GravelTop);
    addFront(0, WaterLevel, WaterBelow, WaterAbove);
    addDisc(WaterLevel, Surface);
    addFront(0, GravelLevel, GravelFront, GravelFront);
    for (int i = 0; i < Corners; ++i) {
        AddEdge(mesh, at(i, WaterLevel), at(i + 1, WaterLevel), Surface);
        AddEdge(mesh, at(i, 1), at(i + 1, 1));
        // The rear half of the bottom circle stays hidden, while the rim and the water line are
        // full circles.
        if (i >= Corners / 2) AddEdge(mesh, at(i, 0), at(i + 1, 0));
    }
    AddEdge(mesh, at(0, 0), at(0, 1));
    AddEdge(mesh, at(Corners / 2, 0), at(Corners / 2, 1));
}

// Returns the width and height of the drawing, in the unit of `size`.
Vector2 Extent(const SimpleContainerSizeStructBased& size) {
    // The circles reach radius * Flat beyond the height at both ends: a radius of 10 and a height
    // of 20 give a drawing of 20 by 26.
    if (size.Type == IContainerSizeTypes::Round) {
        const auto radius = static_cast<float>(size.Round.RadiusInternal);
        return {2 * radius, static_cast<float>(size.Round.HeightInternal) + 2 * radius * Flat};
    }
    // A front of 20 by 10 with a depth of 10 gives 24.2 by 13.
    const auto depth = static_cast<float>(size.Rect.ZInternal);
    return Vector2(static_cast<float>(size.Rect.XInternal), static_cast<float>(size.Rect.YInternal)) +
           Backwards * depth;
}

} // namespace

void TankShape::Describe(platform::Fields<TankShape>& fields) { fields.Base<platform::Graphic>(); }

void TankShape::Show(const SimpleContainerSizeStructBased& size, const SimpleContainerSizeStructBased& largest) {
    size_ = size;
    largest_ = largest;
    MarkVerticesDirty();
}

void TankShape::FillMesh(UiMesh& mesh) {
    // Done before the check of the size, so that a tank without extent leaves an empty mesh and
    // not the previous drawing.
    mesh.Clear();
    const platform::Rect room = Place().LocalRect();
    const Vector2 extent = Extent(size_), most = Extent(largest_);
    if (extent.x <= 0 || extent.y <= 0) return;
    // One scale for both axes keeps the proportions. A room of 200 by 100 and a largest drawing of
    // 50 by 20 give min(4, 5) = 4. Taking the maximum with the tank's own extent keeps it inside
    // the room even if it exceeds `largest`, and rules out a division by zero.
    const float scale = std::min(room.width / std::max(most.x, extent.x), room.height / std::max(most.y, extent.y));
    const float left = room.Center().x - extent.x * scale / 2; // centred, but always at the bottom
    if (size_.Type == IContainerSizeTypes::Round) {
        const float radius = static_cast<float>(size_.Round.RadiusInternal) * scale;
        // The centre of the bottom is raised by radius * Flat, so that the front curve touches the
        // lower border of the room.
        AddCylinder(mesh, {room.Center().x, room.y + radius * Flat}, radius,
                    static_cast<float>(size_.Round.HeightInternal) * scale);
    } else {
        const Vector2 front(static_cast<float>(size_.Rect.XInternal), static_cast<float>(size_.Rect.YInternal));
        // `left` is derived from the whole extent, including the slant, so the front alone sits
        // left of the middle.
        AddBox(mesh, {left, room.y}, front * scale, Backwards * (static_cast<float>(size_.Rect.ZInternal) * scale));
    }
}

} // namespace kt7
