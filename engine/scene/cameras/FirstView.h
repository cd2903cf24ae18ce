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

// Chooses the best of several random places: in free water, with animals and landmarks in view. Returns the origin if
// no place is free.
FirstView FindFirstView(const IHabitat& habitat, platform::PhysicsWorld& physics, const platform::Camera& eye,
                        float bodyRadius);

} // namespace Shoalcore
