#pragma once

#include "engine/maths/MyRandom.h"
#include "engine/plants/StemDefinition.h"
#include "engine/plants/StemGrowth.h"

namespace QVPlantEditor {

// What the three kinds of stem share while one grows.
struct StemBuilder {
    StemBuilder(const StemDefinition& definition, int seed, float length, float rootLength);

    const StemDefinition& definition;
    Shoalcore::MyRandom random;
    float rootLength;
    float length;      // with its variation
    float approxMass;  // of the lowest bone
    int boneCount = 3; // points, with the tip of each chain
    StemMeshInformation stem;

    float Draw(float low, float high) { return platform::Lerp(low, high, random.NextFloat()); }
    template <class T>
    const T& Pick(const std::vector<T>& list) {
        return list[random.NextUInt() % list.size()];
    }

    // Bones come in order. The relative position, 0 at the root and 1 at the top, makes upper ones lighter.
    StemBone& AddBone(float x, int hangsFrom, float relativePosition);
    float RelativePosition(int idx) const { return static_cast<float>(idx) / static_cast<float>(Segments()); }
    // Weights on the two bones between which a vertex of the straight stem lies.
    std::vector<platform::BoneWeight> GetBoneWeights(const std::vector<platform::Vector3>& vertices) const;
    // Lays a chain of bones along a curve, which gives its pose at rest.
    void Bend(int startIdx, int idxRange, bool bendOnAllAxes, float twistAngle);

private:
    int Segments() const { return platform::Max(boneCount - 2, 1); }
};

void BuildSingleLeaf(StemBuilder& builder);
// The layout of the bones comes before all else.
int CalcBoneInfo(StemBuilder& builder);
void BuildBranchingStem(StemBuilder& builder);

} // namespace QVPlantEditor
