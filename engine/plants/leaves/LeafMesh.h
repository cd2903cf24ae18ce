#pragma once

#include "platform/maths/Vector.h"

#include <span>
#include <vector>

namespace QVPlantEditor {

struct LeafDefinition;

// A leaf of length 1 along −x, its tip at −1. Upper side and underside have vertices of their own.
struct LeafMeshInformation {
    std::vector<platform::Vector3> vertices;
    std::vector<platform::Vector4> uv; // z and w: place in the moss picture
    std::vector<float> edges;          // of a blade: half its width there, below 0 on the side of smaller v; else empty
    std::vector<int> triangles;
    std::vector<uint8_t> isStem;       // belongs to the leaf's own stem or to its rib
    std::vector<float> leafXPositions; // of each row along the leaf, from the tip
    int leafStemStartIdx = 0;          // the row where the leaf's own stem begins
    float stemRadius = 0;
    float widthScale = 0; // drawn for this leaf
};

// The leaf of a seed; empty without a definition. A free one reaches rootLength below its base, in cm.
LeafMeshInformation ComputeBaseLeafMeshInfo(const LeafDefinition* leafDefinition, int seed, float targetLength,
                                            bool attachedToStem, float rootLength);

// Colliders of a piece of the leaf, from and to in shares of its length. Only for blades of grass:
float GetColliderRadius(const LeafDefinition& leafDefinition, float scale, float widthScale, float fromX, float toX);
// Only for leaves with a stem: the corners of a thin slab that ends at x = 0; none for an empty piece.
std::vector<platform::Vector3> ComputeLeafColliderMesh(const LeafDefinition& leafDefinition, float scale,
                                                       float widthScale, float stemRadius, float fromX, float toX);

// Rolls a leaf up: a vertex at x = −1 turns by the whole angle.
void BendLeaf(std::span<platform::Vector3> vertices, float angle, float exponent);

} // namespace QVPlantEditor
