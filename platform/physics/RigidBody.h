#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/physics/RayHit.h"
#include "platform/scene/Component.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <utility>

namespace platform {

class Actor;
class PhysicsSystem;
template <class T>
class Fields;

// Acceleration counts the same for every mass; Force is divided by it.
enum class ForceMode { Acceleration, Force };

// Along and about the axes of the world.
struct FrozenAxes {
    bool MoveX = false, MoveY = false, MoveZ = false, TurnX = false, TurnY = false, TurnZ = false;
    friend bool operator==(const FrozenAxes&, const FrozenAxes&) = default;
    static void Describe(Fields<FrozenAxes>& f);
};

// Moves its object by the rules of physics, with all colliders on it and below that have no body of their own.
// The body's pose and that of its transform are one thing: whoever writes last holds. Written by code it is a jump:
// the velocity stays, nothing in between is touched.
class RigidBody : public Component {
public:
    float Mass() const { return mass_; } // reads back exactly; with 0 the body stays where it is
    void SetMass(float mass);
    float Drag() const { return drag_; } // share of the speed lost per second, likewise of the spin
    void SetDrag(float drag) { drag_ = drag; }
    float SpinDrag() const { return spinDrag_; }
    void SetSpinDrag(float drag) { spinDrag_ = drag; }
    bool Gravity() const { return gravity_; }
    void SetGravity(bool gravity);
    // Stays where code puts it. It presses others out of an overlap but never gives them speed.
    bool Kinematic() const { return kinematic_; }
    void SetKinematic(bool kinematic);
    // Without it the body moves on, touches nothing and is found by no query.
    bool Collides() const { return collides_; }
    void SetCollides(bool collides);
    // From OnFrame on the transform shows the pose between the last two steps. The properties here stay exact.
    bool Interpolated() const { return interpolated_; }
    void SetInterpolated(bool interpolated) { interpolated_ = interpolated; }

    float MaxSpin() const { return maxSpin_; } // radians per second
    void SetMaxSpin(float spin) { maxSpin_ = spin; }
    // How fast an overlap opens, units per second. 0: it stays in, but goes no deeper.
    float MaxPushOut() const { return maxPushOut_; }
    void SetMaxPushOut(float speed);
    // Half of speed² + spin², below which a body falls asleep together with what it touches.
    float SleepThreshold() const { return sleepThreshold_; }
    void SetSleepThreshold(float threshold);
    uint32_t ExcludedLayers() const { return excludedLayers_; } // bit n stands for layer n
    void SetExcludedLayers(uint32_t layers);
    const FrozenAxes& Frozen() const { return frozen_; }
    void SetFrozen(const FrozenAxes& axes);

    // Where it is, also amid steps. Nothing in the game sets these two so far: its bodies follow MoveTo and transforms.
    Vector3 Position() const; // of the object's origin
    void SetPosition(Vector3 position);
    Quaternion Rotation() const;
    void SetRotation(Quaternion rotation);
    Vector3 Velocity() const; // of the centre of mass
    void SetVelocity(Vector3 velocity);
    Vector3 Spin() const; // radians per second about world axes
    void SetSpin(Vector3 spin);
    Vector3 CenterOfMass() const; // in the world
    // Where its mass lies, in the object's own frame. None: in the middle of its solid colliders.
    const std::optional<Vector3>& MassPoint() const { return massPoint_; }
    void SetMassPoint(std::optional<Vector3> point);
    bool Asleep() const;
    std::span<Collider* const> Colliders() const; // for tests

    // These add up until the next step of the body's world.
    void Push(Vector3 force, ForceMode mode = ForceMode::Acceleration);
    void Turn(Vector3 torque, ForceMode mode = ForceMode::Acceleration);
    void Drift(Vector3 acceleration); // as a push, but it lets the body fall asleep, and wakes nobody
    // Jumps there in the next step; the velocity stays.
    void MoveTo(Vector3 position);
    // Called after each step that has moved it, before anybody sees the new poses: here code may put right what the
    // solver left, by Shift and the velocity.
    void SetAfterStep(std::function<void()> settle) { afterStep_ = std::move(settle); }
    // No jump: what is drawn moves there smoothly, and nobody wakes.
    void Shift(Vector3 offset);
    // Moves all solid colliders along and answers the first thing that the body would touch.
    std::optional<RayHit> Sweep(Vector3 direction, float length = Unlimited,
                                Triggers triggers = Triggers::Ignore) const;

    static void Describe(Fields<RigidBody>& f);

protected:
    void Switched(bool on) override;
    void TreeChanged() override;

private:
    friend class Actor;
    friend class BulletWorld;
    friend class PhysicsSystem;

    Actor* Current() const; // with everything that code has changed; none while switched off
    void Changed();
    void Refuse();

    float mass_ = 1, drag_ = 0, spinDrag_ = 0;
    float maxSpin_ = 7, maxPushOut_ = 10, sleepThreshold_ = 0.005f;
    bool gravity_ = true, kinematic_ = false, collides_ = true, interpolated_ = false;
    FrozenAxes frozen_;
    std::optional<Vector3> massPoint_;
    uint32_t excludedLayers_ = 0;
    Actor* actor_ = nullptr;  // while switched on
    Vector3 velocity_, spin_; // to begin with
    std::function<void()> afterStep_;
};

} // namespace platform
