#pragma once

#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// The bones of a body, as its mesh needs them.
class N_FishRagdollBase {
public:
    virtual ~N_FishRagdollBase();

    virtual void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const = 0;
    // The mirrored twin of a vertex hangs on the next bone instead.
    virtual bool BoneIdxHasToBeMirrored(int boneIndex) const = 0;
};

} // namespace Shoalcore
