#include "platform/maths/Vector.h"

namespace platform {
namespace {

template <class V>
V Towards(V now, V target, float most) {
    V way = target - now;
    float length = way.Length();
    return length <= most || length == 0 ? target : now + way * (most / length);
}

template <class V>
float AngleBetween(V a, V b) {
    float root = std::sqrt(a.SqrLength() * b.SqrLength());
    return root < 1e-15f
               ? 0
               : static_cast<float>(std::acos(static_cast<double>(Clamp(Dot(a, b) / root, -1.0f, 1.0f)))) * ToDegrees;
}

Vector3 Perpendicular(Vector3 v) {
    return (std::fabs(v.x) < 0.8f * v.Length() ? Cross(v, AxisX) : Cross(v, AxisY)).Normalized();
}

// Turns a direction of length 1 towards another by the angle `by`; `between` is the angle between both. In radians.
Vector3 Turn(Vector3 from, Vector3 to, float between, float by) {
    Vector3 side = between > 3.1415f ? Perpendicular(from) : (to - from * Dot(from, to)).Normalized();
    return from * std::cos(by) + side * std::sin(by);
}

float Between(Vector3 a, Vector3 b) { return std::atan2(Cross(a, b).Length(), Dot(a, b)); }

} // namespace

Vector2 MoveTowards(Vector2 now, Vector2 target, float most) { return Towards(now, target, most); }
Vector3 MoveTowards(Vector3 now, Vector3 target, float most) { return Towards(now, target, most); }

float Angle(Vector2 a, Vector2 b) { return AngleBetween(a, b); }
float Angle(Vector3 a, Vector3 b) { return AngleBetween(a, b); }
float SignedAngle(Vector2 from, Vector2 to) { return Angle(from, to) * Sign(Cross(from, to)); }
float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) { return Angle(from, to) * Sign(Dot(axis, Cross(from, to))); }

Vector3 Project(Vector3 v, Vector3 onto) {
    float length = onto.SqrLength();
    return length < std::numeric_limits<float>::min() ? Vector3() : onto * (Dot(v, onto) / length);
}
Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) { return v - Project(v, normal); }

Vector2 ClampLength(Vector2 v, float most) { return v.SqrLength() > most * most ? v * (most / v.Length()) : v; }
Vector3 ClampLength(Vector3 v, float most) { return v.SqrLength() > most * most ? v * (most / v.Length()) : v; }

Vector3 SlerpUnclamped(Vector3 a, Vector3 b, float t) {
    float lengthA = a.Length(), lengthB = b.Length();
    if (lengthA <= 1e-5f || lengthB <= 1e-5f) return LerpUnclamped(a, b, t);
    Vector3 from = a / lengthA, to = b / lengthB;
    float between = Between(from, to);
    if (between < 1e-4f) return LerpUnclamped(a, b, t);
    return Turn(from, to, between, between * t) * LerpUnclamped(lengthA, lengthB, t);
}
Vector3 Slerp(Vector3 a, Vector3 b, float t) { return SlerpUnclamped(a, b, Clamp01(t)); }

Vector3 RotateTowards(Vector3 now, Vector3 target, float mostDegrees, float mostLength) {
    float lengthNow = now.Length(), lengthTarget = target.Length();
    if (lengthNow <= 1e-5f || lengthTarget <= 1e-5f) return MoveTowards(now, target, mostLength);
    Vector3 from = now / lengthNow, to = target / lengthTarget;
    float between = Between(from, to), most = mostDegrees * ToRadians;
    bool thereAlready = between <= most;
    float length = MoveTowards(lengthNow, lengthTarget, mostLength);
    if (thereAlready && length == lengthTarget) return target;
    return (thereAlready ? to : Turn(from, to, between, most)) * length;
}

} // namespace platform
