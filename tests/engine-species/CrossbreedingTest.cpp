/*
 * Crosses species in many combinations and checks that the hybrids are whole, the same for the
 * same name, and shared by all who ask for them. Cross makes a recipe from a seed and merges two
 * parents; Check then builds the body and examines mesh, eye, belly, mouth, fins and patterns. The
 * later tests pin down how seeds become recipes, and how the fish library turns names into records
 * and handles bad input.
 */
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "Bodies.h"
#include "engine/RegisterTypes.h"
#include "engine/base/ShcManager.h"
#include "engine/fish/textures/SideTexture.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/CrossbreedLibrary.h"
#include "engine/species/FishLibrary.h"
#include "engine/species/SpeciesCheck.h"
#include "engine/species/crossbreeding/MixData.h"
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "support/engine/PlainFish.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <bit>
#include <cstdlib>

namespace Shoalcore {
namespace {

using namespace platform;

class CrossbreedingTest : public testing::Test {
protected:
    CrossbreedingTest() {
        RegisterEngineTypes(world.Content());
        // The order matters: slim and flat must stay the last two entries, as the test of all
        // species finds them by position.
        for (FishData* species : world.Content().All<FishData>()) all.push_back(HoldSpecies(*species));
        all.push_back(SlimFish());
        AddSoftFins(*all.back());
        AddGills(*all.back(), 2);
        all.push_back(FlatFish());
    }

    // With limited set, the seed is reduced to one of a few variants of the pair; without it, the
    // recipe follows a random sequence started by the seed.
    std::shared_ptr<FishData> Cross(FishData& a, FishData& b, int seed, bool limited = true) {
        MixData mix(seed, limited, a, b);
        return Merge(a, b, mix, a.Name + " " + b.Name + " " + std::to_string(seed));
    }

    // Expects what must hold for any fish.
    void Check(FishData& fish) {
        SCOPED_TRACE(fish.Name);
        // Only faults whose text starts with extensionData fail the test; others are passed over.
        for (const std::string& fault : FindFaults(fish)) EXPECT_FALSE(fault.starts_with("extensionData")) << fault;
        BuiltBody body(fish, 20);
        for (const Vector3 position : body.Mesh().Positions())
            ASSERT_TRUE(std::isfinite(position.SqrLength()) && position.Length() < 100);
        EXPECT_EQ(body.OpenEdges(), "");
        // The eye's centre must lie strictly inside the side outline at its own x. Hammerheads are
        // exempt.
        const ShcHelper::Extent eye = ShcHelper::GetMinMaxY(fish.bezierSide, fish.eyeData.center.x);
        EXPECT_TRUE(fish.isHammerhead() || (fish.eyeData.center.y > eye.min && fish.eyeData.center.y < eye.max));
        // The skin must not be torn at the belly where two pieces of the outline meet.
        for (size_t i = 0; i < fish.bezierSide.points().size(); i += 3) {
            // Every third point of the curve is a joint; the two between are control points. The
            // skin is sampled just before, at and just after the joint, since a tear would show as
            // a jump in texture coordinates over the tiny step of 0.02.
            const float joint = fish.bezierSide.points()[i].x;
            for (const float x : {joint - 1e-4f, joint, joint + 1e-4f}) {
                // Leaves out the ends of the body, at snout and tail.
                if (x < 2 || x > 98) continue;
                const auto bellyAt = [&](float place) {
                    return GetUvForSideBodyPosition(fish, place, ShcHelper::GetMinMaxY(fish.bezierSide, place).max, 0);
                };
                EXPECT_LT(Distance(bellyAt(x), bellyAt(x + 0.02f)), 0.02f) << x;
            }
        }
        // The side mouth data is read without a null check, so it must exist whenever the top
        // mouth isn't used.
        if (!fish.useMouthTopData) {
            const BodyMouthData& mouth = *fish.mouthData;
            EXPECT_LT(mouth.mouthExitPoint.x, mouth.jawOriginPoint().x);
        }
        // No fin may begin within the stretch that the mouth takes up.
        for (const FinData& fin : fish.finData) EXPECT_GT(fin.bezier.firstPoint().x, body.Parts().mouth().EndX());
        // Without scales, a layer that uses one of their patterns would cover the whole body with its colour.
        for (const TextureLayer* skin : {&fish.scaleTextureData, &fish.noiseTextureData})
            for (const TextureLayerProperties& layer : skin->layersColor)
                EXPECT_TRUE(layer.patternIdx < PatternId{0} || layer.patternIdx > SpecialScale1PatternIndexB ||
                            fish.scaleTexture1.IsUsed());
    }

    World world{{.Seed = 1, .ContentFolder = CONTENT_FOLDER}};
    std::vector<std::shared_ptr<FishData>> all;
};

// Any two species must give sound hybrids. Crosses all pairs only if the environment variable ALL_PAIRS is set, since
// that takes some minutes.
TEST_F(CrossbreedingTest, EachSpeciesCrossesToWholeFish) {
    // Only the variable's presence counts, so even an empty value switches all pairs on.
    const bool everyPair = std::getenv("ALL_PAIRS");
    const size_t slim = all.size() - 2, flat = all.size() - 1;
    for (size_t i = 0; i < all.size(); ++i)
        for (size_t j = i + 1; j < all.size(); ++j) {
            const int variants = MixData::VariantCount(*all[i], *all[j]);
            // Neighbours in the list are crossed with every variant, so that each species takes
            // part. Against slim and flat, which differ most in build, one variant per species is
            // enough: for i = 14 and 12 variants, that is 14 % 12 = 2.
            if (everyPair || j == i + 1)
                for (int seed = 0; seed < variants; ++seed) Check(*Cross(*all[i], *all[j], seed));
            else if (j == slim || j == flat)
                Check(*Cross(*all[i], *all[j], static_cast<int>(i) % variants));
        }
    for (const CrossbreedData* wanted : world.Content().All<CrossbreedData>())
        Check(*Cross(*wanted->parentA, *wanted->parentB, wanted->seed));
    // Difficult cases: the jaw's hinge or a gill where two pieces of the outline meet, jaws that end at a steep snout,
    // a gill that bulges forwards, a hinge close to the outline, a jaw that ends at the very tip.
    struct Row {
        const char *a, *b;
        int seed;
    };
    for (const Row& row :
         {Row{"Frontosa", "Goldfish", 4}, Row{"BluespineUnicornfish", "FlameAngelfish", 4}, Row{"BlueTang", "Oscar", 4},
          Row{"AsianArowana", "MaskedJulie", 4}, Row{"BluespottedStingray", "KuhliLoach", 8},
          Row{"AsianArowana", "KuhliLoach", 8}, Row{"PandaCorydoras", "QueenAngelfish", 8}})
        Check(*Cross(*world.Content().Find<FishData>(row.a), *world.Content().Find<FishData>(row.b), row.seed));
    for (int seed = 0; seed < 100; ++seed) {
        // The distance between the parents grows by one every 20 seeds, from 1 to 5, so the pairs
        // vary. It could wrap round to the same species, hence the check below.
        const size_t i = static_cast<size_t>(seed) % all.size(),
                     j = (i + 1 + static_cast<size_t>(seed) / 20) % all.size();
        // Spreads the seeds from -300000 to 483981, so that free recipes are tried with negative
        // and positive numbers.
        if (i != j) Check(*Cross(*all[i], *all[j], seed * 7919 - 300000, false));
    }
}

// Players exchange crossbreeds by name only, so all devices must create the same fish from a name.
TEST_F(CrossbreedingTest, SameNumbersEverywhere) {
    uint64_t hash = 14695981039346656037u;
    // Uses hand-made species only, so the expected hash doesn't depend on the species in the
    // content folder.
    std::vector<std::shared_ptr<FishData>> plain{SlimFish(), PlainFish(), TallFish(), FlatFish()};
    // Leaves the flat fish plain. The others get 1, 2 and 3 as their gill argument, so that
    // different gills have to be merged.
    for (size_t i = 0; i < 3; ++i) {
        AddSoftFins(*plain[i]);
        AddGills(*plain[i], static_cast<int>(i) + 1);
        StencilTexAndFillAggregate marking;
        marking.colorSTAF.emplace();
        marking.points = {Vector2(20, 4), Vector2(30, 4), Vector2(34, 9), Vector2(22, 8)};
        plain[i]->textureData.spriteAggregate.assign(5, marking);
    }
    for (size_t i = 0; i < plain.size(); ++i)
        for (size_t j = i + 1; j < plain.size(); ++j) {
            // Gives the seeds 1, 2, 3, 7, 8 and 13. The pairs with i = 1 use free recipes and the
            // rest limited ones, so both kinds enter the hash.
            const std::shared_ptr<FishData> fish = Cross(*plain[i], *plain[j], static_cast<int>(i * 5 + j), i % 2 == 0);
            std::vector<Vector2> points = fish->bezierSide.points();
            const auto add = [&points](const Bezier& curve) {
                points.insert(points.end(), curve.points().begin(), curve.points().end());
            };
            add(fish->bezierTop);
            for (const FrontBezierData& section : fish->bezierDataFront) add(section.bezier);
            for (const FinData* fin : fish->combinedFinData()) add(fin->bezier);
            if (fish->mouthData) add(fish->mouthData->bezierSideMouth);
            for (const StencilTexAndFillAggregate& marking : fish->textureData.spriteAggregate)
                points.insert(points.end(), marking.points.begin(), marking.points.end());
            // Packs two single numbers into a point so that the loop below hashes them as well.
            points.push_back({fish->eyeData.radius, fish->realSizeInCm});
            // The hash takes the exact bits of each number in order, so the slightest rounding
            // difference changes it. Adding 0.0f turns -0 into +0, as the two are equal but differ
            // in their bits.
            for (const Vector2 point : points)
                for (const float value : {point.x, point.y})
                    hash = (hash ^ std::bit_cast<uint32_t>(value + 0.0f)) * 1099511628211u;
        }
    // Any change to merging that alters one of these values breaks this number, and then existing
    // names would also give other fish.
    EXPECT_EQ(hash, 1422313333071176476u);
}

TEST_F(CrossbreedingTest, LimitedRecipes) {
    const std::shared_ptr<FishData> slim = SlimFish(), alike = SlimFish(), tall = TallFish();
    FishData &a = *slim, &b = *alike;
    // The number of variants depends on the pair, so a seed only has meaning together with its
    // parents.
    ASSERT_EQ(MixData::VariantCount(a, b), 8);
    ASSERT_EQ(MixData::VariantCount(a, *tall), 12);
    struct Row {
        int seed, variant;
        float factor;
        bool finsOfA, tailOfA, backOfA, refinOfA;
    };
    // The seed's magnitude is reduced by the 8 variants: 10 gives 2, and -13 gives 5, as 13 % 8 =
    // 5. INT32_MIN has no positive counterpart in 32 bits, yet must give 0, since its magnitude is
    // a multiple of 8.
    for (const Row& row :
         {Row{0, 0, 1 / 3.0f, false, true, true, false}, Row{5, 5, 2 / 3.0f, false, false, true, true},
          Row{-13, 5, 2 / 3.0f, false, false, true, true}, Row{10, 2, 1 / 3.0f, true, true, true, false},
          Row{INT32_MIN, 0, 1 / 3.0f, false, true, true, false}}) {
        const MixData mix(row.seed, true, a, b);
        EXPECT_EQ(mix.seed(), row.variant) << row.seed;
        EXPECT_FLOAT_EQ(mix.meshMergeFactor, row.factor) << row.seed;
        EXPECT_EQ(mix.useUpperFinsOfA, row.finsOfA) << row.seed;
        EXPECT_EQ(mix.useTailOfA, row.tailOfA) << row.seed;
        EXPECT_EQ(mix.stafUseOfA.at(TextureTag::Back), row.backOfA) << row.seed;
        // Markings of the back come from exactly one parent, whereas those tagged Patt, checked
        // below, come from both.
        EXPECT_EQ(mix.stafUseOfB.at(TextureTag::Back), !row.backOfA) << row.seed;
        EXPECT_EQ(mix.stafUseOfA.at(TextureTag::Refin), row.refinOfA) << row.seed;
        EXPECT_TRUE(mix.stafUseOfA.at(TextureTag::Patt) && mix.stafUseOfB.at(TextureTag::Patt));
    }
}

// A recipe takes ten random numbers. `RandomFloat` continues the same sequence.
TEST_F(CrossbreedingTest, FreeRecipesFollowTheirSeed) {
    MixData mix(-77, false, *all[0], *all[1]);
    SeededRandom random(-77);
    EXPECT_EQ(mix.meshMergeFactor, static_cast<float>(random.Next(1000)) / 999);
    EXPECT_EQ(mix.useUpperFinsOfA, random.Next(2) == 0);
    EXPECT_EQ(mix.useLowerFinsOfA, random.Next(2) == 0);
    EXPECT_EQ(mix.useTailOfA, random.Next(2) == 0);
    // These six draws must be taken though their results aren't compared. With the factor and the
    // three fin choices they make ten, so RandomFloat has to match the eleventh.
    for (int i = 0; i < 6; ++i) random.Next(2);
    EXPECT_EQ(mix.RandomFloat(), static_cast<float>(random.Next(1000)) / 999);
}

class CrossbreedNamesTest : public CrossbreedingTest {
protected:
    // The base fixture has already registered the types and loaded the species when the library is
    // added. The scene object owns the library; the pointer only refers to it.
    CrossbreedNamesTest() {
        SceneObject& engine = Create("Engine");
        engine.Add<ShcManager>();
        library = &engine.Add<FishLibrary>();
    }
    FishLibrary* library;
};

TEST_F(CrossbreedNamesTest, OneRecordForAllNamesOfAFish) {
    std::shared_ptr<FishData> fish = library->GetFishData("BNC&WCM&5");
    ASSERT_TRUE(fish);
    EXPECT_EQ(fish->Name, "BNC&WCM&5");
    FishData &catfish = *library->GetFishDataByMixId("BNC"), &minnow = *library->GetFishDataByMixId("WCM");
    const int variants = MixData::VariantCount(catfish, minnow);
    // Swapped parents, a seed higher by the number of variants and a negative seed after a space
    // all mean variant 5, so they must lead to the same record and not to equal copies.
    for (const std::string& name : {std::string("WCM&BNC&5"), "BNC&WCM&" + std::to_string(5 + variants),
                                    "WCM&BNC& -" + std::to_string(5 + variants)})
        EXPECT_EQ(library->GetFishData(name), fish) << name;
    EXPECT_EQ(MergeByCode(minnow, catfish, 5 + 3 * variants).species, fish);
    EXPECT_EQ(MergeByCode(minnow, catfish, 5 + 3 * variants).seed, 5);
    EXPECT_NE(library->GetFishData("BNC&WCM&4"), fish);
    EXPECT_EQ(fish->xBreedId, "BNCWCM5");

    // The library must not keep a hybrid alive by itself: once the last holder lets go, the record
    // ends, and the same name builds it anew.
    const std::weak_ptr<FishData> watched = fish;
    fish.reset();
    EXPECT_TRUE(watched.expired());
    EXPECT_TRUE(library->GetFishData("BNC&WCM&5"));
}

TEST_F(CrossbreedNamesTest, ASpeciesCrossedWithItselfStaysThere) {
    FishData* minnow = library->GetFishDataByMixId("WCM");
    // No hybrid is made here. The species' own record comes back whatever the seed.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(library->GetFishData("WCM&WCM&" + std::to_string(i)).get(), minnow);
    EXPECT_EQ(library->GetFishData("WhiteCloudMinnow").get(), minnow);
}

// If the curves of two parents can't be blended, the hybrid must get the shape of the nearer parent, since a tank that
// is loading needs a fish in any case.
TEST_F(CrossbreedNamesTest, CurvesThatCantBeBlendedGiveTheNearerParent) {
    // The sound fish comes first and seed 0 is used, for which it counts as the nearer parent. Its
    // outline must therefore come back unchanged, together with a line in the log.
    const std::shared_ptr<FishData> sound = PlainFish(), broken = SlimFish();
    std::vector<Vector2> points = broken->bezierTop.points();
    points.push_back({}); // one point too many for a curve
    broken->bezierTop.SetPoints(std::move(points));
    const tests::RecordingLog log;
    const std::shared_ptr<FishData> fish = library->GetCrossbreed(*sound, *broken, 0);
    ASSERT_TRUE(fish);
    EXPECT_EQ(fish->Name, "PLF&SLF&0");
    EXPECT_EQ(fish->bezierSide, sound->bezierSide);
    EXPECT_TRUE(log.Has("Can't cross PLF&SLF&0"));
    Check(*fish);
}

TEST_F(CrossbreedNamesTest, MalformedNamesGiveNone) {
    // Each name breaks one rule: missing parts, a seed that is no number, a part too many, an
    // unknown code, a seed beyond 32 bits or two signs. The answer must be null, not an exception.
    for (const char* name : {"", "&", "BNC&WCM", "BNC&WCM&", "BNC&WCM&x", "BNC&WCM&5&6", "B&WCM&5", "BNC&XXX&5",
                             "BNC&WCM&99999999999", "BNC&WCM&+-5", "Nobody"})
        EXPECT_FALSE(library->GetFishData(name)) << name;
}

} // namespace
} // namespace Shoalcore
