#pragma once

#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// What the mesh of a body under construction needs to know about its bones.
class N_FishRagdollBase {
public:
    virtual ~N_FishRagdollBase();

    virtual void AddBindPoses(platform::Mesh& mesh, float meshScale, platform::Vector3 meshOffset) const = 0;
    // Returns whether the mirrored copies of this bone's vertices belong to the next bone, such as that of the other
    // eye: only one half of a body is built, then mirrored.
    virtual bool BoneIdxHasToBeMirrored(int boneIndex) const = 0;
};

} // namespace Shoalcore
