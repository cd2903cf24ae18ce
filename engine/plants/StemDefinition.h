#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/content/Record.h"
#include "platform/maths/Color.h"
#include "platform/maths/Geometry.h"

#include <vector>

namespace platform {
template <class T>
class Fields;
}
namespace Shoalcore {
class MyRandom;
}

namespace QVPlantEditor {

struct LeafDefinition;

// A single leaf, a single blade of grass, or a stem with leaves.
PLATFORM_ENUM(StemType, int, JustLeafDefault, JustLeafGrassLike, Stem)

// One kind of stem of a plant. Angles in degrees.
struct StemDefinition : platform::Record {
    std::vector<const LeafDefinition*> leafDefinitions;
    StemType stemType = StemType::JustLeafDefault;
    std::vector<platform::Color> leafColorVariations;
    bool useLeafColorsFromBottomToTop = false;
    float variation = 0; // the length varies from 1 / (1 + variation) to 1 + variation times
    // Limits for the Bezier curve along which a stem bends: sideways offsets of its two control points (A, B) in stem
    // lengths, and the slope of the straight line from its root to its end (C)
    float minOffsetPathA = 0, maxOffsetPathA = 0;
    float minOffsetPathB = 0, maxOffsetPathB = 0;
    float minOffsetPathC = 0, maxOffsetPathC = 0;
    float maxTwistAngle = 0, twistAngleExponent = 0;

    // The fields below are only used for stems with leaves.
    std::vector<platform::Color> stemColorVariations;
    float colliderWidthMult = 0;
    std::vector<int> possibleLeafCountPerGroup;
    float minLeafSize = 0, maxLeafSize = 0; // cm
    float maxLeafRoll = 0;
    float minLeafDownAngle = 0, maxLeafDownAngle = 0;
    float minLeafBendAngle = 0, maxLeafBendAngle = 0, leafBendExponent = 0;
    float minBoneDistance = 0;   // cm
    float distGrowthPerStep = 0; // cm by which each new piece lengthens all older ones
    std::vector<float> branchProbabilityByBoneIdx;
    std::vector<float> leafAngleOffsets;
    int numberOfLeafSourcesBetweenBones = 0, numberOfMeshStepsBetweenBones = 0;
    float leafesStartHeight = 0;
    bool leafesDoNotStartBeforeFirstBone = false;
    platform::Rect stemUvRect;
    float stemRadius = 0.2f, stemRelativeRadiusMultAtTop = 1;
    float leafRelativeSizeMultAtTop = 1;
    float stemTopCloseOffset = 0;

    float GetRandomTwistAngle(Shoalcore::MyRandom& random) const;
    platform::Color GetRandomStemColor(Shoalcore::MyRandom& random) const;
    platform::Color GetRandomLeafColor(Shoalcore::MyRandom& random) const;
    // Returns the colour of a leaf at a height from 0 to 1: about the first of leafColorVariations at 0, about the last
    // at 1. White if there are fewer than two.
    platform::Color GetLeafColorFromTopToBottom(Shoalcore::MyRandom& random, float relHeight) const;

    static void Describe(platform::Fields<StemDefinition>& f);
};

} // namespace QVPlantEditor
