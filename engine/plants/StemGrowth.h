#pragma once

#include "platform/drawing/Mesh.h"
#include "platform/maths/Color.h"
#include "platform/maths/Quaternion.h"
#include "platform/physics/Joint.h"

#include <vector>

namespace QVPlantEditor {

struct StemDefinition;

// A piece of a stem that becomes a physical body. Its pose is the one at rest. In a StemMeshInformation, that is in the
// stem's frame (the root at the origin, the stem along −x), in a GrownPlant in the plant's frame.
struct StemBone {
    int hangsFrom = -1; // the bone that it is attached to; below 0: the plant's own body
    float straight = 0; // x before the stem was bent
    platform::Vector3 position;
    platform::Quaternion rotation;
    float mass = 1;
    platform::JointDrive drive;
    float radius = 0, length = 0;           // of its capsule collider, which begins at the bone
    std::vector<platform::Vector3> corners; // of its convex collider; if not empty, it replaces the capsule
};

// A point of a chain of bones: the beginning of a bone, or the chain's tip.
struct BranchesBoneInfo {
    int boneIdx;     // −1: the tip, which is no bone
    int prevBoneIdx; // the bone below the point; −1 at the root
    float position;  // x on the straight stem
    int level;       // how many points lie below it
};

struct StemMeshInformation {
    std::vector<platform::Vector3> vertices; // of the straight stem
    std::vector<platform::Vector4> uv;
    std::vector<float> edges; // as LeafMeshInformation::edges, but in cm; empty unless the stem is a blade of grass
    std::vector<platform::Color> colors; // alpha: share of the light that passes through
    std::vector<int> triangles;
    std::vector<platform::BoneWeight> boneWeights;
    std::vector<StemBone> bones;
    std::vector<std::vector<BranchesBoneInfo>> stemBoneInfo; // of a branching stem: the main chain, then its branches
    int maxBoneLevel = 0;                                    // number of levels of a branching stem
    float growthExponent = 1;
};

// Returns the stem for a random seed. In cm: `length`, `segmentDistance` (between the bones of a stem that is a single
// leaf) and `rootLength` (how far the stem reaches into the ground).
StemMeshInformation GetStemInfo(const StemDefinition& stemDefinition, int seed, float length, float segmentDistance,
                                float rootLength);

} // namespace QVPlantEditor
