#pragma once

#include "platform/maths/Vector.h"

namespace platform {
class Camera;
class RigidBody;
class Transform;
} // namespace platform

namespace Shoalcore {

// The player as a diver in a habitat.
class IDiver {
public:
    virtual ~IDiver();

    virtual platform::Camera* myCamera() const = 0;
    virtual platform::Transform& myTransform() const = 0;
    virtual platform::RigidBody* myRigidbody() const = 0;

    virtual void ActivateDiver(bool activate) = 0;
    virtual bool IsActivated() const = 0;
    virtual void SetPositionSet(bool isSet) = 0; // false: ActivateDiver looks for a free place
    virtual void Move(platform::Vector3 direction, float seconds) = 0;
    virtual void Rotate(platform::Vector2 offset, float seconds) = 0; // x: to the right, y: up
    virtual void UpdateAfterEnvironmentChanged() = 0; // call it after the habitat's light or view has changed
};

} // namespace Shoalcore
