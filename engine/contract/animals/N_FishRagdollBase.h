#pragma once

#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// The bones of a fish, for the code that builds its mesh.
class N_FishRagdollBase {
public:
    virtual ~N_FishRagdollBase();

    virtual void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const = 0;
    // Returns whether the mirrored copies of this bone's vertices belong to the next bone. Only the left half of a body
    // is built, then it is mirrored: so the left eye's bone comes right before the right eye's.
    virtual bool BoneIdxHasToBeMirrored(int boneIndex) const = 0;
};

} // namespace Shoalcore
