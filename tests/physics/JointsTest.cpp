/*
 * Lets bodies connected by joints move for a set time, then compares their angles, positions or
 * periods with limits, formulas and rest shapes known in advance. Simple cases take a fixed and a
 * held body from Hold, while longer chains are built bone by bone or come from Fish. The pose at
 * the moment of connecting counts as the rest shape, so bodies are placed first, then connected
 * and only then disturbed. Time passes only through explicit steps of the physics, and loops over
 * several cases destroy their bodies before the next case begins.
 */
#include "physics/Fish.h"
#include "physics/PhysicsFixture.h"

#include "platform/maths/Random.h"

#include <vector>

namespace platform {

class JointsTest : public PhysicsTest {
protected:
    // A fixed body, and one that a joint connects with it.
    struct Pair {
        RigidBody &fixed, &held;
        Joint& joint;
    };
    // Puts the anchor at -offset from the held body, which is where the fixed one stands: with the
    // offset {0, 2, 0}, the held body is at (1, 4, 3) and its anchor at (1, 2, 3). Both bodies are
    // added and the anchor is set before Connect. The held body has a mass of 1 and no gravity,
    // because Body turns that off.
    static Pair Hold(Vector3 offset) {
        SceneObject &fixed = At({1, 2, 3}), &held = At(Vector3(1, 2, 3) + offset);
        Box(held, {1, 1, 1});
        Body(fixed).SetKinematic(true);
        Body(held);
        Joint& joint = held.Add<Joint>();
        joint.SetAnchor(-offset);
        joint.Connect(fixed.Get<RigidBody>());
        return {*fixed.Get<RigidBody>(), *held.Get<RigidBody>(), joint};
    }
};

TEST_F(JointsTest, HoldTheirLimits) {
    const struct {
        Vector3 torque, rest; // `rest` is in degrees
    } cases[] = {
        {{50, 0, 0}, {40, 0, 0}},    {{-50, 0, 0}, {-10, 0, 0}}, {{0, 50, 0}, {0, 154, 0}},
        {{0, -50, 0}, {0, -154, 0}}, {{0, 0, 50}, {0, 0, 20}},   {{0, 0, -50}, {0, 0, -20}},
    };
    for (const auto& one : cases) {
        Pair pair = Hold({});
        pair.joint.SetAngular(JointAxis::Limited, JointAxis::Limited, JointAxis::Limited);
        pair.joint.SetLimitsX(-10, 40);
        pair.joint.SetLimitY(154);
        pair.joint.SetLimitZ(20);
        // The torque acts all the time, so drag has to take the swing out of the body. Otherwise
        // it would still be moving at its limit when the angles are read.
        pair.held.SetSpinDrag(5);
        for (int i = 0; i < 300; ++i) {
            // The torque is given along the body's own axes and is turned into world space anew at
            // each step, since the body turns meanwhile.
            pair.held.Turn(pair.held.Rotation() * one.torque);
            Steps(1);
        }
        const Vector3 angles = pair.held.Rotation().Euler();
        // DeltaAngle compares across the full turn, so an Euler angle of 350 counts as the -10 of
        // the second case.
        for (int axis = 0; axis < 3; ++axis) EXPECT_NEAR(DeltaAngle(one.rest[axis], angles[axis]), 0, 2) << axis;
        EXPECT_TRUE(Near(pair.held.Position(), {1, 2, 3}, 0.01f));
        // Locking a joint that is already turned must bring the body back to its rest pose, not
        // freeze it where it is. The 200 steps give it 4 seconds for that.
        pair.joint.SetAngular(JointAxis::Locked, JointAxis::Locked, JointAxis::Locked);
        Steps(200);
        EXPECT_LT(Angle(pair.held.Rotation(), {}), 2);
        DestroyNow(&pair.held.Owner());
        DestroyNow(&pair.fixed.Owner());
    }
}

TEST_F(JointsTest, SwingAndSpringByTheirFormulas) {
    for (const float step : {0.01f, 0.02f}) {
        // The body hangs 10 below its anchor and 0.5 beside it, which is less than 3 degrees off
        // its lowest point. The formula for the period below holds only for such small swings.
        Pair swing = Hold({0.5f, -10, 0});
        swing.held.SetGravity(true);
        swing.held.SetSleepThreshold(0);
        swing.joint.SetAngular(JointAxis::Free, JointAxis::Free, JointAxis::Free);
        Pair spring = Hold({});
        spring.joint.SetDrive({.Spring = 2, .Damper = 0.01f});
        spring.held.SetRotation(FromEuler(0, 0, 30));
        // Measures a period by the sign changes of a value, of which two make one period. From the
        // first to the sixth crossing there are five half periods, hence the factor 2 / 5.
        // Starting at the first crossing makes the phase at the beginning irrelevant. The limit of
        // 3000 steps ends the loop if nothing swings.
        const auto period = [&](auto value) {
            int crossings = 0;
            float first = 0, last = 0, before = value();
            for (int i = 0; i < 3000 && crossings < 6; ++i) {
                Steps(1, step);
                const float now = value();
                if (before * now < 0) {
                    last = static_cast<float>(i);
                    if (crossings++ == 0) first = last;
                }
                before = now;
            }
            return (last - first) * step * 2 / 5;
        };
        // A cube with sides and mass of 1 has the inertia (1 + 1) / 12. For the swing, the squared
        // distance to the anchor, 0.25 + 100, is added, which gives about 6.35 seconds. The spring
        // of 2 works on the inertia alone and gives about 1.81 seconds.
        const float inertia = 1.0f / 6;
        EXPECT_NEAR(period([&] { return swing.held.Position().x - 1; }),
                    2 * Pi * std::sqrt((inertia + 100.25f) / (9.81f * 10.01f)), 0.1f);
        // Both pairs share one world, so the spring has been swinging against its damper during
        // the first measurement. It is set back to 30 degrees and to rest for its own.
        spring.held.SetRotation(FromEuler(0, 0, 30));
        spring.held.SetSpin({});
        EXPECT_NEAR(period([&] { return DeltaAngle(0, spring.held.Rotation().Euler().z); }),
                    2 * Pi * std::sqrt(inertia / 2), 0.06f);
        for (const Pair& pair : {swing, spring}) {
            DestroyNow(&pair.held.Owner());
            DestroyNow(&pair.fixed.Owner());
        }
    }
}

// Plant stems and antennae must return to their rest pose from any pose, with any mass and any length of the steps.
TEST_F(JointsTest, StemsReturn) {
    Random random(5);
    for (const float step : {0.01f, 0.02f, 0.1f}) {
        for (const float mass : {10.0f, 0.01f}) {
            RigidBody& root = Body(At({}));
            root.SetKinematic(true);
            std::vector<RigidBody*> bones{&root};
            constexpr int count = 10;
            for (int i = 0; i < count; ++i) {
                SceneObject& bone = At({-2.0f * static_cast<float>(i), 0, 0});
                bone.Add<CapsuleCollider>([](CapsuleCollider& capsule) {
                    capsule.SetAlong(CapsuleAxis::X);
                    capsule.SetRadius(0.2f);
                    capsule.SetCenter({-1, 0, 0});
                });
                RigidBody& body = Body(bone, mass * (1 - 0.075f * static_cast<float>(i)));
                body.SetDrag(1);
                body.SetSpinDrag(1);
                body.SetMaxSpin(2);
                // The drive weakens toward the tip: 5000 for the first bone and 5000 * (0.1 + 0.9
                // * 0.1) = 950 for the tenth.
                const float drive = count * 500 * (0.1f + 0.9f * (1 - static_cast<float>(i) / count));
                Joint& joint = bone.Add<Joint>();
                joint.SetAxis({0, 0, 1});
                joint.SetSecondAxis({1, 0, 0});
                joint.SetDrive({.Spring = i == 0 ? drive : 10 * drive, .Damper = drive, .Acceleration = i == 0});
                joint.SetProjectDistance(0.1f);
                joint.SetProjectAngle(5);
                // The last entry is still the previous bone here, or the root for the first one.
                // This body must be added to the list only afterwards, or it would be connected
                // with itself.
                joint.Connect(bones.back());
                bones.push_back(&body);
            }
            // Only the rotations are set, so the far end of a turned bone no longer meets the next
            // one. The joints must close these gaps as well as turn the bones back.
            for (size_t i = 1; i < bones.size(); ++i) bones[i]->SetRotation(random.Rotation());
            Steps(static_cast<int>(40 / step), step);
            // With long steps, stems fall asleep before they have returned completely.
            const float off = step < 0.1f ? 1.0f : 6.0f;
            for (size_t i = 1; i < bones.size(); ++i) {
                EXPECT_LT(Angle(bones[i]->Rotation(), {}), off)
                    << "bone " << i << ", mass " << mass << ", step " << step;
                // The root has index 0, so the bone at index i was placed at -2 * (i - 1).
                EXPECT_TRUE(Near(bones[i]->Position(), {-2.0f * static_cast<float>(i - 1), 0, 0}, off * 0.3f));
            }
            for (RigidBody* bone : bones) DestroyNow(&bone->Owner());
        }
    }
}

TEST_F(JointsTest, FishStayWhole) {
    const struct {
        float size;
        int count;
    } cases[] = {{1.5f, 6}, {10, 2}, {10, 6}, {40, 10}, {60, 6}};
    for (const auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.size << " cm, " << one.count << " segments");
        Random random(7);
        Fish fish({0, 0, 0}, one.size, one.count);
        Vector3 target{0, 0, 1};
        float worstGap = 0, worstBend = 0, facing = 0;
        int looks = 0;
        for (int i = 0; i < 6000; ++i) { // two minutes
            if (i % 150 == 0) {
                target = random.OnSphere();
                // Reducing the height keeps the fish from being sent steeply up or down. It also
                // shortens the vector, which therefore has to be normalized again.
                target = Vector3(target.x, target.y * 0.3f, target.z).Normalized();
            }
            fish.Swim(target, 1);
            Steps(1);
            for (size_t joint = 0; joint < fish.joints.size(); ++joint) {
                worstGap = std::max(worstGap, fish.Gap(joint));
                // Counts only what goes beyond the limit: as the worst value starts at 0, bends
                // within the limit leave it there.
                worstBend = std::max(worstBend, std::fabs(fish.Bend(joint)) - fish.joints[joint]->LimitY());
            }
            // Looks at the last step before the target changes, when the fish has had nearly 3
            // seconds to turn. The average of these 40 looks is checked.
            if (i % 150 == 149) {
                facing += fish.facing;
                ++looks;
            }
        }
        // std::max keeps its first argument when the second is NaN, so the worst values alone
        // would not show a simulation that blew up.
        ASSERT_TRUE(std::isfinite(fish.head->Position().Length()));
        EXPECT_LT(worstGap, 0.11f);
        EXPECT_LT(worstBend, 2.5f);
        EXPECT_GT(facing / static_cast<float>(looks), 0.9f) << "it faces its target in the end";
        DestroyNow(&fish.head->Owner());
    }
}

// If one of the two bodies of a joint is missing for a while, the joint must hold again when that body is back.
TEST_F(JointsTest, WaitForTheirOtherBody) {
    Scene& other = world.CreateScene("other", true);
    // Each case separates the two bodies with `part` and unites them with `meet`. The last two
    // bring both objects into the other scene one after the other, once in each order.
    const struct {
        const char* what;
        std::function<void(Pair&)> part;
        std::function<void(Pair&)> meet;
    } cases[] = {
        {"switched off", [](Pair& pair) { pair.fixed.SetEnabled(false); },
         [](Pair& pair) { pair.fixed.SetEnabled(true); }},
        {"inactive", [](Pair& pair) { pair.fixed.Owner().SetActive(false); },
         [](Pair& pair) { pair.fixed.Owner().SetActive(true); }},
        {"another scene, the held one first", [&](Pair& pair) { other.Take(pair.held.Owner()); },
         [&](Pair& pair) { other.Take(pair.fixed.Owner()); }},
        {"another scene, the held one last", [&](Pair& pair) { other.Take(pair.fixed.Owner()); },
         [&](Pair& pair) { other.Take(pair.held.Owner()); }},
    };
    for (const auto& one : cases) {
        Pair pair = Hold({0, 2, 0});
        pair.joint.SetAngular(JointAxis::Locked, JointAxis::Locked, JointAxis::Locked);
        Steps(1);
        one.part(pair);
        // Runs one step while the other body is missing. The held body may have changed its scene,
        // so its own physics is asked for, whereas Steps would advance the main scene.
        PhysicsOf(pair.held.Owner()).Step(0.02f);
        one.meet(pair);
        for (int i = 0; i < 50; ++i) {
            // A loose body would drift far along x under 50 such pushes, while a held one stays
            // within 0.1 of its place.
            pair.held.Push({20, 0, 0});
            PhysicsOf(pair.held.Owner()).Step(0.02f);
        }
        EXPECT_TRUE(Near(pair.held.Position(), {1, 4, 3}, 0.1f)) << one.what;
        DestroyNow(&pair.held.Owner());
        DestroyNow(&pair.fixed.Owner());
    }
}

TEST_F(JointsTest, CopiesKeepTheRestShape) {
    SceneObject &plant = At({}), &stem = At({0, 2, 0}, &plant.Transform(), "stem");
    Body(plant).SetKinematic(true);
    Body(stem).SetSleepThreshold(0);
    Joint& joint = stem.Add<Joint>();
    joint.SetDrive({.Spring = 50, .Damper = 5});
    joint.Connect(plant.Get<RigidBody>());
    // Bends the stem before the plant is copied. The joint was connected while the stem stood
    // upright, and the copy must keep that as its rest shape, not the bent pose in which it is
    // created.
    stem.Transform().SetPose({1, 1, 0}, FromEuler(0, 0, -70));
    SceneObject& copy = Instantiate(plant);
    copy.Transform().SetPosition({30, 0, 0});
    Steps(500);
    const Transform& copied = copy.GetInChildren<Joint>("stem")->Transform();
    EXPECT_LT(Angle(copied.Rotation(), {}), 1);
    // The x of 30 also shows that the copied joint belongs to the copied plant: connected with the
    // original one, it would pull the stem toward x = 0.
    EXPECT_TRUE(Near(copied.Position(), {30, 2, 0}, 0.05f));
}

// Whatever the game does to a fish while it swims, its joints must keep their rest shape.
TEST_F(JointsTest, FishOutliveWhatHappensToThem) {
    Random random(11);
    Fish fish({0, 0, 0}, 10, 6);
    Scene& other = world.CreateScene("other", true);
    for (int i = 0; i < 300; ++i) {
        // The changes pile up, as nothing is undone between the rounds: the fish can be scaled,
        // kinematic and in the other scene all at once.
        switch (random.Below(7)) {
        case 0:
            for (RigidBody* body : fish.bodies) body->SetKinematic(!body->Kinematic());
            break;
        case 1:
            for (RigidBody* body : fish.bodies) body->SetCollides(!body->Collides());
            break;
        case 2: fish.head->SetPosition(random.OnSphere() * 100); break;
        case 3: fish.head->SetLocalScale(One * random.Float(0.3f, 3)); break;
        case 4:
            for (Joint* joint : fish.joints) joint->SetAngular(JointAxis::Locked, JointAxis::Locked, JointAxis::Locked);
            break;
        case 5:
            for (Joint* joint : fish.joints)
                joint->SetAngular(JointAxis::Limited, JointAxis::Limited, JointAxis::Limited);
            break;
        default: (i % 2 ? other : world.Main()).Take(fish.head->Owner()); break;
        }
        const Vector3 target = random.OnSphere();
        for (int step = 0; step < 10; ++step) {
            fish.Swim(target, 1);
            PhysicsOf(fish.head->Owner()).Step(0.02f);
        }
    }
    // Undoes what would spoil the final check: the fish must be in the scene that Steps advances,
    // have its normal size for the limit of the gap, and not be kinematic, as its joints couldn't
    // move it then.
    world.Main().Take(fish.head->Owner());
    fish.head->SetLocalScale(One);
    for (RigidBody* body : fish.bodies) body->SetKinematic(false);
    for (Joint* joint : fish.joints) joint->SetAngular(JointAxis::Locked, JointAxis::Locked, JointAxis::Locked);
    Steps(500);
    for (size_t i = 0; i < fish.joints.size(); ++i) {
        EXPECT_LT(fish.Gap(i), 0.11f);
        EXPECT_LT(Angle(fish.bodies[i]->Rotation(), fish.bodies[i + 1]->Rotation()), 2.1f);
    }
}

} // namespace platform
