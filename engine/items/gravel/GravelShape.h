#pragma once

#include "engine/items/gravel/GravelGrid.h"
#include "platform/maths/Color.h"

#include <array>
#include <vector>

namespace Shoalcore {

// Where a floor lies.
struct GravelFloor {
    enum Kinds { Rect, Habitat, Round };

    Kinds Kind = Rect;
    platform::Box Bounds; // of the tank; of a habitat with its outer area
    float Radius = 0;     // round tanks

    float Bottom() const { return Bounds.Center.y - Bounds.Extents.y; }
    // From 0 to 1 over the floor.
    platform::Vector2 Share(float x, float z) const;
};

// The drawn floor as plain arrays: the surface, and in tanks its walls behind the glass and the underside. Colour: moss
// of both kinds in red and blue, alpha the share of gravel A, green 1 at the edge and on walls.
struct GravelShape {
    std::vector<platform::Vector3> Positions, Normals;
    std::vector<platform::Vector4> Uvs;  // of both pictures
    std::vector<platform::Vector2> Uvs2; // 1 on the surface, 0 at the foot of the walls
    std::vector<platform::Color> Colors;
    std::vector<int> Triangles, Underside; // written once
    size_t SurfaceIndices = 0;             // of Triangles, the first ones
    platform::Box Bounds;

    // Writes everything anew. `scales`: pictures per cm, `offsets`: where they begin.
    void Update(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales, platform::Vector4 offsets);
    // Moss alone has changed.
    void UpdateColors(const GravelGrid& grid, const GravelFloor& floor);

private:
    void WriteSurface(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales,
                      platform::Vector4 offsets);
    void WriteWalls(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales);
    void WriteRim(const GravelGrid& grid, const GravelFloor& floor, platform::Vector2 scales,
                  platform::Vector4 offsets);
    size_t VertexCount(const GravelGrid& grid, const GravelFloor& floor) const;
    void Triangle(std::vector<int>& into, int a, int b, int c);

    bool triangulated_ = false;
};

} // namespace Shoalcore
