#pragma once

#include "engine/items/records/Background3DData.h"
#include "platform/maths/Geometry.h"

#include <vector>

namespace Shoalcore {

// A wall of rock as plain arrays: a front whose depth is noise, closed at both sides and above. The same for a seed,
// for ever. Colour: algae in red, green half where the rock lies back, alpha the share of the second picture.
struct WallShape {
    WallShape(const Background3DData& record, const Background3DDataAddressable& pictures, int32_t seed,
              const platform::Box& tank);

    // The front's depth there.
    float GetPreciseZPos(platform::Vector3 point) const;

    int xSteps = 0, ySteps = 0; // columns and rows of the front
    int xColliderCount = 0, yColliderCount = 0;
    std::vector<platform::Vector3> Positions, Normals;
    std::vector<platform::Vector4> Uvs; // in both pictures
    std::vector<platform::Color> Colors;
    std::vector<int> Triangles;
    std::vector<std::vector<platform::Vector3>> Hulls; // corners, column by column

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
