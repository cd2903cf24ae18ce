/*
 * Grows plants and leaves from definitions and seeds and examines the resulting geometry, without
 * running physics. Tests that look up content construct an EngineStage first, because the lookups
 * go through World::Now(). One test compares hashes of whole plants with stored ones; the others
 * check limits on size and mesh, the independence of neighbouring seeds, and the shape, colliders
 * and bending of leaves.
 */
#include "engine/items/records/DecoData.h"
#include "engine/plants/LeafDefinition.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantGrowth.h"
#include "engine/plants/StemDefinition.h"
#include "engine/plants/leaves/LeafMesh.h"
#include "platform/content/Content.h"
#include "support/engine/EngineStage.h"
#include "support/engine/KnownShapes.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numeric>

namespace QVPlantEditor {

using namespace platform;

namespace {

struct Kind {
    const char* Name;
    float Size; // cm; a size that the shop sells
};
// The order matters: one test below picks the sword and Ludwigia by their positions 0 and 4.
constexpr Kind kinds[] = {{"AmazonSword", 20}, {"Anubias", 9},   {"TigerLotus", 20},
                          {"Vallisneria", 35}, {"Ludwigia", 22}, {"Cabomba", 25}};

const PlantDefinition& DefinitionOf(const Kind& kind) {
    return *World::Now().Content().Find<PlantDefinition>(kind.Name);
}

// This is FNV-1a: each byte is mixed in by XOR before the multiplication, which wraps at 64 bits.
// The hash goes in and comes out, so calls can be chained, and their order influences the result.
uint64_t HashOf(const void* bytes, size_t count, uint64_t hash) {
    for (size_t i = 0; i < count; ++i) hash = (hash ^ static_cast<const uint8_t*>(bytes)[i]) * 0x100000001B3u;
    return hash;
}

// What players have bought must look the same for ever, on every device.
TEST(PlantGrowth, IsTheSameEverywhere) {
    const tests::EngineStage stage;
    tests::Shapes shapes;
    for (const Shoalcore::DecoPlantData* record : World::Now().Content().All<Shoalcore::DecoPlantData>()) {
        // Each record starts afresh, so a changed plant alters its own hash only.
        uint64_t hash = 0xCBF29CE484222325u;
        for (const float share : {0.0f, 0.4f, 1.0f}) {
            // Covers the smallest, an intermediate and the largest size: from 10 to 30 cm these
            // would be 10, 18 and 30.
            const float size = Lerp(record->minSizeCm, record->maxSizeCm, share);
            const GrownPlant plant = GrowPlant(*record->plantDefinition, 7, size, 1);
            // Hashes the raw bytes of the floats, so even a difference in the last bit shows.
            // There is no tolerance.
            for (const Vector3& vertex : plant.vertices) hash = HashOf(&vertex, sizeof vertex, hash);
            for (const StemBone& bone : plant.bones) hash = HashOf(&bone.position, sizeof bone.position, hash);
        }
        shapes[record->Name] = hash;
    }
    tests::ExpectKnownShapes("plants", shapes);
}

TEST(PlantGrowth, KeepsToItsLimits) {
    const tests::EngineStage stage;
    for (const Kind& kind : kinds) {
        size_t bones = 0;
        for (int seed = 0; seed < 100; ++seed) {
            const GrownPlant plant = GrowPlant(DefinitionOf(kind), seed * 977, kind.Size, 1);
            bones += plant.bones.size();
            EXPECT_LE(plant.triangles.size() / 3, 12000u) << kind.Name;
            for (const Vector3& at : plant.RestPositions()) {
                // One sum checks all three coordinates: an infinite or undefined one can't give a
                // finite sum.
                ASSERT_TRUE(std::isfinite(at.x + at.y + at.z)) << kind.Name << seed;
                // A plant of 20 cm may reach 30 cm from its origin.
                ASSERT_LE(at.Length(), kind.Size * 1.4f + 2) << kind.Name << seed;
                ASSERT_TRUE(plant.bounds.Contains(at));
            }
            for (const BoneWeight& weight : plant.boneWeights)
                ASSERT_NEAR(weight.Weights[0] + weight.Weights[1], 1, 1e-4f);
        }
        // `bones` adds up 100 plants, so the limit is 60 bones per plant on average.
        EXPECT_LE(bones, 6000u) << kind.Name;
    }
}

// Stems must begin below the ground. Otherwise one would see their cut ends on slopes.
TEST(PlantGrowth, ReachesIntoTheGround) {
    const tests::EngineStage stage;
    for (const Kind& kind : kinds) {
        const GrownPlant plant = GrowPlant(DefinitionOf(kind), 3, kind.Size, 1);
        for (const GrownStem& stem : plant.stems) {
            float below = 0;
            for (size_t i = 0; i < plant.vertices.size(); ++i)
                if (plant.boneWeights[i].Bones[0] == stem.firstBone)
                    below = Max(below, plant.vertices[i].x - plant.bones[static_cast<size_t>(stem.firstBone)].straight);
            EXPECT_GE(below, 0.99f) << kind.Name;
        }
    }
}

// Returns Pearson's coefficient, from -1 to 1, where 0 means no linear relation. Both lists must
// be equally long, and neither may be constant, as the divisor would be 0.
float Correlation(const std::vector<float>& a, const std::vector<float>& b) {
    const auto mean = [](const std::vector<float>& list) {
        return std::accumulate(list.begin(), list.end(), 0.0f) / static_cast<float>(list.size());
    };
    const float middleA = mean(a), middleB = mean(b);
    float both = 0, ownA = 0, ownB = 0;
    for (size_t i = 0; i < a.size(); ++i) {
        both += (a[i] - middleA) * (b[i] - middleB);
        ownA += (a[i] - middleA) * (a[i] - middleA);
        ownB += (b[i] - middleB) * (b[i] - middleB);
    }
    return both / std::sqrt(ownA * ownB);
}

// Neighbouring seeds must give unrelated stems, or the leaves would climb round the crown like stairs.
TEST(PlantGrowth, NeighboursTellNothingOfEachOther) {
    const tests::EngineStage stage;
    const StemDefinition& sword = *DefinitionOf(kinds[0]).stemDefinitions[0];
    const StemDefinition& ludwigia = *DefinitionOf(kinds[4]).stemDefinitions[0];
    std::vector<float> length, next, green, forkLength, forks;
    for (int seed = 0; seed < 1500; ++seed) {
        // Both calls differ in nothing but the seed, which is one higher in the second.
        const StemMeshInformation one = GetStemInfo(sword, seed, 20, 6, 1),
                                  other = GetStemInfo(sword, seed + 1, 20, 6, 1);
        // Positions along a stem are negative, so the minus turns them into lengths.
        length.push_back(-one.bones[1].straight);
        next.push_back(-other.bones[1].straight);
        green.push_back(one.colors[0].g);
        const StemMeshInformation forked = GetStemInfo(ludwigia, seed, 22, 6, 1);
        forkLength.push_back(-forked.stemBoneInfo[0].back().position);
        forks.push_back(static_cast<float>(forked.stemBoneInfo.size()));
    }
    // Among 1500 unrelated pairs, chance alone gives a correlation of about 1 / sqrt(1500) =
    // 0.026, so 0.1 leaves ample room.
    EXPECT_LT(std::fabs(Correlation(length, next)), 0.1f);
    EXPECT_LT(std::fabs(Correlation(length, green)), 0.1f);
    EXPECT_LT(std::fabs(Correlation(forkLength, forks)), 0.25f); // longer stems have room for more forks
}

TEST(PlantGrowth, RefusesPlantsWithoutStems) {
    // The log must exist before the plant is grown, to catch the message.
    const tests::RecordingLog log;
    EXPECT_TRUE(GrowPlant(PlantDefinition(), 1, 10, 1).stems.empty());
    EXPECT_TRUE(log.Has("Plant without Stems are not supported"));
}

// The triangles on a leaf's upper side must face upwards, or light from above wouldn't reach them.
TEST(Leaves, HaveAnUpperSideAndAnUnderside) {
    const tests::EngineStage stage;
    for (const char* name : {"AmazonSword", "Anubias", "TigerLotus", "Ludwigia", "Cabomba"}) {
        // A copy, so that the changes below don't reach the definition in the content.
        LeafDefinition definition = *World::Now().Content().Find<LeafDefinition>(name);
        // Without random variation and noise the two sides can be compared closely.
        definition.variation = definition.noisePower = 0;
        for (const bool grid : {true, false}) {
            definition.useMeshGrid = grid;
            const LeafMeshInformation leaf = ComputeBaseLeafMeshInfo(&definition, 3, 10, true, 1);
            float up = 0, down = 0; // areas that face upwards and downwards
            for (size_t i = 0; i < leaf.triangles.size(); i += 3) {
                const auto at = [&](size_t k) { return leaf.vertices[static_cast<size_t>(leaf.triangles[i + k])]; };
                // The y component is twice the area as seen from above, with a sign that tells
                // which way the triangle faces.
                const float area = Cross(at(1) - at(0), at(2) - at(0)).y;
                const bool upperPicture = leaf.uv[static_cast<size_t>(leaf.triangles[i])].y < 0.5f;
                // The upper side uses the half of the picture with y below 0.5. Triangles with
                // almost no area from above face neither way and are let through.
                EXPECT_TRUE(std::fabs(area) < 1e-6f || upperPicture == (area > 0)) << name << i / 3;
                (area > 0 ? up : down) += std::fabs(area);
            }
            // Two empty sides would also be equal, so there must be some area at all.
            EXPECT_GT(up, 0.01f);
            EXPECT_NEAR(up, down, 0.02f * up);
        }
    }
}

TEST(Leaves, NarrowTheirCollidersWithTheirOutline) {
    LeafDefinition blade;
    blade.leafType = LeafType::GrassLike;
    blade.pointsMeshUp = {{0, 0.1f}, {1, 0.3f}};
    blade.pointsMeshDown = {{0, -0.1f}, {1, -0.3f}};
    // The outline widens from 0.1 to 0.3 on either side. 0.6 is twice the 0.3 at its end, and 0.4
    // is twice the 0.2 halfway.
    EXPECT_FLOAT_EQ(GetColliderRadius(blade, 2, 1, 0, 1), 0.6f);
    EXPECT_FLOAT_EQ(GetColliderRadius(blade, 2, 1, 0.5f, 0), 0.4f);
    const tests::RecordingLog log;
    EXPECT_TRUE(ComputeLeafColliderMesh(blade, 1, 1, 1, 0, 1).empty());
    EXPECT_TRUE(log.Has("Mesh Collider not supported for leaf type GrassLike"));
    blade.leafType = LeafType::LeafWithStem;
    // An empty stretch, from 0.5 to 0.5, gives no collider; from 0.2 to 0.5 there is one with 8
    // entries.
    EXPECT_TRUE(ComputeLeafColliderMesh(blade, 1, 1, 1, 0.5f, 0.5f).empty());
    EXPECT_EQ(ComputeLeafColliderMesh(blade, 1, 1, 1, 0.2f, 0.5f).size(), 8u);
}

TEST(Leaves, BendMostAtTheTip) {
    std::vector<Vector3> vertices{{0, 0, 0}, {-0.5f, 0, 0}, {-1, 0, 0}};
    BendLeaf(vertices, 90, 1);
    // The middle turns by half the angle, 45 degrees, to about (-0.354, -0.354, 0). The tip turns
    // by the full 90 and ends straight below the base. Both keep their distance from the base.
    EXPECT_NEAR(Distance(vertices[1], FromEuler(0, 0, 45) * Vector3(-0.5f, 0, 0)), 0, 1e-5f);
    EXPECT_NEAR(Distance(vertices[2], Vector3(0, -1, 0)), 0, 1e-5f);
}

} // namespace

} // namespace QVPlantEditor
