#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"

namespace platform {
class Transform;
}

namespace Shoalcore {

class SpineRagdoll;

// A limb, fin or jaw that sits between two bones of the spine, and is turned against them.
class ChildOfTwoBones {
public:
    ChildOfTwoBones() = default;
    // Between those that lie before and behind it now.
    ChildOfTwoBones(platform::Transform& bone, const SpineRagdoll& spine);

    platform::Transform& bone() const { return *bone_; }
    platform::Quaternion localRotation;

    void Follow(); // each frame

private:
    platform::Ref<platform::Transform> bone_, firstBone_, secondBone_;
    float mergeFactor_ = 0;                                        // 0: follows the first one alone
    platform::Vector3 positionOffsetFirst_, positionOffsetSecond_; // in the bones' frames, unscaled
};

} // namespace Shoalcore
