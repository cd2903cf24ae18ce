#pragma once

#include <vector>

#include "engine/contract/animals/FinRays.h"

namespace Shoalcore {

// The mesh of a fin. Its points are stored ray by ray, each ray from the root outwards. Each point has two vertices,
// front and back.
struct FinMesh {
    std::vector<platform::Vector2> uvs, uvsCustomize;   // of each vertex, in the atlas and in the stickers' texture
    std::vector<int> triangles;                         // alternating between front and back
    std::vector<RootFishFinVerletParticle> roots;       // one per ray
    std::vector<ActiveFishFinVerletParticle> particles; // the other points
    // For each of `particles`: the bone to the previous point of its ray and, from the second ray on, the bone to the
    // same point of the previous ray. Only a test reads them so far.
    std::vector<FishFinVerletBone> bones;
    std::vector<GapCloseInfoForBuilding> gapCloseInfos;
};

} // namespace Shoalcore
