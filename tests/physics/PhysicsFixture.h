/*
 * Gives each physics test a fresh world, short functions that fill it, and a comparison of points
 * whose failure prints both of them. At creates an object, Box, Ball and Body add components to
 * it, and Steps lets time pass.
 */
#pragma once

#include "platform/physics/Collider.h"
#include "platform/physics/Contacts.h"
#include "platform/physics/Joint.h"
#include "platform/physics/Physics.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <cmath>
#include <string>

namespace platform {

// A distance of NaN fails too, because no comparison with it is true.
inline testing::AssertionResult Near(Vector3 a, Vector3 b, float within = 1e-3f) {
    if ((a - b).Length() <= within) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "(" << a.x << " " << a.y << " " << a.z << ") is not (" << b.x << " " << b.y
                                       << " " << b.z << ")";
}

// A world with physics, and functions that fill it.
class PhysicsTest : public testing::Test {
protected:
    PhysicsTest() { AddPhysics(world); }

    // The position is in world space even with a parent: {3, 1000, 0} under a parent at {0, 1000,
    // 0} is 3 units beside it.
    static SceneObject& At(Vector3 position, Transform* parent = nullptr, const std::string& name = "thing") {
        SceneObject& object = Create(name, parent);
        object.Transform().SetPosition(position);
        return object;
    }
    static BoxCollider& Box(SceneObject& object, Vector3 size) {
        return object.Add<BoxCollider>([&](BoxCollider& box) { box.SetSize(size); });
    }
    static SphereCollider& Ball(SceneObject& object, float radius) {
        return object.Add<SphereCollider>([&](SphereCollider& ball) { ball.SetRadius(radius); });
    }
    // Adds a body without gravity and drag.
    static RigidBody& Body(SceneObject& object, float mass = 1) {
        return object.Add<RigidBody>([&](RigidBody& body) {
            body.SetMass(mass);
            body.SetGravity(false);
        });
    }
    PhysicsWorld& Main() { return PhysicsOf(world.Main()); }
    // Advances the main scene only. Bodies in other scenes need a step through PhysicsOf.
    void Steps(int count, float seconds = 0.02f) {
        for (int i = 0; i < count; ++i) Main().Step(seconds);
    }

    World world;
};

} // namespace platform
