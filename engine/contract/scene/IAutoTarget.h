#pragma once

namespace platform {
class Transform;
}

namespace Shoalcore {

class IAquarium;

// A point for an idle camera to look at. It follows one creature for a while, then another. No camera uses it so far.
class IAutoTarget {
public:
    virtual ~IAutoTarget();

    virtual platform::Transform& myTransform() const = 0;
    virtual void SetTarget(platform::Transform* target) = 0; // jumps to the target at once
    virtual void SetAquarium(IAquarium* aquarium) = 0;       // null when the tank is destroyed
    virtual bool moving() const = 0;
    virtual void SetMoving(bool moving) = 0;
};

} // namespace Shoalcore
