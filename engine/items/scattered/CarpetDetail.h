#pragma once

#include "engine/items/scattered/CarpetMesh.h"

#include <span>
#include <vector>

namespace Shoalcore {

// Chooses the triangles of a carpet for a camera: each instance gets the level of detail that fits its size on the
// screen.
class CarpetDetail {
public:
    CarpetDetail() = default;
    explicit CarpetDetail(CarpetMesh carpet);

    static float SimplestFrom(const CarpetMesh& carpet); // distance in cm from which all have their simplest shape

    // Sets the camera's position; returns whether the chosen triangles have changed. `lens` multiplies all distances: 1
    // for the usual field of view, 0 for full detail everywhere.
    bool LookFrom(platform::Vector3 eye, float lens);
    std::span<const int> Triangles() const { return chosen_; }

private:
    int StepFor(const CarpetThing& thing, platform::Vector3 eye, float lens) const;

    std::vector<CarpetThing> things_;
    std::vector<std::vector<int>> triangles_; // for each level of detail, the full shapes first
    std::vector<int> steps_, chosen_;         // steps_: level of detail of each instance
    platform::Vector3 eye_;
    float lens_ = 0; // 0 until the first LookFrom
};

} // namespace Shoalcore
