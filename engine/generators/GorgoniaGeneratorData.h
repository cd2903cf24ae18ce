#pragma once

#include "platform/content/Assets.h"
#include "platform/content/Record.h"
#include "platform/drawing/Mesh.h"

namespace Shoalcore {

// How a sea fan grows. Lengths only matter relative to each other, as the finished fan is scaled to its size.
struct GorgoniaGeneratorData : platform::Record {
    int maxHeightSteps = 5; // successive branchings of a large fan; small fans have fewer
    float minSegmentLength = 8, maxSegmentLength = 12;
    float minDist = 1; // least distance between twigs
    // Factor for the probability of a second twig, applied at each branching
    float branchProbabilityReduce = 1;
    float minAngleDelta = -30, maxAngleDelta = 30;
    // A twig leads out of the fan's plane by up to this value times its length and its level.
    float displacePerLevel = 0.1f;
    float maxRadius = 1, minRadius = 0.5f;
    float maxLengthStep = 1; // between two rings of a twig
    int circleSteps = 0;
    int polypeCircleSteps = 0; // polyps around each ring
    float noiseStrength = 0.2f;
    platform::Asset<platform::Mesh> polypeMesh;
    float polypeScale = 1;
    float netWidth = 0; // size of the openings in the net between twigs; 0: no net
    float netRadius = 0.1f;
    int colliderCircleSteps = 3;
    float colliderRadiusMult = 1.5f;

    static void Describe(platform::Fields<GorgoniaGeneratorData>& f);
};

} // namespace Shoalcore
