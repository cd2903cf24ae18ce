#pragma once

#include "platform/maths/Vector.h"

#include <span>
#include <vector>

namespace QVPlantEditor {

struct LeafDefinition;

// A leaf of length 1 along −x, its tip at −1. Upper side and underside have vertices of their own.
struct LeafMeshInformation {
    std::vector<platform::Vector3> vertices;
    std::vector<platform::Vector4> uv; // x and y: in the leaf's texture; z and w: in the moss texture
    std::vector<float> edges; // half the width, negative on the side with the smaller v; only for blades of grass
    std::vector<int> triangles;
    std::vector<uint8_t> isStem;       // per vertex: belongs to the leaf's own stem or to its rib
    std::vector<float> leafXPositions; // of the rows, from the tip (−1, or 0 for blades of grass) to the base
    int leafStemStartIdx = 0;          // the row where the leaf's own stem begins
    float stemRadius = 0;
    float widthScale = 0; // random factor of this leaf
};

// Returns the leaf of this seed. `targetLength` and `rootLength` are in cm, but the returned mesh has length 1. A leaf
// that isn't attached to a stem also reaches `rootLength` below its base.
LeafMeshInformation ComputeBaseLeafMeshInfo(const LeafDefinition* leafDefinition, int seed, float targetLength,
                                            bool attachedToStem, float rootLength);

// Returns the radius of a capsule around a piece of a blade of grass. `fromX` and `toX` are fractions of the blade's
// length, counted from the tip.
float GetColliderRadius(const LeafDefinition& leafDefinition, float scale, float widthScale, float fromX, float toX);
// The corners of a thin slab around a piece of a leaf with a stem, in the piece's own frame, whose origin is at `toX`.
std::vector<platform::Vector3> ComputeLeafColliderMesh(const LeafDefinition& leafDefinition, float scale,
                                                       float widthScale, float stemRadius, float fromX, float toX);

// Bends a leaf: turns its vertices about its base, by the whole `angle` (degrees) at x = −1 and by less towards the
// base.
void BendLeaf(std::span<platform::Vector3> vertices, float angle, float exponent);

} // namespace QVPlantEditor
