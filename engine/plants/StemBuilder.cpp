/*
 * Builds a stem from a seed: GetStemInfo settles the number of bones, then passes the builder on
 * to the code for single leaves or for branching stems. AddBone lays out a straight chain,
 * GetBoneWeights ties vertices to it, and Bend gives the bones their pose at rest without touching
 * the vertices. The steps share one random generator, so adding, dropping or reordering a draw
 * changes every later one and thereby the shape that a seed stands for.
 */
#include "engine/plants/StemBuilder.h"

#include "engine/maths/ExactTurns.h"
#include "engine/plants/PlantRandom.h"

namespace QVPlantEditor {

using namespace platform;

StemBuilder::StemBuilder(const StemDefinition& definition, int seed, float length, float rootLength)
    : definition(definition), random(PlantRandom(seed)), rootLength(rootLength), approxMass(length) {
    const float v = definition.variation;
    // With a variation of 0.25 the factor lies between 0.8 and 1.25. approxMass keeps the length
    // that was asked for, without this factor.
    this->length = length * Draw(1 / (1 + v), 1 + v);
}

// Mass falls evenly from approxMass at the root to a quarter of it at the top. The returned
// reference is valid until the next call, which may reallocate the bones.
StemBone& StemBuilder::AddBone(float x, int hangsFrom, float relativePosition) {
    const int idx = static_cast<int>(stem.bones.size());
    StemBone& bone = stem.bones.emplace_back();
    bone.hangsFrom = hangsFrom;
    bone.straight = x;
    bone.position = {x, 0, 0};
    bone.mass = approxMass * (1 - 0.75f * Clamp01(relativePosition));
    // Depends on boneCount, which must be set before. With boneCount 6 there are 4 segments, so
    // strength falls from 4 * 500 = 2000 at bone 0 to 200 at bone 4.
    const float strength = static_cast<float>(Segments()) * 500 * (0.1f + 0.9f * Clamp01(1 - RelativePosition(idx)));
    bone.drive = {.Spring = idx == 0 ? strength : 10 * strength, .Damper = strength, .Acceleration = idx == 0};
    return bone;
}

std::vector<BoneWeight> StemBuilder::GetBoneWeights(const std::vector<Vector3>& vertices) const {
    std::vector<BoneWeight> weights;
    weights.reserve(vertices.size());
    const auto x = [&](int bone) { return stem.bones[static_cast<size_t>(bone)].straight; };
    const int last = static_cast<int>(stem.bones.size()) - 1;
    for (const Vector3& vertex : vertices) {
        int bone = 0;
        while (bone <= last && vertex.x < x(bone)) ++bone;
        // The search expects x to fall from bone to bone. Vertices at or below the first bone's
        // beginning, or beyond the last one's, follow a single bone.
        if (bone == 0 || bone > last) {
            weights.push_back({.Bones = {Min(bone, last)}, .Weights = {1}});
            continue;
        }
        // Here x(bone) <= vertex.x < x(bone - 1), so the divisor is above 0 even if other bones
        // coincide. With bones at 0 and −4, a vertex at −3 gets sqrt(0.25) = 0.5 of each.
        const float share = std::sqrt((vertex.x - x(bone)) / (x(bone - 1) - x(bone)));
        weights.push_back({.Bones = {bone - 1, bone}, .Weights = {share, 1 - share}});
    }
    return weights;
}

namespace {

Vector2 GetPointOnBezier(float t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3) {
    const Vector2 c1 = (p1 - p0) * 3, c2 = (p2 - p1) * 3 - c1, c3 = p3 - p0 - c1 - c2;
    return c3 * (t * t * t) + c2 * (t * t) + c1 * t + p0;
}

float TurnBetween(Vector2 a, Vector2 b) {
    const float lengths = std::sqrt(a.SqrLength() * b.SqrLength());
    // Chords of almost no length have no direction; they count as no turn instead of dividing by
    // zero.
    if (lengths < 1e-15f) return 0;
    // Rounding can push the quotient slightly past 1, where the arc cosine is undefined.
    const double angle = Acos(static_cast<double>(Clamp(Dot(a, b) / lengths, -1.0f, 1.0f)));
    return static_cast<float>(angle) * ToDegrees * (Cross(a, b) >= 0 ? 1.0f : -1.0f);
}

} // namespace

void StemBuilder::Bend(int startIdx, int idxRange, bool bendOnAllAxes, float twistAngle) {
    const StemDefinition& d = definition;
    // Normalizing keeps the end one stem length from the root whatever its slope. The offsets are
    // drawn in the order C, A, B.
    const Vector2 end = Vector2(-1, Draw(d.minOffsetPathC, d.maxOffsetPathC)).Normalized() * length;
    const Vector2 third = end / 3, sideways = Vector2(third.y, -third.x).Normalized();
    const Vector2 handleA(-0.333f * length, Draw(d.minOffsetPathA, d.maxOffsetPathA) * length);
    const Vector2 handleB = third * 2 + sideways * (length * Draw(d.minOffsetPathB, d.maxOffsetPathB));
    const auto at = [&](int i) {
        return GetPointOnBezier(static_cast<float>(i) / static_cast<float>(idxRange), {}, handleA, handleB, end);
    };
    // The first chord starts at the root, (0, 0). Later chords are measured against it, so the
    // chain's first bone keeps the pose it has.
    Vector2 former = at(1), formerChord = former;
    Quaternion turned;
    for (int k = 1; k < idxRange; ++k) {
        const Vector2 now = at(k + 1), chord = now - former;
        const float angle = TurnBetween(formerChord, chord);
        const float aside = bendOnAllAxes ? random.NextFloat() : 0;
        // The twist grows with k: a twistAngle of 8 over 4 bones adds 2, 4 and 6 degrees. `aside`
        // splits the bend between two axes.
        turned = turned * Shoalcore::ExactEuler(twistAngle / static_cast<float>(idxRange) * static_cast<float>(k),
                                                angle * aside, angle * (1 - aside));
        const StemBone& below = stem.bones[static_cast<size_t>(startIdx + k - 1)];
        StemBone& bone = stem.bones[static_cast<size_t>(startIdx + k)];
        // The curve supplies only angles; bones stay as far apart as on the straight stem.
        // straight falls along the chain, so the step goes towards the lower bone's −x.
        bone.position = below.position + below.rotation * AxisX * (bone.straight - below.straight);
        bone.rotation = turned;
        formerChord = chord;
        former = now;
    }
}

StemMeshInformation GetStemInfo(const StemDefinition& definition, int seed, float length, float segmentDistance,
                                float rootLength) {
    StemBuilder builder(definition, seed, length, rootLength);
    const bool branches = definition.stemType == StemType::Stem;
    // A length of 20 and a distance of 5 give 5 points, hence 4 bones. The minimum of 3 points
    // leaves two bones.
    builder.boneCount =
        branches ? CalcBoneInfo(builder) : Max(3, RoundToInt(static_cast<double>(length / segmentDistance + 1)));
    builder.stem.growthExponent = builder.Draw(0.5f, 2);
    if (branches)
        BuildBranchingStem(builder);
    else
        BuildSingleLeaf(builder);
    // A member isn't moved implicitly on return; without std::move the whole mesh would be copied.
    return std::move(builder.stem);
}

} // namespace QVPlantEditor
