#include "engine/contract/IHabitat.h"
#include "engine/contract/IItemMaker.h"
#include "engine/contract/ITankMaker.h"
#include "engine/contract/Single.h"
#include "engine/tank/Aquarium.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "engine/tank/filling/TankFilling.h"
#include "engine/tank/habitats/Habitat.h"
#include "platform/maths/Random.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace platform;
using namespace Shoalcore;
using namespace tests;

namespace {

struct TwinsOfTank { // they outlive the world
    RecordedAquarium Twin;
    RecordedPrototype Block;
};

struct TankStage : TwinsOfTank, EngineStage {
    TankStage() : EngineStage({.TankMaker = false, .Tank = false}, [](SceneObject& root) { root.Add<Shoalcore::TankMaker>(); }) {
        Screen->Prototypes.push_back(&Block);
    }

    Aquarium& Show(bool round) {
        Twin.Round = round;
        Twin.Bounds = {{}, round ? Vector3(30, 20, 30) : Vector3(30, 20, 20)};
        Twin.MakeGravel = [this](PendingLoads& loads) {
            return Single<IItemMaker>()->CreateGravel(*Twin.Aquarium, {}, loads.Begin());
        };
        Aquarium& tank = dynamic_cast<Aquarium&>(Single<ITankMaker>()->CreateTank(Twin));
        Manager->Current = &tank;
        for (int i = 0; i < 100 && !tank.FinishedLoading(); ++i) Run();
        EXPECT_TRUE(tank.FinishedLoading());
        return tank;
    }
};

// A heap of blocks on the ground.
AutoAquariumDefinition Heap(int count) {
    AutoAquariumDefinition recipe;
    recipe.seed = 7;
    recipe.gravelData.emplace_back();
    AutoAquaItemData blocks;
    blocks.prototypes = {"Block"};
    blocks.objectsToBePlaced = count;
    recipe.items.push_back(blocks);
    return recipe;
}

} // namespace

TEST(Tank, WhatIsInsideStaysInside) {
    for (const bool round : {false, true}) {
        TankStage stage;
        const Aquarium& tank = stage.Show(round);
        Random chance(3);
        const float radius = tank.bounds().Extents.x;
        for (int i = 0; i < 10'000; ++i) {
            const Vector3 wild(chance.Float(-80, 80), chance.Float(-60, 60), chance.Float(-80, 80));
            const Vector3 inside = tank.GetClosestInsidePosition(wild);
            ASSERT_TRUE(tank.IsPositionInside(inside * 0.9999f)) << i;
            if (tank.IsPositionInside(wild)) {
                ASSERT_EQ(inside, wild);
            }
            Vector3 body = wild;
            const Vector3 half(1, 2, 1);
            tank.SetPositionInsideBorders(body, half);
            for (const Vector3 side : {AxisX, AxisY, AxisZ}) {
                ASSERT_TRUE(tank.IsPositionInside(body + half * side * 0.95f)) << i;
                ASSERT_TRUE(tank.IsPositionInside(body - half * side * 0.95f)) << i;
            }
            const Vector3 random = tank.GetRandomPosition(1);
            ASSERT_TRUE(tank.IsPositionInside(random)) << i;
            if (round) {
                ASSERT_LE(std::hypot(random.x, random.z), radius - 1 + 1e-3f);
            }
            const Vector3 camera = tank.GetClosestOutsidePositionForCamera(wild, {});
            ASSERT_FALSE(tank.IsPositionInside(camera)) << i;
        }
    }
}

TEST(Tank, AFillingThatIsBrokenOffLeavesPhysicsAndGravel) {
    const AutoAquariumDefinition recipe = Heap(6);
    for (int frames = 0; frames < 6; ++frames) {
        TankStage stage;
        Aquarium& tank = stage.Show(false);
        tank.Filling().AutoFill(recipe, 5);
        stage.Run(frames);
        tank.Filling().AutoFill(recipe, 5); // the second ends the first
        stage.Run(frames);
        tank.Filling().Stop();
        EXPECT_NE(tank.gravel(), nullptr);
        EXPECT_EQ(&World::Now().ActiveScene(), &World::Now().Main());
        RigidBody& stone = Create("Stone").Add<RigidBody>();
        stone.Transform().SetPosition({0, 300, 0});
        stage.Run(30);
        EXPECT_LT(stone.Position().y, 299) << "physics stands still after " << frames << " frames";
    }
}

TEST(Tank, TheSameRecipeMakesTheSameChoices) {
    const AutoAquariumDefinition recipe = Heap(8);
    std::vector<float> first;
    for (const int others : {0, 3}) {
        TankStage stage;
        Aquarium& tank = stage.Show(false);
        tank.Filling().AutoFill(recipe, 11);
        for (int i = 0; i < 200 && tank.Filling().Running(); ++i) {
            for (int draw = 0; draw < others; ++draw) World::Now().Chance().Value();
            stage.Run();
        }
        ASSERT_FALSE(tank.Filling().Running());
        std::vector<float> sizes;
        for (const BlockDecoration* item : World::Now().FindAll<BlockDecoration>()) sizes.push_back(item->size());
        ASSERT_EQ(sizes.size(), 8u);
        if (first.empty()) first = sizes;
        EXPECT_EQ(sizes, first);
    }
}

TEST(Habitat, TheLastPieceOfGarbageClearsTheWater) {
    TankStage stage;
    AutoAquariumDefinition recipe = Heap(20);
    recipe.items.front().tag = AquaItemPlaceTag::Polluted;
    recipe.clearLightParams.fogDistance = 600;
    recipe.pollutedLightParams.fogDistance = 200;
    Habitat& habitat = Habitat::Create(&recipe, nullptr, 3, HabitatState::Polluted, HabitatMission::Clean);
    stage.Manager->Current = static_cast<IAquarium*>(&habitat);
    for (int i = 0; i < 600 && !habitat.FinishedLoading(); ++i) stage.Run();
    ASSERT_TRUE(habitat.FinishedLoading());
    ASSERT_EQ(habitat.PollutionItemsCount(), 20);
    EXPECT_FLOAT_EQ(habitat.lightingParameters().fogDistance, 200);
    while (habitat.PollutionItemsCount() > 0) {
        EXPECT_EQ(habitat.state(), HabitatState::Polluted);
        IDecoration* piece = nullptr;
        for (BlockDecoration* item : World::Now().FindAll<BlockDecoration>())
            if (habitat.IsPollutionCollider(*item->colliders().front())) piece = item;
        ASSERT_NE(piece, nullptr);
        habitat.RemovePollutionItem(*piece);
    }
    EXPECT_EQ(habitat.state(), HabitatState::Default);
    stage.Run(120);
    EXPECT_FLOAT_EQ(habitat.lightingParameters().fogDistance, 600);
}
