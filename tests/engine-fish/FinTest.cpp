/*
 * The tests drive the simulation and the drawing of fins in two stages. The first three build a
 * fin of one ray by hand, hang it on a bone and read the point positions after chosen frame times.
 * The later ones build whole fish through SoftFins and check the mesh that the animator fills from
 * its fins: its size, its contact with the body and the order of its triangles. In the last two,
 * SetFinsToBasePosition comes before UpdateMeshData, so that the mesh shows the resting fins.
 */
#include "engine/fish/N_FishConstructionParameters.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/fish/fins/FishFinVerlet.h"
#include "engine/maths/ShcHelper.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/FishTank.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {
namespace {

using namespace platform;

// A back fin with a single ray of three points, which hang on one bone.
FinMesh OneRay() {
    FinMesh fin;
    RootFishFinVerletParticle root;
    root.finType = FinType::BackFin;
    root.upDirection = AxisY;
    root.downDirection = AxisX;
    root.boneWeight = {{0}, {1}};
    fin.roots = {root};
    // The points stand one unit apart along the up direction, so with the root at index 0 the tip
    // is index 3 and the ray is 3 long.
    for (int i = 1; i < 4; ++i) fin.particles.push_back({{0, static_cast<float>(i), 0}, 0.7f, true});
    return fin;
}

// The bone moves towards negative x at 20 units per second, whatever the frame rate, so the
// distance the tip lags behind should hardly depend on the rate or flicker between frames.
TEST(FinTest, RaysTrailEvenlyAtAnyFrameRate) {
    const World world({.ContentFolder = ""});
    Transform& bone = Create("Bone").Transform();
    for (const int rate : {30, 50, 60, 120}) {
        // Each rate gets its own simulation, since time left over from the previous rate would
        // otherwise shift the first steps. The bone is shared, so it has to be put back before the
        // points are placed on it.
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
            // The first two seconds let the ray swing into its steady trail. The extremes are
            // taken from the third second alone.
            if (i < rate * 2) continue;
            const float way = verlet.Positions()[3].x - verlet.Positions()[0].x;
            least = Min(least, way), most = Max(most, way);
        }
        EXPECT_GT(least, 0.05f) << rate; // the tip trails behind the root
        // The bound is one percent of the ray's length of 3. Frames and steps of 16 ms don't line
        // up, so a small flicker is allowed: at 120 frames per second, a frame of 8.3 ms is often
        // too short for a step.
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
    verlet.SetDownAmount(FinType::AnalFin, 1); // another fin: has no effect here
    verlet.SetToBasePosition();
    EXPECT_EQ(verlet.Positions()[3], Vector3(0, 3, 0));
    verlet.SetDownAmount(FinType::BackFin, 1);
    // Five seconds give the ray time to settle. Fully folded, it lies along the down direction,
    // which moves the tip from (0, 3, 0) to about (3, 0, 0).
    for (int i = 0; i < 300; ++i) verlet.Update(1 / 60.0f, false);
    EXPECT_LT(Distance(verlet.Positions()[3], {3, 0, 0}), 0.05f);
}

// Fins move in steps of 16 ms. The rest of a frame's time is added to that of the next frame.
TEST(FinTest, StepsDontFollowFrames) {
    const World world({.ContentFolder = ""});
    Transform& bone = Create("Bone").Transform();
    // Returns the tip after the given frames. Each call starts a new simulation, so results differ
    // only by the frame times and the pause, and no leftover time passes from one call to the
    // next.
    const auto tipAfter = [&](std::initializer_list<float> frames, bool paused = false) {
        FishFinVerlet verlet;
        const Matrix4 pose;
        Transform* const bones[] = {&bone};
        verlet.SetSkeleton(bones, {&pose, 1});
        verlet.AddFin(OneRay(), 1, 4);
        verlet.SetToBasePosition();
        verlet.SetDownAmount(FinType::BackFin, 1);
        verlet.Update(1e-5f, false); // too short for a step, but the roots now point in the folded direction
        for (const float seconds : frames) verlet.Update(seconds, paused);
        return verlet.Positions()[3];
    };
    const Vector3 spread(0, 3, 0);
    EXPECT_EQ(tipAfter({0.01f}), spread);
    EXPECT_GT(tipAfter({0.01f, 0.01f}).x, 0);
    // Both sides make two steps: 40 ms hold two of 16 ms with 8 ms left, and on the other side the
    // last 8 ms are too short for a third.
    EXPECT_LT(Distance(tipAfter({0.04f}), tipAfter({0.016f, 0.016f, 0.008f})), 1e-4f);
    // After the first frame 8 ms are left. Together with the second frame's 9 ms they are enough for a third step.
    EXPECT_LT(Distance(tipAfter({0.04f, 0.009f}), tipAfter({0.017f, 0.016f, 0.016f})), 1e-4f);
    // Without this, the comparison above would also pass if the third step were missing or moved
    // nothing.
    EXPECT_GT(Distance(tipAfter({0.04f, 0.009f}), tipAfter({0.04f})), 1e-3f);
    EXPECT_EQ(tipAfter({0.04f}, true), spread); // paused
}

// A fish of 10 cm with soft-rayed fins.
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

// The game's material draws both sides of a triangle, so no point needs a second vertex for the back.
TEST(FinTest, FinsFillTheirMesh) {
    SoftFins soft(TallFish());
    FishFinAnimator& fins = soft.animator;
    int count = 0, points = 0, triangles = 0;
    for (const FinData* fin : soft.species->combinedFinData()) {
        const int sides = fin->isPairedFin() ? 2 : 1;
        count += sides;
        // The layers and the size must equal those used in SoftFins, or the grid would not be the
        // one the mesh was built with. A grid of 5 rays with 4 steps has 20 points and 2 * 4 * 3 =
        // 24 triangles, and a paired fin has twice as many.
        const FinGrid grid = fin->GridFor(FishTank::Layers(), 10);
        points += sides * grid.rays * grid.steps;
        triangles += sides * 2 * (grid.rays - 1) * (grid.steps - 1);
    }
    EXPECT_EQ(fins.finCount(), count);
    // Points that close the gap between fins and body.
    const int gaps = static_cast<int>(fins.mesh()->Positions().size()) - points;
    // Each gap point brings exactly one triangle, so the surplus of points is also the surplus of
    // triangles.
    EXPECT_EQ(static_cast<int>(fins.mesh()->Triangles().size()), 3 * (triangles + gaps));
    std::vector<int> uses(fins.mesh()->Positions().size());
    // Besides counting, at() throws for an index outside the mesh. A negative one becomes a huge
    // size_t and is caught as well.
    for (const int corner : fins.mesh()->Triangles()) ++uses.at(static_cast<size_t>(corner));
    EXPECT_EQ(std::ranges::count(uses, 0), 0);
}

// Gives 0 inside the triangle, otherwise the distance to the nearest of its three edges.
float AwayFromTriangle(Vector2 point, Vector2 a, Vector2 b, Vector2 c) {
    if (ShcHelper::IsPointInTriangle(point, a, b, c)) return 0;
    float least = INFINITY;
    for (const auto& [from, to] : {std::pair(a, b), std::pair(b, c), std::pair(c, a)}) {
        const Vector2 edge = to - from;
        // The clamp keeps the nearest point on the edge itself: for an edge from (0, 0) to (1, 0)
        // and the point (2, 0), 2 becomes 1 and the distance is 1, not 0. The lower limit avoids
        // dividing by zero when both corners coincide.
        const float along = Clamp01(Dot(point - from, edge) / Max(Dot(edge, edge), 1e-9f));
        least = Min(least, Distance(point, from + edge * along));
    }
    return least;
}

// The body bulges between two rays: the fin must reach it there, too.
TEST(FinTest, NoGapBetweenFinAndBody) {
    SoftFins soft(TallFish());
    soft.animator.SetFinsToBasePosition();
    soft.animator.UpdateMeshData();
    const Mesh& fins = *soft.animator.mesh();
    const N_FishConstructionParameters parameters(*soft.species, FishTank::Layers(), 10);
    int seen = 0;
    for (const FinData* fin : soft.species->combinedFinData()) {
        if (fin->finType != FinType::BackFin && fin->finType != FinType::AnalFin) continue;
        const float front = fin->bezier.firstPoint().x + 0.1f, rear = fin->bezier.lastPoint().x - 0.1f;
        for (const float x : parameters.fishMeshBuilderConfig.columnDefinitions) {
            if (x < front || x > rear) continue;
            const ShcHelper::Extent height = ShcHelper::GetMinMaxY(soft.species->bezierSide, x);
            // In the side outline, the smaller y belongs to the fish's back. The point is then
            // brought into the mesh's frame and compared in side view, without z.
            const float y = fin->finType == FinType::BackFin ? height.min : height.max;
            const Vector2 edge = parameters.frame.Point({x, y, 0}).XY();
            float away = INFINITY;
            for (size_t i = 0; i < fins.Triangles().size(); i += 3) {
                const auto corner = [&](size_t k) {
                    return fins.Positions()[static_cast<size_t>(fins.Triangles()[i + k])].XY();
                };
                away = Min(away, AwayFromTriangle(edge, corner(0), corner(1), corner(2)));
            }
            EXPECT_LT(away, 0.005f) << x;
            ++seen;
        }
    }
    // Makes sure that enough columns lay between the fins' ends, as the loop would otherwise pass
    // without checking anything.
    EXPECT_GT(seen, 3);
}

TEST(FinTest, TheFartherFinIsDrawnFirst) {
    SoftFins soft(PlainFish());
    FishFinAnimator& fins = soft.animator;
    ASSERT_GE(fins.finCount(), 2);
    // A copy, because the updates below rearrange the mesh's indices.
    const std::vector<int> all(fins.mesh()->Triangles().begin(), fins.mesh()->Triangles().end());
    Camera& camera = Create("Eye").Add<Camera>();
    fins.SetCamera(&camera);
    std::vector<int> drawn[2];
    for (const int side : {0, 1}) {
        camera.Transform().SetPosition({0, 0, side ? 100.0f : -100.0f});
        fins.SetFinsToBasePosition();
        fins.UpdateMeshData();
        drawn[side].assign(fins.mesh()->Triangles().begin(), fins.mesh()->Triangles().end());
        // Sorting may move indices but must not lose or add any.
        EXPECT_TRUE(std::is_permutation(all.begin(), all.end(), drawn[side].begin(), drawn[side].end()));
        const auto away = [&](int point) {
            return Distance(fins.mesh()->Positions()[static_cast<size_t>(point)], camera.Transform().Position());
        };
        // The first index drawn must belong to a point farther from the camera than the last one.
        // Looking from the opposite side therefore has to give another order, which the final
        // check confirms.
        EXPECT_GT(away(drawn[side].front()), away(drawn[side].back()));
    }
    EXPECT_NE(drawn[0], drawn[1]);
}

} // namespace
} // namespace Shoalcore
