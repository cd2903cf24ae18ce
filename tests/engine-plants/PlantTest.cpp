/*
 * Grows plants in a scene and watches their bones while ground, currents, stones, animals and a
 * diver act on them. Most tests take a snapshot with PlacesOf, let time pass and measure the
 * change with Farthest. PlantTest pushes plants and steps physics by hand, with Push before each
 * step it should affect. PlantInHabitatTest runs whole frames in a water box instead, and compares
 * the bodies in physics with the bones as drawn, which Seen reads. A plant must be generated
 * before its bones can be used.
 */
#include "engine/plants/Plant.h"
#include "engine/base/EngineLayers.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantSway.h"
#include "platform/content/Content.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

namespace QVPlantEditor {

using namespace platform;

namespace {

class PlantTest : public testing::Test {
protected:
    // The root gets its PlantGenerator while the stage is set up, before a test can call Grow.
    PlantTest() : stage_({.Tank = false}, [](SceneObject& root) { root.Add<PlantGenerator>(); }) {}

    // The scene keeps the plant. The reference holds until the plant's owner is destroyed, which
    // the tests with loops do themselves.
    Plant& Grow(const char* kind, float size, int seed = 5) {
        Plant& plant = Create(kind).Add<Plant>();
        plant.Generate(*World::Now().Content().Find<PlantDefinition>(kind), seed, size, nullptr);
        return plant;
    }
    // Adds ground on the layer of decorations, tilted by `tilt` degrees.
    static Collider& AddGround(Vector3 at, float tilt = 0) {
        SceneObject& ground = Create("Ground");
        ground.SetLayer(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
        ground.Transform().SetPose(at, FromEuler(0, 0, tilt));
        BoxCollider& box = ground.Add<BoxCollider>();
        box.SetSize({50, 2, 50});
        // The box is 2 thick and its centre lies 1 below the origin, so its upper face passes
        // through `at`, whatever the tilt.
        box.SetCenter({0, -1, 0});
        return box;
    }
    // Returns copies of the positions, so a snapshot stays as it is when the plant moves on.
    static std::vector<Vector3> PlacesOf(const Plant& plant) {
        std::vector<Vector3> places;
        for (const Ref<Transform>& bone : plant.bones()) places.push_back(bone->Position());
        return places;
    }
    // Compares bones by their index, so both lists must come from the same plant, and `b` must not
    // be shorter than `a`.
    static float Farthest(const std::vector<Vector3>& a, const std::vector<Vector3>& b) {
        float farthest = 0;
        for (size_t i = 0; i < a.size(); ++i) farthest = Max(farthest, Distance(a[i], b[i]));
        return farthest;
    }
    // Returns the bones of the roots, whose names begin with "Stem".
    static std::vector<Transform*> RootsOf(const Plant& plant) {
        std::vector<Transform*> roots;
        for (const Ref<Transform>& bone : plant.bones())
            if (bone->Owner().Name().starts_with("Stem")) roots.push_back(bone);
        return roots;
    }
    // Returns the largest gap between a bone and the end of the bone that it hangs from.
    static float WorstGap(const Plant& plant) {
        float worst = 0;
        for (const Ref<Transform>& bone : plant.bones()) {
            const Joint& joint = *bone->Owner().Get<Joint>();
            // What a bone hangs from needn't have a capsule. The -1 marks that case, and the bone
            // is skipped below, as are the roots.
            const float length = joint.Connected()->Owner().Get<CapsuleCollider>()
                                     ? joint.Connected()->Owner().Get<CapsuleCollider>()->Height()
                                     : -1;
            if (length < 0 || bone->Owner().Name().starts_with("Stem")) continue;
            // Bones extend along their own negative x, so this is the far end of the upper bone,
            // where the next one should begin.
            const Vector3 end = joint.Connected()->Transform().PointToWorld({-length, 0, 0});
            worst = Max(worst, Distance(end, bone->Position()));
        }
        return worst;
    }

    // As a member of the base class it is constructed before the members of derived fixtures,
    // which already create objects in its scene.
    tests::EngineStage stage_;
};

TEST_F(PlantTest, StandsOnWhateverLiesBelow) {
    Collider& slope = AddGround({0, -5, 0}, 20);
    for (const char* kind : {"AmazonSword", "Vallisneria", "Ludwigia"})
        for (const float size : {10.0f, 30.0f}) {
            Plant& plant = Grow(kind, size);
            plant.Transform().SetPose({3, 2, 1}, FromEuler(0, 40, 0));
            // The second argument is the height to use where no ground is found; the slope lies
            // under the whole plant, so -40 must not show up here.
            plant.PlaceRoots(18, -40);
            for (const Transform* root : RootsOf(plant)) {
                const Vector3 at = root->Position();
                // Measures the height of the slope right at the root, independently of the plant's
                // own search.
                const auto ground = slope.Raycast({{at.x, 100, at.z}, {0, -1, 0}});
                EXPECT_NEAR(at.y, ground->Point.y, 0.01f) << kind;
                // Stems grow along negative x, so this is the height gained per unit of stem. More
                // than 0.5 means less than 60 degrees from the vertical.
                EXPECT_GT((root->Rotation() * Vector3(-1, 0, 0)).y, 0.5f) << kind; // upright
            }
            const std::vector<Vector3> placed = PlacesOf(plant);
            // Placing a plant again on the same ground must not move it.
            plant.PlaceRoots(18, -40);
            EXPECT_LT(Farthest(placed, PlacesOf(plant)), 0.001f) << kind;
            for (int i = 0; i < 200; ++i) PhysicsOf(plant.Owner()).Step(0.02f);
            EXPECT_LT(Farthest(placed, PlacesOf(plant)), 0.1f) << kind << size; // physics don't move it any more
            EXPECT_FALSE(plant.PlacedOnTerrainOnly());
            // Removes the plant at once, so that the next one doesn't grow into it.
            DestroyNow(&plant.Owner());
        }
}

TEST_F(PlantTest, StandsUprightOverNothing) {
    Plant& plant = Grow("Anubias", 9);
    plant.PlaceRoots(18, -7);
    for (const Transform* root : RootsOf(plant)) {
        // With no ground below, the roots stay at the given height.
        EXPECT_FLOAT_EQ(root->Position().y, -7);
        EXPECT_GT((root->Rotation() * Vector3(-1, 0, 0)).y, 0.5f);
    }
}

TEST_F(PlantTest, KnowsTheGroundItStandsOn) {
    SceneObject& ground = Create("Terrain");
    ground.SetLayer(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
    ground.Transform().SetPosition({-20, -10, -20});
    ground.Add<TerrainCollider>([](TerrainCollider& terrain) {
        terrain.SetSize({40, 5, 40});
        // Heights are shares of the terrain's size: 0.2 * 5 = 1 above its base at -10 gives the -9
        // expected below.
        terrain.SetHeights(2, {0.2f, 0.2f, 0.2f, 0.2f});
    });
    Plant& plant = Grow("AmazonSword", 20);
    plant.PlaceRoots(18, -20);
    EXPECT_TRUE(plant.PlacedOnTerrainOnly());
    EXPECT_NEAR(plant.Transform().Position().y, -9, 0.01f);
    // The top of this box at -6 lies above the terrain at -9, so the plant now meets something
    // other than terrain.
    AddGround({0, -6, 0});
    plant.PlaceRoots(18, -20);
    EXPECT_FALSE(plant.PlacedOnTerrainOnly());
}

TEST_F(PlantTest, KeepsItsShapeWhenMovedFrozenAndReset) {
    Plant& plant = Grow("Ludwigia", 25);
    const std::vector<Vector3> grown = PlacesOf(plant);
    const Vector3 by(10, 0, -6);
    // The plant is frozen during the move, and ResetRoots runs before physics may act again.
    // Otherwise the joints could pull at bones that are still in the old place.
    plant.Freeze(true);
    plant.Transform().SetPosition(by);
    plant.ResetRoots();
    plant.Freeze(false);
    for (int i = 0; i < 300; ++i) PhysicsOf(plant.Owner()).Step(0.02f);
    std::vector<Vector3> moved = PlacesOf(plant);
    // Takes the shift off again, so that only a change of shape remains.
    for (Vector3& place : moved) place -= by;
    EXPECT_LT(Farthest(grown, moved), 0.1f);
}

// In the usual current healthy plants sway by millimetres. Strong currents bend them, but they straighten up again.
TEST_F(PlantTest, SwaysInTheCurrent) {
    struct Current {
        float Flow, Sick;
        float LeastHeight; // share of its height that must be left at least
    };
    // The -1 in the last row sets no limit: `top` never returns less than 0, so a sick plant in
    // the strongest current may lie flat.
    constexpr Current currents[] = {{0.1f, 0, 0.97f}, {0.1f, 1, 0.8f}, {2, 0, 0.6f}, {10, 0, 0.33f}, {10, 1, -1}};
    for (const auto& [kind, size] : {std::pair{"AmazonSword", 20.0f}, {"Vallisneria", 35.0f}, {"Ludwigia", 22.0f}})
        for (const Current& current : currents) {
            Plant& plant = Grow(kind, size);
            plant.SetSick(current.Sick);
            const std::vector<Vector3> rest = PlacesOf(plant);
            const auto top = [&] {
                // Starts at the height of the ground on which the plant stands, so bones below it
                // don't count.
                float highest = 0;
                for (const Vector3& place : PlacesOf(plant)) highest = Max(highest, place.y);
                return highest;
            };
            const float height = top();
            PhysicsWorld& physics = PhysicsOf(plant.Owner());
            float gap = 0;
            for (int i = 0; i < 1500; ++i) {
                const float time = static_cast<float>(i) * 0.02f;
                plant.Push([&](Vector3 at) {
                    // The current swings between 0.2 and 1 times `Flow` but never turns round, and
                    // its phase shifts with x, so the leaves aren't all pushed alike.
                    return Vector3(std::sin(time * 1.3f + at.x * 0.1f) * 0.4f + 0.6f, 0, 0) * current.Flow;
                });
                physics.Step(0.02f);
                // Keeps the worst gap of the whole 30 seconds, as joints could come apart for a
                // moment and close again.
                gap = Max(gap, WorstGap(plant));
            }
            EXPECT_LT(gap, 0.101f) << kind << current.Flow << current.Sick;
            EXPECT_GT(top(), height * current.LeastHeight) << kind << current.Flow << current.Sick;
            if (current.Sick == 0) {
                // Another 30 seconds without a push. Only healthy plants have to return to their
                // old shape.
                for (int i = 0; i < 1500; ++i) physics.Step(0.02f);
                EXPECT_LT(Farthest(rest, PlacesOf(plant)), 0.4f) << kind << current.Flow;
            }
            DestroyNow(&plant.Owner());
        }
}

// A strong current presses the leaves against a stone: they must not go through it.
TEST_F(PlantTest, LeansOnStones) {
    constexpr float Face = 20; // x of the side that the leaves reach
    SceneObject& stone = Create("Stone");
    stone.SetLayer(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
    // The stone is 10 wide and its centre lies 5 beyond `Face`, so its near side is exactly at
    // `Face`.
    stone.Transform().SetPosition({Face + 5, 20, 0});
    stone.Add<BoxCollider>().SetSize({10, 80, 80});
    Plant& plant = Grow("Vallisneria", 35);
    float farthest = 0;
    for (int i = 0; i < 500; ++i) {
        plant.Push([](Vector3) { return Vector3(2, 0, 0); });
        PhysicsOf(plant.Owner()).Step(0.02f);
        for (const Vector3& place : PlacesOf(plant)) farthest = Max(farthest, place.x);
    }
    // The leaves must really reach the stone, or the limit below would prove nothing.
    EXPECT_GT(farthest, Face - 1);
    EXPECT_LT(farthest, Face + 1);
}

TEST_F(PlantTest, SleepsInCalmWaterAndWakesWhenItMoves) {
    Plant& plant = Grow("Ludwigia", 22);
    PhysicsWorld& physics = PhysicsOf(plant.Owner());
    // Pushes with a current that swings to and fro, then tells whether at least one body is still
    // awake after the last step.
    const auto awake = [&](float flow, int steps) {
        for (int i = 0; i < steps; ++i) {
            const float way = std::sin(static_cast<float>(i) * 0.1f);
            plant.Push([&](Vector3) { return Vector3(way, 0, way) * flow; });
            physics.Step(0.02f);
        }
        return std::ranges::any_of(
            plant.bones(), [](const Ref<Transform>& bone) { return !bone->Owner().Get<RigidBody>()->Asleep(); });
    };
    // Stirs the plant up first, so that it has to come to rest in the weak current that follows.
    awake(5, 100);
    EXPECT_FALSE(awake(0.1f, 1000));
    EXPECT_TRUE(awake(1, 20));
}

// A plant of a habitat, and a diver who can be far from it or near.
class PlantInHabitatTest : public PlantTest {
protected:
    PlantInHabitatTest() {
        water_.Flow = {1, 0, 2};
        stage_.Manager->Current = &water_; // lets the game time pass
        stage_.Manager->Diver->Active = true;
        PutDiver({300, 0, 0});
    }
    void PutDiver(Vector3 at) { stage_.Manager->Diver->Transform().SetPosition(at); }
    // The flow is applied before each frame, so that the frame already works with it.
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            plant_.ApplyFlow(water_);
            stage_.Run();
        }
    }
    // A kinematic body isn't moved by forces or joints, so a held bone stays where it was put.
    static bool IsHeld(const Transform& bone) { return bone.Owner().Get<RigidBody>()->Kinematic(); }
    long Held() const {
        return std::ranges::count_if(plant_.bones(), [](const Ref<Transform>& bone) { return IsHeld(*bone); });
    }
    // Returns where the bones are drawn.
    std::vector<Vector3> Seen() const {
        SceneObject& gfx = *plant_.GfxSceneObject();
        // The sway is worked out for a camera just before drawing, so this must run before the
        // bones are read.
        gfx.Get<PlantSway>()->OnWillDraw(*stage_.Manager->Diver->myCamera());
        const SkinnedRenderer& renderer = *gfx.Get<SkinnedRenderer>();
        std::vector<Vector3> places;
        for (size_t i = 0; i < renderer.Bones().size(); ++i)
            places.push_back(
                (renderer.BoneToWorld(static_cast<int>(i)) * renderer.Mesh()->BindPoses()[i].Inverse()).Point({}));
        return places;
    }

    // Members are initialised in this order and before the constructor's body: the water is there
    // before the plant grows, and the body can set its flow.
    tests::WaterBox& water_ = tests::WaterBox::Create({900, 900, 900});
    Plant& plant_ = Grow("Vallisneria", 100);
};

TEST_F(PlantInHabitatTest, SwaysInPicturesOnlyUntilTheDiverComes) {
    Run(200);
    EXPECT_EQ(Held(), std::ssize(plant_.bones()));
    const std::vector<Vector3> bodies = PlacesOf(plant_), before = Seen();
    Run(300);
    const std::vector<Vector3> after = Seen();
    // Exactly 0: while the diver is far away the bodies are held, and only the drawn bones sway.
    EXPECT_EQ(Farthest(bodies, PlacesOf(plant_)), 0);
    EXPECT_GT(Farthest(before, after), 2);
    for (size_t i = 0; i < after.size(); ++i) {
        // The bones of a stem follow its root in the list, so a bone that isn't a root can be
        // compared with the one before it.
        if (plant_.bones()[i]->Owner().Name().starts_with("Stem"))
            EXPECT_LT(Distance(after[i], bodies[i]), 0.01f); // roots stand still
        else
            EXPECT_NEAR(Distance(after[i], after[i - 1]), Distance(bodies[i], bodies[i - 1]),
                        0.01f); // nothing stretches
    }

    // Near enough for physics to take over the bones.
    PutDiver({30, 0, 0});
    std::vector<Vector3> last = after;
    for (int i = 0; i < 60; ++i) { // physics takes over without a jump
        Run(1);
        const std::vector<Vector3> now = Seen();
        EXPECT_LT(Farthest(last, now), 0.5f);
        last = now;
    }
    EXPECT_EQ(Held(), 0);
    // From now on the picture shows just what physics does.
    EXPECT_LT(Farthest(PlacesOf(plant_), Seen()), 0.01f);
    for (int i = 0; i < 50; ++i) {
        plant_.Push([](Vector3) { return Vector3(4, 0, 0); });
        stage_.Run();
    }
    EXPECT_GT(Farthest(last, Seen()), 2);
}

TEST_F(PlantInHabitatTest, SwaysOnWhenGameTimeBeginsAnew) {
    Run(100);
    stage_.Manager->GameTime = 64 * 512;
    Run(1);
    const std::vector<Vector3> before = Seen();
    // Sets the clock back from 32768 to 0. The sway must neither stop nor leap: two frames later
    // the bones have moved, but by less than 0.1.
    stage_.Manager->GameTime = 0;
    Run(2);
    const float way = Farthest(before, Seen());
    EXPECT_GT(way, 0);
    EXPECT_LT(way, 0.1f);
}

TEST_F(PlantInHabitatTest, NeverFoldsItsStems) {
    water_.Flow = {0, -1, 0}; // presses them down
    Run(600);
    const std::vector<Vector3> places = Seen();
    const auto isRoot = [&](size_t bone) { return plant_.bones()[bone]->Owner().Name().starts_with("Stem"); };
    for (size_t i = 2; i < places.size(); ++i) {
        // The test needs two successive pieces of the same stem. If this bone or the one before it
        // is a root, one of the pieces would lead across to another stem.
        if (isRoot(i) || isRoot(i - 1)) continue;
        // A positive product means that the stem turns by less than 90 degrees from one piece to
        // the next.
        EXPECT_GT(Dot(places[i] - places[i - 1], places[i - 1] - places[i - 2]), 0);
    }
}

TEST_F(PlantInHabitatTest, GivesWayToAnimals) {
    Run(200);
    const Transform& touched = *plant_.bones()[2];
    // Points away from the plant's axis through the origin, without any height.
    const Vector3 before = touched.Position(), outwards = Vector3(before.x, 0, before.z).Normalized();
    SceneObject& fish = Create("Fish");
    fish.SetLayer(Shoalcore::EngineLayers::Now().fishPhyLayer);
    // With a radius of 3.5 and a distance of 6, the fish starts clear of the bone's position and
    // then swims inwards.
    fish.Transform().SetPosition(before + outwards * 6);
    fish.Add<SphereCollider>().SetRadius(3.5f); // as thick as a large fish
    RigidBody& body = fish.Add<RigidBody>();
    body.SetGravity(false);
    body.SetMass(1000);
    for (int i = 0; i < 60; ++i) {
        // Set anew in each frame, as the leaves would slow the fish down.
        body.SetVelocity(outwards * -10);
        Run(1);
    }
    // The bone must have given way towards the middle of the plant by more than 1.
    EXPECT_GT(Dot(before - touched.Position(), outwards), 1);
    EXPECT_GT(Held(), std::ssize(plant_.bones()) / 2); // the other stems needn't move
    DestroyNow(&fish);
    Run(1500);
    EXPECT_LT(Distance(touched.Position(), before), 5);
    // Once the fish is gone and the leaves have settled, physics lets go of the plant again.
    EXPECT_EQ(Held(), std::ssize(plant_.bones()));
}

TEST_F(PlantTest, GrowsFromSmallToLarge) {
    for (const char* kind : {"AmazonSword", "Vallisneria", "Cabomba"}) {
        Plant& plant = Grow(kind, 25);
        const auto longest = [&] {
            float sum = 0;
            // Bones extend along x, so the sum of these scales stands for the length of the whole
            // plant.
            for (const Ref<Transform>& bone : plant.bones()) sum += bone->Scale().x;
            return sum;
        };
        const float grown = longest();
        plant.SetGrowth(0.3f);
        const float young = longest();
        EXPECT_LT(young, grown * 0.9f) << kind;
        plant.SetGrowth(0.7f);
        EXPECT_GT(longest(), young) << kind;
        plant.SetGrowth(1);
        // Full growth must restore the original size, with nothing left over from the smaller
        // stages.
        EXPECT_FLOAT_EQ(longest(), grown) << kind;
    }
}

// From far away, plants have simpler shapes. These must bend, too: stems without joints would become wide blades.
TEST_F(PlantTest, StemsStayThinFromFarAway) {
    Plant& plant = Grow("Rotala", 100);
    const SkinnedRenderer& renderer = *plant.GfxSceneObject()->Get<SkinnedRenderer>();
    // As long as both calls return the same mesh, the simpler one isn't ready. Waits for 1000 * 10
    // ms, about 10 seconds, at most.
    for (int i = 0; i < 1000 && renderer.DrawnFrom(300) == renderer.Drawn(); ++i) {
        stage_.Run(); // a loading thread simplifies the mesh
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    ASSERT_NE(renderer.DrawnFrom(300), renderer.Drawn());
    // Keeps physics from moving the bones, which are posed by hand below.
    plant.Freeze(true);
    for (const Ref<Transform>& bone : plant.bones()) { // bends all stems to one side
        const float height = bone->Position().y;
        // The tilt matches the curve: a shift of 0.005 * h * h has a slope of 0.01 * h, which is
        // 0.573 * h in degrees. At a height of 50 the bone moves by 12.5 and tilts by about 29
        // degrees.
        bone->SetPose(bone->Position() + Vector3(0, 0, height * height * 0.005f),
                      FromEuler(height * 0.573f, 0, 0) * bone->Rotation());
    }
    const auto area = [&](const Mesh& mesh) {
        std::vector<Vector3> places;
        for (size_t i = 0; i < mesh.Positions().size(); ++i) {
            const BoneWeight& weights = mesh.BoneWeights()[i];
            Vector3 place;
            for (size_t k = 0; k < 2; ++k)
                place += renderer.BoneToWorld(weights.Bones[k]).Point(mesh.Positions()[i]) * weights.Weights[k];
            places.push_back(place);
        }
        float sum = 0;
        const std::span<const int> corners = mesh.Triangles(0);
        const auto at = [&](size_t corner) { return places[static_cast<size_t>(corners[corner])]; };
        // The length of the cross product is twice the area of a triangle.
        for (size_t i = 0; i < corners.size(); i += 3) sum += Cross(at(i + 1) - at(i), at(i + 2) - at(i)).Length() / 2;
        return sum;
    };
    // Compares the bent shapes: a stem that has lost its joints spans the bend as a wide blade and
    // would have clearly more area.
    EXPECT_LT(area(*renderer.DrawnFrom(300)), area(*renderer.Drawn()) * 1.1f);
}

TEST_F(PlantTest, DoesNothingWithoutStems) {
    // Generate is never called, so there are no bones or meshes, and the calls below must cope
    // with that.
    Plant& plant = Create("Empty").Add<Plant>();
    plant.PlaceRoots(1, 0);
    plant.ResetRoots();
    plant.ResetShape();
    plant.Freeze(true);
    plant.EnableColliders(false);
    plant.SetSelected(true);
    plant.SetSick(1);
    plant.SetMoss(1);
    plant.SetGrowth(0.5f);
    EXPECT_FALSE(plant.PlacedOnTerrainOnly());
    EXPECT_EQ(plant.GfxSceneObject(), nullptr);
}

} // namespace

} // namespace QVPlantEditor
