#pragma once

#include <vector>

#include "engine/contract/animals/FinRays.h"

namespace Shoalcore {

// One fin, ready to be moved: lengthSteps rays of heightSteps points each, ray after ray from the root outwards. Each
// point has two vertices, front and back.
struct FinMesh {
    std::vector<platform::Vector2> uvs, uvsCustomize;   // in the atlas, and among the stickers; one for each vertex
    std::vector<int> triangles;                         // front and back by turns
    std::vector<RootFishFinVerletParticle> roots;       // one a ray
    std::vector<ActiveFishFinVerletParticle> particles; // the other points
    // For each of these points the one to the point before it and, from the second ray on, the one to its neighbour.
    std::vector<FishFinVerletBone> bones;
    std::vector<GapCloseInfoForBuilding> gapCloseInfos;
};

} // namespace Shoalcore
