#pragma once

#include "platform/maths/Quaternion.h"

namespace platform {

// Turns a body towards a rotation as a damped spring does. One function for all who turn bodies: tune it here.
struct RotationController {
    float Kp = 0, Kd = 0; // stiffness and damping

    // In radians per second², about the world's axes; the spin in radians per second. The present step is looked ahead,
    // so high gains stay calm.
    Vector3 Acceleration(Quaternion now, Quaternion wanted, Vector3 spin, float step) const;
};

} // namespace platform
