#pragma once

#include "platform/maths/Geometry.h"

namespace Shoalcore {

struct GravelGrid;
struct GravelShape;

// Nothing makes one so far: a stroke of the round brush that shapes the floor. It takes the points around the place
// where a ray first meets the surface; strokes that miss it do nothing.
class GravelStroke {
public:
    // `radius`: cm; `power`: 0.1 to 1, how strong it is and how wide its core.
    GravelStroke(GravelGrid& grid, const GravelShape& shape, const platform::Ray& ray, float radius, float power);

    explicit operator bool() const { return vertex_ >= 0; }

    // Up or down, within those limits. Never steeper than 45° to the points beside.
    void Raise(float by, float lowest, float highest);
    void PaintKind(bool kindA);
    void PaintMoss(float amount);
    void Smooth();

    // At that distance from its middle.
    static float Weight(float distance, float radius, float power);

private:
    // Calls `change` for each point inside, with its column, its row and its distance.
    template <class F>
    void ForPoints(F change);

    GravelGrid& grid_;
    const GravelShape& shape_;
    int vertex_ = -1; // the nearest one
    platform::Vector3 hit_;
    float power_;
    int reach_; // radius in cm, and half a window of points
};

} // namespace Shoalcore
