/*
 * Runs small rigs on their own, without a tank: dots joined by constraints, three kinds of fish
 * and a ragdoll. Each test sets up one rig, lets some frames pass and compares the result with
 * loose limits, since the exact motion doesn't matter.
 */
#include "engine/rigs/FishTest.h"
#include "engine/rigs/FishTest2.h"
#include "engine/rigs/FishTest3.h"
#include "engine/rigs/SmallRigs.h"
#include "engine/rigs/VerletEngine.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

namespace SwimRigs {
namespace {

using namespace platform;

TEST(RigsTest, ChainOfDotsHoldsTogether) {
    VerletEngine engine;
    VerletEngine::Dot &a = engine.AddDot({}, 0.9f), &b = engine.AddDot({10, 0, 0}, 0.9f),
                      &same = engine.AddDot({}, 0.9f);
    // The constraint keeps the distance its dots have when it is made, here 10. Moving b to 20
    // afterwards stretches it, and one update must bring it back.
    engine.AddConstraint(std::make_unique<VerletEngine::DistanceConstraint>(a, b));
    b.pos = {20, 0, 0};
    // Dots in the same place have no direction between them, and dividing by their distance of
    // zero would give positions that are not numbers.
    VerletEngine::DistanceConstraint(a, same).Satisfy(); // coincident dots stay where they are
    EXPECT_EQ(same.pos, Vector3());
    engine.Update();
    EXPECT_NEAR(Distance(a.pos, b.pos), 10, 1e-4f);
}

TEST(RigsTest, FirstFishTurnsToItsTarget) {
    tests::EngineStage stage({.Tank = false});
    FishTest& fish = Create("Fish").Add<FishTest>();
    fish.targetPoint = Vector3(-100, 0, 200);
    stage.Run(15 * 60);
    const Vector3 way = (*fish.targetPoint - fish.head().Position()).Normalized();
    // The head looks along its negative right axis. A product of 0.9 allows about 26 degrees
    // between that and the way to the target.
    EXPECT_GT(Dot(way, -fish.head().Rotation().Right()), 0.9f);
    EXPECT_LT(fish.head().Position().x, -5);
}

TEST(RigsTest, SecondFishReachesTargetsOneAfterTheOther) {
    tests::EngineStage stage({.Tank = false});
    FishTest2& fish = Create("Fish").Add<FishTest2>([](FishTest2& rig) {
        rig.swimTo = true;
        rig.swimCmPerSec = 80; // at higher speeds it circles round its targets
        rig.turnForce = 20000;
    });
    fish.NewTarget();
    int reached = 0;
    for (int i = 0; i < 60 * 60; ++i) {
        const Vector3 before = fish.curve().target;
        stage.Run();
        // The fish chooses its next target itself, so a changed target is what counts as one
        // reached.
        reached += fish.curve().target != before;
        ASSERT_LT(fish.phyRigidbodies()[0]->Position().Length(), 200);
    }
    EXPECT_GT(reached, 5);
}

TEST(RigsTest, WhatTouchesTheThirdFishTakesItOver) {
    tests::EngineStage stage({.Tank = false});
    SceneObject& shape = Create("Shape");
    shape.Add<BoxCollider>();
    shape.SetActive(false);
    FishTest3& fish = Create("Fish").Add<FishTest3>([&](FishTest3& rig) { rig.meshSceneObject = &shape; });
    stage.Run(60);
    EXPECT_FALSE(fish.controlledByPhysics());
    SceneObject& ball = Create("Ball");
    // The ball is only about 0.7 from the middle of the fourth body, so the two overlap at once.
    ball.Transform().SetPosition(fish.rigidbodies()[3]->Position() + Vector3(0.5f, 0, 0.5f));
    ball.Add<SphereCollider>();
    stage.Run(4);
    EXPECT_TRUE(fish.controlledByPhysics());
    Destroy(&ball);
    // Without the ball the fish must take back control within half a second.
    stage.Run(30);
    EXPECT_FALSE(fish.controlledByPhysics());
}

TEST(RigsTest, RagdollsHaveTwoSegmentsAtLeast) {
    tests::EngineStage stage({.Tank = false});
    FishRagdoll& doll = Create("Doll").Add<FishRagdoll>();
    // One segment is asked for, but two are made. The code below needs the second one, so the
    // count is asserted before it is used.
    doll.Init(1, 4, 6, 0);
    ASSERT_EQ(doll.segments().size(), 2u);
    EXPECT_FLOAT_EQ(doll.headRigidbody().Mass(), 2);
    RagDollMuscle(*doll.segments()[1].rigidbody).AddSwimTorque(100);
    stage.Run(2);
    EXPECT_GT(doll.segments()[1].rigidbody->Spin().Length(), 0);
}

} // namespace
} // namespace SwimRigs
