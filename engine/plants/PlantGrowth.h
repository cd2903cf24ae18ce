#pragma once

#include "engine/plants/StemGrowth.h"
#include "platform/base/NamedEnum.h"
#include "platform/maths/Geometry.h"

#include <vector>

namespace QVPlantEditor {

struct PlantDefinition;

// How a young plant differs from a grown one: all of it is smaller, its leaves are mainly shorter, or its stems have
// fewer pieces. Must have the same order as StemType, from which it is cast.
PLATFORM_ENUM(PlantScaleType, int, All, MostlyX, StemDynamic)

// One stem of a GrownPlant. It has `boneCount` bones from `firstBone` on; its root's pose is relative to the plant.
struct GrownStem {
    int firstBone = 0, boneCount = 0;
    platform::Vector3 rootPosition;
    platform::Quaternion rootRotation;
    std::vector<std::vector<BranchesBoneInfo>> stemBoneInfo; // its bone numbers count from firstBone
    int maxBoneLevel = 0;
    float growthExponent = 1;
};

// A fully grown plant as plain data: one skinned mesh for all stems. The bones are in the plant's frame, posed at rest.
struct GrownPlant {
    std::vector<GrownStem> stems; // if empty, all other lists are empty
    std::vector<StemBone> bones;
    std::vector<platform::Vector3> vertices; // of straight stems along −x, which the bones bend and place
    std::vector<platform::Vector4> uv;
    // Values for the shader, one entry for each vertex. x: distance from the root, in plant sizes; y: age, from 0 for
    // the most upright stems to 1 for those that lean outwards most. For blades of grass, z: half the width, negative
    // on the side with the smaller v; w: 1
    std::vector<platform::Vector4> growth;
    std::vector<platform::Color> colors;
    std::vector<int> triangles;
    std::vector<platform::BoneWeight> boneWeights;
    std::vector<platform::Matrix4> bindPoses;
    platform::Box bounds; // of the plant at rest, with a margin
    PlantScaleType scaleType = PlantScaleType::All;
    float minScale = 0.25f; // share of the full size while growth is 0

    std::vector<platform::Vector3> RestPositions() const; // of all vertices, in the plant's frame
    std::vector<platform::Vector3> BentPositions() const; // like RestPositions, but with a bend at each joint
};

// Returns the fully grown plant for a random seed. In cm: `size` and `rootLength` (how far the stems reach into the
// ground).
GrownPlant GrowPlant(const PlantDefinition& plantDefinition, int seed, float size, float rootLength);

} // namespace QVPlantEditor
