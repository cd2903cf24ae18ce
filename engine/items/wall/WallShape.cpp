#include "engine/items/wall/WallShape.h"

#include "engine/maths/MyRandom.h"
#include "platform/maths/Noise.h"

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float PaneInset = 0.01f; // from the panes, cm

class RockNoise {
public:
    explicit RockNoise(int32_t seed) : simplex_(seed), worley_(seed) {}

    float At(Vector2 point, NoiseType type, bool bothDirections) const {
        if (type == NoiseType::Simplex) {
            const float value = simplex_.At(point);
            return bothDirections ? value : 0.5f + 0.5f * value;
        }
        const Vector2 distances = worley_.At(point);
        const float steep = type == NoiseType::Whorley ? 1.0f : type == NoiseType::Whorley2x ? 2.0f : 3.0f;
        const float value = Min(steep * (distances.y - distances.x), 1.0f);
        return bothDirections ? (value - 0.5f) * 2 : value;
    }

private:
    SimplexNoise simplex_;
    WorleyNoise worley_;
};

} // namespace

struct WallShape::Plan {
    const Background3DData& record;
    const Background3DDataAddressable& pictures;
    RockNoise noise;
    Box tank;
    Vector4 offsets;      // where both textures begin
    float perCmA, perCmB; // repeats of the textures
    Vector2 first, step;  // of the grid of points on the front

    float Scaled(float scale, bool isRelative) const { return isRelative ? scale / tank.Size().x : scale; }

    // Returns how far the rock stands out from the back pane at a place. `up`: 0 at the bottom, 1 at the top.
    float DepthAt(Vector2 at, float up) const {
        const float smaller = Min(tank.Size().z, tank.Size().y);
        float forward = Lerp(record.baseBottomOffset, record.baseTopOffset, up);
        for (const NoiseData& layer : record.noiseData) {
            const float scale = Lerp(Scaled(layer.bottomScale, layer.scaleIsRelative),
                                     Scaled(layer.topScale, layer.scaleIsRelative), up);
            const float size = layer.offsetIsRelative ? smaller : 1;
            forward += Lerp(layer.bottomOffset * size, layer.topOffset * size, up) *
                       noise.At(at * scale, layer.noiseType, layer.bothDirections);
        }
        return Max(forward, 0.1f); // never behind the pane
    }
    Color ColorAt(Vector2 at) const {
        const float mixed =
            noise.At(at * Scaled(pictures.noiseScale, pictures.noiseScaleIsRelative), pictures.noiseType, false);
        const float lowest = Max(0.0f, (pictures.mixAmount - 0.5f) * 2), highest = Min(2 * pictures.mixAmount, 1.0f);
        const float algae = noise.At(at * Scaled(pictures.algaeNoiseScale, pictures.algaeNoiseScaleIsRelative),
                                     pictures.algaeNoiseType, false);
        return {algae * pictures.algaePower, 1, 1, Lerp(lowest, highest, mixed)};
    }
    Vector4 UvAt(Vector2 at) const {
        return {offsets.x + perCmA * at.x, offsets.y + perCmA * at.y, offsets.z + perCmB * at.x,
                offsets.w + perCmB * at.y};
    }
};

WallShape::WallShape(const Background3DData& record, const Background3DDataAddressable& pictures, int32_t seed,
                     const Box& tank)
    : tank_(tank) {
    const float width = tank.Size().x, height = tank.Size().y;
    const float coarse = 1 - 0.5f * Clamp01(width / 100 - 0.5f); // wide walls have larger pieces
    xSteps = Max(CeilToInt(coarse * width * record.vertexCntPerCm), 2);
    ySteps = Max(CeilToInt(coarse * height * record.vertexCntPerCm), 2);
    xColliderCount = Clamp(CeilToInt(width / 10), 1, 10);
    yColliderCount = Clamp(CeilToInt(height / 10), 1, 10);
    const auto count = static_cast<size_t>(xSteps * (ySteps + 2) + 4 * ySteps);
    Positions.reserve(count), Uvs.reserve(count), Colors.reserve(count);

    MyRandom random(seed);
    Vector4 offsets;
    for (int i = 0; i < 4; ++i) offsets[i] = random.NextFloat();
    const Plan plan{.record = record,
                    .pictures = pictures,
                    .noise = RockNoise(seed),
                    .tank = tank,
                    .offsets = offsets,
                    .perCmA = coarse * pictures.uvCntPerCmTexA,
                    .perCmB = coarse * pictures.uvCntPerCmTexB,
                    .first = {tank.Min().x + PaneInset, tank.Min().y + PaneInset},
                    .step = {(width - 2 * PaneInset) / static_cast<float>(xSteps - 1),
                             (height - 2 * PaneInset) / static_cast<float>(ySteps - 1)}};
    AddFront(plan);
    FillHulls(plan);
    DarkenHollows(plan);
    AddSidesAndTop(plan);
    CalcNormals();
}

void WallShape::AddFront(const Plan& plan) {
    for (int t = 0; t < xSteps; ++t)
        for (int j = 0; j < ySteps; ++j) {
            const float up = static_cast<float>(j) / static_cast<float>(ySteps - 1);
            const Vector2 at = plan.first + plan.step * Vector2(static_cast<float>(t), static_cast<float>(j));
            Positions.emplace_back(at.x, at.y, tank_.Max().z - plan.DepthAt(at, up));
            Uvs.push_back(plan.UvAt(at));
            Colors.push_back(plan.ColorAt(at));
            if (t == 0 || j == 0) continue;
            const int i = t * ySteps + j, p = i - 1, s = ySteps;
            for (const int index : {p - s, i - s, p, p, i - s, i}) Triangles.push_back(index);
        }
}

// Chooses the corners of the colliders: each gets the points in its cell of the front, and four on the pane behind it.
void WallShape::FillHulls(const Plan& plan) {
    Hulls.resize(static_cast<size_t>(xColliderCount * yColliderCount));
    const float cellWidth = tank_.Size().x / static_cast<float>(xColliderCount),
                cellHeight = tank_.Size().y / static_cast<float>(yColliderCount);
    const auto hull = [&](int column, int row) -> std::vector<Vector3>& {
        return Hulls[static_cast<size_t>(column * yColliderCount + row)];
    };
    const auto columnOf = [&](int t) {
        return Min(FloorToInt(static_cast<float>(t) * plan.step.x / cellWidth), xColliderCount - 1);
    };
    const auto rowOf = [&](int j) {
        return Min(FloorToInt(static_cast<float>(j) * plan.step.y / cellHeight), yColliderCount - 1);
    };
    for (int t = 0; t < xSteps; ++t)
        for (int j = 0; j < ySteps; ++j) {
            const Vector3 position = Positions[static_cast<size_t>(t * ySteps + j)];
            const int column = columnOf(t), row = rowOf(j);
            hull(column, row).push_back(position);
            // Neighbouring colliders share the points between them.
            if (const int next = columnOf(t + 1); next != column) hull(next, row).push_back(position);
            if (const int next = rowOf(j + 1); next != row) hull(column, next).push_back(position);
        }
    for (int column = 0; column < xColliderCount; ++column)
        for (int row = 0; row < yColliderCount; ++row)
            for (const int right : {0, 1})
                for (const int above : {0, 1})
                    hull(column, row)
                        .emplace_back(plan.first.x + cellWidth * static_cast<float>(column + right),
                                      plan.first.y + cellHeight * static_cast<float>(row + above), tank_.Max().z);
}

// Darkens hollows, where the rock lies further back than around them.
void WallShape::DarkenHollows(const Plan& plan) {
    const auto front = [&](int t, int j) {
        return Positions[static_cast<size_t>(Clamp(t, 0, xSteps - 1) * ySteps + Clamp(j, 0, ySteps - 1))].z;
    };
    const int reach = Max(RoundToInt(static_cast<double>(1.1f / plan.step.x)), 1);
    for (int t = 0; t < xSteps; ++t)
        for (int j = 0; j < ySteps; ++j) {
            float around = 0;
            for (const int dx : {-reach, 0, reach})
                for (const int dy : {-reach, 0, reach}) around += front(t + dx, j + dy) / 9;
            const float behind = front(t, j) - around;
            Colors[static_cast<size_t>(t * ySteps + j)].g = 1 - 0.55f * SmoothStep(Clamp01(behind / 0.7f));
        }
}

// Adds the sides and the top, which run from the front's edge back to the pane.
void WallShape::AddSidesAndTop(const Plan& plan) {
    const float back = tank_.Max().z;
    const auto strip = [&](int steps, auto edge, Vector2 shift, bool turned) {
        for (int k = 0; k < steps; ++k) {
            const auto from = static_cast<size_t>(edge(k));
            const int a = static_cast<int>(Positions.size()), b = a + 1;
            const Vector3 corner = Positions[from];
            const Vector4 uv = Uvs[from];
            const Color color = Colors[from];
            Positions.insert(Positions.end(), {corner, {corner.x, corner.y, back}});
            const Vector2 moved = shift * (back - corner.z);
            Uvs.insert(Uvs.end(), {uv, uv + Vector4(moved.x * plan.perCmA, moved.y * plan.perCmA, moved.x * plan.perCmB,
                                                    moved.y * plan.perCmB)});
            Colors.insert(Colors.end(), {color, color});
            if (k == 0) continue;
            if (turned)
                for (const int index : {a - 2, a, b - 2, b - 2, a, b}) Triangles.push_back(index);
            else
                for (const int index : {a - 2, b - 2, a, b - 2, b, a}) Triangles.push_back(index);
        }
    };
    const auto left = [](int k) { return k; };
    const auto right = [&](int k) { return (xSteps - 1) * ySteps + k; };
    const auto top = [&](int k) { return k * ySteps + ySteps - 1; };
    strip(ySteps, left, {-1, 0}, false);
    strip(ySteps, right, {1, 0}, true);
    strip(xSteps, top, {0, 1}, false);
}

void WallShape::CalcNormals() {
    Normals.assign(Positions.size(), {});
    for (size_t i = 0; i + 2 < Triangles.size(); i += 3) {
        const auto a = static_cast<size_t>(Triangles[i]), b = static_cast<size_t>(Triangles[i + 1]),
                   c = static_cast<size_t>(Triangles[i + 2]);
        const Vector3 face = Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
        for (const size_t corner : {a, b, c}) Normals[corner] += face;
    }
    for (Vector3& normal : Normals) normal = normal.Normalized();
}

float WallShape::GetPreciseZPos(Vector3 point) const {
    const Vector3 low = tank_.Min(), size = tank_.Size();
    const float x = (point.x - low.x) / size.x * static_cast<float>(xSteps - 1);
    const float y = (point.y - low.y) / size.y * static_cast<float>(ySteps - 1);
    const int ix = Clamp(FloorToInt(x), 0, xSteps - 2), iy = Clamp(FloorToInt(y), 0, ySteps - 2);
    const float fx = Clamp01(x - static_cast<float>(ix)), fy = Clamp01(y - static_cast<float>(iy));
    const auto at = [&](int t, int j) { return Positions[static_cast<size_t>(t * ySteps + j)].z; };
    return Lerp(Lerp(at(ix, iy), at(ix + 1, iy), fx), Lerp(at(ix, iy + 1), at(ix + 1, iy + 1), fx), fy);
}

} // namespace Shoalcore
