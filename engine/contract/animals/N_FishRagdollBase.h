#pragma once

#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// The bones of a body under construction, as far as its mesh needs them.
class N_FishRagdollBase {
public:
    virtual ~N_FishRagdollBase();

    virtual void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const = 0;
    // Only one half of a body is built, then mirrored. True: the mirrored vertices belong to the next bone (such as the
    // other eye).
    virtual bool BoneIdxHasToBeMirrored(int boneIndex) const = 0;
};

} // namespace Shoalcore
