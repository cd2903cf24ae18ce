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

// The form of a leaf. Its outlines run from the tip to the base: x along the leaf, y away from its middle line.
struct LeafDefinition : platform::Record {
    using Points = std::vector<platform::Vector2>;

    LeafType leafType = LeafType::LeafWithStem;
    // Places in the picture for each point of the outline: x from 0 to 1, y from -0.5 to 0.5 of the rectangle
    Points pointsUvUp{{0, 0}, {1, 0}}, pointsUvDown{{0, 0}, {1, 0}};
    Points pointsMeshUp{{0, 0}, {1, 0}}, pointsMeshDown{{0, 0}, {1, 0}};
    platform::Rect uvRect;             // of the upper side
    platform::Vector2 uvVariantOffset; // between two pictures of the same leaf
    platform::Vector2 uvVariantCount;
    platform::Rect uvRect2; // of the underside
    bool flipX = false, flipY = false;
    bool rotationCW = false;              // the leaf lies from top to bottom in its picture
    float variation = 0;                  // of width, stem and waves; also how often a leaf is mirrored
    float noisePower = 0, noiseScale = 0; // waves of the blade
    float seeThrough = 0;                 // light that comes through

    // Leaves with a stem
    float stemLength = 0; // in units of the outline
    int fillSteps = 0;    // points between rim and rib
    int pointSmoothSteps = 0;
    bool useMeshGrid = false;

    // Blades of grass
    float vertexStepsPerCm = 0;
    float minTwistAnglePerCm = 0, maxTwistAnglePerCm = 0;
    float maxWidth = 0; // cm

    bool canUseMeshGrid() const { return pointsMeshUp.size() == pointsMeshDown.size() && !pointsMeshUp.empty(); }
    float stemDiameter() const { return pointsMeshDown.back().y - pointsMeshUp.back().y; }

    static void Describe(platform::Fields<LeafDefinition>& f);
};

} // namespace QVPlantEditor
