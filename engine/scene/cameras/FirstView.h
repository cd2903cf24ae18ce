#pragma once

#include "platform/maths/Vector.h"

namespace platform {
class Camera;
class PhysicsWorld;
} // namespace platform

namespace Shoalcore {

class IHabitat;

// Where a dive begins and what the diver looks at first.
struct FirstView {
    platform::Vector3 Place, Target;
};

// The best of several chance places: in free water, with animals and landmarks in sight and nothing right before his
// eyes. Sees as the camera does, but from wherever it tries; a body of that radius, in cm, has room there.
FirstView FindFirstView(const IHabitat& habitat, platform::PhysicsWorld& physics, const platform::Camera& eye,
                        float bodyRadius);

} // namespace Shoalcore
