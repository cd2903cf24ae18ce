#pragma once

#include "platform/maths/Geometry.h"

#include <span>
#include <vector>

namespace Shoalcore {

// A stream of water in a tank, which gets wider and weaker up to `range`. Lengths in cm; `relativePower` from 0 to 1.
class FlowSource {
public:
    FlowSource(platform::Vector3 origin, platform::Vector3 direction, float relativePower, float radius, float range);
    // Returns the stream's force on a ball around `point`.
    platform::Vector3 GetForceAtPoint(platform::Vector3 point, float sampleRadius) const;

private:
    platform::Ray ray_;
    float force_, range_, radiusFullForce_, radiusReducedForce_;
};

// The current in a tank: the forces of all streams, computed once for a grid of cells, and some turbulence everywhere.
class TankCurrent {
public:
    void Create(const platform::Box& bounds, std::span<const FlowSource> sources);
    void Clear() { forces_.clear(); }
    bool Created() const { return !forces_.empty(); }
    // Returns the current's force at a point. `seconds` is the game's time, which stops in pauses.
    platform::Vector3 At(platform::Vector3 point, float seconds, float relativeFlow) const;

private:
    platform::Vector3 low_, perLength_; // perLength_: cells per cm
    int counts_[3] = {};
    std::vector<platform::Vector3> forces_; // for each cell; the z index changes fastest
};

} // namespace Shoalcore
