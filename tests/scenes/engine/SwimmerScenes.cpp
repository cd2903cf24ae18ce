/*
 * Lets newts, turtles and a shark swim in one stage and leaves frozen copies of them at set
 * frames, so that one picture shows a movement as a strip. `Bring` waits until an animal exists,
 * the two wrappers place it and return an `Actor` that hides its type, and `LeaveMoment` needs
 * nothing but that. The copies are laid out far above the stage, where the camera looks at them
 * from above.
 */
#include "engine/animals/bigfish/BigFish.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Quaternion.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

#include <functional>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// An animal of which pictures are taken.
struct Actor {
    // Asked anew for each copy, as the animal moves between them.
    std::function<Vector3()> Middle;
    // Borrowed from the animal, which must outlive this record.
    const Renderer* Skin = nullptr;
    float Length = 1;
};

// Steps the world until the library hands over the animal. The callback writes into a local
// variable, so the function must not return earlier, and it waits for as long as no animal comes.
template <class Animal, class Library, class Species>
Animal& Bring(Library& library, const Species& species) {
    Animal* made = nullptr;
    library.CreateCreature(species, library, [&made](Animal* one) {
        made = one;
        return true;
    });
    while (!made) World::Now().Frame(1.0 / 60);
    return *made;
}

Actor BringTetrapod(std::string_view name, Vector3 at) {
    using namespace TetrapodEngine;
    TetrapodLibrary& library = *Single<TetrapodLibrary>();
    Tetrapod& one = Bring<Tetrapod>(library, *library.GetTetrapodData(name));
    one.SetRelativeSize(1, 1);
    one.SetPose(at, {});
    // The length is read after the size is set and is not updated later.
    return {[&one] { return one.centerPosition(); }, &one.renderer(), one.sizeInCm()};
}

Actor BringBigFish(std::string_view name, Vector3 at) {
    using namespace BigFishEngine;
    using Library = AnimalLibrary<BigFishData, AnimalAddrData, BigFish>;
    BigFishLibrary& library = *Single<BigFishLibrary>();
    BigFish& one = Bring<BigFish>(static_cast<Library&>(library), *library.GetBigFishData(name));
    one.SetRelativeSize(0.5f);
    one.SetPosition(at);
    return {[&one] { return one.ragdoll().middle().Position(); }, &one.renderer(), one.ragdoll().sizeInUnits()};
}

// Adds a copy of the animal in its present pose, scaled to the length 1.
void LeaveMoment(const Actor& actor, Vector3 place) {
    // Throws if the renderer is not a skinned one, as only that can bake its pose.
    const auto& body = dynamic_cast<const SkinnedRenderer&>(*actor.Skin);
    const Ref<Mesh> posed = New<Mesh>();
    body.Bake(*posed);
    SceneObject& moment = Put("Moment", posed, body.FirstMaterial(), {});
    moment.Transform().SetLocalScale(One / actor.Length);
    // Puts the animal's middle, not its root, on `place`. If the root is 6 from the middle of an
    // animal 30 long, the copy's root is 0.2 from the place.
    moment.Transform().SetPose(place + (body.Transform().Position() - actor.Middle()) / actor.Length,
                               body.Transform().Rotation());
}

void BuildSwimmerMoments() {
    // The stage comes first, since the animals below are fetched from their libraries and already
    // run frames while they are made.
    tests::SetStage({.TankSize = {4000, 40, 4000}}, [](SceneObject& root) {
        Instantiate(*World::Now().Content().Load<SceneObject>("templates/engine/21-animals"), &root.Transform());
    });
    const struct {
        Actor Who;
        int Start, Step;                                                    // frames
    } rows[] = {{BringTetrapod("FireBelliedNewt", {0, -19.5f, 0}), 500, 8}, // walks
                {BringTetrapod("FireBelliedNewt", {300, 0, 0}), 1500, 6},   // swims
                {BringTetrapod("RedEaredSlider", {600, 0, 0}), 800, 14},
                {BringTetrapod("HawksbillTurtle", {900, 0, 0}), 1450, 16},
                {BringBigFish("BlacktipReefShark", {0, 300, 0}), 300, 14}};
    constexpr int Moments = 6;
    // Counted from when all animals exist. The last copies are due at frame 1530, so later starts
    // or longer steps may need a longer loop.
    for (int frame = 0; frame < 1640; ++frame) {
        World::Now().Frame(1.0 / 60);
        for (size_t row = 0; row < std::size(rows); ++row)
            for (int i = 0; i < Moments; ++i)
                if (frame == rows[row].Start + i * rows[row].Step)
                    LeaveMoment(rows[row].Who,
                                {static_cast<float>(i) * 1.15f - 2.9f, 9000, 2 - static_cast<float>(row)});
    }
    Camera& eye = Look({0, 9010, 0}, {0, 9000, 0}, {0.45f, 0.55f, 0.6f, 1});
    // Straight down there is no natural upward direction, so the turn is set outright. Greater z
    // is then higher in the picture, which puts the first row on top.
    eye.Transform().SetRotation(FromEuler(90, 0, 0));
    eye.SetOrthographic(true);
    eye.SetHalfHeight(2.6f);
    Sun();
}

} // namespace

std::span<const TestScene> SwimmerScenes() {
    static const TestScene all[] = {
        {"SwimmerMoments",
         "From above, moment by moment: a newt that walks and one that swims, a turtle that rows and one that flies, a "
         "shark that bends",
         BuildSwimmerMoments, 2, 1050, 790, false},
    };
    return all;
}

} // namespace scenes
