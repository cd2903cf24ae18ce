/*
 * Lets fish decide and act in a simulated tank and checks which plans end up on the brain's
 * instruction stack, how moods grow, and how meals, hunts, fright, sucking and starting places
 * work out; one test covers the text form of stickers instead. The brain tests set moods, food or
 * a plan and then advance either the whole tank by frames or the brain alone by a PhysicsStep. The
 * lowest plan, Wander, stays on the stack, so a count of 1 means that the fish has no other plans.
 * Recorded creatures live in the test itself, so fish are detached from them before it ends.
 */
#include "support/engine/FishTank.h"

#include "engine/contract/animals/CustomFishSprite.h"
#include "engine/contract/tank/AquariumZone.h"
#include "engine/fish/brain/N_FishSensors.h"
#include "engine/fish/brain/SwimInstructions.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <functional>

namespace Shoalcore {
namespace {

using namespace platform;
using Type = TargetInstructionType;

// The tank is centred on the origin: its walls are 100 away in x and in z, and the ground is at y
// = -50. A new fish looks towards negative x, so places with a smaller x are in front of it.
struct BrainTest : testing::Test {
    std::shared_ptr<FishData> species = PlainFish();
    FishTank tank{{200, 100, 200}};
};

// Takes all plans but the lowest off the fish's stack. Returns their names from the bottom, with the number of equal
// ones in a row: "School, Nibble 7".
std::string PlansOf(N_FishBrain& brain) {
    std::vector<std::pair<std::string, int>> plans;
    // Goes from the top of the stack downwards and merges equal neighbours. Wander, School and
    // seven Nibbles give (Nibble, 7), (School, 1), which is read backwards below into "School,
    // Nibble 7". The fish has lost these plans afterwards, so a test can ask only once about the
    // same state.
    for (InstructionStack& stack = brain.instructionStack(); stack.Count() > 1; stack.Pop()) {
        const std::string plan(EnumName(stack.Peek().type));
        if (plans.empty() || plans.back().first != plan) plans.emplace_back(plan, 0);
        ++plans.back().second;
    }
    std::string text;
    for (auto plan = plans.rbegin(); plan != plans.rend(); ++plan)
        text += (text.empty() ? "" : ", ") + plan->first + (plan->second > 1 ? " " + std::to_string(plan->second) : "");
    return text;
}

// Suckers can't reach sinking food with their mouths: they wait until it lies on the ground.
TEST_F(BrainTest, SuckersEatWhatHasComeDown) {
    const std::shared_ptr<FishData> broad = PlainFish({14, 24, "BroadFish", "BRF"});
    broad->ecoData.behaviourType = EcoBehaviourType::Sucker;
    N_Fish& fish = tank.Add(*broad, 8);
    tests::RecordedCreature twin;
    twin.Hungry = true;
    fish.SetGfxCreature(&twin);
    tests::StageFood food;
    food.Place = {-20, 0, 0};
    tank.Manager->Food[&fish] = &food;
    InstructionStack& stack = fish.brain().instructionStack();
    // Starts out on the glass: food that still sinks must not add a meal to this plan, and food
    // that lies on the ground must replace it.
    stack.Push(std::make_unique<SuckTargetInstruction>(fish.brain(), Vector3(0, 2, -100), AxisZ));
    tank.Run(30);
    EXPECT_EQ(stack.Count(Type::Eat), 0);
    food.Fallen = true;
    tank.Run(2);
    EXPECT_EQ(PlansOf(fish.brain()), "Eat"); // it lets go of the glass
    // PlansOf has just taken the meal off the stack, so the fish must plan it anew from here.
    for (int i = 0; i < 600 && !food.Eaten; ++i) tank.Run();
    EXPECT_TRUE(food.Eaten);
    fish.SetGfxCreature(nullptr);
}

// Tests what a fish decides to do in one step, while everything that it might want is in sight.
TEST_F(BrainTest, WhatFollowsFromMoodsAndPlans) {
    const std::shared_ptr<FishData> hunter = TallFish();
    hunter->attackBehaviour = 0.5f;
    N_Fish& fish = tank.Add(*hunter, 12);
    N_Fish& other = tank.Add(*species, 5, {-15, 0, 6});
    tests::RecordedCreature twin;
    fish.SetGfxCreature(&twin);
    tests::StageFood food;
    SceneObject& stone = Create("Stone");
    stone.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
    stone.Transform().SetPosition({-31, 0, 0});
    stone.Add<SphereCollider>().SetRadius(5);
    tank.Tank->AddZone(std::make_shared<SphereAquariumZone>(Vector3(0, 20, 0), 1.0f, ZoneType::Anemone));
    tank.Run(2);

    enum Food { None, NotHungry, Wanted };
    const FishMoods all{.School = 1, .Nibble = 1, .Attack = 1, .Anemone = 1, .Suck = true};
    // Low draws give two bites, high ones four. Each bite takes two plans and three more belong to
    // the whole, hence 3 + 2 * 2 = 7 and 3 + 2 * 4 = 11 Nibbles.
    const double few = 0, many = 0.99; // the value of all random numbers in the step
    // clang-format off
    const struct {
        // The plan in top is put on the stack before the step, and follows is what PlansOf must
        // return after it. In the rows with sickness, 0.94 still lets the fish plan and 0.96 does
        // not, so the limit lies between them.
        Type top; FishMoods moods; Food food; bool night; float sickness; double draws; const char* follows;
    } cases[] = {
        {Type::Wander,        {},              None,      false, 0,     few,  ""},
        {Type::Wander,        {.School = 1},   None,      false, 0,     few,  "School"},
        {Type::Wander,        {.Nibble = 1},   None,      false, 0,     few,  "Nibble 7"},  // two bites
        {Type::Wander,        {.Nibble = 1},   None,      false, 0,     many, "Nibble 11"}, // four bites
        {Type::Wander,        {.Attack = 1},   None,      false, 0,     few,  "Attack"},
        {Type::Wander,        {.Anemone = 1},  None,      false, 0,     few,  "Anemone 2"}, // swims there, then rests
        {Type::Wander,        {.Suck = true},  None,      false, 0,     few,  "Suck"},
        {Type::Wander,        {.Stay = 1},     None,      false, 0,     few,  ""},          // only suckers keep still
        {Type::Wander,        all,             None,      false, 0,     few,  "School, Nibble 7, Anemone 2, Attack, Suck"},
        // Food comes before moods.
        {Type::Wander,        all,             Wanted,    false, 0,     few,  "Eat"},
        {Type::Wander,        {.School = 1},   NotHungry, false, 0,     few,  "School"},
        {Type::School,        {},              Wanted,    false, 0,     few,  "School, Eat"},
        {Type::Eat,           all,             Wanted,    false, 0,     few,  "Eat"},
        {Type::Eat,           {.School = 1},   None,      false, 0,     few,  "School"},    // the food is gone
        // An obstacle is avoided first.
        {Type::Avoid,         {.School = 1},   None,      false, 0,     few,  "School, Avoid"},
        {Type::Avoid,         {.Nibble = 1},   None,      false, 0,     few,  "Avoid"},
        {Type::Avoid,         {.Attack = 1},   None,      false, 0,     few,  "Avoid"},
        {Type::Avoid,         {},              Wanted,    false, 0,     few,  "Eat, Avoid"},
        // A fish in danger makes no other plans.
        {Type::Panic,         all,             Wanted,    false, 0,     few,  "Panic"},
        {Type::Escape,        all,             Wanted,    false, 0,     few,  "Escape"},
        {Type::StuckBreakout, all,             Wanted,    false, 0,     few,  "StuckBreakout"},
        // Neither do fish that sleep or are dying.
        {Type::Wander,        all,             Wanted,    true,  0,     few,  ""},
        {Type::School,        all,             Wanted,    true,  0,     few,  "School"},
        {Type::Wander,        all,             Wanted,    false, 0.96f, few,  ""},
        {Type::Wander,        {.School = 1},   None,      false, 0.94f, few,  "School"},
    };
    // clang-format on
    N_FishBrain& brain = fish.brain();
    InstructionStack& stack = brain.instructionStack();
    for (const auto& one : cases) {
        SCOPED_TRACE("case " + std::to_string(&one - cases) + ", expected " + one.follows);
        tank.Manager->SetNightMode(false);
        tank.Manager->Food.clear();
        fish.SetSickness(0);
        brain.Clear();
        // Stops one step before the fish looks for surfaces and victims again, which it does every ten steps.
        while (!brain.MySearchStep()) brain.PhysicsStep(0);
        // Clears plans and moods before each of the nine steps, so that nothing from them reaches
        // the step that counts. With a time of 0, moods do not grow either.
        for (int i = 0; i < 9; ++i) {
            brain.Clear();
            brain.Moods() = {};
            brain.PhysicsStep(0);
        }
        brain.Clear();
        if (one.top == Type::Avoid) stack.Push(std::make_unique<AvoidTargetInstruction>(brain, AxisZ));
        if (one.top == Type::School) stack.Push(std::make_unique<SchoolTargetInstruction>(brain, 5.0f));
        if (one.top == Type::Eat) stack.Push(std::make_unique<FoodTargetInstruction>(brain));
        if (one.top == Type::Panic) stack.Push(std::make_unique<PanicTargetInstruction>(brain));
        // An escape needs an attacker to flee from, so it is started through the notice of an
        // attack by the other fish.
        if (one.top == Type::Escape) brain.NotifyAboutAttack(other);
        if (one.top == Type::StuckBreakout) stack.Push(std::make_unique<StuckBreakoutTargetInstruction>(brain, AxisX));
        brain.Moods() = one.moods;
        if (one.food != None) tank.Manager->Food[&fish] = &food;
        food.Place = {-15, 10, 3};
        twin.Hungry = one.food == Wanted;
        tank.Manager->SetNightMode(one.night);
        fish.SetSickness(one.sickness);
        const double n = one.draws;
        // Twenty equal numbers, so it does not matter which decision of the step draws first.
        tank.World().Chance().Script({n, n, n, n, n, n, n, n, n, n, n, n, n, n, n, n, n, n, n, n});
        brain.PhysicsStep(0.0001f);
        EXPECT_EQ(PlansOf(brain), one.follows);
    }
    tank.World().Chance().Script({});
    fish.SetGfxCreature(nullptr);
}

// Tests how much each mood grows within a second.
TEST_F(BrainTest, MoodsGrowByTheWeightsOfTheSpecies) {
    species->shoalBehaviour = 2;
    species->nibbleBehaviour = 0.6f;
    species->attackBehaviour = 0.3f;
    species->anemoningBehaviour = 0.5f;
    N_Fish& fish = tank.Add(*species, 6);
    // The expected values come to these shares of the weights: 0.2 * 2 = 0.4 for School, 0.6 / 30
    // = 0.02 for Nibble, 0.3 / 60 = 0.005 for Attack and 0.1 * 0.5 = 0.05 for Anemone.
    const struct {
        FishOptimizationLevel level;
        bool night;
        float sickness, school, nibble, attack, anemone;
    } cases[] = {{FishOptimizationLevel::Default, false, 0, 0.4f, 0.02f, 0.005f, 0.05f},
                 {FishOptimizationLevel::NoAnimation, false, 0, 0.4f, 0, 0, 0.05f}, // too far away to be seen nibbling
                 {FishOptimizationLevel::Default, true, 0, 0, 0, 0, 0},
                 {FishOptimizationLevel::Default, false, 0.96f, 0, 0, 0, 0}};
    for (const auto& [level, night, sickness, school, nibble, attack, anemone] : cases) {
        fish.SetOptimizationLevel(level);
        tank.Manager->SetNightMode(night);
        fish.SetSickness(sickness);
        fish.brain().Clear();
        fish.brain().Moods() = {};
        fish.brain().PhysicsStep(1);
        const FishMoods& moods = fish.brain().Moods();
        EXPECT_NEAR(moods.School, school, 1e-5f);
        EXPECT_NEAR(moods.Nibble, nibble, 1e-5f);
        EXPECT_NEAR(moods.Attack, attack, 1e-5f);
        EXPECT_NEAR(moods.Anemone, anemone, 1e-5f);
    }
}

// Whatever a fish is busy with may disappear at any moment. Then it must give up its plan and swim on.
TEST_F(BrainTest, WhatAFishIsAboutMayEnd) {
    const std::shared_ptr<FishData> hunter = TallFish();
    hunter->attackBehaviour = 0.5f;
    hunter->ecoData.eatsSmallerFish = true;
    N_Fish& fish = tank.Add(*hunter, 12);
    N_FishBrain& brain = fish.brain();
    InstructionStack& stack = brain.instructionStack();
    tests::RecordedCreature twin, edible;
    edible.Edible = true;
    tests::StageFood food;
    // A Ref turns empty when its object is destroyed. The lambdas below capture both by reference,
    // so they see the objects that each round makes anew.
    Ref<N_Fish> other;
    Ref<SceneObject> stone;
    const Vector3 edge(-20, 0, 0), normal(1, 0, 0);

    const auto endOther = [&] { tank.Tank->RemoveCreature(*other); };
    const auto endStone = [&] { Destroy(stone.Get()); };
    // Each case starts one plan and then removes what it depends on. This happens after 0 to 200
    // frames, so that the plan is caught at different stages.
    const struct {
        Type plan;
        float seconds; // until it must have given up
        std::function<void()> begins, ends;
    } cases[] = {
        {Type::Attack, 0.1f, [&] { stack.Push(std::make_unique<AttackTargetInstruction>(brain, *other)); }, endOther},
        {Type::Escape, 1.5f, [&] { brain.NotifyAboutAttack(*other); }, endOther},
        {Type::School, 8, [&] { stack.Push(std::make_unique<SchoolTargetInstruction>(brain, 5.0f)); }, endOther},
        {Type::Eat, 0.1f, [&] { stack.Push(std::make_unique<FoodTargetInstruction>(brain)); },
         [&] { tank.Manager->Food.clear(); }},
        {Type::Eat, 0.1f, [&] { stack.Push(std::make_unique<FoodTargetInstruction>(brain)); },
         [&] { fish.SetGfxCreature(nullptr); }},
        {Type::Avoid, 1.5f, [&] { stack.Push(std::make_unique<AvoidTargetInstruction>(brain, AxisZ)); }, endStone},
        {Type::Suck, 0.5f, [&] { stack.Push(std::make_unique<SuckTargetInstruction>(brain, edge, normal)); }, endStone},
        {Type::Nibble, 1.5f,
         [&] {
             Collider* surface = stone->Get<Collider>();
             // The last plan pushed is carried out first, so the nibbling is pushed from its end
             // to its start. Four bites make 1 + 4 * 2 + 1 = 10 plans.
             stack.Push(std::make_unique<NibbleEndTarget>(brain, surface));
             for (int i = 0; i < 4; ++i) {
                 stack.Push(std::make_unique<NibblePushTarget>(brain, normal));
                 stack.Push(std::make_unique<NibbleArrivalTarget>(brain, surface, edge, normal));
             }
             stack.Push(std::make_unique<NibbleStartTarget>(brain, surface));
         },
         endStone},
    };
    for (const auto& [plan, seconds, begins, ends] : cases)
        for (const int frames : {0, 1, 30, 90, 200}) {
            SCOPED_TRACE(std::string(EnumName(plan)) + " after " + std::to_string(frames));
            fish.SetGfxCreature(&twin);
            fish.MoveRotation({});
            fish.MovePosition({-3, 0, 0}); // the position of its mouth; the body lies behind
            fish.ClearBrain();
            // For schooling, the other fish must be of the same species; in the other cases it is
            // a smaller one of another species.
            other = &tank.Add(*(plan == Type::School ? hunter : species), 4, {-16, 0, 0});
            other->SetGfxCreature(&edible);
            stone = &Create("Stone");
            stone->SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
            stone->Transform().SetPosition({-25, 0, 0});
            stone->Add<SphereCollider>().SetRadius(5);
            food.Place = {-12, 5, 3};
            tank.Manager->Food[&fish] = &food;
            begins();
            tank.Run(frames);
            // The hunter may have swallowed the other fish by now, and then there is nothing left
            // to remove.
            if (other || plan != Type::Attack) ends();
            tank.Manager->Food.clear();
            // At 60 frames a second, a limit of 1.5 allows 90 frames. Moods are kept at zero
            // meanwhile, or the fish could start the same plan afresh and seem never to give up.
            for (int i = 0; i < static_cast<int>(seconds * 60) && stack.Count(plan) > 0; ++i) {
                brain.Moods() = {};
                tank.Run();
            }
            EXPECT_EQ(stack.Count(plan), 0);
            const Vector3 before = fish.centerPosition();
            tank.Run(60);
            // It must really move within the next second, since dropping a plan is not enough if
            // it then stands still.
            EXPECT_GT(Distance(fish.centerPosition(), before), 0.2f);
            if (stone) Destroy(stone.Get());
            if (other) other->SetGfxCreature(nullptr), tank.Tank->RemoveCreature(*other);
        }
    fish.SetGfxCreature(nullptr);
}

TEST_F(BrainTest, NobodyPlansAtNight) {
    species->shoalBehaviour = 2;
    N_Fish& fish = tank.Add(*species, 6);
    tank.Manager->SetNightMode(true);
    fish.brain().Clear();
    // By day this mood would lead to schooling; the night must wipe it out instead of keeping it
    // for the morning.
    fish.brain().Moods().School = 1;
    tank.Run(120);
    EXPECT_EQ(fish.brain().instructionStack().Count(), 1);
    EXPECT_EQ(fish.brain().Moods().School, 0);
    EXPECT_LT(fish.brain().wish().relativeSpeedMove, 0.02f);
    // A knock does not frighten it at night either.
    fish.Knock();
    EXPECT_FALSE(fish.brain().isEscaping());
}

// While the menu is open, the player's tank stands still behind it, and it may be night there.
TEST_F(BrainTest, MenuFishSwimWhateverHappensInThePlayersTank) {
    tank.Tank->TankKind = AquariumKind::Preview;
    // Pause and, further down, night are set for the manager and must not reach a preview tank.
    tank.Manager->SetPauseSimulation(true);
    SceneObject& stone = Create("Stone");
    stone.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
    stone.Transform().SetPosition({-25, 0, 0});
    stone.Add<SphereCollider>().SetRadius(5);
    N_Fish& fish = tank.Add(*species, 6);
    SetCourse(fish, -AxisX, 0.2f);
    // Swims towards the stone until it notices it; the loop ends there, so the fish is then moved
    // far to the side with the obstacle still in mind.
    for (int i = 0; i < 300 && !fish.brain().GetAvoidVector(); ++i) tank.Run();
    EXPECT_TRUE(fish.brain().GetAvoidVector());
    fish.MovePosition({0, 0, 50});
    tank.Run(90);
    EXPECT_FALSE(fish.brain().GetAvoidVector()); // it has forgotten the stone
    tank.Manager->SetNightMode(true);
    EXPECT_FALSE(fish.brain().NightMode());
}

TEST_F(BrainTest, AKnockMakesThemFleeOnce) {
    N_Fish& fish = tank.Add(*species, 6);
    fish.Knock();
    fish.Knock();
    EXPECT_EQ(fish.brain().instructionStack().Count(Type::Panic), 1);
    tank.Run(90);
    EXPECT_FALSE(fish.brain().isEscaping());
}

TEST_F(BrainTest, FoodIsEatenWhenTheTwinIsHungry) {
    N_Fish& fish = tank.Add(*species, 6);
    tests::RecordedCreature twin;
    fish.SetGfxCreature(&twin);
    tests::StageFood food;
    food.Place = {-15, 2, 3};
    tank.Manager->Food[&fish] = &food;
    twin.Hungry = false;
    tank.Run(5);
    EXPECT_EQ(fish.brain().instructionStack().Count(Type::Eat), 0);
    twin.Hungry = true;
    for (int i = 0; i < 600 && !food.Eaten; ++i) tank.Run();
    EXPECT_TRUE(food.Eaten);
    tank.Manager->Food.clear();
    tank.Run(5);
    EXPECT_EQ(fish.brain().instructionStack().Count(Type::Eat), 0);
    fish.SetGfxCreature(nullptr);
}

// The flake is behind the fish. After the meal, the fish must not turn back to its former course.
TEST_F(BrainTest, AMealSetsANewCourse) {
    N_Fish& fish = tank.Add(*species, 6);
    tests::RecordedCreature twin;
    fish.SetGfxCreature(&twin);
    tests::StageFood food;
    food.Place = {25, 2, 8};
    tank.Manager->Food[&fish] = &food;
    const Vector3 before = fish.heading();
    for (int i = 0; i < 900 && !food.Eaten; ++i) tank.Run();
    ASSERT_TRUE(food.Eaten);
    const Vector3 meal = fish.heading();
    // More than 120 degrees away from the old course. If it had eaten without turning, the last
    // check would prove nothing.
    ASSERT_LT(Dot(before, meal), -0.5f);
    tank.Manager->Food.clear();
    tank.Run(100);
    EXPECT_GT(Dot(fish.heading(), meal), 0.5f);
    fish.SetGfxCreature(nullptr);
}

// A young fish must be able to eat a flake that it only touches with its lips, as its mouth can't reach the flake's
// middle.
TEST_F(BrainTest, SmallMouthsEatWhatTheyTouch) {
    N_Fish& fish = tank.Add(*species, 2);
    tests::RecordedCreature twin;
    fish.SetGfxCreature(&twin);
    tests::StageFood food;
    food.Place = {-9, 2, 3};
    SceneObject& flake = Create("Flake");
    flake.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
    flake.Transform().SetPosition(food.Place);
    // The flake has a body here, so the small mouth stops at its surface, half a Width or more
    // from the middle at Place.
    flake.Add<BoxCollider>().SetSize(One * IFoodParticle::Width);
    tank.Manager->Food[&fish] = &food;
    for (int i = 0; i < 300 && !food.Eaten; ++i) tank.Run();
    EXPECT_TRUE(food.Eaten);
    fish.SetGfxCreature(nullptr);
}

TEST_F(BrainTest, HuntersSwallowSmallerFishOrLetThemGo) {
    const std::shared_ptr<FishData> hunter = TallFish();
    hunter->attackBehaviour = 0.5f;
    hunter->ecoData.eatsSmallerFish = true;
    N_Fish& attacker = tank.Add(*hunter, 60, {40, 0, 0});
    N_Fish& victim = tank.Add(*species, 3);
    tests::RecordedAquarium game;
    tests::RecordedCreature eats, edible;
    edible.Edible = true;
    tank.Tank->SetGfxAquarium(&game);
    attacker.SetGfxCreature(&eats);
    victim.SetGfxCreature(&edible);
    // Puts both fish back in place and lets the hunt run until the victim is marked, which comes
    // before it is removed. The hunter can still be interrupted then.
    const auto attack = [&] {
        attacker.MoveRotation({});
        attacker.MovePosition({40, 0, 0});
        victim.MovePosition({20, 0, 0});
        attacker.ClearBrain();
        victim.ClearBrain();
        attacker.brain().instructionStack().Push(std::make_unique<AttackTargetInstruction>(attacker.brain(), victim));
        for (int i = 0; i < 120 && !victim.markedForDeath(); ++i) tank.Run();
        EXPECT_TRUE(victim.markedForDeath());
    };
    attack();
    attacker.brain().Clear(); // as when a knock at the glass frightens it
    // Dropping the plan must set the victim free again: the mark goes and the aquarium is told
    // nothing.
    EXPECT_FALSE(victim.markedForDeath());
    EXPECT_EQ(game.Count("RemoveCreature"), 0);
    attack();
    for (int i = 0; i < 120 && game.Count("RemoveCreature") == 0; ++i) tank.Run();
    tank.Run(10);
    EXPECT_EQ(game.Count("RemoveCreature"), 1);
    EXPECT_EQ(attacker.brain().instructionStack().Count(Type::Attack), 0);
    for (N_Fish* fish : {&attacker, &victim}) fish->SetGfxCreature(nullptr);
    tank.Tank->SetGfxAquarium(nullptr);
}

TEST_F(BrainTest, HuntersLeaveEggsAlone) {
    const std::shared_ptr<FishData> hunter = TallFish();
    hunter->attackBehaviour = 0.5f;
    N_Fish& attacker = tank.Add(*hunter, 20, {20, 0, 0});
    N_Fish& young = tank.Add(*species, 3);
    // The second pass uses the same fish in the same place, so that the egg is shown to be the
    // only reason for finding nothing.
    for (const bool isEgg : {true, false}) {
        young.SetIsEgg(isEgg);
        attacker.ClearBrain();
        EXPECT_EQ(attacker.sensors().GetAttackTargetData(), isEgg ? nullptr : &young);
    }
}

TEST_F(BrainTest, PlansMayRemoveThemselves) {
    N_Fish& fish = tank.Add(*species, 6);
    SceneObject& stone = Create("Stone");
    Collider& collider = stone.Add<SphereCollider>();
    InstructionStack& stack = fish.brain().instructionStack();
    // The step of the upper plan takes both off the stack, itself included, so the brain must not
    // use that plan afterwards. Wander has to remain.
    stack.Push(std::make_unique<NibbleEndTarget>(fish.brain(), &collider));
    stack.Push(std::make_unique<NibbleArrivalTarget>(fish.brain(), &collider, Vector3(-20, 0, 0), Vector3(-1, 0, 0)));
    tank.Run(3); // the place is behind the surface: all of the plan is dropped
    EXPECT_EQ(stack.Count(Type::Nibble), 0);
    EXPECT_EQ(stack.Count(Type::Wander), 1);
}

// A sucker lays its belly on the glass, also if it has found the place itself. Removing the fish meanwhile must do no
// harm.
TEST_F(BrainTest, SuckersHoldOnToGlass) {
    const std::shared_ptr<FishData> broad = PlainFish({14, 24, "BroadFish", "BRF"});
    for (const bool finds : {false, true}) {
        SCOPED_TRACE(finds);
        N_Fish& fish = tank.Add(*broad, 8, {0, 0, -94});
        tank.Run(60);
        N_FishBrain& brain = fish.brain();
        InstructionStack& stack = brain.instructionStack();
        brain.Clear();
        if (finds) {
            fish.MoveRotation(FromTo(AxisY, AxisZ)); // its belly faces the glass
            fish.MovePosition({0, 2, -97});
            // It looks for surfaces only now and then, so the mood and the draws are renewed for
            // each of up to 100 steps.
            for (int i = 0; i < 100 && stack.Count(Type::Suck) == 0; ++i) {
                brain.Moods() = {.Suck = true};
                tank.World().Chance().Script({0.99, 0.99, 0.99, 0.99, 0.99}); // it looks for a surface below its belly
                brain.PhysicsStep(0);
            }
            tank.World().Chance().Script({});
        } else {
            stack.Push(std::make_unique<SuckTargetInstruction>(brain, Vector3(0, 2, -100), AxisZ));
        }
        // Waits until the plan on top has its speedRotateOverride at 0.5, for at most 500 frames;
        // three more seconds let the fish settle.
        for (int i = 0; i < 500 && stack.Peek().speedRotateOverride != 0.5f; ++i) tank.Run();
        tank.Run(180);
        EXPECT_EQ(brain.wish().instruction, Type::Suck);
        EXPECT_GT(fish.Transform().Up().z, 0.6f); // as far as the shape of its belly allows
        // A place that it has found itself may be a little beside the given one, hence the wider
        // limit.
        EXPECT_LT(Distance(fish.mouthPosition(), {0, 2, -100}), finds ? 4 : 1.6f);
        // It still holds on to the glass here, and the two frames after must get by without the
        // fish.
        tank.Tank->RemoveCreature(fish);
        tank.Run(2);
    }
}

TEST_F(BrainTest, FishTurnBeforeAWall) {
    N_Fish& fish = tank.Add(*species, 6, {-85, 0, 0});
    // The wall is at x = -100, only 15 from the fish at the start. Adding 100 to x gives the
    // distance left, and a tenth of a unit beyond the wall is tolerated.
    float nearest = 100;
    for (int i = 0; i < 600; ++i) {
        tank.Run();
        nearest = Min(nearest, fish.Transform().Position().x + 100);
    }
    EXPECT_GT(nearest, -0.1f);
}

TEST_F(BrainTest, FishLeaveDeadEnds) {
    // The cleft is open only at the rear, and too narrow to turn round in.
    SceneObject& cleft = Create("Cleft");
    cleft.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
    // Walls of thickness 2 on five sides leave a room from x = -5 to its open end at 7, 14 high
    // and 10 wide. The fish is 15 long, so it has to leave backwards.
    for (const Vector3 side : {AxisX * -6, AxisY * 8, AxisY * -8, AxisZ * 6, AxisZ * -6})
        cleft.Add<BoxCollider>([&](BoxCollider& wall) {
            wall.SetCenter(side);
            wall.SetSize({side.x != 0 ? 2.0f : 14.0f, side.y != 0 ? 2.0f : 16.0f, side.z != 0 ? 2.0f : 12.0f});
        });
    // The snout is 1 before the closed end, and the tail sticks out at x = 11.
    N_Fish& fish = tank.Add(*species, 15, {-4, 0, 0});
    int frames = 0;
    while (frames < 600 && Distance(fish.Transform().Position(), {-4, 0, 0}) < 20) tank.Run(), ++frames;
    EXPECT_LT(frames, 600);
}

TEST(StickerCodeTest, AnyTextIsASticker) {
    // Fourteen hex digits: four for the sprite (26 = 001A), then two each for x, y, size, angle
    // and flips. Fractions are cut off: 0.5 * 255 = 127.5 gives 7F, and 90 / 360 * 255 = 63.75
    // gives 3F.
    const CustomFishSprite sticker{
        .spriteIdx = 26, .position = {0.5f, 0.25f}, .size = 1, .eulerAngle = 90, .flipX = true};
    EXPECT_EQ(sticker.ToCode(), "001A7F3FFF3F01");
    const CustomFishSprite read = CustomFishSprite::FromCode("001a7f3fff3f01");
    EXPECT_EQ(read.ToCode(), "001A7F3FFF3F01");
    EXPECT_TRUE(read.flipX);
    const CustomFishSprite wild{
        .spriteIdx = 0xBEEF, .position = {1.5f, -0.2f}, .size = 0.5f, .eulerAngle = 450, .flipX = true, .flipY = true};
    // Positions are held within 0 and 1 (00 and FF), the angle is taken modulo a full turn (450 -
    // 360 = 90, again 3F), and the flips are bits, 1 + 2 = 3.
    EXPECT_EQ(wild.ToCode(), "BEEFFF007F3F03");
    CustomFishSprite turnedBack;
    turnedBack.eulerAngle = -90;
    // A turn of -90 is the same as 270, and 270 / 360 * 255 = 191.25 gives BF.
    EXPECT_EQ(turnedBack.ToCode(), "0000000000BF00");
    // Reading and writing a code must not change it, or the sticker would turn a little with each save.
    for (int byte = 0; byte < 255; ++byte) {
        const std::string code = fmt::format("001A{0:02X}{0:02X}{0:02X}{0:02X}01", byte);
        EXPECT_EQ(CustomFishSprite::FromCode(code).ToCode(), code);
    }
    // Bits beyond the first two are ignored.
    const CustomFishSprite flipped = CustomFishSprite::FromCode("001A7F3FFF3FFF");
    EXPECT_TRUE(flipped.flipX && flipped.flipY);
    // Nothing, one digit too few and one too many: a wrong length gives the default sticker.
    for (const char* wrong : {"", "001A7F3FFF3F0", "001A7F3FFF3F011"})
        EXPECT_EQ(CustomFishSprite::FromCode(wrong), CustomFishSprite());
    Random random(1);
    for (int i = 0; i < 10000; ++i) { // damaged codes, which other players could send
        std::string code = "001A7F3FFF3F01";
        for (int k = random.Int(0, 3); k >= 0; --k)
            code[static_cast<size_t>(random.Int(0, 14))] = static_cast<char>(random.Int(0, i % 2 ? 256 : 128));
        const bool readable = code.find_first_not_of("0123456789abcdefABCDEF") == std::string::npos;
        const CustomFishSprite some = CustomFishSprite::FromCode(code);
        // A code with a character that is not a hex digit must give the default sticker as a
        // whole, not a half-read one.
        ASSERT_TRUE(readable || some == CustomFishSprite()) << code;
        ASSERT_EQ(CustomFishSprite::FromCode(some.ToCode()).spriteIdx, some.spriteIdx);
    }
}

TEST_F(BrainTest, WhoLivesOnTheGroundIsFoundThere) {
    species->bottomBehaviour = 0.9f;
    species->shoalBehaviour = 2; // the whole school stays near the ground
    std::vector<N_Fish*> fishes;
    for (int i = 0; i < 6; ++i) fishes.push_back(&tank.Add(*species, 8, {-50.0f + 20 * i, -40, 0}));
    for (N_Fish* fish : fishes) {
        fish->ResetPosition(); // as when its tank has loaded
        EXPECT_LT(fish->centerPosition().y, -50 + 8);
    }
    // Looks once a second at six fish, 1080 times in all; fewer than 135 of these may find a fish
    // higher than 8 above the ground.
    int above = 0, all = 0;
    for (int second = 0; second < 180; ++second) {
        tank.Run(60);
        for (const N_Fish* fish : fishes) above += fish->centerPosition().y > -50 + 8, ++all;
    }
    EXPECT_LT(above, all / 8);
}

TEST_F(BrainTest, WhoseHomeReachesIntoTheGroundBeginsAboveIt) {
    N_Fish& fish = tank.Add(*species, 8);
    // The box is centred on the ground, so half of it lies below, where no fish may be put.
    fish.SetFixedZone(std::make_shared<RectAquariumZone>(Box{{0, -50, 0}, {30, 20, 30}}, ZoneType::Territory));
    for (int i = 0; i < 20; ++i) {
        fish.ResetPosition();
        EXPECT_GT(fish.centerPosition().y, -50);
    }
    species->bottomBehaviour = 0.9f;
    for (int i = 0; i < 20; ++i) {
        fish.ResetPosition();
        EXPECT_GT(fish.centerPosition().y, -50);
        EXPECT_LT(fish.centerPosition().y, -50 + 8) << "it lives there";
    }
}

// Fish must not be placed with their tails in a stone, since physics would fling them out of it.
TEST_F(BrainTest, NobodyBeginsWithItsTailInAStone) {
    const uint32_t stones = MaskOf(tank.Shc->Layers().selectableDecoPhyLayer);
    // Stones of radius 8 stand 30 apart and leave gaps of 14, barely enough for a fish of 12 that
    // lies along x. A place chosen by the snout alone could put the tail into a stone.
    for (const float x : {-45.0f, -15.0f, 15.0f, 45.0f}) {
        SceneObject& stone = Create("Stone");
        stone.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
        stone.Transform().SetPosition({x, 0, 0});
        stone.Add<SphereCollider>().SetRadius(8);
    }
    N_Fish& fish = tank.Add(*species, 12);
    fish.SetFixedZone(std::make_shared<RectAquariumZone>(Box{{}, {60, 10, 10}}, ZoneType::Territory));
    for (int i = 0; i < 100; ++i) {
        fish.ResetPosition();
        const Vector3 snout = fish.Transform().Position(), tail = snout - fish.heading() * fish.SizeInCm();
        EXPECT_FALSE(PhysicsOf(fish.Owner()).Touches(Capsule{snout, tail, 0.5f}, stones, Triggers::Ignore));
    }
}

} // namespace
} // namespace Shoalcore
