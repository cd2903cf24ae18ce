#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
template <class T>
class Fields;
}

namespace CrabEngine {

class Crab;

// For cameras: follows the first crab in the scene and looks at it. Only test scenes use CrabFollowCamera so far.
class CrabFollowCamera : public platform::Component {
public:
    float smoothSpeed = 0.125f;       // share of the remaining distance that it moves per frame
    platform::Vector3 locationOffset; // from the crab, in world space

    Crab* crab();

    void OnFrame() override;
    static void Describe(platform::Fields<CrabFollowCamera>& f);

private:
    platform::Ref<Crab> crab_;
};

} // namespace CrabEngine
