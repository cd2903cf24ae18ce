#pragma once

#include "engine/items/gravel/GravelGrid.h"
#include "platform/maths/Color.h"

#include <span>
#include <vector>

namespace Shoalcore {

// The area that a floor covers, and the shape of its tank.
struct GravelFloor {
    enum Kinds { Rect, Habitat, Round };

    Kinds Kind = Rect;
    platform::Box Bounds; // of the tank; of a habitat with its outer area
    float Radius = 0;     // only for round tanks

    float Bottom() const { return Bounds.Center.y - Bounds.Extents.y; }
    // Converts a place in the world into one on the floor, from 0 to 1 on both axes.
    platform::Vector2 Share(float x, float z) const;
};

// The floor's mesh as plain arrays: the surface and, in tanks, the sides behind the glass and the underside. The vertex
// colours hold the two kinds of moss (red, blue), the share of gravel A (alpha), and 1 at the edge and on the sides
// (green).
struct GravelShape {
    std::vector<platform::Vector3> Positions, Normals;
    std::vector<platform::Vector4> Uvs;     // of gravel A (x, y) and B (z, w)
    std::vector<platform::Vector2> Uvs2;    // 1 on the surface, 0 at the foot of the walls
    std::vector<platform::Vector2> Outward; // direction that a wall faces (x, z); 0 on the surface, empty without walls
    std::vector<platform::Color> Colors;
    std::vector<int> Triangles, Underside; // those of the surface come first
    platform::Box Bounds;

    // `scales`: repeats of both textures per cm; `offsets`: where the textures begin.
    GravelShape(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales, platform::Vector4 offsets);

    // Returns only the colours, for when only the moss has changed.
    static std::vector<platform::Color> ColorsOf(const GravelGrid& grid, const GravelFloor& floor,
                                                 std::span<const platform::Vector3> positions);

private:
    void WriteSurface(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales,
                      platform::Vector4 offsets);
    void WriteWalls(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales);
    void WriteRim(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales,
                  platform::Vector4 offsets);
};

} // namespace Shoalcore
