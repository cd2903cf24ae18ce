#pragma once

#include "platform/maths/Geometry.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace platform {
class Object;
}

namespace Shoalcore {

// Spheres that things in a tank's carpets fill, such as stones and corals, so that others don't grow into them.
class AlgaeSpheresCollisionChecker {
public:
    void ClearAll();
    void Clear(const platform::Object* parent); // removes all spheres of this item
    void AddSphere(platform::Vector3 center, float radius, const platform::Object* parent);
    // Returns whether the sphere overlaps a known one. Touching isn't overlapping.
    bool HasCollision(platform::Vector3 center, float radius) const;

    // Returns a hash of all spheres that reach into `area`. It doesn't depend on their order.
    uint64_t PlacesIn(const platform::Box& area) const;

    size_t Count() const { return spheres_.size(); }

private:
    struct Sphere {
        platform::Vector3 Center;
        float Radius;
        const platform::Object* Parent;
    };

    void Enter(size_t index);

    std::vector<Sphere> spheres_;
    // Indices of small spheres, for each cell that they touch.
    std::unordered_map<uint64_t, std::vector<uint32_t>> cells_;
    std::vector<uint32_t> large_; // indices of spheres that are too large for cells
};

} // namespace Shoalcore
