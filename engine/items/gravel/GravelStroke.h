#pragma once

#include "platform/maths/Geometry.h"

namespace platform {
class Mesh;
}

namespace Shoalcore {

struct GravelGrid;

// A stroke of the round brush that shapes the floor, around the place where a ray first meets the surface.
class GravelStroke {
public:
    // `radius` is in cm; the stroke reaches about a quarter further. `power`, from 0.1 to 1, is the strength.
    GravelStroke(GravelGrid& grid, const platform::Mesh& shape, const platform::Ray& ray, float radius, float power);

    explicit operator bool() const { return vertex_ >= 0; }

    // Raises the floor by up to `by` cm (lowers it if negative), but limits its slopes to about 45°.
    void Raise(float by, float lowest, float highest);
    void PaintKind(bool kindA);
    void PaintMoss(float amount);
    void Smooth();

    static float Weight(float distance, float radius, float power);

private:
    // Calls `change` for each point inside the stroke, with its column, its row and its distance from the middle.
    template <class F>
    void ForPoints(F change);

    GravelGrid& grid_;
    const platform::Mesh& shape_; // see GravelShape
    int vertex_ = -1;             // a corner of the triangle that the ray hits; -1: it misses
    platform::Vector3 hit_;
    float power_;
    int reach_; // how far the stroke reaches, in cm
};

} // namespace Shoalcore
