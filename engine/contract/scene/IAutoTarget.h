#pragma once

namespace platform {
class Transform;
}

namespace Shoalcore {

class IAquarium;

// A point that wanders after one creature, then another: what an idle camera looks at.
class IAutoTarget {
public:
    virtual ~IAutoTarget();

    virtual platform::Transform& myTransform() const = 0;
    virtual void SetTarget(platform::Transform* target) = 0; // jumps there
    virtual void SetAquarium(IAquarium* aquarium) = 0;       // none: the tank goes
    virtual bool moving() const = 0;
    virtual void SetMoving(bool moving) = 0;
};

} // namespace Shoalcore
