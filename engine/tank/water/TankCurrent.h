#pragma once

#include "platform/maths/Geometry.h"

#include <span>
#include <vector>

namespace Shoalcore {

// A stream of water into a tank: strongest at its begin, wider and weaker on its way. Lengths in cm.
class FlowSource {
public:
    FlowSource(platform::Vector3 origin, platform::Vector3 direction, float relativePower, float radius, float range);
    // What reaches a ball around the point.
    platform::Vector3 GetForceAtPoint(platform::Vector3 point, float sampleRadius) const;

private:
    platform::Ray ray_;
    float force_, range_, radiusFullForce_, radiusReducedForce_;
};

// The current in a tank: streams, worked out once for cells of its water, and an unrest that never ends.
class TankCurrent {
public:
    void Create(const platform::Box& bounds, std::span<const FlowSource> sources);
    void Clear() { forces_.clear(); }
    bool Created() const { return !forces_.empty(); }
    // Seconds: of the game, which may pause.
    platform::Vector3 At(platform::Vector3 point, float seconds, float relativeFlow) const;

private:
    platform::Vector3 low_, perLength_; // cells per cm
    int counts_[3] = {};
    std::vector<platform::Vector3> forces_; // z runs fastest
};

} // namespace Shoalcore
