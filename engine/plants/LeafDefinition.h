#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/content/Record.h"
#include "platform/maths/Geometry.h"

#include <cmath>
#include <vector>

namespace platform {
template <class T>
class Fields;
}

namespace QVPlantEditor {

PLATFORM_ENUM(LeafType, int, LeafWithStem, GrassLike)

// The shape of a leaf. Its two edges ("Up" and "Down") run from the tip to the base: x along the leaf, y across it.
struct LeafDefinition : platform::Record {
    using Points = std::vector<platform::Vector2>;

    LeafType leafType = LeafType::LeafWithStem;
    // Texture coordinates of each edge point within uvRect: x from 0 to 1, y from -0.5 to 0.5
    Points pointsUvUp{{0, 0}, {1, 0}}, pointsUvDown{{0, 0}, {1, 0}};
    Points pointsMeshUp{{0, 0}, {1, 0}}, pointsMeshDown{{0, 0}, {1, 0}};
    platform::Rect uvRect;             // where the upper side is in the texture
    platform::Vector2 uvVariantOffset; // distance in the texture between two variants of the leaf
    // Number of columns and rows of variants in the texture. Each leaf shows a random variant.
    platform::Vector2 uvVariantCount;
    platform::Rect uvRect2; // where the underside is in the texture
    bool flipX = false, flipY = false;
    bool rotationCW = false;              // the leaf runs vertically in the texture, not horizontally
    float variation = 0;                  // random spread of width, stem and waves; also how often a leaf is mirrored
    float noisePower = 0, noiseScale = 0; // height and frequency of the blade's waves
    float seeThrough = 0;                 // share of the light that passes through the leaf

    // Only for leaves with a stem
    float stemLength = 0;     // in units of pointsMeshUp
    int fillSteps = 0;        // mesh points between the blade's edge and its rib
    int pointSmoothSteps = 0; // points that are added between two edge points
    bool useMeshGrid = false; // rows from the edge to the rib instead of a fan, if canUseMeshGrid()

    // Only for blades of grass
    float vertexStepsPerCm = 0; // rows of vertices per cm of the blade, or of the stem on which it grows
    int leastRows = 2;          // for leaves on short stems, which get too few rows from vertexStepsPerCm
    float minTwistAnglePerCm = 0, maxTwistAnglePerCm = 0;
    float maxWidth = 0; // cm

    bool canUseMeshGrid() const { return pointsMeshUp.size() == pointsMeshDown.size() && !pointsMeshUp.empty(); }
    float stemDiameter() const { return pointsMeshDown.back().y - pointsMeshUp.back().y; }

    static void Describe(platform::Fields<LeafDefinition>& f);
};

} // namespace QVPlantEditor
