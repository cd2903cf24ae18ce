#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Shoalcore {

// What is saved of a sphere. Lengths in cm.
struct ScatteredSpherePersistData {
    platform::Vector3 localPosition; // in its host's frame, at the host's real size
    float radius = 0;
    float density = 0; // roots per cm²
    int32_t seed = 0;
    float algaeSize = 0;           // of what grows there
    platform::Vector3 localNormal; // the way the brush looked, into the surface

    friend bool operator==(const ScatteredSpherePersistData&, const ScatteredSpherePersistData&) = default;
};

// A dab of the brush on a decoration, the gravel or the rock wall: here grows one kind of carpet. Belongs to its host's
// list and moves with the host.
struct ScatteredSphere : ScatteredSpherePersistData {
    ScatteredSphere() = default;
    explicit ScatteredSphere(const ScatteredSpherePersistData& saved) : ScatteredSpherePersistData(saved) {}

    float renderRadius() const { return 1.5f * radius; } // as far as its roots reach
    float renderRadiusQ() const { return renderRadius() * renderRadius(); }
    void Scale(float factor) { radius *= factor, localPosition *= factor; }
};

// The spheres of one host by the name of their kind.
using ScatteredPersistData = std::map<std::string, std::vector<ScatteredSpherePersistData>, std::less<>>;

} // namespace Shoalcore
