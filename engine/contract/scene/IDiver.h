#pragma once

#include "platform/maths/Vector.h"

namespace platform {
class Camera;
class RigidBody;
class Transform;
} // namespace platform

namespace Shoalcore {

// The player in a habitat.
class IDiver {
public:
    virtual ~IDiver();

    virtual platform::Camera* myCamera() const = 0;
    virtual platform::Transform& myTransform() const = 0;
    virtual platform::RigidBody* myRigidbody() const = 0;

    virtual void ActivateDiver(bool activate) = 0;
    virtual bool IsActivated() const = 0;
    virtual void SetPositionSet(bool isSet) = 0; // false: he looks for a free place when he starts
    virtual void Move(platform::Vector3 direction, float seconds) = 0;
    virtual void Rotate(platform::Vector2 offset, float seconds) = 0; // sideways, up
    virtual void UpdateAfterEnvironmentChanged() = 0;                 // the habitat's light and view
};

} // namespace Shoalcore
