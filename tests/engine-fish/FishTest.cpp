#include "support/engine/FishTank.h"

#include "engine/contract/IAnimal.h"
#include "engine/fish/N_FishConstructionParameters.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/fish/fins/FishFinVerlet.h"
#include "engine/fish/others/CreatureEgg.h"
#include "engine/fish/others/ShcAnimal.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {
namespace {

using namespace platform;

TEST(FishTest, SizesAndSeedsNameWhatIsShared) {
    const std::shared_ptr<FishData> species = PlainFish();
    FishTank tank;
    const std::pair<float, float> sizes[] = {{9.25f, 9}, {9.75f, 10}, {10.5f, 10}, {11.5f, 12}};
    for (const auto& [wanted, rounded] : sizes) EXPECT_EQ(tank.Add(*species, wanted).SizeInCm(), rounded);
    const N_Fish& fish = tank.Add(*species, 4);
    EXPECT_EQ(fish.Identifier(), "PlainFish&0"); // without phenotypes
    EXPECT_EQ(fish.IdentifierForMesh(), "PlainFish&0&40");
}

// Whatever happens in whatever order: what a body does follows from what is true now.
TEST(FishTest, StatesDontUndoEachOther) {
    const std::shared_ptr<FishData> species = PlainFish();
    FishTank tank;
    auto& fish = dynamic_cast<N_Fish&>(*tank.Shc->CreateCreature(species.get(), 1, 6));
    const N_FishRagdoll& body = fish.ragdoll();
    const RigidBody& head = body.headRigidbody();
    EXPECT_TRUE(head.Kinematic()); // it has no place yet
    EXPECT_FALSE(head.Collides());
    bool placed = false, paused = false, egg = false, hidden = false, stiff = false;
    Random random(7);
    for (int i = 0; i < 300; ++i) {
        const bool on = random.Int(0, 2) == 1;
        switch (random.Int(0, 8)) {
        case 0: fish.Pause(paused = on); break;
        case 1: fish.SetIsEgg(egg = on); break;
        case 2: fish.Hide(hidden = on); break;
        case 3:
            stiff = on;
            fish.SetOptimizationLevel(on ? FishOptimizationLevel::NoAnimation : FishOptimizationLevel::Default);
            break;
        case 4:
            fish.ResetPosition();
            placed = true;
            break;
        case 5: fish.SetScale(random.Float(0.5f, 1.5f)); break;
        case 6: fish.SetSickness(random.Float(0, 1)); break;
        default: tank.Run(random.Int(1, 4));
        }
        ASSERT_EQ(head.Kinematic(), !placed || paused || egg || hidden) << i;
        ASSERT_EQ(head.Collides(), placed && !egg && !hidden) << i;
        ASSERT_EQ(body.tailRigidbody().Collides(), placed && !egg && !hidden && !stiff) << i;
    }
    fish.Pause(false), fish.SetIsEgg(false), fish.Hide(false);
    fish.SetOptimizationLevel(FishOptimizationLevel::Default);
    fish.Pause(true);
    fish.ragdoll().SetToNullPos();
    EXPECT_NEAR(Distance(fish.tailPosition(), fish.Transform().Position()), fish.SizeInCmScaled(), 0.01f);
}

TEST(FishTest, SkinHangsOnTheRightBones) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->skullEndX = 20;
    FishTank tank;
    const N_Fish& fish = tank.Add(*species, 10);
    N_FishConstructionParameters parameters(*species, tank.Shc->fishGeneratorConfig(), 10);
    parameters.fishSkinner.SetRagdoll(fish.ragdoll());
    const auto weight = [&](float x, BoneHint hint = BoneHint::None, float power = 1) {
        return parameters.fishSkinner.GetBoneWeight({x, 0, -1}, hint, nullptr, power);
    };
    struct Case {
        BoneWeight got;
        int bone;
        float share;
        int next;
    };
    const Case cases[] = {{weight(30), 7, 0.6875f, 8},
                          {weight(100), 11, 0.5f, 12},
                          {weight(30, BoneHint::UpperJaw, 0.25f), 1, 0.25f, 0},
                          {weight(30, BoneHint::LowerJaw, 0.25f), 2, 0.25f, 3}};
    for (const Case& one : cases) {
        EXPECT_EQ(one.got.Bones[0], one.bone);
        EXPECT_NEAR(one.got.Weights[0], one.share, 1e-4f);
        EXPECT_EQ(one.got.Bones[1], one.next);
        EXPECT_NEAR(one.got.Weights[0] + one.got.Weights[1], 1, 1e-6f);
    }
    EXPECT_EQ(weight(30, BoneHint::Eye).Bones[0], 4);
    EXPECT_TRUE(fish.ragdoll().BoneIdxHasToBeMirrored(4));
    EXPECT_FALSE(fish.ragdoll().BoneIdxHasToBeMirrored(5));
}

// Left bones, which stand for their right partners on the other half of the skin.
TEST(FishTest, AntennaeBendAlongTheirBones) {
    const std::shared_ptr<FishData> species = PlainFish();
    const BodyExtensionData& antenna = AddExtension(*species, BodyExtensionType::Antenna);
    FishTank tank;
    const N_Fish& fish = tank.Add(*species, 10);
    const std::vector<int>& bones = fish.ragdoll().antennae().front().bones;
    ASSERT_EQ(bones.size(), 6u);
    N_FishConstructionParameters parameters(*species, FishTank::Layers(), 10);
    parameters.fishSkinner.SetRagdoll(fish.ragdoll());
    const struct {
        float along;
        size_t bone;
        float share;
    } cases[] = {{0.002f, 0, 1}, {0.5f, 2, 0.9375f}, {0.7f, 4, 1}};
    for (const auto& [along, bone, share] : cases) {
        const BoneWeight weight = parameters.fishSkinner.GetBoneWeight({}, BoneHint::Extension, &antenna, along);
        EXPECT_EQ(weight.Bones[0], bones[bone]) << along;
        EXPECT_NEAR(weight.Weights[0], share, 1e-4f) << along;
        EXPECT_TRUE(fish.ragdoll().BoneIdxHasToBeMirrored(weight.Bones[0]));
    }
}

// One ray with three points on one bone.
FinMesh OneRay() {
    FinMesh fin;
    RootFishFinVerletParticle root;
    root.finType = FinType::BackFin;
    root.upDirection = AxisY;
    root.downDirection = AxisX;
    root.boneWeight = {{0}, {1}};
    fin.roots = {root};
    for (int i = 1; i < 4; ++i) fin.particles.push_back({{0, static_cast<float>(i), 0}, 0.7f, true});
    return fin;
}

TEST(FinTest, RaysTrailEvenlyAtAnyFrameRate) {
    const World world({.ContentFolder = ""});
    Transform& bone = Create("Bone").Transform();
    for (const int rate : {30, 50, 60, 120}) {
        FishFinVerlet verlet;
        const Matrix4 pose;
        Transform* const bones[] = {&bone};
        verlet.SetSkeleton(bones, {&pose, 1});
        verlet.AddFin(OneRay(), 1, 4);
        bone.SetPosition({});
        verlet.SetToBasePosition();
        const float seconds = 1 / static_cast<float>(rate);
        float least = 1e9f, most = 0;
        for (int i = 0; i < rate * 3; ++i) {
            bone.SetPosition(bone.Position() - Vector3(20 * seconds, 0, 0));
            verlet.Update(seconds, false);
            if (i < rate * 2) continue;
            const float way = verlet.Positions()[3].x - verlet.Positions()[0].x;
            least = Min(least, way), most = Max(most, way);
        }
        EXPECT_GT(least, 0.05f) << rate; // it trails
        EXPECT_LT(most - least, 0.01f * 3) << rate;
    }
}

TEST(FinTest, FoldsTowardsItsOtherDirection) {
    const World world({.ContentFolder = ""});
    Transform& bone = Create("Bone").Transform();
    FishFinVerlet verlet;
    const Matrix4 pose;
    Transform* const bones[] = {&bone};
    verlet.SetSkeleton(bones, {&pose, 1});
    verlet.AddFin(OneRay(), 1, 4);
    verlet.SetDownAmount(FinType::AnalFin, 1); // another fin
    verlet.SetToBasePosition();
    EXPECT_EQ(verlet.Positions()[3], Vector3(0, 3, 0));
    verlet.SetDownAmount(FinType::BackFin, 1);
    for (int i = 0; i < 300; ++i) verlet.Update(1 / 60.0f, false);
    EXPECT_LT(Distance(verlet.Positions()[3], {3, 0, 0}), 0.05f);
}

// A step every 16 ms; what is left over counts in the next frame.
TEST(FinTest, StepsDontFollowFrames) {
    const World world({.ContentFolder = ""});
    Transform& bone = Create("Bone").Transform();
    const auto tipAfter = [&](std::initializer_list<float> frames) {
        FishFinVerlet verlet;
        const Matrix4 pose;
        Transform* const bones[] = {&bone};
        verlet.SetSkeleton(bones, {&pose, 1});
        verlet.AddFin(OneRay(), 1, 4);
        verlet.SetToBasePosition();
        verlet.SetDownAmount(FinType::BackFin, 1);
        for (const float seconds : frames) verlet.Update(seconds, false);
        return verlet.Positions()[3];
    };
    EXPECT_EQ(tipAfter({0.01f}), Vector3(0, 3, 0));
    EXPECT_GT(tipAfter({0.01f, 0.01f}).x, 0);
}

// Fins of soft rays on a fish of 10 cm.
struct SoftFins {
    explicit SoftFins(std::shared_ptr<FishData> kind) : species(std::move(kind)) {
        AddSoftFins(*species);
        species->PrepareAfterLoad();
        N_Fish& fish = tank.Add(*species, 10);
        N_FishConstructionParameters parameters(*species, FishTank::Layers(), 10);
        parameters.fishSkinner.SetRagdoll(fish.ragdoll());
        animator.Init(fish, parameters, {});
    }
    std::shared_ptr<FishData> species;
    FishTank tank;
    FishFinAnimator& animator = Create("Fins").Add<FishFinAnimator>();
};

// Two-sided in the game's material, so each point is there once.
TEST(FinTest, FinsFillTheirMesh) {
    SoftFins soft(TallFish());
    FishFinAnimator& fins = soft.animator;
    int count = 0, points = 0, triangles = 0;
    for (const FinData* fin : soft.species->combinedFinData()) {
        const int sides = fin->isPairedFin() ? 2 : 1;
        count += sides;
        points += sides * fin->lengthSteps() * fin->heightSteps();
        triangles += sides * 2 * (fin->lengthSteps() - 1) * (fin->heightSteps() - 1);
    }
    EXPECT_EQ(fins.finCount(), count);
    const int gaps = static_cast<int>(fins.mesh()->Positions().size()) - points; // closed beside the body
    EXPECT_EQ(static_cast<int>(fins.mesh()->Triangles().size()), 3 * (triangles + gaps));
    std::vector<int> uses(fins.mesh()->Positions().size());
    for (const int corner : fins.mesh()->Triangles()) ++uses.at(static_cast<size_t>(corner));
    EXPECT_EQ(std::ranges::count(uses, 0), 0);
}

TEST(FinTest, TheFartherFinIsDrawnFirst) {
    SoftFins soft(PlainFish());
    FishFinAnimator& fins = soft.animator;
    ASSERT_GE(fins.finCount(), 2);
    const std::vector<int> all(fins.mesh()->Triangles().begin(), fins.mesh()->Triangles().end());
    Camera& camera = Create("Eye").Add<Camera>();
    fins.SetCamera(&camera);
    std::vector<int> drawn[2];
    for (const int side : {0, 1}) {
        camera.Transform().SetPosition({0, 0, side ? 100.0f : -100.0f});
        fins.SetFinsToBasePosition();
        fins.UpdateMeshData();
        drawn[side].assign(fins.mesh()->Triangles().begin(), fins.mesh()->Triangles().end());
        EXPECT_TRUE(std::is_permutation(all.begin(), all.end(), drawn[side].begin(), drawn[side].end()));
        const auto away = [&](int point) {
            return Distance(fins.mesh()->Positions()[static_cast<size_t>(point)], camera.Transform().Position());
        };
        EXPECT_GT(away(drawn[side].front()), away(drawn[side].back()));
    }
    EXPECT_NE(drawn[0], drawn[1]);
}

TEST(EggTest, HoldsItsCreatureInItsMiddle) {
    const std::shared_ptr<FishData> species = PlainFish();
    FishTank tank;
    N_Fish& fish = tank.Add(*species, 4);
    SceneObject& object = Create("Egg");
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
    tank.Run(3);
    const Quaternion before = fish.Transform().Rotation();
    tank.Run(60);
    EXPECT_LT(Distance(fish.centerPosition(), object.Transform().Position()), 0.1f);
    EXPECT_NEAR(Angle(before, fish.Transform().Rotation()), 45, 2);
    egg.Clear();
    fish.SetIsEgg(false);
    fish.MovePosition({});
    tank.Run(3);
    EXPECT_LT(fish.Transform().Position().Length(), 2);
}

class Shrimp : public Component, public virtual IAnimal {
public:
    float Size = 0.2f;
    bool IsPaused = false, Frozen = false;
    int Brains = 0;

    std::string SpeciesName() const override { return "Shrimp"; }
    SceneObject& sceneObject() const override { return Owner(); }
    platform::Transform& myTransform() const override { return Component::Transform(); }
    RigidBody* myRigidbody() const override { return nullptr; }
    Vector3 centerPosition() const override { return myTransform().Position(); }
    Renderer& renderer() const override { return *Owner().Get<MeshRenderer>(); }
    float sizeInCm() const override { return 4 * Size; }
    float relativeSize() const override { return Size; }
    void SetRelativeSize(float size, float) override { Size = size; }
    void SetPose(Vector3 position, Quaternion rotation) override { myTransform().SetPose(position, rotation); }
    PoseInTank FindRestingPlace(const IAquarium& tank) const override { return {{1, tank.BottomY(), 2}, {}}; }
    void Pause(bool pause) override { IsPaused = pause; }
    void MakeUnresponsive(bool unresponsive) override { Frozen = unresponsive; }
    void ResetBrain() override { ++Brains; }
    void Knock() override {}
    void SetSickness(float) override {}
    void SetCustomizedColorTexture(Ref<RenderTexture>) override {}
    void ResetColorCustomization() override {}
};

TEST(AdapterTest, AnimalsLoadAfterTheyJoinedTheirTank) {
    FishTank tank;
    ShcCrab& crab = ShcCrab::Create(tank.Tank);
    EXPECT_EQ(tank.Tank->creatures().size(), 1u);
    crab.ResetPosition(); // nobody there yet
    crab.Pause(true);
    crab.SetIsEgg(true);
    crab.Pause(false);

    SceneObject& object = Create("Shrimp");
    object.Add<MeshRenderer>();
    auto& shrimp = object.Add<Shrimp>();
    crab.InitAfterLoad(shrimp, 0.5f);
    EXPECT_TRUE(object.Transform().IsBelow(crab.Owner().Transform()));
    EXPECT_EQ(crab.SizeInCm(), 2);
    EXPECT_EQ(crab.centerPosition(), Vector3(1, tank.Tank->BottomY(), 2));
    EXPECT_GT(shrimp.Brains, 0);
    EXPECT_TRUE(shrimp.IsPaused); // it is an egg still
    EXPECT_TRUE(shrimp.Frozen);
    crab.SetIsEgg(false);
    EXPECT_FALSE(shrimp.IsPaused);
}

} // namespace
} // namespace Shoalcore
