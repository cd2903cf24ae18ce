#pragma once

#include "platform/drawing/Mesh.h"
#include "platform/maths/Color.h"
#include "platform/maths/Quaternion.h"
#include "platform/physics/Joint.h"

#include <vector>

namespace QVPlantEditor {

struct StemDefinition;

// A piece of a stem that will be a physical body. Poses are those at rest, in the stem's frame: the root at the origin,
// the stem along −x.
struct StemBone {
    int hangsFrom = -1; // another bone; below 0: the plant's own body
    float straight = 0; // x before the stem was bent
    platform::Vector3 position;
    platform::Quaternion rotation;
    float mass = 1;
    platform::JointDrive drive;
    float radius = 0, length = 0;           // of its capsule, which begins at the bone
    std::vector<platform::Vector3> corners; // of its hull, in place of the capsule
};

// One point of a chain of bones, from base to tip.
struct BranchesBoneInfo {
    int boneIdx;     // −1: the tip, which is no bone
    int prevBoneIdx; // what the point hangs from; −1: the root
    float position;  // x on the straight stem
    int level;       // how many points lie below it
};

// A grown stem as plain data.
struct StemMeshInformation {
    std::vector<platform::Vector3> vertices; // of the straight stem
    std::vector<platform::Vector4> uv;
    std::vector<float> edges;            // as in a leaf's mesh, in cm; empty unless the stem is a blade
    std::vector<platform::Color> colors; // alpha: light that comes through
    std::vector<int> triangles;
    std::vector<platform::BoneWeight> boneWeights;
    std::vector<StemBone> bones;
    std::vector<std::vector<BranchesBoneInfo>> stemBoneInfo; // of a branching stem: the main one, then its branches
    int maxBoneLevel = 0;                                    // likewise
    float growthExponent = 1;
};

// The stem of a seed. Length and distance of the bones in cm; single leaves reach rootLength into the ground.
StemMeshInformation GetStemInfo(const StemDefinition& stemDefinition, int seed, float length, float segmentDistance,
                                float rootLength);

} // namespace QVPlantEditor
