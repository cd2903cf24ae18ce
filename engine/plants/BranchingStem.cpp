/*
 * Builds a stem with side branches in two stages that share stemBoneInfo. CalcBoneInfo runs first
 * and lays out the main stem and its branches as chains of points along the negative x axis.
 * BuildBranchingStem then gives each chain a tube, leaves and bones while it is still straight,
 * and finally forks and bends the bones, which carry the mesh along through its weights. Both
 * stages draw from the builder's random numbers, so changing the order of the draws changes the
 * plant.
 */
#include "engine/maths/ExactTurns.h"
#include "engine/plants/LeafDefinition.h"
#include "engine/plants/StemBuilder.h"
#include "engine/plants/leaves/LeafMesh.h"

namespace QVPlantEditor {

using namespace platform;

namespace {

using Chain = std::vector<BranchesBoneInfo>;

// Returns the points of one chain of bones, from base to tip. `start` is where a branch begins; null for the main stem.
Chain LayOut(StemBuilder& b, float length, const BranchesBoneInfo* start, int& nextBone) {
    // The minimum step keeps the loop below advancing even if the definition asks for a distance
    // of 0.
    const float step = Max(b.definition.minBoneDistance, 0.05f), growth = b.definition.distGrowthPerStep;
    const float from = start ? start->position : 0;
    int level = start ? start->level : 0;
    Chain chain{{nextBone++, start ? start->prevBoneIdx : -1, from, level++}};
    // The distance of the chain's last point from the stem's root, also for a branch.
    float reach = step - from;
    const auto add = [&] {
        chain.push_back({nextBone, nextBone - 1, -reach, level++});
        ++nextBone;
    };
    add();
    while (reach < length) {
        // Each new point first widens all gaps before it, so the gaps are longest at the base.
        // With a step of 1, a growth of 0.1 and a length of 3, the points go from 0, -1 to 0,
        // -1.1, -2.1 and then to 0, -1.2, -2.3, -3.3.
        for (size_t k = 1; k < chain.size(); ++k) {
            chain[k].position -= growth * static_cast<float>(k);
            reach += growth;
        }
        reach += step;
        add();
    }
    // The last point is only the tip. It gives its number back, so a chain of n points has n - 1
    // bones.
    chain.back().boneIdx = -1;
    --nextBone;
    // Shrinks the chain about its own base to make up for overshooting. In the example above the
    // factor is 3 / 3.3, which puts the main stem's tip at exactly -3.
    for (BranchesBoneInfo& point : chain) point.position = from + length / reach * (point.position - from);
    b.stem.maxBoneLevel = Max(b.stem.maxBoneLevel, level);
    return chain;
}

} // namespace

int CalcBoneInfo(StemBuilder& b) {
    std::vector<Chain>& chains = b.stem.stemBoneInfo;
    int nextBone = 0;
    chains.push_back(LayOut(b, b.length, nullptr, nextBone));
    const std::vector<float>& chances = b.definition.branchProbabilityByBoneIdx;
    // The tip can't fork, and neither can points for which no chance is listed.
    const size_t forks = Min(chains[0].size() - 1, chances.size());
    for (size_t i = 0; i < forks; ++i) {
        if (b.random.NextFloat() >= chances[i]) continue;
        // A variation of 0.25 gives branches of 0.8 to 1 times the stem's length.
        const float length = b.length * b.Draw(1 / (1 + b.definition.variation), 1);
        const BranchesBoneInfo start = chains[0][i];
        chains.push_back(LayOut(b, length, &start, nextBone));
    }
    // This is the number of points, not of bones: each chain adds its tip. A stem of 4 points with
    // a branch of 3 has 5 bones and returns 7.
    return nextBone + static_cast<int>(chains.size());
}

namespace {

// Builds the mesh and the bones of a stem with leaves, chain by chain.
class BranchingStem {
public:
    explicit BranchingStem(StemBuilder& builder) : b_(builder), d_(builder.definition), stem_(builder.stem) {}

    void Build() {
        const std::vector<Chain>& chains = stem_.stemBoneInfo;
        for (const Chain& chain : chains) {
            AddTube(chain);
            // AddLeaves divides by the number of angles and picks from the definitions, so neither
            // list may be empty.
            if (!d_.leafDefinitions.empty() && !d_.leafAngleOffsets.empty()) AddLeaves(chain);
            AddBones(chain);
        }
        // Waits until all bones exist. The main stem comes first, as Fork copies the place and
        // rotation of its bones. A main stem's point i has i - 1 as its prevBoneIdx, so adding 1
        // gives the bone that begins at the fork. Branches take turns between the two sides.
        for (size_t k = 0; k < chains.size(); ++k) {
            const int first = chains[k][0].boneIdx;
            if (k > 0) Fork(first, chains[k][0].prevBoneIdx + 1, k % 2 == 1);
            b_.Bend(first, static_cast<int>(chains[k].size()) - 1, true, d_.GetRandomTwistAngle(b_.random));
        }
    }

private:
    // A place on a chain of bones: its x while the chain is still straight (Bend bends it afterwards), and the bones
    // that move it.
    struct Place {
        float X;
        BoneWeight Weight;
    };
    // Returns the place that lies `step` steps from the base of the chain; `perPoint` steps lead from one of its points
    // to the next.
    static Place At(const Chain& chain, int step, int perPoint) {
        const int i = step / perPoint, lastBone = static_cast<int>(chain.size()) - 2;
        // The tip has no bone of its own, so it moves with the last bone.
        const auto bone = [&](int point) { return chain[0].boneIdx + Min(point, lastBone); };
        const BranchesBoneInfo& point = chain[static_cast<size_t>(i)];
        // A place right on a point needs just one bone. Returning here also keeps the last step
        // from reading past the end of the chain. Between points the two bones share: with 3 steps
        // per point, step 4 has 2/3 of bone 1 and 1/3 of bone 2.
        if (step % perPoint == 0) return {point.position, {.Bones = {bone(i)}, .Weights = {1}}};
        const float share = static_cast<float>(step % perPoint) / static_cast<float>(perPoint);
        return {Lerp(point.position, chain[static_cast<size_t>(i) + 1].position, share),
                {.Bones = {bone(i), bone(i + 1)}, .Weights = {1 - share, share}}};
    }

    int Add(Vector3 vertex, Vector4 uv, Color color, const BoneWeight& weight) {
        stem_.vertices.push_back(vertex);
        stem_.uv.push_back(uv);
        stem_.colors.push_back(color);
        stem_.boneWeights.push_back(weight);
        return static_cast<int>(stem_.vertices.size()) - 1;
    }

    void AddTube(const Chain& chain) {
        constexpr int stemCircleSteps = 6;
        const float start = b_.random.NextFloat(), radius = d_.stemRadius;
        const Color color = d_.GetRandomStemColor(b_.random);
        const Rect& rect = d_.stemUvRect;
        const float foot = chain.front().position, top = chain.back().position;
        // The length of the tube in the texture, chosen so that the texture has the same scale around the tube and
        // along it.
        const float uvLength = rect.width > 0 ? (foot - top) / (radius * Pi) / (rect.height / rect.width) : 0;
        const int perPoint = d_.numberOfMeshStepsBetweenBones + 1;
        // Four points with two mesh steps between bones give 3 * 3 + 1 = 10 rings.
        const int rings = (static_cast<int>(chain.size()) - 1) * perPoint + 1;
        // The vertex that closes the top is added before the columns, so these follow one another
        // without a gap, as the index arithmetic below requires.
        const int cap = Add({top - d_.stemTopCloseOffset, 0, 0}, {rect.x + rect.width * 0.5f, start + uvLength, 0, 0},
                            color, At(chain, rings - 1, perPoint).Weight);
        for (int column = 0; column < stemCircleSteps; ++column)
            for (int ring = 0; ring < rings; ++ring) {
                Place place = At(chain, ring, perPoint);
                // Only the main stem, whose first bone is 0, reaches back past its foot by the
                // root length.
                if (ring == 0 && chain[0].boneIdx == 0) place.X += b_.rootLength;
                const float share = static_cast<float>(ring) / static_cast<float>(rings - 1);
                const float r = radius * Lerp(1, d_.stemRelativeRadiusMultAtTop, share);
                const float angle = static_cast<float>(column) * 2 * Pi / stemCircleSteps;
                // Runs 0, 1, 2, 3, 2, 1 around the tube: the texture is mirrored on the far side,
                // so it meets itself without a seam.
                const auto across = static_cast<float>(column < 3 ? column : stemCircleSteps - column);
                const int v =
                    Add({place.X, r * Shoalcore::ExactSin(angle), r * Shoalcore::ExactCos(angle)},
                        {rect.x + rect.width * across / 3, start + uvLength * share, 0, 0}, color, place.Weight);
                if (ring == 0) continue;
                // The same ring in the neighbouring column. Column 0 has its neighbour in the last
                // column, whose vertices are yet to come: with 10 rings, 50 further on.
                const int w = column > 0 ? v - rings : v + (stemCircleSteps - 1) * rings;
                stem_.triangles.insert(stem_.triangles.end(), {v, w - 1, v - 1, w - 1, v, w});
                if (ring == rings - 1) stem_.triangles.insert(stem_.triangles.end(), {v, cap, w});
            }
    }

    void AddLeaves(const Chain& chain) {
        const int perPoint = d_.numberOfLeafSourcesBetweenBones + 1;
        const int sources = (static_cast<int>(chain.size()) - 1) * perPoint + 1;
        const std::vector<float>& angles = d_.leafAngleOffsets;
        // A random first angle keeps the chains from all repeating the same pattern.
        const int firstAngle = b_.random.Next(0, static_cast<int>(angles.size()));
        const float lowest =
            d_.leafesDoNotStartBeforeFirstBone ? Max(d_.leafesStartHeight, -chain[1].position) : d_.leafesStartHeight;
        for (int source = 1; source < sources; ++source) {
            const float angle = angles[static_cast<size_t>(source + firstAngle) % angles.size()];
            const float height = static_cast<float>(source) / static_cast<float>(sources - 1);
            const std::vector<int>& counts = d_.possibleLeafCountPerGroup;
            const int count =
                counts.empty() ? 1 : counts[static_cast<size_t>(b_.random.Next(0, static_cast<int>(counts.size())))];
            const Place place = At(chain, source, perPoint);
            // Heights run along negative x. The 0.01 is a tolerance: with a lowest height of 2, a
            // source at -2 keeps its leaves and one at -1.9 gets none.
            if (place.X > 0.01f - lowest) continue;
            for (int j = 0; j < count; ++j) {
                const float size =
                    Lerp(1, d_.leafRelativeSizeMultAtTop, height) * b_.Draw(d_.minLeafSize, d_.maxLeafSize);
                const float down = b_.Draw(d_.minLeafDownAngle, d_.maxLeafDownAngle);
                // Spreads the group evenly around the stem, three leaves at 0, 120 and 240
                // degrees. A count of 0 never gets to the division.
                AddLeaf(size, place, angle + static_cast<float>(360 / count * j), down, height);
            }
        }
    }

    void AddLeaf(float size, const Place& place, float angle, float down, float height) {
        const LeafDefinition& definition = *b_.Pick(d_.leafDefinitions);
        LeafMeshInformation leaf = ComputeBaseLeafMeshInfo(&definition, b_.random.Next(), b_.length, true, 0);
        BendLeaf(leaf.vertices, b_.Draw(d_.minLeafBendAngle, d_.maxLeafBendAngle), d_.leafBendExponent);
        const float roll = d_.maxLeafRoll * (2 * b_.random.NextFloat() - 1);
        // The right-hand rotation applies first. The quarter turn then brings the leaf's y axis to
        // negative x, the direction in which the stem grows.
        const Quaternion turned = Shoalcore::ExactEuler(0, 0, 90) * Shoalcore::ExactEuler(roll, angle, down);
        // The leaf's triangles count from 0, so they are shifted by the number of vertices already
        // there.
        const int first = static_cast<int>(stem_.vertices.size());
        const Color color = d_.useLeafColorsFromBottomToTop ? d_.GetLeafColorFromTopToBottom(b_.random, height)
                                                            : d_.GetRandomLeafColor(b_.random);
        for (size_t i = 0; i < leaf.vertices.size(); ++i)
            Add(Vector3(place.X, 0, 0) + turned * leaf.vertices[i] * size, leaf.uv[i],
                color.WithAlpha(definition.seeThrough * (leaf.isStem[i] ? 0.5f : 1.0f)), place.Weight);
        for (const int corner : leaf.triangles) stem_.triangles.push_back(first + corner);
    }

    void AddBones(const Chain& chain) {
        const auto mainPoints = static_cast<float>(stem_.stemBoneInfo[0].size() - 1);
        // Adds the bones in the order of their boneIdx, which lets Fork use that number as an
        // index into the stem's bones.
        for (size_t i = 0; i + 1 < chain.size(); ++i) {
            const BranchesBoneInfo& point = chain[i];
            // A branch that starts at the stem's root hangs from the lowest bone.
            const int from = i > 0 ? point.boneIdx - 1 : point.boneIdx == 0 ? -1 : Max(point.prevBoneIdx, 0);
            StemBone& bone = b_.AddBone(point.position, from, static_cast<float>(point.level) / mainPoints);
            bone.length = point.position - chain[i + 1].position;
            bone.radius = d_.stemRadius * d_.colliderWidthMult;
        }
    }

    // Puts the first bone of a branch where the main stem's bone `sibling` begins, and turns it to one side.
    void Fork(int first, int sibling, bool left) {
        const StemBone& main = stem_.bones[static_cast<size_t>(sibling)];
        StemBone& bone = stem_.bones[static_cast<size_t>(first)];
        const Vector3 turn = main.rotation.Euler();
        const auto angle = static_cast<float>(b_.random.Next(10, 40));
        bone.rotation = Shoalcore::ExactEuler(-turn.x, left ? angle : -angle, -turn.z);
        bone.position = main.position;
    }

    StemBuilder& b_;
    const StemDefinition& d_;
    StemMeshInformation& stem_;
};

} // namespace

void BuildBranchingStem(StemBuilder& builder) { BranchingStem(builder).Build(); }

} // namespace QVPlantEditor
