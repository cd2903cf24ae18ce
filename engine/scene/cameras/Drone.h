#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
class Camera;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

// Nothing in the game starts it so far.
// A camera that flies within a tank. It stops at what stands there, at the glass and below the surface.
class Drone : public platform::Component {
public:
    static constexpr float virtualRadius = 1; // cm

    bool IsActivated() const { return active_; }
    void ActivateDrone(bool activate);
    void SetPositionSet(bool isSet) { positionSet_ = isSet; } // false: it looks for a place in another tank
    void Move(platform::Vector3 direction, float seconds);    // along its own axes
    void Rotate(platform::Vector2 offset);                    // sideways, up
    void Zoom(float amount);
    float moveSpeed() const { return moveSpeed_; } // cm/s

    static void Describe(platform::Fields<Drone>&) {}

private:
    bool active_ = false, positionSet_ = false;
    float moveSpeed_ = 10;
};

} // namespace Shoalcore
