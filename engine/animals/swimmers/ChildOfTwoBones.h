#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"

namespace platform {
class Transform;
}

namespace Shoalcore {

class SpineRagdoll;

// A limb or fin that is attached between two bones of the spine and turns relative to them.
class ChildOfTwoBones {
public:
    ChildOfTwoBones() = default;
    // Attaches `bone` to the bones of the spine that are now in front of and behind it.
    ChildOfTwoBones(platform::Transform& bone, const SpineRagdoll& spine);

    platform::Transform& bone() const { return *bone_; }
    platform::Quaternion localRotation;

    void Follow(); // call it in each frame

private:
    platform::Ref<platform::Transform> bone_, firstBone_, secondBone_;
    float mergeFactor_ = 0;                                        // 0: only follows the first bone
    platform::Vector3 positionOffsetFirst_, positionOffsetSecond_; // in the bones' local frames
};

} // namespace Shoalcore
