#pragma once

#include <optional>

#include "engine/contract/animals/CreatureEnums.h"
#include "platform/drawing/Mesh.h"

// The particles that simulate the soft fins of a living creature. A fin consists of rays. Each ray is a chain of
// particles; the first, its root, is fixed to the body. Positions and directions are in the frame of the body's
// finished mesh.
namespace Shoalcore {

struct RootFishFinVerletParticle {
    FinType finType = FinType::None;
    platform::Vector3 position;
    // Normal of the body's outline beside the root; for pectoral fins, the ray's direction; none for tail fins.
    std::optional<platform::Vector3> auxNormal;
    // Directions of the ray when the fin is spread (up) and folded (down). For the right pectoral fin it is the other
    // way round.
    platform::Vector3 upDirection, downDirection;
    platform::BoneWeight boneWeight;
    std::optional<platform::Vector3> bellyOffset; // how far a full belly moves the root; nothing reads it so far
    float lengthToTop = 0;                        // from the root to the tip of the ray
};

// A particle beyond the root of a ray.
struct ActiveFishFinVerletParticle {
    platform::Vector3 position;
    float minStiffness = 0;      // 0 to 1
    bool respondsToSpeed = true; // stiffer while the fish swims fast
};

// A connection between two neighbouring particles. Only a test reads it so far.
struct FishFinVerletBone {
    // Indices in the fin's grid: ray × FinGrid::steps + step, with step 0 at the root.
    int particle1 = 0, particle2 = 0;
};

// A triangle that closes a gap between fin and body, where the body's outline bulges out between the roots of two rays.
// Each gap has two such triangles: the first for the front side of the fin, the second for its back.
struct GapCloseInfoForBuilding {
    FinType finType = FinType::None;     // None for the first of a pair; nothing reads it so far
    int vPartIdxA = 0, vPartIdxB = 0;    // indices of the two roots in the fin's grid
    platform::Vector3 gapClosePos;       // in the units of FishData
    platform::Vector3 gapClosePosScaled; // in the frame of the mesh
    int vPartVIdxA = 0, vPartVIdxB = 0;  // the roots' vertices; nothing reads them so far
};

} // namespace Shoalcore
