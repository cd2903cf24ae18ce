#pragma once

#include "engine/items/scattered/CarpetMesh.h"

#include <span>
#include <vector>

namespace Shoalcore {

// Chooses the triangles of a carpet for one place to see it from: each thing has the shape that its size on the screen
// needs.
class CarpetDetail {
public:
    CarpetDetail() = default;
    explicit CarpetDetail(CarpetMesh carpet);

    static float SimplestFrom(const CarpetMesh& carpet); // cm; from there all have their simplest shape

    // Whether other triangles are needed there than before. `lens`: how much further away things seem than they are.
    bool LookFrom(platform::Vector3 eye, float lens);
    std::span<const int> Triangles() const { return chosen_; }

private:
    int StepFor(const CarpetThing& thing, platform::Vector3 eye, float lens) const;

    std::vector<CarpetThing> things_;
    std::vector<std::vector<int>> triangles_; // ever simpler ones
    std::vector<int> steps_, chosen_;         // of each thing; of all
    platform::Vector3 eye_;
    float lens_ = 0; // none yet
};

} // namespace Shoalcore
