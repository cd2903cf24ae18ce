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

struct PointDefinition {
    float height = 0;      // cm above the tank's bottom
    float texStrength = 0; // 1: only gravel A, 0: only B
    float mossStrengthA = 0, mossStrengthB = 0;

    friend bool operator==(const PointDefinition&, const PointDefinition&) = default;
};

// The floor of a tank or habitat as a grid of points: columns along x, rows from front to back.
struct GravelGrid {
    int pointWidth = 0, pointHeight = 0;
    std::vector<PointDefinition> points; // row by row

    GravelGrid() = default;
    // Creates a flat grid. `floorSize` is in cm.
    GravelGrid(platform::Vector3 floorSize, float pointsPerCm);

    PointDefinition& At(int column, int row) {
        return points[static_cast<size_t>(row) * static_cast<size_t>(pointWidth) + static_cast<size_t>(column)];
    }
    const PointDefinition& At(int column, int row) const { return const_cast<GravelGrid*>(this)->At(column, row); }

    // Returns the value `part`, interpolated between the points around `place`, which goes from 0 to 1 on both axes.
    float Mixed(float PointDefinition::*part, platform::Vector2 place) const;
    const PointDefinition& Nearest(platform::Vector2 place) const;
};

inline constexpr float LowestGravel = 0.5f;                                // cm: least height in rectangular tanks
inline constexpr float verticesPerUnit = 0.8f, verticesPerUnitUw = 0.125f; // points per cm, in tanks and in habitats

// Fills the grid for a player's tank. A seed must always give the same floor, since a save contains only the seed.
// Returns the texture offsets of gravel A (x, y) and B (z, w).
platform::Vector4 MakePointsRandomKT7(GravelGrid& grid, int seed, platform::Vector3 tankExtents, bool round,
                                      float minHeight);
// Fills the grid for a habitat.
void MakePointsRandomUw(GravelGrid& grid, int seed, const AutoAquaGravelData& recipe, const GravelData& a,
                        const GravelData& b);
// Fills the grid with plain, random hills, which rise towards the back by the factor `bgHeightMult`.
void MakePointsRandom(GravelGrid& grid, platform::Random& chance, float minHeight, float maxHeight, float bgHeightMult,
                      float sizeInCm, const GravelData& a, const GravelData& b);

} // namespace Shoalcore
