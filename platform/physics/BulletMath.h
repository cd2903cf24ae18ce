#pragma once

#include "platform/maths/Quaternion.h"

#include <LinearMath/btTransform.h>

// Between the engine's values and those of the physics library.
namespace platform {

struct Pose {
    Vector3 Position;
    Quaternion Rotation;

    Vector3 Point(Vector3 local) const { return Position + Rotation * local; }
    Vector3 Local(Vector3 point) const { return Rotation.Conjugate() * (point - Position); }
    friend Pose operator*(const Pose& a, const Pose& b) { return {a.Point(b.Position), a.Rotation * b.Rotation}; }
    friend bool operator==(const Pose&, const Pose&) = default;
};

inline btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(Quaternion q) { return {q.x, q.y, q.z, q.w}; }
inline btTransform ToBullet(const Pose& pose) { return btTransform(ToBullet(pose.Rotation), ToBullet(pose.Position)); }
inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

} // namespace platform
