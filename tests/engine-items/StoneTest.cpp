#include "engine/contract/IDecoration.h"
#include "engine/contract/IGravel.h"
#include "engine/contract/IItemMaker.h"
#include "engine/contract/ITankMaker.h"
#include "engine/contract/Single.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/decorations/MeshDecoration.h"
#include "engine/items/records/GravelData.h"
#include "engine/tank/Aquarium.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "engine/tank/filling/TankFilling.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

struct Twins { // they outlive the world
    tests::RecordedAquarium Twin;
    tests::RecordedPrototype Pack, Round;
};

// Stones in real tanks with sand: a box and a cylinder.
class StoneTest : public testing::TestWithParam<bool>, Twins {
protected:
    StoneTest()
        : stage_({.TankMaker = false, .ItemMaker = false, .Tank = false}, [](SceneObject& root) {
              root.Add<TankMaker>();
              root.Add<DecorationLibrary>();
          }) {
        Pack.Id = "Stones2PackA", Round.Id = "StoneARound";
        Pack.Sizes = Round.Sizes = {4, 9};
        stage_.Screen->Prototypes = {&Pack, &Round};
        Twin.Round = GetParam();
        Twin.Bounds = {{}, GetParam() ? Vector3(20, 17, 20) : Vector3(25, 17, 14)};
        Twin.MakeGravel = [this](PendingLoads& loads) {
            const GravelData* const sand = World::Now().Files().Find<GravelData>("SandWarm");
            return Single<IItemMaker>()->CreateGravel(*Twin.Aquarium, {.gravelDataA = sand, .seed = 4}, loads.Begin());
        };
        tank_ = &dynamic_cast<Aquarium&>(Single<ITankMaker>()->CreateTank(Twin));
        stage_.Manager->Current = tank_;
        Load();
    }
    void Load() {
        for (int i = 0; i < 300 && tank_->Loads().Count() > 0; ++i) stage_.Run();
    }
    IDecoration& Stone(const char* kind, float size, int seed) {
        IDecoration& made = *Single<IItemMaker>()->CreateDecoration({.identifier = kind,
                                                                     .seed = seed,
                                                                     .size = size,
                                                                     .position = Vector3(),
                                                                     .rotation = Quaternion(),
                                                                     .aquarium = tank_},
                                                                    tank_->Loads().Begin());
        Load();
        return made;
    }
    template <class F>
    static void ForCorners(const IDecoration& stone, F look) {
        const auto& shape = dynamic_cast<const MeshDecoration&>(stone);
        for (const Vector3 corner : shape.mesh()->Positions()) look(shape.Transform().PointToWorld(corner));
    }
    // How far it reaches through the panes.
    float Outside(const IDecoration& stone) const {
        const Box water = tank_->bounds();
        float most = -1000;
        ForCorners(stone, [&](Vector3 at) {
            const Vector3 over = Max(water.Min() - at, at - water.Max());
            const float aside = GetParam() ? std::hypot(at.x, at.z) - water.Extents.x : Max(over.x, over.z);
            most = Max(most, Max(over.y, aside));
        });
        return most;
    }
    // The gap between it and the sand, where it is smallest.
    float Gap(const IDecoration& stone) const {
        float least = 1000;
        ForCorners(stone,
                   [&](Vector3 at) { least = Min(least, at.y - tank_->gravel()->GetHeightAtPosition(at.x, at.z)); });
        return least;
    }
    void RunUntilAllLie() {
        const auto lies = [](const IDecoration* one) { return one->myRigidBody()->Kinematic(); };
        for (int i = 0; i < 900 && !std::ranges::all_of(tank_->decorations(), lies); ++i) stage_.Run();
        for (const IDecoration* one : tank_->decorations()) EXPECT_TRUE(lies(one));
    }

    tests::EngineStage stage_;
    Aquarium* tank_ = nullptr;
};

TEST_P(StoneTest, StayInsideHoweverTheyArePulledTurnedAndResized) {
    Random chance(3);
    for (const char* kind : {"Stones2PackA", "StoneARound"}) {
        IDecoration& stone = Stone(kind, 9, 1);
        stone.SetSelected(true);
        for (int i = 0; i < 60; ++i) {
            const auto pull = [&](float far) { return chance.Float(-far, far); };
            const Vector3 to = {pull(60), pull(60), pull(60)};
            const Vector3 turned = {pull(90), pull(90), pull(90)};
            if (i % 15 == 14) stone.Resize(chance.Float(6, 14));
            for (int step = 0; step < 12; ++step) stone.SetPosition(to);
            stone.AddEulerAngles(turned);
            stone.SetPosition(stone.Position());
            ASSERT_LT(Outside(stone), 0.6f) << kind << " " << i;
        }
        tank_->RemoveDecoration(stone);
        stage_.Run();
    }
}

TEST_P(StoneTest, LieOnTheSandAfterAFall) {
    Random chance(5);
    for (int i = 0; i < 6; ++i) {
        IDecoration& stone = Stone(i % 2 == 0 ? "Stones2PackA" : "StoneARound", chance.Float(6, 11), i);
        stone.SetRotation(FromEuler(chance.Float(0, 360), chance.Float(0, 360), 0));
        stone.LetSink();
        RunUntilAllLie();
        EXPECT_LT(Outside(stone), 0.6f) << i;
        EXPECT_LT(Gap(stone), 0.1f) << i;
        EXPECT_GT(Gap(stone), -3) << i;
        tank_->RemoveDecoration(stone);
        stage_.Run();
    }
}

TEST_P(StoneTest, LieWhereAFillingDropsThem) {
    if (GetParam()) return; // there are no recipes for round tanks
    AutoAquariumDefinition recipe;
    recipe.seed = 7;
    recipe.gravelData.push_back({.gravelDataA = World::Now().Files().Find<GravelData>("SandWarm")});
    AutoAquaItemData stones;
    stones.prototypes = {"Stones2PackA", "StoneARound"};
    stones.objectsToBePlaced = 8;
    recipe.items.push_back(stones);
    tank_->Filling().AutoFill(recipe, 5);
    for (int i = 0; i < 900 && tank_->Filling().Running(); ++i) stage_.Run();
    ASSERT_GE(tank_->decorations().size(), 4u);
    for (const IDecoration* stone : tank_->decorations()) {
        EXPECT_TRUE(stone->myRigidBody()->Kinematic());
        EXPECT_LT(Outside(*stone), 0.6f);
        EXPECT_LT(Gap(*stone), 0.1f);
    }
}

INSTANTIATE_TEST_SUITE_P(Tanks, StoneTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "Round" : "Rect"; });

} // namespace

} // namespace Shoalcore
