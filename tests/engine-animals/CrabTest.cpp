/*
 * Lets crabs live in a simulated tank and measures them frame by frame: how they walk, climb, eat,
 * hide, threaten, pause and take their size. Each test builds a tank from a seed, asks the library
 * for a crab and runs frames until the crab arrives through a callback. The crab is then set down
 * on the ground, and the test steers it through its action queue or by setting its pose. Sand
 * without hills has its surface at y = -10, and the heights in the tests build on that.
 */
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/base/EngineLayers.h"
#include "engine/base/FishGeneratorConfig.h"
#include "platform/content/Content.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>

namespace CrabEngine {
namespace {

using namespace platform;

// A tank with stones on a sandy floor, whose hills get higher with `waves` (0 to 1). `seed` decides where all of them
// are.
class CrabTank : public tests::EngineStage {
public:
    explicit CrabTank(int seed, int stones = 0, float waves = 0)
        : EngineStage({.TankSize = {60, 30, 60}}, [](SceneObject& root) {
              Content& files = platform::World::Now().Content();
              root.Get<Shoalcore::ShcManager>()->SetFishGeneratorConfig(
                  files.Find<Shoalcore::FishGeneratorConfig>("Default"));
              Instantiate(*files.Load<SceneObject>("templates/engine/21-animals"), &root.Transform());
          }) {
        // The world's generator and the local one get the same seed but are separate, so the
        // places of the stones depend on the seed alone and not on what the world has drawn by
        // then.
        platform::World::Now().Chance().Seed(seed);
        Random chance(seed);
        constexpr int side = 33;
        std::vector<float> heights;
        // The samples are fractions of the terrain's height, row by row: i % side is the column
        // and i / side the row. With `waves` at 0 each is 0.5, which puts the surface at -15 + 0.5
        // * 10 = -10; with `waves` at 1 they stay between 0 and 1.
        for (int i = 0; i < side * side; ++i)
            heights.push_back(0.5f + 0.5f * waves *
                                         std::sin(static_cast<float>(i % side) * 0.3f + static_cast<float>(seed)) *
                                         std::cos(static_cast<float>(i / side) * 0.25f));
        TerrainCollider& sand = Put({-30, -15, -30}, {}).Add<TerrainCollider>();
        sand.SetSize({60, 10, 60});
        sand.SetHeights(side, heights);
        for (int i = 0; i < stones; ++i) {
            // Stones are centred on the level of flat sand, so they are partly buried. The largest
            // measures 7 by 3.5 by 5.6, and its corners are 4.8 from its centre, so at 25 from the
            // middle it still ends before the glass at 30.
            const Vector3 at(chance.Float(-25, 25), -10, chance.Float(-25, 25));
            const float turn = chance.Float(0, 360), tilt = chance.Float(-15, 15), size = chance.Float(2, 7);
            Put(at, FromEuler(tilt, turn, 0)).Add<BoxCollider>().SetSize({size, size * 0.5f, size * 0.8f});
        }
    }

    // The crab gets its size before the search for a resting place, so the search is made by the
    // crab as the test will use it.
    Crab& Bring(float size = 1) {
        auto* library = World().Single<CrabLibrary>();
        Crab* crab = nullptr;
        // The callback stores the crab and returns true to accept it. It may come some frames
        // later, so the loop below runs the tank until the pointer is set.
        library->CreateCreature(*library->GetCrabData("PantherCrab"), *Root,
                                [&](Crab* made) { return crab = made, true; });
        while (!crab) Run();
        crab->SetRelativeSize(size);
        const Shoalcore::PoseInTank pose = crab->FindRestingPlace(*Tank);
        crab->SetPose(pose.position, pose.rotation);
        return *crab;
    }

    // Returns an object without a shape, to which callers add a collider. `at` is the centre of a
    // box but the lowest corner of a terrain.
    static SceneObject& Put(Vector3 at, Quaternion turned) {
        SceneObject& made = Create("Ground");
        made.SetLayer(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
        made.Transform().SetPose(at, turned);
        return made;
    }
};

// The reset must come first, or it would drop the new walk as well. Long tests call this every 60
// frames, so that other plans of the crab don't end the walking for good.
void LetWalk(Crab& crab) {
    crab.ResetBrain(); // drops what it was about to do
    crab.AddAnimationInfo(CrabAction::Walk);
}

TEST(CrabTest, WalksOnFourLegsAtATimeAndItsFeetStandStill) {
    for (const float size : {1.0f, 0.4f}) {
        CrabTank tank(3);
        Crab& crab = tank.Bring(size);
        tank.Run(60);
        float walked = 0, slid = 0, sideways = 0, longest = 0;
        // `feet` holds each foot's place in the frame before, and `stood` the number of frames
        // since its leg last moved. The places need no start values, as they are first read when a
        // leg has stood for nine frames.
        std::array<Vector3, 8> feet;
        std::array<int, 8> stood{};
        Vector3 at = crab.centerPosition();
        for (int frame = 0; frame < 600; ++frame) {
            if (frame % 60 == 0) LetWalk(crab);
            tank.Run();
            const Vector3 way = crab.centerPosition() - at;
            at = crab.centerPosition();
            // Only the part of the step along the crab's right axis counts here, in either
            // direction. `longest` adds up the whole path, in spite of its name.
            sideways += std::fabs(Dot(way, crab.Transform().Right()));
            longest += way.Length();
            int lifted = 0;
            for (size_t i = 0; i < feet.size(); ++i) {
                const CrabLeg& leg = *crab.allLegs()[i];
                const Vector3 foot = leg.footRealPosition();
                stood[i] = leg.isMoving() ? 0 : stood[i] + 1;
                lifted += leg.isMoving();
                // The first eight frames after a step are left out, so a foot that is still
                // settling doesn't count as sliding. The body's way is added once for each
                // standing leg: with four of them and a step of 0.1, `walked` grows by 0.4. That
                // makes it comparable with `slid`, which is also a sum over legs.
                if (stood[i] > 8) walked += way.Length(), slid += Distance(foot, feet[i]);
                feet[i] = foot;
            }
            ASSERT_LE(lifted, 4) << "in frame " << frame;
            // Its shell keeps its height above the sand, and stays level.
            ASSERT_NEAR((at.y + 10) / crab.sizeInCm(), 0.33f, 0.06f) << "in frame " << frame;
            ASSERT_GT(crab.Transform().Up().y, 0.99f);
        }
        EXPECT_GT(longest, 2 * crab.sizeInCm());
        EXPECT_GT(sideways, 0.85f * longest);
        EXPECT_LT(slid, 0.1f * walked) << "feet of a crab of " << crab.sizeInCm() << " cm";
    }
}

TEST(CrabTest, FindsItsWayOverSlopesAndStones) {
    for (int seed = 1; seed <= 8; ++seed) {
        // Seeds 4 and 8 give flat sand and the others waves of 0.1 to 0.3, where 0.3 means hills
        // of 1.5 above and below the mean level. Even seeds test a full-grown crab, odd ones a
        // smaller one.
        CrabTank tank(seed, 12, 0.1f * static_cast<float>(seed % 4));
        Crab& crab = tank.Bring(seed % 2 == 0 ? 1.0f : 0.6f);
        Box visited{crab.centerPosition(), {}};
        for (int frame = 0; frame < 1200; ++frame) {
            if (frame % 60 == 0) LetWalk(crab);
            tank.Run();
            const Vector3 at = crab.centerPosition();
            // The box starts as a point and grows round all places visited. Its diagonal tells at
            // the end how far the crab got, so walking on the spot doesn't count.
            visited.Grow(at);
            // One coordinate that is infinite or not a number spoils the sum, so a single check
            // covers all three.
            ASSERT_TRUE(std::isfinite(at.x + at.y + at.z));
            ASSERT_TRUE(tank.Tank->bounds().Contains(at)) << "ground " << seed << ", frame " << frame;
            ASSERT_GT(crab.Transform().Up().y, 0.2f) << "ground " << seed << ", frame " << frame;
            if (frame % 20 != 0) continue;
            Box water = tank.Tank->bounds();
            water.Expand(0.1f * crab.sizeInCm());
            for (const auto& leg : crab.allLegs())
                EXPECT_TRUE(water.Contains(leg->footRealPosition()))
                    << "a foot in the glass of ground " << seed << ", frame " << frame;
            // A ray down from the body must meet something to stand on. If it meets nothing, the
            // crab is below the ground.
            const auto under = crab.Raycast({at, -AxisY}, 30, crab.layers().stand);
            ASSERT_TRUE(under) << "it sank into ground " << seed << " in frame " << frame;
            EXPECT_LT(under->Distance, 1.2f * crab.sizeInCm()) << "it hovers over ground " << seed;
        }
        EXPECT_GT(visited.Size().Length(), 12) << "it got stuck on ground " << seed;
    }
}

// The claws reach down for food, here into empty water, and must be back up in time to bring it to the mouth.
TEST(CrabTest, EatsOnANarrowPillar) {
    CrabTank tank(3);
    Crab& crab = tank.Bring();
    const float size = crab.sizeInCm();
    // The pillar's top is at y = 0.5 and is smaller than the crab, while the sand is far below at
    // -10. So the claws find nothing beside it.
    CrabTank::Put({}, {}).Add<BoxCollider>().SetSize({0.9f * size, 1, 0.5f * size});
    crab.SetPose({0, 0.5f + 0.35f * size, 0}, {});
    tank.Run(90);
    crab.ResetBrain();
    crab.AddAnimationInfo(CrabAction::Eat);
    const auto& plan = crab.actionQueue();
    // The front of the queue is read anew in each frame, because steps with other animations may
    // come before the one that eats.
    for (int i = 0; i < 600 && plan.front().animation != CrabAnimation::Eat; ++i) tank.Run();
    ASSERT_EQ(plan.front().animation, CrabAnimation::Eat);
    // The argument is false only if the step asks for the right arm.
    const CrabArm& arm = crab.Arm(plan.front().armSelector != LeftRightConfiguration::Right);
    tank.Run(60);
    // The height is taken in the crab's own frame, so it doesn't matter how the crab stands on the
    // pillar.
    EXPECT_GT(crab.Transform().PointToLocal(arm.tip().Position()).y, -0.15f);
}

TEST(CrabTest, TheSmallerOneHidesAndTheLargerOneThreatens) {
    CrabTank tank(2);
    Crab &large = tank.Bring(), &small = tank.Bring(0.6f);
    bool hid = false, threatened = false;
    for (int i = 0; i < 3000 && !(hid && threatened); ++i) {
        // Both are put back every 30 frames, about 4.7 apart, so they can't walk away from each
        // other before they react.
        if (i % 30 == 0) {
            large.SetPose({0, -8.2f, 0}, {});
            small.SetPose({4.5f, -9, 1}, {});
        }
        tank.Run();
        const auto does = [](const Crab& crab, CrabAction action) {
            return !crab.actionQueue().empty() && crab.actionQueue().front().crabAction == action;
        };
        // Both flags stay set once they are true, so the two reactions needn't happen in the same
        // frame.
        hid |= does(small, CrabAction::Hide);
        threatened |= does(large, CrabAction::Defend);
        // For the first 300 frames the smaller crab must not threaten; later it may.
        EXPECT_FALSE(does(small, CrabAction::Defend) && i < 300);
    }
    EXPECT_TRUE(hid);
    EXPECT_TRUE(threatened);
}

TEST(CrabTest, PausedItStandsWhereverItIsPut) {
    CrabTank tank(1);
    Crab& crab = tank.Bring();
    tank.Run(60);
    crab.Pause(true);
    // This is open water, ten above the sand, so a crab that is simulated at all would fall from
    // here.
    crab.SetPose({5, 0, 5}, AngleAxis(90, AxisY));
    tank.Run(30);
    EXPECT_EQ(crab.centerPosition(), Vector3(5, 0, 5));
    crab.MakeUnresponsive(true);
    crab.Pause(false);
    tank.Run(30);
    EXPECT_EQ(crab.centerPosition(), Vector3(5, 0, 5)); // it is unresponsive, as in its egg, and doesn't fall
    crab.MakeUnresponsive(false);
    tank.Run(30);
    EXPECT_LT(crab.centerPosition().y, -0.01f);

    // Relative sizes are limited to the range from 0.1 to 1.
    crab.SetRelativeSize(5);
    EXPECT_EQ(crab.relativeSize(), 1);
    crab.SetRelativeSize(0.01f);
    EXPECT_FLOAT_EQ(crab.relativeSize(), 0.1f);
    EXPECT_NEAR(CrabLibrary::GetApproxMass(4), 167.53f, 0.01f);
}

} // namespace
} // namespace CrabEngine
