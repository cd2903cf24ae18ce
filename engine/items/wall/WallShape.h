#pragma once

#include "engine/items/records/Background3DData.h"
#include "platform/maths/Geometry.h"

#include <vector>

namespace Shoalcore {

// The mesh of a rock wall as plain arrays: a front that is shaped by noise, closed at both sides and at the top. A seed
// must always give the same wall, since a save contains only the seed. Vertex colours: red is the amount of algae,
// green is lower in hollows, alpha is the share of the second texture.
struct WallShape {
    WallShape(const Background3DData& record, const Background3DDataAddressable& pictures, int32_t seed,
              const platform::Box& tank);

    // Returns the front's z at the x and y of `point`.
    float GetPreciseZPos(platform::Vector3 point) const;

    int xSteps = 0, ySteps = 0; // columns and rows of the front
    int xColliderCount = 0, yColliderCount = 0;
    std::vector<platform::Vector3> Positions, Normals;
    std::vector<platform::Vector4> Uvs; // of both textures
    std::vector<platform::Color> Colors;
    std::vector<int> Triangles;
    std::vector<std::vector<platform::Vector3>> Hulls; // corners of the colliders, column by column

private:
    struct Plan;
    void AddFront(const Plan&);
    void FillHulls(const Plan&);
    void DarkenHollows(const Plan&);
    void AddSidesAndTop(const Plan&);
    void CalcNormals();

    platform::Box tank_;
};

} // namespace Shoalcore
