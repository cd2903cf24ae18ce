#pragma once

#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// The bones of a fish, for the code that builds its mesh.
class N_FishRagdollBase {
public:
    virtual ~N_FishRagdollBase();

    virtual void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const = 0;
    // Only one half of a body is built, then it is mirrored. Returns whether the mirrored vertices of this bone follow
    // the next bone instead: those of the left eye, for example, become the right eye.
    virtual bool BoneIdxHasToBeMirrored(int boneIndex) const = 0;
};

} // namespace Shoalcore
