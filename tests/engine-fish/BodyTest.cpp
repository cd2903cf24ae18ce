/*
 * Builds fish bodies for several species, step counts and holes and checks them as geometry: a
 * closed surface, normals that fit the shape, a texture that fits the skin, a mirrored second half
 * and tightly packed textures. Stiff stands in for the skeleton and Hole for a body part. A
 * species is prepared first, a FishConstructor is made from it, and the builder takes both
 * together with a config. Finished meshes go through EdgesOf, which compares corners by rounded
 * places, not by vertex index.
 */
#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/animals/N_FishRagdollBase.h"
#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilder.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/fish/textures/SideTexture.h"
#include "engine/fish/textures/TexturePacker.h"
#include "platform/scene/World.h"
#include "support/engine/PlainFish.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

namespace Shoalcore {
namespace {

using platform::Vector2;
using platform::Vector3;

struct Stiff : N_FishSkinnerBase, N_FishRagdollBase {
    platform::BoneWeight GetBoneWeight(Vector3, BoneHint, const BodyEnhancementData*, float) const override {
        // The whole weight lies on bone 4, the one reported as mirrored below, so the mirrored
        // half must end up on another bone.
        return {{4}, {1, 0, 0, 0}};
    }
    float modelScale() const override { return 1; }
    Vector3 modelOffset() const override { return {}; }
    void AddBindPoses(platform::Mesh&, float, Vector3) const override {}
    bool BoneIdxHasToBeMirrored(int bone) const override { return bone == 4; }
};

// A body part that adds nothing but its hole in the skin.
class Hole : public BodyEnhancementData {
public:
    // The seam must exist from the start: the test reads the cached vertices from it after
    // building, even in the case where the hole is never given to the builder.
    Hole(float start, float end, float startT, float endT) : x_(start, end), t_{startT, endT} { seam_.emplace(); }
    float StartX() const override { return x_.x; }
    float EndX() const override { return x_.y; }
    std::optional<HoleRange> GetTPositions(float) const override { return t_; }
    void AddVerticesAndTriangles(MeshCreationData&, N_FishSkinnerBase&) override {}

private:
    Vector2 x_;
    HoleRange t_;
};

using Place = std::array<int, 3>;
// Rounds to steps of 0.005, so that vertices which share a place but not an index, or differ by a
// rounding error, get one key: 1.5 and 1.5001 both become 300.
Place PlaceOf(Vector3 p) {
    return {platform::RoundToInt(p.x * 200), platform::RoundToInt(p.y * 200), platform::RoundToInt(p.z * 200)};
}

struct Edges {
    int Open = 0, Doubled = 0, Inwards = 0;
};

// Counts edges of one triangle only (except along `seam`), edges of more than two triangles, and triangles whose
// normals point inwards.
Edges EdgesOf(const platform::Mesh& mesh, const std::set<Place>& seam) {
    // The two ends of an edge are sorted, since neighbouring triangles run along their common edge
    // in opposite directions and must still meet in one entry.
    std::map<std::pair<Place, Place>, int> faces;
    Edges found;
    for (size_t i = 0; i < mesh.Triangles().size(); i += 3) {
        std::array<Place, 3> corners;
        std::array<Vector3, 3> at;
        Vector3 normal;
        for (size_t k = 0; k < 3; ++k) {
            const size_t vertex = static_cast<size_t>(mesh.Triangles()[i + k]);
            at[k] = mesh.Positions()[vertex];
            corners[k] = PlaceOf(at[k]);
            normal += mesh.Normals()[vertex];
            EXPECT_TRUE(std::isfinite(at[k].Length()) && std::isfinite(normal.Length()));
        }
        // A triangle with two corners in one place has no area. Counting A, A, B would add the
        // edge from A to B twice and make a sound edge look doubled.
        if (corners[0] == corners[1] || corners[1] == corners[2] || corners[2] == corners[0]) continue;
        const Vector3 face = Cross(at[1] - at[0], at[2] - at[0]);
        // Slivers are left out, as the direction of so short a cross product means little. The
        // limit of -0.2 is a cosine: a face counts if it points more than about 101 degrees away
        // from the mean of its vertex normals.
        found.Inwards += face.Length() > 0.05f && Dot(face.Normalized(), normal.Normalized()) < -0.2f;
        for (size_t k = 0; k < 3; ++k) ++faces[std::minmax(corners[k], corners[(k + 1) % 3])];
    }
    for (const auto& [edge, count] : faces) {
        if (count == 1 && !(seam.count(edge.first) && seam.count(edge.second))) ++found.Open;
        const bool flat = edge.first[2] == 0 && edge.second[2] == 0; // at the tail's end both halves lie in one plane
        if (count > (flat ? 4 : 2)) ++found.Doubled;
    }
    return found;
}

// Places are given by x along the body and t around it, from 0 at the back to 1 at the belly. A
// range that goes below 0 or beyond 1 crosses the middle line.
struct HoleCase {
    const char* about;
    float start, end, startT, endT;
};

TEST(Body, IsClosedButForItsHoles) {
    const platform::World world; // destroys the meshes
    const std::vector<HoleCase> cases{{"none", 0, 0, 0, 0},
                                      {"on the side", 20, 40, 0.3f, 0.6f},
                                      {"over the back", 30, 45, -0.2f, 0.3f},
                                      {"over the belly", 30, 45, 0.7f, 1.3f},
                                      {"small", 50, 51, 0.5f, 0.52f}};
    for (const auto make : {SlimFish, TallFish, FlatFish})
        for (const int steps : {3, 12, 48})
            for (const HoleCase& c : cases) {
                const std::shared_ptr<FishData> species = make();
                species->PrepareAfterLoad();
                const FishConstructor constructor(*species);
                FishGeneratorConfig settings;
                settings.lodData = {{steps, 0, false, false, false}};
                FishMeshBuilderConfig config(*species, constructor, settings, 100);
                Hole hole(c.start, c.end, c.startT, c.endT);
                if (c.end > 0) {
                    config.allEnhancements = {&hole};
                    std::vector<float>& columns = config.columnDefinitions;
                    // Gives the hole columns of its own at both borders and in the middle; for the
                    // small one these are 50, 50.5 and 51. They are appended, so the list has to
                    // be sorted again.
                    columns.insert(columns.end(), {c.start, (c.start + c.end) / 2, c.end});
                    std::sort(columns.begin(), columns.end());
                }
                Stiff bone;
                const auto mesh = FishMeshBuilder(*species, constructor, bone, config).GetMesh(bone);
                std::set<Place> seam;
                // Takes the seam to where the mesh has it: shifted by the model offset, with y
                // turned round, and on both sides of the body. No factor is needed for the scale,
                // as Stiff returns 1.
                for (const Vector3 p : hole.seam()->cachedVertices())
                    for (const float side : {-1.0f, 1.0f})
                        seam.insert(PlaceOf({p.x + config.modelOffset.x, -p.y, p.z * side}));
                const Edges edges = EdgesOf(*mesh, seam);
                EXPECT_EQ(edges.Open, 0) << species->Name << ", " << steps << " steps, hole " << c.about;
                EXPECT_EQ(edges.Doubled, 0) << species->Name << ", " << steps << " steps, hole " << c.about;
                EXPECT_EQ(edges.Inwards, 0) << species->Name << ", " << steps << " steps, hole " << c.about;
            }
}

// Otherwise a straight seam shows where the tail fin begins, as if it were glued on.
TEST(Body, CoversTheBaseOfTheTailFin) {
    const platform::World world; // destroys the meshes
    const std::shared_ptr<FishData> species = TallFish();
    species->PrepareAfterLoad();
    const FishConstructor constructor(*species);
    FishMeshBuilderConfig config(*species, constructor, {}, 100);
    Stiff bone;
    const auto mesh = FishMeshBuilder(*species, constructor, bone, config).GetMesh(bone);
    float left = 0, right = 0; // x of the last points beside the plane of the fin
    for (const Vector3 p : mesh->Positions()) {
        if (p.z < -0.1f) left = platform::Max(left, p.x);
        if (p.z > 0.1f) right = platform::Max(right, p.x);
    }
    // The body is 100 long, so this is where it ends in the mesh. The skin must reach more than 2
    // beyond it.
    const float end = 100 + config.modelOffset.x;
    EXPECT_GT(left, end + 2);
    EXPECT_EQ(left, right);
}

TEST(Body, IsLitAsItIsShaped) {
    for (const auto make : {SlimFish, TallFish, FlatFish}) {
        const std::shared_ptr<FishData> species = make();
        species->PrepareAfterLoad();
        const FishConstructor skin(*species);
        for (const float x : {15.0f, 40.0f, 70.0f, 90.0f})
            for (const float t : {0.15f, 0.4f, 0.7f, 0.9f}) {
                // Vertices have y pointing down while normals have it pointing up, so y is turned
                // before the two are compared.
                const auto at = [&](float px, float pt) {
                    const Vector3 p = skin.GetVertexDataXT(px, pt).vertex;
                    return Vector3(p.x, -p.y, p.z);
                };
                // Central differences give two tangents, over 1 in x and 0.02 in t, and their
                // cross product stands upright on the skin.
                const Vector3 surface = Cross(at(x + 0.5f, t) - at(x - 0.5f, t), at(x, t + 0.01f) - at(x, t - 0.01f));
                const float cosine = Dot(surface.Normalized(), skin.GetVertexDataXT(x, t).normal);
                // The cross product may point in or out, so the sign is dropped. A cosine of 0.97
                // allows about 14 degrees.
                EXPECT_GT(std::fabs(cosine), 0.97f) << species->Name << " " << x << " " << t;
            }
        EXPECT_EQ(skin.GetVertexDataXT(0, 0.3f).normal, Vector3(-1, 0, 0));
        EXPECT_EQ(skin.GetVertexDataXT(40, -1).vertex, skin.GetVertexDataXT(40, 0).vertex);
    }
}

TEST(Body, FindsItsPlacesAgain) {
    const std::shared_ptr<FishData> species = PlainFish();
    species->PrepareAfterLoad();
    const FishConstructor skin(*species);
    for (const float t : {0.2f, 0.5f, 0.8f}) {
        const Vector3 p = skin.GetVertexDataXT(40, t).vertex;
        EXPECT_NEAR(skin.GetT(p.x, p.y), t, 0.02f);
    }
    EXPECT_EQ(skin.GetT(-5, 0), 0.5f);
    EXPECT_EQ(skin.GetT(40, -90), 0);
    // The skin lies at negative z, so z = 1 finds nothing, nor does z = -90, which is beyond its
    // width; -1 says so. Within the width there are two places with the same z, and the flag asks
    // for the one nearer to the back.
    EXPECT_EQ(skin.GetTxz(40, 1, true), -1);
    EXPECT_EQ(skin.GetTxz(40, -90, true), -1);
    EXPECT_LT(skin.GetTxz(40, -3, true), skin.GetTxz(40, -3, false));
}

// The texture must fit the skin without being stretched by more than 12%, and no two points around the body may share a
// place in it.
TEST(SideTexture, LaysTheSkinFlat) {
    for (const auto make : {SlimFish, TallFish, FlatFish}) {
        const std::shared_ptr<FishData> species = make();
        species->PrepareAfterLoad();
        const FishConstructor skin(*species);
        // These lengths are what 1 in u and 1 in v stand for on the skin.
        const float length = species->maxBodyLengthCircumference(), round = species->maxBodyCircumference();
        for (const float x : {20.0f, 35.0f, 50.0f, 65.0f, 80.0f}) {
            float way = 0, painted = 0, before = -1;
            Vector3 last;
            for (int i = 0; i <= 40; ++i) {
                const Vector3 p = skin.GetVertexDataXT(x, static_cast<float>(i) / 40).vertex;
                const float v = GetUvForSideBodyPosition(*species, p.x, p.y, p.z).y;
                if (i > 0) {
                    way += Distance(Vector2(p.y, p.z), Vector2(last.y, last.z));
                    EXPECT_GT(v, before) << species->Name << " " << x;
                    painted += (v - before) * round;
                }
                before = v;
                last = p;
            }
            // Species with a projection from the top need not keep the measure around the body;
            // for them v only has to grow.
            if (!species->useTopTextureProjection()) {
                EXPECT_NEAR(painted / way, 1, 0.12f) << species->Name << " " << x;
            }
            const float u = GetUvForSideBodyPosition(*species, x + 1, 0, 0.0f).x -
                            GetUvForSideBodyPosition(*species, x - 1, 0, 0.0f).x;
            EXPECT_NEAR(u * length / 2, 1, 0.12f) << species->Name << " " << x;
        }
    }
    const std::shared_ptr<FishData> species = PlainFish();
    species->PrepareAfterLoad();
    EXPECT_EQ(GetUvForSideBodyPosition(*species, 0, 0, 0.0f).x, 0);
    EXPECT_LT(GetUvForSideBodyPosition(*species, 40, -60).y, 0); // above the back
    EXPECT_GT(GetUvForSideBodyPosition(*species, 40, 60).y, 1);
}

TEST(MeshCreationData, MirrorsItsHalf) {
    const platform::World world; // destroys the meshes
    MeshCreationData mesh(0.5f, {10, 0, 0});
    mesh.AddVertex({0, 0, 0}, {0, 1, 0}, {}, {}, {{4}, {1, 0, 0, 0}});
    mesh.AddVertex({0, 2, -2}, {0, 0, -1}, {}, {}, {{4}, {1, 0, 0, 0}});
    mesh.AddVertex({2, 2, -2}, {0, 0, -1}, {}, {}, {{4}, {1, 0, 0, 0}});
    mesh.AddTriangle(0, 1, 2);
    // Moves vertex 1 alone. In the blend shape the delta is scaled by 0.5 but neither shifted nor
    // turned in y: (0, -1, -2) becomes (0, -0.5, -1), and (0, -0.5, 1) at the mirrored vertex 3.
    const VertexDeltas belly{{1, {0, -1, -2}}};
    const auto made = mesh.GetMesh(Stiff(), nullptr, &belly);
    // Vertex 0 lies in the middle plane and serves both halves; only the other two get twins, 3
    // and 4.
    ASSERT_EQ(made->Positions().size(), 5u);
    // The offset is added before scaling, and y changes sign: x is (0 + 10) * 0.5 = 5, y is -2 *
    // 0.5 = -1.
    EXPECT_EQ(made->Positions()[1], Vector3(5, -1, -1));
    EXPECT_EQ(made->Positions()[3], Vector3(5, -1, 1));
    EXPECT_EQ(made->BoneWeights()[3].Bones[0], 5);
    // The mirrored triangle runs the other way round, 0, 4, 3, or it would face inwards.
    EXPECT_TRUE(std::ranges::equal(made->Triangles(), std::vector<int>{0, 1, 2, 0, 4, 3}));
    ASSERT_EQ(made->BlendShapes().size(), 1u);
    EXPECT_EQ(made->BlendShapes()[0].Frames[0].Positions[3], Vector3(0, -0.5f, 1));

    MeshCreationData full(1, {});
    for (int i = 0; i < MeshCreationData::maxVertexCount; ++i) full.AddVertex({}, {}, {}, {}, {});
    EXPECT_THROW(full.AddVertex({}, {}, {}, {}, {}), std::length_error);
}

TEST(TexturePacker, FindsASmallSquare) {
    const std::vector<Vector2> two{{10, 10}, {10, 10}};
    EXPECT_EQ(TexturePacker::PackTextures(two).atlasSize, 20);
    EXPECT_EQ(TexturePacker::PackTextures({}).atlasSize, 0);
    const std::vector<Vector2> many{{110, 44}, {16, 16}, {20, 20}, {61, 13}, {30.5f, 12.2f}, {26, 40}, {25, 16}};
    const TexturePacker::Atlas atlas = TexturePacker::PackTextures(many);
    ASSERT_EQ(atlas.rects.size(), many.size());
    // The widest piece alone needs 110, and all pieces together cover about 8101, so a side below
    // 125 is close to the least possible.
    EXPECT_LT(atlas.atlasSize, 125);
    for (size_t i = 0; i < many.size(); ++i) {
        // Rectangles come back in the order of the input, neither turned nor resized.
        EXPECT_EQ(atlas.rects[i].Size(), many[i]);
        EXPECT_LE(atlas.rects[i].Max().x, static_cast<float>(atlas.atlasSize));
        for (size_t k = 0; k < i; ++k) EXPECT_FALSE(atlas.rects[i].Overlaps(atlas.rects[k]));
    }
    // The pieces of a decoration's texture come in such small units that their areas exceed the range of an int.
    const std::vector<Vector2> large{{100000, 100000}, {100000, 100000}, {100000, 100000}};
    EXPECT_EQ(TexturePacker::PackTextures(large).rects.size(), 3u);
}

} // namespace
} // namespace Shoalcore
