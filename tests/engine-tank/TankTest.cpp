/*
 * Tests real tanks, rectangular and round, whose twin, manager and camera are test doubles from
 * `TankStage`. A test usually gets a loaded tank from `Show`, or one that still loads from
 * `Begin`, acts on it, runs some frames and then checks the tank together with the calls that the
 * doubles recorded. Much of it concerns lifetime and order: loads that end late, objects destroyed
 * while others refer to them, and modes that must undo what they did. Whoever destroys a tank
 * himself first sets the manager's `Current` to null where frames still follow.
 */
#include "core/callbacks/CallbackTarget.h"
#include "engine-tank/TankStage.h"
#include "engine/animals/jellyfish/JE_Solver.h"
#include "engine/contract/tank/IAquariumGlass.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredSurface.h"
#include "engine/plants/PlantGenerator.h"
#include "engine/tank/kinds/RectAquarium.h"
#include "engine/tank/kinds/RectAquariumGlass.h"
#include "engine/tank/kinds/RoundAquarium.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneWorks.h"

#include <cmath>
#include <stdexcept>

using namespace platform;
using namespace Shoalcore;
using namespace tests;

// Random points, far outside as well as inside, go through each method that corrects a position.
// The fixed seed gives the same points in each run, so the index in a failure message is enough to
// find the point again.
TEST(Tank, WhatIsInsideStaysInside) {
    for (const bool round : {false, true}) {
        TankStage stage;
        const Aquarium& tank = stage.Show(round);
        Random chance(3);
        const float radius = tank.bounds().Extents.x;
        for (int i = 0; i < 10'000; ++i) {
            const Vector3 wild(chance.Float(-80, 80), chance.Float(-60, 60), chance.Float(-80, 80));
            const Vector3 inside = tank.GetClosestInsidePosition(wild);
            // A corrected point may lie exactly on the border, where rounding decides. The tank's
            // centre is the origin, so scaling by 0.9999 moves the point slightly inwards.
            ASSERT_TRUE(tank.IsPositionInside(inside * 0.9999f)) << i;
            if (tank.IsPositionInside(wild)) {
                // A point that is inside already must come back exactly as it was, not merely
                // close to it.
                ASSERT_EQ(inside, wild);
            }
            Vector3 body = wild;
            const Vector3 half(1, 2, 1);
            tank.SetPositionInsideBorders(body, half);
            // Multiplying by an axis keeps one component of `half`. For the y axis, the points
            // tested are 2 * 0.95 = 1.9 above and below the body's centre, so the whole body must
            // fit and not just its middle.
            for (const Vector3 side : {AxisX, AxisY, AxisZ}) {
                ASSERT_TRUE(tank.IsPositionInside(body + half * side * 0.95f)) << i;
                ASSERT_TRUE(tank.IsPositionInside(body - half * side * 0.95f)) << i;
            }
            const Vector3 random = tank.GetRandomPosition(1);
            ASSERT_TRUE(tank.IsPositionInside(random)) << i;
            if (round) {
                // The argument 1 is a distance to keep from the glass: with a radius of 30, a
                // point may be 29 from the axis at most, plus a little for rounding.
                ASSERT_LE(std::hypot(random.x, random.z), radius - 1 + 1e-3f);
            }
            const Vector3 camera = tank.GetClosestOutsidePositionForCamera(wild, {});
            ASSERT_FALSE(tank.IsPositionInside(camera)) << i;
        }
    }
}

TEST(Tank, WallsHoldBodies) {
    for (const bool round : {false, true}) {
        TankStage stage;
        const Aquarium& tank = stage.Show(round);
        std::vector<RigidBody*> balls;
        for (int i = 0; i < 24; ++i) {
            RigidBody& ball = Create("Ball").Add<RigidBody>();
            ball.Owner().Add<SphereCollider>().SetRadius(1);
            // Without gravity, the balls fly in all directions and test the whole hull; otherwise
            // they would mainly meet the ground. They are fast, so a wall that is checked too
            // coarsely would let some of them through.
            ball.SetGravity(false);
            ball.SetVelocity(World::Now().Chance().OnSphere() * 150);
            balls.push_back(&ball);
        }
        stage.Run(90);
        for (const RigidBody* ball : balls) EXPECT_TRUE(tank.IsPositionInside(ball->Position())) << ball->Position().x;
    }
}

TEST(Tank, MeasuresFollowTheGlass) {
    // The larger a tank is, the thicker its glass must be: size and thickness in cm.
    for (const auto& [size, thickness] : std::vector<std::pair<Vector3, float>>{
             {{120, 50, 50}, 0.912f}, {{60, 40, 40}, 0.541f}, {{100, 50, 40}, 0.848f}, {{30, 20, 20}, 0.4f}})
        EXPECT_NEAR(RectAquarium::GetGlassWidth(size), thickness, 0.001f);
    EXPECT_FLOAT_EQ(RoundAquarium::GetGlassWidth(80), 0.8f);
    // The expected numbers fit the circumference, rounded up, with 24 as the least: 2π * 4 = 25.1
    // gives 26 and 2π * 10 = 62.8 gives 63, while a radius of 3 would give 19 and gets 24.
    for (const auto& [radius, segments] : {std::pair(3.0f, 24), {4.0f, 26}, {10.0f, 63}})
        EXPECT_EQ(RoundAquarium::MeshPrecisionByRadius(radius), segments);
    TankStage stage;
    const auto& tank = dynamic_cast<const RectAquarium&>(stage.Show());
    AutoAquaItemData item;
    item.relativeCenter = {0, 0};
    item.relativeCenterDeviation = 0.2f;
    // Relative centre 0 is the left and front wall, and the part of the range beyond the wall is
    // cut off. Along x, 0 to 0.2 of the width 60 is -30 to -18, so the centre is -24 and the
    // extent 6. Along z, 0.2 of 40 gives -20 to -12.
    const Box area = tank.GetBoundsToPlaceIn(item);
    EXPECT_EQ(area.Center, Vector3(-24, -16, -16));
    EXPECT_EQ(area.Extents, Vector3(6, 20, 4)); // as high as the whole tank
}

TEST(Tank, FishSuckOnTheGlassAtTheirHeight) {
    for (const bool round : {false, true}) {
        TankStage stage;
        const Aquarium& tank = stage.Show(round);
        BallFish& fish = BallFish::Create(6, nullptr, 1);
        // Moves the one fish to a new place and asks again, so the cases below differ in nothing
        // but the position.
        const auto place = [&](Vector3 at) {
            fish.Transform().SetPose(at, AngleAxis(180, AxisY)); // its head to the right
            return tank.GetRandomGlassSuckPosition(fish);
        };
        const auto found = place({27, 5, 0});
        // The fish has size 6 and is 3 away from the glass at x = 30. The point found may be at
        // its own height or up to 6 above it, and the normal points back into the tank. At x = 10
        // the glass is 20 away, and at y = 17 just 3 remain to the top.
        ASSERT_TRUE(found);
        EXPECT_FLOAT_EQ(found->point.x, 30);
        EXPECT_GE(found->point.y, 5);
        EXPECT_LE(found->point.y, 11);
        EXPECT_EQ(found->normal, -AxisX);
        EXPECT_FALSE(place({10, 5, 0})) << "too far away";
        EXPECT_FALSE(place({27, 17, 0})) << "too near to the surface";
    }
}

TEST(Tank, TheLastBackgroundHangsThere) {
    TankStage stage;
    auto& tank = dynamic_cast<RectAquarium&>(stage.Show());
    const auto film = [](const char* name) -> const BackgroundData& {
        return *World::Now().Content().Find<BackgroundData>(name);
    };
    const size_t mirrors = stage.Manager->Mirrors.size();
    // Looks at all renderers in the world, not just those of the panes. The expected 0 therefore
    // also needs everything else on this stage to be without a main texture.
    const auto pictures = [&] { // pictures on the pane and on its two copies for the mirrors
        int count = 0;
        for (const MeshRenderer* renderer : World::Now().FindAll<MeshRenderer>(true))
            if (const Ref<Material> look = renderer->FirstMaterial(); look && look->Has("_MainTex"))
                count += look->Get<Ref<Texture>>("_MainTex") != nullptr;
        return count;
    };
    // The first film needs its picture from the disk, the second needs none. When the picture
    // arrives within the 30 frames, the plain film already hangs there and must not be replaced by
    // it.
    tank.AddBackground(film("plantedDistance")); // a picture that must be loaded first
    tank.AddBackground(film("colorDarkBlue"));
    EXPECT_TRUE(tank.HasBackground());
    stage.Run(30);
    EXPECT_TRUE(tank.HasBackground());
    EXPECT_EQ(pictures(), 0) << "the picture came late";
    // A background takes one entry out of the manager's mirrors, and its removal must put it back.
    EXPECT_EQ(stage.Manager->Mirrors.size(), mirrors - 1);
    tank.AddBackground(film("plantedDistance"));
    // The film is taken down before its picture can arrive. A late picture must not hang it up
    // again.
    tank.RemoveBackground();
    stage.Run(30);
    EXPECT_FALSE(tank.HasBackground());
    EXPECT_EQ(stage.Manager->Mirrors.size(), mirrors);
}

// Beside a rock wall the mirrors must continue it, even if a background film is hung up behind it afterwards.
TEST(Tank, MirrorsContinueTheWall) {
    TankStage stage;
    auto& tank = dynamic_cast<RectAquarium&>(stage.Show());
    auto& panes = dynamic_cast<RectAquariumGlass&>(*tank.glass());
    const Ref<Mesh> wall = New<Mesh>();
    const auto film = [&] { tank.AddBackground(*World::Now().Content().Find<BackgroundData>("colorDarkBlue")); };
    const auto copies = [&] {
        int count = 0;
        for (const MeshRenderer* renderer : World::Now().FindAll<MeshRenderer>(true))
            count += renderer->Owner().Name().starts_with("BgMirr") && renderer->Mesh() == wall;
        return count;
    };
    film();
    panes.SetMirrorHelperMeshAndMaterial(wall, New<Material>(Shader::Find("Lit")));
    EXPECT_EQ(copies(), 2);
    // This second film comes after the wall was set, and is the case that could overwrite the
    // mirrors. Null for mesh and material then ends the wall's hold on them.
    film();
    EXPECT_EQ(copies(), 2);
    panes.SetMirrorHelperMeshAndMaterial(nullptr, nullptr);
    EXPECT_EQ(copies(), 0);
}

namespace {

// Each letter is an item that the tank waits for: n loads at once, l later, d is dropped later without a report.
struct LoadCase {
    const char* things;
    // The share that is done when a single item is still waiting. For "llll" it is 3 of 4; for
    // "ldl" it is 2 of 3, since a dropped item counts as done. In "nd" it is 0: what has loaded at
    // once doesn't count as progress. The first two cases have nothing waiting, so their value
    // isn't read.
    float progressWithOneLeft;
};

} // namespace

class TankLoading : public testing::TestWithParam<LoadCase> {};

TEST_P(TankLoading, EndsOnce) {
    const std::string_view things = GetParam().things;
    TankStage stage;
    std::vector<std::pair<char, LoadTicket>> waiting;
    // The tank calls this during its creation, inside `Begin`. The tickets for l and d go into
    // `waiting` and so stay open until the loop below gives them up one by one.
    stage.Twin.MakeDecorations = [&](PendingLoads& loads) {
        for (const char thing : things)
            if (thing == 'n')
                loads.Begin().Done();
            else
                waiting.emplace_back(thing, loads.Begin());
    };
    const Aquarium& tank = stage.Begin();
    // Even a tank with nothing to wait for must report in a later frame. `Begin` sets the
    // manager's current tank after the creation has returned, so an earlier report would find the
    // manager without it.
    EXPECT_EQ(stage.Twin.Count("LoadingDidFinish"), 0) << "inside the tank's creation";
    while (!waiting.empty()) {
        stage.Run();
        EXPECT_FALSE(tank.FinishedLoading());
        if (waiting.size() == 1) {
            EXPECT_FLOAT_EQ(tank.LoadProgress(), GetParam().progressWithOneLeft);
        }
        // `pop_back` destroys the ticket in both cases. For d this is the only sign that the item
        // is over, and loading must go on as if it were done; for l it follows `Done` and must not
        // count twice.
        if (waiting.back().first == 'l') waiting.back().second.Done();
        waiting.pop_back();
    }
    stage.Run();
    EXPECT_TRUE(tank.FinishedLoading());
    // A ticket that begins after the end of loading must neither make the tank unfinished again
    // nor cause a second report.
    const_cast<Aquarium&>(tank).Loads().Begin().Done(); // an animal that is added later
    stage.Run();
    EXPECT_TRUE(tank.FinishedLoading());
    EXPECT_EQ(stage.Twin.Count("LoadingDidFinish"), 1);
    EXPECT_TRUE(stage.Manager->Called("HandleFadingData"));
}

// The names are built from the index because GoogleTest wants them unique and made of plain
// letters, digits or underscores, which the empty string isn't.
INSTANTIATE_TEST_SUITE_P(All, TankLoading,
                         testing::Values(LoadCase{"", 0}, LoadCase{"n", 0}, LoadCase{"l", 0}, LoadCase{"llll", 0.75f},
                                         LoadCase{"nd", 0}, LoadCase{"ldl", 2 / 3.0f}),
                         [](const auto& info) { return "Case" + std::to_string(info.index); });

TEST(Tank, MayEndWhileItLoads) {
    TankStage stage;
    std::vector<LoadTicket> waiting;
    stage.Twin.MakeDecorations = [&](PendingLoads& loads) { waiting.push_back(loads.Begin()); };
    stage.Twin.CreatureCount = 1;
    // This routine has no end of its own, so the tank's destruction must stop it. The ticket is
    // moved out first and thus outlives the tank. The captures live in the lambda and not in the
    // coroutine, so the twin must keep the lambda while the routine uses them.
    stage.Twin.MakeCreatures = [&](std::vector<LoadTicket> tickets) -> Routine {
        waiting.push_back(std::move(tickets.front()));
        for (;;) co_await NextFrame();
    };
    Aquarium& tank = stage.Begin();
    stage.Run(2);
    stage.Manager->Current = nullptr;
    DestroyNow(&tank.sceneObject());
    // The tickets are given up after the tank is gone. Their destruction must not reach into the
    // dead tank, nor report that it has loaded.
    waiting.clear();
    stage.Run(2);
    EXPECT_EQ(stage.Twin.Aquarium, nullptr);
    EXPECT_EQ(stage.Twin.Count("LoadingDidFinish"), 0);
}

// A stranger's tank can have carpets that take many seconds. They must neither halt the game nor be seen growing.
TEST(Tank, LoadsUntilItsCarpetsHaveGrown) {
    for (const bool leaves : {false, true}) {
        TankStage stage;
        Aquarium& tank = stage.Begin();
        // The stone is added after `Begin`, and its growth alone keeps the tank loading. It takes
        // a step per frame: after two of three frames one step is left, and the tank must still
        // count as unfinished.
        BlockDecoration& stone = BlockDecoration::Create(4, {}, &tank);
        stone.FramesToGrow = 3;
        stage.Run(2);
        EXPECT_EQ(stone.FramesToGrow, 1);
        EXPECT_FALSE(tank.FinishedLoading());
        EXPECT_EQ(stage.Twin.Count("LoadingDidFinish"), 0);
        // In this case the tank is destroyed with one step still to grow. The frames that follow
        // must bring no report.
        if (leaves) {
            stage.Manager->Current = nullptr;
            DestroyNow(&tank.sceneObject());
        }
        stage.Run(3);
        EXPECT_EQ(stage.Twin.Count("LoadingDidFinish"), leaves ? 0 : 1);
        if (!leaves) {
            EXPECT_TRUE(tank.FinishedLoading());
        }
    }
}

// Used where the twin is destroyed while the stone that was given it may still exist.
struct EndingTwin : RecordedDecoration, kt7::CallbackTarget {};

TEST(Tank, AnAnemoneKeepsItsTentacles) {
    TankStage stage({.ItemMaker = false}, [](SceneObject& root) { root.Add<DecorationLibrary>(); });
    Aquarium& tank = stage.Show();
    PendingLoads loads;
    IDecoration& anemone = *Single<IItemMaker>()->CreateDecoration({.identifier = "AnemoneFoot",
                                                                    .size = 6,
                                                                    .position = Vector3(0, 2, 0),
                                                                    .rotation = Quaternion(),
                                                                    .aquarium = &tank},
                                                                   loads.Begin());
    for (int i = 0; i < 300 && loads.Count() > 0; ++i) stage.Run();
    // An anemone's tentacles are part of it: they sink, move and grow with it, whatever the player does.
    const auto tentacles = [&] {
        EXPECT_EQ(tank.scatteredSurfaces().size(), 1u);
        return anemone.sceneObject().GetInChildren<ScatteredSurface>();
    };
    ASSERT_TRUE(tentacles());
    anemone.LetSink();
    const float top = anemone.Position().y, before = tentacles()->Transform().Position().y;
    stage.Run(20);
    EXPECT_LT(anemone.Position().y, top - 0.1f);
    // Compares the way both have sunk rather than their heights, since the tentacles sit at some
    // distance from the anemone's own position.
    EXPECT_NEAR(tentacles()->Transform().Position().y - before, anemone.Position().y - top, 0.01f);
    // Waits until the body has come to rest and is kinematic. The modes are tested after that, so
    // that the fall can't disturb the positions compared below.
    for (int i = 0; i < 600 && !anemone.myRigidBody()->Kinematic(); ++i) stage.Run();
    ASSERT_TRUE(tentacles());

    using enum AquariumMode;
    // EditDecoration comes twice, so it is entered once from the state after the fall and once
    // from EditGravel. A carpet that is lost on leaving a mode shows up at the next step.
    for (const AquariumMode mode : {EditDecoration, EditGravel, EditDecoration, Playing}) {
        tank.SetMode(mode);
        ASSERT_TRUE(tentacles()) << EnumName(mode);
    }
    tank.SetMode(EditDecoration);
    const Vector3 at = tentacles()->Transform().Position();
    anemone.SetPosition(anemone.Position() + Vector3(3, 0, 0));
    EXPECT_NEAR(tentacles()->Transform().Position().x, at.x + 3, 0.01f);
    anemone.Resize(anemone.size() + 2);
    EXPECT_TRUE(tentacles());
    tank.RemoveDecoration(anemone);
    stage.Run();
    EXPECT_TRUE(tank.scatteredSurfaces().empty());
}

// When the fish are hidden, the camera must stop following one of them. Otherwise it would keep moving while the player
// decorates.
TEST(Tank, NobodyFollowsAFishThatIsHidden) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    BallFish& fish = BallFish::Create(4, &tank);
    tank.AddCreature(fish);
    using enum AquariumMode;
    for (const auto& [mode, follows] : {std::pair(Photo, true), {EditDecoration, false}, {EditScatteredKT7, false}}) {
        // Goes back to Playing before each case, so that the target is set while fish are shown
        // and the next call is a real change of mode. Photo keeps the target, because the fish
        // remain visible there.
        tank.SetMode(Playing);
        stage.Manager->Camera->Target = &fish.myTransform();
        tank.SetMode(mode);
        EXPECT_EQ(stage.Manager->Camera->Target != nullptr, follows) << static_cast<int>(mode);
    }
}

// The brush must paint the nearest surface under the finger: behind most of the sand, there is also a rock wall.
TEST(Tank, TheBrushPaintsWhatTheFingerMeetsFirst) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    Camera& camera = stage.Manager->Camera->Owner().Add<Camera>();
    camera.Transform().SetPose({0, 30, -60}, LookRotation({0, -1, 1.5f}));
    FlatWall& wall = FlatWall::Create(tank);
    const ScatteredData moss;
    ScatteredData lawn;
    lawn.justGravel = true;
    // Pretends that the pointer meets the wall at a chosen distance along the finger's ray. From a
    // height of 30, this ray falls 0.555 per unit, so it reaches the tank's bottom at -20 after
    // about 90. A wall at 200 is thus behind the sand and one at 10 before it.
    const auto hostOf = [&](const ScatteredData& kind, float wallAway) {
        const Vector2 middle = Vector2(platform::Device::Size()) / 2;
        const Ray finger = camera.ScreenRay(middle);
        stage.Manager->UnderPointer = PickedItem{&wall, finger.Origin + finger.Direction * wallAway};
        tank.Carpets().Brush().kind = &kind;
        Ray ray;
        Vector3 hit;
        return tank.Carpets().HostAt(middle, ray, hit);
    };
    IScatteredHost* const sand = tank.gravel();
    EXPECT_EQ(hostOf(moss, 200), sand);
    EXPECT_EQ(hostOf(moss, 10), &wall);
    // `justGravel` outranks the distance: the wall is nearer here, but the lawn must pass it over.
    EXPECT_EQ(hostOf(lawn, 10), sand) << "it grows nowhere else";
}

// No decoration may stay selected after painting, even if the finger was over one at the end.
TEST(Tank, NothingStaysSelectedAfterPainting) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    stage.Manager->Camera->Owner().Add<Camera>();
    BlockDecoration& stone = BlockDecoration::Create(6, {}, &tank);
    tank.AddDecoration(stone);
    const ScatteredData moss;
    tank.Carpets().Brush().kind = &moss;
    for (const AquariumMode painting : {AquariumMode::EditScattered, AquariumMode::EditScatteredKT7}) {
        tank.SetMode(painting);
        stage.Manager->UnderPointer = PickedItem{&stone, {}};
        tank.SetItemForScatteredAtScreenPosition({});
        // Painting itself selects the stone under the finger. This must hold first, or the check
        // after the change of mode would prove nothing.
        ASSERT_EQ(tank.selectedDecoration(), &stone);
        tank.SetMode(AquariumMode::EditDecoration);
        EXPECT_EQ(tank.selectedDecoration(), nullptr);
    }
}

// The material of a plant's leaves differs from those of other decorations, but must turn red as well.
TEST(Tank, APlantOnWhichNothingGrowsTurnsRed) {
    TankStage stage({.ItemMaker = false}, [](SceneObject& root) {
        root.Add<DecorationLibrary>();
        root.Add<QVPlantEditor::PlantGenerator>().baseMaterial =
            World::Now().Content().Load<Material>("materials/plants");
    });
    Aquarium& tank = stage.Show();
    const Camera& camera = stage.Manager->Camera->Owner().Add<Camera>();
    PendingLoads loads;
    IDecoration& plant = *Single<IItemMaker>()->CreateDecoration(
        {.identifier = "Anubias", .size = 10, .position = Vector3(), .rotation = Quaternion(), .aquarium = &tank},
        loads.Begin());
    for (int i = 0; i < 300 && loads.Count() > 0; ++i) stage.Run();
    const Renderer* const leaves = plant.sceneObject().GetAllInChildren<Renderer>().at(0);
    const ScatteredData moss;
    tank.Carpets().Brush().kind = &moss;
    // The hit is placed at the start of the camera's ray, so the thing is nearer than the sand and
    // the brush has to choose it. With null, the brush finds no decoration and must take the
    // colour back.
    const auto pointAt = [&](IDecoration* thing) {
        const Vector2 middle = Vector2(platform::Device::Size()) / 2;
        stage.Manager->UnderPointer = PickedItem{thing, camera.ScreenRay(middle).Origin};
        tank.SetItemForScatteredAtScreenPosition(middle);
    };
    pointAt(&plant);
    // The material is fetched again at each check instead of being kept, as marking the plant may
    // exchange it for another one. The extra pass and the red colour must come together, and the
    // pass must go when the finger leaves.
    EXPECT_TRUE(leaves->FirstMaterial()->HasPass("Always"));
    EXPECT_EQ(leaves->FirstMaterial()->Get<Color>("_SelectColor"), Color(1, 0, 0));
    pointAt(nullptr);
    EXPECT_FALSE(leaves->FirstMaterial()->HasPass("Always"));
}

// Tank, decoration, carpet and twin may be destroyed in any order: none may use another after that is destroyed.
TEST(Tank, MossAndTwinsEndWithTheirStone) {
    TankStage stage({.ItemMaker = false}, [](SceneObject& root) { root.Add<DecorationLibrary>(); });
    Aquarium& tank = stage.Show();
    PendingLoads loads;
    IDecoration& stone = *Single<IItemMaker>()->CreateDecoration({.identifier = "Stones2PackA",
                                                                  .size = 10,
                                                                  .position = Vector3(0, 2, 0),
                                                                  .rotation = Quaternion(),
                                                                  .aquarium = &tank},
                                                                 loads.Begin());
    for (int i = 0; i < 300 && loads.Count() > 0; ++i) stage.Run();
    const ScatteredData& moss = *World::Now().Content().Find<ScatteredData>("JavaMoss");
    // The ray starts above the stone and points straight down, so the moss meets its top. The
    // surface exists as a carpet in the tank's list once it has been refreshed.
    stone.AddScatteredSpheres({{0, 15, 0}, -AxisY}, 3, moss.maxDensity, moss, moss.minSize);
    stone.RefreshScatteredSurfaces();
    ASSERT_EQ(tank.scatteredSurfaces().size(), 1u);
    auto twin = std::make_unique<EndingTwin>();
    stone.SetGfxDecoration(twin.get());
    tank.RemoveDecoration(stone);
    // The stone is still used after its removal, so it must live on until the next frame. It gets
    // its twin a second time, and then the twin ends first: when the stone goes in the next frame,
    // it must not call the twin any more.
    stone.SetGfxDecoration(twin.get());
    twin.reset();
    stage.Run();
    EXPECT_TRUE(tank.scatteredSurfaces().empty());
    EXPECT_EQ(tank.collisionChecker().Count(), 0u);
    // Passes the flow on after stone and moss have gone. A list in the tank that still held one of
    // them would be noticed here.
    tank.SetRelativeFlow(0.7f);

    Destroy(&tank.gravel()->sceneObject()); // as gravel does that can't be loaded
    // The tank must let go of its gravel at once, before a frame has run, and then bear two frames
    // without any.
    EXPECT_FALSE(tank.gravel());
    stage.Run(2);
}

TEST(Tank, ManyTanksLeaveNothingBehind) {
    TankStage stage;
    size_t objects = 0, assets = 0;
    for (int i = 0; i < 20; ++i) {
        Aquarium& tank = stage.Show(i % 2 == 1);
        tank.RefreshExteriorGfx(true, -60);
        stage.Run(2);
        stage.Manager->Current = nullptr;
        DestroyNow(&tank.sceneObject());
        stage.Run(2);
        const size_t left = World::Now().FindAll<platform::Transform>(true).size(),
                     made = SceneWorks::Now().AdoptedCount();
        // Tank 0 is rectangular and tank 1 round, so the counts after tank 1 include what either
        // kind loads once and keeps. From tank 2 on, the counts must match exactly: a single
        // object left over per tank fails at i = 2.
        if (i == 1) objects = left, assets = made; // assets that both kinds of tanks share are loaded now
        if (i <= 1) continue;
        ASSERT_EQ(left, objects) << i;
        ASSERT_EQ(made, assets) << i;
    }
}

TEST(Tank, AThumbnailChangesNothingEvenWhenItFails) {
    for (const bool round : {false, true})
        for (const AquariumMode mode : {AquariumMode::Playing, AquariumMode::EditGravel, AquariumMode::EditCreatures})
            for (const bool fails : {false, true}) {
                TankStage stage;
                Aquarium& tank = stage.Show(round);
                BallFish& fish = BallFish::Create(4, nullptr, 1);
                tank.AddCreature(fish);
                tank.SetMode(mode);
                tank.SetSelectedCreature(&fish);
                // Sets lens, position, night and pause to values of their own before the picture,
                // so that a setting which falls back to a default can't pass for a restored one.
                StageCamera& view = *stage.Manager->Camera;
                Camera& lens = view.Owner().Add<Camera>();
                lens.SetNear(3), lens.SetFar(700), lens.SetFieldOfView(41);
                view.Position = {.distance = 90, .angle = 170, .upDownAngle = 12, .lookAtPoint = {1, 2, 3}};
                stage.Manager->SetNightMode(true);
                stage.Manager->SetPauseSimulation(true);
                const Vector3 place = fish.Transform().Position();
                // Whether the fish is active depends on the mode, so the state is noted here
                // rather than assumed.
                const bool seen = fish.Owner().Active();

                // Starts as true, so the later check also fails if the picture was never taken.
                bool wasNight = true;
                // Acts as a camera that changes everything for its picture and tidies up nothing
                // itself. With `fails`, it throws after these changes, so the tank must restore
                // them on the way out of an exception too.
                view.OnThumbnail = [&](IAquarium&) -> Ref<Texture2D> {
                    wasNight = stage.Manager->NightMode();
                    lens.SetFar(5), lens.SetFieldOfView(10);
                    view.Position = {};
                    view.Transform().SetPosition({9, 9, 9});
                    if (fails) throw std::runtime_error("no memory");
                    return New<Texture2D>(4, 4);
                };
                // The failure has to reach the caller and must not be swallowed. Nothing is stored
                // in that case, while all the checks below hold for success and failure alike.
                if (fails) {
                    EXPECT_THROW(static_cast<void>(tank.CreateAndPersistThumbnail(true)), std::runtime_error);
                } else {
                    EXPECT_TRUE(tank.CreateAndPersistThumbnail(true));
                }
                EXPECT_EQ(stage.Twin.Count("PersistThumbnail"), fails ? 0 : 1);
                EXPECT_FALSE(wasNight);
                EXPECT_EQ(tank.Mode(), mode);
                EXPECT_EQ(tank.selectedCreature(), &fish);
                EXPECT_EQ(fish.Transform().Position(), place);
                EXPECT_EQ(fish.Owner().Active(), seen);
                EXPECT_TRUE(stage.Manager->NightMode());
                EXPECT_TRUE(stage.Manager->PauseSimulation());
                EXPECT_EQ(view.Position.distance, 90);
                // The test never moved the camera's transform before the picture, so the origin is
                // the place it must return to.
                EXPECT_EQ(view.Transform().Position(), Vector3());
                EXPECT_EQ(lens.Near(), 3);
                EXPECT_EQ(lens.Far(), 700);
                EXPECT_EQ(lens.FieldOfView(), 41);
            }
}

// The picture is also taken when the player changes to another app while he holds a stone in mid-water.
TEST(Tank, AThumbnailLeavesTheHeldStoneInThePlayersHand) {
    TankStage stage({.ItemMaker = false}, [](SceneObject& root) { root.Add<DecorationLibrary>(); });
    Aquarium& tank = stage.Show();
    stage.Manager->Camera->Owner().Add<Camera>();
    tank.SetMode(AquariumMode::EditDecoration);
    PendingLoads loads;
    IDecoration& stone = *Single<IItemMaker>()->CreateDecoration({.identifier = "Stones2PackA",
                                                                  .size = 6,
                                                                  .position = Vector3(3, 5, 2),
                                                                  .rotation = FromEuler(40, 30, 20),
                                                                  .aquarium = &tank},
                                                                 loads.Begin());
    for (int i = 0; i < 300 && loads.Count() > 0; ++i) stage.Run();
    tank.SetSelectedDecoration(&stone);
    // A selected stone is held and must not sink: after nine frames it is still exactly where it
    // was made.
    stage.Run(9);
    const Vector3 place = stone.Position();
    const Quaternion turn = stone.Rotation();
    ASSERT_EQ(place, Vector3(3, 5, 2));
    // The picture must show the stone lower than 5 - 5 = 0. The start value 0 isn't lower, so the
    // check also fails if the callback is never called.
    float shownAt = 0;
    stage.Manager->Camera->OnThumbnail = [&](IAquarium&) {
        shownAt = stone.Position().y;
        return New<Texture2D>(4, 4);
    };
    EXPECT_TRUE(tank.CreateAndPersistThumbnail(true));
    EXPECT_LT(shownAt, place.y - 5); // the picture shows it on the ground
    stage.Run(9);
    EXPECT_EQ(tank.selectedDecoration(), &stone);
    EXPECT_EQ(stone.Position(), place);
    EXPECT_EQ(stone.Rotation(), turn);
    // Letting go proves that the stone came back as a movable body and not just as a picture of
    // its old place: it must now sink by itself.
    tank.SetSelectedDecoration(nullptr);
    stage.Run(200);
    EXPECT_LT(stone.Position().y, place.y - 5);
}

// Whoever leaves "Decorate" and the tank at once would find a picture without the lawn in his lists.
TEST(Tank, NoThumbnailIsStoredWhileCarpetsGrow) {
    TankStage stage;
    Aquarium& tank = stage.Show();
    BlockDecoration& stone = BlockDecoration::Create(4);
    tank.AddDecoration(stone);
    stage.Manager->Camera->Owner().Add<Camera>();
    stage.Manager->Camera->OnThumbnail = [](IAquarium&) { return New<Texture2D>(4, 4); };
    tank.SetMode(AquariumMode::EditDecoration);
    // Growth is set while the tank is in EditDecoration and still runs when the mode is left. The
    // thumbnail is refused with false, without waiting, so the caller has to ask again; after nine
    // frames the stone has grown and the same call succeeds.
    stone.FramesToGrow = 9;
    tank.SetMode(AquariumMode::Playing);
    EXPECT_FALSE(tank.CreateAndPersistThumbnail(true));
    EXPECT_EQ(stage.Twin.Count("PersistThumbnail"), 0);
    stage.Run(9);
    EXPECT_TRUE(tank.CreateAndPersistThumbnail(true));
}

TEST(Tank, JellyfishSwimAlsoIfTheLastTankWasPaused) {
    JellyEngine::JE_Solver* solver = nullptr;
    // There is one solver on the stage, and it outlives the tanks. The pause of the first tank
    // would stay in it, so the creation of the next one has to lift it.
    TankStage stage({}, [&](SceneObject& root) { solver = &root.Add<JellyEngine::JE_Solver>(); });
    Aquarium& sold = stage.Begin(true);
    sold.Pause(true);
    EXPECT_TRUE(solver->Paused());
    DestroyNow(&sold.Owner());
    stage.Begin(true);
    EXPECT_FALSE(solver->Paused());
}

TEST(Timelapse, RemovesWhatHasOutgrownItsBody) {
    struct Case {
        // A body may differ a little from the size in the game, in both directions. For a plant
        // built with 10, 10.4 is accepted, while 10.6 and 9.4 are not; for a fish built with 5,
        // 5.4 is accepted and 5.5 is not.
        float plant, fish; // sizes in the game; the bodies were built with 10 and 5
        bool plantStays, fishStays;
    };
    for (const Case& one : {Case{10.4f, 5.4f, true, true}, {10.6f, 5.4f, false, true}, {9.4f, 5.5f, false, false}}) {
        // Declared before the stage, so they are destroyed after it: plant and fish refer to these
        // twins until the world ends.
        RecordedDecoration leaf;
        RecordedCreature life;
        TankStage stage;
        Aquarium& tank = stage.Show();
        BlockDecoration &plant = BlockDecoration::Create(10), &stone = BlockDecoration::Create(10);
        // Only `plant` gets this class and a twin. `stone` has the same size but must stay in each
        // case, which is why one decoration is left when the plant goes.
        plant.Classes = DecoClass::Plant;
        plant.SetGfxDecoration(&leaf);
        leaf.Size = one.plant, life.Size = one.fish;
        BallFish& fish = BallFish::Create(5, nullptr, 1);
        tank.AddDecoration(plant), tank.AddDecoration(stone);
        tank.AddCreature(fish);
        fish.SetGfxCreature(&life);
        int finished = 0;
        tank.Timelapse(stage.Twin, kt7::Fn([&] { ++finished; }));
        RecordedAquarium other;
        // Asks for another twin before the first timelapse has had a frame. The first one must
        // still finish, and exactly once.
        tank.Timelapse(other, {});
        stage.Run(2);
        EXPECT_EQ(finished, 1);
        EXPECT_TRUE(tank.TimelapseFinishedLoading());
        EXPECT_EQ(tank.decorations().size(), one.plantStays ? 2u : 1u) << one.plant;
        EXPECT_EQ(tank.creatures().size(), one.fishStays ? 1u : 0u) << one.fish;
        // A plant that is removed must save its state once beforehand; one that stays has no need
        // to. The call that lets plants grow must come in both cases, with 0 when no plant is
        // left.
        EXPECT_EQ(leaf.Count("SaveInternalState"), one.plantStays ? 0 : 1);
        EXPECT_EQ(stage.Twin.Count(one.plantStays ? "GrowPlantsDiscrete 1" : "GrowPlantsDiscrete 0"), 1);
    }
}
