/*
 * Fish, eggs and the adapter for other animals are tested inside a running FishTank. The tests
 * cover how sizes are rounded and enter identifiers, how an egg carries and releases its fish, and
 * how ShcCrab passes on state that was set before its animal was loaded. For the last, Shrimp
 * stands in as a minimal animal that records the calls it gets.
 */
#include "support/engine/FishTank.h"

#include "engine/contract/animals/IAnimal.h"
#include "engine/fish/others/CreatureEgg.h"
#include "engine/fish/others/ShcAnimal.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

#include <gtest/gtest.h>

namespace Shoalcore {
namespace {

using namespace platform;

TEST(FishTest, SizesAndSeedsNameWhatIsShared) {
    const std::shared_ptr<FishData> species = PlainFish();
    FishTank tank;
    // Sizes are rounded to whole centimetres, with halves going to the even number: 10.5 becomes
    // 10, but 11.5 becomes 12.
    const std::pair<float, float> sizes[] = {{9.25f, 9}, {9.75f, 10}, {10.5f, 10}, {11.5f, 12}};
    for (const auto& [wanted, rounded] : sizes) EXPECT_EQ(tank.Add(*species, wanted).SizeInCm(), rounded);
    const N_Fish& fish = tank.Add(*species, 4);
    EXPECT_EQ(fish.Identifier(), "PlainFish&0"); // the test's settings support no phenotypes, so the seed is 0
    // The mesh's identifier extends the fish's own by a part for the size, here 40 for 4 cm.
    EXPECT_EQ(fish.IdentifierForMesh(), "PlainFish&0&40");
}

TEST(EggTest, HoldsItsCreatureInItsMiddle) {
    const std::shared_ptr<FishData> species = PlainFish();
    FishTank tank;
    N_Fish& fish = tank.Add(*species, 4);
    SceneObject& object = Create("Egg");
    // The object stays inactive until its body, collider and renderer are in place, so the egg is
    // activated with its neighbours present.
    object.SetActive(false);
    object.Add<RigidBody>();
    object.Add<SphereCollider>();
    object.Add<MeshRenderer>();
    auto& egg = object.Add<CreatureEgg>();
    object.SetActive(true);
    fish.SetIsEgg(true);
    egg.SetContent(fish);
    egg.PlaceInCurrentTank();
    EXPECT_NEAR(object.Transform().Position().y, tank.Tank->BottomY() + 2.2f, 0.05f);
    SceneObject& eye = tank.Manager->Camera->Owner();
    eye.Transform().SetPose({0, 0, -45}, {});
    const Camera& camera = eye.Add<Camera>();
    for (int i = 0; i < 20; ++i) { // eggs must not be hidden by the buttons at the screen's edges
        egg.PlaceInCurrentTank();
        // The allowed range is 0.14 to 0.86 of the view's width. Placing is repeated because a
        // single place in the middle would prove little.
        EXPECT_NEAR(camera.WorldToViewport(object.Transform().Position()).x, 0.5f, 0.36f) << i;
    }
    tank.Run(3);
    // Taken after a short run, so that settling into the egg doesn't count towards the 45 degrees
    // turned.
    const Quaternion before = fish.Transform().Rotation();
    tank.Run(60);
    EXPECT_LT(Distance(fish.centerPosition(), object.Transform().Position()), 0.1f);
    EXPECT_NEAR(Angle(before, fish.Transform().Rotation()), 45, 2);
    // After hatching, the fish swims off slowly from where the egg was.
    const Vector3 nest = fish.centerPosition();
    egg.Clear();
    object.SetActive(false);
    fish.SetIsEgg(false);
    for (int i = 0; i < 30; ++i) {
        tank.Run();
        EXPECT_LT(fish.myRigidbody()->Velocity().Length(), 3 * fish.SizeInCm()) << i;
        // The distance from mouth to tail shows that the body stays stretched out: a fish of 4 cm
        // must keep more than 3.6 cm.
        EXPECT_GT(Distance(fish.mouthPosition(), fish.tailPosition()), 0.9f * fish.SizeInCm()) << i;
    }
    EXPECT_LT(Distance(fish.centerPosition(), nest), fish.SizeInCm());
    fish.MovePosition({});
    tank.Run(3);
    EXPECT_LT(fish.Transform().Position().Length(), 2);
}

// A minimal animal whose public fields let the test see what the adapter passed on. It needs a
// MeshRenderer on the same object, because renderer() dereferences the one it looks up.
class Shrimp : public Component, public virtual IAnimal {
public:
    float Size = 0.2f;
    bool IsPaused = false, Frozen = false;
    int Brains = 0;

    std::string SpeciesName() const override { return "Shrimp"; }
    SceneObject& sceneObject() const override { return Owner(); }
    platform::Transform& myTransform() const override { return Component::Transform(); }
    // There is no physics body, so callers have to cope with null here.
    RigidBody* myRigidbody() const override { return nullptr; }
    Vector3 centerPosition() const override { return myTransform().Position(); }
    Renderer& renderer() const override { return *Owner().Get<MeshRenderer>(); }
    float sizeInCm() const override { return 4 * Size; }
    float relativeSize() const override { return Size; }
    void SetRelativeSize(float size, float) override { Size = size; }
    void SetPose(Vector3 position, Quaternion rotation) override { myTransform().SetPose(position, rotation); }
    // A fixed place with distinct x and z, which the test can recognise in the crab's position.
    PoseInTank FindRestingPlace(const IAquarium& tank) const override { return {{1, tank.BottomY(), 2}, {}}; }
    void Pause(bool pause) override { IsPaused = pause; }
    void MakeUnresponsive(bool unresponsive) override { Frozen = unresponsive; }
    void ResetBrain() override { ++Brains; }
    void Knock() override {}
    void SetSickness(float) override {}
    void SetCustomizedColorTexture(Ref<RenderTexture>) override {}
    void ResetColorCustomization() override {}
};

// Calls made before loading must neither fail nor be lost: InitAfterLoad has to bring the new
// animal to the state the crab has reached by then.
TEST(AdapterTest, AnimalsLoadAfterTheyJoinedTheirTank) {
    FishTank tank;
    ShcCrab& crab = ShcCrab::Create(tank.Tank);
    EXPECT_EQ(tank.Tank->creatures().size(), 1u);
    crab.ResetPosition(); // its body isn't loaded yet
    crab.Pause(true);
    crab.SetIsEgg(true);
    // Takes back the pause but not the egg state, which keeps the animal paused by itself.
    crab.Pause(false);

    SceneObject& object = Create("Shrimp");
    object.Add<MeshRenderer>();
    auto& shrimp = object.Add<Shrimp>();
    crab.InitAfterLoad(shrimp, 0.5f);
    EXPECT_TRUE(object.Transform().IsBelow(crab.Owner().Transform()));
    // The relative size 0.5 given at loading replaces the shrimp's initial 0.2, and 4 * 0.5 makes
    // 2 cm.
    EXPECT_EQ(crab.SizeInCm(), 2);
    EXPECT_EQ(crab.centerPosition(), Vector3(1, tank.Tank->BottomY(), 2));
    EXPECT_GT(shrimp.Brains, 0);
    EXPECT_TRUE(shrimp.IsPaused); // still paused, as it is an egg
    EXPECT_TRUE(shrimp.Frozen);
    crab.SetIsEgg(false);
    // With the egg state gone, no reason to pause remains, since the last request was
    // Pause(false).
    EXPECT_FALSE(shrimp.IsPaused);
}

} // namespace
} // namespace Shoalcore
