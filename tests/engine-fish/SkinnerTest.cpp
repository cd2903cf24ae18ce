#include "engine/fish/N_FishConstructionParameters.h"
#include "engine/fish/body/FishMeshBuilder.h"
#include "engine/maths/ShcHelper.h"
#include "platform/drawing/Mesh.h"
#include "support/engine/FishTank.h"

#include <gtest/gtest.h>

#include <map>

namespace Shoalcore {
namespace {

using namespace platform;
using Bone = N_FishRagdoll::Bone;

// A fish of 10 cm, and what ties its skin to its bones.
struct Skinned {
    explicit Skinned(FishData& species)
        : fish(tank.Add(species, 10)), parameters(species, FishTank::Layers(), 10), skinner(parameters.fishSkinner) {
        skinner.SetRagdoll(fish.ragdoll());
    }
    // Returns the bones that move the skin at `place`, with their weights. Leaves out weights of 0.
    std::map<int, float> Weights(Vector3 place, BoneHint hint = BoneHint::None, float power = 1,
                                 const BodyEnhancementData* part = nullptr) const {
        std::map<int, float> found;
        const BoneWeight weight = skinner.GetBoneWeight(place, hint, part, power);
        for (size_t i = 0; i < 4; ++i)
            if (weight.Weights[i] > 1e-5f) found[weight.Bones[i]] += weight.Weights[i];
        return found;
    }
    FishTank tank;
    N_Fish& fish;
    N_FishConstructionParameters parameters;
    N_FishSkinner& skinner;
};

void ExpectWeights(const std::map<int, float>& got, const std::map<int, float>& wanted) {
    ASSERT_EQ(got.size(), wanted.size());
    for (const auto& [bone, share] : wanted) {
        ASSERT_TRUE(got.count(bone)) << bone;
        EXPECT_NEAR(got.at(bone), share, 0.003f) << bone;
    }
}

// The bones of the body's segments are at 2, 3.6, 5.2, 6.8, 8.4 and 10 cm.
TEST(SkinnerTest, SkinHangsOnTheRightBones) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->skullEndX = 20;
    const Skinned skin(*species);
    const struct {
        const char* about;
        float x;
        BoneHint hint;
        float power;
        std::map<int, float> wanted;
    } cases[] = {{"on the head", 16, BoneHint::None, 1, {{Bone::JawOrigin, 1}}},
                 {"between two segments", 30, BoneHint::None, 1, {{7, 0.6875f}, {8, 0.3125f}}},
                 {"on a segment", 52, BoneHint::None, 1, {{9, 1}}},
                 {"at the tail", 100, BoneHint::None, 1, {{11, 0.5f}, {12, 0.5f}}},
                 {"upper lip", 3, BoneHint::UpperJaw, 0.25f, {{Bone::UpperJaw, 0.25f}, {Bone::JawOrigin, 0.75f}}},
                 {"lower lip", 3, BoneHint::LowerJaw, 0.25f, {{Bone::LowerJaw, 0.25f}, {Bone::LowerJawScaler, 0.75f}}},
                 {"throat", 3, BoneHint::JawOrigin, 1, {{Bone::JawOrigin, 1}}},
                 {"neck", 30, BoneHint::Neck, 1, {{Bone::Head, 1}}},
                 {"eye", 13, BoneHint::Eye, 1, {{Bone::LeftEye, 1}}}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.about);
        ExpectWeights(skin.Weights({one.x, 0, -1}, one.hint, one.power), one.wanted);
    }
}

// Around the mouth the skin follows the jaws, less and less towards the ends of the range in which they swing.
TEST(SkinnerTest, SkinRoundTheMouthFollowsTheJaws) {
    const std::shared_ptr<FishData> species = PlainFish();
    const Skinned skin(*species);
    const BodyMouthData& mouth = *species->mouthData;
    const auto at = [&](float from, float range, float share) {
        const float angle = from + range * share;
        const Vector2 place = mouth.jawOriginPoint() + Vector2(-std::sin(angle), std::cos(angle)) * 3;
        return Vector3(place.x, place.y, -0.2f);
    };
    const float upper = mouth.realUpperJawAngle, upperRange = mouth.realUpperJawAnimationAngle - upper;
    const float lower = mouth.realLowerJawAnimationAngle;
    // This range contains the angle 0, so a full turn is added.
    const float lowerRange = mouth.realLowerJawAngle - lower + (lower > Pi ? 2 * Pi : 0);
    ASSERT_NEAR(ShcHelper::GetAngle(mouth.jawOriginPoint(), at(upper, upperRange, 0.5f).XY()), upper + upperRange / 2,
                1e-4f);
    ExpectWeights(skin.Weights(at(upper, upperRange, 0.01f)), {{Bone::UpperJaw, 0.99f}, {Bone::JawOrigin, 0.01f}});
    ExpectWeights(skin.Weights(at(upper, upperRange, 0.75f)), {{Bone::UpperJaw, 0.25f}, {Bone::JawOrigin, 0.75f}});
    ExpectWeights(skin.Weights(at(lower, lowerRange, 0.5f)),
                  {{Bone::LowerJaw, 0.25f}, {Bone::LowerJawScaler, 0.25f}, {Bone::JawOrigin, 0.5f}});
    // Beyond the range, the skin follows the head.
    ExpectWeights(skin.Weights(at(lower, lowerRange, -0.1f)), {{Bone::JawOrigin, 1}});
}

// A mouth on the underside, with its line at x = 11. The skin follows the jaws completely up to a distance of 2, then
// less and less, and not at all from 4 on.
TEST(SkinnerTest, SkinRoundAMouthBelowFollowsTheJaws) {
    const std::shared_ptr<FishData> species = FlatFish();
    const Skinned skin(*species);
    const auto at = [&](float x, float y = 1) { return skin.Weights({x, y, -0.01f}); };
    const std::map<int, float> head = {{Bone::JawOrigin, 1}};
    ExpectWeights(at(6.5f), head);
    ExpectWeights(at(8), {{Bone::UpperJaw, 0.5f}, {Bone::JawOrigin, 0.5f}});
    ExpectWeights(at(10), {{Bone::UpperJaw, 1}});
    ExpectWeights(at(12), {{Bone::LowerJaw, 1}});
    ExpectWeights(at(14), {{Bone::LowerJaw, 0.5f}, {Bone::JawOrigin, 0.5f}});
    ExpectWeights(at(15.5f), head);
    ExpectWeights(at(10, -1), head); // on its back
}

// Only the left antenna's bones are named here. On the other half of the skin, their right partners replace them.
TEST(SkinnerTest, AntennaeBendAlongTheirBones) {
    const std::shared_ptr<FishData> species = PlainFish();
    const BodyExtensionData& antenna = AddExtension(*species, BodyExtensionType::Antenna);
    const Skinned skin(*species);
    const std::vector<int>& bones = skin.fish.ragdoll().antennae().front().bones;
    ASSERT_EQ(bones.size(), 6u);
    const auto at = [&](float along) { return skin.Weights({}, BoneHint::Extension, along, &antenna); };
    ExpectWeights(at(0.002f), {{bones[0], 1}});
    ExpectWeights(at(0.5f), {{bones[2], 0.9375f}, {bones[4], 0.0625f}});
    ExpectWeights(at(0.7f), {{bones[4], 1}});
}

TEST(SkinnerTest, EachHalfHangsOnTheBonesOfItsSide) {
    const std::shared_ptr<FishData> species = PlainFish();
    AddExtension(*species, BodyExtensionType::Antenna);
    Skinned skin(*species);
    const N_FishRagdoll& body = skin.fish.ragdoll();
    FishMeshBuilder builder(*species, skin.parameters.fishConstructor, skin.skinner,
                            skin.parameters.fishMeshBuilderConfig);
    const Ref<Mesh> mesh = builder.GetMesh(body);
    std::map<int, int> uses;
    for (size_t i = 0; i < mesh->Positions().size(); ++i) {
        const BoneWeight& weight = mesh->BoneWeights()[i];
        float sum = 0;
        for (size_t k = 0; k < 4; ++k) {
            sum += weight.Weights[k];
            const int bone = weight.Bones[k];
            const bool paired = bone == Bone::LeftEye || bone == Bone::RightEye || bone >= body.extBoneStartIdx();
            if (!paired || weight.Weights[k] <= 0) continue;
            ++uses[bone];
            const float side = body.bones()[static_cast<size_t>(bone)]->Position().z;
            ASSERT_GE(mesh->Positions()[i].z * side, 0) << bone;
        }
        ASSERT_NEAR(sum, 1, 1e-4f);
    }
    EXPECT_EQ(uses.size(), 2 + body.antennae().front().bones.size());
    EXPECT_EQ(uses[Bone::LeftEye], uses[Bone::RightEye]);
}

} // namespace
} // namespace Shoalcore
