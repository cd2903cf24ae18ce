/*
 * Checks the data of species: what preparation repairs, which measures and overlay coordinates
 * follow from the outlines, how fills are looked up, which faults are found and where a marking
 * lands on another body. Most species come from small builders and are spoiled or prepared before
 * they are asked. The tests of faults and markings also open a world on the content folder and
 * register the engine's types, because they need the patterns or species stored there.
 */
#include "engine/RegisterTypes.h"
#include "engine/fish/textures/SideTexture.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "engine/species/SpeciesCheck.h"
#include "engine/species/crossbreeding/TexDeformGrid.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "support/engine/PlainFish.h"

#include <gtest/gtest.h>

namespace Shoalcore {
namespace {

using namespace platform;

TEST(Species, PreparationRepairs) {
    const std::shared_ptr<FishData> species = PlainFish();
    AddTeeth(*species);
    // The two teeth lie beyond either end of the allowed range, so they must be brought to its
    // limits, 0.9 and 0.01.
    species->upperToothData[0].toothRootOffsetInOut = 1.5f;
    species->lowerToothData[0].toothRootOffsetInOut = 0;
    species->eyeData.eyeBallRadius = 0.1f;
    species->rayParameters.wingStartX = 7;
    species->mouthTopData.emplace();
    species->gillTopData.emplace();
    // Two textures are given to a kind of extension that ends up with none, while the horn must
    // end up with exactly one. So the number depends on the kind and not on what was loaded.
    AddExtension(*species, BodyExtensionType::BackFin).textureData.resize(2);
    AddExtension(*species, BodyExtensionType::Horn);
    species->PrepareAfterLoad();

    EXPECT_FLOAT_EQ(species->upperToothData[0].toothRootOffsetInOut, 0.9f);
    EXPECT_FLOAT_EQ(species->lowerToothData[0].toothRootOffsetInOut, 0.01f);
    EXPECT_EQ(species->eyeData.eyeBallRadius, species->eyeData.radius);
    EXPECT_EQ(species->rayParameters.wingStartX, 0);
    EXPECT_EQ(species->rayParameters.swimStartX, species->skullEndX);
    // Of each pair just one stays: the data for the top, filled in above, must be gone.
    EXPECT_TRUE(species->mouthData && !species->mouthTopData && species->gillData && !species->gillTopData);
    EXPECT_TRUE(species->extensionData[0].textureData.empty()); // uses the body's skin
    EXPECT_EQ(species->extensionData[1].textureData.size(), 1u);
    // The back fin still counts although its own textures were removed. The gills add nothing, in
    // line with useGillData() below.
    EXPECT_EQ(species->textureRectCount, 5); // body, eye, mouth and two extensions
    EXPECT_FALSE(species->useGillData());

    // A copy, so that a new place given by the second preparation would be noticed.
    const Rect place = species->uvRect->uvRect();
    // The first preparation turned this same 7 into 0. If it now stays, the repairs aren't applied
    // again to a species that is already prepared.
    species->rayParameters.wingStartX = 7;
    species->PrepareAfterLoad(); // a second call changes nothing
    EXPECT_EQ(species->rayParameters.wingStartX, 7);
    EXPECT_EQ(species->uvRect->uvRect(), place);
}

TEST(Species, Measures) {
    const std::shared_ptr<FishData> slim = SlimFish(), tall = TallFish(), flat = FlatFish();
    for (const std::shared_ptr<FishData>& species : {slim, tall, flat}) species->PrepareAfterLoad();
    EXPECT_FALSE(slim->useTopTextureProjection() || tall->useTopTextureProjection());
    EXPECT_TRUE(flat->useTopTextureProjection());
    EXPECT_EQ(flat->maxBodyLengthCircumference(), 100);
    EXPECT_GT(tall->maxBodyCircumference(), slim->maxBodyCircumference());
    // The product is 4.158, so masses from about 3.96 to 4.36 pass.
    EXPECT_NEAR(slim->GetApproxMass(10), 10 * 1.4f * 0.9f * 0.33f, 0.2f);
    // For a fish projected from the side, v comes from y, and the lowest point of the outline gets
    // 1. For the flat one it comes from z, with the largest z at 1, so the y of 3 must have no
    // influence.
    EXPECT_EQ(slim->GetOverlayUv({0, slim->bezierSide.minPosition().y, 0}), Vector2(0, 1));
    EXPECT_EQ(flat->GetOverlayUv({0, 3, flat->bezierTop.maxPosition().y}), Vector2(0, 1)); // from above
    const Box bounds = slim->GetRendererBounds(0.1f, {-66, 0, 0});
    // The offset is added before scaling: a middle at x = 50 gives (50 - 66) * 0.1 = -1.6. The
    // other order would give -61.
    EXPECT_NEAR(bounds.Center.x, -1.6f, 1e-3f);
    EXPECT_NEAR(bounds.Extents.y, 7.5f, 1e-3f); // includes room for bending
}

// Small indexes lead to the species' own patterns, large ones to those shared by all species.
// Whatever lies between or outside, such as 1 here, where there is one pattern of its own, or
// 10014 just after the last shared one, must give null. The extreme integers would show an index
// calculation that overflows.
TEST(Species, FillsOfAllSpecies) {
    const std::shared_ptr<FishData> species = PlainFish();
    EXPECT_EQ(species->GetFillPattern(0)->name, "skin");
    EXPECT_EQ(species->GetFillPattern(baseFillIdxNullBump)->name, "_nullBump");
    EXPECT_EQ(species->GetFillPattern(10013)->name, "_grey55");
    for (const int unknown : {-1, 1, 9999, 10014, INT32_MAX, INT32_MIN}) EXPECT_FALSE(species->GetFillPattern(unknown));
}

TEST(Species, CheckFindsWhatWouldShow) {
    World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
    RegisterEngineTypes(world.Content()); // has the patterns
    struct Row {
        // The start of the first message that is expected, beginning with the path of the spoiled
        // field.
        const char* fault;
        // A plain function pointer suffices, since the lambdas in the table capture nothing.
        void (*spoil)(FishData&);
    };
    for (const Row& row : {
             Row{"xBreedId", [](FishData& s) { s.xBreedId = "P1"; }},
             Row{"bezierSide",
                 [](FishData& s) {
                     s.bezierSide = s.bezierSide.Copy({1, 0}, {1, 1});
                 }},
             Row{"bezierTop",
                 [](FishData& s) {
                     s.bezierTop = s.bezierTop.Copy({}, {1, -1});
                 }},
             Row{"bezierDataFront", [](FishData& s) { s.bezierDataFront.clear(); }},
             Row{"eyeData", [](FishData& s) { s.eyeData.center.y = -40; }},
             Row{"mouthData", [](FishData& s) { s.mouthData.reset(); }},
             Row{"finData[0]",
                 [](FishData& s) {
                     s.finData[0].bezier = s.finData[0].bezier.Copy({0, -9}, {1, 1});
                 }},
             Row{"extensionData[0]", [](FishData& s) { s.extensionData.emplace_back(); }},
             Row{"innerGillTextureData: there is no fill 5",
                 [](FishData& s) { s.innerGillTextureData.baseFillIdx = 5; }},
             Row{"fillPatterns[0].texIdx: there is no such pattern",
                 [](FishData& s) {
                     s.fillPatterns[0].useFillTexture = true;
                     // An id can be made from a name that no pattern has, so the mistake shows
                     // only when the id is looked up.
                     s.fillPatterns[0].texIdx = PatternId::Of("spotz");
                 }},
         }) {
        // A new fish for each row, so that the damage of one row can't cause the message expected
        // by the next.
        const std::shared_ptr<FishData> species = PlainFish();
        AddSoftFins(*species);
        // Proves that the fish is faultless before it is spoiled; otherwise the first message
        // could have another cause.
        ASSERT_EQ(FindFaults(*species), std::vector<std::string>());
        row.spoil(*species);
        const std::vector<std::string> faults = FindFaults(*species);
        ASSERT_FALSE(faults.empty()) << row.fault;
        EXPECT_TRUE(faults[0].starts_with(row.fault)) << faults[0];
    }
}

// A marking that is taken over by another species must appear at the corresponding place of that body.
TEST(Species, MarkingsMoveAlong) {
    World world({.Seed = 1, .ContentFolder = CONTENT_FOLDER});
    RegisterEngineTypes(world.Content());
    // The three basic shapes must stay at the indexes 0 to 2, because the loop below picks them by
    // number.
    std::vector<std::shared_ptr<FishData>> all{SlimFish(), TallFish(), FlatFish()};
    for (FishData* species : world.Content().All<FishData>()) all.push_back(HoldSpecies(*species));
    for (const std::shared_ptr<FishData>& species : all) species->PrepareAfterLoad();
    // The marking and the place where it belongs go through the same conversion, so a difference
    // between them stems from the grid.
    const auto onSkin = [](const FishData& species, Vector2 point) {
        return ConvertToSideTexViewCoord(species, point, true);
    };
    for (size_t i = 0; i < all.size(); ++i)
        // Moves markings from each species to the three basic shapes, to itself and to the next species.
        for (const size_t other : {size_t{0}, size_t{1}, size_t{2}, i, (i + 1) % all.size()}) {
            // Pairs may repeat: for i = 1 the targets are 0, 1, 2, 1 and 2. The last species has
            // the first one as its next.
            const std::shared_ptr<FishData>&source = all[i], &target = all[other];
            SCOPED_TRACE(source->Name + " to " + target->Name);
            const TexDeformGrid grid(*source, *target);
            // From the back over the side to the belly, along the body.
            for (float x = 5; x < 98; x += 9) {
                const ShcHelper::Extent from = ShcHelper::GetMinMaxY(source->bezierSide, x);
                const ShcHelper::Extent to = ShcHelper::GetMinMaxY(target->bezierSide, x);
                // Shares of the body's height at x, just inside the outline at both ends. If the
                // source reaches from -10 to 30 and the target from -20 to 20, the share 0.25
                // means y = 0 on one and y = -10 on the other.
                for (const float share : {0.02f, 0.25f, 0.75f, 0.98f}) {
                    const Vector2 moved = grid.DeformPoint(onSkin(*source, {x, Lerp(from.min, from.max, share)}));
                    const Vector2 same = onSkin(*target, {x, Lerp(to.min, to.max, share)});
                    ASSERT_TRUE(std::isfinite(moved.SqrLength()));
                    // Moved onto its own body, a point must stay where it is but for rounding.
                    // Between different bodies a rough match is enough.
                    EXPECT_LT(Distance(moved, same), source == target ? 0.1f : 25.0f) << x << " " << share;
                }
            }
            // Eyes are compared only if both bodies are projected from the side, and then much
            // more strictly than the skin, within 0.5 instead of 25.
            if (source->useTopTextureProjection() || target->useTopTextureProjection()) continue;
            const Vector2 eye = grid.DeformPoint(onSkin(*source, source->eyeData.center));
            EXPECT_LT(Distance(eye, onSkin(*target, target->eyeData.center)), 0.5f);
        }
}

} // namespace
} // namespace Shoalcore
