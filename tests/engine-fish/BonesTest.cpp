/*
 * Puts fish on the older skeleton into a simulated tank and checks the number and places of the
 * bones, the fit of skin and skeleton at rest, and the wave and the turn that run through the
 * spine; a last test moves a single fin rod. OldFish holds the species and what is built from it,
 * and makes the bones at once. The bones start on a body 100 long; ScaleBones brings them to the
 * size of the fish before they are compared with the mesh or animated.
 */
#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/bones/FishBoneBuilder.h"
#include "engine/fish/fins/FishFinSpineCollider.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/FishTank.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace Shoalcore {
namespace {

using namespace platform;

// A fish of 10 cm on the older skeleton, at the origin.
struct OldFish {
    explicit OldFish(std::shared_ptr<FishData> kind) : species(std::move(kind)) {
        species->PrepareAfterLoad();
        settings.lodData = {{12, 0, true, true, true}};
        bones = &builder->AddBones(Create("Fish"));
    }

    // Must stay the first member: members are set up in the order of their declaration, and
    // constructor and builder both refer to the species.
    std::shared_ptr<FishData> species;
    FishGeneratorConfig settings;
    FishConstructor constructor{*species};
    std::unique_ptr<FishBoneBuilder> builder =
        std::make_unique<FishBoneBuilder>(*species, constructor, settings, 10.0f);
    FishBones* bones = nullptr;
};

// Changes the given species itself and hands it back. Only the left fins are named; their right
// twins come with them.
std::shared_ptr<FishData> Finned(std::shared_ptr<FishData> species) {
    for (const BodyExtensionType type : {BodyExtensionType::BackFin, BodyExtensionType::PectoralFinLeft,
                                         BodyExtensionType::PelvicFinLeft, BodyExtensionType::TailFinVert})
        AddExtension(*species, type);
    return species;
}

TEST(BonesTest, EachPartHasItsBones) {
    FishTank tank;
    OldFish fish(Finned(PlainFish()));
    FishBones& bones = *fish.bones;
    EXPECT_EQ(bones.spineBoneInfo.size(), 6u);
    EXPECT_EQ(bones.spineBoneInfo.back().transform->Position().x, 100);
    EXPECT_EQ(bones.extensionBoneInfo.size(), 5u); // two for each pair; the tail fin hangs on the spine
    EXPECT_EQ(fish.builder->bonesList().size(), 8u + 6 + 5);
    // A left bone has its right twin at the next index, at the same place but with z reversed.
    for (const int left : bones.boneIndicesToBeMirrored) {
        const auto place = [&](int bone) { return fish.builder->bonesList()[static_cast<size_t>(bone)]->Position(); };
        EXPECT_LT(place(left).z, 0);
        EXPECT_EQ(place(left + 1), place(left) * Vector3(1, 1, -1));
    }
    EXPECT_EQ(bones.boneIndicesToBeMirrored.size(), 3u);
    EXPECT_EQ(bones.Owner().GetAllInChildren<HullCollider>().size(), 5u);
}

// At rest, the drawn skin must equal the mesh as it was built, for bodies with and without fins.
TEST(BonesTest, TheSkinFitsTheSkeleton) {
    FishTank tank;
    for (const auto& species : {Finned(PlainFish()), FlatFish()}) {
        OldFish fish(species);
        const Ref<Mesh> mesh = fish.builder->GetMesh();
        fish.bones->ScaleBones(fish.builder->modelScale(), fish.builder->modelOffset());
        auto& skin = Create("Skin").Add<SkinnedRenderer>();
        skin.SetMesh(mesh);
        skin.SetBones(fish.builder->bonesList());
        tank.Run(2);
        const Ref<Mesh> shown = New<Mesh>();
        skin.Bake(*shown);
        // Without this, an empty mesh would pass, as the loop below would find no difference.
        ASSERT_GT(mesh->Positions().size(), 100u);
        float furthest = 0;
        for (size_t i = 0; i < mesh->Positions().size(); ++i)
            furthest = Max(furthest, Distance(mesh->Positions()[i], shown->Positions()[i]));
        EXPECT_LT(furthest, 0.001f) << species->Name;
    }
}

TEST(BonesTest, AWaveRunsFromHeadToTailAndGrows) {
    FishTank tank;
    OldFish fish(PlainFish());
    FishBones& bones = *fish.bones;
    bones.ScaleBones(fish.builder->modelScale(), fish.builder->modelOffset());
    bones.StartAnimating();
    constexpr int Beat = 50;
    std::vector<float> most(6, 0);
    std::vector<int> when(6, 0);
    for (int frame = 0; frame < 3 * Beat; ++frame) {
        tank.Run();
        // One beat advances the phase by 100, that is by 2 per frame. The first two beats let the
        // movement settle; only the third is measured.
        bones.UpdateSwimPhase(100.0f / Beat);
        bones.UpdateSpine(0.5f, {}, 0);
        if (frame < 2 * Beat) continue;
        for (size_t i = 1; i < most.size(); ++i) {
            const float aside = bones.spineBoneInfo[i].transform->Position().z;
            if (aside > most[i]) most[i] = aside, when[i] = frame;
        }
    }
    for (size_t i = 2; i < most.size(); ++i) {
        EXPECT_GT(most[i], most[i - 1]) << i;
        // Frames are compared within a beat: a peak at 145 followed by one at 103 gives (103 - 145
        // + 50) % 50 = 8 frames later. From half a beat on, the wave could as well be running
        // forwards.
        const int later = (when[i] - when[i - 1] + Beat) % Beat;
        EXPECT_GT(later, 0) << i;
        EXPECT_LT(later, Beat / 2) << i;
    }
    EXPECT_NEAR(most.back(), 1, 0.5f); // in cm: a tenth of its length

    // When the fish turns, its head turns first and its tail last.
    const auto turned = [&](size_t i) { return std::fabs(bones.spineBoneInfo[i].lastBendAngle.y); };
    // Turns by 2 degrees at a time up to 60, without running the tank in between, so the spine is
    // still bent when it is measured.
    for (int frame = 1; frame <= 30; ++frame) {
        bones.Transform().SetRotation(AngleAxis(static_cast<float>(2 * frame), AxisY));
        bones.UpdateSpine(0, {}, 0);
    }
    EXPECT_GT(turned(0), turned(2));
    EXPECT_GT(turned(2), turned(5));

    bones.StopAnimating();
    for (int frame = 0; frame < 70; ++frame) {
        tank.Run();
        bones.UpdateSpine(1, {}, 0);
    }
    // By now the last bone has caught up with the whole turn of 60 degrees.
    EXPECT_NEAR(turned(5), 60, 2);
}

TEST(FinTest, RodsKeepToTheirRoot) {
    FishTank tank;
    auto& rod = FishFinSpineCollider::Create(Create("Fin"), {1, 2, 3}, AxisY, 4, nullptr);
    tank.Run(5);
    rod.rootPosition = {5, 2, 3};
    rod.dirVector = AxisX;
    tank.Run(60);
    // The rod lies along its own z axis, 4 long, so its tip belongs at (5, 2, 3) + (4, 0, 0).
    EXPECT_LT(Distance(rod.Transform().PointToWorld({0, 0, 4}), {9, 2, 3}), 0.05f);
}

} // namespace
} // namespace Shoalcore
