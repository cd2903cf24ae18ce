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

// Nothing uses it so far.
// On a camera: follows one crab, or else the first one of the scene, and keeps looking at it.
class CrabFollowCamera : public platform::Component {
public:
    float smoothSpeed = 0.125f;       // share of the remaining way that it makes in a frame
    platform::Vector3 locationOffset; // from the crab, in the world

    Crab* crab();

    void OnFrame() override;
    static void Describe(platform::Fields<CrabFollowCamera>& f);

private:
    platform::Ref<Crab> crab_;
};

} // namespace CrabEngine
