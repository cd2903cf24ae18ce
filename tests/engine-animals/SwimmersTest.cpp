/*
 * Lets newts, turtles, sharks and whales swim in simulated tanks and checks how they are created,
 * rest, move, hunt and recover from disturbance. The libraries hand over new animals through
 * callbacks, so the fixture runs frames until one arrives, then sets its size and place. Tests
 * read the bodies of an animal's ragdoll and the state of its brain after each frame or after
 * longer runs. Time is counted in frames, 60 to a second. Speeds and distances are often divided
 * by the animal's length, so that one limit fits animals of different sizes.
 */
#include "engine/animals/bigfish/BF_Target.h"
#include "engine/animals/bigfish/BigFish.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/base/CreatureThumbnails.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/SceneStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <optional>

namespace Shoalcore {
namespace {

using namespace platform;
using BigFishEngine::BF_BloodTarget;
using BigFishEngine::BigFish;
using BigFishEngine::BigFishLibrary;
using TetrapodEngine::Tetrapod;
using TetrapodEngine::TetrapodLibrary;

// A tank of the given size, with the libraries that create turtles, newts, sharks and other animals.
class AnimalTank : public tests::EngineStage {
public:
    explicit AnimalTank(Vector3 size)
        : EngineStage({.TankSize = size}, [](SceneObject& root) {
              Content& files = platform::World::Now().Content();
              root.Get<ShcManager>()->SetFishGeneratorConfig(files.Find<FishGeneratorConfig>("Default"));
              Instantiate(*files.Load<SceneObject>("templates/engine/21-animals"), &root.Transform());
          }) {}

    Tetrapod& AddTetrapod(std::string_view name, Vector3 at = {}) {
        auto* library = Single<TetrapodLibrary>();
        Tetrapod* made = nullptr;
        // The library answers in a later frame. Returning true accepts the animal, while false
        // turns it down and it isn't kept.
        library->CreateCreature(*library->GetTetrapodData(name), *Root,
                                [&](Tetrapod* one) { return made = one, true; });
        while (!made) Run();
        made->SetRelativeSize(1, 1);
        made->SetPose(at, {});
        return *made;
    }
    // Adds a shark or whale to `habitat`, or else to the tank. It can swim through the tank's walls, as in a habitat.
    BigFish& AddBigFish(std::string_view name, IAquarium* habitat = nullptr) {
        auto* library = Single<BigFishLibrary>();
        BigFish* made = nullptr;
        library->CreateCreature(*library->GetBigFishData(name), habitat ? *habitat : *Tank,
                                [&](BigFish* one) { return made = one, true; });
        while (!made) Run();
        made->ragdoll().ExcludeColliders(Tank->borderColliders());
        // Relative sizes go from 0 for the smallest to 1 for the largest, so this is a medium one.
        made->SetRelativeSize(0.5f);
        made->SetPosition({});
        return *made;
    }
};

// Expects finite positions, and that no part of the body spins faster than `mostSpin`.
void ExpectCalm(const SpineRagdoll& body, float mostSpin, const char* when) {
    for (int i = 0; i < body.count(); ++i) {
        const Vector3 at = body.body(i).Position();
        // A failed assertion leaves only this function, and the test that called it goes on.
        ASSERT_TRUE(std::isfinite(at.x + at.y + at.z)) << when;
        EXPECT_LT(body.body(i).Spin().Length(), mostSpin) << when << ", body " << i;
    }
}

TEST(SwimmersTest, EachRequestIsAnsweredOnce) {
    AnimalTank tank({60, 40, 40});
    auto* library = Single<TetrapodLibrary>();
    const auto* newt = library->GetTetrapodData("FireBelliedNewt");
    std::vector<Tetrapod*> answers;
    // Makes callbacks that note down each answer, null as well, and then accept or refuse the
    // animal. The length of `answers` shows whether a request was answered twice or not at all.
    const auto take = [&](bool takes) {
        return [&answers, takes](Tetrapod* made) {
            answers.push_back(made);
            return takes;
        };
    };
    library->CreateCreature(*newt, *tank.Root, take(true));
    library->CreateCreature(*newt, *tank.Root, take(true)); // each request gets an animal of its own
    tank.Run(5);
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_TRUE(answers[0] && answers[1] && answers[0] != answers[1]);
    // Counted while both accepted newts exist. Neither the refused newt nor the turtle without an
    // owner may change this number.
    const size_t before = tank.World().FindAll<Tetrapod>().size();

    answers.clear();
    library->CreateCreature(*newt, *tank.Root, take(false));
    tank.Run(5);
    ASSERT_EQ(answers.size(), 1u);
    SceneObject& gone = Create("WantsOne");
    // The turtle still has to be loaded: `gone` is destroyed before it is ready.
    library->CreateCreature(*library->GetTetrapodData("RedEaredSlider"), gone, take(true));
    Destroy(&gone);
    tank.Run(5);
    ASSERT_EQ(answers.size(), 2u);
    // A request whose owner is gone still gets its answer, which is null, so callers that wait for
    // one don't wait forever.
    EXPECT_EQ(answers[1], nullptr);
    EXPECT_EQ(tank.World().FindAll<Tetrapod>().size(), before);

    TetrapodEngine::TetrapodData broken;
    broken.gfxAssets = AssetRef<AnimalAddrData>("NoSuchBody");
    tests::RecordingLog log;
    // A body that can't be found must lead to a null answer too, and not to silence.
    library->CreateCreature(broken, *tank.Root, take(true));
    tank.Run(5);
    ASSERT_EQ(answers.size(), 3u);
    EXPECT_EQ(answers[2], nullptr);
}

TEST(SwimmersTest, NewtsAndTurtlesRestWalkSwimAndBreathe) {
    for (const char* name : {"FireBelliedNewt", "RedEaredSlider"}) {
        SCOPED_TRACE(name);
        AnimalTank tank({60, 40, 40});
        Tetrapod& animal = tank.AddTetrapod(name);
        const RigidBody& head = animal.ragdoll().body(0);
        // For each way of life there is a number of frames and the path covered in them, in body
        // lengths. `highest` starts at the bottom of the tank, which is at -20.
        float rested = 0, swum = 0, walked = 0, restWay = 0, swimWay = 0, walkWay = 0, highest = -20;
        for (int frame = 0; frame < 180 * 60; ++frame) {
            const Vector3 before = head.Position();
            tank.Run();
            const float way = Distance(before, head.Position()) / animal.sizeInCm();
            ASSERT_TRUE(tank.Tank->bounds().Contains(animal.centerPosition()));
            highest = Max(highest, head.Position().y);
            // The head is less than 1 above the bottom. Frames in which the animal wants to stay
            // but is still higher up, such as while it sinks, count for none of the three.
            const bool lies = head.Position().y < -19;
            if (!animal.brain().stay())
                swum += 1, swimWay += way;
            else if (lies && animal.brain().walks())
                walked += 1, walkWay += way;
            else if (lies)
                rested += 1, restWay += way;
        }
        // In three minutes the animal must rest for more than 10 seconds, walk for more than 5 and
        // swim for more than 20. This also keeps the averages below from resting on a few frames.
        EXPECT_GT(rested, 600);
        EXPECT_GT(walked, 300);
        EXPECT_GT(swum, 1200);
        // Path divided by frames is the way per frame, and times 60 it is the way per second. A
        // resting animal may drift by a twentieth of its length in that time.
        EXPECT_LT(restWay / rested * 60, 0.05f);
        EXPECT_NEAR(walkWay / walked * 60, 0.2f, 0.08f); // body lengths per second
        EXPECT_NEAR(swimWay / swum * 60, 0.5f, 0.2f);
        EXPECT_GT(highest, 12); // it has gone up for air
    }
}

TEST(SwimmersTest, NobodySinksIntoTheGravel) {
    AnimalTank tank({60, 26, 36});
    SceneObject& gravel = Create("Gravel");
    gravel.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
    // A terrain starts at its lowest corner, so this is the corner of the tank.
    gravel.Transform().SetPosition({-30, -13, -18});
    // Gives a fraction of the terrain's height between 0.25 and 0.75. With a height of 6 the
    // gravel is 1.5 to 4.5 deep, so its surface is between y = -11.5 and -8.5.
    const auto height = [](float x, float z) { return 0.5f + 0.25f * std::sin(x * 0.4f) * std::cos(z * 0.3f); };
    gravel.Add<TerrainCollider>([&](TerrainCollider& ground) {
        std::vector<float> heights;
        // 33 samples have 32 gaps between them, so the division by 32 puts the last one exactly on
        // the far side: 32 * 60 / 32 = 60.
        for (int z = 0; z < 33; ++z)
            for (int x = 0; x < 33; ++x)
                heights.push_back(height(static_cast<float>(x) * 60 / 32, static_cast<float>(z) * 36 / 32));
        ground.SetSize({60, 6, 36});
        ground.SetHeights(33, heights);
    });
    // Both animals share the tank, so the newt is still there when the turtle's turn comes.
    for (const char* name : {"FireBelliedNewt", "RedEaredSlider"}) {
        SCOPED_TRACE(name);
        Tetrapod& animal = tank.AddTetrapod(name);
        const PoseInTank place = animal.FindRestingPlace(*tank.Tank);
        animal.SetPose(place.position, place.rotation);
        Vector3 at = place.position;
        float way = 0;
        for (int frame = 0; frame < 60 * 60; ++frame) {
            tank.Run();
            const Vector3 middle = animal.centerPosition();
            // Adding 30 and 18 turns the position in the tank into one on the terrain, where the
            // same function gives the height of the surface. The middle of the body may be 0.3
            // below it at most.
            ASSERT_GT(middle.y, -13 + 6 * height(middle.x + 30, middle.z + 18) - 0.3f) << "in frame " << frame;
            // The exchange stores the new position and returns the old one, so each step is
            // measured once.
            way += Distance(std::exchange(at, middle), middle);
        }
        // An animal that never moved would pass the check above without proving anything.
        EXPECT_GT(way, 10);
    }
}

// A turtle among stones that lean against each other may not be stuck for 20 seconds.
TEST(SwimmersTest, NobodyStaysCaughtInAGap) {
    const Vector3 size(150, 60, 60);
    AnimalTank tank(size);
    platform::World::Now().Chance().Seed(6);
    Random chance(6);
    const auto add = [](Vector3 at, Vector3 measures, Quaternion turned) {
        SceneObject& stone = Create("Stone");
        stone.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
        stone.Transform().SetPose(at, turned);
        stone.Add<BoxCollider>([&](BoxCollider& box) { box.SetSize(measures); });
    };
    // A slab across the whole tank serves as ground. Its centre is at -27 and it is 2 high, so its
    // top is at -26.
    add({0, 3 - size.y / 2, 0}, {size.x, 2, size.z}, {});
    for (int i = 0; i < 8; ++i) {
        const float large = chance.Float(4, 14), x = chance.Float(-0.5f, 0.5f), z = chance.Float(-0.5f, 0.5f);
        // Larger stones are centred higher: one of size 4 at y = -23.8, one of 14 at -20.8. The
        // stones have no rigid bodies, so they stay as they are put, and the gaps between them
        // stay too.
        add({x * size.x, 5 + large * 0.3f - size.y / 2, z * size.z}, Vector3(1.4f, 0.84f, 0.98f) * large,
            chance.Rotation());
    }
    tank.Run(2);
    Tetrapod& turtle = tank.AddTetrapod("RedEaredSlider");
    const PoseInTank place = turtle.FindRestingPlace(*tank.Tank);
    turtle.SetPose(place.position, place.rotation);
    Vector3 from = turtle.centerPosition();
    int still = 0, longest = 0; // frames without progress, now and at most, while it wants to move
    for (int frame = 0; frame < 240 * 60; ++frame) {
        tank.Run();
        const Vector3 at = turtle.centerPosition();
        ASSERT_TRUE(tank.Tank->bounds().Contains(at)) << "in frame " << frame;
        // Frames of rest are skipped but don't set the counter back, so a turtle that rests in a
        // gap and then goes on struggling there is still found out.
        if (turtle.brain().stay()) continue;
        // Progress means getting a quarter of its length away from the last mark, which then moves
        // along. Wriggling or turning on the spot doesn't count.
        if (Distance(at, from) > turtle.sizeInCm() / 4) from = at, still = 0;
        longest = std::max(longest, ++still);
    }
    EXPECT_LT(longest, 20 * 60);
}

TEST(SwimmersTest, KnocksWakeThemUnlessTheySleepOrAreSick) {
    AnimalTank tank({60, 40, 40});
    Tetrapod& newt = tank.AddTetrapod("FireBelliedNewt");
    tank.Manager->SetNightMode(true);
    // A quarter of a minute is enough for the newt to fall asleep, and the assertion makes sure
    // that it did.
    tank.Run(15 * 60);
    ASSERT_TRUE(newt.brain().stay());
    newt.Knock();
    EXPECT_TRUE(newt.brain().stay());
    // From here on no frame is run, so the newt has no time to wake by itself. What changes can
    // only come from the calls below.
    tank.Manager->SetNightMode(false);
    newt.SetSickness(0.95f);
    newt.Knock();
    EXPECT_TRUE(newt.brain().stay());
    newt.SetSickness(0);
    // The same knock works on a healthy newt by day, which shows that sleep and sickness were what
    // held it back before.
    newt.Knock();
    EXPECT_FALSE(newt.brain().stay());
}

TEST(SwimmersTest, RestingPlacesLieOnSolidGround) {
    AnimalTank tank({60, 40, 40});
    Tetrapod& newt = tank.AddTetrapod("FireBelliedNewt");
    SceneObject& ground = Create("Ground");
    ground.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
    // The ground covers only one half of the floor.
    ground.Add<BoxCollider>([](BoxCollider& box) {
        // The box reaches from x = -30 to 0, and its top is at y = -15.
        box.SetCenter({-15, -16, 0});
        box.SetSize({30, 2, 40});
    });
    // The search is repeated, because a single place could be good by luck.
    for (int i = 0; i < 20; ++i) {
        const PoseInTank place = newt.FindRestingPlace(*tank.Tank);
        ASSERT_GT(place.position.y, -15);
        // Half of the body's length, as far as it points along x. A newt of length 10 that faces
        // along x must have its middle at -5 or less, or one end would be over the edge at 0.
        const float reach = std::fabs(place.rotation.Forward().x) * newt.sizeInCm() / 2;
        EXPECT_LE(place.position.x + reach, 0.01f);
    }
    Destroy(&ground);
    tank.Run();
    // Without ground the search gives the middle of the tank. The tank's own bottom doesn't count
    // as a place to rest.
    EXPECT_EQ(newt.FindRestingPlace(*tank.Tank).position, Vector3());
}

// First, six turtles sleep with enough room for each. Then one is put onto another, and must move away.
TEST(SwimmersTest, NobodyLiesInsideAnother) {
    AnimalTank tank({90, 30, 60});
    SceneObject& ground = Create("Ground");
    ground.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
    ground.Add<BoxCollider>([](BoxCollider& box) {
        box.SetCenter({0, -15, 0});
        box.SetSize({90, 2, 60});
    });
    tank.Manager->SetNightMode(true); // makes all sleep
    std::vector<Tetrapod*> turtles;
    // Finds the smallest distance between the centres of two different turtles, in body lengths.
    // All have the same size, so the first one's length serves for all of them.
    const auto nearest = [&] {
        float least = 1000;
        for (const Tetrapod* one : turtles)
            for (const Tetrapod* other : turtles)
                if (one != other) least = Min(least, Distance(one->centerPosition(), other->centerPosition()));
        return least / turtles.front()->sizeInCm();
    };
    for (int i = 0; i < 6; ++i) {
        Tetrapod& turtle = tank.AddTetrapod("RedEaredSlider", {0, 5, 0});
        turtle.SetRelativeSize(0.5f, 1);
        // Each turtle is put in its place before the next one is created, so the next search can
        // take it into account.
        const PoseInTank place = turtle.FindRestingPlace(*tank.Tank);
        turtle.SetPose(place.position, place.rotation);
        turtles.push_back(&turtle);
    }
    EXPECT_GT(nearest(), 0.5f);
    tank.Run(20 * 60);
    // The second turtle is now about 3 from the first, nearly on top of it. The check that follows
    // makes sure that this is really too close, or the last one would prove nothing.
    turtles[1]->SetPose(turtles[0]->centerPosition() + Vector3(0.5f, 3, 0), {});
    EXPECT_LT(nearest(), 0.5f);
    // It is still night, so the turtle must move away although it should sleep.
    tank.Run(10 * 60);
    EXPECT_GT(nearest(), 0.5f);
}

TEST(SwimmersTest, BigFishKeepTheirPaceAndSway) {
    const struct {
        const char* Name;
        float Speed;
        int Axis; // index of the axis along which the body sways, in its own frame
    } table[] = {{"BlacktipReefShark", 0.6f, 0}, {"Orca", 0.35f, 1}};
    // The shark sways from side to side, along x, and the orca up and down, along y.
    for (const auto& [name, speed, axis] : table) {
        SCOPED_TRACE(name);
        AnimalTank sea({1000, 1000, 1000});
        BigFish& fish = sea.AddBigFish(name);
        const float length = fish.ragdoll().sizeInUnits();
        float way = 0, headSway = 0, tailSway = 0, furthest = 0;
        int straight = 0;
        for (int frame = 0; frame < 600 * 60; ++frame) {
            const Vector3 before = fish.ragdoll().body(0).Position();
            sea.Run();
            const Vector3 at = fish.ragdoll().body(0).Position();
            way += Distance(before, at) / length;
            furthest = Max(furthest, at.Length());
            // Only frames in which the fish looks almost straight at its target count for the
            // sway. The bend of the body in a turn would otherwise be taken for it.
            if (fish.ragdoll().lookAtTargetFactor() < 0.998f) continue;
            const platform::Transform& middle = fish.ragdoll().middle();
            const auto sway = [&, along = axis](int i) {
                // The offset from the middle of the body is turned into the middle's own frame, so
                // neither the way the fish swims nor its direction changes the result.
                const Vector3 away = fish.ragdoll().bone(i).Position() - middle.Position();
                return std::fabs(middle.DirectionToLocal(away)[along]) / length;
            };
            ++straight;
            headSway += sway(0), tailSway += sway(fish.ragdoll().count() - 1);
        }
        EXPECT_NEAR(way / 600, speed, 0.15f); // body lengths per second
        // The walls are 500 from the middle but don't hold the fish, so it must turn back by
        // itself before it gets too far.
        EXPECT_LT(furthest, 1300);
        // This has to be an assertion, as the sums below are divided by this number.
        ASSERT_GT(straight, 300);
        EXPECT_LT(headSway / static_cast<float>(straight), 0.06f);
        // The tail must beat visibly, but not wildly, while the head stays nearly still.
        EXPECT_GT(tailSway / static_cast<float>(straight), 0.025f);
        EXPECT_LT(tailSway / static_cast<float>(straight), 0.12f);
    }
}

// Sharks and whales must not disappear while a part of them is still in the picture.
TEST(SwimmersTest, BoundsOfBigFishContainTheirTails) {
    for (const char* const name : {"BlacktipReefShark", "Orca"}) {
        SCOPED_TRACE(name);
        AnimalTank sea({1000, 1000, 1000});
        BigFish& fish = sea.AddBigFish(name);
        float outside = 0;
        // Two hundred looks, half a second apart, show the body in many phases of its stroke and
        // in turns.
        for (int look = 0; look < 200; ++look) {
            sea.Run(30);
            const Box bounds = fish.renderer().WorldBounds();
            for (const Vector3 at : VerticesOf(fish.renderer(), sea.Root->Transform())) {
                const Vector3 off = at - bounds.Center;
                // On each axis, a vertex is outside if it is further from the centre than the
                // extent. `outside` keeps the largest excess and stays 0 if the box holds them
                // all.
                for (int axis = 0; axis < 3; ++axis)
                    outside = Max(outside, std::fabs(off[axis]) - bounds.Extents[axis]);
            }
        }
        // Two hundredths of the fish's length may stick out.
        EXPECT_LT(outside / fish.ragdoll().sizeInUnits(), 0.02f);
    }
}

TEST(SwimmersTest, NothingThrowsThemOffBalance) {
    AnimalTank sea({1000, 1000, 1000});
    // Puts a body through the same troubles in the same order: half a turn, a jump, a pause and
    // sudden changes of size. Big fish and tetrapods have different methods for this, so callers
    // pass in how to place, turn and grow theirs.
    const auto disturb = [&](SpineRagdoll& body, const auto& place, const auto& turn, const auto& grow) {
        sea.Run(120);
        turn(AngleAxis(180, AxisY));
        sea.Run(60);
        ExpectCalm(body, 12, "after half a turn");
        place(Vector3(0, 150, -200));
        sea.Run(60);
        ExpectCalm(body, 12, "after a jump");
        body.SetPaused(true);
        const Vector3 before = body.body(0).Position();
        sea.Run(60);
        // Paused, the body must not move at all, so the positions are compared exactly.
        EXPECT_EQ(body.body(0).Position(), before);
        body.SetPaused(false);
        // The step from smallest to largest is the greatest change of size there is, and a little
        // more spin is allowed after it.
        for (const float size : {0.0f, 1.0f}) {
            grow(size);
            sea.Run(120);
            ExpectCalm(body, 14, size == 0 ? "smallest" : "largest");
        }
    };
    for (const char* name : {"BlacktipReefShark", "Orca"}) {
        SCOPED_TRACE(name);
        BigFish& fish = sea.AddBigFish(name);
        disturb(
            fish.ragdoll(), [&](Vector3 at) { fish.SetPosition(at); }, [&](Quaternion to) { fish.SetRotation(to); },
            [&](float size) { fish.SetRelativeSize(size); });
        // Removed, so the next one starts in the same place without bumping into it.
        Destroy(&fish.Owner());
    }
    for (const char* name : {"FireBelliedNewt", "RedEaredSlider", "HawksbillTurtle"}) {
        SCOPED_TRACE(name);
        Tetrapod& animal = sea.AddTetrapod(name);
        // A knock wakes the animal, so it is disturbed while it swims and not while it rests.
        animal.Knock();
        // SetPose takes place and rotation together. So the jump also undoes the half turn, and
        // the turn also puts the animal back in the middle.
        disturb(
            animal.ragdoll(), [&](Vector3 at) { animal.SetPose(at, {}); },
            [&](Quaternion to) { animal.SetPose({}, to); }, [&](float size) { animal.SetRelativeSize(size, 1); });
    }
}

TEST(SwimmersTest, SharksFollowBloodAndBite) {
    AnimalTank sea({2000, 2000, 2000});
    auto* library = Single<BigFishLibrary>();
    // The diver is beyond a side of the habitat: sides don't hold big fish.
    BigFish& shark = sea.AddBigFish("BlacktipReefShark", &tests::SeaBox::Create({600, 600, 600}));
    platform::Transform& diver = sea.Manager->Diver->Transform();
    diver.SetPosition({0, 0, 600});

    std::vector<BF_BloodTarget*> clouds;
    // Five clouds can exist at the same time, and a sixth request gets null.
    for (int i = 0; i < 5; ++i) clouds.push_back(library->GetNewBloodTarget(diver, {0, 0, 5}));
    for (const BF_BloodTarget* cloud : clouds) ASSERT_TRUE(cloud);
    EXPECT_EQ(library->GetNewBloodTarget(diver, {}), nullptr);
    EXPECT_GT(clouds[0]->SecondsRemaining(), 20);

    BF_BloodTarget& behind = *clouds[1];
    // Measured from the diver at z = 600, this cloud is now at -600, on the other side of the
    // shark. The brain must refuse it and go on without a target.
    behind.SetTarget(diver, {0, 0, -1200});
    shark.brain().SetTarget(&behind);
    EXPECT_EQ(shark.brain().currentTarget(), nullptr);
    shark.brain().SetTarget(clouds[0]);
    ASSERT_EQ(shark.brain().currentTarget(), clouds[0]);

    float nearest = 600, widest = 0;
    for (int frame = 0; frame < 12 * 60; ++frame) {
        sea.Run();
        // `nearest` can only get smaller. Once the shark has been within 60 of the blood, the
        // mouth is watched in all later frames too, also when it has swum past.
        nearest = Min(nearest, Distance(shark.ragdoll().head().Position(), clouds[0]->Transform().Position()));
        if (nearest < 60) widest = Max(widest, shark.brain().openMouth());
    }
    EXPECT_LT(nearest, 50);
    EXPECT_GT(widest, 0.8f);

    // The shark forgets the blood when it bumps into the diver.
    shark.SetPosition({0, 0, 0});
    shark.SetRotation({});
    shark.brain().SetTarget(clouds[0]);
    ASSERT_TRUE(shark.brain().currentTarget());
    diver.Owner().SetLayer(EngineLayers::Now().borderPhyLayer);
    // The ball is added only now, because the shark had to get within 50 of the blood before, and
    // a ball with a radius of 30 round the diver would be in its way.
    diver.Owner().Add<SphereCollider>([](SphereCollider& ball) { ball.SetRadius(30); });
    // Ends as soon as the shark drops its target, so the position read afterwards is close to
    // where it bumped into the diver.
    for (int frame = 0; frame < 12 * 60 && shark.brain().currentTarget(); ++frame) sea.Run();
    EXPECT_EQ(shark.brain().currentTarget(), nullptr);
    const Vector3 bumped = shark.ragdoll().head().Position();
    sea.Run(10 * 60);
    EXPECT_LT(Distance(shark.ragdoll().head().Position(), bumped), 1800)
        << "it goes on as if it still chased something";

    // At the end of the dive all blood clouds disappear, and their objects can be used again.
    library->StopBloodTargets();
    EXPECT_EQ(clouds[0]->SecondsRemaining(), 0);
    // The first cloud's object is handed out again, so a pointer kept from before the stop may
    // then refer to a new cloud.
    EXPECT_EQ(library->GetNewBloodTarget(diver, {}), clouds[0]);
}

} // namespace
} // namespace Shoalcore
