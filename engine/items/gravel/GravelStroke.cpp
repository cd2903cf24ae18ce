/*
 * Finds where a ray meets the floor's mesh and changes the grid points around that place. The
 * constructor stores the hit; each stroke then goes through ForPoints, which does nothing if the
 * ray missed. Strokes write only to the grid, while distances come from the mesh's positions, so
 * the mesh has to be rebuilt before a change shows.
 */
#include "engine/items/gravel/GravelStroke.h"

#include "engine/items/gravel/GravelGrid.h"
#include "platform/drawing/Mesh.h"

#include <limits>
#include <optional>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float Steepest = 1.25f; // greatest height difference between neighbouring points, cm

std::optional<Vector3> HitOf(const Ray& ray, Vector3 a, Vector3 b, Vector3 c) {
    constexpr float tiny = 1e-7f;
    const Vector3 e1 = b - a, e2 = c - a, across = Cross(ray.Direction, e2);
    const float size = Dot(e1, across);
    // The ray runs parallel to the triangle, or the triangle has no area, as can happen where
    // points of a round floor slid together.
    if (std::fabs(size) < tiny) return {};
    const Vector3 from = ray.Origin - a, up = Cross(from, e1);
    const float u = Dot(from, across) / size, v = Dot(ray.Direction, up) / size, way = Dot(e2, up) / size;
    if (u < 0 || u > 1 || v < 0 || u + v > 1 || way <= tiny) return {};
    return ray.At(way);
}

} // namespace

GravelStroke::GravelStroke(GravelGrid& grid, const Mesh& shape, const Ray& ray, float radius, float power)
    : grid_(grid), shape_(shape), power_(power), reach_(CeilToInt(radius / verticesPerUnit)) {
    float nearest = std::numeric_limits<float>::max();
    const auto cells = static_cast<size_t>((grid.pointWidth - 1) * (grid.pointHeight - 1));
    // The surface's triangles come first, six indices per cell, so the walls behind the glass
    // can't be hit.
    const std::span<const int> surface = shape.Triangles().first(6 * cells);
    for (size_t i = 0; i < surface.size(); i += 3) {
        const auto corner = [&](size_t n) { return shape.Positions()[static_cast<size_t>(surface[i + n])]; };
        const std::optional<Vector3> hit = HitOf(ray, corner(0), corner(1), corner(2));
        if (!hit || SqrDistance(*hit, ray.Origin) >= nearest) continue;
        nearest = SqrDistance(*hit, ray.Origin);
        hit_ = *hit;
        vertex_ = surface[i];
    }
}

// A strong brush is also broader, because the power shifts the falloff outwards. At distance 8
// with radius 10 and power 0.4, SmoothStep gets 1 - 0.8 + 0.1 = 0.3.
float GravelStroke::Weight(float distance, float radius, float power) {
    return power * SmoothStep(Clamp01(1 - distance / radius + 0.25f * power));
}

template <class F>
void GravelStroke::ForPoints(F change) {
    if (vertex_ < 0) return;
    const int middleRow = vertex_ / grid_.pointWidth, middle = vertex_ % grid_.pointWidth, window = reach_ + 2;
    for (int row = Max(0, middleRow - window); row <= Min(grid_.pointHeight - 1, middleRow + window); ++row)
        for (int column = Max(0, middle - window); column <= Min(grid_.pointWidth - 1, middle + window); ++column) {
            const Vector3 at = shape_.Positions()[static_cast<size_t>(row * grid_.pointWidth + column)];
            const float distance = Distance(Vector2(at.x, at.z), Vector2(hit_.x, hit_.z));
            // Strictly less, so a reach of 0 changes nothing and the divisions by reach_ can't
            // meet a 0.
            if (distance < static_cast<float>(reach_)) change(column, row, distance);
        }
}

void GravelStroke::Raise(float by, float lowest, float highest) {
    ForPoints([&](int column, int row, float distance) {
        float low = lowest, high = highest;
        for (const auto& [x, z] : {std::pair(0, -1), {-1, 0}, {0, 1}, {1, 0}}) {
            const int i = column + x, j = row + z;
            if (i < 0 || j < 0 || i >= grid_.pointWidth || j >= grid_.pointHeight) continue;
            // Neighbours at 5 and 6 keep the point between 4.75 and 6.25. Points change in place,
            // so later ones already see the new heights of earlier ones.
            low = Max(low, grid_.At(i, j).height - Steepest);
            high = Min(high, grid_.At(i, j).height + Steepest);
        }
        float& height = grid_.At(column, row).height;
        height += Weight(distance, static_cast<float>(reach_), power_) * by;
        height = height < low ? low : Min(height, high);
    });
}

void GravelStroke::PaintKind(bool kindA) {
    ForPoints([&](int column, int row, float distance) {
        float& share = grid_.At(column, row).texStrength;
        share = Clamp01(share + (kindA ? 0.5f : -0.5f) * Weight(distance, static_cast<float>(reach_), power_));
    });
}

void GravelStroke::PaintMoss(float amount) {
    ForPoints([&](int column, int row, float distance) {
        float& moss = grid_.At(column, row).mossStrengthA;
        // Falls off in a straight line, without Weight; a negative amount removes moss.
        moss = Clamp01(moss + (1 - distance / static_cast<float>(reach_)) * amount * 0.5f * power_);
    });
}

void GravelStroke::Smooth() {
    float sum = 0, count = 0;
    ForPoints([&](int column, int row, float) { sum += grid_.At(column, row).height, count += 1; });
    // The mean must be complete before the first height changes, hence two passes. Max avoids a
    // division by zero after a miss.
    const float even = sum / Max(count, 1.0f);
    ForPoints([&](int column, int row, float distance) {
        float& height = grid_.At(column, row).height;
        height += Clamp01(0.25f * Weight(distance, static_cast<float>(reach_), power_)) * (even - height);
    });
}

} // namespace Shoalcore
