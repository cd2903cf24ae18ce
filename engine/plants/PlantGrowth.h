#pragma once

#include "engine/plants/StemGrowth.h"
#include "platform/base/NamedEnum.h"
#include "platform/maths/Geometry.h"

#include <vector>

namespace QVPlantEditor {

struct PlantDefinition;

// How a young plant differs from a grown one: all of it smaller, shorter leaves, or fewer pieces of the stems.
PLATFORM_ENUM(PlantScaleType, int, All, MostlyX, StemDynamic)

// One stem in its plant, whose object stands at the origin. Its bones follow each other.
struct GrownStem {
    int firstBone = 0, boneCount = 0;
    platform::Vector3 rootPosition;
    platform::Quaternion rootRotation;
    std::vector<std::vector<BranchesBoneInfo>> stemBoneInfo; // counts from the stem's own first bone
    int maxBoneLevel = 0;
    float growthExponent = 1;
};

// A grown plant as plain data: one mesh on the bones of all stems, which stand at rest in the plant's frame.
struct GrownPlant {
    std::vector<GrownStem> stems; // without stems there is nothing else
    std::vector<StemBone> bones;
    std::vector<platform::Vector3> vertices; // each stem along −x, before it is bent and placed
    std::vector<platform::Vector4> uv;
    // x: way from the root in sizes of the plant; y: age, 0 within, 1 outside; for blades, z: half the width, below 0
    // on the side of smaller v; w: 1
    std::vector<platform::Vector4> growth;
    std::vector<platform::Color> colors;
    std::vector<int> triangles;
    std::vector<platform::BoneWeight> boneWeights;
    std::vector<platform::Matrix4> bindPoses;
    platform::Box bounds; // of the plant at rest, and some way around it
    PlantScaleType scaleType = PlantScaleType::All;
    float minScale = 0.25f; // of bones without growth

    std::vector<platform::Vector3> RestPositions() const; // of all vertices
};

GrownPlant GrowPlant(const PlantDefinition& plantDefinition, int seed, float size, float rootLength);

} // namespace QVPlantEditor
