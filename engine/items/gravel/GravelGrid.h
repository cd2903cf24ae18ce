#pragma once

#include "platform/maths/Geometry.h"
#include "platform/maths/Vector.h"

#include <vector>

namespace platform {
class Random;
}

namespace Shoalcore {

struct AutoAquaGravelData;
struct GravelData;

// A point of the floor.
struct PointDefinition {
    float height = 0;      // above the tank's floor, cm
    float texStrength = 0; // 1: only gravel A, 0: only B
    float mossStrengthA = 0, mossStrengthB = 0;

    friend bool operator==(const PointDefinition&, const PointDefinition&) = default;
};

// The floor of a tank as a grid of points: columns along x, rows from the front glass to the back.
struct GravelGrid {
    int pointWidth = 0, pointHeight = 0;
    std::vector<PointDefinition> points; // row by row

    GravelGrid() = default;
    // For a floor of that width and depth. At least 2 × 2 points.
    GravelGrid(platform::Vector3 floorSize, float pointsPerCm);

    PointDefinition& At(int column, int row) {
        return points[static_cast<size_t>(row) * static_cast<size_t>(pointWidth) + static_cast<size_t>(column)];
    }
    const PointDefinition& At(int column, int row) const { return const_cast<GravelGrid*>(this)->At(column, row); }

    // At a place from 0 to 1 on both axes, between the points around it. Beyond the edge: that of the edge.
    float Mixed(float PointDefinition::*part, platform::Vector2 place) const;
    const PointDefinition& Nearest(platform::Vector2 place) const;
};

inline constexpr float LowestGravel = 0.5f;                                // cm
inline constexpr float verticesPerUnit = 0.8f, verticesPerUnitUw = 0.125f; // per cm, in tanks and in habitats

// The floor of a player's tank. The same for a seed, for ever. Answers the offsets of both pictures.
platform::Vector4 MakePointsRandomKT7(GravelGrid& grid, int seed, platform::Vector3 tankExtents, bool round,
                                      float minHeight);
// The floor of a habitat.
void MakePointsRandomUw(GravelGrid& grid, int seed, const AutoAquaGravelData& recipe, const GravelData& a,
                        const GravelData& b);
// A plain one. Goes on with the sequence of `chance`.
void MakePointsRandom(GravelGrid& grid, platform::Random& chance, float minHeight, float maxHeight, float bgHeightMult,
                      float sizeInCm, const GravelData& a, const GravelData& b);

} // namespace Shoalcore
