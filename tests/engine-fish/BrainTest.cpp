#include "support/engine/FishTank.h"

#include "engine/contract/CustomFishSprite.h"
#include "engine/fish/brain/SwimInstructions.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

#include <gtest/gtest.h>

namespace Shoalcore {
namespace {

using namespace platform;
using Type = TargetInstructionType;

struct BrainTest : testing::Test {
    std::shared_ptr<FishData> species = PlainFish();
    FishTank tank{{200, 100, 200}};
};

TEST_F(BrainTest, FullMoodsBecomePlans) {
    const std::shared_ptr<FishData> hunter = TallFish();
    hunter->attackBehaviour = 0.5f;
    N_Fish& fish = tank.Add(*hunter, 12);
    tank.Add(*species, 5, {-15, 0, 6}); // ahead
    SceneObject& stone = Create("Stone");
    stone.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
    stone.Transform().SetPosition({-31, 0, 0});
    stone.Add<SphereCollider>().SetRadius(5);
    N_FishBrain& brain = fish.brain();
    const std::pair<float FishMoods::*, Type> cases[] = {
        {&FishMoods::School, Type::School}, {&FishMoods::Attack, Type::Attack}, {&FishMoods::Nibble, Type::Nibble}};
    for (const auto& [mood, plan] : cases) {
        SCOPED_TRACE(EnumName(plan));
        brain.Clear();
        brain.Moods() = {};
        brain.Moods().*mood = 1;
        for (int i = 0; i < 10 && brain.instructionStack().Count(plan) == 0; ++i) brain.PhysicsStep(0.02f);
        EXPECT_GT(brain.instructionStack().Count(plan), 0);
        EXPECT_LT(brain.Moods().*mood, 1);
    }
}

// What follows when a fish that is about something else feels like schooling.
TEST_F(BrainTest, PlansWaitForWhatIsMoreUrgent) {
    const struct {
        Type top;
        bool night;
        float sickness;
        bool planned;
        Type steers; // afterwards
    } cases[] = {
        {Type::Wander, false, 0, true, Type::School},
        {Type::Avoid, false, 0, true, Type::Avoid}, // first round the obstacle
        {Type::Panic, false, 0, false, Type::Panic},
        {Type::Escape, false, 0, false, Type::Escape},
        {Type::StuckBreakout, false, 0, false, Type::StuckBreakout},
        {Type::Wander, true, 0, false, Type::Wander},
        {Type::Wander, false, 0.96f, false, Type::Wander},
    };
    N_Fish& fish = tank.Add(*species, 6);
    N_Fish& other = tank.Add(*species, 6, {50, 0, 0});
    N_FishBrain& brain = fish.brain();
    InstructionStack& stack = brain.instructionStack();
    for (const auto& [top, night, sickness, planned, steers] : cases) {
        SCOPED_TRACE(std::string(EnumName(top)) + (night ? " at night" : "") + (sickness > 0 ? " and sick" : ""));
        brain.Clear();
        tank.Manager->SetNightMode(night);
        fish.SetSickness(sickness);
        brain.Moods() = {.School = 1};
        if (top == Type::Avoid) stack.Push(std::make_unique<AvoidTargetInstruction>(brain, AxisZ));
        if (top == Type::Panic) stack.Push(std::make_unique<PanicTargetInstruction>(brain));
        if (top == Type::Escape) brain.NotifyAboutAttack(other);
        if (top == Type::StuckBreakout) stack.Push(std::make_unique<StuckBreakoutTargetInstruction>(brain, AxisX));
        brain.PhysicsStep(0.001f);
        EXPECT_EQ(stack.Count(Type::School), planned ? 1 : 0);
        EXPECT_EQ(stack.Peek().type, steers);
    }
}

TEST_F(BrainTest, ObstaclesMayEndWhileTheyAreAvoided) {
    N_Fish& fish = tank.Add(*species, 6, {-10, 0, 0});
    SceneObject& stone = Create("Stone");
    stone.SetLayer(tank.Shc->Layers().selectableDecoPhyLayer);
    stone.Transform().SetPosition({-17, 0, 0});
    stone.Add<SphereCollider>().SetRadius(5);
    for (int i = 0; i < 100 && fish.brain().instructionStack().Count(Type::Avoid) == 0; ++i) tank.Run();
    EXPECT_EQ(fish.brain().instructionStack().Count(Type::Avoid), 1);
    Destroy(&stone);
    tank.Run(90); // it is remembered for a second
    EXPECT_EQ(fish.brain().instructionStack().Count(Type::Avoid), 0);
}

TEST_F(BrainTest, NobodyPlansAtNight) {
    species->shoalBehaviour = 2;
    N_Fish& fish = tank.Add(*species, 6);
    tank.Manager->SetNightMode(true);
    fish.brain().Clear();
    fish.brain().Moods().School = 1;
    tank.Run(120);
    EXPECT_EQ(fish.brain().instructionStack().Count(), 1);
    EXPECT_EQ(fish.brain().Moods().School, 0);
    EXPECT_LT(fish.brain().wish().relativeSpeedMove, 0.02f);
    fish.Knock();
    EXPECT_FALSE(fish.brain().isEscaping());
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

TEST_F(BrainTest, AttacksLetTheirVictimGo) {
    const std::shared_ptr<FishData> hunter = TallFish();
    hunter->attackBehaviour = 0.5f;
    N_Fish& victim = tank.Add(*species, 4, {-12, 0, 0});
    N_Fish& attacker = tank.Add(*hunter, 12);
    attacker.brain().instructionStack().Push(std::make_unique<AttackTargetInstruction>(attacker.brain(), victim));
    tank.Run(20);
    victim.brain().NotifyAboutAttack(attacker);
    EXPECT_TRUE(victim.brain().isEscaping());
    attacker.brain().Clear();
    EXPECT_FALSE(victim.markedForDeath());

    // Either may end at any time.
    attacker.brain().instructionStack().Push(std::make_unique<AttackTargetInstruction>(attacker.brain(), victim));
    tank.Tank->RemoveCreature(victim);
    tank.Run(60);
    N_Fish& other = tank.Add(*species, 4, {20, 0, 0});
    other.brain().NotifyAboutAttack(attacker);
    tank.Tank->RemoveCreature(attacker);
    tank.Run(120);
    EXPECT_FALSE(other.brain().isEscaping());
}

TEST_F(BrainTest, PlansMayRemoveThemselves) {
    N_Fish& fish = tank.Add(*species, 6);
    SceneObject& stone = Create("Stone");
    Collider& collider = stone.Add<SphereCollider>();
    InstructionStack& stack = fish.brain().instructionStack();
    stack.Push(std::make_unique<NibbleEndTarget>(fish.brain(), &collider));
    stack.Push(std::make_unique<NibbleArrivalTarget>(fish.brain(), Vector3(-20, 0, 0), Vector3(-1, 0, 0)));
    Destroy(&stone);
    tank.Run(3); // the place lies behind its surface: the whole plan goes
    EXPECT_EQ(stack.Count(Type::Nibble), 0);
    EXPECT_EQ(stack.Count(Type::Wander), 1);
}

// The belly comes to lie on the pane; whoever ends meanwhile leaves nothing behind.
TEST_F(BrainTest, SuckersHoldOnToGlass) {
    const std::shared_ptr<FishData> broad = PlainFish({14, 24, "BroadFish", "BRF"});
    N_Fish& fish = tank.Add(*broad, 8, {0, 0, -94});
    tank.Run(60);
    fish.brain().Clear();
    fish.brain().instructionStack().Push(
        std::make_unique<SuckTargetInstruction>(fish.brain(), Vector3(0, 2, -100), AxisZ));
    for (int i = 0; i < 500 && fish.brain().instructionStack().Peek().speedRotateOverride != 0.5f; ++i) tank.Run();
    tank.Run(180);
    EXPECT_EQ(fish.brain().wish().instruction, Type::Suck);
    EXPECT_GT(fish.Transform().Up().z, 0.6f); // as far as its belly lets it
    EXPECT_LT(Distance(fish.mouthPosition(), {0, 2, -100}), 1.6f);
    tank.Tank->RemoveCreature(fish);
    tank.Run(2);
}

TEST_F(BrainTest, FishTurnBeforeAWall) {
    N_Fish& fish = tank.Add(*species, 6, {-85, 0, 0});
    float nearest = 100;
    for (int i = 0; i < 600; ++i) {
        tank.Run();
        nearest = Min(nearest, fish.Transform().Position().x + 100);
    }
    EXPECT_GT(nearest, -0.1f);
}

TEST(StickerCodeTest, AnyTextIsASticker) {
    const CustomFishSprite sticker{
        .spriteIdx = 26, .position = {0.5f, 0.25f}, .size = 1, .eulerAngle = 90, .flipX = true};
    EXPECT_EQ(sticker.ToCode(), "001A7F3FFF3F01");
    const CustomFishSprite read = CustomFishSprite::FromCode("001a7f3fff3f01");
    EXPECT_EQ(read.ToCode(), "001A7F3FFF3F01");
    EXPECT_TRUE(read.flipX);
    const CustomFishSprite wild{
        .spriteIdx = 0xBEEF, .position = {1.5f, -0.2f}, .size = 0.5f, .eulerAngle = 450, .flipX = true, .flipY = true};
    EXPECT_EQ(wild.ToCode(), "BEEFFF007F3F03");
    CustomFishSprite turnedBack;
    turnedBack.eulerAngle = -90;
    EXPECT_EQ(turnedBack.ToCode(), "0000000000BF00");
    const CustomFishSprite flipped = CustomFishSprite::FromCode("001A7F3FFF3FFF");
    EXPECT_TRUE(flipped.flipX && flipped.flipY);
    for (const char* wrong : {"", "001A7F3FFF3F0", "001A7F3FFF3F011"})
        EXPECT_EQ(CustomFishSprite::FromCode(wrong), CustomFishSprite());
    Random random(1);
    for (int i = 0; i < 10000; ++i) { // from other players
        std::string code = "001A7F3FFF3F01";
        for (int k = random.Int(0, 3); k >= 0; --k)
            code[static_cast<size_t>(random.Int(0, 14))] = static_cast<char>(random.Int(0, i % 2 ? 256 : 128));
        const bool readable = code.find_first_not_of("0123456789abcdefABCDEF") == std::string::npos;
        const CustomFishSprite some = CustomFishSprite::FromCode(code);
        ASSERT_TRUE(readable || some == CustomFishSprite()) << code;
        ASSERT_EQ(CustomFishSprite::FromCode(some.ToCode()).spriteIdx, some.spriteIdx);
    }
}

} // namespace
} // namespace Shoalcore
