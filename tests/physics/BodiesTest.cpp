/*
 * Drives rigid bodies through a simulated world and checks where they end up, how fast they move,
 * which contact events arrive and when they fall asleep. The tests build objects with helpers such
 * as At, Body, Box and Ball, advance time with Steps, Step or whole frames, and compare the
 * result, mostly within a tolerance. Events pass through Witness, which appends a sentence for
 * each callback to the list `calls`; Taken hands that list out and empties it. The list outlives a
 * test, so SetUp clears it. Tests that loop over cases destroy their objects or unload their scene
 * after each pass, as leftovers would collide with the next one.
 */
#include "physics/PhysicsFixture.h"
#include "support/platform/RecordingLog.h"

#include "platform/maths/Random.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <limits>
#include <vector>

namespace platform {

namespace {

using testing::ElementsAre;

// Shared by all witnesses, so the order of the lines is the order in which events arrived across
// different objects.
std::vector<std::string> calls;

// The exchange leaves `calls` empty, so calling this and dropping the result discards old events
// before the ones that matter.
std::vector<std::string> Taken() { return std::exchange(calls, {}); }

class Witness : public Component, public ContactListener, public TriggerListener {
public:
    // Extra work that a test wants done inside the callback, such as freezing or destroying
    // bodies. Only contacts run it, not triggers.
    std::function<void(const Contact&)> also;
    void OnContactBegin(const Contact& contact) override { Note("begins with", contact); }
    void OnContactStay(const Contact& contact) override { Note("stays with", contact); }
    void OnTriggerEnter(Collider& trigger, Collider& other) override {
        calls.push_back(Owner().Name() + " enter " + other.Owner().Name());
    }
    void OnTriggerStay(Collider& trigger, Collider& other) override {
        calls.push_back(Owner().Name() + " stay " + other.Owner().Name());
    }

private:
    void Note(const std::string& what, const Contact& contact) {
        // Recorded before `also` runs, because `also` may destroy the owners whose names are read
        // here.
        calls.push_back(Owner().Name() + " " + what + " " + contact.Other->Owner().Name());
        if (also) also(contact);
    }
};

} // namespace

class BodiesTest : public PhysicsTest {
protected:
    void SetUp() override { calls.clear(); }
};

// Follows one body of mass 4 through steps of 0.1 s. The plain push is an acceleration, 10 * 0.1 =
// 1, while the force is divided by the mass, 40 / 4 * 0.1 = 1. Together they give a speed of 2, of
// which drag 1 leaves 2 * (1 - 0.1) = 1.8, and the body moves 0.18.
TEST_F(BodiesTest, MoveByPushesDragAndGravity) {
    RigidBody& body = Body(At({}), 4);
    body.SetDrag(1);
    body.Push({10, 0, 0});
    body.Push({40, 0, 0}, ForceMode::Force);
    body.Turn({0, 100, 0});
    // The turn alone would give a spin of 100 * 0.1 = 10, so the expected spin of 1 shows the
    // limit at work.
    body.SetMaxSpin(1);
    Steps(1, 0.1f);
    EXPECT_TRUE(Near(body.Velocity(), {2 * 0.9f, 0, 0}));
    EXPECT_TRUE(Near(body.Position(), {0.18f, 0, 0}));
    EXPECT_TRUE(Near(body.Spin(), {0, 1, 0}));
    EXPECT_EQ(body.Transform().Position(), body.Position());
    body.SetGravity(true);
    // Freezing x must also wipe out the 1.8 left from the first step, so that only the fall
    // remains: 9.81 * 0.1 * 0.9 = 0.883 downwards.
    body.SetFrozen({.MoveX = true});
    Steps(1, 0.1f);
    EXPECT_TRUE(Near(body.Velocity(), {0, -0.981f * 0.9f, 0}));
    body.SetKinematic(true);
    body.Push({100, 0, 0});
    Steps(1);
    body.SetKinematic(false);
    EXPECT_EQ(body.Velocity(), Vector3()) << "going back starts from rest";
    EXPECT_EQ(body.Mass(), 4);
    // With a mass of 0 the body must stay put although gravity is still on: ten steps later, y is
    // still the -0.0883 of the single falling step.
    body.SetMass(0);
    Steps(10);
    EXPECT_TRUE(Near(body.Position(), {0.18f, -0.0883f, 0}));
}

// A kinematic wall rises by 0.1 per step under a ball that rests exactly on it: half the wall's
// height plus the radius is 1. The ball has to be moved out of the way without being given speed,
// which would throw it off.
TEST_F(BodiesTest, KinematicOnesFollowCodeAndGiveNoSpeed) {
    SceneObject &wall = At({}), &ball = At({0, 1, 0});
    wall.SetActive(false);
    Box(wall, {4, 1, 4});
    Ball(ball, 0.5f);
    RigidBody &fixed = Body(wall), &moved = Body(ball);
    fixed.SetKinematic(true);
    fixed.SetVelocity({0, 100, 0}); // set while the object isn't active
    wall.SetActive(true);
    for (int i = 1; i < 50; ++i) {
        fixed.MoveTo({0, 0.1f * static_cast<float>(i), 0});
        // The last step is much longer, which gives the ball time to be pushed out of what overlap
        // is left. Free of the wall at 4.9 it would lie at 5.9, hence the bound of 5.8.
        Steps(1, i < 49 ? 0.02f : 0.5f);
        EXPECT_EQ(wall.Transform().Position(), fixed.Position());
        ASSERT_LT(moved.Velocity().Length(), 0.05f);
    }
    EXPECT_NEAR(wall.Transform().Position().y, 4.9f, 1e-4f);
    EXPECT_GT(ball.Transform().Position().y, 5.8f) << "pressed out";
}

// Physics moves the parent by 1 * 50 * 0.02 = 1, and the child, which has a body of its own, must
// not follow. Code that sets the parent's transform does take the child along, by the same jump of
// 10 from y = 1 to y = 11.
TEST_F(BodiesTest, ParentsThatPhysicsMovesDragNoBodies) {
    SceneObject &head = At({}), &tail = At({5, 0, 0}, &head.Transform());
    RigidBody &front = Body(head), &back = Body(tail);
    front.SetVelocity({0, 1, 0});
    Steps(50);
    EXPECT_TRUE(Near(front.Position(), {0, 1, 0}));
    EXPECT_TRUE(Near(tail.Transform().Position(), {5, 0, 0}));
    head.Transform().SetPosition({0, 11, 0});
    EXPECT_TRUE(Near(back.Position(), {5, 10, 0})) << "code takes those below along";
    EXPECT_TRUE(Near(front.Velocity(), {0, 1, 0}));
}

// The two frames last 1/60 s and 0.02 s, enough for one step of 0.02 s with about 0.83 of a step
// left over. The body is at 0.2 already, while its transform shows only that fraction of the way,
// about 0.17.
TEST_F(BodiesTest, ShowThePoseBetweenTwoSteps) {
    RigidBody& body = Body(At({}));
    body.SetInterpolated(true);
    body.SetVelocity({10, 0, 0});
    world.Frame(0); // the first frame always counts as 1/60 s
    world.Frame(0.02);
    EXPECT_TRUE(Near(body.Position(), {0.2f, 0, 0}));
    EXPECT_TRUE(Near(body.Transform().Position(), {0.2f * world.Time().StepFraction(), 0, 0}));
    // Setting the transform has to move both ends of the glide. If the old start were kept, the
    // next frame would show a place between there and 7.
    body.Transform().SetPosition({7, 0, 0});
    EXPECT_TRUE(Near(body.Position(), {7, 0, 0}));
    world.Frame(0);
    EXPECT_TRUE(Near(body.Transform().Position(), {7, 0, 0})) << "a jump does not glide";
}

TEST_F(BodiesTest, GlideToWhereCodePutsThemRight) {
    RigidBody& body = Body(At({}));
    body.SetInterpolated(true);
    body.SetVelocity({10, 0, 0});
    // Runs after the step and limits x to 0.1: at x = 0.2 the shift is -0.1, and at any x below
    // 0.1 it is 0. The glide must then lead to the corrected place, not to the 0.2 that the step
    // had reached, and the velocity must stay as it was.
    body.SetAfterStep([&] { body.Shift({Min(0.0f, 0.1f - body.Position().x), 0, 0}); });
    world.Frame(0); // the first frame always counts as 1/60 s
    world.Frame(0.02);
    EXPECT_TRUE(Near(body.Position(), {0.1f, 0, 0}));
    EXPECT_TRUE(Near(body.Transform().Position(), {0.1f * world.Time().StepFraction(), 0, 0}));
    EXPECT_TRUE(Near(body.Velocity(), {10, 0, 0}));
}

// Tests which rules let two bodies collide, and which events they send.
TEST_F(BodiesTest, TouchByRule) {
    struct Pair {
        RigidBody &ball, &wall;
        Collider &ballForm, &wallForm;
    };
    // The order of the cases matters, as the layer table is shared by all of them: "table"
    // switches layers 1 and 2 off, and "included" shows that a collider's own list overrides that.
    // `heard` is the first event of a case, or empty if there must be none.
    const struct {
        const char* what;
        std::function<void(Pair&)> rule;
        bool stops;
        const char* heard;
    } cases[] = {
        {"usual", [](Pair&) {}, true, "ball begins with wall"},
        {"table", [](Pair&) { Physics::SetLayersCollide(1, 2, false); }, false, ""},
        {"included", [](Pair& p) { p.ballForm.SetIncludedLayers(1 << 2); }, true, "ball begins with wall"},
        {"excluded", [](Pair& p) { p.wall.SetExcludedLayers(1 << 1); }, false, ""},
        {"excluded and included",
         [](Pair& p) {
             // Restores what "table" switched off, as later cases need the layers to collide. With
             // the table on and the layer included, only the exclusion can keep the two apart, so
             // it has to win.
             Physics::SetLayersCollide(1, 2, true);
             p.ballForm.SetIncludedLayers(1 << 2);
             p.ballForm.SetExcludedLayers(1 << 2);
         },
         false, ""},
        {"ignored", [](Pair& p) { Physics::IgnorePair(p.ballForm, p.wallForm); }, false, ""},
        {"hidden", [](Pair& p) { p.ball.SetCollides(false); }, false, ""},
        {"trigger", [](Pair& p) { p.wallForm.SetTrigger(true); }, false, "wall enter ball"},
        {"two triggers",
         [](Pair& p) {
             p.wallForm.SetTrigger(true);
             p.ballForm.SetTrigger(true);
         },
         false, ""},
        {"jointed",
         [](Pair& p) {
             // The joint is gone again before the first step, so nothing of it may linger and the
             // two must collide as usual.
             p.ball.Owner().Add<Joint>().Connect(&p.wall);
             DestroyNow(p.ball.Owner().Get<Joint>());
         },
         true, "ball begins with wall"},
        {"two kinematic", [](Pair& p) { p.ball.SetKinematic(true); }, false, ""},
    };
    for (const auto& one : cases) {
        SceneObject &ball = At({0, 2, 0}, nullptr, "ball"), &wall = At({}, nullptr, "wall");
        ball.SetLayer(1);
        wall.SetLayer(2);
        ball.Add<Witness>();
        wall.Add<Witness>();
        Collider &ballForm = Ball(ball, 0.5f), &wallForm = Box(wall, {4, 1, 4});
        Pair pair{Body(ball), Body(wall), ballForm, wallForm};
        pair.wall.SetKinematic(true);
        one.rule(pair);
        pair.ball.SetVelocity({0, -10, 0});
        // Nine steps at speed 10 cover 1.8. A ball that passes gets from 2 down to 0.2, and one
        // that is stopped rests at 1, the wall's half height plus the radius. The bound of 0.9
        // tells these apart.
        for (int i = 0; i < 9; ++i) Steps(1);
        // A kinematic ball stays up as well, although nothing stops it, since the velocity given
        // to it doesn't carry it along.
        EXPECT_EQ(pair.ball.Position().y > 0.9f, one.stops || pair.ball.Kinematic()) << one.what;
        const auto heard = Taken();
        // Only the first line is compared, because later steps and the other side's witness may
        // add more.
        EXPECT_EQ(heard.empty() ? "" : heard[0], one.heard) << one.what;
        DestroyNow(&ball);
        DestroyNow(&wall);
    }
}

// Drops a stone of mass 2 on flat terrain right beside a shelf, then follows the contact through
// its whole life: begin, stay, silence during sleep, stay again after a push, and the fall once
// the ground is gone. The shelf's side is at x = 1 and the stone's at 0.98, so at first it touches
// only the ground.
TEST_F(BodiesTest, TellOfContacts) {
    SceneObject &ground = At({-10, 0, -10}, nullptr, "ground"), &shelf = At({2, 1, 0}, nullptr, "shelf");
    ground.Add<TerrainCollider>([](TerrainCollider& terrain) {
        terrain.SetSize({20, 1, 20});
        terrain.SetHeights(2, {0, 0, 0, 0});
    });
    Box(shelf, {2, 2, 2});
    SceneObject& stone = At({0.48f, 0.6f, 0}, nullptr, "stone");
    Box(stone, {1, 1, 1});
    RigidBody& body = Body(stone, 2);
    body.SetGravity(true);
    body.SetVelocity({0, -5, 0});
    Witness& witness = stone.Add<Witness>();
    Vector3 speed, impulse, normal;
    witness.also = [&](const Contact& contact) {
        // A zero impulse means that nothing is stored yet, so later contacts don't overwrite the
        // values of the first impact.
        if (impulse == Vector3()) {
            speed = contact.RelativeVelocity;
            impulse = contact.Impulse;
            normal = contact.Points[0].Normal;
        }
    };
    while (calls.empty()) Steps(1);
    // The stone falls at -5 but the expected value is +5: the relative velocity is that of the
    // other side as seen from the stone. Stopping a mass of 2 at that speed takes an impulse of
    // 10.
    EXPECT_NEAR(speed.y, 5, 0.5f);
    EXPECT_NEAR(impulse.y, 10, 1.5f); // less if there is still a gap that the stone may cross in this step
    EXPECT_TRUE(Near(normal, {0, 1, 0}, 0.01f));
    EXPECT_EQ(calls[0], "stone begins with ground");
    // Puts the stone exactly against both: its lower side is at y = 0 and its right side at x = 1.
    // The ground contact is an old one that goes on, while the one with the shelf is new.
    body.SetPosition({0.5f, 0.5f, 0});
    Taken();
    Steps(1);
    EXPECT_THAT(Taken(), ElementsAre("stone stays with ground", "stone begins with shelf")) << "terrain comes first";
    for (int i = 0; i < 100 && !body.Asleep(); ++i) Steps(1);
    EXPECT_TRUE(body.Asleep());
    Taken();
    Steps(2);
    // A sleeping body sends no stay events.
    EXPECT_THAT(Taken(), ElementsAre());
    body.Push({0, 0, 0.1f});
    Steps(1);
    EXPECT_THAT(Taken(), testing::Contains("stone stays with ground")) << "they never parted";
    DestroyNow(&ground);
    // These steps last 0.4 s, in which a free fall covers about 0.8, so the stone gets well below
    // 0.4 unless it still rests on ground that no longer exists.
    Steps(20);
    EXPECT_LT(body.Position().y, 0.4f);
}

// The listener turns the falling stone kinematic in the middle of the step that reports the
// contact. The stone must then stay exactly where the listener saw it, with no speed and no
// further events. At 0.6 per step it would cover 12 in these steps if it went on.
TEST_F(BodiesTest, AContactMayFixWhoFalls) {
    SceneObject &floor = At({}), &stone = At({0, 5, 0});
    Box(floor, {10, 2, 10});
    Box(stone, {2, 2, 2});
    RigidBody& body = Body(stone);
    body.SetVelocity({0, -60, 0});
    Vector3 place;
    stone.Add<Witness>().also = [&](const Contact&) {
        body.SetKinematic(true);
        place = body.Position();
    };
    Steps(20, 0.01f);
    // A stay event would be recorded too, so a count of one shows that the contact was reported
    // once and then ended.
    EXPECT_EQ(Taken().size(), 1u) << "it has come to rest";
    EXPECT_TRUE(Near(place, {0, 2, 0}, 1));
    EXPECT_EQ(stone.Transform().Position(), place);
    EXPECT_EQ(body.Velocity(), Vector3());
}

// A body must not fall asleep in the air, however high its sleep threshold is.
TEST_F(BodiesTest, WhatIsLetGoFallsFromTheStart) {
    SceneObject& object = At({});
    Box(object, {1, 1, 1});
    RigidBody& stone = Body(object);
    stone.SetGravity(true);
    stone.SetDrag(1);
    stone.SetSleepThreshold(1);
    Steps(200);
    EXPECT_FALSE(stone.Asleep());
    // With drag 1 the speed approaches 9.81, so 4 s of falling cover about 30. A stone that hung
    // in the air for much more than a second at the start would not get below -20.
    EXPECT_LT(stone.Position().y, -20);
}

// A stone that sleeps on a shelf, or is about to, must fall as soon as a new rule lets it pass.
TEST_F(BodiesTest, NewRulesWakeWhoSleeps) {
    const struct {
        const char* what;
        std::function<void(RigidBody& stone, Collider& shelf)> change;
    } cases[] = {
        {"table", [](RigidBody&, Collider&) { Physics::SetLayersCollide(3, 4, false); }},
        {"excluded by the body", [](RigidBody& stone, Collider&) { stone.SetExcludedLayers(1 << 4); }},
        {"excluded by the shelf", [](RigidBody&, Collider& shelf) { shelf.SetExcludedLayers(1 << 3); }},
        {"ignored", [](RigidBody& stone, Collider& shelf) { Physics::IgnorePair(*stone.Colliders()[0], shelf); }},
        {"trigger", [](RigidBody&, Collider& shelf) { shelf.SetTrigger(true); }},
        {"hidden", [](RigidBody& stone, Collider&) { stone.SetCollides(false); }},
        {"moved",
         [](RigidBody&, Collider& shelf) {
             // The shelf is 4 wide, so at x = 9 it reaches from 7 to 11 and nothing is left under
             // the stone at x = 0.
             shelf.Transform().SetPosition({9, 0, 0});
         }},
        {"destroyed", [](RigidBody&, Collider& shelf) { DestroyNow(&shelf); }},
    };
    int steps = 0; // until a stone sleeps
    // Each case runs twice, with `i / 2` as its index: first with a stone that sleeps already,
    // then with one that is a single step away from it.
    for (size_t i = 0; i < 2 * std::size(cases); ++i) {
        const auto& one = cases[i / 2];
        const bool sleeps = i % 2 == 0;
        // The "table" case switches this off, so each pass has to start by switching it on again.
        Physics::SetLayersCollide(3, 4, true);
        SceneObject &shelf = At({}), &object = At({0, 1.01f, 0});
        object.SetLayer(3);
        shelf.SetLayer(4);
        BoxCollider& form = Box(shelf, {4, 1, 4});
        Box(object, {1, 1, 1});
        RigidBody& stone = Body(object);
        stone.SetGravity(true);
        // The first run counts the steps until sleep into `steps`, and the second takes one less.
        // This relies on both stones behaving exactly alike, which the assertion below confirms.
        if (sleeps)
            for (steps = 0; steps < 200 && !stone.Asleep(); ++steps) Steps(1);
        else
            Steps(steps - 1);
        ASSERT_EQ(stone.Asleep(), sleeps) << one.what;
        one.change(stone, form);
        Steps(50);
        // The stone starts at 1.01. In 1 s of free fall it drops by almost 5, so any value above 0
        // means that it still lies on the shelf or woke far too late.
        EXPECT_LT(stone.Position().y, 0) << one.what << (sleeps ? "" : ", just before it sleeps");
        DestroyNow(&shelf);
        DestroyNow(&object);
    }
}

// A ball that is near a wall without touching it, as a rule forbids that, must stop there as soon as the rule has gone.
TEST_F(BodiesTest, NewRulesStopWhoPassed) {
    using Rule = std::function<void(Collider & ball, Collider & wall)>;
    const Rule ignore = [](Collider& ball, Collider& wall) { Physics::IgnorePair(ball, wall); };
    const Rule exclude = [](Collider& ball, Collider&) { ball.SetExcludedLayers(1 << 0); };
    // `before` is the rule during five steps at rest, and `change` is applied just before the ball
    // starts to move. In "another collider" the second form was never ignored, and in "another
    // layer" the ball still excludes layer 0 but the wall has left it.
    const struct {
        const char* what;
        Rule before, change;
        bool stops;
    } cases[] = {
        {"still ignored", ignore, [](Collider&, Collider&) {}, false},
        {"no longer ignored", ignore, [](Collider& ball, Collider& wall) { Physics::IgnorePair(ball, wall, false); },
         true},
        {"another collider", ignore, [](Collider& ball, Collider&) { Ball(ball.Owner(), 0.5f); }, true},
        {"no longer excluded", exclude, [](Collider& ball, Collider&) { ball.SetExcludedLayers(0); }, true},
        {"another layer", exclude, [](Collider&, Collider& wall) { wall.Owner().SetLayer(5); }, true},
    };
    for (const auto& one : cases) {
        SceneObject &wall = At({}), &object = At({0, 1.2f, 0});
        Collider &wallForm = Box(wall, {4, 1, 4}), &form = Ball(object, 0.5f);
        RigidBody& ball = Body(object);
        one.before(form, wallForm);
        // The ball hovers 0.2 above the wall for these steps, so the pair can already have been
        // considered and rejected. The change has to undo such a decision without the two parting
        // first.
        Steps(5);
        one.change(form, wallForm);
        ball.SetVelocity({0, -10, 0});
        Steps(9);
        // A ball that passes gets from 1.2 to -0.6, and one that is stopped rests at 1.
        EXPECT_EQ(ball.Position().y > 0.9f, one.stops) << one.what;
        DestroyNow(&wall);
        DestroyNow(&object);
    }
}

// The balls overlap by 0.1 from the start, so the first step reports a contact. Whichever listener
// hears of it first destroys both objects, and the other one must not be called any more, which is
// why only one line is recorded.
TEST_F(BodiesTest, ListenersMayDestroyBothSides) {
    SceneObject *first = &At({}, nullptr, "first"), *second = &At({0, 0.9f, 0}, nullptr, "second");
    for (SceneObject* object : {first, second}) {
        Ball(*object, 0.5f);
        Body(*object);
        object->Add<Witness>().also = [&](const Contact&) {
            DestroyNow(first);
            DestroyNow(second);
            // Starting a step from within a callback must be refused, as the outer step is still
            // handing out its events.
            EXPECT_THROW(Main().Step(0.02f), std::logic_error);
        };
    }
    Steps(3);
    EXPECT_EQ(Taken().size(), 1u);
    world.Frame(0.02);
}

// The stone starts 0.5 deep in the floor. In one step of 0.01 s it may rise by the limit times the
// step, so 4 gives 0.04 and 25 gives 0.25. Neither gets it out entirely, so it's the limit that is
// measured, and the rise must not remain as velocity.
TEST_F(BodiesTest, OverlapsOpenWithinTheirLimit) {
    for (const float limit : {0.0f, 4.0f, 25.0f}) {
        SceneObject &floor = At({}), &stone = At({0, 1.5f, 0});
        Box(floor, {10, 2, 10});
        Box(stone, {2, 2, 2});
        RigidBody& body = Body(stone);
        body.SetMaxPushOut(limit);
        const float start = body.Position().y;
        Steps(1, 0.01f);
        EXPECT_NEAR(body.Position().y - start, limit * 0.01f, 0.002f);
        EXPECT_NEAR(body.Velocity().Length(), 0, 0.01f);
        DestroyNow(&floor);
        DestroyNow(&stone);
    }
}

// While a ScriptedStepping object exists, frames still call the step hooks but don't move the
// bodies; only explicit steps do. The second half moves the object to a scene with its own
// physics, which frames leave alone as well.
TEST_F(BodiesTest, ScriptsStepInPlaceOfTheFrame) {
    class Counter : public Component {
    public:
        void OnPhysicsStep() override { ++steps; }
        Routine Hold() {
            // Lives in the routine's frame, so it lasts until the routine is stopped, since the
            // loop below never ends.
            ScriptedStepping scripted;
            for (;;) co_await PhysicsStep{};
        }
        int steps = 0;
    };
    SceneObject& object = At({});
    RigidBody& body = Body(object);
    Counter& counter = object.Add<Counter>();
    body.SetVelocity({1, 0, 0});
    world.Frame(0);
    const RoutineHandle routine = counter.StartRoutine(counter.Hold());
    {
        // A second one inside the first: when it goes at the end of the block, the routine's must
        // still be in force.
        ScriptedStepping nested;
        body.Push({1000, 0, 0});
        body.MoveTo({0, 3, 0});
        world.Frame(0.1);
    }
    const int steps = counter.steps;
    EXPECT_GE(steps, 5) << "hooks go on";
    EXPECT_EQ(body.Position(), Vector3());
    // One step of 1 s. The velocity adds 1 along x and the goal adds 3 along y, so MoveTo works on
    // top of the velocity. A push that had survived would send the body far beyond x = 1.
    Steps(1, 1);
    EXPECT_TRUE(Near(body.Position(), {1, 3, 0})) << "and the push was dropped, but not the place to go to";
    counter.StopRoutine(routine);
    world.Frame(0.1);
    EXPECT_GT(body.Position().x, 1.05f);

    // The object keeps its velocity when it changes scenes, but it moves only when that scene's
    // own physics is stepped: 1 * 0.5 = 0.5.
    Scene& own = world.CreateScene("own", true);
    own.Take(object);
    const Vector3 before = body.Position();
    world.Frame(0.1);
    EXPECT_EQ(body.Position(), before);
    EXPECT_TRUE(Near(body.Velocity(), {1, 0, 0}));
    EXPECT_NE(&PhysicsOf(object), &Main());
    PhysicsOf(object).Step(0.5f);
    EXPECT_TRUE(Near(body.Position(), before + Vector3(0.5f, 0, 0)));
}

// If a body gets a value that is NaN or infinite, it must stop where it was, with only one line in the log.
TEST_F(BodiesTest, RefuseWhatIsNoNumber) {
    const float none = std::numeric_limits<float>::quiet_NaN(), endless = std::numeric_limits<float>::infinity();
    const Vector3 bad{0, none, 0};
    const struct {
        const char* what;
        std::function<void(RigidBody&)> give;
    } cases[] = {
        {"push", [&](RigidBody& body) { body.Push(bad); }},
        {"endless push",
         [&](RigidBody& body) {
             body.Push({endless, 0, 0});
         }},
        {"pushes that add up to more than there is",
         [](RigidBody& body) {
             // Each push is finite, but their sum exceeds what a float can hold and becomes
             // infinite. Checking the single arguments is therefore not enough.
             for (int i = 0; i < 9; ++i) body.Push(One * 3e38f);
         }},
        {"turn", [&](RigidBody& body) { body.Turn(bad, ForceMode::Force); }},
        {"velocity", [&](RigidBody& body) { body.SetVelocity(bad); }},
        {"spin", [&](RigidBody& body) { body.SetSpin(bad); }},
        {"position", [&](RigidBody& body) { body.SetPosition(bad); }},
        {"rotation",
         [&](RigidBody& body) {
             body.SetRotation({0, 0, none, 1});
         }},
        {"goal", [&](RigidBody& body) { body.MoveTo(bad); }},
        {"transform", [&](RigidBody& body) { body.Transform().SetPosition(bad); }},
        {"parent's transform", [&](RigidBody& body) { body.Transform().Parent()->SetPosition(bad); }},
        {"drag", [&](RigidBody& body) { body.SetDrag(none); }},
        {"collider's place", [&](RigidBody& body) { body.Colliders()[0]->Transform().SetPosition(bad); }},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        tests::RecordingLog log;
        // The two balls touch, their centers being 1 apart, so a bad value in the fish could
        // spread to its neighbour through the contact. The parent is there for the case that
        // spoils the transform from above.
        SceneObject &parent = At({}), &fish = At({1, 2, 3}, &parent.Transform(), "fish"), &beside = At({1, 2, 4});
        Ball(fish, 0.5f);
        RigidBody &body = Body(fish), &other = Body(beside);
        Ball(beside, 0.5f);
        Steps(1);
        one.give(body);
        world.Frame(0.04);
        // Given a second time to show that the log still gets just one line per body, not one for
        // each bad value.
        one.give(body);
        world.Frame(0.04);
        EXPECT_TRUE(Near(body.Position(), {1, 2, 3}, 0.1f));
        EXPECT_TRUE(Near(body.Velocity(), {}));
        EXPECT_TRUE(Near(other.Position(), {1, 2, 4}, 0.1f));
        EXPECT_EQ(log.Count("\"fish\" got a"), 1);
        DestroyNow(&parent);
        DestroyNow(&beside);
    }
}

// A collider whose position is NaN must not spoil queries for the others, and it is logged once
// although several rays are cast. Once it has a real position it must be found again, now ahead of
// the wall, as it lies at 0 and the wall at 5.
TEST_F(BodiesTest, FixedCollidersWithoutAPlaceHideNothing) {
    tests::RecordingLog log;
    SceneObject &lost = At({0, std::nanf(""), 0}, nullptr, "lost"), &wall = At({5, 0, 0});
    Box(lost, {1, 1, 1});
    Box(wall, {1, 1, 1});
    const auto look = [&] { return Main().Raycast({{-9, 0, 0}, AxisX}, 100, ~0u); };
    ASSERT_TRUE(look());
    EXPECT_EQ(&look()->Collider->Owner(), &wall);
    EXPECT_FALSE(Main().Raycast({{std::nanf(""), 0, 0}, AxisX}, 100, ~0u));
    EXPECT_EQ(log.Count("\"lost\""), 1);
    lost.Transform().SetPosition({});
    ASSERT_TRUE(look());
    EXPECT_EQ(&look()->Collider->Owner(), &lost);
}

// Small stones must not sink into ridges of the ground that fit between their corners.
TEST_F(BodiesTest, SmallStonesStayAboveSteepGround) {
    constexpr int side = 33;
    // For example, 0 gives 2, 2 gives 0 and 4 gives 2 again, so there is a ridge every 4 units
    // with a valley between.
    const auto ridge = [](float at) { return std::fabs(std::fmod(at, 4.0f) - 2); }; // slopes of 45°, up and down
    SceneObject& ground = At({}, nullptr, "ground");
    ground.Add<TerrainCollider>([&](TerrainCollider& terrain) {
        std::vector<float> heights;
        // The samples are fractions of the terrain's height of 2, hence the division. With 32
        // units over 32 gaps they lie 1 apart, so `i % side` is also the x coordinate.
        for (int i = 0; i < side * side; ++i) heights.push_back(ridge(static_cast<float>(i % side)) / 2);
        terrain.SetSize({side - 1, 2, side - 1});
        terrain.SetHeights(side, heights);
    });
    // The fixed seed gives the same stones and the same test points in each run.
    Random random(3);
    std::vector<RigidBody*> stones;
    for (int i = 0; i < 24; ++i) {
        SceneObject& stone = At({4 + static_cast<float>(i % 6) * 4.3f, 4, 4 + static_cast<float>(i / 6) * 6.0f});
        stone.Transform().SetRotation(random.Rotation());
        const float size = random.Float(0.5f, 3);
        if (i % 3 == 0)
            Ball(stone, size / 2);
        else if (i % 3 == 1)
            Box(stone, {size, size / 2, size});
        else
            stone.Add<CapsuleCollider>().SetRadius(size / 4);
        stones.push_back(&Body(stone));
        stones.back()->SetGravity(true);
        stones.back()->SetSpinDrag(3); // otherwise the balls would roll away along the grooves
    }
    Steps(1000);
    for (const RigidBody* stone : stones) {
        const Collider& form = *stone->Colliders()[0];
        const platform::Box bounds = form.Bounds();
        // The valleys are at 0, so a stone far below that has fallen through.
        ASSERT_GT(bounds.Min().y, -0.2f);
        for (int i = 0; i < 400; ++i) {
            const float x = random.Float(bounds.Min().x, bounds.Max().x),
                        z = random.Float(bounds.Min().z, bounds.Max().z);
            const Vector3 buried{x, ridge(x) - 0.2f, z};
            // For a point inside a form, the closest point is the point itself. The points lie 0.2
            // below the surface, so equality means that the stone reaches deeper than that into
            // the ground.
            ASSERT_NE(form.ClosestPoint(buried), buried) << "a stone of " << bounds.Size().x << " sinks in at " << x;
        }
    }
}

// A heap of stones that lie on each other must fall asleep.
TEST_F(BodiesTest, HeapsFallAsleep) {
    SceneObject& ground = At({-15, 0, -15});
    ground.Add<TerrainCollider>([](TerrainCollider& terrain) {
        std::vector<float> heights;
        for (int i = 0; i < 21 * 21; ++i) {
            // Both run from -1 to 1 across the ground. Half the sum of their squares makes a bowl,
            // 0 in the middle and 1 in the corners, where the ground is 10 high. The slopes gather
            // the stones into a heap.
            const float x = static_cast<float>(i % 21 - 10) / 10, z = static_cast<float>(i / 21 - 10) / 10;
            heights.push_back((x * x + z * z) / 2);
        }
        terrain.SetSize({30, 10, 30});
        terrain.SetHeights(21, heights);
    });
    Random random(1);
    std::vector<RigidBody*> stones;
    for (int i = 0; i < 20; ++i) {
        const float x = random.Float(-4, 4), z = random.Float(-4, 4);
        SceneObject& stone = At({x, 5 + static_cast<float>(i) * 2, z});
        stone.Transform().SetRotation(random.Rotation());
        Box(stone, {random.Float(1, 3), 1, random.Float(1, 3)});
        stones.push_back(&Body(stone));
        stones.back()->SetGravity(true);
    }
    const auto awake = [](const RigidBody* stone) { return !stone->Asleep(); };
    int steps = 0;
    // All stones have to be asleep at the same time, within 30 s. One that is woken by a neighbour
    // counts as awake again.
    for (; steps < 3000 && std::ranges::any_of(stones, awake); ++steps) Steps(1, 0.01f);
    EXPECT_LT(steps, 3000);
}

// Stones of several shapes that are dropped on uneven ground must come to rest at exactly the same places each time.
TEST_F(BodiesTest, StonesComeToRestTheSameEachTime) {
    std::vector<Vector3> first;
    for (int run = 0; run < 2; ++run) {
        // Each run gets a new scene with its own physics, so that nothing from the first run can
        // influence the second.
        Scene& scene = world.CreateScene("filling", true);
        scene.MakeActive();
        SceneObject& ground = At({-20, 0, -20});
        ground.Add<TerrainCollider>([](TerrainCollider& terrain) {
            std::vector<float> heights;
            for (int i = 0; i < 41 * 41; ++i)
                heights.push_back(0.5f + 0.5f * std::sin(static_cast<float>(i % 41) * 0.4f) *
                                             std::cos(static_cast<float>(i / 41) * 0.3f));
            terrain.SetSize({40, 2, 40});
            terrain.SetHeights(41, heights);
        });
        std::vector<RigidBody*> stones;
        for (int i = 0; i < 12; ++i) {
            SceneObject& stone =
                At({static_cast<float>(i % 4) * 5 - 8, 6 + static_cast<float>(i), static_cast<float>(i / 4) * 5 - 5});
            stone.Transform().SetEuler({i * 20.0f, i * 50.0f, 0});
            // Boxes alternate with lopsided hulls of five corners, so both kinds of shape meet the
            // ground and each other.
            if (i % 2)
                Box(stone, {2, 1, 1.5f});
            else
                stone.Add<HullCollider>().SetCorners(
                    {{-1, 0, -1}, {1, -0.5f, -1}, {1.2f, 0, 1}, {-1, 0.3f, 1}, {0, 1.5f, 0}});
            stones.push_back(&Body(stone, 3));
            stones.back()->SetGravity(true);
        }
        int steps = 0;
        for (bool awake = true; awake && steps < 3000; ++steps) {
            PhysicsOf(scene).Step(0.01f);
            // Assumes that all sleep until a stone proves otherwise, so the loop ends after the
            // first step that leaves none awake.
            awake = false;
            for (const RigidBody* stone : stones) awake |= !stone->Asleep();
        }
        EXPECT_LT(steps, 3000);
        for (size_t i = 0; i < stones.size(); ++i) {
            const platform::Box bounds = stones[i]->Colliders()[0]->Bounds();
            EXPECT_GT(bounds.Min().y, -0.05f);
            // The ground is at most 2 high, so a stone at rest has its lowest point no higher than
            // that, unless it lies on top of others.
            EXPECT_LT(bounds.Min().y, 2.1f) << "none hangs in the air";
            if (run == 0)
                first.push_back(stones[i]->Position());
            else
                EXPECT_EQ(stones[i]->Position(), first[i]);
        }
        scene.Unload();
        world.Frame(0);
    }
}

// By default, the center of mass is that of the colliders. SetMassPoint moves it, so that a body doesn't nod if a joint
// pulls it above the middle of its collider.
TEST_F(BodiesTest, ABodyHangsWhereItsMassLies) {
    RigidBody& body = Body(At({1, 2, 3}));
    // The form lies 1 below the object's origin, and the center of mass with it, at y = 1 instead
    // of 2.
    Box(body.Owner(), {4, 1, 1}).SetCenter({0, -1, 0});
    EXPECT_TRUE(Near(body.CenterOfMass(), {1, 1, 3}));
    body.SetMassPoint(Vector3(0.5f, 0, 0));
    EXPECT_TRUE(Near(body.CenterOfMass(), {1.5f, 2, 3}));
    // The mass point is in local units, so doubling the scale moves it from 0.5 to 1 away from the
    // origin, to x = 2.
    body.Transform().SetLocalScale(One * 2);
    EXPECT_TRUE(Near(body.CenterOfMass(), {2, 2, 3}));
    EXPECT_TRUE(Near(body.Position(), {1, 2, 3}));
    // A free body turns around its center of mass, so that point must stay in place while the
    // origin circles around it.
    body.SetSpin({0, 0, 1});
    Steps(10);
    EXPECT_TRUE(Near(body.CenterOfMass(), {2, 2, 3}));
}

} // namespace platform
