#pragma once

#include "platform/maths/Geometry.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace platform {
class Object;
}

namespace Shoalcore {

// The places that grown things of a tank take up, so that others don't grow into them. Carpets ask it thousands of
// times: spheres are found by the cells of a grid.
class AlgaeSpheresCollisionChecker {
public:
    void ClearAll();
    void Clear(const platform::Object* parent); // all of that item
    void AddSphere(platform::Vector3 center, float radius, const platform::Object* parent);
    // Whether it overlaps one of them. Spheres that only touch don't.
    bool HasCollision(platform::Vector3 center, float radius) const;

    // A number that changes with the spheres that reach into that box, but not with their order.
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
    std::unordered_map<uint64_t, std::vector<uint32_t>> cells_; // the small ones, in each cell that they reach
    std::vector<uint32_t> large_;
};

} // namespace Shoalcore
