/*
 * Puts real fish on a stage and shows how they swim, turn, spread their fins, feed and keep
 * together. A builder makes the stage, aims the camera, adds fish and gives them a course or a
 * mood; small components then act at chosen frames. Where several moments share one picture, the
 * living fish swims outside the view and LeaveCopy sets frozen meshes of it before the camera.
 * Such a builder must take its copies no later than the frame given to LookFrom, when the camera
 * starts to draw.
 */
#include "engine/base/CatalogueRecord.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/animals/CustomFishSprite.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/FishMaker.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/brain/SwimInstructions.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/fish/others/CreatureEgg.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/World.h"
#include "scenes/ChosenKinds.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/FishTank.h"
#include "support/engine/RecordedConnectors.h"

#include <functional>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

constexpr Color PaleWater{0.28f, 0.42f, 0.48f, 1};

// A stage for real fish, with a tank of this size.
tests::StageParts FishStage(Vector3 size) {
    Content& files = World::Now().Content();
    return tests::SetStage({.FishMaker = false, .TankSize = size}, [&files](SceneObject& root) {
        for (const char* package : {"templates/engine/14-species", "templates/engine/16-fish"})
            Instantiate(*files.Load<SceneObject>(package), &root.Transform());
    });
}

// The cast to a reference throws if the stage makes another sort of creature, so callers can use
// the result without a check. The species goes on as a plain pointer and has to outlive the fish.
N_Fish& AddFish(const tests::StageParts& stage, FishData& species, float size, Vector3 at, Quaternion turned = {}) {
    ICreature* fish = stage.Shc->CreateCreature(&species, stage.Tank, 1, size);
    fish->MoveRotation(turned);
    fish->MovePosition(at);
    return dynamic_cast<N_Fish&>(*fish);
}

// SetCourse takes a share of the tank's top speed, not centimetres per second. With a top speed of
// 50, a wish for 10 becomes 0.2.
void SetOff(N_Fish& fish, Vector3 way, float cmPerSecond) {
    SetCourse(fish, way, cmPerSecond / fish.aquarium()->maxFishSpeedInCmSec());
}

// Calls `Do` in each frame.
class EachStep : public Component {
public:
    // Must be set before the first late frame, because calling an empty std::function throws. It
    // gets 0 on the first call, and the count belongs to this component, not to the world.
    std::function<void(int)> Do;
    void OnLateFrame() override { Do(frame_++); }

private:
    int frame_ = 0;
};

// When only a picture is taken, the camera doesn't draw before this frame: that saves time while the fish find their
// places.
void LookFrom(int frame) {
    // With a window open somebody is watching, so the camera stays on from the start.
    if (Device::Window()) return;
    Camera* eye = Camera::Main();
    eye->SetEnabled(false);
    // The callback runs long after this function has returned, so it holds copies of the pointer
    // and the frame number instead of references.
    Create("Patience").Add<EachStep>().Do = [eye, frame](int now) {
        if (now == frame) eye->SetEnabled(true);
    };
}

// Adds a copy of the fish in its present pose, with its snout at `place`.
void LeaveCopy(const N_Fish& fish, Vector3 place, Quaternion turned = {}) {
    // The snout is the pivot of the copy: a point p of the living fish ends up at place + turned *
    // (p - snout), for body and fins alike.
    const Vector3 snout = fish.Transform().Position();
    const SkinnedRenderer* body = fish.Owner().GetInChildren<SkinnedRenderer>();
    const Ref<Mesh> posed = New<Mesh>();
    // Baking writes the present pose of the skinned body into a plain mesh, which then no longer
    // follows the bones.
    body->Bake(*posed);
    Put("Moment", posed, body->FirstMaterial(), place + turned * (body->Transform().Position() - snout))
        .Transform()
        .SetRotation(turned * body->Transform().Rotation());
    if (const Ref<Mesh> fins = fish.FinMesh()) {
        // The fish may be outside every camera's view, or the main camera may still be switched
        // off. The animator is then told directly that it has come into view.
        if (!fish.FinAnimator()->meshRenderer().IsVisible()) fish.FinAnimator()->OnBecameVisible();
        // The fin mesh belongs to the living fish and goes on changing, so its data is copied into
        // a new mesh. Sharing it would make all the moments look alike.
        const Ref<Mesh> copy = New<Mesh>();
        copy->SetPositions(fins->Positions());
        copy->SetNormals(fins->Normals());
        copy->SetTangents(fins->Tangents());
        for (const int channel : {0, 1, 2, 3}) copy->CopyUvs(channel, *fins);
        copy->SetTriangles(fins->Triangles());
        // Fin points are already in world space, unlike those of the body, so the whole offset
        // sits in the position. With the snout at (100, 0, 0), place (5, 0, 0) and no turn, a fin
        // point at (102, 1, 0) lands at (7, 1, 0).
        Put("Fins", copy, fish.FinAnimator()->meshRenderer().FirstMaterial(), place - turned * snout)
            .Transform()
            .SetRotation(turned);
    }
}

// Species made by hand have no other owner here, and the fish get only a plain pointer. This list
// keeps them alive after the builder returns, until the next builder that fills it replaces them.
std::vector<std::shared_ptr<FishData>>& Kept() {
    static std::vector<std::shared_ptr<FishData>> species;
    return species;
}

// Three bodies at three speeds, from above. Each row shows ten moments of one beat of the tail.
void BuildSwimStrip() {
    const tests::StageParts stage = FishStage({4000, 400, 1000});
    Look({0, 150, 0}, {0, 0, 0}, PaleWater);
    Camera::Main()->Transform().SetRotation(FromEuler(90, 0, 0));
    Camera::Main()->SetOrthographic(true);
    Camera::Main()->SetHalfHeight(27);
    LookFrom(445);
    Sun({60, 30, 0});
    Kept() = {SlimFish(), TallFish(), FlatFish()};
    float row = 0, z = 26.5f;
    for (const std::shared_ptr<FishData>& species : Kept()) {
        // The flat fish is recognised by its place at the end of the list, so the order in Kept
        // matters. It gets its own swing angle and a taller row.
        const bool flat = species == Kept().back();
        species->ragdollData.swimPhaseIncByBodyLengthMultiplier = 0.25f;
        if (flat) species->ragdollData.swimMotionAngle = 5;
        AddSoftFin(*species, FinType::TailFin);
        for (const float lengthsPerSecond : {0.4f, 1.5f, 4.0f}) {
            // The living fish start 60 apart, at z from -240 to 240, far to the side of the
            // camera, and swim on without meeting the copies.
            N_Fish& fish = AddFish(stage, *species, 10, {1500, -100, row++ * 60 - 240});
            SetOff(fish, {-1, 0, 0}, lengthsPerSecond * 10);
            z -= flat ? 6.5f : 4.6f;
            // The 0.25 has to match the multiplier set on the species above. At 0.4 and 1.5
            // lengths per second the lower limit of 7.9 holds, which gives a beat of about 47.7
            // frames. At 4 lengths the rate is 4 / 0.25 * 1.1 = 17.6, and a beat takes about 21.4
            // frames.
            const float beat = 2 * Pi / Max(7.9f, lengthsPerSecond / 0.25f * 1.1f) * 60; // frames
            // z and beat are captured by value because both differ from row to row. The fish is
            // captured by reference, which refers to the creature itself and not to the loop's
            // variable.
            Create("Moments").Add<EachStep>().Do = [&fish, z, beat](int frame) {
                for (int i = 0; i < 10; ++i)
                    if (frame == 300 + static_cast<int>(beat * static_cast<float>(i) / 10))
                        LeaveCopy(fish, Vector3(static_cast<float>(i) * 14 - 69, 0, z));
            };
        }
    }
}

// How a fish turns by 90 and by 170 degrees, moment by moment: each time from above, and in the next row from the
// front.
void BuildTurn() {
    const tests::StageParts stage = FishStage({1000, 400, 1000});
    Look({0, 150, 0}, {0, 0, 0}, PaleWater);
    Camera::Main()->Transform().SetRotation(FromEuler(90, 0, 0));
    Camera::Main()->SetOrthographic(true);
    Camera::Main()->SetHalfHeight(26);
    LookFrom(365);
    Sun({60, 30, 0});
    Kept() = {PlainFish()};
    FishData& species = *Kept().front();
    species.ragdollData.swimPhaseIncByBodyLengthMultiplier = 0.25f;
    AddSoftFins(species);
    float z = 17;
    for (const float angle : {90.0f, 170.0f}) {
        // The angle also spreads the two fish: they start at z = -70 and z = 90, both outside the
        // picture.
        N_Fish& fish = AddFish(stage, species, 10, {0, -100, angle * 2 - 250});
        SetOff(fish, {-1, 0, 0}, 10);
        Create("Moments").Add<EachStep>().Do = [&fish, z, angle](int frame) {
            // The new course is given in the same call that takes the first copy, so the strip
            // begins with the fish as it is when the order comes.
            if (frame == 180) SetOff(fish, AngleAxis(angle, AxisY) * Vector3(-1, 0, 0), 10);
            // Frames 180 to 300 in steps of 12 make eleven moments, a fifth of a second apart.
            // They stand 13 apart, at x from -67 to 63.
            if (frame < 180 || frame > 300 || frame % 12 != 0) return;
            const float x = static_cast<float>(frame - 180) / 12 * 13 - 67;
            LeaveCopy(fish, Vector3(x, 0, z));
            // The camera looks straight down, so the second copy is tipped a quarter turn about
            // its snout to show the same pose from another side. The rows lie at z = 17 and 6 for
            // the first angle, and at -9 and -20 for the second.
            LeaveCopy(fish, Vector3(x, 0, z - 11), AngleAxis(90, AxisX));
        };
        z -= 26;
    }
}

std::shared_ptr<FishData> Species(const char* name) { return World::Now().Single<IFishLibrary>()->GetFishData(name); }

// Shows how fins move, near enough to see each ray. All fish are copied at the same moment.
void BuildFins() {
    constexpr int Moment = 170;
    const tests::StageParts stage = FishStage({4000, 400, 1000});
    Look({0, 0, -60}, {}, PaleWater);
    Camera::Main()->SetFieldOfView(19);
    LookFrom(Moment);
    Sun({60, 20, 0});
    // The main camera is off until the chosen moment, so this one does the seeing. Its view
    // reaches 2000 to each side and from z = -1500 to 2500, which takes in the fish near x = 1500.
    // A target of 8 by 8 pixels keeps the drawing cheap.
    Camera& watcher = Create("Watcher").Add<Camera>(); // fins only move while a camera sees them
    watcher.SetTarget(New<RenderTexture>(8, 8, 24));
    watcher.SetOrthographic(true);
    watcher.SetHalfHeight(2000);
    watcher.SetFar(4000);
    watcher.Transform().SetPosition({0, 0, -1500});

    const std::shared_ptr<FishData> plain = Species("BluespineUnicornfish"), veiled = Species("NeonDamsel");
    // Changes the species itself, so it comes before any fish is made from it, and both veiled
    // fish get the long fins.
    GrowVeils(*veiled);
    const auto show = [&](const std::shared_ptr<FishData>& species, Vector3 home, Vector3 at, float speed,
                          std::function<void(N_Fish&, int)> each) {
        N_Fish& fish = AddFish(stage, *species, 10, home);
        if (speed > 0) SetOff(fish, {-1, 0, 0}, speed);
        fish.SetCamera(Camera::Main());
        Create("Moment").Add<EachStep>().Do = [&fish, at, each](int frame) {
            // The step for this fish runs before the copy is taken, in the chosen frame as well.
            // The stone below relies on that to be in place beside the copy.
            each(fish, frame);
            if (frame != Moment) return;
            // LeaveCopy places the snout, but the picture is laid out by the middles of the fish.
            // Adding the way from middle to snout puts the middle at `at`.
            LeaveCopy(fish, at + fish.Transform().Position() - fish.centerPosition());
        };
    };
    show(plain, {1500, 0, -300}, {-7, 5, 0}, 0, [](N_Fish& fish, int frame) {
        if (frame == 0) // a fleeing fish would not get angry
            fish.brain().instructionStack().Push(
                std::make_unique<Course>(fish.brain(), Vector3(-1, 0, 0), 0.01f, TargetInstructionType::Stay));
        // Set anew in each frame, so the mood cannot fade before the copy is taken.
        fish.brain().Moods().Attack = 1;
    });
    show(plain, {1500, 0, -100}, {7, 5, 0}, 30, [](N_Fish&, int) {});
    show(veiled, {1500, 0, 100}, {-7, -5, 0}, 8, [](N_Fish& fish, int frame) {
        if (frame == 1) SetOff(fish, {0.2f, 0, 1}, 8);
        // The turn back starts 80 frames before the copy, so the veils are caught about 1.3
        // seconds after the change of course.
        if (frame == Moment - 80) SetOff(fish, {-1, 0, 0}, 8);
    });
    SceneObject& stone = Put("Stone", Ball(1.6f), Paint({0.45f, 0.43f, 0.4f}), {});
    stone.SetLayer(stage.Shc->Layers().selectableDecoPhyLayer);
    stone.Add<SphereCollider>().SetRadius(1.6f);
    show(veiled, {1500, 0, 300}, {7, -5, 0}, 5, [&stone](N_Fish& fish, int frame) {
        const Vector3 beside(3.5f, 5.6f, 0);
        // Until the copy is made, the stone keeps a fixed distance from the living fish far away.
        // From that frame on it stands at the same distance from the copy, so the picture shows
        // the two together.
        stone.Transform().SetPosition(frame < Moment ? fish.centerPosition() + beside : Vector3(7, -5, 0) + beside);
    });
}

// Four kinds of fish from near by. The camera keeps up with them, so they seem to swim on the spot.
void BuildKindsOfFins() {
    const tests::StageParts stage = FishStage({4000, 400, 1000});
    Look({0, 0, -60}, {}, PaleWater);
    Camera::Main()->SetFieldOfView(22);
    Sun({60, 20, 0});
    const std::pair<const char*, float> kinds[] = {{"WhiteCloudMinnow", 4.0f},
                                                   {"BristlenoseCatfish", 10.0f},
                                                   {"BluespineUnicornfish", 12.0f},
                                                   {"NeonDamsel", 7.0f}};
    // Goes with `kinds` by index: the two lists must have the same length and order.
    const Vector3 places[] = {{-10, 5, -14}, {6, 5, 0}, {-8, -5, 0}, {9, -5, -6}};
    std::vector<N_Fish*> fish;
    for (size_t i = 0; i < std::size(kinds); ++i) {
        fish.push_back(&AddFish(stage, *Species(kinds[i].first), kinds[i].second, places[i] + Vector3(1900, 0, 0)));
        SetOff(*fish.back(), {-1, 0, 0}, 7);
        fish.back()->SetCamera(Camera::Main());
    }
    // The list of pointers is copied into the callback, which outlives this function. The camera
    // follows the x of the second fish only; the others stay in the picture because all four are
    // given the same course and speed.
    Create("Eye").Add<EachStep>().Do = [fish](int) {
        const Quaternion way = FromEuler(8, 28, 0); // obliquely from the front
        Camera::Main()->Transform().SetPose(
            Vector3(fish[1]->Transform().Position().x + 1, 0, 0) + way * Vector3(0, 0, -60), way);
    };
}

// The same species healthy, sick, selected, recoloured, with a sticker, young, in an egg, and without animation.
void BuildStates() {
    const tests::StageParts stage = FishStage({600, 400, 400});
    Look({0, 0, -60}, {}, PaleWater);
    Camera::Main()->SetFieldOfView(27);
    Sun({60, 20, 0});
    const std::shared_ptr<FishData> species = Species("NeonDamsel");
    const std::function<void(N_Fish&)> states[] = {
        [](N_Fish&) {},
        [](N_Fish& fish) { fish.SetSickness(0.9f); },
        [](N_Fish& fish) { fish.SetSelected(true); },
        [](N_Fish& fish) {
            fish.Recolor(RecolorData{.redReplace = {0.2f, 0.8f, 0.3f, 1},
                                     .blueReplace = {0.9f, 0.3f, 0.1f, 1},
                                     .yellowReplace = {0.6f, 0.2f, 0.8f, 1},
                                     .cyanReplace = {0.9f, 0.6f, 0.1f, 1}});
        },
        [](N_Fish& fish) {
            const CustomFishSprite sticker{.spriteIdx = 1, .position = {0.45f, 0.5f}, .size = 0.3f};
            fish.EnableCustomization({&sticker, 1});
        },
        [](N_Fish& fish) { fish.SetScale(0.5f); },
        [](N_Fish& fish) {
            fish.SetScale(0.28f);
            fish.SetIsEgg(true);
            SceneObject& egg = Instantiate(*World::Now().Content().Load<SceneObject>("templates/CreatureEgg"));
            egg.Transform().SetPosition(fish.Transform().Position() + Vector3(1, 1, 0));
            egg.Get<CreatureEgg>()->Pause(true);
            egg.Get<CreatureEgg>()->SetContent(fish);
        },
        [](N_Fish& fish) { fish.SetOptimizationLevel(FishOptimizationLevel::NoAnimation); },
    };
    int place = 0;
    for (const auto& state : states) {
        // Three columns at x = -17, -5 and 7, with rows 8 apart from y = 6 downwards. The
        // whole-number division picks the row: place 7 gives column 1 and row 2, so (-5, -10).
        const Vector3 at(static_cast<float>(place % 3) * 12 - 17, 6 - static_cast<float>(place / 3) * 8, 0);
        ++place;
        N_Fish& fish = AddFish(stage, *species, 9, at);
        state(fish);
        // Pausing comes last, so each state is applied to a fish that is not yet paused.
        fish.Pause(true);
    }
}

// Lets a flake of food sink in front of a hungry fish, every five seconds.
class Dinner : public Component {
public:
    // Has to be called before the first frame, since OnFrame uses all three pointers without a
    // check. The objects passed in must live as long as this component.
    void ServeTo(N_Fish& fish, tests::StageManager& manager, SceneObject& flake) {
        fish_ = &fish, manager_ = &manager, flake_ = &flake;
        fish.SetGfxCreature(&twin_);
    }
    void OnFrame() override {
        // The count goes up before the test, so flakes come at frames 60, 360, 660 and so on. The
        // same food object serves each time; an uneaten flake simply starts again from the top.
        if (++frame_ % 300 == 60) {
            food_.Eaten = false;
            // The flake falls on the other side of the tank's middle from the fish, which
            // therefore has to swim to it.
            food_.Place = {fish_->centerPosition().x < 0 ? 8.0f : -4.0f, 8, -2};
            // The manager gets a pointer to a member of this component, not a food object of its
            // own.
            manager_->Food[fish_] = &food_;
        }
        // An eaten flake is taken off the manager's list, and its ball is moved far above the
        // picture until the next serving.
        if (food_.Eaten) manager_->Food.erase(fish_);
        food_.Place.y -= 0.02f;
        flake_->Transform().SetPosition(food_.Eaten ? Vector3(0, 1000, 0) : food_.Place);
    }

private:
    N_Fish* fish_ = nullptr;
    tests::StageManager* manager_ = nullptr;
    SceneObject* flake_ = nullptr;
    tests::StageFood food_;
    tests::RecordedCreature twin_;
    int frame_ = 0;
};

// Catfish that keep to the floor among stones, one on the glass, seen from outside, a damsel that nibbles at a stone
// and one that takes food.
void BuildAtTheBottom() {
    const tests::StageParts stage = FishStage({40, 24, 24});
    Look({0, -2, -52}, {0, -2, 0}, PaleWater);
    Camera::Main()->SetFieldOfView(26);
    LookFrom(390);
    Sun({60, 20, 0});
    stage.Tank->Show();
    for (const auto& [x, size] : {std::pair(-12.0f, 3.0f), std::pair(0.0f, 2.0f), std::pair(9.0f, 4.0f)}) {
        // The balls have their centres at y = -12, the floor of a tank 24 high about the origin,
        // so only their upper halves stand out.
        SceneObject& stone = Put("Stone", Ball(size), Paint({0.45f, 0.43f, 0.4f}), {x, -12, 3});
        stone.SetLayer(stage.Shc->Layers().selectableDecoPhyLayer);
        stone.Add<SphereCollider>().SetRadius(size);
    }
    const std::shared_ptr<FishData> catfish = Species("BristlenoseCatfish"), damsel = Species("NeonDamsel");
    for (const float x : {-10.0f, 4.0f}) {
        N_Fish& fish = AddFish(stage, *catfish, 8, {x, -9, -3});
        fish.brain().Moods().StayAtFloor = true;
    }
    N_Fish& sucks = AddFish(stage, *catfish, 8, {2, 2, -8}, FromEuler(0, 60, 0));
    N_Fish& nibbles = AddFish(stage, *damsel, 6, {-2, 0, 3});
    Create("Plans").Add<EachStep>().Do = [&sucks, &nibbles](int frame) {
        // The point at z = -12 lies on the front pane, half the tank's depth of 24 from the
        // middle, and the direction points back into the water.
        if (frame == 60) // once it swims
            sucks.brain().instructionStack().Push(
                std::make_unique<SuckTargetInstruction>(sucks.brain(), Vector3(0, 3, -12), AxisZ));
        if (frame % 600 != 330) return;
        nibbles.MoveRotation({});
        nibbles.MovePosition({-5, -10, 3}); // in front of the stone
        // The brain is emptied first and the mood set afterwards, so clearing cannot undo the wish
        // to nibble. This happens at frame 330, 60 frames before the camera opens, and again every
        // 600 frames.
        nibbles.ClearBrain();
        nibbles.brain().Moods().Nibble = 1;
    };
    Create("Dinner").Add<Dinner>().ServeTo(AddFish(stage, *damsel, 6, {8, 0, 0}), *stage.Manager,
                                           Put("Flake", Ball(0.25f), Paint({0.8f, 0.35f, 0.15f}), {}));
}

// Twelve fish in front of a wall: minnows, or the kinds in `ChosenKinds`.
void BuildShoal() {
    std::vector<FishData*> kinds{World::Now().Content().Find<FishData>("WhiteCloudMinnow")};
    if (!ChosenKinds().Names.empty()) kinds = OnlyChosen(CatalogueOf<FishData>());
    float largest = 0;
    for (const FishData* kind : kinds) largest = Max(largest, kind->realSizeInCm);
    // Tank and camera distance grow together with the largest kind, so big fish fill the picture
    // much as small ones do. A largest size of 24 gives 3, a tank of 180 by 120 by 120 and a
    // camera 228 away; sizes up to 8 keep the basic room.
    const float room = Max(largest / 8, 1.0f);
    const tests::StageParts stage = FishStage(Vector3(60, 40, 40) * room);
    Look({0, 0, -76 * room}, {}, PaleWater);
    Camera::Main()->SetFieldOfView(46);
    LookFrom(570);
    Sun({60, 20, 0});
    for (int i = 0; i < 12; ++i) {
        // The kinds are dealt out in turn: with five of them, the first two get three fish each
        // and the others two. The list must not be empty, as the remainder would then divide by
        // zero.
        FishData& kind = *kinds[static_cast<size_t>(i) % kinds.size()];
        N_Fish& fish = AddFish(stage, kind, kind.realSizeInCm, {});
        fish.ResetPosition();
        fish.SetCamera(Camera::Main());
    }
}

} // namespace

std::span<const TestScene> FishScenes() {
    // The returned span only points at this array, so the array is static to outlive the call.
    // Where a builder calls LookFrom, the first number in its entry lies above the frame given
    // there, as 450 and 445 for the swim strip.
    static const TestScene all[] = {
        {"SwimStrip",
         "Ten moments of one beat from above: a slim, a tall and a flat fish, each slow, cruising and fast. One wave "
         "that grows towards the tail, a quiet head",
         BuildSwimStrip, 450, 1500, 580, false},
        {"Turn",
         "A fish turns by 90 and by 170 degrees, a fifth of a second apart, from above and from the front: the body "
         "follows its head round the curve",
         BuildTurn, 370, 1500, 540, false},
        {"Fins",
         "Fins spread in anger, folded at speed, trailing in a turn and folded under a stone: each ray can be seen",
         BuildFins, 180, 1200, 800, false},
        {"KindsOfFins", "Four kinds of fish near by in slow swimming: no gap between fins and body", BuildKindsOfFins,
         90, 1200, 800, false},
        {"States",
         "One species healthy, sick and selected, recoloured, with a sticker and young, in its egg, and as it is far "
         "away",
         BuildStates, 6, 1200, 800, false},
        {"AtTheBottom",
         "Catfish on the floor and one on the glass, pumping with its mouth; a damsel nibbles, another takes food",
         BuildAtTheBottom, 420, 1000, 640, false},
        {"Shoal", "Twelve minnows, or others: they keep together and turn one after the other", BuildShoal, 600, 960,
         640, false},
    };
    return all;
}

} // namespace scenes
