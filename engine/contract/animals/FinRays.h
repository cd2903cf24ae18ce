#pragma once

#include <optional>

#include "engine/contract/animals/CreatureEnums.h"
#include "platform/drawing/Mesh.h"

// What the soft fins of a live creature are made of: rays of points whose first one, the root, is tied to the body.
// Positions and directions are those of the finished mesh of the body.
namespace Shoalcore {

// Where a ray of a fin grows out of the body. It goes with the skin there.
struct RootFishFinVerletParticle {
    FinType finType = FinType::None;
    platform::Vector3 position;
    std::optional<platform::Vector3> auxNormal;   // along the body's surface or, on its sides, along the ray
    platform::Vector3 upDirection, downDirection; // of the ray when the fin is spread and when it is folded
    platform::BoneWeight boneWeight;
    std::optional<platform::Vector3> bellyOffset; // at a full belly
    float lengthToTop = 0;
};

// A point further out on a ray, which swings.
struct ActiveFishFinVerletParticle {
    platform::Vector3 position;
    float minStiffness = 0; // 0 to 1
    bool respondsToSpeed = true;
};

// Keeps two points from parting.
struct FishFinVerletBone {
    int particle1 = 0, particle2 = 0; // grid points of the fin: ray × heightSteps + step, 0 at the root
};

// A point of the body's outline that bulges out between two roots, and the triangle that covers it on one side of the
// fin. They come in pairs for one point: first the front, then the back.
struct GapCloseInfoForBuilding {
    FinType finType = FinType::None;     // of the root to be made for the first one
    int vPartIdxA = 0, vPartIdxB = 0;    // the roots as grid points
    platform::Vector3 gapClosePos;       // on the body as it is authored
    platform::Vector3 gapClosePosScaled; // in the mesh
    int vPartVIdxA = 0, vPartVIdxB = 0;  // vertices of the fin
};

} // namespace Shoalcore
