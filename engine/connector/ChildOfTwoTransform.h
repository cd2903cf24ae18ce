#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Only FishBoneBuilder makes it, which nothing uses so far. A bone that hangs between two others.
class ChildOfTwoTransform : public platform::Component {
public:
    bool useTransformOffset = false; // follows both; else it only breathes with the belly
    platform::Ref<platform::Transform> parent1Transform, parent2Transform;
    float parent2Amount = 0; // 0: turned like the first, 1: like the second
    platform::Vector3 positionOffset;
    platform::Vector3 localEulerAngles; // degrees, on top
    bool useBellyOffset = false;
    platform::Vector3 bellyOffset;
    float bellyStrength = 0;

    void Scale(float factor);
    void OnFrame() override;

    static void Describe(platform::Fields<ChildOfTwoTransform>& f);
};

} // namespace Shoalcore
