#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// A bone of a fish. Its pose lies between those of two other bones, or it only moves when the belly swells.
class ChildOfTwoTransform : public platform::Component {
public:
    bool useTransformOffset = false; // true: moves with both parents; false: only moves with the belly
    platform::Ref<platform::Transform> parent1Transform, parent2Transform;
    float parent2Amount = 0; // 0: pose of the first parent, 1: of the second
    platform::Vector3 positionOffset;
    platform::Vector3 localEulerAngles; // additional rotation, in degrees
    bool useBellyOffset = false;
    platform::Vector3 bellyOffset;
    float bellyStrength = 0;

    void Scale(float factor);
    void OnFrame() override;

    static void Describe(platform::Fields<ChildOfTwoTransform>& f);
};

} // namespace Shoalcore
