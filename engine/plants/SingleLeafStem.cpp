/*
 * Turns a stem that is one leaf or one blade of grass into bones, colliders and a weighted mesh.
 * The leaf mesh is computed first, and rows picked from it become the points at which bones begin
 * or end. These points are listed from the tip, while bones are numbered from the ground up, so
 * indices are reversed between the two. The mesh, still of length 1, is then scaled to cm,
 * weighted to the straight bones and moved into the builder's stem. The builder's boneCount must
 * be final and at least 3 before this starts.
 */
#include "engine/plants/LeafDefinition.h"
#include "engine/plants/StemBuilder.h"
#include "engine/plants/leaves/LeafMesh.h"

namespace QVPlantEditor {

using namespace platform;

namespace {

int Nearest(float value) { return RoundToInt(static_cast<double>(value)); }

// The x positions along the leaf at which its bones begin or end, from the tip on.
struct BonePoints {
    // Both ends are included, so there is one point more than there are bones.
    std::vector<float> X;
    int LeafEnd = 0; // the lowest bone of the blade; bones below it are the leaf's stem
};

BonePoints PointsOfLeaf(const LeafMeshInformation& leaf, int count) {
    const std::vector<float>& rows = leaf.leafXPositions;
    const auto row = [&](int i) { return rows[static_cast<size_t>(Min(i, static_cast<int>(rows.size()) - 1))]; };
    const int inner = count - 3, foot = leaf.leafStemStartIdx, last = static_cast<int>(rows.size()) - 1;
    // Tip, foot and base take three points; the others are split between blade and stem by length.
    // With count 7 and the foot at −0.25, 3 of the 4 inner points go to the blade and 1 to the
    // stem, and LeafEnd is 7 − 3 − 2 = 2.
    const int onBlade = Clamp(Nearest((1 + row(foot)) * static_cast<float>(inner)), 0, inner), onStem = inner - onBlade;
    BonePoints points{{row(0)}, count - onBlade - 2};
    for (int k = 1; k <= onBlade; ++k)
        points.X.push_back(row(Nearest(static_cast<float>(k * foot) / static_cast<float>(onBlade + 1))));
    points.X.push_back(row(foot));
    for (int k = 1; k <= onStem; ++k)
        points.X.push_back(row(foot + Nearest(static_cast<float>(k * (last - foot)) / static_cast<float>(onStem + 1))));
    points.X.push_back(row(last));
    return points;
}

BonePoints PointsOfBlade(const LeafMeshInformation& leaf, int count) {
    const std::vector<float>& rows = leaf.leafXPositions;
    const int last = static_cast<int>(rows.size()) - 1;
    BonePoints points;
    for (int k = 0; k < count; ++k) {
        // Spreads the points evenly over the row numbers, with the first and last fixed to tip and
        // base. 10 rows and 4 points give rows 0, 3, 7 and 9.
        const int row = count == last + 1 || k == 0 ? k
                        : k == count - 1            ? last
                                         : Nearest(static_cast<float>(k * (last + 1)) / static_cast<float>(count - 1));
        // Rows of a blade run from 0 to 1; less 1, the tip is at −1 and the base at 0.
        points.X.push_back(rows[static_cast<size_t>(Min(row, last))] - 1);
    }
    return points;
}

} // namespace

void BuildSingleLeaf(StemBuilder& b) {
    if (b.definition.leafDefinitions.empty()) return;
    const LeafDefinition& definition = *b.Pick(b.definition.leafDefinitions);
    // The leaf gets a seed of its own, so however many numbers it draws, the later draws from
    // b.random don't shift.
    const int seed = b.random.Next();
    LeafMeshInformation leaf = ComputeBaseLeafMeshInfo(&definition, seed, b.length, false, b.rootLength);
    const bool grass = b.definition.stemType == StemType::JustLeafGrassLike;
    const BonePoints points = grass ? PointsOfBlade(leaf, b.boneCount) : PointsOfLeaf(leaf, b.boneCount);
    const int bones = b.boneCount - 1;
    // The lowest bone stands on the ground; the part of the leaf below its base reaches into the ground.
    const auto x = [&](int bone) { return Min(points.X[static_cast<size_t>(b.boneCount - 1 - bone)], 0.0f); };
    for (int i = 0; i < bones; ++i) {
        // The reference is good only until the next AddBone, which may move the bones in memory.
        StemBone& bone = b.AddBone(x(i) * b.length, i - 1, b.RelativePosition(i));
        bone.length = (x(i) - x(i + 1)) * b.length;
        if (grass) {
            bone.radius = GetColliderRadius(definition, b.length, leaf.widthScale, 1 + x(i + 1), 1 + x(i));
        } else if (i < points.LeafEnd) {
            bone.radius = std::fabs(definition.stemDiameter()) * 0.75f * b.length;
        } else {
            // The collider's outline covers the blade alone, so positions are converted to shares
            // of the blade, from 0 at the tip to 1 at the foot. With the foot at −0.25 the blade
            // is 0.75 long, and x = −0.625 becomes −0.375 / 0.75 + 1 = 0.5.
            const float foot = x(points.LeafEnd), blade = foot + 1; // in leaf lengths
            const auto share = [&](int at) { return at == bones ? 0 : (x(at) - foot) / blade + 1; };
            bone.corners = ComputeLeafColliderMesh(definition, blade * b.length, leaf.widthScale, leaf.stemRadius,
                                                   share(i + 1), share(i));
        }
    }
    StemMeshInformation& stem = b.stem;
    // GetBoneWeights compares vertices with bone positions in cm, so the scaling has to come
    // before it.
    for (Vector3& vertex : leaf.vertices) vertex *= b.length;
    for (float& edge : leaf.edges) edge *= b.length;
    stem.boneWeights = b.GetBoneWeights(leaf.vertices);
    b.Bend(0, bones, false, b.definition.GetRandomTwistAngle(b.random));
    const Color color = b.definition.GetRandomLeafColor(b.random);
    for (const uint8_t isStem : leaf.isStem)
        stem.colors.push_back(color.WithAlpha(definition.seeThrough * (isStem && !grass ? 0.75f : 1.0f)));
    stem.vertices = std::move(leaf.vertices);
    stem.uv = std::move(leaf.uv);
    stem.edges = std::move(leaf.edges);
    stem.triangles = std::move(leaf.triangles);
}

} // namespace QVPlantEditor
