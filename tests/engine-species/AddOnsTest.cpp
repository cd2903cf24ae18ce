/*
 * Builds the bodies of all registered species and of four hand-made ones, and checks the mesh
 * where mouth, gills and eye are set into the skin. The fixture gathers the species once per test;
 * BuiltBody turns each into a mesh, whose edges, normals, gill flaps and use of random numbers are
 * then examined.
 */
#include "Bodies.h"
#include "engine/RegisterTypes.h"
#include "platform/content/Content.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"
#include "support/engine/PlainFish.h"

#include <gtest/gtest.h>

namespace Shoalcore {
namespace {

using namespace platform;

class AddOnsTest : public testing::Test {
protected:
    AddOnsTest() {
        RegisterEngineTypes(world.Content());
        // The engine's types must be registered before the species are asked for.
        for (FishData* species : world.Content().All<FishData>()) all.push_back(HoldSpecies(*species));
        for (const std::shared_ptr<FishData>& species : {SlimFish(), TallFish(), PlainFish()}) {
            AddGills(*species, 2);
            AddTeeth(*species);
            all.push_back(species);
        }
        // The flat fish goes in as it is, without added gills or teeth.
        all.push_back(FlatFish());
    }

    World world{{.Seed = 1, .ContentFolder = CONTENT_FOLDER}};
    std::vector<std::shared_ptr<FishData>> all;
};

TEST_F(AddOnsTest, EachEdgeOfAHoleHasAFaceOnBothSides) {
    for (const std::shared_ptr<FishData>& species : all)
        for (const float size : {1.0f, 12.0f, 200.0f}) {
            EXPECT_EQ(BuiltBody(*species, size).OpenEdges(), "") << species->Name << " " << size;
        }
}

TEST_F(AddOnsTest, FacesLookTheWayTheirNormalsDo) {
    for (const std::shared_ptr<FishData>& species : all) {
        const BuiltBody body(*species, 20);
        const Mesh* const mesh = &body.Mesh();
        const std::span<const int> triangles = mesh->Triangles();
        float whole = 0, turned = 0;
        for (size_t i = 0; i < triangles.size(); i += 3) {
            const auto at = [&](size_t k) { return static_cast<size_t>(triangles[i + k]); };
            const std::vector<Vector3>&p = mesh->Positions(), &n = mesh->Normals();
            // The length of the cross product is twice the triangle's area, so both sums weigh
            // faces by size and many tiny ones can't decide the result.
            const Vector3 face = Cross(p[at(1)] - p[at(0)], p[at(2)] - p[at(0)]);
            const Vector3 normal = n[at(0)] + n[at(1)] + n[at(2)];
            ASSERT_TRUE(std::isfinite(face.SqrLength() + normal.SqrLength())) << species->Name;
            whole += face.Length();
            // Counts a face as turned if it is more than 120 degrees away from its normals, since
            // the cosine is then below -0.5. The lengths are multiplied in because neither vector
            // has unit length.
            if (Dot(face, normal) < -0.5f * face.Length() * normal.Length()) turned += face.Length();
        }
        EXPECT_LT(turned, whole * 0.02f) << species->Name; // only at the sharp edges of wings
    }
}

TEST_F(AddOnsTest, FlapsStayInPlaceAtTheirEnds) {
    const std::shared_ptr<FishData> species = PlainFish();
    AddGills(*species, 1);
    BuiltBody body(*species, 20);
    const Mesh* const mesh = &body.Mesh();
    const int shape = mesh->FindBlendShape("Gill");
    ASSERT_GE(shape, 0);
    const std::vector<Vector3>& offsets = mesh->BlendShapes()[static_cast<size_t>(shape)].Frames[0].Positions;
    float furthest = 0;
    for (const Vector3 offset : offsets) furthest = Max(furthest, offset.Length());
    // Without real movement somewhere, the check of the borders below would prove nothing.
    EXPECT_GT(furthest, 0.1f);
    for (const int border : body.Parts().gills().seam()->indices())
        EXPECT_EQ(offsets[static_cast<size_t>(border)], Vector3());
}

// Building a body must not draw from the world's random numbers. Otherwise all later numbers would depend on whether
// the body was built or found in the cache.
TEST_F(AddOnsTest, TeethTakeNoSharedNumbers) {
    const std::shared_ptr<FishData> species = PlainFish();
    AddTeeth(*species);
    const Random::State before = world.Chance().Save();
    // Kept as a copy, since the body built here ends with the statement.
    const std::vector<Vector3> teeth = BuiltBody(*species, 20).Mesh().Positions();
    EXPECT_EQ(world.Chance().Save(), before);
    EXPECT_EQ(BuiltBody(*species, 20).Mesh().Positions(), teeth);
}

} // namespace
} // namespace Shoalcore
