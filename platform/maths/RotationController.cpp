#include "platform/maths/RotationController.h"

namespace platform {

Vector3 RotationController::Acceleration(Quaternion now, Quaternion wanted, Vector3 spin, float step) const {
    const Quaternion turn = wanted * now.Conjugate();
    const Vector3 axis(turn.x, turn.y, turn.z);
    const float sine = axis.Length(), sign = turn.w < 0 ? -1.0f : 1.0f; // the shorter way round
    const float angle = 2 * std::atan2(sine, std::fabs(turn.w));
    const Vector3 way = sine > 1e-7f ? axis * (sign * angle / sine) : axis * (2 * sign);
    return ((way - spin * step) * Kp - spin * Kd) / (1 + Kd * step + Kp * step * step);
}

} // namespace platform
