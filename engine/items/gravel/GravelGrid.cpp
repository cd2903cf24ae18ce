/*
 * Computes the heights and gravel mix of a floor grid from Perlin noise, and reads values back
 * between its points. Each of the three fills draws its random numbers first and then overwrites
 * every point, which also resets both moss strengths to 0. The number of draws therefore doesn't
 * depend on the size of the grid.
 */
#include "engine/items/gravel/GravelGrid.h"

#include "engine/contract/items/AutoAquaGravelData.h"
#include "engine/items/records/GravelData.h"
#include "platform/maths/Exact.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"

using namespace platform;

namespace Shoalcore {
namespace {

template <class F>
void ForEach(GravelGrid& grid, F make) {
    for (int row = 0; row < grid.pointHeight; ++row)
        for (int column = 0; column < grid.pointWidth; ++column)
            make(grid.At(column, row), static_cast<float>(column), static_cast<float>(row));
}

float BackShare(const GravelGrid& grid, float row) { return Clamp01(row / static_cast<float>(grid.pointHeight - 1)); }

// At least 2 points per axis keep the divisor in BackShare above 0. A side of 61 cm at 0.8 points
// per cm gives 48.8, so 49 points.
int PointsAlong(float length, float perCm) { return Clamp(CeilToInt(perCm * length), 2, 4096); }

// Noise over the points of a grid, starting at a random offset.
struct Field {
    float X, Z, Step;

    float At(float column, float row) const { return Perlin(X + Step * column, Z + Step * row); }
};

// x must be drawn before z, or the same seed gives another floor.
Field DrawField(Random& chance, float step) {
    const float x = chance.Float(0, 100);
    const float z = chance.Float(0, 100);
    return {x, z, step};
}

} // namespace

GravelGrid::GravelGrid(Vector3 floorSize, float pointsPerCm)
    : pointWidth(PointsAlong(floorSize.x, pointsPerCm)),
      pointHeight(PointsAlong(floorSize.z, pointsPerCm)),
      points(static_cast<size_t>(pointWidth) * static_cast<size_t>(pointHeight)) {}

// Blends four points, first along x, then along z. With 5 columns, place.x = 0.3 gives u = 1.2, so
// columns 1 and 2 weigh 0.8 and 0.2. At 1, the second index stays on the last point. The grid must
// not be empty.
float GravelGrid::Mixed(float PointDefinition::*part, Vector2 place) const {
    const float u = Clamp01(place.x) * static_cast<float>(pointWidth - 1);
    const float v = Clamp01(place.y) * static_cast<float>(pointHeight - 1);
    const int i0 = FloorToInt(u), j0 = FloorToInt(v);
    const int i1 = Min(i0 + 1, pointWidth - 1), j1 = Min(j0 + 1, pointHeight - 1);
    const float fu = u - static_cast<float>(i0), fv = v - static_cast<float>(j0);
    const float front = LerpUnclamped(At(i0, j0).*part, At(i1, j0).*part, fu);
    const float back = LerpUnclamped(At(i0, j1).*part, At(i1, j1).*part, fu);
    return LerpUnclamped(front, back, fv);
}

const PointDefinition& GravelGrid::Nearest(Vector2 place) const {
    return At(RoundToInt(Clamp01(place.x) * static_cast<float>(pointWidth - 1)),
              RoundToInt(Clamp01(place.y) * static_cast<float>(pointHeight - 1)));
}

Vector4 MakePointsRandomKT7(GravelGrid& grid, int seed, Vector3 tankExtents, bool round, float minHeight) {
    // One draw more, less or in another place changes everything drawn after it.
    Random chance(seed);
    Vector4 offsets;
    for (int i = 0; i < 4; ++i) offsets[i] = chance.Value();
    const bool syncTex = chance.Value() > 0.5f;
    const float wide = Max(2 * tankExtents.x, 2 * tankExtents.z), share = 50 / wide;

    float main = 1, up = 0.25f, down = 0.1f, back = 1;
    // Round tanks skip these four draws and ignore minHeight. Otherwise, minHeight 3, extents.y 20
    // and a draw of 0.05 give main = 3 + 40 * 0.05 = 5 cm.
    if (!round) {
        main = minHeight + 2 * tankExtents.y * chance.Float(0.035f, 0.1f);
        up = chance.Float(0.5f, 3 * share) * main;
        down = main * chance.Float(0, 0.5f);
        back = chance.Float(1.1f, 2);
    }
    // Apart from rounding, share * wide is 50, so this lies between 12.5 and 37.5 in any tank.
    // Shortening the formula could change the last bits, and so the floors of saved seeds.
    const float structure = share * (wide * chance.Float(0.25f, 0.75f));
    const float texture = syncTex ? structure : share * (wide * chance.Float(0.15f, 0.85f));

    const Field heights = DrawField(chance, 0.00125f * structure);
    // With syncTex both fields coincide, so the mix of gravels follows the hills.
    Field kinds = heights;
    if (!syncTex) kinds = DrawField(chance, 0);
    kinds.Step = 0.00125f * texture;
    // Except in round tanks, keeps to the heights that the brush can reach: else sand could reach a small tank's rim.
    const float lowest = round ? 0 : LowestGravel, highest = round ? 1e9f : LowestGravel + tankExtents.y;
    ForEach(grid, [&](PointDefinition& point, float column, float row) {
        const float n = (heights.At(column, row) - 0.5f) * 2, a = BackShare(grid, row);
        // Subtracted below, so a positive n lowers the ground and a negative one raises it. With n
        // = -0.5 and up = 2, the back row rises by 1 cm, the front row by 0.5 cm.
        const float raised = n > 0 ? n * down : (0.5f + 0.5f * a) * n * up;
        const float height = (1 + (back - 1) * a) * main - raised;
        point = {Clamp(height, lowest, highest), Clamp01(kinds.At(column, row)), 0, 0};
    });
    return offsets;
}

void MakePointsRandomUw(GravelGrid& grid, int seed, const AutoAquaGravelData& recipe, const GravelData& a,
                        const GravelData& b) {
    Random chance(seed);
    const Field field = DrawField(chance, 0);
    const float f1 = chance.Float(0.025f, 0.05f);
    const float f2 = chance.Float(0.005f, 0.02f);
    const Field heights{field.X, field.Z, 0.4f * f1}, kinds{field.X, field.Z, 4 * f2};
    ForEach(grid, [&](PointDefinition& point, float column, float row) {
        const float kind = Clamp01(kinds.At(column, row));
        const float grains = 2 * (b.displacePower + kind * (a.displacePower - b.displacePower));
        point = {grains + heights.At(column, row) * recipe.maxHeight, kind, 0, 0};
    });
    if (!recipe.useWave) return;

    const double angle = static_cast<double>(recipe.waveAngle) * ToRadians;
    const auto s = static_cast<float>(Sin(angle)), c = static_cast<float>(Cos(angle));
    std::vector<float> dunes;
    dunes.reserve(grid.points.size());
    ForEach(grid, [&](PointDefinition&, float column, float row) {
        // Gives sharp crests and round troughs. The phase counts points, not cm: at waveAngle 0
        // and waveLengthMult 0.5, crests lie pi / 0.5, about 6.3 rows, apart.
        const double wave = Sin(static_cast<double>((s * column + c * row) * recipe.waveLengthMult));
        dunes.push_back((1 - static_cast<float>(std::abs(wave))) * recipe.waveHeight);
    });
    // Blunts the crests by averaging each point with its neighbours: 4 values in a corner, 6 on an
    // edge, 9 inside. The separate list keeps smoothed values out of later sums, and its index
    // relies on ForEach going row by row.
    for (int row = 0; row < grid.pointHeight; ++row)
        for (int column = 0; column < grid.pointWidth; ++column) {
            float sum = 0, count = 0;
            for (int j = Max(row - 1, 0); j <= Min(row + 1, grid.pointHeight - 1); ++j)
                for (int i = Max(column - 1, 0); i <= Min(column + 1, grid.pointWidth - 1); ++i) {
                    sum += dunes[static_cast<size_t>(j * grid.pointWidth + i)];
                    count += 1;
                }
            grid.At(column, row).height += sum / count;
        }
}

void MakePointsRandom(GravelGrid& grid, Random& chance, float minHeight, float maxHeight, float bgHeightMult,
                      float sizeInCm, const GravelData& a, const GravelData& b) {
    const Field field = DrawField(chance, 0);
    const float f1 = chance.Float(0.025f, 0.05f);
    const float f2 = chance.Float(0.015f, 0.08f);
    const float wide = 1 / Max(1.0f, sizeInCm / 50); // large tanks have wider hills
    // At 200 cm, `wide` is 0.25, which makes the hills four times as wide as at 50 cm or less.
    const Field heights{field.X, field.Z, wide * f1 / 0.8f}, kinds{field.X, field.Z, wide * f2 / 0.8f};
    ForEach(grid, [&](PointDefinition& point, float column, float row) {
        const float kind = Clamp01(kinds.At(column, row));
        const float grains = 0.5f * (b.displacePower + kind * (a.displacePower - b.displacePower));
        const float hills = minHeight + (maxHeight - minHeight) * heights.At(column, row);
        // The factor scales the hills, including minHeight, but not the grains: with bgHeightMult
        // 1.5, hills of 4 cm reach 6 cm in the back row.
        point = {grains + (1 + (bgHeightMult - 1) * BackShare(grid, row)) * hills, kind, 0, 0};
    });
}

} // namespace Shoalcore
