#include "support/engine/FullTank.h"
#include "support/engine/StraightCourse.h"

#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/scene/SceneObject.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <tuple>

namespace Shoalcore {
namespace {

using namespace platform;

TEST(SwimmingTest, AWaveGrowsFromTheHeadToTheTail) {
    for (const auto& made : {SlimFish, TallFish, FlatFish})
        for (const int segments : {4, 7, 10})
            for (const float size : {2.0f, 12.0f, 60.0f})
                for (const float beats : {0.5f, 1.5f, 4.0f}) {
                    const std::shared_ptr<FishData> species = made();
                    AddSoftFin(*species, FinType::TailFin);
                    SCOPED_TRACE(fmt::format("{}: {} segments, {} cm, {} beats", species->Name, segments, size, beats));
                    const StraightCourse seen = StraightCourse::Swim(*species, segments, size, beats);
                    EXPECT_LT(seen.Snout, 0.04f);
                    EXPECT_GT(seen.Tail, 0.05f);
                    EXPECT_LT(seen.Tail, 0.25f);
                    EXPECT_LT(seen.WayPerBeat, 0.8f);
                    EXPECT_LT(seen.Tilt, 2);
                    EXPECT_LT(seen.Nod, 2);
                    EXPECT_LT(seen.Jerk, 0.15f);
                }
}

TEST(SwimmingTest, WhoOnlyDriftsHoldsItsTailStill) {
    EXPECT_LT(StraightCourse::Swim(*PlainFish(), 6, 4, 0.05f).Tail, 0.03f);
}

TEST(SwimmingTest, TheBodyFollowsItsHeadRoundACurve) {
    const std::shared_ptr<FishData> species = PlainFish();
    FishTank tank({1000, 400, 1000});
    N_Fish& fish = tank.Add(*species, 10);
    SetCourse(fish, {-1, 0, 0}, 0.05f);
    tank.Run(180);
    SetCourse(fish, {0, 0, 1}, 0.05f);
    int frames = 0;
    float bent = 1;
    for (; frames < 300 && Angle(fish.heading(), AxisZ) > 10; ++frames) {
        tank.Run();
        bent = Min(bent, Distance(fish.tailPosition(), fish.Transform().Position()) / 10);
    }
    EXPECT_GT(frames, 30);
    EXPECT_LT(frames, 150);
    EXPECT_LT(bent, 0.97f);
    EXPECT_GT(bent, 0.6f); // not folded in half
}

// Swims straight on, slowly.
class Stroll : public TargetInstruction {
public:
    explicit Stroll(N_FishBrain& brain) : TargetInstruction(brain, 1e9f, TargetInstructionType::Wander) {
        direction = {-1, 0, 0};
        speedMoveOverride = 0.05f;
    }
    void Update(float) override {}
};

std::shared_ptr<FishData> CalmFish() {
    std::shared_ptr<FishData> species = PlainFish();
    species->shoalBehaviour = species->nibbleBehaviour = species->attackBehaviour = species->bottomBehaviour = 0;
    species->roamingBehaviour = 1;
    return species;
}

TEST(SwimmingTest, SmallFishBeatAndGlideLargeOnesSwimOn) {
    const std::shared_ptr<FishData> species = CalmFish();
    for (const float size : {5.0f, 40.0f}) {
        FishTank tank({20000, 400, 1000});
        N_Fish& fish = tank.Add(*species, size);
        fish.brain().instructionStack().Push(std::make_unique<Stroll>(fish.brain()));
        tank.Run(240);
        float slowest = 1e9f, fastest = 0;
        for (int i = 0; i < 300; ++i) {
            tank.Run();
            const float speed = -fish.ragdoll().headRigidbody().Velocity().x;
            slowest = Min(slowest, speed);
            fastest = Max(fastest, speed);
        }
        EXPECT_GT(slowest, 0);
        if (size < 10)
            EXPECT_GT(fastest, slowest * 1.5f);
        else
            EXPECT_LT(fastest, slowest * 1.2f);
    }
}

// A large fish that changes its mind while it turns round stays in one place for seconds. If it took itself for stuck,
// it would dart backwards.
TEST(SwimmingTest, WhoTurnsToAndFroIsntStuck) {
    const std::shared_ptr<FishData> species = CalmFish();
    // In the last case, it changes its mind when it has turned round and only begins to swim.
    for (const auto& [size, speed, frames] : {std::tuple(14.0f, 0.03f, 60), {20.0f, 0.03f, 60}, {24.0f, 0.05f, 105}}) {
        FishTank tank({1000, 400, 1000});
        N_FishBrain& brain = tank.Add(*species, size).brain();
        InstructionStack& plans = brain.instructionStack();
        plans.Push(std::make_unique<Stroll>(brain));
        TargetInstruction& stroll = plans.Peek();
        stroll.speedMoveOverride = speed;
        tank.Run(180);
        for (int turn = 0; turn < 10; ++turn) {
            stroll.direction = stroll.direction * -1;
            for (int frame = 0; frame < frames; ++frame) {
                tank.Run();
                ASSERT_EQ(plans.Count(TargetInstructionType::StuckBreakout), 0) << size << " cm, turn " << turn;
            }
        }
    }
}

// If it took itself for stuck when it backs off after a bite, it would dart away from the stone.
TEST(SwimmingTest, WhoNibblesIsntStuck) {
    const std::shared_ptr<FishData> species = CalmFish();
    for (const float size : {5.0f, 20.0f, 60.0f}) {
        FishTank tank({1000, 400, 1000});
        SceneObject& stone = Create("Stone");
        stone.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
        stone.Transform().SetPosition({-20, 0, 0});
        stone.Add<SphereCollider>().SetRadius(20);
        N_FishBrain& brain = tank.Add(*species, size, {2, 0, 0}).brain();
        const InstructionStack& plans = brain.instructionStack();
        for (int frame = 0; frame < 20 && plans.Count(TargetInstructionType::Nibble) == 0; ++frame) {
            brain.Moods() = {.Nibble = 1};
            tank.Run();
        }
        ASSERT_GT(plans.Count(TargetInstructionType::Nibble), 0);
        for (int frame = 0; frame < 60 * 15 && plans.Count(TargetInstructionType::Nibble) > 0; ++frame) {
            tank.Run();
            ASSERT_EQ(plans.Count(TargetInstructionType::StuckBreakout), 0) << size << " cm";
        }
        EXPECT_EQ(plans.Count(TargetInstructionType::Nibble), 0) << size << " cm";
    }
}

// With each beat, a long tail fin gets behind the glass.
TEST(SwimmingTest, LongTailsDontMakeFishHopAtTheGlass) {
    FishTank tank({25, 20, 14});
    Instantiate(*tank.World().Content().Load<SceneObject>("templates/engine/14-species"), &tank.Root->Transform());
    constexpr float Length = 6.5f;
    const N_Fish& fish = tank.Add(*Single<IFishLibrary>()->GetFishData("SiameseFightingFish"), Length);
    const RigidBody& head = fish.ragdoll().headRigidbody();
    float hop = 0; // way in one step that its speed doesn't explain
    for (int frame = 0; frame < 60 * 60; ++frame) {
        const Vector3 before = head.Position();
        tank.Run();
        hop = Max(hop, Distance(head.Position(), before) - head.Velocity().Length() * Clock::StepSeconds());
    }
    EXPECT_LT(hop, 0.04f * Length);
}

TEST(SwimmingTest, GrowingFishStayStretchedAndCurrentsCarryThemGently) {
    const std::shared_ptr<FishData> species = PlainFish();
    FishTank tank({1000, 400, 1000});
    N_Fish& fish = tank.Add(*species, 2);
    SetCourse(fish, {-1, 0, 0}, 0.02f);
    tank.Run(120);
    for (const float scale : {4.0f, 1.0f}) {
        fish.SetScale(scale);
        for (int i = 0; i < 90; ++i) {
            tank.Run();
            EXPECT_GT(Distance(fish.tailPosition(), fish.Transform().Position()), 1.7f * scale);
        }
    }
    tank.Tank->Flow = {0, 10, 0};
    tank.Run(120);
    EXPECT_LT(fish.ragdoll().headRigidbody().Velocity().y, 2 * 2.5f);
}

// As in a mini game: a steered fish isn't stopped by walls, and stays in one plane.
TEST(SwimmingTest, ASteeredFishHasTheWholeSea) {
    const auto species = PlainFish();
    FishTank tank({60, 40, 40});
    N_Fish& fish = tank.Add(*species, 10);
    Physics::SetLayersCollide(21, 24, false); // else the glass of the test's tank would stop it
    fish.SetPlayerControlled(true);
    for (int i = 0; i < 300; ++i) {
        fish.SetNewPlayerControlledTargetVector({-1, 0, 0}, 0.2f, 1);
        tank.Run();
    }
    EXPECT_LT(fish.centerPosition().x, -45);
    EXPECT_NEAR(fish.centerPosition().z, 0, 1);
    EXPECT_LT(fish.heading().x, -0.95f);
}

TEST(SwimmingTest, SchoolsKeepTogetherInTheirWaterWithoutJitter) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->ragdollData.swimPhaseIncByBodyLengthMultiplier = 0.25f;
    species->shoalBehaviour = 2;
    species->agileBehaviour = 0.6f;
    species->roamingBehaviour = 0.9f;
    FishTank tank;
    std::vector<N_Fish*> fish;
    for (int i = 0; i < 10; ++i) {
        fish.push_back(&tank.Add(*species, 4));
        fish.back()->ResetPosition();
    }
    tank.Run(900);
    float together = 0, apart = 0;
    std::vector<Vector3> before(fish.size());
    std::vector<float> jerks, beyond;
    constexpr int Frames = 3600;
    int steep = 0; // fish that swim up or down by more than 45 degrees
    for (int frame = 0; frame < Frames; ++frame) {
        tank.Run();
        Vector3 headings;
        for (size_t i = 0; i < fish.size(); ++i) {
            headings += fish[i]->heading() / 10;
            steep += std::fabs(fish[i]->heading().y) > 0.707f;
            float nearest = 1e9f;
            for (const N_Fish* other : fish)
                if (other != fish[i])
                    nearest = Min(nearest, Distance(other->centerPosition(), fish[i]->centerPosition()));
            apart += nearest / 4 / 10;
            const Vector3 speed = SpeedOf(*fish[i]);
            if (frame > 0) jerks.push_back(Distance(speed, before[i]) / 4);
            before[i] = speed;
            const Vector3 head = fish[i]->Transform().Position();
            beyond.push_back(Distance(head, tank.Tank->bounds().Closest(head)));
        }
        together += headings.Length();
    }
    EXPECT_GT(together / Frames, 0.7f);
    EXPECT_LT(steep, Frames * 10 / 100);
    EXPECT_GT(apart / Frames, 0.8f);
    EXPECT_LT(apart / Frames, 2);
    std::sort(jerks.begin(), jerks.end());
    EXPECT_LT(jerks[jerks.size() * 99 / 100], 0.15f);
    EXPECT_LT(*std::max_element(beyond.begin(), beyond.end()), 0.3f);
}

// Runs the tank of the benchmark TenMinutesInAFullTank for half a minute.
TEST(SwimmingTest, ManyFishBetweenStonesStaySound) {
    FullTank tank(24, 25);
    tank.Run(30);
    EXPECT_LT(tank.Noted.BeyondGlass, 0.15f);
    EXPECT_LT(tank.Noted.AfterKnock, 0.6f);
    EXPECT_LT(tank.Noted.InStone, 0.03f);
    EXPECT_EQ(tank.Noted.Stuck, 0);
    EXPECT_LT(tank.Jitter(), 0.2f) << "it is 0.12 to 0.17, depending on the seed";
}

TEST(SwimmingTest, NoPartOfALargeFishPassesTheGlass) {
    const std::shared_ptr<FishData> shark = SlimFish();
    AddExtension(*shark, BodyExtensionType::TailFinVert);
    FishTank tank;
    std::vector<N_Fish*> fishes;
    for (int i = 0; i < 4; ++i) fishes.push_back(&tank.Add(*shark, 25, {0, -12.0f + 8 * i, 0}));
    float worst = 0;
    for (int frame = 0; frame < 60 * 60; ++frame) {
        tank.Run();
        for (const N_Fish* fish : fishes)
            for (const Collider* part : fish->Colliders())
                if (const auto* hull = dynamic_cast<const HullCollider*>(part))
                    for (const Vector3 corner : hull->Corners()) {
                        const Vector3 at = part->Transform().PointToWorld(corner);
                        worst = Max(worst, Distance(at, tank.Tank->bounds().Closest(at)));
                    }
    }
    EXPECT_LT(worst, 0.3f);
}

} // namespace
} // namespace Shoalcore
