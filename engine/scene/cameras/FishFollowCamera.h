#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

// Stands still and looks at the object named "Fish", or else at "TestFish": for checking how a fish swims. Only a test
// uses FishFollowCamera so far.
class FishFollowCamera : public platform::Component {
public:
    platform::Vector3 cameraPosition{0, 10, 0};

    void OnStart() override;
    void OnLateFrame() override;
    static void Describe(platform::Fields<FishFollowCamera>& f);

private:
    platform::Ref<platform::Transform> followed_;
};

} // namespace Shoalcore
