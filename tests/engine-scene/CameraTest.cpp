/*
 * Checks the orbit camera, the diver, the editing handle and the picker by running them in a small
 * staged scene instead of alone. A test sets up a tank or a sea, gives input through the manager's
 * objects or the staged pointer, lets frames pass with `Run`, and then reads poses, projected
 * points or recorded calls. Frames matter: much of what is checked happens in them, so a result
 * read too early would still be the old one. Many camera checks project world points to the
 * viewport, where the picture reaches from 0 to 1 in x and y, and a positive z lies before the
 * camera. The diver's and the handle's tests share fixtures, which build the same starting state
 * anew for each test.
 */
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/items/IScatteredSurface.h"
#include "engine/items/decorations/ProceduralDecoration.h"
#include "engine/scene/FoodParticle.h"
#include "engine/scene/editing/Handle.h"
#include "engine/scene/effects/CameraPicture.h"
#include "platform/content/Content.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/host/Host.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "support/engine/BallFish.h"
#include "support/engine/SceneStage.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <stdexcept>
#include <thread>
#include <tuple>

namespace Shoalcore {
namespace {

using namespace platform;
using Modes = AquariumCamera::CameraMode;

TEST(AquariumCamera, ShowsTheWholeFrontOnEveryScreen) {
    tests::SceneStage stage;
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    for (const float aspect : {0.5f, 1.0f, 1.78f, 2.3f}) {
        // The aspect is set before the camera is placed, since the distance that shows the whole
        // face depends on it: a narrow screen needs a camera farther away.
        camera.myCamera()->SetAspect(aspect);
        for (const CameraPositions side : {CameraPositions::Front, CameraPositions::Left, CameraPositions::Behind}) {
            camera.SetToAutoPosition(side, true);
            const Box face = stage.Shown().GetDimensionForAutoView(side);
            for (int corner = 0; corner < 8; ++corner) {
                // The three bits of `corner` choose the signs of x, y and z. Corner 5, binary 101,
                // gives (1, -1, 1), so the eight numbers reach all eight corners of the box.
                const Vector3 away{corner & 1 ? 1.0f : -1.0f, corner & 2 ? 1.0f : -1.0f, corner & 4 ? 1.0f : -1.0f};
                const Vector3 seen = camera.myCamera()->WorldToViewport(face.Center + face.Extents * away);
                // Needed beside the checks of x and y, because a point behind the camera can also
                // be projected to coordinates within the picture.
                EXPECT_GT(seen.z, 0);
                // The tolerance accepts -0.005 to 1.005. A corner may thus lie exactly on the edge
                // of the picture, with a little room for rounding.
                EXPECT_NEAR(seen.x, 0.5f, 0.505f) << aspect;
                EXPECT_NEAR(seen.y, 0.5f, 0.505f) << aspect;
            }
        }
    }
}

TEST(AquariumCamera, ShowsAWholeRoundTank) {
    // Declared before the stage, so it is destroyed after it. The stage's manager gets its address
    // and must not be left with a dangling one.
    tests::RecordedAquarium round;
    round.Bounds = {{}, {20, 20, 20}};
    tests::SceneStage stage;
    stage.Manager().Scenes().SetAquariumOrHabitat(static_cast<IConnectorAquarium*>(&round));
    stage.Run(3);
    // Set only after the new tank has been shown for three frames, because `Shown()` must already
    // return that tank and not the one the stage began with.
    stage.Shown().TankKind = AquariumKind::Round;
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    const Box water = stage.Shown().bounds();
    const float radius = water.Extents.x;
    for (const float aspect : {0.5f, 1.0f, 2.3f}) {
        camera.myCamera()->SetAspect(aspect);
        camera.InitNostalgicMode();
        camera.SetCameraMode(Modes::Aquarium3DRound);
        // These are the outermost points at the right, at the left and towards the viewer, who
        // looks from negative z. Adding only a height to them is enough because this tank is
        // centred on the vertical axis through the origin.
        for (const Vector3 rim : {Vector3(radius, 0, 0), Vector3(-radius, 0, 0), Vector3(0, 0, -radius)})
            for (const float height : {water.Min().y, water.Max().y}) {
                const Vector3 seen = camera.myCamera()->WorldToViewport(rim + Vector3(0, height, 0));
                EXPECT_GT(seen.z, 0);
                EXPECT_NEAR(seen.x, 0.5f, 0.505f) << aspect;
                EXPECT_NEAR(seen.y, 0.5f, 0.505f) << aspect;
            }
    }
}

TEST(AquariumCamera, AThumbnailLeavesEverythingAsItWas) {
    tests::SceneStage stage;
    AquariumManager& manager = stage.Manager();
    AquariumCamera& camera = manager.OrbitCamera();
    Camera& eye = *camera.myCamera();
    // The options are changed from outside before the state is noted. A thumbnail that switched
    // one of them for its own picture and forgot to restore it would then show up in the
    // comparison.
    manager.Options().Change({.AOEnabled = true, .BloomEnabled = true, .ScaleDownMode = true});
    for (const Modes mode : {Modes::Aquarium3D, Modes::Aquarium2D}) {
        camera.SetCameraMode(mode);
        // An angle and an offset away from the starting view are needed here. From the untouched
        // view, a camera that was merely reset after the thumbnail would pass as well.
        camera.ChangeAngle(30);
        camera.ScreenPosMoved({20, 10});
        stage.Run(60);
        // `std::tuple` deduces plain value types here, so `before` keeps copies and doesn't follow
        // the camera when it changes. The position is left out, as it is compared with a tolerance
        // instead of exactly.
        const auto state = [&] {
            return std::tuple(camera.cameraMode(), eye.FieldOfView(), eye.Clear(), eye.Background(), eye.Target(),
                              eye.CullingMask(), manager.Options().Values(),
                              camera.Owner().Get<CameraPicture>()->Settings());
        };
        const auto before = state();
        const Vector3 place = camera.Transform().Position();
        EXPECT_TRUE(camera.RenderThumbnail(stage.Shown()));
        EXPECT_TRUE(state() == before);
        EXPECT_LT(Distance(camera.Transform().Position(), place), 0.01f) << "at once";
        // A further frame lets the camera's own update run. If the thumbnail had changed only what
        // the camera is heading for, the position would be right at once but wrong after this.
        stage.Run();
        EXPECT_LT(Distance(camera.Transform().Position(), place), 0.01f) << "and later";
    }
}

// Notes with how many pixels its camera draws, before the picture is enlarged.
struct DrawnWidth : Component, CameraListener {
    int Pixels = 0;
    // Each picture overwrites the number, so `Pixels` tells of the last one only.
    void OnAfterRender(Camera& camera) override { Pixels = camera.PixelWidth(); }
};

// Screens of phones have finer pixels than one sees, so fewer are drawn there. But photos may be seen elsewhere.
TEST(AquariumCamera, PhotosAreAsSharpOnPhonesAsElsewhere) {
    tests::SceneStage stage;
    Host phone;
    phone.SetScreen(ScreenInfo{.Size = {2400, 1080}, .SafeArea = {}, .Dpi = 400});
    stage.Manager().Options().Change({.BloomEnabled = true});
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    Camera& eye = *camera.myCamera();
    // The listener sits on the camera's own object and is kept by reference, so `drawn.Pixels`
    // below is read anew after each picture.
    const DrawnWidth& drawn = eye.Owner().Add<DrawnWidth>();
    eye.Render();
    EXPECT_LT(drawn.Pixels, eye.PixelWidth());
    const Ref<RenderTexture> photo = camera.GetSceenshot(eye, false);
    EXPECT_EQ(photo->Width(), eye.PixelWidth());
    // Taking the photo must have drawn a new picture at full width. Had it only enlarged the usual
    // one, `Pixels` would still hold the smaller number from the check above.
    EXPECT_EQ(drawn.Pixels, photo->Width());
}

TEST(AquariumCamera, StaysBeforeTheGlassFromTheSide) {
    tests::SceneStage stage;
    stage.Manager().Picker().SetMouseSensitivity(1);
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    const Box water = stage.Shown().bounds();
    for (const float aspect : {0.6f, 2.0f}) {
        camera.myCamera()->SetAspect(aspect);
        camera.InitNostalgicMode();
        camera.SetCameraMode(Modes::Aquarium2D);
        for (const float zoom : {-1.0f, 1.0f})
            for (const Vector2 way : {Vector2(900, 900), Vector2(-900, -900)}) {
                // Forty steps of 0.05 add up to a zoom change of 2 in one direction, while the
                // view is pushed into a corner all the time. The limits must hold against both
                // together.
                for (int i = 0; i < 40; ++i) {
                    camera.ChangeDistance(zoom * 0.05f);
                    camera.ScreenPosMoved(way);
                    stage.Run();
                }
                const Vector3 eye = camera.Transform().Position();
                // The front glass is at the smallest z and the camera is on the negative side of
                // it, so it must keep 10 units of distance; 0.1 is left for rounding.
                EXPECT_LE(eye.z, water.Min().z - 9.9f);
                // The z of the camera is replaced by 0, because the camera itself is outside the
                // water. Only its x and y have to stay within the tank.
                EXPECT_TRUE(water.Contains({eye.x, eye.y, 0})) << eye.x << " " << eye.y;
            }
    }
}

// The camera must begin nearer to young fish, which would hardly be seen from afar. What it shows must not be hidden by
// the controls at the edges of a tablet's or a phone's screen.
TEST(AquariumCamera, BeginsNearerToLittleOnesAndStaysWhileTheyGrow) {
    tests::SceneStage stage;
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    const Box water = stage.Shown().bounds();
    const auto away = [&] { return water.Min().z - camera.Transform().Position().z; };
    const auto begin = [&] {
        camera.SetToAutoPosition(CameraPositions::Front, true);
        stage.Run(2);
    };
    for (const float aspect : {4.0f / 3, 19.0f / 9}) {
        camera.myCamera()->SetAspect(aspect);
        camera.InitNostalgicMode();
        camera.SetCameraMode(Modes::Aquarium2D);
        begin();
        // The distance for a tank without the fish. It is the measure for all checks below, so it
        // must be taken before the fish is created.
        const float whole = away();
        ICreature& fish = tests::BallFish::Create(4, &stage.Shown());
        for (const float grown : {0.5f, 1.0f}) {
            fish.SetScale(grown);
            begin();
            EXPECT_LT(away(), 0.7f * whole) << aspect;
            const Box seen = camera.WaterInSight();
            // Two opposite corners of the box, and the upper left one nearest to the viewer. A
            // near corner is drawn farther from the middle than the one behind it, so it is the
            // first to slip under the controls.
            for (const Vector3 corner : {seen.Min(), seen.Max(), Vector3(seen.Min().x, seen.Max().y, seen.Min().z)}) {
                const Vector3 at = camera.myCamera()->WorldToViewport(corner);
                // This leaves 0.09 to 0.91 of the width and, in the next line, 0.27 to 0.81 of the
                // height. The range is not symmetric in y: more is kept free at the bottom than at
                // the top.
                EXPECT_NEAR(at.x, 0.5f, 0.41f) << aspect;
                EXPECT_NEAR(at.y, 0.54f, 0.27f) << aspect;
            }
        }
        camera.InitNostalgicMode(); // as when the player comes back later
        begin();
        // The fish is still in the tank and has its full size, yet the camera begins as far away
        // as it did without it.
        EXPECT_NEAR(away(), whole, 0.1f) << aspect;
        // Otherwise the next aspect would measure `whole` with this fish in the tank.
        stage.Shown().RemoveCreature(fish);
    }
}

// In the view from the side, the front of the ground must be in the picture. Otherwise the player would never see the
// animals that live there.
TEST(AquariumCamera, ShowsTheFrontOfTheGroundFromTheSide) {
    tests::SceneStage stage;
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    const Box water = stage.Shown().bounds();
    for (const float aspect : {0.6f, 1.0f, 2.0f, 4.0f}) {
        camera.myCamera()->SetAspect(aspect);
        camera.SetCameraMode(Modes::Aquarium2D);
        camera.InitNostalgicMode();
        stage.Run(2);
        const Vector3 front{water.Center.x, water.Min().y + 1, water.Min().z};
        // The point, one unit above the floor at the front glass, must be in the lower half of the
        // picture: 0.25 with this tolerance covers 0 to 0.5, and y grows upwards.
        EXPECT_NEAR(camera.myCamera()->WorldToViewport(front).y, 0.25f, 0.2501f) << aspect;
    }
}

// While the player edits the tank, the toolbar must not cover the ground.
TEST(AquariumCamera, RaisesTheGroundAboveTheTools) {
    tests::SceneStage stage;
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    const Box water = stage.Shown().bounds();
    for (const Modes mode : {Modes::Aquarium2D, Modes::Aquarium3D}) {
        camera.InitNostalgicMode();
        camera.SetCameraMode(mode);
        // Returns how high the front edge of the floor is in the picture once the camera has come
        // to rest; the 120 frames are for its gradual movement. A greater value is higher up.
        const auto groundIn = [&](AquariumMode shown) {
            stage.Shown().SetMode(shown);
            stage.Run(120);
            return camera.myCamera()->WorldToViewport({water.Center.x, water.Min().y, water.Min().z}).y;
        };
        const float playing = groundIn(AquariumMode::Playing);
        EXPECT_GT(groundIn(AquariumMode::EditGravel), playing + 0.05f) << static_cast<int>(mode);
        // The third call goes back to the first mode. It shows that the raised view is undone and
        // doesn't add up each time the player edits.
        EXPECT_NEAR(groundIn(AquariumMode::Playing), playing, 0.01f) << static_cast<int>(mode);
    }
}

// An egg in a nursery is tiny: the camera must bring it into the middle of the picture.
TEST(AquariumCamera, GoesNearToASmallThing) {
    tests::SceneStage stage;
    AquariumCamera& camera = stage.Manager().OrbitCamera();
    // Halfway from the centre to the right and to the bottom, at middle depth. It must be off the
    // centre, or it would be in the middle of the picture without any movement.
    const Vector3 egg = stage.Shown().bounds().Center + stage.Shown().bounds().Extents * Vector3(0.5f, -0.5f, 0);
    for (const Modes mode : {Modes::Aquarium2D, Modes::Aquarium3D}) {
        camera.InitNostalgicMode();
        camera.SetCameraMode(mode);
        stage.Run(2);
        const float before = Distance(camera.Transform().Position(), egg);
        camera.ShowNear(egg);
        stage.Run(60);
        EXPECT_LT(Distance(camera.Transform().Position(), egg), 0.7f * before);
        const Vector3 seen = camera.myCamera()->WorldToViewport(egg);
        // Viewport distances from the middle, so the egg may be off by a fifth of the picture at
        // most.
        EXPECT_LT((seen.XY() - Vector2(0.5f, 0.5f)).Length(), 0.2f)
            << static_cast<int>(mode) << ": " << seen.x << ' ' << seen.y;
    }
}

TEST(AquariumCamera, IsFromTheSideAgainAfterADive) {
    tests::RecordedAquarium next;
    tests::SceneStage stage;
    AquariumManager& manager = stage.Manager();
    tests::SeaBox& sea = tests::SeaBox::Create();
    manager.Scenes().SetAquariumOrHabitat(nullptr);
    manager.SetCurrentAquarium(&sea);
    manager.TheDiver().ActivateDiver(true);
    EXPECT_TRUE(manager.TheDiver().IsActivated());
    manager.OrbitCamera().SetCameraMode(Modes::Aquarium3D); // as when the player presses a key
    // While the diver is active, the orbit camera must stay off even when a mode is asked for. Two
    // cameras would otherwise show the scene at once.
    EXPECT_EQ(manager.OrbitCamera().cameraMode(), Modes::Off);
    stage.Game().Flat = true;
    manager.Scenes().SetAquariumOrHabitat(static_cast<IConnectorAquarium*>(&next));
    stage.Run(3);
    EXPECT_FALSE(manager.TheDiver().IsActivated());
    // The 3D mode asked for during the dive must not take effect later: with `Flat` set, the next
    // tank opens from the side.
    EXPECT_EQ(manager.OrbitCamera().cameraMode(), Modes::Aquarium2D);
    EXPECT_TRUE(manager.OrbitCamera().myCamera()->IsOn());
}

// Puts the diver into a sea at the origin, looking along positive z, before each test. Distances
// in the tests are therefore plain z coordinates, and `Move({0, 0, 1})` goes straight at whatever
// stands there.
class DiverTest : public testing::Test {
protected:
    DiverTest() : sea_(tests::SeaBox::Create()), diver_(stage_.Manager().TheDiver()) {
        stage_.Manager().Scenes().SetAquariumOrHabitat(nullptr);
        stage_.Manager().SetCurrentAquarium(&sea_);
        sea_.Twin = &twin_;
        Dive();
    }
    // The first activation may choose a place of its own, which the pose then overrides. The
    // second one accepts that pose, so that tests don't depend on where a dive would begin.
    void Dive() {
        diver_.ActivateDiver(true);
        diver_.Transform().SetPose({}, {});
        diver_.ActivateDiver(true); // the diver stays at this place, as it is free
    }

    // The order of these members matters, as they are initialised in it: the stage must exist
    // before the sea is created and before the diver is taken from its manager. The twin comes
    // first, so it outlives the stage.
    tests::RecordedHabitat twin_;
    tests::SceneStage stage_;
    tests::SeaBox& sea_;
    Diver& diver_;
};

// A dive must begin with a clear view of the habitat, not right in front of a stone.
TEST_F(DiverTest, BeginsWithAClearView) {
    // x takes the values -180, -140 and -100, and z takes ten values, so 30 stones stand at one
    // side and the rest is free.
    for (float x = -180; x < -60; x += 40) // stones fill a third of the sea
        for (float z = -180; z <= 180; z += 40) tests::BlockDecoration::Create(12, {x, 30, z}, &sea_).FixPosition();
    for (int i = 0; i < 10; ++i) {
        // Without this, the activation would keep the present place, as it does in `Dive`. Ten
        // rounds are made because one good place could be luck.
        diver_.SetPositionSet(false);
        diver_.ActivateDiver(true);
        const Transform& eye = diver_.Transform();
        EXPECT_FALSE(PhysicsOf(diver_.Owner())
                         .SphereCast({eye.Position(), eye.Forward()}, 10, 40,
                                     EngineLayers::Now().fishDecoCollisionNoPlantsLayers, Triggers::Ignore))
            << i;
    }
}

// Corals at given places. Unlike stones, they have no colliders.
struct Corals : IScatteredSurface {
    std::vector<Sphere> Places;
    // The interface demands a reference, and there is nothing here to refer to. An exception makes
    // an unexpected call visible.
    const ScatteredData& scatteredData() const override { throw std::logic_error("of no kind"); }
    int VertexCount() const override { return 0; }
    // Adds to the list instead of replacing it, because the caller may have gathered places from
    // other surfaces before.
    void AddPlaces(std::vector<Sphere>& places) const override {
        places.insert(places.end(), Places.begin(), Places.end());
    }
    void HideGfx(bool) override {}
    void ApplyRelativeFlow(float) override {}
    void ApplyOverrideMossSettings(const MossData*, float, const MossData*, float) override {}
};

TEST_F(DiverTest, BeginsWithoutCoralsBeforeHisEyes) {
    Corals corals;
    // The corals stand on a grid through the whole height, but only up to z = -20. The other half
    // of the sea stays free, so a good place exists.
    for (float x = -180; x <= 180; x += 40)
        for (float y = sea_.bounds().Min().y; y <= sea_.bounds().Max().y; y += 40)
            for (float z = -180; z <= 0; z += 40) corals.Places.push_back({{x, y, z}, 15});
    sea_.AddScatteredSurface(corals);
    for (int i = 0; i < 10; ++i) {
        diver_.SetPositionSet(false);
        diver_.ActivateDiver(true);
        const Transform& eye = diver_.Transform();
        for (const Sphere& coral : corals.Places) {
            const Vector3 way = coral.Center - eye.Position();
            EXPECT_GT(way.Length(), 15 + Diver::virtualRadius);
            // A coral is in the way if it is nearer than 60 and less than about 18 degrees off the
            // view's direction, whose cosine is 0.95.
            EXPECT_FALSE(way.Length() < 60 && Dot(way.Normalized(), eye.Forward()) > 0.95f) << i;
        }
    }
    // The sea lives longer than this local object, so it must let go of it before the test
    // returns.
    sea_.RemoveScatteredSurface(corals);
}

TEST_F(DiverTest, BeginsWithAnimalsInView) {
    std::vector<ICreature*> school;
    for (int i = 0; i < 5; ++i) {
        school.push_back(&tests::BallFish::Create(6, &sea_, 1));
        // Kinematic animals are not pushed about by forces, so the school stays where it is put.
        school.back()->myRigidbody()->SetKinematic(true);
        sea_.AddCreature(*school.back());
        school.back()->MovePosition({40, 20, -60.0f + 10 * static_cast<float>(i)});
    }
    for (int i = 0; i < 10; ++i) {
        diver_.SetPositionSet(false);
        diver_.ActivateDiver(true);
        const Transform& eye = diver_.Transform();
        // The third animal is the middle of the school: the five are at z = -60 to -20, and this
        // one at -40. A cosine above 0.8 means that it is less than 37 degrees off the view's
        // direction.
        const Vector3 way = school[2]->centerPosition() - eye.Position();
        EXPECT_GT(Dot(way.Normalized(), eye.Forward()), 0.8f) << i;
        EXPECT_LT(way.Length(), 250) << i;
    }
}

TEST_F(DiverTest, BeginsWithAnimalsThatNothingHides) {
    const auto swims = [&](Vector3 place) {
        ICreature& fish = tests::BallFish::Create(6, &sea_, 1);
        fish.myRigidbody()->SetKinematic(true);
        sea_.AddCreature(fish);
        fish.MovePosition(place);
    };
    for (int i = 0; i < 5; ++i) swims({-150, 0, -10 + 5 * static_cast<float>(i)});
    // One fish in the open against five in the cave: a choice by number alone would turn the diver
    // to the wrong side.
    swims({150, 0, 0});
    // Six rings of 21 stones. Neighbours in a ring are about 45 * 0.3 = 13.5 apart and 12 wide, so
    // hardly a gap is left to look through.
    for (float y = -50; y <= 50; y += 20) // a cave around the five fish
        for (float turn = 0; turn < 6.2f; turn += 0.3f)
            tests::BlockDecoration::Create(12, {-150 + 45 * std::sin(turn), y, 45 * std::cos(turn)}, &sea_)
                .FixPosition();
    for (int i = 0; i < 10; ++i) {
        diver_.SetPositionSet(false);
        diver_.ActivateDiver(true);
        const Transform& eye = diver_.Transform();
        EXPECT_GT(Dot((Vector3(150, 0, 0) - eye.Position()).Normalized(), eye.Forward()), 0.7f) << i;
    }
}

TEST_F(DiverTest, BeginsWithTheSeaBeforeHimAlsoBelowAFish) {
    tests::SeaBox& deep = tests::SeaBox::Create({400, 800, 400});
    deep.Twin = &twin_;
    stage_.Manager().SetCurrentAquarium(&deep);
    ICreature& fish = tests::BallFish::Create(6, &deep, 1);
    fish.myRigidbody()->SetKinematic(true);
    deep.AddCreature(fish);
    fish.MovePosition({0, 380, 0});
    for (int i = 0; i < 10; ++i) {
        diver_.SetPositionSet(false);
        diver_.ActivateDiver(true);
        // The direction has length 1, so this allows looking up by about 11 degrees. Turning to
        // the fish near the surface from far below would be much steeper.
        EXPECT_LT(diver_.Transform().Forward().y, 0.2f) << i;
    }
    stage_.Manager().SetCurrentAquarium(&sea_);
}

// The diver must also move evenly in frames between two physics steps.
TEST_F(DiverTest, TurnsAndGlidesEvenly) {
    const auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            diver_.Rotate({0.5f, 0}, 1.0f / 60);
            diver_.Move({0, 0, 1}, 1.0f / 60);
            stage_.Run();
        }
    };
    // A second of steady input comes first, so that the diver has reached his final speed when
    // single frames are compared.
    run(60);
    for (int i = 0; i < 30; ++i) {
        const float yaw = diver_.Transform().Euler().y;
        const Vector3 place = diver_.Transform().Position();
        run(1);
        // Half the input must give half the highest speed, shared among 60 frames. The two angles
        // are simply subtracted, so the yaw must not pass the point where Euler angles start again
        // during the test.
        EXPECT_NEAR(diver_.Transform().Euler().y - yaw, 0.5f * Diver::maxAngularSpeed / 60, 0.1f) << i;
        EXPECT_NEAR(Distance(diver_.Transform().Position(), place), 0.65f, 0.1f) << i;
    }
}

TEST_F(DiverTest, GlidesAndStopsAtARock) {
    tests::BlockDecoration& rock = tests::BlockDecoration::Create(40, {0, 0, 90}, &sea_);
    rock.FixPosition();
    for (int i = 0; i < 60 * 20; ++i) {
        diver_.Move({0, 0, 1}, 1.0f / 60);
        stage_.Run();
        ASSERT_LT(std::abs(diver_.Transform().Position().x), 30);
    }
    const float stopped = diver_.Transform().Position().z;
    EXPECT_GT(stopped, 20);
    // The rock's centre is at 90, its front is 20 nearer, and the diver keeps 10 more, so he must
    // stop before 60.
    EXPECT_LT(stopped, 90 - 20 - 10);
    // A second without input. A push stored up while he pressed against the rock would now show as
    // a movement.
    stage_.Run(60);
    EXPECT_NEAR(diver_.Transform().Position().z, stopped, 3) << "nothing has built up";
}

// Finds where the drawn mesh stands out most from the colliders. Returns the nearest point on a collider, and the point
// of the mesh.
std::pair<Vector3, Vector3> Bulge(const ProceduralDecoration& thing) {
    const platform::Transform& frame = thing.meshRenderer()->Transform();
    // Both points begin equal, so their distance is 0 and the first vertex that is off the
    // colliders replaces them.
    std::pair<Vector3, Vector3> most;
    for (const Vector3& position : thing.mesh()->Positions()) {
        const Vector3 place = frame.PointToWorld(position);
        Vector3 nearest = One * Unlimited;
        for (const Collider* hull : thing.colliders())
            if (const Vector3 at = hull->ClosestPoint(place); Distance(place, at) < Distance(place, nearest))
                nearest = at;
        if (Distance(place, nearest) > Distance(most.first, most.second)) most = {nearest, place};
    }
    return most;
}

// Returns whether a point is inside a closed mesh: only then do the triangles, seen from there, fill the whole sphere.
bool IsInside(const ProceduralDecoration& thing, Vector3 point) {
    const platform::Transform& frame = thing.meshRenderer()->Transform();
    const std::span<const int> triangles = thing.mesh()->Triangles();
    const auto way = [&](size_t i) {
        const Vector3 corner = thing.mesh()->Positions()[static_cast<size_t>(triangles[i])];
        // The formula below holds for directions of length 1 only.
        return (frame.PointToWorld(corner) - point).Normalized();
    };
    float angle = 0;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Vector3 a = way(i), b = way(i + 1), c = way(i + 2);
        // Adds the signed solid angle of one triangle. If a, b and c are the three axes, this is 2
        // * atan2(1, 1) = Pi / 2, an eighth of the sphere. `atan2` is needed because the second
        // argument becomes negative for large triangles.
        angle += 2 * std::atan2(Dot(a, Cross(b, c)), 1 + Dot(a, b) + Dot(b, c) + Dot(c, a));
    }
    // The sum is 4 * Pi or -4 * Pi inside, depending on the winding of the triangles, and 0
    // outside. Half of that separates the cases with the most room for rounding.
    return std::abs(angle) > 2 * Pi;
}

// Colliders are simpler than the drawn rock, which bulges out of them. The diver must not see into these bulges.
TEST_F(DiverTest, NeverSeesIntoARock) {
    constexpr float size = 280;
    for (const char* kind : {"StoneARound", "StoneBGrey", "StoneECliff", "StoneJGreyBrown", "WoodA"})
        for (const int seed : {0, 1, 3}) {
            const auto* record = World::Now().Content().Find<DecoProceduralData>(kind);
            ProceduralDecoration& rock = ProceduralDecoration::Create(*record, size, seed, nullptr);
            // Frames must go on while waiting, since loading is finished in them. The limit turns
            // a rock that never loads into a failure instead of an endless test.
            for (int i = 0; i < 3000 && !rock.isLoaded(); ++i) {
                stage_.Run();
                std::this_thread::sleep_for(std::chrono::milliseconds(1)); // for the loading threads
            }
            ASSERT_TRUE(rock.isLoaded()) << kind;
            rock.myRigidBody()->SetKinematic(true);
            const auto [hull, bulge] = Bulge(rock);
            const Vector3 out = (bulge - hull).Normalized();
            // Shifts the rock until its bulge is at the origin. `hull` and `bulge` still hold the
            // old places afterwards; only their direction and distance may be used from here on.
            rock.Transform().SetPosition(rock.Transform().Position() - bulge);
            diver_.Transform().SetPose(out * 40, LookRotation(-out));
            diver_.ActivateDiver(true);
            for (int i = 0; i < 60 * 4; ++i) {
                diver_.Move({0, 0, 1}, 1.0f / 60);
                // In the last second he also turns up or down while pressing on, because turning
                // may move him against the rock in another way than gliding does.
                if (i > 60 * 3) diver_.Rotate({0, 1}, 1.0f / 60);
                stage_.Run();
                // The test of the frame number comes first, so the costly walk over all triangles
                // is made in every tenth frame only.
                ASSERT_FALSE(i % 10 == 0 && IsInside(rock, diver_.Transform().Position()))
                    << kind << " " << seed << " stands out " << Distance(bulge, hull);
            }
            DestroyNow(&rock.Owner());
        }
}

TEST_F(DiverTest, SlidesAlongARock) {
    // A wall: its front is at 240 - 200 = 40. With the 10 that the diver keeps, he must stay below
    // z = 30 while the sideways half of his movement goes on.
    tests::BlockDecoration::Create(400, {0, 0, 240}, &sea_).FixPosition();
    for (int i = 0; i < 60 * 4; ++i) {
        diver_.Move({0.7f, 0, 0.7f}, 1.0f / 60);
        stage_.Run();
    }
    EXPECT_GT(diver_.Transform().Position().x, 30);
    EXPECT_LT(diver_.Transform().Position().z, 40 - 10);
}

TEST_F(DiverTest, ScaresWhatHeComesTooNear) {
    // Size, distance and whether the fish is scared. Each size has a far and a near case, as the
    // limit can't be judged by one distance alone.
    for (const auto& [size, distance, scared] :
         {std::tuple(30.0f, 90.0f, false), {30.0f, 32.0f, true}, {6.0f, 40.0f, false}, {6.0f, 8.0f, true}}) {
        tests::BallFish& fish = tests::BallFish::Create(size, &sea_, 1);
        fish.myRigidbody()->SetKinematic(true);
        for (int i = 0; i < 4; ++i) {
            // Both are put back before each frame, so a fish that flees or a diver that drifts
            // can't change the distance being tested.
            fish.MovePosition({0, 0, distance});
            diver_.Transform().SetPose({}, {});
            stage_.Run();
        }
        EXPECT_EQ(std::ranges::count(fish.Calls, "DiverDidScareMe") > 0, scared) << size << " " << distance;
        DestroyNow(&fish.Owner());
    }
}

TEST_F(DiverTest, CollectsGarbageByLookingAtItFromNear) {
    sea_.Mission = HabitatMission::Clean;
    for (const auto& [distance, amount] : {std::pair(250.0f, 0.0f), {120.0f, 0.5f}, {30.0f, 1.0f}}) {
        tests::BlockDecoration& can = tests::BlockDecoration::Create(4, {0, 0, distance}, &sea_);
        can.FixPosition();
        sea_.AddPollutionItem(can);
        diver_.Transform().SetPose({}, {});
        stage_.Run();
        EXPECT_NEAR(sea_.LitAmount, amount, 0.05f) << distance;
        EXPECT_EQ(sea_.PollutionItemsCount(), distance < 40 ? 0 : 1);
        // The far cans are still there and must be taken away by hand, or the next round would
        // count two. The nearest one has already been collected.
        if (distance >= 40) sea_.RemovePollutionItem(can);
        stage_.Run();
    }
    // The garbage needn't be exactly in the middle of the diver's view.
    tests::BlockDecoration& bottle = tests::BlockDecoration::Create(6, {10, 0, 25}, &sea_);
    bottle.FixPosition();
    sea_.AddPollutionItem(bottle);
    stage_.Run();
    EXPECT_EQ(sea_.PollutionItemsCount(), 0);
}

TEST_F(DiverTest, CatchesWhatHeHoldsInView) {
    twin_.CatchMode = true;
    tests::BallFish& fish = tests::BallFish::Create(15, &sea_, 1);
    fish.myRigidbody()->SetKinematic(true);
    // Keeps the fish straight ahead at one distance for some frames, undoing any movement of
    // either of them.
    const auto hold = [&](float distance, int frames) {
        for (int i = 0; i < frames; ++i) {
            fish.MovePosition({0, 0, distance});
            diver_.Transform().SetPose({}, {});
            stage_.Run();
        }
    };
    hold(60, 90);
    EXPECT_NEAR(twin_.CatchProgress, 0.5f, 0.06f) << "three seconds for this size";
    EXPECT_TRUE(fish.Selected()) << "it glows";
    // Together with the first 90 these are 190 frames, a little more than the 180 of three
    // seconds. The progress must stop at exactly 1.
    hold(60, 100);
    EXPECT_EQ(twin_.CatchProgress, 1);
    // Out of reach, the progress must be lost and not merely paused.
    hold(150, 5);
    EXPECT_EQ(twin_.CatchProgress, 0);
    EXPECT_FALSE(fish.Selected());
    hold(60, 5);
    twin_.CatchMode = false;
    hold(60, 1);
    EXPECT_FALSE(fish.Selected()) << "he only looks at it now";
}

// Sets a fixed stone into the shown tank and moves the staged pointer over its handle. Points are
// given relative to the handle, so the tests don't depend on its size on the screen.
class HandleTest : public testing::Test {
protected:
    HandleTest() : stone_(tests::BlockDecoration::Create(6, {3, -5, 2}, &stage_.Shown())) {
        stone_.SetGfxDecoration(&twin_);
        stone_.FixPosition();
        stage_.Manager().Picker().SetHandleRelativeScreenHeight(0.3f);
    }
    void Show(HandleType type) {
        stage_.Manager().ShowHandle(type, &stone_);
        stage_.Run();
    }
    // Moves the pointer over a point of the handle. `offset` is relative to the handle's centre, in multiples of its
    // size.
    void PointAt(Vector3 offset) {
        const Vector3 place = stone_.Position() + offset * Handle().Scale();
        stage_.Game().Pointer = stage_.Manager().OrbitCamera().myCamera()->WorldToScreen(place);
        // The picker and the handle get a frame to notice the new pointer. Tests that need a move
        // without a frame set the pointer themselves.
        stage_.Run();
    }
    // The type is qualified because this method's name hides it within the class.
    Shoalcore::Handle& Handle() { return *stage_.Manager().Picker().TheHandle(); }

    tests::RecordedDecoration twin_;
    tests::SceneStage stage_;
    tests::BlockDecoration& stone_;
};

TEST_F(HandleTest, MovesAlongItsArrowAndBackExactly) {
    Show(HandleType::Move);
    const Vector3 start = stone_.Position();
    Picking& picker = stage_.Manager().Picker();
    PointAt({0, 0.9f, 0});
    ASSERT_TRUE(picker.HandleMouseButtonDown());
    const Vector3 finger = stage_.Game().Pointer;
    stage_.Game().Pointer = finger + Vector3(40, 60, 0); // no frame is drawn meanwhile
    EXPECT_TRUE(picker.HandleMouseButtonPressed());
    EXPECT_GT(stone_.Position().y, start.y + 1);
    // The pointer also went 40 pixels sideways, but the upward arrow must move the stone along y
    // only.
    EXPECT_NEAR(stone_.Position().x, start.x, 0.001f);
    stage_.Game().Pointer = finger;
    stage_.Run();
    picker.HandleMouseButtonPressed();
    // The stone must be back exactly. That works if the place is derived from where the drag
    // began, while adding up small steps would leave an error.
    EXPECT_NEAR(Distance(stone_.Position(), start), 0, 0.001f);
    picker.HandleMouseButtonUp();
    EXPECT_FALSE(picker.HandleMouseButtonPressed());

    tests::BlockDecoration& other = tests::BlockDecoration::Create(6, {-10, 0, 0}, &stage_.Shown());
    PointAt({0, 0.9f, 0});
    ASSERT_TRUE(picker.HandleMouseButtonDown());
    Handle().SetTarget(&other);
    picker.HandleMouseButtonPressed();
    EXPECT_EQ(other.Position(), Vector3(-10, 0, 0)) << "another one doesn't jump";
}

TEST_F(HandleTest, TakesAFingerBesideItsLines) {
    Show(HandleType::Move);
    Picking& picker = stage_.Manager().Picker();
    const auto height = static_cast<float>(stage_.Manager().OrbitCamera().myCamera()->PixelHeight());
    for (const auto& [beside, isTaken] : {std::pair(0.035f, true), {0.1f, false}}) { // shares of the screen's height
        PointAt({0, 0.95f, 0});
        // On a screen 1000 pixels high these are 35 and 100 pixels beside the arrow. A share of
        // the height keeps the test independent of the resolution.
        stage_.Game().Pointer += Vector3(beside * height, 0, 0);
        EXPECT_EQ(picker.HandleMouseButtonDown(), isTaken) << beside;
        picker.HandleMouseButtonUp();
    }
}

TEST_F(HandleTest, TheStoneItselfIsDraggedOverTheGround) {
    tests::BlockDecoration& rock = tests::BlockDecoration::Create(16, {0, -5, 0}, &stage_.Shown());
    rock.SetGfxDecoration(&twin_);
    rock.FixPosition();
    stage_.Manager().OrbitCamera().ChangeUpDownAngle(20);
    stage_.Manager().ShowHandle(HandleType::Move, &rock);
    for (int i = 0; i < 60; ++i) stage_.Run();
    // The rock reaches 8 units to each side, so this point is still on it, near a lower corner and
    // away from the arrows.
    const Vector3 start = rock.Position(), besideArrows(7, -7, 0);
    stage_.Game().Pointer = stage_.Manager().OrbitCamera().myCamera()->WorldToScreen(start + besideArrows);
    stage_.Run();
    Picking& picker = stage_.Manager().Picker();
    const auto drag = [&](Vector3 way) {
        stage_.Game().Pointer += way;
        stage_.Run();
        EXPECT_TRUE(picker.HandleMouseButtonPressed());
        return rock.Position() - start;
    };
    ASSERT_TRUE(picker.HandleMouseButtonDown());
    // A finger is never quite still, so a single pixel must not move the rock at all.
    EXPECT_EQ(drag({1, 0, 0}), Vector3()) << "a tap";
    EXPECT_GT(std::abs(drag({60, 0, 0}).x), 1);
    // The two drags run one after the other and add up: `horizon` is measured with the pointer
    // 2030 pixels above where `back` began.
    const Vector3 back = drag({0, 30, 0}), horizon = drag({0, 2000, 0});
    EXPECT_GT(std::abs(back.z), 1);
    // So high up, the pointer's ray no longer meets the ground before the camera. A quotient above
    // 1 means that the rock went on in the same direction, and farther than before.
    EXPECT_GT(horizon.z / back.z, 1) << "it doesn't come to the front";
    EXPECT_NEAR(horizon.y, 0, 0.01f);
    picker.HandleMouseButtonUp();
    EXPECT_FALSE(picker.HandleMouseButtonPressed());
}

TEST_F(HandleTest, TurnsRoundAndIsLockedWithItsStone) {
    Show(HandleType::Rotate);
    Picking& picker = stage_.Manager().Picker();
    const float d = 0.7071f;
    PointAt({d, d, 0}); // the ring that faces the viewer, where no other one crosses it
    ASSERT_TRUE(picker.HandleMouseButtonDown());
    // The drag begins at 45 degrees on the ring. The third point is 270 degrees further on, but
    // `Angle` gives the shorter way, 90, and the last one closes the circle.
    for (const auto& [way, degrees] : {std::pair(Vector3(-d, d, 0), 90.0f),
                                       {Vector3(-d, -d, 0), 180.0f},
                                       {Vector3(d, -d, 0), 90.0f},
                                       {Vector3(d, d, 0), 0.0f}}) {
        PointAt(way);
        EXPECT_TRUE(picker.HandleMouseButtonPressed());
        EXPECT_NEAR(Angle(stone_.Rotation(), Quaternion()), degrees, 3);
    }
    picker.HandleMouseButtonUp();
    twin_.Locked = true;
    stage_.Run();
    Show(HandleType::Move);
    PointAt({0, 0.9f, 0});
    EXPECT_FALSE(picker.HandleMouseButtonDown());
}

// A ring that is seen from its edge is turned by moving across it, all others by moving round them. One drag must not
// switch between the two.
TEST_F(HandleTest, TurnsEvenlyWhereverItsRingIsSeenFrom) {
    AquariumCamera& camera = stage_.Manager().OrbitCamera();
    Picking& picker = stage_.Manager().Picker();
    Show(HandleType::Rotate);
    Handle().SetVisibleRotationAxes(false, true, false);
    for (float tilt = 4; tilt < 8; tilt += 0.1f) {
        // The method takes a change, not an angle, so the present angle is subtracted to reach
        // `tilt`.
        camera.ChangeUpDownAngle(tilt - camera.positionData().upDownAngle, true);
        camera.ApplyPositions();
        // A point at the near side of the only visible ring, about 0.98 from its centre.
        PointAt({0.9f, 0, -0.4f});
        ASSERT_TRUE(picker.HandleMouseButtonDown());
        for (int step = 0; step < 8; ++step) {
            const Quaternion before = stone_.Rotation();
            stage_.Game().Pointer += Vector3(-6, step % 2 ? 3 : -3, 0); // no hand moves quite straight
            stage_.Run();
            picker.HandleMouseButtonPressed();
            // The steps are small and alike, so a sudden large turn would mean that the way of
            // turning has changed within the drag.
            EXPECT_LT(Angle(stone_.Rotation(), before), 12) << tilt;
        }
        picker.HandleMouseButtonUp();
    }
}

TEST(Picking, FindsThinFishAndStonesBehindGravel) {
    tests::SceneStage stage;
    Picking& picker = stage.Manager().Picker();
    tests::BallFish& fish = tests::BallFish::Create(1, &stage.Shown(), 1);
    fish.myRigidbody()->SetKinematic(true);
    fish.MovePosition({5, 5, 0});
    tests::BlockDecoration& stone = tests::BlockDecoration::Create(8, {-10, -5, 0}, &stage.Shown());
    stone.FixPosition();
    stage.Run(3);
    const Camera& view = *stage.Manager().OrbitCamera().myCamera();
    const auto at = [&](Vector3 place) { return view.WorldToScreen(place).XY(); };
    EXPECT_EQ(picker.CreatureAt(at({5, 6.2f, 0})), &fish) << "the finger is thick";
    EXPECT_EQ(picker.CreatureAt(at({5, 12, 0})), nullptr);
    stage.Manager().SetPauseSimulation(true);
    for (const float aside : {0.0f, 1.0f}) {
        FoodParticle& flake = *stage.Manager().Food().InactiveParticles().front();
        // The flake is at z = -5, between the viewer and the fish at z = 0, so the picker has to
        // look past it.
        flake.ActivateFood({5 + aside, 5, -5}, FoodType::Level0, false);
        stage.Run();
        EXPECT_EQ(picker.CreatureAt(at({5 + aside, 5, -5})), &fish) << "food is no creature";
        flake.DeactivateFood();
    }
    const auto item = picker.ItemAt(at({-10, -5, 0}));
    ASSERT_TRUE(item);
    EXPECT_EQ(item->item, static_cast<IAquariumItem*>(&stone));
    // The stone's edge is at x = -14, so this is one unit beside it, within what a thick finger
    // reaches. The point at -18 below is too far away.
    const Vector2 beside = at({-15, -5, 0});
    EXPECT_TRUE(picker.ItemAt(beside));
    EXPECT_FALSE(picker.ItemAt(beside, true, false)) << "what is painted stays under the finger";
    EXPECT_FALSE(picker.ItemAt(at({-18, -5, 0})));

    tests::FlatGravel& gravel = tests::FlatGravel::Create(stage.Shown());
    gravel.Transform().SetPosition({0, -4, 0}); // a bank of gravel in front of the stone's middle
    stage.Shown().SetGravel(&gravel);
    stage.Run(3);
    // Aims at the stone's front, which is 4 units before its centre and covered by the gravel.
    const auto behind = picker.ItemAt(at({-10, -5, -4}));
    ASSERT_TRUE(behind);
    EXPECT_EQ(behind->item, static_cast<IAquariumItem*>(&stone));
    // Looking through the ground must not leave its collider switched off, since other code needs
    // it as well.
    EXPECT_TRUE(gravel.TerrainCollider()->Enabled());
    EXPECT_FALSE(picker.ItemAt(at({-10, -5, -4}), false)) << "the ground is before it";
}

TEST(Picking, FindsTheFishInAnEgg) {
    tests::SceneStage stage;
    SceneObject& object = Instantiate(*World::Now().Content().Load<SceneObject>("templates/CreatureEgg"));
    auto& egg = *object.Get<ICreatureEgg>();
    egg.Pause(true);
    object.Transform().SetPosition({5, 5, 0});
    stage.Run(3);
    const Camera& view = *stage.Manager().OrbitCamera().myCamera();
    const Vector2 finger = view.WorldToScreen({5, 5, 0}).XY();
    EXPECT_EQ(stage.Manager().Picker().CreatureAt(finger), nullptr) << "empty";
    tests::BallFish& fish = tests::BallFish::Create(1, nullptr, 1);
    fish.Owner().SetActive(false); // inactive, like the fish in an egg: only the egg itself can be hit
    egg.SetContent(fish);
    // The pointer meets the egg, but the picker must return the creature inside it. The same point
    // gave nothing while the egg was empty.
    EXPECT_EQ(stage.Manager().Picker().CreatureAt(finger), &fish);
}

} // namespace
} // namespace Shoalcore
