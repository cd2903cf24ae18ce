#include "engine/base/EngineLayers.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/ITankMaker.h"
#include "engine/items/decorations/Decoration.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/decorations/MeshDecoration.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/records/GravelData.h"
#include "engine/plants/PlantGenerator.h"
#include "engine/tank/Aquarium.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "engine/tank/filling/TankFilling.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Contacts.h"
#include "platform/physics/Joint.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <initializer_list>

namespace Shoalcore {

using namespace platform;

namespace {

struct Twins { // the items of the world refer to them, so they must outlive it
    tests::RecordedAquarium Twin, Sea, Again;
    tests::RecordedPrototype Pack, Round, Standing;
};

// Stones in a real tank with sand: a round one if the parameter is true, else a rectangular one.
class StoneTest : public testing::TestWithParam<bool>, protected Twins {
protected:
    StoneTest()
        : stage_({.TankMaker = false, .ItemMaker = false, .Tank = false}, [](SceneObject& root) {
              root.Add<TankMaker>();
              root.Add<DecorationLibrary>();
              root.Add<QVPlantEditor::PlantGenerator>();
          }) {
        Pack.Id = "Stones2PackA", Round.Id = "StoneARound";
        Pack.Sizes = Round.Sizes = {4, 9};
        Standing.Sizes = {10, 20};
        stage_.Screen->Prototypes = {&Pack, &Round, &Standing};
        Twin.Round = GetParam();
        Twin.Bounds = {{}, GetParam() ? Vector3(20, 17, 20) : Vector3(25, 17, 14)};
        MakeTank(Twin);
    }
    void MakeTank(tests::RecordedAquarium& twin, bool hasGround = true) {
        twin.MakeGravel = [&twin, hasGround](PendingLoads& loads) -> IGravel* {
            if (!hasGround) {
                loads.Begin().Done();
                return nullptr;
            }
            const GravelData* const sand = World::Now().Content().Find<GravelData>("SandWarm");
            return Single<IItemMaker>()->CreateGravel(*twin.Aquarium, {.gravelDataA = sand, .seed = 4}, loads.Begin());
        };
        tank_ = &dynamic_cast<Aquarium&>(Single<ITankMaker>()->CreateTank(twin));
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
    // Returns how far a stone sticks out of the tank, in cm. Negative inside.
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
    // Returns the smallest gap between a stone and the sand below it, in cm. Negative if the stone has sunk in.
    float Gap(const IDecoration& stone) const {
        float least = 1000;
        ForCorners(stone,
                   [&](Vector3 at) { least = Min(least, at.y - tank_->gravel()->GetHeightAtPosition(at.x, at.z)); });
        return least;
    }
    // Expects each item to touch the ground, or another item above or below it.
    void ExpectAllBorne(const char* when) const {
        for (const IDecoration* const stone : tank_->decorations()) {
            float gap = Gap(*stone);
            const auto look = [&](const IDecoration& from, const IDecoration& to, Vector3 way) {
                const Box there = SolidBounds(to);
                ForCorners(from, [&](Vector3 at) {
                    if (std::fabs(at.x - there.Center.x) > there.Extents.x ||
                        std::fabs(at.z - there.Center.z) > there.Extents.z)
                        return;
                    for (Collider* const solid : to.colliders())
                        if (const auto hit = solid->Raycast({at - way * 2, way}, 100))
                            gap = Min(gap, hit->Distance - 2);
                });
            };
            constexpr float Touching = 0.6f;
            for (const IDecoration* const other : tank_->decorations())
                if (other != stone && gap >= Touching) look(*stone, *other, -AxisY), look(*other, *stone, AxisY);
            EXPECT_LT(gap, Touching) << stone->identifier() << ' ' << when;
            EXPECT_TRUE(stone->myRigidBody()->Kinematic()) << stone->identifier() << ' ' << when;
        }
    }
    // Loads the tank again, as after a new start of the game. `Standing` serves as the kind of every item: it gets the
    // kind's id before the item is created. `missing` can't be loaded: the item with this index, or the ground.
    static constexpr int Nothing = -1, Ground = -2;
    void Restart(int missing = Nothing) {
        struct Piece {
            std::string Kind;
            float Size;
            Vector3 Position;
            Quaternion Rotation;
        };
        std::vector<Piece> pieces;
        for (const IDecoration* one : tank_->decorations())
            pieces.push_back({one->identifier(), one->size(), one->Position(), one->Rotation()});
        Again.Round = Twin.Round, Again.Bounds = Twin.Bounds;
        Again.MakeDecorations = [&](PendingLoads& loads) {
            for (size_t i = 0; i < pieces.size(); ++i) {
                LoadTicket ticket = loads.Begin();
                if (static_cast<int>(i) == missing) continue;
                Standing.Id = pieces[i].Kind;
                Single<IItemMaker>()->CreateDecoration({.identifier = pieces[i].Kind,
                                                        .seed = static_cast<int32_t>(i),
                                                        .size = pieces[i].Size,
                                                        .position = pieces[i].Position,
                                                        .rotation = pieces[i].Rotation,
                                                        .aquarium = dynamic_cast<Aquarium*>(Again.Aquarium)},
                                                       std::move(ticket));
            }
        };
        Destroy(&tank_->sceneObject());
        stage_.Run();
        MakeTank(Again, missing != Ground);
        ASSERT_EQ(tank_->decorations().size(), pieces.size() - (missing >= 0));
    }
    void AddRockWall() {
        tank_->AddBackground3D(Single<IItemMaker>()->CreateBackground3D(*tank_, {.identifier = "RockWall", .seed = 1},
                                                                        tank_->Loads().Begin()));
        Load();
    }
    void RunUntilAllLie() {
        const auto lies = [](const IDecoration* one) { return one->myRigidBody()->Kinematic(); };
        for (int i = 0; i < 900 && !std::ranges::all_of(tank_->decorations(), lies); ++i) stage_.Run();
        for (const IDecoration* one : tank_->decorations()) EXPECT_TRUE(lies(one));
    }
    // Returns a recipe that fills a tank with some things of each kind.
    static AutoAquariumDefinition Recipe(std::initializer_list<const char*> kinds, int ofEach, bool stacked) {
        AutoAquariumDefinition recipe;
        recipe.gravelData.push_back({.gravelDataA = World::Now().Content().Find<GravelData>("SandWarm")});
        for (const char* const kind : kinds) {
            AutoAquaItemData& items = recipe.items.emplace_back();
            items.prototypes = {kind};
            items.objectsToBePlaced = ofEach;
            items.itemShouldStack = stacked;
        }
        return recipe;
    }
    // Puts a small stone on top of a large one.
    void PileUp() {
        for (const float size : {12.0f, 4.0f}) {
            Standing.Id = "StoneARound";
            IDecoration& stone = Stone("StoneARound", size, 1);
            stone.SetValidPositionAndRotation({0, 10, 0}, {});
            stone.UnfixPosition();
            RunUntilAllLie();
        }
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
        stage_.Manager->Calls.clear();
        stage_.Run(3);
        EXPECT_TRUE(stage_.Manager->Called("SetMirrorDirty")) << "its shadow would stay behind";
        RunUntilAllLie();
        EXPECT_LT(Outside(stone), 0.6f) << i;
        EXPECT_LT(Gap(stone), 0.1f) << i;
        EXPECT_GT(Gap(stone), -3) << i;
        tank_->RemoveDecoration(stone);
        stage_.Run();
    }
}

TEST_P(StoneTest, GoWithTheSandWhenItsHillsChange) {
    IDecoration& below = Stone("StoneARound", 9, 1);
    below.LetSink();
    RunUntilAllLie();
    IDecoration& above = Stone("Stones2PackA", 4, 2);
    above.SetPosition(below.Position() + AxisY * 8);
    above.FindPlaceAndFixPosition();
    const auto way = [&] { return above.Position() - below.Position(); };
    const Vector3 before = way(), place = below.Position();
    const float gap = Gap(below);
    auto& sand = dynamic_cast<Gravel&>(*tank_->gravel());
    bool moved = false;
    for (int seed = 5; seed < 15; ++seed) {
        sand.MakeRandomKT7(seed);
        EXPECT_NEAR(Gap(below), gap, 2) << seed; // on a slope it sinks in on one side
        EXPECT_LT((way() - before).Length(), 0.01f) << seed;
        moved |= std::abs(below.Position().y - place.y) > 0.02f;
    }
    EXPECT_TRUE(moved);
    sand.MakeRandomKT7(4);
    EXPECT_LT((below.Position() - place).Length(), 0.01f);
}

TEST_P(StoneTest, StandOnSlopesIfTheyHaveFeet) {
    for (const char* kind : {"GiantClam", "CoralStaghorn", "SpongeTube", "SunCoral", "WoodMangrove", "ClayPot",
                             "SeaFanRed", "GorgoniaB", "CoralTube", "BambooGreen", "AnemoneFoot"})
        for (const Vector3 at : {Vector3(-7, 5, -2), Vector3(-5, 5, 1)}) {
            Standing.Id = kind;
            IDecoration& thing = Stone(kind, 14, 1);
            thing.SetPosition(at);
            thing.LetSink();
            RunUntilAllLie();
            EXPECT_GT((thing.Rotation() * AxisY).y, 0.75f) << kind;
            tank_->RemoveDecoration(thing);
            stage_.Run();
        }
}

TEST_P(StoneTest, SinkAsideOfOthersNotAlongThem) {
    const auto side = [](const IDecoration& stone) { // its left and right end, seen from the front
        Vector2 ends(1000, -1000);
        ForCorners(stone, [&](Vector3 at) { ends = {Min(ends.x, at.x), Max(ends.y, at.x)}; });
        return ends;
    };
    IDecoration& first = Stone("StoneARound", 8, 1);
    first.LetSink();
    RunUntilAllLie();
    IDecoration& second = Stone("StoneARound", 8, 1);
    second.SetPosition(first.Position());
    second.SetPosition(first.Position() + AxisX * (side(first).y - side(first).x + 0.3f));
    second.LetSink();
    const Vector3 away = second.Position() - first.Position();
    EXPECT_GT(Max(std::fabs(away.x), std::fabs(away.z)), 8.7f) << "it would lean on the other one";
}

// If little ground is free, a stone may have to sink close to the wall, whose rocks reach far into the water.
TEST_P(StoneTest, DontStickInARockWall) {
    if (GetParam()) return; // round tanks have no rock wall
    AddRockWall();
    for (int seed = 0; seed < 4; ++seed) Stone("StoneARound", 18, seed).LetSink();
    RunUntilAllLie();
    for (const IDecoration* const stone : tank_->decorations()) EXPECT_LT(stone->Position().y, 0);
}

TEST_P(StoneTest, GrowUpBetweenBranches) {
    Standing.Sizes = {4, 20};
    for (const char* kind : {"GorgoniaB", "AnemoneFoot"})
        for (const float aside : {-1.0f, 0.0f, 2.0f}) {
            IDecoration& fan = Stone("GorgoniaB", 12, 1);
            fan.UnfixPosition();
            RunUntilAllLie();
            IDecoration& late = Stone(kind, 10, 1);
            for (const bool atOnce : {false, true}) {
                late.SetPosition({aside, 12, 0});
                late.UnfixPosition();
                if (atOnce) late.FindPlaceAndFixPosition();
                RunUntilAllLie();
                EXPECT_LT(Gap(late), 0.5f) << kind << " " << aside << " " << atOnce;
                EXPECT_GT(Gap(late), -1.5f) << kind << " " << aside << " " << atOnce;
            }
            for (IDecoration* one : {&fan, &late}) tank_->RemoveDecoration(*one);
            stage_.Run();
        }
}

TEST_P(StoneTest, FallThroughTwigs) {
    Standing.Sizes = {4, 20};
    IDecoration& fan = Stone("GorgoniaB", 14, 1);
    fan.UnfixPosition();
    RunUntilAllLie();
    const Vector3 place = fan.Position();
    for (const float aside : {-3.0f, 0.0f, 2.0f})
        for (const bool atOnce : {false, true}) {
            IDecoration& stone = Stone("StoneARound", 7, 1);
            stone.SetPosition({aside, 12, 0});
            stone.UnfixPosition();
            if (atOnce) stone.FindPlaceAndFixPosition();
            RunUntilAllLie();
            EXPECT_LT(Gap(stone), 0.1f) << aside << " " << atOnce;
            tank_->RemoveDecoration(stone);
            stage_.Run();
        }
    EXPECT_EQ(fan.Position(), place);
}

// If a stone and a plant are bought at once, the plant takes root on the stone while that has only begun to sink. It
// must come down with the stone.
TEST_P(StoneTest, TakeAlongThePlantsThatRootedOnThem) {
    IDecoration& stone = Stone("StoneARound", 9, 1);
    IDecoration& plant = Stone("AmazonSword", 10, 1);
    stone.LetSink();
    plant.SetPosition({stone.Position().x, tank_->TopY(), stone.Position().z});
    EXPECT_GT(plant.Position().y, tank_->TopY() - 5);
    for (int i = 0; i < 900 && !stone.myRigidBody()->Kinematic(); ++i) stage_.Run();
    stage_.Run(3);
    EXPECT_LT(plant.Position().y, SolidBounds(stone).Max().y + 0.5f);
}

// Bubbles rise from the top of a stone, and from the sand after the stone was moved away.
TEST_P(StoneTest, MoveUnderTheBubbles) {
    IDecoration& stone = Stone("StoneARound", 9, 1);
    stone.LetSink();
    RunUntilAllLie();
    IDecoration& bubbles = Stone("BubbleDeco", 0.3f, 1);
    const auto height = [&] {
        const Vector3 at = bubbles.Position();
        return at.y - tank_->gravel()->GetHeightAtPosition(at.x, at.z);
    };
    const Vector3 place = SolidBounds(stone).Center, way(9, 0, 0);
    bubbles.SetPosition(place);
    const float top = height();
    EXPECT_GT(top, 3);
    stone.SetPosition(stone.Position() + way);
    EXPECT_NEAR(height(), 0, 0.5f);
    stone.SetPosition(stone.Position() - way);
    EXPECT_NEAR(height(), top, 0.5f);
}

// Some items had other shapes when tanks were saved. What stood firmly on another item then may now only touch its
// side, and must sink to the ground.
TEST_P(StoneTest, SinkWhereOnlyASideOfAnotherTouchesThem) {
    IDecoration& tower = Stone("Lighthouse", 12.5f, 1);
    IDecoration& column = Stone("MarbleColumn", 12.5f, 1);
    for (float turned = 0; turned < 360; turned += 45) {
        tower.SetValidPositionAndRotation({0, 3, 0}, FromEuler(0, turned, 0));
        column.SetValidPositionAndRotation({-1.5f, 2, -1.95f}, Quaternion());
        EXPECT_TRUE(column.Hangs()) << turned;
        for (int i = 0; i < 4 && column.Hangs(); ++i) { // as a tank does with decorations that hang in the water
            column.UnfixPosition();
            column.FindPlaceAndFixPosition();
        }
        EXPECT_LT(Gap(column), 0.1f) << turned;
        EXPECT_FALSE(column.Hangs()) << turned;
    }
}

// A new plant that appears above a stone takes root beside it, and the next stone doesn't take the plant's place.
TEST_P(StoneTest, ShareTheGroundWithNewPlants) {
    const auto standsOnSand = [this](const IDecoration& plant) {
        const Vector3 at = plant.Position();
        return std::fabs(at.y - tank_->gravel()->GetHeightAtPosition(at.x, at.z)) < 1;
    };
    IDecoration& stone = Stone("StoneARound", 8, 1);
    stone.LetSink();
    RunUntilAllLie();
    IDecoration& plant = Stone("Anubias", 10, 1);
    plant.SetPosition(stone.Position());
    EXPECT_FALSE(standsOnSand(plant));
    EXPECT_TRUE(plant.WaitAboveGround({}));
    EXPECT_TRUE(standsOnSand(plant));
    IDecoration& next = Stone("StoneARound", 8, 2);
    next.SetPosition(plant.Position());
    next.LetSink();
    for (int i = 0; i < 900 && !next.myRigidBody()->Kinematic(); ++i) stage_.Run();
    plant.PlaceRoots();
    EXPECT_TRUE(standsOnSand(plant));
}

// Plants put down their roots again whenever the player comes to the tank. They must not climb onto a stone by that.
TEST_P(StoneTest, ArentClimbedByPlantsAtEachVisit) {
    IDecoration& stone = Stone("StoneJGreyBrown", 14, 1);
    stone.LetSink();
    RunUntilAllLie();
    IDecoration& plant = Stone("Anubias", 10, 1);
    for (int i = 0; i < 24; ++i) {
        const Vector3 foot = SolidBounds(stone).Center +
                             FromEuler(0, static_cast<float>(i) * 47, 0) * Vector3(static_cast<float>(i % 8), 0, 0);
        plant.SetPosition({foot.x, tank_->BottomY(), foot.z});
        const float height = plant.Position().y;
        for (int visit = 0; visit < 5; ++visit) plant.PlaceRoots();
        EXPECT_NEAR(plant.Position().y, height, 0.01f) << i;
    }
}

TEST_P(StoneTest, TakeAlongThePlantsOfAWall) {
    if (GetParam()) return; // round tanks have no rock wall
    AddRockWall();
    IDecoration& plant = Stone("AmazonSword", 10, 1);
    plant.SetPosition({0, tank_->TopY(), 12});
    EXPECT_GT(plant.Position().y, 0);
    tank_->RemoveBackground();
    stage_.Run(3);
    EXPECT_LT(plant.Position().y, -5);
}

// The player leaves the tank or ends the game while many items are sinking. Afterwards none may hang in the water.
TEST_P(StoneTest, NothingHangsHoweverItWasLeft) {
    constexpr const char* kinds[] = {"StoneSlate",    "WoodMangrove", "PetrifiedWood", "SnailShells",
                                     "StoneARound",   "ClayPot",      "WoodSpider",    "StoneHoley",
                                     "CoralStaghorn", "FallenColumn", "Stones2PackA"};
    Random chance(11);
    for (const bool leaves : {true, false}) {
        tank_->SetMode(AquariumMode::EditDecoration);
        for (int i = 0; i < 30; ++i) {
            const char* const kind = kinds[chance.Below(static_cast<int>(std::size(kinds)))];
            const float size = chance.Float(4, 14);
            Standing.Id = kind;
            IDecoration& piece = Stone(kind, size, i);
            const float x = chance.Float(-20, 20), y = chance.Float(-8, 12), z = chance.Float(-10, 10);
            piece.SetValidPositionAndRotation({x, y, z}, chance.Rotation());
            piece.UnfixPosition();
        }
        for (int frames = chance.Below(60); frames > 0; --frames) stage_.Run();
        if (leaves) {
            tank_->SetMode(AquariumMode::Playing);
            ExpectAllBorne("left");
            stage_.Run(2);
            RunUntilAllLie();
            ExpectAllBorne("later");
        }
        Restart();
        ExpectAllBorne("loaded");
    }
}

// A file may be damaged, or memory short. At the next visit, what is missing is there again.
TEST_P(StoneTest, StayWhereTheyAreWhileWhatBoreThemIsMissing) {
    PileUp();
    const Vector3 place = tank_->decorations().back()->Position();
    for (const int missing : {Ground, 0}) {
        Restart(missing);
        if (missing == Ground) { // what sinks lets the others be checked, too
            IDecoration& bought = Stone("StoneARound", 4, 3);
            bought.SetValidPositionAndRotation({8, 10, 0}, {});
            bought.UnfixPosition();
            RunUntilAllLie();
            tank_->RemoveDecoration(bought);
        }
        stage_.Run(100);
        EXPECT_LT(Distance(tank_->decorations().back()->Position(), place), 0.01f) << missing;
    }
}

// Loading threads take many frames for the new variant of a stone.
TEST_P(StoneTest, WaitWhileTheStoneBelowThemIsMadeAnew) {
    PileUp();
    const IDecoration& upper = *tank_->decorations().back();
    const float height = upper.Position().y;
    tank_->SetMode(AquariumMode::EditDecoration);
    LoadTicket below = tank_->Loads().Begin();
    tank_->RemoveDecoration(*tank_->decorations().front());
    stage_.Run(20);
    tank_->SetMode(AquariumMode::Playing);
    EXPECT_FLOAT_EQ(upper.Position().y, height);
    below.Done(); // it couldn't be made
    stage_.Run(2);
    RunUntilAllLie();
    EXPECT_LT(upper.Position().y, height - 1);
}

TEST_P(StoneTest, LieTheSameAfterARestart) {
    constexpr const char* kinds[] = {"WoodMangrove", "WoodSpider", "StoneARound", "PetrifiedWood", "StoneSlate"};
    Random chance(17);
    for (int tank = 0; tank < 4; ++tank) {
        for (int i = 0; i < 12; ++i) { // more than find room on the ground
            const char* const kind = kinds[chance.Below(static_cast<int>(std::size(kinds)))];
            Standing.Id = kind;
            IDecoration& piece = Stone(kind, chance.Float(8, 16), i);
            const float x = chance.Float(-12, 12), z = chance.Float(-8, 8);
            piece.SetValidPositionAndRotation({x, 8, z}, chance.Rotation());
            piece.LetSink();
            stage_.Run(40);
        }
        for (int i = 0; i < 8; ++i) RunUntilAllLie(), stage_.Run(2); // what hangs then is let go a few times
        std::vector<Vector3> places;
        for (const IDecoration* one : tank_->decorations()) places.push_back(one->Position());
        for (int visits = 0; visits < 3; ++visits) { // the player only looks at the decorations
            tank_->SetMode(AquariumMode::EditDecoration);
            tank_->SetMode(AquariumMode::Playing);
        }
        Restart();
        for (size_t i = 0; i < places.size(); ++i)
            EXPECT_LT((tank_->decorations()[i]->Position() - places[i]).Length(), 0.05f)
                << tank << ' ' << i << ' ' << tank_->decorations()[i]->identifier();
        while (!tank_->decorations().empty()) tank_->RemoveDecoration(*tank_->decorations().back());
        stage_.Run();
    }
}

TEST_P(StoneTest, LieWhereAFillingDropsThem) {
    if (GetParam()) return; // there are no recipes for round tanks
    AutoAquariumDefinition recipe;
    recipe.seed = 7;
    recipe.gravelData.push_back({.gravelDataA = World::Now().Content().Find<GravelData>("SandWarm")});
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

// Barrels hung in the water beside a root: they stayed where they had first touched it.
TEST_P(StoneTest, LieFirmlyOnEachOtherAfterAFilling) {
    if (GetParam()) return; // there are no recipes for round tanks
    Standing.Id = "Barrel";
    const AutoAquariumDefinition recipe = Recipe({"StoneARound", "Barrel"}, 8, true);
    tank_->Filling().AutoFill(recipe, 5);
    for (int i = 0; i < 900 && tank_->Filling().Running(); ++i) stage_.Run();
    ASSERT_GE(tank_->decorations().size(), 12u);
    for (IDecoration* const thing : tank_->decorations()) {
        const Vector3 place = thing->Position();
        thing->UnfixPosition();
        for (int i = 0; i < 300 && !thing->myRigidBody()->Kinematic(); ++i) stage_.Run();
        EXPECT_LT((thing->Position() - place).Length(), 2) << thing->identifier();
    }
}

class FloorWitness final : public Component, public ContactListener {
public:
    std::function<void()> Look;
    void OnContactBegin(const Contact&) override { Look(); }
};

// Physics takes ten times as long if it also moves the leaves around each falling thing. So leaves must stand still
// while things fall into a tank, and move again afterwards.
TEST_P(StoneTest, FallAmongLeavesThatStandStill) {
    if (GetParam()) return; // there are no recipes for round tanks
    Standing.Id = "Vallisneria";
    const AutoAquariumDefinition recipe = Recipe({"Vallisneria", "StoneARound"}, 3, false);
    const auto movableLeaves = [&] {
        int count = 0;
        for (const IDecoration* const plant : tank_->Contents().Plants())
            for (const Joint* const leaf : plant->sceneObject().GetAllInChildren<Joint>())
                count += !leaf->Owner().Get<RigidBody>()->Kinematic();
        return count;
    };
    int falls = 0;
    tank_->gravel()->TerrainCollider()->Owner().Add<FloorWitness>().Look = [&] {
        ++falls;
        EXPECT_EQ(movableLeaves(), 0);
    };
    tank_->Filling().AutoFill(recipe, 5);
    for (int i = 0; i < 900 && tank_->Filling().Running(); ++i) stage_.Run();
    EXPECT_GE(falls, 3);
    EXPECT_GT(movableLeaves(), 0);
}

// The shop offers each kind for every tank, if need be in its smallest size: that must fit into the smallest tank.
TEST_P(StoneTest, AllStandInTheSmallestTank) {
    if (GetParam()) return; // round tanks are larger
    Again.Bounds = {{}, Vector3(10, 10, 10)};
    MakeTank(Again);
    const auto& library = dynamic_cast<const DecorationLibrary&>(*Single<IItemMaker>());
    for (const std::string& kind : library.GetAllDecorationPrototypeIds()) {
        if (library.IsPlant(kind) || DecorationLibrary::IsBubble(kind)) continue;
        Standing.Id = kind;
        IDecoration& thing = Stone(kind.c_str(), library.GetDecorationMetaData(kind).minSize, 1);
        thing.SetPosition(Vector3());
        thing.LetSink();
        RunUntilAllLie();
        EXPECT_LT(Gap(thing), 0.1f) << kind;
        EXPECT_LT(Outside(thing), 0.6f) << kind;
        tank_->RemoveDecoration(thing);
        stage_.Run();
    }
}

// A player who is to clean a habitat must be able to find every piece.
TEST_P(StoneTest, OfGarbageNeverLieInNarrowShafts) {
    if (GetParam()) return; // habitats aren't round
    Sea.Bounds = {{}, {200, 100, 200}};
    MakeTank(Sea);
    IDecoration& piece = Stone("StoneARound", 9, 1);
    Scene& water = World::Now().CreateScene("Water", true); // as in a filling: without the tank's lid
    water.Take(tank_->gravel()->sceneObject());
    water.Take(piece.sceneObject());
    const auto falls = [&](float aside) {
        MyRandom chance(3);
        const AutoPlacement how{.stack = true, .forDivers = true, .area = {{}, {aside, 100, aside}}};
        AutoPlaced placed = AutoPlaced::StillFalling;
        while (placed == AutoPlaced::StillFalling) placed = piece.PlaceForAutoDeco(water, how, chance);
        return placed == AutoPlaced::Placed;
    };
    EXPECT_TRUE(falls(12));
    for (const Vector3 side : {AxisX, -AxisX, AxisZ, -AxisZ}) {
        SceneObject& wall = Create("Wall");
        water.Take(wall);
        wall.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
        wall.Transform().SetPosition(side * 22 - AxisY * 30);
        wall.Add<BoxCollider>().SetSize(side.x != 0 ? Vector3(20, 140, 64) : Vector3(64, 140, 20));
    }
    stage_.Run();
    EXPECT_FALSE(falls(12)) << "no diver fits in there";
    EXPECT_TRUE(falls(60));
    EXPECT_GT(Max(std::fabs(piece.Position().x), std::fabs(piece.Position().z)), 12);
}

INSTANTIATE_TEST_SUITE_P(Tanks, StoneTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "Round" : "Rect"; });

} // namespace

} // namespace Shoalcore
