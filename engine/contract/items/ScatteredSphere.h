#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Shoalcore {

// The part of a ScatteredSphere that is saved. Lengths are in cm.
struct ScatteredSpherePersistData {
    platform::Vector3 localPosition; // relative to the decoration or ground
    float radius = 0;
    float density = 0; // roots per cm²
    int32_t seed = 0;
    float algaeSize = 0;           // size of a single plant in the carpet
    platform::Vector3 localNormal; // direction of the brush, into the surface; on gravel: down

    friend bool operator==(const ScatteredSpherePersistData&, const ScatteredSpherePersistData&) = default;
};

// A place on a surface where one kind of carpet was planted. It moves with the surface.
struct ScatteredSphere : ScatteredSpherePersistData {
    ScatteredSphere() = default;
    explicit ScatteredSphere(const ScatteredSpherePersistData& saved) : ScatteredSpherePersistData(saved) {}

    float renderRadius() const { return 1.5f * radius; } // roots reach this far
    float renderRadiusQ() const { return renderRadius() * renderRadius(); }
    void Scale(float factor) { radius *= factor, localPosition *= factor; }
};

// The spheres of one surface, by the name of their kind of carpet.
using ScatteredPersistData = std::map<std::string, std::vector<ScatteredSpherePersistData>, std::less<>>;

} // namespace Shoalcore
