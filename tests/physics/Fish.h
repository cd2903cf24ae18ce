/*
 * Builds a chain of jointed rigid bodies and makes it swim by pushes and turns. The constructor
 * lays the chain out along x at the origin, joins each segment to the body before it and moves the
 * whole to its place last. Swim turns the head to the target and each segment toward the body
 * ahead, so that a bend runs down the chain; it carries `past`, `phase` and `damper` from call to
 * call. Joint i links bodies i and i + 1, which is also how Gap and Bend count.
 */
#pragma once

#include "platform/maths/RotationController.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace platform {

// A fish like those of the game: a head and a chain of segments that are steered in a direction. Its snout points to
// -x.
struct Fish {
    // `count` must be at least 2: the length is divided by `count - 1`, and Swim turns bodies[2].
    // With size 4 and count 5, the neck is 1 and each segment 0.75 long.
    Fish(Vector3 position, float size, int count) : size(size) {
        head = &Create("fish").Transform();
        const float neck = 0.25f * size, segment = (size - neck) / static_cast<float>(count - 1);
        const float mass = size * size * size * 1e-5f / static_cast<float>(count + 1);
        bodies.push_back(&AddBody(head->Owner(), mass));
        AddHull(head->Owner(), 0, neck);
        // Dividing by this sum makes the sideways limits add up to 180 degrees. With three
        // segments the powers are 0.5, 2 and 3, so the limits are about 16, 65 and 98.
        float sum = 0;
        for (int i = 0; i < count; ++i) sum += BendPower(i, count);
        for (int i = 0; i < count; ++i) {
            Transform& bone = Create("segment", head).Transform();
            bone.SetLocalPosition({neck + static_cast<float>(i) * segment, 0, 0});
            RigidBody& before = *bodies.back();
            bodies.push_back(&AddBody(bone.Owner(), mass));
            if (i < count - 1) AddHull(bone.Owner(), 0, segment);
            Joint& joint = bone.Owner().Add<Joint>();
            joint.SetAngular(JointAxis::Limited, JointAxis::Limited, JointAxis::Limited);
            joint.SetLimitsX(-2, 2);
            joint.SetLimitY(180 * BendPower(i, count) / sum);
            joint.SetLimitZ(5);
            joint.SetProjectDistance(0.1f);
            joint.SetProjectAngle(2);
            // The plain difference can serve as a local anchor only because nothing has been
            // turned or scaled yet.
            joint.SetConnectedAnchor(bone.Position() - before.Transform().Position());
            joint.Connect(&before);
            joints.push_back(&joint);
        }
        head->SetPosition(position);
        // No rotation is all zeros, so this marks that there is no earlier direction to blend
        // with.
        past = Quaternion(0, 0, 0, 0);
    }

    // Steers the fish in the direction `target`. Must be called before each physics step, whose length is `step`
    // seconds.
    void Swim(Vector3 target, float speed, float step = 0.02f) {
        RigidBody& first = *bodies[0];
        // Brings the snout's -x onto the axis that LookRotation aims at the target.
        const Quaternion aside = FromEuler(0, 90, 0);
        const Quaternion wanted = LookRotation(target) * aside;
        // 1 if the snout points at the target, 0.5 if it points sideways and 0 if it points away.
        facing = Clamp01(0.5f - 0.5f * Dot(first.Rotation().Right(), target));
        past = past == Quaternion(0, 0, 0, 0) ? wanted : Lerp(wanted, past, 0.5f);
        const float amount = speed * 50 * step * facing;
        phase += amount / size;
        const Vector3 ahead = Slerp(target, -first.Rotation().Right(), 0.5f) * amount;
        // The speed that covers `way` in one step, less the speed that the body already has.
        const auto reach = [&](Vector3 way, const RigidBody& body) { return (way - body.Velocity() * step) / step; };
        const Vector3 pull = reach(ahead, first);
        first.Push(pull * 20);
        for (size_t i = 1; i < bodies.size(); ++i) bodies[i]->Push(pull);
        // The further the head points away, the harder it is turned: the factor is 50 at facing 0,
        // 25.5 at 0.25 and 1 at 1.
        Steer(first, past, 100, 0.0001f, 50 - 49 * std::min(1.0f, std::sqrt(facing)), step);
        // Grows over 2 s while the fish is on course and halves with each call otherwise, so the
        // swinging fades out quickly in turns.
        damper = facing > 0.9f ? std::min(1.0f, damper + step * 0.5f) : damper * 0.5f;
        if (damper > 0.01f) {
            const Quaternion swing = FromEuler(0, (speed + 1) * 10 * damper * facing * std::sin(phase), 0);
            for (const size_t i : {0, 2})
                Steer(*bodies[i], bodies[i]->Rotation() * swing, facing * 400, 0.0001f, 1, step);
        }
        const float count = static_cast<float>(joints.size());
        for (size_t i = 1; i < bodies.size(); ++i) {
            const Vector3 front = bodies[i - 1]->Position() - bodies[i]->Position();
            // The pull weakens toward the tail: with four joints it is 100, 75, 50 and 25.
            Steer(*bodies[i], LookRotation(front) * aside, (1 - static_cast<float>(i - 1) / count) * 100, 0.001f, 2,
                  step);
        }
    }

    float Gap(size_t i) const { // distance between the two anchors of a joint
        const RigidBody &before = *bodies[i], &own = *bodies[i + 1];
        const Vector3 anchor = *joints[i]->ConnectedAnchor() * before.Transform().Scale();
        return Distance(before.Position() + before.Rotation() * anchor, own.Position());
    }
    float Bend(size_t i) const { // sideways, in degrees
        // DeltaAngle keeps the sign of the bend: an angle of 350 becomes -10.
        return DeltaAngle(0, (bodies[i]->Rotation().Conjugate() * bodies[i + 1]->Rotation()).Euler().y);
    }

    float size;
    Transform* head;
    std::vector<RigidBody*> bodies;
    std::vector<Joint*> joints;
    float facing = 0, damper = 0, phase = 0;

private:
    static float BendPower(int i, int count) {
        return i <= 0 ? 0.5f : 1 + 2 * Clamp01(static_cast<float>(i) / static_cast<float>(count - 1));
    }
    static RigidBody& AddBody(SceneObject& object, float mass) {
        return object.Add<RigidBody>([&](RigidBody& body) {
            body.SetGravity(false);
            body.SetMass(mass);
            body.SetDrag(5);
            body.SetSpinDrag(2);
            body.SetInterpolated(true);
            body.SetMaxSpin(1000);
            body.SetMaxPushOut(200);
        });
    }
    // The hull starts as a point at `from` and widens toward `to`; it is three times as high as it
    // is wide.
    void AddHull(SceneObject& object, float from, float to) {
        const float high = size * 0.15f, wide = size * 0.05f;
        object.Add<HullCollider>([&](HullCollider& hull) {
            hull.SetCorners({{from, 0, 0},
                             {to, high, 0},
                             {to, -high, 0},
                             {(from + to) / 2, high, wide},
                             {(from + to) / 2, high, -wide},
                             {(from + to) / 2, -high, wide},
                             {(from + to) / 2, -high, -wide},
                             {to, 0, wide},
                             {to, 0, -wide}});
        });
    }
    static void Steer(RigidBody& body, Quaternion wanted, float kp, float kd, float factor, float step) {
        // `kd` is relative to `kp`, so 100 and 0.0001 give a damping of 0.01.
        const RotationController control{kp, kp * kd};
        body.Turn(control.Acceleration(body.Rotation(), wanted, body.Spin(), step) * factor);
    }

    Quaternion past;
};

} // namespace platform
