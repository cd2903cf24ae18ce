#include "engine/animals/swimmers/ChildOfTwoBones.h"

#include "engine/animals/swimmers/SpineRagdoll.h"
#include "platform/scene/Transform.h"

namespace Shoalcore {

using namespace platform;

ChildOfTwoBones::ChildOfTwoBones(Transform& bone, const SpineRagdoll& spine) : bone_(&bone) {
    const Vector3 place = bone.Position();
    int first = 0;
    while (first + 2 < spine.count() && Dot(place - spine.bone(first + 1).Position(), spine.head().Forward()) < 0)
        ++first;
    firstBone_ = &spine.bone(first);
    secondBone_ = &spine.bone(Min(first + 1, spine.count() - 1));
    const Vector3 from = firstBone_->Position(), way = secondBone_->Position() - from;
    mergeFactor_ = way.SqrLength() > 0 ? Clamp01(Dot(place - from, way) / way.SqrLength()) : 0;
    positionOffsetFirst_ = firstBone_->PointToLocal(place);
    positionOffsetSecond_ = secondBone_->PointToLocal(place);
    bone.SetParent(&spine.head());
}

void ChildOfTwoBones::Follow() {
    bone_->SetPose(Lerp(firstBone_->PointToWorld(positionOffsetFirst_),
                        secondBone_->PointToWorld(positionOffsetSecond_), mergeFactor_),
                   Lerp(firstBone_->Rotation(), secondBone_->Rotation(), mergeFactor_) * localRotation);
}

} // namespace Shoalcore
