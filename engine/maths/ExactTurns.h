#pragma once

#include "platform/maths/Exact.h"
#include "platform/maths/Quaternion.h"

// Rotations and functions that give the same bits on every device, for things that are generated from a seed.
namespace Shoalcore {

inline platform::Quaternion ExactTurn(float degrees, platform::Vector3 axis) {
    const double half = static_cast<double>(degrees) * 0.5 * 0.017453292519943295;
    const auto s = static_cast<float>(platform::Sin(half));
    return {axis.x * s, axis.y * s, axis.z * s, static_cast<float>(platform::Cos(half))};
}
// Like platform::FromEuler. Angles in degrees.
inline platform::Quaternion ExactEuler(float x, float y, float z) {
    return ExactTurn(y, platform::AxisY) * (ExactTurn(x, platform::AxisX) * ExactTurn(z, platform::AxisZ));
}
inline float ExactSin(float radians) { return static_cast<float>(platform::Sin(static_cast<double>(radians))); }
inline float ExactCos(float radians) { return static_cast<float>(platform::Cos(static_cast<double>(radians))); }
inline float ExactPow(float base, float power) {
    return static_cast<float>(platform::Pow(static_cast<double>(base), static_cast<double>(power)));
}

} // namespace Shoalcore
