#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
class Camera;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

// A camera that flies within a tank. Decorations, the glass and the water surface stop it. Nothing in the game
// activates the drone so far.
class Drone : public platform::Component {
public:
    static constexpr float virtualRadius = 1; // cm

    bool IsActivated() const { return active_; }
    void ActivateDrone(bool activate);
    void SetPositionSet(bool isSet) { positionSet_ = isSet; } // false: starts at a new random place next time
    void Move(platform::Vector3 direction, float seconds);    // along the drone's own axes
    void Rotate(platform::Vector2 offset);                    // sideways and up; a unit is 0.25 degrees
    void Zoom(float amount);
    float moveSpeed() const { return moveSpeed_; } // cm/s

    static void Describe(platform::Fields<Drone>&) {}

private:
    bool active_ = false, positionSet_ = false;
    float moveSpeed_ = 10;
};

} // namespace Shoalcore
