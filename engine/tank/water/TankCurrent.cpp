/*
 * Computes the water's push on things in a tank. Each stream is a widening, fading cone; Create
 * adds up all of them once for the middle of each cell, and At only looks up a cell and adds
 * turbulence that depends on place and time. Before Create and after Clear, At returns zero,
 * without turbulence.
 */
#include "engine/tank/water/TankCurrent.h"

#include "platform/maths/Maths.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

// A quick sine, correct to about three digits: the current is needed thousands of times in a frame.
float Sine(float angle) {
    constexpr float roundsOff = 12'582'912; // 1.5 × 2²³: adding and subtracting it rounds to a whole number
    // Brings the angle into -Pi to Pi, where the series below is accurate: 7 / (2 * Pi) = 1.11
    // rounds to 1, which leaves 0.717. The sum must be evaluated from left to right; if the
    // compiler may reorder it, the rounding vanishes.
    const float x = angle - 2 * Pi * (angle / (2 * Pi) + roundsOff - roundsOff), square = x * x;
    constexpr float c3 = -1 / 6.0f, c5 = 1 / 120.0f, c7 = -1 / 5040.0f, c9 = 1 / 362'880.0f, c11 = -1 / 39'916'800.0f;
    return x * (1 + square * (c3 + square * (c5 + square * (c7 + square * (c9 + square * c11)))));
}

} // namespace

// The force is 1 to 10, so a power of 0 still gives a weak stream. The direction needs length 1,
// because GetForceAtPoint takes the length of a cross product as the distance from the axis.
FlowSource::FlowSource(Vector3 origin, Vector3 direction, float relativePower, float radius, float range)
    : ray_{origin, direction.Normalized()},
      force_(1 + 9 * Clamp01(relativePower)),
      range_(Max(range, 0.0f)),
      radiusFullForce_(radius),
      radiusReducedForce_(2 * radius) {}

Vector3 FlowSource::GetForceAtPoint(Vector3 point, float sampleRadius) const {
    const Vector3 way = point - ray_.Origin;
    const float distance = way.Length();
    if (distance >= range_ + sampleRadius) return {};
    const float aside = Cross(ray_.Direction, way).Length(), share = range_ > 0 ? Clamp01(distance / range_) : 1;
    // For a radius of 2 and a `sampleRadius` of 1, the reach halfway along the range is 2 + 1 + 1
    // = 4. Up to 3 from the axis the force isn't reduced further; at 3.5 a quarter of it is left.
    const float reach = radiusFullForce_ + share * (radiusReducedForce_ - radiusFullForce_) + sampleRadius;
    if (aside >= reach) return {};
    const Vector3 force = ray_.Direction * ((1 - share) * force_);
    if (aside < radiusFullForce_ + sampleRadius) return force;
    return force * (1 - (aside - radiusFullForce_) / (reach - radiusFullForce_));
}

void TankCurrent::Create(const Box& bounds, std::span<const FlowSource> sources) {
    const Vector3 size = bounds.Size();
    low_ = bounds.Min();
    Vector3 cell;
    for (int axis = 0; axis < 3; ++axis) {
        // Cells are about 5 cm long, but there are 4 to 20 on each axis: 60 cm gives 12 cells, 10
        // cm gives 4 of 2.5 cm, 200 cm gives 20 of 10 cm. The size must not be 0, as it ends up in
        // a divisor.
        counts_[axis] = CeilToInt(Clamp(size[axis] / 5, 4.0f, 20.0f));
        cell[axis] = size[axis] / static_cast<float>(counts_[axis]);
        perLength_[axis] = 1 / cell[axis];
    }
    // Half of the longest edge of a cell, so that a stream thinner than a cell can still reach it
    // when it misses the middle.
    const float reach = Max(cell.x, Max(cell.y, cell.z)) / 2;
    forces_.assign(static_cast<size_t>(counts_[0]) * static_cast<size_t>(counts_[1]) * static_cast<size_t>(counts_[2]),
                   {});
    auto force = forces_.begin();
    for (int x = 0; x < counts_[0]; ++x)
        for (int y = 0; y < counts_[1]; ++y)
            for (int z = 0; z < counts_[2]; ++z, ++force) {
                const Vector3 middle = low_ + cell * Vector3(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f,
                                                             static_cast<float>(z) + 0.5f);
                for (const FlowSource& source : sources) *force += source.GetForceAtPoint(middle, reach);
            }
}

Vector3 TankCurrent::At(Vector3 point, float seconds, float relativeFlow) const {
    if (forces_.empty()) return {};
    const Vector3 from = point - low_;
    // All three axes follow from `s`, so at a fixed point and flow the turbulence repeats after 2
    // * Pi seconds. The differing factors below keep the axes out of step, and a tenth of the
    // strength remains without flow.
    const float s = std::sin(from.x + from.y + from.z + seconds) * (5 + 5 * relativeFlow);
    const Vector3 unrest = Vector3(Sine(s), Sine(1.3f * s), Sine(1.14f * s + Pi / 2)) * Max(relativeFlow, 0.1f);
    // Finds the nearest cell, also for points outside the tank.
    int index = 0;
    for (int axis = 0; axis < 3; ++axis) {
        // Limits the value before the cast, since converting a float that doesn't fit an int is
        // undefined. The index must match the order of the loops in Create: with counts of 12, 4
        // and 5, cell (2, 1, 3) is (2 * 4 + 1) * 5 + 3 = 48.
        const float cell = from[axis] * perLength_[axis], last = static_cast<float>(counts_[axis] - 1);
        index = index * counts_[axis] + (cell > 0 ? static_cast<int>(cell < last ? cell : last) : 0);
    }
    return forces_[static_cast<size_t>(index)] + unrest;
}

} // namespace Shoalcore
