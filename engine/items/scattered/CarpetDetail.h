#pragma once

#include "engine/items/scattered/CarpetMesh.h"

#include <span>
#include <vector>

namespace Shoalcore {

// Chooses the triangles of a carpet for a camera: each instance gets the level of detail that fits its size on the
// screen, and those in front come first, so that hidden ones cost little.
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
    int StepFor(float sizes) const; // `sizes`: distance in sizes of the instance
    void Sort();

    std::vector<CarpetThing> things_;
    std::vector<std::vector<int>> triangles_; // for each level of detail, the full shapes first
    std::vector<int> steps_;                  // level of detail of each instance
    std::vector<float> distances_;            // of each instance from the eye
    std::vector<int> order_, chosen_;         // order_: indices of the instances, the nearest first
    platform::Vector3 eye_, sortedFrom_;
    float nearest_ = 0; // the least distance
    float lens_ = 0;    // 0 until the first LookFrom
};

} // namespace Shoalcore
