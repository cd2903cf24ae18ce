#pragma once

#include "engine/maths/MyRandom.h"
#include "engine/plants/StemDefinition.h"
#include "engine/plants/StemGrowth.h"

namespace QVPlantEditor {

struct StemBuilder {
    StemBuilder(const StemDefinition& definition, int seed, float length, float rootLength);

    const StemDefinition& definition;
    Shoalcore::MyRandom random;
    float rootLength;
    float length;      // cm, with its random variation
    float approxMass;  // of the lowest bone
    int boneCount = 3; // includes the tip of each chain, which is no bone
    StemMeshInformation stem;

    float Draw(float low, float high) { return platform::Lerp(low, high, random.NextFloat()); }
    template <class T>
    const T& Pick(const std::vector<T>& list) {
        return list[random.NextUInt() % list.size()];
    }

    // `relativePosition` goes from 0 at the root to 1 at the top.
    StemBone& AddBone(float x, int hangsFrom, float relativePosition);
    float RelativePosition(int idx) const { return static_cast<float>(idx) / static_cast<float>(Segments()); }
    // Returns for each vertex of the straight stem the weights of the two bones between which it lies.
    std::vector<platform::BoneWeight> GetBoneWeights(const std::vector<platform::Vector3>& vertices) const;
    // Bends a chain of bones along a random curve, which gives its pose at rest.
    void Bend(int startIdx, int idxRange, bool bendOnAllAxes, float twistAngle);

private:
    int Segments() const { return platform::Max(boneCount - 2, 1); }
};

void BuildSingleLeaf(StemBuilder& builder);
// Lays out the bones of a branching stem; returns the number for `boneCount`. Call it before BuildBranchingStem.
int CalcBoneInfo(StemBuilder& builder);
void BuildBranchingStem(StemBuilder& builder);

} // namespace QVPlantEditor
