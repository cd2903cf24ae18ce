/*
 * Places a bone anew in each frame, either between two parent bones or, without them, at its belly
 * offset alone. If neither applies, the bone stays as it is.
 */
#include "engine/connector/ChildOfTwoTransform.h"

#include "platform/content/ComponentFields.h"
#include "platform/maths/Maths.h"

namespace Shoalcore {

using namespace platform;

// Only lengths grow with the fish; angles, parent2Amount and bellyStrength are ratios or turns and
// stay.
void ChildOfTwoTransform::Scale(float factor) {
    positionOffset *= factor;
    bellyOffset *= factor;
}

void ChildOfTwoTransform::OnFrame() {
    const Vector3 offset = positionOffset + (useBellyOffset ? bellyOffset * bellyStrength : Vector3());
    platform::Transform& bone = Transform();
    if (useTransformOffset && parent1Transform && parent2Transform) {
        // The rotation may go past the parents, the position may not: an amount of 1.5 turns
        // beyond the second parent but stays at its place.
        const Quaternion turn =
            SlerpUnclamped(parent1Transform->LocalRotation(), parent2Transform->LocalRotation(), parent2Amount);
        const Vector3 between =
            Lerp(parent1Transform->LocalPosition(), parent2Transform->LocalPosition(), Clamp01(parent2Amount));
        // The offset turns along with the blended rotation.
        bone.SetLocalPosition(between + turn * offset);
        bone.SetLocalRotation(turn * FromEuler(localEulerAngles));
    } else if (useBellyOffset) {
        bone.SetLocalPosition(offset);
    }
}

void ChildOfTwoTransform::Describe(Fields<ChildOfTwoTransform>& f) {
    using C = ChildOfTwoTransform;
    f("useTransformOffset", &C::useTransformOffset);
    f("parent1Transform", &C::parent1Transform).Optional();
    f("parent2Transform", &C::parent2Transform).Optional();
    f("parent2Amount", &C::parent2Amount);
    f("positionOffset", &C::positionOffset);
    f("localEulerAngles", &C::localEulerAngles);
    f("useBellyOffset", &C::useBellyOffset);
    f("bellyOffset", &C::bellyOffset);
    f("bellyStrength", &C::bellyStrength);
}

} // namespace Shoalcore
