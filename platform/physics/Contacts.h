#pragma once

#include "platform/maths/Vector.h"

#include <span>

namespace platform {

class Collider;
class RigidBody;

// One point in which two colliders touch.
struct ContactPoint {
    Collider *Own = nullptr, *Other = nullptr;
    Vector3 Point, Normal; // the normal points from the other one to the own
    float Separation = 0;  // below 0: overlap
};

// As the listener's side sees it.
struct Contact {
    Collider* Other = nullptr;
    RigidBody* OtherBody = nullptr; // none: something fixed
    Vector3 RelativeVelocity;       // of the other one, before they touched
    Vector3 Impulse;                // that the own body received
    std::span<const ContactPoint> Points;
};

// Interfaces of components. The calls come after a physics step, when the transforms have their new poses: the first
// one, then one in each step while a side moves freely and is awake. Listeners may change and destroy anything.

// On the object of a body, or of a fixed collider: once per pair of bodies. A body hears of terrain first.
struct ContactListener {
    virtual ~ContactListener() = default;
    virtual void OnContactBegin(const Contact&) {}
    virtual void OnContactStay(const Contact&) {}
};

// On the object of a trigger and of its body: once per trigger and collider. Triggers don't feel each other.
struct TriggerListener {
    virtual ~TriggerListener() = default;
    virtual void OnTriggerEnter(Collider& trigger, Collider& other) {}
    virtual void OnTriggerStay(Collider& trigger, Collider& other) {}
};

} // namespace platform
